namespace Client;

/// <summary>What <see cref="BuyDiamondWindow"/> sells.</summary>
public enum DiamondPopUpWindowType
{
    /// <summary>Stamina, of which no more can be bought today.</summary>
    TYPE_CantBuy,

    /// <summary>Stamina.</summary>
    TYPE_CanBuy,

    /// <summary>A general's star.</summary>
    TYPE_MoneyCost,

    /// <summary>Bait.</summary>
    TYPE_BuyYuer,

    /// <summary>Throws of the guild's die.</summary>
    TYPE_BuyCangbaoge,
    TYPE_ShuraCantBuy,
    TYPE_ShuraCanBuy,
    TYPE_PVPCantBuy,
}
