using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Framework;
using Game.Traits;
using Game.World;

namespace Tests.Game.World;

/// <summary>The player's hands on the school.</summary>
public sealed class HandTests : IDisposable
{
    readonly Playthrough game = new(RoundNumbers.Set);

    static GameManager Hand => GameManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void One_hand_builds_turns_moves_undoes_sells_and_buys_land()
    {
        var row = DB.BuildingsInfoTable.FindByBuildingType(BuildingType.ClassRoom_Quan)!;
        var price = row.BuildCost().Coin;
        var land = MapMgr.Instance.NextPlot!;
        User.Coin = price + land.UnlockPrice;

        Hand.TakeNew(row);
        var building = Hand.BuildingSelected!;
        var place = building.BuildingPos;
        for (int turn = 0; turn < 4; turn++)
        {
            int next = building.BuildingRotate % 4 + 1;
            game.Pass(0.5);
            game.Tap("BtnRotate");
            game.Until(() => building.BuildingRotate == next && building.GoCenter.Yaw == 90 * (next - 1), "it has turned");
        }
        Drag(building, new(2, 0, 6));
        Assert.Equal(place + new Vector2(4, 8), building.BuildingPos);
        Drag(building, new(-4.5f, 0, -8.5f));
        Assert.Equal(place, building.BuildingPos);
        game.Pass(0.5);
        game.Tap("BtnOK");
        Assert.Equal(land.UnlockPrice, User.Coin);
        game.Until(() => building.State == BuildingState.built && building.Node.IsLive, "it stands");

        Hand.IsLayoutEditor = true;
        var home = building.BuildingPos;
        game.Tap(row.BuildingType.ToString());
        Assert.Same(building, Hand.BuildingSelected);
        Drag(building, new(6, 0, 0));
        Assert.NotEqual(home, building.BuildingPos);
        game.Tap("BtnCancel");
        Assert.Equal((home, BuildingState.built), (building.BuildingPos, building.State));

        game.Pass(0.5);
        game.Tap(row.BuildingType.ToString());
        game.Pass(0.5);
        game.Tap("BtnDelet");
        game.Until(() => Seen.IsOpen("SaleView"), "the price is named");
        game.Tap("Ok_Btn");
        game.Until(() => !building.Node.Exists, "it is gone");
        Assert.Equal(price / 2 + land.UnlockPrice, User.Coin);
        Assert.DoesNotContain(User.SceneData.BuildList, data => data.BuildType == (int)row.BuildingType);
        Hand.IsLayoutEditor = false;

        CameraController.Instance.MoveTo(new(land.BlockUnlock[0], 0, land.BlockUnlock[1]));
        game.Pass(1);
        game.Tap("MapUI/click");
        game.Until(() => Seen.IsOpen("GroundTipsView"), "the price is named");
        game.Tap("okBtn");
        game.Until(() => User.GroundLv == land.LevelRequire, "the land is the school's");
        Assert.Equal(price / 2, User.Coin);
        Assert.Equal(land.BuildByUnlock.Split(';').Length + 5, BuildingMgr.Instance.All.Count);
    }

    [Fact]
    public void Closing_the_game_loses_neither_what_is_being_built_nor_what_is_in_the_hand()
    {
        User.Coin = 1_000_000;
        Hand.TakeNew(DB.BuildingsInfoTable.FindByBuildingType(BuildingType.ClassRoom_Quan)!);
        var (id, place) = (Hand.BuildingSelected!.Uid, Hand.BuildingSelected.BuildingPos);
        Assert.Null(Hand.PutDown());
        var other = BuildingMgr.Instance.GetBuildingsByID(1001)[0];
        var home = other.BuildingPos;
        Hand.Move(other);
        other.InHand!.SetCell(default);
        game.Pass(0.1);
        game.Start();
        var stands = BuildingMgr.Instance.FindBuildByUid(id)!;
        Assert.Equal((BuildingState.built, place), (stands.State, stands.BuildingPos));
        Assert.Equal(home, BuildingMgr.Instance.GetBuildingsByID(1001)[0].BuildingPos);
    }

