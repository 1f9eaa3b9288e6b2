namespace Client;

/// <summary>Keeps its node beside another one, whatever both hold. They should share a parent.</summary>
public sealed class TarvoAdaptPosition : Component
{
    public Node? m_nextToTheObject;

    /// <summary>On which side of this node the other one lies.</summary>
    public AdaptType m_adaptType;

    public int m_offsetX;
    public int m_offsetY;

    public enum AdaptType
    {
        Horizontal_left = 0,
        Vertical_top = 1,
        Horizontal_right = 2,
        Vertical_bottom = 3,
    }

    /// <summary>The box round all active widgets of a node, in its parent's space: left, bottom, right and top. Scales do not count.</summary>
    public static (float MinX, float MinY, float MaxX, float MaxY) GetRect(Node node)
    {
        const float Far = 65536;
        var (minX, minY, maxX, maxY) = (Far, Far, -Far, -Far);
        foreach (var widget in node.GetAllBelow<Widget>())
        {
            float x = 0, y = 0;
            for (var at = widget.Node; at != null; at = ReferenceEquals(at, node) ? null : at.Parent)
            {
                x += at.LocalPosition.X;
                y += at.LocalPosition.Y;
            }
            var (min, max) = (widget.Min, widget.Max);
            (minX, maxX) = (Math.Min(minX, x + min.X), Math.Max(maxX, x + max.X));
            (minY, maxY) = (Math.Min(minY, y + min.Y), Math.Max(maxY, y + max.Y));
        }
        return (minX, minY, maxX, maxY);
    }

    public void UpdatePosition()
    {
        if (m_nextToTheObject is not { IsDestroyed: false } neighbour)
        {
            return;
        }
        var (other, own) = (GetRect(neighbour), GetRect(Node));
        var way = m_adaptType switch
        {
            AdaptType.Horizontal_left => (other.MaxX - own.MinX + m_offsetX, 0f),
            AdaptType.Vertical_top => (0f, other.MinY - own.MaxY - m_offsetY),
            AdaptType.Horizontal_right => (other.MinX - own.MaxX - m_offsetX, 0f),
            _ => (0f, other.MaxY - own.MinY + m_offsetY),
        };
        Node.LocalPosition += new System.Numerics.Vector3(way.Item1, way.Item2, 0);
    }

    protected override void OnFixedStep() => UpdatePosition();
}
