namespace Client;

/// <summary>Shows windows that pop up by themselves one after the other.</summary>
public sealed class PopupWindowManager
{
    /// <summary>Seconds in which the banner of a level fades.</summary>
    private const float BannerLeaves = 0.5f;

    private static readonly PopupWindowManager s_instance = new();

    private readonly List<PopupItem> m_PopupWindowList = [];
    private TarvoWindowEnum m_currentWindow;
    private bool m_lock;

    private static bool IsInLevel => GameStateMgr.Instance?.GetCurStateType() is EGameStateType.GameState or EGameStateType.LoadingState;

    /// <summary>The hero has risen a level, and its banner shows. What else opens by itself can wait so long.</summary>
    public bool IsShowingLevel => m_currentWindow == TarvoWindowEnum.tip_lvlup_ui_window;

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
            TimerSys.Instance.AddWaitUntilEvent(
                TrigerWindow, static () => HandleLoadingWindow.m_loadingOver && TarvoWindowMgr.Instance?.m_isClearingWin != true);
        }
    }

    /// <summary>Shows the first one that can be shown, unless it shows already.</summary>
    public void TrigerWindow()
    {
        while (m_PopupWindowList is [var head, ..])
        {
            if (head.m_WindowEnum == m_currentWindow)
            {
                return;
            }
            if (MustWait(head.m_WindowEnum))
            {
                TimerSys.Instance.AddWaitUntilEvent(TrigerWindow, () => !MustWait(head.m_WindowEnum));
                break;
            }
            m_currentWindow = head.m_WindowEnum;
            if (Show(head))
            {
                return;
            }
            m_PopupWindowList.Remove(head);
        }
        m_currentWindow = TarvoWindowEnum.None;
    }

    public int GetPopWindowNum() => m_PopupWindowList.Count;

    public void Clear()
    {
        m_PopupWindowList.Clear();
        m_currentWindow = TarvoWindowEnum.None;
    }

    public void Lock() => m_lock = true;

    public void Unlock() => m_lock = false;

    private static bool IsUp(TarvoWindowEnum window) => TarvoWindowMgr.Instance?.CheckWindowOpen(window) == true;

    /// <summary>It would cover the fight or its result, a film, the gift of the level, a new realm, or the picture of a journey.</summary>
    private static bool MustWait(TarvoWindowEnum window) => window switch
    {
        TarvoWindowEnum.tip_unlock_ui_window => IsInLevel || IsUp(TarvoWindowEnum.upgrade_ui_window),
        TarvoWindowEnum.tip_lvlup_ui_window =>
            LimitBreakSys.Instance.IsBreakingThrough || IsUp(TarvoWindowEnum.moive_ui_window) || !HandleLoadingWindow.m_loadingOver,
        _ => false,
    };

    private static void ShowLevel()
    {
        if (CAccMgr.Instance.HasPlayer && CAccMgr.Instance.m_lastShowLv < CAccMgr.Instance.Level && HandleLoadingWindow.m_loadingOver)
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
            EventSys.Instance.AddEventNow(EEventType.UI_Msg_PlayerLvUp);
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
