namespace Client;

/// <summary>Scrolls a grid by rows, keeps the present row in the middle where it can, and tells which arrows to show.</summary>
public sealed class TarvoDraggableCamraNumRow : SnappingCamera
{
    /// <summary>Items in a row.</summary>
    public int curNum = 1;

    /// <summary>Rows that are seen at once.</summary>
    public int boxContaintRowCount = 1;

    /// <summary>0 both arrows, 1 at the start, 2 at the end, 3 all rows are seen.</summary>
    public int CurArrow { get; private set; }

    public void JumpTo(Node target)
    {
        if (m_isCanTouch)
        {
            onfinished?.Invoke(target, -1, ActiveChildren.IndexOf(target));
            CenterOn(target);
        }
    }

    public override void CenterOn(Node target) => GoToRow(ActiveChildren.IndexOf(target) / Math.Max(curNum, 1));

    public override void CenterOn(Vector3 position) => base.CenterOn(OnAxis(position));

    public int GetChildCount(Node node) => ActiveChildren.Count(node);

    public Node? GetActiveChild(Node node, int index) => ActiveChildren.At(node, index);

    public override bool CenterOnChild(int offset)
    {
        if (rootForBounds == null)
        {
            return false;
        }
        curNum = Math.Max(curNum, 1);
        var (row, least) = (0, float.MaxValue);
        for (var i = 0; RowPlace(i) is { } place; i++)
        {
            var distance = Vector3.DistanceSquared(place, Node.LocalPosition);
            (row, least) = distance < least ? (i, distance) : (row, least);
        }
        return GoToRow(row + offset);
    }

    private bool GoToRow(int row)
    {
        var rows = rootForBounds == null ? 0 : (GetChildCount(rootForBounds) + Math.Max(curNum, 1) - 1) / Math.Max(curNum, 1);
        var end = rows - ((boxContaintRowCount + 1) / 2);
        CurArrow = rows <= boxContaintRowCount ? 3 : row <= boxContaintRowCount / 2 ? 1 : row >= end ? 2 : 0;
        return GoTo(OnAxis(CurArrow switch
        {
            1 or 3 => default,
            2 => RowPlace(end) ?? default,
            _ => RowPlace(row) ?? default,
        }));
    }

    private Vector3? RowPlace(int row) => rootForBounds == null ? null : GetActiveChild(rootForBounds, row * Math.Max(curNum, 1))?.LocalPosition;
}
