using System.Numerics;
using Engine;
using Engine.Ui;

namespace Tests.Window;

/// <summary>How dark it is behind screens, on a white ground.</summary>
[Collection("window")]
public sealed class ShadeTests : IDisposable
{
    readonly Player player = new(_ => new Node("ground", App.Interface.Canvases[1]).Add<Image>().Sprite = "white");

    public ShadeTests() => (Ground.Width, Ground.Height) = (Length.Fill, Length.Fill);

    static Box Ground => App.Scenes.FindNode("CanvasStatic/ground")!.Get<Box>()!;

    public void Dispose() => player.Dispose();

    Fade Open()
    {
        var screen = new Node("screen", App.Interface.Canvases[2]);
        (screen.Add<Box>().Width, screen.Get<Box>()!.Height) = (Length.Fill, Length.Fill);
        var fade = screen.Add<Fade>();
        screen.Add<Shade>().Colour = new(0, 0, 0, 153);               // lets two fifths through
        return fade;
    }

    int Light(Vector2 at)
    {
        player.Frames(1);
        return player.Pixels()[(int)at.Y * 540 + (int)at.X].R;
    }

    [Fact]
    public void Behind_any_number_of_screens_it_is_as_dark_as_behind_one()
    {
        var corner = new Vector2(20, 900);
        Assert.Equal(255, Light(corner));
        Open();
        Assert.InRange(Light(corner), 99, 105);
        var second = Open();
        foreach (float alpha in new[] { 0, 0.3f, 0.8f, 1 })
        {
            second.Alpha = alpha;
            Assert.InRange(Light(corner), 99, 105);
        }
        Open();
        Assert.InRange(Light(corner), 99, 105);
    }
}
