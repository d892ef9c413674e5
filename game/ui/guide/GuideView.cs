using Engine.Ui;
using Game.Characters;
using Game.Framework;
using Game.Systems;
using Game.World;

namespace Game.UI;

/// <summary>
/// One step of a lesson: Auntie Plum says something, and all is dark but the one thing to tap. The tap does what it would do without her,
/// and only then the step is over. A step that points at nothing is passed over after a while, so nobody is ever stuck.
/// </summary>
public sealed class GuideView : ViewBase<GuideRecordData>
{
    const double Patience = 3, Reading = 0.5;         // seconds: until something to point at comes, and before a tap may end her words
    const float Dimming = 0.3f, Softness = 2.5f;

    [Bind] readonly Node guideRoot = null!, clickEffect = null!, talkTrans = null!;
    [Bind] readonly Hole maskViewImage = null!;
    [Bind] readonly Box maskHole = null!;
    [Bind] readonly DBtn guideBtn = null!, whiteMask = null!;
    [Bind] readonly DText guideStr = null!;
    [Bind] readonly RoleSpriteAnimation roleSprite = null!;

    GuideInfo step = null!;
    Routine? play;
    DBtn? button;                                     // at which it points, or
    BuildingItem? building;
    DBtn? tried;                                      // should have led there
    bool isWay, isTapped, isClear;
    int[] card = GuideTargets.FirstCard;              // in the catalogue, from which the lesson builds
    BuildingItem? house;                              // that a lesson has brought, or to which it led
    Spotlight light = null!;
    Director film = null!;

    protected override void OnWake()
    {
        light = new(maskHole, guideBtn.Node.Get<Box>()!, clickEffect, talkTrans.Get<Box>()!);
        film = new Node("film", Node).Add<Director>();
        guideBtn.Add(OnBtnClick);
        whiteMask.Add(() => isTapped = true);
    }

    protected override void OnDisable() => Clear(false);

    public override void Init(GuideRecordData record)
    {
        if (DB.GuideInfoTable.FindByID(record.GuideId) is not { } row) return;
        play?.Stop();
        step = row;
        if (row.Parms is [GuideButtons.Catalogue, GuideButtons.Card, ..]) card = row.Parms;
        GuideEvents.Do(step.StartEvent, house);
        if (step.TalkStr != "") Hush();
        Show();
        play = Run(Play());
    }

    /// <summary>When she begins to speak everybody else stops: half of their words would be behind her.</summary>
    static void Hush()
    {
        Mood.Hush();
        UIMgr.Instance.CloseUIPage(UIDefined.MessageView);
    }

    void Show()
    {
        button = null;
        building = null;
        tried = null;
        light.Hide();
        Clear(step.GuideMethod == GuideMethod.Film);
        guideRoot.Active = step.GuideMethod is not (GuideMethod.Wait or GuideMethod.Film);
        whiteMask.Node.Active = step.GuideMethod is not (GuideMethod.Button or GuideMethod.Building);
        talkTrans.Active = step.ShowTalk || step.TalkStr != "";
        guideStr.Words = step.TalkStr;
        if (step.TextParms is [var x, var y]) light.Talk = new(x, y - 798);
        roleSprite.Node.Scale = step.ShowModel ? Vector3.One : Vector3.Zero;
        roleSprite.ChangeAnimation(step.Animation);
        var dark = maskViewImage.Colour with { A = (byte)(step.MaskRate * byte.MaxValue / 100) };
        App.Tweens.Value(maskViewImage.Node, () => maskViewImage.Colour, colour => maskViewImage.Colour = colour, dark, Dimming);
    }

    /// <summary>A film has the whole window, without buttons and signs.</summary>
    void Clear(bool forFilm)
    {
        if (forFilm == isClear) return;
        isClear = forFilm;
        App.Interface.World.Scale = forFilm ? Vector3.Zero : Vector3.One;
        if (forFilm) GameManager.Instance.GoLayoutModel();
        else GameManager.Instance.GoRunModel();
    }

    IEnumerator<Wait> Play()
    {
        yield return Wait.Frame;                      // the step before is still ending
        var course = step.GuideMethod switch
        {
            GuideMethod.Button or GuideMethod.Building => Point(),
            GuideMethod.Camera => Travel(),
            GuideMethod.Wait => Pause(),
            GuideMethod.Film => Film(),
            GuideMethod.Talk => Talk(),
            _ => null,
        };
        while (course?.MoveNext() == true) yield return course.Current;
        Finish();
    }

    /// <summary>It ends with a tap, or when there has been nothing to tap for too long. What the player should see first goes first.</summary>
    IEnumerator<Wait> Point()
    {
        for (double seen = App.Time.Now; App.Time.Now < seen + Patience;)
        {
            yield return Wait.EndOfFrame;             // when everything has its place
            Aim();
            guideRoot.Active = !IsCovered;
            if (IsCovered || button is { IsInteractable: true } || building != null) seen = App.Time.Now;
        }
    }

