namespace Client;

/// <summary>The console's word "update": which version of the tables has arrived.</summary>
public sealed class UpdateTestGMHandler : IClientGMHandler
{
    public string GetCmd() => "update";

    public GMCmdResult HandleGMCommand(string[]? parameters) => TableLoader.Instance.Find<ResUpdateTest>(1) is { } row ? new(row.title) : new(false);
}
