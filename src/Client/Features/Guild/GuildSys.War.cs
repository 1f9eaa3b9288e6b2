namespace Client;

/// <summary>The field war: while it runs, the members of two guilds are enemies wherever they meet.</summary>
public sealed partial class GuildSys
{
    /// <summary>What the war's windows list: all guilds, or those that were searched.</summary>
    public List<GuildWildWarData>? m_wildWarGuilds;

    /// <summary>The own guild's entry, which no search takes away.</summary>
    public GuildWildWarData? m_ownWildWarGuild;

    public SCGuildWildWarStateAck? m_WildWarStateInfo;
    public SCGuildWildWarReqEnableInfoAck? m_MyWildWarEnableInfo;
    public int m_iSelWildGuildIndex;

    private int m_curWildGuildOff = -1;

    /// <summary>The own guild's running wars.</summary>
    public List<SCGuildWildWarWarringOneState> m_MyGuildWaringStates { get; private set; } = [];

    /// <summary>The main screen counts down one of them.</summary>
    public bool m_bWildWaring { get; set; }

    public bool IsAtWarWith(int guild) =>
        m_ownWildWarGuild?.states.Exists(war => !war.is_finish && war.target_gid == guild) == true || m_MyGuildWaringStates.Exists(war => war.gid == guild);

    /// <param name="iOpenType">Afterwards 1 opens the list, 2 tells friend from foe anew, 3 opens the own guild's wars.</param>
    public void PullGuildWildListData(int iOpenType) => PullWildWarGuildList(m_curWildGuildOff, answer =>
    {
        KeepWarGuilds(answer.body?.guildWildWarReqGuildsAck?.guilds);
        m_curWildGuildOff = Math.Max(m_curWildGuildOff, 1);
        if (iOpenType == 2)
        {
            PVPSys.Instance.RefreshPVPCamp();
        }
        else if (iOpenType is 1 or 3)
        {
            BaseUI.OpenWindow(iOpenType == 1 ? TarvoWindowEnum.guild_war_ui_window : TarvoWindowEnum.guild_information_ui_window);
        }
    }, MostListed);

    public void PullWildWarGuildList(int off, NetMsgCallBack onPulled, int pullGuildNum)
    {
        if (off < MostListed)
        {
            Send(
                CS_CMD.CS_LOGIC_CMD_GUILD_WILD_WAR_REQ_GUILDS,
                new() { guildWildWarReqGuilds = new() { start_index = off < 0 ? 1 : off, count = pullGuildNum } }, onPulled,
                "pull unjoined guild list data failed");
        }
    }

    public void SearchGuildItem(string name)
    {
        const int Searched = 109;
        if (name.Length == 0)
        {
            PullGuildWildListData(1);
            return;
        }
        SendSearchWildWarGuild(name, answer =>
        {
            KeepWarGuilds(answer.body?.guildWildWarSearchAck?.guilds);
            BaseUI.OpenWindow(TarvoWindowEnum.guild_war_ui_window, Searched);
        });
    }

    public void SendSearchWildWarGuild(string name, NetMsgCallBack onSend) =>
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_WILD_WAR_SEARCH, new() { guildWildWarSearch = new() { name = name } }, onSend, "search guild failed");

    public void GetWildWarState(long iWarId, int iGuildId) =>
        ReqGetWarState(iWarId, iGuildId,
            answer => Events.AddEventNow(Event.UI_Msg_UpdateWildWarStateInfo, m_WildWarStateInfo = answer.body?.guildWildWarStateAck));

    public void ReqGetWarState(long iWarId, int iGuildId, NetMsgCallBack onSend) =>
        SendAboutWar(CS_CMD.CS_LOGIC_CMD_GUILD_WILD_WAR_REQ_STATE, new() { guildWildWarReqState = new() { war_id = iWarId, gid = iGuildId } }, onSend);

    public void GetMyWildWarEnableInfo() =>
        ReqMyGuildWarEnableInfo(answer =>
            Events.AddEventNow(Event.UI_Msg_UpdateWildWarEnableInfo, m_MyWildWarEnableInfo = answer.body?.guildWildWarReqEnableInfoAck));

    public void ReqMyGuildWarEnableInfo(NetMsgCallBack onSend) => SendAboutWar(CS_CMD.CS_LOGIC_CMD_GUILD_WILD_WAR_REQ_ENABLE_INFO, new(), onSend);

    public void DecWarToGuild(int iGuildId) => ApplyWarToGuild(iGuildId, static _ => Report("帮派宣战", "帮派宣战", "帮派宣战"));

    public void ApplyWarToGuild(int iGuildId, NetMsgCallBack onSend) =>
        SendAboutWar(CS_CMD.CS_LOGIC_CMD_GUILD_WILD_WAR_DECLARE_WAR, new() { guildWildWarDeclareWar = new() { gid = iGuildId } }, onSend);

    public void GetMyGuildWildWarInfo(NetMsgCallBack? onSend) => SendAboutWar(CS_CMD.CS_LOGIC_CMD_GUILD_WILD_WAR_WARRING_STATES, new(), onSend);

    public void InitMyWildGuildWarInfo(SCPackage answer)
    {
        if (answer.body?.guildWildWarWarringStates?.states is { Count: > 0 } wars)
        {
            m_MyGuildWaringStates = wars;
        }
    }

    private static void SendAboutWar(CS_CMD command, CSPackageBody body, NetMsgCallBack? onSend) =>
        CNetSys.Instance.SendNetMsg(command, body, onSend, true, OnNetError);

    private void KeepWarGuilds(List<CSGuildWildWarReqGuildsAckGuild>? guilds)
    {
        m_wildWarGuilds = guilds?.ConvertAll(guild => new GuildWildWarData(guild)) ?? [];
        m_ownWildWarGuild = m_wildWarGuilds.Find(guild => guild.gid == m_data.m_guildID) ?? m_ownWildWarGuild;
    }

    private void OnGetMyGuildWildWar(SCPackage msg)
    {
        if (msg.body?.guildWildWarWarringStates is { } wars)
        {
            m_MyGuildWaringStates = wars.states;
            Events.AddEvent(Event.UI_Msg_UpdateGuildWildWar);
        }
    }

    private void OnStartGuildWildWar(SCPackage msg)
    {
        PullGuildWildListData(2);
        GetMyGuildWildWarInfo(null);
    }

    /// <summary>The push holds the own guild's wars, and names the enemy.</summary>
    private void OnEndGuildWildWar(SCPackage msg)
    {
        if (m_wildWarGuilds != null && msg.body?.guildWildWarFinish is { } end)
        {
            m_ownWildWarGuild?.states = end.states.ConvertAll(war => new WildGuildWarState(war));
            if (m_wildWarGuilds.Find(guild => guild.gid == end.gid)?.states.Find(war => war.war_id == end.war_id) is { } theirs)
            {
                (theirs.is_finish, theirs.is_win) = (true, end.states.Exists(war => war.war_id == end.war_id && !war.is_win));
            }
            m_bWildWaring = false;
        }
        GetMyGuildWildWarInfo(null);
    }
}
