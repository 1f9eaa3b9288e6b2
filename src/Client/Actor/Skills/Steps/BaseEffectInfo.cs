namespace Client;

/// <summary>A step of a skill that shows or does something at its time. The handle of its kind carries it out.</summary>
public abstract class BaseEffectInfo : IComparable<BaseEffectInfo>
{
    /// <summary>Rather so much too early than a frame too late.</summary>
    private const float Early = 0.01f;

    public Phase m_curPhase;

    /// <summary>The cast that it belongs to, and when that began on the game clock.</summary>
    public int m_skillSeq;

    public float m_SkillStartPlayTime;

    /// <summary>Start and end, in seconds after the beginning of the cast.</summary>
    public Vector2 m_time;

    /// <summary>The caster's speed of attack.</summary>
    public float m_speedAdd;

    /// <summary>Its handle is called in every frame.</summary>
    public bool m_IsUpdate;

    public int m_priority;

    protected BaseEffectInfo() { }

    /// <summary>The times in milliseconds, as the tables have them.</summary>
    protected BaseEffectInfo(float start, float end, int priority) => (m_time, m_priority) = (new Vector2(start, end) * Constants.TIME_RATIO, priority);

    public enum Phase
    {
        Queueing = 0,
        Waiting = 1,
        Using = 2,
        Invalid = 3,
    }

    /// <summary>The place of its handle in the fight logic's list.</summary>
    public abstract int m_type { get; }

    public float StartTime => m_SkillStartPlayTime + m_time.X;

    public float EndTime => m_SkillStartPlayTime + m_time.Y;

    public float Duration => m_time.Y - m_time.X;

    public bool CheckTimeStart() => GameRoot.m_gameTime >= StartTime - Early;

    public bool CheckIsEnd() => GameRoot.m_gameTime > EndTime;

    /// <summary>The later one comes first.</summary>
    public int CompareTo(BaseEffectInfo? other) => other == null ? -1 : -StartTime.CompareTo(other.StartTime);

    /// <summary>A copy of the step that is not yet under way.</summary>
    public virtual BaseEffectInfo Clone()
    {
        var copy = (BaseEffectInfo)MemberwiseClone();
        (copy.m_curPhase, copy.m_IsUpdate) = (Phase.Queueing, false);
        return copy;
    }
}
