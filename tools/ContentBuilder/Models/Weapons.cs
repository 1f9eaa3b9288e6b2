namespace ContentBuilder;

/// <summary>
/// What hands hold: the grip is at the origin, the weapon points along +y, its edge along +z. "dadao_02_05" is the second look of
/// a broadsword in its fifth and finest stage.
/// </summary>
internal static class Weapons
{
    private const int Stages = 5;

    /// <summary>Blade, grip and ornament of each look.</summary>
    private static readonly (uint Blade, uint Grip, uint Trim, uint Gem)[] s_looks =
    [
        (0xc3ccd2, 0x7a2018, 0xc8963c, 0xb23a2a), (0xcfe0e4, 0x274a5c, 0xdba63f, 0x3f9470), (0xe9d9a6, 0x4b2a5e, 0xe8c25c, 0xd4583f),
        (0x6cc8f4, 0xe8f4fa, 0xbfe6f8, 0x2f6fe0), (0xf0501e, 0x241c1c, 0x4a3030, 0xffc030),
    ];

    private static readonly (string Kind, Action<Shape, Style> Make)[] s_kinds =
    [
        ("dadao", Broadsword), ("fazhang", Bold(Staff, 1.45f, 1.15f)), ("shuangdao", Bold(ShortBlade, 1.55f, 1.2f)), ("bow", Bold(Bow, 1.5f, 1.15f)),
        ("gongjian", Bold(Bow, 1.5f, 1.15f)),
        ("qiangdun_qiang", Bold(Spear, 1.75f, 1)), ("qiangdun_dun", Bold(Shield, 1.2f, 1.2f)),
        ("sword", Bold(Sword, 1.5f, 1.1f)), ("fan", Fan), ("halberd", Bold(Halberd, 1.9f, 0.94f)), ("hammer", Hammer),
    ];

    /// <summary>The legends, each with its colours and the rings that float about it: their places and sizes.</summary>
    private static readonly (string Kind, uint Blade, uint Grip, uint Trim, uint Gem, (float At, float Size)[] Rings)[] s_legends =
    [
        ("dadao", 0x7fe0c0, 0x1c3a34, 0xe8c25c, 0x30f0b0, [(0.46f, 0.2f), (0.98f, 0.25f)]),
        ("fazhang", 0xe8e0ff, 0x3a2a66, 0xf0d070, 0xc070ff, [(0.88f, 0.22f), (0.4f, 0.11f)]),
        ("shuangdao", 0xffe49a, 0x6a2016, 0xf4f0e0, 0xff7a30, [(0.34f, 0.13f)]),
        ("bow", 0xd0f0ff, 0x284a80, 0xf0e0a0, 0x60c8ff, [(0.42f, 0.1f), (-0.42f, 0.1f)]),
        ("qiangdun_qiang", 0xffffff, 0x5a5a68, 0xdba63f, 0xff4a3a, [(1.2f, 0.14f), (0.6f, 0.08f)]),
        ("qiangdun_dun", 0xffffff, 0x7a1a20, 0xe8c25c, 0xff4a3a, []),
    ];

    private static readonly (string Name, Action<Shape, Style> Make)[] s_props = [("club", Club), ("brush", InkBrush), ("basket", Basket), ("fork", Fork),
        ("broom", Broom), ("rod", Rod)];

    /// <summary>Colours, and how far the weapon has been improved: 1 to 5.</summary>
    private readonly record struct Style(uint Blade, uint Grip, uint Trim, uint Gem, int Stage)
    {
        /// <summary>Finer weapons are larger.</summary>
        public float Size => 1 + ((Stage - 1) * 0.05f);
    }

