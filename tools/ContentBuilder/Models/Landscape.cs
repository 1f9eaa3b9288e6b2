/*
 * Models rocks, plants, street furniture and other props out of simple solids. All pairs each name
 * with a function that builds a new Shape, and no model is built until its function is called.
 * Lump, Blades, Crag and Wheel add a part to a Shape they are given, so the makers can combine
 * them. Uneven forms draw from a Random with a fixed seed, so a name gives the same model each
 * time, as long as the order of the draws is kept. Models with a front, such as the lion or the
 * chest, show it towards -z.
 */
using static ContentBuilder.Materials;

namespace ContentBuilder;

/// <summary>Rocks and the small things that stand about.</summary>
internal static class Landscape
{
    /// <summary>
    /// Makers that need arguments are wrapped in a lambda, so that one method can serve several
    /// names: Rock makes three rocks and the cliff, Peak the mountain and the three peaks.
    /// </summary>
    public static readonly (string Name, Func<Shape> Make)[] All =
    [
        ("dead_tree", DeadTree),
        ("grass", Grass), ("flowers", Flowers), ("reeds", Reeds), ("lotus", Lotus),
        ("rock_1", () => Rock(1, 1)), ("rock_2", () => Rock(2, 1.7f)), ("rock_3", () => Rock(3, 0.5f)), ("cliff", () => Rock(4, 5)),
        ("mountain", () => Peak(4, 30)),
        ("peak_1", () => Peak(1, 58)), ("peak_2", () => Peak(2, 46)), ("peak_3", () => Peak(3, 38)),
        ("lantern_post", LanternPost), ("lantern", () => new Shape().Lantern(new(0, -0.4f, 0), 1.15f)), ("fence", Fence), ("rail", Rail), ("cart", Cart),
        ("barrel", () => Barrel(new Shape())), ("crate", Crate), ("jar", Jar), ("sacks", Sacks),
        ("well", Well), ("table", Table), ("flag_red", () => Flag(Lacquer)), ("flag_blue", () => Flag(0x3a6a94)), ("flag_green", () => Flag(Green)),
        ("flag_gold", () => Flag(Gold)),
        ("war_drum", WarDrum), ("weapon_rack", WeaponRack), ("dummy", Dummy), ("campfire", Campfire), ("brazier", Brazier), ("hay", Hay), ("boat", Boat),
        ("stele", Stele), ("lion", Lion),
        ("notice_board", NoticeBoard), ("signpost", Signpost), ("incense", Incense), ("chest", Chest), ("ore", Ore), ("herb", Herb), ("anvil", Anvil),
        ("barricade", Barricade), ("portal", Portal),
    ];

    /// <summary>A lump of leaves or stone: a ball whose corners stand out differently.</summary>
    public static void Lump(Shape s, uint colour, Vector3 at, Vector3 size, int seed, float rough, int rings = 5, int sides = 7)
    {
        // Each ring takes three draws: its swell, then its shift in x and in z. Another draw in
        // between would change the look of every lump after that point.
        var dice = new Random(seed);
        var cuts = new Ring[rings + 1];
        for (var i = 0; i <= rings; i++)
        {
            // The angle runs from the bottom of the ball to its top. The factor 0.97 stops short
            // of both poles, where the cosine is still about 0.047, so the end rings stay small
            // but don't shrink to a point. With a rough of 0.25 a ring swells or shrinks by at
            // most an eighth.
            float angle = MathF.PI * ((i / (float)rings) - 0.5f) * 0.97f, swell = 1 + ((dice.NextSingle() - 0.5f) * rough);
            Vector3 aside = new((dice.NextSingle() - 0.5f) * rough * size.X * 0.6f, 0, (dice.NextSingle() - 0.5f) * rough * size.Z * 0.6f);
            // Height follows the sine and width the cosine, which gives the ball. The colour goes
            // from darker at the lowest ring to lighter at the highest, as if lit from above.
            cuts[i] = new(at + aside + new Vector3(0, MathF.Sin(angle) * size.Y, 0), MathF.Cos(angle) * size.X * swell, MathF.Cos(angle) * size.Z * swell,
                Palette.Mix(Palette.Darker(colour, 0.3f), Palette.Lighter(colour, 0.22f), i / (float)rings));
        }
        s.Body(colour, sides, 1, cuts);
    }

    private static Shape DeadTree()
    {
        var s = new Shape();
        s.Tube(Grain.Wood | 0x6b5a4c, 6, 1, (new(0, -0.2f, 0), 0.4f), (new(0, 0.6f, 0), 0.22f), (new(0.3f, 2.2f, 0), 0.16f), (new(0.1f, 3.8f, 0.2f), 0.03f));
        // Three boughs: the height where one leaves the trunk, its reach in x and z, and how far
        // it rises. All start at x = 0.2, which lies inside the leaning trunk at these heights, so
        // no gap shows. If the trunk is bent differently, this start has to follow.
        foreach ((var y, var x, var z, var up) in ((float, float, float, float)[])[(1.7f, -1.4f, 0.2f, 1.3f), (2.3f, 1.5f, -0.4f, 1),
            (2.9f, -0.6f, 0.9f, 0.8f)])
        {
            s.Tube(Grain.Wood | 0x6b5a4c, 5, 1, (new(0.2f, y, 0), 0.1f), (new(x * 0.6f, y + (up * 0.4f), z * 0.6f), 0.06f), (new(x, y + up, z), 0.015f));
        }
        return s;
    }

    /// <summary>
    /// Adds single triangles that stand in a disc of radius spread and lean outwards by a fifth of
    /// the height. The grain is joined to the colour by OR, so another grain left in its top byte
    /// would mix with it: 5 for leaf and 2 for wood give 7, which is no grain at all.
    /// </summary>
    private static void Blades(Shape s, int count, float height, float spread, uint colour, int seed)
    {
        var dice = new Random(seed);
        for (var i = 0; i < count; i++)
        {
            // A blade is 0.7 to 1.2 times the given height: grass of 0.42 comes out between 0.29
            // and 0.50.
            float angle = dice.NextSingle() * MathF.Tau, out1 = dice.NextSingle() * spread, tall = height * (0.7f + (dice.NextSingle() * 0.5f));
            Vector3 way = new(MathF.Cos(angle), 0, MathF.Sin(angle)), side = new Vector3(-way.Z, 0, way.X) * 0.05f, foot = way * out1;
            // Odd blades get a tip lighter by 0.25, even ones by 0, so that the tuft doesn't look
            // like one flat patch.
            uint root = Grain.Leaf | Palette.Darker(colour, 0.25f), tip = Grain.Leaf | Palette.Lighter(colour, i % 2 * 0.25f);
            // The triangle is listed in both windings, so it can be seen from either side. Its
            // normals point up instead of out of the blade, so all blades take the light alike,
            // however they are turned.
            s.Patch([(foot - side, Vector3.UnitY, root), (foot + (way * 0.2f * height) + new Vector3(0, tall, 0), Vector3.UnitY, tip),
                (foot + side, Vector3.UnitY, root)], [0, 1, 2, 0, 2, 1]);
        }
    }

