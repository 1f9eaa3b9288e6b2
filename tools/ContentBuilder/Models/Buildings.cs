using static ContentBuilder.Materials;

namespace ContentBuilder;

/// <summary>Houses, walls and bridges, standing on the origin, their front towards -z, in metres.</summary>
internal static class Buildings
{
    public static readonly (string Name, Func<Shape> Make)[] All =
    [
        ("house_1", () => House(6, 5, 2.8f, Tile, Plaster, Timber)),
        ("house_2", () => House(8, 5.5f, 3, TileBrown, Grain.Rough | 0xe0d0ae, Beam)),
        ("house_3", () => House(5, 4.5f, 2.6f, Grain.Tiles | 0x7a6a4a, Grain.Rough | 0xcdb98f, Timber)),
        ("hall", () => Hall(13, 8, 4.4f, Green, "縣衙")),
        ("shop", () => Shop(Lacquer, "貨")),
        ("pharmacy", () => Shop(0x3f9470, "藥")),
        ("smithy", Smithy),
        ("tavern", Tavern),
        ("pagoda", Pagoda),
        ("pavilion", Pavilion),
        ("temple", () => Hall(11, 8, 4.2f, Gold, "清風觀")),
        ("gate", () => Gate()),
        ("gate_shut", () => Gate(isShut: true)),
        ("wall", () => Wall(10)),
        ("wall_short", () => Wall(5)),
        ("wall_tower", WallTower),
        ("archway", Archway),
        ("bridge", Bridge),
        ("bridge_wood", WoodBridge),
        ("watchtower", Watchtower),
        ("tent", () => Tent(Grain.Rough | 0xe0d0ae, Lacquer)),
        ("tent_general", () => Tent(Lacquer, Gold)),
        ("stall_red", () => Stall(0xc2402f)),
        ("stall_blue", () => Stall(0x3a6a94)),
        ("stall_green", () => Stall(0x5d8a4e)),
        ("stage", Stage),
        ("stage_flags", StageFlags),
        ("palisade", Palisade),
        ("yard_gate", YardGate),
    ];

    /// <summary>A tiled roof with eaves that rise towards the corners. Half sizes at the eaves; the ridge runs along x.</summary>
    public static Shape Roof(this Shape s, Vector3 at, float width, float depth, float height, uint tile, float ridge = 0.55f, uint edge = Gold) =>
        s.Placed(at, default, () =>
    {
        tile &= ~Grain.Mask;
        edge &= ~Grain.Mask;
        var dark = Palette.Darker(tile, 0.22f);
        float lift = MathF.Min(0.8f, height * 0.38f), top = width * ridge;
        Vector3 Point(float u, float v, bool alongX, int side)
        {
            float out1 = alongX ? u * width : side * width, out2 = alongX ? side * depth : u * depth;
            float in1 = alongX ? u * top : side * top, rise = lift * MathF.Pow(MathF.Abs(u), 5) * (1 - v);
            return new(out1 + ((in1 - out1) * v), (height * MathF.Pow(v, 1.45f)) + (rise * (1 - v)), out2 * (1 - v));
        }
        foreach (var alongX in (bool[])[true, false])
        {
            foreach (var side in (int[])[-1, 1])
            {
                var strips = (alongX ? width : depth) > 2 ? 8 : 4;
                for (var strip = 0; strip < strips; strip++)
                {
                    float u0 = (strip * 2f / strips) - 1, u1 = ((strip + 1) * 2f / strips) - 1;
                    for (var row = 0; row < 3; row++)
                    {
                        float v0 = row / 3f, v1 = (row + 1) / 3f;
                        Vector3[] face = [Point(u0, v0, alongX, side), Point(u0, v1, alongX, side), Point(u1, v1, alongX, side), Point(u1, v0, alongX, side)];
                        var turned = alongX == (side > 0);
                        s.Face(Grain.Tiles | tile, turned ? [.. face.Reverse()] : face);
                    }
                    Vector3[] under = [Point(u0, 0, alongX, side), Point(u0, 0.7f, alongX, side) - new Vector3(0, 0.25f, 0),
                        Point(u1, 0.7f, alongX, side) - new Vector3(0, 0.25f, 0), Point(u1, 0, alongX, side)];
                    s.Face(Beam, alongX == (side > 0) ? under : [.. under.Reverse()]);
                }
                // The edge of the eaves.
                (Vector3, float)[] rim = [.. Enumerable.Range(0, strips + 1).Select(i => (Point((i * 2f / strips) - 1, 0, alongX, side), 0.07f))];
                s.Tube(edge, 4, 1, rim);
            }
        }
        foreach (var x in (int[])[-1, 1])
        {
            foreach (var z in (int[])[-1, 1])
            {
                Vector3 corner = new(x * width, lift, z * depth), end = new(x * top, height, 0), middle = Point(x, 0.5f, true, z);
                s.Tube(dark, 5, 1, (corner + new Vector3(x * 0.12f, 0.16f, z * 0.12f), 0.05f), (corner, 0.11f), (middle + new Vector3(0, 0.04f, 0), 0.11f),
                    (end, 0.12f));
            }
            s.Tube(dark, 5, 1, (new(x * top, height, 0), 0.16f), (new((x * top) + (x * 0.14f), height + 0.4f, 0), 0.07f));
        }
        s.Tube(dark, 6, 1, (new(-top - 0.05f, height + 0.05f, 0), 0.16f), (new(top + 0.05f, height + 0.05f, 0), 0.16f));
    });

