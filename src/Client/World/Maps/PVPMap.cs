namespace Client;

/// <summary>Contests between players of several servers.</summary>
[Pending]
public sealed class PVPMap : OnlineMap
{
    public static PVPMap Instance { get; } = new();

    /// <summary>Back from a match, the player is asked whether he wants another.</summary>
    public bool needShowPVPTips { get; set; }
}
