using Game.Characters;
using Game.World;

namespace Game.Economy;

/// <summary>
/// The masters of the school: who is hired and what the next one costs. The other parts of this class draw those who are looking for work,
/// let graduates stay, and call special masters from school to school.
/// </summary>
public sealed partial class AbilityMasterMgr : SchoolMgr<AbilityMasterMgr>
{
    readonly List<AbilityMaster> amList = [];

    /// <summary>Everybody who is hired here.</summary>
    public IReadOnlyList<AbilityMaster> AmList => amList;

    /// <summary>Whose record it is; nobody if they are not hired here.</summary>
    public AbilityMaster? Find(RoleLocalData record) => amList.Find(master => master.RoleInfo == record);

    /// <summary>There are more or fewer masters, or beds for them.</summary>
    public event Action? MasterCountOrMaxCountChangeEvent;
    public event Action? RenameEvent;

    /// <summary>A master was let go.</summary>
    public event Action? Left;

    /// <summary>Beds in all masters' houses.</summary>
    public int GetMaxCount()
    {
        int beds = 0;
        foreach (var house in BuildingMgr.Instance.GetBuildingsByBuildingType(BuildingType.Lounge)) beds += house.GetRoomStudentNum();
        return beds;
    }

    public bool IsMasterMax() => amList.Count >= GetMaxCount();

    /// <summary>Why nobody else can come now, whoever it is.</summary>
    public Refusal? MayCome() => IsMasterMax() || RoleManager.Instance.IsFull ? new("Popup_Info_MasterLimitRequirement") : null;

    /// <summary>Somebody could come as soon as one of the masters went.</summary>
    public bool LacksOnlyABed => amList.Count > 0 && amList.Count == GetMaxCount() && !RoleManager.Instance.IsFull;

    static IList<RoleLocalData> Records => User.SceneData.RoleLocalList;

    /// <summary>Those who were here come back; a new school has its first ones.</summary>
    public override void Init()
    {
        if (User.SceneData.InitMasterConfig) InviteFirstMasters();
        Guard.Each([.. Records], BringBack);
        RoleManager.Instance.ForgetOthers();
        BuildingMgr.Instance.OnAttributeChange += () => MasterCountOrMaxCountChangeEvent.Tell();
    }

    void BringBack(RoleLocalData record)
    {
        if (record.State != UnitState.Free && RoleManager.Instance.CreateRole(record) is { } master) amList.Add(master);
        if (record.State is UnitState.Free or UnitState.Hire && record.TchType != TeacherType.SpecialMaster) AddWaitMaster(record);
        if (StudentOf(record) is not { RoleInfo.IsStudentToTeacher: true }) record.SceneStudnetUID = 0;       // has gone; the offer stands
    }

    void InviteFirstMasters()
    {
        int[] first = SceneMgr.Instance.Row.InitMaster;               // [MasterInfo, BuildingsInfo, kind of seat, AI state] each
        for (int i = 0; i + 3 < first.Length; i += 4)
        {
            if (DB.MasterInfoTable.FindByID(first[i]) is not { } row) continue;
            var record = SetMasterInfo(row, TeacherType.DefaultMaster);
            record.State = UnitState.Wait;
            record.Regular = first[i + 1];
            record.AiState = first[i + 3];
            record.HideNew = true;
            record.HasCalled = true;
            record.MasterScene = User.ShareData.Scene;
        }
        User.SceneData.InitMasterConfig = false;
    }

    // ---- hiring and dismissing ----

    /// <summary>What a candidate wants for coming. Those at the gate become dearer with each one who has come from there.</summary>
    public BigInteger GetPrice(RoleLocalData candidate)
    {
        var row = DB.MasterInfoTable.FindByID((int)candidate.TableId)!;
        if (row.Type != MasterPool.Default) return row.Price;
        int others = amList.Count(master => master.Info.Type == MasterPool.Default);
        return DB.PriceFixInfoTable.FindByID(others) is { } fix ? row.Price * (int)(fix.NextID * Share) / Share : row.Price;
    }

