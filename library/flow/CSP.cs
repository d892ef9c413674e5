using System.Collections;
using System.Diagnostics;
using System.Text;
using Engine;

namespace Kembrel;

/// <summary>
/// Takes many routines forward, each a step at a time, in turn and within a few milliseconds of each frame. Those that find no time
/// in this frame come first in the next.
/// </summary>
public sealed class CSP : Singleton<CSP>, IFrame
{
    const int TIME_SPAN_MS_MAX = 20;                  // for the first round of a pass
    const int TIME_SPAN_MS_MIN = 15;                  // once everybody had a turn
    const int MAX_ROUND = 3;
    const int FramesBetweenReports = 600;

    /// <summary>Those who have not yet had their first pass. They outlast a scheduler that is removed.</summary>
    sealed class Newcomers : Queue<Proc>;

    readonly Stopwatch sw = new();
    readonly List<Proc> procLst = [];
    readonly HashSet<Proc> known = [];                // the same: thousands may come at once

    public CSP() => Clock = () => sw.ElapsedMilliseconds;

    /// <summary>Real milliseconds. Somebody who needs the same play each time puts in a clock of their own.</summary>
    public Func<long> Clock { get; set; }

    /// <summary>Passes in which there was somebody to serve.</summary>
    public long TotalTicks { get; set; }

    /// <summary>Whose turn is next.</summary>
    public int LastTickIndex { get; set; }
    public long MonitExecutedInFrame { get; set; }
    public long MonitTickTimeCost { get; set; }
    public long MonitTotalUpdates { get; set; }

    /// <summary>These two are for whoever drives others along with the scheduler, which never calls them itself.</summary>
    public Action? ticks { get; private set; }
    public Action<string>? PrintInfo { get; set; }

    public void AddTick(Action callback) => ticks += callback;
    public void RemTick(Action callback) => ticks -= callback;

    /// <summary>The routine begins with the next pass, and ends unfinished as soon as the validator says no.</summary>
    public Proc Do(IEnumerator routine, string tag, Func<bool>? validator = null)
    {
        sw.Start();
        var proc = new Proc(routine, tag, validator);
        App.Single<Newcomers>().Enqueue(proc);
        return proc;
    }

    public Proc Reg(Proc proc)
    {
        if (known.Add(proc)) procLst.Add(proc);
        return proc;
    }

    public Proc Rem(Proc proc)
    {
        if (known.Remove(proc)) procLst.Remove(proc);
        return proc;
    }

    public void Frame()
    {
        if (++MonitTotalUpdates % FramesBetweenReports == 0) CheckHealth(true);
        TriggerTick();
    }

    public void TriggerTick()
    {
        while (App.Single<Newcomers>().TryDequeue(out var proc)) Reg(proc.Start());
        MonitExecutedInFrame = 0;
        if (procLst.Count == 0) return;
        TotalTicks++;
        long start = Clock(), budget = TIME_SPAN_MS_MAX;
        int first = LastTickIndex % procLst.Count, most = procLst.Count * MAX_ROUND;
        while (Clock() - start <= budget && MonitExecutedInFrame < most && procLst.Count > 0)
        {
            LastTickIndex %= procLst.Count;
            if (!Serve(procLst[LastTickIndex], budget / procLst.Count)) continue;         // the next one has moved into its place
            LastTickIndex++;
            MonitExecutedInFrame++;
            if (procLst.Count > 0 && LastTickIndex % procLst.Count == first) budget = TIME_SPAN_MS_MIN;
        }
        MonitTickTimeCost = Clock() - start;
    }

    /// <summary>False if it no longer belongs here. One that fails ends alone.</summary>
    bool Serve(Proc proc, long milliseconds)
    {
        try
        {
            if (proc.isActive && proc.Validator?.Invoke() != false)
            {
                proc.Tick(milliseconds);
                return true;
            }
        }
        catch (Exception e)
        {
            App.Log.Failure($"the routine '{proc.Tag}'", e);
            proc.End();
            proc.Failed?.Invoke(e);
        }
        Rem(proc);
        return false;
    }

    /// <summary>Always true. If asked to, it writes into the log which routine waits for what.</summary>
    public bool CheckHealth(bool printHealth)
    {
        if (!printHealth) return true;
        var status = new StringBuilder($"CSP Status:ticks-{TotalTicks},procs-{procLst.Count}");
        foreach (var proc in procLst) status.Append($"#{proc.Tag}.{proc.GetOpCurr()?.ToString() ?? "null"},");
        App.Log.Info(status.ToString());
        return true;
    }
}