    public static IEnumerable<(string Name, Func<Shape> Make)> All =>
        (from kind in s_kinds
         from look in Enumerable.Range(0, s_looks.Length)
         from stage in Enumerable.Range(1, Stages)
         select ($"{kind.Kind}_{look + 1:00}_{stage:00}", (Func<Shape>)(() => Make(kind.Make, look, stage))))
        .Concat(s_legends.Select(legend => ($"{legend.Kind}_{s_looks.Length + 1:00}_{Stages:00}", (Func<Shape>)(() => MakeLegend(legend.Kind)))))
        .Concat(s_props.Select(prop => (prop.Name, (Func<Shape>)(() => Make(prop.Make, 0, 1)))))
        .Append(("dadao_00", () => Make(Broadsword, 0, 1)));

    public static bool Cuts(string name) => name[..Math.Max(name.IndexOf('0') - 1, 0)] is "dadao" or "shuangdao" or "qiangdun_qiang" or "sword" or "halberd";

    /// <summary>The two finest stages shine: the colour of the light about them, and how strong it is. Null for all others.</summary>
    public static (uint Colour, float Strength)? GleamOf(string name) =>
        name.Split('_') is [.., var look, var stage] && int.TryParse(look, out var number) && number <= s_looks.Length
        && int.Parse(stage, null) - Stages + 2 is > 0 and var shine
            ? (Palette.Lighter(s_looks[number - 1].Gem, 0.25f), shine / 2f) : null;

    public static Shape Make(string name) =>
        All.FirstOrDefault(w => w.Name == name).Make?.Invoke() ?? throw new InvalidDataException($"there is no weapon '{name}'");

    private static Shape Make(Action<Shape, Style> make, int look, int stage)
    {
        (var blade, var grip, var trim, var gem) = s_looks[look];
        var shape = new Shape { IsPainted = true };
        // A plain one is dull iron, and gleams more with each improvement.
        var dull = (Stages - stage) / (float)(Stages - 1);
        var style = new Style(Palette.Mix(Palette.Lighter(blade, 0.12f), 0x77706a, dull * 0.5f), grip, Palette.Mix(trim, 0x5c5046, dull * 0.75f), gem, stage);
        return shape.Of(Stuff.Steel).Placed(default, default, new(style.Size), () => make(shape, style));
    }

    private static Shape MakeLegend(string kind)
    {
        (_, var blade, var grip, var trim, var gem, var rings) = Array.Find(s_legends, legend => legend.Kind == kind);
        var shape = new Shape { IsPainted = true };
        var style = new Style(blade, grip, trim, gem, Stages);
        shape.Placed(default, default, new(style.Size * 1.08f), () => Array.Find(s_kinds, known => known.Kind == kind).Make(shape, style));
        foreach ((var at, var size) in rings)
        {
            Vector3 On(float turn, float lift) => new(size * MathF.Cos(turn), at + lift, size * MathF.Sin(turn));
            shape.Tube(trim, 4, 1,
                [.. Enumerable.Range(0, 17).Select(i => i * MathF.Tau / 16).Select(turn => (On(turn, 0.03f * MathF.Sin(turn * 2)), 0.008f))]);
            for (var stone = 0; stone < 4; stone++)
            {
                shape.Bead(gem, On((stone + 0.5f) * MathF.Tau / 4, 0.03f), 0.02f);
            }
        }
        return shape;
    }

    private static void Grip(Shape s, Style w, float from, float to, float radius)
    {
        s.Of(Stuff.Leather).Tube(w.Grip, 6, 1, (new(0, from, 0), radius), (new(0, to, 0), radius)).Of(Stuff.Steel);
        s.Bead(w.Trim, new(0, from - 0.01f, 0), radius * 1.7f);
    }

    /// <summary>A blade in the plane of its edge: outline points are (towards the edge, along the blade).</summary>
    private static void Blade(Shape s, uint colour, float thickness, params Vector2[] outline) =>
        s.Placed(default, new(0, -90, 0), () => s.Plate(colour, thickness, Palette.Lighter(colour, 0.55f), outline));

