namespace Engine.Drawing;

/// <summary>Something to draw into: the window, or a picture with or without depth.</summary>
internal sealed class DrawTarget
{
    private static DrawTarget? s_joined;

    private uint _colorBuffer;
    private uint _depthBuffer;

    private DrawTarget(uint framebuffer, int width, int height)
    {
        Framebuffer = framebuffer;
        Width = width;
        Height = height;
    }

    /// <summary>The window. The game's picture may leave bars at its edges.</summary>
    public static DrawTarget Window { get; } = new(0, 1, 1);

    public uint Framebuffer { get; private set; }

    /// <summary>Pixels below the picture; 0 but for the window.</summary>
    public int Bottom { get; private set; }

    public int Width { get; private set; }

    public int Height { get; private set; }

    /// <summary>The finished picture; none for the window.</summary>
    public GpuTexture? Color { get; private init; }

    /// <summary>How far each pixel lies; none for the window and for pictures without depth.</summary>
    public GpuTexture? Depth { get; private init; }

    /// <summary>Pictures keep their top row first, like those that the program makes; the window has it last.</summary>
    public bool IsTopFirst { get; private init; }

    /// <summary>A smoothed one that keeps colours above white.</summary>
    public bool IsBright { get; private init; }

    public static void PlaceWindow(int bottom, int width, int height)
    {
        Window.Bottom = bottom;
        Window.Width = width;
        Window.Height = height;
    }

    public static unsafe DrawTarget? Create(int width, int height, PixelFormat? color, PixelFormat? depth, bool isTopFirst = true)
    {
        uint framebuffer;
        Gl.GenFramebuffers(1, &framebuffer);
        DrawTarget target = new(framebuffer, width, height)
        {
            IsTopFirst = isTopFirst,
            Color = color is { } colorFormat ? new GpuTexture(width, height, colorFormat) : null,
            Depth = depth is { } depthFormat ? new GpuTexture(width, height, depthFormat) : null,
        };
        DrawState.UseTarget(framebuffer);
        if (target.Color is { } picture)
        {
            Gl.FramebufferTexture2D(Gl.Framebuffer, Gl.ColorAttachment0, Gl.Texture2D, picture.Id, 0);
        }
        else
        {
            uint none = 0;
            Gl.DrawBuffers(1, &none);
            Gl.ReadBuffer(0);
        }
        if (target.Depth is { } distance)
        {
            Gl.FramebufferTexture2D(Gl.Framebuffer, Gl.DepthAttachment, Gl.Texture2D, distance.Id, 0);
        }
        return target.Checked();
    }

    /// <summary>Edges are smoothed here; <see cref="CopyTo"/> brings the finished picture to where it can be read.</summary>
    public static unsafe DrawTarget? CreateSmoothed(int width, int height, int samples, bool isTopFirst, bool isBright)
    {
        uint framebuffer;
        var buffers = stackalloc uint[2];
        Gl.GenFramebuffers(1, &framebuffer);
        Gl.GenRenderbuffers(2, buffers);
        DrawTarget target = new(framebuffer, width, height)
        {
            _colorBuffer = buffers[0],
            _depthBuffer = buffers[1],
            IsTopFirst = isTopFirst,
            IsBright = isBright
        };
        DrawState.UseTarget(framebuffer);
        Gl.BindRenderbuffer(Gl.Renderbuffer, buffers[0]);
        Gl.RenderbufferStorageMultisample(Gl.Renderbuffer, samples, isBright ? Gl.Rgba16F : Gl.Rgba8, width, height);
        Gl.FramebufferRenderbuffer(Gl.Framebuffer, Gl.ColorAttachment0, Gl.Renderbuffer, buffers[0]);
        Gl.BindRenderbuffer(Gl.Renderbuffer, buffers[1]);
        Gl.RenderbufferStorageMultisample(Gl.Renderbuffer, samples, Gl.Depth24, width, height);
        Gl.FramebufferRenderbuffer(Gl.Framebuffer, Gl.DepthAttachment, Gl.Renderbuffer, buffers[1]);
        return target.Checked();
    }

