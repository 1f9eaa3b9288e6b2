namespace Engine;

/// <summary>
/// A box or a capsule as it stands in the world. Both have a centre, three axes and half lengths along them; a capsule has only
/// a half length along its second axis, and a radius round it.
/// </summary>
internal struct Shape
{
    public Vector3 Center;
    public Vector3 X;
    public Vector3 Y;
    public Vector3 Z;
    public Vector3 Half;

    /// <summary>0 for boxes.</summary>
    public float Radius;

    public static Shape Box(Vector3 center, Vector3 half, Quaternion turn) => new()
    {
        Center = center,
        Half = half,
        X = Vector3.Transform(Vector3.UnitX, turn),
        Y = Vector3.Transform(Vector3.UnitY, turn),
        Z = Vector3.Transform(Vector3.UnitZ, turn),
    };

    public static Shape Capsule(Vector3 a, Vector3 b, float radius)
    {
        var way = b - a;
        var length = way.Length();
        return new()
        {
            Center = (a + b) * 0.5f,
            Y = length > 1e-9f ? way / length : Vector3.UnitY,
            Half = new Vector3(0, length * 0.5f, 0),
            Radius = radius,
        };
    }

    public static Shape Sphere(Vector3 center, float radius) => new() { Center = center, Y = Vector3.UnitY, Radius = radius };

    public readonly bool IsRound => Radius > 0;

    public readonly void Bounds(out Vector3 min, out Vector3 max)
    {
        var reach = Vector3.Abs(Y) * Half.Y;
        reach += IsRound ? new Vector3(Radius) : (Vector3.Abs(X) * Half.X) + (Vector3.Abs(Z) * Half.Z);
        min = Center - reach;
        max = Center + reach;
    }

    /// <summary>The corners of one of a box's six sides, clockwise seen from outside.</summary>
    public readonly void Side(int side, out Vector3 a, out Vector3 b, out Vector3 c, out Vector3 d)
    {
        Vector3 x = X * Half.X, y = Y * Half.Y, z = Z * Half.Z;
        (var away, var u, var v) = side switch
        {
            0 => (x, y, z),
            1 => (-x, z, y),
            2 => (y, z, x),
            3 => (-y, x, z),
            4 => (z, x, y),
            _ => (-z, y, x),
        };
        var middle = Center + away;
        a = middle - u - v;
        b = middle + u - v;
        c = middle + u + v;
        d = middle - u + v;
    }

    /// <summary>A world point seen from the centre along the box's axes.</summary>
    public readonly Vector3 Inside(Vector3 point) => InsideDirection(point - Center);

    public readonly Vector3 InsideDirection(Vector3 way) => new(Vector3.Dot(way, X), Vector3.Dot(way, Y), Vector3.Dot(way, Z));
}