    /// <summary>Thicker and longer than life, to be known from the camera.</summary>
    private static Action<Shape, Style> Bold(Action<Shape, Style> make, float thick, float length) =>
        (s, w) => s.Placed(default, default, new(thick, length, thick), () => make(s, w));

    /// <summary>A slab of steel that comes out of a dragon's mouth.</summary>
    private static void Broadsword(Shape s, Style w)
    {
        Grip(s, w, -0.22f, 0.12f, 0.023f);
        Blade(s, w.Blade, 0.04f, new(-0.06f, 0.16f), new(-0.07f, 0.6f), new(-0.1f, 1), new(-0.17f, 1.34f), new(0.04f, 1.25f), new(0.16f, 1.06f),
            new(0.17f, 0.84f), new(0.125f, 0.5f), new(0.09f, 0.16f));
        Blade(s, Palette.Darker(w.Blade, 0.55f), 0.062f, new(-0.075f, 0.16f), new(-0.085f, 0.6f), new(-0.125f, 1.06f), new(-0.02f, 0.96f), new(0.015f, 0.6f),
            new(0.01f, 0.16f));
        s.Body(w.Trim, 8, 0.8f, new Ring(0.09f, 0.03f, 0.05f), new Ring(0.125f, 0.048f, 0.135f, 0.01f), new Ring(0.16f, 0.046f, 0.1f, 0.01f),
            new Ring(0.25f, 0.036f, 0.075f), new Ring(0.34f, 0.02f, 0.02f, -0.03f));
        s.Tube(w.Trim, 5, 1, (new(0, 0.17f, -0.07f), 0.032f), (new(0, 0.14f, -0.16f), 0.022f), (new(0, 0.04f, -0.2f), 0.004f));
        s.Both(side => s.Bead(w.Gem, new(0.04f, 0.19f, 0), 0.018f + (w.Stage * 0.003f)));
        for (var ring = 0; ring < w.Stage; ring++)
        {
            // Rings along the back ring at every blow.
            s.Tube(w.Trim, 6, 1, (new(-0.016f, 0.48f + (ring * 0.12f), -0.085f - (ring * 0.01f)), 0.032f),
                (new(0.016f, 0.48f + (ring * 0.12f), -0.085f - (ring * 0.01f)), 0.032f));
        }
        s.Tube(w.Gem, 4, 0.6f, (new(0, -0.24f, 0), 0.014f), (new(0.02f, -0.32f, -0.03f), 0.032f), (new(0.01f, -0.46f, -0.05f), 0.008f));
    }

    private static void Sword(Shape s, Style w)
    {
        Grip(s, w, -0.1f, 0.09f, 0.015f);
        s.Body(w.Trim, 8, 0.9f, new Ring(0.085f, 0.02f, 0.075f), new Ring(0.105f, 0.018f, 0.06f));
        Blade(s, w.Blade, 0.02f, new(-0.028f, 0.1f), new(-0.024f, 0.8f), new(0, 0.92f), new(0.024f, 0.8f), new(0.028f, 0.1f));
        s.Bead(w.Gem, new(0, 0.097f, 0), 0.018f + (w.Stage * 0.002f));
        s.Tube(w.Gem, 4, 0.5f, (new(0, -0.11f, 0), 0.01f), (new(0.01f, -0.2f, -0.02f), 0.016f), (new(0, -0.3f, -0.03f), 0.005f));
    }

    private static void ShortBlade(Shape s, Style w)
    {
        Grip(s, w, -0.07f, 0.07f, 0.015f);
        s.Body(w.Trim, 7, 0.9f, new Ring(0.065f, 0.022f, 0.05f), new Ring(0.083f, 0.02f, 0.045f));
        Blade(s, w.Blade, 0.02f, new(-0.03f, 0.08f), new(-0.03f, 0.34f), new(-0.055f, 0.56f), new(-0.02f, 0.66f), new(0.04f, 0.5f), new(0.05f, 0.3f),
            new(0.035f, 0.08f));
        if (w.Stage >= 2)
        {
            Blade(s, w.Trim, 0.016f, new(0.03f, 0.1f), new(0.09f, 0.13f), new(0.05f, 0.17f));
        }
        if (w.Stage >= 3)
        {
            s.Bead(w.Gem, new(0, 0.1f, 0), 0.02f);
        }
        if (w.Stage >= 4)
        {
            Blade(s, w.Trim, 0.016f, new(-0.03f, 0.18f), new(-0.08f, 0.14f), new(-0.03f, 0.1f));
        }
    }

