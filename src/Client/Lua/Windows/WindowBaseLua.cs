namespace Client;

/// <summary>
/// Brings a window to its script and the script's hooks to the window. A script is a table of functions, or makes an object that each of them gets
/// first; those then begin with "Base".
/// </summary>
[ScriptVisible]
public sealed class WindowBaseLua : Component
{
    private LuaFunction? m_luaUpdate;
    private LuaFunction? m_luaHandleClick;
    private double m_timeSecond;

    /// <summary>The machine that runs all scripts.</summary>
    public static LuaScriptMgr? m_luaMgr { get; set; }

    /// <summary>The table of the script.</summary>
    public string m_fileName { get; private set; } = "";

    /// <summary>None when the script works with its table alone.</summary>
    public LuaTable? m_luaObj { get; private set; }

    public WindowRoot? m_luaWindowRoot { get; private set; }

    /// <summary>Asks a script for a value.</summary>
    /// <param name="luaFile">Its table.</param>
    /// <param name="methodName">The function.</param>
    /// <param name="localMethod">It stands in that table; otherwise the name is whole.</param>
    /// <param name="args">Its arguments.</param>
    public static object?[]? GetValueFromLua(string luaFile, string methodName, bool localMethod, params object?[] args) =>
        m_luaMgr?.CallLuaFunction(localMethod ? $"{luaFile}.{methodName}" : methodName, args);

    public static T? GetValueFrom<T>(string luaFile, string methodName, bool localMethod, params object?[] args) =>
        GetValueFromLua(luaFile, methodName, localMethod, args) is [T value, ..] ? value : default;

    public void InitLuaFile(string path, string name, WindowRoot window)
    {
        (m_fileName, m_luaWindowRoot) = (name, window);
        TimeProfiler.Time("LoadLua Lua " + path, () => m_luaObj = LuaRootSys.Instance.RequireAndNew(path, window) as LuaTable);
        Send("BaseInit", "Init", window);
        m_luaUpdate = m_luaMgr?.FindLuaFunction($"{name}.Update");
        m_luaHandleClick = m_luaMgr?.FindLuaFunction(m_luaObj == null ? $"{name}.HandleWidgetClick" : $"{name}.BaseHandleWidgetClick");
    }

    /// <summary>Calls a hook by the name that it has in both kinds of scripts. A script may lack it.</summary>
    public void Send(string hook, params object?[] args) => Send(hook, hook, args);

    /// <param name="objectHook">Its name in scripts that make objects.</param>
    /// <param name="tableHook">Its name in all others.</param>
    /// <param name="args">What it gets, after the object.</param>
    public void Send(string objectHook, string tableHook, params object?[] args) => m_luaMgr?.CallLuaFunction(
        $"{m_fileName}.{(m_luaObj == null ? tableHook : objectHook)}", m_luaObj == null ? args : [m_luaObj, .. args]);

    public void SendWidgetClick(Node go)
    {
        if (m_luaObj == null)
        {
            m_luaHandleClick?.Call1Args(go);
        }
        else
        {
            m_luaHandleClick?.Call2Args(m_luaObj, go);
        }
    }

    /// <summary>Calls a hook that takes the place of what the window would do. False when the script has none.</summary>
    public bool TryReplace(string hook)
    {
        var function = m_luaMgr?.FindLuaFunction($"{m_fileName}.{hook}");
        function?.Call();
        function?.Release();
        return function != null;
    }

    /// <summary>Brings events of the client to the script.</summary>
    public void Listen() => EventSys.Instance.AddHandler(Event.LuaWindowEv, HandleLuaWindowEv);

    protected override void OnFrame()
    {
        m_luaUpdate?.Call();
        m_timeSecond += Clock.Delta;
        if (m_timeSecond >= 1)
        {
            m_timeSecond = 0;
            Send("UpdatePerSecond");
        }
    }

    protected override void OnDestroyed()
    {
        EventSys.Instance?.RemoveHander(this);
        if (m_luaMgr is { IsOpen: true } && m_fileName.Length > 0)
        {
            Send("BaseOnDestroy", "OnDestroy");
            m_luaUpdate?.Release();
            m_luaHandleClick?.Release();
            // The script's object holds the window: neither would ever go while the other stays.
            m_luaObj?.Dispose();
            m_luaObj = null;
        }
    }

    private void HandleLuaWindowEv(object? p1, object? p2)
    {
        if (m_luaObj == null)
        {
            Send("HandleLuaWindowEv", p1, p2);
        }
        else
        {
            Send("BaseHandleLuaWindowEv", Node);
        }
    }
}
