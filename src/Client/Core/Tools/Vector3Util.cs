using tools.MapData;

namespace Client;

/// <summary>Turns the vectors of maps, tables and messages into the engine's.</summary>
public static class Vector3Util
{
    public static Vector3 Vector3(ReqVector3 v) => new(v.x, v.y, v.z);

    public static Vector3 Vector3(ResVector3 v) => new(v.x, v.y, v.z);

    /// <summary>The numbers as they are: a position travels in hundredths.</summary>
    public static Vector3 Vector3(Possition v) => new(v.x, v.y, v.z);

    public static Vector3 Position(Possition v) => Vector3(v);

    public static Vector3 Rotation(Rotation r) => new(r.x, r.y, r.z);

    /// <summary>One of 16 directions for a yaw of 0 to 360 degrees; 16 stands for 0 again.</summary>
    public static int GetDirectionByEulers(Vector3 euler) => (int)((euler.Y / 22.5f) + 0.5f);

    /// <summary>Near each other on the ground; heights don't count.</summary>
    public static bool EqualsLa(Vector3 v1, Vector3 v2, float deviation) =>
        MathF.Abs(v1.X - v2.X) <= deviation && MathF.Abs(v1.Z - v2.Z) <= deviation;
}
