using Engine;
using Game.Core;

namespace Tests.Game.Core;

public class SchoolTests : IDisposable
{
    readonly SmallGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_next_start_goes_on_where_the_player_stopped()
    {
        game.GoTo(1002);
        User.Coin = 12345;
        game.Start();
        Assert.Equal((1002, 12345, 12), (User.ShareData.Scene, (int)User.Coin, (int)User.Honor));
    }

    static int NewDays()
    {
        int days = User.UserData.SceneMap.Values.Count(scene => scene is { RefreshMaster: true, RefreshTime: 1 });
        foreach (var scene in User.UserData.SceneMap.Values) (scene.RefreshMaster, scene.RefreshTime) = (false, 3);
        User.Save();
        return days;
    }

    [Theory]
    [InlineData(8, 7.5)]                              // there the day begins in London while they play
    [InlineData(-5, 18.5)]
    [InlineData(2, 23.5)]
    public void Who_plays_an_hour_a_day_has_a_new_day_each_time(int zone, double hour)
    {
        game.Almanac.Zone = TimeSpan.FromHours(zone);
        game.StayAway(game.Almanac.LocalNow.Date.AddHours(24 + hour) - game.Almanac.LocalNow);
        NewDays();
        for (int day = 0; day < 2; day++)
        {
            game.Pass(2);
            game.Almanac.Skipped += TimeSpan.FromHours(1);
            game.Pass(2);
            Assert.Equal(hour > 23 ? 1 : 0, NewDays());               // midnight in the school
            game.StayAway(TimeSpan.FromHours(23));
            Assert.Equal(hour > 23 ? 0 : 1, NewDays());
        }
    }

    [Fact]
    public void Each_new_day_is_one_whatever_the_player_does()
    {
        Assert.Equal(0, NewDays());
        game.Pass(3);
        game.StayAway(TimeSpan.FromDays(1));
        Assert.Equal(1, NewDays());
        game.Pass(3);
        game.Start();
        game.GoTo(1002);
        game.GoTo(1001);
        Assert.Equal(0, NewDays());
    }

    [Fact]
    public void The_first_visit_takes_its_money_along_and_later_ones_move_none()
    {
        game.GoTo(1002);
        Assert.Equal((300, 12, "Second school"), ((int)User.Coin, (int)User.Honor, User.UserName));
        game.GoTo(1001);
        Assert.Equal((700, 12), ((int)User.Coin, (int)User.Honor));
        game.GoTo(1002);
        Assert.Equal(300, User.Coin);
    }

    [Fact]
    public void A_change_of_school_silences_the_old_clocks_even_from_inside_one()
    {
        int heard = 0;
        game.Pass(1);
        ClockMgr.Instance.After(0, () => User.OnSceneChage(1002), ClockType.fixdUpdate);
        ClockMgr.Instance.Every(0, () => heard++, ClockType.fixdUpdate);
        game.Load();
        Assert.Equal((0, 1002), (heard, User.ShareData.Scene));
    }

    [Fact]
    public void A_year_of_the_game_has_its_days_and_seasons()
    {
        var months = new List<int>();
        var seasons = new List<SeasonType>();
        int tips = 0, midnights = 0;
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnSeasonChange, month =>
        {
            months.Add(month);
            if (seasons.LastOrDefault((SeasonType)9) != SceneMgr.Instance.CurrSeasonType) seasons.Add(SceneMgr.Instance.CurrSeasonType);
        });
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnUserMesAciton, () => tips++);
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnDayRefreshAction, () => midnights++);
        game.Almanac.Skipped = TimeSpan.FromHours(15.9);              // six minutes before midnight

        game.Pass(366 * 2);                           // 2000 was a leap year; a day takes two seconds
        Assert.Equal(new DateTime(2001, 1, 1), User.GetGameTime());
        Assert.Equal([31, 29, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31], Enumerable.Range(1, 12).Select(m => months.Count(x => x == m)));
        Assert.Equal([SeasonType.Winter, SeasonType.Spring, SeasonType.Summer, SeasonType.Autumn, SeasonType.Winter], seasons);
        Assert.Equal((1, 1), (tips, midnights));
        Assert.Equal("winter", App.World.Season);
    }
}
