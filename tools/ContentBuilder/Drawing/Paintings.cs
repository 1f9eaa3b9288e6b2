/*
 * Paints landscapes and posters in code and returns them as PNG bytes. A Mood gives a landscape
 * its colours, sun, boat and seed; Landscape lays sky, sun, six mountain ranges, river, boat and
 * branch over one another from far to near, then Paper changes the finished pixels. Ridge is the
 * one source of the mountains' outline, so hills, trees and pagoda agree on where the ground is.
 * Chance comes from seeded generators alone, so a Mood gives the same hills, trees and grain at
 * each run. Poster and Backdrop stand apart, the first around an icon, the second around a blurred
 * landscape.
 */
using SkiaSharp;
using static ContentBuilder.Palette;

namespace ContentBuilder;

/// <summary>Large pictures behind the first screens: ink landscapes, and the game's name.</summary>
internal static class Paintings
{
    private const int Width = 1920, Height = 1080;

    /// <summary>The light of a landscape, and where the boat lies.</summary>
    private readonly record struct Mood(uint Sky, uint Mist, uint Ink, uint Sun, float SunX, float SunY, int Seed, float BoatX = 0.17f);

    /// <summary>
    /// Each entry is a function, so nothing is painted until a caller asks for that picture.
    /// </summary>
    public static readonly (string Name, Func<byte[]> Draw)[] All =
    [
        ("gameStartBg", () => Landscape(new(0xd9c9a4, 0xf3e8cf, 0x3c4a4a, 0xc8452f, 0.74f, 0.24f, 3))),
        ("loginBg", () => Landscape(new(0x86b4ba, 0xfae6c4, 0x21515c, 0xe8643c, 0.66f, 0.23f, 11))),
        ("loadingDefault", () => Landscape(new(0xc99f7c, 0xf0d9b4, 0x4b3a3c, 0xd4582f, 0.31f, 0.2f, 23, 0.92f))),
        ("gameLogo", GameName.Draw),
        ("advertPlan", () => Poster("coins", 0x24504a)),
        ("advertSum", () => Poster("chest_gold", 0x7a2018)),
        ("advertPatron", () => Poster("crown", 0x4a2a66)),
        ("advertMount", () => Poster("mount_tiger", 0x6a4416)),
    ];

