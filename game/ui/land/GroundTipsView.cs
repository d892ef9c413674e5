using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>Asks whether the school shall buy a plot, and does what follows.</summary>
public sealed class GroundTipsView : ViewBase<MapInfo>
{
    [Bind] readonly Text msg = null!, LandCost = null!;
    [Bind] readonly DBtn okBtn = null!;

    MapInfo row = null!;

    public override void Init(MapInfo plot)
    {
        row = plot;
        LandCost.Words = MapUI.PriceOf(row);
        msg.Words = Texts.Get($"LandUnlock_{row.SceneID}");
        okBtn.Node.Get<Image>()!.Sprite = User.Coin < row.UnlockPrice ? "button-grey" : "button-green";
    }

    protected override void OnWake() => okBtn.Add(OnOkBtnClick);

    void OnOkBtnClick()
    {
        CloseView();
        UIMgr.Instance.IsDone(MapMgr.Instance.Buy(row));
    }
}
