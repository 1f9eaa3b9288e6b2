/*
 * Draws the letters of a face at one size and keeps their images by glyph and phase. Image looks
 * in the table and calls Draw for what is missing; Draw measures the letter, paints it on the
 * shared Board, lets Widen make the outline and hands both to GlyphPages. The images point into
 * those textures, so they hold for one generation of the pages.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>The letters of one face in one size, drawn when they are first shown.</summary>
internal sealed class GlyphSheet(SKFont font, float outline)
{
    /// <summary>Between whole pixels a letter is drawn at this many places, so that words are set evenly.</summary>
    public const int Phases = 4;

    /// <summary>
    /// 1024 rows of 256 images, enough for any 16-bit glyph number in four phases.
    /// </summary>
    private readonly GlyphImage?[]?[] _images = new GlyphImage?[]?[65536 * Phases / 256];
    private int _pages = GlyphPages.Generation;

    public GlyphImage Image(ushort glyph, int phase)
    {
        // The textures behind the kept images are destroyed when the generation changes, so the
        // images must go before one is returned.
        if (_pages != GlyphPages.Generation)
        {
            Array.Clear(_images);
            _pages = GlyphPages.Generation;
        }
        // Glyph 70 in phase 2 has number 282: row 1, place 26.
        var number = glyph * Phases + phase;
        var images = _images[number >> 8] ??= new GlyphImage?[256];
        return images[number & 255] ??= Draw(glyph, (float)phase / Phases);
    }

    private GlyphImage Draw(ushort glyph, float shift)
    {
        Span<float> widths = stackalloc float[1];
        Span<SKRect> bounds = stackalloc SKRect[1];
        font.GetGlyphWidths([glyph], widths, bounds);
        // Blanks have no bounds. Their image without a texture is kept too, so they are measured
        // once.
        if (bounds[0].Width <= 0 || bounds[0].Height <= 0)
        {
            return new(null, 0, 0, 0, 0, default, default);
        }
        // Room for the outline and one more pixel for the soft edge. Without an outline, bounds
        // from 0.3 to 10.2 shifted by 0.5 give left -1 and width 13.
        var margin = (int)MathF.Ceiling(outline) + 1;
        int left = (int)MathF.Floor(bounds[0].Left + shift) - margin, top = (int)MathF.Floor(bounds[0].Top) - margin;
        int width = (int)MathF.Ceiling(bounds[0].Right + shift) + margin - left, height = (int)MathF.Ceiling(bounds[0].Bottom) + margin - top;
        var fill = new byte[width * height];
        if (width > Board.Size || height > Board.Size)
        {
            return new(null, 0, 0, 0, 0, default, default);
        }
        using var blob = SKTextBlob.Create(MemoryMarshal.AsBytes([glyph]), SKTextEncoding.GlyphId, font)!;
        // Moves the pen so that the box's top left corner falls on the board's.
        Board.Draw(blob, shift - left, -top, width, height, fill);
        return GlyphPages.Add(fill, outline > 0 ? Widen(fill, width, height, outline) : fill, left, top, width, height);
    }

    /// <summary>Each pixel takes the strongest one around it, weaker towards the rim so that the edge stays smooth.</summary>
    private static byte[] Widen(byte[] fill, int width, int height, float radius)
    {
        var reach = (int)MathF.Ceiling(radius);
        var wide = new byte[fill.Length];
        for (var dy = -reach; dy <= reach; dy++)
        {
            for (var dx = -reach; dx <= reach; dx++)
            {
                // For radius 2, offsets up to distance 2 weigh 256, which is the full value; (1,
                // 2) at distance 2.24 weighs 195.
                var weight = (int)(Math.Clamp(radius + 1 - MathF.Sqrt(dx * dx + dy * dy), 0, 1) * 256);
                if (weight == 0)
                {
                    continue;
                }
                // Keeps x + dx inside the row. The margin from Draw makes the box wider than twice
                // the reach, so the range is never empty.
                int fromX = Math.Max(0, -dx), toX = Math.Min(width, width - dx);
                for (var y = Math.Max(0, -dy); y < Math.Min(height, height - dy); y++)
                {
                    var row = wide.AsSpan(y * width + fromX, toX - fromX);
                    ReadOnlySpan<byte> source = fill.AsSpan((y + dy) * width + fromX + dx, toX - fromX);
                    for (var x = 0; x < row.Length; x++)
                    {
                        var value = source[x] * weight >> 8;
                        row[x] = (byte)Math.Max(row[x], value);
                    }
                }
            }
        }
        return wide;
    }

    /// <summary>What letters are drawn on, one after the other.</summary>
    private static class Board
    {
        public const int Size = 512;

        private static readonly SKBitmap s_bitmap = new(new SKImageInfo(Size, Size, SKColorType.Alpha8, SKAlphaType.Premul));
        private static readonly SKCanvas s_canvas = new(s_bitmap);
        private static readonly SKPaint s_paint = new() { IsAntialias = true, Color = SKColors.White };

        /// <summary>
        /// Copies the box out and clears it for the next letter. Whatever is painted outside the
        /// box would stay and show up in a later one, and the box must fit on the board.
        /// </summary>
        public static void Draw(SKTextBlob letter, float x, float y, int width, int height, Span<byte> into)
        {
            s_canvas.DrawText(letter, x, y, s_paint);
            var pixels = s_bitmap.GetPixelSpan();
            for (var row = 0; row < height; row++)
            {
                var line = pixels.Slice(row * s_bitmap.RowBytes, width);
                line.CopyTo(into[(row * width)..]);
                line.Clear();
            }
        }
    }
}
