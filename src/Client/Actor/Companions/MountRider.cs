namespace Client;

/// <summary>Who sits where on a mount.</summary>
[Pending]
public sealed class MountRider
{
    public long rid, master_rid;

    /// <summary>The node of the seat.</summary>
    public string rootName = "";
}
