using Engine.Ui;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>
/// The next of the nine lanterns: the view goes to the front desk, one sees the lantern take light under the eaves, and then reads what it
/// brings. A touch hurries on.
/// </summary>
public sealed class LanternView : ViewBase
{
    const float Flight = 0.9f, Light = House.Lighting, Glow = 1.7f;   // seconds: on the way, until it is lit, and to look at it
    const float Nightfall = 0.5f, Curtain = 0.3f;     // until it is evening, and until the card has darkened the yard
    const string Lantern = "title-lantern";

    [Bind] readonly Fade dusk = null!;

    Routine? show;                                    // until the card tells of it

    public override void Init()
    {
        var desk = BuildingMgr.Instance.All.FirstOrDefault(building => building.Record.FunctionType == FunctionType.Reception);
        var flight = desk == null ? null : CameraController.Instance.ComeClose(desk, Flight);
        dusk.Alpha = 0;
        Hush(true);
        show = Run(Play(desk, flight));
    }

    /// <summary>Nothing but the house is to be seen.</summary>
    void Hush(bool isQuiet)
    {
        App.Interface.World.Scale = isQuiet ? Vector3.Zero : Vector3.One;
        MainUIController.instance?.ShowMainBtn(!isQuiet, this);
        MoneyMgr.Instance.IsOutOfSight = isQuiet;
    }

    IEnumerator<Wait> Play(BuildingItem? desk, Tween? flight)
    {
        double lit = App.Time.Now + Light;
        while (flight is { IsOver: false }) yield return Wait.Frame;
        Darken(desk);
        yield return Wait.Seconds(lit - App.Time.Now);
        AudioMgr.Instance.Play("bell");
        yield return Wait.Seconds(Glow);
        CloseView();
    }

    /// <summary>All but the place where the next lantern hangs.</summary>
    void Darken(BuildingItem? desk)
    {
        Node? next = null;
        desk?.Node.ForAll(node => next = node.Name == Lantern ? node : next);
        if (next == null || App.World.Camera?.ToScreen(next.WorldPosition) is not { } at) return;
        dusk.Node.WorldPosition = App.Interface.FromPixels(at);
        Dim(1, Nightfall);
    }

    void Dim(float to, float seconds)
    {
        App.Tweens.StopAll(dusk.Node);
        App.Tweens.Value(dusk.Node, () => dusk.Alpha, alpha => dusk.Alpha = alpha, to, seconds);
    }

    /// <summary>The frame around the yard comes back when the card lies over it.</summary>
    public override void CloseView()
    {
        if (!IsOpen || show == null) return;
        show.Stop();
        show = null;
        UIMgr.Instance.OpenUIPage(UIDefined.RewardView, [new(RewardKind.Title, User.TitleId, 1)]);
        Run(End());
    }

    IEnumerator<Wait> End()
    {
        Dim(0, Curtain);
        yield return Wait.Seconds(Curtain);
        base.CloseView();
    }

    public override void Dispose()
    {
        Hush(false);
        CameraController.Instance.CameraReturn();
    }
}
