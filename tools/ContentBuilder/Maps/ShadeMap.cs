/*
 * Bakes the light and wear of a map's ground into one RGBA texture. Add is called for a placed
 * mesh and turns its triangles into flat pixel triangles, kept in two lists: shadows thrown along
 * the sun, and footprints seen from above. Draw then paints shadows, footprints and worn ground as
 * three blurred grey layers and packs them into the colour channels. It only reads what the lists
 * hold at that moment, so meshes must be added before it runs.
 */
using SkiaSharp;

namespace ContentBuilder;

/// <summary>
/// One picture for the whole ground of a map, north above: in red how much sun arrives behind the things that stand there, in green how
/// far feet have worn away the grass, in blue how open and clean a place lies.
/// </summary>
internal sealed class ShadeMap
{
    private const float PixelsPerMetre = 4;
    private const int Most = 1024;

    /// <summary>Only what is near the ground darkens its foot.</summary>
    private const float FootHeight = 1.4f;

    private readonly Land _land;
    private readonly Vector3 _sun;
    private readonly int _width, _height;
    /// <summary>
    /// Already in pixels; three points in a row make one triangle.
    /// </summary>
    private readonly List<SKPoint> _shadows = [], _feet = [];

    /// <param name="sun">The way of its light.</param>
    public ShadeMap(Land land, Vector3 sun)
    {
        (_land, _sun) = (land, sun);
        // Pixels for one metre, lowered on large land so that the longer side keeps within the
        // limit: 200 m gives 4 and 800 pixels, 512 m gives 2 and 1024.
        var scale = MathF.Min(PixelsPerMetre, Most / MathF.Max(land.Size.X, land.Size.Y));
        (_width, _height) = ((int)(land.Size.X * scale), (int)(land.Size.Y * scale));
    }

