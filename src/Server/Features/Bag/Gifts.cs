namespace Server;

/// <summary>What gift bags and packages have in common.</summary>
internal static class Gifts
{
    /// <summary>The type of a gift that opens some time after it came.</summary>
    public const int Slow = 60;

    /// <summary>Checks that a gift may be opened, takes its price, and says what is in it.</summary>
    /// <param name="choice">The item that is wanted, where only one line is given.</param>
    /// <param name="came">When the hero got it.</param>
    public static List<Lot> Unwrap(Role role, AwardItem gift, int type, int count, int choice, int came)
    {
        Refuse.If(role.Level < gift.openlevel, CS_ERRNO.ERRNO_LEVEL_LESS);
        Refuse.If(type == Slow && role.World.Now < (long)came + gift.time, CS_ERRNO.ERRNO_ITEM_OPEN_CD);
        var lines = type == (int)ITEM_TYPE.TYPE_WeaPonSLBag
            ? [gift.item.Find(line => line.id == choice).OrRefuse(CS_ERRNO.ERRNO_ITEM_COND_UNMATCH)]
            : gift.item;
        if (gift.needitem is { } price)
        {
            role.Take([new Lot(price.id, price.num) * count]);
        }
        return lines.ConvertAll(line => new Lot(line.id, line.num) * count);
    }
}
