using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Zumel.Engine;

/// <summary>The processor time of this thread, in seconds: other programs hardly change it. Where the system has no such clock, the usual one.</summary>
internal static partial class ThreadClock
{
    private const int ThreadTime = 3;           // CLOCK_THREAD_CPUTIME_ID

    public static double Now
    {
        get
        {
            if (!OperatingSystem.IsLinux()) return Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;
            GetTime(ThreadTime, out var time);
            return time.Seconds + time.Nanoseconds * 1e-9;
        }
    }

    private record struct Moment(long Seconds, long Nanoseconds);

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out Moment time);
}
