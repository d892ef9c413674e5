namespace Game.Data;

// The tables that are searched by more than their ID.

public sealed class ActGroupInfoTable(ActGroupInfo[] rows) : SortedTable<ActGroupInfo>(rows)
{
    readonly Index<ActGroupInfo, int> byGroup = new(rows, row => row.GroupID);
    public RowView<ActGroupInfo> FindByGroupID(int group) => byGroup.FindGroup(group);
}

public sealed class AIInfoTable : SortedTable<AIInfo>
{
    static readonly Dictionary<int, AIInfo> None = [];
    readonly Dictionary<AIGroup, Dictionary<int, AIInfo>> groups = [];

    public AIInfoTable(AIInfo[] rows) : base(rows)
    {
        foreach (var row in rows)
        {
            if (!groups.TryGetValue(row.AIGroup, out var states)) groups[row.AIGroup] = states = [];
            if (!states.TryAdd(row.State, row))
                throw new InvalidDataException($"AIInfo {row.ID} defines state {row.State} of group {row.AIGroup} a second time.");
        }
    }

    /// <summary>The states of students, buildings or masters, by their numbers.</summary>
    public IReadOnlyDictionary<int, AIInfo> GetAIGroup(AIGroup group) => groups.GetValueOrDefault(group, None);
}

public sealed class AnnounceInfoTable(AnnounceInfo[] rows) : SortedTable<AnnounceInfo>(rows)
{
    readonly Index<AnnounceInfo, int> byLevel = new(rows, row => row.Level);
    public AnnounceInfo? FindByLevel(int level) => byLevel.Find(level);
}

public sealed class BuildingsInfoTable(BuildingsInfo[] rows) : SortedTable<BuildingsInfo>(rows)
{
    readonly Index<BuildingsInfo, BuildingType> byType = new(rows, row => row.BuildingType);
    readonly Index<BuildingsInfo, TypeFlag> byFlag = new(rows, row => row.TypeFlag);
    public BuildingsInfo? FindByBuildingType(BuildingType type) => byType.Find(type);
    public RowView<BuildingsInfo> FindByTypeFlag(TypeFlag flag) => byFlag.FindGroup(flag);
}

public sealed class BuildUpgradeInfoTable(BuildUpgradeInfo[] rows) : SortedTable<BuildUpgradeInfo>(rows)
{
    readonly Index<BuildUpgradeInfo, (int, int)> byLevel = new(rows, row => (row.BuildID, row.Level));
    public BuildUpgradeInfo? FindByBuildIDAndLevel(int building, int level) => byLevel.Find((building, level));
}

public sealed class ConfigRoleInitInfoTable(ConfigRoleInitInfo[] rows) : SortedTable<ConfigRoleInitInfo>(rows)
{
    readonly Index<ConfigRoleInitInfo, (int, int)> byPlace = new(rows, row => (row.BuildingID, row.SceneID));
    public RowView<ConfigRoleInitInfo> FindByBuildingIDAndSceneID(int building, int scene) => byPlace.FindGroup((building, scene));
}

public sealed class CourseInfoTable(CourseInfo[] rows) : SortedTable<CourseInfo>(rows)
{
    readonly Index<CourseInfo, (int, int)> byType = new(rows, row => (row.CourseType, row.CourseSubType));
    public CourseInfo? FindByCourseTypeAndCourseSubType(int type, int subType) => byType.Find((type, subType));
}

public sealed class DialogInfoTable(DialogInfo[] rows) : SortedTable<DialogInfo>(rows)
{
    readonly Index<DialogInfo, int> byGroup = new(rows, row => row.GroupID);
    public RowView<DialogInfo> FindByGroupID(int group) => byGroup.FindGroup(group);
}

public sealed class GradeInfoTable(GradeInfo[] rows) : SortedTable<GradeInfo>(rows)
{
    readonly Index<GradeInfo, (int, int)> byRank = new(rows, row => (row.Level, row.Rank));
    public GradeInfo? FindByLevelAndRank(int level, int rank) => byRank.Find((level, rank));
}

public sealed class GuideInfoTable(GuideInfo[] rows) : SortedTable<GuideInfo>(rows)
{
    readonly Index<GuideInfo, (int, bool)> byGroup = new(rows, row => (row.Group, row.GroupFirst));
    public GuideInfo? FindByGroupAndGroupFirst(int group, bool first) => byGroup.Find((group, first));
}

