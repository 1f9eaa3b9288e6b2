namespace Client;

/// <summary>One script machine with everything that scripts may call.</summary>
[Pending]
public sealed class LuaScriptMgr
{
    public void Start() { }

    /// <summary>Calls a script function by its dotted name. Without such a function nothing happens.</summary>
    public object[]? CallLuaFunction(string name, params object?[] args) => null;
}
