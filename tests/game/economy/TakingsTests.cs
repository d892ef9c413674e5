using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;
using Game.Traits;
using Game.World;
using Tests.Game.Characters;

namespace Tests.Game.Economy;

/// <summary>The figures by which a player sees whether something has paid, in a school that really runs.</summary>
public sealed class TakingsTests : IDisposable
{
    readonly Playthrough game = new(RoundNumbers.Set);

    public void Dispose() => game.Dispose();

    [Fact]
    public void What_came_in_is_what_was_thrown_to_the_ground()
    {
        var room = BuildingMgr.Instance.GetBuildingsByID(1001)[0];
        var (all, here) = (0, 0);
        MoneyMgr.Instance.Earned += (type, amount, where) =>
        {
            if (type != Currency.Coin) return;
            all += (int)amount;
            if (where == room) here += (int)amount;
        };
        game.Pass(100);
        Assert.Equal(0, (int)Takings.Instance.PerMinute(Currency.Coin));      // a lesson or two say nothing yet
        game.Pass(495);
        (all, here) = (0, 0);
        game.Pass(300);
        var takings = Takings.Instance;
        Assert.InRange((int)takings.PerMinute(Currency.Coin), all / 5 * 0.9, all / 5 * 1.1 + 1);
        Assert.InRange((int)takings.PerMinute(Currency.Coin, room), here / 5 * 0.8, here / 5 * 1.2 + 1);
        Assert.InRange(here, 1, all - 1);
    }

    [Fact]
    public void The_headmasters_page_says_what_shops_take_and_what_land_there_is()
    {
        Assert.True(LivingSchool.Put(DB.BuildingsInfoTable.FindByBuildingType(BuildingType.Market)!));
        int taken = 0;
        MoneyMgr.Instance.Earned += (type, amount, where) =>
        {
            if (type == Currency.Coin && where?.Record.TypeFlag == TypeFlag.Special) taken += (int)amount;
        };
        User.SceneData.UserAnnounceLv = 5;
        RoleManager.Instance.RefreshRoleBorn();
        game.Pass(300);
        taken = 0;
        game.Pass(300);
        UIMgr.Instance.OpenUIPage(UIDefined.UserInfoView);
        Assert.InRange(taken, 1, int.MaxValue);
        Assert.InRange(int.Parse(Seen.Words("shoppingMoney").Split('\u00a0')[^1]), taken / 5 * 0.8, taken / 5 * 1.2 + 1);
        Assert.Equal("1/4", Seen.Words("groundNumber"));
        (User.Coin, User.ShareData.TitleId) = (1_000_000_000, 9);
        while (MapMgr.Instance.NextPlot is { } plot) Assert.Null(MapMgr.Instance.Buy(plot));
        UIMgr.Instance.OpenUIPage(UIDefined.UserInfoView);
        Assert.Equal("4/4", Seen.Words("groundNumber"));
    }

    [Fact]
    public void Better_masters_need_fewer_lessons_and_teach_more_students()
    {
        var (call, income) = (Recruitment.Instance, Income.Instance);
        Teach(36);
        Assert.Equal((142, 7), ((int)call.StudentEfficiency, (int)income.HonourOfLessons));           // nine lessons a minute, three for each
        Teach(100);
        Assert.Equal((300, 3), ((int)call.StudentEfficiency, (int)income.HonourOfLessons));           // one is enough, and all who come are taught

        void Teach(int mastery)
        {
            foreach (var master in AbilityMasterMgr.Instance.AmList)
                for (int i = 0; i < master.RoleInfo.TalentCount(); i++) master.RoleInfo.SetTalent(i, mastery);
            income.SetUserInfoData();
        }
    }

    [Fact]
    public void The_bookkeeper_sees_where_students_wait()
    {
        var hall = BuildingMgr.Instance.GetBuildingsByFuncType(FunctionType.Graduation)[0];
        string before = Advice.Now;
        hall.Level!.Num = 0;
        Assert.Equal((true, Texts.Get("Advice_Farewells")), (before != Advice.Now, Advice.Now));
        (hall.Level!.Num, User.RoleNumber) = (10, BuildingMgr.Instance.StudentLimit);
        Assert.Equal(Texts.Get("Advice_Full"), Advice.Now);
    }

    [Fact]
    public void The_bookkeeper_sees_classes_without_a_master()
    {
        var masters = AbilityMasterMgr.Instance;
        foreach (var master in masters.AmList.ToArray()) masters.FireMaster(master);
        Assert.Equal(DB.LanguageTable.FindByID(GlobalSetting.Suggestion4)!.Value, Advice.Now);
    }
}
