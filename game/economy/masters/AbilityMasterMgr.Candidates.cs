using Game.Characters;
using Game.Traits;

namespace Game.Economy;

// Who is looking for work. One common master always waits at the gate, three better ones pass through, and graduates may ask to stay. Who is
// here already is not offered again, as long as there is anybody else.
public sealed partial class AbilityMasterMgr
{
    const int PassingThrough = 3;
    const int AtHome = 4;                             // times as likely

    readonly List<RoleLocalData> waitAMList = [];

    /// <summary>Those on offer, and those who were hired since all of them were new.</summary>
    public IReadOnlyList<RoleLocalData> WaitAMList => waitAMList;

    /// <summary>Others are on offer.</summary>
    public event Action? WaitAMListChange;

    /// <summary>The player looks who is there. Once a day all of them are new.</summary>
    public void LoadAbilityMasterData()
    {
        if (User.SceneData.RefreshMaster) DrawAnew();
        else FillUp([]);
    }

    /// <summary>Each time that the player asks around, it costs more, until midnight. The first look of a new day is free.</summary>
    public BigInteger RefreshPrice => User.SceneData.RefreshMaster ? 0
        : DB.FlushedTable.FindClosestByID(Math.Max(1, User.SceneData.RefreshTime), selectLower: true)!.Price;

    /// <summary>Why it would be of no use to ask around now.</summary>
    public Refusal? MayRefresh() =>
        User.SceneData.RefreshMaster ? null
        : !Known(MasterPool.Normal).Any(row => CountOf(row) == 0) ? new("Master_NobodyElse")
        : User.MayPay(new(RefreshPrice), "Popup_Warning_UnableRefreshRecruit");

    /// <summary>The player asks around for others.</summary>
    public Refusal? RefreshMasters()
    {
        if (MayRefresh() is { } refusal) return refusal;
        if (!User.SceneData.RefreshMaster)
        {
            User.Pay(new(RefreshPrice), "");
            User.SceneData.RefreshTime = Math.Min(Math.Max(1, User.SceneData.RefreshTime) + 1, DB.FlushedTable.Count);
        }
        DrawAnew();
        return null;
    }

    /// <summary>Who comes next if nobody asks for the price.</summary>
    public RoleLocalData? GetMasterForFree() => waitAMList.Find(record => record.State == UnitState.Free);

    /// <summary>The player turns a candidate down.</summary>
    public void RemoveFormWaitList(RoleLocalData candidate)
    {
        if (candidate.State != UnitState.Free || !waitAMList.Remove(candidate)) return;
        Records.Remove(candidate);
        StudentOf(candidate)?.ChangeAI(GlobalSetting.StudentFailedToMasterAIState);
        WaitAMListChange.Tell();
    }

    void AddWaitMaster(RoleLocalData candidate)
    {
        if (!waitAMList.Contains(candidate)) waitAMList.Add(candidate);
    }

    /// <summary>Everybody moves on, and others come. Only graduates wait until the player has decided.</summary>
    void DrawAnew()
    {
        User.SceneData.RefreshMaster = false;
        var gone = waitAMList.FindAll(record => record is { State: UnitState.Free, TchType: not TeacherType.StudentToMaster });
        foreach (var record in gone) Records.Remove(record);
        foreach (var record in Records)
            if (record.State == UnitState.Hire) record.State = UnitState.Wait;
        waitAMList.RemoveAll(record => record.State != UnitState.Free || gone.Contains(record));
        FillUp([.. gone.Select(record => (int)record.TableId)]);
    }

    /// <summary>There is always one at the gate.</summary>
    void ReplaceDefaultMaster()
    {
        foreach (var record in waitAMList)
            if (record is { TchType: TeacherType.DefaultMaster, State: UnitState.Hire }) record.State = UnitState.Wait;
        waitAMList.RemoveAll(record => record.TchType == TeacherType.DefaultMaster);
        FillUp([]);
    }

    /// <param name="gone">Those who have just moved on.</param>
    void FillUp(int[] gone)
    {
        if (IsNobodyHere(TeacherType.DefaultMaster)) Invite(TeacherType.DefaultMaster, MasterPool.Default, gone);
        if (User.IsOpen(UnlockSystemEnum.MasterSys) && IsNobodyHere(TeacherType.NormalMaster))
            for (int i = 0; i < PassingThrough; i++) Invite(TeacherType.NormalMaster, MasterPool.Normal, gone);
        WaitAMListChange.Tell();
    }

    bool IsNobodyHere(TeacherType type) => !waitAMList.Exists(record => record.TchType == type);

    /// <summary>Those whom the player's fame has reached.</summary>
    static IEnumerable<MasterInfo> Known(MasterPool pool) =>
        DB.MasterInfoTable.FindByType(pool).Where(row => row.TitleUnlock <= User.TitleId && row.HonorLevel <= User.Honor);

    static int CountOf(MasterInfo row) => Records.Count(record => record.TableId == row.ID);

    /// <summary>Draws one of the least familiar: somebody new if there is anybody, and nobody who has just left if there is somebody else.</summary>
    void Invite(TeacherType type, MasterPool pool, int[] gone)
    {
        int least = Known(pool).Select(Familiarity).DefaultIfEmpty().Min();
        var weights = Known(pool).Where(row => Familiarity(row) == least)
            .ToDictionary(row => row.ID, row => row.Home == User.ShareData.Scene ? AtHome * row.Rate : row.Rate);
        if (DB.MasterInfoTable.FindByID(RandomMgr.Instance.Draw(weights)) is { } master) AddWaitMaster(SetMasterInfo(master, type));
        else DebugMgr.Instance.Log("没有刷新到武师");

        int Familiarity(MasterInfo row) => 2 * CountOf(row) + (gone.Contains(row.ID) ? 1 : 0);
    }

    /// <summary>The record of a new master, who is still free. Who looks like somebody here has at least another name.</summary>
    static RoleLocalData SetMasterInfo(MasterInfo info, TeacherType type)
    {
        var (first, last) = CountOf(info) > 0 ? (RoleManager.RandomName, RoleManager.RandomName) : (info.FirstName, info.LastName);
        var record = NewRecord(info, type, RoleManager.Instance.GetRoleName(first, last));
        foreach (var (talent, range) in info.Random) record.AddTalent(talent, RoleManager.Roll(range));
        return record;
    }

    static RoleLocalData NewRecord(MasterInfo info, TeacherType type, string name)
    {
        var record = new RoleLocalData
        {
            Id = ++User.DefaultMasterUIDIndex, TableId = (uint)info.ID, Name = name, Quality = (uint)info.Rare, State = UnitState.Free,
            TchType = type, Curriculum = info.Profession, CurriculumSub = info.SubProfession,
            CreateTime = TimeHelper.ConvertUTCDateTime(App.Surroundings.LocalNow),
        };
        record.SkillList.AddRange(RandomMgr.Instance.Draw(info.SkillNum, info.RandomSkills));
        Records.Add(record);
        return record;
    }
}
