using System.Runtime.CompilerServices;

namespace Engine.Drawing;

/// <summary>Vertices or indices in the graphics card's memory. Grows as needed and keeps its number.</summary>
internal sealed class GpuBuffer(uint kind, uint usage)
{
    private nint _capacity;

    public uint Id { get; private set; }

    /// <summary>Sends new contents. The driver gives a fresh block where the old one is still being drawn.</summary>
    public unsafe void Fill<T>(ReadOnlySpan<T> data) where T : unmanaged
    {
        Bind();
        nint size = data.Length * Unsafe.SizeOf<T>();
        _capacity = Math.Max(size, _capacity);
        Gl.BufferData(kind, _capacity, null, usage);
        fixed (T* first = data)
        {
            Gl.BufferSubData(kind, 0, size, first);
        }
    }

    public unsafe void Bind()
    {
        if (Id == 0)
        {
            uint id;
            Gl.GenBuffers(1, &id);
            Id = id;
        }
        if (kind == Gl.ElementArrayBuffer)
        {
            // This binding belongs to the vertex array in use.
            DrawState.UseVertexArray(0);
        }
        Gl.BindBuffer(kind, Id);
    }

    public unsafe void Delete()
    {
        var id = Id;
        if (id != 0)
        {
            Gl.DeleteBuffers(1, &id);
        }
        Id = 0;
        _capacity = 0;
    }
}
