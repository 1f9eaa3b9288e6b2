/*
 * Calls a script's function from the client. Each call runs in three steps on the machine's stack:
 * Begin puts down the traceback handler and the function, the overload pushes its arguments, and
 * End makes the protected call, reads the results and restores the stack. The number pushed in
 * between must equal the count given to End, because Lua finds the function by counting down from
 * the top.
 */
namespace Client;

/// <summary>A function of the scripts. A fault in it comes back as a <see cref="LuaException"/>.</summary>
public sealed class LuaFunction : LuaHandle
{
    /// <summary>
    /// Slots asked for beyond the arguments; the handler and the function take two of them.
    /// </summary>
    private const int Spare = 6;

    internal LuaFunction(int reference) : base(reference) { }

    public object?[] Call()
    {
        var state = Begin(0, out var handler);
        return End(state, handler, 0);
    }

    public object?[] Call1Args(object? a)
    {
        var state = Begin(1, out var handler);
        LuaStack.Push(state, a);
        return End(state, handler, 1);
    }

    public object?[] Call2Args(object? a, object? b)
    {
        var state = Begin(2, out var handler);
        LuaStack.Push(state, a);
        LuaStack.Push(state, b);
        return End(state, handler, 2);
    }

    public object?[] Call3Args(object? a, object? b, object? c)
    {
        var state = Begin(3, out var handler);
        LuaStack.Push(state, a);
        LuaStack.Push(state, b);
        LuaStack.Push(state, c);
        return End(state, handler, 3);
    }

    public object?[] Call(params object?[] args)
    {
        var state = Begin(args.Length, out var handler);
        foreach (var argument in args)
        {
            LuaStack.Push(state, argument);
        }
        return End(state, handler, args.Length);
    }

    /// <summary>Calls the function and returns results of the given types.</summary>
    public object?[] call(object?[] args, Type[]? returnTypes)
    {
        var results = Call(args);
        // The types decide how many values come back: surplus results are dropped, and a missing
        // one is fitted as null, which gives 0 for an int.
        return returnTypes == null ? results : [.. returnTypes.Select((type, i) => ScriptMembers.Fit(results.ElementAtOrDefault(i), type))];
    }

    /// <summary>Calls the function without boxes and results, so that it can be done in each frame.</summary>
    public void Run(params ReadOnlySpan<double> numbers)
    {
        var state = Begin(numbers.Length, out var handler);
        foreach (var number in numbers)
        {
            LuaApi.lua_pushnumber(state, number);
        }
        End(state, handler, numbers.Length);
    }

    /// <summary>An event of the client.</summary>
    public void Run(int eventId, object? p1, object? p2)
    {
        var state = Begin(3, out var handler);
        LuaStack.Push(state, eventId);
        LuaStack.Push(state, p1);
        LuaStack.Push(state, p2);
        End(state, handler, 3);
    }

    /// <summary>Hands over a package of the server with its body as it came.</summary>
    public object?[] SendNetMessage(int cmd, int seq, int errno, bool ok, byte[]? bytes, bool isMap)
    {
        var state = Begin(6, out var handler);
        LuaStack.Push(state, cmd);
        LuaStack.Push(state, seq);
        LuaStack.Push(state, errno);
        LuaStack.Push(state, ok);
        // An empty body reaches the script as nil, just like a missing one.
        LuaStack.Push(state, bytes is { Length: > 0 } ? bytes : null);
        LuaStack.Push(state, isMap);
        return End(state, handler, 6);
    }

    /// <summary>
    /// The handler's place is an absolute index, so later pushes don't shift it. With 4 values on
    /// the stack, the handler goes to 5, the function to 6 and the arguments from 7 on.
    /// </summary>
    private nint Begin(int arguments, out int handler)
    {
        var state = Machine.lua;
        handler = LuaApi.lua_gettop(state) + 1;
        // Pushing doesn't grow the stack by itself, so the room is reserved first. A failure here
        // has pushed nothing that would need removing.
        if (LuaApi.lua_checkstack(state, arguments + Spare) == 0)
        {
            throw new LuaException("Lua stack overflow");
        }
        Machine.PushTraceback();
        Push(state);
        return state;
    }

    private static object?[] End(nint state, int handler, int arguments)
    {
        try
        {
            if (LuaApi.lua_pcallk(state, arguments, LuaApi.AllResults, handler, 0, 0) != 0)
            {
                throw new LuaException(LuaStack.ToText(state, -1) ?? "Unknown Lua Error");
            }
            // The call has replaced function and arguments by the results, right above the
            // handler: with the handler at 5 and the top at 7 there are 2, at 6 and 7.
            var count = LuaApi.lua_gettop(state) - handler;
            if (count == 0)
            {
                return [];
            }
            var results = new object?[count];
            for (var i = 0; i < count; i++)
            {
                results[i] = LuaStack.ToObject(state, handler + 1 + i);
            }
            return results;
        }
        finally
        {
            // Drops the handler with the results or the error, after success and failure alike, so
            // that the stack is as high as Begin found it.
            LuaApi.lua_settop(state, handler - 1);
        }
    }
}
