namespace Client;

/// <summary>The other guilds: their list, the search, a look at one, and the rankings.</summary>
public sealed partial class GuildSys
{
    public const int MostListed = 50, ChallengePrizes = 5;

    public List<GuildListItem>? m_guilds, m_searchedGuilds;
    public SCGuildPreviewRsp? m_curPreviewGuild;

    /// <summary>How many guilds there are, and how many of them were fetched; -1 while unknown.</summary>
    public int m_guildNum = -1, m_curPulledGuildOff = -1;

    private const int PageSize = 10, CharmPrizes = 6;

    private List<tarvo_resource.ResBattlePrize> m_charmRankRewards = [];
    private bool m_needShowMainGuildWindow;

    /// <summary>The guilds in the challenge, and the player's own among them.</summary>
    public List<SCGuildKHeroRankData> ZhujiuRanks { get; private set; } = [];

    public SCGuildKHeroRankData? ZhujiuSelfRank { get; private set; }

    /// <summary>The panel for a member, the list for everybody else.</summary>
    public void ShowGuildUI(bool show)
    {
        if (CheckHasJoinGuild())
        {
            ShowGuildMenuWindow(true);
        }
        else
        {
            ShowMainGuildWindow(show, true);
        }
        NewPlayerGuideSys.Instance.CancelGuide(NewPlayerGuideModuleType.Module60, false);
    }

    public void JumpToGuild(GuildMenuType windowtype)
    {
        if (CheckHasJoinGuild())
        {
            ShowGuildMenuItemWindow(windowtype);
        }
        else
        {
            ShowMainGuildWindow(true, true);
        }
    }

    public void ShowMainGuildWindow(bool showOther, bool show)
    {
        if (!show)
        {
            SetWindow<HandleGuildMainWindow>(TarvoWindowEnum.guild_main_ui_window, false)?.ClearDelegate();
            return;
        }
        m_needShowMainGuildWindow = m_guilds == null;
        PullGuildData(null);
        if (m_guilds != null)
        {
            OpenMainGuildWindow(showOther);
        }
    }

    public void OpenMainGuildWindow(bool showOther)
    {
        if (SetWindow<HandleGuildMainWindow>(TarvoWindowEnum.guild_main_ui_window, true) is { } window)
        {
            (window.m_onOneKeyJoinClicked, window.m_onSearchClicked, window.m_onApplyClicked) = (OneKeyJoinGuild, SearchGuild, ApplyJoinGuild);
            (window.m_onLoadBtnClicked, window.m_onInputStrChanged) = (LoadMoreGuild, OnInputChanged);
            window.ShowOther(showOther);
            RefreshGuildMainWindow(m_guilds, false);
        }
    }

    public HandleGuildMainWindow? GetGuildMainWindow() => WindowOf<HandleGuildMainWindow>(TarvoWindowEnum.guild_main_ui_window);

    public List<GuildListItem>? GetGuildList() => m_guilds;

    public GuildListItem? GetGuild(int id) => m_guilds?.Find(guild => guild.id == id) ?? m_searchedGuilds?.Find(guild => guild.id == id);

    /// <param name="kind">Who asks; the server is not told.</param>
    public void PullGuildList(int off, NetMsgCallBack onPulled, int num, int kind)
    {
        if (off < MostListed)
        {
            Send(CS_CMD.CS_LOGIC_CMD_GUILD_LIST, new() { guildListReq = new() { off = Math.Max(off, 0), num = num } }, onPulled,
                "pull unjoined guild list data failed");
        }
    }

    public void OnPulledGuildList(SCPackage answer)
    {
        m_guildNum = answer.body?.guildListRsp?.g_num ?? 0;
        m_curPulledGuildOff = Math.Max(m_curPulledGuildOff, 0) + ReplaceGuilds(answer);
        if (m_needShowMainGuildWindow)
        {
            m_needShowMainGuildWindow = false;
            ShowMainGuildWindow(true, true);
        }
        RefreshGuildMainWindow(m_guilds, false);
    }

