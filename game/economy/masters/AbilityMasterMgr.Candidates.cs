using System.Numerics;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Traits;

namespace Game.Economy;

// Who is looking for work. One common master always waits at the gate, three better ones pass through, and graduates may ask to stay. Every
// master exists once: who is here or on offer is not offered again.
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
        if (User.SceneData.RefreshMaster) ResetWaitAMList();
        User.SceneData.RefreshMaster = false;
        if (IsNobodyHere(TeacherType.DefaultMaster)) Invite(TeacherType.DefaultMaster, MasterPool.Default);
        if (User.IsOpen(UnlockSystemEnum.MasterSys) && IsNobodyHere(TeacherType.NormalMaster))
            for (int i = 0; i < PassingThrough; i++) Invite(TeacherType.NormalMaster, MasterPool.Normal);
        User.Save();
        WaitAMListChange?.Invoke();
    }

    bool IsNobodyHere(TeacherType type) => !waitAMList.Exists(record => record.TchType == type);

    /// <summary>Each time that the player asks around, it costs more, until midnight.</summary>
    public BigInteger RefreshPrice => DB.FlushedTable.FindClosestByID(Math.Max(1, User.SceneData.RefreshTime), selectLower: true)!.Price;

    /// <summary>The player asks around for others.</summary>
    public Refusal? RefreshMasters()
    {
        if (User.Pay(new(RefreshPrice), "Popup_Warning_UnableRefreshRecruit") is { } refusal) return refusal;
        User.SceneData.RefreshTime = Math.Min(Math.Max(1, User.SceneData.RefreshTime) + 1, DB.FlushedTable.Count);
        ResetWaitAMList();
        LoadAbilityMasterData();
        return null;
    }

    /// <summary>The player turns a candidate down.</summary>
    public void RemoveFormWaitList(RoleLocalData candidate)
    {
        if (candidate.State != UnitState.Free || !waitAMList.Remove(candidate)) return;
        SendHome(candidate);
        User.Save();
        WaitAMListChange?.Invoke();
    }

    void ResetWaitAMList()
    {
        foreach (var record in waitAMList)
            if (record.State == UnitState.Free) SendHome(record);
        foreach (var record in Records)
            if (record.State == UnitState.Hire) record.State = UnitState.Wait;
        waitAMList.Clear();
    }

    static void SendHome(RoleLocalData candidate)
    {
        Records.Remove(candidate);
        StudentOf(candidate)?.ChangeAI(GlobalSetting.StudentFailedToMasterAIState);
    }

    /// <summary>There is always one at the gate.</summary>
    void ReplaceDefaultMaster()
    {
        foreach (var record in waitAMList)
            if (record is { TchType: TeacherType.DefaultMaster, State: UnitState.Hire }) record.State = UnitState.Wait;
        waitAMList.RemoveAll(record => record.TchType == TeacherType.DefaultMaster);
        LoadAbilityMasterData();
    }

    /// <summary>Draws one whom the player's fame has reached.</summary>
    void Invite(TeacherType type, MasterPool pool)
    {
        var known = new Dictionary<int, int>();
        foreach (var row in DB.MasterInfoTable.FindByType(pool))
        {
            if (row.TitleUnlock > User.TitleId || row.HonorLevel > User.Honor || Records.Any(record => record.TableId == row.ID)) continue;
            known[row.ID] = row.Home == User.ShareData.Scene ? AtHome * row.Rate : row.Rate;
        }
        if (DB.MasterInfoTable.FindByID(RandomMgr.Instance.Draw(known)) is { } master) waitAMList.Add(SetMasterInfo(master, type));
        else DebugMgr.Instance.Log("没有刷新到武师");
    }

    /// <summary>The record of a new master, who is still free.</summary>
    static RoleLocalData SetMasterInfo(MasterInfo info, TeacherType type)
    {
        var record = NewRecord(info, type, RoleManager.Instance.GetRoleName(info.FirstName, info.LastName));
        foreach (var (talent, range) in info.Random) record.AddTalent(talent, RoleManager.Roll(range));
        return record;
    }

    static RoleLocalData NewRecord(MasterInfo info, TeacherType type, string name)
    {
        var record = new RoleLocalData
        {
            Id = ++User.DefaultMasterUIDIndex, TableId = (uint)info.ID, Name = name, Quality = (uint)info.Rare, State = UnitState.Free,
            TchType = type, Curriculum = info.Profession, CurriculumSub = info.SubProfession,
            CreateTime = TimeHelper.ConvertUTCDateTime(Engine.App.Surroundings.LocalNow),
        };
        record.SkillList.AddRange(RandomMgr.Instance.Draw(info.SkillNum, info.RandomSkills));
        Records.Add(record);
        return record;
    }
}
