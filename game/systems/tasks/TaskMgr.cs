using Game.Economy;
using Game.World;
using Google.Protobuf.Collections;

namespace Game.Systems;

/// <summary>
/// What there is to do: the story of the school, the tasks of the day, achievements, the goals of the next title, and what opens the next
/// school. Each is a record of the progress that counts by itself. The other parts of this class say what is counted, and pay.
/// </summary>
public sealed partial class TaskMgr : SchoolMgr<TaskMgr>
{
    const int Most = 3;                               // tasks of the story that are open at a time

    RepeatedField<TaskMapData>[] lists = [];

    /// <summary>There are new tasks for the day.</summary>
    public event Action? OnDailyTaskRefresh;

    /// <summary>A task was paid.</summary>
    public event Action? OnTaskFinish;

    /// <summary>Something was counted.</summary>
    public event Action? OnTaskEventRefresh;

    static SceneData Records => User.SceneData;

    /// <summary>The tasks of the story that are open, the oldest first.</summary>
    public IEnumerable<TaskMapData> MainTask => Records.MainTaskMap.Where(task => CheckFrontQuest(task.Id)).Take(Most);

    /// <summary>Everything that can be counted stands: what happened without this school is seen now.</summary>
    public override void Init()
    {
        var (school, tasks) = (SceneMgr.Instance.SceneId, DB.MissionInfoTable);
        lists =
        [
            Records.DailyTaskMap, Records.MilepostTaskMap, Records.AchievementTaskMap, User.ShareData.LevelTaskMap,
            Records.MainTaskMap,                       // counts the goals of titles, so it comes after them
        ];
        foreach (int paid in Records.MainTaskFinishIDs.ToArray()) PassOverNewsBefore(paid);
        Follow(Records.MainTaskMap, tasks.FindByQuestType(TaskType.MainTask).Where(row => row.Scene == school && !Check(row.ID)));
        Follow(Records.AchievementTaskMap, tasks.FindByQuestType(TaskType.Achievement));
        Follow(User.ShareData.LevelTaskMap, tasks.FindByQuestType(TaskType.LevelTask));
        MissionInfo[] today = [.. Records.DailyTaskMap.Select(task => tasks.FindByID(task.Id)).OfType<MissionInfo>()];
        Follow(Records.DailyTaskMap, today);           // an update may ask for less
        RefreshMilepostTask();
        foreach (var known in lists) Recount(known);
        foreach (var prize in Records.AchievementTaskMap) prize.IsGetReward |= HangsElsewhere(prize);
        foreach (var happening in Enum.GetValues<GameEventEnum>()) GameEventMgr.Instance.Register(happening, OnEventRefresh);
        // A graduate who stays is a master like any other.
        GameEventMgr.Instance.Register(GameEventEnum.StudentToMasterCount, (_, _, _) => OnEventRefresh(1, GameEventEnum.MasterCount, 0));
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnSystemOpen, _ => LookAgain());
        Dispatcher.Instance.AddEventListener(BuildingNews.Stands, _ => LookAgain());           // perhaps it came with new land
        Dispatcher.Instance.AddEventListener(BuildingNews.Gone, _ => LookAgain());             // with its stars
        AbilityMasterMgr.Instance.Left += LookAgain;
        AwaitNewDay();
        BuildingMgr.Instance.IsQuestDone = CheckTaskState;
    }

    /// <summary>
    /// For changes of which no task hears by itself: buildings and masters that come or go, and parts of the game that open and know of what was
    /// there already, such as bonds.
    /// </summary>
    void LookAgain()
    {
        foreach (var known in lists) Recount(known);
        OnTaskEventRefresh.Tell();
    }

    /// <summary>The goals of the title that the player has now. It may be another one since the last visit to this school.</summary>
    public void RefreshMilepostTask()
    {
        int[] goals = DB.TitleInfoTable.FindByID(User.TitleId)?.Quests ?? [];
        Follow(Records.MilepostTaskMap, goals.Select(DB.MissionInfoTable.FindByID).OfType<MissionInfo>());
        Recount(Records.MilepostTaskMap);
    }

    // ---- asking about a task ----

    public TaskMapData? GetTask(int id)
    {
        foreach (var tasks in lists)
            foreach (var task in tasks)
                if (task.Id == id) return task;
        return null;
    }

    /// <summary>It has come to its goal, whether it is paid or not. Whoever has moved on has the story of earlier schools behind them.</summary>
    public bool CheckTaskState(int id) => Check(id) || GetTask(id) is { } task && IsReached(task) ||
        DB.MissionInfoTable.FindByID(id) is { QuestType: TaskType.MainTask } row && row.Scene < SceneMgr.Instance.SceneId;

    public static bool IsReached(TaskMapData task) => task.NowCount.ToBigInteger() >= task.MaxCount.ToBigInteger();

    /// <summary>It waits to be paid.</summary>
    public static bool IsReady(TaskMapData task) => !task.IsGetReward && IsReached(task);

    /// <summary>A task of the story was paid, in whatever school.</summary>
    public bool Check(int id)
    {
        foreach (var school in User.UserData.SceneMap.Values)
            if (school.MainTaskFinishIDs.Contains(id)) return true;
        return false;
    }

    /// <summary>Whatever has to be done before a task of the story is done.</summary>
    public bool CheckFrontQuest(int id) => DB.MissionInfoTable.FindByID(id) is { } row && Array.TrueForAll(row.FrontQuest, Check);

    /// <summary>What counts over all schools is honoured once.</summary>
    static bool HangsElsewhere(TaskMapData prize) =>
        (TaskCounter)prize.TaskCounterType is TaskCounter.Graduates or TaskCounter.Enrolled or TaskCounter.Stars or TaskCounter.Rank &&
        User.UserData.SceneMap.Values.Any(school => school.AchievementTaskMap.Any(known => known.Id == prize.Id && known.IsGetReward));

    /// <summary>The open task of the story that a goal belongs to.</summary>
    public TaskMapData? GetMainTaskByGroup(int id) =>
        DB.MissionInfoTable.FindByID(id) is { } row ? Records.MainTaskMap.LastOrDefault(task => row.GroupID.Contains(task.Id)) : null;

    // ---- the tasks of a day ----

    /// <summary>The day's tasks make room for others. What was reached and forgotten is paid.</summary>
    public void ResetRefresh()
    {
        while (Records.DailyTaskMap.FirstOrDefault(IsReady) is { } forgotten) Pay(forgotten);
        Records.PastDailyTasks.AddRange(Records.DailyTaskMap.Select(old => old.Id));
        Records.DailyTaskMap.Clear();
        foreach (var row in DrawForToday()) AddForToday(row);
        Recount(Records.DailyTaskMap);
        OnDailyTaskRefresh.Tell();
    }

    static void AddForToday(MissionInfo row)
    {
        Records.DailyTaskMap.Add(New(row));
        RvReporter.TaskReporter(row.QuestType, row.ID);
    }

    /// <summary>No two ask for the same thing, unless there is nothing else to do.</summary>
    static MissionInfo[] DrawForToday()
    {
        var weights = ForToday();
        MissionInfo[] shuffled = [.. RandomMgr.Instance.Draw(weights.Count, weights).Select(id => DB.MissionInfoTable.FindByID(id)!)];
        return [.. shuffled.DistinctBy(What).Concat(shuffled).Distinct().Take(GlobalSetting.DailyNumber)];
    }

    static (TaskCounter, GameEventEnum, int) What(MissionInfo task) => (task.CounterType, task.EventID, task.RelatedID.FirstOrDefault());

    /// <summary>What can be done in this school, and how likely it comes: nothing again before everything else has had its day.</summary>
    static Dictionary<int, int> ForToday()
    {
        var weights = DB.MissionInfoTable.FindByQuestType(TaskType.DailyTask)
            .Where(row => row.Scene == SceneMgr.Instance.SceneId && HasItsBuilding(row)).ToDictionary(row => row.ID, row => row.QuestRate);
        var past = Records.PastDailyTasks;
        int Different() => weights.Keys.Except(past).Select(id => What(DB.MissionInfoTable.FindByID(id)!)).Distinct().Count();
        while (past.Count > 0 && Different() < GlobalSetting.DailyNumber) past.RemoveAt(0);
        foreach (int id in past) weights.Remove(id);
        return weights;
    }

    static bool HasItsBuilding(MissionInfo task) =>
        task.CounterType is not (TaskCounter.TimesOf or TaskCounter.TimesUsed or TaskCounter.TimesTouched) ||
        Array.Exists(task.RelatedID, id => BuildingMgr.Instance.GetBuildingsByID(id).Count > 0);

    void AwaitNewDay()
    {
        if (Today.IsLaterThan(Records.DailyTaskMap.FirstOrDefault()?.Since ?? default)) ResetRefresh();
        ClockMgr.Instance.RegisterTimeClock(Today.Ends, AwaitNewDay);
    }

    // ---- the records ----

    /// <summary>
    /// An update may put tasks before one that was paid long ago. Whoever is so far in the story has them behind them, and goes on where they were.
    /// </summary>
    static void PassOverNewsBefore(int id)
    {
        foreach (int front in DB.MissionInfoTable.FindByID(id)?.FrontQuest ?? [])
        {
            if (Records.MainTaskFinishIDs.Contains(front)) continue;
            if (!Records.MainTaskMap.Any(task => task.Id == front)) Records.MainTaskFinishIDs.Add(front);
            PassOverNewsBefore(front);
        }
    }

    /// <summary>Makes a list what the tables say, in their order. Tasks that were there before keep their count.</summary>
    static void Follow(RepeatedField<TaskMapData> tasks, IEnumerable<MissionInfo> rows)
    {
        var before = tasks.ToArray();
        tasks.Clear();
        foreach (var row in rows)
        {
            var task = New(row);
            if (Array.Find(before, old => old.Id == row.ID) is { } old)
            {
                task.NowCount = BigInteger.Min(old.NowCount.ToBigInteger(), row.Params).ToByteString();
                task.StartTime = old.StartTime;
                task.IsGetReward = old.IsGetReward;
                task.IsAdReward = old.IsAdReward;
            }
            else RvReporter.TaskReporter(task.Type, task.Id);
            tasks.Add(task);
        }
    }

    static TaskMapData New(MissionInfo row) => new()
    {
        Id = row.ID,
        Type = row.QuestType,
        MaxCount = row.Params.ToByteString(),
        Since = App.Surroundings.LocalNow,
        CallEvent = row.EventID,
        TaskCounterType = (int)row.CounterType,
    };
}
