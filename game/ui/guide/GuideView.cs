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

    [Bind] readonly Node stage = null!, guideRoot = null!, clickEffect = null!, talkTrans = null!;
    [Bind] readonly Hole maskViewImage = null!;
    [Bind] readonly Box maskHole = null!;
    [Bind] readonly DBtn guideBtn = null!, whiteMask = null!;
    [Bind] readonly DText guideStr = null!;
    [Bind] readonly RoleSpriteAnimation roleSprite = null!;

    GuideInfo step = null!;
    Routine? play;
    bool isTapped, isClear;
    Spotlight light = null!;
    Aim aim = null!;
    Director film = null!;

    protected override void OnWake()
    {
        light = new(maskHole, guideBtn.Node.Get<Box>()!, clickEffect, talkTrans.Get<Box>()!);
        aim = new(light);
        film = new Node("film", Node).Add<Director>();
        guideBtn.Add(OnBtnClick);
        whiteMask.Add(() => isTapped = true);
    }

    protected override void OnDisable()
    {
        stage.Active = false;
        Clear(false);
    }

    public override void Init(GuideRecordData record)
    {
        if (DB.GuideInfoTable.FindByID(record.GuideId) is not { } row) return;
        play?.Stop();
        step = row;
        GuideEvents.Do(step, step.StartEvent, aim.House);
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
        aim.Begin(step);
        if (step.MaskSize is [var width, var height]) light.Open(new(width, height));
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
        yield return Wait.EndOfFrame;                 // the step before has ended, and everything has its place
        var course = step.GuideMethod switch
        {
            GuideMethod.Button or GuideMethod.Building => Point(),
            GuideMethod.Camera => Travel(),
            GuideMethod.Wait => Pause(),
            GuideMethod.Film => Film(),
            GuideMethod.Talk => Talk(),
            _ => null,
        };
        while (course?.MoveNext() == true)
        {
            stage.Active = !IsCovered && !aim.IsAwaited;
            yield return course.Current;
        }
        while (IsCovered)                             // the next step would lie in front of it
        {
            stage.Active = false;
            yield return Wait.Frame;
        }
        Finish();
    }

    /// <summary>What the player should see first.</summary>
    bool IsCovered => UIMgr.Topmost(this) is var front && (front is OutLineViewController or SettingsView || aim.IsBehind(front));

    /// <summary>It ends with a tap, or when there has been nothing to tap for too long.</summary>
    IEnumerator<Wait> Point()
    {
        for (double seen = App.Time.Now; App.Time.Now < seen + Patience;)
        {
            aim.Look();
            if (IsCovered || aim.IsReady) seen = App.Time.Now;
            yield return Wait.EndOfFrame;
        }
    }

    void OnBtnClick()
    {
        if (aim.Tap()) Finish();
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
            [_, (int)CameraGoal.Oldest, var id, ..] => (aim.House = buildings.GetBuildingsByID(id).MinBy(one => one.Uid))?.Node.WorldPosition,
            _ => null,
        };
        if (goal is not { } place) yield break;
        var flight = CameraController.Instance.Fly(place with { Y = 0 }, step.Parms[0]);
        while (!flight.IsOver) yield return Wait.Frame;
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
        double most = step.Parms is [var milliseconds, ..] ? milliseconds / 1000.0 : double.PositiveInfinity;
        isTapped = false;
        for (double heard = 0; heard < most && !isTapped;)
        {
            yield return Wait.Frame;
            if (stage.Active) heard += App.Time.Delta;
            isTapped &= heard >= Reading;
        }
    }

    void Finish()
    {
        play?.Stop();
        GuideEvents.Do(step, step.EndEvent, aim.House);
        GuideMgr.Instance.EndGuide();         // opens this screen again with the next step
    }
}
