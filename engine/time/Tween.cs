namespace Engine;

/// <summary>
/// A value on its way from one place to another. Made and started by <see cref="Tweens"/>; how it runs may be changed
/// at any time. It ends by itself when its node is removed, but goes on while the node is hidden.
/// </summary>
public abstract class Tween
{
    public enum State { Paused, Playing, Done, Stopped, Failed }
    public enum Direction { Forward, Backward, PingPong }

    internal Tween(Node node, float duration)
    {
        Node = node;
        Owner = node;
        Duration = duration;
    }

    public Node Node { get; }

    /// <summary>By whom <see cref="Tweens.StopAll"/> finds it: the node, unless somebody keeps their own tweens apart.</summary>
    public object Owner { get; set; }

    /// <summary>Seconds of one loop. With 0 the value jumps to its end in the next frame.</summary>
    public float Duration { get; set; }

    /// <summary>How many times it runs; 0 is for ever.</summary>
    public int Loops { get; set; } = 1;
    public Direction Way { get; set; }
    public Func<float, float> Curve { get; set; } = Ease.Linear;

    /// <summary>How fast its time passes; 1 is as fast as the game's.</summary>
    public Func<float>? Pace { get; set; }

    /// <summary>Seconds played so far, all loops together.</summary>
    public double Position { get; private set; }
    public State Now { get; private set; } = State.Playing;
    public bool IsPlaying => Now == State.Playing;
    public bool IsOver => Now > State.Playing;

    /// <summary>From which state to which. At the end it is told before the last value is written.</summary>
    public event Action<State, State>? Changed;
    event Action? Completed;

    /// <summary>Called once it has come to its end and the last value is in place; not when it was stopped.</summary>
    public Tween Then(Action done)
    {
        Completed += done;
        return this;
    }

    public void Pause()
    {
        if (IsPlaying) Become(State.Paused);
    }

    public void Play()
    {
        if (Now == State.Paused) Become(State.Playing);
    }

    /// <summary>Leaves the value where it is.</summary>
    public void Stop()
    {
        if (!IsOver) Become(State.Stopped);
    }

    /// <summary>Puts the value where it belongs after so many seconds.</summary>
    public void MoveTo(double seconds)
    {
        if (IsOver) return;
        Position = seconds;
        double loops = Duration > 0 ? seconds / Duration : double.PositiveInfinity;
        bool done = double.IsInfinity(loops) || Loops > 0 && loops >= Loops;
        if (done) Become(State.Done);
        if (!Node.Exists) return;                     // a listener removed it

        double loop = done ? Math.Max(Loops, 1) - 1 : Math.Floor(loops), progress = done ? 1 : loops - loop;
        if (Way == Direction.Backward || Way == Direction.PingPong && loop % 2 == 1) progress = 1 - progress;
        Show((float)progress);
        if (done) Completed?.Invoke();
    }

    /// <summary>It has a place among those that are moved, even if it is paused.</summary>
    internal bool IsRunning { get; set; }

    internal void Rewind()
    {
        Position = 0;
        Become(State.Playing);
    }

    /// <summary>One frame; false when there is nothing more to do.</summary>
    internal bool Advance(float seconds)
    {
        try
        {
            if (!Node.Exists) Stop();
            if (IsPlaying) MoveTo(Position + seconds * (Pace?.Invoke() ?? 1));
        }
        catch (Exception e)
        {
            Become(State.Failed);
            App.Log.Failure($"a tween of '{Node}'", e);
        }
        return !IsOver;
    }

    /// <summary>As a step of a sequence it no longer runs by itself.</summary>
    internal void BecomeStep() => Now = State.Stopped;

    internal void Show(float progress) => Write(Curve(progress));

    /// <summary>Takes the value as it is now for the start.</summary>
    internal abstract void Begin();
    protected abstract void Write(float progress);

    void Become(State next)
    {
        var before = Now;
        Now = next;
        Changed.Tell(before, next);
    }
}

sealed class ValueTween<T>(Node node, Func<T> get, Action<T> set, T to, Func<T, T, float, T> between, float duration) : Tween(node, duration)
{
    T from = get();

    internal override void Begin() => from = get();
    protected override void Write(float progress) => set(between(from, to, progress));
}

/// <summary>One after the other. Each step starts from where it finds its value when its turn first comes.</summary>
sealed class Sequence : Tween
{
    readonly Tween[] steps;
    readonly float[] starts;
    int at, begun;

    internal Sequence(Tween[] steps) : base(steps[0].Node, steps.Sum(s => s.Duration))
    {
        this.steps = steps;
        starts = new float[steps.Length];
        for (int i = 0; i < steps.Length; i++)
        {
            steps[i].BecomeStep();
            if (i > 0) starts[i] = starts[i - 1] + steps[i - 1].Duration;
        }
    }

    internal override void Begin() => steps[0].Begin();

    protected override void Write(float progress)
    {
        float time = progress * Duration;
        while (at > 0 && time < starts[at]) steps[at--].Show(0);
        while (at < steps.Length - 1 && time >= starts[at + 1])
        {
            steps[at++].Show(1);
            if (at > begun) steps[begun = at].Begin();
        }
        float length = steps[at].Duration;
        steps[at].Show(length > 0 ? Math.Min((time - starts[at]) / length, 1) : 1);
    }
}
