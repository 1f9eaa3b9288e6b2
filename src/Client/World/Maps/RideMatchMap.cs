namespace Client;

/// <summary>The course of a horse race.</summary>
[Pending]
public sealed class RideMatchMap : OnlineMap
{
    public static RideMatchMap Instance { get; } = new();

    /// <summary>The hero is racing.</summary>
    public bool IsInRide { get; set; }
}
