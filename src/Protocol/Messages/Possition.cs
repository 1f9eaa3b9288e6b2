using System.Numerics;

namespace tarvo;

/// <summary>A place on its way to the other end: in whole centimetres.</summary>
public partial class Possition
{
    public Possition()
    {
    }

    /// <param name="metres">A point of the scene.</param>
    /// <param name="rotAngle">The yaw, with 360 degrees as 65535.</param>
    public Possition(Vector3 metres, int rotAngle = 0)
    {
        Set(metres);
        dir = rotAngle;
    }

    public Vector3 ToMetres() => new Vector3(x, y, z) / 100;

    public void Set(Vector3 metres) => (x, y, z) = ((int)(metres.X * 100), (int)(metres.Y * 100), (int)(metres.Z * 100));
}
