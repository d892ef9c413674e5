using System.Numerics;
using Engine;

namespace Tests.Space;

public sealed class PathTests : IDisposable
{
    readonly App app = new();

    public void Dispose() => app.Dispose();

    /// <summary>A picture of the ground, '#' for walls; each cell is 1 wide and the lower left one begins at (0, 0).</summary>
    static PathGrid Draw(params string[] rows)
    {
        int width = rows[0].Length, depth = rows.Length;
        for (int z = 0; z < depth; z++)
            for (int x = 0; x < width; x++)
                if (rows[depth - 1 - z][x] == '#') Wall(x, z);
        var grid = new PathGrid { Width = width, Depth = depth, Obstacles = "Wall" };
        new Node("ground") { Position = new(width / 2f, 0, depth / 2f) }.Add(grid);
        return grid;
    }

    static Node Wall(int x, int z)
    {
        var wall = new Node("wall") { Position = Middle(x, z), Layer = "Wall" };
        wall.Add<Collider>();
        return wall;
    }

    static Vector3 Middle(int x, int z) => new(x + 0.5f, 0, z + 0.5f);

    static List<Vector3> Find(PathGrid grid, Vector3 from, Vector3 to)
    {
        var way = new List<Vector3>();
        Assert.Equal(grid.CanReach(from, to), grid.Find(from, to, way));
        return way;
    }

    static float Length(List<Vector3> way)
    {
        float length = 0;
        for (int i = 1; i < way.Count; i++) length += Vector3.Distance(way[i - 1], way[i]);
        return length;
    }

    [Fact]
    public void What_would_be_cut_off_is_known_before_anything_is_built()
    {
        var grid = Draw("..#..", ".....", "..#..");
        var (here, there) = (Middle(0, 0), Middle(4, 2));
        Assert.True(grid.CanReach(here, [there], new(3, 0, 2, 1)));
        Assert.False(grid.CanReach(here, [Middle(0, 2), there], new(2, 1, 1, 1)));
        Assert.True(grid.CanReach(here, there));      // it was only a thought
    }

    [Fact]
    public void In_any_maze_the_way_is_there_when_a_plain_search_finds_one_and_no_longer()
    {
        const int size = 24;
        var random = new Random(7);
        int ways = 0;
        for (int maze = 0; maze < 30; maze++)
        {
            var rows = Enumerable.Range(0, size).Select(_ => string.Concat(Enumerable.Range(0, size)
                .Select(_ => random.Next(100) < 10 + maze ? '#' : '.'))).ToArray();
            bool Free(int x, int z) => x >= 0 && z >= 0 && x < size && z < size && rows[size - 1 - z][x] == '.';
            var grid = Draw(rows);
            for (int i = 0; i < 10; i++)
            {
                var (ax, az, bx, bz) = (random.Next(size), random.Next(size), random.Next(size), random.Next(size));
                if (!Free(ax, az) || !Free(bx, bz)) continue;
                float shortest = Plain(Free, ax, az)[bx, bz];
                var way = Find(grid, Middle(ax, az), Middle(bx, bz));

                Assert.Equal(float.IsFinite(shortest), way.Count > 0);
                if (way.Count == 0) continue;
                ways++;
                Assert.Equal((Middle(ax, az), Middle(bx, bz)), (way[0], way[^1]));
                Assert.True(Length(way) <= shortest * 1.01f + 0.01f);
                for (int leg = 1; leg < way.Count; leg++)
                    for (float at = 0; at <= 1; at += 0.01f)
                    {
                        var place = Vector3.Lerp(way[leg - 1], way[leg], at);
                        Assert.True(Free((int)place.X, (int)place.Z), $"maze {maze}: through the wall at {place}");
                    }
            }
            foreach (var root in App.Scenes.Roots.ToArray()) root.Remove();
        }
        Assert.True(ways > 100);
    }

    /// <summary>The length of the shortest way to every cell, step by step: slow, and easy to believe.</summary>
    static float[,] Plain(Func<int, int, bool> free, int startX, int startZ)
    {
        var length = new float[24, 24];
        foreach (int i in Enumerable.Range(0, length.Length)) length[i / 24, i % 24] = float.PositiveInfinity;
        length[startX, startZ] = 0;
        var queue = new Queue<(int X, int Z)>([(startX, startZ)]);
        while (queue.TryDequeue(out var at))
            for (int x = at.X - 1; x <= at.X + 1; x++)
                for (int z = at.Z - 1; z <= at.Z + 1; z++)
                {
                    if (!free(x, z) || !free(x, at.Z) || !free(at.X, z)) continue;
                    float sofar = length[at.X, at.Z] + (x != at.X && z != at.Z ? MathF.Sqrt(2) : 1);
                    if (sofar >= length[x, z] - 1e-4f) continue;
                    length[x, z] = sofar;
                    queue.Enqueue((x, z));
                }
        return length;
    }

    [Fact]
    public void What_is_built_or_removed_changes_the_ways_after_an_update()
    {
        var grid = Draw(
            "..#..",
            "..#..",
            ".....");
        Vector3 left = Middle(0, 1), right = Middle(4, 1);
        Assert.Equal(4, Find(grid, left, right).Count);               // around the wall, with two corners

        var door = Wall(2, 0);
        grid.Update(Middle(2, 0), Vector3.One);
        Assert.Empty(Find(grid, left, right));

        door.Remove();
        grid.Update(Middle(2, 0), Vector3.One);
        Assert.Equal(4, Find(grid, left, right).Count);
    }

    [Fact]
    public void Whoever_sits_inside_a_wall_goes_straight_in()
    {
        var grid = Draw(
            ".....",
            ".###.",
            ".###.",
            ".....");
        var seat = new Vector3(2.5f, 0, 2.2f);
        var way = Find(grid, Middle(0, 0), seat);
        Assert.Equal(seat, way[^1]);
        Assert.InRange(Vector3.Distance(way[^2], seat), 0, 2);
        Assert.Equal(way[^2], Find(grid, seat, Middle(0, 0))[0]);
    }

    [Fact]
    public void Whoever_has_left_the_ground_does_not_come_back_to_it_first()
    {
        Vector3 road = new(0.5f, 0, -2), far = new(2.5f, 0, -5);
        Assert.Equal([road, far], Find(Draw("...", "..."), road, far));
    }
}
