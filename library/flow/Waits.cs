using Engine;

namespace Kembrel;

/// <summary>So many passes of the scheduler.</summary>
public sealed class Skip : WaitingOperation<Skip>
{
    uint count;
    long created;

    public Skip Start(uint frameCountToSkip)
    {
        (count, created) = (frameCountToSkip, CSP.LazyInst.TotalTicks);
        return this;
    }

    public override bool IsExpired(long timeMS) => CSP.LazyInst.TotalTicks >= created + count;
    public override string ToString() => $"Skip({count})from:{created}";
}

/// <summary>Until something is so. It is asked with the milliseconds since the wait began.</summary>
public sealed class Condition : WaitingOperation<Condition>
{
    Func<long, bool>? condition;

    public Condition Start(Func<long, bool>? predicate)
    {
        condition = predicate;
        return this;
    }

    public override bool IsExpired(long timeMS) => condition?.Invoke(timeMS - TimeStart) ?? true;
    public override string ToString() => "Condition";
}

/// <summary>Seconds that pass even while the game's time stands still.</summary>
public sealed class RealSecond : WaitingOperation<RealSecond>
{
    float seconds;

    public RealSecond Start(float timeSpanS)
    {
        seconds = timeSpanS;
        return this;
    }

    public override bool IsExpired(long timeMS) => timeMS >= TimeStart + seconds * 1000.0;
    public override string ToString() => $"RealSecond({seconds:0.######})";
}

/// <summary>Seconds of the game's time.</summary>
public sealed class OndrelSecond : WaitingOperation<OndrelSecond>
{
    float seconds;
    double start;

    public OndrelSecond Start(float timeSpanS)
    {
        (seconds, start) = (timeSpanS, App.Time.Now);
        return this;
    }

    public override bool IsExpired(long timeMS) => App.Time.Now >= start + seconds;
    public override string ToString() => $"OndrelSecond({seconds:0.######})";
}

/// <summary>Until the engine has done something, such as putting up a scene.</summary>
public sealed class OndrelAsync : WaitingOperation<OndrelAsync>
{
    Operation? operation;

    public OndrelAsync Start(Operation? op)
    {
        operation = op;
        return this;
    }

    public override bool IsExpired(long timeMS) => operation is not { IsDone: false };
    public override string ToString() => $"OndrelAsyncOperation({operation})";
}

/// <summary>Until something else that can be waited for is over: a promise, another routine.</summary>
public sealed class OndrelCustomYieldInstruction : WaitingOperation<OndrelCustomYieldInstruction>
{
    IWaitable? other;

    public OndrelCustomYieldInstruction Start(IWaitable? wait)
    {
        other = wait;
        return this;
    }

    public override bool IsExpired(long timeMS) => other is not { KeepWaiting: true };
    public override string ToString() => other?.ToString() ?? "";
}

/// <summary>Until a key is held, but no longer than so many seconds of the game's time.</summary>
public sealed class WaitKeyInut : WaitingOperation<WaitKeyInut>
{
    Key key;
    float seconds;
    double start;

    public WaitKeyInut Start(Key awaited, float timeSpanS)
    {
        key = awaited;
        seconds = timeSpanS;
        start = App.Time.Now;
        return this;
    }

    public override bool IsExpired(long timeMS) => App.Keys.IsDown(key) || App.Time.Now >= start + seconds;
    public override string ToString() => "WaitKeyInut";
}
