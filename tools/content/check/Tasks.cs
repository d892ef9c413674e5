using System.Numerics;
using System.Text;
using Game.Data;

namespace Game.Content;

partial class DataCheck
{
    // Counters by what they read: the present state, how often something happens, or the amounts that come and go.
    static readonly int[] CountState = [7, 9, 11, 12, 16, 19, 23, 24, 25, 26, 32, 34, 37, 38, 41, 42, 43, 44, 45, 46, 47, 48, 50, 51, 52];
    static readonly int[] CountEvents = [4, 5, 6, 8, 10, 13, 14, 15, 20, 21, 22, 27, 28, 33, 36, 39];
    static readonly int[] CountAmounts = [3, 29, 30, 31, 35];

    /// <summary>The table that the first argument of a task's counter names a row of.</summary>
    static Type? Argument(MissionInfo task) => task.CounterType switch
    {
        3 or 35 or 38 => typeof(CoinInfo),
        22 or 28 when task.EventID == (int)GameEventEnum.Graduation => typeof(StudentInfo),
        12 or 22 or 24 or 25 or 28 or 32 or 36 or 39 => typeof(BuildingsInfo),
        41 => typeof(TitleInfo),
        52 => typeof(GradeLevelInfo),
        _ => null,
    };

    /// <summary>The highest second argument that makes sense, if the counter has one.</summary>
    int? MostArgument(MissionInfo task) => task.CounterType switch
    {
        25 => LevelsOf(task.RelatedID[0]).Count(),
        32 => LevelsOf(task.RelatedID[0]).Select(level => level.StarLevel).DefaultIfEmpty().Max(),
        52 => data.GradeInfoTable.All.Count(place => place.Level == task.RelatedID[0]),
        _ => null,
    };

    /// <summary>The highest count that any player can reach, if there is a limit.</summary>
    int? Most(MissionInfo task) => task.CounterType switch
    {
        7 => settings.LevelLine,
        9 or 11 or 23 => MostMasters(),
        12 => LevelsOf(task.RelatedID[0]).Count(),
        16 => data.HonorInfoTable.FindByScenesAndHonorLevel(task.Scene, settings.LevelLine)?.StudentLimit,
        19 => data.AnnounceInfoTable.Count,
        24 or 25 or 32 => MostOf(task.RelatedID[0]),
        26 => data.MapInfoTable.All.Where(area => task.Scene == 0 || area.SceneID == task.Scene).Max(area => area.LevelRequire),
        41 => data.TitleInfoTable.FindByID(task.RelatedID[0])?.Quests.Length,
        44 => data.BuildingsInfoTable.All.Where(row => task.RelatedID.Contains(row.FunctionType)).Sum(row => MostOf(row.ID)),
        _ => null,
    };

    IEnumerable<BuildUpgradeInfo> LevelsOf(int building) => data.BuildUpgradeInfoTable.All.Where(level => level.BuildID == building);

    /// <summary>How many of a building a school can ever have: as honour and title allow, or those that come by themselves.</summary>
    int MostOf(int id)
    {
        if (data.BuildingsInfoTable.FindByID(id) is not { } building) return 0;
        int given = data.SceneInfoTable.All.Max(school => school.InitBuildings.Split(';').Count(entry => entry.StartsWith($"{id},")));
        if (building.Order == 0) return given;
        int byHonour = building.AvailableNum.Split(';').Max(limit => int.TryParse(limit.Split(',')[^1], out int count) ? count : 0);
        return Math.Max(given, Math.Min(byHonour, building.TitleUnlockNumber.Values.DefaultIfEmpty().Max()));
    }

    int MostMasters()
    {
        int lounge = data.BuildingsInfoTable.FindByBuildingType(BuildingType.Lounge)?.ID ?? 0;
        return MostOf(lounge) * LevelsOf(lounge).Select(level => level.Num).DefaultIfEmpty().Max();
    }

