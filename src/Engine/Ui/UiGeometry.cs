namespace Engine;

/// <summary>What a panel shows, ready for drawing. It is rebuilt only when something in the panel changed.</summary>
public sealed class UiGeometry(int quads = 16)
{
    private readonly List<UiBatch> _batches = [];

    public UiVertex[] Vertices { get; private set; } = new UiVertex[quads * 4];

    public int VertexCount { get; private set; }

    /// <summary>In drawing order, back to front.</summary>
    public IReadOnlyList<UiBatch> Batches => _batches;

    internal ReadOnlySpan<UiBatch> BatchSpan => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_batches);

    /// <summary>The copy on the graphics card; only drawing touches it.</summary>
    internal Drawing.PanelBuffer? Device { get; set; }

    /// <summary>Counts up with every change of the vertices.</summary>
    public int Version { get; private set; }

    internal List<UiBatch> BatchList => _batches;

    /// <summary>The box around all corners.</summary>
    internal Vector2 Min { get; private set; }

    internal Vector2 Max { get; private set; }

    /// <summary>Brings the box up to date.</summary>
    internal void Measure()
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (ref readonly var vertex in Vertices.AsSpan(0, VertexCount))
        {
            min = Vector2.Min(min, vertex.Position);
            max = Vector2.Max(max, vertex.Position);
        }
        (Min, Max) = (min, max);
    }

    public void Clear()
    {
        VertexCount = 0;
        _batches.Clear();
        Version++;
    }

    /// <summary>
    /// Room for more quads behind those that are there. Neighbours with the same texture and material become one batch.
    /// </summary>
    public Span<UiVertex> Add(int quads, Texture? texture, Material? material = null)
    {
        int start = VertexCount, end = start + quads * 4;
        if (end > Vertices.Length)
        {
            var larger = new UiVertex[Math.Max(end, Vertices.Length * 2)];
            Array.Copy(Vertices, larger, start);
            Vertices = larger;
        }
        VertexCount = end;
        if (_batches.Count > 0 && _batches[^1] is { } last && ReferenceEquals(last.Texture, texture) && ReferenceEquals(last.Material, material))
        {
            _batches[^1] = last with { QuadCount = last.QuadCount + quads };
        }
        else
        {
            _batches.Add(new(texture, material, start / 4, quads));
        }
        return Vertices.AsSpan(start, end - start);
    }

    public static void Quad(Span<UiVertex> corners, Vector2 topLeft, Vector2 bottomRight, Vector2 uvTopLeft, Vector2 uvBottomRight, uint color,
        uint outline = 0)
    {
        corners[0] = new() { Position = topLeft, Uv = uvTopLeft, Color = color, Outline = outline };
        corners[1] = new() { Position = new(bottomRight.X, topLeft.Y), Uv = new(uvBottomRight.X, uvTopLeft.Y), Color = color, Outline = outline };
        corners[2] = new() { Position = bottomRight, Uv = uvBottomRight, Color = color, Outline = outline };
        corners[3] = new() { Position = new(topLeft.X, bottomRight.Y), Uv = new(uvTopLeft.X, uvBottomRight.Y), Color = color, Outline = outline };
    }
}
