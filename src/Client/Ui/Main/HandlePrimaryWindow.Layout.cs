namespace Client;

/// <summary>What shows where: in town, in each kind of map, and in the menu.</summary>
public partial class HandlePrimaryWindow
{
    /// <summary>Tweens of these groups show and hide the two faces of the lower part.</summary>
    private const int ShowGroup = 1, HideGroup = 2;

    private const int RedPointGraph = 1, MountFunction = 101;

    /// <summary>What the use of the menu, and of the screen of levels, is counted as.</summary>
    private const int MenuPacket = 3304003, LevelPacket = 3000001;

    private static readonly Dictionary<PrimaryWindowTransFormEnum, string[]> m_DictionaryTrans = new()
    {
        [PrimaryWindowTransFormEnum.BagAndMenu] = ["Inventory_Btn", "allFunction"],
        [PrimaryWindowTransFormEnum.GameSystem] = ["sysBtnRoot", "intensify_label"],
        [PrimaryWindowTransFormEnum.Others] = ["MiniMapRoot", "zidong_btn", "creame_Btn", "chat_root", "hideFightRoot"],
        [PrimaryWindowTransFormEnum.View] = ["creame_Btn"],
        [PrimaryWindowTransFormEnum.TeamAndTask] = ["taskOpenRoot", "taskCloseRoot", "fujiang_right"],
    };

    private readonly List<Tween> m_fightShowTweenLs = [], m_fightHideTweenLs = [], m_sysShowTweenLs = [], m_sysHideTweenLs = [];

    /// <summary>Nodes of modules that aren't there yet. They stay hidden.</summary>
    private readonly HashSet<string> _emptyPlaces = [];

    private TweenRotation? m_sysSwitchTweenRotation;

    private static bool MayRide => OpenFunctionAdvanceSys.Instance.CheckConditionFitById(MountFunction)
        || (Version.Instance.CheckIsEuropeAndAmerica() && MountSys.Instance.CheckHasOwnMounts());

