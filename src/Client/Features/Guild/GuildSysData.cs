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

    /// <summary>On the clock of real time.</summary>
    public float m_peachPartyEndTime;

    public void Reset()
    {
        (m_guildID, m_peachPartyEndTime, m_selfInfo, m_guildInfo, m_addExpValid) = (0, 0, null, null, null);
        (m_guildApplicants, m_guildMembers, m_guildLogs, m_diceData, m_mineData, m_xiwuData) = (null, null, null, null, null, null);
    }
}
