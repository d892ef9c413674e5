using System.Numerics;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Systems;
using Game.World;

namespace Tests.Game.Systems;

public sealed class TaskTests : IDisposable
{
    readonly SmallGame game = new();

    static TaskMgr Tasks => TaskMgr.Instance;
    static IList<TaskMapData> Daily => User.SceneData.DailyTaskMap;

    public void Dispose() => game.Dispose();

    static void Reach(TaskMapData task) => task.NowCount = task.MaxCount;

    [Fact]
    public void A_task_of_the_story_is_paid_once_and_makes_room_for_the_next()
    {
        var task = Tasks.MainTask.First();
        Assert.NotNull(Tasks.FinishTask(task));
        Reach(task);
        var (coins, medals) = (User.Coin, User.Medal);
        Assert.Null(Tasks.FinishTask(task));
        Assert.NotNull(Tasks.FinishTask(task));
        Assert.Equal((coins + 100, medals + 1), (User.Coin, User.Medal));
        game.Start();
        Assert.Equal([2002, 2003, 2004], Tasks.MainTask.Select(open => open.Id));
        Assert.True(Tasks.CheckTaskState(2001));
    }

    [Fact]
    public void A_reward_that_nobody_knows_is_not_taken_for_another()
    {
        Assert.Equal([new(Currency.Coin, 500), new(Currency.Medal, 3)], new MissionInfo { QuestReward = "1,500,9,7,17,3,4" }.Rewards());
        Assert.Equal([new(Currency.Coin, 500), new(Currency.Medal, 2)], new HappenInfo { EventReward = "1,500,4,7,3,2,9,7" }.Rewards());
    }

    [Fact]
    public void Whoever_fails_at_the_news_of_coins_does_not_cost_the_player_the_medals()
    {
        GameEventMgr.Instance.Register(GameEventEnum.CoinRefresh, (_, _, _) => throw new InvalidOperationException("A broken screen"));
        var (task, coins, medals) = (Tasks.MainTask.First(), User.Coin, User.Medal);
        Reach(task);
        Assert.Null(Tasks.FinishTask(task));
        Complaints.Expect("A broken screen");
        Assert.Equal((coins + 100, medals + 1), (User.Coin, User.Medal));
    }

    [Fact]
    public void Whenever_the_game_is_killed_the_disk_knows_of_a_reward_and_its_payment_or_of_neither()
    {
        var before = User.Medal;
        var prizes = User.SceneData.AchievementTaskMap;
        User.Leave();
        GameEventMgr.Instance.Register(GameEventEnum.MedalRefresh, (_, _, _) => LookAtDisk());
        foreach (var prize in prizes)
        {
            Reach(prize);
            Assert.Null(Tasks.FinishTask(prize));
            if (prize.Id % 3 == 0) User.Leave();
            LookAtDisk();
        }

        void LookAtDisk()
        {
            string text = File.ReadAllText(Path.Combine(game.Almanac.SaveFolder, "user.json"));
            var saved = SaveText.Read(text, out _)!;
            var paid = saved.SceneMap[1001].AchievementTaskMap.Where(prize => prize.IsGetReward);
            Assert.Equal(before + paid.Aggregate(BigInteger.Zero, (sum, prize) => sum + Medals(prize)), saved.ShareData.Medal.ToBigInteger());
        }

        static BigInteger Medals(TaskMapData task) => DB.MissionInfoTable.FindByID(task.Id)!.Rewards()
            .Where(reward => reward.Id == (int)Currency.Medal).Aggregate(BigInteger.Zero, (sum, reward) => sum + reward.Amount);
    }

    [Fact]
    public void Masters_who_belong_together_count_and_pay_as_soon_as_the_school_knows_of_bonds()
    {
        using var school = new Playthrough();
        int[] strictAndSoft = [411, 412];
        foreach (var (master, habit) in AbilityMasterMgr.Instance.AmList.Zip(strictAndSoft)) SkillMgr.Instance.CreateSkill(master, habit);
        var (goal, fee) = (Tasks.GetTask(4013)!, Income.Instance.EnrolmentFee);
        User.HonorLv = GlobalSetting.LevelLine;       // where honour is no longer spent on levels
        User.Honor = DB.UnlockInfoTable.FindByID((int)UnlockSystemEnum.FetterState)!.Honor;
        Assert.True(TaskMgr.IsReached(goal));
        Assert.True(Income.Instance.EnrolmentFee > fee);
    }

