using Game.Characters;
using Game.World;

namespace Game.Economy;

/// <summary>
/// Shops see who passes by. They tempt students, each of them once, and help whoever is near as long as it stays.
/// </summary>
public sealed class Passers : SchoolMgr<Passers>
{
    const float Glance = 0.5f;                        // seconds from one look to the next: nobody walks through a ring meanwhile

    readonly Dictionary<BuildingItem, HashSet<Role>> near = [];
    readonly List<(BuildingItem Shop, float Reach)> shops = [];
    readonly List<Role> people = [];

    public override void Init()
    {
        ClockMgr.Instance.Every(Glance, LookRound, ClockType.fixdUpdate);
        RoleManager.Instance.Left += Forget;
    }

    /// <summary>Somebody has gone, or is somebody else now.</summary>
    internal void Forget(Role person)
    {
        foreach (var (building, inside) in near)
            if (inside.Remove(person)) LetGo(building, person);
    }

    /// <summary>A building has gone, or is another one now.</summary>
    internal void Forget(BuildingItem building)
    {
        if (!near.Remove(building, out var inside)) return;
        foreach (var person in inside) LetGo(building, person);
    }

    void LookRound()
    {
        shops.Clear();
        foreach (var building in BuildingMgr.Instance.All)
            if (building is { HasReach: true, State: BuildingState.built }) shops.Add((building, building.GetBuildRadius()));
        if (shops.Count == 0) return;
        people.Clear();
        people.AddRange(RoleManager.Instance.AllRole.Values);         // whoever is tempted may turn everything round
        foreach (var person in people)
        {
            var place = person.Position;
            foreach (var (shop, reach) in shops) Look(shop, reach, person, new(place.X, place.Z));
        }
    }

    void Look(BuildingItem shop, float reach, Role person, Vector2 place)
    {
        if (!near.TryGetValue(shop, out var inside)) near[shop] = inside = [];
        bool isNear = Vector2.Distance(shop.Center, place) <= reach;
        if (isNear ? !inside.Add(person) : !inside.Remove(person)) return;
        if (!isNear) LetGo(shop, person);
        else if (person is StudentRole) Tempt(shop, person, BuildingSkills.Help(shop, person, CastType.StudentsNear));
        else BuildingSkills.Help(shop, person, CastType.MastersNear);
    }

    /// <summary>Nobody is called out of a room, and whoever would like to teach waits for the player's answer.</summary>
    static void Tempt(BuildingItem shop, Role student, Lure lure)
    {
        if (student.Targets.Contains(shop))
        {
            student.BePulledBuilds.Add(shop.Uid);
            return;
        }
        bool follows = lure == Lure.Luck ? RandomMgr.Instance.Next(Share) <= shop.GetBuildPullPercent() : lure == Lure.Follows;
        if (!follows || student.House != null || student.BePulledBuilds.Contains(shop.Uid)) return;
        if (student.RoleInfo is not { InSchool: true, IsLevel: false } || student.State == (int)RoleState.studentToTeacher) return;
        student.PullTarget = shop;
        student.ChangeAI(GlobalSetting.StudentPulledByBuildAIState);
    }

    static void LetGo(BuildingItem shop, Role person)
    {
        foreach (var skill in shop.AllSkill)
            if (skill.CastType is CastType.StudentsNear or CastType.MastersNear) SkillEffects.End(skill, person);
    }
}
