namespace Client;

/// <summary>What the window of an invitation shows, and whom it tells the answer.</summary>
/// <param name="duration">In seconds.</param>
[ScriptVisible]
public sealed record TeamInvitePrompt(string inviterName, string? targetName, Action okCb, Action noCb, int duration)
{
    public void Answer(bool agrees) => (agrees ? okCb : noCb)();
}
