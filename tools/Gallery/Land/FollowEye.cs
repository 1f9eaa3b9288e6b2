using System.Numerics;
using Engine;

namespace Gallery.Land;

/// <summary>Keeps the camera behind somebody. Dragging turns it, the wheel brings it nearer.</summary>
internal sealed class FollowEye : Component
{
    /// <summary>The layer of land and houses.</summary>
    private const int Solid = 1 << 8;

    public Node? Target;
    public float Yaw;
    public float Pitch = 14;
    public float Distance = 8;

    protected override void OnEnabled() => EventCamera.Dragged += Turn;

    protected override void OnDisabled() => EventCamera.Dragged -= Turn;

    protected override void OnLateFrame()
    {
        if (Target is not { IsDestroyed: false } target)
        {
            return;
        }
        Distance = Math.Clamp(Distance - Input.Wheel, 3, 20);
        Vector3 middle = target.Position + new Vector3(0, 1.4f, 0);
        Vector3 best = default;
        float free = 0;
        // Where a house stands in the way, look over it, or else from as far as there is room.
        for (float pitch = Pitch; pitch <= 80 && free < MathF.Min(Distance, 3); pitch += 6)
        {
            Vector3 back = Vector3.Transform(-Vector3.UnitZ, Geometry.Rotation(pitch, Yaw, 0));
            float room = Physics.Ray(middle, back, out RayHit wall, Distance + 0.5f, Solid, triggers: false) ? wall.Distance - 0.5f : Distance;
            if (room > free)
            {
                (best, free) = (back, room);
            }
        }
        Node.Position = middle + (best * MathF.Max(free, 1));
        Node.LookAt(middle);
    }

    private void Turn(Node node, Vector2 delta)
    {
        if (EventCamera.CurrentTouch?.Camera?.Node == Node)
        {
            (Yaw, Pitch) = (Yaw + (delta.X * 0.3f), Math.Clamp(Pitch - (delta.Y * 0.2f), 2, 70));
        }
    }
}
