using Game.Characters;
using Game.Traits;

namespace Game.Economy;

// Graduates who would rather stay and teach. They wait in the yard until the player has decided.
public sealed partial class AbilityMasterMgr
{
    const int Most = 3;                               // in a school at a time, hired or not

    /// <summary>No other graduate asks to stay.</summary>
    public static bool HaveEnoughStayed => Records.Count(record => record.TchType == TeacherType.StudentToMaster) >= Most;

    /// <summary>Makes a graduate a candidate. False if there are enough of them, or nobody needs one like this.</summary>
    public bool GetMaster(StudentRole student)
    {
        if (HaveEnoughStayed)
        {
            DebugMgr.Instance.Log("人数数量上限");
            return false;
        }
        if (!User.IsOpen(UnlockSystemEnum.StudentToMasterSys)) return false;

        var info = student.RoleInfo;
        var kept = BestTalents(info);
        int rarity = RarityOf(student, kept);
        if (DB.MasterInfoTable.FindByRareAndProfessionAndSubProfession(rarity, info.Curriculum, info.CurriculumSub) is not { } row)
        {
            DebugMgr.Instance.LogTips($"武师表查询错误,Rare:{rarity},Profession:{(int)info.Curriculum},SubProfession{info.CurriculumSub}");
            return false;
        }

        const int OwnName = 99998;
        var record = NewRecord(row, TeacherType.StudentToMaster,
            row.FirstName == OwnName ? info.Name : RoleManager.Instance.GetRoleName(row.FirstName, row.LastName));
        record.SceneStudnetUID = student.GetUid();
        record.StudentKind = student.Info.ID;
        record.IsStudentToTeacher = true;
        foreach (var (talent, value) in kept) record.AddTalent(talent, value * student.Info.TransCoe / Share);
        AddWaitMaster(record);
        WaitAMListChange.Tell();
        return true;
    }

    /// <summary>How good a master this one will be: the best rank of the school whose score it reaches.</summary>
    static int RarityOf(StudentRole student, List<(int Talent, BigInteger Value)> kept)
    {
        BigInteger score = 0;
        foreach (var (_, value) in kept) score += value;
        score = score * student.Info.TransCoe / Share;
        int rarity = 0;
        foreach (var (rank, threshold) in SceneMgr.Instance.Row.TeacherRank)
            if (score >= threshold) rarity = rank;
        return rarity;
    }

    /// <summary>The highest of them, and those that every master needs, the highest first.</summary>
    static List<(int Talent, BigInteger Value)> BestTalents(RoleLocalData student)
    {
        int others = GlobalSetting.MasterMaxAttr - GlobalSetting.TransAttrSave.Length;
        return [.. student.AllTalents().OrderByDescending(talent => talent.Value)
            .Where(talent => GlobalSetting.TransAttrSave.Contains(talent.Attribute) || others-- > 0)];
    }

    static Role? StudentOf(RoleLocalData candidate) =>
        candidate.SceneStudnetUID == 0 ? null : RoleManager.Instance.GetRole(candidate.SceneStudnetUID);

    /// <summary>Somebody who was a student a moment ago goes on as a master.</summary>
    static void TakeTheStudentsPlace(AbilityMaster master)
    {
        if (StudentOf(master.RoleInfo) is not { } student) return;
        master.PutAt(student.Position, student.Forward, student.House);
        master.ChangeAI(GlobalSetting.StudentToMasterAIState);
        RoleManager.Instance.Remove(student);
    }
}