    [Fact]
    public void A_tapped_house_shows_its_sheet_and_a_drag_moves_the_view()
    {
        var rig = App.Scenes.FindNode("Camera Rig")!;

        game.Tap("base-classroom");
        var house = App.Scenes.FindNode("CanvasDynamic/BuildingLvUpView")!;
        game.Until(() => house.Find("panel")!.Position.Y > -1, "the sheet is up");
        game.Tap("CanvasDynamic/BuildingLvUpView/panel");                      // on paper: nothing behind it hears of it
        Assert.True(house.IsLive);
        game.Tap("closeBtn");
        game.Until(() => !house.IsLive, "the sheet is gone");

        var before = rig.Position;
        game.Drag(new(200, 500), new(300, 600));
        Assert.NotEqual(before, rig.Position);
    }

    /// <summary>The story asks for nearly all of it long before there is money for more land, and decorations can never be moved.</summary>
    [Fact]
    public void All_that_three_lanterns_allow_finds_room_by_itself_and_looks_at_the_player()
    {
        (User.Coin, User.Medal) = (BigInteger.Pow(10, 12), 1000);
        BuildAll(BuildingType.BaseClassRoom, BuildingType.Decorator_Couch, BuildingType.Decorator_MookJong, BuildingType.InsideObject_1,
            BuildingType.InsideObject_2, BuildingType.Decorator_Billboard, BuildingType.PhysicalClassRoom, BuildingType.Decorator_Couch,
            BuildingType.Decorator_MookJong, BuildingType.InsideObject_3, BuildingType.InsideObject_4, BuildingType.ClassRoom_Quan);
        User.TitleId = 3;
        Assert.Null(MapMgr.Instance.Buy(MapMgr.Instance.NextPlot!));
        game.Pass(5);
        BuildAll(BuildingType.Lounge, BuildingType.ClassRoom_Ti, BuildingType.WeaponClassRoom, BuildingType.BaseClassRoom, BuildingType.Arena,
            BuildingType.ClassRoom_Tu);

        void BuildAll(params BuildingType[] wanted)
        {
            foreach (var kind in wanted)
            {
                Assert.Null(Hand.TakeNew(DB.BuildingsInfoTable.FindByBuildingType(kind)!));
                game.Pass(1);
                var building = Hand.BuildingSelected!;
                float shown = building.GoCenter.Yaw;
                Assert.Equal((kind, null), (kind, Hand.PutDown()?.Key));
                game.Pass(3);
                Assert.Equal((kind, building.GoCenter.Yaw), (kind, shown));
                Assert.True(shown >= 180, $"{kind} shows its back.");
            }
        }
    }

    /// <summary>It stays where it is planted, and wants to be shaken.</summary>
    [Fact]
    public void No_wishing_tree_is_offered_behind_the_gate_of_the_river()
    {
        game.GoTo(1002);
        User.Coin = 1_000_000;
        Assert.Null(Hand.TakeNew(DB.BuildingsInfoTable.FindByBuildingType(BuildingType.InsideObject_1)!));
        var gate = App.Scenes.Roots.Select(root => root.FindDeep("water-gate")).First(node => node != null)!;
        const float wide = 7;
        Assert.True(Vector3.Distance(gate.WorldPosition, Hand.BuildingSelected!.Node.WorldPosition) > wide);
    }

