namespace Client;

/// <summary>Who another player is, as one window tells the next.</summary>
public sealed class CRoleInfo
{
    public long m_roleId;
    public string m_roleName = "";
    public int m_roleLevel;

    /// <summary>The looks, which have a face.</summary>
    public int m_roleIco;

    /// <summary>Where he was picked: 0 in the chat, 1 from a list, 3 in the scene.</summary>
    public int m_watchType;

    public int m_vipLevel;

    /// <summary>-1 when nobody said.</summary>
    public int m_guildId = -1;
    public string m_guildName = "";
    public int m_touxianID;
    public bool m_isOnline;
    public int m_limitBreakLevel;
    public int m_zid;
    public bool m_isReturnPlayer;

    /// <summary>His line, if he was picked from a list of the ranks.</summary>
    public RankInfo? m_rankInfo;

    public CRoleInfo() { }

    public CRoleInfo(long rid, string name, int level, int avatar, int watchType, int vip, int limitBreakLevel)
    {
        m_roleId = rid;
        m_roleName = name;
        m_roleLevel = level;
        m_roleIco = avatar;
        m_watchType = watchType;
        m_vipLevel = vip;
        m_limitBreakLevel = limitBreakLevel;
    }

    public CRoleInfo(long rid, string name, int level, int avatar, int watchType, int vip, int zid, bool isOnline, bool isReturnPlayer, int limitBreakLevel)
        : this(rid, name, level, avatar, watchType, vip, limitBreakLevel) => (m_zid, m_isOnline, m_isReturnPlayer) = (zid, isOnline, isReturnPlayer);

    /// <summary>Takes what the server says of him now.</summary>
    public void Complete(SCArenaOpponetModelInfoRsp found)
    {
        if (found.basicInfo is { } basics)
        {
            m_roleName = basics.name;
            m_roleLevel = basics.level;
            m_guildName = basics.guildName ?? "";
            m_guildId = basics.guildID;
            m_limitBreakLevel = basics.break_state_level;
            (m_isOnline, m_isReturnPlayer) = (found.is_online, CChatSys.ChatMessageItem.IsReturning(found.goback_end_time));
        }
    }
}