    /// <summary>Why a candidate cannot come now.</summary>
    public Refusal? MayHire(RoleLocalData candidate) =>
        candidate.State != UnitState.Free ? new("Master_Btn_Hired")
        : User.MayPay(new(GetPrice(candidate)), "Popup_Warning_UnableRecruit") ?? MayCome();

    /// <summary>A candidate comes to teach.</summary>
    public Refusal? HireMaster(RoleLocalData candidate)
    {
        if (MayHire(candidate) is { } refusal) return refusal;
        Hire(candidate, GetPrice(candidate));
        return null;
    }

    void Hire(RoleLocalData candidate, BigInteger price)
    {
        User.Pay(new(price), "Popup_Warning_UnableRecruit");
        var master = Join(candidate);
        if (candidate.IsStudentToTeacher) TakeTheStudentsPlace(master);
        if (candidate.TchType == TeacherType.DefaultMaster) ReplaceDefaultMaster();
    }

    /// <summary>Whether a candidate could have somebody's bed.</summary>
    public Refusal? MayExchange(RoleLocalData candidate) =>
        candidate.State != UnitState.Free ? new("Master_Btn_Hired")
        : amList.Count > GetMaxCount() || RoleManager.Instance.IsFull ? new("Popup_Info_MasterLimitRequirement")
        : User.MayPay(new(GetPrice(candidate)), "Popup_Warning_UnableRecruit");

    /// <summary>A master goes and a candidate comes, for the price that was told: both, or neither.</summary>
    public Refusal? Exchange(AbilityMaster master, RoleLocalData candidate)
    {
        var price = GetPrice(candidate);              // it would fall with one who goes
        if ((MayExchange(candidate) ?? FireMaster(master)) is { } refusal) return refusal;
        Hire(candidate, price);
        return null;
    }

    /// <summary>The player calls a master something else.</summary>
    public Refusal? Rename(AbilityMaster master, string name)
    {
        name = name.Trim();
        if (name == "") return new("Master_Name_None");
        if (name == master.RoleInfo.Name) return new("Master_Name_Same");
        master.RoleInfo.Name = name;
        RenameEvent.Tell();
        return null;
    }

    /// <summary>The bed is empty from now on, though the master may still have to pack.</summary>
    public Refusal? FireMaster(AbilityMaster master)
    {
        if (!amList.Remove(master)) return new("Popup_Info_FiredMaster");
        var record = master.RoleInfo;
        SkillMgr.Instance.RemoveSkill(master);
        SkillMgr.Instance.UsePassiveSkills();
        record.State = UnitState.Free;
        record.IsLevel = true;
        if (record.TchType == TeacherType.SpecialMaster) record.MasterScene = Nowhere;
        else if (!waitAMList.Contains(record)) Records.Remove(record);               // who came today may be asked again
        MasterCountOrMaxCountChangeEvent.Tell();
        Left.Tell();
        return null;
    }

    /// <summary>Whoever asks has made sure that there is a bed.</summary>
    AbilityMaster Join(RoleLocalData record)
    {
        record.State = UnitState.Hire;
        record.HideNew = true;
        record.HasCalled = true;
        record.MasterScene = User.ShareData.Scene;
        record.IsLevel = false;
        if (!Records.Contains(record)) Records.Add(record);
        if (RoleManager.Instance.GetRole(record.Id) is AbilityMaster master) StayOn(master);
        else master = RoleManager.Instance.CreateRole(record, isHire: true)!;
        amList.Add(master);
        GameEventMgr.Instance.CallGameEvent(
            record.TchType == TeacherType.StudentToMaster ? GameEventEnum.StudentToMasterCount : GameEventEnum.MasterCount, 1);
        MasterCountOrMaxCountChangeEvent.Tell();
        return master;
    }

    /// <summary>Who was let go a moment ago finishes the lesson, or turns round on the way to the gate.</summary>
    static void StayOn(AbilityMaster master)
    {
        Newcomers.Welcome(master);
        if (master.Seat == null) master.ChangeAI(MasterMind.LooksForBed);
    }
}
