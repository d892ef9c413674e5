using Game.Characters;
using Game.Traits;
using Game.World;

namespace Game.Economy;

/// <summary>
/// What must hold before a skill is set off. A kind of value is compared with a text like "1-3-2": comparison, argument, number.
/// </summary>
sealed class SkillCondition
{
    readonly SkillMeasure kind;
    readonly SkillComparison comparison;
    readonly int argument;
    readonly BigInteger limit;
    readonly bool? answer;                            // of those that ask for no value

    SkillCondition(SkillMeasure kind, string text)
    {
        this.kind = kind;
        answer = kind == SkillMeasure.None;
        if (answer == true || text.Split('-') is not [var sign, var first, var second] || !Enum.TryParse(sign, out comparison)) return;
        if (comparison == SkillComparison.IsAmong) answer = second.Split('|').All(first.Split('|').Contains);
        else if (int.TryParse(first, out argument) && BigInteger.TryParse(second, out limit))
            answer = comparison == SkillComparison.Always ? true : null;
    }

    public static SkillCondition[] Read(BaseSkillInfo row) =>
        [.. row.Condition.Select(pair => new SkillCondition((SkillMeasure)pair.Key, pair.Value))];

    public bool Holds(ISkill owner) => answer ?? Measure(owner).Any(value => comparison switch
    {
        SkillComparison.Above => value > limit,
        SkillComparison.Equal => value == limit,
        SkillComparison.Below => value < limit,
        SkillComparison.AtLeast => value >= limit,
        SkillComparison.AtMost => value <= limit,
        _ => false,
    });

    static BuildingMgr Buildings => BuildingMgr.Instance;

    /// <summary>One value, or one for each building or person that the owner has to do with. One that fits is enough.</summary>
    IEnumerable<BigInteger> Measure(ISkill owner) => kind switch
    {
        SkillMeasure.KindsUnderTab =>
            [Buildings.GetBuildingsByTypeFlag((TypeFlag)argument).DistinctBy(building => building.Record.BuildingType).Count()],
        SkillMeasure.BuildingsUnderTab => [Buildings.GetBuildingsByTypeFlag((TypeFlag)argument).Count],
        SkillMeasure.LevelOfKind => [HighestLevel(Buildings.GetBuildingsByBuildingType((BuildingType)argument))],
        SkillMeasure.Buildings => [Buildings.GetBuildingsByID(argument).Count],
        SkillMeasure.LevelOfBuilding => [HighestLevel(Buildings.GetBuildingsByID(argument))],
        SkillMeasure.Tab => BuildingsOf(owner).Select(building => (BigInteger)(int)building.Record.TypeFlag),
        SkillMeasure.Building => BuildingsOf(owner).Select(building => (BigInteger)building.Record.ID),
        SkillMeasure.BuildingLevel => BuildingsOf(owner).Select(building => (BigInteger)building.BuildingLv),
        SkillMeasure.MastersOfRank =>
            [User.SceneData.RoleLocalList.Count(master => master.State != UnitState.Free && master.Quality == argument)],
        SkillMeasure.Stamina or SkillMeasure.OwnStamina => PeopleOf(owner).OfType<BaseRole>().Select(person => (BigInteger)person.HP),
        SkillMeasure.Rank => PeopleOf(owner).Select(person => (BigInteger)person.GetRare()),
        SkillMeasure.Course => CoursesOf(owner, 0),
        SkillMeasure.SubCourse => CoursesOf(owner, 1),
        SkillMeasure.Profession or SkillMeasure.OwnProfession => MastersOf(owner).Select(master => (BigInteger)(int)master.Profession),
        SkillMeasure.SubProfession or SkillMeasure.OwnSubProfession => MastersOf(owner).Select(master => (BigInteger)master.SubProfession),
        SkillMeasure.Coins => [User.Coin],
        SkillMeasure.Free => [0],
        SkillMeasure.Honour => [User.Honor],
        _ => Unknown(),
    };

    static BigInteger[] Unknown()
    {
        DebugMgr.Instance.LogTips("技能类型参数错误");
        return [0];
    }

    static int HighestLevel(List<BuildingItem> buildings) => buildings.Select(building => building.BuildingLv).DefaultIfEmpty().Max();

    static IEnumerable<BigInteger> CoursesOf(ISkill owner, int place) =>
        BuildingsOf(owner).Select(building => building.Record.CourseType).Where(courses => courses.Length > place)
            .Select(courses => (BigInteger)courses[place]);

    static IEnumerable<BuildingItem> BuildingsOf(ISkill owner) => owner.GetRelationBuilding().OfType<BuildingItem>();

    static IEnumerable<IPolicyItem> PeopleOf(ISkill owner) =>
        owner.GetRelationStudent().Concat(owner.GetRelationTeacher()).Select(person => person.IsPolicyItem()).OfType<IPolicyItem>();

    static IEnumerable<MasterInfo> MastersOf(ISkill owner) =>
        PeopleOf(owner).Select(person => DB.MasterInfoTable.FindByID(person.GetConfigId())).OfType<MasterInfo>();
}
