namespace Client;

public sealed partial class TarvoWindowMgr
{
    private readonly List<UICameraStruct> _camerasFromTop = [];

    private const TarvoWindowEnum FullWindowsEnd = TarvoWindowEnum.FULL_WINDOW_SPLIT;

    /// <summary>They lie over everything and are in nobody's way.</summary>
    private static readonly HashSet<TarvoWindowEnum> s_overlays =
    [
        TarvoWindowEnum.wait_ui_window, TarvoWindowEnum.hint_ui_window, TarvoWindowEnum.err_tips_ui_window, TarvoWindowEnum.guide_ui_window,
        TarvoWindowEnum.cover_ui_window, TarvoWindowEnum.msgeverywhere_ui_window, TarvoWindowEnum.qipao_ui_window, TarvoWindowEnum.fujiang_buff_ui_window,
    ];

    private static readonly HashSet<TarvoWindowEnum> s_messages =
    [
        TarvoWindowEnum.message_ui_window, TarvoWindowEnum.sendflowers_fx_ui_window, TarvoWindowEnum.msgeverywhere_ui_window,
        TarvoWindowEnum.new_weapon_get_ui_window, TarvoWindowEnum.combatVauleTips_ui_window, TarvoWindowEnum.tip_lvlup_ui_window,
    ];

    /// <summary>While any other window is open, walks and tasks wait.</summary>
    private static readonly HashSet<int> s_letWalk =
        [171, 178, 179, 195, 198, 199, 203, 204, 215, 234, 239, 248, 259, 260, 264, 266, 268, 278, 313, 320, 349, 350, 351, 353, 354, 355];

    private static readonly Dictionary<TarvoWindowEnum, string> m_enumsNameDic = [];

    public bool m_EnableInteractionBlockCheck;

    private readonly List<COpenedWindow> m_openedWinLs = [];
    private readonly Dictionary<string, Action> m_openWinFunctionDic = [];

    /// <summary>Windows are being opened again after a change of scene.</summary>
    public bool m_isRecovering { get; private set; }

    /// <summary>A window to open again.</summary>
    private sealed record COpenedWindow(TarvoWindowEnum m_windowEnum, int m_state, string m_windowName);

    public static string GetNamesByStr(TarvoWindowEnum windowEnum)
    {
        if (!m_enumsNameDic.TryGetValue(windowEnum, out var name))
        {
            m_enumsNameDic.Add(windowEnum, name = windowEnum.ToString());
        }
        return name;
    }

    /// <summary>Remembers an opened window, if the scripts want it back after a change of scene.</summary>
    public void InsertOpenWindow(TarvoWindowEnum windowEnum, int state, string windowName)
    {
        if (ReopenWhenBackToMainCity(windowName))
        {
            m_openedWinLs.RemoveAll(window => window.m_windowName == windowName);
            m_openedWinLs.Add(new(windowEnum, state, windowName));
        }
    }

    public void RemoveOpenWindow(TarvoWindowEnum windowEnum, string windowName)
    {
        if (!m_isClearingWin)
        {
            m_openedWinLs.RemoveAll(window => window.m_windowName == windowName);
        }
    }

    public bool ReopenWhenBackToMainCity(string luaWindowName) =>
        GameRoot.Instance != null && (GameStateMgr.Instance?.GetCurStateType() is EGameStateType.MainCityState or EGameStateType.GuildTerritoryState
            || GameStateMgr.Instance?.CheckNowIsInFight() == true) && CheckLuaWindowAction(luaWindowName);

    public bool CheckLuaWindowAction(string luaWindowName) =>
        LuaScriptMgr.Instance?.CallLuaFunction("tarvoLuaTool.CheckLuaWindowNeedReopen", luaWindowName) is [true, ..];

    public void ClearOpenedWindowList() => m_openedWinLs.Clear();