    private static void Column(Shape s, float x, float z, float from, float to, uint colour = Pillar, float radius = 0.14f) => s
        .Solid(new(x, from, z), new(radius * 2, to - from, radius * 2))
        .Tube(colour, 7, 1, (new(x, from, z), radius), (new(x, to, z), radius * 0.92f))
        .Tube(Stone, 7, 1, (new(x, from - 0.02f, z), radius * 1.5f), (new(x, from + 0.14f, z), radius * 1.25f));

    private static void Window(Shape s, float x, float y, float z, float width, float height, uint frame)
    {
        void Pane(uint colour, float left, float foot, float wide, float high, float ahead) =>
            s.Face(colour, new(left, foot, z - ahead), new(left, foot + high, z - ahead), new(left + wide, foot + high, z - ahead),
                new(left + wide, foot, z - ahead));
        Pane(frame, x - (width / 2), y, width, height, 0.045f);
        Pane(Grain.Glow | 0xeecf8e, x - (width / 2) + 0.08f, y + 0.08f, width - 0.16f, height - 0.16f, 0.06f);
        for (var i = 1; i < 4; i++)
        {
            Pane(frame, x - (width / 2) + (width * i / 4) - 0.02f, y, 0.04f, height, 0.07f);
            Pane(frame, x - (width / 2), y + (height * i / 4) - 0.02f, width, 0.04f, 0.07f);
        }
    }

    private static void Door(Shape s, float x, float y, float z, float width, float height, uint colour)
    {
        s.Box(Beam, new(x, y, z), new(width + 0.24f, height + 0.14f, 0.12f));
        foreach (var side in (int[])[-1, 1])
        {
            s.Box(colour, new(x + (side * width / 4), y, z - 0.03f), new((width / 2) - 0.03f, height, 0.1f));
            s.Bead(Gold, new(x + (side * 0.12f), y + (height * 0.48f), z - 0.1f), 0.045f);
        }
    }

    /// <summary>A name board with gold writing.</summary>
    private static void Board(Shape s, float x, float y, float z, float width, float height, string text, uint ground = 0x2b3a52) => s
        .Box(Gold, new(x, y, z), new(width, height, 0.12f)).Box(ground, new(x, y + 0.08f, z - 0.05f), new(width - 0.2f, height - 0.16f, 0.1f))
        .Plaque(Grain.Glow | 0xf2cf74, new(x, y + (height / 2), z - 0.12f), width - 0.3f, height - 0.22f, text);

    private static Shape House(float width, float depth, float height, uint tile, uint wall, uint wood)
    {
        var s = new Shape();
        float x = width / 2, z = depth / 2;
        s.Box(Stone, default, new(width + 0.8f, 0.35f, depth + 0.8f), 0.98f).Box(StoneDark, new(0, 0, -z - 0.65f), new(1.6f, 0.18f, 0.5f));
        s.Box(wall, new(0, 0.35f, 0), new(width, height, depth));
        s.Box(StoneDark, new(0, 0.35f, 0), new(width + 0.06f, 0.7f, depth + 0.06f))
            .Box(wood, new(0, height + 0.12f, 0), new(width + 0.1f, 0.24f, depth + 0.1f));
        foreach (var side in (float[])[-x, -width / 6, width / 6, x])
        {
            s.Box(wood, new(side, 0.35f, -z), new(0.22f, height, 0.16f)).Box(wood, new(side, 0.35f, z), new(0.22f, height, 0.16f));
        }
        s.Placed(default, new(0, 180, 0), () => Window(s, 0, 1.3f, -z - 0.03f, 1.2f, 1.1f, wood));
        Door(s, 0, 0.35f, -z - 0.06f, 1.1f, 2, Palette.Lighter(wood, 0.1f));
        foreach (var side in (int[])[-1, 1])
        {
            Window(s, side * width / 3, 1.15f, -z - 0.06f, width / 5, 1.1f, wood);
            s.Lantern(new(side * 1.1f, height - 0.2f, -z - 0.45f));
            // Gables and back are seen from the lanes.
            s.Box(wood, new(side * x, 0.35f, -depth / 4), new(0.14f, height, 0.2f)).Box(wood, new(side * x, 0.35f, depth / 4), new(0.14f, height, 0.2f));
            s.Placed(default, new(0, side * 90, 0), () => Window(s, 0, 1.3f, -x - 0.03f, 1.2f, 1.1f, wood));
        }
        return s.Roof(new(0, height + 0.3f, 0), x + 0.75f, z + 0.75f, depth * 0.36f, tile, 0.62f, Palette.Lighter(tile, 0.2f)).Grounded();
    }

    private static Shape Hall(float width, float depth, float height, uint tile, string name)
    {
        var s = new Shape();
        float x = width / 2, z = depth / 2, floor = 1;
        s.Box(Stone, default, new(width + 2.4f, floor, depth + 2.4f), 0.985f).Box(StoneLight, new(0, floor - 0.12f, 0), new(width + 2.6f, 0.16f, depth + 2.6f));
        for (var step = 0; step < 4; step++)
        {
            s.Box(step % 2 == 0 ? StoneDark : Stone, new(0, 0, -z - 1.35f - (step * 0.34f)), new(3.4f, floor - ((step + 1) * 0.2f), 0.36f));
        }
        s.Box(Plaster, new(0, floor, 0.6f), new(width - 1.4f, height, depth - 2.6f));
        s.Box(Pillar, new(0, floor, 0.6f), new(width - 1.34f, 0.7f, depth - 2.54f));
        for (var column = 0; column < 6; column++)
        {
            var at = -x + (column * width / 5);
            Column(s, at, -z, floor, floor + height);
            Column(s, at, z, floor, floor + height);
            if (column is > 0 and < 6)
            {
                var middle = at - (width / 10);
                if (column == 3)
                {
                    Door(s, middle, floor, -z + 1.86f, 1.7f, 2.7f, Pillar);
                }
                else
                {
                    Window(s, middle, floor + 0.9f, -z + 1.86f, width / 7, 1.8f, Pillar);
                }
            }
        }
        s.Box(Beam, new(0, floor + height - 0.1f, 0), new(width + 0.3f, 0.3f, depth + 0.3f))
            .Box(Green, new(0, floor + height - 0.5f, -z), new(width, 0.36f, 0.16f));
        Board(s, 0, floor + height - 0.95f, -z - 0.16f, 2.4f, 0.85f, name);
        s.Lantern(new(-width / 5, floor + height - 0.95f, -z - 0.1f), 1.5f);
        s.Lantern(new(width / 5, floor + height - 0.95f, -z - 0.1f), 1.5f);
        return s.Roof(new(0, floor + height + 0.15f, 0), x + 1.5f, z + 1.5f, depth * 0.42f, tile, 0.6f).Grounded();
    }

