namespace Engine;

/// <summary>
/// Ties the edges of the widget on its node to other nodes. Applied when switched on and on demand; in the layout pass only after an
/// offset or a target changed, so that code can also move the node by hand.
/// </summary>
public sealed class EdgeAnchor : Component
{
    private static readonly List<EdgeAnchor> s_running = [];

    public AnchorEdge left = new();
    public AnchorEdge right = new() { factor = 1 };
    public AnchorEdge bottom = new();
    public AnchorEdge top = new() { factor = 1 };

    private Vector4 _applied = new(float.NaN);

    static EdgeAnchor()
    {
        GameLoop.At(FrameStage.Layout, LayoutAll);
        GameLoop.Resetting += s_running.Clear;
    }

    /// <summary>One target for all four edges.</summary>
    public void SetTarget(Node? target) => left.target = right.target = bottom.target = top.target = target;

    public void UpdateNow()
    {
        var wanted = Wanted();
        _applied = wanted;
        var widget = Node.Get<Widget>();
        Vector2 share = widget?.PivotShare ?? default, size = widget?.Size ?? default;
        var place = Node.LocalPosition;
        (var x, var width) = Place(left, right, wanted.X, wanted.Z, place.X, share.X, size.X);
        (var y, var height) = Place(bottom, top, wanted.Y, wanted.W, place.Y, share.Y, size.Y);
        if (widget is not null && size != new Vector2(width, height))
        {
            widget.Size = new(width, height);
        }
        Node.LocalPosition = new(x, y, place.Z);
    }

    protected override void OnEnabled()
    {
        s_running.Add(this);
        UpdateNow();
    }

    protected override void OnDisabled() => s_running.Remove(this);

    private static void LayoutAll()
    {
        for (var i = 0; i < s_running.Count; i++)
        {
            if (Vector4.DistanceSquared(s_running[i].Wanted(), s_running[i]._applied) > 1e-4f)
            {
                s_running[i].UpdateNow();
            }
        }
    }

    private static (float Place, float Size) Place(AnchorEdge low, AnchorEdge high, float from, float to, float place, float share, float size)
    {
        bool hasLow = low.target != null, hasHigh = high.target != null;
        if (hasLow && hasHigh)
        {
            size = MathF.Max(MathF.Round(to - from), 0);
        }
        return (hasLow ? MathF.Round(from) + size * share : hasHigh ? MathF.Round(to) - size * (1 - share) : place, size);
    }

    /// <summary>Left, bottom, right and top in the parent's space; 0 for an edge without a target.</summary>
    private Vector4 Wanted()
    {
        Vector4 horizontal = Box(left.target), vertical = ReferenceEquals(bottom.target, left.target) ? horizontal : Box(bottom.target);
        var right = ReferenceEquals(this.right.target, left.target) ? horizontal : Box(this.right.target);
        var top = ReferenceEquals(this.top.target, bottom.target) ? vertical : Box(this.top.target);
        return new(
            Between(horizontal.X, horizontal.Z, left), Between(vertical.Y, vertical.W, bottom),
            Between(right.X, right.Z, this.right), Between(top.Y, top.W, this.top));
    }

    private static float Between(float from, float to, AnchorEdge edge) => from + (to - from) * edge.factor + (edge.target != null ? edge.offset : 0);

    private Vector4 Box(Node? target)
    {
        if (target == null)
        {
            return default;
        }
        (var min, var max) = target.Get<Widget>() is { } widget ? (widget.Min, widget.Max) :
            target.Get<Panel>() is { } panel ? panel.Region :
            target.Get<UiRoot>() is not null ? (-App.ScreenSize / UiRoot.PixelScale / 2, App.ScreenSize / UiRoot.PixelScale / 2) :
            target.Get<Camera>() is { Orthographic: true } camera
                ? (new Vector2(-camera.Aspect, -1) * camera.HalfHeight, new Vector2(camera.Aspect, 1) * camera.HalfHeight) :
            default;
        if (!ReferenceEquals(target, Node.Parent))
        {
            Double3 a = target.ToWorldExact(new(min, 0)), b = target.ToWorldExact(new(max, 0));
            Vector3 from = Node.Parent?.ToLocal(a) ?? (Vector3)a, to = Node.Parent?.ToLocal(b) ?? (Vector3)b;
            return new(MathF.Min(from.X, to.X), MathF.Min(from.Y, to.Y), MathF.Max(from.X, to.X), MathF.Max(from.Y, to.Y));
        }
        return new(min, max.X, max.Y);
    }
}
