using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Framework;
using Game.Systems;
using Game.UI;
using Game.World;

namespace Tests.Game;

/// <summary>The building book of the real first school.</summary>
public sealed class BookTests : IDisposable
{
    readonly Playthrough game = new();

    public void Dispose() => game.Dispose();

    void Open(int tab)
    {
        UIMgr.Instance.OpenUIPage(UIDefined.BuildView, tab);
        game.Pass(1);
    }

    static Node[] Cards(string list) => [.. Seen.Node(list).Children[0].Children.Where(card => card.IsLive)];
    static string Name(Node card) => card.FindDeep<DText>("buildName").Words;

    [Theory]
    [InlineData(1001, "-")]
    [InlineData(1101, "+")]
    public void A_lesson_takes_stamina_and_a_bed_gives_it(int building, string sign)
    {
        UIMgr.Instance.OpenUIPage(UIDefined.BuildInfo, DB.BuildingsInfoTable.FindByID(building)!);
        var line = Seen.Node("BuildInfo").FindDeep("line")!.Parent!.Children
            .Single(line => line.IsLive && line.FindDeep<DText>("key").Words == "Stamina");
        var stamina = DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(building, 1)!.Gains[(int)AttributeEnum.MasterPhysical];
        Assert.Equal($"{sign}{stamina}", line.FindDeep<DText>("value").Words);
    }

