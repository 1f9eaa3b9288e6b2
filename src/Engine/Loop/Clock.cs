namespace Engine;

/// <summary>The engine's time. The client's own clocks, timers and pauses do not touch it.</summary>
public static class Clock
{
    /// <summary>Length of a fixed step in scaled seconds.</summary>
    public const float FixedStep = 0.02f;

    /// <summary>Real seconds since the start; runs on while the game is paused or slowed.</summary>
    public static double RealTime { get; private set; }

    /// <summary>Scaled seconds since the start.</summary>
    public static double Time { get; private set; }

    /// <summary>Scaled seconds of this frame.</summary>
    public static float Delta { get; private set; }

    public static float RealDelta { get; private set; }

    /// <summary>
    /// Real seconds of this frame without those in which the picture stood still. What moves in windows goes on by it from where the player
    /// saw it last: else a window that took long to load would never be seen opening.
    /// </summary>
    public static float SeenDelta { get; private set; }

    /// <summary>Above 0 from the first frame on.</summary>
    public static int Frame { get; private set; } = 1;

    /// <summary>Slows frame time, animation, physics, particles and scaled waits. Read back exactly as written.</summary>
    public static float TimeScale { get; set; } = 1;

    /// <summary>Where the date and the time of day come from; tests put a made-up one in its place.</summary>
    public static TimeProvider Calendar { get; set; } = TimeProvider.System;

    public static DateTime UtcNow => Calendar.GetUtcNow().UtcDateTime;

    /// <summary>What a clock on the player's wall shows.</summary>
    public static DateTime Now => Calendar.GetLocalNow().DateTime;

    internal static void Advance(double seconds, double stall)
    {
        Frame++;
        RealTime += seconds;
        RealDelta = (float)seconds;
        SeenDelta = (float)(seconds - stall);
        // A long stall must not throw everything across the room.
        var scaled = Math.Min(seconds, 0.333) * Math.Max(TimeScale, 0);
        Delta = (float)scaled;
        Time += scaled;
    }

    internal static void Reset()
    {
        RealTime = Time = 0;
        Delta = RealDelta = SeenDelta = 0;
        Frame = 1;
        TimeScale = 1;
    }
}
