namespace Client;

/// <summary>Where all analytics end: the last records stay in memory, and nothing leaves the machine.</summary>
public static class AnalyticsSink
{
    private const int Size = 200;

    private static readonly Record[] s_ring = new Record[Size];
    private static long s_count;

    public enum Kind
    {
        Custom,
        Maker,
        Click,
        Join,
        CardWakeUp,
        Activity,
        PlayerTag,
        Logout,
        Role,
        Level,
    }

    /// <param name="Number">How often; for a click and a join, which one.</param>
    public readonly record struct Record(Kind Kind, string Name, string Value, int Number);

    /// <summary>The oldest first.</summary>
    public static Record[] Records => s_count <= Size ? s_ring[..(int)s_count] : [.. s_ring[(int)(s_count % Size)..], .. s_ring[..(int)(s_count % Size)]];

    public static void Add(Kind kind, string name = "", string value = "", int number = 1) => s_ring[s_count++ % Size] = new(kind, name, value, number);

    public static void Clear() => s_count = 0;
}
