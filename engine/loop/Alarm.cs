using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Words for a player whom no window of ours can reach: in a box of the system's own, or else on the terminal.</summary>
public static partial class Alarm
{
    const uint Error = 0x10, OnTop = 0x40000;         // what the box of Windows shows, and where
    static readonly string[] screens = ["DISPLAY", "WAYLAND_DISPLAY"];

    public static void Tell(string title, string words)
    {
        Log.Reader(Severity.Error, words);
        if (OperatingSystem.IsWindows()) _ = MessageBoxW(0, words, title, Error | OnTop);
        else if (OperatingSystem.IsMacOS())
            Ask("osascript", "-e", "on run argv", "-e", "display alert (item 1 of argv) message (item 2 of argv)", "-e", "end run", title, words);
        else if (Array.Exists(screens, name => Environment.GetEnvironmentVariable(name) is { Length: > 0 }))
            _ = Ask("zenity", "--error", "--no-markup", "--width=400", "--title", title, "--text", words)
                || Ask("kdialog", "--title", title, "--error", words)
                || Ask("xmessage", "-center", "-title", title, words.Replace(". ", ".\n").Replace(": ", ":\n"))
                || Ask("notify-send", title, words);
    }

    /// <summary>False if the system has no such program.</summary>
    static bool Ask(string program, params string[] words)
    {
        try
        {
            using var box = Process.Start(program, words);
            box.WaitForExit();
            return true;
        }
        catch (Win32Exception) { return false; }
    }

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string words, string title, uint kind);
}
