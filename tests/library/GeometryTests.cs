using System.Numerics;
using Engine;
using Engine.Render;
using Engine.Ui;
using Kembrel;

namespace Tests.Library;

public class GeometryTests
{
    [Fact]
    public void Grid_points_stay_whole()
    {
        Assert.Equal(new V2I(3, -2), new V2I(7, -3) * 0.5f);
        Assert.Equal(new Vector2(12, 5), new V2I(1234, 567).ToVector2(2));
        Assert.Equal(Vector2.Zero, new V2I(1234, 567).ToVector2(40));
        Assert.Equal(5, V2I.one.DistanceFromPointToLine(new(0, 5), V2I.zero, new(10, 0)));
        Assert.Equal(4, V2I.one.DistanceFromPointToLine(new(0, 7), V2I.zero, new(3, 4)));
        Assert.Equal(141421, new V2I(100000, 100000).magnitude);
        Assert.Throws<DivideByZeroException>(() => V2I.one.DistanceFromPointToLine(V2I.up, V2I.one, V2I.one));
    }

    [Fact]
    public void Bounds_grow_and_hold_their_edges()
    {
        using var app = new App();
        var bounds = new BoundLBRT(0, 0, 10, 10);
        Assert.True(bounds.In(new(10, 10)) && bounds.Intersect(new(10, 0, 1, 1)) && bounds.In(bounds.RandomPos()));
        Assert.False(bounds.In(new(10.1f, 0)) || bounds.Intersect(new(0, -2, 10, 1)));
        Assert.Equal((new(9, 0), new(10, 0), new(-1, 5)),
            (bounds.PosToCoord(new(9.9f, 0), 10), bounds.PosToCoord(new(10, 0), 10), bounds.PosToCoord(new(-1, 5), 10)));
        Assert.Equal("[(-1, -1)->(11, 11)]", bounds.Expand(1).ToString());
        Assert.Equal("[(-2, 0)->(10, 15)]", bounds.Expand2AccommodateNodes(new(-2, 15)).ToString());
    }

    [Fact]
    public void Rays_and_points_meet_planes()
    {
        var (ground, up) = (new Plane3D(), Vector3.UnitY * 10);
        Assert.Equal(Vector3.Zero, ground.IntersectWithRay(up, -Vector3.UnitY));
        Assert.Equal(Vector3.Zero, ground.IntersectWithRay(up, Vector3.UnitY));
        Assert.Equal(Vector3.PositiveInfinity, ground.IntersectWithRay(up, Vector3.UnitX));
        Assert.Equal(new Vector3(1, 0, 2), new Plane3D { normal = new(0, 3, 0) }.Projection(new(1, 7, 2)));
    }

    [Theory]
    [InlineData(0.5, 0.5, 3, 5)]
    [InlineData(0.2, 0.5, 1.2, 5)]
    [InlineData(0.5, 0.2, 3, 2)]
    [InlineData(0.25, 0.2, 1.2, 2)]
    public void Rates_within_four_corners(float across, float up, float x, float z)
    {
        // Four wide at the top, eight at the bottom, and ten high.
        var shape = new Quadrilateral3D(lb: new(-1, 0, 0), rt: new(5, 0, 10), lt: new(1, 0, 10), rb: new(7, 0, 0));
        Assert.True(Vector3.Distance(new(x, 0, z), shape.CulcRate(across, up)) < 1e-4f, shape.CulcRate(across, up).ToString());
    }

    [Fact]
    public void Areas_lie_on_the_ground()
    {
        var area = new AreaXnZ { center = new(1, 2, 3), halfSize = new(4, 5) };
        Assert.Equal((new Vector3(-3, 0, -2), new(5, 0, 8), new(1, 0, 8)), (area.LB, area.RT, area.CT));
        Assert.Equal("Area((1, 2, 3)(4, 5))", area.ToString());
    }

    [Fact]
    public void What_the_camera_sees_is_found_in_the_scene_and_in_the_interface()
    {
        using var app = new App();
        var eye = new Node("Camera") { Position = new(0, 60, -60), Angles = new(45, 0, 0) }.Add<Camera>();
        var seen = PositionProjector.CameraViewportToSceneQuadrilateral(eye, new());
        foreach (var (corner, x, y) in new[] { (seen.lb, 0, 1), (seen.rt, 1, 0), (seen.lt, 0, 0), (seen.rb, 1, 1) })
        {
            Assert.Equal(0, corner.Y, 0.01f);
            Assert.True(Vector2.Distance(new Vector2(x, y) * App.Screen.Size, eye.ToScreen(corner)!.Value) < 0.1f, $"{corner}");
        }

        var room = new Node("room", App.Interface.Canvases[1]).GetOrAdd<Box>();
        room.Size = new(300, 200);
        room.Offset = new(50, 20);
        App.Interface.Layout();
        var ground = new Node("middle") { Position = PositionProjector.CameraViewportPositionToScenePosition(eye, new(0.5f), new()) };
        var place = PositionProjector.ScenePositionToUILocalPosition(ground, room, eye)!.Value;
        Assert.True(Vector2.Distance(new(-50, -20), place) < 0.1f, place.ToString());
        ground.Position = seen.rt;
        Assert.Equal(new(140, 90), PositionProjector.ScenePositionToUILocalPositionRestricted(ground, room, eye, new(10)));
        Assert.Null(PositionProjector.ScenePositionToUILocalPosition(new Vector3(0, 100, -100), room, eye));
        Assert.Throws<ArgumentException>(() => PositionProjector.ScenePositionToUILocalPosition(ground, null!, eye));
    }
}
