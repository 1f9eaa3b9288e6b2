namespace Client;

/// <summary>Becomes a table of the script that gets it.</summary>
public sealed class ScriptTable(List<(object Key, object? Value)> fields)
{
    internal void Push(nint state)
    {
        LuaApi.lua_createtable(state, 0, fields.Count);
        foreach (var (key, value) in fields)
        {
            LuaStack.Push(state, key);
            LuaStack.Push(state, value);
            LuaApi.lua_rawset(state, -3);
        }
    }
}
