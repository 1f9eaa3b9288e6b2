namespace Client;

/// <summary>
/// Hosts the script side of the game: starts it, lets it run in each frame, and brings it events and packages of the server. Scripts begin with the
/// module GameManager.
/// </summary>
[RegisterSystem(typeof(LuaRootSys), isInitNeed: true)]
public sealed partial class LuaRootSys
    : TCoreSystem<LuaRootSys>, IInitializeable, IResetable, IUpdateable, IFixedUpdateable, ILateUpdateable
{
    private static readonly string[] s_builtIn =
        ["MallSys", "QuizzSys", "CardBattleSys", "RTCultivateSys", "ClimbeTowerSys", "BattleSys", "AdventureBattleSys"];

    private readonly Dictionary<string, LuaSystemRoot> m_luaCtrls = [];
    private LuaScriptMgr? m_luaMgr;
    private LuaFunction? m_luaCreateLuaObj;
    private bool m_isLoadFinished;

    public LuaScriptMgr LuaMgr
    {
        get
        {
            if (m_luaMgr == null)
            {
                Log.Info("LuaRootSys.Instance.LuaMgr == null");
                Util.Init();
                m_luaMgr = new();
            }
            return m_luaMgr;
        }
    }

    public void Init()
    {
        _ = LuaMgr;
        foreach (var command in (CS_CMD[])[
            CS_CMD.CS_LOGIC_CMD_LUA_INFO_NEW, CS_CMD.CS_LOGIC_CMD_LUA_WEAK_INFO_NEW, CS_CMD.CS_LOGIC_CMD_GMACTIVITY_INFO, CS_CMD.CS_LOGIC_CMD_GMACTIVITY_DEAL])
        {
            CNetSys.Instance.AddLuaCMD((int)command);
        }
        EventSys.Instance.AddHandler(Event.SysResetEvt5AM, RefreshDataAM5);
        AppDomain.CurrentDomain.UnhandledException += HandleUncaught;
    }

    /// <summary>Runs the scripts' game manager and registers their systems. Runs on the loader thread.</summary>
    public void LoadLuaSystem()
    {
        LuaMgr.DoFile("GameManager");
        LuaMgr.InitLuaScriptCallBack();
        RegisterEnum();
        CallFunction("Register");
        Array.ForEach(s_builtIn, AddLuaSystem);
        m_luaCreateLuaObj = LuaMgr.GetLuaFunction("CreateObject");
    }

    /// <summary>Starts the scripts; from then on their hooks run.</summary>
    public void LuaInit()
    {
        CallFunction("Init");
        m_isLoadFinished = true;
    }

    public void Update()
    {
        if (m_isLoadFinished)
        {
            LuaMgr.Update();
        }
    }

    public void LateUpdate()
    {
        if (m_isLoadFinished)
        {
            LuaMgr.LateUpate();
        }
    }

    public void FixedUpdate()
    {
        if (m_isLoadFinished)
        {
            LuaMgr.FixedUpdate();
        }
    }

    public void Reset()
    {
        _awaitingMustData = null;
        CallFunction("Reset");
    }

    public void Release()
    {
        m_luaCreateLuaObj?.Release();
        CallFunction("Release");
        OnDestroy();
        AppDomain.CurrentDomain.UnhandledException -= HandleUncaught;
    }

    public void OnDestroy()
    {
        m_isLoadFinished = false;
        (m_handleEventFunction, m_handleFunc, m_luaCreateLuaObj) = (null, null, null);
        m_luaCtrls.Clear();
        m_luaMgr?.Destroy();
        m_luaMgr = null;
    }

    /// <summary>Calls a function of the scripts' game manager.</summary>
    public void CallFunction(string name, params object?[] args) => m_luaMgr?.CallLuaFunction("GameManager." + name, args);

    /// <summary>Tells the scripts that a request of theirs is answered; numbers below 1 stand for none.</summary>
    public void CallBack(int seq)
    {
        if (seq > 0)
        {
            m_luaMgr?.CallLuaFunction("LuaCallbackSys.CallFunc", seq);
        }
    }

    /// <summary>What a function answers that the scripts may well lack; nothing then.</summary>
    public object?[] Ask(string function, params object?[] args) => m_luaMgr?.FindLuaFunction(function)?.Call(args) ?? [];

    /// <summary>Calls the function that the scripts keep under a number; numbers below 1 stand for none.</summary>
    public void CallClientFunc(int seq)
    {
        if (seq > 0)
        {
            m_luaMgr?.CallLuaFunction("LuaClientFuncSys.CallFunc", seq);
        }
    }

    public void ReloadLuaFile(string fileName) => CallFunction(nameof(ReloadLuaFile), fileName);

    /// <summary>Makes the script's object for a window or module.</summary>
    public object? RequireAndNew(string path, object owner) => m_luaCreateLuaObj?.Call2Args(path, owner).FirstOrDefault();

    public object? CreateLuaObject(params object?[] args) => m_luaCreateLuaObj?.Call(args).FirstOrDefault();

    public void RegisterEnum()
    {
        RegisterEnum(typeof(EEventType));
        RegisterEnum(typeof(enPworldMapType));
        RegisterEnum(typeof(EnumConstants));
        RegisterEnum(typeof(EnumText));
        RegisterEnum(typeof(ModuleType));
        RegisterEnum(typeof(CS_CMD));
    }

    public void RegisterEnum(Type type) => LuaMgr.RegisterEnum(type);

    /// <summary>Lets scripts use the messages of a compiled schema that lies among them. The game's own are there without it.</summary>
    /// <returns>0, or 1 when there is no such schema.</returns>
    public int RegisterPBFlie(string name)
    {
        try
        {
            if (ScriptFiles.Loader(name) is { } schema)
            {
                ScriptSchemas.Load(schema);
                return 0;
            }
        }
        catch (WireException fault)
        {
            Log.Error($"{name} is no compiled schema: {fault.Message}");
        }
        return 1;
    }

    public string? GetLuaTraceBack() =>
        m_luaMgr?.CallLuaFunction("GetTraceBack")?.FirstOrDefault() is string trace && trace != "stack traceback:" ? trace : null;

    /// <summary>Logs where the scripts are, if they are anywhere.</summary>
    public void PrintLuaTraceBack()
    {
        if (GetLuaTraceBack() is { Length: > 0 } trace)
        {
            Log.Error(trace);
        }
    }

    private void HandleUncaught(object sender, UnhandledExceptionEventArgs fault) => PrintLuaTraceBack();
}
