using System.Numerics;
using Engine;
using Game.Economy;

namespace Game.World;

// What its level can do for itself, for its neighbours and for the whole school, as long as it stands.
public sealed partial class BuildingItem : ISkill
{
    public List<SkillInfo> AllSkill { get; } = [];

    /// <summary>It is new, or has a new level. A special building is as good here as in the other schools.</summary>
    public void RefreshSkill()
    {
        SkillMgr.Instance.RemoveSkill(this);
        int level = Math.Max(BuildingLv, BuildingMgr.Instance.GetSpecialBuildLevel(Record.ID));
        if (DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(Record.ID, level) is { } row)
            foreach (int id in row.Skills.Distinct()) SkillMgr.Instance.CreateSkill(this, id);
        SkillMgr.Instance.UsePassiveSkills();
        if (reach == null) return;
        foreach (var person in reach.Inside) Help(person);
    }

    void RemoveAllSkill()
    {
        SkillMgr.Instance.RemoveSkill(this);
        SkillMgr.Instance.UsePassiveSkills();
    }

    /// <summary>Whether the nearest corner of another building lies within its radius.</summary>
    public bool Reaches(BuildingItem other)
    {
        var corner = Vector2.Abs(other.Center - Center) - other.GetRotatedSize() / 2;
        return corner.Length() <= GetBuildRadius();
    }

    /// <summary>Somebody comes near: a student or a master.</summary>
    void Help(Collider passer)
    {
        if (State != BuildingState.built || passer.Node.Get<IAttribute>() is not { } person) return;
        var helps = passer.Node.Tag switch { "StudentRole" => CastType.StudentsNear, "TeacherRole" => CastType.MastersNear, _ => default };
        foreach (var skill in AllSkill)
            if (skill.CastType == helps) SkillMgr.Instance.LauncherAssissSkill(skill, person);
    }

    void LetGo(Collider passer)
    {
        if (passer.Node.Get<IAttribute>() is not { } person) return;
        foreach (var skill in AllSkill)
            if (skill.CastType is CastType.StudentsNear or CastType.MastersNear) AttributeMgr.Instance.RemoveBuff(skill, person);
    }
}
