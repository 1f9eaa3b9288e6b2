/*
 * Hands the console's word on to the shared TableLoader; after "unloadall" a table is still read
 * again when it is next asked for.
 */
namespace Client;

/// <summary>The console's word "table": unloads or reads all tables.</summary>
public sealed class TableLoaderGMHandler : IClientGMHandler
{
    public string GetCmd() => "table";

    public GMCmdResult HandleGMCommand(string[]? parameters)
    {
        // Null or empty parameters become null and fail like an unknown word; words after the
        // first are ignored.
        switch (parameters is [var word, ..] ? word : null)
        {
            case "unloadall":
                TableLoader.Instance.UnLoadAllTable();
                return new("Done.");
            case "loadall":
                TableLoader.Instance.LoadAllTable();
                return new("Done.");
            default:
                return new(false);
        }
    }
}
