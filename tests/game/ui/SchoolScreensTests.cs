using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;
using Game.UI;
using Game.World;
using Google.Protobuf;

namespace Tests.Game;

/// <summary>The screens that tell how the school does, in the first school as players have it.</summary>
public sealed class SchoolScreensTests : IDisposable
{
    readonly Playthrough game = new(RoundNumbers.Set);

    static UIMgr Screens => UIMgr.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>First there are too few seats, and only much later does nobody else come in.</summary>
    [Theory]
    [InlineData(5, false, false), InlineData(13, true, false), InlineData(27, true, true)]
    public void What_is_too_small_for_the_students_is_red(int students, bool isClassFull, bool isSchoolFull)
    {
        User.RoleNumber = students;
        Screens.OpenUIPage(UIDefined.SchoolStateView);
        Assert.Equal((isClassFull, isSchoolFull), (IsRed("studentEffciency"), IsRed("roleNumber")));

        static bool IsRed(string number) => Seen.Node("SchoolStateView").FindDeep<Text>(number).Words.StartsWith("[red]");
    }

    [Fact]
    public void What_came_in_while_the_player_was_away_is_paid_once_and_seen_to_come()
    {
        game.Pass(5);
        User.Coin = 1000;
        int paid = GlobalSetting.OfflineMaxTime * (int)User.GetMoneySpeed * GlobalSetting.OfflineIncome / 10_000;
        game.StayAway(TimeSpan.FromHours(26));
        game.Pass(3);
        Assert.True(Seen.IsOpen("OutLineView"));
        Assert.StartsWith("26:00:", Seen.Words("timeText"));
        Assert.Equal("1000", Seen.Words("money1"));
        Assert.InRange(User.Coin, 1000 + paid, 1100 + paid);

        Assert.False(Screens.IsOpen(UIDefined.CallLvUpView));         // the honour of a night brings new levels, which wait
        game.Tap("collectBtn");
        game.Pass(0.8);
        Assert.False(Screens.IsOpen(UIDefined.CallLvUpView));         // until all that has come is in the purse
        game.Pass(4.2);
        Assert.True(Screens.IsOpen(UIDefined.CallLvUpView));
        Assert.False(Seen.IsOpen("OutLineView"));
        Assert.Equal($"{User.Coin}", Seen.Words("money1"));
        Assert.InRange(User.Coin, 1000 + paid, 1100 + paid);
    }

    [Fact]
    public void A_level_that_the_honour_of_a_night_brings_is_seen_when_that_has_come()
    {
        (User.HonorLv, User.Honor) = (1, 0);
        BigInteger first = User.NextHonorLevel!.NeedHonor, before = first / 2, night = first;
        User.Honor = before;
        game.Pass(3);
        User.Honor += night;
        Screens.OpenUIPage(UIDefined.OutLineView, new(1000, night, 5, 7, TimeSpan.FromHours(3)));
        game.Pass(2);
        Assert.Equal(("1", $"{before}", $"/{first}"), Honour());
        game.Tap("collectBtn");
        game.Pass(5);
        Assert.Equal(("2", $"{before + night - first}", $"/{User.NextHonorLevel!.NeedHonor}"), Honour());

        static (string, string, string) Honour()
        {
            var beam = Seen.Node("MainUI");
            return (beam.FindDeep<Text>("honorLevel").Words, beam.FindDeep<Text>("honorText").Words, beam.FindDeep<Text>("honorNext").Words);
        }
    }

    [Fact]
    public void The_chest_of_the_feast_throws_the_coins_that_it_tells_of()
    {
        foreach (int coins in (int[])[1000, 1_000_000])
        {
            Screens.OpenUIPage(UIDefined.OutLineView, new(coins, 10, 5, 7, TimeSpan.FromHours(3)));
            Assert.Equal(Seen.Node("MoneyIcon").Get<Image>()!.Sprite, Seen.Node("ParticleEffectBtn").GetBelow<Burst>()!.Of);
        }
    }

