using Game.Characters;
using Game.World;

namespace Game.Economy;

/// <summary>What a building's level can do for itself, its neighbours, its guests and the whole school, as long as it stands.</summary>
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
        news.AddEventListener(GameEventDefind.OnSystemOpen, _ => Skills.UsePassiveSkills());              // bonds may wait for it
        news.AddEventListener(BuildingNews.Used, use => Help(use.Building, (BaseRole)use.Person, CastType.Guest));
    }

    /// <summary>
    /// It is new, or has a new level. A special building is as good here as in the other schools. What it could do before and still can
    /// goes on: its guests keep what they were given.
    /// </summary>
    static void Refresh(BuildingItem building)
    {
        int level = Math.Max(building.BuildingLv, BuildingMgr.Instance.GetSpecialBuildLevel(building.Record.ID));
        int[] now = DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(building.Record.ID, level)?.Skills ?? [];
        foreach (var old in building.AllSkill.FindAll(skill => !now.Contains(skill.Id))) Skills.RemoveSkill(old);
        foreach (int id in now.Except(building.AllSkill.Select(skill => skill.Id)).ToArray()) Skills.CreateSkill(building, id);
        Skills.UsePassiveSkills();
        Passers.Instance.Forget(building);            // who is near comes near once more
    }

    static void Remove(BuildingItem building)
    {
        Skills.RemoveSkill(building);
        Skills.UsePassiveSkills();
        Passers.Instance.Forget(building);
    }

    /// <summary>Answers what the last of its skills of a kind means for those whom it tempts.</summary>
    internal static Lure Help(BuildingItem building, BaseRole person, CastType kind)
    {
        var answer = Lure.Luck;
        foreach (var skill in building.AllSkill)
            if (skill.CastType == kind) answer = Skills.LauncherAssissSkill(skill, person);
        return answer;
    }
}
