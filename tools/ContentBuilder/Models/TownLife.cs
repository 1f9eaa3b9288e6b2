using static ContentBuilder.Materials;

namespace ContentBuilder;

/// <summary>What people leave about where they live: goods, gardens, washing, and their animals.</summary>
internal static class TownLife
{
    private static readonly uint[] s_cloths = [Lacquer, Gold, 0x3f9470, 0x3a6a94, 0xdf9a9a, 0x74538f];

    public static readonly (string Name, Func<Shape> Make)[] All =
    [
        ("garden_wall", GardenWall), ("moon_gate", MoonGate), ("lantern_string", LanternString), ("bunting", Bunting),
        ("stall_silk", StallSilk), ("stall_pots", StallPots), ("stall_noodles", StallNoodles), ("rug", Rug), ("baskets", Baskets), ("handcart", Handcart),
        ("basin", Basin), ("mosaic", Mosaic), ("fight_stage", FightStage), ("fight_ropes", FightRopes), ("planter", Planter), ("wish_tree", WishTree),
        ("bench", Bench), ("flowerpots", FlowerPots),
        ("garden", Garden), ("paddy", Paddy), ("wheat", Wheat), ("laundry", Laundry), ("woodpile", Woodpile), ("scarecrow", Scarecrow), ("coop", Coop),
        ("mill", Mill), ("millwheel", MillWheel), ("jetty", Jetty),
        ("duck", () => Bird(Paper, 0xd98238, 1)), ("hen", () => Bird(0xb8743a, 0xe2533d, 0.9f)), ("rooster", () => Bird(0x8a3324, 0xe2533d, 1.1f)),
        ("cat", Cat), ("crane", Crane), ("goat", Goat),
    ];

    private static Shape GardenWall()
    {
        var s = new Shape();
        s.Box(Stone, default, new(4, 0.35f, 0.5f)).Box(Plaster, new(0, 0.35f, 0), new(4, 1.35f, 0.34f)).Solid(default, new(4, 2, 0.5f));
        // A little roof of tiles.
        foreach (var side in (int[])[-1, 1])
        {
            for (var i = 0; i < 8; i++)
            {
                var x = -2 + (i * 0.5f);
                Vector3[] face = [new(x, 1.68f, side * 0.42f), new(x, 1.98f, 0), new(x + 0.5f, 1.98f, 0), new(x + 0.5f, 1.68f, side * 0.42f)];
                s.Face(Tile, side < 0 ? face : [.. face.Reverse()]);
            }
        }
        s.Tube(Palette.Darker(Tile, 0.25f), 5, 1, (new(-2, 2, 0), 0.09f), (new(2, 2, 0), 0.09f));
        return s.Box(Slate, new(0, 0.9f, -0.18f), new(0.7f, 0.5f, 0.04f)).Box(Slate, new(0, 0.9f, 0.18f), new(0.7f, 0.5f, 0.04f))
            .Tint(at => 0.84f + (0.16f * Math.Clamp(at.Y, 0, 1)));
    }

    private static Shape MoonGate()
    {
        var s = new Shape();
        const float Radius = 1.35f, Middle = 1.25f;
        foreach (var side in (int[])[-1, 1])
        {
            s.Solid(new(side * 1.75f, 0, 0), new(0.7f, 2.8f, 0.5f));
        }
        Vector3 On(float angle, float z) => new(MathF.Cos(angle) * Radius, MathF.Max(0, Middle + (MathF.Sin(angle) * Radius)), z);
        Vector3 Out(float angle, float z)
        {
            float x = MathF.Cos(angle), y = MathF.Sin(angle),
                far = MathF.Min(2.1f / MathF.Max(MathF.Abs(x), 0.01f), (y > 0 ? 1.75f : Middle) / MathF.Max(MathF.Abs(y), 0.01f));
            return new(x * far, Middle + (y * far), z);
        }
        for (var i = 0; i < 20; i++)
        {
            float a = i * MathF.Tau / 20, b = (i + 1) * MathF.Tau / 20;
            s.Face(Plaster, On(a, -0.17f), On(b, -0.17f), Out(b, -0.17f), Out(a, -0.17f))
                .Face(Plaster, Out(a, 0.17f), Out(b, 0.17f), On(b, 0.17f), On(a, 0.17f));
            s.Tube(StoneLight, 4, 1, (On(a, 0) with { Z = 0 }, 0.2f), (On(b, 0) with { Z = 0 }, 0.2f));
        }
        return s.Roof(new(0, 2.95f, 0), 2.5f, 0.6f, 0.55f, Tile, 0.85f, Palette.Lighter(Tile, 0.2f));
    }

    /// <summary>Lanterns on a rope between two poles, across a street.</summary>
    private static Shape LanternString()
    {
        var s = new Shape();
        const int Lanterns = 7;
        static Vector3 Rope(float share) => new((share - 0.5f) * 10, 4.3f - (0.9f * (1 - (((share * 2) - 1) * ((share * 2) - 1)))), 0);
        foreach (var side in (int[])[-1, 1])
        {
            s.Solid(new(side * 5, 0, 0), new(0.3f, 2.5f, 0.3f)).Tube(Beam, 6, 1, (new(side * 5, 0, 0), 0.09f), (new(side * 5, 4.5f, 0), 0.06f))
                .Bead(Gold, new(side * 5, 4.55f, 0), 0.11f);
        }
        for (var i = 0; i < 14; i++)
        {
            s.Tube(0x3a2a22, 3, 1, (Rope(i / 14f), 0.018f), (Rope((i + 1) / 14f), 0.018f));
        }
        for (var i = 1; i <= Lanterns; i++)
        {
            s.Lantern(Rope(i / (Lanterns + 1f)) - new Vector3(0, 0.34f, 0), 1.25f, i % 3 == 2 ? 0xe8a53cu : Candle);
        }
        return s;
    }

