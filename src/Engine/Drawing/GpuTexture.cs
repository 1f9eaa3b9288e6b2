namespace Engine.Drawing;

/// <summary>A picture in the graphics card's memory.</summary>
internal sealed class GpuTexture
{
    private readonly PixelFormat _format;

    public unsafe GpuTexture(int width, int height, PixelFormat format)
    {
        uint id;
        Gl.GenTextures(1, &id);
        Id = id;
        Width = width;
        Height = height;
        _format = format;
        (var stored, var given, var type) = Describe(format);
        DrawState.EditTexture(id);
        Gl.TexImage2D(Gl.Texture2D, 0, (int)stored, width, height, 0, given, type, null);
        SetSampling(true, false);
    }

    public uint Id { get; private set; }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Patterns that repeat are kept in smaller sizes too, so that they do not flicker in the distance.</summary>
    public bool HasSmaller { get; private set; }

    /// <summary>Bytes for one pixel in the data given to <see cref="Update"/>.</summary>
    public int PixelSize => _format switch
    {
        PixelFormat.Rgba8 => 4,
        PixelFormat.Rgba16F => 8,
        PixelFormat.Rg8 => 2,
        _ => 1,
    };

    public unsafe void SetSampling(bool smooth, bool repeat)
    {
        DrawState.EditTexture(Id);
        var near = smooth ? Gl.Linear : Gl.Nearest;
        HasSmaller = smooth && repeat;
        Gl.TexParameteri(Gl.Texture2D, Gl.TextureMagFilter, (int)near);
        Gl.TexParameteri(Gl.Texture2D, Gl.TextureMinFilter, (int)(!HasSmaller ? near : Graphics.IsSoftware ? Gl.NearestOfOneSize : Gl.LinearOfTwoSizes));
        var wrap = (int)(repeat ? Gl.Repeat : Gl.ClampToEdge);
        Gl.TexParameteri(Gl.Texture2D, Gl.TextureWrapS, wrap);
        Gl.TexParameteri(Gl.Texture2D, Gl.TextureWrapT, wrap);
    }

    /// <summary>Reading answers how much of a place lies nearer than what the texture holds: for shadows.</summary>
    public unsafe void CompareWhenRead()
    {
        SetSampling(true, false);
        Gl.TexParameteri(Gl.Texture2D, Gl.TextureCompareMode, (int)Gl.CompareReferenceToTexture);
        Gl.TexParameteri(Gl.Texture2D, Gl.TextureCompareFunction, (int)Gl.LessOrEqual);
    }

    /// <summary>Sends a part of a picture whose rows are <paramref name="rowPixels"/> long.</summary>
    public unsafe void Update(int x, int y, int width, int height, ReadOnlySpan<byte> pixels, int rowPixels)
    {
        if (width <= 0 || height <= 0)
        {
            return;
        }
        if (pixels.Length < (((height - 1) * rowPixels) + width) * PixelSize)
        {
            throw new ArgumentException("too few pixels for this part of the texture");
        }
        (_, var given, var type) = Describe(_format);
        DrawState.EditTexture(Id);
        Gl.PixelStorei(Gl.UnpackRowLength, rowPixels);
        fixed (byte* first = pixels)
        {
            Gl.TexSubImage2D(Gl.Texture2D, 0, x, y, width, height, given, type, first);
        }
        Gl.PixelStorei(Gl.UnpackRowLength, 0);
    }

    /// <summary>The whole picture, as it was sent.</summary>
    public unsafe byte[] Read()
    {
        var pixels = new byte[Width * Height * PixelSize];
        (_, var given, var type) = Describe(_format);
        DrawState.EditTexture(Id);
        fixed (byte* first = pixels)
        {
            Gl.GetTexImage(Gl.Texture2D, 0, given, type, first);
        }
        return pixels;
    }

    /// <summary>Makes the smaller sizes anew from the picture.</summary>
    public unsafe void MakeSmaller()
    {
        DrawState.EditTexture(Id);
        Gl.GenerateMipmap(Gl.Texture2D);
    }

    public unsafe void Delete()
    {
        var id = Id;
        if (id != 0)
        {
            DrawState.ForgetTexture(id);
            Gl.DeleteTextures(1, &id);
            Id = 0;
        }
    }

    private static (uint Stored, uint Given, uint Type) Describe(PixelFormat format) => format switch
    {
        PixelFormat.Rgba16F => (Gl.Rgba16F, Gl.Rgba, Gl.HalfFloat),
        PixelFormat.Red8 => (Gl.R8, Gl.Red, Gl.UnsignedByte),
        PixelFormat.Rg8 => (Gl.Rg8, Gl.Rg, Gl.UnsignedByte),
        PixelFormat.Depth16 => (Gl.Depth16, Gl.DepthComponent, Gl.UnsignedInt),
        PixelFormat.Depth24 => (Gl.Depth24, Gl.DepthComponent, Gl.UnsignedInt),
        _ => (Gl.Rgba8, Gl.Rgba, Gl.UnsignedByte),
    };
}
