namespace Client;

/// <summary>
/// Knows what is on the screen and what waits for its turn. What explains something or brings a gift has the screen to itself: windows that pop
/// up by themselves follow each other, and small news (gains, numbers, the new power) waits while <see cref="IsAttentionTaken"/>.
/// </summary>
public sealed class PopupWindowManager
{
    /// <summary>Seconds in which the banner of a level fades.</summary>
    private const float BannerLeaves = 0.5f;

    private static readonly PopupWindowManager s_instance = new();

    /// <summary>On top of all others, they keep offers back.</summary>
    private static readonly TarvoWindowEnum[] s_beforeOffers =
    [
        TarvoWindowEnum.cardGet_ui_window, TarvoWindowEnum.guide_ui_window, TarvoWindowEnum.new_weapon_get_ui_window,
        TarvoWindowEnum.weapon_unlock_ui_window, TarvoWindowEnum.hint_ui_window, TarvoWindowEnum.ToolTips_ui_window,
    ];

    private readonly List<PopupItem> m_PopupWindowList = [];
    private TarvoWindowEnum m_currentWindow;
    private bool m_lock;
    private int _waiting, _gift;

    internal static bool IsInLevel => GameStateMgr.Instance?.GetCurStateType() is EGameStateType.GameState or EGameStateType.LoadingState;

    /// <summary>
    /// The hero fights, may be called to a duel any moment, or is where one does nothing else: cards, offers and gifts wait, as they would cover that or
    /// its result. Who lets him fight on for hours gets them all the same.
    /// </summary>
    public static bool IsFightOn => IsInLevel || IsHeroFighting;

    private static bool IsHeroFighting => QiecuoSys.Instance is { QiecuoState: not TarvoQiecuoState.Out } || GuildSys.Instance.IsInXiwu()
        || MapMgr.Instance.GetCurrentMapUIType() == TarvoWindowEnum.play_ui_window || IsHeroStruck;

    private static bool IsHeroStruck => ActorManager.Instance?.GetHeroActor()?.GetActorComponent<ActorAIComponent>()?.IsInShortFight == true;

    /// <summary>The hero has risen a level, and its banner shows, or will after the gift. What else opens by itself can wait so long.</summary>
    public bool IsShowingLevel => m_currentWindow == TarvoWindowEnum.tip_lvlup_ui_window || IsUp(TarvoWindowEnum.tip_lvlup_ui_window)
        || (IsUp(TarvoWindowEnum.upgrade_ui_window) && m_PopupWindowList.Exists(static item => item.m_WindowEnum == TarvoWindowEnum.tip_lvlup_ui_window));

    /// <summary>A question stands in the middle of the screen.</summary>
    public static bool IsAsking =>
        QuestionSys.Instance.IsAsking || IsUp(TarvoWindowEnum.error_ui_window) || IsUp(TarvoWindowEnum.error_time_ui_window)
        || IsUp(TarvoWindowEnum.MiniHeroDivorce_ui_window) || IsUp(TarvoWindowEnum.chuancheng_ui_window);

    /// <summary>A card, a gift, a new general or what a task has looked for is open, or the way to something new is shown.</summary>
    public static bool IsCardOpen =>
        IsUp(TarvoWindowEnum.tip_unlock_ui_window) || IsUp(TarvoWindowEnum.upgrade_ui_window) || IsUp(TarvoWindowEnum.cardGet_ui_window)
        || HandleMessageWindow.m_isPlayingAnimation || IsFindShown;

    /// <summary>Something that explains itself is open, or comes as soon as the small news that is up has gone.</summary>
    public bool IsExplaining => IsCardOpen || (m_currentWindow == TarvoWindowEnum.None && !IsCardBarred
        && m_PopupWindowList.Exists(static item => item.m_WindowEnum == TarvoWindowEnum.tip_unlock_ui_window));

    /// <summary>The gift of a level comes next.</summary>
    public static bool IsGiftDue => s_instance._gift != 0 && !IsFightOn;

