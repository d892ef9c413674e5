using System.Numerics;
using Game.Data;
using Game.Systems;
using Game.World;
using Play;

namespace Tests.Game;

/// <summary>
/// Whatever the game asks for can be done. The player of tools/play does it by the same acts as the buttons; only money and time are no matter.
/// </summary>
public sealed class ErrandTests : IDisposable
{
    const double Stay = 60;                           // minutes in which a player with money does what a school has to offer
    const int Everything = 99;                        // tasks in a day: all for which there is what they need

    /// <summary>Somebody who is content with what stands there, and makes the best of it.</summary>
    static readonly Taste content = new("content", wish => wish is { Level: 1, Building: not null } ? null : 0);

    static readonly (BigInteger Coins, BigInteger Medals, BigInteger Honour) Plenty = (BigInteger.Pow(10, 16), 100_000_000, 100_000_000);

    readonly Playthrough game = new();
    readonly Chronicle chronicle = new(Habit.Find("always"));

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_story_leads_through_three_schools_to_the_ninth_lantern_and_past_every_achievement()
    {
        SeeAllSchools();
        User.FinishRoleNumber = DB.MissionInfoTable.All.Where(goal => goal.CounterType == TaskCounter.Graduates).Max(goal => (int)goal.Params) - 1;
        foreach (int school in new[] { 1001, 1002, 1003, 1001, 1003, 1001 })
        {
            game.GoTo(school);
            foreach (var task in User.SceneData.MainTaskMap.Concat(User.SceneData.AchievementTaskMap)) LeaveTheLastStep(task);
            MissionInfo[] story = [.. Tasks(TaskType.MainTask).Where(task => task.Scene == school), .. Tasks(TaskType.Achievement)];
            Play(Taste.All[0], Stay, () => Undone(story) == "");
            LetYearsPass();
        }
        Assert.Equal(DB.TitleInfoTable.Count, User.TitleId);
        Assert.Equal("", Undone([.. Tasks(TaskType.MainTask), .. Tasks(TaskType.Achievement)]));
    }

    [Theory]
    [InlineData(1001)]
    [InlineData(1002)]
    [InlineData(1003)]
    public void All_that_a_day_may_ask_for_is_done_in_an_evening_where_one_of_each_hall_stands(int school)
    {
        SeeAllSchools();
        User.TitleId = DB.TitleInfoTable.Count;
        GlobalSetting.DailyNumber = Everything;
        game.GoTo(school);
        TaskMgr.Instance.ResetRefresh();
        BuildOneOfEach();
        Play(content, Stay, () => BuildingMgr.Instance.All.All(building => building.MayLvUp() != null));
        TaskMgr.Instance.ResetRefresh();              // money was spent on the first day, and lessons are held on the second
        MissionInfo[] tasks = [.. Tasks(TaskType.DailyTask).Where(task => task.Scene == school)];
        Play(content, 90, () => Undone(tasks) == "");
        Assert.Equal("", Undone(tasks));
    }

    /// <summary>What was learned in one school can be built in the others.</summary>
    void SeeAllSchools()
    {
        foreach (var school in DB.SceneInfoTable.All) game.GoTo(school.ID);
    }

    /// <summary>
    /// There must be room for that on the land of each school, whatever it looks like. Toys stand where people pass, then the large ones come first.
    /// </summary>
    static void BuildOneOfEach()
    {
        (User.Coin, User.Medal, User.Honor) = Plenty;
        while (MapMgr.Instance.NextPlot is { } plot) Assert.Null(MapMgr.Instance.Buy(plot));
        foreach (var old in BuildingMgr.Instance.All.ToArray()) GameManager.Instance.Sell(old);
        var wanted = DB.BuildingsInfoTable.All.Where(row => row.TypeFlag == TypeFlag.Classroom || IsToy(row));
        foreach (var row in wanted.Where(row => !IsThere(row)).OrderByDescending(IsToy).ThenByDescending(Ground))
        {
            Assert.Null(GameManager.Instance.TakeNew(row));
            Assert.True(Surveyor.FindPlace(GameManager.Instance.BuildingSelected!), $"no room for {row.Name}");
            Assert.Null(GameManager.Instance.PutDown());
        }
    }

    static bool IsToy(BuildingsInfo building) => building.ClickCooldown > 0;

    static int Ground(BuildingsInfo building) => building.OccupySize[0] * building.OccupySize[1];

    void Play(Taste taste, double minutes, Func<bool> isDone)
    {
        (User.Coin, User.Medal, User.Honor) = Plenty;
        User.IsRehearsal = true;                      // writing everything down each second would take most of the time
        chronicle.Arrive();
        var headmaster = new Headmaster(chronicle, taste, double.MaxValue);
        for (double end = chronicle.Minute + minutes; chronicle.Minute < end && !isDone();)
        {
            game.Pass(Chronicle.Glance, 1 / 8f);
            chronicle.Look();
            headmaster.Look();
        }
    }

    static bool IsThere(BuildingsInfo building) => BuildingMgr.Instance.GetBuildingsByID(building.ID).Count > 0;

    /// <summary>Nobody waits for a thousand lessons: one is enough to see that they count.</summary>
    static void LeaveTheLastStep(TaskMapData task)
    {
        if (DB.MissionInfoTable.FindByID(task.Id)!.ParamsType == TaskStart.Nothing)
            task.NowCount = (task.MaxCount.ToBigInteger() - 1).ToByteString();
    }

    /// <summary>Each New Year the judges see a school that is better than its league.</summary>
    void LetYearsPass()
    {
        for (int league = 0; league < DB.GradeLevelInfoTable.Count; league++)
        {
            while (User.GetGameTime().AddDays(1) is not { Day: 1, Month: 1 }) User.ShareData.GameTime++;
            game.Pass(GlobalSetting.OnlineGameTime + 1);
        }
    }

    static IEnumerable<MissionInfo> Tasks(TaskType kind) => DB.MissionInfoTable.FindByQuestType(kind).ToArray();

    string Undone(IEnumerable<MissionInfo> tasks)
    {
        var done = chronicle.Done.Union(Goals.Done).ToHashSet();
        return string.Join(", ", tasks.Where(task => !done.Contains(task.ID)).Select(task => $"{task.ID} {task.QuestName}"));
    }
}
