using SkiaSharp;

namespace ContentBuilder;

/// <summary>Paints features on skin. Lengths are thousandths of a metre, from the middle between the eyes; y goes up.</summary>
internal static class FacePaint
{
    private const uint Ink = 0x24161a;

    /// <summary>Where an eye sits.</summary>
    private const float X = 51;

    /// <param name="canvas">In metres, with the ground as 0.</param>
    /// <param name="face">Whose features.</param>
    public static void Draw(SKCanvas canvas, Faces.Face face)
    {
        canvas.Translate(0, 1.558f);
        canvas.Scale(0.001f);
        canvas.DrawColor(Colour(Faces.Skin));
        var shade = Palette.Mix(Faces.Skin, 0xb05a48, 0.55f);
        // Hair throws a shadow on the brow, and cheeks turn away from the light.
        Fill(canvas, "M-140 160 L140 160 L140 84 Q0 60 -140 84 Z", shade, 0.5f, 12);
        Both(canvas, () =>
        {
            Fill(canvas, "M140 140 L104 90 Q92 0 98 -50 Q80 -110 30 -150 L140 -150 Z", shade, 0.42f + (face.IsWoman ? 0 : 0.1f), 13);
            Fill(canvas, Oval(X + 2, 11, 34, 19), shade, 0.3f + (face.Age * 0.2f), 7);
            if (face.Blush > 0)
            {
                Fill(canvas, Oval(72, -40, 25, 14), 0xf0605c, face.Blush * 0.5f, 8);
            }
        });
        Beard(canvas, face, shade);
        Nose(canvas, face, shade);
        Mouth(canvas, face, shade);
        Marks(canvas, face, isUnder: true);
        Both(canvas, () => Eye(canvas, face, shade));
        Both(canvas, () => Brow(canvas, face));
        Wrinkles(canvas, face, shade);
        Marks(canvas, face, isUnder: false);
    }

    private static void Eye(SKCanvas canvas, Faces.Face face, uint shade)
    {
        float wide = face.Wide, open = face.Open, rise = face.Slant;
        if (open <= 0)
        {
            // They laugh.
            Line(canvas, F($"M{X - wide} -4 Q{X} 20 {X + wide} -5"), Ink, 1, 5.4f);
            Line(canvas, F($"M{X - wide + 8} -12 Q{X} -5 {X + wide - 6} -12"), shade, 0.8f, 2);
            return;
        }
        float inner = X - wide, outer = X + wide, low = -open * 0.62f, high = open;
        var upper = F($"M{inner} {-rise - 2} C{inner + (wide * 0.45f)} {high * 1.18f} {outer - (wide * 0.55f)} {(high * 1.25f) + rise} {outer} {rise}");
        var white = upper + F($" C{outer - (wide * 0.35f)} {low + (rise * 0.6f)} {X - (wide * 0.3f)} {low * 1.25f} {inner} {-rise - 2} Z");
        using (var path = Brush.Path(white))
        {
            canvas.Save();
            canvas.ClipPath(path, SKClipOperation.Intersect, antialias: true);
            canvas.DrawColor(Colour(0xfaf4ec));
            float radius = MathF.Max(MathF.Min(open * 0.98f, 18.5f), 13), y = (open * 0.14f) + (rise * 0.2f), x = X - 2;
            Fill(canvas, Oval(x, y, radius, radius * 1.06f), Palette.Darker(face.Iris, 0.6f), 1);
            Fill(canvas, Oval(x, y - 1, radius * 0.82f, radius * 0.88f), face.Iris, 1);
            Fill(canvas, Oval(x, y - (radius * 0.5f), radius * 0.62f, radius * 0.4f), Palette.Lighter(face.Iris, 0.45f), 0.9f, 2);
            Fill(canvas, Oval(x, y, radius * 0.45f, radius * 0.5f), Ink, 1);
            // The lid's shadow.
            Line(canvas, upper, 0x5a3a44, 0.5f, open * 0.5f, 2.4f);
            Fill(canvas, Oval(x - (radius * 0.34f), y + (radius * 0.42f), radius * 0.27f, radius * 0.29f), 0xffffff, 1);
            Fill(canvas, Oval(x + (radius * 0.38f), y - (radius * 0.42f), radius * 0.14f, radius * 0.14f), 0xffffff, 0.8f);
            canvas.Restore();
        }
        Line(canvas, upper, Ink, 1, face.IsWoman ? 5.2f : 4.2f);
        if (face.IsWoman)
        {
            // Lashes that end in a wing.
            Fill(canvas,
                F($"M{outer - 13} {rise + (high * 0.5f)} Q{outer - 2} {rise + 5} {outer + 9} {rise + 8} Q{outer + 1} {rise - 1} {outer - 5} {rise - 4} Z"), Ink,
                1);
            Line(canvas, F($"M{inner + 6} {low * 0.7f} Q{X} {low * 1.3f} {outer - 6} {(rise * 0.6f) + (low * 0.5f)}"), 0x8a4038, 0.6f, 1.8f);
        }
        else
        {
            Line(canvas, F($"M{inner + 6} {low * 0.72f} Q{X} {low * 1.35f} {outer - 4} {(rise * 0.6f) + (low * 0.5f)}"), shade, 0.9f, 2);
        }
        Line(canvas, F($"M{inner + 5} {(high * 0.75f) + 6} Q{X} {high + 12} {outer - 2} {high * 0.6f + rise + 6}"), shade, 0.75f, 2.2f);
    }