    [Theory]
    [InlineData(1.1, false)]                          // always there
    [InlineData(7.5, true)]                           // three times a day
    [InlineData(24 * 7, true)]                        // on Mondays
    public void Each_day_has_its_own_tasks_and_pays_once_what_was_reached(double hours, bool closes)
    {
        const int everyDailyTask = 3041;
        game.StayAway(new DateTime(2026, 12, 28, 10, 0, 0) - game.Almanac.LocalNow);
        int done = 0;
        for (int visit = 0; visit < 15; visit++)
        {
            var (day, tasks) = (game.Almanac.LocalNow.Date, Daily.Select(task => task.Id).ToArray());
            foreach (var task in Daily) Reach(task);
            if (visit % 2 == 0) Tasks.FinishTask(Daily[visit % Daily.Count]);
            if (closes) game.StayAway(TimeSpan.FromHours(hours));
            else game.Almanac.Skipped += TimeSpan.FromHours(hours);
            game.Pass(0.1);

            bool isNewDay = game.Almanac.LocalNow.Date != day;
            if (isNewDay) done += tasks.Length;
            Assert.Equal(isNewDay ? [] : tasks, tasks.Intersect(Daily.Select(task => task.Id)));
            Assert.Equal(game.Almanac.LocalNow.Date, new DateTime(Daily[0].StartTime).Date);
            Assert.Equal(done + Daily.Count(task => task.IsGetReward), (int)Tasks.GetTask(everyDailyTask)!.NowCount.ToBigInteger());
        }
        Assert.True(done > 0);
    }

    [Theory]
    [InlineData(1001)]
    [InlineData(1002)]
    [InlineData(1003)]
    public void Each_school_has_days_of_its_own_and_asks_for_no_hall_that_is_not_there(int school)
    {
        using var game = new Playthrough();
        game.GoTo(school);
        var seen = new List<MissionInfo>();
        for (int day = 0; day < 4; day++, Tasks.ResetRefresh()) seen.AddRange(Daily.Select(task => DB.MissionInfoTable.FindByID(task.Id)!));
        Assert.Distinct(seen);
        Assert.All(seen, task => Assert.Equal(school, task.Scene));
        Assert.All(seen.Chunk(Daily.Count), day =>
            Assert.Distinct(day.Select(task => (task.CounterType, task.EventID, task.RelatedID.FirstOrDefault()))));
        Assert.All(seen.Where(task => task.CounterType == TaskCounter.TimesOf),
            task => Assert.NotEmpty(BuildingMgr.Instance.GetBuildingsByID(task.RelatedID[0])));
    }

    [Theory]
    [InlineData(-3, false)]                           // the player travels west
    [InlineData(-24 * 40, true)]                      // or had a clock that was far ahead
    public void A_clock_that_is_set_back_begins_a_new_day_only_if_the_old_one_would_not_end(double hours, bool isNew)
    {
        var task = Daily[0];
        Reach(task);
        Tasks.FinishTask(task);
        game.StayAway(TimeSpan.FromHours(hours));
        Assert.Equal(isNew, !Daily.Any(known => known.IsGetReward));
    }

    [Fact]
    public void Stars_of_a_hall_that_is_gone_no_longer_count()
    {
        using var school = new Playthrough();
        User.Coin = 1_000_000_000;
        User.Medal = 1_000_000;
        User.ShareData.TitleId = 9;
        User.Honor = 10_000;
        var goal = User.SceneData.AchievementTaskMap.First(task => (TaskCounter)task.TaskCounterType == TaskCounter.Stars);
        var hall = BuildingMgr.Instance.GetBuildingsByID(1001)[0];
        while (hall.StarLv == 0) Assert.Null(hall.LvUp());
        Assert.Equal(1, goal.NowCount.ToBigInteger());
        hall.DeleteBuilding();
        Assert.Equal(0, goal.NowCount.ToBigInteger());
    }

    [Fact]
    public void A_bench_that_comes_with_land_counts_and_a_master_who_has_gone_does_not()
    {
        using var school = new Playthrough();
        var (bench, masters) = (Tasks.GetTask(2003)!, Tasks.GetTask(3005)!);
        (User.Coin, User.ShareData.TitleId) = (1_000_000_000, 9);
        TestGame.UnlockAll();                         // what opens now would look, too
        Assert.Null(MapMgr.Instance.Buy(MapMgr.Instance.NextPlot!));
        Assert.True(TaskMgr.IsReached(bench));
        AbilityMasterMgr.Instance.FireMaster(AbilityMasterMgr.Instance.AmList[0]);
        Assert.Equal(AbilityMasterMgr.Instance.AmList.Count, (int)masters.NowCount.ToBigInteger());
    }

    [Fact]
    public void An_update_may_ask_for_less()
    {
        var (task, asked) = (Daily[0], DB.MissionInfoTable.FindByID(Daily[0].Id)!.Params);
        (task.NowCount, task.MaxCount) = ((asked + 4).ToByteString(), (asked + 5).ToByteString());
        game.Start();
        Assert.Equal($"{asked}/{asked}", Tasks.GetTask(task.Id)!.CountInWords());
        Assert.Null(Tasks.FinishTask(Tasks.GetTask(task.Id)!));
    }

