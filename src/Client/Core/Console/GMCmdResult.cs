namespace Client;

/// <summary>What a console command answers.</summary>
public sealed class GMCmdResult
{
    public GMCmdResult(bool succ) => Success = succ;

    public GMCmdResult(string result) => (Success, Result) = (true, result);

    public bool Success { get; }

    public string? Result { get; }
}
