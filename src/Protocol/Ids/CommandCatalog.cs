using tarvo;

namespace Protocol;

/// <summary>The connections on which a command travels.</summary>
[Flags]
public enum CommandConnections
{
    None = 0,
    Router = 1,
    Logic = 2,
    Area = 4,
    Script = 8,
}

/// <summary>A command and the names of the body fields that its request, answer and push carry.</summary>
public sealed record CommandInfo(CS_CMD Command, CommandConnections Connections, string[] Request, string[] Answer, string[] Push);

/// <summary>All commands of the game protocol.</summary>
public static partial class CommandCatalog
{
    private static readonly Lazy<Dictionary<int, CommandInfo>> s_commands = new(() => CreateCommands().ToDictionary(c => (int)c.Command));

    public static CommandInfo? Find(int command) => s_commands.Value.GetValueOrDefault(command);
}
