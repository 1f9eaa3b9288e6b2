namespace Client;

/// <summary>"cli luamem sample" notes what the scripts hold; "cli luamem compare" tells what has grown since.</summary>
public sealed class LuaMemGMHandle : IClientGMHandler
{
    public string GetCmd() => "luamem";

    public GMCmdResult HandleGMCommand(string[]? parameters)
    {
        if (parameters is not [var what, ..])
        {
            return new(false);
        }
        var results = what switch
        {
            "sample" => LuaScriptMgr.Instance?.CallLuaFunction("MemSys.Sample"),
            "compare" => LuaScriptMgr.Instance?.CallLuaFunction("MemSys.Compare"),
            _ => null,
        };
        var (kilobytes, number) = results is [double memory, double sample] ? ((long)memory, (int)sample) : (0, 0);
        var report = what == "compare" && TarvoTools.ReadFile(ScriptMemory.ReportFile(number)) is { } bytes ? System.Text.Encoding.UTF8.GetString(bytes) : "";
        return new($"Mem:{kilobytes}KB\n{report}");
    }
}
