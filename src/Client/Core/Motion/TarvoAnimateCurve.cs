namespace Client;

/// <summary>Carries the curve by which an effect flies.</summary>
public sealed class TarvoAnimateCurve : Component
{
    public KeyCurve m_animationCurve = new();

    /// <summary>The curve as recipes write it: "time value" pairs with ";" between them.</summary>
    public string Keys
    {
        set => m_animationCurve = new([.. value.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(pair =>
            ComponentFields.TryConvert(pair, typeof(Vector2), out var key) && key is Vector2 at
                ? new CurveKey(at.X, at.Y) : throw new FormatException($"\"{pair}\" is no time with a value"))]);
    }
}
