using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Seconds since the program began, those included in which the computer slept.</summary>
internal static partial class WakeClock
{
    /// <summary>The clock that runs on in sleep.</summary>
    private static readonly int s_sinceBoot = OperatingSystem.IsMacOS() ? 6 : 7;

    private static readonly double s_start = Read();

    public static double Seconds => Read() - s_start;

    private static double Read() =>
        !OperatingSystem.IsWindows() && clock_gettime(s_sinceBoot, out var now) == 0
            ? now.Seconds + now.Nanoseconds * 1e-9
            : Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    private struct Moment
    {
        public nint Seconds;
        public nint Nanoseconds;
    }

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, out Moment now);
}
