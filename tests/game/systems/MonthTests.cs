using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Systems;
using Things = System.Collections.Immutable.ImmutableSortedDictionary<string, System.Numerics.BigInteger>;

namespace Tests.Game.Systems;

/// <summary>
/// A month over New Year with a clock that nobody can trust. Whatever begins anew with the days does so once, and whatever that brings is paid
/// once, whether the player takes it or forgets it.
/// </summary>
public sealed class MonthTests : IDisposable
{
    readonly Playthrough game = new(tables =>
    {
        RoundNumbers.Set(tables);
        Belongings.Silence(tables);
        tables.Build().GlobalSetting.OfflineIncome = 0;
        tables.Build().SceneInfoTable.FindByID(1002)!.FirstRunMoney = 0;       // a purse for the way would count as earned
    });
    readonly SortedDictionary<string, List<DateTime>> came = [], expected = [];
    readonly Dictionary<int, (long Since, Reward[] Forgotten)> tasks = [];   // of each school
    DateTime newGoods;
    Things owned;
    Hecklers? hecklers;

    static ShareData Player => User.ShareData;
    static SceneData School => User.SceneData;
    DateTime Now => game.Almanac.LocalNow;

    public MonthTests()
    {
        game.Almanac.Zone = TimeSpan.Zero;
        TestGame.Unlock(UnlockSystemEnum.ShopSys, UnlockSystemEnum.BuffShop, UnlockSystemEnum.TimeShop, UnlockSystemEnum.UserMsg);
        game.GoTo(1002);                              // so that there is another school to go to
        game.GoTo(1001);
        newGoods = new(Player.NextRefreshTimeShop);
        owned = Belongings.Of(User.UserData);
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(false, 7, new[] { 6.0, 12, 18, 23.99 })]      // always there: the window stays open, and the computer sleeps
    [InlineData(true, 7, new[] { 7.5, 12.5, 23.99 })]         // three times a day, the last time over midnight
    [InlineData(true, 2, new[] { 10.0, 16 })]                 // on weekends
    public void A_month_over_New_Year(bool closes, int daysOfWeek, double[] hours) => Live(closes, daysOfWeek, hours);

    [Fact]
    public void A_month_in_which_whoever_listens_fails_now_and_then()
    {
        hecklers = new();
        Live(closes: false, daysOfWeek: 7, hours: [6.0, 12, 18]);
        hecklers.Sleep = true;
        Complaints.ExpectMany("I didn't listen.");
    }

    void Live(bool closes, int daysOfWeek, double[] hours)
    {
        for (var day = new DateTime(2026, 12, 12); day < new DateTime(2027, 1, 12); day = day.AddDays(1))
        {
            if ((day - new DateTime(2026, 12, 12)).Days % 7 >= daysOfWeek) continue;
            foreach (double hour in hours)
            {
                var away = day.AddHours(hour) - Now;
                if (closes) game.StayAway(away);
                else game.Almanac.Skipped += away;
                Look();
                if (hour == hours[1] && day.Day % 3 == 0) MistrustTheClock();
                if (hour == hours[1] && day.Day % 5 == 0) game.GoTo(Player.Scene == 1001 ? 1002 : 1001);
                game.Pass(60, 0.25f);
                Look();
            }
        }
        Assert.Equal(Calendar(expected), Calendar(came));
        Assert.Equal(7, User.LoginRewardId);
    }

    static IEnumerable<string> Calendar(SortedDictionary<string, List<DateTime>> dates) =>
        dates.Select(entry => $"{entry.Key}: {string.Join(", ", entry.Value.Select(date => $"{date:d MMM}"))}");

    /// <summary>For a moment it is yesterday.</summary>
    void MistrustTheClock()
    {
        game.Almanac.Skipped -= TimeSpan.FromHours(17);
        TakeAll();
        game.Almanac.Skipped += TimeSpan.FromHours(17);
    }

    void Look()
    {
        hecklers?.Come();
        TakeAll();
        Expect("diamonds");
        Expect($"masters {Player.Scene}");
        Expect($"tasks {Player.Scene}");
        if (Dates(expected, "sign").Count < DB.SignInfoTable.Count) Expect("sign");
        if (Now.Date >= newGoods) Expect("goods");
        while (newGoods <= Now.Date) newGoods = newGoods.AddDays(GlobalSetting.ShopRefreshTime);
    }

    void Expect(string what)
    {
        var dates = Dates(expected, what);
        if (!dates.Contains(Now.Date)) dates.Add(Now.Date);
    }

    void Came(string what) => Dates(came, what).Add(Now.Date);

    static List<DateTime> Dates(SortedDictionary<string, List<DateTime>> of, string what)
    {
        if (!of.TryGetValue(what, out var dates)) of[what] = dates = [];
        return dates;
    }

    /// <summary>Uses up everything that is new, and takes every gift that one may take.</summary>
    void TakeAll()
    {
        game.Pass(1.5);
        if (Player.RechargeAdCount[1] == 3) Came("diamonds");
        Player.RechargeAdCount[1] = 1;
        if (Player.TimeShopProductState.Values.Contains(false)) Came("goods");
        foreach (int id in Player.TimeShopProductState.Keys.ToArray()) Player.TimeShopProductState[id] = true;
        if (School.RefreshMaster) Came($"masters {Player.Scene}");
        School.RefreshMaster = false;
        DoTheTasks();

        if (AbilityMasterMgr.Instance.IsMasterMax()) AbilityMasterMgr.Instance.FireMaster(AbilityMasterMgr.Instance.AmList[0]);
        foreach (var day in ActivityMgr.Signs)
            if (Take(day.Reward(), ActivityMgr.Instance.GetSignReward(day))) Came("sign");
        if (ActivityMgr.NextLoginReward is { } gift) Take(gift.Reward(), ActivityMgr.Instance.GetLoginReward());
        foreach (var letter in School.MessageInfos.ToArray())
            if (UserMessageMgr.Instance.GetReward(letter) == null)
                foreach (var enclosed in DB.HappenInfoTable.FindByID(letter.Id)!.Rewards()) Take(enclosed, null);
        Assert.Equal(owned.InWords(), Belongings.Of(User.UserData).InWords());
    }

    bool Take(Reward gift, Refusal? refusal)
    {
        if (refusal == null) owned = owned.With(gift);
        return refusal == null;
    }

    /// <summary>The player reaches them all, and claims every other one. What was forgotten is paid when the next ones come.</summary>
    void DoTheTasks()
    {
        var today = School.DailyTaskMap;
        var (since, forgotten) = tasks.GetValueOrDefault(Player.Scene, (0, []));
        if (since == today[0].StartTime) return;
        Came($"tasks {Player.Scene}");
        foreach (var gift in forgotten) Take(gift, null);
        foreach (var task in today) task.NowCount = task.MaxCount;
        for (int i = 0; i < today.Count; i += 2)
        {
            var refusal = TaskMgr.Instance.FinishTask(today[i]);
            foreach (var gift in Rewards(today[i])) Take(gift, refusal);
        }
        tasks[Player.Scene] = (today[0].StartTime, [.. today.Where(task => !task.IsGetReward).SelectMany(Rewards)]);

        static IEnumerable<Reward> Rewards(TaskMapData task) => DB.MissionInfoTable.FindByID(task.Id)!.Rewards();
    }
}
