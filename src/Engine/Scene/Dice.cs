namespace Engine;

/// <summary>Chance. Whole numbers leave out the upper bound, fractions include both ends.</summary>
public sealed class Dice(int seed)
{
    private Random _random = new(seed);

    /// <summary>The dice of the game; tests seed them.</summary>
    public static Dice Shared { get; } = new(Environment.TickCount);

    public void Seed(int seed) => _random = new Random(seed);

    /// <summary>Equal bounds give the lower one; reversed bounds are taken as they are meant.</summary>
    public int Range(int from, int to) =>
        from == to ? from : from < to ? _random.Next(from, to) : _random.Next(to + 1, from + 1);

    /// <summary>0 up to, but without, the count.</summary>
    public int Next(int count) => Range(0, count);

    public int Next(int from, int to) => Range(from, to);

    public float Range(float from, float to) => from + (to - from) * Fraction;

    /// <summary>0 to 1, both possible.</summary>
    public float Fraction => _random.Next(0, (1 << 24) + 1) / (float)(1 << 24);
}
