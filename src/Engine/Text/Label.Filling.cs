/*
 * Turns the settled layout of a label into quads. The entry method settles the text, then walks
 * over the spots once for the shadow or outline, if there is one, and once for the letters.
 * Letters come from the glyph sheets, pictures from SpritePages. Places are worked out in pixels,
 * where they can be rounded, and divided by the scale when a quad is written.
 */
namespace Engine;

public partial class Label
{
    /// <summary>How far below a line's top its letters stand, for the size 1: puts capitals and Chinese signs in its middle.</summary>
    private const float BaseLine = 0.96f;

    private enum Pass
    {
        Shadow,
        Outline,
        Letters,
    }

    protected override void Fill(UiGeometry into)
    {
        // Must come first: it sets the layout and the shown size that all passes read.
        Settle();
        if (_layout.Spots.Length == 0)
        {
            return;
        }
        // Outlines come first, so that none lies over the letter before it.
        if (_effect == TextEffect.Shadow)
        {
            Fill(into, Pass.Shadow);
        }
        else if (_effect == TextEffect.Outline)
        {
            Fill(into, Pass.Outline);
        }
        Fill(into, Pass.Letters);
    }

    private void Fill(UiGeometry into, Pass pass)
    {
        float scale = PixelScale, alpha = Color.A, top = Top, pixels = _shownSize * scale;
        // At least one pixel wide. The letters pass asks for the same width as the outline pass,
        // so both use one sheet, whose images hold letter and outline.
        var outline = pass == Pass.Outline || _effect == TextEffect.Outline ? Math.Max(MathF.Abs(_effectDistance.X) * scale, 1) : 0;
        // Y points up here, so a positive distance moves the shadow down. Whole pixels let the
        // shadow use the same glyph images as the letters.
        var shift = pass == Pass.Shadow ? new Vector2(MathF.Round(_effectDistance.X * scale), -MathF.Round(_effectDistance.Y * scale)) : default;
        var effect = (_effectColor with { A = _effectColor.A * alpha }).Premultiplied();
        var color = effect;
        // No color looked up yet. The shadow and outline passes never look one up and keep the
        // effect's color.
        var colorOf = -1;
        FontFace? face = null;
        GlyphSheet? sheet = null;
        var spots = _layout.Spots;
        foreach (ref readonly var line in _layout.Lines)
        {
            float left = MathF.Round(LeftOf(line, out var stretch) * scale), baseLine = MathF.Round((top - _shownSize * BaseLine) * scale);
            float stretched = 0;
            // The limit counts spots from the start of the text, not of the line, so later lines
            // may show nothing.
            for (var i = line.First; i < Math.Min(line.End, _shownLetters); i++)
            {
                ref readonly var spot = ref spots[i];
                if (pass == Pass.Letters && spot.Color != colorOf)
                {
                    colorOf = spot.Color;
                    color = ColorOf(colorOf).Premultiplied();
                }
                var x = left + (spot.X + stretched) * scale;
                // Added after x is taken, so a blank moves what follows it and not itself. With a
                // stretch of 3, a letter behind two blanks moves by 6.
                stretched += spot.IsBlank ? stretch : 0;
                // Stands before the checks for pictures and blanks, so that the line runs on
                // beneath them.
                if (spot.IsUnderlined)
                {
                    float thick = MathF.Max(MathF.Round(pixels / 14), 1), under = baseLine - MathF.Round(pixels * 0.1f);
                    (var solid, var uv) = GlyphPages.Solid;
                    // Rounded like the start, so that the next underline joins without a gap if
                    // its spot begins where this one ends.
                    var end = MathF.Round(x + (spot.Advance + (spot.IsBlank ? stretch : 0)) * scale);
                    Vector2 from = new Vector2(MathF.Round(x), under) + shift, to = new Vector2(end, under - thick) + shift;
                    UiGeometry.Quad(into.Add(1, solid), from / scale, to / scale, uv, uv, pass == Pass.Outline ? 0 : color, pass == Pass.Outline ? effect : 0);
                }
                if (spot.Image is { } image)
                {
                    if (pass == Pass.Letters && spot.Inline is { } inline)
                    {
                        FillInline(into, image, inline, new(x / scale, top - _shownSize * 1.1f), scale);
                    }
                    else if (pass == Pass.Letters)
                    {
                        FillPicture(into, image, spot, x, top, scale);
                    }
                    // Holds for all passes: pictures get neither shadow nor outline.
                    continue;
                }
                if (spot.IsBlank)
                {
                    continue;
                }
                // The face can change within a line when a letter comes from a fallback font.
                if (!ReferenceEquals(face, spot.Letter.Face))
                {
                    face = spot.Letter.Face;
                    sheet = face!.Sheet(pixels, outline);
                }
                var pen = spot.IsSquare ? MathF.Round(x) : MathF.Floor(x);
                // At x = 10.6 the pen is 10 and the phase 2, an image drawn half a pixel to the
                // right. Square signs always start on a whole pixel.
                var phase = spot.IsSquare ? 0 : (int)((x - pen) * GlyphSheet.Phases);
                var glyph = sheet!.Image(spot.Letter.Glyph, phase);
                if (glyph.Texture is null)
                {
                    continue;
                }
                // Glyph images count y downwards, so their top is subtracted: base line -19 and
                // top -15 give an upper edge at -4.
                Vector2 topLeft = new Vector2(pen + glyph.Left, baseLine - glyph.Top) + shift, bottomRight = topLeft + new Vector2(glyph.Width, -glyph.Height);
                var quad = into.Add(1, glyph.Texture);
                UiGeometry.Quad(
                    quad, topLeft / scale, bottomRight / scale, glyph.UvMin, glyph.UvMax, pass == Pass.Outline ? 0 : color, pass == Pass.Outline ? effect : 0);
                if (_gradient && pass == Pass.Letters)
                {
                    var own = ColorOf(spot.Color);
                    // The share runs over the line's height, so letters of a line have the same
                    // color at the same height. At size 20, edges 4 and 22 below the line's top
                    // give 0.05 and 0.95.
                    quad[0].Color = quad[1].Color = (own * GradientAt((top - topLeft.Y / scale) / _shownSize - 0.15f)).Premultiplied();
                    quad[2].Color = quad[3].Color = (own * GradientAt((top - bottomRight.Y / scale) / _shownSize - 0.15f)).Premultiplied();
                }
            }
            top -= LineHeight;
        }
    }

