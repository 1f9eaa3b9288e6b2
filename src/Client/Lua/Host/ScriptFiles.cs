using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Client;

/// <summary>
/// Finds the files of scripts: those that ship with the game, and newer ones in the data folder if the maker of the game has signed them. Scripts
/// reach no other file.
/// </summary>
internal static unsafe class ScriptFiles
{
    /// <summary>Signs newer scripts; its public half ships with the game. Without it no newer script runs.</summary>
    private const string KeyFile = "ScriptKey.pem";

    /// <summary>What scripts can't have: files, the system, other programs, and code that did not come through this class.</summary>
    private const string Fence = """
        local search = ...
        io, os.execute, os.exit, os.remove, os.rename, os.tmpname, os.getenv, os.setlocale = nil
        package.loadlib, package.searchpath, package.loaded.io = nil
        package.searchers = { package.searchers[1], search }
        package.path, package.cpath = "", ""
        local text = load
        load = function(chunk, name, mode, env) return text(chunk, name, "t", env or _G) end
        debug = { traceback = debug.traceback }
        package.loaded.debug = debug
        function loadfile(name)
            local found = search(name)
            if type(found) == "function" then return found end
            return nil, found
        end
        function dofile(name) return assert(loadfile(name))() end
        """;

    public static void Install(LuaScriptMgr machine)
    {
        machine.Load(System.Text.Encoding.UTF8.GetBytes($"return function(...) {Fence} end"), "=fence");
        var fence = (LuaFunction)LuaStack.ToObject(machine.lua, -1)!;
        LuaApi.lua_pop(machine.lua, 1);
        LuaApi.lua_pushcclosure(machine.lua, (nint)(delegate* unmanaged[Cdecl]<nint, int>)&Search, 0);
        var search = LuaStack.ToObject(machine.lua, -1);
        LuaApi.lua_pop(machine.lua, 1);
        fence.Call1Args(search);
    }

    /// <summary>The plain text of a module: "a.b" is Lua/a/b.lua, "Table.x" is Table/x.lbytes. Null when it can't be had.</summary>
    public static byte[]? Loader(string name)
    {
        try
        {
            if (Util.LuaPath(name) is not { } path)
            {
                Log.Error($"load file name:{name} Error");
                return null;
            }
            var updated = Path.Combine(Util.m_persistPath, path);
            if (Util.IsUseUpdatedLuabyte(name) && Files.Read(updated) is { } newer && IsSigned(updated, newer))
            {
                return NetCrypte.ForFiles(Constants.CryptoIV, Constants.CryptoKey).Decrypte(newer);
            }
            if (Files.Read(Path.Combine(Util.m_streamPath, path)) is not { Length: > 0 } shipped)
            {
                Log.Error($"load file name:{name} Error");
                return null;
            }
            return NetCrypte.ForFiles(Constants.CryptoIV_New, Constants.CryptoKey_New).Decrypte(shipped);
        }
        catch (Exception fault) when (fault is CryptographicException or WireException or IOException or ArgumentException)
        {
            Log.Error($"lua file  decrypte error:{name}\nex:{fault.Message}");
            return null;
        }
    }

    private static bool IsSigned(string file, byte[] content)
    {
        var key = Files.Read(Path.Combine(Util.m_streamPath, KeyFile));
        var signature = Files.Read(file + ".sig");
        if (key != null && signature != null)
        {
            using var maker = ECDsa.Create();
            maker.ImportFromPem(System.Text.Encoding.ASCII.GetString(key));
            if (maker.VerifyData(content, signature, HashAlgorithmName.SHA256))
            {
                return true;
            }
        }
        Log.Warning($"The script {file} isn't signed by the maker of the game and does not run.");
        return false;
    }

    /// <summary>What <c>require</c> asks.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Search(nint state)
    {
        try
        {
            var name = LuaStack.ToText(state, 1) ?? "";
            if (Loader(name) is not { } source)
            {
                LuaStack.Push(state, $"there is no script called {name}");
                return 1;
            }
            fixed (byte* start = source)
            {
                if (LuaApi.luaL_loadbufferx(state, start, (nuint)source.Length, $"@{name}", "t") != 0)
                {
                    throw new LuaException(LuaStack.ToText(state, -1) ?? name);
                }
            }
            LuaScriptMgr.Instance?.Remember(name);
            return 1;
        }
        catch (Exception fault)
        {
            return LuaRaise.From(state, fault);
        }
    }
}
