namespace Client;

/// <summary>Compares sizes by their area.</summary>
public static class Vector2Util
{
    public static float Bound(Vector2 v) => v.X * v.Y;

    public static Vector2 MaxBound(Vector2 v1, Vector2 v2) => Bound(v1) > Bound(v2) ? v1 : v2;

    /// <summary>True when the first one is the larger.</summary>
    public static bool MaxBound(Vector2 v1, Vector2 v2, out Vector2 maxVec)
    {
        maxVec = MaxBound(v1, v2);
        return Bound(v1) > Bound(v2);
    }
}
