using SkiaSharp;

namespace ContentBuilder;

/// <summary>Patterns for the ground and what stands on it that repeat without a seam, painted with many small strokes.</summary>
internal static class GroundPictures
{
    /// <summary>Metres that a pattern covers.</summary>
    public const float MeadowReach = 7, StoneReach = 4, GrainReach = 4;

    private const int Size = 512;

    private static readonly Lazy<Texture> s_meadow = new(Meadow), s_stone = new(Stone), s_grains = new(Grains);

    /// <summary>Blades of grass in red, grains of earth in green, and a cloud in blue that frays the border between them.</summary>
    public static Texture OfMeadow => s_meadow.Value;

    /// <summary>Slabs in rows, with joints of ink.</summary>
    public static Texture OfStone => s_stone.Value;

    /// <summary>Tiles, wood, brick and plaster, a channel each; middle grey leaves a colour as it is.</summary>
    public static Texture OfGrains => s_grains.Value;

    private static Texture Grains()
    {
        var tiles = Paint(0.27f, (canvas, dice) =>
        {
            const float Column = Size / 10f, Row = Size / 9f;
            for (var i = 0; i < 90; i++)
            {
                float x = i % 10 * Column, y = i / 10 * Row, tone = 0.47f + (dice.NextSingle() * 0.12f);
                Everywhere(canvas, Brush.Box(x + 30, y + 20, 21, Row - 5, 2), tone - 0.12f, 1);
                Everywhere(canvas, Brush.Box(x + 2, y + 1, 28, Row - 2, 5), tone, 1);
                Everywhere(canvas, Brush.Box(x + 9, y + 4, 10, Row - 9, 4), tone + 0.2f, 0.8f, 0, 2);
            }
        });
        var wood = Paint(0.52f, (canvas, dice) =>
        {
            const float Plank = Size / 14f;
            for (var i = 0; i < 14; i++)
            {
                Everywhere(canvas, Brush.Box(i * Plank, 0, Plank, Size, 0), 0.46f + (dice.NextSingle() * 0.13f), 1);
                Everywhere(canvas, Brush.Box(i * Plank, 0, 2.5f, Size, 0), 0.28f, 0.8f);
            }
            for (var i = 0; i < 700; i++)
            {
                Everywhere(canvas, Brush.Ellipse(dice.NextSingle() * Size, dice.NextSingle() * Size, 0.8f + dice.NextSingle(), 15 + (dice.NextSingle() * 60)),
                    i % 2 == 0 ? 0.34f : 0.66f, 0.4f);
            }
        });
        var brick = Paint(0.33f, (canvas, dice) =>
        {
            const float Long = Size / 5f, High = Size / 12f;
            for (var i = 0; i < 60; i++)
            {
                float x = ((i % 5) + (i / 5 % 2 * 0.5f)) * Long, y = i / 5 * High, tone = 0.44f + (dice.NextSingle() * 0.14f);
                Everywhere(canvas, Brush.Box(x + 2, y + 2, Long - 4, High - 4, 5), tone + 0.07f, 1);
                Everywhere(canvas, Brush.Box(x + 4, y + 5, Long - 6, High - 7, 5), tone, 1);
            }
            Weather(canvas, dice, 0.12f);
        });
        var rough = Paint(0.5f, (canvas, dice) => Weather(canvas, dice, 0.16f));
        return Join("grains", tiles, wood, brick, rough);
    }

    private static void Weather(SKCanvas canvas, Random dice, float strength)
    {
        for (var i = 0; i < 900; i++)
        {
            Spot(canvas, dice, i < 90 ? 20 + (dice.NextSingle() * 50) : 2 + (dice.NextSingle() * 9), i % 2 == 0 ? 0.36f : 0.62f, strength, i < 90 ? 7 : 0);
        }
    }

    private static Texture Meadow()
    {
        var grass = Paint(0.6f, (canvas, dice) =>
        {
            for (var i = 0; i < 120; i++)
            {
                Spot(canvas, dice, 18 + (dice.NextSingle() * 46), dice.NextSingle() < 0.5f ? 0.5f : 0.7f, 0.25f, 12);
            }
            for (var i = 0; i < 2600; i++)
            {
                float x = dice.NextSingle() * Size, y = dice.NextSingle() * Size, lean = (dice.NextSingle() - 0.5f) * 9, height = 6 + (dice.NextSingle() * 13);
                var tone = 0.42f + (dice.NextSingle() * 0.4f);
                using var blade =
                    Brush.Path(FormattableString.Invariant($"M{x - 1.4f} {y} Q{x} {y - (height * 0.6f)} {x + lean} {y - height} Q{x + 1.2f} {y - (height * 0.5f)} {x + 1.6f} {y} Z"));
                Everywhere(canvas, blade, tone, 0.5f);
            }
        });
        var earth = Paint(0.78f, (canvas, dice) =>
        {
            for (var i = 0; i < 160; i++)
            {
                Spot(canvas, dice, 12 + (dice.NextSingle() * 50), dice.NextSingle() < 0.5f ? 0.66f : 0.9f, 0.3f, 9);
            }
            for (var i = 0; i < 420; i++)
            {
                float x = dice.NextSingle() * Size, y = dice.NextSingle() * Size, size = 1.4f + (dice.NextSingle() * dice.NextSingle() * 6);
                Everywhere(canvas, Brush.Ellipse(x, y + (size * 0.35f), size * 1.25f, size), 0.5f, 0.55f);
                Everywhere(canvas, Brush.Ellipse(x, y, size * 1.2f, size * 0.85f), 0.8f + (dice.NextSingle() * 0.2f), 0.9f);
            }
        });
        var cloud = Paint(0.5f, (canvas, dice) =>
        {
            for (var i = 0; i < 420; i++)
            {
                Spot(canvas, dice, 5 + (dice.NextSingle() * 30), i % 2 == 0 ? 0.1f : 0.9f, 0.5f, 3);
            }
        });
        return Join("meadow", grass, earth, cloud);
    }

