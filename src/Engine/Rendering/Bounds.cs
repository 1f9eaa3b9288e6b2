/*
 * Boxes grow from Empty, whose minimum lies above its maximum, so the first With or Union takes
 * the other side's corners unchanged.
 */
namespace Engine;

/// <summary>A box along the axes.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    /// <summary>Holds nothing; the start of a union.</summary>
    public static Bounds Empty => new(new Vector3(float.MaxValue), new Vector3(float.MinValue));

    /// <summary>
    /// X alone decides, since Empty is inverted on every axis; a single point is not empty.
    /// </summary>
    public bool IsEmpty => Min.X > Max.X;

    public Vector3 Center => (Min + Max) / 2;

    public Vector3 Size => IsEmpty ? Vector3.Zero : Max - Min;

    public Bounds With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public Bounds Union(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public bool Contains(Vector3 point) =>
        point.X >= Min.X && point.Y >= Min.Y && point.Z >= Min.Z && point.X <= Max.X && point.Y <= Max.Y && point.Z <= Max.Z;

    /// <summary>The box round this one after a transformation.</summary>
    public Bounds Transformed(in Matrix4x4 m)
    {
        // Size is zero for an empty box, so going on would turn it into a point that counts as
        // filled.
        if (IsEmpty)
        {
            return this;
        }
        Vector3 center = Vector3.Transform(Center, m), half = Size / 2;
        // Absolute values give the farthest corner's reach: half (1, 2, 0) turned 90 degrees about
        // z reaches (2, 1, 0).
        Vector3 reach = new(
            MathF.Abs(m.M11) * half.X + MathF.Abs(m.M21) * half.Y + MathF.Abs(m.M31) * half.Z,
            MathF.Abs(m.M12) * half.X + MathF.Abs(m.M22) * half.Y + MathF.Abs(m.M32) * half.Z,
            MathF.Abs(m.M13) * half.X + MathF.Abs(m.M23) * half.Y + MathF.Abs(m.M33) * half.Z);
        return new(center - reach, center + reach);
    }
}
