using Engine;
using Game.Core;
using Game.Traits;
using Game.World;

namespace Game.Economy;

/// <summary>What a building's level can do for itself, its neighbours, its passers-by and the whole school, as long as it stands.</summary>
public sealed class BuildingSkills : SchoolMgr<BuildingSkills>
{
    static SkillMgr Skills => SkillMgr.Instance;

    public override void Init()
    {
        var news = Dispatcher.Instance;
        news.AddEventListener(BuildingNews.Stands, Refresh);
        news.AddEventListener(BuildingNews.Grown, Refresh);
        news.AddEventListener(BuildingNews.Landed, _ => Skills.UsePassiveSkills());
        news.AddEventListener(BuildingNews.Gone, Remove);
        news.AddEventListener(BuildingNews.Neared, visit => Help(visit.Building, visit.Person));
        news.AddEventListener(BuildingNews.Passed, visit => LetGo(visit.Building, visit.Person));
    }

    /// <summary>It is new, or has a new level. A special building is as good here as in the other schools.</summary>
    static void Refresh(BuildingItem building)
    {
        Skills.RemoveSkill(building);
        int level = Math.Max(building.BuildingLv, BuildingMgr.Instance.GetSpecialBuildLevel(building.Record.ID));
        if (TableManager.Instance.DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(building.Record.ID, level) is { } row)
            foreach (int id in row.Skills.Distinct()) Skills.CreateSkill(building, id);
        Skills.UsePassiveSkills();
        foreach (var person in building.Near) Help(building, person);
    }

    static void Remove(BuildingItem building)
    {
        Skills.RemoveSkill(building);
        Skills.UsePassiveSkills();
    }

    /// <summary>Somebody comes near: a student or a master.</summary>
    static void Help(BuildingItem building, Collider passer)
    {
        if (building.State != BuildingState.built || passer.Node.Get<IAttribute>() is not { } person) return;
        var helps = passer.Node.Tag switch { "StudentRole" => CastType.StudentsNear, "TeacherRole" => CastType.MastersNear, _ => default };
        foreach (var skill in building.AllSkill)
            if (skill.CastType == helps) Skills.LauncherAssissSkill(skill, person);
    }

    static void LetGo(BuildingItem building, Collider passer)
    {
        if (passer.Node.Get<IAttribute>() is not { } person) return;
        foreach (var skill in building.AllSkill)
            if (skill.CastType is CastType.StudentsNear or CastType.MastersNear) AttributeMgr.Instance.RemoveBuff(skill, person);
    }
}
