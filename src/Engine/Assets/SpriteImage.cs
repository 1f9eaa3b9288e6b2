using SkiaSharp;

namespace Engine;

/// <summary>
/// One picture of an atlas, kept as vectors: it is rasterised for the pixel scale in force, so it stays sharp in every window.
/// </summary>
public sealed class SpriteImage
{
    private readonly byte[] _data;
    private SKPicture? _picture;

    /// <param name="data">The serialized vector picture, drawn in UI units from the top left.</param>
    public SpriteImage(string name, int width, int height, SliceBorder border, byte[] data)
    {
        Name = name;
        Width = width;
        Height = height;
        Border = border;
        _data = data;
    }

    public string Name { get; }

    /// <summary>Size in UI units, at which the sprite is drawn "pixel perfect".</summary>
    public int Width { get; }

    public int Height { get; }

    /// <summary>What a sliced sprite keeps unstretched at its edges, in UI units. All 0 for a plain one.</summary>
    public SliceBorder Border { get; }

    internal byte[] Data => _data;

    /// <summary>The sprite's size in pixels at a scale (pixels for one UI unit), at least 1 x 1.</summary>
    public (int Width, int Height) PixelSize(float scale) =>
        (Math.Max(1, (int)MathF.Round(Width * scale)), Math.Max(1, (int)MathF.Round(Height * scale)));

    /// <summary>Draws the sprite at a scale into tight rows of premultiplied RGBA bytes, the top row first.</summary>
    public byte[] Rasterise(float scale, out int width, out int height)
    {
        (width, height) = PixelSize(scale);
        var pixels = new byte[width * height * 4];
        Rasterise(pixels, width * 4, width, height);
        return pixels;
    }

    /// <summary>
    /// Draws the sprite, stretched to a pixel size, over what <paramref name="pixels"/> holds: with a row length above
    /// the width it can be a part of a larger picture.
    /// </summary>
    public unsafe void Rasterise(Span<byte> pixels, int rowBytes, int width, int height)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(rowBytes, width * 4);
        ArgumentOutOfRangeException.ThrowIfLessThan(pixels.Length, (rowBytes * (height - 1)) + (width * 4));
        _picture ??= SKPicture.Deserialize(_data);
        if (_picture == null)
        {
            Log.WarnOnce($"The picture of sprite '{Name}' is damaged");
            return;
        }
        fixed (byte* target = pixels)
        {
            var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
            using var surface = SKSurface.Create(info, (nint)target, rowBytes);
            var canvas = surface.Canvas;
            canvas.Scale((float)width / Width, (float)height / Height);
            canvas.DrawPicture(_picture);
            canvas.Flush();
        }
    }
}
