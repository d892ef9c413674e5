using System.Numerics;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Traits;
using Game.World;
using Tests.Game.World;

namespace Tests.Game.Economy;

public class PasserTests : IDisposable
{
    readonly FirstSchool school = new();
    readonly BuildingItem tea;
    readonly StudentRole student;
    readonly AbilityMaster master;

    public PasserTests()
    {
        Passers.Instance.Init();
        tea = school.Build(BuildingType.Tea, 20, 8);  // its middle is at 26, 12, and it reaches 8 around it
        student = RoleManager.Instance.CreateRole(1)!;
        master = RoleManager.Instance.CreateRole(new RoleLocalData { Id = 1 << 30, TableId = 101 })!;
        student.RoleInfo.InSchool = true;
        foreach (var (talent, value) in ((int, int)[])[(4, 100), (6, 10)]) master.RoleInfo.AddTalent(talent, value);
        tea.SetAttriButeData(AttributeEnum.BuildPullPercent, default, default, -1);
    }

    public void Dispose() => school.Dispose();

    void Walk(float x)
    {
        student.PutAt(new(x, 0, 12), Vector3.UnitZ);
        master.PutAt(new(x, 0, 12), Vector3.UnitZ);
        school.Pass(0.6);
    }

    /// <summary>The tea house can do this from now on.</summary>
    void Teach(CastType castType, SkillEffect effect, params float[] args)
    {
        var tables = DB.ToImmutableBuilder();
        tables.Diff(new BaseSkillInfo
        {
            ID = 200101, CastType = castType, Rate = 10_000, EffectType = effect, EffectArgs = args, EffectParam = [100],
            Args = effect == SkillEffect.Attributes ? new() { [5] = 4 } : [],
        });
        TableManager.Instance.DB = tables.Build();
        SkillMgr.Instance.RemoveSkill(tea);
        Dispatcher.Instance.Dispatch(BuildingNews.Grown, tea);
    }

    static int Luck(BaseRole person) => (int)person.GetAttriButeData(AttributeEnum.Bone, AttributeDataType.BaseValue);

    [Fact]
    public void A_shop_tempts_whoever_comes_near_but_once()
    {
        tea.SetAttriButeData(AttributeEnum.BuildPullPercent, default, default, 10_000);
        Walk(16);
        Assert.NotEqual(GlobalSetting.StudentPulledByBuildAIState, student.AIState);
        Walk(19);
        Assert.Equal(GlobalSetting.StudentPulledByBuildAIState, student.AIState);
        Assert.Equal([tea], student.Targets);
        student.ChangeAI(12);
        Walk(16);
        Walk(19);
        Assert.NotEqual(GlobalSetting.StudentPulledByBuildAIState, student.AIState);
    }

    [Fact]
    public void A_graduate_may_be_tempted_once_more_by_the_shops_of_old_days()
    {
        tea.SetAttriButeData(AttributeEnum.BuildPullPercent, default, default, 10_000);
        Walk(19);
        student.ChangeAI(12);
        var hall = BuildingMgr.Instance.GetBuildingsByFuncType(FunctionType.Graduation)[0];
        GameDataMgr.Instance.Computer(CountType.Finish, hall, [student], [master]);
        student.RoleInfo.IsGraduation = true;
        student.State = (int)RoleState.studentToTeacher;               // waits for the player's answer
        Walk(20);
        Assert.NotEqual(GlobalSetting.StudentPulledByBuildAIState, student.AIState);
        Walk(16);
        student.State = (int)RoleState.leave;
        Walk(20);
        Assert.Equal(GlobalSetting.StudentPulledByBuildAIState, student.AIState);
    }

    [Fact]
    public void Luck_decides_whether_a_graduate_goes_where_something_helps_already()
    {
        Teach(CastType.StudentsNear, SkillEffect.Pace, 5000);
        student.RoleInfo.InSchool = true;
        Walk(20);
        var hall = BuildingMgr.Instance.GetBuildingsByFuncType(FunctionType.Graduation)[0];
        GameDataMgr.Instance.Computer(CountType.Finish, hall, [student], [master]);
        Walk(20);
        Assert.NotEqual(GlobalSetting.StudentPulledByBuildAIState, student.AIState);
        Assert.Equal(1.5f, student.BuffData[BuffType.MoveSpeed]);
    }

