namespace Client;

/// <summary>The camera swings to and fro.</summary>
public sealed class ShakeCamera : BaseEffectInfo
{
    /// <summary>The swings go in directions between these two, in degrees: 0 is up, 90 to the right.</summary>
    public int m_StartAngle, m_AngleRange;

    /// <summary>Metres for a swing, and by how many it may fall short.</summary>
    public float m_Strength, m_Random;

    /// <summary>Seconds for a swing.</summary>
    public float m_Duraction;

    public ShakeCamera() { }

    /// <summary>The jolt of a hit, in seconds and metres.</summary>
    public ShakeCamera(float time, float strength) => (m_time, m_Strength, m_Duraction) = (new(0, time), strength, 0.07f);

    /// <summary>A shake by its values in the tables, which are thousandths.</summary>
    public ShakeCamera(int start, int end, int startAngle, int angleRange, int strength, int duraction, int random, int priority)
        : base(start, end, priority)
    {
        (m_StartAngle, m_AngleRange) = (startAngle, angleRange);
        (m_Strength, m_Duraction, m_Random) = (strength * Constants.VALUE_RATIO, duraction * Constants.VALUE_RATIO, random * Constants.VALUE_RATIO);
    }

    public override int m_type => 3;
}
