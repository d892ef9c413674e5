using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;
using Game.Systems;
using Game.Traits;
using Game.World;
using Tests.Game.Characters;

namespace Tests.Game;

public sealed class GrowthScreenTests : IDisposable
{
    readonly Playthrough game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(1001, "Coins a lesson")]              // numbers before and after
    [InlineData(1103, "Pass without any luck")]       // and a chance
    public void Four_investments_make_a_star_which_is_shown_before_anything_else_can_be_done(int id, string change)
    {
        (User.Coin, User.Medal) = (1_000_000, 1000);
        User.SceneData.CoinLv = 2;
        TestGame.Unlock(UnlockSystemEnum.BuildLvUpSys);
        var house = BuildingMgr.Instance.GetBuildingsByID(id)[0];
        CameraController.Instance.OpenBuildLvUpView(house);
        game.Pass(1);
        for (int i = 0; i < 5; i++)
        {
            User.Honor = i == 4 ? User.NextHonorLevel!.NeedHonor - 1 : 0;
            User.SceneData.UntoldCoins = i / 4;       // much comes with the star
            game.Tap("lvUpBtn");
            game.Pass(0.3);
        }
        Assert.Equal((6, 1), (house.BuildingLv, house.StarLv));
        game.Tap("closeBtn");
        App.Keys.Press(Key.Escape);
        game.Pass(0.1);
        Assert.True(UIMgr.Instance.IsOpen(UIDefined.BuildingLvUpView) && !UIMgr.Instance.IsOpen(UIDefined.SettingsView));
        game.Until(() => Seen.IsOpen("BuildingLvUpConfirmView"), "the star is told");
        Assert.Equal(change, Seen.Node("AttributeItem").Parent!.Children[1].Find<DText>("key").Words);
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.ShowMoneyTypeView));
        game.Tap("SureBtn");
        game.Until(() => Seen.IsOpen("ShowMoneyTypeView"), "the new coin is told");
        game.Pass(1);
        game.Tap("btn");
        game.Until(() => UIMgr.Instance.IsOpen(UIDefined.CallLvUpView), "the new level is told last");
        game.Pass(1);
        game.Tap("enterBtn");
        game.Pass(1);
        game.Tap("closeBtn");
        game.Pass(1);
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.BuildingLvUpView));
    }

    [Fact]
    public void A_special_house_shows_its_stars_one_by_one_and_then_lets_go()
    {
        const int teaHouse = 2001;
        User.Medal = 10_000;
        User.ShareData.TitleId = 9;
        User.HonorLv = GlobalSetting.LevelLine;
        User.Honor = 100_000;
        User.UserData.SceneMap[1002] = new();                  // they come from there
        Assert.Null(BuildingMgr.Instance.UnlockSpecialBuild(teaHouse));
        for (int i = 0; i < 3; i++) Assert.Null(BuildingMgr.Instance.StarUpSpecialBuild(teaHouse));
        var page = UIMgr.Instance.OpenUIPage(UIDefined.SpecialBuildEffect, teaHouse)!;
        Assert.False(page.Node.FindDeep("OkBtn")!.IsLive);
        game.Pass(2);
        Assert.Equal(3, page.Node.FindDeep("star")!.Parent!.Children.Count(star => star is { IsLive: true, Scale.X: > 0.9f }));
        string[] skills = DB.BuildingsInfoTable.FindByID(teaHouse)!.GetSkillDesc(4).Split('\n');
        Assert.True(skills.Length > 1);
        Assert.Equal(skills[0], Seen.Words("gift"));  // the others are as they were
        page.Node.FindDeep<DBtn>("OkBtn").Invoke();
        Assert.False(page.IsOpen);
    }

    [Fact]
    public void The_next_star_of_a_special_house_is_told_before_it_is_bought()
    {
        const int teaHouse = 2001;
        (User.Medal, User.ShareData.TitleId) = (1000, 9);
        User.SceneData.HonorLv = GlobalSetting.LevelLine;
        User.UserData.SceneMap[1002] = new();                  // they come from there
        Assert.Null(BuildingMgr.Instance.UnlockSpecialBuild(teaHouse));
        var star = BuildingMgr.Instance.GetSpecialBuildCost(teaHouse)!.Value;
        (User.Medal, User.Honor) = (star.Medal, star.Honor);
        var row = DB.BuildingsInfoTable.FindByID(teaHouse)!;
        UIMgr.Instance.OpenUIPage(UIDefined.BuildStarUpView, row);
        game.Pass(1);
        Assert.Equal(row.GetSkillDesc(2).Split('\n')[0], Seen.Node("SkillInfoItem").Parent!.Children[1].FindDeep<DText>("value").Words);
        Assert.Equal((0, 1), (Stars("OldStarRoot"), Stars("NewStarRoot")));
        game.Tap("StarUpBtn");
        Assert.Equal((2, 0), (BuildingMgr.Instance.GetSpecialBuildLevel(teaHouse), User.Medal));
        Assert.True(UIMgr.Instance.IsOpen(UIDefined.SpecialBuildEffect));
        Assert.Equal((1, 2), (Stars("OldStarRoot"), Stars("NewStarRoot")));

        static int Stars(string row) => Seen.Node(row).Children.Count(star => star.IsLive && star.Get<Image>()!.Sprite == "star");
    }

    [Fact]
    public void A_special_house_that_is_taken_down_comes_back_with_its_stars_for_nothing_as_the_dialog_says()
    {
        const int bookshop = 2004;
        User.Medal = 1000;
        User.HonorLv = GlobalSetting.LevelLine;
        User.Honor = 10_000;
        User.UserData.SceneMap[1002] = new();
        var row = DB.BuildingsInfoTable.FindByID(bookshop)!;
        Assert.Null(BuildingMgr.Instance.UnlockSpecialBuild(bookshop));
        Assert.Null(BuildingMgr.Instance.StarUpSpecialBuild(bookshop));
        Assert.True(LivingSchool.Put(row));
        var dialog = UIMgr.Instance.OpenUIPage(UIDefined.SaleView, BuildingMgr.Instance.GetBuildingsByID(bookshop)[0].Data)!.Node;
        Assert.Equal((true, false), (dialog.FindDeep("keeps")!.IsLive, dialog.FindDeep("price")!.IsLive));
        dialog.FindDeep("Ok_Btn")!.Get<DBtn>()!.Invoke();
        Assert.Empty(BuildingMgr.Instance.GetBuildingsByID(bookshop));

        var purse = (User.Coin, User.Medal);
        Assert.Null(GameManager.Instance.TakeNew(row));
        Assert.Null(GameManager.Instance.PutDown());
        Assert.Equal((purse, 1), ((User.Coin, User.Medal), BuildingMgr.Instance.GetBuildingsByID(bookshop)[0].StarLv));
    }

    [Fact]
    public void Whoever_does_not_sell_is_back_at_the_house_and_whoever_does_in_the_yard()
    {
        Assert.True(LivingSchool.Put(DB.BuildingsInfoTable.FindByID(1001)!));
        CameraController.Instance.OpenBuildLvUpView(BuildingMgr.Instance.GetBuildingsByID(1001)[1]);
        foreach (string answer in (string[])["closeBtn", "Ok_Btn"])
        {
            game.Pass(1);
            game.Tap("saleBtn");
            game.Until(() => Seen.IsOpen("SaleView"), "the price is named");
            Seen.Node("SaleView").FindDeep(answer)!.Get<DBtn>()!.Invoke();
            game.Pass(1);
            Assert.Equal(answer == "closeBtn", UIMgr.Instance.IsOpen(UIDefined.BuildingLvUpView));
        }
        Assert.Single(BuildingMgr.Instance.GetBuildingsByID(1001));
        Assert.Null(UIMgr.Topmost());
    }

    [Fact]
    public void Whoever_sells_a_hall_hears_that_it_shuts_the_way_to_the_next_school_and_what_honour_really_goes()
    {
        Assert.True(LivingSchool.Put(DB.BuildingsInfoTable.FindByID(1002)!));
        var hall = BuildingMgr.Instance.GetBuildingsByID(1002)[0];
        int wanted = (int)DB.MissionInfoTable.FindByID(DB.SceneInfoTable.FindByID(1002)!.LevelUnlock)!.Params;
        hall.StarLv = 1;
        BuildingMgr.Instance.GetBuildingsByID(1001)[0].StarLv = wanted - 1;
        Assert.Equal("Shuts the way to Heron Landing", Question("way"));
        BuildingMgr.Instance.GetBuildingsByID(1001)[0].StarLv = wanted;
        Assert.Equal("", Question("way"));

        User.Honor = 2;                               // the rest was spent on a level
        Assert.Equal("[red]-2[/]", Question("honor/amount"));
        Assert.Null(GameManager.Instance.Sell(hall));
        Assert.Equal(0, User.Honor);

        string Question(string line)
        {
            var text = UIMgr.Instance.OpenUIPage(UIDefined.SaleView, hall.Data)!.Node.FindDeep(line.Split('/')[0])!;
            return (text.Get<Text>() ?? text.Find<Text>("amount")).Words;
        }
    }

    [Fact]
    public void Whoever_sells_a_hall_hears_of_its_stars_and_of_the_bond_that_ends()
    {
        const int strict = 411, softHearted = 412;
        TestGame.Unlock(UnlockSystemEnum.FetterState);
        User.Coin = 1_000_000_000;
        User.Medal = 1_000_000;
        User.ShareData.TitleId = 9;
        User.Honor = 10_000;
        var hall = BuildingMgr.Instance.GetBuildingsByID(1001)[0];
        while (hall.StarLv < 2) Assert.Null(hall.LvUp());
        foreach (int habit in (int[])[strict, softHearted]) SkillMgr.Instance.CreateSkill(AbilityMasterMgr.Instance.AmList[0], habit);
        var dialog = UIMgr.Instance.OpenUIPage(UIDefined.SaleView, hall.Data)!.Node;
        Assert.Equal("[red]-2[/]", dialog.FindDeep("stars")!.Find<Text>("amount").Words);
        Assert.Equal("Ends \"Good Master, Bad Master\"", dialog.FindDeep<DText>("loss").Words);
        Assert.False(dialog.FindDeep("way")!.IsLive);
    }

    /// <summary>Most of what a decoration is good for stands in its skill and in no figure.</summary>
    [Fact]
    public void A_decoration_tells_what_it_does_and_what_it_would_do_better()
    {
        var pond = DB.BuildingsInfoTable.FindByID(3003)!;
        Assert.True(LivingSchool.Put(pond));
        CameraController.Instance.OpenBuildLvUpView(BuildingMgr.Instance.GetBuildingsByID(pond.ID)[0]);
        string[] skills = [.. Enumerable.Range(1, 2).Select(level => DB.BaseSkillInfoTable.FindByID(100 * pond.ID + level)!.Desc)];
        Assert.Equal($"{skills[0]}\n[green]› {skills[1]}[/]", Seen.Words("skillInfoDes"));
    }

    /// <summary>What the players add is a gift: the medals of a star belong to it.</summary>
    [Fact]
    public void A_level_for_which_one_has_watched_takes_no_medals()
    {
        var house = BuildingMgr.Instance.GetBuildingsByID(1001)[0];
        TestGame.Unlock(UnlockSystemEnum.BuildLvUpSys);
        User.Coin = 1_000_000;
        while (!house.IsStarNext()) Assert.Null(house.LvUp());
        User.Medal = 0;
        Assert.NotNull(house.LvUp());
        Assert.Null(house.LvUp(isWatched: true));
        Assert.Equal(1, house.StarLv);
    }

    [Fact]
    public void The_players_offer_their_help_only_where_there_is_a_level_to_pay()
    {
        var house = BuildingMgr.Instance.GetBuildingsByID(1001)[0];
        User.Coin = 0;
        TestGame.Unlock(UnlockSystemEnum.BuildLvUpSys);
        User.Coin = house.LvUpCost()!.Value.Coin - 1;
        CameraController.Instance.OpenBuildLvUpView(house);
        Assert.True(Seen.Node("adBtn").IsLive);

        house.BuildingLv = DB.BuildUpgradeInfoTable.All.Where(row => row.BuildID == 1001).Max(row => row.Level);
        CameraController.Instance.OpenBuildLvUpView(house);
        Assert.False(Seen.Node("adBtn").IsLive);
    }

    /// <summary>Whatever comes in while the player watches stays theirs.</summary>
    [Fact]
    public void The_players_add_what_they_have_promised()
    {
        var house = BuildingMgr.Instance.GetBuildingsByID(1001)[0];
        TestGame.Unlock(UnlockSystemEnum.BuildLvUpSys);
        var price = house.LvUpCost()!.Value.Coin;
        User.Coin = price - 3;
        int level = house.BuildingLv;
        CameraController.Instance.OpenBuildLvUpView(house);
        game.Pass(1);
        game.Tap("adBtn");
        game.Pass(1);
        Assert.EndsWith($"they add {Currency.Coin.InWords(3)}.", Seen.Words("offer"));
        Seen.Node("AdConfirmView").FindDeep("okBtn")!.Get<DBtn>()!.Invoke();
        game.Pass(2);
        User.Coin += 50;
        game.Until(() => house.BuildingLv > level, "the level");
        Assert.True(User.Coin >= 50);
    }

    [Fact]
    public void A_level_can_wait_for_a_task()
    {
        var house = BuildingMgr.Instance.GetBuildingsByID(1001)[0];
        User.Coin = 1_000_000;
        TestGame.Unlock(UnlockSystemEnum.BuildLvUpSys);
        var task = TaskMgr.Instance.MainTask.First();
        house.NextLevel()!.UpgradeQuest = task.Id;
        Assert.Equal("Building_Need_Quest", house.LvUp()!.Key);
        task.NowCount = task.MaxCount;
        Assert.Null(house.LvUp());
    }

    /// <summary>A special house is as good in a new school, where everything else is still counted in copper.</summary>
    [Fact]
    public void Large_numbers_leave_room_for_what_they_mean()
    {
        const int market = 2008;
        Assert.True(LivingSchool.Put(DB.BuildingsInfoTable.FindByID(market)!));
        var house = BuildingMgr.Instance.GetBuildingsByID(market)[0];
        house.BuildingLv = 5;
        house.AttributeInit();
        CameraController.Instance.OpenBuildLvUpView(house);
        game.Pass(1);
        var name = Seen.Node("infoGrid").Children.Select(line => line.Find<Text>("attrNameType2")).Single(key => key.Words == "Takings");
        Assert.InRange(App.Interface.Writer.Layout(name.Words, name.Style ?? App.Interface.Theme.Body!).Size.X, 1, name.Box.Size.X + 1);
    }

    [Fact]
    public void The_market_says_what_a_guest_leaves_there_as_its_card_has_promised()
    {
        var row = DB.BuildingsInfoTable.FindByBuildingType(BuildingType.Market)!;
        Assert.True(LivingSchool.Put(row));
        var house = BuildingMgr.Instance.GetBuildingsByID(row.ID)[0];
        User.GetMoneySpeed = 60_000_000;              // a million in each second
        CameraController.Instance.OpenBuildLvUpView(house);
        game.Pass(1);
        Assert.Contains("as much as the school earns meanwhile", row.GetSkillDesc(1));
        var seconds = house.Base(AttributeEnum.ShoppingTime);
        var takings = Seen.Node("infoGrid").Children.Single(line => line.Find<Text>("attrNameType2").Words == "Takings");
        Assert.Equal(Currency.Coin.InWords(house.Base(AttributeEnum.ShoppingMoney) + 1_000_000 * seconds),
            takings.Find<Text>("attrValueType2").Words);
    }

    [Fact]
    public void A_guest_leaves_in_one_shop_after_the_other_what_their_sheets_say()
    {
        SceneMgr.Instance.Row.GlobalData[(int)AttributeEnum.ShoppingPercent] = 0;              // nobody else comes
        var guest = RoleManager.Instance.AllRole.Values.OfType<StudentRole>().First(student => student.RoleInfo.InSchool);
        foreach (int id in (int[])[2004, 2005])       // books and swords
        {
            Assert.True(LivingSchool.Put(DB.BuildingsInfoTable.FindByID(id)!));
            var shop = BuildingMgr.Instance.GetBuildingsByID(id)[0];
            BigInteger left = 0;
            MoneyMgr.Instance.Earned += (currency, amount, where) => left += currency == Currency.Coin && where == shop ? amount : 0;
            shop.SetAttriButeData(AttributeEnum.BuildPullPercent, default, default, -10_000);
            guest.PullTarget = shop;
            guest.ChangeAI(GlobalSetting.StudentPulledByBuildAIState);
            for (int second = 0; second < 60; second++)
            {
                User.GetMoneySpeed = 60_000_000;      // a million in each second
                game.Pass(1);
            }
            CameraController.Instance.OpenBuildLvUpView(shop);
            game.Pass(1);
            var takings = Seen.Node("infoGrid").Children.Single(line => line.Find<Text>("attrNameType2").Words == "Takings");
            Assert.Equal(Currency.Coin.InWords(left / 1_000_000 * 1_000_000 + shop.Base(AttributeEnum.ShoppingMoney)),
                takings.Find<Text>("attrValueType2").Words);
            UIMgr.Instance.CloseUIPage(UIDefined.BuildingLvUpView);
        }
    }
}
