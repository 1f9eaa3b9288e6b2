namespace Client;

/// <summary>Runs the lines that developers type into the console: "cli", a command word, and what the command wants to know.</summary>
public static class ClientConsole
{
    private static readonly Lazy<Dictionary<string, IClientGMHandler>> s_handlers = new(FindHandlers);

    /// <summary>The answer to show; empty when there is none.</summary>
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
