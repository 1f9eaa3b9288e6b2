namespace Client;

/// <summary>What a skill summons.</summary>
public sealed class CallEnemy
{
    public int m_id;
    public Vector3 m_startPos;
    public float m_duration;
    public int m_maxNum;
    public float m_radius;
    public int m_damageType;
}
