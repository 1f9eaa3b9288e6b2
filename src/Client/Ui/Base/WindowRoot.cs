namespace Client;

/// <summary>
/// The base of every window. To write one: derive from it, find widgets in <see cref="CreateWindow"/> (once), fill them in
/// <see cref="Opened"/>, forget in <see cref="Closed"/>, and answer clicks in <see cref="BaseUI.Click"/>.
/// Camera, place, tween, modules and the main screen are taken care of. Windows are opened through <see cref="TarvoWindowMgr"/> only.
/// </summary>
[ScriptVisible]
public partial class WindowRoot : BaseUI
{
    /// <summary>The state of a close for a change of scene: no tween, no events.</summary>
    public const int SYS_AUTO_CLOSE_STATE = -1001;

    /// <summary>Where windows are parked that stay on while closed.</summary>
    public static readonly Vector3 FADE_CLOSE_POS = new(9000, 9000, 0);

    /// <summary>A number for the window that is about to open.</summary>
    public static int s_argc1;

    /// <summary>The path of its template, without folder and ending.</summary>
    public string m_resPath = "";

    /// <summary>Never counts as the window on top, and lets several fingers touch at once.</summary>
    public bool m_IsTipWindow;

    /// <summary>The state of the last opening.</summary>
    public int m_selfOpenState;

    /// <summary>What the opener handed over.</summary>
    public object? Parameters { get; private set; }

    public Action? m_OnPlayOpenAnimEnd;

    /// <summary>A derived window that wants no tween switches this off before it is created.</summary>
    protected bool has_scale = true;

    private readonly List<Action> m_updateList = [];
    private readonly List<Action> m_updatePerSecondList = [];
    private float m_lastUpdateTime;
    private bool m_hasCreated;
    private bool m_hasWinAnim;
    private bool m_isNeedResetAnimated;

    /// <summary>The state with which the main screen comes back when this window closes; -1 for not at all.</summary>
    private int m_needOpenMainWindow = -1;

    /// <summary>It is shown; stays true while its closing tween runs.</summary>
    public bool IsWindowActive { get; private set; }

    public bool m_isClosing { get; private set; }

    public bool m_playOpenAnimEnd { get; private set; }

    /// <summary>This main screen was closed by a window that fills the picture.</summary>
    public bool m_closeFromNeedClosePrimary { get; set; }

    public bool playAnimOnOpen { get; private set; } = true;

    public bool playAnimOnClose { get; private set; } = true;

    /// <summary>At this depth, above or below all that stack up; -1 to stack up with them.</summary>
    protected virtual int SpecialDepth => -1;

    /// <summary>Below all ordinary windows.</summary>
    protected virtual bool IsSystemWindow => false;

    /// <summary>Hides everything behind it, so that this needs no drawing.</summary>
    protected virtual bool IsFullCoverage => false;

    /// <summary>What Return and the space bar press here, because it only goes on: the first of these that shows.</summary>
    protected internal virtual string[] GoOnButtons => [];

    private CWindow Key => new(m_currentWindowEnum, m_windowName);

    public WindowCloseBehaviour GetCloseBehaviour() =>
        TarvoWindowMgr.Instance?.GetWindowAttribute(m_currentWindowEnum, m_windowName)?.CloseBehaviour ?? default;

    public WindowBehaviourOnSceneChange GetSceneChangeBehaviour() =>
        TarvoWindowMgr.Instance?.GetWindowAttribute(m_currentWindowEnum, m_windowName)?.SceneChangeBehaviour ?? default;

    public Node? GetCurrentTrans() => m_currentTrans;

    /// <summary>What the window manager calls for each request.</summary>
    public virtual void InitWindow(bool open, int state, bool animated, object? parameters)
    {
        m_isNeedResetAnimated = true;
        if (open)
        {
            playAnimOnOpen = animated;
        }
        else
        {
            playAnimOnClose = animated;
        }
        Parameters = open ? parameters ?? Parameters : null;
        InitParams(parameters);
        InitWindow(open, state);
    }

    /// <summary>Gets what the opener hands over, before <see cref="InitWindow(bool, int)"/>.</summary>
    public virtual void InitParams(object? parameters) { }

    /// <summary>Opens or closes. Override it only for what must come before.</summary>
    public virtual void InitWindow(bool open, int state)
    {
        QuestionSys.Instance?.Release(m_currentWindowEnum);
        if (open)
        {
            OnWindowWillOpen();
        }
        else
        {
            OnWindowWillClose();
        }
        m_open = open;
        if (!m_isNeedResetAnimated)
        {
            (playAnimOnOpen, playAnimOnClose) = (open || playAnimOnOpen, !open || playAnimOnClose);
        }
        m_isNeedResetAnimated = false;
        if (open)
        {
            Open(state);
        }
        else if (IsWindowActive)
        {
            CloseWindow(state);
        }
        InitModules(open, state);
        if (!open)
        {
            m_curEquipSuitBuffID = 0;
            m_updateList.Clear();
        }
        ReloadLuaWindow(open);
        if (open)
        {
            Opened(state);
        }
        else
        {
            Closed(state);
        }
    }

    /// <summary>Fill the window here.</summary>
    protected virtual void Opened(int state) { }

    /// <summary>Forget here what the next opening must not find.</summary>
    protected virtual void Closed(int state) { }

    /// <summary>The set of equipment that the tips of this window show; 0 for none, as after each closing.</summary>
    public int m_curEquipSuitBuffID { get; set; }

    /// <summary>Register modules here.</summary>
    protected virtual void PreCreateWindow() { }

