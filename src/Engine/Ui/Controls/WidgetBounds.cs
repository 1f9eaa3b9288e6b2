namespace Engine;

/// <summary>The room that a tree of widgets takes.</summary>
public static class WidgetBounds
{
    /// <summary>The box round all widgets on and below a node, in the space of another one. Empty without widgets.</summary>
    /// <param name="node">Where to begin.</param>
    /// <param name="space">Whose space to measure in: the node itself or one above it.</param>
    /// <param name="withInactive">Whether switched-off nodes count, too.</param>
    /// <param name="except">Widgets with this in the names of their nodes do not count.</param>
    public static Bounds Of(Node node, Node space, bool withInactive = false, string? except = null)
    {
        var into = Matrix4x4.Identity;
        for (var above = node; above is not null && !ReferenceEquals(above, space); above = above.Parent)
        {
            into *= Local(above);
        }
        var bounds = Bounds.Empty;
        Add(node, into, withInactive, except, ref bounds);
        return bounds;
    }

    /// <summary>The bounds of all widgets below a node, in its own space, without those on the node itself.</summary>
    public static Bounds OfChildren(Node node, bool withInactive = false)
    {
        var bounds = Bounds.Empty;
        AddChildren(node, Matrix4x4.Identity, withInactive, null, ref bounds);
        return bounds;
    }

    private static void Add(Node node, in Matrix4x4 into, bool withInactive, string? except, ref Bounds bounds)
    {
        var counts = except is null || !node.Name.Contains(except, StringComparison.Ordinal);
        for (var i = 0; counts && i < node.Components.Count; i++)
        {
            var component = node.Components[i];
            if (component is Widget widget && (widget.Enabled || withInactive))
            {
                Vector2 min = widget.Min, max = widget.Max;
                bounds = bounds.With(Vector3.Transform(new(min, 0), into)).With(Vector3.Transform(new(max, 0), into))
                    .With(Vector3.Transform(new(min.X, max.Y, 0), into)).With(Vector3.Transform(new(max.X, min.Y, 0), into));
            }
        }
        AddChildren(node, into, withInactive, except, ref bounds);
    }

    private static void AddChildren(Node node, in Matrix4x4 into, bool withInactive, string? except, ref Bounds bounds)
    {
        for (var i = 0; i < node.Children.Count; i++)
        {
            var child = node.Children[i];
            if (!child.IsLeaving && (child.OwnActive || withInactive))
            {
                Add(child, Local(child) * into, withInactive, except, ref bounds);
            }
        }
    }

    private static Matrix4x4 Local(Node node)
    {
        var matrix = Matrix4x4.CreateScale(node.LocalScale) * Matrix4x4.CreateFromQuaternion(node.LocalRotation);
        matrix.Translation = node.LocalPosition;
        return matrix;
    }
}