    /// <summary>One thing in a burst of light, with room for words at its left.</summary>
    private static byte[] Poster(string icon, uint colour)
    {
        using var bitmap = new SKBitmap(780, 380, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        var brush = new Brush(canvas);
        brush.Shade(Brush.Box(0, 0, 780, 380, 10), colour, Darker(colour, 0.6f));
        // Rays and glow share the centre 590, 190. The icon is placed to match: 64 units at scale
        // 4 are 256 wide, and 462 + 128 = 590, 62 + 128 = 190.
        brush.Glow(Brush.Star(590, 190, 420, 60, 14), 590, 190, 300, GoldLight, Gold, 0.6f, 0);
        brush.Glow(Brush.Circle(590, 190, 200), 590, 190, 200, GoldLight, Gold, 0.7f, 0);
        brush.Placed(462, 62, 4, () => Icons.DrawOne(icon, brush));
        brush.Line(Brush.Plaque(8, 8, 764, 364, 14), Gold, 2);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    /// <summary>Hills out of focus, for behind large windows where the scene itself can't be blurred.</summary>
    public static byte[] Backdrop()
    {
        using var sharp = SKImage.FromEncodedData(Landscape(new(0x8fb0b4, 0xdfe0c8, 0x34504f, 0xf4ead0, 0.66f, 0.23f, 5)));
        using var small = new SKBitmap(320, 180);
        using var canvas = new SKCanvas(small);
        using var blur = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(2, 2, SKShaderTileMode.Clamp) };
        // Shrinks the picture to a sixth and draws it 8 pixels past each side, so that the blur's
        // soft rim falls outside the bitmap instead of showing as a pale border.
        canvas.DrawImage(sharp, new SKRect(-8, -8, 328, 188), new SKSamplingOptions(SKFilterMode.Linear), blur);
        return small.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    private static byte[] Landscape(Mood mood)
    {
        // Paper relies on this format: four bytes to a pixel, with the colours in the first three.
        using var bitmap = new SKBitmap(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(bitmap);
        var brush = new Brush(canvas);
        brush.Shade(Brush.Box(0, 0, Width, Height), mood.Sky, mood.Mist);
        float sunX = mood.SunX * Width, sunY = mood.SunY * Height;
        brush.Glow(Brush.Circle(sunX, sunY, 420), sunX, sunY, 420, mood.Mist, mood.Mist, 0.75f, 0);
        brush.Fill(Brush.Circle(sunX, sunY, 78), mood.Sun, 0.92f);
        const int Ranges = 6;
        for (var range = 0; range < Ranges; range++)
        {
            // From the farthest range to the nearest, near goes from 0 to 1 in steps of 0.2. The
            // foot sinks from 540 to about 907 while the height falls from about 389 to 259, so
            // near hills are lower and stand further down.
            float near = range / (Ranges - 1f), foot = Height * (0.5f + (near * 0.34f)), height = Height * (0.36f - (near * 0.12f));
            Range(brush, mood, range, near, foot, height);
            if (range == 2)
            {
                // Painted straight after its own range, so that the three nearer ones can hide its
                // lower part. The 6 pixels sink the base into the hill, and a share of 0.5 ink
                // sets it off from the hill's 0.44.
                Pagoda(brush, Width * 0.62f, Ridge(mood.Seed, range, 0.62f, foot, height) + 6, 0.55f, Mix(mood.Mist, mood.Ink, 0.5f));
            }
            if (range == 3)
            {
                Birds(brush, mood);
            }
        }
        // The water starts at 0.83 of the height, above the nearest foot at 0.84, and so covers
        // the bottom of the hills.
        River(brush, mood);
        Boat(brush, Width * mood.BoatX, Height * 0.885f, 1.15f, Mix(mood.Mist, mood.Ink, 0.92f));
        Branch(brush, mood);
        // Has to come after all drawing, since it darkens the pixels that are there and knows
        // nothing of shapes.
        Paper(bitmap, mood.Seed);
        // Grain hardly packs; trying hard only takes time.
        using var pixels = bitmap.PeekPixels()!;
        using var png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 2))!;
        return png.ToArray();
    }

    /// <summary>The height of a mountain range at a place of 0..1 along it.</summary>
    private static float Ridge(int seed, int range, float x, float foot, float height)
    {
        // Adds six waves, each about half as strong and twice as dense as the one before. The
        // shares add up to about 1.87, so after the division by 1.5 a peak can rise to 1.24 times
        // the height above the foot, but the line never falls below the foot. The result depends
        // on the arguments alone.
        float value = 0, share = 1, wave = 1.7f + (range * 0.5f), phase = (seed * 1.7f) + (range * 2.3f);
        for (var octave = 0; octave < 6; octave++)
        {
            var sine = MathF.Sin((x * wave * MathF.Tau) + phase);
            // Peaks are sharper than valleys.
            value += share * (1 - MathF.Abs(sine));
            share *= 0.47f;
            wave *= 2.13f;
            // A new phase for each octave keeps the peaks of the waves from lining up.
            phase = (phase * 1.9f) + 0.7f;
        }
        return foot - (height * value / 1.5f);
    }

    private static void Range(Brush brush, Mood mood, int range, float near, float foot, float height)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(0, Height);
        float top = Height;
        // The width is a multiple of 6, so the last of the 321 points falls exactly on the right
        // edge.
        for (var x = 0; x <= Width; x += 6)
        {
            var y = Ridge(mood.Seed, range, x / (float)Width, foot, height);
            // The smallest y is the highest peak, where the shading from ink to mist begins.
            top = MathF.Min(top, y);
            builder.LineTo(x, y);
        }
        builder.LineTo(Width, Height);
        builder.Close();
        using var path = builder.Detach();
        var ink = Mix(mood.Mist, mood.Ink, 0.16f + (near * 0.7f));
        // Ink above, mist below.
        brush.Shade(path, new(0, top), new(0, foot + (Height * 0.1f)), ink, mood.Mist, 0.95f, 0.92f);
        // True for the three nearest ranges, at 0.6, 0.8 and 1; trees on the far ones would spoil
        // the distance.
        if (near > 0.5f)
        {
            var dice = new Random(mood.Seed + range);
            for (var tree = 0; tree < 46; tree++)
            {
                // The order of the two throws is part of the picture: the first places the tree,
                // the second gives a size from 7 to 16 before near shrinks it. Its foot sits 4
                // pixels below the ridge so that it doesn't float on a slope.
                float x = dice.NextSingle(), y = Ridge(mood.Seed, range, x, foot, height), size = (7 + (dice.NextSingle() * 9)) * near;
                Pine(brush, x * Width, y + 4, size, ink);
            }
        }
    }

