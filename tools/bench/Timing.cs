using System.Diagnostics;

namespace Bench;

/// <summary>What things take, in milliseconds.</summary>
static class Timing
{
    public static double Now => Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;

    /// <summary>What all cores have done for this program so far.</summary>
    public static double Work => Environment.CpuUsage.TotalTime.TotalMilliseconds;

    /// <summary>Of many frames: the usual one, the slow ones, and the slowest.</summary>
    public static string InWords(List<double> frames)
    {
        frames.Sort();
        return $"half of them under {frames[frames.Count / 2]:F1} ms, 99 of 100 under {frames[frames.Count * 99 / 100]:F1}, the slowest {frames[^1]:F1}";
    }
}
