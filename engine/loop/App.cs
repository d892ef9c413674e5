using Engine.Audio;
using Engine.Render;
using Engine.Resources;
using Engine.Ui;

namespace Engine;

/// <summary>
/// The running game: everything that would otherwise be global. Code reaches it through the static properties. Tests run many
/// at once, each on its thread; when a thread has several, the one that had the last frame answers.
/// </summary>
public sealed class App : IDisposable
{
    const float LongestFrame = 8 * GameTime.Step;
    const float Slept = 20;                           // seconds between two frames after which the computer must have slept

    [ThreadStatic] static App? running;

    readonly App? before = running;                   // on this thread
    readonly Surroundings surroundings;
    readonly Log log = new();
    readonly GameTime time = new();
    readonly Callbacks callbacks = new();
    readonly Routines routines = new();
    readonly Tweens tweens = new();
    readonly Space space = new();
    readonly Pointer pointer = new();
    readonly Keys keys = new();
    readonly Gestures gestures = new();
    readonly Screen screen = new();
    readonly World world = new();
    readonly Speaker speaker = new();
    readonly Dictionary<Type, object> singles = [];
    readonly Scenes scenes;
    Templates? templates;                             // these two read files, which many a test has no need of
    Interface? @interface;
    float owed;                                       // time not yet spent on fixed steps

    public App(Surroundings? surroundings = null)
    {
        running = this;
        this.surroundings = surroundings ?? new();
        scenes = new();
    }

    static App Running => running ?? throw new InvalidOperationException("No game runs on this thread.");

    public static Surroundings Surroundings => Running.surroundings;
    public static Log Log => Running.log;
    public static GameTime Time => Running.time;
    public static Scenes Scenes => Running.scenes;
    public static Tweens Tweens => Running.tweens;
    public static Space Space => Running.space;
    public static Pointer Pointer => Running.pointer;
    public static Keys Keys => Running.keys;
    public static Gestures Gestures => Running.gestures;
    public static Screen Screen => Running.screen;
    public static World World => Running.world;
    public static Speaker Speaker => Running.speaker;
    public static Templates Templates => Running.templates ??= new();
    public static Interface Interface => Running.@interface ??= new();
    internal static Callbacks Callbacks => Running.callbacks;
    internal static Routines Routines => Running.routines;

    /// <summary>The one object of its type in this game, made when it is first asked for.</summary>
    public static T Single<T>() where T : new()
    {
        if (Running.singles.TryGetValue(typeof(T), out var known)) return (T)known;
        var made = new T();
        Running.singles[typeof(T)] = made;
        return made;
    }

    /// <summary>The player can see the school. While nobody does, the game rests.</summary>
    public bool IsWatched { get; private set; } = true;

    /// <summary>Puts up the first scene and tells it that the player is there.</summary>
    public void Begin(string scene)
    {
        running = this;
        scenes.Load(scene);
        scenes.EndFrame();
        callbacks.Focus(true);
    }

    public void Watch(bool watched)
    {
        if (IsWatched == watched) return;
        running = this;
        IsWatched = watched;
        callbacks.Focus(watched);
    }

    /// <summary>One frame, the same with and without a window: a test passes the seconds by hand and draws nothing.</summary>
    public void Frame(float seconds, Action? draw = null)
    {
        if (!IsWatched) return;
        running = this;
        if (seconds > Slept)
        {
            Watch(false);
            Watch(true);
        }
        seconds = Math.Min(seconds, LongestFrame);
        time.Advance(seconds);
        do
        {
            pointer.GoOn();
            @interface?.Listen();
            gestures.Frame();
        }
        while (pointer.HasMore);
        @interface?.Write();

        for (owed += time.Delta; owed >= GameTime.Step; owed -= GameTime.Step)
        {
            callbacks.FixedStep();
            routines.GoOn(Wait.Phase.Step);
        }

        callbacks.Frame();
        routines.GoOn(Wait.Phase.Frame);
        tweens.Frame();

        @interface?.Settle();
        routines.GoOn(Wait.Phase.EndOfFrame);
        draw?.Invoke();

        scenes.EndFrame();
        routines.Sweep();
        callbacks.Sweep();
        keys.EndFrame();
    }

    /// <summary>Lets game time pass without a window.</summary>
    public void Pass(double seconds, float frame = 1 / 32f)
    {
        for (double left = seconds; left > 1e-6; left -= frame) Frame((float)Math.Min(frame, left));
    }

    /// <summary>The screen is gone, and takes the process with it: the game ends in good order before.</summary>
    internal static void End() => Running.Dispose();

    public void Dispose()
    {
        var other = running == this ? before : running;
        running = this;
        scenes.Close();
        running = other;
    }
}
