/*
 * Handles the clicks on the panel and decides which tab it shows, by the map, the current window
 * and the player's choice. CreateModule has to come first, as it finds the nodes and subscribes
 * the handlers. InitModule then picks the content through ChooseMode and fits the layout through
 * OnChangeCurrentWindow. Two fields must not be confused: m_curState is the choice between tasks
 * and team, while curTabState is the tab on display, which can also be a level's goals.
 */
namespace Client;

/// <summary>
/// The panel at the left of the main screen, with three tabs: the tasks, the team, and what there is to do in a level. This file holds its frame;
/// the other tabs stand with the teams and the dungeons.
/// </summary>
public sealed partial class PrimaryTaskModule : ModuleRoot
{
    /// <summary>The value of <see cref="m_curState"/> once the player has chosen the team's tab.</summary>
    private const int TeamMode = 1;

    /// <summary>
    /// Starts at 0, which is no named tab, so Reopen draws nothing until a tab has been set.
    /// </summary>
    private TabState curTabState;
    /// <summary>
    /// Null until CreateModule has looked them up.
    /// </summary>
    private Node? taskOpenRoot, taskAndTeamInfo, taskRoot, m_taskScrollViewRootNode, m_followBtn, m_teamFollowBtn;

    public enum TabState
    {
        TASK = 1,
        TEAM = 2,
        TARGET = 3,
    }

    /// <summary>
    /// Read afresh at each use, so the tests built on it follow a change of map without any event.
    /// </summary>
    private static enPworldMapType MapType => MapMgr.Instance.CurrentMapType;

    private static bool IsInSingleLevel => MapType is enPworldMapType.enPworldMapType_SingleFuben or enPworldMapType.enPworldMapType_Mystery;

    private static bool IsInTeamLevel => MapType == enPworldMapType.enPworldMapType_OnlienFuben;

    private static bool IsWaitingForCave => MapType == enPworldMapType.enPworldMapType_DongkuWaiting;

    /// <summary>
    /// The comparison with true also covers a missing Lua system or value: both count as no
    /// challenge.
    /// </summary>
    private static bool IsInGuildChallenge =>
        MapMgr.Instance.IsInGuildLord() && LuaRootSys.Instance.GetLuaSystem("ZhujiuSys")?.GetLuaData("m_IsChallenging") is true;

    /// <summary>What he chose in town outlasts the screen; a level has tabs of its own.</summary>
    private int m_curState
    {
        get;
        set
        {
            field = value;
            // In a level only the field changes. If he chose the team (1) in town, the 0 that
            // CreateModule sets in a level is not saved, and the next panel in town reads 1 again.
            if (!IsInFightWindow)
            {
                Teams.m_taskPanelState = value;
            }
        }
    }

    private bool IsInFightWindow => m_currentWindowEnum == TarvoWindowEnum.play_ui_window;

    /// <summary>
    /// Hidden during the weapon king campaign, until the real user info is there, and in PVP unless
    /// it is a 3v3 match.
    /// </summary>
    public static bool ShouldHideRoot() => WeaponKingSys.Instance.IsInWeaponKingCampaign || !CAccMgr.Instance.isRealUserInfo
        || (MapType == enPworldMapType.enPworldMapType_PVP && !CheckIs3v3());

    public static bool CheckIs3v3() =>
        MapType == enPworldMapType.enPworldMapType_PVP && LuaRootSys.Instance.GetLuaSystem("ZhengBaSys")?.GetLuaData("m_IsMatching3v3") is true;

    public static bool CheckIsTeamState() => CheckIs3v3();

    public static bool CheckIsOnLinefuben() => IsInTeamLevel && !OnlineFubenMap.Instance.m_IsPlot;

    public static bool CheckIsPlot() => IsInTeamLevel && OnlineFubenMap.Instance.m_IsPlot;

    /// <summary>
    /// Leaves out both the plot levels and the thousand kills, which have branches of their own in
    /// OnChangeCurrentWindow and InitTaskRoot.
    /// </summary>
    public static bool CheckIsOnliefubenState() => CheckIsOnLinefuben() && !CheckIsQianRenZhan();

    public static bool CheckIsQianRenZhan() => IsInTeamLevel && OnlineFubenMap.Instance.m_Type == OnlineFuBenSys.ThousandKills;

    public static bool CheckIsShilianFuben() => OnlineFubenMap.Instance.m_Type == OnlineFuBenSys.Trial;

    public static bool CheckRandBattle() => IsInTeamLevel && OnlineFuBenSys.Instance.isRandBattle;

    public static bool CheckIsAcrossBoss() => MapType == enPworldMapType.enPworldMapType_AcrossBoss;

