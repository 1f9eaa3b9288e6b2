namespace Engine.Drawing;

/// <summary>One thing that a camera draws: a part of a mesh with one material, or a panel of widgets.</summary>
internal struct DrawItem
{
    public Renderer? Renderer;
    public DeviceMesh? Mesh;
    public MaterialState? State;
    public int Start;
    public int Count;
    public int Layer;

    /// <summary>The lights that shine on its layer, a bit each.</summary>
    public uint Lights;
    public Panel? Panel;

    /// <summary>Rows in the <see cref="PlacementBuffer"/>: the first, and how many.</summary>
    public int Row;
    public int Rows;

    public readonly bool IsSameAs(in DrawItem other) =>
        State?.Look == other.State?.Look && ReferenceEquals(Mesh, other.Mesh) && Start == other.Start && Lights == other.Lights && Rows == other.Rows
        && Mesh is not null;
}
