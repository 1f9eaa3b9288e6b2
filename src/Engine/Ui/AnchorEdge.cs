namespace Engine;

/// <summary>Where one edge lies: a share of the target's size from its left or bottom, and some units more.</summary>
[Stored]
public sealed class AnchorEdge
{
    /// <summary>What the edge keeps to; without a target it stays where it is.</summary>
    public Node? target;

    public float factor;

    public int offset;
}
