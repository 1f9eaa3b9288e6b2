namespace Client;

/// <summary>Hosts the script side of the game.</summary>
[Pending]
[RegisterSystem(typeof(LuaRootSys), isInitNeed: true)]
public sealed class LuaRootSys
    : TCoreSystem<LuaRootSys>, IInitializeable, IResetable, IUpdateable, IFixedUpdateable, ILateUpdateable
{
    public LuaScriptMgr LuaMgr { get; } = new();

    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void Update() { }

    public void FixedUpdate() { }

    public void LateUpdate() { }

    /// <summary>Runs the scripts' game manager and registers their systems. Runs on the loader thread.</summary>
    public void LoadLuaSystem() { }

    /// <summary>Hands the scripts a package of the logic server.</summary>
    public void HandleLuaSuccCallBack(SCPackage msg) { }

    /// <summary>Hands the scripts a package of the area server.</summary>
    public void HandleMapLuaSuccCallBack(SCPackage msg) { }

    /// <summary>Whether a window shall come back after a change of scene.</summary>
    public bool CheckWindowNeedReopen(string windowName) => false;

    public void ReloadLuaFile(string scriptName) { }

    /// <summary>Starts the scripts; from then on their hooks run.</summary>
    public void LuaInit() { }

    /// <summary>The scripts ask for what the main screen can't do without.</summary>
    public void SendLuaMustData(Action? callback) => callback?.Invoke();

    public void SendLuaWeakData(Action? callback) { }

    public void SendActivityData() { }
}
