namespace Client;

/// <summary>Sums up what a level has dropped.</summary>
internal static class Loot
{
    public static int Count(IEnumerable<CSItem> drops, int id) => drops.Where(drop => drop.id == id).Sum(drop => drop.num);

    /// <summary>All but gold and experience, each kind once, the best first.</summary>
    public static List<CSItem> Goods(IEnumerable<CSItem> drops) =>
    [
        .. drops.Where(drop => drop.id is not (0 or ItemIds.Gold or ItemIds.Experience))
            .GroupBy(drop => drop.id, (id, same) => new CSItem(id, same.Sum(drop => drop.num)))
            .OrderByDescending(drop => TableLoader.Instance.Find<ResItem>(drop.id)?.quality),
    ];
}