    private static Shape Bunting()
    {
        var s = new Shape();
        foreach (var side in (int[])[-1, 1])
        {
            s.Solid(new(side * 4, 0, 0), new(0.3f, 2.5f, 0.3f)).Tube(Timber, 5, 1, (new(side * 4, 0, 0), 0.07f), (new(side * 4, 4, 0), 0.05f));
        }
        for (var i = 0; i < 14; i++)
        {
            float a = (i / 14f * 8) - 4, b = ((i + 1) / 14f * 8) - 4, ya = 3.2f + (a * a / 22), yb = 3.2f + (b * b / 22);
            s.Tube(0x3a2a22, 3, 1, (new(a, ya, 0), 0.015f), (new(b, yb, 0), 0.015f))
                .Sheet(s_cloths[i % s_cloths.Length], new(a + 0.04f, ya, 0), new(b - 0.04f, yb, 0), new((a + b) / 2, ya - 0.62f, 0.08f));
        }
        return s;
    }

    private static void Posts(Shape s, float width, float depth, float front, float back)
    {
        foreach (var side in (int[])[-1, 1])
        {
            s.Tube(Timber, 5, 1, (new(side * width, 0, -depth), 0.06f), (new(side * width, front, -depth), 0.05f))
                .Tube(Timber, 5, 1, (new(side * width, 0, depth), 0.06f), (new(side * width, back, depth), 0.05f));
        }
    }

    private static Shape StallSilk()
    {
        var s = new Shape();
        Posts(s, 1.6f, 0.8f, 2.2f, 2.5f);
        s.Tube(Timber, 5, 1, (new(-1.7f, 2.15f, -0.8f), 0.05f), (new(1.7f, 2.15f, -0.8f), 0.05f));
        // Lengths of silk sewn together, with a golden hem; they sag a little in the middle.
        for (var length = 0; length < 8; length++)
        {
            var x = -1.92f + (length * 0.48f);
            var colour = length % 2 == 0 ? 0x74538fu : 0x9d7fb4u;
            Vector3[] seams = [new(x, 2.25f, -1.1f), new(x, 2.37f, 0), new(x, 2.65f, 1.1f)];
            Vector3 width = new(0.48f, 0, 0);
            s.Sheet(colour, seams[0], seams[1], seams[1] + width, seams[0] + width)
                .Sheet(Palette.Darker(colour, 0.08f), seams[1], seams[2], seams[2] + width, seams[1] + width);
            s.Sheet(Gold, new(x, 2.06f, -1.12f), seams[0], seams[0] + width, new(x + 0.48f, 2.06f, -1.12f));
        }
        for (var i = 0; i < 5; i++)
        {
            float x = -1.3f + (i * 0.62f), foot = 1.05f + (0.12f * MathF.Sin(i * 2.1f));
            s.Sheet(s_cloths[i], new(x, foot, -0.86f), new(x, 2.14f, -0.8f), new(x + 0.5f, 2.14f, -0.8f), new(x + 0.5f, foot + 0.08f, -0.84f));
        }
        s.Solid(default, new(3, 1, 1)).Box(PlankLight, new(0, 0, 0.1f), new(2.9f, 0.8f, 0.9f));
        for (var i = 0; i < 6; i++)
        {
            s.Placed(new(-1.15f + (i * 0.46f), 0.9f, -0.05f), new(90, 0, 0),
                () => s.Tube(s_cloths[(i + 2) % 6], 7, 1, (new(0, -0.35f, 0), 0.14f), (new(0, 0.35f, 0), 0.14f)));
        }
        return s;
    }

    private static Shape StallPots()
    {
        var s = new Shape();
        s.Solid(new(0, 0, 0.2f), new(2.8f, 1, 1));
        for (var shelf = 0; shelf < 3; shelf++)
        {
            float y = 0.3f + (shelf * 0.45f), z = -0.35f + (shelf * 0.4f);
            s.Box(PlankLight, new(0, y - 0.08f, z), new(2.8f, 0.08f, 0.42f)).Box(Timber, new(-1.3f, 0, z), new(0.08f, y, 0.36f))
                .Box(Timber, new(1.3f, 0, z), new(0.08f, y, 0.36f));
            for (var i = 0; i < 6; i++)
            {
                float x = -1.15f + (i * 0.46f), size = 0.75f + (0.3f * MathF.Abs(MathF.Sin((i * 3) + shelf)));
                var clay = ((i + shelf) % 4) switch { 0 => 0x8a5236u, 1 => 0x5f8f8au, 2 => 0xe8e2d2u, _ => 0xa8693fu };
                s.Tube(clay, 8, 1, (new(x, y, z), 0.08f * size), (new(x, y + (0.14f * size), z), 0.17f * size), (new(x, y + (0.28f * size), z), 0.09f * size),
                    (new(x, y + (0.34f * size), z), 0.12f * size));
            }
        }
        return s;
    }

