namespace Client;

/// <summary>Takes a value from a source to a destination, one step a frame.</summary>
/// <param name="func">Gets source, destination and the progress, which may pass 1 in the last step.</param>
/// <param name="callBackFunc">Gets each new value.</param>
public sealed class Interpolator<T>(Func<T, T, float, T> func, Action<T>? callBackFunc = null)
{
    private readonly Func<T, T, float, T> m_Func = func;
    private readonly Action<T>? m_callBackFunc = callBackFunc;
    private float m_T;
    private bool m_IsStarted;
    private bool m_IsPause;
    private float m_Speed;
    private T m_SrcValue = default!;

    public T m_DestValue { get; private set; } = default!;

    public bool IsStartWorking => m_IsStarted;

    public void Start() => (m_T, m_IsStarted, m_IsPause) = (0, true, false);

    /// <summary>Begins a run of 1 / speed seconds.</summary>
    public void Start(T srcValue, T destValue, float speed)
    {
        (m_SrcValue, m_DestValue, m_Speed) = (srcValue, destValue, speed);
        Start();
    }

    public void Stop() => m_IsStarted = m_IsPause = false;

    public bool IsStop() => !m_IsStarted;

    public void Pause(bool isPause) => m_IsPause = isPause;

    public bool IsPaused() => m_IsPause;

    public bool Update()
    {
        T value = default!;
        return Update(ref value);
    }

    /// <summary>One step; false, and the value stays, while nothing moves.</summary>
    public bool Update(ref T value)
    {
        if (!m_IsStarted || m_IsPause)
        {
            return false;
        }
        if (m_T >= 1)
        {
            return m_IsStarted = false;
        }
        m_T += m_Speed * Clock.Delta;
        value = m_Func(m_SrcValue, m_DestValue, m_T);
        m_callBackFunc?.Invoke(value);
        return true;
    }
}
