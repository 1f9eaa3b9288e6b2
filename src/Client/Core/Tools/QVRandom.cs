namespace Client;

/// <summary>Gives the same numbers as the server from the same three seeds.</summary>
public sealed class QVRandom(RandomSeed seed)
{
    private static readonly int[] prime = [30269, 30307, 30323];
    private static readonly int[] step = [171, 172, 170];

    private readonly int[] m_seed = [seed.seed[0], seed.seed[1], seed.seed[2]];

    /// <summary>0 to below 1.</summary>
    public double random()
    {
        var sum = 0d;
        for (var i = 0; i < m_seed.Length; i++)
        {
            m_seed[i] = unchecked(m_seed[i] * step[i]) % prime[i];
            sum += (double)m_seed[i] / prime[i];
        }
        return sum - Math.Floor(sum);
    }

    /// <summary>0 to below <paramref name="range"/>.</summary>
    public int random(int range) => (int)Math.Floor(range * random());
}