    /// <summary>The beam is away then.</summary>
    [Fact]
    public void What_is_collected_with_a_building_in_the_hand_is_counted_at_once()
    {
        Assert.Null(GameManager.Instance.Move(BuildingMgr.Instance.GetBuildingsByID(1001)[0]));
        Screens.OpenUIPage(UIDefined.OutLineView, new(1000, 10, 5, 7, TimeSpan.FromHours(3)));
        game.Pass(1.5);
        game.Tap("collectBtn");
        Assert.False(Gathering.Instance.IsPaying);
    }

    [Fact]
    public void No_money_is_seen_while_a_lantern_takes_light()
    {
        Screens.OpenUIPage(UIDefined.LanternView);
        Assert.True(MoneyMgr.Instance.IsOutOfSight);
        game.Pass(5);
        Assert.False(Seen.IsOpen("LanternView"));
        Assert.False(MoneyMgr.Instance.IsOutOfSight);
    }

    [Fact]
    public void A_task_of_the_day_is_collected_once_and_stamped()
    {
        var task = User.SceneData.DailyTaskMap[0];
        task.NowCount = task.MaxCount;
        Screens.OpenUIPage(UIDefined.TaskView);
        game.Pass(1);
        var (honour, medals) = (User.ShareData.TotalHonor.ToBigInteger(), User.Medal);
        game.Tap("canGetBtn");
        game.Pass(1);
        Assert.True(task.IsGetReward);
        Assert.True(User.Medal > medals || User.ShareData.TotalHonor.ToBigInteger() > honour);
        Assert.True(Seen.Node("finishBtn").IsLive);
    }

    [Fact]
    public void One_tap_collects_all_that_is_done_on_a_page()
    {
        var (wall, today) = (User.SceneData.AchievementTaskMap, User.SceneData.DailyTaskMap);
        TaskMapData[] done = [wall[2], wall[5], wall[7], today[1], today[3]];
        foreach (var task in done) task.NowCount = task.MaxCount;
        foreach (var page in new[] { UIDefined.AchievementView, UIDefined.TaskView })
        {
            Screens.OpenUIPage(page);
            game.Pass(1);
            game.Tap("allBtn");
            game.Pass(1);
            Assert.False(Seen.Node("allBtn").IsLive);
            Screens.CloseUIPage(page);
            game.Pass(1);
        }
        Assert.All(done, task => Assert.True(task.IsGetReward));
    }

    [Fact]
    public void A_lantern_is_lit_when_all_goals_are_reached()
    {
        Screens.OpenUIPage(UIDefined.UserInfoView);
        game.Pass(1);
        game.Tap("titleBtn");
        Assert.Equal((1, DB.TitleInfoTable.FindByID(2)!.Name), (User.TitleId, Seen.Words("titleName")));      // what the goals are for
        foreach (var goal in User.SceneData.MilepostTaskMap) goal.NowCount = goal.MaxCount;
        game.Pass(1);
        game.Tap("titleBtn");
        Assert.Equal(2, User.TitleId);
        game.Pass(1);
        Assert.False(Screens.IsOpen(UIDefined.RewardView));           // the player is looking at the lantern, and at nothing else
        Assert.False(Seen.Node("ltRect").IsLive);
        game.Pass(3);
        Assert.True(Screens.IsOpen(UIDefined.RewardView));
        Assert.True(Seen.Node("ltRect").IsLive);
        Assert.Equal(DB.TitleInfoTable.FindByID(2)!.Name, Seen.Words("titleName"));
    }

