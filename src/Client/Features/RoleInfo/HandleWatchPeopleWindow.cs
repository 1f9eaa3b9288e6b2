namespace Client;

/// <summary>A card on another player: who he is, and what can be done together. Whoever opens it leaves a <see cref="CWatchPeopleData"/> for it.</summary>
public sealed partial class HandleWatchPeopleWindow : WindowRoot
{
    /// <summary>The constant with the level from which one may whisper.</summary>
    private const int WhisperLevel = 30016;

    private CWatchPeopleData? m_data;
    private MarriageInfo? m_marriage;
    private Node? m_ico_returnTrans, m_bgTrans, m_btn_watchTrans, m_btn_sendFlowerTrans, m_btn_addFriendTrans, m_btn_blackListTrans, m_btn_pvpTrans;
    private Node? m_btn_inviteCoRideTrans, m_btn_inviteTeamTrans, m_btn_applyGuildTrans, m_btn_privateChatTrans;
    private int m_btnHeight, m_bgMaxHeight;
    private bool isOnline = true;
    private bool m_disableClick = true;

    private CRoleInfo Role => m_data!.m_selectRoleInfo;

    public static void Open(CWatchPeopleData data, int state = 0)
    {
        UITempDataPool.InsetData(EnumUITempData.ETD_WatchPeople, data);
        OpenWindow(TarvoWindowEnum.watch_people_ui_window, state);
    }

    /// <summary>What the button says that makes or ends a friendship.</summary>
    public static string FriendCaption(long rid) => TextData.GetText(FriendSys.Instance.IsInFriendList(rid) ? 4001 : 4012);

    public override void InitWindow(bool open, int state, bool animated, object? parameters)
    {
        const int Depth = 199;
        InitCamera(open, hasScrollView: true, Depth);
        base.InitWindow(open, state, animated, parameters);
        if (open)
        {
            GameRoot.StartMonoCoroutine(DelayActiveBtn());
            InitWindowDetail();
        }
    }

    public override void Click(Node obj)
    {
        Action? action = obj.Name switch
        {
            "windowBG" => () => CloseSelf(),
            _ when m_data == null => null,
            "btn_watch" => showRoleInfo,
            "btn_sendFlower" => () => sendFlowersToSelectTarget(Role),
            "btn_privateChat" => PrivateChatClicked,
            "btn_addFriend" => AddFriendClicked,
            "btn_blackList" => OnBalckListClick,
            "btn_pvp" => OnPvpClicked,
            "btn_inviteCoRide" => OnCoRideClicked,
            "btn_applyGuild" => OnApplyGuildClicked,
            "btn_inviteTeam" => OnInviteTeamClicked,
            "ico_marry" => OnClickMarriage,
            _ => null,
        };
        action?.Invoke();
        if (action != null && obj != m_btn_pvpTrans && m_open)
        {
            CloseSelf();
        }
    }