    private static Shape StallNoodles()
    {
        var s = new Shape();
        Posts(s, 1.7f, 0.9f, 2.25f, 2.6f);
        s.Sheet(Lacquer, new(-2, 2.25f, -1.2f), new(-2, 2.7f, 1.2f), new(2, 2.7f, 1.2f), new(2, 2.25f, -1.2f));
        for (var i = 0; i < 5; i++)
        {
            s.Sheet(i % 2 == 0 ? 0x2b3f5cu : Plaster, new(-1.9f + (i * 0.76f), 1.75f, -1.2f), new(-1.9f + (i * 0.76f), 2.25f, -1.2f),
                new(-1.2f + (i * 0.76f), 2.25f, -1.2f), new(-1.2f + (i * 0.76f), 1.75f, -1.18f));
        }
        s.Solid(new(0, 0, 0.2f), new(3.2f, 1, 1)).Box(Slate, new(-0.8f, 0, 0.2f), new(1.5f, 0.85f, 0.9f))
            .Box(Ember, new(-0.8f, 0.2f, -0.27f), new(0.5f, 0.3f, 0.04f)).Box(PlankLight, new(0.85f, 0, 0.2f), new(1.7f, 0.85f, 0.9f));
        s.Tube(Iron, 9, 1, (new(-0.8f, 0.85f, 0.2f), 0.4f), (new(-0.8f, 1.15f, 0.2f), 0.48f))
            .Tube(0xf0e0b8, 9, 1, (new(-0.8f, 1.1f, 0.2f), 0.44f), (new(-0.8f, 1.16f, 0.2f), 0.44f));
        for (var i = 0; i < 4; i++)
        {
            s.Tube(i % 2 == 0 ? Paper : 0x5f8fa8u, 7, 1, (new(0.35f + (i * 0.34f), 0.85f, 0), 0.07f), (new(0.35f + (i * 0.34f), 0.98f, 0), 0.14f))
                .Tube(0xc99a5a, 8, 1, (new(0.5f + (i % 2 * 0.6f), 0.85f + (i / 2 * 0.2f), 0.42f), 0.25f),
                    (new(0.5f + (i % 2 * 0.6f), 1.03f + (i / 2 * 0.2f), 0.42f), 0.25f));
        }
        return s.Lantern(new(-1.5f, 1.8f, -1.15f)).Lantern(new(1.5f, 1.8f, -1.15f));
    }

    private static Shape Rug()
    {
        var s = new Shape();
        // It also lies on paving, which is higher than the ground.
        s.Box(0x8a2f24, default, new(2.4f, 0.06f, 1.6f)).Box(Gold, new(0, 0.05f, 0), new(2.15f, 0.02f, 1.35f))
            .Box(0x2b5560, new(0, 0.06f, 0), new(2, 0.02f, 1.2f));
        for (var i = 0; i < 9; i++)
        {
            float x = -0.8f + (i % 3 * 0.8f), z = -0.4f + (i / 3 * 0.4f);
            switch (i % 4)
            {
                case 0:
                    s.Tube(0x5f8f8a, 7, 1, (new(x, 0.05f, z), 0.07f), (new(x, 0.2f, z), 0.12f), (new(x, 0.34f, z), 0.04f));
                    break;
                case 1:
                    s.Box(Lacquer, new(x, 0.06f, z), new(0.26f, 0.14f, 0.2f)).Box(Gold, new(x, 0.1f, z), new(0.06f, 0.11f, 0.22f));
                    break;
                case 2:
                    s.Tube(0xf0e3c6, 6, 1, (new(x - 0.18f, 0.11f, z), 0.05f), (new(x + 0.18f, 0.11f, z), 0.05f));
                    break;
                default:
                    s.Ball(0x7fc0a0, new(x, 0.14f, z), new(0.1f, 0.09f, 0.1f), 4, 7);
                    break;
            }
        }
        return s;
    }

    private static Shape Baskets()
    {
        var s = new Shape();
        uint[] goods = [0xe2533d, 0xe6bf55, 0x6ca04c, 0xd98238];
        for (var i = 0; i < 4; i++)
        {
            Vector3 at = new((i % 2 * 0.75f) - 0.4f, 0, (i / 2 * 0.7f) - 0.3f);
            s.Tube(Straw, 9, 1, (at, 0.22f), (at + new Vector3(0, 0.32f, 0), 0.33f))
                .Tube(Palette.Darker(Straw, 0.25f), 9, 1, (at + new Vector3(0, 0.28f, 0), 0.34f), (at + new Vector3(0, 0.36f, 0), 0.34f));
            for (var k = 0; k < 6; k++)
            {
                s.Bead(goods[i],
                    at + new Vector3(MathF.Cos(k * 1.26f) * (k == 5 ? 0 : 0.18f), k == 5 ? 0.47f : 0.38f, MathF.Sin(k * 1.26f) * (k == 5 ? 0 : 0.18f)), 0.1f);
            }
        }
        return s;
    }

    private static Shape Handcart()
    {
        var s = new Shape();
        s.Solid(default, new(1.2f, 1, 2)).Box(PlankLight, new(0, 0.55f, 0), new(1.1f, 0.1f, 1.7f));
        foreach (var side in (int[])[-1, 1])
        {
            s.Box(Timber, new(side * 0.52f, 0.62f, 0), new(0.07f, 0.3f, 1.7f))
                .Tube(Timber, 5, 1, (new(side * 0.45f, 0.6f, -0.7f), 0.04f), (new(side * 0.4f, 0.5f, -1.9f), 0.035f))
                .Placed(new(side * 0.68f, 0.42f, 0.2f), new(0, 0, 90),
                    () => s.Tube(OldWood, 12, 1, (new(0, -0.05f, 0), 0.42f), (new(0, 0.05f, 0), 0.42f))
                        .Tube(Straw, 7, 1, (new(0, -0.08f, 0), 0.12f), (new(0, 0.08f, 0), 0.12f)));
        }
        for (var i = 0; i < 5; i++)
        {
            s.Ball(i % 2 == 0 ? 0x7f9f4au : 0x95b258u, new(-0.25f + (i % 2 * 0.5f), 0.85f, -0.55f + (i * 0.28f)), new(0.24f, 0.22f, 0.24f), 4, 7);
        }
        return s;
    }

