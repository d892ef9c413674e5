using System.Numerics;
using Game.Data;
using Game.Economy;
using Game.Traits;
using Tests.Game.World;

namespace Tests.Game.Economy;

/// <summary>What is written down about the school: its reports, its worth at the yearly review, and who helps for how long.</summary>
public class BooksTests : IDisposable
{
    const int BroomBoy = 1, StreetCrier = 2;

    readonly FirstSchool school = new();

    public void Dispose() => school.Dispose();

    [Fact]
    public void The_judges_see_all_schools_together()
    {
        var league = DB.GradeLevelInfoTable.FindByID(1)!;
        league.SelectionFactor = [15_000, 1_000_000, 5_000];
        User.ShareData.GradleLevel = 0;               // as before the first review
        var (here, there) = (User.SceneData, new SceneData());
        here.BuildList.Clear();
        here.RoleLocalList.Clear();
        User.UserData.SceneMap[1002] = there;
        Has(here, BuildingType.PhysicalClassRoom, 1, 100);
        Has(there, BuildingType.PhysicalClassRoom, 2, 300);
        Has(there, BuildingType.Decorator_Couch, 1, 50);
        here.RoleLocalList.Add(new RoleLocalData { State = UnitState.Hire, Quality = 3 });
        there.RoleLocalList.Add(new RoleLocalData { State = UnitState.Wait, Quality = 2 });
        there.RoleLocalList.Add(new RoleLocalData { State = UnitState.Free, Quality = 5 });          // only looks for work

        Assert.Equal((600, 500, 25),
            ((int)GameDataMgr.GetBuildConstruction(), (int)GameDataMgr.GetTeachingPower(), (int)GameDataMgr.GetLifeConstruction()));
    }

    static void Has(SceneData school, BuildingType type, int level, int worth)
    {
        school.BuildList.Add(new BuildingData { BuildType = (int)type, Lv = level });
        int id = DB.BuildingsInfoTable.FindByBuildingType(type)!.ID;
        DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(id, level)!.Gains[99] = worth;
    }

    [Fact]
    public void A_report_tells_what_happened_since_the_last()
    {
        var books = ManagementDataMgr.Instance;
        books.Init();
        var ready = new List<int>();
        books.ReportIsReady += ready.Add;
        User.Coin += 70;
        User.Coin -= 20;
        User.Coin += BigInteger.Pow(10, 30);
        books.SetData(Figure.Entered, 3);
        school.Pass(GlobalSetting.ReportTime / 1000f + 1);

        var report = books.GetManagement(Assert.Single(ready));
        Assert.Equal((3, BigInteger.Pow(10, 30) + 70, 20),
            (report.EnterNumber, report.GetMoney.ToBigInteger(), (int)report.PayMoney.ToBigInteger()));
        school.Pass(6 * GlobalSetting.ReportTime / 1000f);
        Assert.Equal(0, books.GetManagement(ready[0]).EnterNumber);   // too old
        Assert.Equal(6, User.SceneData.ManagedataInfo.Count);
    }

    [Theory]
    [InlineData(20, 10, true)]
    [InlineData(20, 25, false)]                       // gone while the player was away
    [InlineData(0, -10, true)]                        // a clock that was set back
    public void A_helpers_time_goes_on_while_the_player_is_away(int left, int away, bool isHere)
    {
        User.TimeBuff_Attr = TimeSpan.FromMinutes(left).Ticks;
        User.ShareData.LastLoginOutTicks = Engine.App.Surroundings.UtcNow.AddMinutes(-away).Ticks;
        TimeBuffMgr.Instance.Init();
        Assert.Equal(Math.Max(0, left - away), TimeBuffMgr.Instance.GetTime(StreetCrier).TotalMinutes);
        Assert.Equal(isHere ? 10_000 : 0, DearerFees);
    }

    [Fact]
    public void Helpers_stay_longer_each_time_but_not_for_ever_and_take_their_help_with_them()
    {
        var helpers = TimeBuffMgr.Instance;
        helpers.Init();
        helpers.OnTimeBuffRefresh(BroomBoy);
        Assert.Equal((true, 30), (User.AutoState, (int)helpers.GetTime(BroomBoy).TotalMinutes));
        for (int i = 0; i < 10; i++) helpers.OnTimeBuffRefresh(StreetCrier);
        Assert.Equal((10_000, 240), (DearerFees, (int)helpers.GetTime(StreetCrier).TotalMinutes));

        school.PassHours(0.6);
        Assert.Equal((false, 10_000), (User.AutoState, DearerFees));
        school.PassHours(3.5);
        Assert.Equal(0, DearerFees);
    }

    /// <summary>Whoever owns the first pack of the shop has not hired the first helper by that.</summary>
    [Fact]
    public void The_broom_boy_leaves_all_schools_when_his_time_is_over_and_income_follows_the_crier()
    {
        Income.Instance.AfterLoading();
        User.ShareData.BuffFormShopMap.Add(BroomBoy);
        User.UserData.SceneMap[1002] = new() { AutoState = true };
        var (helpers, before) = (TimeBuffMgr.Instance, User.GetMoneySpeed);
        User.TimeBuff_Auto = User.TimeBuff_Attr = TimeSpan.FromMinutes(2).Ticks;
        User.ShareData.LastLoginOutTicks = Engine.App.Surroundings.UtcNow.Ticks;
        helpers.Init();
        Assert.Equal((true, 2 * before), (User.AutoState, User.GetMoneySpeed));
        school.Pass(125);
        Assert.Equal((false, false, before), (User.AutoState, User.UserData.SceneMap[1002].AutoState, User.GetMoneySpeed));

        (User.AutoState, User.TimeBuff_Auto) = (true, TimeSpan.FromMinutes(2).Ticks);
        User.ShareData.LastLoginOutTicks = Engine.App.Surroundings.UtcNow.AddHours(-1).Ticks;
        helpers.Init();                               // it ran out while nobody was there
        Assert.False(User.AutoState);
    }

    static int DearerFees => (int)GlobalAttriBute.Instance.GlobalData.GetAttriButeData(AttributeEnum.Coin, AttributeDataType.PercentValue);
}
