using System.Numerics;
using Engine;
using Kembrel;

namespace Tests.Library;

public sealed class AStarTests : IDisposable
{
    readonly App app = new();

    public void Dispose() => app.Dispose();

    [Fact]
    public void Both_distances_count_what_steps_cost()
    {
        var (start, end) = (new AStarTile(1, 1), new AStarTile(3, 4));
        Assert.Equal((50, 30), (AStar.ManhattanDistance(start, end), AStar.ChebyshevDistance(start, end)));
    }

    /// <summary>A wall is #, a cell to keep off is !. From A to B, whose cell may have a wall, too (then it is a b).</summary>
    [Theory]
    [InlineData("A.. ... ..B", 3)]
    [InlineData("A#. #.. ..B", 3)]                    // between two corners
    [InlineData("A#b .#. ...", 5)]
    [InlineData("A!B .!. ...", 5)]
    [InlineData("A#B .#. .#.", 0)]
    [InlineData("A.. ... ...", 0)]                    // one does not arrive where one is
    public void It_finds_the_shortest_way_round(string map, int cells)
    {
        string[] rows = map.Split(' ');
        var grid = new Node().Add<AStar>();
        grid.Init(3, 3, 2);
        AStarTile start = grid.GetTile(new Vector3(-2, 0, -2)), end = start;
        var except = new List<AStarTile>();
        for (int y = 0; y < 3; y++)
            for (int x = 0; x < 3; x++)
            {
                var tile = grid.GetTile(grid.GetTilePos(x, y));
                Assert.Equal((x, y), (tile.x, tile.y));
                if (rows[y][x] is '#' or 'b') grid.SetTileMode(x, y, 1);
                if (rows[y][x] == '!') except.Add(tile);
                if (rows[y][x] is 'B' or 'b') end = tile;
            }

        for (int again = 0; again < 2; again++)
        {
            Assert.Equal(cells > 0, grid.PathFind(start, end, except));
            Assert.Equal(cells, grid.Path.Count);
            if (cells == 0) continue;
            Assert.Equal((grid.GetTilePos(start.x, start.y), grid.GetTilePos(end.x, end.y)), (grid.Path[0], grid.Path[^1]));
        }
    }

    [Fact]
    public void Places_belong_to_the_nearest_cell()
    {
        var grid = new Node().Add<AStar>();
        grid.Init(4, 3, 0.1f);
        foreach (var (x, z, column, row) in new[] { (-9f, 9f, 0, 2), (0.04f, 0.04f, 2, 1), (-0.06f, -0.06f, 1, 0) })
            Assert.Equal((column, row), (grid.GetTile(new Vector3(x, 0, z)).x, grid.GetTile(new Vector3(x, 0, z)).y));
        grid.SetTileMode(0, 0, 2);
        Assert.Equal(0, grid.GetTile(2)!.x);
        grid.AddTileMode(0, 0, -5);
        Assert.Null(grid.GetTile(2));
        for (int i = 0; i < 20; i++) Assert.False(grid.FindEmpty(3, 0) is { x: 3 } or { y: 0 });
    }
}
