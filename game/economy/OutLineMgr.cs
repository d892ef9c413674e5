using System.Numerics;
using Engine;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;

namespace Game.Economy;

/// <summary>What the school earns while the player is away.</summary>
public sealed class OutLineMgr : SchoolMgr<OutLineMgr>
{
    static readonly BigInteger share = 10_000;

    /// <summary>
    /// The player is back, and gets a part of what would have come in. A short absence does not count, and no moment twice, however often
    /// the computer's clock is set.
    /// </summary>
    public override void Init()
    {
        var (user, now) = (UserInfo.Instance, App.Surroundings.UtcNow);
        var school = user.SceneData;
        if (school.LastLoginOutTicks == 0 || user.IsRehearsal) return;
        double minutes = TimeSpan.FromTicks(now.Ticks - Math.Max(school.LastLoginOutTicks, school.PaidUntil)).TotalMinutes;
        if (minutes < GlobalSetting.OfflineMinTime) return;
        school.LastLoginOutTicks = school.PaidUntil = now.Ticks;

        var part = (BigInteger)minutes * GlobalSetting.OfflineIncome;
        var coins = user.GetMoneySpeed * part / share;
        var honour = user.GetHonorSpeed * part / BigInteger.Pow(share, 3);
        var medals = user.GetMedalSpeed * part / BigInteger.Pow(share, 5);
        user.Coin += coins;
        user.Honor += honour;
        user.Medal += medals;
        user.ShareData.OutlineRewardCount++;

        List<Reward> gifts = [new(Currency.Coin, coins), new(Currency.Honor, honour), new(Currency.Medal, medals)];
        gifts.RemoveAll(gift => gift.Amount <= 0);
        if (gifts.Count > 0) UIMgr.Instance.OpenUIPage(UIDefined.RewardView, gifts, UIType.Notice);
    }
}
