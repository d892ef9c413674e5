using Engine;
using Engine.Ui;

namespace Tests.Window;

[Collection("window")]
public class ClickTests
{
    static readonly int clicks = int.Parse(Environment.GetEnvironmentVariable("CLICKS") ?? "100");

    /// <summary>Half of them on a button, half on the world.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    public void No_click_is_lost_or_counted_twice_however_short_it_is(int framesPerSecond)
    {
        int button = 0, world = 0;
        using var player = new Player(_ =>
        {
            var node = new Node("button", App.Interface.Canvases[1]);
            node.Add<Box>().Size = new(400, 400);
            node.Add<Button>().Add(() => button++);
            App.Gestures.Tapped += _ => world++;
        });
        player.FramesPerSecond = framesPerSecond;
        player.ClickQuickly(new(270, 480), clicks);
        player.ClickQuickly(new(270, 900), clicks);
        Assert.Equal((clicks, clicks), (button, world));
    }
}