public sealed class HappenInfoTable(HappenInfo[] rows) : SortedTable<HappenInfo>(rows)
{
    readonly Index<HappenInfo, MessageCause> byCounter = new(rows, row => row.CounterType);
    public RowView<HappenInfo> FindByCounterType(MessageCause cause) => byCounter.FindGroup(cause);
}

public sealed class HonorInfoTable(HonorInfo[] rows) : SortedTable<HonorInfo>(rows)
{
    readonly Index<HonorInfo, (int, int)> byLevel = new(rows, row => (row.Scenes, row.HonorLevel));
    public HonorInfo? FindByScenesAndHonorLevel(int scene, int level) => byLevel.Find((scene, level));
}

public sealed class LanguageTable(Language[] rows) : SortedTable<Language>(rows)
{
    readonly Index<Language, string> byIndex = new(rows, row => row.Index);

    /// <summary>Told each key that has no text, so that somebody hears of it.</summary>
    public Action<string>? KeyMissing { get; set; }

    public Language? FindByIndex(string key) => byIndex.Find(key);

    public string GetLangText(string key)
    {
        if (FindByIndex(key) is { } row) return row.Value;
        KeyMissing?.Invoke(key);
        return "Error";
    }
}

public sealed class MapInfoTable(MapInfo[] rows) : SortedTable<MapInfo>(rows)
{
    readonly Index<MapInfo, int> byScene = new(rows, row => row.SceneID);
    public RowView<MapInfo> FindBySceneID(int scene) => byScene.FindGroup(scene);
}

public sealed class MasterInfoTable(MasterInfo[] rows) : SortedTable<MasterInfo>(rows)
{
    readonly Index<MasterInfo, MasterPool> byType = new(rows, row => row.Type);
    readonly Index<MasterInfo, (int, ClassType, int)> byRarity = new(rows, row => (row.Rare, row.Profession, row.SubProfession));
    public RowView<MasterInfo> FindByType(MasterPool pool) => byType.FindGroup(pool);
    public MasterInfo? FindByRareAndProfessionAndSubProfession(int rare, ClassType profession, int subProfession) =>
        byRarity.Find((rare, profession, subProfession));
}

public sealed class MissionInfoTable(MissionInfo[] rows) : SortedTable<MissionInfo>(rows)
{
    readonly Index<MissionInfo, TaskType> byType = new(rows, row => row.QuestType);
    public RowView<MissionInfo> FindByQuestType(TaskType type) => byType.FindGroup(type);
}

public sealed class ReactionInfoTable(ReactionInfo[] rows) : SortedTable<ReactionInfo>(rows)
{
    readonly Index<ReactionInfo, TouchTarget> byType = new(rows, row => row.Type);
    public ReactionInfo? FindByType(TouchTarget type) => byType.Find(type);
}

public sealed class ShopInfoTable(ShopInfo[] rows) : SortedTable<ShopInfo>(rows)
{
    readonly Index<ShopInfo, ShopType> byType = new(rows, row => row.Type);
    public RowView<ShopInfo> FindByType(ShopType type) => byType.FindGroup(type);
}

public sealed class SignInfoTable(SignInfo[] rows) : SortedTable<SignInfo>(rows)
{
    readonly Index<SignInfo, int> byGroup = new(rows, row => row.GroupID);
    public RowView<SignInfo> FindByGroupID(int group) => byGroup.FindGroup(group);
}

public sealed class StudentInfoTable(StudentInfo[] rows) : SortedTable<StudentInfo>(rows)
{
    readonly Index<StudentInfo, int> byScene = new(rows, row => row.SceneID);
    public RowView<StudentInfo> FindBySceneID(int scene) => byScene.FindGroup(scene);
}

public sealed class TimelineInfoTable(TimelineInfo[] rows) : SortedTable<TimelineInfo>(rows)
{
    readonly Index<TimelineInfo, int> byGroup = new(rows, row => row.GroupID);
    public RowView<TimelineInfo> FindByGroupID(int group) => byGroup.FindGroup(group);
}

public sealed class UnlockInfoTable(UnlockInfo[] rows) : SortedTable<UnlockInfo>(rows)
{
    readonly Index<UnlockInfo, int> bySystem = new(rows, row => row.UnlockSystem);
    public UnlockInfo? FindByUnlockSystem(int system) => bySystem.Find(system);
}
