namespace Client;

public static class TARVOVector3
{
    /// <summary>Brings an angle above -180 and up to 180.</summary>
    public static float WrapTo180(float v)
    {
        var r = Math.Clamp(v - (MathF.Floor(v / 360) * 360), 0, 360);
        return r > 180 ? r - 360 : r;
    }

    public static Vector3 WrapTo180(Vector3 v) => new(WrapTo180(v.X), WrapTo180(v.Y), WrapTo180(v.Z));
}
