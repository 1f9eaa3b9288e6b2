namespace Client;

/// <summary>How the last series of rounds has ended.</summary>
public sealed class GuildBattleResult
{
    /// <summary>The fighters, the best first.</summary>
    public List<GvgPersonRankInfo> pData = [];

    public GuildBattleRank gData = new();

    /// <summary>The hero; all zero without a place.</summary>
    public GvgPersonRankInfo mPData = new() { name = "", gName = "" };

    /// <summary>None is known.</summary>
    public bool empty;

    public void Init() => empty = true;

    public void Init(List<GvgGuildRankInfo> glist, List<GvgPersonRankInfo> plist)
    {
        (gData, pData, empty) = (new(glist), plist, false);
        pData.Sort(static (one, other) => (one.rank, one.rid).CompareTo((other.rank, other.rid)));
        mPData = pData.Find(line => line.rid == CAccMgr.Instance.RID) ?? mPData;
        GuildBattleRank.DropExtra(pData);
    }
}
