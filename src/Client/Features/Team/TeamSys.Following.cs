namespace Client;

/// <summary>The hero runs after the leader, also from map to map, unless the player takes over.</summary>
public partial class TeamSys
{
    /// <summary>The seconds between two calls of the leader to follow him.</summary>
    public const float TeamFollowInviteCD = 10;

    /// <summary>In frames.</summary>
    private const int TeamFollowInterval = 10;

    private readonly TimeCount m_followInvite = new();
    private bool m_IsFollowLeader;
    private int m_FollowIndex = -1;
    private int m_LeaderAreaID;
    private Vector3 m_LeaderPos;
    private float m_TeamFollowDistance;
    private int m_teamFollowCounter;
    private List<long>? m_followMembers;

    /// <summary>Until then a follower who reads stays behind. Null when the leader has just left him; who begins to follow comes at once.</summary>
    private float? _readsUntil = 0;

    public bool IsFollowTeamLeader => m_IsFollowLeader;

    private static bool m_IsNavingToLeader => SceneSys.Instance.GetComponents<SceneNavComponent>()?.CurrentType == SceneNavType.FollowLeader;

    /// <summary>Only the leader knows.</summary>
    public List<long>? FollowMembers => IsLeader ? m_followMembers : null;

    public TimeCount InviteFollowTime => m_followInvite;

    public void Update()
    {
        if (m_teamFollowCounter == 0 && !MountSys.Instance.IsChengkeState(false))
        {
            NavToLeader();
        }
        m_teamFollowCounter = (m_teamFollowCounter + 1) % TeamFollowInterval;
    }

    /// <summary>Does nothing, and calls nothing, for a leader or without a team.</summary>
    public void EnableTeamFollow(bool isFollow, Action? callback, Action? failed = null)
    {
        if (!HasTeam() || IsLeader)
        {
            return;
        }
        if (m_IsFollowLeader == isFollow)
        {
            callback?.Invoke();
            return;
        }
        Send(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_FOLLOW, new() { teamPVEFollow = new() { is_follow = isFollow } }, _ =>
        {
            (m_IsFollowLeader, _readsUntil) = (isFollow, 0);
            if (isFollow)
            {
                StartNavToLeader();
            }
            else
            {
                StopNavToLeader();
            }
            Tell(TeamEvent.UpdateFollowState);
            callback?.Invoke();
        }, failed);
    }

    public void SendTeamFollowInvite() => Send(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_FOLLOW_INVITE, new(), null);

    public void StartNavToLeader()
    {
        if (HasTeam())
        {
            SetNavTargetToLeader();
            ShowNavTarget(true);
        }
    }

    /// <summary>Names the leader as the one whom the hero runs after.</summary>
    public void SetNavTargetToLeader()
    {
        if (m_teamInfo is { } team)
        {
            BaseUI.AddNavTarget(GetTeamMateNameByRid(team.leader) ?? "", TextData.GetText(EnumText.ET_Nav_Title_Follow));
        }
    }

    /// <summary>A walk to somewhere else goes on.</summary>
    public void StopNavToLeader()
    {
        if (SceneSys.Instance.GetComponents<SceneNavComponent>()?.CurrentType is not (SceneNavType.FollowLeader or SceneNavType.None or null))
        {
            return;
        }
        ShowNavTarget(false);
        if (m_IsNavingToLeader)
        {
            ActorManager.Instance?.GetHeroActor()?.SendStateEvent(IdleEvent.Default);
        }
    }

    /// <summary>Each place in the line lies a little farther back.</summary>
    public float TeamFollowDistance() =>
        ConstantsData.GetValue(EnumConstants.TeamFollow_MinDistance) + (ConstantsData.GetValue(EnumConstants.TeamFollow_OffsetDistance) * (m_FollowIndex - 1));

    private static void ShowNavTarget(bool show) => EventSys.Instance.AddEventNow(Event.UI_Msg_ShowNavTargetUI, show, SceneNavType.FollowLeader);

    private void EndFollowing()
    {
        m_IsFollowLeader = false;
        StopNavToLeader();
    }