    [Fact]
    public void What_is_dragged_stays_under_the_finger_even_where_the_view_goes_along()
    {
        User.Coin = 1_000_000;
        Hand.TakeNew(DB.BuildingsInfoTable.FindByBuildingType(BuildingType.ClassRoom_Quan)!);
        game.Pass(1);
        var (building, eye, rig) = (Hand.BuildingSelected!, App.World.Camera!, CameraController.Instance);
        var (start, view) = (eye.ToScreen(building.GoMesh.WorldPosition)!.Value, rig.GetPos());
        for (int i = 0; i <= 20; i++) Hold(Vector2.Lerp(start, new(App.Screen.Size.X / 2, App.Screen.Size.Y / 3), i / 20f));
        Assert.Equal(view, rig.GetPos());
        for (int i = 0; i < 30; i++) Hold(new(2, App.Screen.Size.Y / 3));
        Assert.NotEqual(view, rig.GetPos());
        view = rig.GetPos();
        rig.MoveTo(view);
        Assert.Equal(view, rig.GetPos());             // as far as any drag gets, so the next one does not make it leap
        App.Pointer.Report(App.Pointer.Position, false);
        game.Pass(1);
        Assert.Equal((0, 0), (building.GoMesh.Position.X, building.GoMesh.Position.Z));

        void Hold(Vector2 at)
        {
            App.Pointer.Report(at, true);
            game.Pass(1 / 32f);
            var seen = eye.ToScreen(building.GoMesh.WorldPosition with { Y = 0 })!.Value;
            Assert.True(Vector2.Distance(seen, at) < App.Screen.Size.Y / 30, $"The finger is at {at}, the house at {seen}.");
        }
    }

    /// <summary>Or two houses would stand in one place, and be saved there.</summary>
    [Fact]
    public void A_house_that_Escape_puts_down_is_not_dragged_on()
    {
        var house = BuildingMgr.Instance.GetBuildingsByID(1001)[0];
        var home = house.BuildingPos;
        Assert.Null(Hand.Move(house));
        var grip = house.InHand!;
        grip.StartDrag();
        grip.GetDragOrder(new(8, 0, 0), default);
        Assert.NotEqual(home, house.BuildingPos);
        App.Keys.Press(Key.Escape);
        game.Pass(0.1);
        Assert.Null(Hand.BuildingSelected);
        grip.GetDragOrder(new(16, 0, 0), default);
        grip.EndDrag();
        game.Pass(1);
        Assert.Equal((home, BuildingState.built), (house.BuildingPos, house.State));
        Assert.False(new Footing(house.Record).IsFreeAt(home, house.BuildingRotate));
    }

    /// <summary>Nor is anything lost with a house that is not finished.</summary>
    [Fact]
    public void Whatever_blocks_the_yard_can_be_sold_but_not_before_it_stands()
    {
        User.Coin = 1_000_000;
        Hand.TakeNew(DB.BuildingsInfoTable.FindByBuildingType(BuildingType.Decorator_Couch)!);
        var bench = Hand.BuildingSelected!;
        Assert.Null(Hand.PutDown());
        Assert.Equal("Build_NotYet", Hand.Move(bench)?.Key);
        Assert.Equal("Build_NotYet", Hand.Sell(bench)?.Key);
        game.Pass(3);
        Assert.Equal("Upgrade_Rooted", Hand.Move(bench)?.Key);
        Assert.Null(Hand.Sell(bench));
        Assert.DoesNotContain(bench, BuildingMgr.Instance.All);
        Assert.True(new Footing(bench.Record).IsFreeAt(bench.BuildingPos, 1));
    }

    [Fact]
    public void The_first_house_has_a_place_of_its_own_and_a_bench_does_not_take_it()
    {
        const int bench = 3007, hall = 1001;
        int[] home = GlobalSetting.FirstBuildPos;
        User.Coin = 1_000_000;
        Take(bench);
        Assert.Null(Hand.PutDown());
        Take(hall);
        Hand.PutBack();                               // on second thoughts
        Take(hall);
        Assert.Equal((new Vector2(home[0], home[1]), home[2]), (Hand.BuildingSelected!.BuildingPos, Hand.BuildingSelected.BuildingRotate));
        Assert.Null(Hand.PutDown());
        Take(hall);
        Assert.True(Hand.BuildingSelected!.Footing.IsFree);

        static void Take(int id) => Hand.Take(DB.BuildingsInfoTable.FindByID(id)!);
    }

