namespace Engine;

/// <summary>How the machine is joined to a network.</summary>
public enum Reachability
{
    None,

    /// <summary>Paid for by the byte.</summary>
    Carrier,

    /// <summary>The net can be reached by wifi or a cable.</summary>
    LocalNetwork,
}
