namespace Client;

/// <summary>The hero's evil value and its penalty, for scripts.</summary>
[ScriptVisible]
public sealed class EvilInfo(int evil, string? penalty)
{
    public readonly int curEvil = evil;
    public readonly string? debuffStr = penalty;
}
