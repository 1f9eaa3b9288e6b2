namespace Client;

/// <summary>Told of each request to open or close a window.</summary>
public delegate void OpenWindowListener(TarvoWindowEnum windowEnum, bool open, int state);

/// <summary>
/// Opens, closes, creates and finds every window by its id, and by a name where several share an id. A window is made of its template on
/// first use; what closing and a change of scene do to it stands in the window table. This file opens and closes; the others keep cameras
/// and places, answer questions, and bring windows back after a change of scene.
/// </summary>
public sealed partial class TarvoWindowMgr : Component
{
    private readonly Dictionary<CWindow, CWindowType> m_windowDic = [];
    private readonly Dictionary<string, WindowInfo> m_registerWindowInfoDic = [];
    private readonly List<CWindow> m_toDestroyList = new(50);
    private readonly List<WindowRoot> openedWindowLs = [];
    private IWindowMemoryOptmizePolicy m_memoryOptmizePolicy = new DefaultWindowMemoryOptmizePolicy();

    public static TarvoWindowMgr? Instance { get; private set; }

    public OpenWindowListener? WindowStateListener { get; set; }

    /// <summary>Windows are being closed for a change of scene.</summary>
    public bool m_isClearingWin { get; private set; }

    /// <summary>All windows are being closed to show the main one.</summary>
    public bool m_returnToMainCity { get; private set; }

    /// <summary>A created window and how its template was loaded.</summary>
    public sealed class CWindowType(WindowRoot windowRoot, RessStorgeType storeType, RessType ressType, string windowName)
    {
        public readonly WindowRoot m_windowRoot = windowRoot;
        public RessStorgeType m_storeType = storeType;
        public RessType m_ressType = ressType;
        public readonly string m_windowName = windowName;
    }

    /// <summary>Opens or closes a window; the window, or none when it can't be had or never was there to close.</summary>
    /// <param name="windowEnum">Its id.</param>
    /// <param name="open">Open it, or close it.</param>
    /// <param name="state">The page or mode to open it in; each window gives it its own meaning.</param>
    /// <param name="windowName">Its name, where several windows share the id.</param>
    /// <param name="animated">Play its tween, or show the end of it at once.</param>
    /// <param name="parameters">Handed to <see cref="WindowRoot.InitParams"/>.</param>
    public WindowRoot? SetWindowStatus(
        TarvoWindowEnum windowEnum, bool open, int state = 0, string? windowName = null, bool animated = true, object? parameters = null) =>
        SetWindowStatus(windowEnum, RessType.RT_Window, open, state, windowName, null, animated, parameters);

    public WindowRoot? SetWindowStatus(
        TarvoWindowEnum windowEnum, RessType ressType, bool open, int state = 0, string? windowName = null, Action? cb = null, bool animated = true,
        object? parameters = null)
    {
        CWindow key = new(windowEnum, windowName);
        // What opens while the others are cleared away would lie over the next scene.
        if ((open ? m_isClearingWin && windowEnum != TarvoWindowEnum.loading_ui_window : !m_windowDic.ContainsKey(key))
            || ResourceAccessLimitSys.Instance?.CheckWindowAccessableAndTipIfNot(windowEnum, 0) == false)
        {
            return null;
        }
        var window = Register(key, windowEnum, ressType, open, state, animated, parameters);
        cb?.Invoke();
        WindowStateListener?.Invoke(windowEnum, open, state);
        return window;
    }

    public void SetWindowStatusForLua(TarvoWindowEnum windowEnum, RessType ressType, bool open, int state, string? windowName, object? param) =>
        SetWindowStatus(windowEnum, ressType, open, state, windowName, null, true, param);

    /// <summary>Makes the window of story scenes, so that it is there when one begins.</summary>
    public void OpenPlotWindow()
    {
        CWindow key = new(TarvoWindowEnum.plot_ui_window, null);
        if (HasWindow(key.m_windowEnum) && InitWindowDic(key.m_windowEnum, RessType.RT_FightWindow, RessStorgeType.RST_Never)
            && GetWindowRoot(key.m_windowEnum) is { } window)
        {
            (window.m_currentWindowEnum, window.m_windowName) = (key.m_windowEnum, key.m_windowName);
            window.InitWindow(false, 0);
        }
    }

