namespace Client;

/// <summary>The console's word "systemLog": "resource 1" has missing models told in the log, "resource 0" ends that.</summary>
public sealed class SystemLogGMHandler : IClientGMHandler
{
    public string GetCmd() => "systemLog";

    public GMCmdResult HandleGMCommand(string[]? parameters)
    {
        if (parameters is not ["resource", "0" or "1"])
        {
            return new(false);
        }
        ResourceManager.DebugLogEnable = parameters[1] == "1";
        return new("Done.");
    }
}
