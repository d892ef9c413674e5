using System.Numerics;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.World;
using Tests.Game.World;

namespace Tests.Game.Economy;

[Collection("Tables")]
public class SkillTests : IDisposable
{
    const int Reach = 23, LessonPay = 110014;         // AttributeInfo
    const int Always = 1, Near = 6, Everywhere = 9;   // CastType
    const int FirstClassroom = 1001, Bench = 3007;

    readonly FirstSchool school = new();

    public void Dispose() => school.Dispose();

    static SkillMgr Skills => SkillMgr.Instance;
    static BigInteger PayRise => GlobalAttriBute.Instance.GlobalData.GetAttriButeData(AttributeEnum.WorkMoney, AttributeDataType.PercentValue);
    static BigInteger ReachOf(BuildingItem building) => building.GetAttriButeData(AttributeEnum.BuildRadius, AttributeDataType.BaseValue);

    [Fact]
    public void What_a_building_can_do_grows_with_its_level_and_goes_with_it()
    {
        var tea = school.Build(BuildingType.Tea, 20, 8);
        Assert.Equal(500, PayRise);
        tea.BuildingLv = 3;
        tea.RefreshSkill();
        Assert.Equal(1500, PayRise);
        tea.OnBuildSelect();
        GameManager.Instance.BuildingLandUnselect();
        Assert.Equal(1500, PayRise);
        tea.OnBuildSelect();
        GameManager.Instance.BuildingDelete(true);
        Assert.Equal(0, PayRise);
    }

    [Fact]
    public void Neighbours_gain_by_a_building_as_long_as_it_reaches_their_nearest_corner()
    {
        Teach(428, Near, (Reach, 2), Bench);
        Teach(429, Everywhere, (Reach, 3), FirstClassroom);
        var (classroom, bench) = (BuildingMgr.Instance.GetBuildingsByID(FirstClassroom)[0], school.Build(BuildingType.Decorator_Couch, 12, 0));
        var room = school.Build(BuildingType.PhysicalClassRoom, 0, 0);
        Assert.Equal((0, 3), (ReachOf(bench), ReachOf(classroom)));

        SetReach(room, 8);
        Assert.Equal((2, 3), (ReachOf(bench), ReachOf(classroom)));
        SetReach(school.Build(BuildingType.PhysicalClassRoom, 24, 8, 4), 20);
        Assert.Equal((2, 6), (ReachOf(bench), ReachOf(classroom)));   // no bench is helped twice by the same skill

        GameManager.Instance.BuildingSelect(room);
        GameManager.Instance.BuildingDelete(true);
        Assert.Equal((2, 3), (ReachOf(bench), ReachOf(classroom)));   // but the other room takes over
        SetReach(BuildingMgr.Instance.GetBuildingsByID(room.Record.ID)[0], 7);
        Assert.Equal((0, 3), (ReachOf(bench), ReachOf(classroom)));
    }

    [Fact]
    public void A_bond_works_while_all_its_skills_are_there_whoever_has_them()
    {
        Teach(418, Always, (LessonPay, 700));
        TableManager.Instance.DB.BaseSkillInfoTable.FindByID(418)!.FettersID = 1;
        var classroom = BuildingMgr.Instance.GetBuildingsByID(FirstClassroom)[0];
        classroom.RefreshSkill();
        var bench = school.Build(BuildingType.Decorator_Couch, 12, 0);
        Skills.CreateSkill(bench, 411);
        Skills.CreateSkill(bench, 412);
        Skills.UsePassiveSkills();
        Assert.Equal(0, PayRise);                     // nobody in the school knows of bonds yet

        UserInfo.Instance.ShareData.UnLockSystemStateMap[(int)UnlockSystemEnum.FetterState] = true;
        Skills.UsePassiveSkills();
        Assert.Equal(700, PayRise);
        Skills.RemoveSkill(bench);
        Skills.UsePassiveSkills();
        Assert.Equal(0, PayRise);
    }

    static void SetReach(BuildingItem building, int cells)
    {
        building.SetAttriButeData((int)AttributeEnum.BuildRadius, (int)AttributeDataType.BaseValue, 0, cells);
        Skills.UsePassiveSkills();
    }

    /// <summary>Another skill in place of one of the tables.</summary>
    static void Teach(int id, int castType, (int Attribute, int Value) gives, params int[] targets)
    {
        var tables = TableManager.Instance.DB.ToImmutableBuilder();
        tables.Diff(new BaseSkillInfo { ID = id, CastType = castType, Rate = 10_000, Args = new() { [gives.Attribute] = gives.Value }, TargetType = targets });
        TableManager.Instance.DB = tables.Build();
    }
}
