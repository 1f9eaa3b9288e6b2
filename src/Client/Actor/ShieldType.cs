namespace Client;

/// <summary>Which other players the hero doesn't want to see.</summary>
public enum ShieldType
{
    /// <summary>None; crowds are thinned by number.</summary>
    Intelligence = 0,
    ShieldAll = 1,

    /// <summary>All but enemies.</summary>
    ShieldFriend = 2,
}
