using SkiaSharp;

namespace ContentBuilder;

/// <summary>Draws a map as a painter would: ink and thin colour on old paper, north above.</summary>
internal sealed class MapPicture(Land land, float metres, IReadOnlyList<(string Thing, Vector2 At, float Yaw, Vector2 Size)> things,
    IReadOnlyList<Vector2> trees)
{
    private const int Pixels = 900;

    public byte[] Draw()
    {
        using var bitmap = new SKBitmap(Pixels, Pixels, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        Ground(canvas);
        canvas.Translate(Pixels / 2f, Pixels / 2f);
        canvas.Scale(Pixels / metres, -Pixels / metres);
        var brush = new Brush(canvas);
        foreach (var river in land.Rivers)
        {
            Stroke(brush, river.Points, 0x5b7f86, river.Width + 3.4f);
            Stroke(brush, river.Points, 0x9cc4c6, river.Width + 2);
        }
        foreach (var road in land.Roads)
        {
            Stroke(brush, road.Points, 0xa88f62, road.Width + 1.2f);
        }
        foreach (var road in land.Roads)
        {
            Stroke(brush, road.Points, 0xe6d3a8, road.Width);
        }
        foreach (var paving in land.Pavings)
        {
            var size = paving.To - paving.From;
            var box = Brush.Box(paving.From.X, paving.From.Y, size.X, size.Y, 1);
            brush.Line(box, 0x9a8660, 1);
            brush.Fill(box, 0xdccba2);
        }
        foreach (var tree in trees)
        {
            brush.Fill(Brush.Circle(tree.X, tree.Y, 1.5f), 0x5f7a4a, 0.75f);
            brush.Fill(Brush.Circle(tree.X - 0.3f, tree.Y + 0.4f, 0.9f), 0x8da565, 0.8f);
        }
        foreach ((var thing, var at, var yaw, var size) in things)
        {
            House(canvas, brush, thing, at, yaw, size);
        }
        using var png = bitmap.Encode(SKEncodedImageFormat.Png, 90);
        return png.ToArray();
    }

    private static void Stroke(Brush brush, Vector2[] line, uint colour, float width)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(line[0].X, line[0].Y);
        foreach (var point in line.Skip(1))
        {
            builder.LineTo(point.X, point.Y);
        }
        using var path = builder.Detach();
        brush.Line(path, colour, width);
    }

    private static void House(SKCanvas canvas, Brush brush, string thing, Vector2 at, float yaw, Vector2 size)
    {
        var wall = thing.StartsWith("wall", StringComparison.Ordinal) || thing is "gate" or "gate_shut";
        uint roof = thing switch
        {
            _ when wall => 0x8d8474,
            "tavern" or "archway" => 0xb2503c,
            "hall" or "pagoda" or "pavilion" => 0x5f8a6c,
            "temple" => 0xcf9f4a,
            _ when thing.StartsWith("stall", StringComparison.Ordinal) => 0xc46a4a,
            _ when thing.StartsWith("bridge", StringComparison.Ordinal) => 0xcbbd9c,
            _ => 0x6b6e68,
        };
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.RotateDegrees(-yaw);
        var box = Brush.Box(-size.X / 2, -size.Y / 2, size.X, size.Y, 0.4f);
        brush.Line(box, Palette.Ink, 0.6f);
        brush.Fill(box, roof);
        if (!wall && MathF.Min(size.X, size.Y) > 4)
        {
            brush.Line(FormattableString.Invariant($"M{-size.X * 0.3f} 0 L{size.X * 0.3f} 0"), Palette.Lighter(roof, 0.35f), 0.7f);
        }
        canvas.Restore();
    }

    /// <summary>The lie of the land: light from the north-west, washed out towards the edge. Two metres a pixel do, as a painter's wash.</summary>
    private void Ground(SKCanvas canvas)
    {
        const int Metres = 2;
        int width = (int)metres / Metres, height = width;
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, row =>
        {
            for (var column = 0; column < width; column++)
            {
                float x = ((column + 0.5f) * Metres) - (metres / 2), z = (metres / 2) - ((row + 0.5f) * Metres);
                var slope = land.HeightAt(x - 1, z + 1) - land.HeightAt(x + 1, z - 1);
                var colour = Palette.Mix(land.ColourAt(x, z), 0xe4d2a6, 0.52f);
                colour = slope < 0 ? Palette.Lighter(colour, MathF.Min(0.35f, -slope * 0.12f)) : Palette.Darker(colour, MathF.Min(0.45f, slope * 0.12f));
                var edge = MathF.Max(MathF.Abs(x) / (metres / 2), MathF.Abs(z) / (metres / 2));
                colour = Palette.Mix(colour, 0xe4d2a6, Math.Clamp((edge - 0.9f) * 9, 0, 0.85f));
                var at = ((row * width) + column) * 4;
                pixels[at] = (byte)(colour >> 16);
                pixels[at + 1] = (byte)(colour >> 8);
                pixels[at + 2] = (byte)colour;
                pixels[at + 3] = 255;
            }
        });
        using var wash = SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque), pixels);
        canvas.DrawImage(wash, new SKRect(0, 0, Pixels, Pixels), new SKSamplingOptions(SKCubicResampler.Mitchell));
    }
}
