using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A clock that goes on while the computer is asleep, which the usual one does not do everywhere.</summary>
internal static partial class Uptime
{
    private const int NoClock = -1;
    private const int BootTimeOnLinux = 7;
    private const int MonotonicOnMac = 6;

    private static readonly int s_clock =
        OperatingSystem.IsLinux() ? BootTimeOnLinux : OperatingSystem.IsMacOS() ? MonotonicOnMac : NoClock;

    public static double Seconds => s_clock != NoClock && ReadClock(s_clock, out Reading reading) == 0
        ? reading.Seconds + (reading.Nanoseconds * 1e-9)
        : Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int ReadClock(int clock, out Reading reading);

    private struct Reading
    {
        public nint Seconds;
        public nint Nanoseconds;
    }
}