    /// <summary>A journey, a story or a film has the whole picture to itself.</summary>
    public static bool IsPictureTaken =>
        !HandleLoadingWindow.m_loadingOver || CPlotSys.Instance.CheckIsPlayingPlot() || IsUp(TarvoWindowEnum.moive_ui_window);

    /// <summary>What the player reads, hears or fights through matters more than gains, numbers and the new power. They rise afterwards.</summary>
    public bool IsAttentionTaken => IsExplaining || IsPictureTaken || NoInputAutoSys.IsTalking || NewPlayerGuideSys.Instance.IsTeaching
        || LimitBreakSys.Instance.IsBreakingThrough || MapMgr.Instance.isSinglePlot();

    /// <summary>What a task has looked for.</summary>
    private static bool IsFindShown => TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.packsack_tips_ui_window)
        is { m_open: true, m_selfOpenState: PacksackTipWindow.FindTask };

    private static bool IsCardBarred => IsFightOn || NoInputAutoSys.IsListening || IsUp(TarvoWindowEnum.upgrade_ui_window);

    public static PopupWindowManager getinstance() => s_instance;

    public void init() { }

    /// <summary>Queues a window, unless it waits already with the same contents or the queue is locked.</summary>
    public bool PushWindow(PopupItem? needShowWindow)
    {
        if (needShowWindow == null)
        {
            return false;
        }
        if (m_lock)
        {
            return true;
        }
        if (!m_PopupWindowList.Contains(needShowWindow))
        {
            m_PopupWindowList.Add(needShowWindow);
        }
        if (needShowWindow.m_WindowEnum != m_currentWindow)
        {
            TrigerWindow();
        }
        return true;
    }

    /// <summary>A window has closed: if it was queued, the next one comes.</summary>
    public bool PopWindow(PopupItem eraseWindow)
    {
        var place = m_PopupWindowList.FindIndex(item => item.m_WindowEnum == eraseWindow.m_WindowEnum);
        if (place < 0)
        {
            return false;
        }
        if (m_currentWindow == eraseWindow.m_WindowEnum)
        {
            m_currentWindow = TarvoWindowEnum.None;
        }
        m_PopupWindowList.RemoveAt(place);
        TrigerWindow();
        return true;
    }

    /// <summary>A change of scene has closed a window that the player has not answered: it comes again when he can see it.</summary>
    public void Interrupt(TarvoWindowEnum window)
    {
        // The banner of a level needs no answer.
        if (window is not (TarvoWindowEnum.None or TarvoWindowEnum.tip_lvlup_ui_window) && m_currentWindow == window)
        {
            m_currentWindow = TarvoWindowEnum.None;
            AfterJourney(TrigerWindow);
        }
    }

    /// <summary>
    /// Presents what the hero has got for a level as soon as no fight is on. Who has been told of the level meanwhile may have begun a talk: that ends first.
    /// </summary>
    public static void ShowGift()
    {
        TimerSys.Instance.RemoveWaitUntilEvent(s_instance._gift);
        s_instance._gift = TimerSys.Instance.AddWaitUntilEvent(
            static () =>
            {
                s_instance._gift = 0;
                // One that is taken already may still be fading.
                if (CAccMgr.Instance.Gift is { } gift && TarvoWindowMgr.Instance is { } windows
                    && windows.GetWindowRoot(TarvoWindowEnum.upgrade_ui_window) is not { m_open: true })
                {
                    windows.SetWindowStatus(TarvoWindowEnum.upgrade_ui_window, true, gift.Level);
                }
            },
            static () => CAccMgr.Instance.Gift is not { IsLevelTold: var isLate }
                || (HandleLoadingWindow.m_loadingOver && !IsFightOn && !QuestionSys.Instance.IsCalling && !(isLate && NoInputAutoSys.IsTalking)));
    }

    /// <summary>What opens or begins at once has no time for a card that is being read: that comes again after it.</summary>
    public static void PutCardOff()
    {
        if (TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.tip_unlock_ui_window) is { m_open: true } card)
        {
            card.InitWindow(false, WindowRoot.SYS_AUTO_CLOSE_STATE);
        }
    }

    /// <summary>A fight begins under a card or a gift that is open already: that comes again after it, as it does after a journey.</summary>
    /// <returns>Whether it had to close.</returns>
    public static bool MakeWayForFight(WindowRoot window)
    {
        var isInTheWay = window.m_open && !IsInLevel && IsHeroFighting;
        if (isInTheWay)
        {
            window.InitWindow(false, WindowRoot.SYS_AUTO_CLOSE_STATE);
            if (IsHeroStruck)
            {
                SceneSys.Instance.GetComponents<SceneNavComponent>()?.BeginHunt();
            }
        }
        return isInTheWay;
    }

    /// <summary>Runs something when the player sees the scene, and nobody else waits for his answer: also for what a change of scene has closed.</summary>
    public static void AfterJourney(Action show) => RunForHero(show, static () => HasArrived);

    /// <summary>As <see cref="AfterJourney"/>, but not before the player has closed the page that he reads: it would open unseen below.</summary>
    public static void AfterReading(Action show) => RunForHero(show, static () => HasArrived && TarvoWindowMgr.Instance?.IsSceneCovered() != true);

    /// <summary>Nothing asks for the player's attention: he may be offered something on the main screen.</summary>
    /// <param name="others">Windows that keep this offer back as well.</param>
    public static bool MayOffer(params ReadOnlySpan<TarvoWindowEnum> others) =>
        TarvoWindowMgr.Instance?.GetCurWindowRoot() is { m_currentWindowEnum: var top } && Array.IndexOf(s_beforeOffers, top) < 0 && !others.Contains(top)
        && !QuestionSys.Instance.IsAnswerDue && !HandleTaskHintWindow.m_isShowItemReward
        && !IsUp(TarvoWindowEnum.new_weapon_get_ui_window) && !NewWeaponGetUIWindow.IsInTheWay
        && !s_instance.IsExplaining && !s_instance.IsShowingLevel && !NewPlayerGuideSys.Instance.IsExecutingGuide();

    /// <summary>Waits until something may be offered and nothing else has come for a moment: what follows a talk or a journey comes first.</summary>
    /// <param name="mayOffer">As <see cref="MayOffer"/> says, and whatever else keeps the offer back.</param>
    /// <param name="isOver">Ends it at once.</param>
    public static Wait UntilQuiet(Func<bool> mayOffer, Func<bool> isOver)
    {
        const float Moment = 1;
        var quiet = 0f;
        return Wait.Until(() => isOver() || (quiet = mayOffer() ? quiet + Clock.SeenDelta : 0) >= Moment);
    }

    /// <summary>Shows the first one that can be shown, unless one shows already.</summary>
    public void TrigerWindow()
    {
        if (m_PopupWindowList.Exists(item => item.m_WindowEnum == m_currentWindow))
        {
            return;
        }
        while (m_PopupWindowList.Find(static item => !MustWait(item.m_WindowEnum)) is { } next)
        {
            m_currentWindow = next.m_WindowEnum;
            if (Show(next))
            {
                return;
            }
            m_PopupWindowList.Remove(next);
        }
        m_currentWindow = TarvoWindowEnum.None;
        TimerSys.Instance.RemoveWaitUntilEvent(_waiting);
        if (m_PopupWindowList.Count > 0)
        {
            _waiting = TimerSys.Instance.AddWaitUntilEvent(TrigerWindow, () => m_PopupWindowList.Exists(static item => !MustWait(item.m_WindowEnum)));
        }
    }

    public int GetPopWindowNum() => m_PopupWindowList.Count;

    public void Clear()
    {
        m_PopupWindowList.Clear();
        m_currentWindow = TarvoWindowEnum.None;
    }

    public void Lock() => m_lock = true;

    public void Unlock() => m_lock = false;

    /// <summary>The hero is known, and the login screen still shows.</summary>
    private static bool IsSigningIn => CAccMgr.Instance is { HasPlayer: true } && GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState;

    private static bool HasArrived => HandleLoadingWindow.m_loadingOver && TarvoWindowMgr.Instance?.m_isClearingWin != true
        && !QuestionSys.Instance.IsCalling && !IsSigningIn;

    private static bool IsUp(TarvoWindowEnum window) => TarvoWindowMgr.Instance?.CheckWindowOpen(window) == true;

    /// <summary>Waits for its moment, and never shows to the next hero.</summary>
    private static void RunForHero(Action show, Func<bool> mayShow)
    {
        var hero = CAccMgr.Instance?.RID;
        TimerSys.Instance.AddWaitUntilEvent(
            () =>
            {
                if (CAccMgr.Instance is { HasPlayer: true } player && player.RID == hero)
                {
                    show();
                }
            },
            mayShow);
    }

    /// <summary>
    /// It would cover the fight or its result, a talk, a film, the gift of the level, a new realm, what was found, the picture of a journey, a call,
    /// small news, or what a level stands still for.
    /// </summary>
    private static bool MustWait(TarvoWindowEnum window) => window switch
    {
        TarvoWindowEnum.tip_unlock_ui_window => QuestionSys.Instance.IsCalling || IsCardBarred || IsFindShown || HandleMessageWindow.m_isPlayingAnimation
            || HandleTaskHintWindow.IsFlying || IsUp(TarvoWindowEnum.combatVauleTips_ui_window) || IsUp(TarvoWindowEnum.tip_lvlup_ui_window),
        TarvoWindowEnum.tip_lvlup_ui_window => LimitBreakSys.Instance.IsBreakingThrough || IsPictureTaken || IsUp(TarvoWindowEnum.upgrade_ui_window)
            || QuestionSys.Instance.IsCalling || IsUp(TarvoWindowEnum.lianzhan_jiesuan_ui_window) || MapMgr.Instance.IsSettingOut
            || (IsInLevel && SceneSys.Instance.GameIsPause),
        _ => false,
    };

    /// <summary>The battle that has brought the level may tell of its end in the same moment: then the banner is queued again.</summary>
    private static void ShowLevel()
    {
        if (CAccMgr.Instance.HasPlayer && CAccMgr.Instance.m_lastShowLv < CAccMgr.Instance.Level && HandleLoadingWindow.m_loadingOver
            && !IsUp(TarvoWindowEnum.lianzhan_jiesuan_ui_window))
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.tip_lvlup_ui_window, true);
        }
    }

    /// <summary>What the level has opened comes now, and then a level that was gained meanwhile.</summary>
    private void EndLevel()
    {
        PopupItem level = new(TarvoWindowEnum.tip_lvlup_ui_window);
        PopWindow(level);
        if (CAccMgr.Instance.HasPlayer && CAccMgr.Instance.m_lastShowLv < CAccMgr.Instance.Level)
        {
            PushWindow(level);
        }
    }

    /// <returns>Whether something shows now that tells when it is over.</returns>
    private bool Show(PopupItem item)
    {
        WindowRoot.s_argc1 = item.p1;
        if (item.m_WindowEnum == TarvoWindowEnum.tip_lvlup_ui_window)
        {
            // A new level shows on the hero himself. The queue goes on after a while, if need be without a banner.
            EventSys.Instance.AddEventNow(Event.UI_Msg_PlayerLvUp, null, null);
            GameActorManager.ShowOnHero("fx_juese_shengji", 2, "UI/UI_levelup");
            TimerSys.Instance.AddFrameEvtByLeftFrame(ShowLevel, 1);
            TimerSys.Instance.AddTimerEventByLeftTime(
                () => TimerSys.Instance.AddWaitUntilEvent(EndLevel, static () => !IsUp(TarvoWindowEnum.tip_lvlup_ui_window)),
                HandlePlayerLvUpWindow.ShownSeconds + BannerLeaves);
            return true;
        }
        AudioSys.Instance?.PlayEffect("UI/UI_effect_2");
        return TarvoWindowMgr.Instance?.SetWindowStatus(item.m_WindowEnum, true, item.p2) != null;
    }
}
