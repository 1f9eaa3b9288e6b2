using System.Numerics;

namespace Engine;

public partial class Widget
{
    /// <summary>The panel that draws this widget: the nearest one on its node or above.</summary>
    public Panel? Panel => Node.GetAbove<Panel>();

    /// <summary>Its place in the drawing order of its panel after the last layout; -1 while it isn't drawn.</summary>
    public int DrawnOrder { get; internal set; } = -1;

    /// <summary>The corners in the world: bottom left, top left, top right, bottom right.</summary>
    public void GetWorldCorners(Span<Double3> corners)
    {
        Vector2 min = Min, max = Max;
        corners[0] = Node.ToWorldExact(new(min, 0));
        corners[1] = Node.ToWorldExact(new(min.X, max.Y, 0));
        corners[2] = Node.ToWorldExact(new(max, 0));
        corners[3] = Node.ToWorldExact(new(max.X, min.Y, 0));
    }

    public Vector3[] WorldCorners
    {
        get
        {
            Span<Double3> corners = stackalloc Double3[4];
            GetWorldCorners(corners);
            return [(Vector3)corners[0], (Vector3)corners[1], (Vector3)corners[2], (Vector3)corners[3]];
        }
    }

    /// <summary>Is a point of the world, seen along the node's depth, inside the box?</summary>
    public bool Contains(Double3 point)
    {
        Vector3 local = Node.ToLocal(point);
        Vector2 min = Min, max = Max;
        return local.X >= min.X && local.X <= max.X && local.Y >= min.Y && local.Y <= max.Y;
    }

    /// <summary>Tells the panel to draw this widget anew.</summary>
    public void Changed() => Panel?.DrawAgain();
}
