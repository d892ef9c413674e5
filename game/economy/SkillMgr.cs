using Game.Core;
using Game.Data;
using Game.World;

namespace Game.Economy;

/// <summary>Knows who in the school has which skill, and lets the skills act.</summary>
public sealed class SkillMgr : Mgr<SkillMgr>, IDispose
{
    const int Always = 1, Near = 6, Everywhere = 9;   // CastType of the passive skills: on the owner, on buildings in reach, on all

    readonly List<SkillInfo> allSkill = [];

    static MemoryDatabase DB => TableManager.Instance.DB;

    /// <summary>Their owners go with their school.</summary>
    public void Dispose() => allSkill.Clear();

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

    // ---- skills that always act ----

    /// <summary>
    /// Gives everybody what the passive skills have for them now, no more and no less. To be called when somebody with skills has
    /// come, gone, moved or learned.
    /// </summary>
    public void UsePassiveSkills()
    {
        foreach (var skill in allSkill)
            for (int i = skill.Targets.Count - 1; i >= 0; i--)
                if (skill.Record.CastType is Always or Near or Everywhere && !IsFor(skill, skill.Targets[i]))
                    AttributeMgr.Instance.RemoveBuff(skill, skill.Targets[i]);

        var buildings = BuildingMgr.Instance.All;
        foreach (var skill in allSkill)
        {
            if (skill.Record.CastType == Always) Offer(skill, skill.Owner);
            if (skill.Record.CastType is Near or Everywhere)
                foreach (var building in buildings) Offer(skill, building);
        }
        foreach (var building in buildings) building.SetBuildPullRadius();
    }

    void Offer(SkillInfo skill, IAttribute target)
    {
        if (!IsFor(skill, target) || skill.Targets.Contains(target)) return;
        if (skill.Record.CastType == Near && (HasFromOther(skill, target) || !RandomMgr.Instance.RandomInt(skill.Record.Rate))) return;
        AttributeMgr.Instance.AddBuff(skill, target);
    }

    bool IsFor(SkillInfo skill, IAttribute target) => CheckFetter(skill.Record.FettersID) && skill.Record.CastType switch
    {
        Always => target == skill.Owner,
        _ => target is BuildingItem building && Array.IndexOf(skill.Record.TargetType, building.Record.ID) >= 0 &&
            BuildingMgr.Instance.All.Contains(building) &&
            (skill.Record.CastType == Everywhere || skill.Owner is BuildingItem owner && owner.Reaches(building)),
    };

    /// <summary>Two buildings of a kind help their neighbour no more than one.</summary>
    bool HasFromOther(SkillInfo skill, IAttribute target)
    {
        foreach (var other in allSkill)
            if (other.Id == skill.Id && other.Targets.Contains(target)) return true;
        return false;
    }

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
