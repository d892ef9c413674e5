using Game.Core;
using Game.Data;
using Game.Traits;
using Game.World;

namespace Game.Economy;

/// <summary>Knows who in the school has which skill, and lets the skills act.</summary>
public sealed class SkillMgr : SchoolMgr<SkillMgr>
{
    const int Timed = 2, Counted = 3;                 // CounterType
    const int Students = 3;                           // Cast: those in the owner's rooms

    readonly List<SkillInfo> allSkill = [];

    static MemoryDatabase DB => TableManager.Instance.DB;

    /// <summary>Somebody learns a skill. It acts when its time comes.</summary>
    public SkillInfo? CreateSkill(ISkill owner, int id)
    {
        if (DB.BaseSkillInfoTable.FindByID(id) is not { } record)
        {
            DebugMgr.Instance.LogError($"There is no skill {id}.");
            return null;
        }
        var skill = new SkillInfo(record, owner);
        owner.AllSkill.Add(skill);
        allSkill.Add(skill);
        return skill;
    }

    /// <summary>Somebody loses all skills, and everybody what they gave.</summary>
    public void RemoveSkill(ISkill owner)
    {
        foreach (var skill in owner.AllSkill)
        {
            StopSkill(skill);
            allSkill.Remove(skill);
        }
        owner.AllSkill.Clear();
    }

    /// <summary>Takes back what it gave. Its owner still has it.</summary>
    public void StopSkill(SkillInfo skill)
    {
        while (skill.Targets.Count > 0) AttributeMgr.Instance.RemoveBuff(skill, skill.Targets[^1]);
    }

    // ---- skills that act at their moment ----

    /// <summary>
    /// Sets a skill off if its bond is complete and, for some, conditions and luck are with it. A timed one ends by itself; for a
    /// counted one whoever set it off calls <see cref="RefreshSkillCount"/> when the moment is over.
    /// </summary>
    public bool Launcher(SkillInfo skill)
    {
        var row = skill.Record;
        if (!CheckFetter(row.FettersID)) return false;
        if (skill.CastType == CastType.ByChance)
        {
            foreach (var (kind, text) in row.Condition)
                if (!SkillCondition.Holds(skill.Owner, kind, text)) return false;
            if (!RandomMgr.Instance.RandomInt(row.Rate)) return false;
        }
        if (row.CounterType == Counted) skill.Times--;
        if (row.Cast != Students) Give(skill, skill.Owner);
        else
            foreach (var student in skill.Owner.GetRelationStudent())
                if (student is IAttribute target) Give(skill, target);
        return true;
    }

    /// <summary>A counted skill that is used up stops.</summary>
    public void RefreshSkillCount(SkillInfo skill)
    {
        if (skill.Record.CounterType == Counted && skill.Times < 1) StopSkill(skill);
    }

    static void Give(SkillInfo skill, IAttribute target)
    {
        AttributeMgr.Instance.AddBuff(skill, target);
        if (skill.Record.CounterType != Timed) return;
        ClockMgr.Instance.RegisterClock(skill.Record.CounterValue, () => AttributeMgr.Instance.RemoveBuff(skill, target), 0,
            ClockType.fixdUpdate);
    }

    /// <summary>
    /// A building helps somebody who has come near, if luck is with it. Two buildings of a kind help no more than one.
    /// </summary>
    public void LauncherAssissSkill(SkillInfo skill, IAttribute target)
    {
        foreach (var other in allSkill)
            if (other.Id == skill.Id && other.Targets.Contains(target)) return;
        if (RandomMgr.Instance.RandomInt(skill.Record.Rate)) AttributeMgr.Instance.AddBuff(skill, target);
    }

    // ---- skills that always act ----

    /// <summary>
    /// Gives everybody what the passive skills have for them now, no more and no less. To be called when somebody with skills has
    /// come, gone, moved or learned.
    /// </summary>
    public void UsePassiveSkills()
    {
        foreach (var skill in allSkill)
        {
            if (skill.CastType is not (CastType.Always or CastType.BuildingsNear or CastType.BuildingsAnywhere)) continue;
            for (int i = skill.Targets.Count - 1; i >= 0; i--)
                if (!IsFor(skill, skill.Targets[i])) AttributeMgr.Instance.RemoveBuff(skill, skill.Targets[i]);
        }

        var buildings = BuildingMgr.Instance.All;
        foreach (var skill in allSkill)
        {
            if (skill.CastType == CastType.Always) Offer(skill, skill.Owner);
            if (skill.CastType is CastType.BuildingsNear or CastType.BuildingsAnywhere)
                foreach (var building in buildings) Offer(skill, building);
        }
        foreach (var building in buildings) building.SetBuildPullRadius();
    }

    void Offer(SkillInfo skill, IAttribute target)
    {
        if (skill.Targets.Contains(target) || !IsFor(skill, target)) return;
        if (skill.CastType == CastType.BuildingsNear) LauncherAssissSkill(skill, target);
        else AttributeMgr.Instance.AddBuff(skill, target);
    }

    bool IsFor(SkillInfo skill, IAttribute target) => CheckFetter(skill.Record.FettersID) && skill.CastType switch
    {
        CastType.Always => target == skill.Owner,
        _ => target is BuildingItem building && Array.IndexOf(skill.Record.TargetType, building.Record.ID) >= 0 &&
            BuildingMgr.Instance.All.Contains(building) &&
            (skill.CastType == CastType.BuildingsAnywhere || skill.Owner is BuildingItem owner && owner.Reaches(building)),
    };

    // ---- bonds ----

    /// <summary>Whether all skills of a bond are there, whoever has them. Without a bond there is nothing to miss.</summary>
    public bool CheckFetter(int id)
    {
        if (id == 0) return true;
        if (!UserInfo.Instance.ShareData.UnLockSystemStateMap.GetValueOrDefault((int)UnlockSystemEnum.FetterState)) return false;
        if (DB.FettersInfoTable.FindByID(id) is not { } bond) return false;
        foreach (int member in bond.GroupID)
            if (Count(member) < bond.GroupID.AsSpan().Count(member)) return false;
        return true;
    }

    int Count(int id)
    {
        int count = 0;
        foreach (var skill in allSkill)
            if (skill.Id == id) count++;
        return count;
    }
}
