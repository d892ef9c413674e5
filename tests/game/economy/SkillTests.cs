using System.Numerics;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Traits;
using Game.World;
using Tests.Game.World;

namespace Tests.Game.Economy;

public class SkillTests : IDisposable
{
    const int Reach = 23, LessonPay = 110014;         // AttributeInfo
    const int FirstClassroom = 1001, Bench = 3007;

    readonly FirstSchool school = new();

    public void Dispose() => school.Dispose();

    static SkillMgr Skills => SkillMgr.Instance;
    static AttributeData OfAll => GlobalAttriBute.Instance.GlobalData;
    static BigInteger PayRise => OfAll.GetAttriButeData(AttributeEnum.WorkMoney, AttributeDataType.PercentValue);
    static BigInteger ReachOf(IAttribute somebody) => somebody.GetAttriButeData(AttributeEnum.BuildRadius, AttributeDataType.BaseValue);

    [Fact]
    public void What_a_building_can_do_grows_with_its_level_and_goes_with_it()
    {
        var tea = school.Build(BuildingType.Tea, 20, 8);
        Assert.Equal((5000, 8500), (PayRise, Classroom.BuffData[BuffType.BuildLvUpMoneyFix]));         // builders drink there
        tea.BuildingLv = 3;
        Dispatcher.Instance.Dispatch(BuildingNews.Grown, tea);
        Assert.Equal(15_000, PayRise);
        tea.OnBuildSelect();
        GameManager.Instance.BuildingLandUnselect();
        Assert.Equal(15_000, PayRise);
        GameManager.Instance.Sell(tea);
        Assert.Equal((0, 10_000), (PayRise, Classroom.BuffData[BuffType.BuildLvUpMoneyFix]));
    }

    /// <summary>Most bring a medal and a little honour, and a part of that would be nothing.</summary>
    [Theory]
    [InlineData(BuildingType.Arena, Currency.Honor)]
    [InlineData(BuildingType.Treasure_Pavilion, Currency.Medal)]
    public void Graduates_bring_more_with_each_level(BuildingType type, Currency what)
    {
        var (house, hall) = (school.Build(type, 12, 0), BuildingMgr.Instance.GetBuildingsByFuncType(FunctionType.Graduation)[0]);
        var student = RoleManager.Instance.CreateRole(1)!;
        var brought = new List<BigInteger>();
        MoneyMgr.Instance.Earned += (currency, amount, _) =>
        {
            if (currency == what) brought.Add(amount);
        };
        for (int level = 1; level <= 5; level++)
        {
            house.BuildingLv = level;
            Dispatcher.Instance.Dispatch(BuildingNews.Grown, house);
            GameDataMgr.Instance.Computer(CountType.Finish, hall, [student], null);
        }
        Assert.Equal(5, brought.Distinct().Count());
        Assert.Equal(brought.Order(), brought);
    }

    [Fact]
    public void Neighbours_gain_by_a_building_as_long_as_it_reaches_their_nearest_corner()
    {
        Teach(428, CastType.BuildingsNear, (Reach, 2), Bench);
        Teach(429, CastType.BuildingsAnywhere, (Reach, 3), FirstClassroom);
        var (classroom, bench) = (Classroom, school.Build(BuildingType.Decorator_Couch, 12, 0));
        var room = school.Build(BuildingType.PhysicalClassRoom, 0, 0);
        Assert.Equal((0, 3), (ReachOf(bench), ReachOf(classroom)));

        SetReach(room, 8);
        Assert.Equal((2, 3), (ReachOf(bench), ReachOf(classroom)));
        SetReach(school.Build(BuildingType.PhysicalClassRoom, 24, 8, 4), 20);
        Assert.Equal((2, 6), (ReachOf(bench), ReachOf(classroom)));   // no bench is helped twice by the same skill

        GameManager.Instance.Sell(room);
        Assert.Equal((2, 3), (ReachOf(bench), ReachOf(classroom)));   // but the other room takes over
        SetReach(BuildingMgr.Instance.GetBuildingsByID(room.Record.ID)[0], 7);
        Assert.Equal((0, 3), (ReachOf(bench), ReachOf(classroom)));
    }

    [Fact]
    public void A_long_hall_stands_in_the_light_of_the_pillar_before_its_wall()
    {
        var hall = school.Build(BuildingType.WeaponClassRoom, 20, 4);
        school.Build(BuildingType.InsideObject_5, 24, 0);
        Assert.Equal(200, hall.GetAttriButeData(AttributeEnum.Coin, AttributeDataType.PercentValue));
    }

    [Fact]
    public void Luck_decides_once_whether_a_building_helps_a_neighbour()
    {
        Teach(428, CastType.BuildingsNear, (Reach, 2), Bench);
        DB.BaseSkillInfoTable.FindByID(428)!.Rate = 1000;
        for (int z = 0; z < 12; z += 4) school.Build(BuildingType.Decorator_Couch, 12, z);
        SetReach(school.Build(BuildingType.PhysicalClassRoom, 0, 0), 20);
        int Lucky() => BuildingMgr.Instance.GetBuildingsByID(Bench).Count(bench => ReachOf(bench) > 0);
        int first = Lucky();
        for (int i = 0; i < 100; i++) Skills.UsePassiveSkills();
        Assert.Equal((first, true), (Lucky(), first < 3));
    }

