namespace Engine;

/// <summary>
/// An upright capsule that walks: it slides along solids, climbs steps and stays on slopes, but passes through its like. It has no weight
/// of its own; whoever moves it presses it down. Setting the node's position passes through walls.
/// </summary>
public sealed class CharacterController : RoundCollider
{
    /// <summary>Nobody goes further in a frame, not even in a long one. All that stands on the way has to be looked at.</summary>
    private const float LongestWay = 30;

    private static readonly Walker s_walker = new();
    private readonly Vicinity _vicinity = new();

    /// <summary>What is no higher than this, in metres, is walked onto.</summary>
    public float StepHeight = 0.35f;

    /// <summary>The steepest ground that can be climbed, in degrees.</summary>
    public float SlopeLimit = 50;

    /// <summary>What the last move touched.</summary>
    public CollisionFlags Flags { get; private set; }

    /// <summary>Whether the last move ended on the ground.</summary>
    public bool IsGrounded => (Flags & CollisionFlags.Below) != 0;

    /// <summary>Moves the node by this much, as far as solids allow. A controller that is switched off stays where it is.</summary>
    public CollisionFlags Move(Vector3 way)
    {
        Flags = CollisionFlags.None;
        if (!IsRunning || !float.IsFinite(way.LengthSquared()))
        {
            return Flags;
        }
        Place();
        float radius = Shape.Radius, height = (Shape.Half.Y + radius) * 2;
        var feet = Shape.Center - new Vector3(0, height * 0.5f, 0);
        // Sliding along walls, it stays in the circle that has its way as diameter.
        var side = MathF.Sqrt((way.X * way.X) + (way.Z * way.Z));
        if (side > LongestWay)
        {
            way = new(way.X * LongestWay / side, way.Y, way.Z * LongestWay / side);
            side = LongestWay;
        }
        var reach = (side * 0.5f) + radius + 0.05f;
        var middle = feet + new Vector3(way.X * 0.5f, 0, way.Z * 0.5f);
        var min = middle - new Vector3(reach, MathF.Max(-way.Y, 0) + 0.05f, reach);
        var max = middle + new Vector3(reach, height + StepHeight + (side * 1.2f) + MathF.Max(way.Y, 0), reach);
        s_walker.Clear();
        var body = Shape;
        body.Radius = MathF.Max(radius - 0.04f, radius * 0.5f);
        _vicinity.AddTo(s_walker, Node, body, min, max);
        var end = feet;
        Flags = s_walker.Move(ref end, way, radius, height, StepHeight, MathF.Cos(SlopeLimit * (MathF.PI / 180)));
        if (end != feet)
        {
            Node.Position += end - feet;
        }
        return Flags;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        _vicinity.Forget();
    }

    internal override void Place()
    {
        var scale = Vector3.Abs(Node.WorldScale);
        var radius = MathF.Max(Radius * MathF.Max(scale.X, scale.Z), 1e-3f);
        Vector3 half = new(0, MathF.Max((Height * scale.Y * 0.5f) - radius, 0), 0);
        var center = Node.ToWorld(Center);
        Shape = Shape.Capsule(center - half, center + half, radius);
        Shape.Bounds(out Min, out Max);
    }
}
