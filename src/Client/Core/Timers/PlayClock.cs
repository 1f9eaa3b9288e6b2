namespace Client;

/// <summary>The two times that countdowns run on, in seconds.</summary>
public static class PlayClock
{
    /// <summary>It stands while the actors are paused.</summary>
    public static float GameTime { get; set; }

    public static float RealTime { get; set; }
}
