namespace Client;

/// <summary>The console's word "FlareNumChange": shows the scene's next flare.</summary>
public sealed class FlareGMHandler : IClientGMHandler
{
    public string GetCmd() => "FlareNumChange";

    public GMCmdResult HandleGMCommand(string[]? parameters)
    {
        ProFlareSetUpController.Instance?.TestEffect();
        return new(ProFlareSetUpController.Instance is { } flares ? $"Flare {flares.CurWorkIndex}." : "This scene has no flares.");
    }
}
