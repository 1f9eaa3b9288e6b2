namespace Client;

/// <summary>What an item is to the player, for <see cref="EquipDescribWindow"/>.</summary>
public enum EquipType
{
    Weared,

    /// <summary>Owned, but above his level.</summary>
    Nolevel,
    Canweared,
    CanCombain,

    /// <summary>Not owned.</summary>
    Nowear,

    /// <summary>Needed for an advancement.</summary>
    Jinjie,
    JustShow,
}
