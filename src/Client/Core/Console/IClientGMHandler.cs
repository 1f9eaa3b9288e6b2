namespace Client;

/// <summary>Answers one command word of the developer console.</summary>
public interface IClientGMHandler
{
    string GetCmd();

    /// <param name="parameters">The words behind the command word; null when there are none.</param>
    GMCmdResult HandleGMCommand(string[]? parameters);
}
