using SkiaSharp;

namespace ContentBuilder;

/// <summary>
/// The one picture that all people and animals, their clothes and their arms wear: a band for each <see cref="Stuff"/>, then the <see cref="Faces"/>.
/// It only shades what is below it, so a piece keeps its colours. Grey of <see cref="Even"/> leaves them as they are.
/// </summary>
internal static class FigurePicture
{
    public const string Name = "Paint/figures";

    /// <summary>The material lightens what the picture darkens, so that metal can shine and silk can gleam.</summary>
    public const float Light = 1.25f;

    private const float Even = 1 / Light;
    private const int Width = 512, Band = 128, Rows = 16, Height = Rows * Band, Margin = 2, Bands = 10, Feathers = 8;

    /// <summary>The metres that a band goes round and up. Those without a height always reach from end to end.</summary>
    private static readonly (float Round, float Up)[] s_sizes = [(1, 0), (0.9f, 0.9f), (0.9f, 0.9f), (0.45f, 0), (0.5f, 0), (0.36f, 0.3f), (0.3f, 0), (0.7f, 0),
        (1, 0), (0.9f, 0)];

    private static readonly Lazy<Texture> s_picture = new(Paint);

    public static Texture Picture => s_picture.Value;

    public static Vector2 Plain { get; } = At(Stuff.Plain, 0.5f, 0.5f);

    /// <summary>The place on the picture for one on a piece.</summary>
    /// <param name="stuff">What it is made of.</param>
    /// <param name="across">The share of the way from one side to the other.</param>
    /// <param name="up">Metres above its lower end.</param>
    /// <param name="width">Metres from side to side.</param>
    /// <param name="height">Metres from end to end.</param>
    /// <param name="offset">Keeps equal pieces from looking equal.</param>
    public static Vector2 On(Stuff stuff, float across, float up, float width, float height, float offset)
    {
        (var wide, var high) = s_sizes[(int)stuff];
        return At(stuff, (across * width / wide) + offset, high > 0 ? MathF.Min(up / high, 1) : up / MathF.Max(height, 0.001f));
    }

    public static Vector2 OnBlade(float along, float depth) => At(Stuff.Blade, along / s_sizes[(int)Stuff.Blade].Round, depth);

    /// <summary>The place on one of some feathers, by the shares of its width and of its length from its tip.</summary>
    public static Vector2 OnFeather(int number, Vector2 on) => At(Stuff.Feather, (number + on.X) / Feathers, on.Y);

    /// <summary>The place on a face, by the metres beside its middle and above the ground.</summary>
    public static Vector2 OnFace(int face, float x, float y)
    {
        var on = Vector2.Clamp(new((x / Faces.Wide) + 0.5f, (Faces.Top - y) / Faces.High), new(0.02f), new(0.98f));
        return new((face % 4 + on.X) * Band / Width, 1 - (((Bands + (face / 4) + on.Y) * Band) / Height));
    }

    /// <summary>How much a place of the picture shades what is below it, as the game draws it.</summary>
    public static Vector3 Look(Vector2 on)
    {
        var pixels = Picture.Pixels;
        float x = ((on.X - MathF.Floor(on.X)) * Width) - 0.5f, y = Math.Clamp(((1 - on.Y) * Height) - 0.5f, 0, Height - 1.01f);
        int left = (int)MathF.Floor(x), top = (int)y;
        return Vector3.Lerp(Vector3.Lerp(Pixel(left, top), Pixel(left + 1, top), x - left),
            Vector3.Lerp(Pixel(left, top + 1), Pixel(left + 1, top + 1), x - left), y - top) * Light;

        Vector3 Pixel(int column, int row)
        {
            var at = ((row * Width) + ((column + Width) % Width)) * 4;
            return new Vector3(pixels[at], pixels[at + 1], pixels[at + 2]) / 255;
        }
    }