    /// <summary>2010 comes after 2007, that after 2004, and that after 2001.</summary>
    [Fact]
    public void New_tasks_in_the_middle_of_the_story_keep_nobody_who_is_further_on()
    {
        User.SceneData.MainTaskFinishIDs.Add(2010);
        foreach (int id in (int[])[2001, 2007, 2010]) User.SceneData.MainTaskMap.Remove(Tasks.GetTask(id)!);
        game.Start();
        Assert.Equal([2002, 2003, 2004], Tasks.MainTask.Select(task => task.Id));         // 2004 was there before, and can still be paid
        Assert.Null(Tasks.GetTask(2007));
    }

    [Fact]
    public void Whoever_has_moved_on_has_the_story_of_the_first_school_behind_them()
    {
        var last = DB.MissionInfoTable.FindByQuestType(TaskType.MainTask).Last(task => task.Scene == 1001);
        Assert.False(Tasks.CheckTaskState(last.ID));
        game.GoTo(1002);
        Assert.True(Tasks.CheckTaskState(last.ID));
    }

    [Fact]
    public void What_was_done_in_all_schools_is_honoured_in_one_of_them()
    {
        const int graduates = 3001, masters = 3005;
        foreach (int id in new[] { graduates, masters })
        {
            Reach(Tasks.GetTask(id)!);
            Assert.Null(Tasks.FinishTask(Tasks.GetTask(id)!));
        }
        game.GoTo(1002);
        Assert.Equal([true, false], new[] { graduates, masters }.Select(id => Tasks.GetTask(id)!.IsGetReward));
    }

    [Fact]
    public void Goals_follow_the_title_from_school_to_school()
    {
        Assert.Equal("Popup_TitleUpgradeFail", Tasks.TitleLvUp()!.Key);
        game.GoTo(1002);
        foreach (var goal in User.SceneData.MilepostTaskMap) Reach(goal);
        Assert.Null(Tasks.TitleLvUp());
        game.GoTo(1001);
        Assert.Equal((2, 4021), (User.TitleId, User.SceneData.MilepostTaskMap[0].Id));
        Assert.True(Tasks.CheckTaskState(2015));      // "light the second lantern" is done, wherever it was
        foreach (var goal in User.SceneData.MilepostTaskMap) Reach(goal);
        var coins = User.Coin;
        Assert.Null(Tasks.TitleLvUp());
        // The story's task is paid along.
        Assert.Equal(coins + DB.MissionInfoTable.FindByID(2026)!.Rewards().First().Amount, User.Coin);
    }

    [Fact]
    public void What_was_reached_before_its_title_counts_for_the_next_lantern_at_once()
    {
        User.FinishRoleNumber = 160;
        foreach (var goal in User.SceneData.MilepostTaskMap) Reach(goal);
        int told = 0;
        Tasks.OnTaskEventRefresh += () => told = (int)Tasks.GetTask(2026)!.NowCount.ToBigInteger();
        Assert.Null(Tasks.TitleLvUp());
        Assert.Equal(1, told);
    }

    [Fact]
    public void A_graduate_who_stays_is_one_of_the_masters()
    {
        using var game = new Playthrough();
        TestGame.Unlock(UnlockSystemEnum.StudentToMasterSys);
        var masters = AbilityMasterMgr.Instance;
        Assert.True(masters.GetMaster(RoleManager.Instance.CreateRole(1)!));
        Assert.Null(masters.HireMaster(masters.WaitAMList.Single(record => record.IsStudentToTeacher)));
        Assert.Equal(masters.AmList.Count, (int)Tasks.GetTask(3005)!.NowCount.ToBigInteger());
    }

    /// <summary>A kind that counts what happens, but says that it looks how things stand, would grow by itself.</summary>
    [Fact]
    public void Looking_twice_how_things_stand_counts_nothing_twice()
    {
        var goal = User.SceneData.MilepostTaskMap[0];
        foreach (var row in DB.MissionInfoTable.All.Where(row => row.ParamsType == TaskStart.Present).DistinctBy(row => row.CounterType))
        {
            (goal.Id, row.Params) = (row.ID, 1_000_000);
            BigInteger[] seen = [Look(goal), Look(goal)];
            Assert.True(seen[0] == seen[1], $"{row.CounterType} is missing in ParamsType at the head of MissionInfo.txt");
        }

        static BigInteger Look(TaskMapData task)
        {
            Dispatcher.Instance.Dispatch(GameEventDefind.OnSystemOpen, UnlockSystemEnum.None);
            return task.NowCount.ToBigInteger();
        }
    }

    [Fact]
    public void Exams_count_in_the_yard_and_in_the_arena()
    {
        game.GoTo(1002);
        foreach (int hall in new[] { 1103, 1104, 1105 }) GameEventMgr.Instance.CallGameEvent(GameEventEnum.BuildWorkOver, 1, hall);
        Assert.Equal(2, (int)Tasks.GetTask(2116)!.NowCount.ToBigInteger());
    }
}
