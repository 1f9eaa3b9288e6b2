/*
 * Maps the console's parameters to simulated memory warnings, one of them a separate variant.
 */
namespace Client;

/// <summary>The console's word "memory": "memory warn" pretends that it runs low.</summary>
public sealed class MemoryGMHandler : IClientGMHandler
{
    public string GetCmd() => "memory";

    public GMCmdResult HandleGMCommand(string[]? parameters)
    {
        switch (parameters)
        {
            case ["warn"]:
                MemoryWarnReporter.SimulateMemoryWarning();
                return new("Done.");
            case ["warn", "andr"]:
                MemoryWarnReporter.SimulateMemoryWarning_Andr();
                return new("Done.");
            // The patterns match the whole array, so null, an empty array or an extra word ends
            // here as well.
            default:
                return new(false);
        }
    }
}
