using Game.Traits;

namespace Game.World;

/// <summary>Knows every building of the school and finds them by what they are.</summary>
public sealed partial class BuildingMgr : SchoolMgr<BuildingMgr>
{
    static readonly List<BuildingItem> nothing = [];

    readonly List<BuildingItem> all = [];
    readonly Dictionary<BuildingType, List<BuildingItem>> byType = [];
    readonly Dictionary<TypeFlag, List<BuildingItem>> byTypeFlag = [];
    readonly Dictionary<FunctionType, List<BuildingItem>> byFuncType = [];
    readonly Dictionary<int, List<BuildingItem>> byGroup = [], byID = [];

    /// <summary>Buildings have come, gone or grown.</summary>
    public event Action? OnAttributeChange;

    /// <summary>Every building, in the order in which they came.</summary>
    public IReadOnlyList<BuildingItem> All => all;

    /// <summary>A new one is under construction.</summary>
    public bool IsBuilding => all.Exists(static building => building.State == BuildingState.create);

    /// <summary>Everybody who is in the school. Whoever knows them says so here.</summary>
    public Func<IEnumerable<IAITarget>> People { get; set; } = () => [];

    /// <summary>Whether a task (MissionInfo) is done, for levels that wait for one. Whoever counts them says it.</summary>
    public Func<int, bool> IsQuestDone { get; set; } = _ => true;

    /// <summary>How many students the school may have, by its honour level.</summary>
    public int StudentLimit => DB.HonorInfoTable.FindByScenesAndHonorLevel(SceneMgr.Instance.SceneId, User.HonorLv)?.StudentLimit ?? int.MaxValue;

    /// <summary>Hardly anybody else may come in.</summary>
    public bool IsNearlyFull => StudentLimit - User.RoleNumber < StudentLimit / 10f;

    public event Action? OnRoleMaxNumberUpdate;

    /// <summary>How many can queue at the classrooms.</summary>
    public int BuildingLineUpNum => GetBuildingsByFuncType(FunctionType.Teaching).Sum(building => building.GetQueueNum());

    public BuildingMgr() => User.News.OnUserInfoLevelUpdate += _ => OnRoleMaxNumberUpdate.Tell();

    /// <summary>Picks up all that lies in the yard, one thing in a step.</summary>
    public IEnumerator<Wait> pcikMoney()
    {
        var yard = MoneyMgr.Instance;
        foreach (var profit in yard.AsyncGetAllProfit())
        {
            yard.GetProfit(profit.type, profit.id);
            yield return Wait.Step;
        }
    }

    /// <summary>The guide gives the player a moment to look. Whoever gives lessons says so here.</summary>
    public Func<bool> IsGuideWaiting { get; set; } = () => false;

    /// <summary>A building has grown.</summary>
    internal void TellOfChange() => OnAttributeChange.Tell();

    // ---- they come and go ----

    /// <summary>Enters a building. It gets a number in its group, and keeps it for as long as it stands.</summary>
    public void AddTypeToDict(BuildingItem item)
    {
        int group = item.Record.BuildingGroup;
        if (item.GroupId <= 0 || byGroup.GetValueOrDefault(group, nothing).Exists(other => other.GroupId == item.GroupId))
            item.GroupId = GetBuildGroupId(group);
        all.Add(item);
        var row = item.Record;
        Enter(byType, row.BuildingType);
        Enter(byGroup, row.BuildingGroup);
        Enter(byTypeFlag, row.TypeFlag);
        Enter(byFuncType, row.FunctionType);
        Enter(byID, row.ID);
        OnAttributeChange.Tell();

        void Enter<K>(Dictionary<K, List<BuildingItem>> buildings, K key) where K : notnull
        {
            if (!buildings.TryGetValue(key, out var list)) buildings[key] = list = [];
            list.Add(item);
        }
    }

