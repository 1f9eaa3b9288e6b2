/*
 * Paints the whole map onto a given Brush from back to front: sky, far peaks, rivers and lake,
 * nearer peaks, fields, roads, bridges and woods. Depth comes from that order and from how far a
 * colour is mixed from Mist towards Shade, so moving a step in Draw changes what hides what.
 * Places are fixed pixels, and bridges are matched to roads and rivers by hand. Scattered trees
 * and leaves come from Random with fixed seeds, so the order in which numbers are drawn is part of
 * the picture.
 */
using SkiaSharp;
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

/// <summary>The province as a traveller paints it: peaks that rise out of mist, pines, two rivers, and the roads between the towns.</summary>
internal static class ProvinceMap
{
    public const int Width = 1030, Height = 580;

    private const uint Mist = 0xf0d9b4, Shade = 0x4b3a3c, Water = 0x93aaa2, Road = 0xfbeecb;

    /// <summary>Where the towns lie, as the window of the map places them.</summary>
    private static readonly Vector2 s_xinye = new(206, 372), s_lane = new(122, 182), s_fields = new(420, 236), s_lake = new(690, 372),
        s_terrace = new(880, 178), s_xiangyang = new(634, 126), s_jiangling = new(500, 420);

    /// <summary>
    /// Each road is one cubic curve: a town, two control points, a town. Way reads exactly four
    /// points, so a longer road needs a second entry. Sharing the town fields makes roads meet
    /// exactly.
    /// </summary>
    private static readonly Vector2[][] s_roads =
    [
        [s_lane, new(138, 262), new(186, 300), s_xinye],
        [s_xinye, new(296, 350), new(350, 282), s_fields],
        [s_fields, new(500, 226), new(546, 170), s_xiangyang],
        [s_xiangyang, new(716, 164), new(790, 142), s_terrace],
        [s_fields, new(530, 262), new(600, 320), s_lake],
        [s_lake, new(742, 296), new(790, 262), s_terrace],
        [s_xinye, new(286, 430), new(382, 440), s_jiangling],
        [s_jiangling, new(576, 428), new(620, 410), s_lake],
    ];

    public static void Draw(Brush b) => b.Inside(Box(0, 0, Width, Height, 6), () =>
    {
        b.Shade(Box(0, 0, Width, 172), 0xc99f7c, Mist);
        // Starts at 170 while the sky ends at 172, and both are Mist there, so no seam shows.
        b.Shade(Box(0, 170, Width, Height - 170), Mist, 0xd2b182);
        b.Glow(Circle(300, 60, 150), 300, 60, 150, Mist, Mist, 0.8f, 0);
        b.Fill(Circle(300, 56, 25), 0xd4582f, 0.95f);
        foreach ((var x, var y, var radius, var colour) in ((float, float, float, uint)[])[(250, 390, 230, 0xadb077), (590, 370, 190, 0xbdb981),
            (780, 430, 230, 0xa6b07c)])
        {
            b.Glow(Circle(x, y, radius), x, y, radius, colour, colour, 0.8f, 0);
        }
        Peaks(b, -120, 150, 1270, 112, 0.08f, 3);
        Peaks(b, -60, 168, 520, 104, 0.24f, 9);
        Peaks(b, 430, 166, 680, 116, 0.26f, 5);
        // X and Y are the place and Z the breadth. The first river ends at (410, 540), within the
        // second one's course between x 270 and 430, which makes them join.
        Rivers(
            b,
            [new(-20, 282, 12), new(70, 286, 13), new(180, 268, 13), new(300, 224, 13), new(376, 238, 14), new(386, 318, 16), new(342, 400, 18),
                new(356, 480, 22), new(410, 540, 26)],
            [new(-20, 534, 30), new(120, 520, 32), new(270, 548, 34), new(430, 534, 34), new(600, 550, 36), new(760, 528, 36), new(900, 552, 38),
                new(1060, 530, 42)]);
        Lake(b);
        Peaks(b, -70, 232, 210, 110, 0.5f, 2);
        Peaks(b, 690, 206, 200, 96, 0.5f, 8);
        // Stands between ranges of nearness 0.5 and 0.58, so the range painted next can cover its
        // lower part.
        Paintings.Pagoda(b, 962, 150, 0.24f, Mix(Mist, Shade, 0.62f));
        Peaks(b, 850, 244, 260, 128, 0.58f, 12);
        Fields(b);
        // All dark edges go down before any light road. In a single loop, the edge of a later road
        // would cut across an earlier one where they meet in a town.
        foreach (var road in s_roads)
        {
            using var way = Way(road);
            b.Line(way, Shade, 8, 0.34f);
        }
        foreach (var road in s_roads)
        {
            using var way = Way(road);
            b.Line(way, Road, 5);
        }
        // Centre and angle of each bridge, set where a road crosses the first river. They are not
        // computed, so they must move along with either curve.
        Array.ForEach(((float, float, float)[])[(155, 272, 62), (385, 262, -36), (341, 428, 6)], bridge => Bridge(b, bridge.Item1, bridge.Item2, bridge.Item3));
        Woods(b);
        Peaks(b, -60, 484, 190, 96, 0.72f, 21);
        Peaks(b, 876, 482, 230, 104, 0.72f, 17);
        Paintings.Boat(b, 640, 540, 0.34f, Mix(Mist, Shade, 0.9f));
        Paintings.Boat(b, 196, 532, 0.26f, Mix(Mist, Shade, 0.85f));
        // Darkens from nothing in the middle to 0.36 at radius 640. The corners are about 591
        // away, so they stay just short of the full shade.
        b.Glow(Box(0, 0, Width, Height), Width / 2f, Height / 2f, 640, Shade, Shade, 0, 0.36f);
    });