    /// <summary>A round pond of stone with lotus, for the middle of a square.</summary>
    private static Shape Basin()
    {
        var s = new Shape();
        const int Sides = 20;
        for (var i = 0; i < 6; i++)
        {
            var angle = i * MathF.Tau / 6;
            s.Solid(new(MathF.Cos(angle) * 1.5f, 0, MathF.Sin(angle) * 1.5f), new(2.2f, 0.9f, 2.2f));
        }
        for (var i = 0; i < Sides; i++)
        {
            float a = i * MathF.Tau / Sides, b = (i + 1) * MathF.Tau / Sides;
            Vector3 At(float angle, float radius, float y) => new(MathF.Cos(angle) * radius, y, MathF.Sin(angle) * radius);
            var rim = i % 2 == 0 ? StoneLight : Palette.Darker(StoneLight, 0.08f);
            s.Face(Stone, At(a, 2.7f, 0), At(a, 2.6f, 0.5f), At(b, 2.6f, 0.5f), At(b, 2.7f, 0))
                .Face(rim, At(a, 2.72f, 0.5f), At(a, 2.72f, 0.62f), At(b, 2.72f, 0.62f), At(b, 2.72f, 0.5f));
            s.Face(rim, At(a, 2.72f, 0.62f), At(a, 2.2f, 0.62f), At(b, 2.2f, 0.62f), At(b, 2.72f, 0.62f))
                .Face(Palette.Darker(Stone, 0.3f), At(a, 2.2f, 0.62f), At(a, 2.2f, 0.3f), At(b, 2.2f, 0.3f), At(b, 2.2f, 0.62f));
            s.Face(i % 2 == 0 ? 0x4f8fa0u : 0x5a9aaau, At(a, 2.2f, 0.42f), new(0, 0.42f, 0), At(b, 2.2f, 0.42f));
            // A ring of lacquer and jade in the paving round it.
            s.Face(i % 2 == 0 ? 0xa86a55u : 0x7fa08cu, At(a, 3.6f, 0.03f), At(a, 3.15f, 0.03f), At(b, 3.15f, 0.03f), At(b, 3.6f, 0.03f));
        }
        for (var i = 0; i < 9; i++)
        {
            float angle = i * 2.4f, far = 0.75f + (0.13f * i);
            Vector3 at = new(MathF.Cos(angle) * far, 0.44f, MathF.Sin(angle) * far);
            s.Body(i % 2 == 0 ? 0x5d8f57u : 0x74a565u, 8, 1, new Ring(at, 0.27f, 0.27f), new Ring(at + new Vector3(0, 0.03f, 0), 0.3f, 0.3f));
            if (i % 3 == 0)
            {
                for (var petal = 0; petal < 6; petal++)
                {
                    s.Placed(at + new Vector3(0.1f, 0.06f, 0), new(0, petal * 60, 0),
                        () => s.Sheet(petal % 2 == 0 ? 0xf2a3b3u : 0xf7c6ceu, new(0, 0, 0.02f), new(0.1f, 0.12f, 0.1f), new(0, 0.3f, 0.16f),
                            new(-0.1f, 0.12f, 0.1f)));
                }
            }
            else
            {
                s.Placed(at with { Y = 0.43f, X = at.X + 0.35f }, new(0, i * 70, 0),
                    () => s.Ball(i % 2 == 0 ? 0xe8743au : Paper, default, new(0.07f, 0.035f, 0.2f), 4, 6));
            }
        }
        // In its middle a stone lantern.
        return s.Tube(Stone, 8, 1, (new(0, 0.3f, 0), 0.3f), (new(0, 0.9f, 0), 0.2f), (new(0, 1.1f, 0), 0.34f))
            .Box(0xffd98a, new(0, 1.1f, 0), new(0.42f, 0.4f, 0.42f))
            .Tube(Stone, 6, 1, (new(0, 1.48f, 0), 0.55f), (new(0, 1.62f, 0), 0.42f), (new(0, 1.95f, 0), 0.06f)).Bead(StoneLight, new(0, 2, 0), 0.1f);
    }

    /// <summary>An old tree that people tie their wishes to.</summary>
    private static Shape WishTree()
    {
        var s = new Shape();
        const uint Bark = Grain.Wood | 0x75543c;
        s.Solid(default, new(1.6f, 3, 1.6f));
        for (var i = 0; i < 12; i++)
        {
            float a = i * MathF.Tau / 12, b = (i + 1) * MathF.Tau / 12;
            Vector3 At(float angle, float radius, float y) => new(MathF.Cos(angle) * radius, y, MathF.Sin(angle) * radius);
            s.Face(Stone, At(a, 1.9f, 0), At(a, 1.85f, 0.5f), At(b, 1.85f, 0.5f), At(b, 1.9f, 0))
                .Face(StoneLight, At(a, 1.9f, 0.5f), At(a, 1.4f, 0.5f), At(b, 1.4f, 0.5f), At(b, 1.9f, 0.5f))
                .Face(0x7a9f48, At(a, 1.4f, 0.5f), new(0, 0.62f, 0), At(b, 1.4f, 0.5f));
        }
        s.Tube(Bark, 8, 1, (new(0, 0.3f, 0), 0.75f), (new(0.1f, 1.2f, 0), 0.48f), (new(-0.1f, 2.6f, 0.1f), 0.42f), (new(0.1f, 3.8f, 0), 0.26f));
        Plants.Crown(s, 0xf0b02c, new(0, 2.6f, 0), new(0, 4.9f, 0), new(3.4f, 2, 3.4f), 30, 4);
        for (var i = 0; i < 22; i++)
        {
            float angle = i * 2.4f, far = 1.1f + (0.07f * i), top = 3.7f + (0.12f * MathF.Sin(i * 1.7f));
            Vector3 at = new(MathF.Cos(angle) * far, top, MathF.Sin(angle) * far), side = new Vector3(-MathF.Sin(angle), 0, MathF.Cos(angle)) * 0.05f;
            s.Sheet(i % 4 == 0 ? Gold : Lacquer, at - side, at + side, at + side - new Vector3(0.04f, 0.9f, 0), at - side - new Vector3(0.04f, 0.85f, 0));
        }
        return s.Lantern(new(-1.7f, 3, 0.6f), 1.3f).Lantern(new(1.7f, 3.1f, -0.5f), 1.3f).Lantern(new(0.4f, 2.95f, -1.8f), 1.3f);
    }

