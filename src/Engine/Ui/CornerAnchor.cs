using System.Numerics;

namespace Engine;

/// <summary>Puts its node to a corner, an edge or the middle of the screen.</summary>
public sealed class CornerAnchor : Component
{
    public AnchorSide side = AnchorSide.Center;

    /// <summary>Takes the picture of this camera as the screen, when no <see cref="Rule"/> is installed.</summary>
    public Camera? camera;

    /// <summary>A share of the screen's size, added to the place.</summary>
    public Vector2 relativeOffset;

    /// <summary>In UI units.</summary>
    public Vector2 pixelOffset;

    /// <summary>Not again when the window changes its size.</summary>
    public bool runOnce;

    /// <summary>Seconds to wait after it was switched on.</summary>
    public float delay;

    /// <summary>The world position for a side and a node, all offsets included.</summary>
    public static Func<AnchorSide, Node, Vector3>? Rule { get; set; }

    public void UpdateNow() { }
}
