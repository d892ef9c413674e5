using System.Numerics;
using Engine;
using Game.Core;
using Game.Data;
using Game.Framework;

namespace Game.Economy;

/// <summary>What the school earns while the player is away.</summary>
public sealed class OutLineMgr : SchoolMgr<OutLineMgr>
{
    const int Opening = 1;                            // the first lesson, in which the school does not run by itself yet

    /// <summary>
    /// The player is back, and gets a part of what would have come in. A short absence does not count, and no moment twice, however often
    /// the computer's clock is set. The school must stand: honour may bring new levels, of which others want to hear.
    /// </summary>
    public override void Init()
    {
        var now = App.Surroundings.UtcNow;
        var school = User.SceneData;
        if (school.LastLoginOutTicks == 0 || User.ShareData.GuideMap.TryGetValue(Opening, out var lesson) && !lesson.IsFinish) return;
        var time = TimeSpan.FromTicks(now.Ticks - Math.Max(school.LastLoginOutTicks, school.PaidUntil));
        if (time.TotalMinutes < GlobalSetting.OfflineMinTime) return;
        school.LastLoginOutTicks = school.PaidUntil = now.Ticks;

        var part = (BigInteger)time.TotalMinutes * GlobalSetting.OfflineIncome;
        var absence = new Absence(
            User.EarnedIn(Currency.Coin, part, Share),
            User.EarnedIn(Currency.Honor, part, Share),
            User.EarnedIn(Currency.Medal, part, Share),
            (int)(time.TotalMinutes * User.GetStudentSpeed * GlobalSetting.OfflineStudent / Share), time);
        User.Coin += absence.Coin;
        User.Honor += absence.Honor;
        User.Medal += absence.Medal;
        User.ShareData.OutlineRewardCount++;
        UIMgr.Instance.OpenUIPage(UIDefined.OutLineView, absence);
    }
}
