using System.Numerics;
using Engine;
using Engine.Render;
using Raylib_cs;

namespace Tests.Window;

/// <summary>
/// Plays the game in its real window as a person would: looks where a thing is, moves the mouse there and presses.
/// Every act lets the game run on until it has been seen.
/// </summary>
sealed class Player : IDisposable
{
    const uint LeftButton = 1, WheelUp = 4, WheelDown = 5;
    const double Breath = 0.25;                       // seconds between two taps: whoever is faster taps by mistake
    const int ShortHold = 3;                          // frames: a person presses that long, and polling sees it
    const float Frame = 1 / 32f;

    readonly App app;
    readonly Engine.Window window;
    readonly nint display = Reach();
    double lastTap;

    /// <param name="begin">Defines the scenes and begins the first.</param>
    public Player(Action<App> begin, int width = 540, int height = 960, Surroundings? surroundings = null)
    {
        app = new App(surroundings);
        window = new Engine.Window(app, "Test", width, height) { FrameTime = Frame, FramesPerSecond = 0 };
        Silence.Begin();
        begin(app);
        Frames(2);
    }

    /// <summary>The screen's server. Where there is none, as in an editor on a machine without a screen, the test is skipped.</summary>
    public static nint Reach()
    {
        nint display = OperatingSystem.IsLinux() ? XInput.XOpenDisplay(null) : 0;
        Assert.SkipWhen(display == 0, "There is no screen to play on; ./test brings one.");
        return display;
    }

    /// <summary>Waits without looking: only the last frame is drawn.</summary>
    public void Wait(double seconds)
    {
        app.Pass(seconds - Frame, Frame);
        window.Step();
    }

    public void Frames(int count)
    {
        for (int i = 0; i < count; i++) window.Step();
    }

    /// <summary>From now on the game lasts as long as it really does.</summary>
    public void FollowClock() => window.FrameTime = 0;

    /// <summary>No faster than this. Without it the game runs as fast as it can: its clock is the player's.</summary>
    public int FramesPerSecond { set => window.FramesPerSecond = value; }

    public void Tap(string node) => Tap(Seen.Place(node));

    public void Tap(Vector2 at)
    {
        if (App.Time.Real < lastTap + Breath) Wait(Breath);
        Move(at);
        Press(true);
        Press(false);
        lastTap = App.Time.Real;
    }

    /// <summary>Clicks as quick as a hand or a pad can: for 1 to 30 ms, as long apart, whatever the game does meanwhile.</summary>
    public void ClickQuickly(Vector2 at, int times)
    {
        Move(at);
        var hand = Task.Run(() =>
        {
            nint own = XInput.XOpenDisplay(null);
            var random = new Random(5);
            for (int i = 0; i < 2 * times; i++)
            {
                XInput.XTestFakeButtonEvent(own, LeftButton, 1 - i % 2, 0);
                XInput.XSync(own, 0);
                Thread.Sleep(random.Next(1, 30));
            }
            XInput.XCloseDisplay(own);
        });
        while (!hand.IsCompleted) Frames(1);
        hand.Wait();
        Show(ShortHold);
    }

    public void Drag(Vector2 from, Vector2 to, int frames = 12)
    {
        Move(from);
        Press(true);
        for (int i = 1; i <= frames; i++) Move(Vector2.Lerp(from, to, i / (float)frames), 1);
        Press(false);
    }

    /// <summary>Turns the wheel: up brings things nearer.</summary>
    public void Scroll(Vector2 at, int steps)
    {
        Move(at);
        uint button = steps > 0 ? WheelUp : WheelDown;
        for (int i = 0; i < Math.Abs(steps); i++)
        {
            XInput.XTestFakeButtonEvent(display, button, 1, 0);
            XInput.XTestFakeButtonEvent(display, button, 0, 0);
            Show(1);
        }
        Show(1);                                      // the last turn is read at the end of a frame and felt in the next
    }

    /// <summary>Puts the window away, or brings it back, as a desktop does when asked.</summary>
    public void Minimise(bool away)
    {
        const int normal = 1, iconic = 3, formatOfLongs = 32;
        Move(new(100));
        XInput.XQueryPointer(display, XInput.XDefaultRootWindow(display), out _, out nint shown, out _, out _, out _, out _, out _);
        nint state = XInput.XInternAtom(display, "WM_STATE", 0);
        XInput.XChangeProperty(display, shown, state, state, formatOfLongs, 0, [away ? iconic : normal, 0], 2);
        Show(2);
    }

    /// <summary>Puts bars on the desktop, as most have: what they leave free, or nothing to take them away.</summary>
    public static void LeaveFree(params nint[] area)
    {
        const int numbers = 6, formatOfLongs = 32;
        nint display = Reach(), root = XInput.XDefaultRootWindow(display);
        XInput.XChangeProperty(display, root, XInput.XInternAtom(display, "_NET_WORKAREA", 0), numbers, formatOfLongs, 0, area, area.Length);
        XInput.XCloseDisplay(display);
    }

    /// <summary>Types letters and digits.</summary>
    public void Type(string text)
    {
        foreach (char letter in text) Press(letter);
    }

    /// <summary>Presses keys, named by their numbers in X, one after the other, and lets them go.</summary>
    public void Press(params uint[] keys)
    {
        foreach (bool down in new[] { true, false })
            foreach (uint key in keys)
            {
                XInput.XTestFakeKeyEvent(display, XInput.XKeysymToKeycode(display, key), down ? 1 : 0, 0);
                Show(1);
            }
    }

    /// <summary>Lets the game run until something is so, and fails by name when it does not come about.</summary>
    public void Until(Func<bool> condition, string what)
    {
        const int patience = 500;
        for (int i = 0; !condition(); i++)
        {
            if (i == patience) throw Puzzled(what);
            Wait(0.25);
        }
    }

    TimeoutException Puzzled(string what)
    {
        string picture = Path.Combine(AppContext.BaseDirectory, "puzzled.png");
        Picture(picture);
        return new($"It never happened: {what}. What the player saw instead is in {picture}.");
    }

    /// <summary>Takes a picture of the window.</summary>
    public void Picture(string file)
    {
        Frames(1);
        window.SavePicture(file);
    }

    /// <summary>What the window shows.</summary>
    public unsafe Colour[] Pixels()
    {
        var image = Raylib.LoadImageFromScreen();
        var pixels = new ReadOnlySpan<Colour>(image.Data, image.Width * image.Height).ToArray();
        Raylib.UnloadImage(image);
        return pixels;
    }

    public void Move(Vector2 to, int frames = 2)
    {
        var corner = Raylib.GetWindowPosition();
        XInput.XTestFakeMotionEvent(display, -1, (int)(corner.X + to.X), (int)(corner.Y + to.Y), 0);
        Show(frames);
    }

    void Press(bool down)
    {
        XInput.XTestFakeButtonEvent(display, LeftButton, down ? 1 : 0, 0);
        Show(ShortHold);
    }

    void Show(int frames)
    {
        XInput.XSync(display, 0);
        Frames(frames);
    }

    public void Dispose()
    {
        window.Dispose();
        app.Dispose();
        XInput.XCloseDisplay(display);
    }
}
