namespace Client;

/// <summary>A countdown in whole seconds on the device's wall clock.</summary>
public sealed class TimeValue
{
    private int m_avoidTime;
    private DateTime m_avoidLastOpTime;

    public int Value
    {
        get
        {
            // When the clock is set back, the count begins anew: it would last for so much longer.
            m_avoidLastOpTime = m_avoidLastOpTime < Clock.Now ? m_avoidLastOpTime : Clock.Now;
            return (int)Math.Max(0, m_avoidTime - (long)(Clock.Now - m_avoidLastOpTime).TotalSeconds);
        }
        set
        {
            m_avoidLastOpTime = Clock.Now;
            m_avoidTime = value;
        }
    }

    public override string ToString()
    {
        var left = Value;
        return $"{left / 3600:00}:{left % 3600 / 60:00}:{left % 60:00}";
    }

    /// <summary>Minutes and seconds; whole hours are not shown.</summary>
    public string ToShortString()
    {
        var left = Value;
        return $"{left % 3600 / 60:00}:{left % 60:00}";
    }
}
