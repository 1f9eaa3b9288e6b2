namespace Client;

/// <summary>The whole world slows down, so that the step takes as long as its row says.</summary>
public sealed class BulletTime(ResSkillDisplayBulletTime row, int priority) : BaseEffectInfo(row.Start, row.End, priority)
{
    public readonly float m_timeScale = (row.End - row.Start) / (float)row.Last;

    /// <summary>It was this one that slowed the world.</summary>
    internal bool m_isInForce;

    public override int m_type => 8;
}