    /// <summary>
    /// A 3v3 match shows the team whatever tab was chosen.
    /// </summary>
    public bool CheckShowTeam() => m_curState == TeamMode || CheckIs3v3();

    public override void SetScrollViewCanDrag(bool canDrag) => m_taskScrollView?.SetCanDrag(canDrag);

    /// <summary>
    /// Dispatches by the node's name, and the first case that fits wins. Exact names stand before
    /// the Contains tests, and a case whose guard fails lets the click go on to the cases below it.
    /// </summary>
    public override void Click(Node obj)
    {
        var name = obj.Name;
        switch (name)
        {
            case "openTaskBtn":
                OpenTaskRoot();
                break;
            case "closeTaskBtn":
                CloseTaskRoot();
                break;
            // Does nothing new while the tasks are already chosen. In a level's waiting cave the
            // team's tab cannot be left this way.
            case "taskBtn" when m_curState == TeamMode && !(IsInFightWindow && IsWaitingForCave):
                InitTaskRoot();
                break;
            // The first press shows the team's tab; a press while it is on display falls to the
            // next case and opens the team window. In a 3v3 match or an ordinary online level it
            // only draws the tab again.
            case "teamBtn" when curTabState != TabState.TEAM || CheckIsTeamState() || CheckIsOnliefubenState():
                InitTeamRoot();
                break;
            case "teamBtn":
                TeamSys.Instance.OpenTeamWindow(0);
                break;
            case "label_no_team":
                GameAnalyzeSys.Instance.AddDataPacket(3302203);
                TeamSys.Instance.OpenTeamWindow(0);
                break;
            // Has to stand above the plain btn_leave case, which would otherwise take the click.
            case "btn_leave" when Version.Instance.CheckIsPrePublish():
                const int NotInThisEditionText = 6116501;
                ShowTips(NotInThisEditionText);
                break;
            case "btn_leave" or "ExitTeam":
                HandleLeaveOrCreateTeam();
                break;
            case "btn_invite" or "InviTeTeam":
                HandleClickInviteOrMainTeam();
                break;
            case "followBtn":
                HandleEnableFollowTeamLeader();
                break;
            case "teamFollowBtn":
                HandleSendTeamFollowInvite();
                break;
            case "goActivityBtn":
                HandleClickGoTeamTask();
                break;
            case "rankbtn":
                OpenWindow(TarvoWindowEnum.guild_rank_ui_window, 1);
                break;
            // Buttons inside a row have fixed names, so the task is read from the parent's name.
            // The guard is more than a test: it shows the tip itself when the item is missing, and
            // the jump is then dropped.
            case "feixie" when obj.Parent is { } row && CheckUseFeiXie(row.Name):
                ClickTask(row.Name, jumps: true, isLeftIcon: false);
                break;
            case "vipreward" when obj.Parent is { } row:
                ClickTask(row.Name, jumps: false, isLeftIcon: true);
                break;
            case "cemaling" when obj.Parent is { } row:
                ClickToken(row.Name);
                break;
            case var _ when name.Contains(TaskRow):
                ClickTask(name, jumps: false, isLeftIcon: false);
                break;
            case var _ when name.Contains("member_"):
                HandleClickMember(obj);
                break;
            case var _ when name == "target" || name.Contains(TargetRow):
                HandleStartAI();
                break;
        }
    }

