namespace Client;

/// <summary>The weapon is in some state for a while.</summary>
public sealed class WeaponAnim(ResSkillDisplayWeaponAnim row, int priority) : BaseEffectInfo(row.StartTime, row.EndTime, priority)
{
    public readonly int m_state = row.State;

    public override int m_type => 7;
}
