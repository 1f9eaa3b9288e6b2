namespace Client;

/// <summary>
/// A board of hexagons in a clipped panel, to drag, pinch and zoom with the wheel. It lies on the panel's node, which needs a collider.
/// Odd rows stand half a cell further along.
/// </summary>
[ScriptVisible]
public sealed class TarvoHexagonGridView : Component, IPointerTarget
{
    /// <summary>The smallest and the largest scale.</summary>
    public Vector2 ZoomRange = new(0.5f, 1);

    /// <summary>A margin round the board, for keeping it in sight.</summary>
    public Vector2 ContentOffset;
    public float MouseScrollSpped = 1;
    public LuaFunction? m_gridDrag;
    public LuaFunction? m_wheelScroll;

    /// <summary>The fingers on the board, and where each was last.</summary>
    private readonly List<(Touch Touch, Vector3 Last)> m_trackingTouches = new(2);
    private readonly Dictionary<Coord, Node> m_visiableTrans = [];
    private Node m_scrollRoot = null!, m_gridRoot = null!, m_hexagon = null!;
    private Vector2 m_baseVectorI, m_baseVectorJ, m_inverseVectorI, m_inverseVectorJ, originOffset;
    private int m_rowCount, m_colCount;
    private HexagonGridBuilder? m_gridBuilder;
    private HexagonGridClick? m_gridClick;

    /// <summary>Column and row, or the two axes.</summary>
    public readonly record struct Coord(int x, int y);

    public static Coord axial_to_oddr(Coord coord) => new(coord.x + (coord.y >> 1), coord.y);

    public static Coord oddr_to_axial(Coord coord) => new(coord.x - (coord.y >> 1), coord.y);

    /// <param name="baseI">From a cell to the next in its row.</param>
    /// <param name="baseJ">From the first cell to the first of the next row.</param>
    /// <param name="offset">Where the first cell lies; the board is taken to be centred.</param>
    public void Init(
        Node scrollRoot, Node gridRoot, Node hexagon, Vector2 baseI, Vector2 baseJ, int rowCount, int colCount, Vector2 offset, HexagonGridBuilder? builder,
        HexagonGridClick? click)
    {
        m_scrollRoot = scrollRoot;
        m_gridRoot = gridRoot;
        m_hexagon = hexagon;
        m_baseVectorI = baseI;
        m_baseVectorJ = baseJ;
        m_rowCount = rowCount;
        m_colCount = colCount;
        originOffset = offset;
        m_gridBuilder = builder;
        m_gridClick = click;
        var area = (baseI.X * baseJ.Y) - (baseI.Y * baseJ.X);
        (m_inverseVectorI, m_inverseVectorJ) = (new Vector2(baseJ.Y, -baseI.Y) / area, new Vector2(-baseJ.X, baseI.X) / area);
        ContentOffset = new(-100, -40);
        m_visiableTrans.Clear();
    }

    /// <summary>Makes the cells the first time, and has all of them filled.</summary>
    public void ReloadGrid()
    {
        const string Timing = "HexagonGridView ReloadGrid";
        m_hexagon.SetActive(false);
        TarvoTools.ProfileTime(Timing);
        for (var row = 0; row < m_rowCount; row++)
        {
            for (var col = 0; col < m_colCount; col++)
            {
                if (!m_visiableTrans.ContainsKey(new(col, row)))
                {
                    var cell = m_visiableTrans[new(col, row)] = m_hexagon.Copy(m_gridRoot);
                    cell.LocalPosition = new(OddrOffestCoord(row, col) + originOffset, 0);
                    cell.SetActive(true);
                }
                ReloadGridAt(row, col);
            }
        }
        TarvoTools.ProfileTimeEnd(Timing);
    }

    public void ReloadGridAt(int row, int col)
    {
        if (m_visiableTrans.TryGetValue(new(col, row), out var cell))
        {
            m_gridBuilder?.Invoke(cell, row, col);
        }
    }

    public Vector2 OddrOffestCoord(int row, int col) => OddrToPixel(new(col, row));

    public Vector2 OddrToPixel(Coord oddr) => HexToPixel(oddr_to_axial(oddr));

    public Vector2 HexToPixel(Coord axial) => (axial.x * m_baseVectorI) + (axial.y * m_baseVectorJ);

