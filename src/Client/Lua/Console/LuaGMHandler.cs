namespace Client;

/// <summary>"cli lua" opens the console of the scripts.</summary>
public sealed class LuaGMHandler : IClientGMHandler
{
    public string GetCmd() => "lua";

    public GMCmdResult HandleGMCommand(string[]? parameters)
    {
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.lua_ui_window, true);
        return new("Done");
    }
}