    private void NavToLeader()
    {
        var maps = MapMgr.Instance;
        if (m_teamInfo is not { } team || !m_IsFollowLeader || IsLeader || !maps.m_ChangeMapEnd
            || FightInput.Instance.HasManualOperation(ConstantsData.GetValue(EnumConstants.TeamFollow_AutoRetakeControlTime))
            || ActorManager.Instance?.GetHeroActor() is not { } hero)
        {
            return;
        }
        var leader = FindActor(team.leader) is { State: BaseSceneActor.LifeState.Instantiated, viewComponent: { } view } ? view : null;
        var isFree = maps.CheckIsPublicMap() || maps.isDongkuWait();
        if (!isFree && leader == null && m_LeaderAreaID != maps.CurrentMapID)
        {
            // He has not come yet, or has left: his place is one in the town.
            return;
        }
        var target = leader?.position ?? m_LeaderPos;
        var map = isFree ? m_LeaderAreaID : maps.CurrentMapID;
        var isElsewhere = map != maps.CurrentMapID;
        if (isElsewhere && TableLoader.Instance.Find<ResSceneMap>(map) is { levelLimit: var needed } && CAccMgr.Instance.Level < needed)
        {
            BaseUI.ShowLevelTips((int)EnumText.ET_PlaceLevelTooLow, needed);
            EnableTeamFollow(false, null);
        }
        else if ((m_IsNavingToLeader || IsLeftBehind(hero, isElsewhere ? float.MaxValue : OnGround(hero.viewComponent.position, target)))
            && !(isElsewhere && hero.StateType != ActorStateType.Dead && ReadsOn()))
        {
            SetNavTargetToLeader();
            maps.GoToMapBySafeTran(map, target, null, m_TeamFollowDistance, SceneNavType.FollowLeader, false);
        }
    }

    /// <summary>He may finish his letter, but the leader need not wait for ever. In the little menu beside a mate there is nothing to finish.</summary>
    private bool ReadsOn()
    {
        const int GoneOnText = 1600049, MostSeconds = 20;
        if (TarvoWindowMgr.Instance?.WindowsInUse().All(static window => window is HandleTeamMemberTipsWindow) != false)
        {
            return false;
        }
        if (_readsUntil == null)
        {
            _readsUntil = GameRoot.m_gameTime + MostSeconds;
            // Other tips would lie over the line that he is writing in the chat.
            BaseUI.ShowFootTips(GoneOnText, $"{MostSeconds}");
        }
        return GameRoot.m_gameTime < _readsUntil;
    }

    /// <summary>A hero who fights by himself is given more room, and in a dungeon all that he needs.</summary>
    private bool IsLeftBehind(SceneActor hero, float distance) =>
        (hero.GetActorComponent<ActorAIComponent>()?.EnableAI == true ? hero.attributeComponent.AIType : AIAgentType.None) switch
        {
            AIAgentType.PlayerOnlineFubenAIAgent => false,
            AIAgentType.RTPlayerAIAgent => distance > ConstantsData.GetValue(EnumConstants.TeamFollow_StartFollowDistanceInAI),
            _ => distance > m_TeamFollowDistance + ConstantsData.GetValue(EnumConstants.TeamFollow_StartMoveOffset),
        };

    private void OnBeginEnterMap(int map, enPworldMapType kind)
    {
        const enPworldMapType Dungeon = enPworldMapType.enPworldMapType_OnlienFuben;
        if (HasTeam() && m_LeaderAreaID != 0 && map != m_LeaderAreaID && kind is not Dungeon && MapMgr.Instance.CurrentMapType != Dungeon)
        {
            EnableTeamFollow(false, null);
        }
    }

    private void RevFollowPush(SCPackage msg)
    {
        if (HasTeam() && msg.body?.teamPVEFollow is { leader_pos: { } place } push)
        {
            _readsUntil = m_LeaderAreaID == MapMgr.Instance.CurrentMapID && push.leader_aid != m_LeaderAreaID ? null : _readsUntil;
            (m_LeaderAreaID, m_FollowIndex, m_LeaderPos) = (push.leader_aid, push.follow_idx, place.ToMetres());
            m_TeamFollowDistance = TeamFollowDistance();
        }
    }

    private void RevFollowInvite(SCPackage msg)
    {
        const int Question = 1600017, YesText = 1600018, NoText = 1600019, Seconds = 10;
        if (!IsLeader)
        {
            (HandleErrorWindow.m_yesTextID, HandleErrorWindow.m_noTextID, HandleErrorWindow.m_iOKTimeLeft) = (YesText, NoText, Seconds);
            HandleErrorWindow.Call(TextData.GetText(Question), () => EnableTeamFollow(true, null), isWanted: () => HasTeam() && !IsLeader, isForFights: true);
        }
    }

    private void OnFollowMemberChange(SCPackage msg)
    {
        if (msg.body?.teamPVEFollowPush is { } push && push.team_id == m_teamInfo?.teamID)
        {
            m_followMembers = push.list;
        }
    }
}