    private void FillPicture(UiGeometry into, SpriteImage image, in TextSpot spot, float x, float top, float scale)
    {
        int width = Math.Max((int)MathF.Round(image.Width * spot.ImageScale * scale), 1),
            height = Math.Max((int)MathF.Round(image.Height * spot.ImageScale * scale), 1);
        var slot = SpritePages.Get(image, width, height);
        // Centers the picture 0.6 font sizes below the line's top: at size 20 and scale 1, one 16
        // high reaches from 4 to 20 below it.
        Vector2 topLeft = new(MathF.Round(x), MathF.Round((top - _shownSize * 0.6f) * scale + height / 2f));
        uint grey = 0;
        var color = _symbolStyle == SymbolStyle.Colored ? Tint(out grey) : Color.White.WithAlpha(Color.A).Premultiplied();
        UiGeometry.Quad(into.Add(1, slot.Texture), topLeft / scale, (topLeft + new Vector2(width, -height)) / scale, slot.UvMin, slot.UvMax, color, grey);
    }

    private void FillInline(UiGeometry into, SpriteImage image, IInlineSprite inline, Vector2 foot, float scale)
    {
        Span<Vector3> corners = stackalloc Vector3[IInlineSprite.MostCorners];
        Span<Vector2> places = stackalloc Vector2[IInlineSprite.MostCorners];
        var count = inline.Fill(corners, places);
        // A single quad tells how large the picture will show, such as 1.5 font sizes of 20 at
        // scale 2, so 60 pixels. With several quads it is fetched at one font size square.
        var drawn = Vector3.Max(Vector3.One, (count == 4 ? Vector3.Abs(corners[2] - corners[0]) : Vector3.One) * _shownSize * scale);
        var slot = SpritePages.Get(image, (int)MathF.Round(drawn.X), (int)MathF.Round(drawn.Y));
        uint grey = 0;
        var color = _symbolStyle == SymbolStyle.Colored ? Tint(out grey) : Color.White.WithAlpha(Color.A).Premultiplied();
        for (var i = 0; i < count; i += 4)
        {
            // The first and the third corner lie opposite, whichever comes first.
            (var low, var high) = (Vector3.Min(corners[i], corners[i + 2]) * _shownSize, Vector3.Max(corners[i], corners[i + 2]) * _shownSize);
            (var from, var to) = (Vector2.Min(places[i], places[i + 2]), Vector2.Max(places[i], places[i + 2]));
            // The sprite counts places from the bottom, the slot from the top, hence 1 - y: places
            // from 0.25 to 1 become 0 to 0.75.
            UiGeometry.Quad(
                into.Add(1, slot.Texture), foot + new Vector2(low.X, high.Y), foot + new Vector2(high.X, low.Y),
                Vector2.Lerp(slot.UvMin, slot.UvMax, new Vector2(from.X, 1 - to.Y)), Vector2.Lerp(slot.UvMin, slot.UvMax, new Vector2(to.X, 1 - from.Y)),
                color, grey);
        }
    }

    private Color GradientAt(float share) => Color.Lerp(_gradientTop, _gradientBottom, share);

    private Color ColorOf(int number)
    {
        var own = Color;
        // 0 means the label's own color, n the entry n - 1, and an empty entry the own color
        // again. The tint mixes the colors, but opacity is always the product: 0.5 and 0.5 give
        // 0.25.
        return number <= 0 ? own : _layout.Colors[number - 1] is { } tag ? Color.Lerp(tag, own, _tagTint) with { A = tag.A * own.A } : own;
    }
}
