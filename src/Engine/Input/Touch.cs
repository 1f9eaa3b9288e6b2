namespace Engine;

/// <summary>A finger, or the held mouse button. It lives from the press to the release and is renewed each frame.</summary>
public sealed class Touch
{
    internal Touch(int id) => Id = id;

    /// <summary>0 is the mouse.</summary>
    public int Id { get; }

    /// <summary>In pixels from the bottom left.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>How far it moved since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>How far it moved since it was pressed.</summary>
    public Vector2 TotalDelta { get; internal set; }

    /// <summary>What it pressed, and what its release goes to; none when nothing was there.</summary>
    public Node? PressedNode { get; internal set; }

    /// <summary>The camera through which it pressed.</summary>
    public EventCamera? Camera { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>Whoever is pressed may change it before the release.</summary>
    public ClickRule ClickRule { get; set; }

    /// <summary>What lies under it now; none over empty ground.</summary>
    public Collider? HitCollider { get; internal set; }

    public Node? HitNode => HitCollider?.Node;

    /// <summary>Where in the world it hits; the last place when it hits nothing.</summary>
    public Vector3 HitPoint { get; internal set; }

    internal bool WasSeen { get; set; }

    /// <summary>Where it points in the plane of a node, in that node's space.</summary>
    public Vector3 PlaceOn(Node node)
    {
        if (Camera?.Camera is not { } camera)
        {
            return default;
        }
        (var start, var direction) = camera.ScreenRay(Position);
        Vector3 from = node.ToLocal(start), way = node.DirectionToLocal(direction);
        return MathF.Abs(way.Z) < 1e-9f ? from : from - way * (from.Z / way.Z);
    }
}
