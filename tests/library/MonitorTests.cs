using Engine;
using Engine.Render;
using Engine.Ui;
using Kembrel;
using Tests.Ui;
using Monitor = Kembrel.Monitor;

namespace Tests.Library;

public sealed class MonitorTests : IDisposable
{
    readonly Desk desk = new();
    readonly Monitor monitor;

    public MonitorTests()
    {
        _ = App.Interface;
        monitor = Monitor.LazyInst;
    }

    public void Dispose() => desk.Dispose();

    static Text[] Lines => [.. Seen.Node("CanvasGuide/Monitor").Children.Skip(1)
        .Select(line => line.Get<Text>()!).Where(text => text.Words != "")];

    [Fact]
    public void It_counts_and_shows_frames()
    {
        desk.Frames(1);
        Assert.Equal(64, monitor.fps, 0.01f);         // half of a steady 1/32 s
        desk.Frames(1);
        Assert.Equal(42.67f, monitor.fps, 0.01f);
        Assert.Equal(["FPS 43", "FPS(AVG) 32", "Update 2", "FUpdate 4", "Time 0.0625", "FixedTime 0.0625"],
            Lines.Select(line => line.Words));
        Assert.Equal(202, Seen.Node("Monitor/save").Get<Box>()!.Place.Y);
    }

    [Fact]
    public void What_was_measured_is_shown_and_can_be_saved()
    {
        monitor.CreateMonitor("slow")(() => Thread.Sleep(8));
        monitor.CreateMonitor("quick")();
        foreach (string? step in new[] { "ignored", "first", null, null }) monitor.Step("walk", step);
        monitor.Step("gone");
        monitor.DelStep("gone");
        monitor["mood"] = "calm";
        desk.Frames(1);
        monitor.IncUFrameMonitor("draw", 2);
        monitor.IncUFrameMonitor("draw", 3);
        desk.Frames(1);

        var lines = Lines.Skip(6).ToArray();
        Assert.Equal(["slow", "quick", "walk", "first", "step1", "step2"], lines.Take(6).Select(line => line.Words.Split(' ')[0]));
        Assert.Equal(["u.T(2) 1:", "draw 5", "marks 1:", "mood calm"], lines.Skip(6).Select(line => line.Words));
        Assert.Equal("walk 3", lines[2].Words);
        foreach (var line in lines.Take(2))           // what took long is red
            Assert.Equal(int.Parse(line.Words.Split(' ')[1]) > 6 ? new Colour(255, 0, 0) : null, line.Tint);
        Assert.NotNull(lines[0].Tint);

        monitor.Save(new(2026, 3, 3, 9, 5, 0));
        string[] saved = File.ReadAllLines("monitor_3_3_9_5.log");
        File.Delete("monitor_3_3_9_5.log");
        Assert.Equal(["slow", "quick", "", "", "walk", "first", "step1", "step2", ""], saved.Select(line => line.Split(", ")[0]));
    }

    [Fact]
    public void What_belongs_to_a_frame_ends_in_it()
    {
        monitor.CreateUFrameMonitor("short")();
        var late = monitor.CreateUFrameMonitor("long");
        var lateStep = monitor.CreateFFrameMonitor("long");
        desk.Frames(1);
        Assert.Equal("UFrameMonitor: cannot escape frame.", Assert.Throws<InvalidOperationException>(late).Message);
        Assert.Equal("FFrameMonitor: cannot escape frame.", Assert.Throws<InvalidOperationException>(lateStep).Message);
    }

    [Fact]
    public void Old_frames_are_forgotten()
    {
        var frames = new FrameMonitor();
        for (int frame = 0; frame < 1000; frame++) frames.Inc(frame, "draw", frame);
        Assert.InRange(frames.Count, 100, 500);
        Assert.Equal(1000, frames.Inc(999, "draw", 1));
        Assert.Equal(1000, frames.current["draw"]);
    }
}