    void Tasks()
    {
        foreach (var task in data.MissionInfoTable.All)
        {
            Task(task);
            if (CountState.Concat(CountEvents).Concat(CountAmounts).Contains(task.CounterType)) Done(task);
            else Wrong(task, $"CounterType: {task.CounterType} never counts anything");
        }

        var links = data.MissionInfoTable.All.ToDictionary(task => task.ID, task => task.GroupID);
        foreach (var task in data.MissionInfoTable.All)
            Need(!Reaches(task.ID, task.ID, links, []), task, "GroupID: it leads back to this task");
        var main = data.MissionInfoTable.FindByQuestType((int)TaskType.MainTask);
        foreach (var school in data.SceneInfoTable.All)
            Need(main.Any(task => task.Scene == school.ID && !task.FrontQuest.Any(front => front > 0)), school,
                "no main task is open at its start");
        NeedIn<MissionInfo>(data.MissionInfoTable.FindByQuestType((int)TaskType.DailyTask).Count >= settings.DailyNumber,
            "there are fewer daily tasks than DailyNumber");
    }

    void Task(MissionInfo task)
    {
        if (task.LanguageID.Length == 0) Wrong(task, "LanguageID: 0 at least");
        else
        {
            if (task.LanguageID[0] != 0) NeedRow<Language>(task, "LanguageID", task.LanguageID[0]);
            int arguments = task.LanguageID[0] == 0 ? 1 : task.LanguageID.Length + 1;
            NeedFormat(task, "QuestName", task.QuestName, arguments);
            NeedFormat(task, "QuestContent", task.QuestContent, arguments);
        }
        Need(task.QuestName != "" && task.ICON != "", task, "QuestName, ICON: none");
        NeedReward(task, "QuestReward", task.QuestReward, 1, 2, 4, 17);
        if (task.QuestType == (int)TaskType.DailyTask) Need(task.QuestRate > 0, task, "QuestRate: it is never drawn");
        if (task.QuestType != (int)TaskType.MainTask) return;
        NeedRow<SceneInfo>(task, "Scene", task.Scene);
        Need(task.NextQuest == 0, task, "NextQuest: main tasks are all there from the start, so it would come twice");
        foreach (int front in task.FrontQuest.Where(front => front > 0))
        {
            bool earlier = front < task.ID
                && data.MissionInfoTable.FindByID(front) is { QuestType: (int)TaskType.MainTask } before && before.Scene == task.Scene;
            Need(earlier, task, $"FrontQuest: {front} is no earlier main task of the same school");
        }
    }

    /// <summary>A player who does what the task says gets it done.</summary>
    void Done(MissionInfo task)
    {
        var cause = (GameEventEnum)task.EventID;
        Need(Enum.IsDefined(cause) && cause > GameEventEnum.Login, task, $"EventID: event {task.EventID} never happens");
        if (task.CounterType is 3 or 35)
            Need(cause == GameEventEnum.CoinRefresh, task, "EventID: coins come and go with CoinRefresh (2)");
        if (CountEvents.Contains(task.CounterType))
            Need(cause != GameEventEnum.BuildLvUp, task,
                "EventID: BuildLvUp also comes whenever the income changes, so it cannot be counted");
        Need(task.ParamsType != 0 || task.QuestType == (int)TaskType.MainTask, task,
            "ParamsType: 0 only counts while a main task is on show");
        Need(task.ParamsType != 1 || CountState.Contains(task.CounterType), task,
            "ParamsType: this counter has no present state (1) to begin with");
        Need(task.Params > 0, task, "Params: nothing to do");

        if (Argument(task) is { } table)
        {
            int argument = task.RelatedID.FirstOrDefault();
            NeedRow(table, task, "RelatedID", argument);
            if (!tables[table].ContainsKey(argument)) return;
        }
        if (MostArgument(task) is { } highest)
            Need(task.RelatedID.Length > 1 && task.RelatedID[1] >= 1 && task.RelatedID[1] <= highest, task,
                $"RelatedID: its second number is 1 to {highest}");
        if (Most(task) is { } most) Need(task.Params <= most, task, $"Params: nobody gets to {task.Params}, the most is {most}");
    }

    /// <summary>The text uses no more values than it is given.</summary>
    void NeedFormat(IRow row, string field, string text, int arguments)
    {
        try
        {
            int used = CompositeFormat.Parse(text).MinimumArgumentCount;
            Need(used <= arguments, row, $"{field}: {{{used - 1}}} gets no value");
        }
        catch (FormatException)
        {
            Wrong(row, $"{field}: its {{ and }} do not match");
        }
    }
}