    /// <summary>A lotus of coloured stone, laid into a square round its basin.</summary>
    private static Shape Mosaic()
    {
        const int Parts = 32;
        const uint Slate = Grain.Rough | 0x6c7c86, Clay = Grain.Rough | 0xb0664a, Sand = Grain.Rough | 0xcdb88c;
        var s = new Shape();
        for (var i = 0; i < Parts; i++)
        {
            Vector3 At(float part, float radius) =>
                new(MathF.Cos((i + part) * MathF.Tau / Parts) * radius, 0.012f, MathF.Sin((i + part) * MathF.Tau / Parts) * radius);
            foreach ((var from, var to, var colour) in ((float, float, uint)[])[(2, 4.2f, Sand), (4.2f, 4.45f, Slate), (6.3f, 6.55f, Slate),
                (6.55f, 7.15f, i % 2 == 0 ? Clay : Sand), (7.15f, 7.4f, Slate)])
            {
                s.Face(colour, At(0, from), At(1, from), At(1, to), At(0, to));
            }
            (float inner, float outer) = i % 2 == 0 ? (0, 1) : (1, 0);
            Vector3[] petal = [At(0, 4.45f), At(1, 4.45f), At(outer, 6.3f)], ground = [At(inner, 4.45f), At(1, 6.3f), At(0, 6.3f)];
            s.Face(Clay, petal).Face(Sand, ground);
        }
        return s;
    }

    /// <summary>Of the stages for duels. Their height is that at which the fighters are put.</summary>
    private const float StageSide = 12, StageHeight = 1.079f;

    private static Shape FightStage()
    {
        const float Side = StageSide, Height = StageHeight;
        var s = new Shape();
        s.Box(Stone, default, new(Side + 0.5f, 0.3f, Side + 0.5f)).Box(Timber, new(0, 0.3f, 0), new(Side, Height - 0.38f, Side))
            .Box(Grain.Wood | 0xa8453a, new(0, Height - 0.08f, 0), new(Side + 0.2f, 0.08f, Side + 0.2f));
        return s.Box(Grain.Wood | 0xc9a070, new(0, Height - 0.075f, 0), new(Side - 1.2f, 0.08f, Side - 1.2f)).Solid(default, new(Side, Height, Side));
    }

    /// <summary>They keep those who fight on their stage, on which they stand.</summary>
    private static Shape FightRopes()
    {
        const float Side = StageSide, Height = StageHeight, Rope = 0.95f;
        var s = new Shape();
        foreach (var x in (int[])[-1, 1])
        {
            foreach (var z in (int[])[-1, 1])
            {
                Vector3 foot = new(x * Side / 2, Height, z * Side / 2);
                s.Tube(0xa8302a, 8, 1, (foot, 0.16f), (foot + new Vector3(0, 1.35f, 0), 0.13f))
                    .Ball(Gold, foot + new Vector3(0, 1.42f, 0), new(0.17f, 0.17f, 0.17f));
            }
            foreach (var rope in (float[])[0.5f, Rope])
            {
                Vector3 a = new(x * Side / 2, Height + rope, -Side / 2), b = new(x * Side / 2, Height + rope, Side / 2);
                s.Tube(0xe8d9b0, 5, 1, (a, 0.045f), (b, 0.045f)).Tube(0xe8d9b0, 5, 1, (new(a.Z, a.Y, a.X), 0.045f), (new(b.Z, b.Y, b.X), 0.045f));
            }
            s.Solid(new(x * Side / 2, Height, 0), new(0.3f, 2.4f, Side)).Solid(new(0, Height, x * Side / 2), new(Side, 2.4f, 0.3f));
        }
        return s;
    }

    /// <summary>A bed of stone for a tree in a paved place.</summary>
    private static Shape Planter() => new Shape().Box(Stone, default, new(2.2f, 0.42f, 2.2f)).Box(StoneLight, new(0, 0.42f, 0), new(2.36f, 0.1f, 2.36f))
        .Box(Grain.Rough | 0x73704a, new(0, 0.45f, 0), new(1.9f, 0.1f, 1.9f)).Solid(default, new(2.2f, 1.2f, 2.2f));

    private static Shape Bench()
    {
        var s = new Shape();
        s.Solid(default, new(1.8f, 0.5f, 0.5f)).Box(StoneLight, new(0, 0.38f, 0), new(1.8f, 0.12f, 0.5f));
        return s.Box(Stone, new(-0.6f, 0, 0), new(0.25f, 0.38f, 0.4f)).Box(Stone, new(0.6f, 0, 0), new(0.25f, 0.38f, 0.4f));
    }