    private static Shape Grass()
    {
        var s = new Shape();
        Blades(s, 7, 0.42f, 0.28f, 0x8db052, 1);
        return s;
    }

    private static Shape Flowers()
    {
        var s = new Shape();
        Blades(s, 5, 0.3f, 0.35f, 0x7a9f48, 2);
        uint[] colours = [0xe8697a, 0xfff6e0, 0xe6bf55, 0x9b7fd0, 0xe8697a, 0xfff6e0];
        for (var i = 0; i < colours.Length; i++)
        {
            // Steps of 2.2 radians scatter the six flowers round the middle without two at the
            // same angle, and the remainder by 3 gives heights of 0.3, 0.35 and 0.4.
            Vector3 at = new(MathF.Cos(i * 2.2f) * 0.3f, 0.3f + (0.05f * (i % 3)), MathF.Sin(i * 2.2f) * 0.3f);
            s.Tube(0x7a9f48, 3, 1, (at with { Y = 0 }, 0.012f), (at, 0.012f))
                .Body(colours[i], 5, 1, new Ring(at - new Vector3(0, 0.03f, 0), 0.02f, 0.02f), new Ring(at, 0.075f, 0.075f))
                .Bead(Gold, at + new Vector3(0, 0.01f, 0), 0.025f);
        }
        return s;
    }

    private static Shape Reeds()
    {
        var s = new Shape();
        // Blades reach at most 1.2 times 1.3, that is 1.56, while the heads start at 1.2 to 1.6,
        // so they show among the tips and above them.
        Blades(s, 40, 1.3f, 0.7f, 0x7fa548, 3);
        for (var i = 0; i < 5; i++)
        {
            Vector3 at = new(MathF.Cos(i * 2.5f) * 0.35f, 1.2f + (0.1f * i), MathF.Sin(i * 2.5f) * 0.35f);
            s.Tube(0x6d4c33, 5, 1, (at, 0.045f), (at + new Vector3(0, 0.28f, 0), 0.04f)).Tube(0x8f9f55, 3, 1, (at with { Y = 0 }, 0.012f), (at, 0.012f));
        }
        return s;
    }

    private static Shape Lotus()
    {
        var s = new Shape();
        for (var leaf = 0; leaf < 4; leaf++)
        {
            var angle = leaf * 1.7f;
            s.Body(leaf % 2 == 0 ? 0x5d8f57u : 0x74a565u, 8, 1, new Ring(new Vector3(MathF.Cos(angle) * 0.8f, 0, MathF.Sin(angle) * 0.8f), 0.48f, 0.48f),
                new Ring(new Vector3(MathF.Cos(angle) * 0.8f, 0.03f, MathF.Sin(angle) * 0.8f), 0.5f, 0.5f));
        }
        // Seven petals share the circle. As the number is odd, the first and the last, which are
        // neighbours, have the same colour.
        for (var petal = 0; petal < 7; petal++)
        {
            // The lambda reads the petal's number when it runs, and a for loop has a single such
            // variable for all its turns. The colours therefore alternate only if Placed calls the
            // lambda at once and doesn't keep it for later.
            s.Placed(new(0, 0.1f, 0), new(0, petal * 360 / 7f, 0),
                () => s.Sheet(petal % 2 == 0 ? 0xf2a3b3u : 0xf7c6ceu, new(0, 0, 0.03f), new(0.13f, 0.16f, 0.14f), new(0, 0.36f, 0.24f),
                    new(-0.13f, 0.16f, 0.14f)));
        }
        return s.Bead(Gold, new(0, 0.18f, 0), 0.07f);
    }

    /// <summary>
    /// All measures are multiplied by the size, so a bigger rock has the same proportions. The feet
    /// lie 0.3 sizes below zero, which hides the lower edge on uneven ground; the main crag is 1.3
    /// sizes high, so its top is at 1 size, or 5 for the cliff.
    /// </summary>
    private static Shape Rock(int seed, float size)
    {
        var s = new Shape();
        s.Solid(new Vector3(0, -0.2f, 0) * size, new Vector3(1.3f, 0.95f, 1.1f) * size);
        // Only rocks larger than 1.5 are green, here rock_2 and the cliff. The smaller crag beside
        // it stays bare, and its other seed keeps it from being a copy.
        Crag(s, new Vector3(0, -0.3f, 0) * size, new Vector3(1, 1.3f, 0.85f) * size, seed, 3, 7, size > 1.5f);
        Crag(s, new Vector3(0.7f, -0.3f, 0.3f) * size, new Vector3(0.6f, 0.75f, 0.5f) * size, seed + 9, 2, 5, false);
        return s;
    }