    [Fact]
    public void What_can_be_built_comes_first_and_what_costs_too_much_stays_in_the_book()
    {
        var price = DB.BuildingsInfoTable.FindByID(1002)!.BuildCost().Coin;
        User.Coin = price - 1;
        Open(0);
        var cards = Cards("NormalBuildRoot");
        var rows = cards.Select(card => DB.BuildingsInfoTable.All.First(row => row.Name == Name(card))).ToArray();
        Assert.Equal(rows.Select(row => row.MayBuild() == null), rows.Select(row => row.MayBuild() == null).OrderDescending());
        var prices = rows.TakeWhile(row => row.MayBuild() == null).Select(row => row.BuildCost().Coin).ToArray();
        Assert.Equal(prices.Order(), prices);

        var dear = cards.First(card => Name(card) == "Bucket Yard").FindDeep("buildBtn")!;
        dear.Get<DBtn>()!.Invoke();
        Assert.Null(GameManager.Instance.BuildingSelected);
        Assert.True(UIMgr.Instance.IsOpen(UIDefined.BuildView));

        User.Coin = price;
        Assert.Equal("button-green", dear.Get<Image>()!.Sprite);
        dear.Get<DBtn>()!.Invoke();
        Assert.Equal("Bucket Yard", GameManager.Instance.BuildingSelected?.Record.Name);
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.BuildView));
        Assert.Equal(price, User.Coin);               // it is paid where it is put down
    }

    /// <summary>Whoever buys one of a kind and then taps the same place wants another.</summary>
    [Fact]
    public void Cards_keep_their_places_when_a_purchase_makes_the_next_one_dearer()
    {
        DB.BuildingsInfoTable.FindByID(1001)!.TitleUnlockNumber = new() { [1] = 9 };
        DB.PriceFixInfoTable.FindByID(2)!.Condition[1001] = 1000;
        User.Coin = 1_000_000;
        string[] before = Names();
        GameManager.Instance.Take(DB.BuildingsInfoTable.FindByID(1001)!);
        Assert.Null(GameManager.Instance.PutDown());
        Assert.Equal(before, Names());

        string[] Names()
        {
            Open(0);
            return [.. Cards("NormalBuildRoot").Select(Name)];
        }
    }

    [Fact]
    public void Traders_wait_for_a_second_school_and_what_is_shut_is_never_new()
    {
        User.TitleId = 9;
        User.SceneData.BuildUnlockId.Clear();
        User.SceneData.BuildUnlockId[2001] = true;
        MainUIController.instance!.RefreshView();
        Assert.Equal(0, Mark.Scale.X);
        Open(0);
        game.Tap("TagContainer/1_A");
        game.Pass(0.5);
        Assert.Equal((true, Texts.Get("Build_Special_Shut")), (Seen.Node("NormalBuildRoot").IsLive, Seen.Words("messageText")));

        User.UserData.SceneMap[1002] = new();
        MainUIController.instance.RefreshView();
        Assert.Equal(1, Mark.Scale.X);
        game.Tap("TagContainer/1_A");
        Assert.True(Seen.Node("SpecialBuildRoot").IsLive);
    }

    [Fact]
    public void A_famous_school_collects_treasures_for_medals()
    {
        Open(0);
        game.Tap("TagContainer/3_A");
        Assert.False(Seen.Node("CollectBuildRoot").IsLive);
        User.TitleId = 8;
        (User.Medal, User.Honor) = (DB.BuildingsInfoTable.FindByID(3101)!.BuildCost().Medal, User.Honor + 1);
        game.Pass(1);
        Open(0);
        game.Tap("TagContainer/3_A");
        var card = Cards("CollectBuildRoot")[0];
        Assert.Equal("Founder's Lantern", Name(card));
        card.FindDeep("buildBtn")!.Get<DBtn>()!.Invoke();
        Assert.Null(GameManager.Instance.PutDown());
        Assert.Equal((0, 1), (User.Medal, BuildingMgr.Instance.GetBuildingsByID(3101).Count));
    }

    [Fact]
    public void A_first_level_can_wait_for_a_task_or_for_honour()
    {
        User.Coin = 0;                                // whoever saves for it should know what else it takes
        var (yard, first) = (DB.BuildingsInfoTable.FindByID(1002)!, DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(1002, 1)!);
        first.UpgradeQuest = TaskMgr.Instance.MainTask.First().Id;
        Assert.Equal("Building_Need_Quest", GameManager.Instance.TakeNew(yard)!.Key);
        (first.UpgradeQuest, first.NeedHonorLevel) = (0, User.Honor + 1);
        Assert.Equal("Popup_Warning_UILock", GameManager.Instance.TakeNew(yard)!.Key);
        (User.Honor, User.Coin) = (User.Honor + 1, 10_000);
        Assert.Null(GameManager.Instance.TakeNew(yard));
    }

    [Fact]
    public void A_card_opens_with_the_honour_that_comes_while_one_reads()
    {
        User.Coin = 10_000;
        DB.BuildingsInfoTable.FindByID(1002)!.NeedMainLevel = 2;
        Open(0);
        var button = Cards("NormalBuildRoot").First(card => Name(card) == "Bucket Yard").FindDeep("buildBtn")!.Get<Image>()!;
        Assert.Equal("button-grey", button.Sprite);
        User.Honor += User.NextHonorLevel!.NeedHonor;
        Assert.Equal("button-green", button.Sprite);
        game.Until(() => UIMgr.Instance.IsOpen(UIDefined.CallLvUpView), "the new level is told");
        Assert.Equal("Bucket Yard", Seen.Node("uiItem").Parent!.Children.Last(thing => thing.IsLive).Children[0].Get<DText>()!.Words);
    }

    [Fact]
    public void A_card_that_was_out_of_sight_knows_what_was_spent_meanwhile()
    {
        User.Coin = 10_000;
        Open(0);
        var button = Cards("NormalBuildRoot").First(card => Name(card) == "Bucket Yard").FindDeep("buildBtn")!.Get<Image>()!;
        game.Tap("TagContainer/2_A");
        User.Coin = 0;
        game.Pass(0.3);
        game.Tap("TagContainer/0_A");
        Assert.Equal("button-grey", button.Sprite);
    }

    [Fact]
    public void A_task_leads_to_the_card_of_what_it_wants()
    {
        UIMgr.Instance.OpenUIPage(UIDefined.MainTaskView);
        game.Pass(1);
        var task = TaskMgr.Instance.MainTask.First(task => DB.MissionInfoTable.FindByID(task.Id)!.CounterType == TaskCounter.BuildingsOf &&
            DB.MissionInfoTable.FindByID(task.Id)!.RelatedID[0] == 3007);
        Seen.Node("taskItemInfo").Parent!.Children.First(row => row.IsLive && row.FindDeep<DText>("taskName").Words ==
            DB.MissionInfoTable.FindByID(task.Id)!.QuestName).FindDeep("cancelBtn")!.Get<DBtn>()!.Invoke();
        game.Pass(1);
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.MainTaskView));
        Assert.Contains(Cards("DecorateBuildRoot"), card => Name(card) == "Bench");
    }

    [Fact]
    public void A_bond_offers_the_hall_that_it_lacks()
    {
        User.Coin = 10_000;
        TestGame.Unlock(UnlockSystemEnum.FetterState);
        UIMgr.Instance.OpenUIPage(UIDefined.FetterView, DB.FettersInfoTable.FindByID(2)!);
        game.Pass(1);
        Assert.Equal("Bucket Yard", Seen.Words("buildNameText"));
        Seen.Node("hall").FindDeep("buildBtn")!.Get<DBtn>()!.Invoke();
        Assert.Equal("Bucket Yard", GameManager.Instance.BuildingSelected?.Record.Name);
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.FetterView));
    }

    [Fact]
    public void When_the_land_is_full_the_book_and_the_hand_ask_for_more()
    {
        var (first, next) = (DB.BuildingsInfoTable.FindByID(1001)!, DB.BuildingsInfoTable.FindByID(1002)!);
        User.Coin = 1_000_000_000;
        while (next.MayFit() == null)
        {
            GameManager.Instance.Take(first);
            Assert.Null(GameManager.Instance.PutDown());
            game.Pass(3);
        }
        Open(0);
        var card = Cards("NormalBuildRoot").First(card => Name(card) == next.Name);
        var button = card.FindDeep("buildBtn")!;
        Assert.Equal((Texts.Get("Build_RedSizes"), "button-grey"), (Seen.Words("full"), button.Get<Image>()!.Sprite));
        Assert.Equal($"[red]{next.GroundInWords()}[/]", card.FindDeep<Text>("ground").Words);

        button.Get<DBtn>()!.Invoke();
        game.Pass(10);
        Assert.Equal(Texts.Get("Build_NoRoom"), Seen.Words("warning/against"));
        Assert.Null(MapMgr.Instance.Buy(MapMgr.Instance.NextPlot!));
        game.Pass(10);
        GameManager.Instance.BuildingSelected!.InHand!.CheckLandable();
        Assert.Equal(Texts.Get("Build_Taken"), Seen.Words("warning/against"));
    }

    [Fact]
    public void A_card_tells_how_many_lanterns_another_one_takes_if_there_will_ever_be_one()
    {
        Assert.Equal("Another one at 2 lanterns", Why("Masters' House"));
        Assert.Equal("Opens at 3 lanterns", Why("Clay Pot Court"));
        DB.BuildingsInfoTable.FindByID(1101)!.TitleUnlockNumber = new() { [1] = 1 };
        var full = Card("Masters' House");
        Assert.Equal((true, false, false), (IsThere("enough"), IsThere("buildBtn"), IsThere("btnDes")));

        Node Card(string building)
        {
            Open(0);
            return Cards("NormalBuildRoot").First(card => Name(card) == building);
        }

        string Why(string building) => Card(building).FindDeep("btnDes")!.GetBelow<DText>()!.Words;
        bool IsThere(string part) => full.FindDeep(part)!.IsLive;
    }

    [Fact]
    public void A_new_kind_is_marked_until_somebody_has_looked()
    {
        var mark = Mark;
        Assert.Equal(0, mark.Scale.X);
        User.TitleId = 2;                             // brings a kicking hall, and a tea house
        User.Honor += 1;
        Assert.Equal(1, mark.Scale.X);

        Open(0);
        Assert.True(Cards("NormalBuildRoot").First(card => Name(card) == "Kicking Hall").FindDeep("NewIcon")!.IsLive);
        Assert.Equal(1, mark.Scale.X);                // the others are on other pages
        Seen.Node("1_A").Get<DBtn>()!.Invoke();
        Seen.Node("2_A").Get<DBtn>()!.Invoke();
        Assert.Equal(0, mark.Scale.X);
        game.Start();
        Open(0);
        Assert.False(Cards("NormalBuildRoot").First(card => Name(card) == "Kicking Hall").FindDeep("NewIcon")!.Active);
    }

    [Fact]
    public void What_was_learned_in_another_school_is_new_at_home()
    {
        game.GoTo(1002);
        User.TitleId = 2;
        Assert.Equal(1, Mark.Scale.X);
        game.GoTo(1001);
        Assert.Equal(1, Mark.Scale.X);
        game.GoTo(1003);
        Assert.Equal(0, Mark.Scale.X);                // nothing there is new to the player
    }

    [Fact]
    public void The_last_stars_of_a_special_building_want_scraps_and_the_shop_has_them()
    {
        const int teaHouse = 2001;
        User.Medal = 1_000_000;
        User.TitleId = 9;
        User.HonorLv = GlobalSetting.LevelLine;
        User.Honor = 1_000_000;
        User.UserData.SceneMap[1002] = new();                  // they come from there
        Assert.Null(BuildingMgr.Instance.UnlockSpecialBuild(teaHouse));
        Open(1);
        var card = Cards("SpecialBuildRoot").First(card => card.FindDeep<DText>("Name").Words == "Tea House");
        while (BuildingMgr.Instance.StarUpSpecialBuild(teaHouse) == null) { }
        var (scrap, number) = BuildingMgr.Instance.GetSpecialBuildCost(teaHouse)!.Value.Fragments;
        Assert.Equal("Building_Special_2", BuildingMgr.Instance.StarUpSpecialBuild(teaHouse)!.Key);
        Assert.Contains($"0/{number}", card.FindDeep<DText>("FragmentCost").Words);
        Assert.Equal(3, Stars());

        var pack = DB.ShopInfoTable.FindByType(ShopType.Goods).First(offer => offer.Items == scrap);
        User.ShareData.TimeShopProductState[pack.ID] = false;          // it is on offer today
        Assert.Null(ShopMgr.Instance.Shopping(ShoppingType.Resources, pack.ID));
        Assert.Null(BuildingMgr.Instance.StarUpSpecialBuild(teaHouse));
        Assert.Equal((4, 0), (Stars(), User.GetFragmentNumber(scrap)));

        // Others want the same scraps, and know at once that these are gone.
        var costs = Cards("SpecialBuildRoot").Select(other => other.FindDeep<DText>("FragmentCost").Words);
        Assert.All(costs, words => Assert.DoesNotContain($"{number}/{number}", words));

        int Stars() => card.FindDeep("StarRoot")!.Children.Count(star => star.IsLive && star.Get<Image>()!.Sprite == "star");
    }

    [Fact]
    public void Special_buildings_of_the_river_are_a_secret_until_one_has_been_there_or_found_scraps_for_them()
    {
        var market = DB.BuildingsInfoTable.FindByID(2008)!;
        Assert.DoesNotContain(market.Name, Names());
        User.SaveFragmentNumber(BuildingMgr.Instance.GetSpecialBuildCost(market.ID)!.Value.Fragments.Item, 1);
        Assert.Contains(market.Name, Names());

        string[] Names()
        {
            Open(1);
            return [.. Cards("SpecialBuildRoot").Select(card => card.FindDeep("Name")!.Get<DText>()!.Words)];
        }
    }

    [Fact]
    public void A_special_building_says_that_it_has_to_be_unlocked_before_one_builds_it()
    {
        User.UserData.SceneMap[1002] = new();                  // they come from there
        Open(1);
        Cards("SpecialBuildRoot")[0].FindDeep("buildBtn")!.Get<DBtn>()!.Invoke();
        game.Pass(0.5);
        Assert.Equal(Texts.Get("Building_Special_4"), Seen.Words("messageText"));
    }

    static Node Mark => Seen.Node("MainUI/safeRoot/bottomRect").FindDeep("new")!;
}
