/*
 * Runs a change over time that its owner drives by calling Pulse with the seconds passed. Pulse
 * adds them up and hands their share of the duration to Update, which in the generic Motion
 * evaluates a value between two ends and passes it to setValue. Once complete, Pulse does nothing
 * until Reset is called.
 */
namespace Kembrel;

/// <summary>Moves only as far as its owner lets time pass for it.</summary>
public abstract class Motion
{
    public enum State { Ready, Running, Complete }

    public event Action<Motion>? OnReady, OnStart, OnComplete;

    public State state { get; set; }

    /// <summary>Seconds.</summary>
    public float duration { get; set; } = 1;
    public float accumulateX { get; private set; }

    /// <summary>Shows how it looks at a moment from 0 to 1.</summary>
    public abstract void Update(float rate);

    public void Pulse(float deltaX)
    {
        if (accumulateX < 0 || state == State.Complete) return;
        accumulateX += deltaX;
        // With a duration of 1, pulses of 0.4 and 0.7 show 0.4 and then 1, not 1.1. A first pulse
        // that reaches the duration completes at once, without OnStart.
        if (accumulateX < duration)
        {
            if (state != State.Running)
            {
                state = State.Running;
                OnStart?.Invoke(this);
            }
            Update(accumulateX / duration);
            return;
        }
        Update(1);
        // Set before the event, so that a handler can call Reset and the motion stays Ready.
        state = State.Complete;
        OnComplete?.Invoke(this);
    }

    public Motion Reset()
    {
        accumulateX = 0;
        Update(0);
        state = State.Ready;
        OnReady?.Invoke(this);
        return this;
    }
}

public sealed class Motion<T> : Motion
{
    readonly T posStart, posEnd;
    readonly Func<T, T, float, T> evaluate;
    readonly Action<T> setValue;

    public Motion(T posStart, T posEnd, float duration, Func<T, T, float, T> Evaluate, Action<T> SetValue)
    {
        this.posStart = posStart;
        this.posEnd = posEnd;
        evaluate = Evaluate;
        setValue = SetValue;
        this.duration = duration;
    }

    public override void Update(float rate) => setValue(evaluate(posStart, posEnd, rate));
}
