namespace Game.Data;

// The tables that can be searched by more than their ID, and names for the searches of the game. Index has all others.

public sealed class ActGroupInfoTable(ActGroupInfo[] rows) : SortedTable<ActGroupInfo>(rows)
{
    public Index<ActGroupInfo, int> ByGroupID { get; } = new(rows, row => row.GroupID);
    public RowView<ActGroupInfo> FindByGroupID(int group) => ByGroupID.FindGroup(group);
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
    public Index<AnnounceInfo, int> ByLevel { get; } = new(rows, row => row.Level, isUnique: true);
    public AnnounceInfo? FindByLevel(int level) => ByLevel.Find(level);
}

public sealed class AshramActInfoTable(AshramActInfo[] rows) : SortedTable<AshramActInfo>(rows)
{
    public Index<AshramActInfo, int> ByBuildID { get; } = new(rows, row => row.BuildID);
}

public sealed class BuildingsInfoTable(BuildingsInfo[] rows) : SortedTable<BuildingsInfo>(rows)
{
    public Index<BuildingsInfo, BuildingType> ByBuildingType { get; } = new(rows, row => row.BuildingType, isUnique: true);
    public Index<BuildingsInfo, TypeFlag> ByTypeFlag { get; } = new(rows, row => row.TypeFlag);
    public BuildingsInfo? FindByBuildingType(BuildingType type) => ByBuildingType.Find(type);
    public RowView<BuildingsInfo> FindByTypeFlag(TypeFlag flag) => ByTypeFlag.FindGroup(flag);
}

public sealed class BuildUpgradeInfoTable(BuildUpgradeInfo[] rows) : SortedTable<BuildUpgradeInfo>(rows)
{
    public Index<BuildUpgradeInfo, (int, int)> ByBuildIDAndLevel { get; } = new(rows, row => (row.BuildID, row.Level), isUnique: true);
    public Index<BuildUpgradeInfo, (int, int)> ByStarLevelAndInvest { get; } = new(rows, row => (row.StarLevel, row.Invest));
    public BuildUpgradeInfo? FindByBuildIDAndLevel(int building, int level) => ByBuildIDAndLevel.Find((building, level));
}

public sealed class ConfigRoleInitInfoTable(ConfigRoleInitInfo[] rows) : SortedTable<ConfigRoleInitInfo>(rows)
{
    public Index<ConfigRoleInitInfo, (int, int)> ByBuildingIDAndSceneID { get; } = new(rows, row => (row.BuildingID, row.SceneID));
    public RowView<ConfigRoleInitInfo> FindByBuildingIDAndSceneID(int building, int scene) =>
        ByBuildingIDAndSceneID.FindGroup((building, scene));
}

public sealed class CourseInfoTable(CourseInfo[] rows) : SortedTable<CourseInfo>(rows)
{
    public Index<CourseInfo, (int, int)> ByCourseTypeAndCourseSubType { get; } =
        new(rows, row => (row.CourseType, row.CourseSubType), isUnique: true);
    public CourseInfo? FindByCourseTypeAndCourseSubType(int type, int subType) => ByCourseTypeAndCourseSubType.Find((type, subType));
}

public sealed class DemoInfoTable(DemoInfo[] rows) : SortedTable<DemoInfo>(rows)
{
    public Index<DemoInfo, (int, Quality)> ByTypeAndQuality { get; } = new(rows, row => (row.Type, row.Quality));
    public Index<DemoInfo, string> ByName { get; } = new(rows, row => row.Name, isUnique: true);
    public Index<DemoInfo, int> ByLevel { get; } = new(rows, row => row.Level);
}

public sealed class DialogInfoTable(DialogInfo[] rows) : SortedTable<DialogInfo>(rows)
{
    public Index<DialogInfo, int> ByGroupID { get; } = new(rows, row => row.GroupID);
    public RowView<DialogInfo> FindByGroupID(int group) => ByGroupID.FindGroup(group);
}

