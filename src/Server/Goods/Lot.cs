namespace Server;

/// <summary>So many of one thing: an item, money, experience, a piece of equipment, a general.</summary>
public readonly record struct Lot(int Id, long Count)
{
    public static implicit operator Lot((int Id, long Count) pair) => new(pair.Id, pair.Count);

    public static implicit operator Lot(Item line) => new(line.id, line.num);

    /// <summary>Never overflows: what is too much for any bag stays too much.</summary>
    public static Lot operator *(Lot lot, long times) => lot with { Count = (long)Int128.Clamp((Int128)lot.Count * times, -1, uint.MaxValue) };

    /// <summary>The lines of a table, so many times.</summary>
    public static List<Lot> Of(IEnumerable<Item> lines, long times = 1) => [.. lines.Select(line => (Lot)line * times)];

    /// <summary>Each id once, with its sum.</summary>
    /// <exception cref="Refusal">A count is below 0.</exception>
    public static List<Lot> Merge(IEnumerable<Lot> lots)
    {
        var counts = new OrderedDictionary<int, long>();
        foreach (var (id, count) in lots.Where(lot => lot.Count != 0))
        {
            Refuse.If(count < 0);
            counts[id] = counts.GetValueOrDefault(id) + Math.Min(count, uint.MaxValue);
        }
        return [.. counts.Select(pair => new Lot(pair.Key, pair.Value))];
    }

    public CSItem ToItem() => new(Id, (int)Count);
}
