namespace Client;

/// <summary>The player's team as the server tells it. Each change is announced by <see cref="Event.Team_UI_MSG"/>.</summary>
[RegisterSystem(typeof(TeamSys), isInitNeed: false)]
public sealed partial class TeamSys : TCoreSystem<TeamSys>, IInitializeable, IResetable, IUpdateable
{
    /// <summary>A target's id is its type times this, plus its index.</summary>
    public const int TargetsOfType = 10000;

    public const int HasTeamText = 77006, FullText = 5119;

    /// <summary>The status of a member whose player is not here.</summary>
    public const int Away = 1;

    public int MaxTeamMemeberCount = 5;

    /// <summary>The map that a ready check outside of the server's is about.</summary>
    public int MapID;

    /// <summary>The ready check is on the screen.</summary>
    public bool isInConfirm;

    /// <summary>Which tab of the task panel the player has chosen in town: 1 for the team's.</summary>
    public int m_taskPanelState;

    public SCRandomBattleMatchedPush battleInfo = new();
    public List<SCRandomBattleMatchRole> battleMemInfos = [];

    private TeamPVETeamInfo? m_teamInfo;
    private SCTeamPVEList? m_teamList;
    private List<TeamCreateID>? m_teamIDList;
    private MutexRule? m_mutexRule;

    /// <summary>The leader comes first among its members, then the strongest.</summary>
    public TeamPVETeamInfo? TeamInfo => m_teamInfo;

    /// <summary>The open teams that were last asked for.</summary>
    public SCTeamPVEList? TeamList => m_teamList;

    /// <summary>A request has failed, so the record may be wrong.</summary>
    public bool HasNetError { get; set; }

    public bool m_IsTeamState => HasTeam();

    public bool IsLeader => m_teamInfo != null && m_teamInfo.leader == CAccMgr.Instance.RID;

    public int m_myTeamId => m_teamInfo?.teamID ?? -1;

    public int m_MyTeamIndex => GetTeamIndexByRid(CAccMgr.Instance.RID);

    /// <summary>All targets, in the order of the menu.</summary>
    public List<TeamCreateID> TeamIDList =>
        m_teamIDList ??= [.. TableLoader.Instance.All<ResTeamCreate>().OrderBy(row => row.order).ThenBy(row => row.ID.index).Select(row => row.ID)];

