using System.Numerics;
using Game.Core;
using Game.Data;
using Game.Systems;
using Tests.Game.Systems;

namespace Tests.Game.Core;

/// <summary>The computer's clock lies. The school gets what honest time would have brought.</summary>
public sealed class WrongClockTests : IDisposable
{
    const int Rate = 100;                             // coins in a minute

    static readonly TimeSpan years = TimeSpan.FromDays(5 * 365);

    readonly Playthrough game = new(tables =>
    {
        RoundNumbers.Set(tables);
        Belongings.Silence(tables);
    });

    public WrongClockTests() => game.Pass(2);

    public void Dispose() => game.Dispose();

    /// <summary>Two hours pass, and the clock is set meanwhile.</summary>
    void Leave(string how, TimeSpan mistake)
    {
        User.GetMoneySpeed = Rate;
        if (how == "at the start")
        {
            game.Stop();
            game.Almanac.Mistake = mistake;
            game.Almanac.Skipped += TimeSpan.FromHours(2);
            game.Start();
        }
        else
        {
            game.Watch(how != "minimised");
            game.Almanac.Mistake = mistake;
            if (how == "minimised") game.Almanac.Skipped += TimeSpan.FromHours(2);
            game.Watch(true);
        }
        game.Pass(3);
    }

    static BigInteger Earned(double hours) => (BigInteger)(hours * 60 * Rate) * GlobalSetting.OfflineIncome / 10_000;

    [Theory]
    [InlineData("at the start", 5)]
    [InlineData("at the start", -5)]
    [InlineData("minimised", 5)]
    [InlineData("minimised", -5)]
    [InlineData("playing", 5)]
    [InlineData("playing", -5)]
    public void Ten_leaps_of_five_years_bring_what_honest_time_would_have_brought(string how, int leap)
    {
        var before = User.Coin;
        for (int i = 0; i < 10; i++) Leave(how, i % 2 == 0 ? leap / 5 * years : TimeSpan.Zero);
        for (int i = 0; i < 4; i++) Leave(how, TimeSpan.Zero);         // the first leap may have been paid like a long absence, and is made up for
        double hours = how == "playing" ? 0 : 28;
        Assert.InRange(User.Coin - before, Earned(hours - 1), Earned(hours + 1));
    }

    [Fact]
    public void Years_away_are_paid_like_a_long_day()
    {
        var before = User.Coin;
        game.Stop();
        game.Almanac.Skipped += years;
        game.Start();
        Leave("at the start", TimeSpan.Zero);
        Assert.InRange(User.Coin - before, Earned(9.9), Earned(10.1));
    }

    [Fact]
    public void The_night_is_paid_when_an_empty_battery_has_forgotten_the_date_and_the_network_knows_it()
    {
        var before = User.Coin;
        Leave("at the start", -26 * years / 5);
        Assert.Equal(before, User.Coin);
        Leave("playing", TimeSpan.Zero);
        Assert.InRange(User.Coin - before, Earned(1.9), Earned(2.1));
    }

    /// <summary>Whatever the clock says, the computer knows how long the window was away.</summary>
    [Fact]
    public void An_absence_is_paid_while_the_clock_goes_from_years_back_to_years_ahead()
    {
        Leave("at the start", -years);
        var before = User.Coin;
        Leave("minimised", years);
        Assert.InRange(User.Coin - before, Earned(1.9), Earned(2.1));
    }

    [Fact]
    public void After_a_clock_that_was_months_ahead_each_night_is_paid()
    {
        Leave("at the start", TimeSpan.FromDays(200));
        Leave("at the start", TimeSpan.Zero);
        var before = User.Coin;
        for (int night = 0; night < 10; night++) Leave("at the start", TimeSpan.Zero);
        Assert.InRange(User.Coin - before, Earned(19), Earned(21));
    }

    [Theory]
    [InlineData(40)]
    [InlineData(-40)]
    public void The_days_go_on_after_a_clock_that_was_wrong_for_a_moment(int days)
    {
        TestGame.Unlock(UnlockSystemEnum.ShopSys, UnlockSystemEnum.BuffShop, UnlockSystemEnum.TimeShop);
        game.Start();
        game.Almanac.Mistake = TimeSpan.FromDays(days);
        game.Pass(3);
        game.Almanac.Mistake = TimeSpan.Zero;
        game.Pass(3);
        Assert.InRange(ActivityMgr.countDownTime, TimeSpan.Zero, TimeSpan.FromDays(1));
        for (int day = 0; day < 4; day++)
        {
            var (tasks, goods) = (User.SceneData.DailyTaskMap[0].StartTime, User.ShareData.NextRefreshTimeShop);
            User.ShareData.RechargeAdCount[1] = 0;
            game.Almanac.Skipped += TimeSpan.FromDays(1);
            game.Pass(3);
            Assert.NotEqual(tasks, User.SceneData.DailyTaskMap[0].StartTime);
            Assert.NotEqual(0, User.ShareData.RechargeAdCount[1]);
            var untilShop = new DateTime(User.ShareData.NextRefreshTimeShop) - game.Almanac.LocalNow;
            Assert.InRange(untilShop, TimeSpan.Zero, TimeSpan.FromDays(GlobalSetting.ShopRefreshTime));
        }
    }
}
