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

    /// <summary>The box round all active widgets of a node, in its parent's space. Scales do not count.</summary>
    public static (System.Numerics.Vector2 Min, System.Numerics.Vector2 Max) GetRect(Node node) => TarvoUITools.GetRect(node, withIgnored: true);

    public void UpdatePosition()
    {
        if (m_nextToTheObject is not { IsDestroyed: false } neighbour)
        {
            return;
        }
        var (other, own) = (GetRect(neighbour), GetRect(Node));
        var way = m_adaptType switch
        {
            AdaptType.Horizontal_left => (other.Max.X - own.Min.X + m_offsetX, 0f),
            AdaptType.Vertical_top => (0f, other.Min.Y - own.Max.Y - m_offsetY),
            AdaptType.Horizontal_right => (other.Min.X - own.Max.X - m_offsetX, 0f),
            _ => (0f, other.Max.Y - own.Min.Y + m_offsetY),
        };
        Node.LocalPosition += new System.Numerics.Vector3(way.Item1, way.Item2, 0);
    }

    protected override void OnFixedStep() => UpdatePosition();
}