    private static Texture Stone() => Join("stone", Slabs(0.05f), Slabs(0), Slabs(-0.07f));

    /// <param name="warmth">How much brighter this channel is on the warmest slabs, and darker on the coolest.</param>
    private static byte[] Slabs(float warmth)
    {
        const int Rows = 6;
        const float Row = Size / (float)Rows;
        return Paint(0.58f, (canvas, dice) =>
        {
            for (var row = 0; row < Rows; row++)
            {
                // Slabs of a row fill the width together; the last one may reach over the edge.
                float[] widths = [.. Enumerable.Range(0, 4).Select(_ => 0.75f + (dice.NextSingle() * 0.5f))];
                float x = dice.NextSingle() * Size, sum = widths.Sum();
                foreach (var share in widths)
                {
                    float width = share / sum * Size, tone = 0.8f + (dice.NextSingle() * 0.14f) + (warmth * (dice.NextSingle() - 0.45f));
                    Everywhere(canvas, Brush.Box(x + 2, (row * Row) + 2, width - 3, Row - 3, 6), tone - 0.1f, 1);
                    Everywhere(canvas, Brush.Box(x + 2, (row * Row) + 2, width - 5, Row - 6, 6), tone + 0.05f, 1);
                    Everywhere(canvas, Brush.Box(x + 5, (row * Row) + 5, width - 9, Row - 10, 5), tone, 1);
                    if (dice.Next(9) == 0)
                    {
                        float from = x + (width * (0.3f + (dice.NextSingle() * 0.4f))), top = row * Row;
                        using var crack = Brush.Path(FormattableString.Invariant($"M{from} {top + 3} l6 {Row * 0.25f} l-9 {Row * 0.2f} l5 {Row * 0.2f}"));
                        Everywhere(canvas, crack, 0.62f, 0.8f, 1.6f);
                    }
                    x += width;
                }
            }
            for (var i = 0; i < 900; i++)
            {
                var size = 0.8f + (dice.NextSingle() * 2.2f);
                Everywhere(canvas, Brush.Ellipse(dice.NextSingle() * Size, dice.NextSingle() * Size, size * 1.6f, size), dice.Next(2) == 0 ? 0.72f : 1, 0.3f);
            }
            for (var i = 0; i < 60; i++)
            {
                Spot(canvas, dice, 20 + (dice.NextSingle() * 50), dice.Next(2) == 0 ? 0.6f : 1, 0.12f, 12);
            }
        });
    }

    /// <summary>Paints in tones of grey; gives a byte for each pixel.</summary>
    private static byte[] Paint(float ground, Action<SKCanvas, Random> paint)
    {
        using var bitmap = new SKBitmap(Size, Size, SKColorType.Gray8, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(Grey(ground, 1));
        paint(canvas, new Random(5));
        return bitmap.Bytes;
    }

    private static void Spot(SKCanvas canvas, Random dice, float radius, float tone, float alpha, float blur)
    {
        using var spot = Brush.Ellipse(dice.NextSingle() * Size, dice.NextSingle() * Size, radius, radius * (0.5f + (dice.NextSingle() * 0.5f)));
        Everywhere(canvas, spot, tone, alpha, 0, blur);
    }

    /// <summary>Draws a shape again on the other side of each edge that it reaches over.</summary>
    private static void Everywhere(SKCanvas canvas, SKPath path, float tone, float alpha, float line = 0, float blur = 0)
    {
        using var soft = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        using var paint = new SKPaint { IsAntialias = true, Color = Grey(tone, alpha), IsStroke = line > 0, StrokeWidth = line, MaskFilter = soft };
        var bounds = path.Bounds;
        bounds.Inflate(blur * 3, blur * 3);
        for (var x = -Size; x <= Size; x += Size)
        {
            for (var y = -Size; y <= Size; y += Size)
            {
                if (bounds.Right + x > 0 && bounds.Left + x < Size && bounds.Bottom + y > 0 && bounds.Top + y < Size)
                {
                    canvas.Save();
                    canvas.Translate(x, y);
                    canvas.DrawPath(path, paint);
                    canvas.Restore();
                }
            }
        }
    }

    private static SKColor Grey(float tone, float alpha)
    {
        var level = (byte)(Math.Clamp(tone, 0, 1) * 255);
        return new(level, level, level, (byte)(alpha * 255));
    }

    private static Texture Join(string name, byte[] red, byte[] green, byte[] blue, byte[]? alpha = null)
    {
        var pixels = new byte[Size * Size * 4];
        for (var i = 0; i < red.Length; i++)
        {
            pixels[i * 4] = red[i];
            pixels[(i * 4) + 1] = green[i];
            pixels[(i * 4) + 2] = blue[i];
            pixels[(i * 4) + 3] = alpha?[i] ?? 255;
        }
        return new(name, Size, Size, TextureFormat.Rgba8, pixels) { Repeat = true };
    }
}
