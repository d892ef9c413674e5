using Game.Framework;

namespace Game.UI;

/// <summary>The school has come to a new coin: what it looks like, and what it is worth. Opened with the coin level.</summary>
public sealed class ShowMoneyTypeView : ViewBase<int>, IFrame
{
    [Bind] readonly DImage iconImage1 = null!, iconImage2 = null!, lastIcon = null!;
    [Bind] readonly DText lastNumber = null!;
    [Bind] readonly DBtn btn = null!;

    protected override void OnWake() => btn.Add(CloseView);

    public override void Init(int level)
    {
        if (Row(level) is not { } coin) return;
        iconImage1.Sprite = iconImage2.Sprite = coin.Icon;
        if (Row(level - 1) is not { } last) return;
        (lastIcon.Sprite, lastNumber.Words) = (last.Icon, $"{last.TransRate}");

        var news = GuideEventEnum.CoinLv2 + level - 2;
        if (news is >= GuideEventEnum.CoinLv2 and <= GuideEventEnum.CoinLv6)
            Dispatcher.Instance.Dispatch(GameEventDefind.ActionGuideEvent, (GuideCause.Happened, (int)news));
    }

    /// <summary>The next one of which the player has not heard, if there is any. Whoever waited to tell of it may come too late.</summary>
    public static void Tell()
    {
        if (User.SceneData.UntoldCoins > 0) UIMgr.Instance.OpenUIPage(UIDefined.ShowMoneyTypeView, User.KnownCoinLv + 1);
    }

    /// <summary>
    /// Whoever leaves the game while it is open sees it again. The purse counts in the new coin once it is closed. A star may bring two coins,
    /// and each is worth so many of the one before.
    /// </summary>
    public override void CloseView()
    {
        User.SceneData.UntoldCoins = Math.Max(0, User.SceneData.UntoldCoins - 1);
        User.News.CoinLevelUpdate.Tell();
        base.CloseView();
        Tell();
    }

    /// <summary>The new coin sways on its cord.</summary>
    public void Frame() => iconImage1.Node.Angles = new(0, 0, 8 * MathF.Sin((float)App.Time.Now * 2));

    static CoinInfo? Row(int level)
    {
        var row = DB.CoinInfoTable.FindByID(level);
        if (row == null) DebugMgr.Instance.LogTips($"请检查金币表配置，ID：{level}");
        return row;
    }
}