    /// <summary>
    /// Stacks three tiers upwards from the foot at x, y. For size 10 they are 10, 7.4 and 4.8 to
    /// each side and start 0, 9 and 18 up; each rises 1.7 times its half width, so they overlap and
    /// the top is about 26 up.
    /// </summary>
    public static void Pine(Brush brush, float x, float y, float size, uint ink)
    {
        for (var tier = 0; tier < 3; tier++)
        {
            float at = y - (tier * size * 0.9f), half = size * (1 - (tier * 0.26f));
            // The path is text, so numbers must be written with a decimal point; a culture with
            // decimal commas would garble it.
            brush.Fill(FormattableString.Invariant($"M{x - half} {at} Q{x} {at - (half * 0.5f)} {x} {at - (half * 1.7f)} Q{x} {at - (half * 0.5f)} {x + half} {at} Z"), ink, 0.9f);
        }
    }

    /// <summary>
    /// The point x, y is the middle of the base, and floors go up into negative y. Six floors of 42
    /// narrow from 46 to 18.5 on each side of the middle.
    /// </summary>
    public static void Pagoda(Brush brush, float x, float y, float size, uint ink) => brush.Placed(x, y, size, () =>
    {
        for (var floor = 0; floor < 6; floor++)
        {
            float at = -floor * 42, half = 46 - (floor * 5.5f);
            brush.Fill(Brush.Box(-half * 0.62f, at - 34, half * 1.24f, 36), ink, 0.95f);
            // The roof juts out 14 beyond the half width. The next floor's wall is painted later
            // and reaches down to 40 above this floor, over the roof's top at 46, so no gap shows.
            brush.Fill(FormattableString.Invariant($"M{-half - 14} {at - 30} Q{-half * 0.5f} {at - 34} {-half * 0.4f} {at - 46} L{half * 0.4f} {at - 46} Q{half * 0.5f} {at - 34} {half + 14} {at - 30} Q0 {at - 24} {-half - 14} {at - 30} Z"), Darker(ink, 0.15f));
        }
        brush.Line("M0 -250 L0 -310", ink, 5);
    });

    private static void Birds(Brush brush, Mood mood)
    {
        for (var bird = 0; bird < 9; bird++)
        {
            // Nine birds form a wedge: the fifth is highest at y 216, and the outermost two are 52
            // lower. Odd ones are moved 12 to the right, so the gaps alternate between 46 and 22
            // and look less regular.
            float x = (Width * 0.42f) + (bird * 34) + (bird % 2 * 12), y = (Height * 0.2f) + (MathF.Abs(bird - 4) * 13), wing = 11 - (bird % 3);
            brush.Line(FormattableString.Invariant($"M{x - wing} {y - 5} Q{x - (wing * 0.4f)} {y - 6} {x} {y} Q{x + (wing * 0.4f)} {y - 6} {x + wing} {y - 5}"),
                mood.Ink, 2.4f, 0.75f);
        }
    }

    private static void River(Brush brush, Mood mood)
    {
        brush.Shade(Brush.Box(0, Height * 0.83f, Width, Height * 0.17f), Mix(mood.Mist, mood.Sky, 0.5f), Mix(mood.Sky, mood.Ink, 0.42f), 0.9f, 0.95f);
        // Waves and gleams draw from this one generator in turn, so another number of waves or
        // throws in the first loop also moves each gleam.
        var dice = new Random(mood.Seed);
        for (var wave = 0; wave < 60; wave++)
        {
            float y = Height * (0.85f + (dice.NextSingle() * 0.15f)), x = dice.NextSingle() * Width, length = 40 + (dice.NextSingle() * 150);
            brush.Line(FormattableString.Invariant($"M{x} {y} Q{x + (length / 2)} {y - 4} {x + length} {y}"), wave % 3 == 0 ? mood.Ink : mood.Mist,
                1.6f, 0.28f);
        }
        // The sun lies on the water, wider the nearer.
        for (var gleam = 0; gleam < 44; gleam++)
        {
            // Squaring near crowds the strokes towards the far shore, as a flat surface looks from
            // low above it. The half width grows from 18 to about 106, times a chance factor of
            // 0.4 to 1.4.
            float near = gleam / 44f, y = Height * (0.836f + (near * near * 0.16f)), half = (18 + (near * 90)) * (0.4f + dice.NextSingle());
            // The scatter around the sun's x widens from 15 to about 69 pixels on either side.
            var x = (mood.SunX * Width) + ((dice.NextSingle() - 0.5f) * (30 + (near * 110)));
            brush.Line(FormattableString.Invariant($"M{x - half} {y} Q{x} {y - 3} {x + half} {y}"),
                Mix(mood.Sun, mood.Mist, 0.35f + (dice.NextSingle() * 0.5f)), 2 + (near * 2.4f), 0.62f - (near * 0.3f));
        }
    }

