using System.Collections;
using System.Globalization;
using Engine;

namespace Kembrel;

/// <summary>What a routine can yield in order to sleep until it is over.</summary>
public interface IWaitable { bool KeepWaiting { get; } }

/// <summary>What a routine yields to hand something out without sleeping.</summary>
public sealed record Result(object? Val);

/// <summary>A routine on its way, with those that it waits for stacked upon it.</summary>
public sealed class Proc : IWaitable
{
    sealed class Counter { public int Last; }

    WaitingOperation? opCurr;

    public Proc(IEnumerator routine, string tag, Func<bool>? validator = null)
    {
        ID = ++App.Single<Counter>().Last;
        Tag = tag;
        Validator = validator;
        ProcStack.Add(routine);
    }

    public int ID { get; }
    public string Tag { get; }
    public Func<bool>? Validator { get; set; }

    /// <summary>Told when a step fails.</summary>
    public Action<Exception>? Failed { get; set; }

    /// <summary>The last one runs; the others wait for it.</summary>
    public List<IEnumerator> ProcStack { get; } = [];

    /// <summary>What the routine has handed out, and nobody has taken yet.</summary>
    public Queue<object?> Channel { get; } = [];

    /// <summary>When it last took a step, by the scheduler's clock.</summary>
    public long ExecutedTime { get; private set; }
    public long MonitTickFrameCount { get; private set; }
    public long MonitTickTimeCost { get; private set; }
    public bool isActive { get; private set; }
    public bool isFinished { get; private set; }
    public bool KeepWaiting => !isFinished;

    public Proc Start()
    {
        isActive = true;
        return this;
    }

    public Proc End()
    {
        (isActive, isFinished) = (false, true);
        return this;
    }

    /// <summary>Takes steps until it has to wait, or its time is used up; returns how many.</summary>
    public long Tick(long maxFrameTime)
    {
        long start = ExecutedTime = CSP.LazyInst.Clock();
        MonitTickFrameCount = 0;
        while (isActive && ExecutedTime - start <= maxFrameTime && GetOpCurr(ExecutedTime) == null)
        {
            MonitTickFrameCount++;
            if (!Frame(start)) break;
        }
        MonitTickTimeCost = ExecutedTime - start;
        return MonitTickFrameCount;
    }

    /// <summary>One step; true if the next may follow at once.</summary>
    public bool Frame(long realTimeMs)
    {
        if (GetOpCurr(realTimeMs) != null) return false;
        while (ProcStack.Count > 0)
        {
            var routine = ProcStack[^1];
            if (routine.MoveNext())
            {
                ExecutedTime = CSP.LazyInst.Clock();
                return EnqueueOperation(routine.Current);
            }
            ProcStack.Remove(routine);
        }
        End();
        return false;
    }

    /// <summary>Finds out what the routine waits for; true if for nothing.</summary>
    public bool EnqueueOperation(object? yieldVal)
    {
        switch (yieldVal)
        {
            case WaitingOperation wait:
                SetOpCurr(wait);
                return false;
            case IEnumerator routine:
                ProcStack.Add(routine);
                return false;
            case Result result:
                Channel.Enqueue(result.Val);
                return true;
            case string text:
                App.Log.Info(text);
                break;
        }
        WaitingOperation? made = yieldVal switch
        {
            null or string => Skip.New.Start(1),
            IWaitable other => OndrelCustomYieldInstruction.New.Start(other),
            int or uint or float or double => OndrelSecond.New.Start(Convert.ToSingle(yieldVal, CultureInfo.InvariantCulture)),
            decimal seconds => RealSecond.New.Start((float)seconds),
            Operation operation => OndrelAsync.New.Start(operation),
            Wait { Operation: { } operation } => OndrelAsync.New.Start(operation),
            Wait { Until: > 0 } wait => OndrelSecond.New.Start((float)(wait.Until - App.Time.Now)),
            Wait => Skip.New.Start(1),
            (Key key, float seconds) => WaitKeyInut.New.Start(key, seconds),
            _ => null,
        };
        if (made != null) return EnqueueOperation(made);
        App.Log.Error($"yield return value of type {yieldVal!.GetType().Name}are not supported.");
        End();
        return false;
    }

    /// <summary>What it waits for at that time, or now. A wait that is over goes back to its kind.</summary>
    public WaitingOperation? GetOpCurr(long realTimeMS = 0)
    {
        if (opCurr?.IsExpired(realTimeMS > 0 ? realTimeMS : CSP.LazyInst.Clock()) == true)
        {
            opCurr.Recycle();
            opCurr = null;
        }
        return opCurr;
    }

    public WaitingOperation SetOpCurr(WaitingOperation op)
    {
        op.SetStartTimeMS(ExecutedTime);
        return opCurr = op;
    }

    /// <summary>Makes it wait before its first step. For the moment after it was made.</summary>
    public Proc Delay(WaitingOperation op)
    {
        const string failed = "Kembrel/CSP/Proc: delay proc failed, ";
        if (CSP.Inst == null) App.Log.Error(failed + "CSP are not loaded.");
        if (isActive) App.Log.Error(failed + "this proc is currently running.");
        if (opCurr != null)
            App.Log.Error(failed + "delay object are already set. Maybe you can use QueueJumping to achieve similar effects.");
        op.SetStartTimeMS(CSP.LazyInst.Clock());
        opCurr = op;
        return this;
    }

    /// <summary>Puts another routine before the rest. For the moment after it was made.</summary>
    public Proc QueueJump(IEnumerator routine)
    {
        if (isActive) App.Log.Error("Kembrel/CSP/Proc: delay proc failed, this proc is currently running.");
        ProcStack.Add(routine);
        return this;
    }
}
