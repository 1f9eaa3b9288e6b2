namespace Client;

/// <summary>Commands for the server. Only the local one of a developer's game obeys them.</summary>
public static class GmCommands
{
    /// <param name="line">The command's word, and what it wants to know: "level 30".</param>
    /// <param name="answered">Told whether it was done, and the answer or the refusal in words.</param>
    public static void Send(string line, Action<bool, string>? answered = null)
    {
        if (CNetSys.Instance?.CheckConnected() != true)
        {
            answered?.Invoke(false, "Enter the game first.");
            return;
        }
        var words = line.Trim().Split(' ', 2, StringSplitOptions.TrimEntries);
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_GM_EXECUTE, new() { gmExecute = new() { cmd = words[0], args = words.Length > 1 ? words[1] : "" } },
            answer =>
            {
                TimerSys.Instance.AskForTime();
                answered?.Invoke(true, TextOf(answer) ?? "Done.");
            },
            false,
            refusal => answered?.Invoke(false, TextOf(refusal) ?? $"Refused: {(CS_ERRNO)refusal.head!.errno}"), needPopErrWindow: false);

        static string? TextOf(SCPackage answer) => answer.body?.gmExecute?.text is { Length: > 0 } text ? text : null;
    }
}
