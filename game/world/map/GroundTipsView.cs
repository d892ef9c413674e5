using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Framework;
using Game.UI;

namespace Game.World;

/// <summary>Asks whether the school shall buy a plot, and does what follows.</summary>
public sealed class GroundTipsView : ViewBase
{
    [Bind] readonly Text msg = null!, LandCost = null!;
    [Bind] readonly DBtn okBtn = null!;

    MapInfo row = null!;

    static UserInfo User => UserInfo.Instance;

    public override void Init(object? data)
    {
        row = (MapInfo)data!;
        LandCost.Words = PriceOf(row);
        msg.Words = TableManager.Instance.DB.LanguageTable.GetLangText("LandUnlock_Prompt");
    }

    /// <summary>A coin and the number of those coins: in the unit that the table names, until the school has passed it.</summary>
    public static string PriceOf(MapInfo row)
    {
        if (row.MoneyLevel == 0 || row.MoneyLevel < User.SceneData.CoinLv)
        {
            var (icon, amount) = User.GetCoinIcon(row.UnlockPrice);
            return $"[@{icon}]\u00a0{amount}";
        }
        var unit = (CoinType)(row.MoneyLevel - 1);
        return $"[@{User.GetCoinIcon(unit)}]\u00a0{User.ValueToCoin(unit, row.UnlockPrice, true)}";
    }

    protected override void OnWake() => okBtn.Add(OnOkBtnClick);

    /// <summary>Whatever could go wrong is looked at before anything is paid.</summary>
    void OnOkBtnClick()
    {
        CloseView();
        if (User.GroundLv >= row.LevelRequire) return;
        string? lack = User.TitleId < row.TitleUnlock ? "Title_level"
            : User.Coin < row.UnlockPrice ? "Popup_Warning_InsufficientCashUnlock"
            : User.Honor < row.HonorUnlock ? "Building_Special_9" : null;
        if (lack != null)
        {
            UIMgr.Instance.ShowText(lack);
            return;
        }
        var gifts = Gift.Read(row.BuildByUnlock);
        User.Coin -= row.UnlockPrice;
        User.GroundLv = row.LevelRequire;
        Dispatcher.Instance.Dispatch(GameEventDefind.OnLandUnlock, [row.LevelRequire]);
        foreach (var gift in gifts) gift.Build();
    }
}
