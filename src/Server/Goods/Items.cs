namespace Server;

/// <summary>Items whose ids are fixed.</summary>
public static class Items
{
    public const int Gold = 100000;
    public const int Stamina = 100010;
    public const int BoundDiamonds = 100030;
    public const int Diamonds = 100035;
    public const int Experience = 100040;

    /// <summary>What a player is told who has too few.</summary>
    public static CS_ERRNO Lack(int id) => id switch
    {
        Gold => CS_ERRNO.ERRNO_GOLD_LESS,
        Stamina => CS_ERRNO.ERRNO_POWER_LESS,
        BoundDiamonds or Diamonds => CS_ERRNO.ERRNO_DIAMOND_LESS,
        _ => CS_ERRNO.ERRNO_ITEM_LESS,
    };
}
