namespace Client;

/// <summary>The requests and pushes of the logic server, where the role lives.</summary>
public sealed class LogicNetStateConnect(string key) : NetStateConnectBase(key)
{
    protected override void HandleByScripts(SCPackage msg) => LuaRootSys.Instance.HandleLuaSuccCallBack(msg);
}
