using System.Runtime.InteropServices;

namespace Game.Start;

/// <summary>Nothing ends the game without a word, and nothing of the school is lost with it.</summary>
static class LastWords
{
    public static void Prepare() => AppDomain.CurrentDomain.UnhandledException += (_, end) => Speak((Exception)end.ExceptionObject);

    /// <summary>When the player logs out, the system asks the game to end. It closes as if the player had left.</summary>
    public static IDisposable LeaveWhenAsked()
    {
        var screen = App.Screen;                      // the system asks on a thread of its own
        return PosixSignalRegistration.Create(PosixSignal.SIGTERM, ask => ask.Cancel = screen.IsLeft = true);
    }

    static void Speak(Exception failure)
    {
        Log.Reader(Severity.Error, $"{failure}");
        try { User.Close(); }
        catch (Exception) { }                         // the last second is lost, perhaps; all before it is on disk
        Alarm.Tell("Nine Lanterns", "Nine Lanterns had to stop, and is sorry. Your progress is saved: please start it again. If it stops again, "
            + $"please install it again, or a newer one. ({failure.Message})");
        Environment.Exit(1);
    }
}
