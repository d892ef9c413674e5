using System.Numerics;
using System.Text;
using Game.Data;

namespace Game.Content;

partial class DataCheck
{
    /// <summary>What a task counts, by CounterType, and how far it can get. A counter that is missing here never moves.</summary>
    Dictionary<int, Counter> Counters => new()
    {
        [3] = new(Counts.Amounts, Events: [GameEventEnum.CoinRefresh], Argument: typeof(CoinInfo)),
        [4] = new(Counts.Events), [5] = new(Counts.Events), [6] = new(Counts.Events), [8] = new(Counts.Events), [10] = new(Counts.Events),
        [13] = new(Counts.Events), [14] = new(Counts.Events), [15] = new(Counts.Events), [20] = new(Counts.Events), [21] = new(Counts.Events),
        [27] = new(Counts.Events), [33] = new(Counts.Events),
        [7] = new(Counts.State, Most: _ => _settings.LevelLine),
        [9] = new(Counts.State, Most: _ => MostMasters()),
        [11] = new(Counts.State, Most: _ => MostMasters()),
        [12] = new(Counts.State, Argument: typeof(BuildingsInfo), Most: task => LevelsOf(task.RelatedID[0]).Count()),
        [16] = new(Counts.State, Most: task => _data.HonorInfoTable.FindByScenesAndHonorLevel(task.Scene, _settings.LevelLine)?.StudentLimit),
        [19] = new(Counts.State, Most: _ => _data.AnnounceInfoTable.Count),
        [22] = new(Counts.Events, Argument: typeof(BuildingsInfo)),
        [23] = new(Counts.State, Most: _ => MostMasters()),
        [24] = new(Counts.State, Argument: typeof(BuildingsInfo), Most: task => MostOf(task.RelatedID[0])),
        [25] = new(Counts.State, Argument: typeof(BuildingsInfo), Second: task => LevelsOf(task.RelatedID[0]).Count(), Most: task => MostOf(task.RelatedID[0])),
        [26] = new(Counts.State, Most: task => _data.MapInfoTable.FindBySceneID(task.Scene).Select(area => area.LevelRequire).DefaultIfEmpty().Max()),
        [28] = new(Counts.Events, Argument: typeof(BuildingsInfo)),
        [29] = new(Counts.Amounts), [30] = new(Counts.Amounts), [31] = new(Counts.Amounts),
        [32] = new(Counts.State, Argument: typeof(BuildingsInfo), Second: task => LevelsOf(task.RelatedID[0]).Max(level => level.StarLevel), Most: task => MostOf(task.RelatedID[0])),
        [34] = new(Counts.State),
        [35] = new(Counts.Amounts, Events: [GameEventEnum.CoinRefresh], Argument: typeof(CoinInfo)),
        [36] = new(Counts.Events, Argument: typeof(BuildingsInfo)), [39] = new(Counts.Events, Argument: typeof(BuildingsInfo)),
        [37] = new(Counts.State), [38] = new(Counts.State, Argument: typeof(CoinInfo)),
        [41] = new(Counts.State, Argument: typeof(TitleInfo), Most: task => _data.TitleInfoTable.FindByID(task.RelatedID[0])!.Quests.Length),
        [42] = new(Counts.State), [43] = new(Counts.State),
        [44] = new(Counts.State, Most: task => _data.BuildingsInfoTable.All.Where(building => task.RelatedID.Contains(building.FunctionType)).Sum(building => MostOf(building.ID))),
        [45] = new(Counts.State), [46] = new(Counts.State), [47] = new(Counts.State), [48] = new(Counts.State), [50] = new(Counts.State), [51] = new(Counts.State),
        [52] = new(Counts.State, Argument: typeof(GradeLevelInfo), Second: task => _data.GradeInfoTable.All.Where(grade => grade.Level == task.RelatedID[0]).Max(grade => grade.Rank)),
    };

    enum Counts { State, Events, Amounts }

    /// <param name="Counts">The present state, how often something happens, or the amounts that come and go.</param>
    /// <param name="Events">The only events that mean anything to it.</param>
    /// <param name="Argument">The table that its first argument names a row of.</param>
    /// <param name="Second">The highest second argument that makes sense.</param>
    /// <param name="Most">The highest count that a player can reach; no limit if left out.</param>
    sealed record Counter(Counts Counts, GameEventEnum[]? Events = null, Type? Argument = null, Func<MissionInfo, int>? Second = null, Func<MissionInfo, int?>? Most = null);

