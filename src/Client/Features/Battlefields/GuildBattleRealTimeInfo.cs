namespace Client;

/// <summary>How the guild's series of rounds stands.</summary>
public sealed class GuildBattleRealTimeInfo
{
    /// <summary>The own guild's results, by round.</summary>
    public readonly Dictionary<int, GvgRoundResult> rData = [];

    /// <summary>Null before the first answer.</summary>
    public GuildBattleRank? gData;

    /// <summary>The members, the best first, and the hero among them.</summary>
    public List<GvgPersonRankInfo> pData = [];

    public GvgPersonRankInfo? mPData, selfData;
    public int score, grade, rank;

    /// <summary>The present round, from 1 on.</summary>
    public int round;

    /// <summary>When the next round starts, in the server's seconds; -1 for never.</summary>
    public int startTime = -1;

    public ResGuildJZReward? res;

    /// <summary>No round was played yet.</summary>
    public bool empty;

    public void Init(SCGvgRealTimeGuildRank info)
    {
        gData = new(info.guilds);
        rData.Clear();
        info.res.ForEach(result => rData[result.round] = result);
        pData = info.members;
        pData.Sort(static (one, other) => (one.rank, one.rid).CompareTo((other.rank, other.rid)));
        mPData = pData.Find(line => line.rid == CAccMgr.Instance.RID);
        score = info.score;
        grade = info.grade;
        rank = info.rank;
        round = info.round;
        startTime = info.start_time >= 1 ? info.start_time : -1;
        res = GuildBattleRewardMgr.GetResGuildJZReward(grade, rank, 0);
        empty = round == 1;
    }
}