public sealed class FightActInfoTable(FightActInfo[] rows) : SortedTable<FightActInfo>(rows)
{
    public Index<FightActInfo, int> ByBuildID { get; } = new(rows, row => row.BuildID);
}

public sealed class FurnitureUpInfoTable(FurnitureUpInfo[] rows) : SortedTable<FurnitureUpInfo>(rows)
{
    public Index<FurnitureUpInfo, (int, int)> ByTypeAndLevel { get; } = new(rows, row => (row.Type, row.Level), isUnique: true);
}

public sealed class GlobalTable(Global[] rows) : SortedTable<Global>(rows)
{
    public Global Settings { get; } =
        Array.Find(rows, row => row.ID == 1) ?? throw new InvalidDataException("The master data has no global settings.");
}

public sealed class GradeInfoTable(GradeInfo[] rows) : SortedTable<GradeInfo>(rows)
{
    public Index<GradeInfo, (int, int)> ByLevelAndRank { get; } = new(rows, row => (row.Level, row.Rank), isUnique: true);
    public GradeInfo? FindByLevelAndRank(int level, int rank) => ByLevelAndRank.Find((level, rank));
}

public sealed class GuideInfoTable(GuideInfo[] rows) : SortedTable<GuideInfo>(rows)
{
    public Index<GuideInfo, (int, bool)> ByGroupAndGroupFirst { get; } = new(rows, row => (row.Group, row.GroupFirst));
    public GuideInfo? FindByGroupAndGroupFirst(int group, bool first) => ByGroupAndGroupFirst.Find((group, first));
}

public sealed class HappenInfoTable(HappenInfo[] rows) : SortedTable<HappenInfo>(rows)
{
    public Index<HappenInfo, MessageCause> ByCounterType { get; } = new(rows, row => row.CounterType);
    public RowView<HappenInfo> FindByCounterType(MessageCause cause) => ByCounterType.FindGroup(cause);
}

public sealed class HonorInfoTable(HonorInfo[] rows) : SortedTable<HonorInfo>(rows)
{
    public Index<HonorInfo, (int, int)> ByScenesAndHonorLevel { get; } = new(rows, row => (row.Scenes, row.HonorLevel), isUnique: true);
    public HonorInfo? FindByScenesAndHonorLevel(int scene, int level) => ByScenesAndHonorLevel.Find((scene, level));
}

public sealed class LanguageTable(Language[] rows) : SortedTable<Language>(rows)
{
    public Index<Language, string> ByIndex { get; } = new(rows, row => row.Index);

    /// <summary>Told each key that has no text, so that somebody hears of it.</summary>
    public Action<string>? KeyMissing { get; set; }

    public Language? FindByIndex(string key) => ByIndex.Find(key);

    public string GetLangText(string key)
    {
        if (FindByIndex(key) is { } row) return row.Value;
        KeyMissing?.Invoke(key);
        return "Error";
    }
}

public sealed class MapInfoTable(MapInfo[] rows) : SortedTable<MapInfo>(rows)
{
    public Index<MapInfo, int> BySceneID { get; } = new(rows, row => row.SceneID);
    public RowView<MapInfo> FindBySceneID(int scene) => BySceneID.FindGroup(scene);
}

public sealed class MasterInfoTable(MasterInfo[] rows) : SortedTable<MasterInfo>(rows)
{
    public Index<MasterInfo, MasterPool> ByType { get; } = new(rows, row => row.Type);
    public Index<MasterInfo, (int, ClassType, int)> ByRareAndProfessionAndSubProfession { get; } =
        new(rows, row => (row.Rare, row.Profession, row.SubProfession), isUnique: true);
    public RowView<MasterInfo> FindByType(MasterPool pool) => ByType.FindGroup(pool);
    public MasterInfo? FindByRareAndProfessionAndSubProfession(int rare, ClassType profession, int subProfession) =>
        ByRareAndProfessionAndSubProfession.Find((rare, profession, subProfession));
}