    /// <summary>Whether this edition has the window: its template, and the class that runs it.</summary>
    public bool HasWindow(TarvoWindowEnum windowEnum, string? windowName = null)
    {
        CWindow key = new(windowEnum, windowName);
        var row = RowOf(key);
        return HasTemplate(TemplateOf(key, row)) && (row?.ClassName is not { } className || ComponentTypes.Find(className) != null);
    }

    /// <summary>
    /// Creates a window ahead of use, and with <paramref name="deepPreWarm"/> opens it for a moment. Nothing happens for a window that this
    /// edition doesn't have.
    /// </summary>
    public void PreWarmWindow(TarvoWindowEnum winEnum, bool deepPreWarm)
    {
        if (!HasWindow(winEnum))
        {
            return;
        }
        if (!deepPreWarm)
        {
            InitWindowDic(winEnum, RessType.RT_Window, RessStorgeType.RST_NONE);
            return;
        }
        SetWindowStatus(winEnum, true, animated: false);
        SetWindowStatus(winEnum, false, animated: false);
    }

    /// <summary>Opens the strip for messages to everybody, which lies over each scene.</summary>
    public void OpenMessageWindow()
    {
        if (HasWindow(TarvoWindowEnum.msgeverywhere_ui_window))
        {
            SetWindowStatus(TarvoWindowEnum.msgeverywhere_ui_window, true);
        }
    }

    public void ReturnToMainCity() => CloseAllWindowExceptWindow("msgeverywhere_ui_window", true);

    /// <summary>Closes every window that shows, but for one by its name and, on demand, those that belong to the main screen.</summary>
    public void CloseAllWindowExceptWindow(string windowName, bool isRetainSpecialWindow)
    {
        m_returnToMainCity = true;
        foreach (var camera in m_usedCameraList.ToArray())
        {
            if (GetWindowRoot(camera.m_curWindow, camera.m_luaWindowName) is { } window && window.m_windowName != windowName
                && !(isRetainSpecialWindow && BelongsToMainScreen(window)))
            {
                SetWindowStatus(window.m_currentWindowEnum, false, 0, window.m_windowName);
            }
        }
        m_returnToMainCity = false;
    }

    /// <summary>Sees to it that a window exists, closed if it is new. False when it can't be made.</summary>
    public bool InitWindowDic(TarvoWindowEnum windowEnum, RessType ressType, RessStorgeType ressStorgeType, string? luaWindowName = null)
    {
        CWindow key = new(windowEnum, luaWindowName);
        if (m_windowDic.TryGetValue(key, out var known))
        {
            if (known.m_windowRoot != null)
            {
                if (known.m_windowRoot.GetSceneChangeBehaviour() != WindowBehaviourOnSceneChange.Destroy)
                {
                    (known.m_storeType, known.m_ressType) = (ressStorgeType, ressType);
                }
                return true;
            }
            Engine.Log.Error($"WinRoot is null:{windowEnum}, luaName:{luaWindowName}");
            m_windowDic.Remove(key);
        }
        var row = RowOf(key);
        var path = TemplateOf(key, row);
        var node = windowEnum == TarvoWindowEnum.update_ui_window
            ? Scenes.Find(GetNamesByStr(windowEnum))
            : ResourceMgr.GetInstantiateAsset(ressType, path, ressStorgeType, null, IsFree) as Node;
        if (node == null || m_windowRootTrans == null)
        {
            Engine.Log.Error($"instantiate window failed:{windowEnum}");
            return false;
        }
        ResourceMgr.UITempRemove(path);
        node.OwnActive = false;
        node.SetParent(m_windowRootTrans, false);
        node.Name = key.m_windowName;
        (node.LocalScale, node.LocalPosition) = (System.Numerics.Vector3.One, default);
        if ((node.Get<WindowRoot>() ?? AttachClass(node, key, row)) is not { } window)
        {
            Engine.Log.Error($"The window {key} has no class.");
            ResourceMgr.DestroyObj(ressType, path, node);
            return false;
        }
        window.m_resPath = path;
        (window.m_currentWindowEnum, window.m_windowName) = (windowEnum, key.m_windowName);
        m_windowDic.Add(key, new(window, ressStorgeType, ressType, key.m_windowName));
        window.InitDic();
        return true;

        // Two windows may share a template, and the closed one must not be taken for the other.
        bool IsFree(Node made) => ResourceMgr.IsUseable(made) && (made.Get<WindowRoot>() is not { } other || other.m_windowName == key.m_windowName);
    }

