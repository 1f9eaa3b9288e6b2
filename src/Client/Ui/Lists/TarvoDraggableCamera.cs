namespace Client;

/// <summary>Glides freely over the children of <see cref="DragCamera.rootForBounds"/> and rests on the nearest one.</summary>
public sealed class TarvoDraggableCamera : SnappingCamera
{
    private float? m_FFMaxPosition;

    /// <summary>Items come to rest at the left edge of the view instead of in its middle.</summary>
    [field: Stored]
    public bool m_bFirstAdpt { get; set; }

    private Vector2 View => Node.Get<BoxCollider>() is { } box ? new(box.Size.X, box.Size.Y) : default;

    public void JumpTo(Node target)
    {
        onfinished?.Invoke(target, 0, target.SiblingIndex);
        CenterOn(target);
    }

    public override void CenterOn(Vector3 position) => base.CenterOn(CheckPosition(position));

    /// <summary>Keeps the view from showing room before the first item or behind the last one.</summary>
    public Vector3 CheckPosition(Vector3 position)
    {
        if (!m_bFirstAdpt || rootForBounds is not { ChildCount: > 0 } root)
        {
            return position;
        }
        var (first, last) = (root.Children[0].LocalPosition, root.Children[^1].LocalPosition);
        var spare = (View - Size(root.Children[^1])) / 2;
        if (scale.Y != 0)
        {
            position.Y = last.Y > position.Y - spare.Y ? last.Y + spare.Y : first.Y < position.Y + spare.Y ? first.Y - spare.Y : position.Y;
        }
        if (scale.X != 0)
        {
            position.X = last.X < position.X + spare.X ? last.X - spare.X : first.X > position.X - spare.X ? first.X + spare.X : position.X;
        }
        return position;
    }

    public override bool CenterOnChild(int offset)
    {
        var here = Node.LocalPosition;
        return Choose(child => Vector3.DistanceSquared(child.LocalPosition, here), offset) is { } child && GoTo(child.LocalPosition);
    }

    /// <summary>Brings the item at the left edge exactly there.</summary>
    public bool ForceFirstAdapt(int offset)
    {
        var edge = Node.LocalPosition - new Vector3(View.X / 2, 0, 0);
        if (Choose(child => child.LocalPosition.X < edge.X ? float.MaxValue : Vector3.DistanceSquared(child.LocalPosition, edge), offset) is not { } chosen)
        {
            return false;
        }
        LearnFFMaxPosition();
        var target = AtEdge(chosen);
        return GoTo(m_FFMaxPosition is { } max && target.X > max ? target with { X = max } : target);
    }

    /// <summary>Remembers how far the view can go before the end of the list leaves its right edge.</summary>
    public void LearnFFMaxPosition()
    {
        if (m_FFMaxPosition != null || rootForBounds is not { ChildCount: > 0 } root)
        {
            return;
        }
        var end = root.Children[^1].LocalPosition.X + (Size(root.Children[^1]).X / 2);
        foreach (var child in root.Children)
        {
            var place = AtEdge(child);
            if (end < place.X + (View.X / 2))
            {
                m_FFMaxPosition = place.X;
                return;
            }
        }
    }

    protected override bool Snap(int offset) => m_bFirstAdpt ? ForceFirstAdapt(offset) : CenterOnChild(offset);

    private static Vector2 Size(Node child)
    {
        var size = WidgetBounds.Of(child, child).Size;
        return new(size.X, size.Y);
    }

    private Vector3 AtEdge(Node child) => child.LocalPosition + new Vector3((View.X - Size(child).X) / 2, 0, 0);

    private Node? Choose(Func<Node, float> distance, int offset)
    {
        if (rootForBounds is not { ChildCount: > 0 } root)
        {
            return null;
        }
        var nearest = root.Children.MinBy(distance)!;
        var index = Math.Clamp(nearest.SiblingIndex + offset, 0, root.ChildCount - 1);
        onfinished?.Invoke(root.Children[index], 0, index);
        return root.Children[index];
    }
}