    /// <summary>Once, at the first opening: find widgets. Call the base first.</summary>
    protected virtual void CreateWindow()
    {
        m_hasCreated = true;
        EventSys.Instance?.AddHandler(Event.UI_Msg_ClearCamera, OpenOtherCamera);
        EventSys.Instance?.AddHandler(Event.UI_Msg_CloseWindow, OtherClosed);
        m_hasWinAnim = has_scale && (GetTransByDepth("animation_ui_root", 2) ?? GetTransByDepth("animation1_ui_root", 2)) != null;
        foreach (var anchor in Node.GetAllBelow<CornerAnchor>(withInactive: true))
        {
            anchor.camera = m_cameraStruct?.m_camera;
        }
    }

    /// <summary>Once, right after the window's object was made.</summary>
    public virtual void InitDic() { }

    public virtual void OnWindowWillOpen() { }

    public virtual void OnWindowWillClose()
    {
        if (!m_IsTipWindow)
        {
            SetMultiTouch(false);
        }
    }

    public virtual void OnWindowDidOpen() => ShowBackdrop(true);

    public virtual void OnWindowDidClose() => ShowBackdrop(false);

    /// <summary>It has become the window on top, since another one closed.</summary>
    public virtual void OnWindowWillAppear() => Log.Info($"OnWindowWillAppear:{m_currentWindowEnum}");

    /// <summary>Another window closed while this one is open.</summary>
    public virtual void OnFucus() { }

    /// <summary>Leaves a page that lies open within the window, as the back key does before it closes the window itself.</summary>
    /// <returns>False when there is none.</returns>
    public virtual bool LeavePage() => false;

    public void BaseOnFocus() => OnFucus();

    public virtual void CloseWindowDelayProcess() { }

    public virtual void OnReceiveMemoryWarning() { }

    /// <summary>After a close for a change of scene.</summary>
    public virtual void ClearTempData() { }

    public virtual void OnWillDestroy() => ClearEventHandler();

    /// <summary>Every second while the window shows.</summary>
    protected virtual void UpdatePerSecond() { }

    /// <summary>
    /// Nothing that this window listens to reaches it any more. The answer to its request still does: it may bring what the player has won.
    /// </summary>
    public virtual void ClearEventHandler()
    {
        foreach (var info in m_modules.Values)
        {
            info.m_moduleRoot?.Destroy();
        }
        if (ReferenceEquals(s_waiting, this))
        {
            m_hasWaitCall = false;
        }
        CNetSys.Instance?.RemoveHander(this);
        EventSys.Instance?.RemoveHander(this);
        MapNetSys.Instance?.RemoveByTarget(this);
    }

    /// <summary>Runs an action each frame until the window closes.</summary>
    public void RegisterUpdate(Action action) => AddOnce(m_updateList, action);

    public void UnRegisterUpdate(Action action) => m_updateList.Remove(action);

    public void RegisterPerSecondUpdate(Action action) => AddOnce(m_updatePerSecondList, action);

    public void UnRegisterPerSecondUpdate(Action action) => m_updatePerSecondList.Remove(action);

    protected override void OnFrame()
    {
        m_lastUpdateTime += Clock.Delta;
        if (m_lastUpdateTime >= 1)
        {
            m_lastUpdateTime = 0;
            UpdatePerSecond();
            for (var i = 0; i < m_updatePerSecondList.Count; i++)
            {
                m_updatePerSecondList[i]();
            }
        }
        for (var i = 0; i < m_updateList.Count; i++)
        {
            m_updateList[i]();
        }
    }

    /// <summary>Closes this window, as its close button does.</summary>
    protected void CloseSelf(bool animated = true) => TarvoWindowMgr.Instance?.SetWindowStatus(m_currentWindowEnum, false, 0, m_windowName, animated);

    protected override void OnDestroyed() => Log.Info($"Destroy Window:{m_currentWindowEnum}");

    private static void AddOnce(List<Action> list, Action action)
    {
        if (!list.Contains(action))
        {
            list.Add(action);
        }
    }

    private void ReloadLuaWindow(bool isOpen)
    {
        if (!Constants.IsReloadLuaWindow || isOpen)
        {
            return;
        }
        var row = TarvoWindowMgr.Instance?.GetWindowAttribute(m_currentWindowEnum, m_windowName);
        var script = m_currentWindowEnum == TarvoWindowEnum.luaWindow ? "Activity.UI." + m_windowName
            : row?.LuaFile is { } file ? file.Contains('.') ? file : "LuaWindow." + file : null;
        if (script != null)
        {
            TarvoWindowMgr.Instance?.RemoveFromWindowDic(m_currentWindowEnum, m_windowName, m_resPath, script);
        }
    }

    private void OtherClosed(TarvoWindowEnum window)
    {
        // Tips and messages come and go all the time.
        if (m_open && window is not (TarvoWindowEnum.err_tips_ui_window or TarvoWindowEnum.ToolTips_ui_window
            or TarvoWindowEnum.cover_ui_window or TarvoWindowEnum.message_ui_window or TarvoWindowEnum.msgeverywhere_ui_window))
        {
            OnFucus();
        }
    }

    private void ShowBackdrop(bool show)
    {
        Log.Info($"{(show ? "OpenWindow:" : "CloseWindow:")}{m_currentWindowEnum}");
        if (GetTransByDepth("bg_blk_blur", 2) is { } backdrop)
        {
            backdrop.LocalPosition = backdrop.Parent!.ToLocal(Node.Origin);
            Log.Info($"{(show ? "Show" : "Close")} Blur, frameCount:{Clock.Frame}");
            backdrop.GetOrAdd<BlurBackgroundRender>().m_windowRoot = this;
            backdrop.OwnActive = show;
        }
    }
}