    public bool InitWindowDic(TarvoWindowEnum windowEnum, RessStorgeType ressStorgeType, string? luaWindowName = null) =>
        InitWindowDic(windowEnum, RessType.RT_Window, ressStorgeType, luaWindowName);

    /// <summary>Adds a window to the table by name; for that name it goes before the id's own row.</summary>
    public void RegisterWindowInfo(string windowName, Type? windowType, string resPath, string? luaFile, bool isNeedCreate, bool isClosePrimary) =>
        m_registerWindowInfoDic[windowName] = new(
            TarvoWindowEnum.luaWindow, windowType?.Name, windowType == null ? luaFile : null, resPath, isClosePrimary,
            WindowCloseBehaviour.SetActiveFalseAndDestroyWhenNecessary, WindowBehaviourOnSceneChange.Destroy);

    public WindowInfo? GetWindowAttribute(TarvoWindowEnum windowEnum, string? windowName) =>
        windowName != null && m_registerWindowInfoDic.TryGetValue(windowName, out var row) ? row : WindowCatalog.Find(windowEnum);

    /// <summary>A created window, open or not.</summary>
    public WindowRoot? GetWindowRoot(TarvoWindowEnum windowEnum, string? luaWindowName = null) =>
        m_windowDic.GetValueOrDefault(new(windowEnum, luaWindowName))?.m_windowRoot is { IsDestroyed: false } window ? window : null;

    public bool CheckWindowOpen(TarvoWindowEnum enumWindow, string? luaWindowName = null) => CheckWindowOpen(GetWindowRoot(enumWindow, luaWindowName));

    public bool CheckWindowOpen(WindowRoot? windowRoot) =>
        windowRoot != null && windowRoot.Node.Active && !Geometry.Same(windowRoot.Node.LocalPosition, WindowRoot.FADE_CLOSE_POS);

    /// <summary>All open windows, in a list that the next call fills anew.</summary>
    public List<WindowRoot> GetOpenedWindowLs()
    {
        openedWindowLs.Clear();
        foreach (var entry in m_windowDic.Values)
        {
            if (CheckWindowOpen(entry.m_windowRoot))
            {
                openedWindowLs.Add(entry.m_windowRoot);
            }
        }
        return openedWindowLs;
    }

    /// <summary>Forgets a window without touching it.</summary>
    public void RemoveWindow(TarvoWindowEnum windowEnum, string? luaWindowName = null) => m_windowDic.Remove(new(windowEnum, luaWindowName));

    /// <summary>A window has been hidden: the next one below is told, and the window goes if its row says so.</summary>
    public void DoAfterCloseWindow(CWindow cWin, WindowRoot? winRoot)
    {
        WindowRoot? top = null;
        var depth = 0f;
        foreach (var entry in m_windowDic.Values)
        {
            if (entry.m_windowRoot is { IsDestroyed: false, m_open: true, m_IsTipWindow: false } window && window.m_cameraStruct?.m_depth > depth)
            {
                (top, depth) = (window, window.m_cameraStruct.m_depth);
            }
        }
        top?.OnWindowWillAppear();
        if (winRoot != null && winRoot.GetCloseBehaviour() == WindowCloseBehaviour.SetActiveFalseAndDestroyWhenNecessary
            && winRoot.m_currentWindowEnum != TarvoWindowEnum.guide_ui_window && m_memoryOptmizePolicy.ShouldDestroyWindowOnClose())
        {
            DestroyWindow(cWin, winRoot);
        }
    }

