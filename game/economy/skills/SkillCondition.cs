using System.Numerics;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Traits;
using Game.World;

namespace Game.Economy;

/// <summary>
/// What must hold before a skill is set off. A kind of value is compared with a text like "1-3-2": comparison, argument, number.
/// </summary>
sealed class SkillCondition
{
    const int Nothing = 1, IsAmong = 6;               // a kind, and a comparison that asks for no value

    readonly int kind, comparison, argument;
    readonly BigInteger limit;
    readonly bool? answer;                            // of those that ask for no value

    SkillCondition(int kind, string text)
    {
        this.kind = kind;
        answer = kind == Nothing;
        if (answer == true || text.Split('-') is not [var sign, var first, var second] || !int.TryParse(sign, out comparison)) return;
        if (comparison == IsAmong) answer = second.Split('|').All(first.Split('|').Contains);
        else if (int.TryParse(first, out argument) && BigInteger.TryParse(second, out limit)) answer = comparison == 0 ? true : null;
    }

    public static SkillCondition[] Read(BaseSkillInfo row) => [.. row.Condition.Select(pair => new SkillCondition(pair.Key, pair.Value))];

    public bool Holds(ISkill owner) => answer ?? Measure(owner).Any(value => comparison switch
    {
        1 => value > limit,
        2 => value == limit,
        3 => value < limit,
        4 => value >= limit,
        5 => value <= limit,
        _ => false,
    });

    static UserInfo User => UserInfo.Instance;
    static BuildingMgr Buildings => BuildingMgr.Instance;
    static MemoryDatabase DB => TableManager.Instance.DB;

    /// <summary>One value, or one for each building or person that the owner has to do with. One that fits is enough.</summary>
    IEnumerable<BigInteger> Measure(ISkill owner) => kind switch
    {
        2 => [Buildings.GetBuildingsByTypeFlag((TypeFlag)argument).DistinctBy(building => building.Record.BuildingType).Count()],
        3 => [Buildings.GetBuildingsByTypeFlag((TypeFlag)argument).Count],
        4 => [HighestLevel(Buildings.GetBuildingsByBuildingType((BuildingType)argument))],
        5 => [Buildings.GetBuildingsByID(argument).Count],
        6 => [HighestLevel(Buildings.GetBuildingsByID(argument))],
        7 => BuildingsOf(owner).Select(building => (BigInteger)(int)building.Record.TypeFlag),
        8 => BuildingsOf(owner).Select(building => (BigInteger)building.Record.ID),
        9 => BuildingsOf(owner).Select(building => (BigInteger)building.BuildingLv),
        10 => [User.SceneData.RoleLocalList.Count(master => master.State != UnitState.Free && master.Quality == argument)],
        11 or 13 => PeopleOf(owner).OfType<BaseRole>().Select(person => (BigInteger)person.HP),
        12 => PeopleOf(owner).Select(person => (BigInteger)person.GetRare()),
        14 or 15 => BuildingsOf(owner).Select(building => building.Record.CourseType).Where(course => course.Length > kind - 14)
            .Select(course => (BigInteger)course[kind - 14]),
        16 or 18 => MastersOf(owner).Select(master => (BigInteger)(int)master.Profession),
        17 or 19 => MastersOf(owner).Select(master => (BigInteger)master.SubProfession),
        20 => [User.Coin],
        21 => [0],
        22 => [User.Honor],
        _ => Unknown(),
    };

    static BigInteger[] Unknown()
    {
        DebugMgr.Instance.LogTips("技能类型参数错误");
        return [0];
    }

    static int HighestLevel(List<BuildingItem> buildings) => buildings.Select(building => building.BuildingLv).DefaultIfEmpty().Max();
    static IEnumerable<BuildingItem> BuildingsOf(ISkill owner) => owner.GetRelationBuilding().OfType<BuildingItem>();

    static IEnumerable<IPolicyItem> PeopleOf(ISkill owner) =>
        owner.GetRelationStudent().Concat(owner.GetRelationTeacher()).Select(person => person.IsPolicyItem()).OfType<IPolicyItem>();

    static IEnumerable<MasterInfo> MastersOf(ISkill owner) =>
        PeopleOf(owner).Select(person => DB.MasterInfoTable.FindByID(person.GetConfigId())).OfType<MasterInfo>();
}