    IEnumerable<BuildUpgradeInfo> LevelsOf(int building) => _data.BuildUpgradeInfoTable.All.Where(level => level.BuildID == building);

    /// <summary>How many of a building a school can ever have: as honour and title allow, or those that come by themselves.</summary>
    int MostOf(int building)
    {
        if (_data.BuildingsInfoTable.FindByID(building) is not { } row) return 0;
        int given = _data.SceneInfoTable.All.Select(school => school.InitBuildings.Split(';').Count(entry => entry.StartsWith($"{building},"))).DefaultIfEmpty().Max();
        if (row.Order == 0) return given;
        var byHonour = row.AvailableNum.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(entry => int.TryParse(entry.Split(',')[^1], out int count) ? count : 0);
        return Math.Max(given, Math.Min(byHonour.DefaultIfEmpty().Max(), row.TitleUnlockNumber.Values.DefaultIfEmpty().Max()));
    }

    int MostMasters()
    {
        int lounge = _data.BuildingsInfoTable.FindByBuildingType(BuildingType.Lounge)?.ID ?? 0;
        return MostOf(lounge) * LevelsOf(lounge).Select(level => level.Num).DefaultIfEmpty().Max();
    }

    void Tasks()
    {
        var counters = Counters;
        foreach (var task in _data.MissionInfoTable.All)
        {
            Task(task);
            if (counters.TryGetValue(task.CounterType, out var counter)) Done(task, counter);
            else Wrong(task, $"CounterType: {task.CounterType} never counts anything");
        }

        var links = _data.MissionInfoTable.All.ToDictionary(task => task.ID, task => task.GroupID);
        foreach (var task in _data.MissionInfoTable.All) Need(!Reaches(task.ID, task.ID, links, []), task, "GroupID: it leads back to this task");
        foreach (var school in _data.SceneInfoTable.All)
            Need(_data.MissionInfoTable.FindByQuestType((int)TaskType.MainTask).Any(task => task.Scene == school.ID && task.FrontQuest.All(front => front <= 0)), school, "no main task is open at its start");
        NeedIn<MissionInfo>(_data.MissionInfoTable.FindByQuestType((int)TaskType.DailyTask).Count >= _settings.DailyNumber, "there are fewer daily tasks than DailyNumber");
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
            Need(front < task.ID && _data.MissionInfoTable.FindByID(front) is { QuestType: (int)TaskType.MainTask } before && before.Scene == task.Scene, task,
                $"FrontQuest: {front} is no earlier main task of the same school");
    }

    /// <summary>A player who does what the task says gets it done.</summary>
    void Done(MissionInfo task, Counter counter)
    {
        Need(task.ParamsType != 0 || task.QuestType == (int)TaskType.MainTask, task, "ParamsType: only main tasks are on show, so 0 never counts here");
        Need(task.ParamsType != 1 || counter.Counts == Counts.State, task, $"ParamsType: counter {task.CounterType} counts from nothing (2), not from the present state (1)");
        Need(Enum.IsDefined((GameEventEnum)task.EventID) && task.EventID > (int)GameEventEnum.Login, task, $"EventID: event {task.EventID} never happens");
        Need(counter.Events?.Contains((GameEventEnum)task.EventID) != false, task, $"EventID: counter {task.CounterType} wants {counter.Events?[0]}");
        Need(counter.Counts != Counts.Events || task.EventID != (int)GameEventEnum.BuildLvUp, task, "EventID: BuildLvUp also comes whenever the income changes, so it cannot be counted");
        Need(task.Params > 0, task, "Params: nothing to do");

        if (counter.Argument != null)
        {
            int argument = task.RelatedID.FirstOrDefault();
            var table = task.EventID == (int)GameEventEnum.Graduation ? typeof(StudentInfo) : counter.Argument;
            NeedRow(table, task, "RelatedID", argument);
            if (!_rows[table].ContainsKey(argument)) return;
        }
        if (counter.Second != null)
        {
            int second = task.RelatedID.ElementAtOrDefault(1);
            Need(second >= 1 && second <= counter.Second(task), task, $"RelatedID: {second} is not 1 to {counter.Second(task)}");
        }
        if (counter.Most?.Invoke(task) is { } most) Need(task.Params <= most, task, $"Params: nobody gets to {task.Params}, the most is {most}");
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