    protected override void CreateModule()
    {
        taskOpenRoot = GetTrans("taskOpenRoot");
        (taskAndTeamInfo, taskRoot) = (GetTrans(taskOpenRoot, "taskAndTeamInfo"), GetTrans(taskOpenRoot, "taskRoot"));
        m_taskScrollViewRootNode = GetTrans(taskOpenRoot, "task_scroll_view_root");
        (m_followBtn, m_teamFollowBtn) = (TryGetTrans("followBtn"), TryGetTrans("teamFollowBtn"));
        foreach (var template in (string[])["chapter_taskitem", TaskRow, "collect_taskitem"])
        {
            m_taskScrollViewCS.Add(Construct(GetTrans(taskOpenRoot, template)!));
        }
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_UpdateMainWinTask, RefreshTask);
        events.AddHandler(Event.UI_Msg_UpdateTaskProgress, OnChangeTaskProgress);
        events.AddHandler(Event.UI_Msg_UpdateTaskState, OnRefreshTaskState);
        events.AddHandler(Event.BagChange, ShowTokens);
        events.AddHandler(Event.Team_UI_MSG, OnTeamChange);
        events.AddHandler(Event.UI_Msg_AcceptTask, HandleAcceptTask);
        events.AddHandler(Event.StartAutoTaskLimit, OnStartAutoTaskLimit);
        CreateTargets();
        // Goes through the setter, so it must come after the window is known. In town it writes
        // back the value it has just read.
        m_curState = IsInFightWindow ? 0 : Teams.m_taskPanelState;
    }

    protected override void InitModule(bool isOpen, int state)
    {
        // Closing only stops the update that runs each second; the nodes and handlers stay as they
        // are.
        if (!isOpen)
        {
            windowRoot?.UnRegisterPerSecondUpdate(UpdateFilter);
            return;
        }
        // Filled before ChooseMode, which counts these targets to decide about the team's tab.
        mSceneTargetsList = SceneSys.Instance.targetManager?.mSceneTargetsList ?? [];
        var isHidden = ShouldHideRoot();
        SetActive(Node, !isHidden);
        if (!isHidden)
        {
            ChooseMode();
        }
        // Comes after ChooseMode, because it looks at curTabState to see whether the team's tab
        // has just been opened and may stay.
        OnChangeCurrentWindow(m_currentWindowEnum, IsInGuildChallenge);
        SetScrollViewCanDrag(true);
    }

    private static CScrollConstruct Construct(Node template)
    {
        template.SetActive(false);
        return new(template, new(228, 0), 1);
    }

    private static void Restart(Node? effect, bool isShown = true)
    {
        // Switched off first so that an effect already on display starts over; switching on an
        // active node would change nothing.
        effect?.SetActive(false);
        effect?.SetActive(isShown);
    }

    /// <summary>The tabs and the team's rows can always be pressed.</summary>
    protected override bool MayClick(Node obj) =>
        obj.Name is "teamBtn" or "taskBtn" || obj.Name.Contains("member_") || !(MountSys.Instance.IsChengkeState(true) || IsLedAway());

    /// <summary>True, after telling so, while the hero walks with a convoy or a wedding.</summary>
    private static bool IsLedAway()
    {
        if (PVEEscortSys.Instance.IsPVEEScortting)
        {
            ShowTips(EnumText.ET_InEscort);
            return true;
        }
        return MarriageSys.Instance.CheckInParade(true);
    }

    private void ChooseMode()
    {
        // A level for one player has only goals, so it is settled first and never reaches the tabs
        // for tasks and team.
        if (IsInSingleLevel)
        {
            InitSingleFubenTarget();
        }
        else if (IsInGuildChallenge)
        {
            CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_GUILD_KHERO_RANK_PUSH, OnZhujiuRankPush);
            InitZhujiuRankRoot();
        }
        else
        {
            InitCommon();
            // Goals in the scene go first: with even one target in the list, the team's tab is not
            // opened here.
            if (mSceneTargetsList.Count == 0 && (IsInTeamLevel || CheckShowTeam() || IsWaitingForCave))
            {
                InitTeamRoot();
            }
        }
    }

    private void InitCommon()
    {
        ShowTabs(hasTeam: true);
        SetTeamFollowBtnState();
    }

    /// <summary>
    /// With a team the two tabs for tasks and team are shown, without one the single button for
    /// lone levels, never both kinds together.
    /// </summary>
    private void ShowTabs(bool hasTeam)
    {
        SetActive("zhujiu_rank", false);
        SetActive(GetTrans(taskRoot, "teamBtn"), hasTeam);
        SetActive(GetTrans(taskRoot, "taskBtn"), hasTeam);
        SetActive(GetTrans(taskRoot, "taskBtn_singleFuben"), !hasTeam);
    }

    /// <summary>Shows the first tab with the tasks or with a level's goals.</summary>
    private void ShowFirstTab(TabState tab)
    {
        // Sets the tab on display and picks the content in one go: TASK gives the scrolling list,
        // another value the goals.
        var isTasks = (curTabState = tab) == TabState.TASK;
        SetActive(GetTrans(taskOpenRoot, "teamRoot"), false);
        SetActive(taskRoot, true);
        SetActive(GetTrans(GetTrans(taskRoot, "taskBtn"), "selectlabel"), isTasks);
        SetActive(GetTrans(GetTrans(taskRoot, "taskBtn"), "targetlabel"), !isTasks);
        SetActive(m_taskScrollViewRootNode, isTasks);
        SetActive(targetRoot, !isTasks);
        SetActive(targetScrollViewRoot, false);
        // The team's rows are hidden by now, so refreshing them would be wasted.
        StopTeamRefresh();
    }

    private void InitTaskRoot()
    {
        SetActive("zhujiu_rank", false);
        // In a 3v3 fight there are no tasks to show, so the tab on display stays.
        if (IsInFightWindow && CheckIsTeamState())
        {
            return;
        }
        // The special levels are tested before the general online level, because a trial played
        // online would also pass that test and get the wrong panel.
        if (CheckIsQianRenZhan())
        {
            InitQianRenZhanPanel();
        }
        else if (CheckIsShilianFuben())
        {
            InitShilianPanel();
        }
        else if (IsInFightWindow && CheckIsOnliefubenState())
        {
            InitSceneTargetRoot();
        }
        else
        {
            // Records the choice of the tasks; the setter also saves it when this happens in town.
            m_curState = 0;
            ShowFirstTab(TabState.TASK);
            RefreshTask();
            SetTeamFollowBtnState();
        }
    }

    private void OnChangeCurrentWindow(TarvoWindowEnum window, bool isInGuildChallenge)
    {
        if (isInGuildChallenge)
        {
            // The challenge has its own ranking panel, which ChooseMode has set up and the layout
            // below would cover.
            return;
        }
        var (strip, fightsInTeam) = (GetTrans("fujiang_right"), CheckIsTeamState() || CheckIsOnliefubenState());
        // Team fights keep the full panel even in the play window, so this test has to come before
        // the one for that window. A window that fits neither branch leaves the layout unchanged.
        if (window == TarvoWindowEnum.primary_ui_window || fightsInTeam || CheckIsQianRenZhan() || IsWaitingForCave || CheckIsPlot())
        {
            SetActive(taskOpenRoot, true);
            // The team's tab survives only on the main screen, and only if it is both chosen and
            // on display. With the team chosen but a level's goals still shown, the tasks are
            // drawn and the choice goes back to 0.
            if (window != TarvoWindowEnum.primary_ui_window || m_curState != TeamMode || curTabState != TabState.TEAM)
            {
                InitTaskRoot();
            }
            // Backwards is the open position, since CloseTaskRoot runs the same tween forwards.
            PlayTweenCallBack(taskOpenRoot, () =>
            {
                SetActive(strip, false);
                ShowExpanded(true);
            }, isForward: false, isPlay: false);
            PlayTweenCallBack(strip, null, isForward: false, isPlay: false);
            if (fightsInTeam)
            {
                SetActive(TryGetTrans("match"), false);
            }
        }
        else if (window == TarvoWindowEnum.play_ui_window)
        {
            // No strip while waiting at a cave, against the cross-server boss map, in the main
            // city or in either horse race.
            var hasStrip = !IsWaitingForCave && !CheckIsAcrossBoss() && MapType is not (
                enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_HorseRace or enPworldMapType.enPworldMapType_SingleHorseRace);
            SetActive("zhujiu_rank", false);
            SetActive(strip, hasStrip);
            PlayTweenCallBack(strip, null, isForward: hasStrip && IsInSingleLevel);
            SetActive(taskAndTeamInfo, IsInSingleLevel || CheckIsAcrossBoss());
            SetActive("taskCloseRoot", false);
            PlayTweenCallBack(taskOpenRoot, null, isForward: false, isPlay: IsInSingleLevel);
            SetActive(taskOpenRoot, IsInSingleLevel);
        }
    }

    /// <summary>
    /// Keeps the panel's body and the root shown in its place opposite, so that exactly one is
    /// active.
    /// </summary>
    private void ShowExpanded(bool isExpanded)
    {
        SetActive(taskAndTeamInfo, isExpanded);
        SetActive("taskCloseRoot", !isExpanded);
    }

    private void CloseTaskRoot()
    {
        GameAnalyzeSys.Instance.AddDataPacket(3302001);
        SetActive(taskOpenRoot, true);
        // The body is hidden in the tween's callback and not before, so that it can still be seen
        // sliding away.
        PlayTweenCallBack(taskOpenRoot, () => ShowExpanded(false));
        PlayTweenCallBack(GetTrans("fujiang_right"), null, isForward: false);
        EventSys.Instance.AddEventNow(Event.UI_Msg_taskBtnState, false);
    }

    private void OpenTaskRoot()
    {
        GameAnalyzeSys.Instance.AddDataPacket(3302002);
        // The reverse of closing: the body is shown before the tween, so that it is seen sliding
        // in.
        ShowExpanded(true);
        PlayTweenCallBack(taskOpenRoot, Reopen, isForward: false);
        PlayTweenCallBack(GetTrans("fujiang_right"), null);
        EventSys.Instance.AddEventNow(Event.UI_Msg_taskBtnState, true);

        void Reopen()
        {
            SetActive(taskAndTeamInfo, true);
            // Draws the tab again by what was on display and not by m_curState, which cannot tell
            // goals from tasks. InitTaskRoot may still turn to a level's panel if the map calls
            // for it.
            switch (curTabState)
            {
                case TabState.TASK:
                    InitTaskRoot();
                    break;
                case TabState.TEAM:
                    InitTeamRoot();
                    break;
                case TabState.TARGET:
                    InitSceneTargetRoot();
                    break;
            }
        }
    }
}
