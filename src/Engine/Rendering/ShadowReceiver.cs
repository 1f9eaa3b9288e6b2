namespace Engine;

/// <summary>
/// An unseen cloth round its node for a <see cref="Projector"/> to fall on, so that not the whole ground is drawn twice. It lies on what
/// rays find below the node, or level where they are to look for nothing.
/// </summary>
public sealed class ShadowReceiver : Renderer
{
    private const int Cells = 8;
    private const float Above = 1.4f, Below = 2.5f, Lift = 0.11f;

    /// <summary>Its width in metres.</summary>
    public float Size = 5;

    /// <summary>The layers that it lies on, a bit each.</summary>
    public int GroundMask;

    /// <summary>It follows only when <see cref="Rebuild"/> is called.</summary>
    public bool IsManual;

    private Vector3? _laidAt;

    public override Bounds WorldBounds => new(Node.Position - new Vector3(Size), Node.Position + new Vector3(Size));

    public void Rebuild()
    {
        var middle = Node.Position;
        if (Mesh is not { } cloth || (_laidAt is { } last && (GroundMask == 0 || Geometry.Same(last, middle))))
        {
            return;
        }
        _laidAt = middle;
        for (var i = 0; i < cloth.Vertices.Length; i++)
        {
            var corner = new Vector3((i % (Cells + 1)) - (Cells / 2), 0, (i / (Cells + 1)) - (Cells / 2)) * (Size / Cells);
            if (GroundMask != 0)
            {
                corner.Y = Physics.Ray(middle + corner with { Y = Above }, -Vector3.UnitY, out var hit, Above + Below, GroundMask, triggers: false)
                    ? Above - hit.Distance + Lift : 0;
            }
            cloth.Vertices[i].Position = corner;
        }
        cloth.MarkChanged();
    }

    // Whatever its node's turn and size.
    internal override Matrix4x4 PlaceFrom(Double3 eye) => Matrix4x4.CreateTranslation(Node.Origin - eye);

    protected override void OnWake()
    {
        var cells = Enumerable.Range(0, Cells * Cells).Select(cell => cell + (cell / Cells));
        Mesh = new("receiver", new MeshVertex[(Cells + 1) * (Cells + 1)],
            [.. cells.SelectMany(at => (int[])[at, at + Cells + 1, at + 1, at + 1, at + Cells + 1, at + Cells + 2])]);
        (SharedMaterials, CastsShadow) = ([new("Tarvo/Smoke")], false);
    }

    protected override void OnLateFrame()
    {
        if (!IsManual)
        {
            Rebuild();
        }
    }
}
