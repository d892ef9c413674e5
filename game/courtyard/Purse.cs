using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Core;

namespace Game.Courtyard;

/// <summary>What the school owns and how far it has come, at the head of the screen.</summary>
sealed class Purse : Component
{
    [Bind("coin/icon")] readonly Image coinIcon = null!;
    [Bind("coin/pill/amount")] readonly Text coin = null!;
    [Bind("honour/pill/amount")] readonly Text honour = null!;
    [Bind("medal/pill/amount")] readonly Text medal = null!;
    [Bind("diamond/pill/amount")] readonly Text diamond = null!;
    [Bind] readonly Text school = null!, level = null!, rankText = null!;
    [Bind] readonly Bar rank = null!;

    static UserInfo User => UserInfo.Instance;

    protected override void OnEnable()
    {
        User.CoinUpdate += ShowCoin;
        User.OnHonorUpdate += ShowHonour;
        User.OnMedalUpdate += ShowMedal;
        User.DiamonUpdate += ShowDiamond;
        ShowCoin(User.Coin, 0, false);
        ShowHonour(User.Honor);
        ShowMedal(User.Medal);
        ShowDiamond();
    }

    protected override void OnDisable()
    {
        User.CoinUpdate -= ShowCoin;
        User.OnHonorUpdate -= ShowHonour;
        User.OnMedalUpdate -= ShowMedal;
        User.DiamonUpdate -= ShowDiamond;
    }

    void ShowCoin(BigInteger now, BigInteger change, bool silent) => (coinIcon.Sprite, coin.Words) = User.GetCoinIcon(now);
    void ShowMedal(BigInteger now) => medal.Words = $"{now}";
    void ShowDiamond() => diamond.Words = $"{User.Diamond}";

    void ShowHonour(BigInteger now)
    {
        honour.Words = $"{now}";
        school.Words = SceneMgr.Instance.Row.Name;
        level.Words = $"{User.HonorLv}";
        var next = User.NextHonorLevel?.NeedHonor ?? now;
        (rank.Maximum, rank.Value) = ((float)next, (float)now);
        rankText.Words = $"{now} / {next}";
    }
}
