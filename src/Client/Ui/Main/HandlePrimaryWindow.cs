using tarvo;

namespace Client;

/// <summary>
/// The main screen: in towns (primary_ui_window) and, laid out for the kind of map, in levels (play_ui_window). It is put together from
/// modules; what the template has no node for is left out. Below, it shows either what fights need or the menu.
/// </summary>
public sealed partial class HandlePrimaryWindow : SceneBaseWindow
{
    /// <summary>Opens it below everything else.</summary>
    private const int SpecialLastDepthState = 1000;

    private const int FightShown = 0, MenuShown = 1;

    /// <summary>Tweens of these groups show and hide the two faces of the lower part.</summary>
    private const int ShowGroup = 1, HideGroup = 2;

    private static readonly (ModuleType Kind, string Node)[] s_modules =
    [
        (ModuleType.PlayHeadModuleType, "HeadRoot"), (ModuleType.PrimaryTopRightModule, "sysBtnRoot"), (ModuleType.PrimaryMenuModuleType, "xitongwanfa"),
        (ModuleType.PopDamageModuleType, "DamagePopupList"), (ModuleType.PrimaryChatModuleType, "chat_root"), (ModuleType.PrimaryTaskModuleType, "taskRoot"),
        (ModuleType.PrimaryPlayerModuleType, "HeroRoot"), (ModuleType.PrimaryBuffModuleType, "BuffRoot"), (ModuleType.PlaySkillModuleType, "bt_right"),
        (ModuleType.CameraControllModuleType, "creame_Btn"), (ModuleType.BossRootModuleType, "BossRoot"), (ModuleType.PrimaryTimerModuleType, "stop"),
        (ModuleType.PlayComboModuleType, "combPopUpRoot"), (ModuleType.PrimaryMiniMapModuleType, "MiniMapRoot"),
        (ModuleType.PrimaryDamageRankModle, "StatisticRoot"), (ModuleType.PrimaryPvpMatchingModule, "matching"), (ModuleType.DemolisherChargeModule, "gongcheng"),
        (ModuleType.PrimaryNextFunctionModuleType, "nextFunction"), (ModuleType.PrimaryCampaignModuleType, "xianshihuodong"),
        (ModuleType.PrimaryPetModuleType, "chongwu"), (ModuleType.GuoGuanScoreModule, "guoguan"), (ModuleType.MysteryScoreModule, "mystery"),
        (ModuleType.QuestionnaireModule, "ico_questionnaire"), (ModuleType.PowerUpModule, "jiacheng"), (ModuleType.WeaponTransMogrify, "WeaponTranMogrify"),
    ];

    private readonly List<Tween> m_fightShowTweenLs = [], m_fightHideTweenLs = [], m_sysShowTweenLs = [], m_sysHideTweenLs = [];
    private TweenRotation? m_sysSwitchTweenRotation;
    private int m_lastDepth = -1;

    protected override int SpecialDepth => m_lastDepth;

    private bool IsTown => m_currentWindowEnum == TarvoWindowEnum.primary_ui_window;

    public override void InitWindow(bool open, int state)
    {
        m_lastDepth = state == SpecialLastDepthState ? -SpecialLastDepthState : 2;
        state = state == SpecialLastDepthState ? FightShown : state;
        base.InitWindow(open, state);
        m_closeFromNeedClosePrimary = false;
        if (!open)
        {
            if (GameRoot.m_screenShotMode)
            {
                ScreenShotEnable(false);
            }
            return;
        }
        HeadObjectSys.Instance?.SetNameShowType();
        InitFightRoot(false);
        if (state == MenuShown)
        {
            HandleFightSysSwitch();
        }
        m_secondTime = 0;
        UpdateSecondInfo();
        RegisterPerSecondUpdate(UpdateSecondInfo);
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

    /// <summary>Turns the lower part over: what fights need, or the menu.</summary>
    public void HandleFightSysSwitch()
    {
        if (GetTrans("hideFightRoot") is not { } fight)
        {
            return;
        }
        var toMenu = fight.OwnActive;
        EventSys.Instance.AddEventNow(EEventType.UI_Msg_SwitchBottomRoot, toMenu);
        if (toMenu)
        {
            GetModuleByType(ModuleType.PrimaryMenuModuleType)?.BaseInitModule(true, m_selfOpenState);
            InitMenuRoot(true);
        }
        else
        {
            InitFightRoot(true);
        }
        m_sysSwitchTweenRotation?.Play(toMenu);
    }

    /// <summary>Slides the parts of the screen in or out.</summary>
    /// <param name="isForward">In.</param>
    /// <param name="ingnoreNode">The part that stays as it is.</param>
    /// <param name="callback">Called once, when they are there.</param>
    public void PlayFightAnimations(bool isForward, string ingnoreNode, Action? callback)
    {
        foreach (var part in GetTrans("FightUIRoot")?.Children ?? [])
        {
            if (part.Name != ingnoreNode && part.Find("animationRoot") is { } moving)
            {
                PlayTweenCallBack(moving, callback, isForward);
                callback = null;
            }
        }
        if (GetTrans("hideFightRoot") is { OwnActive: false })
        {
            PlayTweenCallBack(GetTrans("xitongwanfa"), callback, isForward);
        }
    }

    public void HideClimbTowerLeftBtn() => SetActive("btn_climbtower_left", false);

    protected override void PreCreateWindow()
    {
        foreach (var (kind, node) in s_modules)
        {
            // The template has no places for scripts that aren't written yet.
            if (GetTrans(node) != null && IsBuilt(ModuleTable.NewInfo(kind)) && (IsTown || kind is not (ModuleType.PrimaryTopRightModule or ModuleType.PrimaryMenuModuleType)))
            {
                RegisterModule(kind, node);
            }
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
                SetActive(GetTrans(node), false);
            }
        }
        RegisterEvents();
        InitSysSwitchTween();
        SetActive("boss_warning", false);
        SetActive("actionSchedule", false);
        SetActive("zidongxunlu", false);
        SetActive("btn_ret", false);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (m_cameraStruct is { } eye && eye.m_camera.Depth != m_lastDepth)
        {
            eye.m_camera.Depth = m_lastDepth;
        }
        if (IsWindowActive)
        {
            // Stick and skills are held at the same time.
            SetMultiTouch(true);
        }
    }

