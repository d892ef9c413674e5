using System.Numerics;
using Engine;
using Game.Core;
using Game.Data;
using Game.World;

namespace Tests.Game.World.Buildings;

public class BuildingTests : IDisposable
{
    readonly FirstSchool school = new();

    public void Dispose() => school.Dispose();

    static BuildingMgr Buildings => BuildingMgr.Instance;
    static GameManager Hand => GameManager.Instance;
    static IEnumerable<int> Saved => User.SceneData.BuildList.Select(data => data.Id);

    [Fact]
    public void There_is_a_scaffold_for_each_size_of_building() => Assert.All(
        DB.BuildingsInfoTable.All.Select(row => $"scaffold-{row.TileX}x{row.TileZ}.glb").Distinct(),
        model => Assert.True(File.Exists(Path.Combine(Engine.App.Surroundings.ContentFolder, "models", model)), model));

    [Fact]
    public void A_new_building_stands_after_its_scaffold()
    {
        int built = 0;
        GameEventMgr.Instance.Register(GameEventEnum.BuildBuilding, (_, _, _) => built++);
        var room = FirstSchool.Take(BuildingType.PhysicalClassRoom, 0, 0);
        Assert.DoesNotContain(room.Uid, Saved);
        User.Coin = 1_000_000;
        school.Pass(1);
        Assert.True(room.GoMesh.Position.Y > 1);                       // it floats in the hand
        Assert.Null(Hand.PutDown());
        Assert.Equal((BuildingState.create, false, 0), (room.State, room.Node.IsLive, built));
        Assert.Contains(room.Uid, Saved);
        Assert.Equal(1, App.Space.FindInBall(room.Footing.Place, 1, MapMgr.Obstacles, new Collider[2]));       // nobody walks through the scaffold

        school.Pass(3);
        Assert.Equal((BuildingState.built, true, 1, 0), (room.State, room.Node.IsLive, built, room.GoMesh.Position.Y));
        Assert.Null(Ground.Open.Node.Find("scaffold-8x8"));

        room.OnBuildSelect();
        school.Pass(1);
        Assert.Null(Hand.PutDown());
        school.Pass(1);
        Assert.Equal(0, room.GoMesh.Position.Y);
    }

    [Fact]
    public void A_building_that_may_not_stand_there_goes_home_and_a_new_one_is_not_paid_for()
    {
        var room = school.Build(BuildingType.PhysicalClassRoom, 0, 0, 2);
        room.OnBuildSelect();
        room.InHand!.Rotate();
        room.InHand.SetCell(new(8, 8));               // where the first classroom is
        Hand.BuildingLandUnselect();
        Assert.Equal((new Vector2(0, 0), 2, BuildingState.built), (room.BuildingPos, room.BuildingRotate, room.State));
        Assert.Equal((new Vector3(4, 0, 4), 90), (room.Node.WorldPosition, room.GoCenter.Yaw));

        User.Coin = 1_000_000;
        var other = FirstSchool.Take(BuildingType.ClassRoom_Quan, 0, 0);
        Assert.NotNull(Hand.PutDown());
        Assert.Equal((1_000_000, other), ((int)User.Coin, Hand.BuildingSelected));
        room.OnBuildSelect();
        Assert.DoesNotContain(other.Uid, Saved);
    }

    [Fact]
    public void Only_what_was_paid_for_is_paid_back()
    {
        (User.Coin, User.Honor) = (0, 1);
        Hand.Sell(FirstSchool.Take(BuildingType.PhysicalClassRoom, 0, 0));
        Assert.Equal((0, 1), ((int)User.Coin, (int)User.Honor));

        var room = school.Build(BuildingType.PhysicalClassRoom, 0, 0);
        Hand.Sell(room);
        Assert.Equal((room.Level!.Price / 2, 0), (User.Coin, (int)User.Honor));
        Assert.False(room.Node.Exists);
        Assert.DoesNotContain(room.Uid, Saved);
        Assert.Null(Buildings.FindBuildByUid(room.Uid));
    }

    [Theory]
    [InlineData(BuildingType.Decorator_Couch)]
    [InlineData(BuildingType.Decorator_MookJong)]
    [InlineData(BuildingType.Decorator_Billboard)]
    public void What_people_play_with_gives_no_coins_back(BuildingType type)
    {
        User.Coin = 1_000_000;
        Assert.Null(Hand.TakeNew(DB.BuildingsInfoTable.FindByBuildingType(type)!));
        var toy = Hand.BuildingSelected!;
        Assert.Null(Hand.PutDown());
        school.Pass(5);
        var left = User.Coin;
        Assert.True(left < 1_000_000);
        Assert.Null(Hand.Sell(toy));
        Assert.Equal(left, User.Coin);
    }

    [Fact]
    public void The_wishing_tree_pays_for_the_time_it_was_left_alone()
    {
        var tree = school.Build(BuildingType.InsideObject_1, 0, 0);
        BigInteger Shake()
        {
            var before = User.Coin;
            tree.GetTouchOrder(DB.ReactionInfoTable.FindByType(TouchTarget.decoration)!);
            MoneyMgr.Instance.GetAllProfit();
            return User.Coin - before;
        }
        User.GetMoneySpeed = 100;
        Assert.Equal(0, Shake());                     // a new one
        school.Pass(121);
        Assert.Equal(5 * ((20 * 100 + 3000) * 121 / 5 / 10_000), Shake());
        school.Pass(60);
        tree = Ground.Open.CreateBuild(tree.Data, BuildingState.built);                // the player goes and comes back
        Assert.Equal(0, Shake());
        school.Pass(61);
        Assert.Equal(5 * ((20 * 100 + 3000) * 121 / 5 / 10_000), Shake());
    }

    [Fact]
    public void The_wishing_tree_shows_soon_that_it_has_rested_while_the_game_stood_still()
    {
        var tree = school.Build(BuildingType.InsideObject_1, 0, 0).Node;
        school.Pass(1);
        Assert.Null(tree.Find("tree-ready"));
        school.Almanac.Skipped += TimeSpan.FromMinutes(10);
        school.Pass(1.1);
        Assert.NotNull(tree.Find("tree-ready"));
    }

    [Fact]
    public void A_tap_on_the_crown_finds_the_tree()
    {
        var tree = school.Build(BuildingType.InsideObject_1, 0, 0).GoMesh;
        var beside = tree.WorldPosition + new Vector3(5, 3, 0);
        Assert.Equal(tree, App.Space.Hit(new(beside, -Vector3.UnitX), ~(Layers)"BuildRadius")?.Node);
    }

    [Fact]
    public void A_school_with_something_unknown_in_its_save_opens_all_the_same()
    {
        var saved = User.SceneData.BuildList;
        saved.Clear();
        saved.Add([new() { Id = 1, BuildType = 99, Pos = new() }, new() { Id = 2, BuildType = (int)BuildingType.Tea, Lv = 1, Rotate = 1, Pos = new() }]);
        Hand.Init();
        Assert.NotNull(Buildings.FindBuildByUid(2));
        Assert.Equal([1, 2], Saved);                  // a later version may know it again
        Complaints.Expect("BuildingData failed");
    }
}