    /// <summary>
    /// Invariant formatting keeps the decimal point in the path text under any system culture. The
    /// caller disposes the path.
    /// </summary>
    private static SKPath Way(Vector2[] points) => Path(FormattableString.Invariant(
        $"M{points[0].X} {points[0].Y} C{points[1].X} {points[1].Y} {points[2].X} {points[2].Y} {points[3].X} {points[3].Y}"));

    /// <summary>A group of peaks that stand in mist, with pines on the nearer ones.</summary>
    private static void Peaks(Brush b, float left, float foot, float width, float high, float near, int seed)
    {
        for (var row = 0; row < 3; row++)
        {
            // The last row is the lowest and the nearest.
            var ink = Mix(Mist, Shade, 0.12f + (near * (0.62f + (row * 0.17f))));
            // Row 0 is 1.15 times the height and stands 16 above the foot; row 2 is 0.67 times the
            // height and stands on it, so the rows behind show above those in front.
            float tall = high * (1.15f - (row * 0.24f)), low = foot - ((2 - row) * 8);
            // A half sine brings the ridge down to the foot at both ends, and the power 0.45
            // steepens the flanks: a quarter of the way in, it already allows 0.86 of the height.
            // Max is needed because the sine of a float pi is slightly negative, and its
            // fractional power would be NaN.
            float At(float x) => low - (tall * MathF.Pow(MathF.Max(MathF.Sin((x - left) / width * MathF.PI), 0), 0.45f) * Jag(x, seed + (row * 3)));
            using var builder = new SKPathBuilder();
            builder.MoveTo(left, low);
            var top = low;
            for (var x = left; x <= left + width; x += 2)
            {
                builder.LineTo(x, At(x));
                // Y grows downwards, so the smallest value is the highest summit, where the
                // gradient below begins.
                top = MathF.Min(top, At(x));
            }
            // The shape reaches 20 below the foot but its colour has faded out at 14, so the
            // straight lower edge stays unseen.
            builder.LineTo(left + width, low + 20);
            builder.LineTo(left, low + 20);
            builder.Close();
            using var range = builder.Detach();
            b.Shade(range, new(0, top), new(0, low + 14), ink, Mist, 0.97f, 0);
            var dice = new Random(seed + row);
            // Nearness of 0.2 or less gives no pines at all. Otherwise a width of 520 gives 24,
            // since 520 / 22 is 23.6.
            for (var tree = 0; near > 0.2f && tree < width / 22; tree++)
            {
                var x = left + (width * (0.08f + (dice.NextSingle() * 0.84f)));
                // Uses the same ridge function as the outline, 4 lower, so that trunks are rooted
                // in the slope.
                Paintings.Pine(b, x, At(x) + 4, 2.6f + (near * 3.4f * dice.NextSingle()), ink);
            }
        }
    }

    /// <summary>Peaks are sharper than valleys.</summary>
    private static float Jag(float x, int seed)
    {
        float value = 0, share = 1, wave = 0.034f, phase = seed * 1.7f;
        for (var octave = 0; octave < 6; octave++)
        {
            // One minus the absolute sine has a sharp crest wherever the sine crosses zero, and
            // round hollows between.
            value += share * (1 - MathF.Abs(MathF.Sin((x * wave) + phase)));
            share *= 0.45f;
            wave *= 2.13f;
            phase = (phase * 1.9f) + 0.7f;
        }
        // The six shares add up to about 1.8, so the result lies between 0 and 1.2 and a summit
        // may rise above the nominal height.
        return value / 1.5f;
    }

    /// <summary>Places, and how broad the water is there. Banks lie below all water, so that rivers can meet.</summary>
    private static void Rivers(Brush b, params Vector3[][] rivers)
    {
        foreach ((var more, var colour) in ((int, uint)[])[(5, Mix(Mist, Shade, 0.5f)), (0, Water)])
        {
            foreach (var way in rivers)
            {
                using var river = Stroke([.. way.Select(point => point with { Z = point.Z + more })], default);
                b.Fill(river, colour);
            }
        }
        // Pairs each point with the next, so nine points give eight ripples, each 0.35 of the way
        // along.
        foreach ((var from, var to) in rivers.SelectMany(way => way.Zip(way.Skip(1))))
        {
            var at = Vector3.Lerp(from, to, 0.35f);
            b.Line(FormattableString.Invariant($"M{at.X - 14} {at.Y - 2} q10 -4 20 0 M{at.X + 6} {at.Y + 5} q8 -3 16 0"), Mist, 1.4f, 0.7f);
        }
    }