    /// <summary>Rock in broken faces and ledges; where it is green, something grows on all that is not steep.</summary>
    private static void Crag(Shape s, Vector3 foot, Vector3 size, int seed, int layers, int sides, bool isGreen)
    {
        // The draws come in this order: one for each rib, then those for the corners ring by ring,
        // then the shades of the faces. Since a green face takes one more draw, isGreen changes
        // later shades but not the form.
        var dice = new Random(seed);
        // One factor from 0.78 to 1.18 for each side, used in all rings, so that ridges and
        // hollows run from the foot to the top.
        float[] ribs = [.. Enumerable.Range(0, sides).Select(_ => 0.78f + (dice.NextSingle() * 0.4f))];
        Vector3[][] rings = [.. Enumerable.Range(0, layers + 2).Select(layer => Enumerable.Range(0, sides).Select(side =>
        {
            // With 3 layers the shares are 0, 0.29, 0.58 and 0.87, and the extra ring passes 1. A
            // corner moves by less than half a step round the circle, so corners keep their order
            // and faces don't fold over.
            float share = layer / (layers + 0.45f), angle = (side + (dice.NextSingle() * 0.5f)) * MathF.Tau / sides;
            // The outline is a dome that narrows a little more with height: at a share of 0.58 the
            // radius is 0.81 times 0.86, about 0.70, before the rib and the last draw. The limit
            // of 1 keeps the root from getting a negative number in the extra ring.
            var radius = MathF.Sqrt(1 - MathF.Min(share * share, 1)) * (1 - (0.25f * share)) * ribs[side] * (0.88f + (dice.NextSingle() * 0.24f));
            // All corners of the last ring fall on one point, the summit. Below it, a corner's
            // height varies by at most 0.2 / layers up or down, less than half the distance
            // between rings.
            return foot + (size * (layer > layers ? Vector3.UnitY
                : new(MathF.Cos(angle) * radius, share + ((dice.NextSingle() - 0.5f) * 0.4f / layers), MathF.Sin(angle) * radius)));
        }).ToArray())];
        // Walks round each gap between two rings and splits every four-cornered cell into two
        // triangles. The next side wraps to 0, which closes the ring. The order of the corners
        // makes the normals point outwards, and the test for green relies on that.
        for (var cell = 0; cell < (layers + 1) * sides; cell++)
        {
            (var layer, var side, var next) = (cell / sides, cell % sides, (cell + 1) % sides);
            foreach (var face in (Vector3[][])[[rings[layer][side], rings[layer + 1][side], rings[layer][next]],
                [rings[layer][next], rings[layer + 1][side], rings[layer + 1][next]]])
            {
                var normal = Vector3.Cross(face[1] - face[0], face[2] - face[0]);
                // Green needs a normal within about 37 degrees of straight up, as the cosine of
                // that is 0.8. Comparing with the length avoids a division, which would fail for a
                // face without area.
                var grows = isGreen && normal.Y > normal.Length() * 0.8f;
                // In the top row the second triangle has the summit for two of its corners. Its
                // edges are then equal, their cross product is zero, and there is no face to draw.
                if (normal != Vector3.Zero)
                {
                    var stone = Palette.Mix(0x8a8c8c, 0xa29e92, dice.NextSingle());
                    s.Face(Grain.Rough | (grows ? Palette.Mix(0x4a7442, 0x6a8c4a, dice.NextSingle()) : stone), face);
                }
            }
        }
    }

    /// <summary>A tower of rock with two lower ones at its side, wooded on their ledges and heads. Only seen from afar.</summary>
    private static Shape Peak(int seed, float height)
    {
        var s = new Shape();
        var dice = new Random(seed);
        // The feet lie 4 below zero and the heights count from there: with a height of 58 the main
        // tower ends at 54 and the lower two at about 36.6 and 22.7.
        foreach ((var foot, var wide, var tall) in ((Vector3, float, float)[])[(new(0, -4, 0), 16, height), (new(14, -4, 5), 11, height * 0.7f),
            (new(-13, -4, -6), 13, height * 0.46f)])
        {
            // Each cut gives a share of the height, a share of the width and how wooded it is.
            // Ledges are where the width drops within a short rise: from 0.5 to 0.58 it goes from
            // 0.78 to 0.6, and the wood from 0.1 to 0.9. The last width of 0 gathers all sides in
            // the summit.
            const int Sides = 10;
            (float Up, float Wide, float Wood)[] cuts = [(0, 1.5f, 1), (0.16f, 1.05f, 0.9f), (0.3f, 0.86f, 0), (0.5f, 0.78f, 0.1f), (0.58f, 0.6f, 0.9f),
                (0.68f, 0.54f, 0), (0.84f, 0.42f, 0.4f), (0.94f, 0.22f, 1), (1, 0, 1)];
            // Odd sides stand out by 0.2 more than even ones, so the tower gets buttresses with
            // clefts between them. The lifts, from -0.5 to 0.5, raise or lower whole sides so that
            // ledges aren't level.
            float[] ribs = [.. Enumerable.Range(0, Sides).Select(side => (side % 2 * 0.2f) + 0.75f + (dice.NextSingle() * 0.25f))],
                lifts = [.. ribs.Select(_ => dice.NextSingle() - 0.5f)];
            // The first two lifts also tilt the axis, so the summit is shifted by up to 0.3 widths
            // in x and in z.
            Vector3 lean = new(lifts[0] * wide * 0.6f, tall, lifts[1] * wide * 0.6f);
            // One column more than there are sides: the last repeats the first through the
            // remainder, which closes the tower. Everything inside goes by side and not by column,
            // or the seam would show.
            s.Cloth(Sides + 1, cuts.Length, null, (column, row) =>
            {
                (var side, (var up, var radius, var wood)) = (column % Sides, cuts[row]);
                (var z, var x) = MathF.SinCos(side * MathF.Tau / Sides);
                // The seed and the height move the place where the noise is read, so that peaks,
                // and the towers within one, differ.
                var luck = Land.Noise(new Vector2(side + (seed * 20), row + tall));
                // The sine is 0 at the foot and practically 0 at the summit, so the lifts work
                // only between them and the ends stay whole.
                var at = foot + (lean * (up + (lifts[side] * 0.2f * MathF.Sin(up * MathF.PI))))
                    + (new Vector3(x, 0, z) * wide * radius * (ribs[side] + (luck * 0.12f)));
                // The noise blurs the border of the woods. It can push the share out of range,
                // hence the limits of 0 and 1 before mixing.
                return (at, Grain.Rough | Palette.Mix(side % 2 == 0 ? 0x46565eu : 0x8c908au, 0x35703fu, Math.Clamp(wood + (luck * 0.45f), 0, 1)));
            });
        }
        return s;
    }

    private static Shape LanternPost()
    {
        var s = new Shape();
        s.Solid(default, new(0.3f, 2.5f, 0.3f)).Box(Rubble, default, new(0.44f, 0.25f, 0.44f), 0.8f)
            .Tube(Beam, 6, 1, (new(0, 0.2f, 0), 0.08f), (new(0, 2.9f, 0), 0.06f))
            .Tube(Beam, 5, 1, (new(-0.25f, 2.75f, 0), 0.045f), (new(0.75f, 2.8f, 0), 0.04f), (new(0.85f, 2.95f, 0), 0.03f));
        return s.Lantern(new(0.62f, 2.35f, 0), 1.15f);
    }