    /// <summary>
    /// Something else is in front of it, or its turn in a ceremony is still to come. The frame around the school is behind everything, and a
    /// tap on it brings its screen to the front.
    /// </summary>
    bool IsCovered
    {
        get
        {
            var front = UIMgr.Topmost(this);
            if (front is OutLineViewController or SettingsView) return true;
            return button?.Node.GetAbove<ViewBase>() is { } page and not MainUIController &&
                (front != page || button.Node.GetAbove<Fade>() is { Alpha: 0 });
        }
    }

    /// <summary>Looks for the thing until it is there, and then goes with it.</summary>
    void Aim()
    {
        if (step.GuideMethod == GuideMethod.Building) building = Building(step.Parms[0]) is { Node.Exists: true } there ? there : null;
        else if (isWay || button is not { IsLive: true })
        {
            (button, isWay) = GuideTargets.Find(step.Parms, card);
            if (isWay && button == tried) button = null;              // it did not lead there
            button?.Node.GetAbove<Scroll>()?.BringIntoView(button.Node);
        }
        if (button != null) light.PointAt(button.Node);
        else if (building != null) light.PointAt(building);
        else light.Hide();
    }

    BuildingItem? Building(int which) => which switch
    {
        0 => house,
        1 => GuideMgr.Instance.TargetBuild,
        _ => BuildingMgr.Instance.GetBuildingsByID(which).FirstOrDefault(),
    };

    /// <summary>Does what a tap on the thing does. What the player cannot do now, he cannot do here either: the step waits.</summary>
    void OnBtnClick()
    {
        if (button != null)
        {
            if (!button.IsInteractable) return;
            var hand = GameManager.Instance.BuildingSelected;
            button.Invoke();
            bool isRefused = hand != null && hand == GameManager.Instance.BuildingSelected && button == hand.InHand?.Panel.BtnOK;
            if (isRefused) GameManager.Instance.PutBack();            // it will be refused again: he looks for another one
            if (isWay) tried = button;
            if (isWay || isRefused) return;
            if (hand != null) house = hand;
        }
        else building?.GetTouchOrder(DB.ReactionInfoTable.FindByType(TouchTarget.building)!);
        Finish();
    }

    /// <summary>The camera goes to a place or to a house.</summary>
    IEnumerator<Wait> Travel()
    {
        var buildings = BuildingMgr.Instance;
        Vector3? goal = step.Parms switch
        {
            [_, (int)CameraGoal.Building, var id, ..] => buildings.GetBuildingsByID(id).FirstOrDefault()?.Node.WorldPosition,
            [_, (int)CameraGoal.Place, var x, var z, ..] => new(x, 0, z),
            [_, (int)CameraGoal.NoMaster, ..] => GuideMgr.Instance.TargetBuild?.Node.WorldPosition,
            [_, (int)CameraGoal.Oldest, var id, ..] => (house = buildings.GetBuildingsByID(id).MinBy(one => one.Uid))?.Node.WorldPosition,
            _ => null,
        };
        if (goal is not { } place) yield break;
        App.Tweens.Move(CameraController.Instance.Node, place with { Y = 0 }, step.Parms[0]).Curve = Ease.InOutQuad;
        yield return Wait.Seconds(step.Parms[0]);
    }

    IEnumerator<Wait> Pause()
    {
        if (step.Parms is [var milliseconds, ..]) yield return Wait.Seconds(milliseconds / 1000.0);
    }

    /// <summary>
    /// The camera looks around the school. It follows the timeline softly, from wherever the player has left it. A tap ends it.
    /// </summary>
    IEnumerator<Wait> Film()
    {
        var camera = CameraController.Instance.Node;
        film.Timeline = Timeline.Find("school-tour");
        for (int i = 0; i < film.Timeline?.Tracks.Count; i++)
            if (film.Timeline.Tracks[i].Name == "Camera") film.Bind(i, film.Node);
        isTapped = false;
        for (film.Play(); film.IsPlaying && !isTapped;)
        {
            yield return Wait.Frame;
            camera.Position = Vector3.Lerp(camera.Position, film.Node.Position, 1 - MathF.Exp(-Softness * App.Time.Delta));
        }
    }

    IEnumerator<Wait> Talk()
    {
        double end = step.Parms is [var milliseconds, ..] ? App.Time.Now + milliseconds / 1000.0 : double.PositiveInfinity;
        yield return Wait.Seconds(Reading);
        for (isTapped = false; !isTapped && App.Time.Now < end;) yield return Wait.Frame;
    }

    void Finish()
    {
        play?.Stop();
        GuideEvents.Do(step.EndEvent, house);
        GuideMgr.Instance.EndGuide();         // opens this screen again with the next step
    }
}