    private static void Brow(SKCanvas canvas, Faces.Face face)
    {
        float y = 33 + (face.Open * 0.25f) - (face.Frown * 0.5f), thick = face.Brow, rise = face.Frown;
        var brow =
            F($"M{X - 31} {y - rise - (thick * 0.7f)} Q{X - 30} {y - rise + thick} {X - 20} {y - (rise * 0.6f) + thick} Q{X + 6} {y + thick + 6} {X + 35} {y + rise - 3} Q{X + 6} {y - thick + 4} {X - 31} {y - rise - (thick * 0.7f)} Z");
        Fill(canvas, brow, face.BrowColour, 0.45f, 2.5f);
        Fill(canvas, brow, face.BrowColour, 0.95f);
    }

    private static void Nose(SKCanvas canvas, Faces.Face face, uint shade)
    {
        var size = face.Nose;
        Fill(canvas, F($"M{11 * size} 22 Q{8 * size} -14 {18 * size} -46 L{3 * size} -50 L{3 * size} 0 Z"), shade, 0.4f, 5);
        Fill(canvas, Oval(0, -51, 17 * size, 6), shade, 0.6f, 3);
        Both(canvas, () => Fill(canvas, Oval(8 * size, -49, 3.6f * size, 2), 0x7a3a30, 0.75f, 0.8f));
        Line(canvas, "M-2 14 L-3 -32", 0xffffff, 0.3f, 5, 2.5f);
    }

    private static void Mouth(SKCanvas canvas, Faces.Face face, uint shade)
    {
        float half = face.Mouth, smile = face.Smile, y = -78;
        Fill(canvas, Oval(0, y - 17, half * 0.8f, 5), shade, 0.55f, 3);
        var line =
            F($"M{-half} {y + smile} Q{-half * 0.4f} {y - 1 - (smile * 0.5f)} 0 {y - (smile * 0.35f)} Q{half * 0.4f} {y - 1 - (smile * 0.5f)} {half} {y + smile}");
        float full = face.IsWoman ? 1 : 0.62f, alpha = face.IsWoman ? 0.95f : 0.72f;
        Fill(canvas,
            line
                + F($" Q{half * 0.45f} {y + (6.5f * full)} {half * 0.16f} {y + (7 * full)} L0 {y + (5 * full)} L{-half * 0.16f} {y + (7 * full)} Q{-half * 0.45f} {y + (6.5f * full)} {-half} {y + smile} Z"), Palette.Darker(face.Lips, 0.15f), alpha, 0.5f);
        Fill(canvas, line + F($" Q{half * 0.5f} {y - (13 * full)} 0 {y - (12.5f * full)} Q{-half * 0.5f} {y - (13 * full)} {-half} {y + smile} Z"), face.Lips,
            alpha, 0.5f);
        Fill(canvas, Oval(-2, y - (7 * full), half * 0.34f, 2), 0xffffff, face.IsWoman ? 0.45f : 0.15f, 1.2f);
        Line(canvas, line, 0x6a2a26, 0.95f, face.IsWoman ? 2.2f : 3);
        Both(canvas, () => Fill(canvas, Oval(half + 2, y + smile, 3.5f, 3.5f), shade, 0.7f, 1.6f));
    }

    private static void Beard(SKCanvas canvas, Faces.Face face, uint shade)
    {
        if (face.Stubble > 0)
        {
            Fill(canvas, "M-112 -18 Q-92 -52 -56 -56 Q0 -46 56 -56 Q92 -52 112 -18 L120 -160 L-120 -160 Z", Palette.Mix(shade, 0x3a3436, 0.75f),
                face.Stubble * 0.55f, 7);
        }
    }

