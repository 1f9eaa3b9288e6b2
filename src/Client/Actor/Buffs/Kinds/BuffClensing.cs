namespace Client;

/// <summary>Ends all debuffs.</summary>
public sealed class BuffClensing(ResBuff row) : BaseBuff(row)
{
    public override void Execute() => m_component.ClensingBuffs();
}
