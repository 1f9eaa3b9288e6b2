/*
 * Finds the typeface, glyph and width for a character in one of four cuts. Letter answers from a
 * table and calls Look on the first request; Look takes the font's own cut, or a face from
 * Fallback where the character is missing, and measures the glyph. The cuts and letters belong to
 * one font, while the fallback faces are shared by all of them.
 */
using System.Text;
using SkiaSharp;

namespace Engine;

/// <summary>A typeface in four cuts. What it lacks, Chinese above all, comes from other fonts of the system.</summary>
public sealed class Font : EngineObject
{
    private static readonly string[] s_preferred = ["Open Sans", "Noto Sans", "Segoe UI", "Helvetica Neue", "DejaVu Sans"];
    /// <summary>
    /// Keyed by a hash of family, weight and slant, with the style wanted, since Cut can make
    /// different faces from one typeface.
    /// </summary>
    private static readonly Dictionary<(int, FontStyle), FontFace> s_fallbacks = [];
    private static Font? s_default;

    private readonly SKTypeface _typeface;
    /// <summary>
    /// Lets Cut ask the system for real bold and italic cuts; the family name in a font file says
    /// nothing about what is installed.
    /// </summary>
    private readonly bool _fromSystem;
    private readonly FontFace?[] _faces = new FontFace?[4];
    /// <summary>
    /// For each cut 0x1100 pages of 256 letters, which is all of Unicode up to U+10FFFF; a page is
    /// made when a letter on it is first wanted.
    /// </summary>
    private readonly Letter[]?[][] _letters = [new Letter[0x1100][], new Letter[0x1100][], new Letter[0x1100][], new Letter[0x1100][]];

    private Font(string name, SKTypeface typeface, bool fromSystem)
    {
        Name = name;
        _typeface = typeface;
        _fromSystem = fromSystem;
    }

    public string Name { get; }

    /// <summary>The font of labels that name none.</summary>
    public static Font Default
    {
        get => s_default ??= s_preferred.Select(OfSystem).FirstOrDefault(font => font is not null) ?? new("default", SKTypeface.Default, true);
        set => s_default = value;
    }

    /// <summary>A font of the system by its family name; none if it isn't installed.</summary>
    public static Font? OfSystem(string family)
    {
        var typeface = SKFontManager.Default.MatchFamily(family);
        // The manager may answer with a substitute, so a family whose name doesn't begin with the
        // one asked for counts as not installed.
        return typeface is not null && typeface.FamilyName.StartsWith(family, StringComparison.OrdinalIgnoreCase) ? new(family, typeface, true) : null;
    }

    /// <summary>Reads a font file.</summary>
    public static Font Read(string name, byte[] file) =>
        new(name, SKTypeface.FromData(SKData.CreateCopy(file)) ?? throw new InvalidDataException("it is no font"), false);

    /// <summary>Reads a list of families of the system, a line each: the first that is installed is taken.</summary>
    public static Font ReadChoice(string name, byte[] file) =>
        Encoding.UTF8.GetString(file).Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(OfSystem).FirstOrDefault(font => font is not null) ?? new(name, Default._typeface, true);

    internal Letter Letter(int codepoint, FontStyle style)
    {
        var pages = _letters[(int)style & 3];
        var page = codepoint >> 8;
        var letters = pages[page] ??= new Letter[256];
        // A reference, so that the result of Look lands in the table. U+4E2D is letter 0x2D of
        // page 0x4E.
        ref var letter = ref letters[codepoint & 255];
        if (letter.Face is null)
        {
            letter = Look(codepoint, style);
        }
        return letter;
    }

    private Letter Look(int codepoint, FontStyle style)
    {
        var face = _faces[(int)style & 3] ??= Cut(_typeface, style, _fromSystem);
        // Blanks and control characters stay with the own face. So does a character that no font
        // has, which then shows as a box.
        if (!face.Has(codepoint) && codepoint > ' ')
        {
            face = Fallback(codepoint, style) ?? face;
        }
        var glyph = face.GlyphOf(codepoint);
        return new(face, glyph, face.Advance(glyph));
    }

    private static FontFace Cut(SKTypeface typeface, FontStyle style, bool fromSystem)
    {
        bool bold = (style & FontStyle.Bold) != 0, italic = (style & FontStyle.Italic) != 0;
        if (style == FontStyle.Normal || !fromSystem)
        {
            return new(typeface, bold, italic);
        }
        SKFontStyle wanted = new(
            bold ? SKFontStyleWeight.Bold : SKFontStyleWeight.Normal,
            (SKFontStyleWidth)typeface.FontWidth,
            italic ? SKFontStyleSlant.Italic : SKFontStyleSlant.Upright);
        var found = SKFontManager.Default.MatchFamily(typeface.FamilyName, wanted) ?? typeface;
        // Only what the found cut lacks is imitated: weight 400 is emboldened for bold, 600 is
        // not.
        return new(found, bold && found.FontWeight < (int)SKFontStyleWeight.SemiBold, italic && found.FontSlant == SKFontStyleSlant.Upright);
    }

    private static FontFace? Fallback(int codepoint, FontStyle style)
    {
        // Chinese and Japanese share code points but not all shapes; the language asks for the
        // Chinese ones.
        var typeface = SKFontManager.Default.MatchCharacter(null, ["zh"], codepoint);
        if (typeface is null)
        {
            Log.WarnOnce(codepoint is >= 0x2e80 and < 0xa000
                ? "No installed font has Chinese characters, so they show as boxes. On Debian install fonts-droid-fallback."
                : $"No installed font has the character U+{codepoint:X4}.");
            return null;
        }
        // The manager hands out a new object for every question; the drawn letters must be shared.
        (int, FontStyle) key = ((typeface.FamilyName, typeface.FontWeight, typeface.FontSlant).GetHashCode(), style);
        if (!s_fallbacks.TryGetValue(key, out var face))
        {
            face = Cut(typeface, style, true);
            s_fallbacks.Add(key, face);
        }
        return face;
    }
}
