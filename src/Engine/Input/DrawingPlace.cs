namespace Engine;

/// <summary>Where a node with a collider stands among what is drawn, so that the pointer finds what the player sees on top.</summary>
internal readonly record struct DrawingPlace(Node Node, Panel? Panel, int Order)
{
    public static DrawingPlace Of(Node node) => new(node, node.GetAbove<Panel>(), OrderOf(node));

    public bool IsAbove(DrawingPlace other)
    {
        if (!ReferenceEquals(Panel, other.Panel))
        {
            return IsAbove(Panel, other.Panel);
        }
        return Order != other.Order ? Order > other.Order : Node.IsBelow(other.Node);
    }

    private static bool IsAbove(Panel? panel, Panel? other)
    {
        if (panel is null || other is null)
        {
            return other is null;
        }
        if (panel.Depth != other.Depth)
        {
            return panel.Depth > other.Depth;
        }
        for (var i = 0; i < Panel.Running.Count; i++)
        {
            var running = Panel.Running[i];
            if (ReferenceEquals(running, panel) || ReferenceEquals(running, other))
            {
                return ReferenceEquals(running, other);
            }
        }
        return false;
    }

    /// <summary>The drawing order of a node's widget; without one, that of the lowest widget below it.</summary>
    private static int OrderOf(Node node)
    {
        if (node.Get<Widget>() is { } own)
        {
            return own.DrawnOrder;
        }
        var lowest = -1;
        for (var i = 0; i < node.Children.Count; i++)
        {
            var child = node.Children[i];
            if (child.Active && child.Get<Panel>() is null)
            {
                var order = OrderOf(child);
                lowest = order >= 0 && (lowest < 0 || order < lowest) ? order : lowest;
            }
        }
        return lowest;
    }
}
