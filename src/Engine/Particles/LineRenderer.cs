namespace Engine;

/// <summary>Draws a line through points, with a width and colours that change along it.</summary>
public sealed class LineRenderer : Renderer
{
    public float StartWidth = 0.1f;
    public float EndWidth = 0.1f;
    public Color StartColor = Color.White;
    public Color EndColor = Color.White;

    /// <summary>The points are places in the world instead of the node's space.</summary>
    public bool InWorld = true;

    [Stored] private Vector3[] _points = [];
    private Bounds _reach;

    public LineRenderer()
    {
        CastsShadow = false;
        SharedMaterials = [new("Tarvo/Smoke")];
    }

    /// <summary>Set it anew after changing a point.</summary>
    public Vector3[] Points
    {
        get => _points;
        set
        {
            _points = value;
            _reach = Bounds.Empty;
            foreach (var point in value)
            {
                _reach = _reach.With(point);
            }
        }
    }

    public override Bounds WorldBounds => InWorld ? _reach : _reach.Transformed(Node.MatrixFrom(default));

    internal override Drawing.Surface DrawnAs => Drawing.Surface.Streaks;

    internal override Matrix4x4 PlaceFrom(Double3 eye) =>
        InWorld ? Matrix4x4.CreateTranslation((Double3)Anchor - eye) : Node.MatrixFrom(eye);

    private Vector3 Anchor => InWorld && _points.Length > 0 ? _points[0] : default;

    internal override void Prepare()
    {
        var mesh = Mesh!;
        Ribbon.MakeRoom(mesh, _points.Length);
        var anchor = Anchor;
        for (var i = 0; i < _points.Length; i++)
        {
            var part = _points.Length > 1 ? i / (_points.Length - 1f) : 0;
            var along = _points[Math.Min(i + 1, _points.Length - 1)] - _points[Math.Max(i - 1, 0)];
            Ribbon.Write(mesh, i, _points[i] - anchor, along, Geometry.Lerp(StartWidth, EndWidth, part), part, Color.Lerp(StartColor, EndColor, part));
        }
        Ribbon.Finish(mesh, _points.Length);
    }

    /// <summary>A copy begins with the mesh of the first.</summary>
    protected override void OnWake()
    {
        Mesh = new("line", [], []);
        Points = _points;
    }
}
