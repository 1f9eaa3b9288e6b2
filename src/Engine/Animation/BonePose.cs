namespace Engine;

/// <summary>Where a clip puts one bone: its local position, rotation and scale.</summary>
public struct BonePose(Vector3 position, Quaternion rotation, Vector3 scale) : IEquatable<BonePose>
{
    public Vector3 Position = position;
    public Quaternion Rotation = rotation;
    public Vector3 Scale = scale;

    public static BonePose Identity => new(Vector3.Zero, Quaternion.Identity, Vector3.One);

    /// <summary>A pose between two others; rotations take the short way.</summary>
    public static void Blend(in BonePose a, in BonePose b, float t, out BonePose result)
    {
        result.Position = a.Position + ((b.Position - a.Position) * t);
        result.Scale = a.Scale + ((b.Scale - a.Scale) * t);
        result.Rotation = Quaternion.Lerp(a.Rotation, b.Rotation, t);
    }

    public readonly bool Equals(BonePose other) =>
        Position == other.Position && Rotation == other.Rotation && Scale == other.Scale;

    public override readonly bool Equals(object? obj) => obj is BonePose other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(Position, Rotation, Scale);
}
