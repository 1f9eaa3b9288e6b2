namespace Server;

/// <summary>
/// A feature that keeps a kind of goods. Only <see cref="Role.Give(IEnumerable{Lot}, int)"/> and its kin call it: each id stands once,
/// counts lie between 1 and <see cref="int.MaxValue"/>, and what is taken is there. Features are asked in their order; the bag comes
/// last and keeps all other items.
/// </summary>
public interface IGoods
{
    bool Keeps(int id);

    long Count(Role role, int id);

    /// <summary>Adds the goods and tells the player.</summary>
    void Add(Role role, IReadOnlyList<Lot> lots, int source);

    void Remove(Role role, IReadOnlyList<Lot> lots, int source) => throw new Refusal(CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
}
