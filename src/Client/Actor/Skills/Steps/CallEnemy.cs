namespace Client;

/// <summary>A skill summons a monster to the caster's side.</summary>
public sealed class CallEnemy(ResSkillCallEnemy row, int priority) : BaseEffectInfo(row.startTime, 0, priority)
{
    public readonly int m_id = row.id;

    /// <summary>0 beside the target, 1 before the caster, 2 by <see cref="m_radius"/> before him.</summary>
    public readonly int m_startPos = row.startPos;

    /// <summary>Seconds that it lives.</summary>
    public readonly float m_duration = row.duration * Constants.TIME_RATIO;

    /// <summary>The caster has no more of them at once.</summary>
    public readonly int m_maxNum = row.maxNum;

    public readonly int m_radius = row.radius;

    /// <summary>1: nothing hurts it.</summary>
    public readonly int m_damageType = row.type;

    public override int m_type => 15;
}
