namespace Engine;

/// <summary>A key of a curve. The slopes say how steeply the curve arrives at the key and leaves it; infinite slopes make a step.</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>A value over time that passes through its keys. Before the first and after the last key it stands still.</summary>
public sealed class KeyCurve
{
    private readonly CurveKey[] m_keys;

    public KeyCurve(params ReadOnlySpan<CurveKey> keys)
    {
        m_keys = keys.ToArray();
        for (int i = 1; i < m_keys.Length; i++)
        {
            CurveKey key = m_keys[i];
            int at = i;
            while (at > 0 && m_keys[at - 1].Time > key.Time)
            {
                m_keys[at] = m_keys[at - 1];
                at--;
            }
            m_keys[at] = key;
        }
    }

    public ReadOnlySpan<CurveKey> Keys => m_keys;

    /// <summary>When the curve ends: the time of the last key, 0 without keys.</summary>
    public float EndTime => m_keys.Length == 0 ? 0 : m_keys[^1].Time;

    /// <summary>A straight line between two points.</summary>
    public static KeyCurve Line(float startTime, float startValue, float endTime, float endValue)
    {
        float slope = endTime == startTime ? 0 : (endValue - startValue) / (endTime - startTime);
        return new KeyCurve(new CurveKey(startTime, startValue, slope, slope), new CurveKey(endTime, endValue, slope, slope));
    }

    /// <summary>A soft start and a soft end between two points.</summary>
    public static KeyCurve Ease(float startTime, float startValue, float endTime, float endValue) =>
        new(new CurveKey(startTime, startValue), new CurveKey(endTime, endValue));

    public float Evaluate(float time)
    {
        if (m_keys.Length == 0)
        {
            return 0;
        }
        if (!(time > m_keys[0].Time))
        {
            return m_keys[0].Value;
        }
        if (time >= m_keys[^1].Time)
        {
            return m_keys[^1].Value;
        }
        int low = 0;
        int high = m_keys.Length - 1;
        while (high - low > 1)
        {
            int middle = (low + high) / 2;
            if (m_keys[middle].Time <= time)
            {
                low = middle;
            }
            else
            {
                high = middle;
            }
        }
        CurveKey a = m_keys[low];
        CurveKey b = m_keys[high];
        if (float.IsInfinity(a.Out) || float.IsInfinity(b.In))
        {
            return a.Value;
        }
        float span = b.Time - a.Time;
        float t = (time - a.Time) / span;
        float t2 = t * t;
        float t3 = t2 * t;
        return (((2 * t3) - (3 * t2) + 1) * a.Value) + ((t3 - (2 * t2) + t) * span * a.Out)
            + (((3 * t2) - (2 * t3)) * b.Value) + ((t3 - t2) * span * b.In);
    }
}