    private static Vector2 At(Stuff stuff, float x, float y) => new(x, 1 - ((((int)stuff + 1) * Band) - Margin - (y * (Band - (2 * Margin)))) / Height);

    private static Texture Paint()
    {
        using var bitmap = new SKBitmap(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(Grey(Even));
        foreach ((var stuff, var paint) in ((Stuff, Action<Brushes>)[])[(Stuff.Cloth, Cloth), (Stuff.Silk, Silk), (Stuff.Leather, Leather),
            (Stuff.Steel, Steel), (Stuff.Scales, Scales), (Stuff.Hair, Hair), (Stuff.Blade, Blade), (Stuff.Feather, Feather), (Stuff.Fur, Fur)])
        {
            canvas.Save();
            canvas.Translate(0, (int)stuff * Band);
            canvas.ClipRect(new(0, 0, Width, Band));
            paint(new(canvas, new Random((int)stuff)));
            canvas.Restore();
        }
        foreach ((var number, var face) in Faces.All.Index())
        {
            canvas.Save();
            canvas.Translate(number % 4 * Band, (Bands + (number / 4)) * Band);
            canvas.ClipRect(new(0, 0, Band, Band));
            canvas.Scale(Band / Faces.Wide, -Band / Faces.High);
            canvas.Translate(Faces.Wide / 2, -Faces.Top);
            FacePaint.Draw(canvas, face);
            canvas.Restore();
        }
        return new(Name, Width, Height, TextureFormat.Rgba8, bitmap.Bytes) { Repeat = true };
    }

    private static SKColor Grey(float tone, float alpha = 1)
    {
        var level = (byte)(Math.Clamp(tone, 0, 1) * 255);
        return new(level, level, level, (byte)(alpha * 255));
    }

    /// <summary>Folds that begin under the belt and open towards the hem.</summary>
    private static void Folds(Brushes b, float strength)
    {
        for (var fold = 0; fold < 9; fold++)
        {
            float x = (fold + (b.Chance() * 0.5f)) * Width / 9, lean = (b.Chance() - 0.5f) * 26, wide = 9 + (b.Chance() * 9), top = fold % 3 * 16 * b.Chance();
            string Wedge(float from, float half) =>
                FormattableString.Invariant($"M{x + from - 1} {top} L{x + from + 1} {top} L{x + from + lean + half} 128 L{x + from + lean - half} 128 Z");
            b.Fill(Wedge(0, wide), 0.42f, strength * 0.75f, 4);
            b.Fill(Wedge(wide * 0.9f, wide * 0.8f), 1, strength * 0.8f, 4);
            b.Line(FormattableString.Invariant($"M{x} {top} L{x + lean} 128"), 0.3f, strength * 0.6f, 1.6f, 0.8f);
        }
        b.Shade(0, 26, 0.45f, 0.35f, 0);
    }

    private static void Cloth(Brushes b)
    {
        Folds(b, 0.5f);
        for (var i = 0; i < 500; i++)
        {
            b.Spot(b.Chance() * Width, b.Chance() * Band, 0.8f + b.Chance(), i % 2 == 0 ? 0.6f : 0.95f, 0.12f, 0);
        }
        // The dust of the road, and a hem that has seen some of it.
        b.Shade(84, 128, 0.5f, 0, 0.3f);
        b.Line("M0 119.5 L512 119.5", 0.4f, 0.6f, 1.2f);
        for (var x = 0; x < Width; x += 8)
        {
            b.Line($"M{x} 122.5 l4.5 0", 1, 0.65f, 1.3f);
        }
        for (var i = 0; i < 24; i++)
        {
            b.Spot(b.Chance() * Width, 124 + (b.Chance() * 4), 2 + (b.Chance() * 4), 0.5f, 0.4f, 1);
        }
    }

    private static void Silk(Brushes b)
    {
        // Clouds in the weave.
        for (var row = 0; row < 4; row++)
        {
            for (var column = 0; column < 10; column++)
            {
                float x = (column + (row % 2 * 0.5f)) * Width / 10, y = 12 + (row * 26);
                b.Line(FormattableString.Invariant($"M{x - 14} {y + 4} q5 -1 6 -6 q1 -6 7 -5 q5 1 3 6 q-3 3 -5 0 M{x + 2} {y - 1} q6 -6 10 -1 q1 5 -4 5 l-22 1"), 1, 0.55f, 1.5f);
            }
        }
        Folds(b, 0.42f);
        // A border of key frets.
        b.Fill("M0 101 L512 101 L512 128 L0 128 Z", 0.62f, 0.55f);
        b.Line("M0 102.5 L512 102.5 M0 125.5 L512 125.5", 1, 0.95f, 2);
        for (var x = 0; x < Width; x += 16)
        {
            b.Line($"M{x + 1} 121 l0 -14 l12 0 l0 10 l-7 0 l0 -5", 1, 0.9f, 1.7f);
        }
    }

    private static void Leather(Brushes b)
    {
        for (var i = 0; i < 70; i++)
        {
            b.Spot(b.Chance() * Width, b.Chance() * Band, 8 + (b.Chance() * 20), i % 2 == 0 ? 0.55f : 0.95f, 0.25f, 6);
        }
        for (var i = 0; i < 60; i++)
        {
            b.Line(FormattableString.Invariant($"M{b.Chance() * Width} {b.Chance() * Band} q{4 + (b.Chance() * 8)} {(b.Chance() - 0.5f) * 8} {8 + (b.Chance() * 16)} {(b.Chance() - 0.5f) * 6}"), 0.45f, 0.35f, 0.9f);
        }
        foreach (var y in (int[])[0, 108])
        {
            b.Fill($"M0 {y} l512 0 l0 20 l-512 0 Z", 0.6f, 0.3f);
            b.Line($"M0 {(y == 0 ? 20 : 108)} l512 0", 0.3f, 0.7f, 1.6f);
            for (var x = 0; x < Width; x += 16)
            {
                b.Line($"M{x} {y + 10} l9 0", 1, 0.8f, 2.4f);
                b.Line($"M{x} {y + 12.5f} l9 0".Replace(',', '.'), 0.35f, 0.5f, 1.5f);
            }
        }
        b.Line("M0 1.5 l512 0 M0 126.5 l512 0", 1, 0.6f, 3);
    }

    private static void Steel(Brushes b)
    {
        b.Shade(0, 60, 0.4f, 0.62f, 0);
        b.Fill("M0 52 L512 52 L512 74 L0 74 Z", 1, 0.45f, 9);
        for (var i = 0; i < 110; i++)
        {
            b.Line(FormattableString.Invariant($"M{b.Chance() * Width} {b.Chance() * 110} l{(b.Chance() - 0.5f) * 26} {6 + (b.Chance() * 14)}"),
                i % 3 == 0 ? 1 : 0.5f, 0.3f, 0.9f);
        }
        for (var i = 0; i < 20; i++)
        {
            b.Spot(b.Chance() * Width, b.Chance() * 104, 5 + (b.Chance() * 9), 0.5f, 0.22f, 4);
        }
        for (var x = 16; x < Width; x += 64)
        {
            b.Spot(x + 1.5f, 93.5f, 7, 0.3f, 0.6f, 1.5f);
            b.Spot(x, 92, 5.4f, 0.95f, 1, 0);
            b.Spot(x - 1.5f, 90, 2, 1, 1, 0);
        }
        // The rolled edge, polished by sleeves.
        b.Line("M0 108 L512 108", 0.28f, 0.85f, 4, 0.8f);
        b.Fill("M0 111 L512 111 L512 128 L0 128 Z", 1, 0.95f);
        for (var i = 0; i < 16; i++)
        {
            b.Line(FormattableString.Invariant($"M{b.Chance() * Width} 128 l{(b.Chance() - 0.5f) * 5} -{5 + (b.Chance() * 9)}"), 0.45f, 0.7f, 2);
        }
    }

    private static void Scales(Brushes b)
    {
        const int Rows = 5, Columns = 14;
        b.Fill("M0 0 L512 0 L512 128 L0 128 Z", 0.32f, 1);
        for (var i = 0; i < Rows * Columns; i++)
        {
            float wide = Width / (float)Columns, high = Band / (float)Rows, x = ((i % Columns) + (i / Columns % 2 * 0.5f)) * wide, y = i / Columns * high,
                tone = 0.68f + (b.Chance() * 0.14f);
            string Plate(float inset) =>
                FormattableString.Invariant($"M{x + inset + 1} {y - 2} L{x + wide - inset - 1} {y - 2} L{x + wide - inset - 1} {y + high - 9} Q{x + wide - inset - 2} {y + high - inset - 1} {x + (wide / 2)} {y + high - inset - 1} Q{x + inset + 2} {y + high - inset - 1} {x + inset + 1} {y + high - 9} Z");
            b.Fill(Plate(0), 1, 0.9f);
            b.Fill(Plate(2.2f), tone, 1);
            b.Fill(FormattableString.Invariant($"M{x + 2} {y - 1} l{wide - 4} 0 l0 7 l{4 - wide} 0 Z"), 0.3f, 0.6f, 2);
            b.Spot(x + (wide / 2), y + 10, 2.4f, 0.3f, 0.8f, 0);
            b.Line(FormattableString.Invariant($"M{x + (wide / 2)} {y + 10} l0 -8"), 0.42f, 0.8f, 2.2f);
        }
    }

    private static void Hair(Brushes b)
    {
        for (var i = 0; i < 330; i++)
        {
            float x = b.Chance() * Width, lean = (b.Chance() - 0.5f) * 22;
            b.Line(FormattableString.Invariant($"M{x} -4 Q{x + (lean * 0.2f)} 60 {x + lean} 132"), i % 5 == 0 ? 1 : i % 2 == 0 ? 0.5f : 0.74f, 0.42f,
                1.2f + (b.Chance() * 2.4f));
        }
        // Light on the crown, darkness at the tips.
        b.Fill("M0 30 Q64 20 128 30 T256 30 T384 30 T512 30 L512 46 Q448 38 384 47 T256 46 T128 47 T0 46 Z", 1, 0.6f, 4);
        b.Shade(80, 128, 0.4f, 0, 0.4f);
    }

    private static void Blade(Brushes b)
    {
        // Below is the edge, above the middle.
        b.Fill("M0 0 L512 0 L512 64 L0 64 Z", 0.62f, 0.75f);
        for (var wave = 0; wave < 5; wave++)
        {
            b.Line(FormattableString.Invariant($"M0 {8 + (wave * 12)} q16 -7 32 0 t32 0 t32 0 t32 0 t32 0 t32 0 t32 0 t32 0 t32 0 t32 0 t32 0 t32 0 t32 0 t32 0 t32 0 t32 0"), wave % 2 == 0 ? 0.95f : 0.45f, 0.4f, 2.4f);
        }
        b.Line("M0 66 L512 66", 0.3f, 0.9f, 4, 0.8f);
        b.Line("M0 72 L512 72", 1, 0.9f, 4, 0.8f);
        b.Shade(74, 112, 0.55f, 0, 0.5f);
        b.Fill("M0 110 L512 110 L512 128 L0 128 Z", 1, 1, 1.5f);
        for (var i = 0; i < 26; i++)
        {
            b.Line(FormattableString.Invariant($"M{b.Chance() * Width} 128 l{(b.Chance() - 0.5f) * 8} -{5 + (b.Chance() * 16)}"), 0.5f, 0.6f, 1.6f);
        }
    }

    private static void Feather(Brushes b)
    {
        const float Wide = Width / (float)Feathers;
        for (var i = 0; i < Feathers; i++)
        {
            var quill = (i + 0.46f) * Wide;
            b.Fill(FormattableString.Invariant($"M{i * Wide} 0 l{Wide} 0 l0 128 l{-Wide} 0 Z"), 0.82f + (i % 3 * 0.05f), 1);
            b.Fill(FormattableString.Invariant($"M{quill} 0 L{(i + 1) * Wide} 0 L{(i + 1) * Wide} 128 L{quill} 128 Z"), 1, 0.6f, 3);
            for (float y = -30; y < 150; y += 4.2f)
            {
                b.Line(FormattableString.Invariant($"M{quill} {y} L{i * Wide} {y + 22 + (b.Chance() * 4)} M{quill} {y} L{(i + 1) * Wide} {y + 20 + (b.Chance() * 4)}"), b.Chance() < 0.16f ? 0.4f : 0.62f, 0.45f, 1.1f);
            }
            b.Line(FormattableString.Invariant($"M{quill} -2 L{quill} 130"), 1, 0.95f, 3);
            b.Line(FormattableString.Invariant($"M{quill + 2.4f} -2 L{quill + 2.4f} 130"), 0.35f, 0.6f, 1.6f);
        }
        // Darker where others lie over them, light at the tips.
        b.Shade(0, 44, 0.3f, 0.5f, 0);
        b.Shade(96, 128, 1, 0, 0.65f);
    }

    private static void Fur(Brushes b)
    {
        for (var i = 0; i < 60; i++)
        {
            b.Spot(b.Chance() * Width, b.Chance() * Band, 10 + (b.Chance() * 18), i % 2 == 0 ? 0.6f : 0.95f, 0.28f, 7);
        }
        for (var i = 0; i < 1500; i++)
        {
            float x = b.Chance() * Width, y = (b.Chance() * 140) - 10;
            b.Line(FormattableString.Invariant($"M{x} {y} q{(b.Chance() - 0.5f) * 3} 5 {(b.Chance() - 0.5f) * 6} {8 + (b.Chance() * 6)}"),
                i % 3 == 0 ? 1 : 0.5f, 0.34f, 1.3f);
        }
    }

    /// <summary>Paints tones of grey on a band. What reaches over its end goes on at its beginning.</summary>
    private sealed class Brushes(SKCanvas canvas, Random dice)
    {
        public float Chance() => dice.NextSingle();

        public void Fill(string path, float tone, float alpha, float blur = 0)
        {
            using var shape = Brush.Path(path);
            Draw(shape, tone, alpha, 0, blur);
        }

        public void Line(string path, float tone, float alpha, float width, float blur = 0)
        {
            using var shape = Brush.Path(path);
            Draw(shape, tone, alpha, width, blur);
        }

        public void Spot(float x, float y, float radius, float tone, float alpha, float blur)
        {
            using var shape = Brush.Circle(x, y, radius);
            Draw(shape, tone, alpha, 0, blur);
        }

        /// <summary>Shades from one row to another, as strongly as asked at each.</summary>
        public void Shade(float from, float to, float tone, float first, float last)
        {
            using var shader = SKShader.CreateLinearGradient(new(0, from), new(0, to), [Grey(tone, first), Grey(tone, last)], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = shader };
            canvas.DrawRect(0, from, Width, to - from, paint);
        }

        private void Draw(SKPath path, float tone, float alpha, float width, float blur)
        {
            using var soft = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
            using var paint = new SKPaint { IsAntialias = true, Color = Grey(tone, alpha), IsStroke = width > 0, StrokeWidth = width, MaskFilter = soft };
            foreach (var aside in (int[])[-Width, 0, Width])
            {
                canvas.Save();
                canvas.Translate(aside, 0);
                canvas.DrawPath(path, paint);
                canvas.Restore();
            }
        }
    }
}