    public void DestroyWindow(CWindow cWin, WindowRoot? winRoot)
    {
        if (m_windowDic.Remove(cWin) && winRoot != null)
        {
            winRoot.OnWillDestroy();
            ResourceMgr.DestroyObj(RessType.RT_Window, winRoot.m_resPath, winRoot.Node);
        }
    }

    /// <summary>Destroys the closed windows that low memory, or else a change of scene, lets go of.</summary>
    public void DestroyClosedWindows(bool sendMemoryWarning)
    {
        foreach (var (key, entry) in m_windowDic)
        {
            if (entry.m_windowRoot is not { IsDestroyed: false, m_open: false } window
                || (sendMemoryWarning ? window.GetCloseBehaviour() != WindowCloseBehaviour.SetActiveFalseAndDestroyWhenNecessary
                    : window.GetSceneChangeBehaviour() != WindowBehaviourOnSceneChange.Destroy))
            {
                continue;
            }
            if (sendMemoryWarning)
            {
                window.OnReceiveMemoryWarning();
            }
            m_toDestroyList.Add(key);
        }
        foreach (var key in m_toDestroyList)
        {
            DestroyWindow(key, m_windowDic.GetValueOrDefault(key)?.m_windowRoot);
        }
        m_toDestroyList.Clear();
    }

    public void OnReceiveMemoryWarning() => DestroyClosedWindows(true);

    /// <summary>Closes, without tweens and events, every window that may not outlive a change of scene.</summary>
    public void ClearWindow()
    {
        Engine.Log.Info("WindowMgr.ClearWindow");
        EventSys.Instance?.AddEventNow(Event.UI_Msg_ClearCamera);
        m_isClearingWin = true;
        try
        {
            foreach (var (key, entry) in m_windowDic.ToArray())
            {
                if (entry.m_windowRoot is { IsDestroyed: false } window && window.GetSceneChangeBehaviour() != WindowBehaviourOnSceneChange.DontClose)
                {
                    CloseAtOnce(key, window);
                }
            }
            if (m_memoryOptmizePolicy.ShouldDestroyWindowOnClose())
            {
                DestroyClosedWindows(false);
            }
        }
        finally
        {
            m_isClearingWin = false;
        }
    }

    public void ClearOpenedWindow() => ClearWindow();

    /// <summary>The hero signs out: the windows that outlive a change of scene are made anew for the next one.</summary>
    public void ForgetHero()
    {
        foreach (var (key, entry) in m_windowDic.ToArray())
        {
            if (entry.m_windowRoot.GetSceneChangeBehaviour() != WindowBehaviourOnSceneChange.Destroy
                && key.m_windowEnum is not (TarvoWindowEnum.loading_ui_window or TarvoWindowEnum.profile_ui_window))
            {
                EndWindow(key);
            }
        }
    }

    /// <summary>Closes a window without tweens and events, and destroys it.</summary>
    public void EndWindow(CWindow key)
    {
        if (GetWindowRoot(key.m_windowEnum, key.m_windowName) is { } window)
        {
            CloseAtOnce(key, window);
            DestroyWindow(key, window);
        }
    }

    public IWindowMemoryOptmizePolicy GetMemoryOptmizePolicy() => m_memoryOptmizePolicy;

    public void SetMemoryOptmizePolicy(IWindowMemoryOptmizePolicy policy) => m_memoryOptmizePolicy = policy;

    public void SetMemoryOptmizePolicy(WindowPolicy policy) => m_memoryOptmizePolicy = policy switch
    {
        WindowPolicy.AlwaysDontDestroy => new AlwaysDontDestroyWindowPolicy(),
        WindowPolicy.DefaultWindowMemoryOptmize => new DefaultWindowMemoryOptmizePolicy(),
        WindowPolicy.AlwaysDestroyPossible => new AlwaysDestroyPossibleWindowPolicy(),
        _ => m_memoryOptmizePolicy,
    };

