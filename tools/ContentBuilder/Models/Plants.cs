/*
 * Builds the plants from tubes for wood and patches of triangles for leaves. A plant is a function
 * in All that takes true for the version seen from afar; most go through Trunk, and leafy ones
 * through Crown or straight to Clump. Dice have fixed seeds, so a plant comes out the same on
 * every build. An extra draw, or a change in their order, reshapes whatever is drawn later from
 * the same dice. Many loops turn by 2.4 radians, close to the golden angle, which spreads things
 * evenly without rows.
 */
namespace ContentBuilder;

/// <summary>Trees and bushes. Each comes twice: with all its leaves, and in a few triangles for those who see it from afar.</summary>
internal static class Plants
{
    private const uint Bark = Grain.Wood | 0x74563f, Shade = 0x1d4440, Sunlit = 0xf4f0a0;

    /// <summary>
    /// The names are the keys for Find. Nothing is built until a function is called, and each call
    /// builds a new Shape.
    /// </summary>
    public static readonly (string Name, Func<bool, Shape> Make)[] All =
    [
        ("tree_1", afar => Tree(afar, 1, 0x4f8a3a, 1.15f)), ("tree_2", afar => Tree(afar, 2, 0x6c983a, 1.4f)), ("tree_3", afar => Tree(afar, 3, 0x3c7c48, 1)),
        ("tree_autumn", afar => Tree(afar, 4, 0xd08c2c, 1.15f)), ("tree_peach", afar => Tree(afar, 5, 0xe690a6, 1)),
        ("tree_plum", afar => Tree(afar, 6, 0xe8cdd0, 0.9f)),
        ("tree_maple", afar => Tree(afar, 7, 0xc4462c, 1.1f)),
        ("pine_1", Fir), ("pine_2", Pine), ("willow", Willow), ("bamboo", Bamboo),
        ("bush", afar => Bush(afar, 0x4f8a3a, 0x6ca640)), ("bush_flowers", afar => Bush(afar, 0x4f8f42, 0xd87496)),
    ];

    /// <summary>
    /// Twelve points: the top is 0, a zigzag ring is 1 to 10 with odd numbers high and even ones
    /// low, and the bottom is 11. It is pulled up to -0.8, which flattens the ball below. The faces
    /// rely on this order.
    /// </summary>
    private static readonly Vector3[] s_ball =
    [
        new(0, 1, 0),
        .. Enumerable.Range(0, 10).Select(i => Round(i * MathF.Tau / 10, 0.9f, i % 2 == 0 ? 0.45f : -0.45f)),
        new(0, -0.8f, 0),
    ];

    private static readonly int[] s_ballFaces =
    [
        .. Enumerable.Range(0, 5).SelectMany(i =>
        {
            // Each fifth of the ring gives four triangles, 20 in all. a and c are high points, b
            // and d the low ones after them. The remainder closes the ring: for i = 4 they are 9,
            // 10, 1 and 2.
            int a = 1 + (i * 2), b = a + 1, c = 1 + (((i * 2) + 2) % 10), d = c + 1;
            return (int[])[0, c, a, a, c, b, b, c, d, 11, b, d];
        }),
    ];

    /// <summary>
    /// Array.Find gives a default tuple for an unknown name, so Make is null and the caller has to
    /// check.
    /// </summary>
    public static Func<bool, Shape>? Find(string name) => Array.Find(All, plant => plant.Name == name).Make;

    /// <summary>Clumps of leaves all round a middle, on boughs that come from a fork.</summary>
    public static void Crown(Shape s, uint leaves, Vector3 fork, Vector3 middle, Vector3 size, int clumps, int seed, bool afar = false)
    {
        var dice = new Random(seed);
        var count = afar ? 5 : clumps;
        // Clumps shrink with the root of their number, so that more of them cover about the same
        // crown. For 14 the radius is 0.41 of the width, against 0.6 for the five seen from afar.
        var radius = size.X * (afar ? 0.6f : 1.55f / MathF.Sqrt(clumps));
        for (var i = 0; i < count; i++)
        {
            // Runs from 1 at the top down to -0.45, which leaves the underside open. The division
            // needs at least two clumps.
            float up = 1 - (1.45f * i / (count - 1)), reach = (afar ? 0.55f : 0.72f) + (dice.NextSingle() * 0.2f);
            var at = middle + (Round((i * 2.4f) + seed, MathF.Sqrt(1 - (up * up)), up) * size * reach);
            Clump(s, leaves, at, new Vector3(1, 0.74f, 1) * radius * (0.85f + (dice.NextSingle() * 0.35f)), middle, up, dice, afar ? 0 : 24);
            // The last five clumps are the lowest; with 14 they start about level with the middle.
            // Their boughs end inside the leaves.
            if (!afar && i >= count - 5)
            {
                s.Tube(Bark, 4, 1, (fork, size.X * 0.065f), (Vector3.Lerp(fork, at, 0.55f) - new Vector3(0, 0.15f, 0), size.X * 0.042f), (at, 0.03f));
            }
        }
    }

