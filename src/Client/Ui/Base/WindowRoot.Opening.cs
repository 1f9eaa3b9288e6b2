namespace Client;

public partial class WindowRoot
{
    /// <summary>It closes the main screen while it is open, and brings it back at its end. Windows below the split fill the picture.</summary>
    public bool HidesMainWindow =>
        m_currentWindowEnum < TarvoWindowEnum.FULL_WINDOW_SPLIT && m_currentWindowEnum != MapMgr.Instance?.GetCurrentMapUIType()
        || TarvoWindowMgr.Instance?.GetWindowAttribute(m_currentWindowEnum, m_windowName)?.ClosesMainWindow == true;

    private static bool IsGameLoaded => GameStateMgr.isLoaded;

    private void Open(int state)
    {
        InitCamera(true, false, IsFullCoverage, IsSystemWindow, SpecialDepth);
        // One that still fades out opens anew.
        var wasActive = IsWindowActive && !m_isClosing;
        (m_isClosing, m_playOpenAnimEnd, m_selfOpenState) = (false, false, state);
        if (!m_hasCreated)
        {
            m_windowRoot = this;
            Create();
        }
        Node.SetLayer(LayerConstants.UI, true);
        Stand();
        if (IsGameLoaded && !Node.OwnActive)
        {
            EventSys.Instance.AddEventNow(Event.OpenWin, m_currentWindowEnum, m_windowName);
        }
        SetWindowActive(true);
        if (wasActive || !m_hasWinAnim)
        {
            m_playOpenAnimEnd = true;
            if (IsGameLoaded)
            {
                TriggerNewPlayerGuide();
            }
        }
        else
        {
            PlayWinAnim(true, state, playAnimOnOpen);
        }
        if (IsGameLoaded)
        {
            EventSys.Instance.AddEventNow(Event.OpenNewWin, m_currentWindowEnum, m_windowName);
        }
        TarvoWindowMgr.Instance?.InsertOpenWindow(m_currentWindowEnum, state, m_windowName);
        HideMainWindow();
    }

    private void Create()
    {
        if (GetTransByDepth("topBarRoot_parent", 3) is { } topBar)
        {
            topBar.SetParent(Node, false);
            topBar.LocalScale = System.Numerics.Vector3.One;
            RegisterModule(ModuleType.topBarRoot, topBar.Name, true);
        }
        PreCreateWindow();
        CreateUI();
        HandleLoadOrCreateModule();
        CreateWindow();
        if (RightToLeft.IsOn)
        {
            Node.GetAllBelow<TextField>(withInactive: true).ForEach(field => field.Node.GetOrAdd<InputArabicFixer>());
        }
    }

    /// <summary>It closes for a change of scene or for something that wants the main screen, not by the player.</summary>
    protected static bool IsClearedAway(int state) => state == SYS_AUTO_CLOSE_STATE || TarvoWindowMgr.Instance?.m_returnToMainCity == true;

    /// <summary>The closing itself, once the request is accepted.</summary>
    protected void CloseWindow(int state)
    {
        var isSystem = state == SYS_AUTO_CLOSE_STATE;
        if (!isSystem && m_currentWindowEnum != MainWindowId)
        {
            LateClick.Note(this);
        }
        if (isSystem || !m_hasWinAnim)
        {
            SetWindowActive(false);
            if (!isSystem)
            {
                EventSys.Instance?.AddEventNow(Event.CloseWin, m_currentWindowEnum, m_windowName);
                TriggerNewPlayerGuide();
            }
        }
        else
        {
            m_isClosing = true;
            PlayWinAnim(false, state, playAnimOnClose);
        }
        if (isSystem)
        {
            PopupWindowManager.getinstance().Interrupt(m_currentWindowEnum);
        }
        else
        {
            PopupWindowManager.getinstance().PopWindow(new(m_currentWindowEnum));
            EventSys.Instance?.AddEvent(Event.UI_Msg_CloseWindow, m_currentWindowEnum);
        }
        TarvoWindowMgr.Instance?.RemoveOpenWindow(m_currentWindowEnum, m_windowName);
        ShowMainWindow(isSystem);
    }

