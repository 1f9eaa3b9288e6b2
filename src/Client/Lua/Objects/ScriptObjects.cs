/*
 * Lends C# objects to Lua as userdata that contain just a slot number, while s_slots keeps the
 * object itself. Prepare must run first: it builds the weak table of live userdata and the
 * metatable that Push gives to new ones. Push reuses the userdata that an object already has or
 * makes another, and Get goes the way back from userdata to object. Lua calls the handlers through
 * the metatable; Collect, the finalizer, frees the slot for later use. All state is static, so it
 * serves one machine at a time.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Client;

/// <summary>
/// The objects of the client that scripts hold. A script has the number of a slot; the same object is the same value to scripts as long as one
/// of them holds it. Destroyed things of the scene are nil.
/// </summary>
internal static unsafe class ScriptObjects
{
    /// <summary>Walks a copy, so a script may change the collection on its way.</summary>
    private const string Pairs = """
        return function(list)
            return function(collection)
                local keys, values = list(collection)
                local i = 0
                return function()
                    i = i + 1
                    return keys[i], values[i]
                end
            end
        end
        """;

    /// <summary>
    /// Strong references: an object stays alive here until Collect or Clear empties its slot.
    /// </summary>
    private static readonly List<object?> s_slots = [];
    private static readonly Stack<int> s_free = [];
    /// <summary>
    /// Compares by reference, so two distinct objects that are Equal still get a slot each.
    /// </summary>
    private static readonly Dictionary<object, int> s_slotOf = new(ReferenceEqualityComparer.Instance);
    private static int s_metatable;

    /// <summary>The values that scripts hold, by slot; they do not keep them alive.</summary>
    private static int s_values;

    public static int Count => s_slotOf.Count;

    public static void Prepare(LuaScriptMgr machine)
    {
        var state = machine.lua;
        Clear();
        LuaApi.lua_createtable(state, 0, 0);
        LuaApi.lua_createtable(state, 0, 1);
        // Weak values let Push find a userdata again without keeping it alive; with strong ones
        // Collect would not run while the entry stood.
        LuaStack.Push(state, "v");
        LuaStack.SetField(state, "__mode");
        LuaApi.lua_setmetatable(state, -2);
        s_values = LuaApi.luaL_ref(state, LuaApi.Registry);
        LuaApi.lua_createtable(state, 0, 8);
        SetFunction(state, "__gc", &Collect);
        SetFunction(state, "__index", &Read);
        SetFunction(state, "__newindex", &Write);
        SetFunction(state, "__len", &Measure);
        SetFunction(state, "__eq", &Equal);
        SetFunction(state, "__tostring", &Describe);
        machine.Load(System.Text.Encoding.UTF8.GetBytes(Pairs), "=pairs");
        // List goes in as the single argument of the call, and the single result becomes __pairs.
        LuaApi.lua_pushcclosure(state, (nint)(delegate* unmanaged[Cdecl]<nint, int>)&List, 0);
        LuaApi.lua_pcallk(state, 1, 1, 0, 0, 0);
        LuaStack.SetField(state, "__pairs");
        // A script's getmetatable returns this text in place of the handlers. Get still sees the
        // real table, as lua_getmetatable ignores the field.
        LuaStack.Push(state, "object");
        LuaStack.SetField(state, "__metatable");
        s_metatable = LuaApi.luaL_ref(state, LuaApi.Registry);
    }

    public static void Clear()
    {
        s_slots.Clear();
        s_free.Clear();
        s_slotOf.Clear();
    }

    /// <summary>
    /// Each path leaves exactly one value on the stack: nil, the known userdata or a new one.
    /// </summary>
    public static void Push(nint state, object? value)
    {
        if (value is null or EngineObject { IsDestroyed: true })
        {
            LuaApi.lua_pushnil(state);
            return;
        }
        LuaApi.lua_rawgeti(state, LuaApi.Registry, s_values);
        if (s_slotOf.TryGetValue(value, out var slot))
        {
            if (LuaApi.lua_rawgeti(state, -1, slot) == LuaApi.UserData)
            {
                LuaApi.lua_rotate(state, -2, 1);
                LuaApi.lua_pop(state, 1);
                return;
            }
            // The old value is on its way out and will free its slot: this is a new one.
            LuaApi.lua_pop(state, 1);
        }
        // With slots 0 to 2 made and 1 freed, the next object gets 1; with none free it gets 3,
        // the end of the list.
        if (!s_free.TryPop(out slot))
        {
            slot = s_slots.Count;
            s_slots.Add(null);
        }
        s_slots[slot] = value;
        s_slotOf[value] = slot;
        *(int*)LuaApi.lua_newuserdatauv(state, sizeof(int), 0) = slot;
        LuaApi.lua_rawgeti(state, LuaApi.Registry, s_metatable);
        LuaApi.lua_setmetatable(state, -2);
        LuaApi.lua_pushvalue(state, -1);
        LuaApi.lua_rawseti(state, -3, slot);
        LuaApi.lua_rotate(state, -2, 1);
        LuaApi.lua_pop(state, 1);
    }

    /// <summary>Null for anything else, and for what was destroyed since.</summary>
    public static object? Get(nint state, int index)
    {
        // Files and other values of the machine's own libraries are no objects of ours.
        if (LuaApi.lua_type(state, index) != LuaApi.UserData || LuaApi.lua_getmetatable(state, index) == 0)
        {
            return null;
        }
        LuaApi.lua_rawgeti(state, LuaApi.Registry, s_metatable);
        var isOurs = LuaApi.lua_rawequal(state, -1, -2) != 0;
        // Both metatables go, so that a negative index fits again. Only with our metatable do the
        // bytes of a userdata hold a slot, hence isOurs is tested before they are read.
        LuaApi.lua_pop(state, 2);
        return isOurs && s_slots[*(int*)LuaApi.lua_touserdata(state, index)] is { } value and not EngineObject { IsDestroyed: true } ? value : null;
    }

    private static void SetFunction(nint state, string name, delegate* unmanaged[Cdecl]<nint, int> function)
    {
        LuaApi.lua_pushcclosure(state, (nint)function, 0);
        LuaStack.SetField(state, name);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Collect(nint state)
    {
        var slot = *(int*)LuaApi.lua_touserdata(state, 1);
        if (slot < s_slots.Count && s_slots[slot] is { } value)
        {
            // Lua clears the weak entry before it runs the finalizer, so Push may have given the
            // value a new slot meanwhile. If it moved from 5 to 6, the finalizer of 5 frees 5 but
            // leaves the entry for 6.
            if (s_slotOf.TryGetValue(value, out var latest) && latest == slot)
            {
                s_slotOf.Remove(value);
            }
            s_slots[slot] = null;
            s_free.Push(slot);
        }
        return 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Read(nint state)
    {
        // An exception must not leave a method that native code calls, so faults are handed to
        // LuaRaise.
        try
        {
            var target = Get(state, 1) ?? throw new LuaException("the object was destroyed");
            var key = LuaStack.ToObject(state, 2);
            // Entries of a collection come before members; a key that is neither an entry nor text
            // is a fault.
            if (!ScriptCollections.TryRead(target, key, out var value))
            {
                return ScriptMembers.Read(state, target, key as string ?? throw new LuaException($"{target.GetType().Name} is no list or map"));
            }
            LuaStack.Push(state, value);
            return 1;
        }
        catch (Exception fault)
        {
            return LuaRaise.From(state, fault);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int List(nint state)
    {
        try
        {
            var entries = ScriptCollections.Entries(Get(state, 1) ?? throw new LuaException("the object was destroyed"));
            // Keys and values share positions in two tables. A null value leaves a gap in the
            // second, yet the loop goes on, since a Lua for loop ends only at a nil key.
            ScriptTable.Of(entries.Select(entry => entry.Key)).Push(state);
            ScriptTable.Of(entries.Select(entry => entry.Value)).Push(state);
            return 2;
        }
        catch (Exception fault)
        {
            return LuaRaise.From(state, fault);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Write(nint state)
    {
        try
        {
            var target = Get(state, 1) ?? throw new LuaException("the object was destroyed");
            // Unlike Read, this doesn't ask ScriptCollections: the key goes to ScriptMembers as
            // text.
            ScriptMembers.Write(target, LuaStack.ToText(state, 2) ?? "", LuaStack.ToObject(state, 3));
            return 0;
        }
        catch (Exception fault)
        {
            return LuaRaise.From(state, fault);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Measure(nint state)
    {
        LuaStack.Push(state, ScriptCollections.Count(Get(state, 1)));
        return 1;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Equal(nint state)
    {
        LuaStack.Push(state, ReferenceEquals(Get(state, 1), Get(state, 2)));
        return 1;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Describe(nint state)
    {
        try
        {
            // A destroyed object can still be printed, whereas Read and Write raise an error for
            // it.
            LuaStack.Push(state, Get(state, 1)?.ToString() ?? "nothing");
            return 1;
        }
        catch (Exception fault)
        {
            return LuaRaise.From(state, fault);
        }
    }
}
