namespace Client;

/// <summary>Skills are not interrupted.</summary>
public sealed class BuffSuperArmor(ResBuff row) : BaseBuff(row)
{
    public override void Execute() => HoldState(isOn => Attributes.m_isSkillInterrupt = !isOn);
}