    /// <summary>
    /// The angle is in radians around the upright axis. A radius of the root of 1 - height² gives a
    /// direction of length 1, which callers use to scale by size.
    /// </summary>
    private static Vector3 Round(float angle, float radius, float height) => new(MathF.Cos(angle) * radius, height, MathF.Sin(angle) * radius);

    /// <summary>A core with leaves standing off it. All of them take the light as the whole crown does, so that it looks soft.</summary>
    /// <param name="high">Where it sits in the crown: -1 in the shade below, 1 on top.</param>
    private static void Clump(Shape s, uint colour, Vector3 at, Vector3 size, Vector3 middle, float high, Random dice, int leaves)
    {
        // More red than green counts as blossom or autumn leaves: 0xe690a6 does, 0x4f8a3a does
        // not. The colour must come without a grain, whose bits above the 24 would always pass
        // this test.
        var blooms = (colour >> 16) > ((colour >> 8) & 255);
        uint dark = Palette.Mix(colour, blooms ? 0x8a2f52 : Shade, blooms ? 0.4f : 0.55f), light = Palette.Mix(colour, blooms ? 0xfff4dc : Sunlit, 0.33f);
        var own = (high * 0.35f) + ((dice.NextSingle() - 0.5f) * 0.3f);
        // The small lift keeps Normalize from dividing by zero when a clump sits exactly on the
        // middle.
        var outward = Vector3.Normalize(at - middle + new Vector3(0, 0.01f, 0));
        (Vector3, Vector3, uint) Corner(Vector3 place, Vector3 way, float more)
        {
            // Below zero the tone mixes towards dark, above it towards light. A leaf at the top of
            // the highest clump has 0.35 + 0.7 before dice, which is cut to 1.
            var tone = Math.Clamp(own + (way.Y * 0.7f) + more, -1, 1);
            return (at + (place * size), (way * 0.7f) + (outward * 0.6f) + new Vector3(0, 0.55f, 0),
                Grain.Leaf | Palette.Mix(colour, tone < 0 ? dark : light, MathF.Abs(tone)));
        }
        // The core is darker when leaves will stand in front of it. The dice are drawn while Patch
        // walks the points, so this has to come before the leaves.
        s.Patch(s_ball.Select(way => Corner(way * (0.88f + (dice.NextSingle() * 0.2f)), way, leaves > 0 ? -0.42f : -0.2f)), s_ballFaces);
        for (var i = 0; i < leaves; i++)
        {
            float up = 0.97f - (1.55f * i / leaves), more = (dice.NextSingle() - 0.45f) * 0.6f;
            Vector3 way = Round((i * 2.4f) + dice.NextSingle(), MathF.Sqrt(1 - (up * up)), up),
                side = Vector3.Normalize(Vector3.Cross(way, new(dice.NextSingle() - 0.5f, 1, dice.NextSingle() - 0.5f)));
            // Lies along the surface but tips outwards, so the leaf stands off the core. The root
            // at 0.93 is within the range of the core's own points, 0.88 to 1.08.
            Vector3 along = Vector3.Normalize(Vector3.Cross(way, side) + (way * 0.55f)) * 0.26f, root = way * 0.93f;
            // Tail, side, tip and other side, growing lighter towards the tip. The triangles are
            // listed in both directions, so that the leaf shows from either side.
            s.Patch([Corner(root - along, way, more - 0.15f), Corner(root + (side * 0.16f), way, more), Corner(root + (along * 1.25f), way, more + 0.25f),
                Corner(root - (side * 0.16f), way, more)],
                [0, 1, 2, 0, 2, 3, 0, 2, 1, 0, 3, 2]);
        }
    }

    /// <summary>
    /// Needs at least one point. From afar the trunk runs straight to the last one; near by it
    /// flares at the foot and then tapers, with three points at 0.9, 0.7 and 0.5 of the thickness.
    /// </summary>
    private static Shape Trunk(bool afar, float thick, params Vector3[] way)
    {
        var s = new Shape().Solid(default, new(thick * 2, 3, thick * 2));
        return afar
            ? s.Tube(Bark, 3, 1, (new(0, -0.5f, 0), thick * 1.3f), (way[^1], thick * 0.7f))
            : s.Tube(Bark, 6, 1, [(new(0, -0.5f, 0), thick * 2.3f), (new(0, 0.35f, 0), thick * 1.15f),
                .. way.Select((at, i) => (at, thick * (1 - (0.6f * (i + 0.5f) / way.Length))))]);
    }

