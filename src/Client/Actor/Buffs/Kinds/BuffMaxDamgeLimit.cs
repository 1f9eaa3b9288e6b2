namespace Client;

/// <summary>No hit takes more than a share of all health.</summary>
public sealed class BuffMaxDamgeLimit(ResBuff row) : BaseBuff(row)
{
    public override void Execute() => HoldState(isOn => Attributes.m_MaxDamgeLimit = isOn ? Misc(1) : 1);
}
