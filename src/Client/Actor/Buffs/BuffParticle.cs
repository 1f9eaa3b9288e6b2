namespace Client;

/// <summary>An effect that shows a buff.</summary>
public sealed class BuffParticle(ResBuffParticle row)
{
    public const int OnSource = 0, OnTarget = 1, OnPet = 3;

    public readonly string m_name = row.name, m_boneName = row.boneName;
    public readonly int m_target = row.target, m_pos = row.pos;
    public readonly float m_startTime = row.startTime * Constants.TIME_RATIO, m_endTime = row.endTime * Constants.TIME_RATIO;
}
