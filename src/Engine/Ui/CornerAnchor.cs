namespace Engine;

/// <summary>Puts its node to a corner, an edge or the middle of the screen, again whenever the window changes its size.</summary>
public sealed class CornerAnchor : Component
{
    private static readonly List<CornerAnchor> s_running = [];

    public AnchorSide side = AnchorSide.Center;

    /// <summary>Whose picture is the screen, when it follows no <see cref="Rule"/>; none for the one that the root fills.</summary>
    public Camera? camera;

    /// <summary>A share of the screen's size, added to the place.</summary>
    public Vector2 relativeOffset;

    /// <summary>In UI units.</summary>
    public Vector2 pixelOffset;

    /// <summary>Leave the node where it is when it is switched on again, so that code can move it.</summary>
    public bool runOnce;

    /// <summary>Follow the <see cref="Rule"/>, if there is one.</summary>
    public bool usesRule = true;

    /// <summary>Seconds to wait after it was switched on.</summary>
    public float delay;

    private Vector2 _screen;
    private double _due;

    static CornerAnchor()
    {
        GameLoop.At(FrameStage.Layout, LayoutAll);
        GameLoop.Resetting += s_running.Clear;
    }

    /// <summary>The world position for a side and a node, all offsets included.</summary>
    public static Func<AnchorSide, Node, Vector3>? Rule { get; set; }

    public void UpdateNow()
    {
        _screen = App.ScreenSize;
        _due = 0;
        Node.Position = usesRule && Rule is { } rule ? rule(side, Node) : Own();
    }

    protected override void OnEnabled()
    {
        s_running.Add(this);
        if (delay > 0)
        {
            _due = Clock.Time + delay;
        }
        else if (!runOnce || _screen != App.ScreenSize)
        {
            UpdateNow();
        }
    }

    protected override void OnDisabled() => s_running.Remove(this);

    private static void LayoutAll()
    {
        for (var i = 0; i < s_running.Count; i++)
        {
            var anchor = s_running[i];
            if (anchor._due > 0 ? Clock.Time >= anchor._due : anchor._screen != App.ScreenSize)
            {
                GameLoop.Guarded(anchor.UpdateNow, "placing a corner anchor");
            }
        }
    }

    private Vector3 Own()
    {
        var center = camera?.Node ?? Node.GetAbove<UiRoot>()?.Node;
        var size = camera is { Orthographic: true } ? new Vector2(camera.Aspect, 1) * (camera.HalfHeight * 2 / camera.Node.WorldScale.Y)
            : App.ScreenSize / UiRoot.PixelScale;
        var x = side is AnchorSide.BottomLeft or AnchorSide.Left or AnchorSide.TopLeft ? -1
            : side is AnchorSide.TopRight or AnchorSide.Right or AnchorSide.BottomRight ? 1 : 0;
        var y = side is AnchorSide.BottomLeft or AnchorSide.Bottom or AnchorSide.BottomRight ? -1
            : side is AnchorSide.TopLeft or AnchorSide.Top or AnchorSide.TopRight ? 1 : 0;
        var place = size * (new Vector2(x, y) / 2 + relativeOffset) + pixelOffset;
        Vector3 local = new(MathF.Round(place.X), MathF.Round(place.Y), 0);
        return center?.ToWorld(local) ?? local;
    }
}
