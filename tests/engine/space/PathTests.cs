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

    Route Find(PathGrid grid, Vector3 from, Vector3 to)
    {
        var route = new Route();
        grid.Find(route, from, to);
        app.Pass(GameTime.Step, GameTime.Step);
        return route;
    }

    static float Length(Route route)
    {
        float length = 0;
        for (int i = 1; i < route.Points.Count; i++) length += Vector3.Distance(route.Points[i - 1], route.Points[i]);
        return length;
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
                var route = Find(grid, Middle(ax, az), Middle(bx, bz));

                Assert.Equal(float.IsFinite(shortest), grid.CanReach(Middle(ax, az), Middle(bx, bz)));
                Assert.Equal(float.IsFinite(shortest), route.Points.Count > 0);
                Assert.Equal(float.IsFinite(shortest), route.IsOpen);
                if (route.Points.Count == 0) continue;
                ways++;
                Assert.Equal((Middle(ax, az), Middle(bx, bz)), (route.Points[0], route.Points[^1]));
                Assert.True(Length(route) <= shortest * 1.01f + 0.01f);
                for (int leg = 1; leg < route.Points.Count; leg++)
                    for (float at = 0; at <= 1; at += 0.01f)
                    {
                        var place = Vector3.Lerp(route.Points[leg - 1], route.Points[leg], at);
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
        var route = Find(grid, left, right);
        Assert.Equal(4, route.Points.Count);          // around the wall, with two corners

        var door = Wall(2, 0);
        Assert.True(route.IsOpen);
        grid.Update(Middle(2, 0), Vector3.One);
        Assert.True(grid.IsUpdating);
        grid.Flush();
        Assert.False(grid.IsUpdating);
        Assert.False(route.IsOpen);
        Assert.False(grid.CanReach(left, right));
        byte[] shut = grid.Write();

        door.Remove();
        grid.Update(Middle(2, 0), Vector3.One);
        app.Pass(GameTime.Step, GameTime.Step);
        Assert.True(route.IsOpen && grid.CanReach(left, right));

        Assert.True(grid.Read(shut));
        Assert.False(grid.CanReach(left, right));
        grid.Width = 6;
        Assert.False(grid.Read(shut));
    }

    [Fact]
    public void A_walker_goes_around_walls_to_a_seat_inside_one()
    {
        var grid = Draw(
            ".....",
            ".###.",
            ".###.",
            ".....");
        var person = new Node("person") { Position = new(0.5f, 7, 0.5f) };
        var walker = person.Add<Walker>();
        int arrivals = 0;
        walker.Arrived += () => arrivals++;
        var seat = new Vector3(2.5f, 0, 2.2f);
        walker.Go(seat);

        var last = person.Position;
        for (int i = 0; i < 64 * 6; i++, last = person.Position)
        {
            app.Pass(GameTime.Step, GameTime.Step);
            Assert.True(Vector3.Distance(last, person.Position) < 2.01f * GameTime.Step);
        }
        Assert.Equal(1, arrivals);
        Assert.False(walker.IsWalking);
        Assert.Equal(seat with { Y = 7 }, person.Position);
    }

    [Fact]
    public void A_walker_stands_at_speed_0_and_is_not_touched_while_disabled()
    {
        var person = new Node("person");
        var walker = person.Add<Walker>();
        walker.Go(new(10, 0, 0));
        app.Pass(1);
        Assert.Equal(2, person.Position.X, 0.1f);
        Assert.Equal(90, person.Yaw, 0.1f);

        walker.Speed = 0;
        app.Pass(1);
        Assert.Equal(2, person.Position.X, 0.1f);
        walker.Speed = 4;
        walker.Enabled = false;
        person.Position = new(6, 0, 3);
        app.Pass(1);
        Assert.Equal(new(6, 0, 3), person.Position);
        walker.Enabled = true;
        app.Pass(2);
        Assert.Equal(new(10, 0, 0), person.Position);
    }

    [Fact]
    public void Many_at_once_are_answered_in_their_order_over_several_frames()
    {
        var rows = Enumerable.Repeat(new string('.', 96), 96).ToArray();
        rows[48] = "." + new string('#', 95);
        var grid = Draw(rows);
        var routes = Enumerable.Range(0, 20).Select(_ => new Route()).ToArray();
        foreach (var route in routes) grid.Find(route, Middle(90, 2), Middle(90, 90));
        var waiting = new List<int>();
        do
        {
            app.Pass(GameTime.Step, GameTime.Step);
            waiting.Add(routes.Count(r => r.IsPending));
            Assert.Equal(waiting[^1], routes.Reverse().TakeWhile(r => r.IsPending).Count());
        }
        while (waiting[^1] > 0);
        Assert.True(waiting.Count > 2);
    }
}