    [Fact]
    public void A_gift_for_one_kind_of_building_reaches_those_that_come_later_and_goes_with_its_giver()
    {
        var reach = DB.AttributeInfoTable.FindByID(Reach)!;
        (reach.EffectType, reach.BuildingIDs) = (AttributeScope.Buildings, [Bench]);
        Teach(418, CastType.Always, (Reach, 2));
        Skills.CreateSkill(Classroom, 418);
        Skills.UsePassiveSkills();
        var bench = school.Build(BuildingType.Decorator_Couch, 12, 0);
        Assert.Equal((2, 0), (ReachOf(bench), ReachOf(Classroom)));

        Skills.RemoveSkill(Classroom);
        Assert.Equal(0, ReachOf(bench));
    }

    [Fact]
    public void A_bond_works_while_all_its_skills_are_there_whoever_has_them()
    {
        Teach(418, CastType.Always, (LessonPay, 700));
        DB.BaseSkillInfoTable.FindByID(418)!.FettersID = 1;
        Skills.RemoveSkill(Classroom);
        Dispatcher.Instance.Dispatch(BuildingNews.Grown, Classroom);
        var bench = school.Build(BuildingType.Decorator_Couch, 12, 0);
        Skills.CreateSkill(bench, 411);
        Skills.CreateSkill(bench, 412);
        Skills.UsePassiveSkills();
        Assert.Equal(0, PayRise);                     // nobody in the school knows of bonds yet

        TestGame.Unlock(UnlockSystemEnum.FetterState);
        Skills.UsePassiveSkills();
        Assert.Equal(700, PayRise);
        Skills.RemoveSkill(bench);
        Skills.UsePassiveSkills();
        Assert.Equal(0, PayRise);
    }

    [Theory]
    [InlineData(1, "whatever", true)]
    [InlineData(7, "0-5-9", true)]
    [InlineData(8, "2-0-1001", true)]
    [InlineData(9, "1-0-1", false)]
    [InlineData(2, "2-3-1", true)]                    // benches are one kind,
    [InlineData(3, "2-3-2", true)]                    // but two stand
    [InlineData(6, "3-1002-1", true)]                 // none stands: level 0
    [InlineData(12, "5-0-9", false)]                  // nobody is there to be compared
    [InlineData(9, "6-1|2|3-2|3", true)]
    [InlineData(9, "6-1|2-2|4", false)]
    [InlineData(9, "1-0", false)]
    [InlineData(9, "1-0-x", false)]
    public void A_skill_waits_for_its_condition(int kind, string condition, bool isMet)
    {
        school.Build(BuildingType.Decorator_Couch, 0, 0);
        school.Build(BuildingType.Decorator_Couch, 4, 0);
        var skill = Learn(new() { CastType = CastType.ByChance, Condition = new() { [kind] = condition } });
        Assert.Equal(isMet, Skills.Launcher(skill));
    }

    [Fact]
    public void A_counted_skill_ends_when_it_is_used_up()
    {
        var skill = Learn(new() { CastType = CastType.ByChance, CounterType = SkillLimit.Counted, CounterValue = 2,
            Args = new() { [LessonPay] = 300 } });
        foreach (int expected in (int[])[300, 0, 0])
        {
            Assert.True(Skills.Launcher(skill));
            Skills.RefreshSkillCount(skill);
            Assert.Equal(expected, PayRise);
        }
    }

    [Fact]
    public void What_students_get_for_a_time_is_taken_from_those_who_got_it()
    {
        var skill = Learn(new() { CastType = CastType.AtMoment, Cast = SkillCast.Students, CounterType = SkillLimit.Timed, CounterValue = 5,
            Args = new() { [Reach] = 4 } });
        var seats = Classroom.PointHandler;
        var (early, late) = (RoleManager.Instance.CreateRole(1)!, RoleManager.Instance.CreateRole(1)!);
        seats.OccupyPoint(BuildingPointType.roomStudent, early);
        Skills.Launcher(skill);
        seats.RemoveUnit(BuildingPointType.roomStudent, early);
        seats.OccupyPoint(BuildingPointType.roomStudent, late);
        school.Pass(4);
        Assert.Equal((4, 0), (ReachOf(early), ReachOf(late)));
        school.Pass(2);
        Assert.Equal((0, 0), (ReachOf(early), ReachOf(late)));
    }

    static BuildingItem Classroom => BuildingMgr.Instance.GetBuildingsByID(FirstClassroom)[0];

    static void SetReach(BuildingItem building, int cells)
    {
        building.SetAttriButeData(AttributeEnum.BuildRadius, AttributeDataType.BaseValue, default, cells);
        Skills.UsePassiveSkills();
    }

    /// <summary>A skill of the first classroom that no table has.</summary>
    static SkillInfo Learn(BaseSkillInfo row)
    {
        row.ID = 1;
        Change(row);
        return Skills.CreateSkill(Classroom, row.ID)!;
    }

    /// <summary>Another skill in place of one of the tables.</summary>
    static void Teach(int id, CastType castType, (int Attribute, int Value) gives, params int[] targets) =>
        Change(new() { ID = id, CastType = castType, TargetType = targets, Args = new() { [gives.Attribute] = gives.Value } });

    static void Change(BaseSkillInfo row)
    {
        row.Rate = 10_000;
        var tables = DB.ToImmutableBuilder();
        tables.Diff(row);
        TableManager.Instance.DB = tables.Build();
    }
}
