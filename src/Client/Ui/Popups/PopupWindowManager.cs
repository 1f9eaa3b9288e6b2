namespace Client;

/// <summary>Shows windows that pop up by themselves one after the other.</summary>
public sealed class PopupWindowManager
{
    private static readonly PopupWindowManager s_instance = new();

    private readonly List<PopupItem> m_PopupWindowList = [];
    private TarvoWindowEnum m_currentWindow;
    private bool m_lock;

    public static PopupWindowManager getinstance() => s_instance;

    public void init() { }

    /// <summary>Queues a window, unless it waits already or the queue is locked.</summary>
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
        if (!m_PopupWindowList.Exists(item => item.m_WindowEnum == needShowWindow.m_WindowEnum))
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

    public void TrigerWindow()
    {
        if (m_PopupWindowList.Count == 0)
        {
            m_currentWindow = TarvoWindowEnum.None;
            return;
        }
        var head = m_PopupWindowList[0];
        if (head.m_WindowEnum == m_currentWindow)
        {
            return;
        }
        WindowRoot.s_argc1 = head.p1;
        m_currentWindow = head.m_WindowEnum;
        if (head.m_WindowEnum == TarvoWindowEnum.tip_lvlup_ui_window)
        {
            // A new level shows on the hero himself, not in a window.
            EventSys.Instance.AddEventNow(EEventType.UI_Msg_PlayerLvUp);
            GameActorManager.ShowOnHero("fx_juese_shengji", 2, "UI/UI_levelup");
            m_currentWindow = TarvoWindowEnum.None;
            m_PopupWindowList.RemoveAt(0);
            return;
        }
        AudioSys.Instance?.PlayEffect("UI/UI_effect_2");
        TarvoWindowMgr.Instance?.SetWindowStatus(head.m_WindowEnum, true, head.p2);
    }

    public int GetPopWindowNum() => m_PopupWindowList.Count;

    public void Clear() => m_PopupWindowList.Clear();

    public void Lock() => m_lock = true;

    public void Unlock() => m_lock = false;
}
