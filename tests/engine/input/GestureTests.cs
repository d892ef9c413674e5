using System.Numerics;
using Engine;
using Engine.Ui;

namespace Tests.Input;

public sealed class GestureTests : IDisposable
{
    readonly App app = new();
    readonly List<string> heard = [];

    public GestureTests()
    {
        var gestures = App.Gestures;
        gestures.Tapped += at => heard.Add($"tap {at.X}");
        gestures.DragStarted += drag => heard.Add($"drag from {drag.Start.X}");
        gestures.Dragged += drag => heard.Add($"{drag.Start.X}-{drag.Now.X}");
        gestures.DragEnded += drag => heard.Add($"drag end {drag.Now.X}");
        gestures.Pinched += by => heard.Add($"pinch {by}");
        gestures.PinchEnded += _ => heard.Add("pinch end");
    }

    public void Dispose() => app.Dispose();

    /// <summary>Each word is a place along x and half a second, or with "!" a single frame; "^" lifts the finger there.</summary>
    void Play(string moves)
    {
        foreach (string move in moves.Split(' '))
        {
            App.Pointer.Report(new(int.Parse(move.Trim('!', '^')), 0), !move.Contains('^'));
            app.Pass(move.Contains('!') || move.Contains('^') ? 1 / 32f : 0.5);
        }
    }

    [Theory]
    [InlineData("100! 103! 103^", "tap 100")]
    [InlineData("100 100 100^", "")]
    [InlineData("100! 120! 120 150! 160^", "drag from 100, 100-120, 100-150, 100-160, drag end 160")]
    [InlineData("100 100 130! 130^", "drag from 100, 100-130, drag end 130")]
    [InlineData("100! 130! 130^ 50! 50^", "drag from 100, 100-130, drag end 130, tap 50")]
    public void A_touch_becomes_one_gesture_at_most(string moves, string expected)
    {
        Play(moves);
        Assert.Equal(expected, string.Join(", ", heard));
    }

    [Fact]
    public void A_touch_that_began_on_the_interface_never_reaches_the_world()
    {
        var panel = new Node("panel", App.Interface.Canvases[1]).Add<Button>();
        panel.Box.Size = App.Interface.Canvas.Size;
        Play("100! 100 300! 300^");
        Assert.Empty(heard);
        panel.Node.Remove();
        Play("300! 300^");
        Assert.Equal(["tap 300"], heard);
    }

    [Fact]
    public void The_wheel_is_a_pinch_that_ends_shortly_after_its_last_step()
    {
        for (int i = 0; i < 3; i++)
        {
            App.Pointer.Report(Vector2.Zero, false, i - 1);
            app.Pass(0.0625);
        }
        Assert.Equal(["pinch -20", "pinch 20"], heard);
        app.Pass(1);
        Assert.Equal(["pinch -20", "pinch 20", "pinch end"], heard);
    }

    [Fact]
    public void All_that_happens_between_two_frames_counts_in_its_order()
    {
        foreach (string move in "100 100^ 50 50^ 200 300 300^ 10".Split(' '))
            App.Pointer.Report(new(int.Parse(move.Trim('^')), 0), !move.Contains('^'));
        app.Pass(1 / 32f);
        Assert.Equal(["tap 100", "tap 50", "drag from 200", "200-300", "drag end 300"], heard);
        Play("10^");                                  // was still down
        Assert.Equal("tap 10", heard[^1]);
    }

    [Fact]
    public void Keys_are_news_for_one_frame()
    {
        var seen = new List<string>();
        new Node().Add(new Watcher(() => seen.Add($"{App.Keys.WentDown(Key.Escape)} {App.Keys.IsDown(Key.Escape)} {App.Keys.Typed}")));
        App.Keys.Report(key => key == Key.Escape, "é");
        app.Pass(2 / 32f);
        Assert.Equal(["True True é", "False True "], seen);

        App.Keys.Press(Key.Escape);                   // up and down again, quicker than anybody looked
        App.Keys.Report(key => key == Key.Escape);
        app.Pass(2 / 32f);
        Assert.Equal(["True True ", "False True "], seen[2..]);
    }

    sealed class Watcher(Action look) : Component, IFrame
    {
        public void Frame() => look();
    }
}
