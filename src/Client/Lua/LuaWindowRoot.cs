namespace Client;

/// <summary>A window that a script runs.</summary>
[Pending]
public class LuaWindowRoot : WindowRoot
{
    /// <summary>Binds the script; false when there is none.</summary>
    public bool InitLua(string scriptName, bool needCreate) => false;
}