    public void LoadMoreGuild() => PullGuildList(m_curPulledGuildOff, answer =>
    {
        var items = answer.body?.guildListRsp?.items ?? [];
        AddGuilds(items);
        m_curPulledGuildOff = Math.Max(m_curPulledGuildOff, 0) + items.Count;
        RefreshGuildMainWindow(m_guilds, false);
    }, PageSize, 0);

    public void PullGuildListInTime()
    {
        if (TarvoWindowMgr.Instance?.GetCurWindowRoot() is not (null or HandleGuildRankWindow))
        {
            PullGuildList(0, answer =>
            {
                OnPulledGuildList(answer);
                m_curPulledGuildOff = m_guilds?.Count ?? 0;
            }, CheckHasJoinGuild() ? MostListed : m_curPulledGuildOff, 0);
        }
    }

    /// <summary>Takes those that are known out of <paramref name="incoming"/>, and lists the rest.</summary>
    public void AddGuilds(List<GuildListItem> incoming)
    {
        var known = m_guilds ??= [];
        incoming.RemoveAll(guild => known.Exists(other => other.id == guild.id));
        known.AddRange(incoming);
    }

    public void RefreshGuildMainWindow(List<GuildListItem>? list, bool isSearch)
    {
        // What the player has searched for stays until he clears the field.
        if (list != null && GetGuildMainWindow() is { m_open: true } window && (isSearch || !window.IsSearching))
        {
            window.RefreshWindow(list, isSearch, list.Count >= m_guildNum);
        }
    }

    public void SearchGuild(string name)
    {
        if (name.Length == 0)
        {
            RefreshGuildMainWindow(m_guilds, false);
            return;
        }
        SendSearchGuild(name, answer => RefreshGuildMainWindow(m_searchedGuilds = answer.body?.guildSearchRsp?.items ?? [], true));
    }

