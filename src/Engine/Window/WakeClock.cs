using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Seconds since the program began, those included in which the computer slept.</summary>
internal static partial class WakeClock
{
    private const int SinceBoot = 7;

    private static readonly double s_start = Read();

    public static double Seconds => Read() - s_start;

    private static double Read() =>
        OperatingSystem.IsLinux() && clock_gettime(SinceBoot, out var now) == 0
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
