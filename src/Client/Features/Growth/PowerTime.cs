namespace Client;

/// <summary>A counter that gains a point in each interval until it is full. Every reading brings it up to date.</summary>
/// <param name="MaxValue">Where it stops.</param>
/// <param name="IntervalTime">Seconds for a point.</param>
/// <param name="CurValue">Where it stands.</param>
/// <param name="NextTime">Milliseconds of the running interval that have passed.</param>
/// <param name="eventType">Raised when it changes.</param>
public sealed class PowerTime(int MaxValue, int IntervalTime, int CurValue, int NextTime, Event<int>? eventType)
{
    private const int StaminaOfTopBar = 3;

    private int m_MaxValue = MaxValue, m_CurValue = CurValue;
    private DateTime m_StartTime = Clock.UtcNow.AddMilliseconds(-NextTime);

    public int MaxValue
    {
        get => m_MaxValue;
        set
        {
            Refresh();
            m_MaxValue = value;
            Refresh();
        }
    }

    public int CurValue
    {
        get
        {
            Refresh();
            return m_CurValue;
        }
    }

    public bool IsFull => CurValue >= m_MaxValue;

    /// <summary>Seconds to the next point.</summary>
    public int NextTime => IsFull ? 0 : IntervalTime - (int)Passed;

    public string NextTimeStr => IsFull ? "" : TarvoTools.GetSecToStr(NextTime, true);

    public string FullTimeStr => IsFull ? "" : TarvoTools.GetSecToStr((int)((IntervalTime * (m_MaxValue - m_CurValue)) - Passed), true);

    private double Passed => (Clock.UtcNow - m_StartTime).TotalSeconds;

    public static string TimeToStr(int time)
    {
        const int Hours = 400591, Minutes = 400191, NoMinutes = 400592, Seconds = 400192;
        var (hours, rest) = time > 3600 ? Math.DivRem(time, 3600) : (0, time);
        return (hours > 0 ? hours + TextData.GetText(Hours) : "")
            + (rest > 59 ? (rest / 60) + TextData.GetText(Minutes) : hours > 0 ? TextData.GetText(NoMinutes) : "")
            + (rest % 60) + TextData.GetText(Seconds);
    }

    /// <returns>False when more was taken than there is; nothing is left then.</returns>
    public bool Add(int sub)
    {
        var sum = CurValue + sub;
        m_CurValue = Math.Max(sum, 0);
        if (sum >= 0 && sub != 0)
        {
            Tell();
            Refresh();
        }
        return sum >= 0;
    }

    /// <summary>Takes over the true figure. A point that has come early is not counted again when the interval ends here.</summary>
    public void Set(int value)
    {
        const int Early = 10;
        if (value > CurValue && Passed > IntervalTime - Early)
        {
            m_StartTime = Clock.UtcNow;
        }
        Add(value - m_CurValue);
    }

    public void Refresh()
    {
        // When the clock is set back, the interval begins anew.
        m_StartTime = m_StartTime < Clock.UtcNow ? m_StartTime : Clock.UtcNow;
        var points = m_CurValue > m_MaxValue ? 0 : (int)(Passed / IntervalTime);
        if (m_CurValue + points >= m_MaxValue)
        {
            (m_CurValue, m_StartTime) = (Math.Max(m_CurValue, m_MaxValue), Clock.UtcNow);
        }
        else
        {
            (m_CurValue, m_StartTime) = (m_CurValue + points, m_StartTime.AddSeconds(points * IntervalTime));
        }
        if (points != 0)
        {
            Tell();
        }
    }

    private void Tell()
    {
        if (eventType is { } told)
        {
            EventSys.Instance.AddEventNow(told, StaminaOfTopBar);
        }
    }
}
