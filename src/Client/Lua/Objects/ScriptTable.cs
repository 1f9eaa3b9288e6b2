/*
 * Carries pairs of key and value until Push writes them into a new Lua table; Of numbers plain
 * values from 1, so "a", "b" become 1 = "a", 2 = "b".
 */
namespace Client;

/// <summary>Becomes a table of the script that gets it.</summary>
public sealed class ScriptTable(List<(object Key, object? Value)> fields)
{
    /// <summary>The values under 1, 2, 3...</summary>
    public static ScriptTable Of(IEnumerable<object?> values) => new([.. values.Select((value, i) => ((object)(i + 1), value))]);

    internal void Push(nint state)
    {
        const int Needed = 8;
        if (LuaApi.lua_checkstack(state, Needed) == 0)
        {
            throw new LuaException("Lua stack overflow");
        }
        LuaApi.lua_createtable(state, 0, fields.Count);
        foreach (var (key, value) in fields)
        {
            LuaStack.Push(state, key);
            LuaStack.Push(state, value);
            // Takes key and value off, which leaves the table on top again.
            LuaApi.lua_rawset(state, -3);
        }
    }
}
