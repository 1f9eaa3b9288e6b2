namespace Client;

/// <summary>
/// Turns an exception into an error of the script that called. It can't be raised from here, as that would unwind frames of this program: the
/// function leaves a value behind that raises it when the machine closes that value.
/// </summary>
internal static class LuaRaise
{
    private const string Closing = """
        return { __close = function(fault) error(fault.message, fault.level) end }
        """;

    private static int s_metatable;

    public static void Prepare(LuaScriptMgr machine)
    {
        machine.Load(System.Text.Encoding.UTF8.GetBytes(Closing), "=errors");
        s_metatable = LuaApi.luaL_ref(machine.lua, LuaApi.Registry);
    }

    /// <returns>What the called function must return.</returns>
    public static int From(nint state, Exception fault)
    {
        // An error that comes from a script has its place already.
        var isScripts = fault is LuaException { Message: var text } && text.Contains("stack traceback:", StringComparison.Ordinal);
        LuaApi.lua_settop(state, 0);
        LuaApi.lua_createtable(state, 0, 2);
        LuaStack.Push(state, fault.Message);
        LuaStack.SetField(state, "message");
        LuaStack.Push(state, isScripts ? 0 : 3);
        LuaStack.SetField(state, "level");
        LuaApi.lua_rawgeti(state, LuaApi.Registry, s_metatable);
        LuaApi.lua_setmetatable(state, -2);
        LuaApi.lua_toclose(state, -1);
        return 0;
    }
}