    /// <summary>Opens the remembered windows again, each in its state or by the function that it registered.</summary>
    public void RecoveryWindow()
    {
        m_isRecovering = true;
        foreach (var window in m_openedWinLs.ToArray())
        {
            if (window.m_windowName is not ("guide_ui_window" or "lose_ui_window" or "ToolTips_ui_window")
                && !CheckHasOpenWinFunction(window.m_windowEnum, window.m_windowName))
            {
                SetWindowStatus(window.m_windowEnum, true, window.m_state, window.m_windowName);
            }
        }
        m_isRecovering = false;
    }

    public bool CheckHasFullWindowOpened() => m_openedWinLs.Exists(window => window.m_windowEnum < FullWindowsEnd);

    /// <summary>
    /// A page lies over the scene now, or the bars of a cut-scene do. The controls of a race take the main screen's place, but hide nothing.
    /// </summary>
    public bool IsSceneCovered()
    {
        foreach (var entry in m_windowDic.Values)
        {
            if (entry.m_windowRoot is { IsDestroyed: false, m_open: true } window && (window.m_currentWindowEnum == TarvoWindowEnum.moive_ui_window
                || (window.m_currentWindowEnum != TarvoWindowEnum.saima_control_ui_window && window.HidesMainWindow)))
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>The player is busy with a window, large or small. Messages, bubbles and questions don't count.</summary>
    public bool IsWindowInUse() => FirstOpen(IsInUse) != null;

    /// <summary>All that <see cref="IsWindowInUse"/> counts.</summary>
    public WindowRoot[] WindowsInUse() =>
        [.. m_windowDic.Values.Select(static entry => entry.m_windowRoot)
            .Where(static window => window is { IsDestroyed: false, m_open: true } && IsInUse(window.m_currentWindowEnum))];

    /// <summary>As <see cref="IsWindowInUse"/>, but an invitation can be thought over during a talk.</summary>
    public bool KeepsFromTalking() => FirstOpen(static id => id != TarvoWindowEnum.teaminvite_tips_ui_window && IsInUse(id)) != null;

    /// <summary>A script opens this window in its own way.</summary>
    public void AddOpenWinFunction(TarvoWindowEnum winEnum, string luaWindow, Action? ac)
    {
        var key = winEnum == TarvoWindowEnum.luaWindow ? luaWindow : GetNamesByStr(winEnum);
        if (ac == null)
        {
            m_openWinFunctionDic.Remove(key);
        }
        else
        {
            m_openWinFunctionDic[key] = ac;
        }
    }

    /// <summary>Runs the function that a script registered for a window; false when there is none.</summary>
    public bool CheckHasOpenWinFunction(TarvoWindowEnum winEnum, string luaWindow)
    {
        var open = m_openWinFunctionDic.GetValueOrDefault(winEnum == TarvoWindowEnum.luaWindow ? luaWindow : GetNamesByStr(winEnum));
        open?.Invoke();
        return open != null;
    }

    /// <summary>The window on top of all others, overlays left out.</summary>
    public WindowRoot? GetCurWindowRoot(params TarvoWindowEnum[] windowEnums) => GetCurWindowRoot(out _, out _, 0, windowEnums);

    /// <param name="mainuiWindow">Always false.</param>
    /// <param name="mainMenuWindow">A message lies over the answer.</param>
    /// <param name="maxIndex">How many windows to pass over.</param>
    /// <param name="windowEnums">Windows that count even if they are overlays.</param>
    public WindowRoot? GetCurWindowRoot(out bool mainuiWindow, out bool mainMenuWindow, int maxIndex, params TarvoWindowEnum[] windowEnums)
    {
        mainuiWindow = mainMenuWindow = false;
        foreach (var camera in CamerasFromTop())
        {
            if (GetWindowRoot(camera.m_curWindow, camera.m_luaWindowName) is not { } window)
            {
                continue;
            }
            var id = window.m_currentWindowEnum;
            if (Array.IndexOf(windowEnums, id) >= 0)
            {
                return window;
            }
            if (s_overlays.Contains(id) || !window.m_open)
            {
                continue;
            }
            if (id == TarvoWindowEnum.new_weapon_get_ui_window && NewPlayerGuideSys.Instance?.GetCurGuide() is (250 or 8000, _))
            {
                // These guides teach how to put a new piece on.
                return window;
            }
            if (s_messages.Contains(id))
            {
                mainMenuWindow = true;
            }
            else if (maxIndex-- == 0)
            {
                return window;
            }
        }
        return null;
    }

    /// <summary>It is always the same list: whoever waits for the main screen asks in every frame.</summary>
    private List<UICameraStruct> CamerasFromTop()
    {
        _camerasFromTop.Clear();
        foreach (var camera in m_usedCameraList)
        {
            var place = _camerasFromTop.Count;
            while (place > 0 && _camerasFromTop[place - 1].m_depth < camera.m_depth)
            {
                place--;
            }
            _camerasFromTop.Insert(place, camera);
        }
        return _camerasFromTop;
    }

    public bool IsInteractionBlockWindow(TarvoWindowEnum windowEnum) => !s_letWalk.Contains((int)windowEnum);

    /// <summary>A window is open that walks and tasks wait for.</summary>
    public bool HasInteractionBlockWindow() => m_EnableInteractionBlockCheck && BlockingWindow() != null;

    public string PrintInteractionBlockWindow() => !m_EnableInteractionBlockCheck ? "block check disabled!"
        : BlockingWindow() is { } window ? $"{window.m_currentWindowEnum} {window.m_windowName}" : "No InteracionBlock Window Found!";

    /// <summary>Lets the wait window show while the network keeps the player waiting.</summary>
    public void InitWaitWindow() => StartRoutine(HookNetwork());

    /// <summary>Reads a changed script again at the window's next opening, while windows are being written.</summary>
    public void RemoveFromWindowDic(TarvoWindowEnum windowEnum, string WindowName, string resPath, string luaWindowName)
    {
        CWindow key = new(windowEnum, WindowName);
        if (Constants.IsReloadLuaWindow && m_windowDic.TryGetValue(key, out var entry))
        {
            TimerSys.Instance.AddWaitUntilEvent(() =>
            {
                ResourceMgr.Remove(entry.m_ressType, resPath);
                m_windowDic.Remove(key);
                LuaRootSys.Instance?.ReloadLuaFile(luaWindowName);
            }, () => entry.m_windowRoot == null || !entry.m_windowRoot.Node.Active);
        }
    }

    private static bool IsInUse(TarvoWindowEnum id) => !s_letWalk.Contains((int)id) && !s_overlays.Contains(id) && !s_messages.Contains(id);

    private WindowRoot? BlockingWindow() => FirstOpen(static id => !s_letWalk.Contains((int)id));

    private WindowRoot? FirstOpen(Func<TarvoWindowEnum, bool> isMeant)
    {
        foreach (var entry in m_windowDic.Values)
        {
            if (entry.m_windowRoot is { IsDestroyed: false, m_open: true } window && isMeant(window.m_currentWindowEnum))
            {
                return window;
            }
        }
        return null;
    }

    private System.Collections.IEnumerator HookNetwork()
    {
        yield return Wait.Until(() => GameRoot.Instance != null && CNetSys.Instance != null);
        CNetSys.Instance.m_BlockCallBack = (_, state) =>
        {
            // A fight that this client runs goes on meanwhile.
            if (state == 2 && GameStateMgr.Instance.CheckNeedNet())
            {
                SetWindowStatus(TarvoWindowEnum.wait_ui_window, RessType.RT_CommonWindow, true, 1);
            }
            else if (state == 0 && CheckWindowOpen(TarvoWindowEnum.wait_ui_window) && CNetSys.Instance.CheckConnected())
            {
                SetWindowStatus(TarvoWindowEnum.wait_ui_window, RessType.RT_CommonWindow, false);
            }
        };
    }
}