    private static void Staff(Shape s, Style w)
    {
        s.Tube(w.Grip, 7, 1, (new(0, -0.62f, 0), 0.017f), (new(0, 0.62f, 0), 0.019f));
        s.Bead(w.Trim, new(0, -0.63f, 0), 0.03f);
        s.Body(w.Trim, 8, 1, new Ring(0.6f, 0.025f, 0.025f), new Ring(0.66f, 0.045f, 0.045f), new Ring(0.68f, 0.02f, 0.02f));
        s.Ball(w.Gem, new(0, 0.78f, 0), new(0.062f + (w.Stage * 0.004f)), 5, 8);
        var arms = 2 + (w.Stage / 2);
        for (var i = 0; i < arms; i++)
        {
            s.Placed(default, new(0, i * 360f / arms, 0),
                () => s.Tube(w.Trim, 5, 0.6f, (new(0.02f, 0.66f, 0), 0.014f), (new(0.1f, 0.74f, 0), 0.016f), (new(0.105f, 0.85f, 0), 0.013f),
                    (new(0.04f, 0.93f + (w.Stage * 0.01f), 0), 0.004f)));
        }
        s.Both(side => s.Tube(w.Gem, 4, 0.4f, (new(0.03f, 0.64f, 0), 0.01f), (new(0.05f, 0.52f, 0.01f), 0.016f), (new(0.045f, 0.4f, 0), 0.005f)));
    }

    private static void Bow(Shape s, Style w)
    {
        foreach (var end in (int[])[-1, 1])
        {
            s.Tube(w.Grip, 6, 0.7f, (new(0, 0, 0), 0.022f), (new(0, end * 0.2f, -0.015f), 0.022f), (new(0, end * 0.45f, -0.1f), 0.018f),
                (new(0, end * 0.62f, -0.17f), 0.011f), (new(0, end * 0.7f, -0.15f), 0.008f));
            s.Tube(w.Trim, 6, 0.7f, (new(0, end * 0.24f, -0.026f), 0.026f), (new(0, end * 0.3f, -0.045f), 0.026f));
            s.Tube(0xf0ead8, 4, 1, (new(0, end * 0.64f, -0.172f), 0.0035f), (new(0, 0, -0.172f), 0.0035f));
            if (w.Stage >= 3)
            {
                Blade(s, w.Trim, 0.014f, new(0.0f, end * 0.1f), new(0.05f + (w.Stage * 0.01f), end * 0.28f), new(-0.05f, end * 0.36f));
            }
        }
        s.Tube(w.Trim, 7, 1, (new(0, -0.06f, 0), 0.026f), (new(0, 0.06f, 0), 0.026f));
        s.Bead(w.Gem, new(0, 0, 0.022f), 0.014f + (w.Stage * 0.002f));
    }