    /// <summary>The rail of a race course.</summary>
    private static Shape Rail() => new Shape().Solid(default, new(3, 2.5f, 0.4f))
        .Box(Lacquer, new(-1.5f, 0, 0), new(0.2f, 1.25f, 0.2f), 0.8f).Ball(Gold, new(-1.5f, 1.3f, 0), new Vector3(0.13f), 3, 5)
        .Box(Paper, new(0, 0.45f, 0), new(3, 0.13f, 0.08f)).Box(Paper, new(0, 0.92f, 0), new(3, 0.13f, 0.08f)).Grounded();

    /// <summary>
    /// The posts stand at 1.4 from the middle but the planks are 3 long, so pieces set 3 apart meet
    /// plank to plank, each with its own posts.
    /// </summary>
    private static Shape Fence()
    {
        var s = new Shape();
        foreach (var x in (float[])[-1.4f, 0, 1.4f])
        {
            s.Box(Timber, new(x, 0, 0), new(0.14f, 1.05f, 0.14f), 0.8f);
        }
        return s.Box(Plank, new(0, 0.38f, 0), new(3, 0.1f, 0.07f)).Box(Plank, new(0, 0.76f, 0), new(3, 0.1f, 0.07f)).Grounded();
    }

    /// <summary>
    /// The wheel is drawn lying flat, with its axle along y, and the turn of 90 degrees about z
    /// stands it up with the axle along x. Ten straight pieces make the rim, and every second
    /// corner gets a spoke, five in all.
    /// </summary>
    private static void Wheel(Shape s, float x, float y, float z, float radius) => s.Placed(new(x, y, z), new(0, 0, 90), () =>
    {
        for (var i = 0; i < 10; i++)
        {
            float a = i * MathF.Tau / 10, b = (i + 1) * MathF.Tau / 10;
            s.Tube(OldWood, 4, 1, (new(MathF.Cos(a) * radius, 0, MathF.Sin(a) * radius), 0.06f), (new(MathF.Cos(b) * radius, 0, MathF.Sin(b) * radius), 0.06f));
            if (i % 2 == 0)
            {
                s.Tube(Timber, 3, 1, (default, 0.04f), (new(MathF.Cos(a) * radius, 0, MathF.Sin(a) * radius), 0.035f));
            }
        }
        s.Tube(Iron, 6, 1, (new(0, -0.08f, 0), 0.1f), (new(0, 0.08f, 0), 0.1f));
    });

    private static Shape Cart()
    {
        var s = new Shape();
        s.Box(Plank, new(0, 0.72f, 0), new(1.4f, 0.12f, 2.2f));
        foreach (var side in (int[])[-1, 1])
        {
            // The shafts run out to z = -2.9, so the cart is drawn towards -z. Only the other end
            // gets a board, below.
            s.Box(Timber, new(side * 0.68f, 0.8f, 0), new(0.07f, 0.45f, 2.2f))
                .Tube(Timber, 5, 1, (new(side * 0.5f, 0.75f, -1), 0.05f), (new(side * 0.42f, 0.7f, -2.9f), 0.045f));
            Wheel(s, side * 0.82f, 0.55f, 0.25f, 0.52f);
        }
        s.Box(Timber, new(0, 0.8f, 1.08f), new(1.4f, 0.45f, 0.07f));
        Lump(s, Straw, new(0, 1.1f, 0.1f), new(0.62f, 0.45f, 0.9f), 3, 0.25f, 4, 7);
        return s.Grounded();
    }

    /// <summary>
    /// The hoops have to follow the bulge of the staves. At a height of 0.23 the staves have a
    /// radius of about 0.364 and the hoop 0.375; a wider barrel would swallow the hoops unless they
    /// grow too.
    /// </summary>
    private static Shape Barrel(Shape s) => s.Solid(default, new(0.6f, 0.85f, 0.6f))
        .Tube(Timber, 9, 1, (default, 0.3f), (new(0, 0.25f, 0), 0.37f), (new(0, 0.6f, 0), 0.37f), (new(0, 0.86f, 0), 0.3f))
        .Tube(Iron, 9, 1, (new(0, 0.17f, 0), 0.362f), (new(0, 0.23f, 0), 0.375f)).Tube(Iron, 9, 1, (new(0, 0.62f, 0), 0.375f), (new(0, 0.68f, 0), 0.365f));

    private static Shape Crate()
    {
        var s = new Shape();
        s.Box(PlankLight, new(0, 0.03f, 0), new(0.74f, 0.74f, 0.74f));
        foreach (var x in (int[])[-1, 1])
        {
            foreach (var z in (int[])[-1, 1])
            {
                s.Box(Timber, new(x * 0.36f, 0, z * 0.36f), new(0.1f, 0.8f, 0.1f));
            }
            // Here x also serves as the z of the beams that run from left to right, which saves a
            // loop. The frame reaches 0.41 from the middle and the box inside only 0.37, so the
            // frame stands out.
            s.Box(Timber, new(0, 0, x * 0.36f), new(0.74f, 0.1f, 0.1f)).Box(Timber, new(0, 0.7f, x * 0.36f), new(0.74f, 0.1f, 0.1f))
                .Box(Timber, new(x * 0.36f, 0.7f, 0), new(0.1f, 0.1f, 0.74f));
        }
        return s.Grounded();
    }

    private static Shape Jar() =>
        new Shape().Tube(0x8a5236, 9, 1, (default, 0.2f), (new(0, 0.3f, 0), 0.36f), (new(0, 0.55f, 0), 0.33f), (new(0, 0.72f, 0), 0.17f),
            (new(0, 0.78f, 0), 0.2f)).Tube(Lacquer, 8, 1, (new(0, 0.76f, 0), 0.2f), (new(0, 0.85f, 0), 0.12f)).Grounded();

    private static Shape Sacks()
    {
        var s = new Shape();
        // Two sacks side by side and a third on top. The different seeds keep them from looking
        // alike.
        Lump(s, Hemp, new(-0.3f, 0.3f, 0), new(0.38f, 0.34f, 0.3f), 1, 0.2f, 4, 7);
        Lump(s, 0xbfa574, new(0.4f, 0.3f, 0.1f), new(0.38f, 0.34f, 0.3f), 2, 0.2f, 4, 7);
        Lump(s, 0xd4bd8e, new(0.05f, 0.75f, 0.05f), new(0.36f, 0.3f, 0.3f), 3, 0.2f, 4, 7);
        return s.Grounded();
    }

