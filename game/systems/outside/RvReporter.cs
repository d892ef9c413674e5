using Game.World;

namespace Game.Systems;

/// <summary>Counts what players do, if a platform has a service for that.</summary>
public interface IStatistics
{
    void DesignEvent(string name, float? value = null);
}

/// <summary>
/// Names the notable moments of the game for <see cref="SdkMgr.Statistics"/>. Here nobody counts them, and nothing leaves the computer.
/// </summary>
public static class RvReporter
{
    public static void Guide(int step) => Send($"Guide:Step:{step}");
    public static void Build(int id, int level) => Send($"BuildHouse:{id}:{level}");
    public static void Student(int id, int level) => Send($"Student:{id}:{level}");
    public static void HonorLv(int level) => Send("User:HonorLv", level);
    public static void GroudLv(int level) => Send("User:GroudLv", level);
    public static void TaskReporter(TaskType type, int id) => Send($"GetTask:{type}:{id}");
    public static void GetTaskReward(TaskType type, int id) => Send($"GetTaskReward:{type}:{id}");
    public static void TaskDoubleAd(TaskType type, int id) => Send($"DoubleReward:{type}:{id}");
    public static void GetLoignReward(int day) => Send($"Login:day:{day}");
    public static void GetSignReward(int day) => Send($"Sign:day:{day}");
    public static void GetAdCountReward(int count) => Send($"Adcount:reword:{count}");
    public static void GetMsgReward(int id, string kind, string number) => Send($"MsgReward:id{id}:rewardID:{kind}:number:{number}");
    public static void GetOutLineReward(int count) => Send($"GetOutLineReward:Count{count}");
    public static void EnterNewScene(int id) => Send($"Level:id{id}");

    /// <summary>What happens on the floors below is heard as news.</summary>
    public static void Listen()
    {
        if (User.IsNewGame && SceneMgr.Instance.IsStartGame) HonorLv(User.HonorLv);
        GameEventMgr.Instance.Register(GameEventEnum.Graduation, (_, _, student) => Student(student, User.HonorLv));
        User.News.OnUserInfoLevelUpdate += HonorLv;
        User.News.OnGroundLvUpdate += GroudLv;
        Dispatcher.Instance.AddEventListener(BuildingNews.Begun, building => Build(building.Record.ID, building.BuildingLv));
        Dispatcher.Instance.AddEventListener(BuildingNews.Grown, building => Build(building.Record.ID, building.BuildingLv));
        BuildingMgr.Instance.SpecialBuildStarUpEvent += id =>
        {
            if (BuildingMgr.Instance.GetBuildingsByID(id).Count == 0) Build(id, BuildingMgr.Instance.GetSpecialBuildLevel(id));
        };
    }

    /// <summary>A service that fails is its own concern.</summary>
    static void Send(string name, float? value = null)
    {
        try { SdkMgr.Instance.Statistics?.DesignEvent(name, value); }
        catch (Exception e) { App.Log.Failure("Statistics", e); }
    }
}