    public void Add(Mesh mesh, Matrix4x4 place)
    {
        // Heights are measured from the ground under the mesh's origin alone, so on a slope far
        // corners are not corrected.
        var ground = _land.HeightAt(place.Translation.X, place.Translation.Z);
        Vector3[] corners = [.. mesh.Vertices.Select(vertex => Vector3.Transform(vertex.Position, place) - new Vector3(0, ground, 0))];
        // Only the first group counts, and its indices are read from the start of the index list.
        for (var i = 0; i < mesh.Groups[0].Count; i += 3)
        {
            Vector3 a = corners[mesh.Indices[i]], b = corners[mesh.Indices[i + 1]], c = corners[mesh.Indices[i + 2]];
            // Triangles lying flat on the ground throw no shadow; a tall one touching the ground
            // goes into both lists.
            if (MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) > 0.1f)
            {
                _shadows.AddRange([Shadow(a), Shadow(b), Shadow(c)]);
            }
            if (MathF.Min(a.Y, MathF.Min(b.Y, c.Y)) < FootHeight)
            {
                _feet.AddRange([Pixel(a.X, a.Z), Pixel(b.X, b.Z), Pixel(c.X, c.Z)]);
            }
        }
    }

    /// <param name="yards">Places that people use, as they lie.</param>
    public Texture Draw(IEnumerable<(Vector2 At, float Yaw, Vector2 Size)> yards)
    {
        // Taken from the width after rounding down; sizes below are in metres until multiplied by
        // it.
        var scale = _width / _land.Size.X;
        var sun = Layer(0.25f * scale, canvas => Fill(canvas, _shadows));
        var open = Layer(0.55f * scale, canvas => Fill(canvas, _feet));
        var worn = Layer(0.2f * scale, canvas =>
        {
            using var paint = new SKPaint
            {
                IsAntialias = true,
                Color = SKColors.White,
                IsStroke = true,
                StrokeJoin = SKStrokeJoin.Round,
                StrokeCap = SKStrokeCap.Round
            };
            using var fading = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, scale);
            using var soft = new SKPaint { IsAntialias = true, Color = SKColors.White, MaskFilter = fading };
            foreach ((var at, var yaw, var size) in yards)
            {
                // The wear reaches past the yard by 0.18 of its shorter side: 10 by 6 m gives half
                // sizes of 6.08 and 4.08 m.
                var half = ((size / 2) + new Vector2(MathF.Min(size.X, size.Y) * 0.18f)) * scale;
                // Moving before turning spins the yard about its own middle; without the restore,
                // later yards and roads would shift too.
                canvas.Save();
                canvas.Translate(Pixel(at.X, at.Y));
                canvas.RotateDegrees(yaw);
                canvas.DrawRoundRect(-half.X, -half.Y, half.X * 2, half.Y * 2, scale, scale, soft);
                canvas.Restore();
            }
            foreach (var road in _land.Roads.Where(road => !road.IsStone))
            {
                using var builder = new SKPathBuilder();
                builder.AddPoly([.. road.Points.Select(point => Pixel(point.X, point.Y))], false);
                using var path = builder.Detach();
                paint.StrokeWidth = road.Width * scale * 0.9f;
                canvas.DrawPath(path, paint);
            }
            paint.IsStroke = false;
            foreach (var paving in _land.Pavings.Where(paving => !paving.IsStone))
            {
                // Pixel turns z over, so the larger Y gives the upper edge.
                SKPoint a = Pixel(paving.From.X, paving.To.Y), b = Pixel(paving.To.X, paving.From.Y);
                canvas.DrawRoundRect(a.X, a.Y, b.X - a.X, b.Y - a.Y, 2 * scale, 2 * scale, paint);
            }
        });
        var pixels = new byte[_width * _height * 4];
        // Layers hold one byte a pixel, row by row, so one index fits all three.
        for (var i = 0; i < sun.Length; i++)
        {
            // Damp and dust: else wide floors look new, and their pattern repeats itself.
            var at = new Vector2(i % _width, i / _width) / scale;
            var damp = MathF.Max(0, (Land.Noise(at / 3.4f) * 0.7f) + (Land.Noise(at / 1.3f) * 0.5f)) * 44;
            pixels[i * 4] = (byte)(255 - sun[i]);
            pixels[(i * 4) + 1] = worn[i];
            // The stronger darkening wins, they do not add up: a full footprint takes 107.1 and
            // leaves 147.
            pixels[(i * 4) + 2] = (byte)(255 - MathF.Max(open[i] * 0.42f, damp));
            pixels[(i * 4) + 3] = 255;
        }
        return new("shade", _width, _height, TextureFormat.Rgba8, pixels);
    }

    private static void Fill(SKCanvas canvas, List<SKPoint> triangles)
    {
        using var paint = new SKPaint { Color = SKColors.White };
        SKPoint[] corners = [.. triangles];
        using var shape = SKVertices.CreateCopy(SKVertexMode.Triangles, corners, null);
        canvas.DrawVertices(shape, SKBlendMode.Dst, paint);
    }

    /// <summary>
    /// Shapes are joined in a sharp picture first and blurred as a whole, so overlaps leave no
    /// seams. The blur is in pixels.
    /// </summary>
    private byte[] Layer(float blur, Action<SKCanvas> draw)
    {
        var info = new SKImageInfo(_width, _height, SKColorType.Gray8, SKAlphaType.Opaque);
        using var sharp = new SKBitmap(info);
        using (var canvas = new SKCanvas(sharp))
        {
            canvas.Clear(SKColors.Black);
            draw(canvas);
        }
        using var soft = new SKBitmap(info);
        using (var canvas = new SKCanvas(soft))
        using (var filter = SKImageFilter.CreateBlur(blur, blur, SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { ImageFilter = filter })
        {
            canvas.DrawBitmap(sharp, 0, 0, SKSamplingOptions.Default, paint);
        }
        return soft.Bytes;
    }

    private SKPoint Shadow(Vector3 corner)
    {
        // Height 2 with a sun Y of -0.8 slides the corner 2.5 times the sun's X and Z. The floor
        // of 0.2 keeps a low sun from stretching shadows without end, and corners below ground
        // stay in place.
        var reach = MathF.Max(corner.Y, 0) / MathF.Max(-_sun.Y, 0.2f);
        return Pixel(corner.X + (_sun.X * reach), corner.Z + (_sun.Z * reach));
    }

    /// <summary>
    /// The land's middle is the origin: on 200 m and 800 pixels, x 0 gives 400 and z 100 gives 0,
    /// the top row.
    /// </summary>
    private SKPoint Pixel(float x, float z) => new(((x / _land.Size.X) + 0.5f) * _width, (0.5f - (z / _land.Size.Y)) * _height);
}
