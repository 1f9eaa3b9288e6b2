/*
 * Keeps one vertex buffer for each panel geometry and one index buffer that all panels share. Find
 * is the way in: it hangs a buffer on the geometry's Device, sends the corners if the geometry's
 * version changed, and returns it ready for Draw. Sweep frees buffers whose geometry was
 * collected, while Clear frees everything and lets the next Find start anew.
 */
using System.Runtime.CompilerServices;

namespace Engine.Drawing;

/// <summary>A panel's corners on the graphics card. They are sent again only when the panel was rebuilt.</summary>
internal sealed class PanelBuffer
{
    /// <summary>
    /// The weak reference lets an unused geometry be collected, while the strong one keeps its
    /// buffer reachable so that Sweep can still delete it.
    /// </summary>
    private static readonly List<(WeakReference<UiGeometry> Owner, PanelBuffer Buffer)> s_all = [];
    private static readonly GpuBuffer s_indices = new(Gl.ElementArrayBuffer, Gl.StaticDraw);
    /// <summary>
    /// How many quads the shared indices cover; 0 makes the next panel with a quad build them.
    /// </summary>
    private static int s_quads;

    private readonly GpuBuffer _vertices = new(Gl.ArrayBuffer, Gl.DynamicDraw);
    private readonly VertexArray _layout = new();
    private int _version = -1;

    /// <summary>The rectangle that its widgets fill, in the panel's space.</summary>
    public Vector2 Min { get; private set; }

    public Vector2 Max { get; private set; }

    public static PanelBuffer Find(UiGeometry geometry)
    {
        if (geometry.Device is null)
        {
            geometry.Device = new();
            s_all.Add((new(geometry), geometry.Device));
        }
        geometry.Device.Update(geometry);
        return geometry.Device;
    }

    /// <summary>Frees the buffers of panels that are gone.</summary>
    public static void Sweep()
    {
        for (var i = s_all.Count - 1; i >= 0; i--)
        {
            if (!s_all[i].Owner.TryGetTarget(out _))
            {
                s_all[i].Buffer.Delete();
                // The last entry fills the gap. Going backwards, it has been checked already, so
                // none is skipped: with five entries and i = 1, entry 4 moves to 1 and the loop
                // goes on at 0.
                s_all[i] = s_all[^1];
                s_all.RemoveAt(s_all.Count - 1);
            }
        }
    }

    public static void Clear()
    {
        foreach ((var owner, var buffer) in s_all)
        {
            buffer.Delete();
            if (owner.TryGetTarget(out var geometry))
            {
                // Makes the next Find create a new buffer, whose version of -1 causes the corners
                // to be sent again.
                geometry.Device = null;
            }
        }
        s_all.Clear();
        s_indices.Delete();
        s_quads = 0;
    }

    public unsafe void Draw(int firstQuad, int quadCount)
    {
        _layout.Use();
        // The offset is in bytes: quad 2 starts at 2 * 6 * 4 = 48.
        Gl.DrawElements(Gl.Triangles, quadCount * 6, Gl.UnsignedInt, (void*)(firstQuad * 6L * sizeof(uint)));
    }

    private void Update(UiGeometry geometry)
    {
        if (_version == geometry.Version)
        {
            return;
        }
        _version = geometry.Version;
        ReadOnlySpan<UiVertex> vertices = geometry.Vertices.AsSpan(0, geometry.VertexCount);
        Measure(vertices);
        if (vertices.Length / 4 > s_quads)
        {
            // Half the corners is twice the quads needed, which leaves room to grow: 20000 corners
            // are 5000 quads and give indices for 10000.
            MakeIndices(Math.Max(vertices.Length / 2, 4096));
        }
        _vertices.Fill(vertices);
        if (!_layout.IsMade)
        {
            // The offsets must follow the fields of UiVertex: two pairs of floats at 0 and 8, then
            // four bytes each at 16 and 20.
            _layout.Make(
                _vertices,
                s_indices,
                Unsafe.SizeOf<UiVertex>(),
                (2, Gl.Float, false, 0),
                (2, Gl.Float, false, 8),
                (4, Gl.UnsignedByte, true, 16),
                (4, Gl.UnsignedByte, true, 20));
        }
    }

    /// <summary>
    /// Without corners Min stays above Max, which PanelPainter.IsSeen takes as nothing to draw.
    /// </summary>
    private void Measure(ReadOnlySpan<UiVertex> vertices)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (ref readonly var vertex in vertices)
        {
            min = Vector2.Min(min, vertex.Position);
            max = Vector2.Max(max, vertex.Position);
        }
        Min = min;
        Max = max;
    }

    private static void MakeIndices(int quads)
    {
        var indices = new uint[quads * 6];
        for (var i = 0; i < quads; i++)
        {
            // Two triangles share the diagonal from the first to the third corner: quad 1 gives 4,
            // 5, 6 and 4, 6, 7.
            var corner = (uint)i * 4;
            var at = i * 6;
            indices[at] = indices[at + 3] = corner;
            indices[at + 1] = corner + 1;
            indices[at + 2] = indices[at + 4] = corner + 2;
            indices[at + 5] = corner + 3;
        }
        s_indices.Fill<uint>(indices);
        s_quads = quads;
    }

    private void Delete()
    {
        _layout.Delete();
        _vertices.Delete();
    }
}
