using System.Numerics;

namespace Engine.Drawing;

/// <summary>Something to draw into: the window, or a picture with or without depth.</summary>
internal sealed class DrawTarget
{
    private DrawTarget(uint framebuffer, int width, int height)
    {
        Framebuffer = framebuffer;
        Width = width;
        Height = height;
    }

    public uint Framebuffer { get; private set; }

    public int Width { get; private set; }

    public int Height { get; private set; }

    /// <summary>The finished picture; none for the window.</summary>
    public GpuTexture? Color { get; private init; }

    /// <summary>How far each pixel lies; none for the window and for pictures without depth.</summary>
    public GpuTexture? Depth { get; private init; }

    public static DrawTarget Window { get; } = new(0, 1, 1);

    public static void ResizeWindow(int width, int height)
    {
        Window.Width = width;
        Window.Height = height;
    }

    public static unsafe DrawTarget? Create(int width, int height, PixelFormat? color, PixelFormat? depth)
    {
        uint framebuffer;
        Gl.GenFramebuffers(1, &framebuffer);
        DrawTarget target = new(framebuffer, width, height)
        {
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
        if (Gl.CheckFramebufferStatus(Gl.Framebuffer) == Gl.FramebufferComplete)
        {
            return target;
        }
        Log.WarnOnce($"This graphics card cannot draw into a picture of {width} x {height} ({color}, {depth}).");
        target.Delete();
        return null;
    }

    /// <summary>Clears the whole target. Leaves out what is null.</summary>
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
            DrawState.UseDepth(test: true, write: true);
            parts |= Gl.DepthBit;
        }
        if (parts != 0)
        {
            Gl.Clear(parts);
        }
    }

    /// <summary>The picture as it stands, 4 bytes a pixel, red first, top row first.</summary>
    public unsafe byte[] Read()
    {
        byte[] pixels = new byte[Width * Height * 4];
        DrawState.UseTarget(Framebuffer);
        fixed (byte* first = pixels)
        {
            Gl.ReadPixels(0, 0, Width, Height, Gl.Rgba, Gl.UnsignedByte, first);
        }
        int row = Width * 4;
        byte[] swap = new byte[row];
        for (int top = 0, bottom = Height - 1; top < bottom; top++, bottom--)
        {
            pixels.AsSpan(top * row, row).CopyTo(swap);
            pixels.AsSpan(bottom * row, row).CopyTo(pixels.AsSpan(top * row));
            swap.CopyTo(pixels.AsSpan(bottom * row));
        }
        return pixels;
    }

    public unsafe void Delete()
    {
        Color?.Delete();
        Depth?.Delete();
        uint id = Framebuffer;
        if (id != 0)
        {
            DrawState.ForgetTarget(id);
            Gl.DeleteFramebuffers(1, &id);
            Framebuffer = 0;
        }
    }
}
