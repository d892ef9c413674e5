using System.Numerics;
using Engine;

namespace Tests.Space;

public sealed class SpaceTests : IDisposable
{
    readonly App app = new();
    readonly Collider[] found = new Collider[3];

    public void Dispose() => app.Dispose();

    static Collider Put(string name, Vector3 at, Vector3 size, bool round = false, string layer = "Map") =>
        new Node(name) { Position = at, Layer = layer }.Add(new Collider { Size = size, IsRound = round });

    [Theory]                                          // a ray straight down from (x, 10, z), or slanted by 45 degrees along x
    [InlineData("box", 0.9f, 0.9f, false, true)]
    [InlineData("box", 1.1f, 0, false, false)]
    [InlineData("box", -11.5f, 0, true, true)]       // through the side
    [InlineData("box", -12.1f, 0, true, false)]
    [InlineData("ball", 0.69f, 0.69f, false, true)]
    [InlineData("ball", 0.72f, 0.72f, false, false)]
    [InlineData("ball", -11.4f, 0, true, true)]
    [InlineData("ball", -11.5f, 0, true, false)]
    [InlineData("capsule", 0.69f, 0.69f, false, true)]
    [InlineData("capsule", -12.3f, 0, true, true)]   // passes over a ball, but not over this
    [InlineData("capsule", -12.5f, 0, true, false)]
    public void Rays_hit_the_shape_and_not_the_box_around_it(string shape, float x, float z, bool slanted, bool hit)
    {
        Put(shape, Vector3.Zero, new(2, shape == "capsule" ? 4 : 2, 2), shape != "box");
        var direction = slanted ? Vector3.Normalize(new(1, -1, 0)) : -Vector3.UnitY;
        Assert.Equal(hit, App.Space.Hit(new(new(x, 10, z), direction), Layers.All) != null);
    }

    [Fact]
    public void A_ray_finds_the_nearest_on_its_layers_and_nothing_hidden()
    {
        var low = Put("low", Vector3.Zero, Vector3.One);
        var high = Put("high", new(0, 3, 0), Vector3.One, true);
        var veil = Put("veil", new(0, 5, 0), Vector3.One, layer: "Veil");
        var down = new Ray(new(0, 100, 0), -Vector3.UnitY);

        Assert.Same(veil, App.Space.Hit(down, Layers.All));
        Assert.Same(high, App.Space.Hit(down, ~(Layers)"Veil"));
        high.Node.Active = false;
        Assert.Same(low, App.Space.Hit(down, "Map"));
        low.Node.Scale = Vector3.Zero;
        Assert.Null(App.Space.Hit(down, "Map"));
        high.Node.Active = true;
        Assert.Same(high, App.Space.Hit(down, "Map"));
        high.Node.Remove();
        Assert.Null(App.Space.Hit(down, "Map"));
    }

    [Fact]
    public void A_building_turns_its_box_along()
    {
        var building = new Node { Position = new(10, 0, 10) };
        var box = new Node("", building).Add(new Collider { Centre = new(2, 0, 0), Size = new(4, 2, 1) });
        Assert.Equal(1, App.Space.FindInBall(new(13.9f, 0, 10), 0, Layers.All, found));
        building.Yaw = 90;
        Assert.Equal(0, App.Space.FindInBall(new(13.9f, 0, 10), 0, Layers.All, found));
        Assert.Equal(1, App.Space.FindInBall(new(10, 0, 6.1f), 0, Layers.All, found));
        box.Size = Vector3.One;
        Assert.Equal(0, App.Space.FindInBall(new(10, 0, 6.1f), 0, Layers.All, found));
    }

    [Fact]
    public void A_search_gives_the_nearest_that_fit_into_the_buffer()
    {
        foreach (int x in (int[])[5, 1, 4, 2, 9]) Put($"{x}", new(x, 0, 0), new(0.5f), true);
        Assert.Equal(3, App.Space.FindInBall(Vector3.Zero, 6, "Map", found));
        Assert.Equal("1 2 4", string.Join(" ", found.Select(c => c.Node.Name)));
        Assert.Equal(0, App.Space.FindInBall(Vector3.Zero, 6, "Nobody", found));
    }
}
