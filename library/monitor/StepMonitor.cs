using System.Diagnostics;

namespace Kembrel;

/// <summary>How long each of several steps took that follow each other.</summary>
public sealed class StepMonitor : IDisposable
{
    readonly Stopwatch _sw;
    readonly List<(string Step, long Milliseconds)> _steps = [];

    public StepMonitor(Stopwatch sw)
    {
        _sw = sw;
        sw.Start();
    }

    public IReadOnlyList<(string Step, long Milliseconds)> Steps => _steps;

    /// <summary>A step is over, and the next begins.</summary>
    public void Step(string? step = null)
    {
        _steps.Add((step ?? $"step{_steps.Count}", _sw.ElapsedMilliseconds));
        _sw.Restart();
    }

    public void Dispose() => _sw.Stop();
}
