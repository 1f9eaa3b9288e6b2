namespace Client;

/// <summary>The console's word "touches": logs where the fingers on the scene are.</summary>
public sealed class TestHandler : IClientGMHandler
{
    public string GetCmd() => "touches";

    public GMCmdResult HandleGMCommand(string[]? parameters)
    {
        var main = TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.primary_ui_window)
            ?? TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.play_ui_window);
        return main?.GetModuleByType(ModuleType.CameraControllModuleType) is CameraControllModule camera ? new($"{camera.PrintTouchs()} touches") : new(false);
    }
}
