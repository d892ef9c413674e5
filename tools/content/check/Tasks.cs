using System.Text;
using Game.Data;
using static Game.Data.TaskCounter;

namespace Game.Content;

partial class DataCheck
{
    /// <summary>Those that count how often something happens.</summary>
    static readonly TaskCounter[] CountEvents = [Times, Once, TimesOf, TimesOfKind, TimesUsed, TimesTouched];

    /// <summary>Those that add up what comes in or goes out. All others look how things stand.</summary>
    static readonly TaskCounter[] CountAmounts = [CoinsSpent, CoinsEarned, Amount, AmountOfHonor, AmountOfMedals];

    /// <summary>The table that the first argument of a task's counter names a row of.</summary>
    static Type? Argument(MissionInfo task) => task.CounterType switch
    {
        CoinsSpent or CoinsEarned or CoinsInUnit => typeof(CoinInfo),
        TimesOf or TimesOfKind when task.EventID == GameEventEnum.Graduation => typeof(StudentInfo),
        HighestLevelOf or TimesOf or BuildingsOf or BuildingsOfLevel or TimesOfKind or BuildingsOfStar or TimesUsed or TimesTouched =>
            typeof(BuildingsInfo),
        TitleGoals => typeof(TitleInfo),
        Rank => typeof(GradeLevelInfo),
        _ => null,
    };

    /// <summary>The highest second argument that makes sense, if the counter has one.</summary>
    int? MostArgument(MissionInfo task) => task.CounterType switch
    {
        BuildingsOfLevel => LevelsOf(task.RelatedID[0]).Count(),
        BuildingsOfStar => LevelsOf(task.RelatedID[0]).Select(level => level.StarLevel).DefaultIfEmpty().Max(),
        Rank => data.GradeInfoTable.All.Count(place => place.Level == task.RelatedID[0]),
        _ => null,
    };

    /// <summary>The highest count that any player can reach, if there is a limit.</summary>
    int? Most(MissionInfo task) => task.CounterType switch
    {
        TaskCounter.HonorLevel => settings.LevelLine,
        MastersOfRarity or MastersFromStudents or Masters => MostMasters(),
        HighestLevelOf => LevelsOf(task.RelatedID[0]).Count(),
        Students => data.HonorInfoTable.FindByScenesAndHonorLevel(task.Scene, settings.LevelLine)?.StudentLimit,
        RecruitmentLevel => data.AnnounceInfoTable.Count,
        BuildingsOf or BuildingsOfLevel or BuildingsOfStar => MostOf(task.RelatedID[0]),
        LandLevel => data.MapInfoTable.All.Where(area => task.Scene == 0 || area.SceneID == task.Scene).Max(area => area.LevelRequire),
        TitleGoals => data.TitleInfoTable.FindByID(task.RelatedID[0])?.Quests.Length,
        BuildingsOfFunction =>
            data.BuildingsInfoTable.All.Where(row => task.RelatedID.Contains((int)row.FunctionType)).Sum(row => MostOf(row.ID)),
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
            Done(task);
        }

