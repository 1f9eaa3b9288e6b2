namespace Client;

/// <summary>What a buff reaches, in metres.</summary>
public sealed class CBuffArea(int center = 0, int type = 0, List<int>? attr = null)
{
    public readonly int m_center = center, m_type = type;

    /// <summary>A radius, or width and length.</summary>
    public readonly Vector2 m_areaattr = Constants.VALUE_RATIO * (attr switch { [var x, var y] => new Vector2(x, y), [var x] => new(x, 0), _ => default });
}
