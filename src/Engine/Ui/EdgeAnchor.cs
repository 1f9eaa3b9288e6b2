using System.Numerics;

namespace Engine;

/// <summary>
/// Ties the edges of the widget on its node to other nodes. Applied when switched on and on demand; in the layout pass only after an
/// offset or a target changed, so that code can also move the node by hand.
/// </summary>
public sealed class EdgeAnchor : Component
{
    public AnchorEdge left = new();
    public AnchorEdge right = new() { factor = 1 };
    public AnchorEdge bottom = new();
    public AnchorEdge top = new() { factor = 1 };

    /// <summary>One target for all four edges.</summary>
    public void SetTarget(Node? target) => left.target = right.target = bottom.target = top.target = target;

    public void UpdateNow() { }
}
