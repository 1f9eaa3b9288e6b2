namespace Client;

/// <summary>
/// Loads the tables, starts the scripts and makes the second-phase systems on a thread of its own while the login screen is up. The
/// main thread only looks at the flags and takes the systems over when they are there.
/// </summary>
public sealed class CLoadThread
{
    private readonly List<ICoreSystem> _systems = [];
    private System.Threading.Tasks.Task? m_packThread;
    private volatile bool m_packDone;
    private volatile bool m_tableLoadDone;
    private volatile bool _systemsMade;
    private volatile string? _failure;
    private bool m_loadSystemDone;

    /// <summary>Why the loader gave up; null while all is well. Run it again to try once more.</summary>
    public string? Failure => _failure;

    public void Run()
    {
        _failure = null;
        m_packThread = Background.Run(Main);
    }

    /// <summary>Messages and tables are ready: the player can sign in.</summary>
    public bool CheckLoadFinished() => m_packDone && m_tableLoadDone;

    /// <summary>The second-phase systems take part in the game.</summary>
    public bool CheckLoadSystemDone() => m_loadSystemDone;

    /// <summary>Hands the new systems to the registry, once they are there. At the start of each frame.</summary>
    public void TakeOverSystems()
    {
        if (m_loadSystemDone || !_systemsMade)
        {
            return;
        }
        foreach (var system in _systems)
        {
            SystemManager.Instance.AddSystem(system);
        }
        SystemManager.Instance.ModifySystemModuleExecuteOrder();
        m_loadSystemDone = true;
    }

    private void Main()
    {
        try
        {
            BeginPack();
            if (BeginLoadTable() && !_systemsMade)
            {
                BeginLoadSystem();
                ComponentTypes.Prepare();
            }
        }
        catch (Exception fault)
        {
            Log.Exception(fault, "loading the game");
            _failure = "The game can't be loaded.";
        }
    }

    /// <summary>The first message of each kind takes long; let it be one that nobody waits for.</summary>
    private void BeginPack()
    {
        try
        {
            Wire.Encode(new CSPackageHead { cmd = (int)CS_CMD.CS_LOGIC_CMD_ROUTER_GET });
            Wire.Encode(new CSPackageBody());
            Wire.Decode<SCPackageHead>(Wire.Encode(new SCPackageHead()));
            Wire.Decode<SCPackageBody>(Wire.Encode(new SCPackageBody()));
        }
        catch (Exception fault)
        {
            Log.Exception(fault, "warming up the messages");
        }
        m_packDone = true;
    }

    private bool BeginLoadTable()
    {
        if (!Directory.Exists(Path.Combine(Folders.Package, "Table")))
        {
            _failure = $"The game's data is missing. It should lie in {Folders.Package}.";
            return false;
        }
        TableLoader.Instance.FirstPreLoad();
        TableLoader.Instance.LoadAllTable();
        m_tableLoadDone = TableLoader.Instance.DamagedTables == 0;
        _failure = m_tableLoadDone ? null : "The game's data is damaged. Building or installing it again mends that.";
        return m_tableLoadDone;
    }

    private void BeginLoadSystem()
    {
        try
        {
            WindowBaseLua.m_luaMgr = LuaRootSys.Instance.LuaMgr;
            LuaRootSys.Instance.LuaMgr.Start();
        }
        catch (Exception fault)
        {
            Log.Error($"InitOtherSysAsync Error:{fault}");
        }
        _systems.Clear();
        foreach (var type in SystemManager.SystemsOfPhase(false))
        {
            try
            {
                _systems.Add(SystemManager.Create(type));
            }
            catch (Exception fault)
            {
                Log.Exception(fault, $"making {type.Name}");
            }
        }
        LuaRootSys.Instance.LoadLuaSystem();
        _systemsMade = true;
    }
}