    protected override bool MayClick(Node obj) => !m_disableClick && base.MayClick(obj);

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_ico_returnTrans, m_bgTrans, m_btn_watchTrans) = (GetTrans("ico_return"), GetTrans("bg"), GetTrans("btn_watch"));
        (m_btn_sendFlowerTrans, m_btn_addFriendTrans, m_btn_blackListTrans) = (GetTrans("btn_sendFlower"), GetTrans("btn_addFriend"),
            GetTrans("btn_blackList"));
        (m_btn_pvpTrans, m_btn_inviteCoRideTrans, m_btn_inviteTeamTrans) = (GetTrans("btn_pvp"), GetTrans("btn_inviteCoRide"), GetTrans("btn_inviteTeam"));
        (m_btn_applyGuildTrans, m_btn_privateChatTrans) = (GetTrans("btn_applyGuild"), GetTrans("btn_privateChat"));
        SetActive(m_btn_inviteCoRideTrans, false);
        m_btnHeight = GetTrans(m_btn_watchTrans, "bg2")?.Get<Widget>()?.Height ?? 0;
        m_bgMaxHeight = m_bgTrans?.Get<Widget>()?.Height ?? 0;
    }

    private static int LevelFor(EnumFunctionID function) => OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(function);

    /// <summary>The touch that has opened the card must not press a button of it.</summary>
    private IEnumerator DelayActiveBtn()
    {
        m_disableClick = true;
        for (var end = Clock.Time + 0.1; Clock.Time < end;)
        {
            yield return null;
        }
        m_disableClick = false;
    }

    private void InitWindowDetail()
    {
        m_data = UITempDataPool.GetData(EnumUITempData.ETD_WatchPeople) as CWatchPeopleData;
        if (MapMgr.Instance.isAcrossBoss() || m_data == null)
        {
            CloseSelf();
            return;
        }
        UpdateBgHeight(m_bgMaxHeight - m_btnHeight);
        ShowRole();
        AskWhoHeIs();
        InitMarriage();
    }

    private void ShowRole()
    {
        isOnline = Role.m_isOnline;
        SetPlayerInfo();
        SetButtonsState();
        SetJingZhouBtn();
    }

    /// <summary>Lists tell little of him, and what they tell may be old.</summary>
    private void AskWhoHeIs()
    {
        var asked = m_data;
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_ARENA_OPPONENT_MODEL_INFO, new() { arenaOpponentModelInfoReq = new() { rid = Role.m_roleId } }, answer =>
            {
                if (m_open && m_data == asked && answer.body?.arenaOpponentModelInfoRsp is { } found)
                {
                    Role.Complete(found);
                    ShowRole();
                }
            },
            needPopErrWindow: false);
    }

    private void SetPlayerInfo()
    {
        const int RealmText = 6220020, NoGuildText = 2118, NoneText = 100;
        var role = Role;
        SetLabel(GetTrans("level_num"), role.m_roleLevel);
        SetLabel(GetTrans("txt_idnum"), $"{role.m_roleId}");
        SetActive(m_ico_returnTrans, role.m_isReturnPlayer);
        SetSprite(GetTrans("ico_person2"), GetHeadByAvatar(role.m_roleIco, false));
        var realm = role.m_limitBreakLevel < 1 ? null : TableLoader.Instance.Find<ResBreakState>(role.m_limitBreakLevel);
        SetActive("txt_jingjie", realm != null);
        if (realm != null)
        {
            SetLabel(GetTrans("txt_jingjie", "txt_LBname"), TextData.GetText(RealmText, realm.stateName));
            SetSprite(GetTrans("txt_jingjie", "icon"), realm.stateSmallIcon);
        }
        var title = CPlayerTitleSys.GetResChengHaoByID(role.m_rankInfo?.touxian_id ?? (m_data!.m_touxianId > 0 ? m_data.m_touxianId : role.m_touxianID));
        SetLabel(GetTrans("txt_name"), title == null ? role.m_roleName : $"{GetNoColorStr(title.name)} {role.m_roleName}");
        SetLabel(GetTrans("txt_guildname"), role.m_guildName is { Length: > 0 } guild ? guild
            : TextData.GetText(NoGuildText) is { Length: > 0 } none ? none : TextData.GetText(NoneText));
    }

    private void SetButtonsState()
    {
        const int BlockText = 2109, ReleaseText = 2110, InviteText = 2101, ApplyText = 2102, GuildInviteText = 2105, GuildApplyText = 2106;
        var rid = Role.m_roleId;
        var level = CAccMgr.Instance.Level;
        var teams = TeamSys.Instance;
        var mounts = MountSys.Instance;
        var (hasGuild, hasSeats) = (GuildSys.Instance.getGuildInfo() != null, mounts.IsRideMultiplayerMounts && teams.IsLeader);
        var canBoard = ActorManager.Instance.GetActorByID(rid) is SceneActor { StateType: not ActorStateType.Dead } && !mounts.IsFullInShareMount;
        SetButtonWithStates(m_btn_watchTrans, true, true);
        SetButtonWithStates(m_btn_sendFlowerTrans, true, true);
        SetButtonWithStates(m_btn_privateChatTrans, level >= ConstantsData.GetIntValue(WhisperLevel), true);
        SetButtonWithStates(m_btn_addFriendTrans, level >= LevelFor(EnumFunctionID.FriendSystem), true);
        SetLabel(m_btn_addFriendTrans, FriendCaption(rid));
        SetButtonWithStates(m_btn_pvpTrans, QiecuoSys.Instance.QiecuoState == TarvoQiecuoState.Out, true);
        SetButtonWithStates(m_btn_blackListTrans, true, true);
        SetLabel(m_btn_blackListTrans, TextData.GetText(FriendSys.Instance.InBlackList(rid) ? ReleaseText : BlockText));
        SetButtonWithStates(m_btn_inviteCoRideTrans, canBoard, hasSeats);
        UpdateBgHeight(m_bgMaxHeight - (hasSeats ? 0 : m_btnHeight));
        SetButtonWithStates(m_btn_inviteTeamTrans, true, true);
        SetLabel(m_btn_inviteTeamTrans, TextData.GetText(teams.HasTeam() || teams.GetTeamId(rid) < 1 ? InviteText : ApplyText));
        SetLabel(m_btn_applyGuildTrans, TextData.GetText(hasGuild ? GuildInviteText : GuildApplyText));
        SetGray(m_btn_applyGuildTrans, hasGuild == Role.m_guildId > 0);
    }

    /// <summary>A grey button still answers, and says why it is grey.</summary>
    private void SetButtonWithStates(Node? btn, bool enable, bool visiable)
    {
        SetActive(btn, visiable);
        SetGray(btn, !enable, false);
        Settouched(btn);
    }

    private void SetJingZhouBtn()
    {
        if (MapMgr.Instance.isJingZhouBattle())
        {
            Array.ForEach([m_btn_addFriendTrans, m_btn_blackListTrans, m_btn_inviteTeamTrans, m_btn_applyGuildTrans, m_btn_privateChatTrans],
                button => SetGray(button, true));
        }
    }

    private void InitMarriage()
    {
        var asked = m_data;
        m_marriage = null;
        SetActive("ico_marry", false);
        MarriageSys.Instance.GetMarriageFromSvr(Role.m_roleId, marriage =>
        {
            if (m_open && m_data == asked)
            {
                SetActive("ico_marry", (m_marriage = marriage) != null);
            }
        });
    }

    private void UpdateBgHeight(int height) => m_bgTrans?.Get<Widget>()?.Height = height;
}
