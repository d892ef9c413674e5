using Game.Traits;
using Game.World;

namespace Game.Characters;

/// <summary>Knows everybody in the school, and gives people and buildings their minds.</summary>
public sealed partial class RoleManager : SchoolMgr<RoleManager>
{
    const int MAX_ROLE_NUM = 2048;
    const float Road = 6;                             // cells from the gate to where nobody sees people come and go
    const int LastStudentId = UserInfo.MasterUIDStart - 1;

    readonly Dictionary<int, Role> allRole = [];
    readonly List<AbilityMaster> masters = [];
    List<SceneMapCell> waitArea = [];
    int roleId;

    /// <summary>Who reckons what everybody's steps bring. The economy enters itself here when a school opens.</summary>
    public ISettlement Settlement { get; set; } = null!;

    /// <summary>Everybody by their ids.</summary>
    public IReadOnlyDictionary<int, Role> AllRole => allRole;

    /// <summary>Those who teach, in the order in which they came.</summary>
    public IReadOnlyList<AbilityMaster> Masters => masters;

    /// <summary>Somebody has come, with a place and a name; or has left for good.</summary>
    public event Action<Role>? Came, Left;

    /// <summary>Where people leave the school.</summary>
    internal Vector3 Exit { get; private set; }

    /// <summary>Buildings to which nobody has found a way, until something is built or taken away.</summary>
    internal HashSet<IAITarget> DisableGoList { get; } = [];

    /// <summary>Added to the chance that somebody sits down on a bench. It grows with each who does not, until one does.</summary>
    internal BigInteger AIFixRate { get; set; } = GlobalSetting.IAFix[0];

    static RandomMgr Random => RandomMgr.Instance;
    static SceneInfo Scene => SceneMgr.Instance.Row;
    static BuildingMgr Buildings => BuildingMgr.Instance;

    public override void Init()
    {
        Exit = new(Scene.ExitPoints[0], 0, Scene.ExitPoints[1] - Road);
        waitArea = MapMgr.Instance.GetAreaWait();
        Buildings.People = () => allRole.Values;
        var news = Dispatcher.Instance;
        news.AddEventListener(BuildingNews.Begun, _ => GroundHasChanged());
        news.AddEventListener(BuildingNews.Stands, GiveMind);
        news.AddEventListener(BuildingNews.Lifted, Lift);
        news.AddEventListener(BuildingNews.Landed, Land);
        news.AddEventListener(BuildingNews.Gone, Forget);
        news.AddEventListener(GameEventDefind.OnSave, NoteEverybody);
        foreach (var building in Buildings.All) GiveMind(building);
        if (school.People.Count > 0) BringBack();
        else CreateInitStudents();
        RefreshRoleBorn();
    }

    /// <summary>Nobody more can come.</summary>
    public bool IsFull => allRole.Count >= MAX_ROLE_NUM;

    public Role? GetRole(int uid) => allRole.GetValueOrDefault(uid);

    // ---- people ----

    /// <summary>A student of a kind (StudentInfo) comes through the gate. Nobody if the school is as full as it can be.</summary>
    public StudentRole? CreateRole(int kind)
    {
        if (DB.StudentInfoTable.FindByID(kind) is not { } row) return null;
        roleId = roleId % LastStudentId + 1;
        var record = new RoleLocalData
        {
            Id = roleId,
            TableId = (uint)kind,
            Name = GetRoleName(row.FirstName, row.LastName),
            Curriculum = row.Profession,
            CurriculumSub = row.SubProfession,
            SkillList = { Random.Draw(row.SkillNum, row.RandomSkills) },
        };
        foreach (var (talent, range) in row.Random) record.AddTalent(talent, Roll(range));
        if (MakeStudent(record) is not { } student) return null;
        var spread = RandomArray.GetMapInfo() / 2;    // side by side, as wide as the gate
        student.PutAt(new(Scene.SpawnPoints[0] - 1 + spread.X, 0, Scene.SpawnPoints[1] - Road + spread.Y), Vector3.UnitZ);
        Enter(student, StudentMind.Begins);
        return student;
    }

    StudentRole? MakeStudent(RoleLocalData record)
    {
        if (IsFull || DB.StudentInfoTable.FindByID((int)record.TableId) is not { } row) return null;
        var student = new StudentRole(record, row);
        foreach (var (id, value) in row.Attr) AttributeMgr.Instance.CacAttribute(student, id, value);
        return student;
    }

