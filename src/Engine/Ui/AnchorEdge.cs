namespace Engine;

/// <summary>Where one edge lies: a share of the target's size from its left or bottom, and some units more.</summary>
[Stored]
public sealed class AnchorEdge
{
    /// <summary>Without one, the edge stays where it is.</summary>
    public Node? target;

    public float factor;

    public int offset;
}
