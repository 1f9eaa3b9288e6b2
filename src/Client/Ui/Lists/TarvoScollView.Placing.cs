namespace Client;

public sealed partial class TarvoScollView
{
    private int m_pageCount;
    private ScrollViewDirection m_pageScrollDir;
    private string m_refrenceName = "";
    private bool _isPlaced;
    private Node? topSpace;

    /// <summary>In a list that measures its items: what all full lines take, and what the current one does. y grows upwards.</summary>
    private Bounds _lines;
    private Bounds _line;

    private Spacing Space => Spacing.For(_frame!.Root);

    /// <summary>Measure this child of each item instead of the whole.</summary>
    public void SetItemRefenceTrans(string refrenceName) => m_refrenceName = refrenceName;

    /// <summary>Lets items flow into pages of a fixed number.</summary>
    public void SetScrollDicInPage(ScrollViewDirection pageScrollDir, int pageCount) => (m_pageScrollDir, m_pageCount) = (pageScrollDir, pageCount);

    /// <summary>What the content takes, for windows that follow the size of their list.</summary>
    public Bounds GetMaxRect() => _lines.Union(_line);

    public Bounds GetCurrLineMaxRect() => _line;

    /// <summary>The middle of the first cell of a kind.</summary>
    private Vector2 StartOf(int kind)
    {
        var cell = _kinds[kind].m_scale;
        var corner = _frame!.Corner;
        return new(cell.X == 0 && IsVertical ? 0 : corner.X + (cell.X / 2), cell.Y == 0 && !IsVertical ? 0 : corner.Y - (cell.Y / 2));
    }

    /// <summary>Each batch begins a line of its own, half the height of both kinds below the last one.</summary>
    private void BeginLine(int kind, int last)
    {
        var start = StartOf(kind);
        if (!_isPlaced || last < 0)
        {
            _isPlaced = true;
            m_lastItemPos = start;
            return;
        }
        var step = (_kinds[last].m_scale + _kinds[kind].m_scale) / 2;
        m_lastItemPos = IsVertical ? new(start.X, m_lastItemPos.Y - step.Y) : new(m_lastItemPos.X + step.X, start.Y);
    }

    private void Place(Node item, int kind, int i)
    {
        if (m_isSelfAdapt)
        {
            PlaceMeasured(item, kind, i);
            return;
        }
        var (cell, side) = (_kinds[kind].m_scale, _kinds[kind].m_sideNumbers);
        var column = side > 0 ? i % side : i;
        var isNewLine = i > 0 && side > 0 && column == 0;
        if (m_specialScrollType == 3 && m_pageCount > 0)
        {
            PlaceInPage(item, cell, i, column, isNewLine);
            return;
        }
        if (isNewLine)
        {
            m_lastItemPos += IsVertical ? new Vector2(0, -cell.Y) : new Vector2(cell.X, 0);
        }
        item.LocalPosition = new(m_lastItemPos + (IsVertical ? new Vector2(cell.X * column, 0) : new Vector2(0, -cell.Y * column)), 0);
    }

    private void PlaceInPage(Node item, Vector2 cell, int i, int column, bool isNewLine)
    {
        var isNewPage = i > 0 && i % m_pageCount == 0;
        var side = Math.Max(_kinds[0].m_sideNumbers, 1);
        if (m_pageScrollDir == ScrollViewDirection.SVD_Vertical)
        {
            m_lastItemPos = isNewPage ? new(m_lastItemPos.X + (cell.X * side), StartOf(0).Y)
                : isNewLine ? m_lastItemPos - new Vector2(0, cell.Y) : m_lastItemPos;
            item.LocalPosition = new(m_lastItemPos.X + (cell.X * column), m_lastItemPos.Y, 0);
        }
        else
        {
            m_lastItemPos = isNewPage ? new(StartOf(0).X, m_lastItemPos.Y - (cell.Y * side))
                : isNewLine ? m_lastItemPos + new Vector2(cell.X, 0) : m_lastItemPos;
            item.LocalPosition = new(m_lastItemPos.X, m_lastItemPos.Y - (cell.Y * column), 0);
        }
    }

    /// <summary>Puts an item behind the last one where it fits, else at the beginning of the next line; each column has one in a horizontal list.</summary>
    private void PlaceMeasured(Node item, int kind, int i)
    {
        var (gap, side, corner) = (_kinds[kind].m_scale, _kinds[kind].m_sideNumbers, _frame!.Corner);
        var measured = m_refrenceName.Length > 0 ? TarvoUITools.GetTrans(item, m_refrenceName) ?? item : item;
        var size = WidgetBounds.Of(measured, _frame.Items, except: TarvoUITools.NoRect);
        if (size.IsEmpty)
        {
            size = new(default, default);
        }
        KeepTopFree();
        var isFirst = _lines.IsEmpty && _line.IsEmpty;
        var isNewLine = i == 0 || !IsVertical || side > 0 && i % side == 0 || _line.Max.X + gap.X + size.Size.X > corner.X + _frame.Size.X + 0.01f;
        if (isNewLine && !_line.IsEmpty)
        {
            _lines = _lines.Union(_line);
            _line = Bounds.Empty;
        }
        Vector3 way;
        if (IsVertical)
        {
            var top = isFirst || _lines.IsEmpty ? corner.Y - Space.Top : _lines.Min.Y - gap.Y;
            var left = _line.IsEmpty ? corner.X - Space.Right : _line.Max.X + gap.X;
            way = new(left - size.Min.X, top - size.Max.Y, 0);
        }
        else
        {
            var left = _lines.IsEmpty ? corner.X - Space.Right : _lines.Max.X + gap.X;
            way = new(left - size.Min.X, corner.Y - Space.Top - size.Max.Y, 0);
        }
        item.LocalPosition += way;
        _line = _line.Union(new(size.Min + way, size.Max + way));
    }

    /// <summary>The free room above the first line belongs to the content, or the list would be pulled up over it.</summary>
    private void KeepTopFree()
    {
        const string Name = "offsetTop";
        var height = (int)Space.Top;
        if (topSpace != null || height == 0)
        {
            return;
        }
        topSpace = _frame!.Items.Find(Name) ?? new Node(Name, _frame.Items) { Layer = _frame.Items.Layer };
        topSpace.GetOrAdd<Widget>().Size = new((int)_frame.Size.X, height);
        topSpace.LocalPosition = new(_frame.Center.X, _frame.Corner.Y - (height / 2f), 0);
        topSpace.OwnActive = true;
    }

    private void ResetBounds() => _lines = _line = Bounds.Empty;
}
