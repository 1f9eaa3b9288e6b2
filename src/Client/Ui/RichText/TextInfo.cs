/*
 * Holds one character of a text, either a glyph or, when atlasData is set, a picture.
 * RichTextCache creates and fills it, and a label reads it through IInlineSprite to learn the
 * picture's width and corners.
 */
namespace Client;

/// <summary>One character of a rich text. Labels ask for those that are pictures.</summary>
public sealed class TextInfo : IInlineSprite
{
    public Glyph ch;
    public Vector3 pos;
    public float size = 16;
    public TextAlignment alignment;
    public int drawOrder;
    public Color colorData = Color.White;

    /// <summary>Drawn in place of the glyph.</summary>
    public RichTextAtlasData? atlasData;

    public Vector2 m_spriteSize = Vector2.One;
    public Vector3 m_spriteOffset;

    SpriteImage? IInlineSprite.Image => atlasData?.m_spriteData;

    /// <summary>
    /// In font sizes, as size cancels out: a sprite 32 wide with a RealSize.X of 48 and an advance
    /// of 0.25 gives 1.75.
    /// </summary>
    float IInlineSprite.Width => Advance(0, 1).X / size;

    public void Init(Label renderer)
    {
        ch = ch with { style = renderer.FontStyle };
        size = renderer.FontSize;
        alignment = renderer.Alignment;
        drawOrder = renderer.Depth;
    }

    public void Init(TextInfo clone, Glyph glyph)
    {
        ch = glyph;
        pos = clone.pos;
        colorData = clone.colorData;
        size = clone.size;
        alignment = clone.alignment;
        drawOrder = clone.drawOrder;
        atlasData = clone.atlasData;
    }

    /// <param name="extraSpacing">More room behind it.</param>
    /// <param name="quality">The size at which the glyph was measured.</param>
    public Vector3 Advance(float extraSpacing, float quality) =>
        new(atlasData is { } sprite ? (sprite.Scale.X + sprite.advance + (size * extraSpacing)) * size
            : (ch.advance + (size * extraSpacing)) * size / quality, 0, 0);

    int IInlineSprite.Fill(Span<Vector3> corners, Span<Vector2> places)
    {
        // Stays 0 without a found sprite, and becomes 4 for a simple one or 36 for a sliced one,
        // so both spans need that much room. The second places and the colours go to scratch
        // buffers and are dropped.
        var count = 0;
        atlasData?.Fill(corners, places, stackalloc Vector2[corners.Length], stackalloc Color[corners.Length], colorData, ref count);
        return count;
    }

    public readonly record struct Glyph(int index, int size, FontStyle style, float advance);
}
