using System.Numerics;
using Engine;
using Game.Data;

namespace Tests.Game;

/// <summary>A game without a window, with a calendar, dice and a save folder of its own. Time passes when the test says so.</summary>
public abstract class TestGame : IDisposable
{
    const float LongFrame = 8 * GameTime.Step;        // the longest that the game takes in one piece

    App? app;

    public Almanac Almanac { get; } = new() { SaveFolder = Directory.CreateTempSubdirectory("lanterns").FullName };

    /// <summary>Opens parts of the game that wait for honour.</summary>
    public static void Unlock(params ReadOnlySpan<UnlockSystemEnum> parts)
    {
        foreach (var part in parts) User.ShareData.UnLockSystemStateMap[(int)part] = true;
    }

    /// <summary>All but the broom, which sweeps by itself.</summary>
    public static void UnlockAll() => Unlock([.. Enum.GetValues<UnlockSystemEnum>().Where(part => part != UnlockSystemEnum.AutoState)]);

    /// <summary>A new game in place of the one that ran.</summary>
    protected App Open()
    {
        Stop();
        app = new(Almanac);
        App.Screen.Size = new(1080, 1920);            // a pixel for each unit
        return app;
    }

    /// <summary>The player closes the window.</summary>
    public void Stop()
    {
        if (app == null) return;
        var now = Almanac.Uptime;
        app.Dispose();
        app = null;
        Almanac.Skipped = now;                        // the next game's seconds begin at 0
    }

    /// <summary>The player minimises the window, or looks at it again.</summary>
    public void Watch(bool watched) => app!.Watch(watched);

    public void Pass(double seconds, float frame = 1 / 32f) => app!.Pass(seconds, frame);

    /// <summary>An hour of the first school takes two seconds.</summary>
    public void PassHours(double hours) => Pass(3600 * hours, LongFrame);

    /// <summary>A quick tap on something that is seen: "ConfirmView/okBtn".</summary>
    public void Tap(string path) => Tap(Seen.Place(path));

    public void Tap(Vector2 at)
    {
        Touch(at, true);
        Touch(at, false);
    }

    public void Drag(Vector2 from, Vector2 to, int frames = 12)
    {
        for (int i = 0; i <= frames; i++) Touch(Vector2.Lerp(from, to, i / (float)frames), true);
        Touch(to, false);
    }

    void Touch(Vector2 at, bool down)
    {
        App.Pointer.Report(at, down, 0);
        Pass(1 / 32f);
    }

    /// <summary>Lets the game run until something is so, and fails by name when it does not come about.</summary>
    public void Until(Func<bool> condition, string what)
    {
        const double patience = 60;
        for (double end = App.Time.Real + patience; !condition(); Pass(0.1))
            if (App.Time.Real > end) Assert.Fail($"It never happened: {what}.");
    }

    public void Dispose()
    {
        Stop();
        Directory.Delete(Almanac.SaveFolder, true);
        GC.SuppressFinalize(this);
    }
}
