namespace Client;

/// <summary>A window that a script runs.</summary>
[Pending]
public class WindowBaseLua : WindowRoot
{
    public static LuaScriptMgr? m_luaMgr;
}