    private static Shape Well()
    {
        var s = new Shape();
        s.Solid(default, new(1.8f, 1, 1.8f));
        // The water is a disc whose top, at 0.915, lies just above the rim's at 0.9. At the same
        // height or lower, the rim's own top would compete with it or cover it.
        s.Tube(Rubble, 10, 1, (default, 1), (new(0, 0.8f, 0), 0.95f)).Tube(Grain.Rough | 0xb5ab9a, 10, 1, (new(0, 0.76f, 0), 1.05f), (new(0, 0.9f, 0), 1.05f))
            .Tube(0x274a5c, 10, 1, (new(0, 0.86f, 0), 0.76f), (new(0, 0.915f, 0), 0.76f));
        foreach (var side in (int[])[-1, 1])
        {
            s.Box(Timber, new(side * 0.95f, 0.8f, 0), new(0.14f, 1.7f, 0.14f));
        }
        s.Tube(Timber, 6, 1, (new(-1, 1.9f, 0), 0.09f), (new(1.15f, 1.9f, 0), 0.09f))
            .Tube(Hemp, 4, 1, (new(0.1f, 1.25f, 0), 0.02f), (new(0.1f, 1.9f, 0), 0.02f))
            .Tube(Timber, 7, 1, (new(0.1f, 0.98f, 0), 0.14f), (new(0.1f, 1.25f, 0), 0.18f));
        return s.Roof(new(0, 2.45f, 0), 1.4f, 1, 0.65f, TileBrown, 0.6f, Timber).Grounded();
    }

    private static Shape Table()
    {
        var s = new Shape();
        s.Box(Plank, new(0, 0.66f, 0), new(1.3f, 0.08f, 1.3f));
        foreach (var x in (int[])[-1, 1])
        {
            foreach (var z in (int[])[-1, 1])
            {
                s.Box(Timber, new(x * 0.55f, 0, z * 0.55f), new(0.1f, 0.68f, 0.1f));
            }
            // One x places a stool on each axis, so two turns give all four. The table's top is at
            // 0.66 + 0.08 = 0.74, where the pot and the cups below begin.
            s.Tube(PlankLight, 7, 1, (new(x * 1.05f, 0, 0), 0.19f), (new(x * 1.05f, 0.42f, 0), 0.22f))
                .Tube(PlankLight, 7, 1, (new(0, 0, x * 1.05f), 0.19f), (new(0, 0.42f, x * 1.05f), 0.22f));
        }
        return s.Tube(0x8a5236, 7, 1, (new(0.1f, 0.74f, 0.1f), 0.07f), (new(0.1f, 0.86f, 0.1f), 0.1f), (new(0.1f, 0.98f, 0.1f), 0.04f))
            .Tube(Paper, 6, 1, (new(-0.3f, 0.74f, -0.2f), 0.05f), (new(-0.3f, 0.8f, -0.2f), 0.08f))
            .Tube(Paper, 6, 1, (new(0.3f, 0.74f, -0.3f), 0.05f), (new(0.3f, 0.8f, -0.3f), 0.08f)).Grounded();
    }

    private static Shape Flag(uint cloth)
    {
        var s = new Shape();
        s.Tube(Beam, 6, 1, (default, 0.06f), (new(0, 4.6f, 0), 0.045f)).Bead(Gold, new(0, 4.68f, 0), 0.1f)
            .Tube(Beam, 5, 1, (new(0, 4.3f, 0), 0.03f), (new(1.15f, 4.3f, 0), 0.03f));
        // How far the cloth swings in z at each edge between rows. Four rows need five values,
        // since a row's lower edge is the next one's upper edge; sharing them leaves no slits.
        float[] bends = [0, 0.1f, -0.06f, 0.12f, 0];
        for (var row = 0; row < 4; row++)
        {
            // Row 0 hangs from 4.28 to 3.68 and row 3, the darker hem, from 2.48 to 1.88.
            float y0 = 4.28f - (row * 0.6f), y1 = y0 - 0.6f;
            s.Sheet(row == 3 ? Palette.Darker(cloth, 0.25f) : cloth, new(0.08f, y1, bends[row + 1]), new(0.08f, y0, bends[row]), new(1.1f, y0, bends[row]),
                new(1.1f, y1, bends[row + 1]));
        }
        // Turned by 180 degrees to face -z. The smaller dot has the colour of the cloth and lies
        // 0.06 in front of the gold one, so what remains to be seen is a gold ring.
        s.Placed(new(0.59f, 3.4f, -0.02f), new(0, 180, 0), () => s.Dot(Gold, default, 0.3f, 0.3f, 10).Dot(cloth, new(0, 0, 0.06f), 0.18f, 0.18f, 8));
        return s;
    }

    private static Shape WarDrum()
    {
        var s = new Shape();
        foreach (var side in (int[])[-1, 1])
        {
            s.Tube(Beam, 5, 1, (new(side * 0.9f, 0, -0.5f), 0.08f), (new(side * 0.75f, 1.6f, 0), 0.07f))
                .Tube(Beam, 5, 1, (new(side * 0.9f, 0, 0.5f), 0.08f), (new(side * 0.75f, 1.6f, 0), 0.07f));
        }
        // The drum is built upright and tipped by 90 degrees about x, so its skins face along z.
        // The pale tube is one piece through the whole body: it is longer by 0.04 at each end, and
        // only those ends show as skins.
        return s.Placed(new(0, 1.25f, 0), new(90, 0, 0),
            () => s.Tube(Lacquer, 11, 1, (new(0, -0.42f, 0), 0.6f), (new(0, 0, 0), 0.72f), (new(0, 0.42f, 0), 0.6f))
                .Tube(0xf0e3c6, 11, 1, (new(0, -0.46f, 0), 0.56f), (new(0, 0.46f, 0), 0.56f))
                .Tube(Gold, 11, 1, (new(0, -0.4f, 0), 0.64f), (new(0, -0.33f, 0), 0.66f))
                .Tube(Gold, 11, 1, (new(0, 0.33f, 0), 0.66f), (new(0, 0.4f, 0), 0.64f))).Grounded();
    }

