namespace Engine.Drawing;

/// <summary>The space that a camera sees, as six planes round the camera's place.</summary>
internal readonly struct Frustum
{
    private readonly Vector4 _left, _right, _bottom, _top, _near, _far;

    public Frustum(in Matrix4x4 m)
    {
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41), y = new(m.M12, m.M22, m.M32, m.M42);
        Vector4 z = new(m.M13, m.M23, m.M33, m.M43), w = new(m.M14, m.M24, m.M34, m.M44);
        _left = w + x;
        _right = w - x;
        _bottom = w + y;
        _top = w - y;
        _near = w + z;
        _far = w - z;
    }

    /// <summary>False when a box lies outside. Boxes near a corner may pass though nothing of them is seen.</summary>
    public bool Sees(Vector3 center, Vector3 half) =>
        IsInFront(_left, center, half) && IsInFront(_right, center, half) && IsInFront(_bottom, center, half)
        && IsInFront(_top, center, half) && IsInFront(_near, center, half) && IsInFront(_far, center, half);

    private static bool IsInFront(Vector4 plane, Vector3 center, Vector3 half)
    {
        Vector3 normal = new(plane.X, plane.Y, plane.Z);
        return Vector3.Dot(normal, center) + plane.W + Vector3.Dot(Vector3.Abs(normal), half) >= 0;
    }
}
