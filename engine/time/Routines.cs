namespace Engine;

/// <summary>What a routine yields: when it wants to go on.</summary>
public readonly struct Wait
{
    internal enum Phase { Frame, Step, EndOfFrame }

    internal readonly Phase On;

    /// <summary>In game time; 0 if it does not wait for a time.</summary>
    public readonly double Until;
    public readonly Operation? Operation;

    Wait(Phase on, double until = 0, Operation? operation = null)
    {
        On = on;
        Until = until;
        Operation = operation;
    }

    /// <summary>The next frame, after all components had their turn.</summary>
    public static readonly Wait Frame = new(Phase.Frame);

    /// <summary>The next fixed step.</summary>
    public static readonly Wait Step = new(Phase.Step);

    /// <summary>After the layout of this frame, when sizes are known.</summary>
    public static readonly Wait EndOfFrame = new(Phase.EndOfFrame);

    /// <summary>The first frame after so many seconds of game time.</summary>
    public static Wait Seconds(double seconds) => new(Phase.Frame, App.Time.Now + seconds);

    public static implicit operator Wait(Operation operation) => new(Phase.Frame, 0, operation);
}

/// <summary>Work that goes on over several frames.</summary>
public sealed class Routine
{
    readonly Component owner;
    readonly int life;
    readonly IEnumerator<Wait> steps;
    Wait wait;
    long since;                                       // the frame in which it began to wait

    internal Routine(Component owner, IEnumerator<Wait> steps)
    {
        this.owner = owner;
        life = owner.Lives;
        this.steps = steps;
    }

    public bool IsRunning { get; private set; } = true;

    public void Stop() => IsRunning = false;

    internal void GoOn(Wait.Phase phase)
    {
        if (owner.Lives != life || !owner.IsLive) Stop();
        if (phase == Wait.Phase.Frame && since == App.Time.Frames) return;
        if (IsRunning && wait.On == phase && wait.Until <= App.Time.Now && wait.Operation is not { IsDone: false }) Advance();
    }

    internal void Advance()
    {
        since = App.Time.Frames;
        try
        {
            if (steps.MoveNext()) wait = steps.Current;
            else Stop();
        }
        catch (Exception e)
        {
            Stop();
            App.Log.Failure($"a routine of {owner.GetType().Name} on '{owner.Node}'", e);
        }
    }
}

/// <summary>Resumes the routines, each in the part of the frame for which it waits, in the order of their start.</summary>
public sealed class Routines
{
    readonly List<Routine> running = [];

    internal Routine Start(Component owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        running.Add(routine);
        routine.Advance();
        return routine;
    }

    internal void GoOn(Wait.Phase phase)
    {
        for (int i = 0, count = running.Count; i < count; i++) running[i].GoOn(phase);        // new ones wait for the next pass
    }

    internal void Sweep() => running.RemoveAll(r => !r.IsRunning);
}
