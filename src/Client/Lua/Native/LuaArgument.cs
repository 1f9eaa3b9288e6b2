namespace Client;

/// <summary>Reads the arguments of a function that a script calls. What doesn't fit becomes an error of the script.</summary>
internal static class LuaArgument
{
    /// <summary>How many there are. A function that is handed on as a callback may get more than it takes, as long as that is nothing.</summary>
    public static int Count(nint state, int most)
    {
        var count = LuaApi.lua_gettop(state);
        while (count > most && IsNil(state, count))
        {
            count--;
        }
        return count;
    }

    public static int Int(nint state, int index) => (int)Long(state, index);

    /// <summary>A number without its fraction.</summary>
    public static long Long(nint state, int index) =>
        LuaApi.lua_isinteger(state, index) != 0 ? LuaApi.lua_tointegerx(state, index, 0) : (long)Math.Truncate(Double(state, index));

    public static float Float(nint state, int index) => (float)Double(state, index);

    public static double Double(nint state, int index) =>
        LuaApi.lua_type(state, index) == LuaApi.Number ? LuaApi.lua_tonumberx(state, index, 0) : throw Wrong(state, index, "a number");

    public static bool Bool(nint state, int index) => LuaApi.lua_toboolean(state, index) != 0;

    public static string String(nint state, int index) =>
        LuaStack.ToText(state, index) ?? (IsNil(state, index) ? "" : throw Wrong(state, index, "a text"));

    public static string? StringOrNone(nint state, int index) => IsNil(state, index) ? null : String(state, index);

    public static byte[]? Bytes(nint state, int index) => LuaStack.ToBytes(state, index);

    /// <summary>The texts of a table under 1, 2, 3...; others leave their place empty.</summary>
    public static string[] Strings(nint state, int index)
    {
        if (Object<string[]>(state, index, orTable: true) is { } known)
        {
            return known;
        }
        var texts = new string[IsNil(state, index) ? 0 : (int)LuaApi.lua_rawlen(state, index)];
        for (var i = 0; i < texts.Length; i++)
        {
            LuaApi.lua_rawgeti(state, index, i + 1);
            texts[i] = LuaApi.lua_type(state, -1) == LuaApi.String ? LuaStack.ToText(state, -1)! : "";
            LuaApi.lua_pop(state, 1);
        }
        return texts;
    }

    /// <summary>For whoever takes anything, and asks what it is: whole numbers are whole, as the client's own callers give them.</summary>
    public static object? Any(nint state, int index) => ScriptMembers.Fit(LuaStack.ToObject(state, index), typeof(object));

    public static LuaFunction Function(nint state, int index) =>
        LuaApi.lua_type(state, index) == LuaApi.Function ? (LuaFunction)LuaStack.ToObject(state, index)! : throw Wrong(state, index, "a function");

    public static LuaTable? Table(nint state, int index) =>
        LuaApi.lua_type(state, index) == LuaApi.Table ? (LuaTable)LuaStack.ToObject(state, index)! : IsNil(state, index) ? null
            : throw Wrong(state, index, "a table");

    /// <summary>An object of the client, or none for nil.</summary>
    public static T? Object<T>(nint state, int index)
        where T : class =>
        Object<T>(state, index, false);

    /// <summary>A vector, colour, array or list: one of the client's, or a table that is made into one.</summary>
    public static T Value<T>(nint state, int index) =>
        IsValue<T>(state, index) && ScriptMembers.Fit(LuaStack.ToObject(state, index), typeof(T)) is T value ? value
            : throw Wrong(state, index, typeof(T).Name);

    /// <summary>What the function can't do without.</summary>
    public static T Needed<T>(T? value, nint state, int index)
        where T : class =>
        value ?? throw Wrong(state, index, typeof(T).Name);

    /// <summary>A callback of any kind: a function of the script, or an action that it got from the client.</summary>
    public static T? Callback<T>(nint state, int index)
        where T : Delegate =>
        LuaApi.lua_type(state, index) == LuaApi.Function ? (T)ScriptCallbacks.Wrap(Function(state, index), typeof(T)) : Object<T>(state, index);

    public static bool IsNumber(nint state, int index) => LuaApi.lua_type(state, index) == LuaApi.Number;

    public static bool IsWhole(nint state, int index) => LuaApi.lua_isinteger(state, index) != 0;

    public static bool IsValue<T>(nint state, int index) => IsTable(state, index) || ScriptObjects.Get(state, index) is T;

    public static bool IsBool(nint state, int index) => LuaApi.lua_type(state, index) == LuaApi.Boolean;

    public static bool IsString(nint state, int index) => LuaApi.lua_type(state, index) == LuaApi.String;

    public static bool IsFunction(nint state, int index) => LuaApi.lua_type(state, index) == LuaApi.Function;

    public static bool IsTable(nint state, int index) => LuaApi.lua_type(state, index) == LuaApi.Table;

    public static bool IsObject<T>(nint state, int index) => IsNil(state, index) || ScriptObjects.Get(state, index) is T;

    public static bool IsNil(nint state, int index) => LuaApi.lua_type(state, index) <= LuaApi.Nil;

    private static T? Object<T>(nint state, int index, bool orTable)
        where T : class =>
        IsNil(state, index) || (orTable && IsTable(state, index)) ? null
        : ScriptObjects.Get(state, index) is T found ? found
        : LuaApi.lua_type(state, index) == LuaApi.UserData && ScriptObjects.Get(state, index) == null ? null
        : throw Wrong(state, index, typeof(T).Name);

    private static LuaException Wrong(nint state, int index, string wanted) =>
        new($"argument {index} must be {wanted}, not {(IsNil(state, index) ? "nothing" : LuaStack.ToObject(state, index))}");
}
