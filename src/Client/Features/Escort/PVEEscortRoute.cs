namespace Client;

public sealed class PVEEscortRoute
{
    public int level;

    /// <summary>Their orders run from 1 without a gap, so the order of one is the index of the next.</summary>
    public List<ResPVERoute> nodes = [];
}