    private static Shape Shop(uint cloth, string sign)
    {
        var s = House(7, 5, 3, Tile, Plaster, Timber);
        for (var strip = 0; strip < 8; strip++)
        {
            var x0 = -3.4f + (strip * 0.85f);
            s.Sheet(strip % 2 == 0 ? cloth : Plaster, new(x0, 2.35f, -3.9f), new(x0, 2.95f, -2.55f), new(x0 + 0.85f, 2.95f, -2.55f),
                new(x0 + 0.85f, 2.35f, -3.9f));
        }
        Column(s, -3.3f, -3.8f, 0, 2.4f, Timber, 0.07f);
        Column(s, 3.3f, -3.8f, 0, 2.4f, Timber, 0.07f);
        s.Box(Timber, new(-2.2f, 0, -3.4f), new(1.9f, 0.9f, 0.7f)).Box(Timber, new(2.2f, 0, -3.4f), new(1.9f, 0.9f, 0.7f));
        foreach (var x in (float[])[-2.8f, -2.2f, -1.6f, 1.6f, 2.2f, 2.8f])
        {
            s.Tube(x < 0 ? cloth : 0xc98f52, 6, 1, (new(x, 0.9f, -3.4f), 0.14f), (new(x, 1.1f, -3.4f), 0.19f), (new(x, 1.26f, -3.4f), 0.1f));
        }
        s.Box(cloth, new(4.1f, 1.7f, -2.7f), new(0.9f, 1.5f, 0.05f)).Plaque(Palette.PaperLight, new(4.1f, 2.5f, -2.74f), 0.8f, 0.8f, sign)
            .Tube(Timber, 5, 1, (new(3.5f, 3.25f, -2.7f), 0.05f), (new(4.6f, 3.25f, -2.7f), 0.05f));
        return s;
    }

    private static Shape Smithy()
    {
        var s = new Shape();
        s.Box(Stone, default, new(7, 0.25f, 6));
        foreach (var x in (float[])[-3, 3])
        {
            Column(s, x, -2.5f, 0.25f, 3, Timber);
            Column(s, x, 2.5f, 0.25f, 3, Timber);
        }
        s.Box(Slate, new(0, 0.25f, 2.5f), new(6, 2.7f, 0.3f)).Box(StoneDark, new(1.7f, 0.25f, 1.5f), new(1.8f, 1.1f, 1.6f))
            .Box(StoneDark, new(1.7f, 1.35f, 1.9f), new(1.2f, 3.4f, 0.9f), 0.7f);
        s.Fire(new(1.7f, 1.3f, 1.1f), 0.55f).Box(Ember, new(1.7f, 1.2f, 1.1f), new(1.2f, 0.2f, 0.6f)).Box(0xe2532d, new(1.7f, 0.5f, 0.68f), new(0.9f, 0.5f, 0.06f));
        s.Tube(Timber, 8, 1, (new(-0.6f, 0.25f, -0.6f), 0.34f), (new(-0.6f, 0.8f, -0.6f), 0.3f)).Box(Iron, new(-0.6f, 0.8f, -0.6f), new(0.8f, 0.24f, 0.34f))
            .Box(Iron, new(-0.1f, 0.88f, -0.6f), new(0.4f, 0.14f, 0.2f), 0.5f);
        s.Tube(Timber, 8, 1, (new(-2.2f, 0.25f, 0.6f), 0.42f), (new(-2.2f, 1, 0.6f), 0.46f))
            .Tube(0x5fa0c0, 8, 1, (new(-2.2f, 0.96f, 0.6f), 0.4f), (new(-2.2f, 1.02f, 0.6f), 0.4f));
        return s.Roof(new(0, 2.95f, 0), 4, 3.5f, 1.7f, TileBrown, 0.62f, Timber).Grounded();
    }

