using System.Diagnostics;
using System.Numerics;
using System.Text;
using Engine.Render;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>The real window around a running game: real time, the real pointer, and everything drawn.</summary>
public sealed class Window : IDisposable
{
    const int FramesPerSecond = 45;
    const int Rest = 8;                               // frames in which a window that is being dragged may stand still

    readonly App app;
    readonly WorldPicture world;
    readonly Stopwatch clock = Stopwatch.StartNew();
    readonly Action draw;
    Vector2 size;
    int rest;                                         // frames for which it has had that size
    DateTime seen = App.Surroundings.UtcNow;
    readonly Desktop? desktop;
    bool isHeld;                                      // the left button
    int doubts;                                       // frames in which the window library thinks otherwise
#if DEBUG
    Resources.Editing? editing;
#endif

    public Window(App app, string title, int width = 540, int height = 960)
    {
        this.app = app;
        draw = Draw;
        SetTraceLogLevel(TraceLogLevel.Warning);
        // Without AlwaysRun a minimised window hangs until it is shown again: it could neither save nor be closed.
        SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow);
        InitWindow(width, height, title);
        SetWindowMinSize(324, 576);
        FitScreen(width, height);
        App.Screen.Size = size = new(GetScreenWidth(), GetScreenHeight());
        SetExitKey(KeyboardKey.Null);
        SetTargetFPS(FramesPerSecond);
        desktop = Desktop.Ask();
        App.Speaker.Open();
        world = new();
    }

    /// <summary>Many a laptop's screen is lower than the window asked for.</summary>
    static void FitScreen(int width, int height)
    {
        int screen = GetCurrentMonitor(), wide = GetMonitorWidth(screen), high = GetMonitorHeight(screen);
        if (height <= high || high == 0) return;
        (width, height) = (width * high * 85 / 100 / height, high * 85 / 100);          // with room for its title and the task bar
        SetWindowSize(width, height);
        SetWindowPosition((wide - width) / 2, (high - height) / 2);
    }

    /// <summary>What each frame lasts for the game, however long it really takes: for films. 0 measures it.</summary>
    public float FrameTime { get; set; }

    /// <summary>One frame; false when the player has closed the window.</summary>
    public bool Step()
    {
        if (WindowShouldClose()) return false;
        app.Watch(!IsWindowMinimized() && !IsWindowHidden());
        if (app.IsWatched) Listen();
        App.Speaker.Frame(app.IsWatched);
#if DEBUG
        (editing ??= new()).Frame();               // looks the files over when the game's own components are there
#endif

        BeginDrawing();
        app.Frame(FrameTime > 0 ? FrameTime : Passed(), draw);
        EndDrawing();                                 // also reads the next events and waits for the next frame
        return true;
    }

    /// <summary>Only while the game runs, or it would miss that a finger was lifted.</summary>
    void Listen()
    {
        FollowSize();
        ListenToMouse();
        App.Keys.Report(key => IsKeyDown((KeyboardKey)key), Typed());
    }

    void ListenToMouse()
    {
        var scale = App.Screen.Size / size;
        bool isDown = IsMouseButtonDown(MouseButton.Left);
        doubts = isDown == isHeld ? 0 : doubts + 1;
        while (desktop != null && desktop.Acts.TryDequeue(out var act))
        {
            App.Pointer.Report(act.At * scale, isHeld = act.Down ?? isHeld, act.Wheel);
            doubts = 0;                               // the library may hear of it a frame later
        }
        // When it stays with its opinion, the system has kept a release to itself.
        if (desktop == null || doubts > 1) isHeld = isDown;
        App.Pointer.Report(GetMousePosition() * scale, isHeld, desktop == null ? GetMouseWheelMove() : 0);
    }

    /// <summary>While the player drags the window to another size, the picture is stretched; a new one is made when it rests.</summary>
    void FollowSize()
    {
        var now = new Vector2(GetScreenWidth(), GetScreenHeight());
        rest = now == size ? rest + 1 : 0;
        size = now;
        if (rest >= Rest) App.Screen.Size = now;
    }

    /// <summary>Seconds since the last frame. The stopwatch rests while the computer sleeps, the calendar does not.</summary>
    float Passed()
    {
        double seconds = Math.Max(clock.Elapsed.TotalSeconds, (App.Surroundings.UtcNow - seen).TotalSeconds);
        clock.Restart();
        seen = App.Surroundings.UtcNow;
        return (float)seconds;
    }

    /// <summary>What was typed, in the order of the keys: a \b takes a letter back, and Ctrl+V brings what was copied elsewhere.</summary>
    static string Typed()
    {
        string text = "";
        for (var key = (KeyboardKey)GetKeyPressed(); key != KeyboardKey.Null; key = (KeyboardKey)GetKeyPressed())
        {
            App.Keys.Press((Key)key);
            bool isCommand = IsKeyDown(KeyboardKey.LeftControl) || IsKeyDown(KeyboardKey.RightControl) || IsKeyDown(KeyboardKey.LeftSuper);
            if (key == KeyboardKey.Backspace) text += '\b';
            else if (isCommand) text += key == KeyboardKey.V ? GetClipboardText_() : "";
            else if (key < KeyboardKey.Escape) text += Letter(GetCharPressed());
        }
        for (int letter = GetCharPressed(); letter != 0; letter = GetCharPressed()) text += Letter(letter);
        return IsKeyPressedRepeat(KeyboardKey.Backspace) ? text + '\b' : text;
    }

    /// <summary>Some systems send halves of a letter.</summary>
    static string Letter(int code) => code != 0 && Rune.TryCreate(code, out var letter) ? letter.ToString() : "";

    void Draw()
    {
        ClearBackground(Color.Black);
        world.Draw();
        App.Interface.Paint();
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
        world.Dispose();
        CloseWindow();
    }
}