    private static Shape FlowerPots()
    {
        var s = new Shape();
        uint[] blossoms = [0xe8697a, Paper, 0xe6bf55];
        for (var i = 0; i < 3; i++)
        {
            Vector3 at = new((i - 1) * 0.62f, 0, i == 1 ? 0.16f : 0);
            s.Tube(i == 1 ? 0x5f8f8au : 0xa8693fu, 8, 1, (at, 0.16f), (at + new Vector3(0, 0.34f, 0), 0.25f))
                .Ball(Leaf, at + new Vector3(0, 0.55f, 0), new(0.3f, 0.26f, 0.3f), 4, 7);
            for (var k = 0; k < 7; k++)
            {
                s.Bead(blossoms[i], at + new Vector3(MathF.Cos(k * 0.9f) * 0.24f, 0.6f + (0.12f * MathF.Sin(k * 2.2f)), MathF.Sin(k * 0.9f) * 0.24f), 0.075f);
            }
        }
        return s;
    }

    private static Shape Garden()
    {
        var s = new Shape();
        for (var row = 0; row < 4; row++)
        {
            var x = -1.8f + (row * 1.2f);
            s.Body(0x8a6a48, 8, 0.7f, new Ring(new Vector3(x, -0.05f, 0), 0.5f, 2.6f), new Ring(new Vector3(x, 0.16f, 0), 0.34f, 2.45f));
            for (var i = 0; i < 7; i++)
            {
                Vector3 at = new(x, 0.2f, -2.1f + (i * 0.7f));
                if (row % 2 == 0)
                {
                    s.Ball(i % 2 == 0 ? 0x7fae54u : 0x95c268u, at + new Vector3(0, 0.08f, 0), new(0.25f, 0.18f, 0.25f), 4, 6);
                }
                else
                {
                    s.Tube(0x6c9440, 4, 1, (at, 0.015f), (at + new Vector3(0, 0.7f, 0), 0.015f))
                        .Ball(0x6c9440, at + new Vector3(0, 0.42f, 0), new(0.16f, 0.3f, 0.16f), 3, 5)
                        .Bead(0xe2533d, at + new Vector3(0.1f, 0.4f, -0.1f), 0.07f);
                }
            }
        }
        return s;
    }

    private static Shape Paddy()
    {
        var s = new Shape();
        const float Half = 6;
        s.Face(0x7a9f8c, new(-Half, 0.1f, -Half), new(-Half, 0.1f, Half), new(Half, 0.1f, Half), new(Half, 0.1f, -Half));
        foreach (var side in (int[])[-1, 1])
        {
            s.Box(0x9a8a58, new(side * Half, -0.2f, 0), new(0.7f, 0.46f, (Half * 2) + 0.7f), 0.7f)
                .Box(0x9a8a58, new(0, -0.2f, side * Half), new((Half * 2) + 0.7f, 0.46f, 0.7f), 0.9f);
        }
        var dice = new Random(9);
        for (var row = 0; row < 10; row++)
        {
            for (var i = 0; i < 12; i++)
            {
                Vector3 at = new(-5.2f + (row * 1.15f), 0.1f, -5.2f + (i * 0.94f) + (dice.NextSingle() * 0.1f));
                var lean = (dice.NextSingle() - 0.5f) * 0.2f;
                var green = dice.Next(2) == 0 ? 0x9cc455u : 0x84b048u;
                for (var blade = 0; blade < 3; blade++)
                {
                    Vector3 way = new(MathF.Cos(blade * 2.1f) * 0.3f, 0, MathF.Sin(blade * 2.1f) * 0.3f), side = new Vector3(-way.Z, 0, way.X) * 0.4f;
                    s.Sheet(blade == 0 ? Palette.Darker(green, 0.12f) : green, at - side, at + way + new Vector3(lean, 0.72f, 0), at + side);
                }
            }
        }
        return s;
    }

    private static Shape Wheat()
    {
        var s = new Shape();
        var dice = new Random(4);
        for (var row = 0; row < 11; row++)
        {
            for (var i = 0; i < 15; i++)
            {
                Vector3 at = new(-5 + (i * 0.72f) + ((dice.NextSingle() - 0.5f) * 0.3f), 0, -5 + row + ((dice.NextSingle() - 0.5f) * 0.4f));
                for (var stalk = 0; stalk < 4; stalk++)
                {
                    float angle = (stalk * 1.6f) + i, top = 0.75f + (dice.NextSingle() * 0.3f);
                    Vector3 way = new(MathF.Cos(angle) * 0.24f, 0, MathF.Sin(angle) * 0.24f), side = new(-way.Z * 0.35f, 0, way.X * 0.35f),
                        ear = at + way + new Vector3(0, top, 0);
                    s.Sheet((stalk + i) % 3 == 0 ? 0xc9a040u : 0xe2be54u, at - side, ear + side, ear + (way * 0.5f) + new Vector3(0, 0.14f, 0), at + side);
                }
            }
        }
        return s.Tint(at => 0.7f + (0.35f * Math.Clamp(at.Y, 0, 1)));
    }

    private static Shape Laundry()
    {
        var s = new Shape();
        foreach (var side in (int[])[-1, 1])
        {
            s.Tube(Timber, 5, 1, (new(side * 2, 0, 0), 0.05f), (new(side * 2, 2.1f, 0), 0.045f));
        }
        s.Tube(Hemp, 3, 1, (new(-2, 2, 0), 0.015f), (new(0, 1.88f, 0), 0.015f), (new(2, 2, 0), 0.015f));
        (float X, float Width, float Long, uint Colour)[] washing = [(-1.7f, 0.8f, 1.1f, Paper), (-0.7f, 0.5f, 0.8f, 0x3a6a94), (0, 0.75f, 1.2f, 0xdf9a9a),
            (0.95f, 0.7f, 0.9f, 0x95b258)];
        foreach ((var x, var width, var length, var colour) in washing)
        {
            s.Sheet(colour, new(x, 1.92f - length, 0.1f), new(x, 1.92f, 0), new(x + width, 1.92f, 0), new(x + width, 1.95f - length, -0.06f));
        }
        return s;
    }

