using System.Numerics;
using Engine;

namespace Gallery.Land;

/// <summary>Keeps the camera behind somebody. Dragging turns it, the wheel brings it nearer.</summary>
internal sealed class FollowEye : Component
{
    public Node? Target;
    public float Yaw;
    public float Pitch = 24;
    public float Distance = 9;

    protected override void OnLateFrame()
    {
        if (Target is not { IsDestroyed: false } target)
        {
            return;
        }
        Distance = Math.Clamp(Distance - Input.Wheel, 3, 20);
        Vector3 middle = target.Position + new Vector3(0, 1.4f, 0);
        Vector3 back = Vector3.Transform(-Vector3.UnitZ, Geometry.Rotation(Pitch, Yaw, 0));
        bool isHidden = Physics.Ray(middle, back, out RayHit wall, Distance, 1 << 8, triggers: false);
        Node.Position = middle + (back * (isHidden ? MathF.Max(wall.Distance - 0.3f, 1.5f) : Distance));
        Node.LookAt(middle);
    }
}
