namespace Engine;

/// <summary>Lays its children out in cells of one size.</summary>
public sealed class GridLayout : ChildLayout
{
    public float CellWidth = 200;

    public float CellHeight = 200;

    /// <summary>Fills columns from top to bottom instead of rows from left to right.</summary>
    public bool IsVertical;

    /// <summary>How many children stand in a row, or in a column; 0 for all.</summary>
    public int PerLine;

    /// <summary>The point of the whole grid that lies on the node; the first cell's middle stands there for the top left.</summary>
    public Pivot Pivot = Pivot.TopLeft;

    protected override void Arrange(List<Node> children)
    {
        var line = PerLine > 0 ? PerLine : Math.Max(children.Count, 1);
        int longest = Math.Min(line, children.Count), lines = (children.Count + line - 1) / line;
        Vector2 cells = IsVertical ? new(lines, longest) : new(longest, lines);
        var left = -(int)Pivot % 3 * 0.5f * Math.Max(cells.X - 1, 0) * CellWidth;
        var top = (int)Pivot / 3 * 0.5f * Math.Max(cells.Y - 1, 0) * CellHeight;
        for (var i = 0; i < children.Count; i++)
        {
            int along = i % line, across = i / line;
            (var column, var row) = IsVertical ? (across, along) : (along, across);
            children[i].LocalPosition = new(left + column * CellWidth, top - row * CellHeight, children[i].LocalPosition.Z);
        }
    }
}