    private static Shape WeaponRack()
    {
        var s = new Shape();
        foreach (var side in (int[])[-1, 1])
        {
            s.Box(Beam, new(side * 1.1f, 0, 0), new(0.12f, 1.5f, 0.12f)).Box(Beam, new(side * 1.1f, 0, 0), new(0.14f, 0.12f, 0.8f));
        }
        s.Box(0x7a2018, new(0, 0.5f, 0), new(2.2f, 0.1f, 0.14f)).Box(0x7a2018, new(0, 1.3f, 0), new(2.2f, 0.1f, 0.14f));
        for (var i = 0; i < 5; i++)
        {
            // Five spears from x = -0.8 to 0.8, where every second one is 0.3 shorter.
            float x = -0.8f + (i * 0.4f), top = i % 2 == 0 ? 2.3f : 2;
            s.Tube(Timber, 5, 1, (new(x, 0.05f, -0.12f), 0.025f), (new(x, top, -0.1f), 0.025f))
                .Tube(Steel, 4, 0.4f, (new(x, top, -0.1f), 0.05f), (new(x, top + 0.12f, -0.1f), 0.07f), (new(x, top + 0.42f, -0.1f), 0.005f))
                .Tube(Lacquer, 5, 1, (new(x, top - 0.12f, -0.1f), 0.06f), (new(x, top, -0.1f), 0.025f));
        }
        return s.Grounded();
    }

    private static Shape Dummy() => new Shape()
        .Tube(Timber, 6, 1, (default, 0.09f), (new(0, 1.1f, 0), 0.08f)).Tube(Timber, 6, 1, (new(-0.75f, 1.4f, 0), 0.05f), (new(0.75f, 1.4f, 0), 0.05f))
        .Tube(Straw, 8, 1, (new(0, 0.8f, 0), 0.2f), (new(0, 1.15f, 0), 0.27f), (new(0, 1.5f, 0), 0.22f)).Ball(Straw, new(0, 1.75f, 0), new(0.18f, 0.2f, 0.18f))
        .Tube(Lacquer, 8, 1, (new(0, 1.05f, 0), 0.275f), (new(0, 1.12f, 0), 0.28f)).Tube(Lacquer, 7, 1, (new(0, 1.5f, 0), 0.15f), (new(0, 1.57f, 0), 0.14f))
        .Grounded();

    private static Shape Campfire()
    {
        var s = new Shape();
        for (var i = 0; i < 8; i++)
        {
            var angle = i * MathF.Tau / 8;
            s.Ball(i % 2 == 0 ? Rubble : 0x857b6cu, new(MathF.Cos(angle) * 0.6f, 0.08f, MathF.Sin(angle) * 0.6f), new(0.17f, 0.14f, 0.15f), 3, 5);
        }
        for (var i = 0; i < 4; i++)
        {
            // The logs lean inwards and end 0.05 past the middle, so the four cross at the top
            // instead of leaving a hole.
            s.Placed(default, new(0, i * 90, 0), () => s.Tube(OldWood, 5, 1, (new(0.42f, 0.05f, 0), 0.08f), (new(-0.05f, 0.42f, 0), 0.06f)));
        }
        return s.Fire(new(0, 0.05f, 0), 0.85f);
    }

    private static Shape Brazier()
    {
        var s = new Shape();
        for (var i = 0; i < 3; i++)
        {
            // The legs end at 1.05, inside the bowl, which begins at 0.95 and is already wider
            // there than the 0.2 at which they meet it.
            s.Placed(default, new(0, i * 120, 0), () => s.Tube(Iron, 4, 1, (new(0.42f, 0, 0), 0.045f), (new(0.2f, 1.05f, 0), 0.04f)));
        }
        return s.Tube(Iron, 8, 1, (new(0, 0.95f, 0), 0.2f), (new(0, 1.3f, 0), 0.42f))
            .Fire(new(0, 1.3f, 0), 0.9f);
    }

    private static Shape Hay()
    {
        var s = new Shape();
        s.Solid(default, new(1.9f, 1.4f, 1.8f));
        // Piled round a pole, and tied near its top.
        s.Tube(Grain.Wood | Straw, 12, 0.94f, (new(0, -0.1f, 0), 1.2f), (new(0, 0.55f, 0), 1.32f), (new(0.03f, 1.15f, 0), 1.08f), (new(0.02f, 1.75f, 0), 0.5f),
            (new(0, 2.1f, 0), 0.16f));
        // The band sits on the slope of the stack: at 1.66 the hay has a radius of about 0.59 and
        // the band 0.62. Change the stack's outline and the band must follow.
        s.Tube(Grain.Wood | Palette.Darker(Straw, 0.35f), 10, 0.94f, (new(0.02f, 1.66f, 0), 0.62f), (new(0.02f, 1.76f, 0), 0.54f))
            .Tube(OldWood, 5, 1, (new(0, 1.9f, 0), 0.05f), (new(0.04f, 2.5f, 0), 0.035f));
        return s.Grounded();
    }

    private static Shape Boat()
    {
        // Ribs from bow to stern: place along the boat, half its width, and the height of its
        // edge. The loop joins each rib to the next, so six ribs give five sections, and a rib
        // more needs no other change.
        var s = new Shape();
        (float Z, float Half, float Top)[] ribs = [(-2.8f, 0.12f, 0.75f), (-2, 0.62f, 0.5f), (-0.7f, 0.9f, 0.4f), (0.7f, 0.9f, 0.4f), (2, 0.66f, 0.48f),
            (2.8f, 0.2f, 0.72f)];
        for (var i = 0; i + 1 < ribs.Length; i++)
        {
            ((var z0, var h0, var t0), (var z1, var h1, var t1)) = (ribs[i], ribs[i + 1]);
            foreach (var side in (int[])[-1, 1])
            {
                s.Sheet(Plank, new(side * h0, t0, z0), new(side * h1, t1, z1), new(side * h1 * 0.6f, -0.15f, z1), new(side * h0 * 0.6f, -0.15f, z0));
                s.Tube(Timber, 4, 1, (new(side * h0, t0, z0), 0.05f), (new(side * h1, t1, z1), 0.05f));
            }
            // The floor is 0.7 of the width. At the middle ribs the sloping sides are at about
            // 0.72 of it at this height, so the floor ends just inside them.
            s.Sheet(Timber, new(-h0 * 0.7f, 0.02f, z0), new(-h1 * 0.7f, 0.02f, z1), new(h1 * 0.7f, 0.02f, z1), new(h0 * 0.7f, 0.02f, z0));
        }
        for (var i = 0; i < 6; i++)
        {
            // Six strips go over half a circle from one side to the other, and each ends at the
            // angle where the next begins. The awning rises from 0.42 to 0.42 + 0.95 = 1.37.
            float a = i * MathF.PI / 6, b = (i + 1) * MathF.PI / 6;
            s.Sheet(i % 2 == 0 ? 0xc9a862u : 0xb3924f, new(MathF.Cos(a) * 0.88f, 0.42f + (MathF.Sin(a) * 0.95f), -0.6f),
                new(MathF.Cos(a) * 0.88f, 0.42f + (MathF.Sin(a) * 0.95f), 1.3f), new(MathF.Cos(b) * 0.88f, 0.42f + (MathF.Sin(b) * 0.95f), 1.3f),
                new(MathF.Cos(b) * 0.88f, 0.42f + (MathF.Sin(b) * 0.95f), -0.6f));
        }
        return s;
    }

