namespace Client;

/// <summary>What is known of the player's own guild. Each part is null until the server has told it.</summary>
public sealed class GuildSysData
{
    /// <summary>Below 1 without a guild.</summary>
    public int m_guildID;

    public GuildMineInfo? m_selfInfo;
    public SCGuildInfoRsp? m_guildInfo;
    public List<GuildApplicant>? m_guildApplicants;
    public List<GuildMember>? m_guildMembers;
    public List<GuildLog>? m_guildLogs;
    public SCGuildDiceDataRsp? m_diceData;
    public SCGuildMineDataRsp? m_mineData;
    public SCGuildXiwuDataAck? m_xiwuData;

    /// <summary>How many members have earned guild experience today, by <see cref="GuildActivity"/>.</summary>
    public Dictionary<int, AddExpValid>? m_addExpValid;

    /// <summary>When the feast of peaches ends, on the clock of real time.</summary>
    public float m_peachPartyEndTime;

    public void Reset()
    {
        m_guildID = 0;
        m_peachPartyEndTime = 0;
        m_selfInfo = null;
        m_guildInfo = null;
        m_addExpValid = null;
        m_guildApplicants = null;
        m_guildMembers = null;
        m_guildLogs = null;
        m_diceData = null;
        m_mineData = null;
        m_xiwuData = null;
    }
}