    /// <summary>Turns the lower part over: what fights need, or the menu.</summary>
    public void HandleFightSysSwitch()
    {
        if (m_sysSwitchTweenRotation == null)
        {
            InitSysSwitchTween();
        }
        // What is turned away still shows for a while.
        if (m_selfOpenState != MenuShown)
        {
            GameAnalyzeSys.Instance.AddDataPacket(MenuPacket);
            GetModuleByType(ModuleType.PrimaryMenuModuleType)?.BaseInitModule(true, m_selfOpenState);
            InitMenuRoot(true);
            PointSwitch(toMenu: true);
            EventSys.Instance.AddEventNow(Event.UI_Msg_SwitchBottomRoot, true);
        }
        else
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_SwitchBottomRoot, false);
            InitFightRoot(true);
        }
    }

    /// <summary>Slides the parts of the screen in or out.</summary>
    /// <param name="isForward">In.</param>
    /// <param name="ingnoreNode">The part that stays as it is.</param>
    /// <param name="callback">Called once, when they are there.</param>
    public void PlayFightAnimations(bool isForward, string ingnoreNode, Action? callback)
    {
        if (Slide(isForward, ingnoreNode, callback, isPlay: true))
        {
            callback = null;
        }
        if (GetTrans("hideFightRoot") is { OwnActive: false })
        {
            PlayTweenCallBack(GetTrans("xitongwanfa"), callback, isForward);
        }
    }

    /// <returns>Whether there was a part to tell of the end.</returns>
    private bool Slide(bool isIn, string except, Action? done, bool isPlay)
    {
        var isFirst = true;
        foreach (var part in GetTrans("FightUIRoot")?.Children ?? [])
        {
            if (part.Name != except && part.Find("animationRoot") is { } moving)
            {
                PlayTweenCallBack(moving, isFirst ? done : null, isIn, isPlay);
                isFirst = false;
            }
        }
        return !isFirst;
    }

    public void HideClimbTowerLeftBtn() => SetActive("btn_climbtower_left", false);

    /// <summary>Shuts the menu, or a list that has come up: a click beside that shuts it too, as it hits a veil over the whole screen.</summary>
    /// <returns>Whether one was open.</returns>
    internal bool ShutMenu()
    {
        const int VeilWidth = 4000;
        if (RightBtn.Press(this, Node.GetAllBelow<Widget>().Find(static widget => widget.Size.X >= VeilWidth)?.Node))
        {
            return true;
        }
        var wasOpen = m_selfOpenState == MenuShown;
        SwitchTo(FightShown);
        return wasOpen;
    }

    private void SwitchTo(int state)
    {
        if (m_selfOpenState != state)
        {
            HandleFightSysSwitch();
        }
    }

    private void CloseMenu()
    {
        if (m_open)
        {
            SwitchTo(FightShown);
        }
        else
        {
            _comesBackWithoutMenu = true;
        }
    }

    /// <summary>Lays the screen out for walking and fighting in the current kind of map.</summary>
    private void InitFightRoot(bool isAnimation)
    {
        if (IsTown)
        {
            LayOutTown();
        }
        else
        {
            GameAnalyzeSys.Instance.AddDataPacket(LevelPacket);
            LayOutLevel(MapMgr.Instance.CurrentMapType);
        }
        Show("dongkuRoot", MapMgr.Instance.isDongkuWait());
        Show("btn_Left", GuildSys.b_InGuildScene);
        EventSys.Instance.AddEvent(Event.OnPrimaryUiWindowStatusChange);
        EventSys.Instance.AddEvent(Event.UI_Msg_refreshNoticeBtn, NoticeSys.Instance.GetNoticeNum());
        m_selfOpenState = FightShown;
        PointSwitch(toMenu: false);
        if (isAnimation)
        {
            Turn(m_fightShowTweenLs, m_sysHideTweenLs, () => SetActive("xitongwanfa", false));
        }
        else
        {
            Settle(m_fightShowTweenLs, m_fightHideTweenLs);
            SetActive("xitongwanfa", false);
            // The screen may have been closed while its parts were away.
            Slide(isIn: true, "", null, isPlay: false);
        }
        SetActive("FightUIRoot", true);
        SetFightStat(true);
        SetActive("TaskHintRoot", true);
        PrimaryInitJoyStick();
        FightInput.Instance?.InitJoystickFunction();
        UpdateExpProcess();
        SetMultiTouch(true);
        UpdateMountMenu();
        if (IsEscorting)
        {
            ShowSpeedUpBtn(showSpeedBtn);
        }
        FixBtnState();
    }

    private void LayOutTown()
    {
        foreach (var name in (ReadOnlySpan<string>)["btn_climbtower_left", "mount_root", "zhanzheng", "stop", "VIPBtn"])
        {
            Show(name, false);
        }
        foreach (var name in (ReadOnlySpan<string>)["MiniMapRoot", "allFunction", "bt_right", "sysBtnRoot", "Inventory_Btn", "mount_Btn", "nextFunction",
            "xianshihuodong", "channelBtn"])
        {
            Show(name, true);
        }
        SetGray(GetTrans("xiulian"), false);
        SetGray(GetTrans("mount_Btn"), false);
        SetGray(GetTrans("mount_Btn"), !MayRide, untouchable: false);
        Show("intensify_label", !Version.Instance.CheckIsPrePublish());
        EventSys.Instance.AddEvent(Event.UI_Msg_UpdateXiulianIcon);
    }

    /// <summary>One store has a board of its own, which its edition opens from here.</summary>
    private void InitChannelButton()
    {
        Show("btn_bbs", WrapSys.CheckIsVOPChannel());
        RepositionGrid(TryGetTrans("channelBtn"), true);
    }

    private void LayOutLevel(enPworldMapType map)
    {
        var (isRace, isTower) = (IsRace(map), map == enPworldMapType.enPworldMapType_SingleClimbeTower);
        // Where players meet in masses.
        var isBattle = map is enPworldMapType.enPworldMapType_WeaponKingWaiting or enPworldMapType.enPworldMapType_WeaponKingTangle
            or enPworldMapType.enPworldMapType_WeaponKingArena or enPworldMapType.enPworldMapType_JingzhouWaiting or enPworldMapType.enPworldMapType_Jingzhou
            or enPworldMapType.enPworldMapType_DongkuWaiting or enPworldMapType.enPworldMapType_GuildCityBattle;
        foreach (var name in (ReadOnlySpan<string>)["mount_root", "zhanzheng", "sysBtnRoot", "intensify_label", "VIPBtn", "nextFunction", "xianshihuodong",
            "first_steps", "channelBtn"])
        {
            Show(name, false);
        }
        ShowSpeedUpBtn(false);
        Show("MiniMapRoot", isRace || isBattle);
        Show("stop", !isRace && !isTower);
        if (m_currentWindowEnum == TarvoWindowEnum.play_ui_window)
        {
            // Beside the mini map, or beside the wider clocks that stand in its place.
            GetTrans("creame_Btn")?.LocalPosition = new(isRace || isBattle ? -254 : -356, -38, 0);
        }
        Show("bt_right", !isRace);
        Show("mount_Btn", true);
        Show("btn_climbtower_left", isTower && TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.climbetowertimecounter_ui_window) != true);
        SetGray(GetTrans("mount_Btn"), !isRace && !(isBattle && MountSys.CanRideMountInMap(map)));
        if (!isBattle && !isRace && !isTower && map is not (enPworldMapType.enPworldMapType_OnlienFuben or enPworldMapType.enPworldMapType_AcrossBoss))
        {
            SetGray(TryGetTrans("xiulian"), map is enPworldMapType.enPworldMapType_SingleFuben or enPworldMapType.enPworldMapType_Mystery);
        }
        Show("Inventory_Btn", MapMgr.Instance.IsInWaitArea());
        Show("allFunction", MapMgr.Instance.IsInWaitArea());
    }

    private static bool IsRace(enPworldMapType map) =>
        map is enPworldMapType.enPworldMapType_HorseRace or enPworldMapType.enPworldMapType_SingleHorseRace;

    /// <summary>What else the kind of map, a duel or the prologue asks for.</summary>
    private void FixBtnState()
    {
        UpdateBtnState(PrimaryWindowTransFormEnum.BagAndMenu, true);
        var map = MapMgr.Instance.CurrentMapType;
        if (map is enPworldMapType.enPworldMapType_UnKnow or enPworldMapType.enPworldMapType_PVP or enPworldMapType.enPworldMapType_SingleHorseRace
            || !CAccMgr.Instance.isRealUserInfo)
        {
            UpdateBtnState(PrimaryWindowTransFormEnum.BagAndMenu, false);
        }
        if (map == enPworldMapType.enPworldMapType_MainCity && QiecuoSys.Instance.QiecuoState == TarvoQiecuoState.WaitingReponse)
        {
            UpdateBtnState(PrimaryWindowTransFormEnum.View, true);
            UpdateBtnState(PrimaryWindowTransFormEnum.TeamAndTask, false);
            TimerSys.Instance.AddWaitUntilEvent(BringTasksBack, static () => QiecuoSys.Instance.QiecuoState != TarvoQiecuoState.WaitingReponse);
        }
        if (MapMgr.Instance.IsWeaponKing())
        {
            UpdateBtnState(PrimaryWindowTransFormEnum.GameSystem, false);
            UpdateBtnState(PrimaryWindowTransFormEnum.Others, true);
            UpdateBtnState(PrimaryWindowTransFormEnum.TeamAndTask, false);
            Show("fujiang", true);
            Show("zidong_btn", WrapSys.NeedVnPvPActor());
            Show("xianshihuodong", false);
        }
    }

    private void BringTasksBack()
    {
        if (m_open)
        {
            GetModuleByType(ModuleType.PrimaryTaskModuleType)?.BaseInitModule(true, m_selfOpenState);
        }
    }

    private void UpdateBtnState(PrimaryWindowTransFormEnum key, bool state)
    {
        foreach (var name in m_DictionaryTrans[key])
        {
            Show(name, state);
        }
    }

    private void InitMenuRoot(bool isAnimation)
    {
        m_selfOpenState = MenuShown;
        HandleChangeChatState(false);
        Show("xitongwanfa", !RideMatchMap.Instance.IsInRide && !IsEscorting);
        if (isAnimation)
        {
            Turn(m_sysShowTweenLs, m_fightHideTweenLs, () => SetFightStat(false));
        }
        else
        {
            Settle(m_sysShowTweenLs, m_sysHideTweenLs);
            SetFightStat(false);
        }
        SetMultiTouch(false);
        if (TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.chat_ui_window) == true)
        {
            TarvoWindowMgr.Instance.SetWindowStatus(TarvoWindowEnum.chat_ui_window, false);
        }
    }

    private void SetFightStat(bool show)
    {
        SetActive("hideFightRoot", show);
        SetActive(GetTrans("btngroup1"), show, false);
    }

    /// <summary>Shows a part, unless there is nothing in it yet. The menu's button goes with the menu.</summary>
    private void Show(string name, bool show)
    {
        var isEmpty = _emptyPlaces.Contains(name == "allFunction" ? "xitongwanfa" : name);
        SetActive(isEmpty ? TryGetTrans(name) : GetTrans(name), show && !isEmpty);
    }

    private void InitSysSwitchTween()
    {
        m_sysSwitchTweenRotation = GetTrans("allFunction")?.GetBelow<TweenRotation>(withInactive: true);
        PointSwitch(toMenu: GetTrans("hideFightRoot") is { OwnActive: false });
        Sort(GetTrans("hideFightRoot"), m_fightShowTweenLs, m_fightHideTweenLs);
        Sort(GetTrans("btngroup1"), m_fightShowTweenLs, m_fightHideTweenLs);
        Sort(GetTrans("xitongwanfa"), m_sysShowTweenLs, m_sysHideTweenLs);
    }

    private void PointSwitch(bool toMenu)
    {
        const int Fight = 7900008, More = 8000280;
        m_sysSwitchTweenRotation?.Play(toMenu);
        if (Version.Instance.CheckIsEuropeAndAmerica())
        {
            SetLabel(GetTrans("allFunction", "label"), TextData.GetText(toMenu ? Fight : More));
        }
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
        var face = m_selfOpenState;
        EnableAllFuncBtn(false);
        // A face that went before it had quite faded would go on fading now.
        foreach (var tweens in (ReadOnlySpan<List<Tween>>)[m_fightShowTweenLs, m_fightHideTweenLs, m_sysShowTweenLs, m_sysHideTweenLs])
        {
            tweens.ForEach(static tween => tween.Enabled = false);
        }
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
                EnableAllFuncBtn(true);
                // The screen may have been laid out anew meanwhile.
                if (m_selfOpenState == face)
                {
                    done();
                }
            },
            longest);
    }

    /// <summary>Shows one face at once, also when it was just fading.</summary>
    private static void Settle(List<Tween> show, List<Tween> hide)
    {
        hide.ForEach(tween => tween.Enabled = false);
        foreach (var tween in show)
        {
            tween.Enabled = false;
            tween.Show(1);
        }
    }

    private void EnableAllFuncBtn(bool enable) => SetClickable(GetTrans("allFunction"), enable);

    private void BindRedPoints()
    {
        var points = RedPointSys.Instance;
        points.BindGraphNodeTrans(RedPointGraph, "menu", GetTrans("allFunction", "redPoint"), true, null);
        points.BindGraphNodeTrans(RedPointGraph, "beibao_root", GetTrans("Inventory_Btn", "redPoint"), true, null);
        points.BindGraphNodeTrans(RedPointGraph, "vip", GetTrans("VIPBtn", "redPoint"), true, null);
        VipSys.Instance.HandlePriceBagBtnTransform(IsTown ? GetTrans("patron_gift") : null);
    }
}