        var links = data.MissionInfoTable.All.ToDictionary(task => task.ID, task => task.GroupID);
        foreach (var task in data.MissionInfoTable.All)
            Need(!Reaches(task.ID, task.ID, links, []), task, "GroupID: it leads back to this task");
        var main = data.MissionInfoTable.FindByQuestType(TaskType.MainTask);
        var before = main.ToDictionary(task => task.ID, task => task.FrontQuest);
        foreach (var task in main) Need(!Reaches(task.ID, task.ID, before, []), task, "FrontQuest: it waits for itself");
        var daily = data.MissionInfoTable.FindByQuestType(TaskType.DailyTask);
        foreach (var school in data.SceneInfoTable.All)
        {
            Need(main.Any(task => task.Scene == school.ID && !task.FrontQuest.Any(front => front > 0)), school,
                "no main task is open at its start");
            Need(daily.Count(task => task.Scene == school.ID) >= 7 * settings.DailyNumber, school,
                "it has too few daily tasks for a week without repeating one");
        }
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
        if (task.QuestType == TaskType.DailyTask) Need(task.QuestRate > 0, task, "QuestRate: it is never drawn");
        if (task.QuestType is TaskType.DailyTask or TaskType.MainTask) NeedRow<SceneInfo>(task, "Scene", task.Scene);
        if (task.QuestType != TaskType.MainTask) return;
        Need(task.NextQuest == 0, task, "NextQuest: main tasks are all there from the start, so it would come twice");
        foreach (int front in task.FrontQuest.Where(front => front > 0))
        {
            bool isOfStory = data.MissionInfoTable.FindByID(front) is { QuestType: TaskType.MainTask } before && before.Scene == task.Scene;
            Need(isOfStory, task, $"FrontQuest: {front} is no main task of the same school");
        }
    }

    /// <summary>A player who does what the task says gets it done.</summary>
    void Done(MissionInfo task)
    {
        var cause = task.EventID;
        Need(cause > GameEventEnum.Login, task, $"EventID: {cause} never happens");
        if (task.CounterType is CoinsSpent or CoinsEarned)
            Need(cause == GameEventEnum.CoinRefresh, task, "EventID: coins come and go with CoinRefresh (2)");
        if (CountEvents.Contains(task.CounterType))
            Need(cause != GameEventEnum.BuildLvUp, task,
                "EventID: BuildLvUp also comes whenever the income changes, so it cannot be counted");
        Need(task.ParamsType != TaskStart.OnShow || task.QuestType == TaskType.MainTask, task,
            "ParamsType: only a main task is ever OnShow");
        Need(Hears(task.CounterType, cause), task, $"EventID: {cause} does not tell {task.CounterType} what it counts");
        bool looks = !CountEvents.Contains(task.CounterType) && !CountAmounts.Contains(task.CounterType);
        Need(task.ParamsType != TaskStart.Present || looks, task,
            $"ParamsType: {task.CounterType} counts what happens, and has no Present to begin with");
        Need(task.Params > 0, task, "Params: nothing to do");
        Need(task.CounterType is not (LoginsInRow or Logins), task, $"CounterType: nobody counts {task.CounterType}");

        if (Argument(task) is { } table)
        {
            int argument = task.RelatedID.FirstOrDefault();
            NeedRow(table, task, "RelatedID", argument);
            if (!tables[table].ContainsKey(argument)) return;
            if (table == typeof(BuildingsInfo)) Need(Happens(cause, data.BuildingsInfoTable.FindByID(argument)!), task,
                $"RelatedID: {cause} never happens in building {argument}");
        }
        if (MostArgument(task) is { } highest)
            Need(task.RelatedID.Length > 1 && task.RelatedID[1] >= 1 && task.RelatedID[1] <= highest, task,
                $"RelatedID: its second number is 1 to {highest}");
        if (Most(task) is { } most) Need(task.Params <= most, task, $"Params: nobody gets to {task.Params}, the most is {most}");
    }

    static bool Hears(TaskCounter counter, GameEventEnum cause) => counter switch
    {
        TimesOf or TimesOfKind or TimesUsed or TimesTouched =>
            cause is GameEventEnum.Graduation or GameEventEnum.BuildWorkOver or GameEventEnum.UseBuilding or GameEventEnum.UsingBuildingEffect,
        AmountOfHonor => cause == GameEventEnum.HonerExpRefresh,
        AmountOfMedals => cause == GameEventEnum.MedalRefresh,
        _ => true,
    };

    static bool Happens(GameEventEnum cause, BuildingsInfo where) => cause switch
    {
        GameEventEnum.BuildWorkOver =>
            where.FunctionType is FunctionType.Teaching or FunctionType.Special or FunctionType.Exam or FunctionType.Graduation,
        GameEventEnum.UseBuilding or GameEventEnum.UsingBuildingEffect => where.ClickCooldown > 0,
        _ => true,
    };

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
