using Game.Characters;
using Game.Data;
using Game.Economy;
using Tests.Game.World;

namespace Tests.Game.Economy;

public class MasterTests : IDisposable
{
    readonly FirstSchool school = new();

    public MasterTests()
    {
        Newcomers.Instance.Init();
        Masters.Init();
        User.Coin = 1_000_000;
        TestGame.Unlock(UnlockSystemEnum.MasterSys);
        Masters.LoadAbilityMasterData();
    }

    public void Dispose() => school.Dispose();

    static AbilityMasterMgr Masters => AbilityMasterMgr.Instance;
    static RoleLocalData AtTheGate => Masters.WaitAMList.Single(record => record.TchType == TeacherType.DefaultMaster);

    static void AddBeds()
    {
        foreach (var house in FirstSchool.Buildings.GetBuildingsByBuildingType(BuildingType.Lounge)) house.BuildingLv = 4;
    }

    [Fact]
    public void A_new_school_has_its_masters_and_others_look_for_work()
    {
        Assert.Equal([101u, 102u], Masters.AmList.Select(master => master.RoleInfo.TableId));
        Assert.Equal([TeacherType.DefaultMaster, TeacherType.NormalMaster, TeacherType.NormalMaster, TeacherType.NormalMaster],
            Masters.WaitAMList.Select(record => record.TchType));
        Assert.Equal(3, Masters.GetMaxCount());
    }

    [Fact]
    public void Nobody_is_in_two_places_as_long_as_there_is_anybody_else()
    {
        AddBeds();
        User.TitleId = 9;
        for (int i = 0; i < 30; i++)
        {
            User.Coin = 1_000_000_000_000;
            if (i % 5 == 0) Masters.HireMaster(Masters.WaitAMList[i % 4]);
            uint[] before = [.. Masters.WaitAMList.Select(record => record.TableId)];
            Assert.Null(Masters.RefreshMasters());
            var all = User.SceneData.RoleLocalList;
            Assert.Equal(all.Count, all.DistinctBy(record => record.TableId).Count());
            Assert.Equal(Masters.AmList.Count + Masters.WaitAMList.Count, all.Count);
            Assert.Empty(before.Intersect(Masters.WaitAMList.Select(record => record.TableId)));
        }
    }

    [Fact]
    public void Somebody_always_looks_for_work_but_nobody_is_paid_for_bringing_the_same_faces()
    {
        AddBeds();
        foreach (var house in FirstSchool.Buildings.GetBuildingsByBuildingType(BuildingType.Lounge)) house.Level!.Num = 14;
        while (!Masters.IsMasterMax())
        {
            User.Coin = 1_000_000_000;
            Assert.Equal(4, Masters.WaitAMList.Count);
            var (candidate, coins) = (Masters.WaitAMList.First(record => record.State == UnitState.Free), User.Coin);
            if (Masters.RefreshMasters() is { } refusal) Assert.Equal(("Master_NobodyElse", coins), (refusal.Key, User.Coin));
            else candidate = Masters.WaitAMList[^1];
            Assert.Null(Masters.HireMaster(candidate));
        }
        Assert.Equal("Master_NobodyElse", Masters.RefreshMasters()!.Key);
        Assert.Equal(Masters.AmList.Count, Masters.AmList.DistinctBy(master => master.RoleInfo.Name).Count());
    }

    [Fact]
    public void Who_is_let_go_on_the_same_day_may_be_asked_again_and_makes_no_room_for_new_faces()
    {
        var travellers = Masters.WaitAMList.Where(record => record.TchType == TeacherType.NormalMaster).ToArray();
        foreach (var one in travellers)
        {
            Assert.Null(Masters.HireMaster(one));
            Masters.FireMaster(Masters.Find(one)!);
        }
        Masters.LoadAbilityMasterData();
        Assert.Equal(travellers, Masters.WaitAMList.Where(record => record.TchType == TeacherType.NormalMaster));
        var coins = User.Coin;
        Assert.Null(Masters.HireMaster(travellers[0]));
        Assert.Equal((coins - Masters.GetPrice(travellers[0]), travellers[0]), (User.Coin, Masters.AmList[^1].RoleInfo));
    }

    [Fact]
    public void Midnight_sends_nobody_away_while_one_is_choosing()
    {
        AddBeds();
        TestGame.Unlock(UnlockSystemEnum.StudentToMasterSys);
        Assert.True(Masters.GetMaster(RoleManager.Instance.CreateRole(1)!));
        Masters.RefreshMasters();
        Masters.RefreshMasters();
        User.SceneData.RefreshMaster = true;          // a new day
        RoleLocalData[] others = [.. Masters.WaitAMList.Where(record => record.TchType != TeacherType.DefaultMaster)];
        Assert.Null(Masters.HireMaster(AtTheGate));
        Assert.Equal(others, Masters.WaitAMList.Where(record => record.TchType != TeacherType.DefaultMaster));

        var coins = User.Coin;
        Assert.Equal(0, Masters.RefreshPrice);
        Assert.Null(Masters.RefreshMasters());
        Assert.Equal(coins, User.Coin);
        Assert.Equal([TeacherType.StudentToMaster], others.Intersect(Masters.WaitAMList).Select(record => record.TchType));     // still in the yard
    }