    private static Shape Woodpile()
    {
        var s = new Shape();
        s.Solid(default, new(2, 1, 0.8f));
        for (var row = 0; row < 4; row++)
        {
            for (var i = 0; i < 8 - row; i++)
            {
                float x = -0.9f + (row * 0.13f) + (i * 0.26f), y = 0.14f + (row * 0.23f);
                s.Tube(0x6d4c33, 6, 1, (new(x, y, -0.42f), 0.13f), (new(x, y, 0.42f), 0.13f))
                    .Placed(new(x, y, -0.425f), new(0, 180, 0), () => s.Dot(0xd9b27a, default, 0.1f, 0.1f, 6));
            }
        }
        return s;
    }

    private static Shape Scarecrow() => new Shape()
        .Tube(Timber, 5, 1, (default, 0.06f), (new(0, 1.9f, 0), 0.05f)).Tube(Timber, 5, 1, (new(-0.85f, 1.35f, 0), 0.04f), (new(0.85f, 1.4f, 0), 0.04f))
        .Tube(0x3a6a94, 7, 0.6f, (new(0, 0.65f, 0), 0.34f), (new(0, 1.45f, 0), 0.22f))
        .Tube(0x3a6a94, 6, 1, (new(-0.75f, 1.3f, 0), 0.13f), (new(0, 1.4f, 0), 0.12f), (new(0.75f, 1.36f, 0), 0.13f))
        .Ball(Straw, new(0, 1.7f, 0), new(0.2f, 0.22f, 0.2f))
        .Tube(0xc9a862, 9, 1, (new(0, 1.78f, 0), 0.46f), (new(0, 1.88f, 0), 0.25f), (new(0, 2.08f, 0), 0.03f));

    private static Shape Coop()
    {
        var s = new Shape();
        s.Solid(default, new(1.5f, 1.2f, 1.1f)).Box(PlankLight, new(0, 0.3f, 0), new(1.4f, 0.7f, 1))
            .Box(0x3a2a22, new(0, 0.35f, -0.5f), new(0.4f, 0.45f, 0.04f));
        foreach (var x in (float[])[-0.6f, 0.6f])
        {
            s.Box(Timber, new(x, 0, -0.4f), new(0.1f, 0.3f, 0.1f)).Box(Timber, new(x, 0, 0.4f), new(0.1f, 0.3f, 0.1f));
        }
        return s.Sheet(Timber, new(-0.18f, 0, -1.15f), new(-0.18f, 0.34f, -0.5f), new(0.18f, 0.34f, -0.5f), new(0.18f, 0, -1.15f))
            .Roof(new(0, 1, 0), 0.95f, 0.75f, 0.42f, Straw, 0.8f, 0xb3924f);
    }

    /// <summary>A mill by the water; its wheel stands beside it as a thing of its own, so that it can turn.</summary>
    private static Shape Mill()
    {
        var s = new Shape();
        s.Box(Stone, default, new(5.6f, 1, 4.8f), 0.98f).Box(Plaster, new(0, 1, 0), new(5, 2.5f, 4.2f)).Box(Timber, new(0, 1, 0), new(5.06f, 0.3f, 4.26f))
            .Box(Timber, new(0, 3.35f, 0), new(5.1f, 0.22f, 4.3f));
        foreach (var x in (float[])[-2.5f, -0.85f, 0.85f, 2.5f])
        {
            s.Box(Timber, new(x, 1, -2.1f), new(0.2f, 2.5f, 0.14f)).Box(Timber, new(x, 1, 2.1f), new(0.2f, 2.5f, 0.14f));
        }
        s.Box(Beam, new(0, 1, -2.12f), new(1.1f, 1.9f, 0.1f)).Box(StoneLight, new(0, 0, -2.7f), new(1.5f, 0.5f, 0.6f))
            .Tube(Timber, 7, 1, (new(2.4f, 1.3f, 0), 0.16f), (new(3.9f, 1.3f, 0), 0.16f));
        return s.Roof(new(0, 3.5f, 0), 3.2f, 2.8f, 1.7f, Grain.Tiles | 0x7a6a4a, 0.62f, Timber).Tint(at => 0.82f + (0.18f * Math.Clamp(at.Y / 1.4f, 0, 1)));
    }

    private static Shape MillWheel()
    {
        var s = new Shape();
        const int Spokes = 12;
        const float Radius = 2;
        Vector3 At(float angle, float radius, float x) => new(x, MathF.Cos(angle) * radius, MathF.Sin(angle) * radius);
        for (var i = 0; i < Spokes; i++)
        {
            float a = i * MathF.Tau / Spokes, b = (i + 1) * MathF.Tau / Spokes;
            foreach (var x in (float[])[-0.4f, 0.4f])
            {
                s.Tube(Timber, 4, 1, (At(a, Radius, x), 0.08f), (At(b, Radius, x), 0.08f));
                if (i % 2 == 0)
                {
                    s.Tube(Plank, 4, 1, (At(a, 0, x), 0.07f), (At(a, Radius, x), 0.06f));
                }
            }
            s.Sheet(i % 2 == 0 ? Plank : PlankLight, At(a, Radius - 0.42f, -0.42f), At(a, Radius + 0.2f, -0.42f), At(a, Radius + 0.2f, 0.42f),
                At(a, Radius - 0.42f, 0.42f));
        }
        return s.Tube(OldWood, 8, 1, (new(-0.6f, 0, 0), 0.2f), (new(0.6f, 0, 0), 0.2f));
    }

