using System.Diagnostics;
using Engine.Render;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>The real window around a running game: real time, the real pointer, and everything drawn.</summary>
public sealed class Window : IDisposable
{
    const int FramesPerSecond = 45;

    readonly App app;
    readonly WorldPicture world;
    readonly Stopwatch clock = Stopwatch.StartNew();
    readonly Action draw;
    double last;
#if DEBUG
    Resources.Editing? editing;
#endif

    public Window(App app, string title, int width = 540, int height = 960)
    {
        this.app = app;
        draw = Draw;
        SetTraceLogLevel(TraceLogLevel.Warning);
        SetConfigFlags(ConfigFlags.ResizableWindow);
        InitWindow(width, height, title);
        SetWindowMinSize(405, 720);
        SetExitKey(KeyboardKey.Null);
        SetTargetFPS(FramesPerSecond);
        App.Speaker.Open();
        world = new();
    }

    /// <summary>One frame; false when the player has closed the window.</summary>
    public bool Step()
    {
        if (WindowShouldClose()) return false;
        app.Watch(!IsWindowMinimized() && !IsWindowHidden());
        App.Screen.Size = new(GetScreenWidth(), GetScreenHeight());
        App.Pointer.Report(GetMousePosition(), IsMouseButtonDown(MouseButton.Left), GetMouseWheelMove());
        App.Keys.Report(key => IsKeyDown((KeyboardKey)key), Typed());

        App.Speaker.Frame(app.IsWatched);
#if DEBUG
        (editing ??= new()).Frame();               // looks the files over when the game's own components are there
#endif

        double now = clock.Elapsed.TotalSeconds, passed = now - last;
        last = now;
        BeginDrawing();
        app.Frame((float)passed, draw);
        EndDrawing();                                 // also reads the next events and waits for the next frame
        return true;
    }

    static string Typed()
    {
        string text = "";
        for (int letter = GetCharPressed(); letter != 0; letter = GetCharPressed()) text += char.ConvertFromUtf32(letter);
        return text;
    }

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