    [Fact]
    public void A_place_that_is_offered_walls_nobody_in_as_long_as_there_is_a_better_one()
    {
        User.Coin = 1_000_000_000;
        while (MapMgr.Instance.NextPlot is { } plot && MapMgr.Instance.Buy(plot) == null) game.Pass(5);
        var desk = Door(BuildingMgr.Instance.GetBuildingsByID(1102)[0])!.Value;
        for (int i = 0; i < 100; i++)
        {
            Hand.Take(DB.BuildingsInfoTable.FindByID(i % 3 == 2 ? 1101 : 1002 - i % 3)!);
            var footing = Hand.BuildingSelected!.Footing;
            Assert.Equal(footing.Yaw, Hand.BuildingSelected.GoCenter.Yaw);            // it looks as it will stand
            if (!footing.IsFree || !Ways.StayOpen(footing))
            {
                Assert.False(HasGoodPlace(footing));
                return;
            }
            Assert.Null(Hand.PutDown());
            game.Pass(2);
            Assert.All(BuildingMgr.Instance.All, building => Assert.True(
                Door(building) is not { } door || App.Space.Paths!.CanReach(desk, door), $"{building.BuildingName} after {i + 1}"));
        }
        Assert.Fail("The land has no end.");

        static Vector3? Door(BuildingItem building) => building.PointHandler.GetPosByIndex(BuildingPointType.lineUp, 0)?.WorldPosition;

        static bool HasGoodPlace(Footing footing)
        {
            for (int x = 0; x < MapMgr.Instance.GetMapSize().X; x += Footing.Step)
                for (int y = 0; y < MapMgr.Instance.GetMapSize().Y; y += Footing.Step)
                    for (int rotate = 1; rotate <= 4; rotate++)
                    {
                        (footing.Cell, footing.Rotate) = (new(x, y), rotate);
                        if (footing.IsFree && Ways.StayOpen(footing)) return true;
                    }
            return false;
        }
    }

    [Fact]
    public void Free_ground_to_which_nobody_finds_a_way_counts_as_no_room()
    {
        (User.Coin, User.TitleId, User.ShareData.FirstBuilding) = (BigInteger.Pow(10, 12), 3, true);
        for (int plots = 0; plots < 2; plots++)
        {
            Assert.Null(MapMgr.Instance.Buy(MapMgr.Instance.NextPlot!));
            game.Pass(5);
        }
        var row = DB.BuildingsInfoTable.FindByID(1001)!;
        while (row.MayFit() == null)
        {
            Hand.Take(row);
            Assert.True(Ways.LeadTo(Hand.BuildingSelected!.Footing));
            Assert.Null(Hand.PutDown());
            game.Pass(3);
        }
        Hand.Take(row);
        Assert.Contains(Footing.Everywhere, at => Hand.BuildingSelected!.Footing.IsFreeAt(at.Cell, at.Rotate));
        Assert.Equal((false, Texts.Get("Build_NoRoom")), (Hand.BuildingSelected!.InHand!.Landable, Seen.Words("warning/against")));
    }

    [Theory]
    [InlineData(true, "Build_NoWay")]                 // somebody else's door, or its own
    [InlineData(false, "Build_WalledIn")]
    public void Over_a_place_that_shuts_a_door_the_hand_warns_and_still_lets_go(bool isReached, string warning)
    {
        (User.Coin, User.ShareData.FirstBuilding) = (1_000_000_000, true);
        while (MapMgr.Instance.NextPlot is { } plot && MapMgr.Instance.Buy(plot) == null) game.Pass(5);
        var size = MapMgr.Instance.GetMapSize() / Footing.Step;
        var places = Enumerable.Range(0, 4 * (int)(size.X * size.Y))
            .Select(i => (Footing.Step * new Vector2(i / 4 % (int)size.X, i / 4 / (int)size.X), i % 4 + 1)).ToArray();
        while (Take() is var held && !places.Any(place =>
        {
            (held.Footing.Cell, held.Footing.Rotate) = place;
            return held.Footing.IsFree && !Ways.StayOpen(held.Footing) && Ways.LeadTo(held.Footing) == isReached;
        })) Build(Take());
        Hand.BuildingSelected!.InHand!.CheckLandable();
        Assert.Equal((1, Texts.Get(warning)), (Seen.Node("warning").Scale.X, Seen.Words("warning/against")));
        var shut = Hand.BuildingSelected!;
        Build(shut);
        UIMgr.Instance.OpenUIPage(UIDefined.BuildingLvUpView, shut.Data);
        Assert.Equal(isReached, Seen.Words("BuildDes") == shut.Record.GetDescription());

        BuildingItem Take()
        {
            Hand.Take(DB.BuildingsInfoTable.FindByID(1001)!);
            return Hand.BuildingSelected!;
        }

        void Build(BuildingItem building)
        {
            Assert.Null(Hand.PutDown());
            game.Until(() => building.State == BuildingState.built, "it stands");
        }
    }

