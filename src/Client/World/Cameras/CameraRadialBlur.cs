namespace Client;

public enum RadialBlurType
{
    enhance = 0,
    reduce = 1,
}

/// <summary>Blurs the picture towards its edges, between two times in milliseconds.</summary>
public sealed class CameraRadialBlur
{
    public int m_startTime;
    public int m_endTime;
    public int m_maxBlurDistance;
    public int m_strength;
    public int m_priority;
}