    private static Shape Stele() => new Shape().Box(0x857b6c, default, new(1.3f, 0.4f, 0.9f), 0.85f)
        .Box(0xa79d8c, new(0, 0.4f, 0), new(0.85f, 1.9f, 0.3f), 0.94f)
        .Tube(0x91877a, 8, 0.5f, (new(0, 2.2f, 0), 0.46f), (new(0, 2.55f, 0), 0.36f), (new(0, 2.7f, 0), 0.08f))
        .Box(0x6a6156, new(0, 0.7f, -0.14f), new(0.5f, 1.3f, 0.06f)).Grounded();

    private static Shape Lion()
    {
        var s = new Shape();
        const uint Pale = Grain.Rough | 0xb9af9e;
        s.Box(0x91877a, default, new(1.1f, 0.7f, 1.5f), 0.92f).Box(0xa79d8c, new(0, 0.66f, 0), new(1.1f, 0.1f, 1.5f));
        s.Tube(Pale, 8, 1, (new(0, 0.8f, 0.4f), 0.36f), (new(0, 1.2f, 0.25f), 0.38f), (new(0, 1.7f, -0.15f), 0.3f));
        // The large ball is the mane; the face and the muzzle are set further towards -z, so that
        // they come out of it.
        s.Ball(0xa79d8c, new(0, 2, -0.2f), new(0.45f, 0.42f, 0.36f)).Ball(Pale, new(0, 1.98f, -0.4f), new(0.28f, 0.27f, 0.24f))
            .Ball(Pale, new(0, 1.9f, -0.6f), new(0.17f, 0.13f, 0.12f), 4, 6);
        s.Both(side => s.Tube(Pale, 6, 1, (new(0.22f, 0.76f, -0.42f), 0.13f), (new(0.22f, 1.5f, -0.25f), 0.14f))
            .Ball(Pale, new(0.33f, 0.95f, 0.35f), new(0.18f, 0.26f, 0.3f), 4, 6)
            .Bead(0x4c463d, new(0.13f, 2.05f, -0.6f), 0.045f).Bead(0x91877a, new(0.3f, 2.3f, -0.2f), 0.12f));
        return s.Tube(0xa79d8c, 6, 1, (new(0, 0.9f, 0.65f), 0.1f), (new(0, 1.5f, 0.75f), 0.17f), (new(0, 1.8f, 0.6f), 0.04f)).Grounded();
    }

    private static Shape NoticeBoard()
    {
        var s = new Shape();
        foreach (var side in (int[])[-1, 1])
        {
            s.Box(Beam, new(side * 1.15f, 0, 0), new(0.16f, 2.5f, 0.16f));
        }
        s.Solid(default, new(2.4f, 2.4f, 0.25f)).Box(PlankLight, new(0, 0.9f, 0), new(2.2f, 1.4f, 0.08f));
        (float X, float Y, float W, float H)[] papers = [(-0.7f, 1.2f, 0.6f, 0.8f), (0, 1.35f, 0.5f, 0.65f), (0.65f, 1.1f, 0.62f, 0.9f)];
        foreach ((var x, var y, var w, var h) in papers)
        {
            // The papers reach from -0.035 to -0.065 in z and the board's face is at -0.04, so
            // they are sunk in it a little and can't seem to float. The seals overlap the papers
            // in the same way.
            s.Box(0xf0e3c6, new(x, y, -0.05f), new(w, h, 0.03f)).Box(Lacquer, new(x, y + 0.08f, -0.07f), new(0.14f, 0.14f, 0.02f));
        }
        return s.Roof(new(0, 2.4f, 0), 1.6f, 0.6f, 0.45f, Tile, 0.7f, Beam).Grounded();
    }

    /// <summary>The upper arm points to +x, the lower one to -x.</summary>
    private static Shape Signpost()
    {
        const uint Board = Grain.Rough | 0xd9b47c;
        var s = new Shape().Tube(Timber, 6, 1, (default, 0.08f), (new(0, 2.4f, 0), 0.07f));
        foreach ((var side, var y, var text) in ((int, float, string)[])[(1, 2, "Inn"), (-1, 1.5f, "Farms")])
        {
            // The board ends at 0.45 + 0.65 = 1.1 from the post, exactly where the pointed tip
            // begins. The text lies at -0.14, just in front of the board's face at -0.13.
            s.Box(Board, new(side * 0.45f, y - 0.19f, -0.1f), new(1.3f, 0.38f, 0.06f)).Plaque(Palette.Ink, new(side * 0.48f, y, -0.14f), 1.15f, 0.32f, text)
                .Sheet(Board, new(side * 1.1f, y - 0.19f, -0.13f), new(side * 1.1f, y + 0.19f, -0.13f), new(side * 1.35f, y, -0.13f));
        }
        return s.Grounded();
    }

