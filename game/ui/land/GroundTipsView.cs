using Engine.Ui;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>Asks whether the school shall buy a plot, and does what follows.</summary>
public sealed class GroundTipsView : ViewBase<MapInfo>
{
    [Bind] readonly Text msg = null!, LandCost = null!, lack = null!;
    [Bind] readonly DBtn okBtn = null!;

    MapInfo row = null!;

    public override void Init(MapInfo plot)
    {
        row = plot;
        LandCost.Words = MapUI.PriceOf(row);
        msg.Words = Texts.Get($"LandUnlock_{row.SceneID}");
        lack.Words = MapMgr.MayBuy(row)?.Words ?? "";
        lack.Node.Active = lack.Words != "";
        ShowButton();
    }

    protected override void OnWake() => okBtn.Add(OnOkBtnClick);

    /// <summary>The last coins may come in while one reads.</summary>
    protected override void OnEnable() => User.News.CoinUpdate += OnCoins;

    protected override void OnDisable() => User.News.CoinUpdate -= OnCoins;

    void OnCoins(BigInteger now, BigInteger change, bool isOnTheWay) => ShowButton();

    void ShowButton() => okBtn.Paint(User.Coin >= row.UnlockPrice && !lack.Node.Active);

    void OnOkBtnClick()
    {
        CloseView();
        UIMgr.Instance.IsDone(MapMgr.Instance.Buy(row));
    }
}
