using System.Text;

namespace Client;

/// <summary>Puts values of the client on the stack of the Lua machine, and reads those of scripts.</summary>
internal static unsafe class LuaStack
{
    private const int ShortText = 256;

    public static void Push(nint state, bool value) => LuaApi.lua_pushboolean(state, value ? 1 : 0);

    public static void Push(nint state, int value) => LuaApi.lua_pushinteger(state, value);

    public static void Push(nint state, long value) => LuaApi.lua_pushinteger(state, value);

    /// <summary>Whole numbers print without a fraction in scripts.</summary>
    public static void Push(nint state, double value)
    {
        if (value == Math.Floor(value) && Math.Abs(value) < 1L << 53)
        {
            LuaApi.lua_pushinteger(state, (long)value);
        }
        else
        {
            LuaApi.lua_pushnumber(state, value);
        }
    }

    public static void Push(nint state, string? value)
    {
        if (value == null)
        {
            LuaApi.lua_pushnil(state);
            return;
        }
        var most = Encoding.UTF8.GetMaxByteCount(value.Length);
        var bytes = most <= ShortText ? stackalloc byte[ShortText] : new byte[most];
        Push(state, bytes[..Encoding.UTF8.GetBytes(value, bytes)]);
    }

    public static void Push(nint state, byte[]? value)
    {
        if (value == null)
        {
            LuaApi.lua_pushnil(state);
        }
        else
        {
            Push(state, value.AsSpan());
        }
    }

    public static void Push(nint state, ReadOnlySpan<byte> value)
    {
        fixed (byte* start = value)
        {
            LuaApi.lua_pushlstring(state, start, (nuint)value.Length);
        }
    }

    /// <summary>Any value: numbers, texts and functions of scripts as themselves, everything else as an object.</summary>
    public static void Push(nint state, object? value)
    {
        switch (value)
        {
            case null:
                LuaApi.lua_pushnil(state);
                break;
            case bool yes:
                Push(state, yes);
                break;
            case string text:
                Push(state, text);
                break;
            case byte[] bytes:
                Push(state, bytes);
                break;
            case Enum member:
                Push(state, Convert.ToInt64(member, null));
                break;
            case int or long or short or byte or uint or ushort or sbyte or ulong:
                Push(state, Convert.ToInt64(value, null));
                break;
            case float or double or decimal:
                Push(state, Convert.ToDouble(value, null));
                break;
            case LuaHandle handle:
                handle.Push(state);
                break;
            case ScriptTable table:
                table.Push(state);
                break;
            default:
                ScriptObjects.Push(state, value);
                break;
        }
    }

    /// <summary>Reads any value: numbers as double, tables and functions as handles that whoever gets them may keep.</summary>
    public static object? ToObject(nint state, int index) => LuaApi.lua_type(state, index) switch
    {
        LuaApi.Boolean => LuaApi.lua_toboolean(state, index) != 0,
        LuaApi.Number => LuaApi.lua_tonumberx(state, index, 0),
        LuaApi.String => ToText(state, index),
        LuaApi.Table => new LuaTable(Keep(state, index)),
        LuaApi.Function => new LuaFunction(Keep(state, index)),
        LuaApi.UserData => ScriptObjects.Get(state, index),
        _ => null,
    };

    /// <summary>Null for what is no text or number.</summary>
    public static string? ToText(nint state, int index)
    {
        if (LuaApi.lua_type(state, index) is not (LuaApi.String or LuaApi.Number))
        {
            return null;
        }
        // The machine turns a number into a text in place, which would confuse a walk through a table.
        LuaApi.lua_pushvalue(state, index);
        var start = LuaApi.lua_tolstring(state, -1, out var length);
        var text = Encoding.UTF8.GetString(start, (int)length);
        LuaApi.lua_pop(state, 1);
        return text;
    }

    public static byte[]? ToBytes(nint state, int index)
    {
        if (LuaApi.lua_type(state, index) != LuaApi.String)
        {
            return null;
        }
        var start = LuaApi.lua_tolstring(state, index, out var length);
        return new ReadOnlySpan<byte>(start, (int)length).ToArray();
    }

    /// <summary>Replaces the table on top by its field. Without that field, or a table, there is nil then.</summary>
    public static void Field(nint state, string name)
    {
        if (LuaApi.lua_type(state, -1) == LuaApi.Table)
        {
            Push(state, name);
            LuaApi.lua_rawget(state, -2);
        }
        else
        {
            LuaApi.lua_pushnil(state);
        }
        LuaApi.lua_rotate(state, -2, 1);
        LuaApi.lua_pop(state, 1);
    }

    /// <summary>Sets a field of the table below the value on top, and takes that value.</summary>
    public static void SetField(nint state, string name)
    {
        Push(state, name);
        LuaApi.lua_rotate(state, -2, 1);
        LuaApi.lua_rawset(state, -3);
    }

    private static int Keep(nint state, int index)
    {
        LuaApi.lua_pushvalue(state, index);
        return LuaApi.luaL_ref(state, LuaApi.Registry);
    }
}