    /// <summary>
    /// A master comes whose record is in the save file. Who was here before goes on; the others sit down in the first masters' house with
    /// a free bed.
    /// </summary>
    public AbilityMaster? CreateRole(RoleLocalData record, bool isHire = false)
    {
        if (IsFull || DB.MasterInfoTable.FindByID((int)record.TableId) is not { } row) return null;
        record.Curriculum = row.Profession;
        record.CurriculumSub = row.SubProfession;
        var master = new AbilityMaster(record, row) { State = isHire ? (int)MasterState.onGet : record.AiState };
        masters.Add(master);
        if (masterNotes.Remove(record.Id, out var note))
        {
            master.HP = note.Hp;
            GoOn(master, note);
            GoOn(master.Seat?.Building);
            return master;
        }
        bool hasBed = Seat(master, BuildingPointType.roomMaster, Buildings.GetBuildingsByID(record.Regular)) ||
            Seat(master, BuildingPointType.roomMaster, Buildings.GetBuildingsByBuildingType(BuildingType.Lounge));
        if (!hasBed)
        {
            master.PutAt(GetWaitPos(), Vector3.UnitZ);
            master.State = (int)MasterState.onGet;
        }
        Enter(master, master.GetMasterState() == MasterState.ready ? MasterMind.Teaches : MasterMind.Begins);
        return master;
    }

    void Enter(Role role, int state)
    {
        allRole[role.GetUid()] = role;
        Came.Tell(role);
        role.ChangeAI(state);
    }

    internal void Remove(Role role)
    {
        if (!allRole.Remove(role.GetUid())) return;
        role.End();
        if (role is AbilityMaster master) masters.Remove(master);
        Left.Tell(role);
    }

    /// <summary>Puts somebody on a free seat of the first building that has one. False if there is none.</summary>
    static bool Seat(BaseRole role, BuildingPointType type, IReadOnlyList<BuildingItem> buildings)
    {
        foreach (var building in buildings)
        {
            if (building.PointHandler.OccupyPoint(type, role, isOutLine: true) is not { } point) continue;
            role.SetTarget([building]);
            role.PutAt(building, type, point);
            return true;
        }
        return false;
    }

    /// <summary>Some free master is strong enough for a class there.</summary>
    internal bool CanSomebodyTeach(BuildingItem? building)
    {
        foreach (var master in masters)
            if (master.HasTime && master.HP >= master.CostOf(building)) return true;
        return false;
    }

    /// <summary>They have passed their exam, and no farewell hall has a place for them yet.</summary>
    internal int CountWaitingGraduates()
    {
        int waiting = 0;
        foreach (var (_, role) in allRole)
        {
            if (role is not StudentRole { RoleInfo: { PassExam: true, IsGraduation: false } } student) continue;
            if (student.Seat == null && student.State != (int)RoleState.leave) waiting++;
        }
        return waiting;
    }

    /// <summary>A place where nobody minds if one stands about.</summary>
    internal Vector3 GetWaitPos()
    {
        var map = MapMgr.Instance.Map;
        var place = Exit;
        int first = Random.Next(Math.Max(waitArea.Count, 1));
        for (int i = 0; i < waitArea.Count; i++)
        {
            var cell = waitArea[(first + i) % waitArea.Count];
            if (map.GetPointState(cell.X, cell.Y) == MapCellState.occupy || map.GetPointIsLocking(cell.X, cell.Y) > 0) continue;
            place = map.CellToWorldPos(new(cell.X, cell.Y)) with { Y = 0 };
            if (!IsTaken(place)) return place;
        }
        return place;                                 // in the worst crowd one stands in somebody's way
    }

    /// <summary>Somebody stands there, or is about to.</summary>
    bool IsTaken(Vector3 place)
    {
        foreach (var (_, role) in allRole)
            if (role.Goal == place) return true;
        return false;
    }

    // ---- buildings ----

    void GiveMind(BuildingItem building)
    {
        building.Mind ??= new BuildingAIOrder(building);
        building.ChangeAI(BuildingMind.Begins);
        GroundHasChanged();
    }

    /// <summary>Whoever is on the way into a building that the player picks up has to think again.</summary>
    void Lift(BuildingItem building)
    {
        building.Mind?.Pause(true);
        foreach (var role in allRole.Values.ToArray()) role.orderHandler.Miss(building, isGone: false);
    }

    void Land(BuildingItem building)
    {
        building.Mind?.Pause(false);
        GroundHasChanged();
    }

    void Forget(BuildingItem building)
    {
        building.Mind?.Clear();
        foreach (var role in allRole.Values.ToArray()) role.orderHandler.Miss(building, isGone: true);
        GroundHasChanged();
    }

    void GroundHasChanged()
    {
        DisableGoList.Clear();
        foreach (var role in allRole.Values.ToArray()) role.LookForWay();
    }
}
