namespace Engine;

/// <summary>A place in the world. Stages stand millions of units from the origin, where single precision trembles.</summary>
public readonly record struct Double3(double X, double Y, double Z)
{
    public static implicit operator Double3(Vector3 v) => new(v.X, v.Y, v.Z);

    public static explicit operator Vector3(Double3 v) => new((float)v.X, (float)v.Y, (float)v.Z);

    public static Double3 operator +(Double3 a, Double3 b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);

    /// <summary>The way from b to a; small enough for single precision when both are near each other.</summary>
    public static Vector3 operator -(Double3 a, Double3 b) => new((float)(a.X - b.X), (float)(a.Y - b.Y), (float)(a.Z - b.Z));

    /// <summary>Turns and scales a direction without losing what single precision would.</summary>
    public static Double3 Transform(Vector3 v, in Matrix4x4 m) => new(
        (double)v.X * m.M11 + (double)v.Y * m.M21 + (double)v.Z * m.M31,
        (double)v.X * m.M12 + (double)v.Y * m.M22 + (double)v.Z * m.M32,
        (double)v.X * m.M13 + (double)v.Y * m.M23 + (double)v.Z * m.M33);
}
