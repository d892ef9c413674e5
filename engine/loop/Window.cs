using System.Diagnostics;
using System.Numerics;
using Engine.Render;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>The real window around a running game: real time, the real pointer, and everything drawn.</summary>
public sealed class Window : IDisposable
{
    /// <summary>All that draws the game.</summary>
    sealed record Studio(Frame Frame, WorldPicture World, Overlay Overlay);

    const int Trust = 15;                             // frames for which it keeps its picture: then it gets it again, in case the system has lost it
    const int Rest = 8;                               // frames in which a window that is being dragged may stand still
    const int Narrowest = 324, Lowest = 576, Usual = 960, TitleBar = 40;        // pixels
    const int Nap = 100;                              // milliseconds between two looks whether the player is back

    readonly App app;
    readonly Stopwatch clock = Stopwatch.StartNew(), pace = Stopwatch.StartNew();
    readonly Action draw;
    readonly Desktop? desktop;
    readonly Devices devices;
    Studio? studio;                                   // comes with the first step
    Vector2 pixels;                                   // how many the window has
    int rest;                                         // frames for which it has had as many
    bool isFull;                                      // it fills the screen
    int shown;                                        // frames since the picture was handed to the window: 0 is this one
    TimeSpan seen = App.Surroundings.Uptime;
#if DEBUG
    Resources.Editing? editing;
#endif

    /// <param name="width">With a height, unless the window shall be as large as the screen invites.</param>
    public Window(App app, string title, int width = 0, int height = 0)
    {
        this.app = app;
        draw = Draw;
        // Without AlwaysRun a minimised window hangs until it is shown again: it could neither save nor be closed.
        const ConfigFlags flags = ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow;
        Opening.Open(Math.Max(width, Narrowest), Math.Max(height, Lowest), title, flags);
        if (!OperatingSystem.IsMacOS()) ShowIcon();   // there the program's own is shown
        desktop = Desktop.Ask();
        devices = new(desktop);
        SetWindowMinSize(Narrowest, Lowest);
        TakePlace(width, height);
        ClearWindowState(ConfigFlags.HiddenWindow);
        App.Screen.Size = pixels = App.Surroundings.WindowPixels;
        SetExitKey(KeyboardKey.Null);
        App.Speaker.Open();
    }

    /// <summary>
    /// Makes what draws the game, if it is not there. It needs content that may be missing or damaged: then the window at least stands, and
    /// can say so.
    /// </summary>
    public void Furnish()
    {
        if (studio != null) return;
        var frame = new Frame();
        var world = new WorldPicture(frame);
        var overlay = new Overlay(App.Interface.Canvas, frame, world);
        App.Interface.Canvas.Overlay = overlay;
        studio = new(frame, world, overlay);
    }

    static void ShowIcon()
    {
        var icon = LoadImage(Path.Combine(App.Surroundings.ContentFolder, "icon.png"));
        SetWindowIcon(icon);
        UnloadImage(icon);
    }

    /// <summary>In the middle of what the desktop leaves free, and never larger than that.</summary>
    void TakePlace(int width, int height)
    {
        int screen = GetCurrentMonitor();
        var corner = GetMonitorPosition(screen);
        var free = new Rect(corner.X, corner.Y, GetMonitorWidth(screen), GetMonitorHeight(screen));
        if (free.Height == 0) return;                 // there are systems that do not say
        if (desktop?.Free is { } known) free = free.Overlap(known with { Y = known.Y + TitleBar, Height = known.Height - TitleBar });
        if (height == 0)
        {
            height = Math.Max(Usual, (int)(free.Height * 0.9f));
            width = height * 9 / 16;
        }
        float fit = MathF.Min(1, MathF.Min(free.Width / width, free.Height / height));
        (width, height) = ((int)(width * fit), (int)(height * fit));
        SetWindowSize(width, height);
        SetWindowPosition((int)free.Centre.X - width / 2, (int)free.Centre.Y - height / 2);
    }

    /// <summary>What each frame lasts for the game, however long it really takes: for films. 0 measures it.</summary>
    public float FrameTime { get; set; }

    /// <summary>0 is as many as there can be.</summary>
    public int FramesPerSecond { get; set; } = 45;

    /// <summary>One frame; false when the player has closed the window.</summary>
    public bool Step()
    {
        if (WindowShouldClose() || App.Screen.IsLeft) return false;
        if (App.Screen.IsFull != isFull) Fill();
        Furnish();
        app.Watch(!IsWindowMinimized() && !IsWindowHidden());
        App.Speaker.Frame(app.IsWatched);
        if (!app.IsWatched)
        {
            Thread.Sleep(Nap);
            PollInputEvents();
            Passed();                                 // the game owes nothing for this time
            shown = Trust;                            // and the window may have forgotten everything
            return true;
        }
        FollowSize();
        devices.Listen(App.Screen.Size / new Vector2(GetScreenWidth(), GetScreenHeight()));
#if DEBUG
        (editing ??= new()).Frame();               // looks the files over when the game's own components are there
#endif

        app.Frame(FrameTime > 0 ? FrameTime : Passed(), draw);
        if (shown == 0) SwapScreenBuffer();
        if (FramesPerSecond > 0 && 1.0 / FramesPerSecond - pace.Elapsed.TotalSeconds is > 0 and var left) WaitTime(left);
        pace.Restart();
        PollInputEvents();
        return true;
    }

    /// <summary>Fills the screen, or leaves it. The library would keep it above all other windows, also the one to which the player turns.</summary>
    void Fill()
    {
        isFull = App.Screen.IsFull;
        if (desktop?.Fill(isFull) == true) return;
        ToggleBorderlessWindowed();
        ClearWindowState(ConfigFlags.TopmostWindow);
    }

    /// <summary>While the player drags the window to another size, the picture is stretched; a new one is made when it rests.</summary>
    void FollowSize()
    {
        var now = App.Surroundings.WindowPixels;
        rest = now == pixels ? rest + 1 : 0;
        pixels = now;
        if (rest >= Rest) App.Screen.Size = now;
    }

    /// <summary>Seconds since the last frame. The stopwatch is exact, but rests while the computer sleeps.</summary>
    float Passed()
    {
        var now = App.Surroundings.Uptime;
        double seconds = Math.Max(clock.Elapsed.TotalSeconds, (now - seen).TotalSeconds);
        clock.Restart();
        seen = now;
        return (float)seconds;
    }

    void Draw()
    {
        var (frame, world, overlay) = studio!;
        frame.Begin();
        world.GoOn();
        bool isNew = true;
        if (WorldPicture.Draws(WorldPicture.Parts.Screens))
        {
            App.Interface.Paint();
            isNew = overlay.Draw();
        }
        else world.Draw();
        shown = isNew || rest <= Rest || shown == Trust ? 0 : shown + 1;
        if (shown == 0) frame.Show();
        Rlgl.DisableFramebuffer();
    }

    /// <summary>Writes what the window shows into a picture file.</summary>
    public void SavePicture(string file)
    {
        var image = LoadImageFromScreen();
        ExportImage(image, file);
        UnloadImage(image);
    }

    public void Dispose()
    {
        App.Speaker.Dispose();
        studio?.World.Dispose();
        CloseWindow();
    }
}