    public void SendSearchGuild(string name, NetMsgCallBack onSend) =>
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_SEARCH, new() { guildSearchReq = new() { name = name } }, onSend, "search guild failed");

    public void OnInputChanged(string text)
    {
        if (text.Length == 0)
        {
            RefreshGuildMainWindow(m_guilds, false);
        }
    }

    public void ViewGuild(int id) => ViewGuildWar(id, 0);

    /// <param name="guildWarRank">The place to show; 0 for the guild's place among all.</param>
    public void ViewGuildWar(int guildID, int guildWarRank) => SendPreviewGuild(guildID, answer =>
    {
        m_curPreviewGuild = answer.body?.guildPreviewRsp;
        SortGuildPreviewMember();
        if (guildWarRank > 0)
        {
            m_curPreviewGuild?.rank = guildWarRank;
        }
        ShowLookupGuildWindow(true, guildWarRank > 0 ? 1 : 0);
    });

    public void SendPreviewGuild(int id, NetMsgCallBack onSend) =>
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_PREVIEW, new() { guildPreviewReq = new() { gid = id } }, onSend, "preview guild error");

    public void SortGuildPreviewMember() =>
        m_curPreviewGuild?.members.Sort((one, other) => (one.job, other.fight, one.rid).CompareTo((other.job, one.fight, other.rid)));

    public GuildPreviewMember? GetPreviewGuildMember(long rid) => m_curPreviewGuild?.members.Find(member => member.rid == rid);

    public void ShowLookupGuildWindow(bool show, int state)
    {
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.guild_lookup_ui_window, show, state);
        if (show)
        {
            RefreshGuildLookUpWIndow(m_curPreviewGuild);
        }
        else
        {
            GetGuildLookUpWindow()?.ClearDelegate();
        }
    }

    public void RefreshGuildLookUpWIndow(SCGuildPreviewRsp? preview)
    {
        if (GetGuildLookUpWindow() is { m_open: true } window && preview != null)
        {
            window.RefreshWindow(preview);
        }
    }

    public HandleGuildLookupWindow? GetGuildLookUpWindow()
    {
        var window = WindowOf<HandleGuildLookupWindow>(TarvoWindowEnum.guild_lookup_ui_window, NoWindow);
        window?.m_onHeadClicked = ShowWatchUIByRid;
        return window;
    }

    /// <summary>Opens a hero's card.</summary>
    public void ShowWatchUI(long rid, string name, int level, int icon, int vip, Node? anchor, Node? camera)
    {
        const int FromGuild = 3;
        CRoleInfo role = new(rid, name, level, icon, FromGuild, vip, 0);
        CChatSys.Instance.setCurSelectRoleInfoFromOther(role);
        UITempDataPool.InsetData(EnumUITempData.ETD_WatchPeople, new CWatchPeopleData(anchor, role, -1, camera));
        BaseUI.OpenWindow(TarvoWindowEnum.watch_people_ui_window);
    }

    public void ShowWatchUIByRid(long rid, Node? anchor, Node? camera)
    {
        if (GetPreviewGuildMember(rid) is { } member)
        {
            ShowWatchUI(rid, member.name, member.level, member.avatar, member.vip, anchor, camera);
        }
        else
        {
            Log.Info($"no this member {rid}");
        }
    }

    public void ShowWatchUIByGid(int gid, Node? anchor, Node? camera)
    {
        if (GetGuild(gid) is { } guild)
        {
            ShowWatchUI(guild.leader, guild.leader_name, guild.leader_level, guild.leader_avatar, guild.leader_vip, anchor, camera);
        }
    }

    public void ViewRank() => ShowGuildRankWindow(true);

    public void ShowGuildRankWindow(bool show) =>
        SetWindow<HandleGuildRankWindow>(TarvoWindowEnum.guild_rank_ui_window, show)?.m_onHeadClicked = ShowWatchUIByGid;

    public HandleGuildRankWindow? GetGuildRankWindow() => WindowOf<HandleGuildRankWindow>(TarvoWindowEnum.guild_rank_ui_window, NoWindow);

    public void SetGuildRankViewInfo(int iType)
    {
        if (GetGuildRankWindow() is { m_open: true })
        {
            PullGuildList(0, answer =>
            {
                m_curPulledGuildOff = Math.Max(m_curPulledGuildOff, 0) + ReplaceGuilds(answer);
                GetGuildRankWindow()?.RefreshRankWindow(m_guilds!);
            }, MostListed, iType);
        }
    }

    public void InitZhujiuRankData(SCPackage msg)
    {
        ZhujiuSelfRank = null;
        if (msg.body?.guildKHeroRankAck is { } ranking)
        {
            ZhujiuRanks = ranking.rank_datas;
            ZhujiuSelfRank = ZhujiuRanks.Find(entry => entry.gid == m_data.m_guildID);
            Events.AddEvent(Event.UI_Msg_RefreshZhujiuRank);
        }
    }

    public void OnUpDateRankInfo(SCPackage msg) => InitZhujiuRankData(msg);

    /// <summary>What a place in the ranking of charm gives the hero.</summary>
    public List<Item> CharmRankAwards1(int rank) =>
        [.. (m_charmRankRewards.Find(row => row.ID.rank >= rank)?.prizeitem ?? []).Select(line => ItemOf(line.id, line.num)).OfType<Item>()];

    /// <summary>What the first place gives his guild.</summary>
    public List<Item> CharmRankAwards2() =>
        [.. (m_charmRankRewards.FirstOrDefault()?.guildprizeitem ?? []).Select(line => ItemOf(line.id, line.num)).OfType<Item>()];

    private static Item? ItemOf(int id, int count) => Tables.Find<tarvo_resource.ResItem>(id) is { } row ? new(count, row) : null;

    /// <returns>How many are listed now.</returns>
    private int ReplaceGuilds(SCPackage answer)
    {
        m_guilds = [];
        AddGuilds(answer.body?.guildListRsp?.items ?? []);
        return m_guilds.Count;
    }
}