    [Fact]
    public void Help_lasts_as_long_as_somebody_is_near_and_the_shop_stands()
    {
        Teach(CastType.StudentsNear, SkillEffect.Attributes);
        foreach (var (x, expected) in ((int, int)[])[(10, 0), (20, 4), (10, 0), (20, 4)])
        {
            Walk(x);
            Assert.Equal((expected, 0), (Luck(student), Luck(master)));
        }
        Dispatcher.Instance.Dispatch(BuildingNews.Grown, tea);
        Walk(20);
        Assert.Equal(4, Luck(student));
        GameManager.Instance.Sell(tea);
        Assert.Equal(0, Luck(student));
    }

    [Fact]
    public void Guests_keep_what_a_shop_has_given_them_when_it_grows()
    {
        Teach(CastType.Guest, SkillEffect.Attributes);
        Dispatcher.Instance.Dispatch(BuildingNews.Used, (tea, student));
        Dispatcher.Instance.Dispatch(BuildingNews.Grown, tea);
        Assert.Equal(4, Luck(student));
    }

    [Fact]
    public void A_building_forgets_its_guests_when_they_leave_the_school()
    {
        Newcomers.Instance.Init();
        Teach(CastType.Guest, SkillEffect.Attributes);
        Walk(20);
        Dispatcher.Instance.Dispatch(BuildingNews.Used, (tea, student));
        Assert.Equal([student], tea.AllSkill[0].Targets);
        student.ChangeAI(GlobalSetting.StudentFailedToMasterAIState);
        school.Pass(60);
        Assert.False(student.Living);
        Assert.Empty(tea.AllSkill[0].Targets);
    }

    [Fact]
    public void Passers_walk_faster_masters_know_more_and_graduates_always_come()
    {
        Teach(CastType.StudentsNear, SkillEffect.Pace, 5000);
        Walk(20);
        Assert.Equal((1.5f, 1), (student.BuffData[BuffType.MoveSpeed], master.BuffData[BuffType.MoveSpeed]));
        Walk(10);
        Assert.Equal(1, student.BuffData[BuffType.MoveSpeed]);

        Teach(CastType.MastersNear, SkillEffect.MasterTalents, 20_000, 5000);
        Walk(20);
        Assert.Equal([200, 0], master.WXSXBuff[..2]);
        Walk(10);
        Assert.Equal([0, 0], master.WXSXBuff[..2]);

        Teach(CastType.StudentsNear, SkillEffect.CallsGraduates);
        Walk(20);
        Assert.NotEqual(GlobalSetting.StudentPulledByBuildAIState, student.AIState);
        Walk(10);
        student.RoleInfo.IsGraduation = true;
        Walk(20);
        Assert.Equal(GlobalSetting.StudentPulledByBuildAIState, student.AIState);
    }

    [Theory]
    [InlineData(SkillEffect.TalentsInShop, 16, 102, 0, 0, 3f, 1f)]    // whoever doesn't stay gets everything twice
    [InlineData(SkillEffect.TalentSharesInShop, 15, 100, 0, 0, 5000f)]
    [InlineData(SkillEffect.MultipliesTalents, 30, 200, 0, 0, 3f, 2f)]
    [InlineData(SkillEffect.RaisesTalents, 20, 200, 0, 0, 1f, 1f)]
    [InlineData(SkillEffect.CoinsInShop, 10, 100, 40, 0, 2f)]
    [InlineData(SkillEffect.Medals, 10, 100, 0, 1, 1f)]
    public void Guests_get_what_the_shop_has_for_them(SkillEffect effect, int first, int second, int coins, int medals, params float[] args)
    {
        Teach(CastType.Guest, effect, args);
        student.RoleInfo.WXSXList.Clear();
        foreach (var (talent, value) in ((int, int)[])[(4, 10), (6, 100)]) student.RoleInfo.AddTalent(talent, value);
        (User.GetMoneySpeed, User.GetMedalSpeed) = (600, BigInteger.Pow(10, 17) * 6);
        var before = (User.Coin, User.Medal);
        Dispatcher.Instance.Dispatch(BuildingNews.Used, (tea, student));
        Dispatcher.Instance.Dispatch(BuildingNews.Used, (tea, student));             // nobody is helped twice
        school.Pass(1);
        MoneyMgr.Instance.GetAllProfit();
        Assert.Equal([(4, first), (6, second)], Enumerable.Range(0, 2).Select(student.RoleInfo.GetTalent));
        Assert.Equal((coins, medals), ((int)(User.Coin - before.Coin), (int)(User.Medal - before.Medal)));
    }
}
