using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>Words for a player whom no window of ours can reach: in a box of the system's own, or else on the terminal.</summary>
public static unsafe partial class Alarm
{
    const uint Error = 0x10, OnTop = 0x40000;         // what the box of Windows shows, and where

    // The window library's errors after which there is no window: no desktop; no OpenGL, too old a version, or none that can draw what is asked for.
    const string NoScreen = "65550";
    static readonly string[] noPicture = ["65542", "65543", "65545"];

    static readonly string[] screens = ["DISPLAY", "WAYLAND_DISPLAY"];
    static string title = "";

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

    /// <summary>
    /// Opens the window. Where there can be none the window library would go on without one, and take the whole process with it; but it says so
    /// just before.
    /// </summary>
    internal static void OpenWindow(int width, int height, string title, ConfigFlags flags)
    {
        Alarm.title = title;
        try { Raylib.SetTraceLogLevel(TraceLogLevel.Warning); }
        catch (DllNotFoundException error) when (error.Message.Contains("GLIBC"))
        {
            Tell(title, $"{title} needs a newer Linux: one with glibc 2.35, like Ubuntu 22.04 or Debian 12.");
            Environment.Exit(1);
        }
        Raylib.SetConfigFlags(flags);
        Raylib.SetTraceLogCallback(&Hear);
        Raylib.InitWindow(width, height, title);
        Raylib.SetTraceLogCallback(null);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Hear(int severity, sbyte* text, sbyte* values)
    {
        if (Logging.GetLogMessage((nint)text, (nint)values).Split("GLFW: Error: ") is not [_, var error]) return;
        string reason = error[(error.IndexOf(": ", StringComparison.Ordinal) + 2)..];
        if (error.StartsWith(NoScreen))
            Tell(title, $"{title} finds no screen to play on{(OperatingSystem.IsLinux() ? ": it needs X11, or XWayland" : "")}. ({reason})");
        else if (Array.Exists(noPicture, error.StartsWith))
            Tell(title, $"{title} needs a graphics driver with OpenGL 3.3: please install the newest one for your graphics card. ({reason})");
        else return;
        Environment.Exit(1);
    }

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string words, string title, uint kind);
}
