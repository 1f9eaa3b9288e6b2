using SkiaSharp;

namespace Engine;

/// <summary>One cut of a font. Measures of letters are kept for the size 1, so they hold for every size and window.</summary>
internal sealed class FontFace(SKTypeface typeface, bool embolden = false, bool slant = false)
{
    private const float MeasuredSize = 512;

    /// <summary>Only letters with lower numbers, those of the alphabets, move closer to each other.</summary>
    private const int Kerned = 1024;

    private const short Unknown = short.MinValue;

    private readonly SKFont _measuring = NewFont(typeface, MeasuredSize, embolden, slant, true);
    private readonly Dictionary<(int Size, int Outline), GlyphSheet> _sheets = [];

    private readonly float _unitsPerEm = Math.Max(typeface.UnitsPerEm, 1);

    /// <summary>What <see cref="Kerning"/> has found, in the font's own units: for each letter before, each letter behind.</summary>
    private readonly short[]?[]? _kerning = typeface.HasGetKerningPairAdjustments ? new short[]?[Kerned] : null;

    public bool Has(int codepoint) => _measuring.ContainsGlyph(codepoint);

    public ushort GlyphOf(int codepoint) => _measuring.GetGlyph(codepoint);

    public float Advance(ushort glyph)
    {
        Span<float> widths = stackalloc float[1];
        _measuring.GetGlyphWidths([glyph], widths, []);
        return widths[0] / MeasuredSize;
    }

    /// <summary>How much closer (below 0) or further apart two letters stand than their widths say, for the size 1.</summary>
    public float Kerning(ushort before, ushort behind)
    {
        if (_kerning is null || before >= Kerned || behind >= Kerned)
        {
            return 0;
        }
        var row = _kerning[before] ??= NewRow();
        if (row[behind] == Unknown)
        {
            Span<int> found = stackalloc int[1];
            row[behind] = typeface.GetKerningPairAdjustments([before, behind], found) ? (short)found[0] : (short)0;
        }
        return row[behind] / _unitsPerEm;
    }

    private static short[] NewRow()
    {
        var row = new short[Kerned];
        Array.Fill(row, Unknown);
        return row;
    }

    /// <summary>The drawn letters for a size and a width of their outline, both in pixels.</summary>
    public GlyphSheet Sheet(float pixels, float outline)
    {
        var key = ((int)MathF.Round(pixels * 8), (int)MathF.Round(outline * 8));
        if (!_sheets.TryGetValue(key, out var sheet))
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