    private static Shape Tavern()
    {
        var s = new Shape();
        s.Box(Stone, default, new(11, 0.5f, 8));
        s.Box(Plaster, new(0, 0.5f, 0), new(9, 3.2f, 6)).Box(Pillar, new(0, 0.5f, 0), new(9.06f, 0.8f, 6.06f));
        foreach (var x in (float[])[-4.6f, -1.6f, 1.6f, 4.6f])
        {
            Column(s, x, -3.5f, 0.5f, 3.7f);
            Column(s, x, 3.5f, 0.5f, 3.7f);
        }
        Door(s, 0, 0.5f, -3.05f, 1.8f, 2.5f, Pillar);
        Window(s, -3.1f, 1.5f, -3.05f, 1.9f, 1.4f, Beam);
        Window(s, 3.1f, 1.5f, -3.05f, 1.9f, 1.4f, Beam);
        s.Roof(new(0, 3.6f, 0), 5.7f, 4.6f, 1.1f, Tile, 0.8f);
        // The upper floor with its balcony.
        s.Box(Beam, new(0, 4.35f, 0), new(9, 0.2f, 6.4f)).Box(Plaster, new(0, 4.5f, 0.3f), new(7, 2.6f, 4.2f));
        for (var post = 0; post <= 8; post++)
        {
            s.Box(Pillar, new(-4.3f + (post * 1.075f), 4.5f, -3.05f), new(0.1f, 0.8f, 0.1f));
        }
        s.Box(Pillar, new(0, 5.25f, -3.05f), new(8.8f, 0.12f, 0.14f));
        foreach (var x in (float[])[-2.3f, 0, 2.3f])
        {
            Window(s, x, 5.1f, -1.84f, 1.5f, 1.4f, Pillar);
        }
        foreach (var x in (float[])[-3.6f, 3.6f])
        {
            Column(s, x, -2.8f, 4.5f, 7.2f, Pillar, 0.11f);
            s.Lantern(new(x, 3.1f, -4.1f), 1.5f);
            s.Lantern(new(x * 0.55f, 3.1f, -4.1f), 1.5f);
        }
        Board(s, 0, 3.05f, -3.75f, 2.4f, 0.75f, "酒家", 0x5a1d16);
        return s.Roof(new(0, 7.1f, 0.2f), 4.9f, 3.9f, 2.1f, Tile, 0.6f).Grounded();
    }

    private static Shape Pagoda()
    {
        var s = new Shape();
        s.Box(Stone, default, new(9, 0.8f, 9), 0.96f).Box(StoneLight, new(0, 0.7f, 0), new(8.6f, 0.18f, 8.6f));
        float y = 0.85f, half = 2.9f;
        for (var floor = 0; floor < 5; floor++)
        {
            var height = 2.5f - (floor * 0.18f);
            s.Box(floor == 0 ? Pillar : Plaster, new(0, y, 0), new(half * 2, height, half * 2));
            foreach (var x in (float[])[-half, -half / 3, half / 3, half])
            {
                foreach (var z in (float[])[-half, half])
                {
                    s.Box(Pillar, new(x, y, z), new(0.2f, height, 0.2f)).Box(Pillar, new(z, y, x), new(0.2f, height, 0.2f));
                }
            }
            if (floor == 0)
            {
                Door(s, 0, y, -half - 0.05f, 1.3f, 2, Beam);
            }
            else
            {
                Window(s, 0, y + 0.6f, -half - 0.05f, half * 0.5f, 1, Beam);
            }
            s.Roof(new(0, y + height - 0.1f, 0), half + 1.3f, half + 1.3f, 1.1f, Green, floor == 4 ? 0.05f : 0.5f);
            y += height + 0.65f;
            half *= 0.84f;
        }
        return s.Tube(Gold, 6, 1, (new(0, y - 0.1f, 0), 0.3f), (new(0, y + 0.5f, 0), 0.12f), (new(0, y + 0.7f, 0), 0.26f), (new(0, y + 0.95f, 0), 0.1f),
            (new(0, y + 2, 0), 0.03f)).Grounded();
    }

    private static Shape Pavilion()
    {
        var s = new Shape();
        s.Solid(default, new(5, 0.6f, 4.4f)).Solid(new(0, 0, -2.5f), new(2.6f, 0.3f, 1.2f)).Box(Stone, new(0, 0, -2.9f), new(2.4f, 0.3f, 0.8f));
        s.Body(Stone, 6, 1, new Ring(0, 3.1f, 3.1f), new Ring(0.5f, 3, 3)).Body(StoneLight, 6, 1, new Ring(0.48f, 3.15f, 3.15f), new Ring(0.6f, 3.15f, 3.15f));
        for (var i = 0; i < 6; i++)
        {
            float angle = (i + 0.5f) * MathF.Tau / 6, next = (i + 1.5f) * MathF.Tau / 6;
            Vector3 a = new(MathF.Cos(angle) * 2.5f, 0, MathF.Sin(angle) * 2.5f), b = new(MathF.Cos(next) * 2.5f, 0, MathF.Sin(next) * 2.5f);
            Column(s, a.X, a.Z, 0.6f, 3.5f);
            s.Tube(Green, 4, 1, (a + new Vector3(0, 3.3f, 0), 0.14f), (b + new Vector3(0, 3.3f, 0), 0.14f));
            if (i != 4)
            {
                s.Tube(Pillar, 4, 1, (a + new Vector3(0, 1.15f, 0), 0.07f), (b + new Vector3(0, 1.15f, 0), 0.07f))
                    .Tube(Timber, 4, 0.5f, (a + new Vector3(0, 0.98f, 0), 0.16f), (b + new Vector3(0, 0.98f, 0), 0.16f));
            }
            var middle = (angle + next) / 2;
            Vector3 eaveA = new(MathF.Cos(angle) * 3.7f, 3.9f, MathF.Sin(angle) * 3.7f), eaveB = new(MathF.Cos(next) * 3.7f, 3.9f, MathF.Sin(next) * 3.7f);
            Vector3 eaveM = new(MathF.Cos(middle) * 3.2f, 3.45f, MathF.Sin(middle) * 3.2f), top = new(0, 5.9f, 0);
            Vector3 midA = new(MathF.Cos(angle) * 1.7f, 4.35f, MathF.Sin(angle) * 1.7f), midB = new(MathF.Cos(next) * 1.7f, 4.35f, MathF.Sin(next) * 1.7f);
            s.Face(Green, eaveA, midA, eaveM).Face(Palette.Darker(Green, 0.15f), midA, midB, eaveM).Face(Green, midB, eaveB, eaveM)
                .Face(Palette.Lighter(Green, 0.08f), midA, top, midB);
            s.Face(Beam, eaveA, eaveM, new(0, 3.6f, 0)).Face(Beam, eaveM, eaveB, new(0, 3.6f, 0));
            s.Tube(Gold, 4, 1, (eaveA + new Vector3(0, 0.12f, 0), 0.06f), (midA, 0.09f), (top, 0.1f));
        }
        s.Ball(Gold, new(0, 6.1f, 0), new(0.28f, 0.36f, 0.28f)).Tube(Stone, 8, 1, (new(0, 0.6f, 0), 0.3f), (new(0, 1.2f, 0), 0.22f))
            .Tube(StoneLight, 9, 1, (new(0, 1.2f, 0), 0.75f), (new(0, 1.32f, 0), 0.75f));
        return s.Grounded();
    }

