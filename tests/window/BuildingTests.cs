using System.Numerics;
using Engine;
using Game.Core;
using Game.Data;
using Game.Start;
using Game.World;

namespace Tests.Window;

/// <summary>The player's hands on the school: builds, turns, moves, sells and buys land.</summary>
[Collection("window")]
public sealed class BuildingTests : IDisposable
{
    readonly string saves = Directory.CreateTempSubdirectory("lanterns").FullName;
    readonly Player player;

    public BuildingTests()
    {
        player = new(app =>
        {
            Stages.Define();
            app.Begin(Stages.First);
        }, surroundings: new() { SaveFolder = saves });
        player.Until(() => App.Scenes.Find(Stages.Loading) == null, "the school stands");
    }

    static UserInfo User => UserInfo.Instance;
    static GameManager Hand => GameManager.Instance;

    public void Dispose()
    {
        player.Dispose();
        Directory.Delete(saves, true);
    }

    [Fact]
    public void One_hand_builds_turns_moves_undoes_sells_and_buys_land()
    {
        var row = TableManager.Instance.DB.BuildingsInfoTable.FindByBuildingType(BuildingType.ClassRoom_Quan)!;
        var price = row.BuildCost().Coin;
        var land = MapMgr.Instance.NextPlot!;
        User.Coin = price + land.UnlockPrice;

        Hand.TakeNew(row);
        var building = Hand.BuildingSelected!;
        var place = building.BuildingPos;
        for (int turn = 0; turn < 4; turn++)
        {
            int next = building.BuildingRotate % 4 + 1;
            player.Wait(0.5);
            player.Tap("BtnRotate");
            player.Until(() => building.BuildingRotate == next && building.GoCenter.Yaw == 90 * (next - 1), "it has turned");
        }
        Drag(building, new(2, 0, 6));
        Assert.Equal(place + new Vector2(4, 8), building.BuildingPos);
        Drag(building, new(-4.5f, 0, -8.5f));
        Assert.Equal(place, building.BuildingPos);
        player.Wait(0.5);
        player.Tap("BtnOK");
        Assert.Equal(land.UnlockPrice, User.Coin);
        player.Until(() => building.State == BuildingState.built && building.Node.IsLive, "it stands");

        Hand.IsLayoutEditor = true;
        var home = building.BuildingPos;
        player.Tap(row.BuildingType.ToString());
        Assert.Same(building, Hand.BuildingSelected);
        Drag(building, new(6, 0, 0));
        Assert.NotEqual(home, building.BuildingPos);
        player.Tap("BtnCancel");
        Assert.Equal((home, BuildingState.built), (building.BuildingPos, building.State));

        player.Wait(0.5);
        player.Tap(row.BuildingType.ToString());
        player.Wait(0.5);
        player.Tap("BtnDelet");
        player.Until(() => App.Scenes.FindNode("CanvasDynamic/SaleView")?.Find("panel")!.Scale.X == 1, "the price is named");
        player.Tap("Ok_Btn");
        player.Until(() => !building.Node.Exists, "it is gone");
        Assert.Equal(price / 2 + land.UnlockPrice, User.Coin);
        Assert.DoesNotContain(User.SceneData.BuildList, data => data.BuildType == (int)row.BuildingType);
        Hand.IsLayoutEditor = false;

        CameraController.Instance.MoveTo(new(land.BlockUnlock[0], 0, land.BlockUnlock[1]));
        player.Wait(1);
        player.Tap("MapUI/click");
        player.Until(() => App.Scenes.FindNode("CanvasDynamic/GroundTipsView")?.Find("panel")!.Scale.X == 1, "the price is named");
        player.Tap("okBtn");
        player.Until(() => User.GroundLv == land.LevelRequire, "the land is the school's");
        Assert.Equal(price / 2, User.Coin);
        Assert.Equal(land.BuildByUnlock.Split(';').Length + 5, BuildingMgr.Instance.All.Count);
    }

    /// <summary>Pulls the building in the hand over the ground.</summary>
    void Drag(BuildingItem building, Vector3 way)
    {
        player.Wait(0.5);
        var eye = App.World.Eye!;
        var from = building.GoMesh.WorldPosition;
        player.Drag(eye.ToScreen(from)!.Value, eye.ToScreen(from + way)!.Value);
    }
}
