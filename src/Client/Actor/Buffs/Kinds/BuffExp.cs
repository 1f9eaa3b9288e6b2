namespace Client;

/// <summary>More experience, which the server gives.</summary>
public sealed class BuffExp(ResBuff row) : BaseBuff(row)
{
    public override void Execute() { }
}
