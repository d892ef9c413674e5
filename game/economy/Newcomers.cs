using Game.Characters;
using Game.World;

namespace Game.Economy;

/// <summary>Wakes the skills of people who come to the school, and takes back what they gave when somebody leaves.</summary>
public sealed class Newcomers : SchoolMgr<Newcomers>
{
    public override void Init()
    {
        RoleManager.Instance.Came += Welcome;
        RoleManager.Instance.Left += Forget;
    }

    /// <summary>Buildings would go on helping those whom they once had as guests.</summary>
    static void Forget(Role role)
    {
        SkillMgr.Instance.RemoveSkill(role);
        foreach (var building in BuildingMgr.Instance.All)
            foreach (var skill in building.AllSkill) SkillEffects.End(skill, role);
    }

    /// <summary>A master may be what a bond has waited for.</summary>
    internal static void Welcome(Role role)
    {
        foreach (int skill in role.RoleInfo.SkillList) SkillMgr.Instance.CreateSkill(role, skill);
        if (role is AbilityMaster) SkillMgr.Instance.UsePassiveSkills();
    }
}