    private static void Wrinkles(SKCanvas canvas, Faces.Face face, uint shade)
    {
        if (face.Age <= 0)
        {
            return;
        }
        var line = Palette.Darker(shade, 0.25f);
        Both(canvas, () =>
        {
            Line(canvas, F($"M{22 + (4 * face.Nose)} -46 Q{face.Mouth + 18} -62 {face.Mouth + 15} -90"), line, MathF.Min(face.Age, 1) * 0.75f, 3, 0.8f);
            Line(canvas, F($"M{X - 24} -17 Q{X} -27 {X + 24} -17"), line, face.Age * 0.55f, 2.4f, 0.8f);
            if (face.Age > 0.7f)
            {
                Line(canvas, F($"M{X + 33} 4 L{X + 47} 11 M{X + 34} -3 L{X + 49} -3 M{X + 32} -9 L{X + 45} -16"), line, 0.6f, 2.2f, 0.5f);
                Line(canvas, "M8 62 Q32 69 62 60 M6 76 Q30 82 56 75", line, 0.55f, 2.6f, 0.7f);
            }
        });
        if (face.Frown > 5)
        {
            Line(canvas, "M-6 30 L-8 46 M6 30 L8 46", line, 0.8f, 2.6f, 0.5f);
        }
    }

    private static void Marks(SKCanvas canvas, Faces.Face face, bool isUnder)
    {
        switch (face.Mark)
        {
            case Faces.Mark.Scar when !isUnder:
                Line(canvas, "M66 48 L58 18 M55 -18 L46 -52", 0xa84a40, 0.9f, 5, 0.7f);
                Line(canvas, "M66 48 L58 18 M55 -18 L46 -52", 0xffe4d4, 0.9f, 2);
                break;
            case Faces.Mark.Flower when !isUnder:
                foreach ((var x, var y) in ((float, float)[])[(0, 62), (-6.5f, 56), (6.5f, 56), (0, 49)])
                {
                    Fill(canvas, Oval(x, y, 4, 5), 0xd0283a, 1);
                }
                break;
            case Faces.Mark.Paint when isUnder:
                Both(canvas, () => Line(canvas, "M58 -28 L92 -18 M54 -40 L88 -33", 0xc03a24, 0.9f, 7));
                break;
            case Faces.Mark.Mole when !isUnder:
                Fill(canvas, Oval(31, -68, 2.8f, 2.8f), Ink, 0.9f);
                break;
            case Faces.Mark.Freckles when isUnder:
                Both(canvas, () =>
                {
                    foreach ((var x, var y) in ((float, float)[])[(40, -30), (50, -36), (60, -29), (68, -37), (34, -39), (56, -44)])
                    {
                        Fill(canvas, Oval(x, y, 2.4f, 2.2f), 0xa8603c, 0.75f);
                    }
                });
                break;
        }
    }

    private static string F(FormattableString text) => FormattableString.Invariant(text);

    private static string Oval(float x, float y, float wide, float high) =>
        F($"M{x - wide} {y} A{wide} {high} 0 1 0 {x + wide} {y} A{wide} {high} 0 1 0 {x - wide} {y} Z");

    private static void Both(SKCanvas canvas, Action draw)
    {
        draw();
        canvas.Save();
        canvas.Scale(-1, 1);
        draw();
        canvas.Restore();
    }

    private static void Fill(SKCanvas canvas, string path, uint colour, float alpha, float blur = 0) => Draw(canvas, path, colour, alpha, 0, blur);

    private static void Line(SKCanvas canvas, string path, uint colour, float alpha, float width, float blur = 0) =>
        Draw(canvas, path, colour, alpha, width, blur);

    private static void Draw(SKCanvas canvas, string path, uint colour, float alpha, float width, float blur)
    {
        using var shape = Brush.Path(path);
        using var soft = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = Colour(colour, alpha),
            IsStroke = width > 0,
            StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round,
            MaskFilter = soft
        };
        canvas.DrawPath(shape, paint);
    }

    private static SKColor Colour(uint colour, float alpha = 1)
    {
        byte Channel(int shift) => (byte)(((colour >> shift) & 255) / FigurePicture.Light);
        return new(Channel(16), Channel(8), Channel(0), (byte)(alpha * 255));
    }
}