    private static Shape Tree(bool afar, int seed, uint leaves, float size)
    {
        var lean = MathF.Sin(seed * 2.1f) * 0.45f;
        var fork = new Vector3(lean, 2, 0.1f) * size;
        // The fork has to be one of the trunk's points, because the crown's boughs start there.
        // The trunk goes on to 3.4, into the crown around 3.6.
        var s = Trunk(afar, 0.24f * size, new Vector3(-lean * 0.3f, 1.1f, 0) * size, fork, new Vector3(lean * 0.6f, 3.4f, 0) * size);
        Crown(s, leaves, fork, new Vector3(lean, 3.6f, 0) * size, new Vector3(2.15f, 1.5f, 2.15f) * size, 14, seed, afar);
        return s;
    }

    private static Shape Fir(bool afar)
    {
        var s = Trunk(afar, 0.2f, new Vector3(0.05f, 5.4f, 0));
        var dice = new Random(3);
        for (int tier = 0, tiers = afar ? 3 : 7; tier < tiers; tier++)
        {
            // The share stays below 1, so the top tier keeps some width: 0.5 near by and 0.83 from
            // afar. The higher peak of the far tiers makes up for their smaller number, and both
            // versions end at about 7.16.
            float share = tier / (float)tiers, y = 1.3f + (share * 5.2f), radius = 2 - (share * 1.75f), turn = dice.NextSingle() * 3;
            // Must be even, since tips and notches alternate around the ring. The peak is appended
            // after them and so has the index points.
            var points = afar ? 8 : 18;
            // A skirt of boughs with drooping tips.
            s.Patch(Enumerable.Range(0, points).Select(i =>
                {
                    var way = Round(turn + (i * MathF.Tau / points), 1, 0);
                    var isTip = i % 2 == 0;
                    return (new Vector3(0, y + (isTip ? -0.2f * dice.NextSingle() : 0.25f), 0) + (way * radius * (isTip ? 1 : 0.66f)), way + Vector3.UnitY,
                        Grain.Leaf | (isTip ? 0x5c9a55u : 0x2c6347u));
                }).Append((new(0, y + (afar ? 2.4f : 1.4f), 0), Vector3.UnitY, Grain.Leaf | (tier == tiers - 1 ? 0x5c9a55u : 0x1f4d3fu))),
                Enumerable.Range(0, points).SelectMany(i => (int[])[points, (i + 1) % points, i, points, i, (i + 1) % points]));
        }
        return s;
    }

    /// <summary>Bent by the weather, with needles in flat clouds.</summary>
    private static Shape Pine(bool afar)
    {
        // The clouds below name these points by index as the start of their boughs, so a change
        // here moves the boughs too.
        Vector3[] trunk = [new(0.5f, 1.8f, 0), new(-0.2f, 3.6f, 0.2f), new(0.5f, 5.2f, 0), new(0.2f, 6.8f, 0)];
        var s = Trunk(afar, 0.3f, trunk);
        var dice = new Random(8);
        (int From, Vector3 At, float Size)[] clouds = [(3, new(0.2f, 7, 0), 1.6f), (2, new(2, 5.7f, 0.5f), 1.4f), (2, new(-1.3f, 5.4f, -1.2f), 1.3f),
            (1, new(-2.3f, 4.2f, 0.9f), 1.5f), (1, new(1.4f, 3.8f, -1.6f), 1.2f)];
        foreach ((var from, var at, var size) in clouds)
        {
            // A middle straight below makes the outward direction point up, so that the flat cloud
            // is lit from above.
            Clump(s, 0x3c7f4e, at, new(size, size * 0.36f, size), at - Vector3.UnitY, 0.2f, dice, afar ? 0 : 26);
            if (!afar)
            {
                Clump(s, 0x4a8c50, at + Round(at.Y * 3, size * 0.5f, 0.35f), new Vector3(size, size * 0.42f, size) * 0.6f, at, 0.6f, dice, 12);
                s.Tube(Bark, 4, 1, (trunk[from], 0.12f), (at - new Vector3(0, 0.2f, 0), 0.05f));
            }
        }
        return s;
    }

