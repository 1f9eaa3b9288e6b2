namespace Client;

/// <summary>A table of the scripts.</summary>
public sealed class LuaTable : LuaHandle
{
    internal LuaTable(int reference) : base(reference) { }

    /// <summary>How many values stand under 1, 2, 3...</summary>
    public int Length
    {
        get
        {
            var state = Machine.lua;
            Push(state);
            var length = (int)LuaApi.lua_rawlen(state, -1);
            LuaApi.lua_pop(state, 1);
            return length;
        }
    }

    /// <summary>A value by its key, also one that the table inherits.</summary>
    public object? this[object key]
    {
        get => Machine.GetField(this, key);
        set
        {
            var state = Machine.lua;
            Push(state);
            LuaStack.Push(state, key);
            LuaStack.Push(state, value);
            LuaApi.lua_rawset(state, -3);
            LuaApi.lua_pop(state, 1);
        }
    }

    /// <summary>A text of its own as the bytes that it is made of, which need not be letters; null for any other value.</summary>
    public byte[]? Bytes(object key)
    {
        var state = Machine.lua;
        Push(state);
        LuaStack.Push(state, key);
        LuaApi.lua_rawget(state, -2);
        var bytes = LuaStack.ToBytes(state, -1);
        LuaApi.lua_pop(state, 2);
        return bytes;
    }

    /// <summary>Its own keys with their values.</summary>
    /// <param name="depth">How many tables a reader of nested ones has entered to get here.</param>
    /// <exception cref="LuaException">So many that they must go round in a circle.</exception>
    public List<KeyValuePair<object, object?>> ToList(int depth = 0)
    {
        const int Deepest = 64;
        if (depth > Deepest)
        {
            throw new LuaException("the table holds itself");
        }
        List<KeyValuePair<object, object?>> pairs = [];
        var state = Machine.lua;
        Push(state);
        LuaApi.lua_pushnil(state);
        while (LuaApi.lua_next(state, -2) != 0)
        {
            pairs.Add(new(LuaStack.ToObject(state, -2)!, LuaStack.ToObject(state, -1)));
            LuaApi.lua_pop(state, 1);
        }
        LuaApi.lua_pop(state, 1);
        return pairs;
    }
}