    private static void Battlement(Shape s, float length, float y, float z, float thickness)
    {
        s.Box(Grain.Rough | 0xb5ab9a, new(0, y - 0.15f, z), new(length, 0.3f, thickness + 0.2f));
        foreach (var side in (int[])[-1, 1])
        {
            var count = Math.Max(1, (int)(length / 1.25f));
            for (var i = 0; i < count; i++)
            {
                s.Box(Stone, new((-length / 2) + ((i + 0.5f) * length / count), y + 0.1f, z + (side * ((thickness / 2) - 0.15f))),
                    new(length / count * 0.6f, 0.9f, 0.36f));
            }
        }
    }

    private static Shape Wall(float length)
    {
        var s = new Shape();
        s.Box(StoneDark, default, new(length, 0.9f, 3.3f)).Box(Stone, new(0, 0.9f, 0), new(length, 5.1f, 3), 1);
        Battlement(s, length, 6, 0, 3);
        return s.Grounded();
    }

    private static Shape WallTower()
    {
        var s = new Shape();
        s.Box(StoneDark, default, new(6.4f, 1, 6.4f)).Box(Stone, new(0, 1, 0), new(6, 6.4f, 6), 0.95f);
        Battlement(s, 5.8f, 7.4f, 0, 5.8f);
        s.Box(Plaster, new(0, 7.5f, 0), new(3.8f, 2.4f, 3.8f));
        foreach (var x in (float[])[-2, 2])
        {
            Column(s, x, -2, 7.5f, 10);
            Column(s, x, 2, 7.5f, 10);
        }
        Window(s, 0, 8.2f, -1.95f, 1.6f, 1.2f, Pillar);
        return s.Roof(new(0, 9.8f, 0), 3.3f, 3.3f, 1.9f, Tile, 0.35f).Grounded();
    }

    private static Shape Gate(bool isShut = false)
    {
        var s = new Shape();
        // Two blocks and an arch between them.
        foreach (var side in (int[])[-1, 1])
        {
            s.Box(StoneDark, new(side * 5.3f, 0, 0), new(6.6f, 1, 6.4f)).Box(Stone, new(side * 5.25f, 1, 0), new(6.5f, 6.4f, 6));
        }
        s.Box(Stone, new(0, 5.2f, 0), new(4.2f, 2.2f, 6));
        for (var i = 0; i < 8; i++)
        {
            float a = i * MathF.PI / 8, b = (i + 1) * MathF.PI / 8;
            Vector3 At(float angle, float radius, float z) => new(MathF.Cos(angle) * radius, 3.2f + (MathF.Sin(angle) * radius), z);
            s.Face(0x8b8172, At(a, 2, -3.1f), At(b, 2, -3.1f), At(b, 2, 3.1f), At(a, 2, 3.1f));
            s.Face(StoneLight, At(a, 2, -3.12f), At(a, 2.5f, -3.12f), At(b, 2.5f, -3.12f), At(b, 2, -3.12f))
                .Face(StoneLight, At(b, 2, 3.12f), At(b, 2.5f, 3.12f), At(a, 2.5f, 3.12f), At(a, 2, 3.12f));
            foreach (var z in (int[])[-1, 1])
            {

                Vector3[] fill = [At(a, 2, z * 3), new(At(a, 2, 0).X, 5.3f, z * 3), new(At(b, 2, 0).X, 5.3f, z * 3), At(b, 2, z * 3)];
                s.Face(Stone, z < 0 ? [.. fill.Reverse()] : fill);
            }
        }
        foreach (var side in (int[])[-1, 1])
        {
            s.Placed(new(side * 1.95f, 0, 1), new(0, side * (isShut ? -90 : 8), 0), () =>
            {
                s.Box(0x8f2a1e, new(0, 0, 0.95f), new(0.2f, 5.2f, 2));
                for (var stud = 0; stud < 9; stud++)
                {
                    s.Bead(Gold, new(-side * 0.12f, 0.7f + (stud / 3 * 1.2f), 0.4f + (stud % 3 * 0.55f)), 0.08f);
                }
            });
        }
        if (isShut)
        {
            // Barred from within.
            s.Box(Beam, new(0, 0, 1), new(0.16f, 5.2f, 0.26f)).Box(Beam, new(0, 1.5f, 1.25f), new(3.9f, 0.35f, 0.3f)).Solid(new(0, 0, -1), new(4, 5, 4));
        }
        Battlement(s, 17, 7.4f, 0, 6);
        Board(s, 0, 5.75f, -3.12f, 3.2f, 1.15f, "新野");
        s.Placed(default, new(0, 180, 0), () => Board(s, 0, 5.75f, -3.12f, 3.2f, 1.15f, "新野"));
        // The gatehouse.
        s.Box(Plaster, new(0, 7.5f, 0), new(10, 2.8f, 3.4f)).Box(Pillar, new(0, 7.5f, 0), new(10.06f, 0.7f, 3.46f));
        for (var column = 0; column < 6; column++)
        {
            var x = -5.5f + (column * 2.2f);
            Column(s, x, -2.3f, 7.5f, 10.4f);
            Column(s, x, 2.3f, 7.5f, 10.4f);
            if (column < 5)
            {
                Window(s, x + 1.1f, 8.4f, -1.74f, 1.4f, 1.3f, Pillar);
            }
        }
        s.Lantern(new(-2.2f, 9.6f, -2.6f), 1.6f);
        s.Lantern(new(2.2f, 9.6f, -2.6f), 1.6f);
        s.Roof(new(0, 10.2f, 0), 7, 3.7f, 1, Tile, 0.85f).Box(Plaster, new(0, 10.9f, 0), new(7.4f, 1.7f, 2.2f))
            .Box(Pillar, new(0, 11.9f, 0), new(7.5f, 0.3f, 2.3f));
        return s.Roof(new(0, 12.3f, 0), 5.4f, 3, 2.2f, Tile, 0.7f).Grounded();
    }

