using System.Runtime.InteropServices;

namespace Engine;

/// <summary>How long the computer has been running or asleep. Stopwatches rest while it sleeps.</summary>
static unsafe partial class Uptime
{
    const int WithSleep = 7, WithSleepOnMac = 6;      // of the system's clocks

    public static TimeSpan Now
    {
        get
        {
            if (OperatingSystem.IsWindows()) return TimeSpan.FromMilliseconds(Environment.TickCount64);
            long* time = stackalloc long[2];          // seconds and nanoseconds
            _ = clock_gettime(OperatingSystem.IsMacOS() ? WithSleepOnMac : WithSleep, time);
            return TimeSpan.FromSeconds(time[0]) + new TimeSpan(time[1] / TimeSpan.NanosecondsPerTick);
        }
    }

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, long* time);
}
