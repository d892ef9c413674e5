using Game.Traits;
using Game.World;

namespace Game.Economy;

/// <summary>Knows who in the school has which skill, and lets the skills act.</summary>
public sealed class SkillMgr : SchoolMgr<SkillMgr>
{
    readonly Dictionary<int, List<SkillInfo>> allSkill = [];          // by their rows
    readonly List<SkillInfo> passiveSkill = [];
    readonly Dictionary<int, SkillCondition[]> conditions = [];       // of the rows that were tried already

    /// <summary>What always holds has been set right: <see cref="UsePassiveSkills"/>.</summary>
    public event Action? Settled;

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
        if (!allSkill.TryGetValue(id, out var others)) allSkill[id] = others = [];
        others.Add(skill);
        if (skill.CastType is CastType.Always or CastType.BuildingsNear or CastType.BuildingsAnywhere) passiveSkill.Add(skill);
        return skill;
    }

    /// <summary>Somebody loses all skills, and everybody what they gave.</summary>
    public void RemoveSkill(ISkill owner)
    {
        while (owner.AllSkill is [.., var last]) RemoveSkill(last);
    }

    /// <summary>The same for one of them.</summary>
    public void RemoveSkill(SkillInfo skill)
    {
        StopSkill(skill);
        allSkill[skill.Id].Remove(skill);
        passiveSkill.Remove(skill);
        skill.Owner.AllSkill.Remove(skill);
    }

    /// <summary>Takes back what it gave. Its owner still has it.</summary>
    public void StopSkill(SkillInfo skill)
    {
        while (skill.Targets.Count > 0) SkillEffects.End(skill, skill.Targets[^1]);
    }

    /// <summary>How many there are of a skill, whoever has them.</summary>
    public int GetSkillCount(int id) => allSkill.TryGetValue(id, out var skills) ? skills.Count : 0;

    // ---- skills that act at their moment ----

    /// <summary>
    /// Sets a skill off if its bond is complete and, for some, conditions and luck are with it. A timed one ends by itself; for a
    /// counted one whoever set it off calls <see cref="RefreshSkillCount"/> when the moment is over.
    /// </summary>
    public bool Launcher(SkillInfo skill)
    {
        var row = skill.Record;
        if (!FetterMgr.Instance.CheckFetter(row.FettersID)) return false;
        if (skill.CastType == CastType.ByChance)
        {
            foreach (var condition in ConditionsOf(row))
                if (!condition.Holds(skill.Owner)) return false;
            if (!RandomMgr.Instance.RandomInt(row.Rate)) return false;
        }
        if (row.CounterType == SkillLimit.Counted) skill.Times--;
        if (row.Cast != SkillCast.Students) Give(skill, skill.Owner);
        else
            foreach (var student in skill.Owner.GetRelationStudent())
                if (student is IAttribute target) Give(skill, target);
        return true;
    }

    /// <summary>A counted skill that is used up stops.</summary>
    public void RefreshSkillCount(SkillInfo skill)
    {
        if (skill.Record.CounterType == SkillLimit.Counted && skill.Times < 1) StopSkill(skill);
    }

    SkillCondition[] ConditionsOf(BaseSkillInfo row)
    {
        if (!conditions.TryGetValue(row.ID, out var known)) conditions[row.ID] = known = SkillCondition.Read(row);
        return known;
    }

    static void Give(SkillInfo skill, IAttribute target)
    {
        SkillEffects.Begin(skill, target);
        if (skill.Record.CounterType != SkillLimit.Timed) return;
        ClockMgr.Instance.After(skill.Record.CounterValue, () => SkillEffects.End(skill, target), ClockType.fixdUpdate);
    }

    /// <summary>
    /// A building helps somebody who has come near, if luck is with it. Two buildings of a kind help no more than one. Answers what this
    /// means for those whom the building tempts.
    /// </summary>
    public Lure LauncherAssissSkill(SkillInfo skill, IAttribute target)
    {
        foreach (var other in allSkill[skill.Id])
            if (other.Targets.Contains(target)) return Lure.Follows;
        return RandomMgr.Instance.RandomInt(skill.Record.Rate) ? SkillEffects.Begin(skill, target) : Lure.Luck;
    }

    // ---- skills that always act ----

    /// <summary>
    /// Gives everybody what the passive skills have for them now, no more and no less. To be called when somebody with skills has
    /// come, gone, moved or learned.
    /// </summary>
    public void UsePassiveSkills()
    {
        foreach (var skill in passiveSkill)
        {
            for (int i = skill.Targets.Count - 1; i >= 0; i--)
                if (!IsFor(skill, skill.Targets[i])) SkillEffects.End(skill, skill.Targets[i]);
            skill.Unlucky.RemoveAll(target => !IsFor(skill, target));
        }

        var buildings = BuildingMgr.Instance.All;
        foreach (var skill in passiveSkill)
        {
            if (skill.CastType == CastType.Always) Offer(skill, skill.Owner);
            else
                foreach (var building in buildings) Offer(skill, building);
        }
        foreach (var building in buildings) building.SetBuildPullRadius();
        Settled.Tell();
    }

    void Offer(SkillInfo skill, IAttribute target)
    {
        if (skill.Targets.Contains(target) || skill.Unlucky.Contains(target) || !IsFor(skill, target)) return;
        if (skill.CastType != CastType.BuildingsNear) SkillEffects.Begin(skill, target);
        else if (LauncherAssissSkill(skill, target) == Lure.Luck && !skill.Targets.Contains(target)) skill.Unlucky.Add(target);
    }

    static bool IsFor(SkillInfo skill, IAttribute target) => FetterMgr.Instance.CheckFetter(skill.Record.FettersID) && skill.CastType switch
    {
        CastType.Always => target == skill.Owner,
        _ => target is BuildingItem building && Array.IndexOf(skill.Record.TargetType, building.Record.ID) >= 0 &&
            BuildingMgr.Instance.All.Contains(building) &&
            (skill.CastType == CastType.BuildingsAnywhere || skill.Owner is BuildingItem owner && owner.Reaches(building)),
    };
}
