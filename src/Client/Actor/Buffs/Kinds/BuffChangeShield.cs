namespace Client;

/// <summary>A shield that hits use up. A second one replaces the first.</summary>
public sealed class BuffChangeShield(ResBuff row) : BaseBuff(row)
{
    public override void Execute() => HoldState(isOn => Data.SetValue(
        CreatureAttributeType.ShieldValue, CreatureAttributeValueType.BuffEffect, !isOn ? 0 : IsFixed ? Misc(1) : Data.m_currentHP * Misc(1)));
}
