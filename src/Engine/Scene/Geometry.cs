namespace Engine;

/// <summary>
/// The space of the game: left-handed, metres, +x right, +y up, +z forward, angles in degrees as (pitch, yaw, roll).
/// </summary>
public static class Geometry
{
    private const float DegreesToRadians = MathF.PI / 180;

    /// <summary>Equal for the eye: the squared distance is below 1e-10.</summary>
    public static bool Same(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-10f;

    /// <summary>Rolls, then pitches, then turns.</summary>
    public static Quaternion Rotation(Vector3 angles) =>
        Quaternion.CreateFromYawPitchRoll(angles.Y * DegreesToRadians, angles.X * DegreesToRadians, angles.Z * DegreesToRadians);

    public static Quaternion Rotation(float pitch, float yaw, float roll) => Rotation(new Vector3(pitch, yaw, roll));

    /// <summary>The angles of a rotation, each in 0..360.</summary>
    public static Vector3 Angles(Quaternion q)
    {
        var sinPitch = 2 * (q.W * q.X - q.Y * q.Z);
        float pitch, yaw, roll;
        if (MathF.Abs(sinPitch) > 0.999999f)
        {
            pitch = MathF.CopySign(MathF.PI / 2, sinPitch);
            yaw = 2 * MathF.Atan2(q.Y, q.W);
            roll = 0;
        }
        else
        {
            pitch = MathF.Asin(sinPitch);
            yaw = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            roll = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new Vector3(FullCircle(pitch), FullCircle(yaw), FullCircle(roll));
    }

    /// <summary>0 looks along +z, 90 along +x.</summary>
    public static float Yaw(Vector3 direction) => MathF.Atan2(direction.X, direction.Z) / DegreesToRadians;

    /// <summary>The rotation that looks along a direction; none for a zero vector.</summary>
    public static Quaternion Look(Vector3 direction) => Look(direction, Vector3.UnitY);

    public static Quaternion Look(Vector3 direction, Vector3 up)
    {
        if (direction.LengthSquared() < 1e-12f)
        {
            return Quaternion.Identity;
        }
        var forward = Vector3.Normalize(direction);
        var right = Vector3.Cross(up, forward);
        if (right.LengthSquared() < 1e-10f)
        {
            right = Vector3.Cross(MathF.Abs(forward.Y) > 0.9f ? -Vector3.UnitZ * MathF.Sign(forward.Y) : Vector3.UnitY, forward);
        }
        right = Vector3.Normalize(right);
        var top = Vector3.Cross(forward, right);
        return Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0, top.X, top.Y, top.Z, 0, forward.X, forward.Y, forward.Z, 0, 0, 0, 0, 1)));
    }

    /// <summary>Left-handed, to the cube of OpenGL: -1 to 1 on every axis. The opening is vertical, in degrees.</summary>
    public static Matrix4x4 Perspective(float opening, float aspect, float near, float far)
    {
        float y = 1 / MathF.Tan(opening * DegreesToRadians / 2), depth = far - near;
        return new(y / aspect, 0, 0, 0, 0, y, 0, 0, 0, 0, (far + near) / depth, 1, 0, 0, -2 * far * near / depth, 0);
    }

    /// <summary>A camera's projection without perspective.</summary>
    public static Matrix4x4 Orthographic(float halfHeight, float aspect, float near, float far) =>
        new(1 / (halfHeight * aspect), 0, 0, 0, 0, 1 / halfHeight, 0, 0, 0, 0, 2 / (far - near), 0, 0, 0, -(far + near) / (far - near), 1);

    /// <summary>Turns by at most the given degrees.</summary>
    public static Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees)
    {
        var angle = AngleBetween(from, to);
        return angle <= degrees || angle < 1e-4f ? to : Quaternion.Slerp(from, to, degrees / angle);
    }

    public static float AngleBetween(Quaternion a, Quaternion b) =>
        2 * MathF.Acos(Math.Clamp(MathF.Abs(Quaternion.Dot(a, b)), 0, 1)) / DegreesToRadians;

    public static float AngleBetween(Vector3 a, Vector3 b)
    {
        var lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) / DegreesToRadians;
    }

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float distance)
    {
        var way = Vector3.Distance(from, to);
        return way <= distance || way < 1e-9f ? to : from + (to - from) * (distance / way);
    }

    public static float MoveTowards(float from, float to, float distance) =>
        MathF.Abs(to - from) <= distance ? to : from + MathF.CopySign(distance, to - from);

    /// <summary>The short way from one angle to another, above -180 and up to 180 degrees.</summary>
    public static float AngleDifference(float from, float to)
    {
        var difference = (to - from) % 360;
        return difference > 180 ? difference - 360 : difference <= -180 ? difference + 360 : difference;
    }

    public static float Lerp(float from, float to, float t) => from + (to - from) * Math.Clamp(t, 0, 1);

    public static Vector3 Lerp(Vector3 from, Vector3 to, float t) => from + (to - from) * Math.Clamp(t, 0, 1);

    public static float LerpAngle(float from, float to, float t) => from + AngleDifference(from, to) * Math.Clamp(t, 0, 1);

    private static float FullCircle(float radians)
    {
        var degrees = radians / DegreesToRadians;
        return degrees < 0 ? degrees + 360 : degrees >= 360 ? degrees - 360 : degrees;
    }
}
