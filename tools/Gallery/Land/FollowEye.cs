/*
 * Sets the camera node's place anew in each late frame: on a line behind the target, cut short
 * where ground blocks it, then turned to the target. Drag events only change Yaw and Pitch, which
 * the next late frame reads. Renderers hidden for one frame are kept in a list, so that the next
 * can show them again.
 */
namespace Gallery.Land;

/// <summary>Keeps the camera behind somebody. Dragging turns it, the wheel brings it nearer.</summary>
internal sealed class FollowEye : Component
{
    public Node? Target;
    public float Yaw;
    public float Pitch = 14;
    public float Distance = 8;

    /// <summary>Roofs nearer than this would fill the picture.</summary>
    private const float Elbow = 3;

    private readonly List<Renderer> _hidden = [];
    private Node? _buildings;

    protected override void OnEnabled() => EventCamera.Dragged += Turn;

    protected override void OnDisabled() => EventCamera.Dragged -= Turn;

    protected override void OnLateFrame()
    {
        if (Target is not { IsDestroyed: false } target)
        {
            return;
        }
        Distance = Math.Clamp(Distance - Input.Wheel, 3, 20);
        var middle = target.Position + new Vector3(0, 1.4f, 0);
        var back = Vector3.Transform(-Vector3.UnitZ, Geometry.Rotation(Pitch, Yaw, 0));
        // Keeps half a unit off the ground. At Distance 8 the ray runs 8.5, and a hit at 6 puts
        // the camera at 5.5.
        var free = Physics.Ray(middle, back, out var hill, Distance + 0.5f, Layers.Mask("Ground")) ? hill.Distance - 0.5f : Distance;
        Node.Position = middle + (back * MathF.Max(free, 1));
        // Must follow the line that sets Node.Position, because IsNear measures from there.
        HideBetween(middle, back, free);
        Node.LookAt(middle);
    }

    /// <summary>Houses that stand in the way are not drawn.</summary>
    private void HideBetween(Vector3 middle, Vector3 back, float free)
    {
        foreach (var house in _hidden)
        {
            house.Enabled = true;
        }
        _hidden.Clear();
        var between = Physics.RayAll(middle, back, free + 0.5f, Layers.Mask("Building"));
        foreach (var node in (_buildings ??= Node.Root.FindDeep("Buildings"))?.Children ?? [])
        {
            if (node.Get<Renderer>() is { } house && (IsNear(house.WorldBounds) || between.Any(hit => hit.Node == node)))
            {
                house.Enabled = false;
                _hidden.Add(house);
            }
        }
    }

    /// <summary>
    /// Clamping the camera's position into the box gives the nearest point of the box, so a camera
    /// inside it is at distance 0.
    /// </summary>
    private bool IsNear(Bounds bounds) =>
        Vector3.Distance(Node.Position, Vector3.Clamp(Node.Position, bounds.Min, bounds.Max)) < Elbow;

    private void Turn(Node node, Vector2 delta)
    {
        if (EventCamera.CurrentTouch?.Camera?.Node == Node)
        {
            (Yaw, Pitch) = (Yaw + (delta.X * 0.3f), Math.Clamp(Pitch - (delta.Y * 0.2f), 2, 70));
        }
    }
}