    private static Shape Archway()
    {
        var s = new Shape();
        foreach (var x in (float[])[-3.6f, -1.7f, 1.7f, 3.6f])
        {
            s.Airy(() => s.Box(Stone, new(x, 0, 0), new(0.8f, 0.9f, 1.1f), 0.8f).Box(Pillar, new(x, 0.9f, 0), new(0.4f, MathF.Abs(x) < 2 ? 5.2f : 3.8f, 0.4f)));
            // With an edge towards those who come, so that they slip past.
            s.Placed(new(x, 0, 0), new(0, 45, 0), () => s.Solid(default, new(0.6f, 3, 0.6f)));
        }
        s.Box(Green, new(0, 4.6f, 0), new(4, 0.5f, 0.36f));
        Board(s, 0, 5.1f, -0.14f, 2.3f, 0.85f, "太平");
        s.Placed(default, new(0, 180, 0), () => Board(s, 0, 5.1f, -0.14f, 2.3f, 0.85f, "太平"));
        s.Roof(new(0, 6, 0), 2.9f, 1, 0.9f, Green, 0.75f);
        foreach (var side in (int[])[-1, 1])
        {
            s.Box(Green, new(side * 2.65f, 3.9f, 0), new(2.2f, 0.45f, 0.34f)).Roof(new(side * 2.8f, 4.65f, 0), 1.6f, 0.85f, 0.7f, Green, 0.7f);
            s.Lantern(new(side * 2.65f, 3.4f, 0), 1.3f);
        }
        return s.Grounded();
    }

    private static float Arch(float z) => 1.5f * (1 - (z * z / 42));

    private static Shape Bridge()
    {
        var s = new Shape();
        for (var i = 0; i < 12; i++)
        {
            float z0 = -6.3f + (i * 1.05f), z1 = z0 + 1.05f, y0 = Arch(z0), y1 = Arch(z1);
            s.Face(i % 2 == 0 ? StoneLight : (Grain.Rough | 0xb3a997), new(-1.9f, y0, z0), new(-1.9f, y1, z1), new(1.9f, y1, z1), new(1.9f, y0, z0));
            s.Solid(new(-1.9f, y0 - 0.5f, z0), new(1.9f, y0 - 0.5f, z0), new(1.9f, y1 - 0.5f, z1), new(-1.9f, y1 - 0.5f, z1), new(-1.9f, y0, z0),
                new(1.9f, y0, z0), new(1.9f, y1, z1), new(-1.9f, y1, z1));
            float low0 = MathF.Max(-0.6f, y0 - 0.5f - (MathF.Pow(MathF.Abs(z0) / 5.2f, 4) * 1.8f)),
                low1 = MathF.Max(-0.6f, y1 - 0.5f - (MathF.Pow(MathF.Abs(z1) / 5.2f, 4) * 1.8f));
            s.Face(Stone, new(-1.9f, low0, z0), new(-1.9f, low1, z1), new(-1.9f, y1, z1), new(-1.9f, y0, z0))
                .Face(Stone, new(1.9f, y0, z0), new(1.9f, y1, z1), new(1.9f, low1, z1), new(1.9f, low0, z0));
            s.Face(StoneDark, new(1.9f, low0, z0), new(1.9f, low1, z1), new(-1.9f, low1, z1), new(-1.9f, low0, z0));
            foreach (var x in (float[])[-1.8f, 1.8f])
            {
                s.Solid(new(x, MathF.Min(y0, y1), (z0 + z1) / 2), new(0.24f, 1.2f, 1.05f))
                    .Tube(Grain.Rough | 0xd2c8b6, 4, 1, (new(x, y0 + 0.75f, z0), 0.11f), (new(x, y1 + 0.75f, z1), 0.11f));
                if (i % 2 == 0)
                {
                    s.Box(Grain.Rough | 0xd2c8b6, new(x, y0 - 0.1f, z0), new(0.24f, 1.05f, 0.24f)).Bead(0xe0d7c6, new(x, y0 + 1.05f, z0), 0.15f);
                }
                s.Face(Stone, new(x, y0, z0), new(x, y0 + 0.45f, z0), new(x, y1 + 0.45f, z1), new(x, y1, z1))
                    .Face(Stone, new(x, y1, z1), new(x, y1 + 0.45f, z1), new(x, y0 + 0.45f, z0), new(x, y0, z0));
            }
        }
        return s;
    }

