using System.Numerics;
using Engine;
using Game.Core;
using Game.Data;
using Game.Framework;
using Game.Systems;
using Game.World;

namespace Tests.Game.Systems;

/// <summary>Four places in each of two leagues, at 0, 100, 200 and 300 points.</summary>
public sealed class RankingTests : IDisposable
{
    readonly Playthrough game = new(tables =>
    {
        var places = Enumerable.Range(0, 8).Select(i => new GradeInfo
        {
            ID = i + 1, Level = 1 + i / 4, Rank = 4 - i % 4, GradeScore = [50 * (i % 4), 30 * (i % 4), 20 * (i % 4)], TitleText = $"Title {i + 1}",
        });
        tables.ReplaceAll(places);
        tables.ReplaceAll<GradeLevelInfo>(
        [
            new() { ID = 1, Name = "Lane", Icon = "league-1", Resource = "town-1", SchoolNum = 4, SelectionFactor = [10_000, 10_000, 10_000] },
            new() { ID = 2, Name = "Town", Icon = "league-2", Resource = "town-2", SchoolNum = 4, SelectionFactor = [10_000, 10_000, 10_000] },
        ]);
    });

    static ShareData Player => User.ShareData;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(0, 0, 99, 1, 4, 1, 4)]
    [InlineData(0, 0, 100, 1, 3, 1, 3)]               // just enough
    [InlineData(1, 2, 150, 1, 3, 1, 3)]               // places can be lost
    [InlineData(1, 3, 250, 1, 2, 1, 2)]               // the second stays
    [InlineData(1, 2, 5000, 1, 1, 2, 0)]              // the first moves on, and has no place there yet
    [InlineData(2, 0, 250, 2, 2, 2, 2)]
    [InlineData(2, 3, 5000, 2, 1, 2, 1)]              // nothing is above this
    public void The_judges_give_the_place_that_the_points_are_enough_for(
        int league, int rank, int points, int placeLeague, int placeRank, int leagueAfter, int rankAfter)
    {
        (Player.GradleLevel, Player.GradleIndex) = (league, rank);
        Player.TeachingPower = new BigInteger(points).ToByteString();

        var place = Ranking.GradeUpdate();

        Assert.Equal((placeLeague, placeRank), (place.Level, place.Rank));
        Assert.Equal((leagueAfter, rankAfter, place.TitleText), (Player.GradleLevel, Player.GradleIndex, Player.GradeHonor));
        Assert.Equal((place.Level == 1 ? "Lane" : "Town", placeRank), (Player.GradeData[^1].Place, Player.GradeData[^1].Rank));
    }

    [Theory]
    [InlineData(0, 0, 1, 3)]
    [InlineData(1, 3, 1, 2)]
    [InlineData(1, 1, 2, 3)]
    [InlineData(2, 1, 2, 1)]
    public void There_is_always_a_next_place_to_aim_at(int league, int rank, int nextLeague, int nextRank)
    {
        var next = Ranking.GetNextGrade(league, rank);
        Assert.Equal((nextLeague, nextRank), (next.Level, next.Rank));
    }

    [Fact]
    public void On_New_Years_Day_the_judges_come_and_the_player_hears_all_of_it()
    {
        TestGame.Unlock(UnlockSystemEnum.TitleSys);
        var letters = new List<(int, string)>();
        Dispatcher.Instance.AddEventListener(GameEventDefind.ScoreUserMshEvent, letters.Add);
        PassUntil(7, 1);
        game.Until(() => Seen.IsOpen("MidleConfirmView"), "the judges look over the wall");
        game.Pass(1);
        Assert.Empty(Player.GradeData);
        game.Tap("OK_Btn");

        PassUntil(1, 1);
        game.Until(() => Seen.IsOpen("YearConfirmView2"), "the judges come");
        game.Tap("drum");                             // it has been heard
        game.Pass(0.3);
        Assert.False(Seen.Node("drum").IsLive && Seen.Node("drum").Scale.X > 0);
        game.Pass(1.5);
        App.Keys.Press(Key.Escape);                   // leads on, as the button does
        game.Pass(0.1);
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.SettingsView));
        game.Until(() => Seen.IsOpen("YearConfirmView1"), "the judges have written");
        game.Tap("mes");                              // nobody has to wait for the seal
        game.Pass(0.8);
        Assert.Contains(Player.GradeHonor, Seen.Words("mes"));
        game.Tap("Ok_Btn");
        game.Until(() => !Seen.IsOpen("YearConfirmView1"), "the scroll hangs");
        Assert.Equal(Player.GradeHonor, Seen.Words("userName"));
        Assert.Equal([(int)MessageCause.MidYear, (int)MessageCause.YearEnd], letters.Select(letter => letter.Item1));

        foreach (var (review, words) in letters) Ranking.Recall((MessageCause)review, words);
        Assert.Single(Player.GradeData);
    }

    [Fact]
    public void Whoever_was_away_for_years_finds_one_review_and_the_place_of_today()
    {
        TestGame.Unlock(UnlockSystemEnum.TitleSys);
        AnyPage[] reviews = [UIDefined.MidleConfirmView, UIDefined.YearConfirmView2];
        for (int half = 0; half < 5; half++)
        {
            PassUntil(half % 2 == 0 ? 7 : 1, 1);
            game.Pass(GlobalSetting.OnlineGameTime + 1);
            Assert.Equal(reviews[half == 0 ? 0 : 1], Assert.Single(reviews, UIMgr.Instance.IsOpen));
        }
        Assert.Equal(2, Player.GradeData.Count);
    }

    [Fact]
    public void The_judges_wait_while_the_player_looks_for_a_place_for_a_house()
    {
        TestGame.Unlock(UnlockSystemEnum.TitleSys);
        var hand = GameManager.Instance;
        hand.Take(DB.BuildingsInfoTable.FindByID(1001)!);
        PassUntil(1, 1);
        game.Pass(GlobalSetting.OnlineGameTime + 1);
        Assert.Equal((1, false, true), (Player.GradeData.Count, Seen.IsOpen("YearConfirmView2"), hand.BuildingSelected != null));
        hand.PutBack();
        hand.GoRunModel();
        game.Pass(1);
        Assert.True(Seen.IsOpen("YearConfirmView2"));
    }

    [Fact]
    public void Neither_the_judges_nor_the_books_come_in_front_of_what_one_reads()
    {
        TestGame.Unlock(UnlockSystemEnum.TitleSys);
        UIMgr.Instance.OpenUIPage(UIDefined.ShowLvUpInfoView);
        PassUntil(1, 1);
        game.Pass(GlobalSetting.OnlineGameTime + 1);
        UserMessageMgr.Instance.AddManagementAction(1);
        Assert.Equal((1, nameof(UIDefined.ShowLvUpInfoView)), (Player.GradeData.Count, UIMgr.Topmost()!.Node.Name));
        UIMgr.Instance.CloseUIPage(UIDefined.ShowLvUpInfoView);
        game.Pass(1);
        Assert.True(Seen.IsOpen("YearConfirmView2"));
    }

    /// <summary>Whoever puts them aside with one tap too many would leave the play, and its reward.</summary>
    [Fact]
    public void Neither_the_judges_nor_the_books_come_in_front_of_a_play()
    {
        TestGame.Unlock(UnlockSystemEnum.TitleSys);
        PassUntil(1, 1);
        for (int i = 0; i <= GlobalSetting.OnlineGameTime; i++)
        {
            UIMgr.Instance.OpenUIPage(UIDefined.RewardVideoView, () => { });          // from its beginning again
            game.Pass(1);
        }
        UserMessageMgr.Instance.AddManagementAction(1);
        Assert.Equal((1, nameof(UIDefined.RewardVideoView)), (Player.GradeData.Count, UIMgr.Topmost()!.Node.Name));
        UIMgr.Instance.CloseUIPage(UIDefined.RewardVideoView);
        game.Pass(1);
        Assert.True(Seen.IsOpen("YearConfirmView2"));
    }

    /// <summary>Until the evening before a day of the game's year.</summary>
    static void PassUntil(int month, int day)
    {
        while (User.GetGameTime().AddDays(1) is var next && (next.Month, next.Day) != (month, day)) Player.GameTime++;
    }
}
