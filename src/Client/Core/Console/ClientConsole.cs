namespace Client;

/// <summary>Runs the lines that developers type: those that begin with "cli" here, all others at the server.</summary>
public static class ClientConsole
{
    private static readonly Lazy<Dictionary<string, IClientGMHandler>> s_handlers = new(FindHandlers);

    /// <param name="show">Gets the answer, at once or when it has come.</param>
    public static void Run(string line, Action<string> show)
    {
        if (line.Trim().Split(' ')[0] == "cli")
        {
            show(Run(line));
        }
        else
        {
            GmCommands.Send(line, (_, text) => show(text));
        }
    }

    /// <summary>The answer of a "cli" line; empty when there is none.</summary>
    public static string Run(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words is not ["cli", var command, .. var parameters])
        {
            return "invalid client gm cmd";
        }
        if (!s_handlers.Value.TryGetValue(command, out var handler))
        {
            return $"cmd not registered:{command}. There are: {string.Join(", ", s_handlers.Value.Keys.Order())}";
        }
        var answer = handler.HandleGMCommand(parameters.Length == 0 ? null : parameters);
        return answer.Success ? answer.Result ?? "" : "";
    }

    private static Dictionary<string, IClientGMHandler> FindHandlers() =>
        typeof(ClientConsole).Assembly.GetTypes()
            .Where(type => type is { IsAbstract: false } && type.IsAssignableTo(typeof(IClientGMHandler)))
            .Select(type => (IClientGMHandler)Activator.CreateInstance(type)!)
            .ToDictionary(handler => handler.GetCmd());
}
