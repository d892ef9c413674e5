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

    public override void Init()
    {
        if (BuildingMgr.Instance.All.FirstOrDefault(building => building.Record.FunctionType == FunctionType.Reception) is { } desk)
            CameraController.Instance.ComeClose(desk, Flight);
        Hush(true);
        Run(Play());
    }

    /// <summary>Nothing but the house is to be seen.</summary>
    static void Hush(bool isQuiet)
    {
        App.Interface.World.Scale = isQuiet ? Vector3.Zero : Vector3.One;
        MainUIController.instance?.ShowMainBtn(!isQuiet);
    }

    IEnumerator<Wait> Play()
    {
        yield return Wait.Seconds(Light);
        AudioMgr.Instance.Play("bell");
        yield return Wait.Seconds(Glow);
        CloseView();
    }

    public override void CloseView()
    {
        if (!IsOpen) return;
        UIMgr.Instance.OpenUIPage(UIDefined.RewardView, [new(RewardKind.Title, User.TitleId, 1)]);
        base.CloseView();
    }

    public override void Dispose()
    {
        Hush(false);
        CameraController.Instance.CameraReturn();
    }
}
