namespace Client;

/// <summary>One script machine with everything that scripts may call.</summary>
[Pending]
public sealed class LuaScriptMgr
{
    public void Start() { }
}
