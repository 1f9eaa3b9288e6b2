namespace Client;

/// <summary>
/// The main screen: in towns (primary_ui_window) and, laid out for the kind of map, in levels (play_ui_window). It is put together from
/// modules; what the template has no node for is left out. Below, it shows either what fights need or the menu (Layout). It also owns what no
/// module does: its buttons (Clicks), the stick, experience, clock and tips (Displays), and signs that something happened (News).
/// </summary>
[ScriptVisible]
public sealed partial class HandlePrimaryWindow : SceneBaseWindow
{
    /// <summary>Opens it below everything else.</summary>
    private const int SpecialLastDepthState = 1000;

    private const int FightShown = 0, MenuShown = 1;

    private static readonly (ModuleType Kind, string Node)[] s_modules =
    [
        (ModuleType.PlayHeadModuleType, "HeadRoot"), (ModuleType.PrimaryTopRightModule, "sysBtnRoot"), (ModuleType.PrimaryMenuModuleType, "xitongwanfa"),
        (ModuleType.PopDamageModuleType, "DamagePopupList"), (ModuleType.PrimaryChatModuleType, "chat_root"), (ModuleType.PrimaryTaskModuleType, "taskRoot"),
        (ModuleType.PrimaryPlayerModuleType, "HeroRoot"), (ModuleType.PrimaryBuffModuleType, "BuffRoot"), (ModuleType.PlaySkillModuleType, "bt_right"),
        (ModuleType.CameraControllModuleType, "creame_Btn"), (ModuleType.BossRootModuleType, "BossRoot"), (ModuleType.PrimaryTimerModuleType, "stop"),
        (ModuleType.PlayComboModuleType, "combPopUpRoot"), (ModuleType.PrimaryMiniMapModuleType, "MiniMapRoot"),
        (ModuleType.PrimaryDamageRankModle, "StatisticRoot"), (ModuleType.PrimaryPvpMatchingModule, "matching"),
        (ModuleType.DemolisherChargeModule, "gongcheng"),
        (ModuleType.PrimaryNextFunctionModuleType, "nextFunction"), (ModuleType.PrimaryCampaignModuleType, "xianshihuodong"),
        (ModuleType.PrimaryPetModuleType, "chongwu"), (ModuleType.GuoGuanScoreModule, "guoguan"), (ModuleType.MysteryScoreModule, "mystery"),
        (ModuleType.QuestionnaireModule, "ico_questionnaire"), (ModuleType.PowerUpModule, "jiacheng"), (ModuleType.WeaponTransMogrify, "WeaponTranMogrify"),
    ];

    private int m_lastDepth = -1;

    /// <summary>The menu was closed while a page stood before the screen.</summary>
    private bool _comesBackWithoutMenu;

    protected override int SpecialDepth => m_lastDepth;

    /// <summary>Where the middle is of what the menu leaves free: news that come meanwhile stand there.</summary>
    internal const int BesideMenu = -180;