    /// <summary>
    /// Coordinates are relative to x, y, with the hull around zero. The last shape repeats the ink
    /// at a quarter of its strength below the hull, like a shadow on the water.
    /// </summary>
    public static void Boat(Brush brush, float x, float y, float size, uint ink) => brush.Placed(x, y, size, () =>
    {
        brush.Fill("M-95 -12 C-60 14 60 14 100 -16 C70 26 -60 28 -95 -12 Z", ink);
        brush.Fill("M-34 -2 C-30 -42 34 -42 40 -2 Z", Mix(ink, Gold, 0.25f));
        brush.Line("M66 -4 L66 -54 M60 -38 L74 -30", ink, 5);
        brush.Fill(Brush.Circle(66, -62, 8), ink);
        brush.Fill("M48 -62 L84 -62 L66 -76 Z", Mix(ink, Gold, 0.3f));
        brush.Line("M78 -60 L104 34", ink, 3);
        brush.Fill("M-80 24 C-40 32 50 32 90 22 C50 40 -40 42 -80 24 Z", ink, 0.25f);
    });

    /// <summary>A plum branch in front, in bloom.</summary>
    private static void Branch(Brush brush, Mood mood)
    {
        var ink = Darker(mood.Ink, 0.35f);
        // Starts at x 1960, beyond the right edge at 1920, so the branch seems to grow in from
        // outside. The twigs get thinner, from 17 to 8 to 6, and the blooms below are set by hand
        // along these strokes, so the two must be moved together.
        brush.Line("M1960 60 C1800 110 1700 90 1590 170 C1530 212 1480 210 1420 262", ink, 17);
        brush.Line("M1700 112 C1660 60 1600 50 1560 20 M1600 164 C1580 230 1530 270 1520 340 M1500 214 C1460 190 1420 190 1380 170", ink, 8);
        brush.Line("M1820 96 C1800 170 1760 200 1750 262 M1420 262 C1390 280 1370 300 1362 330", ink, 6);
        (float X, float Y)[] blooms = [(1560, 22), (1612, 56), (1664, 74), (1520, 338), (1534, 282), (1566, 232), (1382, 170), (1442, 190), (1750, 262),
            (1772, 206), (1362, 330), (1408, 270), (1480, 222), (1800, 140), (1700, 106), (1590, 150)];
        for (var bloom = 0; bloom < blooms.Length; bloom++)
        {
            (var x, var y) = blooms[bloom];
            float size = 8 + (bloom % 4 * 2);
            for (var petal = 0; petal < 5; petal++)
            {
                // Adding the index, in radians, turns each bloom differently.
                var angle = (petal * MathF.Tau / 5) + bloom;
                // Petals of 0.82 size at a distance of one size overlap their neighbours but leave
                // a hole of 0.18 in the middle, which the heart of 0.42 covers.
                brush.Fill(Brush.Circle(x + (MathF.Cos(angle) * size), y + (MathF.Sin(angle) * size), size * 0.82f),
                    bloom % 3 == 0 ? 0xd4583fu : 0xe88a80u, 0.92f);
            }
            brush.Fill(Brush.Circle(x, y, size * 0.42f), 0xf8dd94);
        }
    }

    /// <summary>The grain of the paper, and darker corners.</summary>
    private static void Paper(SKBitmap bitmap, int seed)
    {
        var pixels = bitmap.GetPixels();
        Parallel.For(0, Height, y =>
        {
            // Each row has its own generator, because Random can't be shared between threads and
            // the grain must not depend on which row runs first. With 5000 between seeds and 1080
            // rows, two seeds never share a row's number.
            var dice = new Random((seed * 5000) + y);
            var down = ((y / (float)Height) - 0.5f) * 2;
            unsafe
            {
                var row = (byte*)pixels + (y * bitmap.RowBytes);
                for (var x = 0; x < Width; x++)
                {
                    // Both distances run from -1 to 1 from the middle. At a corner the squares add
                    // up to 2, and 0.2 * 2^1.6 / 2 takes off about 0.3, while the middle loses
                    // nothing; the grain adds or takes up to 0.014.
                    float aside = ((x / (float)Width) - 0.5f) * 2,
                        light = 1 - (0.2f * MathF.Pow((aside * aside) + (down * down), 1.6f) / 2) + ((dice.NextSingle() - 0.5f) * 0.028f);
                    for (var i = 0; i < 3; i++)
                    {
                        // One factor for the three colours keeps the hue, and the fourth byte
                        // stays opaque. The clamp matters where grain lifts the light above 1: 255
                        // * 1.014 is more than a byte holds.
                        row[(x * 4) + i] = (byte)Math.Clamp(row[(x * 4) + i] * light, 0, 255);
                    }
                }
            }
        });
    }
}
