namespace Engine;

public partial class Widget
{
    /// <summary>While its scale keeps changing, a widget is only stretched.</summary>
    private const int FramesToRest = 4;

    private UiGeometry? _shown;
    private bool _isStale = true;
    private long _seenPlacing = -1;
    private float _scale = 1;
    private float _wantedScale = 1;
    private int _framesToRest;

    /// <summary>The panel that draws this widget: the nearest one on its node or above.</summary>
    public Panel? Panel => Node.GetAbove<Panel>();

    /// <summary>Its place in the drawing order of its panel after the last layout; -1 while it isn't drawn.</summary>
    public int DrawnOrder { get; internal set; } = -1;

    /// <summary>The panel that holds it in its list.</summary>
    internal Panel? DrawnBy { get; set; }

    /// <summary>The nearest widget above it in the same panel, which fades it too.</summary>
    internal Widget? Above { get; set; }

    /// <summary>Leads from the widget's node to the panel's.</summary>
    internal Matrix3x2 InPanel { get; private set; } = Matrix3x2.Identity;

    /// <summary>Pixels for one unit of this widget. A node that keeps another scale for a moment has its letters drawn for it.</summary>
    private protected float PixelScale => UiRoot.PixelScale * _scale;

    internal float ShownAlpha => Above is null ? 1 : Above.ShownAlpha * Math.Clamp(Above._color.A, 0, 1);

    /// <summary>The corners in the world: bottom left, top left, top right, bottom right.</summary>
    public Vector3[] WorldCorners
    {
        get
        {
            Span<Double3> corners = stackalloc Double3[4];
            GetWorldCorners(corners);
            return [(Vector3)corners[0], (Vector3)corners[1], (Vector3)corners[2], (Vector3)corners[3]];
        }
    }

    /// <summary>The widget's corners in the world, exact far from the origin and without allocating.</summary>
    public void GetWorldCorners(Span<Double3> corners)
    {
        Vector2 min = Min, max = Max;
        corners[0] = Node.ToWorldExact(new(min, 0));
        corners[1] = Node.ToWorldExact(new(min.X, max.Y, 0));
        corners[2] = Node.ToWorldExact(new(max, 0));
        corners[3] = Node.ToWorldExact(new(max.X, min.Y, 0));
    }

    /// <summary>Is a point of the world, seen along the node's depth, inside the box?</summary>
    public bool Contains(Double3 point)
    {
        var local = Node.ToLocal(point);
        Vector2 min = Min, max = Max;
        return local.X >= min.X && local.X <= max.X && local.Y >= min.Y && local.Y <= max.Y;
    }

    /// <summary>Has the panel draw this widget anew.</summary>
    public void Changed()
    {
        _isStale = true;
        DrawnBy?.DrawAgain();
    }

    protected override void OnEnabled()
    {
        _isStale = true;
        Node.NoteChange();
    }

    protected override void OnDisabled() => Node.NoteChange();

    /// <summary>What it shows now, in the space of its node.</summary>
    internal UiGeometry Show()
    {
        _shown ??= new(4);
        if (_isStale)
        {
            _isStale = false;
            _shown.Clear();
            Fill(_shown);
            _shown.Measure();
        }
        return _shown;
    }

    /// <summary>Follows its node; tells whether it moved inside the panel.</summary>
    internal bool Follow(Node panel)
    {
        long placing = 0;
        for (var at = Node; at is not null && !ReferenceEquals(at, panel); at = at.Parent)
        {
            placing = Math.Max(placing, at.PlacedAt);
        }
        if (_seenPlacing == placing)
        {
            return _framesToRest > 0 && --_framesToRest == 0 && TakeScale();
        }
        var isNew = _seenPlacing < 0;
        _seenPlacing = placing;
        var matrix = Matrix3x2.Identity;
        for (var at = Node; at is not null && !ReferenceEquals(at, panel); at = at.Parent)
        {
            Vector3 place = at.LocalPosition, scale = at.LocalScale;
            if (at.LocalRotation.IsIdentity)
            {
                matrix *= new Matrix3x2(scale.X, 0, 0, scale.Y, place.X, place.Y);
            }
            else
            {
                var turn = Matrix4x4.CreateFromQuaternion(at.LocalRotation);
                matrix *= new Matrix3x2(turn.M11 * scale.X, turn.M12 * scale.X, turn.M21 * scale.Y, turn.M22 * scale.Y, place.X, place.Y);
            }
        }
        if (matrix == InPanel)
        {
            return false;
        }
        InPanel = matrix;
        var height = new Vector2(matrix.M21, matrix.M22).Length();
        _wantedScale = height is > 0.5f and < 3 && MathF.Abs(height - 1) > 0.01f ? height : 1;
        _framesToRest = _wantedScale == _scale ? 0 : FramesToRest;
        if (isNew && _framesToRest > 0)
        {
            _framesToRest = 0;
            TakeScale();
        }
        return true;
    }

    private bool TakeScale()
    {
        _scale = _wantedScale;
        _isStale = true;
        return true;
    }

    /// <summary>Must be looked at again, since it stands in another panel.</summary>
    internal void ForgetPlace() => _seenPlacing = -1;

    internal void Redraw() => _isStale = true;
}
