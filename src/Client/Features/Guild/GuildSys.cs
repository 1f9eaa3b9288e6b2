namespace Client;

/// <summary>The player's guild as the server tells it, and all that is done in and about guilds.</summary>
[RegisterSystem(typeof(GuildSys), isInitNeed: false)]
public sealed partial class GuildSys : TCoreSystem<GuildSys>, IInitializeable, IResetable, IUpdateable
{
    private const string NoWindow = "open guild window error", ListRefresh = "PullGuildListInTime";

    public readonly GuildSysData m_data = new();

    /// <summary>The panel opens when the guild's record next arrives.</summary>
    public bool NeedShowUI;

    private double m_lastUpdateTime;
    private bool _awaitsRecord;

    /// <summary>The player has entered a guild, which is still being fetched anew and has no id until then.</summary>
    private bool _isEntering;

    private int _listTimer = -1;

    /// <summary>The hero is in a guild's territory.</summary>
    public static bool b_InGuildScene { get; set; }

    private static EventSys Events => EventSys.Instance;

    private static TableLoader Tables => TableLoader.Instance;

    private static long MyId => CAccMgr.Instance.RID;

    private static int OpeningLevel => OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.GongHuiSystem);

    public void Init()
    {
        m_charmRankRewards = [.. Tables.All<ResBattlePrize>().Where(row => row.ID.type == CharmPrizes).OrderBy(row => row.ID.rank)];
        InitXiwuArea();
        m_recruitInterval = ConstantsData.GetIntValue(EnumConstants.EC_GuildRecruitInterval);
        m_guildNameLength = ConstantsData.GetIntValue(EnumConstants.EC_GuildNameLength);
        m_guildAnnounceLength = ConstantsData.GetIntValue(EnumConstants.EC_GuildAnnounceLength);
        InitLogTextMap();
        InitGuildDonateTable();
        InitGuildMount();
        Events.AddHandler(Event.PlayerLevelUp, OnPlayerLevelUp);
        Events.AddHandler(Event.UI_Msg_OpenGuildMenuWindow, OnOpenedGuildMenuWindow);
        Events.AddHandler(Event.UpdateOtherPlayerInfo, OnOtherPlayerInfo);
        Events.AddHandler(Event.UI_Msg_initXiWuData, OnInitXiWuData);
        Events.AddHandler(Event.RefreshRoastTime, RefreshRoastTime);
        Events.AddHandler(Event.EnterMainCityAfterLogin, HandleShowNotice);
        Events.AddHandler(Event.SysResetEvt5AM, OnNewDay);
        RegisterPushes();
        InitGuildRedPoint();
    }

    public void Reset()
    {
        ResetGuildData();
        TimerSys.Instance.RemoveTimerEvt(_listTimer);
        TimerInvokeMgr.Instance.CancelInvoke(ListRefresh);
        ForgetDrill();
        NeedShowUI = false;
        IsDisbond = false;
        m_needShowMainGuildWindow = false;
        m_isShowNotice = false;
        isJiaRuBangPai_btn = false;
        b_InGuildScene = false;
        m_commanderLs = null;
        JiaRuBangPai_CallBack = null;
        m_GuildBuildTrains = null;
        ZhujiuSelfRank = null;
        ZhujiuRanks = [];
        m_WildWarStateInfo = null;
        m_MyWildWarEnableInfo = null;
        m_iSelWildGuildIndex = 0;
        m_curState = 0;
        _isBoardDue = false;
        canClick = true;
    }

    public void Update()
    {
        if (Clock.Time >= m_lastUpdateTime + 1)
        {
            m_lastUpdateTime = Clock.Time;
            UpdateRecruit();
        }
    }

    public void UpdatePerSecond() => UpdateRecruit();

    /// <summary>0 or less without a guild.</summary>
    public int GetSelfGuildID() => m_data.m_guildID;

    public SCGuildInfoRsp? getGuildInfo() => m_data.m_guildInfo;

    public GuildMineInfo? getGuildMineInfo() => m_data.m_selfInfo;

    /// <summary>Empty without a guild.</summary>
    public string GetGuildName() => m_data.m_guildInfo?.name ?? "";

    public int GetMyGuildLevel() => m_data is { m_guildID: > 0, m_guildInfo: { } guild } ? guild.level : 0;

    /// <summary>A <see cref="GuildTitleType"/>; -1 without a guild.</summary>
    public int GetMyJob() => CheckHasJoinGuild() ? m_data.m_selfInfo?.job ?? -1 : -1;

    public bool CheckIsLeader() => GetMyJob() == (int)GuildTitleType.Leader;

    public List<GuildMember> GetMyGuildMemberList() => m_data.m_guildMembers ?? [];

    /// <summary>An empty record for a stranger.</summary>
    public GuildMember GetMyGuildMemberByRid(long rid) => GetGuildMember(rid) ?? new() { name = "" };

    public GuildMember? GetGuildMember(long rid) => m_data.m_guildMembers?.Find(member => member.rid == rid);

    public ResGuild? GetGuildInfoTable() => m_data.m_guildInfo is { } guild ? Tables.Find<ResGuild>(guild.level) : null;

    public int GetMaxGuildMemberNum() => GetGuildInfoTable()?.memberNum ?? 0;

    public int GetCanGainExpMemberNum(GuildActivity type) => GetMaxGuildMemberNum() - (m_data.m_addExpValid?.GetValueOrDefault((int)type)?.num ?? 0);

    public bool IsEligible() => CAccMgr.Instance.Level >= OpeningLevel;

    /// <summary>Asks for the guild's record again if it has got lost.</summary>
    public bool CheckHasJoinGuild()
    {
        if (m_data is { m_guildID: > 0, m_guildInfo: null } && !_awaitsRecord)
        {
            OnPushedGuildID(m_data.m_guildID, m_data.m_selfInfo);
        }
        return m_data.m_guildID > 0;
    }

    /// <summary>The members as the text of a script's table.</summary>
    public string GetMyGuildMemberListLua()
    {
        return m_data.m_guildMembers is not { } members ? "{\n count = 0 }" : $"{{\n{string.Concat(members.Select(Line))} count = {members.Count}}}";

        static string Line(GuildMember member) =>
            $"{{rid = {member.rid},name = '{string.Concat(member.name.Select(Quote))}',level = {member.level},avatar = {member.avatar},"
            + $"job = {member.job},fight = {member.fight},logout_time = {member.logout_time},contribute = {member.contribute},vip = {member.vip},}},\n";

        static string Quote(char letter) => letter is '\'' or '\\' or < ' ' ? $"\\{(int)letter:000}" : $"{letter}";
    }

    /// <summary>Asks for the own guild, and without one for the first page of the others.</summary>
    public void PullGuildData(Action? onPulled) => PullGuildID(answer =>
    {
        if ((m_data.m_guildID = answer.body?.guildMineInfoRsp?.gid ?? m_data.m_guildID) > 0)
        {
            return;
        }
        m_curPulledGuildOff = 0;
        PullGuildList(0, page =>
        {
            ReplaceGuilds(page);
            m_curPulledGuildOff = Math.Max(m_curPulledGuildOff, 0);
            RefreshGuildMainWindow(m_guilds, false);
            onPulled?.Invoke();
        }, PageSize, 0);
        Events.AddEvent(Event.UI_Msg_handleRedPointOfGongHui);
        RefreshRedPoint(0);
    });

    public void PullGuildID(NetMsgCallBack? onPulled) => Send(CS_CMD.CS_LOGIC_CMD_GUILD_MINE_INFO, new(), onPulled, "pull guild data failed");

    public void PullGuildInfo(NetMsgCallBack? onPulled) => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GUILD_INFO, new(), onPulled, () =>
    {
        _awaitsRecord = false;
        Log.Info("pull guild info failed");
    });

    /// <summary>Power and place change without a push.</summary>
    public void RefreshGuildInfo() => PullGuildInfo(answer =>
    {
        if (m_data is { m_guildID: > 0, m_guildInfo: not null } && answer.body?.guildInfoRsp is { } guild)
        {
            m_data.m_guildInfo = guild;
            RefreshGuildManageWindow();
        }
    });

    public void PullGuildMembers(NetMsgCallBack? onPulled) => Send(CS_CMD.CS_LOGIC_CMD_GUILD_MEMBERS, new(), answer =>
    {
        if (m_data.m_guildID > 0 && answer.body?.guildMembersRsp is { } list)
        {
            m_data.m_guildMembers = list.members;
            SortMembers();
            ShowMemberList();
        }
        onPulled?.Invoke(answer);
    }, "pull guild members failed");

    public void OnPushedGuildID(SCPackage? msg)
    {
        if (msg is { head.errno: 0, body.guildMineInfoRsp: { } mine })
        {
            OnPushedGuildID(mine.gid, mine.info);
        }
    }

    public void OnPushedGuildID(int mGuildID, GuildMineInfo? info)
    {
        const int FirstRefresh = 60, NextRefresh = 300;
        if (!IsEligible())
        {
            return;
        }
        (m_data.m_guildID, _isEntering) = (mGuildID, false);
        if (mGuildID < 1)
        {
            m_curPulledGuildOff = 0;
            PullGuildList(0, OnPulledGuildList, PageSize, 0);
        }
        else
        {
            (m_data.m_selfInfo, _awaitsRecord) = (info, true);
            PullGuildInfo(OnPulledGuildInfo);
            PullGuildMembers(null);
            if (CheclSelfIsLeaderOrViceLeader())
            {
                PullGuildApprovals(null);
            }
            LuaRootSys.Instance.LuaMgr.CallLuaFunction("GuildSys_Mount.GetGuildTasksInfo");
        }
        TimerSys.Instance.RemoveTimerEvt(_listTimer);
        _listTimer = TimerSys.Instance.AddTimerEventByLeftTime(() => TimerInvokeMgr.Instance.InvokeRepeating(PullGuildListInTime, NextRefresh, ListRefresh),
            FirstRefresh);
    }

    /// <summary>The player has just founded or joined a guild.</summary>
    public void OnHaveGuild()
    {
        ResetGuildData();
        _isEntering = true;
        Events.AddEventNow(Event.DT_JoinGuild);
        PullGuildID(static _ => { });
    }

    public void ResetGuildData()
    {
        m_data.Reset();
        m_guilds = null;
        m_searchedGuilds = null;
        m_curPreviewGuild = null;
        m_totalSteps = 0;
        m_curPulledGuildOff = -1;
        m_guildNum = -1;
        m_wildWarGuilds = null;
        m_ownWildWarGuild = null;
        m_MyGuildWaringStates = [];
        m_bWildWaring = false;
        _awaitsRecord = _isEntering = false;
        _hasWholeLog = false;
        CheckCanApplyRedPoint();
        Events.AddEvent(Event.UpdatePlayerInSceneLabel, null);
        Events.AddEvent(Event.Guild_StatusChange, false);
    }

    public void ReqGuildAddExpValid() => Send(
        CS_CMD.CS_LOGIC_CMD_GUILD_ADD_EXP_VALID, new(), answer => answer.body?.guildAddexpvalidRsp?.valids.ForEach(KeepQuota));

    /// <summary>The new name comes with a push.</summary>
    public void SengGuildRename(string guildName, Action? cb) =>
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_RENAME, new() { guildRenameReq = new() { name = guildName } }, _ => cb?.Invoke());

    /// <summary>Tells both kinds of analytics.</summary>
    internal static void Report(string name, string category, string value, int count = 1)
    {
        DataEyeSys.Instance.SendCustomEvent(name, count);
        DataEyeSys.Instance.SendTarvoEventData(category, value, count);
    }

    private static void Send(CS_CMD command, CSPackageBody? body, NetMsgCallBack? onAnswer, string? failure = null) =>
        CNetSys.Instance.SendNetMsg(command, body, onAnswer, failure == null ? null : () => Log.Info(failure));

    private static void OnNetError(SCPackage refusal) => Log.Info($"guild request refused: {refusal.head?.errno}");

    /// <summary>Opens or closes a window, and gives it if it is there.</summary>
    private static T? SetWindow<T>(TarvoWindowEnum window, bool show, int state = 0, string? missing = NoWindow) where T : WindowRoot
    {
        TarvoWindowMgr.Instance?.SetWindowStatus(window, show, state);
        return WindowOf<T>(window, missing);
    }

    private static T? WindowOf<T>(TarvoWindowEnum window, string? missing = null) where T : WindowRoot
    {
        var found = TarvoWindowMgr.Instance?.GetWindowRoot(window) as T;
        if (found == null && missing != null)
        {
            Log.Info(missing);
        }
        return found;
    }

    private static bool IsOpen(TarvoWindowEnum window) => TarvoWindowMgr.Instance?.CheckWindowOpen(window) == true;

    private static void Close(TarvoWindowEnum window) => TarvoWindowMgr.Instance?.SetWindowStatus(window, false);

    private void OnPulledGuildInfo(SCPackage answer)
    {
        _awaitsRecord = false;
        if (m_data.m_guildID < 1 || answer.body?.guildInfoRsp is not { } guild)
        {
            return;
        }
        m_data.m_guildInfo = guild;
        PullOpenTower();
        ReqGuildAddExpValid();
        if (NeedShowUI || IsOpen(TarvoWindowEnum.guild_main_ui_window))
        {
            NeedShowUI = false;
            Close(TarvoWindowEnum.guild_main_ui_window);
            Close(TarvoWindowEnum.guild_create_ui_window);
            ShowGuildMenuWindow(true);
        }
        Events.AddEvent(Event.UpdatePlayerInSceneLabel, null);
        Events.AddEvent(Event.Guild_ChangeGuildLevel);
    }

    private void PullOpenTower()
    {
        if (CheckGuildFunctionOpen(GuildMenuType.TreasureTower, false))
        {
            PullTreasureTowerInfo(SetTreasureTowerData, false);
        }
    }

    private void KeepQuota(AddExpValid valid) => (m_data.m_addExpValid ??= [])[valid.source] = valid;

    private void OnPlayerLevelUp()
    {
        if (IsEligible())
        {
            PullGuildData(null);
        }
    }

    private void OnOtherPlayerInfo(SceneActor actor, SCAreaUpdateModelInfo news)
    {
        if (news is { model: { } model } update)
        {
            actor.SendActorComponentEvent(new ActorUpdateGuildEvent(model.guildName ?? "", model.gid));
            Events.AddEventNow(Event.UpdatePlayerInSceneLabel, update.rid);
        }
    }

    private void OnNewDay()
    {
        if (m_data.m_guildInfo != null)
        {
            PullGuildXiWuData(null);
            m_data.m_mineData = null;
            RefreshGuildInfo();
            PullTreasureTowerInfo(SetTreasureTowerData, true);
            ReqGuildAddExpValid();
            YaBiaoSys.Instance.GetGuildEscortInfo(null);
        }
    }
}
