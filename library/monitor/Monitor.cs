using System.Diagnostics;
using Engine;
using Engine.Render;

namespace Kembrel;

/// <summary>
/// Counts frames and measures whatever somebody wants to know, in milliseconds. From its first use on it shows all that over the
/// screen, and takes memory in each frame to do so.
/// </summary>
public sealed class Monitor : Singleton<Monitor>, IFrame, IFixedStep
{
    /// <summary>Ends a measurement, after a last act if there is one.</summary>
    public delegate void Finisher(Action? action = null);

    const float TooLong = 6;                          // milliseconds

    static readonly Colour red = new(255, 0, 0);

    readonly Dictionary<string, float> monitor = [];
    readonly Dictionary<string, StepMonitor> stepsMonitor = [];
    readonly FrameMonitor fframemonitor = new(), uframemonitor = new();
    readonly Dictionary<string, object?> marks = [];
    MonitorOverlay? overlay;

    /// <summary>Smoothed, like the seconds of a frame.</summary>
    public float fps { get; private set; }
    public float deltaTime { get; private set; }
    public float totalTime { get; private set; }
    public int updateCount { get; private set; }
    public int fixedUpdateCount { get; private set; }

    /// <summary>Anything else to be shown.</summary>
    public object? this[string key] { get => marks[key]; set => marks[key] = value; }

    // ---- measuring ----

    public Finisher CreateMonitor(string key)
    {
        var sw = Stopwatch.StartNew();
        return action =>
        {
            action?.Invoke();
            monitor[key] = sw.ElapsedMilliseconds;
        };
    }

    public StepMonitor CreateStepMonitor(string key) => stepsMonitor[key] = new(new());

    /// <summary>A step is over. The first call only begins the first.</summary>
    public void Step(string key, string? step = null)
    {
        if (stepsMonitor.TryGetValue(key, out var known)) known.Step(step);
        else CreateStepMonitor(key);
    }

    public void DelStep(string key) => stepsMonitor.Remove(key);

    /// <summary>Adds the time until what it returns is called to that of this fixed step, in which it has to end.</summary>
    public Action CreateFFrameMonitor(string key) =>
        Measure(() => fixedUpdateCount, milliseconds => IncFFrameMonitor(key, milliseconds), "FFrameMonitor: cannot escape frame.");

    /// <summary>The same for this frame.</summary>
    public Action CreateUFrameMonitor(string key) =>
        Measure(() => updateCount, milliseconds => IncUFrameMonitor(key, milliseconds), "UFrameMonitor: cannot escape frame.");

    public void IncFFrameMonitor(string key, float value) => fframemonitor.Inc(fixedUpdateCount, key, value);
    public void IncUFrameMonitor(string key, float value) => uframemonitor.Inc(updateCount, key, value);

    static Action Measure(Func<int> count, Action<float> add, string tooLate)
    {
        var sw = Stopwatch.StartNew();
        int began = count();
        return () =>
        {
            if (count() != began) throw new InvalidOperationException(tooLate);
            add(sw.ElapsedMilliseconds);
        };
    }

    // ---- showing ----

    public void FixedStep() => fixedUpdateCount++;

    public void Frame()
    {
        float seconds = App.Time.Delta;
        totalTime += seconds;
        updateCount++;
        deltaTime += (seconds - deltaTime) * 0.5f;
        fps = 1 / deltaTime;
        Show(overlay ??= new(() => Save(DateTime.Now)));
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        overlay?.Remove();
    }

    void Show(MonitorOverlay lines)
    {
        lines.Begin();
        lines.Draw("FPS", MathF.Ceiling(fps));
        lines.Draw("FPS(AVG)", updateCount / totalTime);
        lines.Draw("Update", updateCount);
        lines.Draw("FUpdate", fixedUpdateCount);
        lines.Draw("Time", App.Time.Now);
        lines.Draw("FixedTime", Math.Floor(App.Time.Now / GameTime.Step) * GameTime.Step);
        foreach (var (key, milliseconds) in monitor) lines.Draw(key, milliseconds, milliseconds > TooLong ? red : null);
        foreach (var (key, steps) in stepsMonitor)
        {
            lines.Draw(key, steps.Steps.Count);
            foreach (var (step, milliseconds) in steps.Steps) lines.Draw(step, milliseconds, red);
        }
        Show(fframemonitor, "f");
        Show(uframemonitor, "u");
        if (marks.Count > 0) lines.Label($"marks {marks.Count}");
        foreach (var (key, value) in marks) lines.Draw(key, value);
        lines.End();

        void Show(FrameMonitor frames, string name)
        {
            var sums = frames.current;
            if (sums.Count > 0) lines.Label($"{name}.T({frames.Count}) {sums.Count}");
            foreach (var (key, milliseconds) in sums) lines.Draw(key, milliseconds);
        }
    }

    /// <summary>Writes what was measured into a file named after the minute, where the game was started.</summary>
    public void Save(DateTime now)
    {
        using var file = File.CreateText($"monitor_{now.Month}_{now.Day}_{now.Hour}_{now.Minute}.log");
        foreach (var (key, milliseconds) in monitor) file.WriteLine($"{key}, {milliseconds}");
        file.WriteLine();
        file.WriteLine();
        foreach (var (key, steps) in stepsMonitor)
        {
            file.WriteLine($"{key}, {steps.Steps.Count}");
            foreach (var (step, milliseconds) in steps.Steps) file.WriteLine($"{step}, {milliseconds}");
            file.WriteLine();
        }
    }
}
