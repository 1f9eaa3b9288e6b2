namespace Server;

/// <summary>
/// The one way to give and take. A source names the cause, by which the client words or hides a gain; 0 is shown plainly. Lots of no
/// pieces are skipped; a count below that is refused, so that a number from a request may be handed in unchecked.
/// </summary>
public sealed partial class Role
{
    /// <summary>The source of what a window lists anyway, such as the end of a fight: the client shows it nowhere else.</summary>
    public const int ShownByWindow = 2;

    /// <summary>The source of what a window shows as soon as the player gets to it: the client writes it into the chat, but lets no goods rise.</summary>
    public const int ShownLater = 147;

    public long Count(int id) => KeeperOf(id)?.Count(this, id) ?? 0;

    public bool Has(IEnumerable<Lot> lots) => Lot.Merge(lots).TrueForAll(lot => Count(lot.Id) >= lot.Count);

    public void Give(int id, long count, int source = 0) => Give([new Lot(id, count)], source);

    /// <exception cref="Refusal">There is no such thing, or no room for so many.</exception>
    public void Give(IEnumerable<Lot> lots, int source = 0)
    {
        var all = Lot.Merge(lots);
        foreach (var lot in all)
        {
            if (KeeperOf(lot.Id) == null)
            {
                World.Log($"{lot.Id} is nothing that can be given");
                throw new Refusal(CS_ERRNO.ERRNO_ITEM_NOT_EXIST);
            }
            Refuse.If(Count(lot.Id) + lot.Count > int.MaxValue, CS_ERRNO.ERRNO_TOO_MANY_ITEMS);
        }
        foreach (var kind in all.GroupBy(lot => KeeperOf(lot.Id)!))
        {
            kind.Key.Add(this, [.. kind], source);
        }
        all.ForEach(lot => World.Tell(new Gained(this, lot.Id, lot.Count, source)));
    }

    public void Take(int id, long count, int source = 0) => Take([new Lot(id, count)], source);

    /// <exception cref="Refusal">Something is short; the error says what.</exception>
    public void Take(IEnumerable<Lot> lots, int source = 0)
    {
        var all = Lot.Merge(lots);
        all.ForEach(lot => Refuse.If(Count(lot.Id) < lot.Count, Items.Lack(lot.Id)));
        foreach (var kind in all.GroupBy(lot => KeeperOf(lot.Id)!))
        {
            kind.Key.Remove(this, [.. kind], source);
        }
        all.ForEach(lot => World.Tell(new Spent(this, lot.Id, lot.Count, source)));
    }

    private IGoods? KeeperOf(int id) => Array.Find(World.Goods, goods => goods.Keeps(id));
}
