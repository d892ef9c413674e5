using System.Diagnostics;
using Engine;
using Engine.Render;
using Game.Framework;
using Tests.Game;

namespace Bench;

/// <summary>What it takes to open each of the school's screens, and what a frame of it costs while nothing moves.</summary>
static class Screens
{
    const int Settling = 60, Rounds = 24, Frames = 8;         // frames until it has come; then so often this many, with it and without

    /// <param name="names">Those to look at, or "all". The first openings of a single one are those of a game that has just begun.</param>
    public static void Tell(string names, Engine.Window window)
    {
        window.FrameTime = 1 / 45f;
        WorldPicture.LeftOut = WorldPicture.Parts.World;
        for (int i = 0; i < 3 * Settling; i++) window.Step();         // the quiet moments that a player leaves it, too
        Console.WriteLine("the slowest frame while it opens, ms | all cores | a frame of it | all cores");
        CloseAll(window);
        Tell("(none)", 0, 0, window);
        foreach (var (page, open) in EveryScreen.All)
        {
            if (names != "all" && !names.Split(',').Contains(page.Name)) continue;
            double slowest = 0, work = 0;
            for (int i = 0; i < Settling; i++)
            {
                double began = Clock(), busy = Work();
                if (i == 0) open();
                window.Step();
                if (Clock() - began > slowest) (slowest, work) = (Clock() - began, Work() - busy);
            }
            Tell(page.Name, slowest, work, window);
            CloseAll(window);
        }
    }

    /// <summary>Also what the game has opened by itself meanwhile: it would lie over all the others.</summary>
    static void CloseAll(Engine.Window window)
    {
        foreach (var (page, _) in EveryScreen.All) UIMgr.Instance.CloseUIPage(page);
        for (int i = 0; i < Settling; i++) window.Step();
    }

    static void Tell(string name, double slowest, double work, Engine.Window window)
    {
        var (time, busy) = Still(window);
        Console.WriteLine($"{name,-24}{slowest,7:F1}{work,7:F1}{time,9:F2}{busy,7:F2}");
    }

    /// <summary>The middle of many rounds: other programs disturb some of them.</summary>
    static (double Time, double Work) Still(Engine.Window window)
    {
        var times = new double[Rounds];
        var works = new double[Rounds];
        for (int i = 0; i < Rounds; i++)
            foreach (int sign in new[] { 1, -1 })
            {
                WorldPicture.LeftOut = WorldPicture.Parts.World | (sign < 0 ? WorldPicture.Parts.Screens : 0);
                window.Step();
                double began = Clock(), busy = Work();
                for (int k = 0; k < Frames; k++) window.Step();
                times[i] += sign * (Clock() - began) / Frames;
                works[i] += sign * (Work() - busy) / Frames;
            }
        WorldPicture.LeftOut = WorldPicture.Parts.World;
        Array.Sort(times);
        Array.Sort(works);
        return (times[Rounds / 2], works[Rounds / 2]);
    }

    static double Clock() => Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
    static double Work() => Environment.CpuUsage.TotalTime.TotalMilliseconds;
}