    private static void Spear(Shape s, Style w)
    {
        s.Tube(w.Grip, 6, 1, (new(0, -0.75f, 0), 0.014f), (new(0, 0.95f, 0), 0.015f));
        s.Bead(w.Trim, new(0, -0.76f, 0), 0.024f);
        s.Body(w.Gem, 8, 1, new Ring(0.8f, 0.055f, 0.055f), new Ring(0.88f, 0.045f, 0.045f), new Ring(0.94f, 0.02f, 0.02f));
        s.Body(w.Trim, 7, 1, new Ring(0.93f, 0.024f, 0.024f), new Ring(0.99f, 0.02f, 0.02f));
        var wide = 0.04f + (w.Stage * 0.004f);
        Blade(s, w.Blade, 0.026f, new(-0.014f, 0.97f), new(-wide, 1.06f), new(-wide * 0.6f, 1.18f), new(0, 1.32f), new(wide * 0.6f, 1.18f), new(wide, 1.06f),
            new(0.014f, 0.97f));
        if (w.Stage >= 3)
        {
            Blade(s, w.Trim, 0.018f, new(0.012f, 0.98f), new(0.08f, 1.05f), new(0.09f, 1.0f), new(0.012f, 0.94f));
            Blade(s, w.Trim, 0.018f, new(-0.012f, 0.94f), new(-0.09f, 1.0f), new(-0.08f, 1.05f), new(-0.012f, 0.98f));
        }
    }

    private static void Halberd(Shape s, Style w)
    {
        Spear(s, w);
        Blade(s, w.Blade, 0.026f, new(0.012f, 0.78f), new(0.012f, 0.92f), new(0.1f, 1.02f), new(0.2f, 0.96f), new(0.22f, 0.82f), new(0.15f, 0.7f),
            new(0.1f, 0.8f));
    }

    /// <summary>Hangs on the left hand: its face looks away from the arm.</summary>
    private static void Shield(Shape s, Style w) => s.Placed(new(-0.06f, 0, 0.02f), new(0, 90, 0), () =>
    {
        Vector2[] outline = [new(-0.2f, 0.3f), new(0, 0.36f), new(0.2f, 0.3f), new(0.23f, 0.05f), new(0.15f, -0.22f), new(0, -0.38f), new(-0.15f, -0.22f),
            new(-0.23f, 0.05f)];
        s.Plate(w.Trim, 0.05f, w.Trim, [.. outline.Select(p => p * 1.08f)]);
        s.Placed(new(0, 0, -0.014f), default, () => s.Plate(w.Grip, 0.06f, Palette.Lighter(w.Grip, 0.15f), outline));
        s.Placed(new(0, 0.02f, -0.04f), new(0, 180, 0), () =>
        {
            s.Dot(w.Trim, default, 0.085f, 0.085f, 8).Dot(w.Gem, new(0, 0, 0.02f), 0.045f, 0.045f, 8);
            for (var stud = 0; stud < w.Stage + 2; stud++)
            {
                var angle = stud * MathF.Tau / (w.Stage + 2);
                s.Dot(w.Trim, new(MathF.Sin(angle) * 0.135f, MathF.Cos(angle) * 0.17f, 0), 0.02f, 0.02f, 6);
            }
        });
    });

    private static void Fan(Shape s, Style w)
    {
        s.Tube(w.Grip, 6, 1, (new(0, -0.1f, 0), 0.014f), (new(0, 0.12f, 0), 0.013f));
        for (var i = -3; i <= 3; i++)
        {
            s.Placed(new(0, 0.1f, i * 0.012f), new(i * 20, 0, 0),
                () => Blade(s, i % 2 == 0 ? 0xf4efe2u : Palette.Mix(0xe6ecec, w.Gem, 0.15f), 0.012f, new(-0.02f, 0), new(-0.05f, 0.2f),
                    new(0, 0.36f + (w.Stage * 0.01f)), new(0.05f, 0.2f), new(0.02f, 0)));
        }
        s.Ball(w.Trim, new(0, 0.12f, 0), new(0.02f, 0.05f, 0.07f), 4, 7).Bead(w.Gem, new(0, 0.13f, 0), 0.03f);
    }

