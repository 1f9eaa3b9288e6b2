namespace Client;

/// <summary>A mark on the ground where a blow will land.</summary>
public sealed class Warning(ResSkillWarning row, int priority) : BaseEffectInfo(row.StartTime, row.EndTime, priority)
{
    /// <summary>0 at the caster, 1 at his target, 3 at a given actor.</summary>
    public readonly int m_warningTarget = row.Target;

    /// <summary>A <see cref="WarningHandle.WarningType"/>.</summary>
    public readonly int m_warningType = row.Type;

    /// <summary>Width and length; of a circle its size and how far ahead it lies.</summary>
    public readonly float m_scaleX = row.ScaleX * Constants.VALUE_RATIO, m_scaleY = row.ScaleZ * Constants.VALUE_RATIO;

    public override int m_type => 12;
}