    [Fact]
    public void A_hall_keeps_its_number_when_one_before_it_is_sold_and_the_game_starts_again()
    {
        User.Coin = 1_000_000_000;
        int[] bench = [.. Enumerable.Range(0, 2).Select(_ => Build(3007))], hall = [Build(1001)];
        Assert.Null(Hand.Sell(BuildingMgr.Instance.FindBuildByUid(bench[0])!));
        game.Pass(1);
        game.Start();
        Assert.Equal((2, 2), (Number(bench[1]), Number(hall[0])));

        int Build(int id)
        {
            Hand.Take(DB.BuildingsInfoTable.FindByID(id)!);
            int uid = Hand.BuildingSelected!.Uid;
            Assert.Null(Hand.PutDown());
            game.Pass(3);
            return uid;
        }

        static int Number(int uid) => BuildingMgr.Instance.FindBuildByUid(uid)!.GroupId;
    }

    [Fact]
    public void Gate_and_wall_stay_while_a_hall_is_held_over_them()
    {
        var walls = new Node("Landscape").Add<Landscape>().Node.Children.Where(node => node.Name is "gate" or "fence").ToArray();
        Assert.NotEmpty(walls);
        Hand.Take(DB.BuildingsInfoTable.FindByID(1001)!);
        var hall = Hand.BuildingSelected!;
        foreach (var (x, y, door) in ((int, int, int)[])[(16, 0, 3), (0, 8, 4), (56, 24, 2), (24, 56, 1)])
        {
            hall.Footing.Rotate = door;
            hall.InHand!.SetCell(new(x, y));
            game.Pass(2);
            Assert.DoesNotContain(walls, wall => wall.Scale == default);
        }
    }

    [Fact]
    public void Ropes_run_along_closed_land_and_go_with_it()
    {
        User.Coin = 1_000_000_000_000;
        User.ShareData.TitleId = 9;
        game.Pass(1);
        var first = Ropes();
        Assert.Contains(first, rope => rope.X > 36 && rope.X < 37 && rope.Z < 32);
        Assert.DoesNotContain(first, rope => rope.X < 36 && rope.Z < 32);             // none in the yard itself
        while (MapMgr.Instance.NextPlot is { } plot)
        {
            Assert.Null(MapMgr.Instance.Buy(plot));
            game.Pass(5);
            Assert.DoesNotContain(Ropes(), rope => plot.BoxArray is [var x, var z, var width, var depth] &&
                rope.X > x && rope.X < x + width && rope.Z > z && rope.Z < z + depth);
        }
        Assert.Empty(Ropes());

        static Vector3[] Ropes() => [.. Ground.Open.Node.Children.Where(node => node.Name == "Border" && node.Exists).Select(node => node.Position)];
    }

    [Fact]
    public void Whoever_rearranges_the_school_sees_where_there_is_room_and_no_coins()
    {
        MoneyMgr.Instance.ComputerEffect(10, Currency.Coin, new(20, 0, 8), 3);
        game.Tap("layOutBtn");
        MoneyMgr.Instance.ComputerEffect(10, Currency.Coin, new(20, 0, 8), 3);
        Assert.Equal((2, 0), (Coins().Length, Coins().Count(coin => coin.Node.IsLive)));
        int free = Squares();
        var hall = BuildingMgr.Instance.GetBuildingsByID(1001)[0];
        Assert.Null(Hand.Move(hall));
        Assert.True(Squares() > free);
        Hand.PutBack();
        Assert.Equal(free, Squares());
        game.Pass(0.5);
        game.Tap("OpenLayOutBtn");
        Assert.All(Coins(), coin => Assert.True(coin.Node.IsLive));
        game.Pass(0.1);
        Assert.Null(Ground.Open.Node.Find("FreeGround"));

        static EffectClick[] Coins() => [.. MoneyMgr.Instance.AsyncGetAllProfit()];
        static int Squares() => Ground.Open.Node.Find("FreeGround")!.Children.Count(square => square.Exists);
    }

