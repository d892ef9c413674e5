using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Opens the window. Where there can be none the window library would go on without one, and take the whole process with it; but it says so
/// just before, and the player hears why.
/// </summary>
static unsafe class Opening
{
    // The library's errors after which there is no window: no desktop; no OpenGL, too old a version, or none that can draw what is asked for.
    const string NoScreen = "65550", NoLibrary = "Failed to load Xlib";
    static readonly string[] noPicture = ["65542", "65543", "65545"];

    static string title = "";                         // for a callback that knows nothing else

    public static void Open(int width, int height, string title, ConfigFlags flags)
    {
        Opening.title = title;
        try { Raylib.SetTraceLogLevel(TraceLogLevel.Warning); }
        catch (DllNotFoundException error) when (error.Message.Contains("GLIBC"))
        {
            Alarm.Tell(title, $"{title} needs a newer Linux: one with glibc 2.35, like Ubuntu 22.04 or Debian 12.");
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
        if (error.StartsWith(NoScreen) || error.Contains(NoLibrary))
            Alarm.Tell(title, $"{title} finds no screen to play on{(OperatingSystem.IsLinux() ? ": it needs X11, or XWayland" : "")}. ({reason})");
        else if (Array.Exists(noPicture, error.StartsWith))
            Alarm.Tell(title, $"{title} needs a graphics driver with OpenGL 3.3: please install the newest one for your graphics card. ({reason})");
        else return;
        Environment.Exit(1);
    }
}