    public Vector2 HexToPixel_AddByStep(Vector2 position) => position + m_baseVectorI;

    public Vector2 PixelToHex(Vector2 position) => (position.X * m_inverseVectorI) + (position.Y * m_inverseVectorJ);

    /// <summary>Column and row of the cell at a place that is measured from the first cell.</summary>
    public Coord GetNearestHex(Vector2 position)
    {
        var axial = PixelToHex(position);
        Vector3 exact = new(axial, -axial.X - axial.Y);
        var near = Vector3.Round(exact);
        var error = Vector3.Abs(near - exact);
        return axial_to_oddr(error.X > error.Y && error.X > error.Z ? new((int)(-near.Y - near.Z), (int)near.Y)
            : new((int)near.X, (int)(error.Y > error.Z ? -near.X - near.Z : near.Y)));
    }

    public void OnWheelScroll() => m_wheelScroll?.Call();

    public void OnDragStart() => m_gridDrag?.Call();

    public void OnPress(bool down)
    {
        if (m_rowCount == 0 || EventCamera.CurrentTouch is not { } touch)
        {
            return;
        }
        m_trackingTouches.RemoveAll(finger => finger.Touch.Id == touch.Id);
        if (down && m_trackingTouches.Count < 2)
        {
            m_trackingTouches.Add((touch, PlaceOf(touch)));
        }
    }

    public void OnClick()
    {
        if (m_rowCount > 0 && EventCamera.CurrentTouch is { } touch)
        {
            var at = m_gridRoot.ToLocal(m_scrollRoot.Parent!.ToWorldExact(PlaceOf(touch)));
            var coord = GetNearestHex(new Vector2(at.X, at.Y) - originOffset);
            if (m_visiableTrans.TryGetValue(coord, out var cell))
            {
                m_gridClick?.Invoke(cell, coord.y, coord.x);
            }
        }
    }

    public bool OnScroll(float delta)
    {
        // A notch of the wheel is a tenth of its axis.
        if (m_rowCount > 0)
        {
            Zoom((delta * 0.1f * MouseScrollSpped) + 1, default, default);
            OnWheelScroll();
        }
        return true;
    }

    protected override void OnWake() => TarvoWindowMgr.Instance?.SetUIAllowMultiTouch(true);

    protected override void OnDisabled() => m_trackingTouches.Clear();

    protected override void OnLateFrame()
    {
        if (m_rowCount == 0)
        {
            return;
        }
        if (m_trackingTouches is [var first, var second])
        {
            Vector3 a = Follow(0), b = Follow(1);
            var before = Vector3.Distance(first.Last, second.Last);
            Zoom(before > 0 ? Vector3.Distance(a, b) / before : 1, (first.Last + second.Last) / 2, (a + b) / 2);
        }
        else if (m_trackingTouches is [var only])
        {
            m_scrollRoot.LocalPosition += Follow(0) - only.Last;
        }
        Vector2 one = Seen(originOffset - ContentOffset), other = Seen(ContentOffset - originOffset);
        m_scrollRoot.LocalPosition += new Vector3(Node.Get<Panel>()?.ShiftInside(Vector2.Min(one, other), Vector2.Max(one, other)) ?? default, 0);
    }

    private Vector2 Seen(Vector2 corner)
    {
        var at = Node.ToLocal(m_scrollRoot.ToWorldExact(new(corner, 0)));
        return new(at.X, at.Y);
    }

    private Vector3 PlaceOf(Touch touch) => touch.PlaceOn(m_scrollRoot.Parent!) with { Z = 0 };

    private Vector3 Follow(int finger)
    {
        var (touch, last) = m_trackingTouches[finger];
        m_trackingTouches[finger] = (touch, touch.IsDragging ? PlaceOf(touch) : last);
        return m_trackingTouches[finger].Last;
    }

    /// <summary>The point of the board that was at one place comes to another.</summary>
    private void Zoom(float factor, Vector3 from, Vector3 to)
    {
        var point = (from - m_scrollRoot.LocalPosition) / m_scrollRoot.LocalScale;
        m_scrollRoot.LocalScale = Vector3.Clamp(m_scrollRoot.LocalScale * factor, new(ZoomRange.X), new(ZoomRange.Y));
        m_scrollRoot.LocalPosition = to - (point * m_scrollRoot.LocalScale);
    }
}
