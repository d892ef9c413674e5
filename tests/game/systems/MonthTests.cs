using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Systems;

namespace Tests.Game.Systems;

/// <summary>Whatever begins anew with the days does so once, whoever plays, and whatever the calendar does.</summary>
public sealed class MonthTests : IDisposable
{
    readonly Playthrough game = new();
    readonly Dictionary<int, long> drawn = [];        // since when each school has its tasks of the day
    int packs, goods, tasks, signs, gifts;

    static ShareData Share => UserInfo.Instance.ShareData;
    DateTime Now => game.Almanac.LocalNow;

    public MonthTests()
    {
        foreach (var part in new[] { UnlockSystemEnum.ShopSys, UnlockSystemEnum.BuffShop, UnlockSystemEnum.TimeShop })
            Share.UnLockSystemStateMap[(int)part] = true;
        Come(new(2026, 12, 11, 8, 0, 0));
        (packs, goods, tasks, signs, gifts) = (0, 0, 0, 0, 0);
    }

    public void Dispose() => game.Dispose();

    /// <summary>Uses up everything that is new, and takes every gift that one may take.</summary>
    void Look()
    {
        game.Pass(1.5);
        if (Share.RechargeAdCount[1] == 3) (Share.RechargeAdCount[1], packs) = (1, packs + 1);
        if (Share.TimeShopProductState.Values.Contains(false)) goods++;
        foreach (int id in Share.TimeShopProductState.Keys.ToArray()) Share.TimeShopProductState[id] = true;
        long since = UserInfo.Instance.SceneData.DailyTaskMap[0].StartTime;
        if (drawn.GetValueOrDefault(Share.Scene) != since) (drawn[Share.Scene], tasks) = (since, tasks + 1);
        if (AbilityMasterMgr.Instance.IsMasterMax()) AbilityMasterMgr.Instance.FireMaster(AbilityMasterMgr.Instance.AmList[0]);
        foreach (var day in ActivityMgr.Signs)
            if (ActivityMgr.Instance.GetSignReward(day) == null) signs++;
        while (ActivityMgr.Instance.GetLoginReward() == null) gifts++;
    }

    void Come(DateTime at)
    {
        game.StayAway(at - Now);
        Look();
    }

    [Theory]
    [InlineData(new[] { 8.0, 13, 21.5 }, 1)]          // three times a day
    [InlineData(new[] { 23.99 }, 1)]                  // over midnight
    [InlineData(new[] { 10.0, 17 }, 7)]               // on Saturdays
    public void A_month_over_New_Year(double[] hours, int every)
    {
        int days = 0, new3 = 0;
        var goodsFrom = new DateTime(Share.NextRefreshTimeShop);
        for (var day = new DateTime(2026, 12, 12); day < new DateTime(2027, 1, 12); day = day.AddDays(every))
        {
            foreach (double hour in hours)
            {
                Come(day.AddHours(hour));
                game.PassHours(1 / 60.0);
                Look();
            }
            days++;
            if (Now.Date < goodsFrom) continue;
            new3++;
            while (goodsFrom <= Now.Date) goodsFrom = goodsFrom.AddDays(3);
        }
        int midnight = hours[0] > 23 ? 1 : 0;         // the first evening belongs to a day of its own
        Assert.Equal((days + midnight, days + midnight, new3), (packs, tasks, goods));
        Assert.Equal((Math.Min(6, days), Math.Min(6, days)), (signs, gifts));         // the first had come before
    }

    [Fact]
    public void A_clock_that_jumps_and_schools_that_change_bring_nothing_twice()
    {
        var noon = new DateTime(2026, 12, 12, 12, 0, 0);
        Come(noon);
        UserInfo.Instance.Coin += TestGame.Tables.SceneInfoTable.FindByID(1002)!.FirstRunMoney;
        var once = (packs, goods, tasks, signs, gifts);
        for (int i = 0; i < 3; i++)
        {
            Come(noon.AddHours(-14));                 // yesterday evening
            Come(noon.AddHours(1));
            game.Almanac.Skipped -= TimeSpan.FromHours(2);
            Look();
            game.GoTo(i % 2 == 0 ? 1002 : 1001);
            Look();
        }
        Assert.Equal(once with { tasks = once.tasks + 1 }, (packs, goods, tasks, signs, gifts));      // the other school has its own
    }
}