    private static Shape WoodBridge()
    {
        var s = new Shape();
        for (var i = 0; i < 18; i++)
        {
            float z0 = -6.3f + (i * 0.7f), z1 = z0 + 0.7f, y0 = Arch(z0) * 0.7f, y1 = Arch(z1) * 0.7f;
            s.Solid(new(-1.9f, y0 - 0.2f, z0), new(1.9f, y0 - 0.2f, z0), new(1.9f, y1 - 0.2f, z1), new(-1.9f, y1 - 0.2f, z1), new(-1.9f, y0, z0),
                new(1.9f, y0, z0), new(1.9f, y1, z1), new(-1.9f, y1, z1));
            s.Sheet(i % 3 == 0 ? Plank : PlankLight, new(-1.9f, y0, z0), new(-1.9f, y1, z1), new(1.9f, y1, z1), new(1.9f, y0, z0));
            foreach (var x in (float[])[-1.8f, 1.8f])
            {
                s.Solid(new(x, MathF.Min(y0, y1), (z0 + z1) / 2), new(0.24f, 1.2f, 0.7f));
                foreach ((var up, var thick) in ((float, float)[])[(-0.1f, 0.2f), (0.5f, 0.05f), (0.95f, 0.08f)])
                {
                    s.Tube(up < 0 ? Timber : Pillar, 4, 1, (new(x, y0 + up, z0), thick), (new(x, y1 + up, z1), thick));
                }
                foreach ((var z, var y) in ((float, float)[])[.. i % 3 == 0 ? [(z0, y0)] : i == 17 ? [(z1, y1)] : Array.Empty<(float, float)>()])
                {
                    s.Tube(Pillar, 6, 1, (new(x, -2, z), 0.13f), (new(x, y + 1.15f, z), 0.1f)).Bead(Gold, new(x, y + 1.22f, z), 0.12f);
                }
            }
        }
        return s;
    }

    private static Shape Watchtower()
    {
        var s = new Shape();
        foreach (var x in (int[])[-1, 1])
        {
            foreach (var z in (int[])[-1, 1])
            {
                s.Solid(new(x * 1.85f, 0, z * 1.85f), new(0.35f, 2.5f, 0.35f))
                    .Tube(Timber, 6, 1, (new(x * 1.9f, 0, z * 1.9f), 0.16f), (new(x * 1.35f, 8.2f, z * 1.35f), 0.13f));
            }
            s.Tube(Beam, 5, 1, (new(-x * 1.85f, 0.5f, -1.9f), 0.09f), (new(x * 1.5f, 4.8f, -1.55f), 0.09f))
                .Tube(Beam, 5, 1, (new(-x * 1.85f, 0.5f, 1.9f), 0.09f), (new(x * 1.5f, 4.8f, 1.55f), 0.09f));
        }
        s.Box(Plank, new(0, 5.2f, 0), new(3.9f, 0.2f, 3.9f));
        foreach (var side in (int[])[-1, 1])
        {
            s.Box(Timber, new(side * 1.85f, 5.4f, 0), new(0.12f, 0.95f, 3.8f)).Box(Timber, new(0, 5.4f, side * 1.85f), new(3.8f, 0.95f, 0.12f));
        }
        s.Tube(Lacquer, 9, 1, (new(0, 5.6f, 0.6f), 0.45f), (new(0, 6.3f, 0.6f), 0.45f));
        return s.Roof(new(0, 8, 0), 2.5f, 2.5f, 1.3f, Grain.Tiles | 0x7a6a4a, 0.25f, Timber).Grounded();
    }

    private static Shape Tent(uint cloth, uint trim)
    {
        var s = new Shape();
        const int Sides = 8;
        s.Solid(new(0, 0, 0.4f), new(4.4f, 2, 3.8f));
        for (var i = 0; i < Sides; i++)
        {
            float a = (i + 0.5f) * MathF.Tau / Sides, b = (i + 1.5f) * MathF.Tau / Sides;
            Vector3 At(float angle, float radius, float y) => new(MathF.Cos(angle) * radius, y, MathF.Sin(angle) * radius);
            var colour = i % 2 == 0 ? cloth : Palette.Darker(cloth, 0.1f);
            if (i != 5)
            {
                s.Sheet(colour, At(a, 2.6f, 0), At(b, 2.6f, 0), At(b, 2.5f, 1.8f), At(a, 2.5f, 1.8f));
            }
            else
            {
                s.Sheet(trim, At(a, 2.6f, 0), At(a, 2.5f, 1.8f), Vector3.Lerp(At(a, 2.5f, 1.8f), At(b, 2.5f, 1.8f), 0.35f),
                    Vector3.Lerp(At(a, 2.6f, 0), At(b, 2.6f, 0), 0.12f));
                s.Sheet(trim, At(b, 2.6f, 0), At(b, 2.5f, 1.8f), Vector3.Lerp(At(b, 2.5f, 1.8f), At(a, 2.5f, 1.8f), 0.35f),
                    Vector3.Lerp(At(b, 2.6f, 0), At(a, 2.6f, 0), 0.12f));
            }
            s.Sheet(colour, At(a, 2.75f, 1.7f), At(a, 1.2f, 2.8f), At(b, 1.2f, 2.8f), At(b, 2.75f, 1.7f))
                .Sheet(colour, At(a, 1.2f, 2.8f), new(0, 4, 0), At(b, 1.2f, 2.8f));
            s.Tube(trim, 4, 1, (At(a, 2.77f, 1.7f), 0.06f), (At(b, 2.77f, 1.7f), 0.06f)).Tube(Timber, 4, 1, (At(a, 2.75f, 1.7f), 0.02f), (At(a, 4, 0), 0.02f));
        }
        return s.Tube(Timber, 5, 1, (new(0, 3.8f, 0), 0.06f), (new(0, 5.2f, 0), 0.05f))
            .Sheet(trim, new(0.04f, 4.5f, 0), new(0.04f, 5.15f, 0), new(1.1f, 4.95f, 0.15f), new(0.9f, 4.7f, 0.1f)).Grounded();
    }