    public void Init()
    {
        var (net, events) = (CNetSys.Instance, EventSys.Instance);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_JOIN_NOTIFY, RecvJoinMyTeam);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT_NOTIFY, RecvLeavelTeam);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_UPDATE_NOTIFY, RecvUpdateTeamSetting);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_SET_LEADER_NOTIFY, RecvSetLeaderPush);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_UPDATE_MEMBER, OnTeamMateChangeAttribute);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_RANDOM_BATTLE_MATCHED_PUSH, OnBattleMemberInfoPush);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_FOLLOW, RevFollowPush);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_FOLLOW_INVITE, RevFollowInvite);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TEAM_INST_FOLLOW_CHANGE_PUSH, OnFollowMemberChange);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE_NOTIFY, RecvFriendsInvite);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE_WORLD_NOTIFY, RecvWorldInive);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_INVITE_STATUS, OnInviteBeResponse);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_READY_NOTIFY, OnMateReady);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_CANCEL_NOTIFY, _ => EndCheck());
        events.AddHandler(Event.BeginEnterMap, OnBeginEnterMap);
        events.AddHandler(Event.UpdateOtherPlayerInfo, OnOtherPlayerInfo);
        events.AddHandler(Event.BeginEnterDiffrentTypeMap, SetTeamInviteHandleByMapType);
        events.AddHandler(Event.NetReconnectSuccess, HandleNetError);
        m_InviteAllCoolDown.Value = 0;
        NoticeSys.Instance.RegisterCBByType(NoticeType.TeamInvite, AcceptInviteFromNotice, RejectInviteFromNotice, ClearInviteNotice, true, "", "");
        InitMutexRule();
        ClientNotice.InitNotice();
    }

    public void Reset()
    {
        m_teamInfo = null;
        m_teamList = null;
        m_followMembers = null;
        m_IsFollowLeader = false;
        isInConfirm = false;
        EndCheck();
        (m_InviteAllCoolDown.Value, m_worldInvite.Value, m_followInvite.Value) = (0, 0, 0);
        m_teamFollowCounter = m_taskPanelState = 0;
        m_InvitedCoolDown.Clear();
        m_teamInviteNoticeList.Clear();
        ShowNavTarget(false);
    }

    /// <summary>Takes the team out of an answer that may hold one.</summary>
    public void InitData(SCPackage? msg, bool isNotifyMessage)
    {
        m_teamInfo = msg?.body?.teamInstTeamInfoRsp;
        if (m_IsFollowLeader && (m_teamInfo == null || IsLeader))
        {
            // The push that would have ended it was lost with the connection.
            EndFollowing();
        }
        if (isNotifyMessage || msg?.body == null)
        {
            Tell(TeamEvent.UpdateTeamInfo);
        }
    }

    public void InitMutexRule()
    {
        if (m_mutexRule == null)
        {
            MutexSys.Instance.RegisterMutexRule(m_mutexRule = new(MutexBehaviour.Prompt, flag => MutexDetect(flag) && !IsTeamMemberCount(1), ExitTeam,
                TextData.GetText(EnumText.ET_LeaveTeamForThis)));
            // Whoever is alone in it leaves nobody behind.
            MutexSys.Instance.RegisterMutexRule(new(MutexBehaviour.Exit, flag => MutexDetect(flag) && IsTeamMemberCount(1), ExitTeam, ""));
        }
    }

    public bool MutexDetect(MutexFlag flag) =>
        HasTeam() && (flag is MutexFlag.SingleFuben or MutexFlag.WeaponKing || (flag == MutexFlag.PVEEscort && !isInConfirm));

    public bool HasTeam() => m_teamInfo != null;

    public bool IsTeamFull() => m_teamInfo?.members.Count >= MaxTeamMemeberCount;

    public bool IsTeamMember(long rid) => GetTeamIndexByRid(rid) >= 0;

    public bool IsTeamMemberCount(int count) => m_teamInfo?.members.Count == count;

    /// <summary>The hero himself is one, even without a team.</summary>
    public bool CheckIsTeamMate(long rid) => ActorManager.Instance?.GetHeroActor()?.m_SerialID == rid || IsTeamMember(rid);

    public TeamPVEMember? TeamMemberForId(long id) => GetTeamIndexByRid(id) is >= 0 and var index ? m_teamInfo!.members[index] : null;

    /// <summary>-1 for one who is no member.</summary>
    public int GetTeamIndexByRid(long rid)
    {
        // Asked for every figure in sight, so without a closure.
        for (var index = 0; index < m_teamInfo?.members.Count; index++)
        {
            if (m_teamInfo.members[index].rid == rid)
            {
                return index;
            }
        }
        return -1;
    }

    public string? GetTeamMateNameByRid(long rid) => TeamMemberForId(rid)?.name;

    public TeamPVEMember? GetTeamPVEMemberByRid(long rid) => TeamMemberForId(rid);

    public int GetMinLvTeamMate() => m_teamInfo?.members.MinBy(member => member.level)?.level ?? int.MaxValue;

    public string GetMinLvPlayerName() => m_teamInfo?.members.MinBy(member => member.level)?.name ?? "";

    /// <summary>The team of a player in sight; -1 for one who is not.</summary>
    public long GetTeamId(long id) => FindActor(id)?.attributeComponent.scenePlayerData?.m_team_id ?? -1;

    /// <summary>How far the farthest member is from the leader; endlessly far if one is out of sight.</summary>
    public float GetDisMemberToLeader() => m_teamInfo?.members.Select(member => (FindActor(m_teamInfo.leader), FindActor(member.rid)) is ({ } leader, { } mate)
        ? OnGround(leader.viewComponent.position, mate.viewComponent.position) : int.MaxValue).DefaultIfEmpty().Max() ?? 0;

    public bool IsMarriageTeam()
    {
        const int Marriage = 15;
        return m_teamInfo?.instID / TargetsOfType == Marriage;
    }

    /// <summary>The player and his spouse, and nobody else.</summary>
    public bool IsPartnerTeam() =>
        MarriageSys.Instance.GetCurMarriage() != null && IsTeamMemberCount(2)
            && m_teamInfo!.members.Exists(member => MarriageSys.Instance.IsMyPartner(member.rid));

    public bool CanEnterShilian() => m_teamInfo is not { members.Count: >= 2 };

    /// <summary>Tells the player if he can't.</summary>
    public bool CanMakeTeam()
    {
        const int NotHereText = 1600020;
        if (MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_GuildLord)
        {
            return true;
        }
        BaseUI.ShowTips(NotHereText);
        return false;
    }

    public bool isBattleLock(int instID) => false;

    public string? GetTargetName(int targetId) => GetTeamCreateByInstID(targetId)?.name;

    public ResTeamCreate? GetTeamCreateByInstID(int instID) =>
        TableLoader.Instance.Find<ResTeamCreate>(new TeamCreateID { type = instID / TargetsOfType, index = instID % TargetsOfType });

    public int GetInstIDByTeamCreateID(TeamCreateID id) => (id.type * TargetsOfType) + id.index;

    /// <summary>The first target that leads to a map or task; 0 if none does.</summary>
    public int GetInstIdByMapId(int mapId) =>
        Array.Find(TableLoader.Instance.All<ResTeamCreate>(), row => row.mapID == mapId || row.directMapID == mapId || row.task == mapId) is { } found
            ? GetInstIDByTeamCreateID(found.ID) : 0;

    public int GetInstIdByTaskId(int taskId) => GetInstIdByMapId(taskId);

    public int GetInstIdByDirectMapId(int directMapId) => GetInstIdByMapId(directMapId);

    private static SceneActor? FindActor(long rid) => ActorManager.Instance?.GetActorByID(rid) as SceneActor;

    private static float OnGround(Vector3 one, Vector3 other) => TarvoTools.Get2DDistance(one, other, TarvoTools.AxleType.y);

    private static void Tell(TeamEvent what, object? about = null) => EventSys.Instance.AddEventNow(Event.Team_UI_MSG, what, about);

    private static void TellSoon(TeamEvent what) => EventSys.Instance.AddEvent(Event.Team_UI_MSG, what, null);

    private static void OnOtherPlayerInfo(SceneActor actor, SCAreaUpdateModelInfo update)
    {
        if (actor is { attributeComponent.scenePlayerData: { } player } && update is { model: { } model }
            && player.m_team_id != model.team_id)
        {
            player.SetViewModelInfo(model);
        }
    }

    private void SortedTeamMembers() =>
        m_teamInfo?.members.Sort((one, other) => (one.rid != m_teamInfo.leader, other.fight).CompareTo((other.rid != m_teamInfo.leader, one.fight)));
}