    /// <summary>The goals of the lanterns, and the shops, which only the wall asks for.</summary>
    [Fact]
    public void A_goal_of_the_next_lantern_leads_to_where_one_gets_on_with_it()
    {
        User.Honor += 20;                             // enough for houses to grow
        TestGame.UnlockAll();
        var bed = DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(1101, 2)!;
        (bed.Price, bed.TitleUnlock) = (1, 0);        // nothing is cheaper, but the masters' house has no stars
        var goals = User.SceneData.MilepostTaskMap;
        foreach (var (counter, page) in new (TaskCounter, string)[]
        {
            (TaskCounter.HighestLevelOf, "BuildingLvUpView"), (TaskCounter.Stars, "BuildingLvUpView"),
            (TaskCounter.Bonds, "AbilityMasterView"), (TaskCounter.BuildingsOfFunction, "BuildView"),
        })
        {
            var wanted = DB.MissionInfoTable.FindByQuestType(TaskType.MilepostTask)
                .Concat(DB.MissionInfoTable.FindByQuestType(TaskType.Achievement)).First(row => row.CounterType == counter);
            goals[0].Id = wanted.ID;
            goals[0].NowCount = ByteString.Empty;
            goals[0].MaxCount = wanted.Params.ToByteString();
            Screens.OpenUIPage(UIDefined.UserInfoView);
            game.Pass(1);
            Seen.Node("titleTaskRoot").Children.First(row => row.IsLive).Get<Button>()!.Invoke();
            game.Pass(1);
            Assert.Equal($"{counter} {page}", $"{counter} {UIMgr.Topmost()?.Node.Name}");
            if (counter == TaskCounter.Stars) Assert.True(Seen.Node("BuildingLvUpView").FindDeep("starRoot")!.IsLive);
        }
        Assert.True(Seen.Node("SpecialBuildRoot").IsLive);            // the shops are there, not among the classrooms
    }

    /// <summary>A kind that somebody has forgotten complains in the log.</summary>
    [Fact]
    public void Every_kind_of_task_is_counted_and_leads_to_where_one_gets_on_with_it()
    {
        TestGame.UnlockAll();
        var goal = User.SceneData.MilepostTaskMap[0];
        var row = DB.MissionInfoTable.FindByID(goal.Id)!;
        (row.RelatedID, row.EventID) = ([1001, 1], GameEventEnum.BuildBuilding);
        foreach (var kind in Enum.GetValues<TaskCounter>())
        {
            (row.CounterType, goal.CallEvent) = (kind, row.EventID);
            GameEventMgr.Instance.CallGameEvent(row.EventID, 1);
            goal.NowCount = ByteString.Empty;
            Screens.OpenUIPage(UIDefined.UserInfoView);
            Seen.Node("titleTaskRoot").Children.First(line => line.IsLive).Get<Button>()!.Invoke();
            game.Pass(0.1);
        }
    }

    [Fact]
    public void The_headmasters_page_shows_in_red_where_the_students_road_is_too_narrow()
    {
        Screens.OpenUIPage(UIDefined.UserInfoView);
        Assert.DoesNotContain("[red]", Seen.Words("ArenaSpeed"));
        User.SceneData.UserAnnounceLv = 12;           // half the province hears the crier
        Income.Instance.SetUserInfoData();
        Screens.OpenUIPage(UIDefined.UserInfoView);
        Assert.StartsWith("[red]", Seen.Words("ArenaSpeed"));
    }

    [Fact]
    public void What_is_still_shut_says_why()
    {
        Screens.OpenUIPage(UIDefined.UserInfoView);
        game.Pass(1);
        foreach (string button in (string[])["1_A", "lvUpInfoBtn"])
        {
            game.Tap(button);
            Assert.Equal(User.MayUse(UnlockSystemEnum.Kungfu)!.Words, Seen.Words("messageText"));
            game.Pass(3);
            Assert.True(Seen.Node("titleBtn").IsLive);
        }
        TestGame.Unlock(UnlockSystemEnum.Kungfu);
        game.Tap("1_A");
        Assert.False(Seen.Node("titleBtn").IsLive);
    }

    /// <summary>More students who give up, and lower wages: the signs say more and less, the colours bad and good.</summary>
    [Fact]
    public void The_report_colours_by_good_and_bad()
    {
        var books = User.SceneData.ManagedataInfo;
        books[101] = new() { OutNumber = 3, MasterWages = new BigInteger(90).ToByteString(), Wages = BigInteger.Zero.ToByteString() };
        books[102] = new() { OutNumber = 5, MasterWages = new BigInteger(70).ToByteString() };
        Screens.OpenUIPage(UIDefined.ManagementConfirm, 102);
        game.Pass(1);
        game.Tap("confirmBtn");
        game.Pass(1);
        Assert.Equal("[red](+2)[/]", Change("outNumber"));
        Assert.Equal("[green](-20)[/]", Change("masterMoney"));
        Assert.Equal("[soft](+0)[/]", Change("finishNumber"));

        static string Change(string line) => Seen.Node("ManagementView").FindDeep(line)!.FindDeep<Text>("change").Words;
    }
}