    private static Shape Stall(uint cloth)
    {
        var s = new Shape();
        foreach (var x in (float[])[-1.5f, 1.5f])
        {
            s.Tube(Timber, 5, 1, (new(x, 0, -0.9f), 0.06f), (new(x, 2.24f, -0.9f), 0.05f))
                .Tube(Timber, 5, 1, (new(x, 0, 0.9f), 0.06f), (new(x, 2.66f, 0.9f), 0.05f));
        }
        for (var strip = 0; strip < 6; strip++)
        {
            var x = -1.8f + (strip * 0.6f);
            var colour = strip % 2 == 0 ? cloth : Plaster;
            s.Sheet(colour, new(x, 2.2f, -1.25f), new(x, 2.75f, 1.1f), new(x + 0.6f, 2.75f, 1.1f), new(x + 0.6f, 2.2f, -1.25f));
            s.Sheet(colour, new(x, 1.92f, -1.27f), new(x, 2.2f, -1.25f), new(x + 0.6f, 2.2f, -1.25f), new(x + 0.6f, 1.92f, -1.27f));
        }
        s.Solid(new(0, 0, -0.2f), new(3, 1, 1.2f)).Box(Plank, new(0, 0.8f, -0.2f), new(3, 0.12f, 1.2f)).Box(Timber, new(0, 0, -0.7f), new(2.9f, 0.8f, 0.1f));
        (uint, int)[] wares = [(0xe2533d, 5), (0xe6bf55, 5), (0x6ca04c, 5), (0xd98238, 5)];
        for (var box = 0; box < wares.Length; box++)
        {
            var x = -1.08f + (box * 0.72f);
            s.Box(0xb98a4a, new(x, 0.92f, -0.25f), new(0.6f, 0.14f, 0.8f));
            for (var i = 0; i < wares[box].Item2; i++)
            {
                s.Bead(wares[box].Item1, new(x - 0.16f + (i % 2 * 0.3f), 1.08f + (i == 4 ? 0.14f : 0), -0.48f + (i / 2 * 0.22f)), 0.13f);
            }
        }
        return s;
    }

    private static Shape Stage()
    {
        var s = new Shape();
        s.Box(Stone, default, new(14, 1, 14), 0.98f).Box(0xc98f6a, new(0, 1, 0), new(13, 0.12f, 13)).Box(Lacquer, new(0, 1.1f, 0), new(8, 0.05f, 8))
            .Box(Gold, new(0, 1.12f, 0), new(3, 0.05f, 3));
        for (var step = 0; step < 6; step++)
        {
            s.Box(StoneDark, new(0, 0, -7.1f - (step * 0.34f)), new(3.4f, 0.96f - (step * 0.16f), 0.36f));
        }
        return s.Grounded();
    }

    /// <summary>At the corners of the stage on which they stand.</summary>
    private static Shape StageFlags()
    {
        var s = new Shape();
        foreach (var x in (int[])[-1, 1])
        {
            foreach (var z in (int[])[-1, 1])
            {
                s.Tube(Pillar, 6, 1, (new(x * 6.3f, 1, z * 6.3f), 0.14f), (new(x * 6.3f, 5, z * 6.3f), 0.12f));
                s.Sheet(x == z ? Lacquer : 0x3a6a94u, new(x * 6.3f, 2.8f, z * 6.3f), new(x * 6.3f, 4.8f, z * 6.3f), new(x * 5, 4.8f, z * 6.3f),
                    new(x * 5, 3, z * 6.3f));
            }
        }
        return s;
    }

    private static Shape Palisade()
    {
        var s = new Shape();
        for (var i = 0; i < 12; i++)
        {
            var height = 2.4f + (0.25f * MathF.Sin(i * 2.3f));
            s.Tube(i % 3 == 0 ? Plank : Timber, 6, 1, (new(-2.3f + (i * 0.42f), 0, 0), 0.2f), (new(-2.3f + (i * 0.42f), height, 0), 0.19f),
                (new(-2.3f + (i * 0.42f), height + 0.4f, 0), 0.02f));
        }
        return s.Solid(default, new(5, 2.5f, 0.4f)).Box(Beam, new(0, 0.8f, 0.2f), new(5, 0.16f, 0.12f)).Box(Beam, new(0, 1.8f, 0.2f), new(5, 0.16f, 0.12f))
            .Grounded();
    }

    /// <summary>A shut gate in a palisade or a low wall.</summary>
    private static Shape YardGate()
    {
        var s = new Shape();
        s.Box(Timber, default, new(4, 3.2f, 0.5f)).Box(Beam, new(0, 3.1f, 0), new(5, 0.75f, 0.6f));
        foreach (var side in (int[])[-1, 1])
        {
            s.Box(Beam, new(side * 2.1f, 0, 0), new(0.4f, 3.5f, 0.7f)).Placed(default, new(0, 90 + (side * 90), 0), () => Door(s, 0, 0, -0.28f, 3.2f, 2.8f, Pillar));
        }
        return s.Roof(new(0, 3.5f, 0), 3, 0.9f, 0.7f, Tile, 0.85f).Grounded();
    }
}