    private static void Hammer(Shape s, Style w)
    {
        s.Tube(w.Grip, 6, 1, (new(0, -0.3f, 0), 0.018f), (new(0, 0.5f, 0), 0.02f));
        s.Placed(new(0, 0.58f, 0), new(90, 0, 0),
            () => s.Body(0x66707a, 8, 0.85f, new Ring(-0.17f, 0.1f, 0.1f), new Ring(-0.14f, 0.12f, 0.12f), new Ring(0.14f, 0.12f, 0.12f),
                new Ring(0.17f, 0.1f, 0.1f))
            .Body(w.Trim, 8, 0.85f, new Ring(-0.03f, 0.127f, 0.127f), new Ring(0.03f, 0.127f, 0.127f)));
    }

    private static void Club(Shape s, Style w) =>
        s.Tube(0x7a5233, 7, 1, (new(0, -0.12f, 0), 0.02f), (new(0, 0.2f, 0), 0.028f), (new(0, 0.6f, 0.01f), 0.055f), (new(0, 0.72f, 0.01f), 0.04f));

    private static void InkBrush(Shape s, Style w) => s
        .Tube(0xb98a4a, 6, 1, (new(0, -0.2f, 0), 0.01f), (new(0, 0.12f, 0), 0.011f))
            .Body(0x2b2422, 6, 1, new Ring(0.11f, 0.014f, 0.014f), new Ring(0.15f, 0.02f, 0.02f), new Ring(0.22f, 0.002f, 0.002f));

    private static void Basket(Shape s, Style w) => s.Placed(new(0, -0.02f, 0), new(-90, 0, 0), () => s
        .Body(0xb98a4a, 9, 1, new Ring(-0.34f, 0.09f, 0.09f), new Ring(-0.2f, 0.13f, 0.13f), new Ring(-0.19f, 0.11f, 0.11f))
        .Tube(0x94641f, 5, 1, (new(-0.12f, -0.2f, 0), 0.012f), (new(-0.08f, -0.04f, 0), 0.012f), (new(0, 0, 0), 0.014f), (new(0.08f, -0.04f, 0), 0.012f),
            (new(0.12f, -0.2f, 0), 0.012f))
        .Bead(0xd4583f, new(0.03f, -0.17f, 0.03f), 0.05f).Bead(0xe6bf55, new(-0.04f, -0.17f, 0.02f), 0.05f).Bead(0x5d8a4e, new(0, -0.17f, -0.05f), 0.05f));

    private static void Fork(Shape s, Style w)
    {
        s.Tube(0x8a6b45, 6, 1, (new(0, -0.7f, 0), 0.014f), (new(0, 0.7f, 0), 0.014f));
        foreach (var z in (float[])[-0.08f, 0, 0.08f])
        {
            s.Tube(0x98a4ac, 5, 1, (new(0, 0.68f, 0), 0.012f), (new(0, 0.76f, z), 0.011f), (new(0, 1, z), 0.004f));
        }
    }

    /// <summary>Its twigs reach the ground before the feet.</summary>
    private static void Broom(Shape s, Style w) => s.Placed(default, new(-30, 0, 0), () => s
        .Tube(0x8a6b45, 6, 1, (new(0, 0.5f, 0), 0.014f), (new(0, -0.6f, 0), 0.015f)).Tube(0xb23a2a, 7, 1, (new(0, -0.57f, 0), 0.03f), (new(0, -0.61f, 0), 0.034f))
        .Tube(0xc9a862, 7, 0.6f, (new(0, -0.55f, 0), 0.022f), (new(0, -0.72f, 0), 0.07f), (new(0, -0.95f, 0), 0.12f)));

    /// <summary>Leans out over the water, where its line hangs down.</summary>
    private static void Rod(Shape s, Style w) => s
        .Tube(0x8a9a4e, 5, 1, (new(0, -0.25f, -0.08f), 0.016f), (new(0, 0.8f, 0.28f), 0.012f), (new(0, 1.4f, 0.7f), 0.005f))
        .Tube(0xf0ead8, 4, 1, (new(0, 1.4f, 0.7f), 0.0035f), (new(0, -0.4f, 1.35f), 0.0035f)).Bead(0xd4402c, new(0, -0.4f, 1.35f), 0.04f);
}
