using System.Numerics;
using Engine;
using Engine.Render;

namespace Tests.Render;

public sealed class CameraTests
{
    [Theory]
    [InlineData(540, 960, 0, 60)]
    [InlineData(1080, 1920, 45, 110)]
    [InlineData(1600, 900, -120, 50)]
    public void A_place_seen_through_a_pixel_appears_at_that_pixel(int width, int height, float yaw, float up)
    {
        using var app = new App();
        App.Screen.Size = new(width, height);
        var rig = new Node("Rig") { Position = new(20, 0, 30), Yaw = yaw };
        var eye = new Node("Camera", rig) { Position = new(0, up, -up), Angles = new(45, 0, 0) }.Add<Camera>();

        var middle = eye.Through(App.Screen.Size / 2).AtHeight(0)!.Value;
        Assert.True(Vector3.Distance(middle, rig.Position) < .01f);
        foreach (var pixel in (Vector2[])[new(0, 0), new(width, 7), new(width / 3f, height), new(90, 500)])
            Assert.True(Vector2.Distance(pixel, eye.ToScreen(eye.Through(pixel).AtHeight(0)!.Value)!.Value) < .1f);
    }
}