    [Fact]
    public void Land_bought_while_the_school_is_rearranged_shows_its_room_at_once()
    {
        User.Coin = BigInteger.Pow(10, 30);
        game.Tap("layOutBtn");
        while (MapMgr.Instance.NextPlot is { } plot)
        {
            (plot.TitleUnlock, plot.HonorUnlock, plot.BuildByUnlock) = (0, 0, "");
            Assert.Null(MapMgr.Instance.Buy(plot));
            var (x, y) = (plot.BoxArray[0], plot.BoxArray[1]);
            Assert.Contains(Ground.Open.Node.Find("FreeGround")!.Children, square => square.Exists &&
                square.Position.X > x && square.Position.X < x + plot.BoxArray[2] && square.Position.Z > y && square.Position.Z < y + plot.BoxArray[3]);
        }
    }

    [Fact]
    public void A_price_tag_hangs_only_on_what_is_for_sale()
    {
        game.Tap("layOutBtn");
        foreach (var building in BuildingMgr.Instance.All.Where(building => building.MayMove() == null))
        {
            Assert.Null(Hand.Move(building));
            Assert.Equal(building.MaySell()?.Key != "Popup_Warning_NotForSale", Seen.Node("BtnDelet").IsLive);
            Hand.PutBack();
        }
    }

    /// <summary>How far down in the window the hall stands, as a part of it.</summary>
    [Theory]
    [InlineData(0.1f), InlineData(0.15f), InlineData(0.2f), InlineData(0.3f), InlineData(0.5f), InlineData(0.8f)]
    public void The_buttons_over_a_building_never_lie_on_it(float down)
    {
        game.Tap("layOutBtn");
        var hall = BuildingMgr.Instance.GetBuildingsByID(1001)[0];
        var at = App.Screen.Size * new Vector2(0.5f, down);
        CameraController.Instance.Node.Position += hall.Node.WorldPosition - App.World.Camera!.Through(at).AtHeight(hall.Node.WorldPosition.Y)!.Value;
        Assert.Null(Hand.Move(hall));
        game.Pass(1);
        var buttons = Seen.Node("BtnOK").Parent!.Get<Box>()!.Pixels;
        Assert.False(buttons.Contains(App.World.Camera.ToScreen(hall.Node.WorldPosition)!.Value));
        Assert.InRange(buttons.Y, 84, App.Screen.Size.Y - 250 - buttons.Height);
    }

    /// <summary>Honour brings room for more.</summary>
    [Fact]
    public void The_gate_stays_shut_while_the_school_has_as_many_students_as_it_may()
    {
        User.RoleNumber = BuildingMgr.Instance.StudentLimit;
        Assert.Equal(0, Newcomers());
        User.Honor += User.NextHonorLevel!.NeedHonor;
        game.Pass(0.1);
        Assert.InRange(Newcomers(), 1, 10);

        static int Newcomers()
        {
            int before = RoleManager.Instance.AllRole.Count;
            RoleManager.Instance.CreatStudent();
            return RoleManager.Instance.AllRole.Count - before;
        }
    }

    /// <summary>Pulls the building in the hand over the ground.</summary>
    void Drag(BuildingItem building, Vector3 way)
    {
        game.Pass(0.5);
        var eye = App.World.Camera!;
        var from = building.GoMesh.WorldPosition;
        game.Drag(eye.ToScreen(from)!.Value, eye.ToScreen(from + way)!.Value);
    }
}
