namespace Client;

/// <summary>A step of a skill that shows or does something at its time.</summary>
[Pending]
public class BaseEffectInfo(float start = 0, float end = 0, int priority = 0)
{
    public Vector2 m_time = new Vector2(start, end) * Constants.TIME_RATIO;
    public int m_priority = priority;

    public virtual int m_type => 0;
}
