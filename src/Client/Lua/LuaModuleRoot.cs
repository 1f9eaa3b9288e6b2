namespace Client;

/// <summary>A window's module that a script runs.</summary>
[Pending]
public sealed class LuaModuleRoot : ModuleRoot
{
    /// <summary>Binds the script; false when there is none.</summary>
    public bool InitLua(string luaFile) => false;
}