    private static Shape Incense()
    {
        var s = new Shape();
        s.Solid(default, new(1, 1.2f, 1));
        for (var i = 0; i < 3; i++)
        {
            s.Placed(default, new(0, (i * 120) + 60, 0), () => s.Tube(Bronze, 5, 1, (new(0.46f, 0, 0), 0.08f), (new(0.36f, 0.55f, 0), 0.11f)));
        }
        s.Tube(Bronze, 10, 1, (new(0, 0.45f, 0), 0.4f), (new(0, 0.75f, 0), 0.6f), (new(0, 1.1f, 0), 0.52f), (new(0, 1.2f, 0), 0.6f))
            .Tube(Grain.Rough | 0xb9af9e, 10, 1, (new(0, 1.15f, 0), 0.5f), (new(0, 1.21f, 0), 0.5f));
        s.Both(side => s.Tube(Bronze, 5, 1, (new(0.52f, 1.15f, 0), 0.05f), (new(0.72f, 1.4f, 0), 0.05f), (new(0.55f, 1.55f, 0), 0.05f)));
        foreach (var x in (float[])[-0.12f, 0, 0.12f])
        {
            // The sticks spread towards their tips by a factor of 1.6, and the ember uses the same
            // factor, so it stays on its stick.
            s.Tube(Lacquer, 3, 1, (new(x, 1.2f, 0), 0.014f), (new(x * 1.6f, 1.75f, 0), 0.012f)).Bead(Ember, new(x * 1.6f, 1.76f, 0), 0.022f);
        }
        return s.Grounded();
    }

    private static Shape Chest()
    {
        var s = new Shape();
        // The lid is a whole cylinder laid along x. Its radius, 0.33, is half the box's depth and
        // its axis is at the box's top, so the lower half is hidden and the upper one makes a
        // round lid.
        s.Box(0xa8382a, default, new(1, 0.5f, 0.66f))
            .Placed(new(0, 0.5f, 0), new(0, 0, 90), () => s.Tube(0xb8452f, 10, 1, (new(0, -0.5f, 0), 0.33f), (new(0, 0.5f, 0), 0.33f)));
        foreach (var x in (float[])[-0.4f, 0.4f])
        {
            s.Box(Gold, new(x, 0, 0), new(0.1f, 0.52f, 0.7f))
                .Placed(new(x, 0.5f, 0), new(0, 0, 90), () => s.Tube(Gold, 10, 1, (new(0, -0.05f, 0), 0.35f), (new(0, 0.05f, 0), 0.35f)));
        }
        return s.Box(Gold, new(0, 0.36f, -0.34f), new(0.2f, 0.26f, 0.08f)).Bead(Pitch, new(0, 0.48f, -0.38f), 0.035f);
    }

    private static Shape Ore() => Ore(0x7fd0e0, 0xb7ecf2);

    /// <summary>
    /// Crystals on a rock that is the same for all colours; the two colours take turns. They climb
    /// from 0.45 to 0.85 as they go round, and each starts 0.1 below its own origin, so that it is
    /// rooted in the stone.
    /// </summary>
    internal static Shape Ore(uint colour, uint light)
    {
        var s = Rock(6, 0.9f);
        for (var i = 0; i < 6; i++)
        {
            var angle = i * 1.9f;
            s.Placed(new(MathF.Cos(angle) * 0.55f, 0.45f + (0.08f * i), MathF.Sin(angle) * 0.5f), new(30 * MathF.Sin(i), i * 50, 35 * MathF.Cos(i)),
                () => s.Tube(i % 2 == 0 ? colour : light, 5, 1, (new(0, -0.1f, 0), 0.09f), (new(0, 0.2f, 0), 0.09f), (new(0, 0.38f, 0), 0.01f)));
        }
        return s;
    }

    private static Shape Herb()
    {
        var s = new Shape();
        Blades(s, 10, 0.5f, 0.15f, Leaf, 8);
        for (var i = 0; i < 5; i++)
        {
            s.Bead(0xd94f6a, new(MathF.Cos(i * 1.3f) * 0.12f, 0.45f + (0.05f * i), MathF.Sin(i * 1.3f) * 0.12f), 0.05f);
        }
        return s;
    }

    private static Shape Anvil() => new Shape().Tube(Timber, 8, 1, (default, 0.34f), (new(0, 0.5f, 0), 0.3f))
        .Box(Iron, new(0, 0.5f, 0), new(0.4f, 0.14f, 0.3f), 0.7f).Box(Iron, new(0, 0.62f, 0), new(0.75f, 0.18f, 0.3f))
        .Box(0x5d666e, new(0, 0.79f, 0), new(0.75f, 0.03f, 0.3f)).Grounded();

    private static Shape Barricade()
    {
        var s = new Shape();
        s.Tube(Timber, 6, 1, (new(-1.5f, 0.7f, 0), 0.1f), (new(1.5f, 0.7f, 0), 0.1f));
        for (var i = 0; i < 6; i++)
        {
            var side = i % 2 == 0 ? 1 : -1;
            var x = -1.25f + (i * 0.5f);
            // Neighbouring stakes lean opposite ways. Each passes z = 0 at a height of about 0.7,
            // which is where the beam lies, so they all cross it; another lean or height would
            // leave the beam hanging free.
            s.Tube(Plank, 5, 1, (new(x, 0, side * 0.6f), 0.07f), (new(x, 1.35f, -side * 0.55f), 0.06f), (new(x, 1.65f, -side * 0.8f), 0.01f));
        }
        return s.Grounded();
    }

    private static Shape Portal()
    {
        var s = new Shape();
        // Three discs, each smaller and with a higher top than the one before: 0.16, 0.19 and
        // 0.21. The rise keeps each visible on the last.
        s.Tube(Rubble, 12, 1, (default, 1.9f), (new(0, 0.16f, 0), 1.8f)).Tube(0x5fb7d8, 12, 1, (new(0, 0.15f, 0), 1.5f), (new(0, 0.19f, 0), 1.5f))
            .Tube(0xd7f3ff, 12, 1, (new(0, 0.18f, 0), 0.9f), (new(0, 0.21f, 0), 0.9f));
        for (var i = 0; i < 6; i++)
        {
            // The stones end at 0.1 + 0.7 = 0.8, and a bead of radius 0.12 at 0.92 rests right on
            // top.
            s.Placed(default, new(0, i * 60, 0),
                () => s.Box(Grain.Rough | 0xb5ab9a, new(1.7f, 0.1f, 0), new(0.3f, 0.7f, 0.3f), 0.7f).Bead(0x7fd0e0, new(1.7f, 0.92f, 0), 0.12f));
        }
        return s;
    }
}
