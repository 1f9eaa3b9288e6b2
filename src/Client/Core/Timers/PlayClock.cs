namespace Client;

/// <summary>The two times that countdowns run on, in seconds. They add up frame by frame, for which a float grows too coarse within hours.</summary>
public static class PlayClock
{
    /// <summary>It stands while the actors are paused.</summary>
    public static double GameTime { get; set; }

    public static double RealTime { get; set; }
}