    /// <summary>The menu lies over the main screen.</summary>
    internal static bool IsMenuShown =>
        TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.primary_ui_window) is { m_open: true, m_selfOpenState: MenuShown };

    /// <summary>The list behind "Grow" is open.</summary>
    internal static bool IsGrowListShown => TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.primary_ui_window)
        ?.GetModuleByType(ModuleType.PlaySkillModuleType) is PlaySkillModule { IsGrowListShown: true };

    private bool IsTown => m_currentWindowEnum == TarvoWindowEnum.primary_ui_window;

    private static bool IsEscorting => PVEEscortSys.Instance.IsPVEEScortting;

    public override void InitWindow(bool open, int state)
    {
        if (open)
        {
            // There is one main screen: that of the place where the hero is.
            TarvoWindowMgr.Instance?.EndWindow(new(IsTown ? TarvoWindowEnum.play_ui_window : TarvoWindowEnum.primary_ui_window, null));
        }
        m_lastDepth = state == SpecialLastDepthState ? -SpecialLastDepthState : 2;
        state = state == SpecialLastDepthState || (open && _comesBackWithoutMenu) ? FightShown : state;
        _comesBackWithoutMenu &= !open;
        base.InitWindow(open, state);
        m_closeFromNeedClosePrimary = false;
        if (open)
        {
            Open(state);
            SetActive(TryGetTrans("GM"), Developer.IsOn);
            SetActive(TryGetTrans("dllUpdate"), Developer.IsOn);
            if (IsTown)
            {
                EventSys.Instance.AddEvent(Event.OpenedMainCity3DWindow);
            }
        }
        else
        {
            Close();
        }
        if (Version.Instance.CheckIsVietnam() && Version.Instance.CheckIsPrePublish())
        {
            SetActive(TryGetTrans("vn_tip"), false);
        }
    }

    public override void InitModules(bool isOpen, int state)
    {
        base.InitModules(isOpen, state);
        if (isOpen)
        {
            foreach (var anchor in Node.GetAllBelow<CornerAnchor>(withInactive: false))
            {
                anchor.camera = m_cameraStruct?.m_camera;
                anchor.UpdateNow();
            }
        }
    }

    protected override void PreCreateWindow()
    {
        if (!IsTown)
        {
            // The clock of a level runs before anything that asks it.
            RegisterModule(ModuleType.PrimaryTimerModuleType, "stop");
        }
        foreach (var (kind, node) in s_modules)
        {
            // Some kinds are scripts. Whoever brings one brings its place too.
            if (TryGetTrans(node) != null && IsBuilt(ModuleTable.NewInfo(kind))
                && (IsTown || kind is not (ModuleType.PrimaryTopRightModule or ModuleType.PrimaryMenuModuleType)))
            {
                RegisterModule(kind, node);
            }
        }
        if (HeadObjectSys.Instance is { m_OpenSystem: false })
        {
            RegisterModule(ModuleType.CommonHeadModuleType, "CommonHead");
            RegisterModule(ModuleType.PrimaryBubbleModuleType, "ChatBubble");
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        foreach (var (kind, node) in s_modules)
        {
            // An empty place shows nothing: what it is for isn't there yet.
            if (GetModuleByType(kind) == null)
            {
                _emptyPlaces.Add(node);
                SetActive(TryGetTrans(node), false);
            }
        }
        RegisterEvents();
        SetDamageAnimation(TryGetTrans("DamageAnimation"));
        InitSpeedUpBtn();
        InitSysSwitchTween();
        if (Version.Instance.CheckIsEuropeAndAmerica() && TryGetTrans("guide_zone_pause_btn", "ico") is { } skip)
        {
            LoadFx("fx_tiaoguobtn", skip);
        }
        HandleDisplayActionSchedule(false, null);
        foreach (var hidden in (ReadOnlySpan<string>)["boss_warning", "mount_root", "mount_show_tips", "bangzhan", "zidongxunlu", "btn_ret", "bt_speed",
            "btn_zhihui", "hepin_label", "zhanzheng"])
        {
            SetActive(hidden, false);
        }
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (m_cameraStruct is { } eye)
        {
            // What asks for the same depth, like the panel of a gathering, lies over the screen but under the open menu.
            TarvoTools.SetCameraDepth(eye.m_camera, m_lastDepth + (m_selfOpenState == MenuShown ? 0.5f : -0.5f));
        }
        if (IsWindowActive)
        {
            // Stick and skills are held at the same time.
            SetMultiTouch(true);
        }
    }

    private void Open(int state)
    {
        HeadObjectSys.Instance?.SetNameShowType();
        InitChannelButton();
        // Signing out has let go of them.
        BindRedPoints();
        if (IsEscorting)
        {
            // It goes on from map to map, and tells only of its beginning.
            NoteSpeedUp(true, ActorPlayerComponent.EscortKey);
        }
        if (state == MenuShown && IsEscorting)
        {
            InitMenuRoot(false);
        }
        else
        {
            InitFightRoot(false);
            // The last hero may have left in the middle of a chat.
            HandleChangeChatState(TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.chat_ui_window) == true);
            if (state == MenuShown)
            {
                HandleFightSysSwitch();
            }
        }
        m_secondTime = RefreshSeconds;
        UpdateSecondInfo();
        RegisterPerSecondUpdate(UpdateSecondInfo);
        if (GuildSys.Instance.CheckHasJoinGuild())
        {
            GuildSys.Instance.GetMyGuildWildWarInfo(null);
        }
        else
        {
            UpdateBangZhanBtnState(false);
        }
        if (showTransportBtn)
        {
            RunSchedule();
        }
        if (IsEscorting)
        {
            SetPVEEScrotState(true);
        }
    }

    private void Close()
    {
        if (GameRoot.m_screenShotMode)
        {
            ScreenShotEnable(false);
        }
        UnRegisterPerSecondUpdate(UpdateSecondInfo);
        CancelCalls(nameof(UpdateActivityBeginLeftTime));
        GuildSys.Instance.m_bWildWaring = false;
    }

    private void RegisterEvents()
    {
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_TouchAlpha, PrimaryHandleJoyStickAlpha);
        events.AddHandler(Event.UI_Msg_ShowNavTargetUI, HandleChangeNavState);
        events.AddHandler(Event.UI_Msg_ShowNavTips, HandleShowAutoPathSearching);
        events.AddHandler(Event.UI_Msg_Init_chatWindow_Opening, isChatting =>
        {
            HandleChangeChatState(isChatting);
            if (isChatting)
            {
                // The chat's buttons stand where the menu would be.
                CloseMenu();
            }
        });
        events.AddHandler(Event.UI_Msg_ShowBossWarning, show => SetActive("boss_warning", show));
        events.AddHandler(Event.BeginEnterMap, () => SetActive("boss_warning", false));
        events.AddHandler(Event.FullScreenIconVisible, HandleFullScreenIcon);
        events.AddHandler(Event.UI_Msg_MoveToPrimarySkill, HandleMoveToPrimarySkill);
        events.AddHandler(Event.UI_Msg_MoveToPrimaryMenu, HandleMoveToPrimaryMenu);
        events.AddHandler(Event.UI_Msg_MoveToPrimarySysBtn, HandleMoveToPrimarySysBtn);
        events.AddHandler(Event.UI_Msg_PlayerLvUp, () => InitFightRoot(false));
        events.AddHandler(Event.PlayerExpUp, UpdateExpProcess);
        events.AddHandler(Event.PlayerLevelUp, ShowVoiceChannel);
        events.AddHandler(Event.UI_Msg_DisplayActionSchedule, HandleDisplayActionSchedule);
        events.AddHandler(Event.UI_Msg_UpdateGuildWildWar, HandleDisplayWildGuildWar);
        events.AddHandler(Event.RefreshBreakthroughBtnPosition, RefreshServerLevelTransPosition);
        events.AddHandler(Event.MountStateChanged, UpdateMountMenu);
        events.AddHandler(Event.UI_Msg_ShowSpeedUpBtn, HandleShowSpeedUpBtn);
        events.AddHandler(Event.UI_Msg_UpdatePlayerSkillCD, UpdateSpeedUpCD);
        events.AddHandler(Event.OpenAllFunc, () => SwitchTo(MenuShown));
        events.AddHandler(Event.CloseAllFunc, CloseMenu);
        events.AddHandler(Event.ClosePackAndMenuBtn, () => SetActive("allFunction", false));
        if (Version.Instance.CheckIsEuropeAndAmerica())
        {
            events.AddHandler(Event.MountRefreshRide, ShowOwnMounts);
        }
    }

    private void ShowOwnMounts()
    {
        if (m_open)
        {
            InitFightRoot(false);
        }
    }

    private static bool IsBuilt(ModuleInfo module) => module.IsScript || ComponentTypes.TryFind(module.RunsAs, out _);
}
