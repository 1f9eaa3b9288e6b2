/*
 * Answers the console's "memory" command by matching its words exactly and passing them to
 * MemoryWarnReporter.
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
                return new("Simulate memory warning. Done.");
            case ["warn", "andr"]:
                MemoryWarnReporter.SimulateMemoryWarning_Andr();
                return new("Simulate memory warning on android layer. Done.");
            // Null, no words, unknown words and extra words all end here, as the patterns above
            // fix both length and content.
            default:
                return new(false);
        }
    }
}