    /// <summary>Shows or hides the window's nodes, and takes or gives back its camera.</summary>
    public void SetWindowActive(bool active, int state = 0)
    {
        var isParked = GetCloseBehaviour() == WindowCloseBehaviour.FadeClose;
        if (active)
        {
            Node.OwnActive = true;
            if (isParked)
            {
                UpdateAnchors();
            }
        }
        else
        {
            TarvoWindowMgr.Instance?.RemoveCamera(Key.m_windowName);
            m_cameraStruct = null;
            if (isParked)
            {
                Node.LocalPosition = FADE_CLOSE_POS;
                Node.SetLayer(LayerConstants.Hidden, true);
            }
            else
            {
                Node.OwnActive = false;
            }
            OpenOtherCamera();
        }
        IsWindowActive = active;
        if (active)
        {
            OnWindowDidOpen();
        }
        else
        {
            OnWindowDidClose();
            TarvoWindowMgr.Instance?.DoAfterCloseWindow(Key, this);
        }
    }

    /// <summary>Plays the tween of the window's animation node, or jumps to its end.</summary>
    protected virtual void PlayWinAnim(bool open, int state, bool isPlay)
    {
        var shared = GetTransByDepth("animation_ui_root", 2);
        if ((shared ?? GetTransByDepth("animation1_ui_root", 2)) is not { } node)
        {
            EndAnim(open, state);
            return;
        }
        if (shared != null && ResourceMgr.InitAsset(RessType.RT_CommonUItem, open ? "win_kai" : "win_guan", RessStorgeType.RST_Always) is Node template)
        {
            CopyTween<TweenPosition>(template, node);
            CopyTween<TweenAlpha>(template, node);
        }
        PlayTweenCallBack(node, isPlay ? () => EndAnim(open, state) : null, open || shared != null, isPlay, false);
        if (!isPlay)
        {
            EndAnim(open, state);
        }
    }

    protected virtual void PlayOpenAnimEnd()
    {
        m_scrollViewList.ForEach(view => view.ResetCameraRect());
        m_limitScrollViewList.ForEach(view => view.ResetCameraRect());
        m_OnPlayOpenAnimEnd?.Invoke();
        UpdateAnchors();
        m_playOpenAnimEnd = true;
        TriggerNewPlayerGuide();
    }

    protected virtual void PlayCloseAnimEnd(int state)
    {
        EventSys.Instance?.AddEventNow(Event.CloseWin, m_currentWindowEnum, m_windowName);
        SetWindowActive(false);
        CloseWindowDelayProcess();
        TriggerNewPlayerGuide();
    }

    private static void CopyTween<T>(Node template, Node node) where T : Tween, new()
    {
        if (template.Get<T>() is { } from)
        {
            node.GetOrAdd<T>().CopySettings(from);
        }
    }

    private void EndAnim(bool open, int state)
    {
        // A window that was opened again while it closed stays open, and the other way round.
        if (open == m_open && open)
        {
            PlayOpenAnimEnd();
        }
        else if (open == m_open && IsWindowActive)
        {
            PlayCloseAnimEnd(state);
        }
    }

    private void UpdateAnchors()
    {
        foreach (var anchor in Node.GetAllBelow<CornerAnchor>(withInactive: true))
        {
            anchor.UpdateNow();
        }
    }

    /// <summary>A window that fills the picture closes the main screen, and remembers how to bring it back.</summary>
    private void HideMainWindow()
    {
        if (HidesMainWindow && TarvoWindowMgr.Instance is { } windows && MainWindowId is { } id && windows.GetWindowRoot(id) is { } main && main != this)
        {
            m_needOpenMainWindow = main.m_selfOpenState;
            if (main.m_open)
            {
                windows.SetWindowStatus(id, false);
                main.m_closeFromNeedClosePrimary = true;
                AudioSys.Instance?.PlayUIAudio(AudioConstants.PageOpens);
            }
        }
    }

    internal void ShowMainWindow(bool isSystem)
    {
        if (m_needOpenMainWindow == -1 || isSystem || !HidesMainWindow || TarvoWindowMgr.Instance is not { } windows || MainWindowId is not { } id)
        {
            return;
        }
        var state = m_needOpenMainWindow;
        m_needOpenMainWindow = -1;
        // The last of several windows brings it back, and a talk does so by itself.
        var others = windows.GetOpenedWindowLs().FindAll(other => other != this && other.m_open);
        if (!others.Exists(other => (other is TaskNPCWindow && !windows.m_returnToMainCity) || other.m_needOpenMainWindow != -1))
        {
            var main = windows.SetWindowStatus(id, true, state);
            others.Find(other => other.IsFullCoverage)?.Cover(main);
            AudioSys.Instance?.PlayUIAudio(AudioConstants.PageCloses);
        }
    }

    private static TarvoWindowEnum? MainWindowId => MapMgr.Instance?.GetCurrentMapUIType();
}
