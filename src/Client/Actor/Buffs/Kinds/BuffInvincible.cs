namespace Client;

/// <summary>Nothing hurts.</summary>
public sealed class BuffInvincible(ResBuff row) : BaseBuff(row)
{
    public override void Execute() => HoldState(isOn => Attributes.m_isInvincible = isOn);
}
