namespace Client;

/// <summary>The guilds in their grades, the best first.</summary>
public sealed class GuildBattleRank
{
    private readonly Dictionary<int, List<GvgGuildRankInfo>> m_gData = [];

    public GuildBattleRank() { }

    /// <summary>The server sends the first ten of a grade, and one more line at most: the own guild's.</summary>
    public GuildBattleRank(List<GvgGuildRankInfo> glist)
    {
        gData = glist;
        foreach (var line in glist)
        {
            m_gData.TryAdd(line.grade, []);
            m_gData[line.grade].Add(line);
        }
        foreach (var lines in m_gData.Values)
        {
            lines.Sort(static (one, other) => (one.rank, one.gid).CompareTo((other.rank, other.gid)));
            mGData = lines.Find(line => line.gid == GuildSys.Instance.GetSelfGuildID()) ?? mGData;
            DropExtra(lines);
        }
    }

    public List<GvgGuildRankInfo> gData { get; } = [];

    /// <summary>The own guild; all zero when it is not listed.</summary>
    public GvgGuildRankInfo mGData { get; } = new() { name = "", leader = "" };

    public List<GvgGuildRankInfo>? GetGuildRankInfoByGrade(int grade) => m_gData.GetValueOrDefault(grade);

    internal static void DropExtra<T>(List<T> lines)
    {
        if (lines.Count > JingZhouBattleSys.Instance.rankCount)
        {
            lines.RemoveAt(lines.Count - 1);
        }
    }
}