    /// <summary>Lays the screen out for walking and fighting in the current kind of map.</summary>
    private void InitFightRoot(bool isAnimation)
    {
        var layout = IsTown ? new(true, false, false) : LayoutOf(MapMgr.Instance.CurrentMapType);
        Show(ModuleType.PrimaryMiniMapModuleType, "MiniMapRoot", layout.HasMap);
        Show(ModuleType.PrimaryTimerModuleType, "stop", layout.HasPause);
        Show(ModuleType.PlaySkillModuleType, "bt_right", !layout.IsRace);
        Show(ModuleType.PrimaryTopRightModule, "sysBtnRoot", IsTown);
        SetActive("allFunction", IsTown && GetModuleByType(ModuleType.PrimaryMenuModuleType) != null && CAccMgr.Instance.isRealUserInfo);
        EventSys.Instance.AddEvent(EEventType.OnPrimaryUiWindowStatusChange);
        m_selfOpenState = FightShown;
        if (isAnimation)
        {
            Turn(m_fightShowTweenLs, m_sysHideTweenLs, () => SetActive("xitongwanfa", false));
        }
        else
        {
            SetActive("xitongwanfa", false);
        }
        SetActive("FightUIRoot", true);
        SetFightStat(true);
        PrimaryInitJoyStick();
        FightInput.Instance?.InitJoystickFunction();
        UpdateExpProcess();
        SetMultiTouch(true);
    }

    private void InitMenuRoot(bool isAnimation)
    {
        m_selfOpenState = MenuShown;
        SetActive("xitongwanfa", true);
        if (isAnimation)
        {
            Turn(m_sysShowTweenLs, m_fightHideTweenLs, () => SetFightStat(false));
        }
        else
        {
            SetFightStat(false);
        }
    }

    private static bool IsBuilt(ModuleInfo module) =>
        module.IsScript || ComponentTypes.TryFind(module.RunsAs, out _);

    private void SetFightStat(bool show)
    {
        SetActive("hideFightRoot", show);
        SetActive("btngroup1", show);
    }

    private void Show(ModuleType kind, string node, bool show) => SetActive(GetTrans(node), show && GetModuleByType(kind) != null);

    private static (bool HasMap, bool HasPause, bool IsRace) LayoutOf(enPworldMapType map) => map switch
    {
        enPworldMapType.enPworldMapType_HorseRace or enPworldMapType.enPworldMapType_SingleHorseRace => (true, false, true),
        enPworldMapType.enPworldMapType_WeaponKingWaiting or enPworldMapType.enPworldMapType_WeaponKingTangle
            or enPworldMapType.enPworldMapType_WeaponKingArena or enPworldMapType.enPworldMapType_JingzhouWaiting or enPworldMapType.enPworldMapType_Jingzhou
            or enPworldMapType.enPworldMapType_DongkuWaiting or enPworldMapType.enPworldMapType_GuildCityBattle => (true, true, false),
        enPworldMapType.enPworldMapType_SingleClimbeTower => (false, false, false),
        _ => (false, true, false),
    };

    private void InitSysSwitchTween()
    {
        m_sysSwitchTweenRotation = GetTrans("allFunction")?.GetBelow<TweenRotation>(withInactive: true);
        Sort(GetTrans("hideFightRoot"), m_fightShowTweenLs, m_fightHideTweenLs);
        Sort(GetTrans("btngroup1"), m_fightShowTweenLs, m_fightHideTweenLs);
        Sort(GetTrans("xitongwanfa"), m_sysShowTweenLs, m_sysHideTweenLs);
    }

    private static void Sort(Node? node, List<Tween> show, List<Tween> hide)
    {
        foreach (var tween in node?.Components.OfType<Tween>() ?? [])
        {
            (tween.Group == ShowGroup ? show : tween.Group == HideGroup ? hide : null)?.Add(tween);
        }
    }

    /// <summary>Plays one face in and the other out. The button rests meanwhile.</summary>
    private void Turn(List<Tween> show, List<Tween> hide, Action done)
    {
        SetClickable(GetTrans("allFunction"), false);
        show.ForEach(tween => tween.Restart());
        var longest = 0f;
        foreach (var tween in hide)
        {
            tween.Restart();
            longest = Math.Max(longest, tween.Duration);
        }
        TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                SetClickable(GetTrans("allFunction"), true);
                done();
            },
            longest);
    }
}
