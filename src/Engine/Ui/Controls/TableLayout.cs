namespace Engine;

/// <summary>Lays its children out in rows and columns that are as high and as wide as what they hold.</summary>
public sealed class TableLayout : ChildLayout
{
    /// <summary>0 puts all into one row.</summary>
    public int Columns = 1;

    /// <summary>Units on every side of each child.</summary>
    public Vector2 Padding;

    /// <summary>Rows follow each other upwards.</summary>
    public bool GrowsUp;

    /// <summary>The size of the whole table after the last arrangement.</summary>
    public Vector2 Size { get; private set; }

    protected override void Arrange(List<Node> children)
    {
        var columns = Columns > 0 ? Columns : Math.Max(children.Count, 1);
        var rows = (children.Count + columns - 1) / columns;
        var boxes = new Bounds[children.Count];
        float[] widths = new float[columns], heights = new float[rows];
        for (var i = 0; i < children.Count; i++)
        {
            boxes[i] = WidgetBounds.Of(children[i], Node, KeepsInactive);
            widths[i % columns] = Math.Max(widths[i % columns], boxes[i].Size.X);
            heights[i / columns] = Math.Max(heights[i / columns], boxes[i].Size.Y);
        }
        Vector2 corner = default;
        for (var i = 0; i < children.Count; i++)
        {
            int column = i % columns, row = i / columns;
            if (column == 0)
            {
                corner = new(0, row == 0 ? 0 : corner.Y - heights[row - 1] - Padding.Y * 2);
            }
            if (!boxes[i].IsEmpty)
            {
                // Counted from the child's own origin, wherever its widgets hang.
                var offset = boxes[i].Min - children[i].LocalPosition;
                float height = boxes[i].Size.Y, left = corner.X + Padding.X, top = corner.Y - Padding.Y;
                var bottom = GrowsUp ? -top : top - height;
                children[i].LocalPosition = new(left - offset.X, bottom - offset.Y, children[i].LocalPosition.Z);
            }
            corner.X += widths[column] + Padding.X * 2;
        }
        Size = new(widths.Sum() + columns * Padding.X * 2, heights.Sum() + rows * Padding.Y * 2);
    }
}