    public void BuildingRemove(BuildingItem item)
    {
        if (!all.Remove(item)) return;
        var row = item.Record;
        byType[row.BuildingType].Remove(item);
        byGroup[row.BuildingGroup].Remove(item);
        byTypeFlag[row.TypeFlag].Remove(item);
        byFuncType[row.FunctionType].Remove(item);
        byID[row.ID].Remove(item);
        OnAttributeChange.Tell();
    }

    /// <summary>The number of the next building of a group: the smallest that is free.</summary>
    public int GetBuildGroupId(int group)
    {
        var others = byGroup.GetValueOrDefault(group, nothing);
        int number = 1;
        while (others.Exists(building => building.GroupId == number)) number++;
        return number;
    }

    // ---- finding them; the lists are live and nobody else's to change ----

    public List<BuildingItem> GetBuildingsByBuildingType(BuildingType type) => byType.GetValueOrDefault(type, nothing);
    public List<BuildingItem> GetBuildingsByTypeFlag(TypeFlag typeFlag) => byTypeFlag.GetValueOrDefault(typeFlag, nothing);
    public List<BuildingItem> GetBuildingsByFuncType(FunctionType funcType) => byFuncType.GetValueOrDefault(funcType, nothing);
    public List<BuildingItem> GetBuildingsByID(int id) => byID.GetValueOrDefault(id, nothing);
    public BuildingItem? FindBuildByUid(int id) => all.Find(building => building.Uid == id);
    public int GetBuildingCount(BuildingType type) => GetBuildingsByBuildingType(type).Count;
    public int GetTotalBuildingNum() => all.Count;
    public int GetTotalBuildingLevel() => all.Sum(building => building.BuildingLv);

    /// <summary>Those of a kind, in a list of the asker's own: for whoever changes them meanwhile.</summary>
    public List<BuildingItem> FindBuildByTableId(int id) => [.. GetBuildingsByID(id)];

    public bool GetBuildingsHasSkill(int skillId) => all.Exists(building => building.AllSkill.Exists(skill => skill.Record.ID == skillId));

    /// <summary>All students together would find a place in the queues of a kind.</summary>
    public bool GetFuncBuildingLineUp(FunctionType funcType) => User.RoleNumber < GetFuncBuildingLineUpNum(funcType).All;

    /// <summary>Those who queue at the buildings of a kind, and how many could.</summary>
    public (int Taken, int All) GetFuncBuildingLineUpNum(FunctionType funcType) => Count(funcType, BuildingPointType.lineUp);

    /// <summary>The students in the rooms of a kind, and how many could be there.</summary>
    public (int Taken, int All) GetFuncBuildingWorkNum(FunctionType funcType) => Count(funcType, BuildingPointType.roomStudent);

    /// <summary>The next or the previous number in a group, round and round; nothing if there is no other.</summary>
    public BuildingItem? GetNeighborBuild(int uid, int groupId, int id, bool direction)
    {
        var group = byGroup.GetValueOrDefault(groupId, nothing);
        var next = group.Find(building => building.GroupId == (direction ? id + 1 : id - 1));
        if (next == null && group.Count > 0)
        {
            BuildingItem first = group.MinBy(building => building.GroupId)!, last = group.MaxBy(building => building.GroupId)!;
            next = first.GroupId == id ? last : first;
        }
        return next?.Uid == uid ? null : next;
    }

    /// <summary>How many students the buildings of a kind can take in a minute, all together, in ten-thousandths of one.</summary>
    public BigInteger GetStudentEfficiency(FunctionType funcType)
    {
        BigInteger students = 0;
        foreach (var building in GetBuildingsByFuncType(funcType)) students += building.StudentEfficiency;
        return students;
    }

    (int Taken, int All) Count(FunctionType funcType, BuildingPointType type)
    {
        int taken = 0, places = 0;
        foreach (var building in GetBuildingsByFuncType(funcType))
        {
            var count = building.PointHandler.GetCount(type);
            taken += count.Taken;
            places += count.All;
        }
        return (taken, places);
    }
}