    /// <summary>Starts drawing into a part of it: x, y from the bottom left, width, height, each 0 to 1.</summary>
    public unsafe void Use(Vector4 part)
    {
        DrawState.UseTarget(Framebuffer);
        int x = (int)MathF.Round(part.X * Width), y = (int)MathF.Round(part.Y * Height);
        int width = Math.Max((int)MathF.Round((part.X + part.Z) * Width) - x, 0), height = Math.Max((int)MathF.Round((part.Y + part.W) * Height) - y, 0);
        y = IsTopFirst ? Height - y - height : y;
        Gl.Viewport(x, Bottom + y, width, height);
        if (width == Width && height == Height && Bottom == 0)
        {
            Gl.Disable(Gl.ScissorTest);
        }
        else
        {
            Gl.Enable(Gl.ScissorTest);
            Gl.Scissor(x, Bottom + y, width, height);
        }
        DrawState.UseFlippedFronts(IsTopFirst);
    }

    /// <summary>Makes the whole window black, its bars too.</summary>
    public static unsafe void ClearWindow()
    {
        Gl.Disable(Gl.ScissorTest);
        Window.Clear(Vector4.UnitW, true);
    }

    /// <summary>Clears the part in use. Leaves the colour as it is when it is null.</summary>
    public unsafe void Clear(Vector4? color, bool depth)
    {
        DrawState.UseTarget(Framebuffer);
        uint parts = 0;
        if (color is { } c)
        {
            Gl.ClearColor(c.X, c.Y, c.Z, c.W);
            parts |= Gl.ColorBit;
        }
        if (depth)
        {
            // Depth is cleared only while it may be written.
            DrawState.UseDepth(test: true, write: true);
            parts |= Gl.DepthBit;
        }
        if (parts != 0)
        {
            Gl.Clear(parts);
        }
    }

    /// <summary>Copies the colours to another target, scaled to its size.</summary>
    public unsafe void CopyTo(DrawTarget other)
    {
        bool isSameSize = Width == other.Width && Height == other.Height, turn = IsTopFirst != other.IsTopFirst;
        if (_colorBuffer != 0 && (turn || !isSameSize))
        {
            // Samples can be joined only at the same size.
            if (s_joined is null || s_joined.Width != Width || s_joined.Height != Height || s_joined.IsTopFirst != IsTopFirst)
            {
                s_joined?.Delete();
                s_joined = Create(Width, Height, PixelFormat.Rgba8, null, IsTopFirst);
            }
            if (s_joined is not null)
            {
                CopyTo(s_joined);
                s_joined.CopyTo(other);
            }
            return;
        }
        Gl.Disable(Gl.ScissorTest);
        Gl.BindFramebuffer(Gl.ReadFramebuffer, Framebuffer);
        Gl.BindFramebuffer(Gl.DrawFramebuffer, other.Framebuffer);
        int bottom = other.Bottom + (turn ? other.Height : 0), top = other.Bottom + (turn ? 0 : other.Height);
        Gl.BlitFramebuffer(0, Bottom, Width, Bottom + Height, 0, bottom, other.Width, top, Gl.ColorBit, isSameSize ? Gl.Nearest : Gl.Linear);
        DrawState.ForgetTarget();
    }

    /// <summary>The picture as it stands, 4 bytes a pixel, red first, top row first.</summary>
    public unsafe byte[] Read()
    {
        var pixels = new byte[Width * Height * 4];
        DrawState.UseTarget(Framebuffer);
        fixed (byte* first = pixels)
        {
            Gl.ReadPixels(0, Bottom, Width, Height, Gl.Rgba, Gl.UnsignedByte, first);
        }
        if (!IsTopFirst)
        {
            TurnOver(pixels, Width * 4);
        }
        return pixels;
    }

    public unsafe void Delete()
    {
        Color?.Delete();
        Depth?.Delete();
        var buffers = stackalloc uint[] { _colorBuffer, _depthBuffer };
        Gl.DeleteRenderbuffers(2, buffers);
        var id = Framebuffer;
        if (id != 0)
        {
            DrawState.ForgetTarget();
            Gl.DeleteFramebuffers(1, &id);
            Framebuffer = 0;
        }
    }

    private static void TurnOver(byte[] pixels, int row)
    {
        var swap = new byte[row];
        for (int top = 0, bottom = pixels.Length - row; top < bottom; top += row, bottom -= row)
        {
            pixels.AsSpan(top, row).CopyTo(swap);
            pixels.AsSpan(bottom, row).CopyTo(pixels.AsSpan(top));
            swap.CopyTo(pixels.AsSpan(bottom));
        }
    }

    private unsafe DrawTarget? Checked()
    {
        if (Gl.CheckFramebufferStatus(Gl.Framebuffer) == Gl.FramebufferComplete)
        {
            return this;
        }
        Log.WarnOnce($"This graphics card cannot draw into a picture of {Width} x {Height}.");
        Delete();
        return null;
    }
}
