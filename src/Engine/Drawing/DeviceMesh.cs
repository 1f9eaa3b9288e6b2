/*
 * Keeps a copy of each mesh on the graphics card. Find makes the copy on first use and refills it
 * when the mesh's Version differs from the one last sent, so Draw belongs after Find. The shared
 * list holds meshes only weakly; Sweep uses that to free copies whose mesh is collected or
 * destroyed, and Clear frees them all.
 */
using System.Runtime.CompilerServices;

namespace Engine.Drawing;

/// <summary>A mesh's corners and triangles on the graphics card.</summary>
internal sealed class DeviceMesh
{
    private static readonly List<(WeakReference<Mesh> Owner, DeviceMesh Copy)> s_all = [];
    private static int s_lastNumber;

    private readonly GpuBuffer _vertices = new(Gl.ArrayBuffer, Gl.StaticDraw);
    private readonly GpuBuffer _indices = new(Gl.ElementArrayBuffer, Gl.StaticDraw);
    private readonly VertexArray _layout = new();
    private int _version = -1;
    private int[]? _sentIndices;

    /// <summary>Small and unique, for sorting.</summary>
    public int Number { get; } = ++s_lastNumber;

    public static DeviceMesh Find(Mesh mesh)
    {
        if (mesh.Device is null)
        {
            mesh.Device = new();
            s_all.Add((new(mesh), mesh.Device));
        }
        if (mesh.Device._version != mesh.Version)
        {
            mesh.Device._version = mesh.Version;
            mesh.Device.Update(mesh);
        }
        return mesh.Device;
    }

    /// <summary>Frees what belongs to meshes that are gone.</summary>
    public static void Sweep()
    {
        // Goes backwards because a removed entry is replaced by the last one. With five entries
        // and i at 2, entry 4 moves into place 2, and it has already been checked.
        for (var i = s_all.Count - 1; i >= 0; i--)
        {
            if (!s_all[i].Owner.TryGetTarget(out var mesh) || mesh.IsDestroyed)
            {
                s_all[i].Copy.Delete();
                s_all[i] = s_all[^1];
                s_all.RemoveAt(s_all.Count - 1);
            }
        }
    }

    public static void Clear()
    {
        foreach ((var owner, var copy) in s_all)
        {
            copy.Delete();
            if (owner.TryGetTarget(out var mesh))
            {
                // Unlinked so that the next Find makes a new copy and lists it again.
                mesh.Device = null;
            }
        }
        s_all.Clear();
    }

    public unsafe void Draw(int start, int count, int copies)
    {
        _layout.Use();
        // The start counts indices but the call wants bytes: start 6 becomes 24. Widening to long
        // first keeps a large start from overflowing.
        Gl.DrawElementsInstanced(Gl.Triangles, count, Gl.UnsignedInt, (void*)((long)start * sizeof(uint)), copies);
    }

    private void Update(Mesh mesh)
    {
        _vertices.Fill<MeshVertex>(mesh.Vertices.AsSpan(0, mesh.UsedVertices));
        // Changed indices need a new array to be sent, unless the vertex array is exactly full.
        if (!ReferenceEquals(_sentIndices, mesh.Indices) || mesh.UsedVertices == mesh.Vertices.Length)
        {
            _sentIndices = mesh.Indices;
            // The coarse ones follow.
            _indices.Fill<int>(mesh.CoarseIndices.Length > 0 ? [.. mesh.Indices, .. mesh.CoarseIndices] : mesh.Indices);
        }
        if (!_layout.IsMade)
        {
            // Made once, since later fills reuse the same buffers. The last number in each row is
            // a byte offset that must match MeshVertex: three floats take 12 bytes, so the second
            // row begins at 12. The final row reads the bytes at 36 again, as one float.
            _layout.Make(
                _vertices,
                _indices,
                Unsafe.SizeOf<MeshVertex>(),
                (3, Gl.Float, false, 0),
                (3, Gl.Float, false, 12),
                (2, Gl.Float, false, 24),
                (4, Gl.UnsignedByte, true, 32),
                (4, Gl.UnsignedByte, false, 36),
                (4, Gl.UnsignedByte, true, 40),
                (1, Gl.Float, false, 36));
        }
    }

    private void Delete()
    {
        _layout.Delete();
        _vertices.Delete();
        _indices.Delete();
        _version = -1;
        _sentIndices = null;
    }
}
