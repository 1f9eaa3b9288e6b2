namespace Client;

/// <summary>
/// A countdown in seconds: write it to start it, read what is left. It runs on the real clock, on the game clock, which stands while
/// actors are paused, or on the server's.
/// </summary>
[ScriptVisible, ScriptLibrary]
public sealed class TimeCount(bool isRealTime = true)
{
    private readonly bool m_isRealTime = isRealTime;
    private double m_curTime;
    private double m_count;

    /// <summary>For what ends at a time of the server, whose clock may be set meanwhile. Say so before the value.</summary>
    public bool IsServerTime { private get; init; }

    public double lastTime { get; private set; }

    public double leftVaue { get; private set; }

    public double Value
    {
        get
        {
            lastTime = Now - m_curTime;
            leftVaue = m_count - lastTime;
            return Math.Max(leftVaue, 0);
        }
        set
        {
            m_count = value;
            m_curTime = Now;
        }
    }

    private double Now => IsServerTime ? TimerSys.Instance.GetCurrentDoubleTime() : m_isRealTime ? PlayClock.RealTime : PlayClock.GameTime;

    public static TimeCount New(bool isRealTime = true) => new(isRealTime);
}
