namespace Client;

/// <summary>Death.</summary>
public sealed class BuffSuicide(ResBuff row) : BaseBuff(row)
{
    public override void Execute()
    {
        Data.m_currentHP = 0;
        Kill(null);
    }
}
