using System.Collections.Concurrent;

namespace Client;

/// <summary>
/// The one Lua machine. It loads modules, calls functions of scripts by their dotted names and keeps the handles that are used again. Only one
/// thread at a time may use it: the loader while the game loads, then the main thread.
/// </summary>
public sealed class LuaScriptMgr
{
    private const string Frames = "GameManager.";

    private readonly HashSet<string> fileList = [];
    private readonly Dictionary<string, LuaHandle> dict = [];

    /// <summary>References of handles that nobody holds any more; freed on the thread that runs the scripts.</summary>
    private readonly ConcurrentQueue<int> refGCList = new();
    private readonly int _traceback;
    private readonly int _getField;
    private LuaFunction? updateFunc;
    private LuaFunction? lateUpdateFunc;
    private LuaFunction? fixedUpdateFunc;

    public LuaScriptMgr()
    {
        Instance = this;
        lua = LuaApi.luaL_newstate();
        if (lua == 0)
        {
            throw new OutOfMemoryException("no memory for scripts");
        }
        LuaApi.luaL_openlibs(lua);
        LuaRaise.Prepare(this);
        ScriptObjects.Prepare(this);
        ScriptLibraries.Register(this);
        // Reads a field as scripts do, with everything that its table inherits; and finds the function that describes errors.
        _getField = KeepChunk("return function(t, k) return t[k] end", "=fields");
        _traceback = KeepChunk("return function(e) local f = traceback or debug.traceback return f(e, 2) end", "=traceback");
        ScriptFiles.Install(this);
    }

    public static LuaScriptMgr? Instance { get; private set; }

    /// <summary>The machine's own state; 0 when it is closed.</summary>
    internal nint lua { get; private set; }

    internal bool IsOpen => lua != 0;

    public void Start() { }

    /// <summary>Runs a module, once. One that fails may be tried again.</summary>
    public object?[]? DoFile(string name)
    {
        if (!fileList.Add(name))
        {
            return null;
        }
        try
        {
            var source = ScriptFiles.Loader(name) ?? throw new LuaException($"there is no script called {name}");
            return Run(source, $"@{name}");
        }
        catch
        {
            fileList.Remove(name);
            throw;
        }
    }

    /// <summary>Runs a text.</summary>
    public object?[] DoString(string chunk, string chunkName) => Run(System.Text.Encoding.UTF8.GetBytes(chunk), $"={chunkName}");

    /// <summary>Calls a script function by its dotted name. Null, and nothing happens, when there is none.</summary>
    public object?[]? CallLuaFunction(string name, params object?[] args)
    {
        if (dict.TryGetValue(name, out var known))
        {
            return (known as LuaFunction)?.Call(args);
        }
        if (Resolve(name) is not LuaFunction function)
        {
            return null;
        }
        var results = function.Call(args);
        function.Dispose();
        return results;
    }

    /// <summary>A shared handle; <see cref="LuaHandle.Release"/> it in the end.</summary>
    public LuaFunction? GetLuaFunction(string name)
    {
        var function = Fetch<LuaFunction>(name);
        if (function == null && !dict.ContainsKey(name))
        {
            Log.Warning($"Lua function {name} not exists");
        }
        return function;
    }

    /// <summary>A shared handle of a hook that scripts may well lack.</summary>
    public LuaFunction? FindLuaFunction(string name) => Fetch<LuaFunction>(name);

    public LuaTable? GetLuaTable(string name) => Fetch<LuaTable>(name);

    /// <summary>Finds what the scripts want to run in each frame.</summary>
    public void InitLuaScriptCallBack() => (updateFunc, lateUpdateFunc, fixedUpdateFunc) =
        (GetLuaFunction(Frames + "Update"), GetLuaFunction(Frames + "LateUpdate"), GetLuaFunction(Frames + "FixedUpdate"));

    public void Update()
    {
        try
        {
            updateFunc?.Run(Clock.Delta, Clock.RealDelta);
        }
        finally
        {
            while (refGCList.TryDequeue(out var reference))
            {
                Free(reference);
            }
        }
    }

    public void LateUpate() => lateUpdateFunc?.Run();

    public void FixedUpdate() => fixedUpdateFunc?.Run(Clock.FixedStep);

    /// <summary>Gives scripts the members of an enumeration as a global table.</summary>
    public void RegisterEnum(Type type) =>
        RegisterNewEnumLib(type.Name, Enum.GetNames(type), [.. Enum.GetValuesAsUnderlyingType(type).Cast<object>().Select(Convert.ToInt32)]);

