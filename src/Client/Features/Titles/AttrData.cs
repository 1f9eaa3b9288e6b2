namespace Client;

/// <summary>What titles add to the hero.</summary>
[Pending]
public sealed class AttrData
{
    public int m_score;
}
