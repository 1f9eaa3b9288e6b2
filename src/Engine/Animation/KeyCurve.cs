namespace Engine;

/// <summary>A key of a curve. The slopes say how steeply the curve arrives at the key and leaves it; infinite slopes make a step.</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>A value over time that passes through its keys. Before the first and after the last key it stands still.</summary>
public sealed class KeyCurve
{
    private readonly CurveKey[] _keys;

    public KeyCurve(params ReadOnlySpan<CurveKey> keys)
    {
        _keys = keys.ToArray();
        for (var i = 1; i < _keys.Length; i++)
        {
            var key = _keys[i];
            var at = i;
            while (at > 0 && _keys[at - 1].Time > key.Time)
            {
                _keys[at] = _keys[at - 1];
                at--;
            }
            _keys[at] = key;
        }
    }

    public ReadOnlySpan<CurveKey> Keys => _keys;

    /// <summary>When the curve ends: the time of the last key, 0 without keys.</summary>
    public float EndTime => _keys.Length == 0 ? 0 : _keys[^1].Time;

    /// <summary>A straight line between two points.</summary>
    public static KeyCurve Line(float startTime, float startValue, float endTime, float endValue)
    {
        var slope = endTime == startTime ? 0 : (endValue - startValue) / (endTime - startTime);
        return new KeyCurve(new CurveKey(startTime, startValue, slope, slope), new CurveKey(endTime, endValue, slope, slope));
    }

    /// <summary>A soft start and a soft end between two points.</summary>
    public static KeyCurve Ease(float startTime, float startValue, float endTime, float endValue) =>
        new(new CurveKey(startTime, startValue), new CurveKey(endTime, endValue));

    public float Evaluate(float time)
    {
        if (_keys.Length == 0)
        {
            return 0;
        }
        if (!(time > _keys[0].Time))
        {
            return _keys[0].Value;
        }
        if (time >= _keys[^1].Time)
        {
            return _keys[^1].Value;
        }
        var low = 0;
        var high = _keys.Length - 1;
        while (high - low > 1)
        {
            var middle = (low + high) / 2;
            if (_keys[middle].Time <= time)
            {
                low = middle;
            }
            else
            {
                high = middle;
            }
        }
        var a = _keys[low];
        var b = _keys[high];
        if (float.IsInfinity(a.Out) || float.IsInfinity(b.In))
        {
            return a.Value;
        }
        var span = b.Time - a.Time;
        var t = (time - a.Time) / span;
        var t2 = t * t;
        var t3 = t2 * t;
        return (((2 * t3) - (3 * t2) + 1) * a.Value) + ((t3 - (2 * t2) + t) * span * a.Out)
            + (((3 * t2) - (2 * t3)) * b.Value) + ((t3 - t2) * span * b.In);
    }
}