    private static Shape Jetty()
    {
        var s = new Shape();
        for (var i = 0; i < 9; i++)
        {
            s.Box(i % 3 == 0 ? Plank : PlankLight, new(0, 0.6f, (i * 0.6f) - 0.3f), new(1.9f, 0.1f, 0.54f));
        }
        foreach (var z in (float[])[0.2f, 2.3f, 4.5f])
        {
            s.Tube(Timber, 6, 1, (new(-0.95f, -2.4f, z), 0.12f), (new(-0.95f, 1.25f, z), 0.11f))
                .Tube(Timber, 6, 1, (new(0.95f, -2.4f, z), 0.12f), (new(0.95f, 1.25f, z), 0.11f));
        }
        return s;
    }

    private static Shape Bird(uint feathers, uint beak, float size)
    {
        var s = new Shape();
        return s.Placed(default, default, new(size), () =>
        {
            s.Ball(feathers, new(0, 0.2f, 0), new(0.13f, 0.13f, 0.2f), 4, 7).Ball(feathers, new(0, 0.37f, 0.15f), new(0.075f, 0.08f, 0.08f), 4, 6)
                .Tube(feathers, 5, 1, (new(0, 0.24f, 0.1f), 0.07f), (new(0, 0.36f, 0.15f), 0.055f));
            s.Tube(beak, 4, 0.5f, (new(0, 0.36f, 0.2f), 0.035f), (new(0, 0.35f, 0.3f), 0.01f))
                .Tube(Palette.Darker(feathers, 0.25f), 4, 0.5f, (new(0, 0.24f, -0.14f), 0.08f), (new(0, 0.38f, -0.28f), 0.015f));
            s.Both(side => s.Ball(Palette.Darker(feathers, 0.12f), new(0.11f, 0.22f, -0.02f), new(0.035f, 0.08f, 0.14f), 3, 5)
                .Tube(beak, 3, 1, (new(0.05f, 0, 0.02f), 0.012f), (new(0.05f, 0.1f, 0), 0.012f)).Bead(0x1c1210, new(0.06f, 0.39f, 0.18f), 0.014f));
        });
    }

    private static Shape Cat()
    {
        var s = new Shape();
        const uint Fur = 0xd98f46;
        s.Ball(Fur, new(0, 0.16f, 0), new(0.13f, 0.15f, 0.2f), 4, 7).Ball(Fur, new(0, 0.34f, 0.14f), new(0.11f, 0.1f, 0.1f), 4, 7)
            .Ball(Paper, new(0, 0.3f, 0.21f), new(0.06f, 0.05f, 0.05f), 3, 5);
        s.Both(side => s.Tube(Fur, 4, 1, (new(0.06f, 0.4f, 0.12f), 0.04f), (new(0.08f, 0.5f, 0.12f), 0.005f))
            .Tube(Fur, 4, 1, (new(0.07f, 0, 0.14f), 0.035f), (new(0.07f, 0.2f, 0.1f), 0.045f)).Bead(0x3f5a2a, new(0.045f, 0.36f, 0.23f), 0.015f));
        return s.Tube(Fur, 5, 1, (new(0, 0.08f, -0.18f), 0.035f), (new(0.16f, 0.05f, -0.28f), 0.035f), (new(0.26f, 0.08f, -0.12f), 0.025f));
    }

    /// <summary>Gliding, its head towards +z.</summary>
    private static Shape Crane()
    {
        var s = new Shape();
        s.Tube(0xf6f1e4, 6, 1, (new(0, 0, -0.5f), 0.04f), (new(0, 0, -0.2f), 0.16f), (new(0, 0, 0.25f), 0.13f), (new(0, 0.08f, 0.6f), 0.05f),
            (new(0, 0.1f, 1), 0.045f)).Tube(Pitch, 4, 1, (new(0, 0.1f, 1), 0.045f), (new(0, 0.08f, 1.25f), 0.01f)).Bead(Lacquer, new(0, 0.15f, 1), 0.04f);
        s.Tube(Pitch, 3, 1, (new(0, -0.02f, -0.45f), 0.03f), (new(0, -0.04f, -1.1f), 0.015f));
        return s.Both(side => s.Sheet(0xf6f1e4, new(0.08f, 0.05f, 0.2f), new(0.9f, 0.24f, 0.26f), new(0.95f, 0.22f, -0.2f), new(0.08f, 0.04f, -0.24f))
            .Sheet(Pitch, new(0.9f, 0.24f, 0.26f), new(1.75f, 0.16f, 0), new(1.5f, 0.16f, -0.2f), new(0.95f, 0.22f, -0.2f)));
    }

    private static Shape Goat()
    {
        var s = new Shape();
        const uint Fur = 0xece4d2;
        s.Ball(Fur, new(0, 0.55f, 0), new(0.2f, 0.2f, 0.4f), 5, 8).Tube(Fur, 6, 1, (new(0, 0.62f, 0.3f), 0.12f), (new(0, 0.85f, 0.45f), 0.09f))
            .Ball(Fur, new(0, 0.92f, 0.52f), new(0.09f, 0.1f, 0.16f), 4, 7).Tube(Fur, 4, 1, (new(0, 0.84f, 0.6f), 0.03f), (new(0, 0.7f, 0.62f), 0.005f));
        return s.Both(side => s.Tube(Fur, 5, 1, (new(0.11f, 0, 0.25f), 0.04f), (new(0.11f, 0.5f, 0.25f), 0.06f))
            .Tube(Fur, 5, 1, (new(0.11f, 0, -0.28f), 0.04f), (new(0.11f, 0.5f, -0.28f), 0.07f))
            .Tube(Slate, 4, 1, (new(0.05f, 1, 0.48f), 0.03f), (new(0.1f, 1.16f, 0.36f), 0.01f)).Bead(0x1c1210, new(0.085f, 0.95f, 0.58f), 0.015f));
    }
}