    private static Shape Willow(bool afar)
    {
        var s = Trunk(afar, 0.3f, new(0.4f, 1.6f, 0), new(0.1f, 3, 0), new(0.2f, 4.4f, 0));
        Crown(s, 0x76a242, new(0.1f, 3, 0), new(0.2f, 4.7f, 0), new(2, 1.1f, 2), 9, 3, afar);
        // Separate from the crown's dice, which are used up differently near and afar. A strand
        // takes three draws in either version, so the 14 far strands hang where the first 14 near
        // ones do, only wider.
        var dice = new Random(2);
        for (int i = 0, count = afar ? 14 : 90; i < count; i++)
        {
            Vector3 way = Round(i * 2.4f, 1, 0), side = new Vector3(-way.Z, 0, way.X) * (afar ? 0.45f : 0.085f), normal = way + Vector3.UnitY;
            var reach = 1.3f + (dice.NextSingle() * 0.9f);
            // Strands that reach further start lower, from 4.95 down to 4.5, and end between 1.1
            // and 2.6. The middle is pushed outwards to make them arch.
            Vector3 top = new Vector3(0.2f, 5.6f - (reach * 0.5f), 0) + (way * reach),
                low = (top + (way * 0.45f)) with { Y = 1.1f + (dice.NextSingle() * 1.5f) }, middle = Vector3.Lerp(top, low, 0.35f) + (way * 0.25f);
            var leaves = Grain.Leaf | Palette.Mix(0x568c3c, 0x94b850, dice.NextSingle());
            s.Patch([(top, normal, leaves), (middle + side, normal, leaves), (low, normal, Palette.Mix(leaves, Sunlit, 0.35f)),
                (middle - side, normal, leaves)], [0, 1, 3, 1, 2, 3, 0, 3, 1, 1, 3, 2]);
        }
        return s;
    }

    private static Shape Bamboo(bool afar)
    {
        var s = new Shape();
        for (var stem = 0; stem < (afar ? 4 : 8); stem++)
        {
            // Dice of its own for each stem, with the height drawn first, so the four far stems
            // match the first four near ones.
            var dice = new Random(stem);
            Vector3 foot = Round(stem * 2.4f, 0.3f + (stem * 0.09f), -0.2f), lean = foot with { Y = 0 } * 1.5f;
            var height = 5 + (dice.NextSingle() * 2.4f);
            // Squaring the share bends the stem more towards its top: half way up it has a quarter
            // of its lean.
            Vector3 At(float share) => foot + new Vector3(0, height * share, 0) + (lean * share * share);
            s.Tube(Grain.Leaf | (stem % 2 == 0 ? 0x6fa544u : 0x93bb50u), afar ? 3 : 5, 1, (foot, 0.07f), (At(0.5f), 0.06f), (At(1), 0.015f));
            // Rings sit at 0.1 to 0.4 of the height, below the leaves, which begin at 0.42.
            for (var joint = 1; joint < 5 && !afar; joint++)
            {
                s.Tube(Grain.Leaf | 0xd5dc96, 4, 1, (At(joint * 0.1f), 0.085f), (At((joint * 0.1f) + 0.006f), 0.085f));
            }
            for (int leaf = 0, leaves = afar ? 7 : 30; leaf < leaves; leaf++)
            {
                float share = 0.42f + (0.58f * leaf / leaves), length = afar ? 1.5f : 0.75f;
                Vector3 way = Round(leaf * 2.4f, 1, 0.2f - (dice.NextSingle() * 0.8f)), side = new Vector3(-way.Z, 0.5f, way.X) * (afar ? 0.3f : 0.085f),
                    normal = way + new Vector3(0, 1.4f, 0);
                var at = At(share) + (way with { Y = 0.3f } * (afar ? 0 : dice.NextSingle() * 0.55f));
                var green = Grain.Leaf | Palette.Mix(0x3f8a44, 0xaad05a, (share * 0.6f) + (dice.NextSingle() * 0.4f));
                s.Patch([(at + side, normal, green), (at + (way * length), normal, green), (at - side, normal, green)], [0, 1, 2, 0, 2, 1]);
            }
        }
        return s;
    }

    private static Shape Bush(bool afar, uint leaves, uint top)
    {
        var s = new Shape();
        var dice = new Random(6);
        // From afar this clump is the whole bush. Near by three more follow, the first of them
        // also in the top colour, so half the clumps of "bush_flowers" bloom.
        Clump(s, top, new(0, 0.55f, 0), new(0.62f, 0.5f, 0.62f), default, 0.6f, dice, afar ? 0 : 22);
        for (var i = 0; i < (afar ? 0 : 3); i++)
        {
            Clump(s, i == 0 ? top : leaves, Round(i * 2.1f, 0.55f, 0.25f), new(0.5f, 0.4f, 0.5f), default, 0, dice, 14);
        }
        return s;
    }
}
