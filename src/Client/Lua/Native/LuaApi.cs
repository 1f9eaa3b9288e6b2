/*
 * Binds the C functions of the Lua 5.4 library, which trade values with C# over the stack of a
 * state. A call pushes a function and then its arguments, runs lua_pcallk, reads the results by
 * index and pops them; negative indices count from the top. Values that must outlive the stack are
 * kept in the registry under numbers from luaL_ref. SuppressGCTransition is only fit for brief
 * functions that never call back into C#, so it must not be put on those that can run scripts or
 * collect garbage.
 */
using System.Runtime.InteropServices;

namespace Client;

/// <summary>
/// The functions of the Lua machine. Those that may raise a Lua error outside a protected call are left out: an error that unwinds frames of
/// this program ends it.
/// </summary>
internal static unsafe partial class LuaApi
{
    /// <summary>
    /// A pseudo-index, not a stack slot; it follows from the stack limit Lua is built with
    /// (-1000000 - 1000), so the native library must use the same limit.
    /// </summary>
    public const int Registry = -1001000;
    public const int Globals = 2;
    /// <summary>
    /// Passed to lua_pcallk as the result count to keep all results; compare lua_gettop before and
    /// after to learn how many came.
    /// </summary>
    public const int AllResults = -1;
    public const int None = -1;
    public const int Nil = 0;
    public const int Boolean = 1;
    public const int Number = 3;
    public const int String = 4;
    public const int Table = 5;
    public const int Function = 6;
    public const int UserData = 7;

    private const string Library = "lua54";

    [LibraryImport(Library)]
    public static partial nint luaL_newstate();

    [LibraryImport(Library)]
    public static partial void luaL_openlibs(nint state);

    [LibraryImport(Library)]
    public static partial void lua_close(nint state);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial int lua_gettop(nint state);

    [LibraryImport(Library)]
    public static partial void lua_settop(nint state, int index);

    [LibraryImport(Library)]
    public static partial int lua_checkstack(nint state, int count);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial void lua_pushvalue(nint state, int index);

    /// <summary>
    /// With count 1 the top value moves down to index: value, globals becomes globals, value after
    /// lua_rotate(state, -2, 1).
    /// </summary>
    [LibraryImport(Library)]
    public static partial void lua_rotate(nint state, int index, int count);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial int lua_type(nint state, int index);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial int lua_isinteger(nint state, int index);

    /// <summary>
    /// With 0 for isNumber a failed conversion can't be told from a real 0, so check lua_type
    /// first.
    /// </summary>
    [LibraryImport(Library), SuppressGCTransition]
    public static partial double lua_tonumberx(nint state, int index, nint isNumber);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial long lua_tointegerx(nint state, int index, nint isNumber);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial int lua_toboolean(nint state, int index);

    /// <summary>
    /// Turns a number into text in its own slot, which upsets lua_next if done to a key. The bytes
    /// belong to Lua and last only while the value is kept there; copy them before popping.
    /// </summary>
    [LibraryImport(Library)]
    public static partial byte* lua_tolstring(nint state, int index, out nuint length);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial nint lua_touserdata(nint state, int index);

    [LibraryImport(Library)]
    public static partial nuint lua_rawlen(nint state, int index);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial void lua_pushnil(nint state);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial void lua_pushnumber(nint state, double value);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial void lua_pushinteger(nint state, long value);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial void lua_pushboolean(nint state, int value);

    [LibraryImport(Library)]
    public static partial nint lua_pushlstring(nint state, byte* text, nuint length);

    [LibraryImport(Library)]
    public static partial void lua_pushcclosure(nint state, nint function, int upvalues);

    [LibraryImport(Library)]
    public static partial void lua_createtable(nint state, int items, int fields);

    [LibraryImport(Library)]
    public static partial nint lua_newuserdatauv(nint state, nuint size, int userValues);

    [LibraryImport(Library)]
    public static partial int lua_setmetatable(nint state, int index);

    [LibraryImport(Library)]
    public static partial int lua_getmetatable(nint state, int index);

    [LibraryImport(Library)]
    public static partial int lua_rawequal(nint state, int one, int other);

    [LibraryImport(Library)]
    public static partial int lua_rawget(nint state, int index);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial int lua_rawgeti(nint state, int index, long key);

    [LibraryImport(Library)]
    public static partial void lua_rawset(nint state, int index);

    [LibraryImport(Library)]
    public static partial void lua_rawseti(nint state, int index, long key);

    /// <summary>Only for keys that it gave itself; any other key raises.</summary>
    [LibraryImport(Library)]
    public static partial int lua_next(nint state, int index);

    /// <summary>
    /// Pops the top value and returns the number under which lua_rawgeti finds it again.
    /// </summary>
    [LibraryImport(Library)]
    public static partial int luaL_ref(nint state, int table);

    /// <summary>
    /// The number may be handed out again afterwards, so free it once and don't use it any more.
    /// </summary>
    [LibraryImport(Library)]
    public static partial void luaL_unref(nint state, int table, int reference);

    /// <summary>
    /// Takes the function and its arguments off the stack. 0 means success; otherwise a single
    /// error value is left, whatever results asked for.
    /// </summary>
    [LibraryImport(Library)]
    public static partial int lua_pcallk(nint state, int arguments, int results, int handler, nint context, nint continuation);

    /// <summary>
    /// Only compiles: the function, or an error text, is left on top. Mode "t" refuses precompiled
    /// chunks.
    /// </summary>
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    public static partial int luaL_loadbufferx(nint state, byte* chunk, nuint length, string name, string mode);

    [LibraryImport(Library)]
    public static partial void lua_toclose(nint state, int index);

    /// <summary>
    /// Count 1 gives lua_settop(state, -2), so the value below the top becomes the new top; count 0
    /// gives -1 and changes nothing.
    /// </summary>
    public static void lua_pop(nint state, int count) => lua_settop(state, -count - 1);
}