    private static void Bridge(Brush b, float x, float y, float degrees) => b.Turned(degrees, x, y, () =>
    {
        b.Fill(Box(x - 16, y - 6, 32, 12, 1), Wood);
        b.Line(FormattableString.Invariant($"M{x - 17} {y - 6} q17 -4 34 0 M{x - 17} {y + 6} q17 4 34 0"), WoodDark, 2.2f);
        b.Line(FormattableString.Invariant($"M{x - 10} {y - 6} l0 12 M{x - 4} {y - 7} l0 14 M{x + 3} {y - 7} l0 14 M{x + 9} {y - 6} l0 12"), WoodDark, 1, 0.7f);
    });

    private static void Lake(Brush b)
    {
        using var shore = Path("M676 404 C676 372 742 346 800 352 C866 358 900 388 884 424 C866 464 770 476 716 456 C690 446 676 430 676 404 Z");
        // Drawn before the water, which then covers the inner half of this line and leaves a thin
        // bank outside.
        b.Line(shore, Mix(Mist, Shade, 0.5f), 5);
        b.Shade(shore, Lighter(Water, 0.25f), Darker(Water, 0.08f));
        var dice = new Random(4);
        for (var i = 0; i < 54; i++)
        {
            (var sin, var cos) = MathF.SinCos(dice.NextSingle() * MathF.Tau);
            // Keeps the leaves in a ring from 0.72 to 0.92 of a 100 by 54 ellipse, so the middle
            // of the lake stays open.
            float far = 0.72f + (dice.NextSingle() * 0.2f), x = 782 + (cos * 100 * far), y = 408 + (sin * 54 * far);
            b.Fill(Ellipse(x, y, 6, 3), JadeDark, 0.5f);
            if (i % 4 == 0)
            {
                b.Fill(Circle(x + 2, y - 3, 2.6f), 0xe88a80);
            }
        }
    }

    /// <summary>Strips of corn and rice round the farms.</summary>
    private static void Fields(Brush b)
    {
        (float X, float Y, uint Colour)[] strips =
        [
            (404, 330, 0xcfb45c), (456, 322, 0x9dac68), (510, 326, 0xd4bc6a), (412, 362, 0x9dac68), (466, 356, 0xcfb45c), (254, 284, 0xcfb45c),
            (300, 276, 0x9dac68), (246, 428, 0xb7b56a),
            (430, 196, 0xb7b56a), (476, 186, 0xcfb45c),
        ];
        foreach ((var x, var y, var colour) in strips)
        {
            // X and y are the upper left corner; the furrows run parallel to the upper edge.
            b.Fill(FormattableString.Invariant($"M{x} {y} l44 -6 l12 24 l-46 7 Z"), colour, 0.8f);
            b.Line(FormattableString.Invariant($"M{x + 3} {y + 6} l44 -6 M{x + 6} {y + 12} l44 -6 M{x + 8} {y + 18} l45 -6"), Shade, 1, 0.35f);
        }
    }

    private static void Woods(Brush b)
    {
        (float X, float Y, float Wide, float High, int Count)[] woods = [(60, 330, 70, 44, 26), (300, 470, 60, 26, 16), (600, 290, 44, 20, 12),
            (900, 316, 90, 40, 32), (640, 240, 50, 16, 11), (930, 410, 70, 20, 14), (40, 420, 40, 30, 12), (560, 410, 40, 16, 8)];
        foreach ((var number, (var wx, var wy, var wide, var high, var count)) in woods.Index())
        {
            // Each wood has its own seed, taken from its position in the list: a new count leaves
            // the other woods alone, but an insertion reshuffles those after it.
            var dice = new Random(number + 40);
            // The square root spreads trees evenly instead of crowding the centre. Both "is var"
            // patterns match always, so they just name values. Sorting by y paints lower trees
            // over higher ones, and it draws all places from the dice before the loop draws the
            // first tint.
            foreach ((var x, var y) in Enumerable.Range(0, count)
                .Select(_ => MathF.SinCos(dice.NextSingle() * MathF.Tau) is var at && MathF.Sqrt(dice.NextSingle()) is var far
                    ? (wx + (at.Cos * far * wide), wy + (at.Sin * far * high)) : default).OrderBy(tree => tree.Item2))
            {
                Paintings.Pine(b, x, y, 6 + (y / 290), Mix(Mist, Mix(Shade, JadeDark, 0.35f), 0.72f + (dice.NextSingle() * 0.2f)));
            }
        }
        // Peach trees in bloom round the lane of lovers.
        var petals = new Random(7);
        for (var tree = 0; tree < 14; tree++)
        {
            float x = 190 + (petals.NextSingle() * 70), y = 190 + (petals.NextSingle() * 46);
            b.Line(FormattableString.Invariant($"M{x} {y} l0 -9"), Shade, 2, 0.8f);
            foreach ((var dx, var dy) in ((float, float)[])[(-4, -11), (4, -11), (0, -16)])
            {
                b.Fill(Circle(x + dx, y + dy, 5), tree % 3 == 0 ? 0xd4583fu : 0xe88a80u, 0.9f);
            }
        }
    }
}
