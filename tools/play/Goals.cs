using Game.Core;
using Game.Data;
using Game.Systems;

namespace Play;

/// <summary>What the game asks for. The player claims what is reached as soon as it can be claimed.</summary>
static class Goals
{
    static UserInfo User => UserInfo.Instance;
    static MemoryDatabase DB => TableManager.Instance.DB;
    static TaskMgr Tasks => TaskMgr.Instance;

    /// <summary>The story's next tasks and what the next title asks for.</summary>
    public static IEnumerable<MissionInfo> Open => Waiting.Select(task => DB.MissionInfoTable.FindByID(task.Id)!);

    static IEnumerable<TaskMapData> Waiting =>
        Tasks.MainTask.Concat(User.SceneData.MilepostTaskMap).Where(task => !TaskMgr.IsReached(task));

    /// <summary>The same for people: what it is called, and how far it is.</summary>
    public static string Progress => string.Join('\n', Waiting.Select(task =>
        $"{task.NowCount.ToBigInteger(),6} of {task.MaxCount.ToBigInteger()}  {DB.MissionInfoTable.FindByID(task.Id)!.QuestName}"));

    /// <summary>The next school, when only its price is missing.</summary>
    public static SceneInfo? NewSchool => Schools.All().FirstOrDefault(school => !school.IsOwned() && school.MaySee() == null);

    public static void Claim(Chronicle chronicle)
    {
        var school = User.SceneData;
        foreach (var task in Tasks.MainTask.Concat(school.DailyTaskMap).Concat(school.AchievementTaskMap).ToArray())
            if (Tasks.FinishTask(task) == null) chronicle.Reward(Name(task));
        while (Tasks.TitleLvUp() == null) chronicle.Reward($"lantern {User.TitleId}");
    }

    static string Name(TaskMapData task) => DB.MissionInfoTable.FindByID(task.Id)!.NameInWords();
}
