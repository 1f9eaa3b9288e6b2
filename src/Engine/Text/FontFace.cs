using SkiaSharp;

namespace Engine;

/// <summary>One cut of a font. Measures of letters are kept for the size 1, so they hold for every size and window.</summary>
internal sealed class FontFace(SKTypeface typeface, bool embolden = false, bool slant = false)
{
    private const float MeasuredSize = 512;

    private readonly SKFont _measuring = NewFont(typeface, MeasuredSize, embolden, slant, true);
    private readonly Dictionary<(int Size, int Outline), GlyphSheet> _sheets = [];

    public bool Has(int codepoint) => _measuring.ContainsGlyph(codepoint);

    public ushort GlyphOf(int codepoint) => _measuring.GetGlyph(codepoint);

    public float Advance(ushort glyph)
    {
        Span<float> widths = stackalloc float[1];
        _measuring.GetGlyphWidths([glyph], widths, []);
        return widths[0] / MeasuredSize;
    }

    /// <summary>The drawn letters for a size and a width of their outline, both in pixels.</summary>
    public GlyphSheet Sheet(float pixels, float outline)
    {
        (int, int) key = ((int)MathF.Round(pixels * 8), (int)MathF.Round(outline * 8));
        if (!_sheets.TryGetValue(key, out GlyphSheet? sheet))
        {
            sheet = new GlyphSheet(NewFont(typeface, key.Item1 / 8f, embolden, slant, false), key.Item2 / 8f);
            _sheets.Add(key, sheet);
        }
        return sheet;
    }

    private static SKFont NewFont(SKTypeface typeface, float size, bool embolden, bool slant, bool linear) => new(typeface, size)
    {
        Edging = SKFontEdging.Antialias,
        Hinting = linear ? SKFontHinting.None : SKFontHinting.Slight,
        Subpixel = true,
        LinearMetrics = linear,
        Embolden = embolden,
        SkewX = slant ? -0.2f : 0,
    };
}