public sealed class MissionInfoTable(MissionInfo[] rows) : SortedTable<MissionInfo>(rows)
{
    public Index<MissionInfo, TaskType> ByQuestType { get; } = new(rows, row => row.QuestType);
    public RowView<MissionInfo> FindByQuestType(TaskType type) => ByQuestType.FindGroup(type);
}

public sealed class ReactionInfoTable(ReactionInfo[] rows) : SortedTable<ReactionInfo>(rows)
{
    public Index<ReactionInfo, TouchTarget> ByType { get; } = new(rows, row => row.Type, isUnique: true);
    public ReactionInfo? FindByType(TouchTarget type) => ByType.Find(type);
}

public sealed class RechargeInfoTable(RechargeInfo[] rows) : SortedTable<RechargeInfo>(rows)
{
    public Index<RechargeInfo, string> ByIAPID { get; } = new(rows, row => row.IAPID, isUnique: true);
}

public sealed class SceneInfoTable(SceneInfo[] rows) : SortedTable<SceneInfo>(rows)
{
    public Index<SceneInfo, string> ByCampusDetail { get; } = new(rows, row => row.CampusDetail);
}

public sealed class ShopInfoTable(ShopInfo[] rows) : SortedTable<ShopInfo>(rows)
{
    public Index<ShopInfo, ShopType> ByType { get; } = new(rows, row => row.Type);
    public Index<ShopInfo, string> ByIAPID { get; } = new(rows, row => row.IAPID, isUnique: true);
    public RowView<ShopInfo> FindByType(ShopType type) => ByType.FindGroup(type);
}

public sealed class ShopPointActInfoTable(ShopPointActInfo[] rows) : SortedTable<ShopPointActInfo>(rows)
{
    public Index<ShopPointActInfo, int> ByBuildID { get; } = new(rows, row => row.BuildID);
}

public sealed class SignInfoTable(SignInfo[] rows) : SortedTable<SignInfo>(rows)
{
    public Index<SignInfo, int> ByGroupID { get; } = new(rows, row => row.GroupID);
    public RowView<SignInfo> FindByGroupID(int group) => ByGroupID.FindGroup(group);
}

public sealed class StateInfoTable(StateInfo[] rows) : SortedTable<StateInfo>(rows)
{
    public Index<StateInfo, (int, int, int, int)> ByState1AndState2AndState3AndState4 { get; } =
        new(rows, row => (row.State1, row.State2, row.State3, row.State4), isUnique: true);
}

public sealed class StudentInfoTable(StudentInfo[] rows) : SortedTable<StudentInfo>(rows)
{
    public Index<StudentInfo, int> BySceneID { get; } = new(rows, row => row.SceneID);
    public RowView<StudentInfo> FindBySceneID(int scene) => BySceneID.FindGroup(scene);
}

public sealed class TimelineInfoTable(TimelineInfo[] rows) : SortedTable<TimelineInfo>(rows)
{
    public Index<TimelineInfo, int> ByGroupID { get; } = new(rows, row => row.GroupID);
    public RowView<TimelineInfo> FindByGroupID(int group) => ByGroupID.FindGroup(group);
}

public sealed class TitleInfoTable(TitleInfo[] rows) : SortedTable<TitleInfo>(rows)
{
    public Index<TitleInfo, int> ByLevel { get; } = new(rows, row => row.Level, isUnique: true);
}

public sealed class UnlockInfoTable(UnlockInfo[] rows) : SortedTable<UnlockInfo>(rows)
{
    public Index<UnlockInfo, int> ByUnlockSystem { get; } = new(rows, row => row.UnlockSystem, isUnique: true);
    public UnlockInfo? FindByUnlockSystem(int system) => ByUnlockSystem.Find(system);
}
