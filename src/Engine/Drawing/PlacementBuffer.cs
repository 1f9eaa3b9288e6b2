namespace Engine.Drawing;

/// <summary>
/// Where everything that a camera draws stands: three rows of a matrix for each plain mesh, and for each bone of a figure.
/// Shaders look them up, so that equal meshes are drawn with one call.
/// </summary>
internal sealed class PlacementBuffer
{
    /// <summary>The texture unit that belongs to it alone.</summary>
    public const int Unit = 14;

    private Vector4[] _rows = new Vector4[4096];
    private uint _buffer;
    private int _capacity;

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    public void Add(in Matrix4x4 m)
    {
        var rows = Take(3);
        rows[2] = new(m.M13, m.M23, m.M33, m.M43);
        rows[1] = new(m.M12, m.M22, m.M32, m.M42);
        rows[0] = new(m.M11, m.M21, m.M31, m.M41);
    }

    /// <summary>The next rows, to be written.</summary>
    public Span<Vector4> Take(int count)
    {
        if (Count + count > _rows.Length)
        {
            Array.Resize(ref _rows, Math.Max(_rows.Length * 2, Count + count));
        }
        Count += count;
        return _rows.AsSpan(Count - count, count);
    }

    public unsafe void Send()
    {
        if (_buffer == 0)
        {
            uint made;
            Gl.GenBuffers(1, &made);
            _buffer = made;
            Gl.BindBuffer(Gl.TextureBuffer, _buffer);
            uint texture;
            Gl.GenTextures(1, &texture);
            Gl.ActiveTexture(Gl.Texture0 + Unit);
            Gl.BindTexture(Gl.TextureBuffer, texture);
            Gl.TexBuffer(Gl.TextureBuffer, Gl.Rgba32F, _buffer);
            DrawState.ForgetUnit();
        }
        Gl.BindBuffer(Gl.TextureBuffer, _buffer);
        _capacity = Math.Max(_capacity, _rows.Length);
        Gl.BufferData(Gl.TextureBuffer, _capacity * sizeof(Vector4), null, Gl.StreamDraw);
        fixed (Vector4* first = _rows)
        {
            Gl.BufferSubData(Gl.TextureBuffer, 0, Count * sizeof(Vector4), first);
        }
    }
}
