namespace Client;

/// <summary>
/// What every list stands in: the root, whose box tells what is seen; a clipped panel and the scrolling on it; and the parent of the items.
/// The box goes once its size is known, so that it does not catch clicks.
/// </summary>
internal sealed class ListFrame
{
    public ListFrame(Node root, bool isVertical, int depth)
    {
        Root = root;
        var box = root.Get<BoxCollider>();
        Size = box == null ? default : new(box.Size.X, box.Size.Y);
        Center = box == null ? default : new(box.Center.X, box.Center.Y);
        if (root.Parent is { } parent && parent.Name != root.Name + "_root")
        {
            Node wrapper = new(root.Name + "_root", parent);
            (wrapper.LocalPosition, wrapper.LocalScale, wrapper.Layer) = (root.LocalPosition, root.LocalScale, root.Layer);
            wrapper.SiblingIndex = root.SiblingIndex;
            root.SetParent(wrapper, false);
            (root.LocalPosition, root.LocalScale) = (default, Vector3.One);
        }
        Items = root.Find(root.Name) ?? new Node(root.Name, root) { Layer = root.Layer };
        (Items.LocalPosition, Items.LocalScale) = (default, Vector3.One);
        Items.LocalAngles = new(0, !isVertical && Version.Instance.CheckIsArabic() ? 180 : 0, 0);
        Panel = root.GetOrAdd<Panel>();
        Panel.Depth = depth;
        if (box != null)
        {
            (Panel.Clips, Panel.ClipSize, Panel.ClipCenter) = (true, Size, Center);
            box.Destroy();
        }
        Scroll = root.GetOrAdd<ScrollView>();
        Scroll.Movement = isVertical ? ScrollMovement.Vertical : ScrollMovement.Horizontal;
        Scroll.ContentPivot = isVertical || !Version.Instance.CheckIsArabic() ? Pivot.TopLeft : Pivot.TopRight;
    }

    public Node Root { get; }

    public Node Items { get; }

    public Panel Panel { get; }

    public ScrollView Scroll { get; }

    /// <summary>Of the part that is seen.</summary>
    public Vector2 Size { get; }

    public Vector2 Center { get; }

    /// <summary>The top left corner of the part that is seen, when the list is at its start.</summary>
    public Vector2 Corner => new(Center.X - (Size.X / 2), Center.Y + (Size.Y / 2));

    /// <summary>Moves the list; the clip region stays where it is on the screen.</summary>
    public void LookAt(Vector3 position)
    {
        Root.LocalPosition = position;
        Panel.ClipOffset = new(-position.X, -position.Y);
        if (Root.Get<SpringPanel>() is { } spring)
        {
            spring.Target = position;
        }
    }

    /// <summary>Brings a list that was scrolled, and then got shorter, back inside its ends.</summary>
    public void KeepInside()
    {
        if (Root.LocalPosition == default || Scroll.IsDragging || Size == default)
        {
            return;
        }
        var content = Scroll.Content.Size;
        if (Scroll.CanMoveVertically ? content.Y <= Size.Y : content.X <= Size.X)
        {
            Scroll.Stop();
            LookAt(default);
        }
        else
        {
            Scroll.Restrict(instant: true);
        }
    }

    /// <summary>Shows in a bar where the list stands, and lets the player move it there.</summary>
    public void SetBar(ScrollBar bar, bool isVertical) => (Scroll.VerticalBar, Scroll.HorizontalBar) = (isVertical ? bar : null, isVertical ? null : bar);

    /// <summary>Lets the player scroll by dragging an item, and stops buttons in it from shrinking at each drag.</summary>
    public void LetDrag(Node item, bool noScaling)
    {
        Hook(item);
        foreach (var collider in item.GetAllBelow<Collider>(withInactive: true))
        {
            Hook(collider.Node);
        }
        if (noScaling && item.GetBelow<ButtonMessage>(withInactive: true) is { } button)
        {
            button.ScalesWhenPressed = false;
        }
    }

    private void Hook(Node node)
    {
        var drag = node.GetOrAdd<DragScroll>();
        (drag.ScrollView, drag.NeedsPress) = (Scroll, false);
    }
}
