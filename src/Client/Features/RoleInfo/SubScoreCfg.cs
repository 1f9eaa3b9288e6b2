namespace Client;

/// <summary>The texts and the place of one line of a comparison.</summary>
public sealed class SubScoreCfg(int block, int part)
{
    private SubScore? m_data;

    public int rankviewID => block;

    /// <summary>0 for the block itself.</summary>
    public int subID => part;

    public SubScore? data => m_data ??= TableLoader.Instance.Find<SubScore>(new SubScoreID { rankviewID = block, subID = part });
}
