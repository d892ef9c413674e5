using System.Numerics;
using Game.Data;
using Game.Systems;
using Game.World;

namespace Play;

/// <summary>What the game asks for, and what waits to be taken. The player claims everything as soon as it can be claimed.</summary>
static class Goals
{
    const int Handful = 1;                            // the diamonds for which one only has to watch

    static TaskMgr Tasks => TaskMgr.Instance;

    /// <summary>The story's next tasks, and what the next title and the next school ask for.</summary>
    public static IEnumerable<MissionInfo> Open => Waiting.Select(Row);

    /// <summary>With those that are reached. Until they are paid they can be lost again.</summary>
    public static IEnumerable<MissionInfo> Unpaid => Tasks.MainTask.Concat(User.SceneData.MilepostTaskMap).Concat(User.ShareData.LevelTaskMap)
        .Where(task => !task.IsGetReward).Select(Row);

    /// <summary>What the next title and the next school ask for.</summary>
    public static IEnumerable<MissionInfo> Ladder =>
        User.SceneData.MilepostTaskMap.Where(IsOpen).Concat(User.ShareData.LevelTaskMap.Where(IsOpen).Take(1)).Select(Row);

    /// <summary>What the story of this school waits for.</summary>
    public static IEnumerable<MissionInfo> Story => Tasks.MainTask.Where(IsOpen).Select(Row);

    static IEnumerable<TaskMapData> Waiting =>
        Tasks.MainTask.Concat(User.SceneData.MilepostTaskMap).Where(IsOpen).Concat(User.ShareData.LevelTaskMap.Where(IsOpen).Take(1))
            .DefaultIfEmpty(Bonds).OfType<TaskMapData>();

    /// <summary>What the wall still wants when nothing else does: nine halls and their masters are there together by no accident.</summary>
    static TaskMapData? Bonds =>
        User.SceneData.AchievementTaskMap.FirstOrDefault(prize => Row(prize).CounterType == TaskCounter.Bonds && IsOpen(prize));

    /// <summary>The same for people: what it is called, how far it is, and why it goes no further.</summary>
    public static string Progress => string.Join('\n', Waiting.Select(task =>
        $"{task.NowCount.ToBigInteger(),8} of {task.MaxCount.ToBigInteger()}  {Name(task)}{Obstacle(Row(task))}"));

    /// <summary>The next school, when only its price is missing.</summary>
    public static SceneInfo? NewSchool => Schools.All().FirstOrDefault(school => !school.IsOwned() && school.MaySee() == null);

    public static void Claim(Chronicle chronicle)
    {
        var school = User.SceneData;
        foreach (var task in Tasks.MainTask.Concat(school.DailyTaskMap).Concat(school.AchievementTaskMap).ToArray())
            if (Tasks.FinishTask(task) == null) chronicle.Reward(Name(task), task.Id);
        while (Tasks.TitleLvUp() == null) chronicle.Reward($"lantern {User.TitleId}");
    }

    /// <summary>Letters, gifts, medals from other schools, and a short play of the travelling players for diamonds.</summary>
    public static void Collect(Chronicle chronicle)
    {
        foreach (var letter in User.SceneData.MessageInfos.ToArray()) UserMessageMgr.Instance.GetReward(letter);
        foreach (var news in MessageMgr.Instance.HallMsgQueue.ToArray()) MessageMgr.Take(news);
        if (ActivityMgr.Instance.GetLoginReward() == null) chronicle.Reward($"gift {User.LoginRewardId} for coming back");
        foreach (var day in ActivityMgr.Signs.ToArray())
            if (ActivityMgr.Instance.GetSignReward(day) == null) chronicle.Reward($"gift {day.SignIn} of the week");
        while (ActivityMgr.Instance.GetAdReward() == null) chronicle.Reward("thanks for watching");
        if (User.MayUse(UnlockSystemEnum.ShopSys) == null) ShopMgr.Instance.Shopping(ShoppingType.Diamond, Handful);
        foreach (var pack in DB.ShopInfoTable.FindByType(ShopType.Pack).ToArray())
            if (ShopMgr.Instance.Shopping(ShoppingType.Resources, pack.ID) == null) chronicle.Note(pack.ItemName);
        foreach (var other in User.UserData.SceneMap.Values.ToArray()) Schools.CollectMedals(other);
    }

    /// <summary>Tasks that were paid, in whatever school. The goal of a title pays one along.</summary>
    public static IEnumerable<int> Done => User.UserData.SceneMap.Values.SelectMany(school => school.MainTaskFinishIDs);

    /// <summary>How far the tasks of this school have come.</summary>
    public static IEnumerable<(int Task, BigInteger Count)> Counts =>
        Tasks.MainTask.Concat(User.SceneData.DailyTaskMap).Concat(User.SceneData.AchievementTaskMap)
            .Select(task => (task.Id, task.NowCount.ToBigInteger()));

    static string Obstacle(MissionInfo goal)
    {
        if (goal.CounterType is not (TaskCounter.BuildingsOf or TaskCounter.HighestLevelOf)) return "";
        var best = BuildingMgr.Instance.GetBuildingsByID(goal.RelatedID[0]).MaxBy(building => building.BuildingLv);
        var row = DB.BuildingsInfoTable.FindByID(goal.RelatedID[0])!;
        var refusal = best != null && goal.CounterType == TaskCounter.HighestLevelOf ? best.MayLvUp() : row.MayBuild();
        return refusal != null ? $": {refusal.Words}" : "";
    }

    static bool IsOpen(TaskMapData task) => !TaskMgr.IsReached(task);
    static MissionInfo Row(TaskMapData task) => DB.MissionInfoTable.FindByID(task.Id)!;
    static string Name(TaskMapData task) => Row(task).NameInWords();
}
