using Engine;
using Engine.Render;
using Game.Framework;
using Tests.Game;

namespace Bench;

/// <summary>
/// What it takes to open each of the school's screens, and what it adds to a frame: as it is, and while time stands still, so that nothing
/// moves. The latter is less than nothing where the whole picture stays and the window need not be given another one.
/// </summary>
static class Screens
{
    const int Settling = 60, Rounds = 40, Frames = 4;         // frames until it has come; then so often this many, with it and without

    /// <param name="names">Those to look at, or "all". The first openings of a single one are those of a game that has just begun.</param>
    /// <param name="shots">A folder for a picture of each, to compare with others; or nothing. The world is behind them, so opening takes longer.</param>
    public static void Tell(string names, Engine.Window window, string shots)
    {
        if (shots != "") Directory.CreateDirectory(shots);
        window.FrameTime = 1 / 45f;
        WorldPicture.LeftOut = WorldPicture.Parts.World;
        for (int i = 0; i < 3 * Settling; i++) window.Step();         // the quiet moments that a player leaves it, too
        Console.WriteLine("the slowest frame while it opens, ms | all cores | a frame of it | all cores | while nothing moves | all cores");
        CloseAll(window);
        Tell("(none)", 0, 0, window);
        foreach (var (page, open) in EveryScreen.All)
        {
            if (names != "all" && !names.Split(',').Contains(page.Name)) continue;
            if (shots != "") WorldPicture.LeftOut = WorldPicture.Parts.None;
            double slowest = 0, work = 0;
            for (int i = 0; i < Settling; i++)
            {
                double began = Timing.Now, busy = Timing.Work;
                if (i == 0) open();
                window.Step();
                if (Timing.Now - began > slowest) (slowest, work) = (Timing.Now - began, Timing.Work - busy);
            }
            if (shots != "") window.SavePicture(Path.Combine(shots, page.Name + ".png"));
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
        var missing = IsWorldAlive(window) ? WorldPicture.Parts.None : WorldPicture.Parts.World;
        var (time, busy) = Added(window, missing);
        App.Time.Scale = 0;
        for (int i = 0; i < Settling; i++) window.Step();
        var (still, stillBusy) = Added(window, missing);
        App.Time.Scale = 1;
        Console.WriteLine($"{name,-24}{slowest,7:F1}{work,7:F1}{time,9:F2}{busy,7:F2}{still,9:F2}{stillBusy,7:F2}");
    }

    /// <summary>What lies over it then has to go with it; what hides it, or makes it slow, is better measured alone.</summary>
    static bool IsWorldAlive(Engine.Window window)
    {
        WorldPicture.LeftOut = WorldPicture.Parts.None;
        for (int i = 0; i < 3; i++)
        {
            window.Step();
            if (WorldPicture.Calls <= 1) return false;                // one lays the screen over it
        }
        return true;
    }

    /// <summary>The difference between frames with it and without: the middle one of many, since other programs disturb.</summary>
    static (double Time, double Work) Added(Engine.Window window, WorldPicture.Parts missing)
    {
        var times = new double[Rounds];
        var works = new double[Rounds];
        for (int i = 0; i < 2 * Rounds; i++)
        {
            bool without = (i / 2 + i) % 2 == 0;                      // each comes first as often as second
            WorldPicture.LeftOut = missing | (without ? WorldPicture.Parts.Screens : WorldPicture.Parts.None);
            window.Step();
            double began = Timing.Now, busy = Timing.Work;
            for (int k = 0; k < Frames; k++) window.Step();
            int sign = without ? -1 : 1;
            times[i / 2] += sign * (Timing.Now - began) / Frames;
            works[i / 2] += sign * (Timing.Work - busy) / Frames;
        }
        WorldPicture.LeftOut = WorldPicture.Parts.World;
        return (times.Order().ElementAt(Rounds / 2), works.Order().ElementAt(Rounds / 2));
    }
}