    [Fact]
    public void Whoever_is_hired_from_the_gate_makes_the_next_one_dearer_and_is_replaced()
    {
        AddBeds();
        var prices = new List<int>();
        for (int i = 0; i < 3; i++)
        {
            var (candidate, coins) = (AtTheGate, User.Coin);
            Assert.Null(Masters.HireMaster(candidate));
            prices.Add((int)(coins - User.Coin));
            Assert.NotSame(candidate, AtTheGate);
        }
        Assert.Equal([250, 325, 425], prices);        // the third, fourth and fifth: 1, 1.3 and 1.7 times as dear
        Masters.FireMaster(Masters.AmList[0]);
        Assert.Equal(425, Masters.GetPrice(AtTheGate));
    }

    [Fact]
    public void Without_a_bed_or_the_coins_nobody_comes_and_nothing_is_paid()
    {
        var one = Masters.WaitAMList[1];
        User.Coin = 10;
        Assert.Equal("Popup_Warning_UnableRecruit", Masters.HireMaster(one)!.Key);
        User.Coin = 1_000_000;
        Assert.Null(Masters.HireMaster(one));
        Assert.Equal("Master_Btn_Hired", Masters.HireMaster(one)!.Key);
        var coins = User.Coin;
        Assert.Equal("Popup_Info_MasterLimitRequirement", Masters.HireMaster(Masters.WaitAMList[2])!.Key);
        Assert.Equal((coins, 3), (User.Coin, Masters.AmList.Count));
    }

    [Fact]
    public void Asking_around_costs_more_each_time_until_a_new_day_brings_new_faces_for_nothing()
    {
        var prices = DB.FlushedTable.All.Select(row => row.Price).ToArray();
        foreach (var price in prices[..3])
        {
            Assert.Equal(price, Masters.RefreshPrice);
            Assert.Null(Masters.RefreshMasters());
        }
        var (before, coins) = (AtTheGate, User.Coin);
        (User.SceneData.RefreshTime, User.SceneData.RefreshMaster) = (1, true);
        Masters.LoadAbilityMasterData();
        Assert.NotSame(before, AtTheGate);
        Assert.Equal((coins, prices[0], false), (User.Coin, Masters.RefreshPrice, User.SceneData.RefreshMaster));
    }

    [Fact]
    public void Special_masters_go_where_they_are_called()
    {
        AddBeds();
        Assert.Null(Masters.GiveMaster(301));
        var gift = AbilityMasterMgr.SpecialMasters.Single();
        Assert.Null(Masters.FireMaster(Masters.AmList.Single(master => master.RoleInfo == gift)));
        Assert.Equal((-1, 2), (gift.MasterScene, Masters.AmList.Count));
        Assert.Null(Masters.HireSpecialMaster(gift));
        Assert.Equal((1001, 3), (gift.MasterScene, Masters.AmList.Count));
        Assert.Single(AbilityMasterMgr.SpecialMasters);

        User.UserData.SceneMap[1002] = new() { RoleLocalList = { gift } };
        User.SceneData.RoleLocalList.Remove(gift);
        gift.MasterScene = 1002;
        Assert.Null(Masters.HireSpecialMaster(gift));
        Assert.Empty(User.UserData.SceneMap[1002].RoleLocalList);
    }

    [Fact]
    public void Who_is_called_back_on_the_way_to_the_gate_is_there_once_and_stays()
    {
        AddBeds();
        Masters.GiveMaster(301);
        var gift = AbilityMasterMgr.SpecialMasters.Single();
        Masters.Find(gift)!.HP = 1;
        Masters.FireMaster(Masters.Find(gift)!);
        Assert.Null(Masters.HireSpecialMaster(gift));
        var back = Masters.Find(gift)!;
        Assert.Same(back, RoleManager.Instance.Masters.Single(master => master.RoleInfo == gift));
        Assert.Equal((back, false, 1), (RoleManager.Instance.GetRole(gift.Id), gift.IsLevel, back.HP));
    }

    [Fact]
    public void A_graduate_who_stays_takes_a_bed_and_not_a_second_body()
    {
        TestGame.Unlock(UnlockSystemEnum.StudentToMasterSys);
        var (hired, refused) = (RoleManager.Instance.CreateRole(1)!, RoleManager.Instance.CreateRole(2)!);
        Assert.True(Masters.GetMaster(hired) && Masters.GetMaster(refused));
        var offers = Masters.WaitAMList.Where(record => record.IsStudentToTeacher).ToArray();
        Assert.Null(Masters.HireMaster(offers[0]));
        Masters.RemoveFormWaitList(offers[1]);
        Assert.Equal((false, true), (hired.Living, refused.Living));
        Assert.Equal((hired.RoleInfo.Name, hired.Info.MasterIcon), (Masters.AmList[^1].RoleInfo.Name, AbilityMaster.FaceOf(offers[0])));
        Assert.DoesNotContain(offers[1], User.SceneData.RoleLocalList);
    }

    [Fact]
    public void Wages_go_as_far_as_the_coins()
    {
        GameDataMgr.Instance.Init();
        ManagementDataMgr.Instance.Init();
        User.Coin = 30;
        school.Pass(125);
        Assert.Equal(30 - 24 - 6, User.Coin);
        Assert.Equal(24 + 6, ManagementDataMgr.Instance.GetManagement(User.SceneData.ManagedataID).MasterWages.ToBigInteger());
    }
}