    /// <summary>Makes a global table of numbers under names.</summary>
    public void RegisterNewEnumLib(string library, IReadOnlyList<string> names, IReadOnlyList<int> values)
    {
        LuaApi.lua_createtable(lua, 0, names.Count);
        for (var i = 0; i < names.Count; i++)
        {
            LuaStack.Push(lua, values[i]);
            LuaStack.SetField(lua, names[i]);
        }
        SetGlobal(library);
    }

    /// <summary>Closes the machine. Never call it from a script.</summary>
    public void Destroy()
    {
        if (!IsOpen)
        {
            return;
        }
        Instance = null;
        foreach (var handle in dict.Values)
        {
            handle.Dispose();
        }
        dict.Clear();
        fileList.Clear();
        var closing = lua;
        LuaApi.lua_close(closing);
        lua = 0;
        ScriptObjects.Clear();
        Log.Info("Lua module destroy");
    }

    /// <summary>Compiles a chunk, runs it and leaves its first result on the stack.</summary>
    internal void Load(byte[] source, string chunkName)
    {
        Compile(source, chunkName);
        Check(LuaApi.lua_pcallk(lua, 0, 1, 0, 0, 0));
    }

    /// <summary>Gives the value on top a global name, and takes it.</summary>
    internal void SetGlobal(string name)
    {
        LuaApi.lua_rawgeti(lua, LuaApi.Registry, LuaApi.Globals);
        LuaApi.lua_rotate(lua, -2, 1);
        LuaStack.SetField(lua, name);
        LuaApi.lua_pop(lua, 1);
    }

    /// <summary>A module that a script has loaded by itself counts as loaded too.</summary>
    internal void Remember(string module) => fileList.Add(module);

    internal void PushTraceback() => LuaApi.lua_rawgeti(lua, LuaApi.Registry, _traceback);

    internal object? GetField(LuaTable table, object key)
    {
        LuaApi.lua_rawgeti(lua, LuaApi.Registry, _getField);
        table.Push(lua);
        LuaStack.Push(lua, key);
        var isRead = LuaApi.lua_pcallk(lua, 2, 1, 0, 0, 0) == 0;
        var value = LuaStack.ToObject(lua, -1);
        LuaApi.lua_pop(lua, 1);
        return isRead ? value : throw new LuaException(value as string ?? "Unknown Lua Error");
    }

    internal void Forget(string name) => dict.Remove(name);

    internal void Free(int reference)
    {
        if (IsOpen)
        {
            LuaApi.luaL_unref(lua, LuaApi.Registry, reference);
        }
    }

    internal void FreeLater(int reference)
    {
        if (IsOpen)
        {
            refGCList.Enqueue(reference);
        }
    }

    private int KeepChunk(string chunk, string name)
    {
        Load(System.Text.Encoding.UTF8.GetBytes(chunk), name);
        return LuaApi.luaL_ref(lua, LuaApi.Registry);
    }

    private unsafe void Compile(byte[] source, string chunkName)
    {
        fixed (byte* start = source)
        {
            Check(LuaApi.luaL_loadbufferx(lua, start, (nuint)source.Length, chunkName, "t"));
        }
    }

    /// <summary>Throws the fault that stands on the stack if there is one.</summary>
    private void Check(int status)
    {
        if (status != 0)
        {
            var fault = LuaStack.ToText(lua, -1);
            LuaApi.lua_pop(lua, 1);
            throw new LuaException(fault ?? "Unknown Lua Error");
        }
    }

    private object?[] Run(byte[] source, string chunkName)
    {
        Compile(source, chunkName);
        var chunk = (LuaFunction)LuaStack.ToObject(lua, -1)!;
        LuaApi.lua_pop(lua, 1);
        var results = chunk.Call();
        chunk.Dispose();
        return results;
    }

    private T? Fetch<T>(string name)
        where T : LuaHandle
    {
        if (dict.TryGetValue(name, out var known))
        {
            (known as T)?.AddRef();
            return known as T;
        }
        if (Resolve(name) is not T found)
        {
            return null;
        }
        found.name = name;
        dict.Add(name, found);
        return found;
    }

    /// <summary>Follows a dotted name from the globals on.</summary>
    private object? Resolve(string name)
    {
        LuaApi.lua_rawgeti(lua, LuaApi.Registry, LuaApi.Globals);
        foreach (var part in name.Split('.'))
        {
            LuaStack.Field(lua, part);
        }
        var found = LuaApi.lua_type(lua, -1) is LuaApi.Function or LuaApi.Table ? LuaStack.ToObject(lua, -1) : null;
        LuaApi.lua_pop(lua, 1);
        return found;
    }
}