    private static bool BelongsToMainScreen(WindowRoot window) => window.m_currentWindowEnum switch
    {
        TarvoWindowEnum.luaWindow => window.m_windowName is "main_ui_window" or "Kaohuo_ui_window",
        TarvoWindowEnum.primary_ui_window or TarvoWindowEnum.Kaohuo_ui_window or TarvoWindowEnum.citybattle_play_ui_window => true,
        // The fallen need it to rise.
        TarvoWindowEnum.lose_ui_window => true,
        // Nobody opens it again before the next map.
        TarvoWindowEnum.msgeverywhere_ui_window => true,
        _ => false,
    };

    private static WindowRoot? AttachClass(Node node, CWindow key, WindowInfo? row)
    {
        if (row?.ClassName is { } className)
        {
            return (node.Get(className) ?? node.Add(className)) as WindowRoot;
        }
        var script = row?.LuaFile ?? (row == null && key.m_windowEnum == TarvoWindowEnum.luaWindow ? key.m_windowName : null);
        if (script == null)
        {
            return null;
        }
        var window = node.GetOrAdd<LuaWindowRoot>();
        return window.InitLua(script.Contains('.') ? script : "LuaWindow." + script, false) ? window : null;
    }

    private static string TemplateOf(CWindow key, WindowInfo? row)
    {
        var name = string.IsNullOrEmpty(row?.Template) ? key.m_windowName : row.Template;
        if (name != "charge_ui_window" || !Version.Instance.CheckIsPrePublish())
        {
            return name;
        }
        // Stores that look the game over before it comes out may be shown a counter of their own.
        var edition = Version.Instance.CheckIsIpaReplaseUI() ? "_ipa" : Version.Instance.GetChannel() is 902000 or 904000 or 917000 or 918000
            ? $"_{Version.Instance.GetChannel()}" : "";
        return HasTemplate(name + edition) ? name + edition : name;
    }

    private static bool HasTemplate(string name)
    {
        var path = ResourceMgr.GetRessTypePath(RessType.RT_Window, name);
        return ResourceMgr.CheckAssets(path) != null || ResourceManager.Instance.ContaintsResources(path);
    }

    private WindowInfo? RowOf(CWindow key) => GetWindowAttribute(key.m_windowEnum, key.m_windowName);

    private WindowRoot? Register(
        CWindow key, TarvoWindowEnum windowEnum, RessType ressType, bool open, int state, bool animated, object? parameters)
    {
        if (!InitWindowDic(windowEnum, ressType, RessStorgeType.RST_Never, key.m_windowName) || m_windowDic[key].m_windowRoot is not { } window)
        {
            return null;
        }
        (window.m_currentWindowEnum, window.m_windowName) = (windowEnum, key.m_windowName);
        try
        {
            window.InitWindow(open, state, animated, parameters);
        }
        catch (Exception fault)
        {
            Engine.Log.Exception(fault, $"{(open ? "opening" : "closing")} the window {key}");
            GiveUp(key, window, open);
            return null;
        }
        EventSys.Instance?.AddEvent(Event.UI_Msg_DidSetWindowStatus, windowEnum, open);
        return window;
    }

    private void CloseAtOnce(CWindow key, WindowRoot window)
    {
        try
        {
            window.InitWindow(false, WindowRoot.SYS_AUTO_CLOSE_STATE);
            window.ClearTempData();
        }
        catch (Exception fault)
        {
            Engine.Log.Exception(fault, $"clearing the window {key} away");
            GiveUp(key, window, wasOpening: false);
        }
    }

    /// <summary>A window that fails while it opens goes away again, and leaves the others usable.</summary>
    private void GiveUp(CWindow key, WindowRoot window, bool wasOpening)
    {
        window.m_open = false;
        try
        {
            window.SetWindowActive(false);
            window.ShowMainWindow(isSystem: false);
        }
        catch (Exception fault)
        {
            Engine.Log.Exception(fault, $"hiding the window {key}");
            RemoveCamera(key.m_windowName);
        }
        DestroyWindow(key, window);
        if (wasOpening && key.m_windowEnum != TarvoWindowEnum.err_tips_ui_window)
        {
            BaseUI.ShowTips("This window can't be opened.");
        }
    }
}
