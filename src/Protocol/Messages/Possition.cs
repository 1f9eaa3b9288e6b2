using System.Numerics;

namespace tarvo;

public partial class Possition
{
    public Possition()
    {
    }

    /// <param name="position">A point of the scene; it travels in hundredths of a unit.</param>
    /// <param name="rotAngle">The yaw, with 360 degrees as 65535.</param>
    public Possition(Vector3 position, int rotAngle)
    {
        x = (int)(position.X * 100);
        y = (int)(position.Y * 100);
        z = (int)(position.Z * 100);
        dir = rotAngle;
    }
}
