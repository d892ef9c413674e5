using System.Numerics;
using Engine;
using Game.Data;
using Game.World;

namespace Tests.Game.World;

public class GridTests : IDisposable
{
    readonly App app = new(new Almanac());
    readonly SceneMapData map = MapMgr.Instance.Map;

    public GridTests() => map.Init(32, 16, 0, 0);
    public void Dispose() => app.Dispose();

    [Fact]
    public void Aprons_may_overlap_and_each_leaves_only_its_own_trace()
    {
        (MapCellState, int) Cell(int x) => (map.GetPointState(x, 0), map.GetAreaState(x, 0, 1, 1, MapCellState.free) ? 1 : 0);
        map.SetPointState(3, 0, MapCellState.alwaysStackable);
        map.SetAreaState(0, 0, 4, 1, MapCellState.stackable);
        map.SetAreaState(2, 0, 4, 1, MapCellState.stackable);
        map.RemoveStackableArea(0, 0, 4, 1);
        Assert.Equal((MapCellState.free, 1), Cell(0));
        Assert.Equal((MapCellState.stackable, 0), Cell(2));           // the other one still lies there
        Assert.Equal((MapCellState.alwaysStackable, 0), Cell(3));
        map.RemoveStackableArea(2, 0, 4, 1);
        Assert.Equal((MapCellState.free, 1), Cell(2));
        Assert.Equal((MapCellState.alwaysStackable, 0), Cell(3));
    }

    [Fact]
    public void Beyond_the_edge_there_is_nothing_to_build_on()
    {
        Assert.True(map.GetAreaState(24, 8, 8, 8, MapCellState.free));
        Assert.False(map.GetAreaState(25, 8, 8, 8, MapCellState.free));
        Assert.False(map.GetAreaState(-1, 0, 4, 4, MapCellState.free));
        Assert.Equal((MapCellState.disable, 100, 0), (map.GetPointState(32, 0), map.GetPointIsLocking(-1, 0), map.GetPointHeight(0, 16)));
        map.SetAreaHeight(30, 0, 3, 1, 3);
        Assert.Equal((3, 0), (map.GetAreaHeight(28, 0, 5, 1), map.GetAreaHeight(0, 0, 4, 4)));
        Complaints.Expect(
            "GetPointState,pos:32,0", "GetPointHeight,,pos:0,16",
            "SetAreaHeight,pos:32,0", "SetAreaHeight,Area", "GetAreaHeight,pos:32,0", "GetAreaHeight,Area");
    }

    /// <summary>The apron must always lie before the door, which looks along the building's forward axis.</summary>
    [Theory]
    [InlineData(8, 8)]
    [InlineData(12, 8)]
    [InlineData(4, 8)]
    public void A_turned_building_keeps_its_apron_before_the_door(int width, int depth)
    {
        var record = new BuildingsInfo
        {
            TileX = width, TileZ = depth, OccupyPos = [0, 0], OccupySize = [width, depth], SharedArea = [0, depth, width, 4, 1],
        };
        var body = new BuildingOccupyData(record);
        var apron = BuildingStackableDate.Of(record).Single();
        for (int rotate = 1; rotate <= 4; rotate++)
        {
            map.Init(40, 40, 0, 0);
            body.SetOccupy(rotate, new(16, 16), false);
            apron.SetOccupy(rotate, new(16, 16), false);
            Vector2 house = Middle(MapCellState.occupy, width * depth), queue = Middle(MapCellState.stackable, 4 * width);
            var forward = new Node { Yaw = rotate * 90 - 90 }.Forward;
            var ahead = (queue - house) / (depth / 2f + 2);
            Assert.Equal((MathF.Round(forward.X), MathF.Round(forward.Z)), (ahead.X, ahead.Y));
            Assert.False(body.CheckMapLandableState(rotate, new(16, 16)));
            body.SetOccupy(rotate, new(16, 16), true);
            apron.SetOccupy(rotate, new(16, 16), true);
            Assert.True(map.GetAreaState(0, 0, 40, 40, MapCellState.free));
        }

        Vector2 Middle(MapCellState state, int count)
        {
            var cells = Enumerable.Range(0, 1600).Select(i => (X: i / 40, Y: i % 40))
                .Where(c => map.GetPointState(c.X, c.Y) == state).ToArray();
            Assert.Equal(count, cells.Length);
            return new((float)cells.Average(c => c.X), (float)cells.Average(c => c.Y));
        }
    }
}
