namespace Client;

/// <summary>The caster gets to his target.</summary>
public sealed class PositionMove(ResSkillPositionMove row, int priority) : BaseEffectInfo(row.StartTime, row.EndTime, priority)
{
    /// <summary>Values of <see cref="m_targetType"/>.</summary>
    public const int OntoTarget = 1, IntoCrowd = 2, BehindTarget = 3, Chase = 4;

    public readonly int m_targetType = row.Type;

    public override int m_type => 13;
}
