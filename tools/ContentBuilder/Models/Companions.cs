/*
 * Builds models of wings and hovering artifacts from two tables and writes each to a file of its
 * own. Build walks the tables. A wing row goes through Wings, which sets up the bones, hangs
 * feathers on them with Quill and takes its looping states from Beat. An artifact row brings a
 * delegate that draws into an empty Shape, and Artifact makes that a model with one idle clip.
 * Clips find their bones and nodes by name alone, so a name changed on one side must change on the
 * other.
 */
namespace ContentBuilder;

/// <summary>What heroes carry behind or beside them: wings that beat as they run, and artifacts that hover.</summary>
internal static class Companions
{
    /// <summary>
    /// Wings names the bones with these and Beat names its tracks. Each tip is a child of its wing,
    /// so the wing's turn carries it along and its own comes on top.
    /// </summary>
    private const string Left = "wing_l", LeftTip = "wing_l2", Right = "wing_r", RightTip = "wing_r2";

    /// <summary>Feathers, their edge, and what shines among them.</summary>
    private static readonly (string Name, uint Feather, uint Edge, uint Gem, float Size)[] s_wings =
    [
        ("wing_01", 0xf4efe2, 0xd8cdb4, 0xdba63f, 0.85f), ("wing_02", 0x9cc8e0, 0x4f88b0, 0xf4efe2, 0.95f), ("wing_03", 0xe8b64a, 0xb23a2a, 0xd4583f, 1.05f),
        ("wing_04", 0x8a5fb0, 0x4b2a5e, 0xe8c25c, 1.1f), ("wing_05", 0x2f2a2c, 0xb23a2a, 0xe2533d, 1.2f), ("wing_06", 0xf0a6ae, 0xc65a5a, 0xfaf3e0, 1),
        ("wing_07", 0x8fd4b0, 0x2f7a5a, 0xf8dd94, 1), ("wing_08", 0xfff4d0, 0xdba63f, 0x7fd0f0, 1.2f), ("wing_09", 0xe0603c, 0x7a2018, 0xf8dd94, 0.9f),
        ("wing_10", 0xffd060, 0xff5020, 0xffffff, 1.3f),
    ];

    /// <summary>
    /// The name becomes the file name. Height 0 lies within the thing, not at its foot, because
    /// Artifact turns it about that point. Numbered seals and stamps share one method each, and the
    /// number picks the look.
    /// </summary>
    private static readonly (string Name, Action<Shape> Make)[] s_artifacts =
    [
        ("mirror",
            s =>
                s.Placed(default, new(90, 0, 0),
                    () => s.Body(0xdba63f, 12, 1, new Ring(-0.03f, 0.2f, 0.2f), new Ring(0.03f, 0.2f, 0.2f))
                        .Body(0xbfe4f0, 12, 1, new Ring(-0.036f, 0.15f, 0.15f), new Ring(0.036f, 0.15f, 0.15f))).Bead(0xb23a2a, new(0, 0.22f, 0), 0.03f)),
        ("gourd", s => s.Ball(0xcf7a35, new(0, -0.06f, 0), new(0.14f, 0.14f, 0.14f)).Ball(0xcf7a35, new(0, 0.12f, 0), new(0.085f, 0.085f, 0.085f))
            .Tube(0xb23a2a, 7, 1, (new(0, 0.04f, 0), 0.08f), (new(0, 0.06f, 0), 0.08f))
            .Tube(0x5f3a20, 5, 1, (new(0, 0.18f, 0), 0.02f), (new(0.02f, 0.25f, 0), 0.012f))),
        ("bell",
            s =>
                s.Body(0xdba63f, 10, 1, new Ring(-0.14f, 0.15f, 0.15f), new Ring(-0.08f, 0.12f, 0.12f), new Ring(0.06f, 0.09f, 0.09f),
                    new Ring(0.12f, 0.03f, 0.03f)).Bead(0x7a2018, new(0, -0.16f, 0), 0.035f)
                        .Tube(0xb23a2a, 5, 1, (new(0, 0.12f, 0), 0.012f), (new(0, 0.2f, 0), 0.012f))),
        ("pearl", s => s.Ball(0xcfeaf4, default, new(0.13f, 0.13f, 0.13f), 6, 10).Tube(0xdba63f, 12, 1, (new(0, -0.01f, 0), 0.17f), (new(0, 0.01f, 0), 0.17f))),
        ("seal", s => s.Box(0x3f9470, new(0, -0.12f, 0), new(0.2f, 0.16f, 0.2f)).Box(0xb23a2a, new(0, -0.15f, 0), new(0.21f, 0.04f, 0.21f))
            .Ball(0x74c49c, new(0, 0.09f, 0), new(0.08f, 0.07f, 0.1f))),
        ("seal_0",
            s => s.Ball(0x6f9c84, new(0, -0.04f, 0), new(0.17f, 0.13f, 0.14f), 4, 6).Ball(0x8fae96, new(0.06f, 0.05f, 0.03f), new(0.1f, 0.08f, 0.09f), 3, 5)),
        ("seal_1", s => JadeSeal(s, 1)), ("seal_2", s => JadeSeal(s, 2)), ("seal_3", s => JadeSeal(s, 3)),
        ("stamp_1", s => SmithsStamp(s, 1)), ("stamp_2", s => SmithsStamp(s, 2)), ("stamp_3", s => SmithsStamp(s, 3)),
        ("lantern",
            s =>
                s.Body(0xd4402c, 10, 1, new Ring(-0.13f, 0.07f, 0.07f), new Ring(-0.07f, 0.13f, 0.13f), new Ring(0.05f, 0.13f, 0.13f),
                    new Ring(0.11f, 0.07f, 0.07f)).Tube(0xdba63f, 8, 1, (new(0, 0.11f, 0), 0.075f), (new(0, 0.135f, 0), 0.075f))
                        .Tube(0xdba63f, 8, 1, (new(0, -0.155f, 0), 0.075f), (new(0, -0.13f, 0), 0.075f))
                        .Tube(0x5a2d22, 4, 1, (new(0, 0.13f, 0), 0.008f), (new(0, 0.26f, 0), 0.006f))
                        .Tube(0xf0c050, 5, 0.7f, (new(0, -0.15f, 0), 0.012f), (new(0, -0.22f, 0), 0.024f), (new(0, -0.32f, 0), 0.008f))),
        ("shield", TurtleShield),
        ("censer", s => s.Ball(0xc8963c, new(0, -0.02f, 0), new(0.15f, 0.11f, 0.15f), 6, 10)
            .Tube(0xdba63f, 10, 1, (new(0, 0.05f, 0), 0.15f), (new(0, 0.075f, 0), 0.15f)).Ball(0xc8963c, new(0, 0.08f, 0), new(0.12f, 0.08f, 0.12f), 5, 10)
            .Bead(0xb23a2a, new(0, 0.18f, 0), 0.03f).Tube(0x8a5f22, 5, 1, (new(0.08f, -0.08f, 0.05f), 0.022f), (new(0.11f, -0.19f, 0.07f), 0.016f))
            .Tube(0x8a5f22, 5, 1, (new(-0.08f, -0.08f, 0.05f), 0.022f), (new(-0.11f, -0.19f, 0.07f), 0.016f))
            .Tube(0x8a5f22, 5, 1, (new(0, -0.08f, -0.09f), 0.022f), (new(0, -0.19f, -0.12f), 0.016f))),
        ("banner", s => s.Tube(0x5a2d22, 5, 1, (new(0, -0.25f, 0), 0.012f), (new(0, 0.25f, 0), 0.012f))
            .Sheet(0xb23a2a, new(0.01f, -0.05f, 0), new(0.01f, 0.22f, 0), new(0.22f, 0.2f, 0.02f), new(0.18f, 0.02f, 0.02f))
            .Bead(0xdba63f, new(0, 0.27f, 0), 0.025f)),
    ];

    public static void Build(Output to)
    {
        foreach ((var name, var feather, var edge, var gem, var size) in s_wings)
        {
            to.Write($"Prefab/wing/{name}{ModelFile.Extension}", Wings(name, feather, edge, gem, size).Write);
        }
        foreach ((var name, var make) in s_artifacts)
        {
            to.Write($"Prefab/artifact/{name}{ModelFile.Extension}", Artifact(name, make).Write);
        }
    }

    /// <summary>A shell with its scutes on both sides, and all that a turtle puts out of it.</summary>
    private static void TurtleShield(Shape s)
    {
        // The rim's rings are stacked along y, so Placed tips them by 90 degrees about x to lie
        // round the upright shell. Their second radius, 0.26, then runs upwards and clears the
        // shell's 0.24, as 0.235 clears its 0.21 sideways.
        const uint Shell = 0x2f7a5a, Scute = 0x74c49c, Skin = 0x9cc47a, Gold = 0xdba63f;
        s.Ball(Shell, default, new(0.21f, 0.24f, 0.085f), 6, 12)
            .Placed(default, new(90, 0, 0), () => s.Body(Gold, 14, 1, new Ring(-0.018f, 0.235f, 0.26f), new Ring(0.018f, 0.235f, 0.26f)))
            .Ball(Skin, new(0, 0.31f, 0), new(0.06f, 0.075f, 0.05f)).Ball(Skin, new(0, -0.28f, 0), new(0.02f, 0.05f, 0.02f))
            .Bead(0x2a1d14, new(0.045f, 0.335f, 0), 0.014f).Bead(0x2a1d14, new(-0.045f, 0.335f, 0), 0.014f);
        // One sign serves two axes: it puts the limbs left or right along x, and the scutes on the
        // front or back along z.
        foreach (var side in (float[])[-1, 1])
        {
            s.Ball(Skin, new(side * 0.2f, 0.17f, 0), new(0.065f, 0.05f, 0.03f)).Ball(Skin, new(side * 0.2f, -0.17f, 0), new(0.06f, 0.05f, 0.03f))
                .Ball(Scute, new(0, 0, side * 0.062f), new(0.065f, 0.07f, 0.035f), 3, 6);
            for (var i = 0; i < 6; i++)
            {
                // Six scutes stand 60 degrees apart round the middle one, from the top on: i = 0
                // gives (0, 0.142), i = 1 about (0.106, 0.071).
                var (sin, cos) = MathF.SinCos(i * MathF.PI / 3);
                s.Ball(Scute, new(sin * 0.122f, cos * 0.142f, side * 0.045f), new(0.05f, 0.055f, 0.03f), 3, 6);
            }
        }
    }

    private static ModelFile Wings(string name, uint feather, uint edge, uint gem, float size)
    {
        var bones = new Skeleton();
        // Each tip starts just where its wing ends, so the joint holds when the two turn by
        // different angles. Left repeats Right with x negated, which the mirrored angles in Beat
        // rely on.
        bones.Add("root", "", default, new(0, 0.01f, 0)).Add(Left, "root", new(-0.05f, 0.05f, -0.16f), new(-0.6f, 0.25f, -0.22f))
            .Add(LeftTip, Left, new(-0.6f, 0.25f, -0.22f), new(-1.2f, 0.2f, -0.25f))
            .Add(Right, "root", new(0.05f, 0.05f, -0.16f), new(0.6f, 0.25f, -0.22f)).Add(RightTip, Right, new(0.6f, 0.25f, -0.22f), new(1.2f, 0.2f, -0.25f));
        var s = new Shape(bones) { IsPainted = true };
        // The coordinates in here are written for positive x, whichever side is drawn. The bones
        // must follow the sign of side, or both wings would hang on the same pair.
        s.Both(side =>
        {
            s.On(side > 0 ? Right : Left, side > 0 ? RightTip : LeftTip);
            s.Tube(edge, 6, 1, (new(0.04f, 0.04f, -0.16f), 0.05f), (new(0.32f, 0.26f, -0.2f), 0.045f), (new(0.62f, 0.3f, -0.22f), 0.035f),
                (new(0.95f, 0.2f, -0.24f), 0.015f));
            for (var i = 0; i < 8; i++)
            {
                // Long feathers outside, short ones near the back.
                var share = i / 7f;
                Vector3 root = new(0.12f + (share * 0.8f), 0.14f + (0.16f * MathF.Sin(share * MathF.PI)), -0.18f - (share * 0.05f));
                // The drop below the root follows a piece of a sine that peaks between its ends:
                // about 0.66 for the first feather, 0.76 for i = 3 and 0.57 for the last. The last
                // leans outwards by 0.44 instead of 0.1, which spreads the fan.
                Vector3 tip = root + new Vector3(0.1f + (share * 0.34f), -0.42f - (0.34f * MathF.Sin((0.25f + (share * 0.6f)) * MathF.PI)), -0.06f),
                    wide = new(0.085f, 0.03f, 0);
                Quill(s, i, i % 2 == 0 ? feather : Palette.Mix(feather, edge, 0.25f), root, tip, wide, isSeenInFront: true);
            }
            for (var i = 0; i < 5; i++)
            {
                // Short ones cover their roots behind.
                Vector3 root = new(0.16f + (i * 0.155f), 0.2f + (0.12f * MathF.Sin(i * 0.25f * MathF.PI)), -0.215f - (i * 0.014f));
                // The number runs from 3 to 7 and so stays within the 0 to 7 of the long row.
                // These roots lie further back in z, from -0.215 against -0.18, so they cover the
                // long ones from behind and need just one face.
                Quill(s, i + 3, Palette.Mix(feather, edge, 0.45f), root, root + new Vector3(0.07f + (i * 0.035f), -0.27f, -0.045f), new(0.088f, 0.03f, 0),
                    isSeenInFront: false);
            }
            s.Bead(gem, new(0.32f, 0.27f, -0.16f), 0.035f);
        });
        var model = Assembly.Creature(s, name, bones, size, 0, []);
        model.Materials[0] = Assembly.Painted();
        // Creature must have made a node of this name. Otherwise Find returns null and the build
        // stops here with an exception.
        model.Nodes.Find(node => node.Name == "MeshRenderer")!.Name = "wing_MeshRenderer";
        List<AnimationState> states = [];
        // Each sex gets seven states: a slow idle with spread wings, and six runs that differ in
        // name alone. The empty suffix yields a state called plainly "male" or "female".
        foreach (var sex in (string[])["male", "female"])
        {
            states.Add(Beat($"{sex}_idle", 2.4f, 10, 0));
            states.AddRange(((string[])["_knife_run", "_fazhang_run", "_doubleknife_run", "_bow_run", "_qiangdun_run",
                ""]).Select(run => Beat(sex + run, 0.7f, 26, 22)));
        }
        model.States = states;
        return model;
    }

    private static void Quill(Shape s, int number, uint colour, Vector3 root, Vector3 tip, Vector3 wide, bool isSeenInFront)
    {
        // Here the feather is as wide as at its root, 1.1 and 0.9 making 2, but shifted a little
        // to one side. From here on it narrows to the tip.
        var broad = Vector3.Lerp(root, tip, 0.65f);
        Vector3[] outline = [root - wide, root + wide, broad + (wide * 1.1f), tip, broad - (wide * 0.9f)];
        Vector2[] on = [new(0, 1), new(1, 1), new(1, 0.35f), new(0.46f, 0), new(0, 0.35f)];
        // Corner i takes picture point i, so both arrays must keep the same length and order. The
        // lambda reads the array when it is called, so Lie has to call it before the array is
        // reversed below.
        s.Face(colour, outline).Lie(on.Length, (i, _) => FigurePicture.OnFeather(number, on[i]));
        if (isSeenInFront)
        {
            // The same corners in reverse order make a face that looks the other way. The picture
            // points must turn with them, or the picture would land on the wrong corners.
            Array.Reverse(outline);
            Array.Reverse(on);
            s.Face(colour, outline).Lie(on.Length, (i, _) => FigurePicture.OnFeather(number, on[i]));
        }
    }

    private static AnimationState Beat(string name, float length, float swing, float folded)
    {
        var clip = new ClipBuilder(name, length, loop: true);
        for (var key = 0; key <= 8; key++)
        {
            // Nine keys span one full wave and the last equals the first, so the loop closes. The
            // tip trails by 0.9 radians, about a seventh of a beat. With swing 26, key 2 gives the
            // wing 26 degrees and the tip about 12.9.
            float time = length * key / 8, beat = MathF.Sin(key * MathF.Tau / 8) * swing, tip = MathF.Sin((key * MathF.Tau / 8) - 0.9f) * swing * 0.8f;
            // folded is a steady turn about y that lasts through the beat, halved at the tips. The
            // left side negates both angles, so the wings move as mirror images.
            clip.Rotation(Right, time, 0, folded, beat).Rotation(RightTip, time, 0, folded * 0.5f, tip).Rotation(Left, time, 0, -folded, -beat)
                .Rotation(LeftTip, time, 0, -folded * 0.5f, -tip);
        }
        return new(name, clip.Build());
    }

    /// <summary>A block of jade with a dragon for a handle. The later looks add gold, then horns and a ring of pearls.</summary>
    private static void JadeSeal(Shape s, int look)
    {
        uint jade = look == 3 ? 0xe9f2dc : look == 2 ? 0x4fae84u : 0x6f9c84u, dragon = look == 1 ? Palette.JadeLight : Palette.Gold;
        // The heights build on each other: -0.17 plus 0.025 is -0.145, where the jade starts, and
        // 0.14 more is -0.005, where the dragon's plate starts. Change one and those above must
        // follow.
        s.Box(Palette.Lacquer, new(0, -0.17f, 0), new(0.25f, 0.025f, 0.25f)).Box(jade, new(0, -0.145f, 0), new(0.26f, 0.14f, 0.26f), 0.94f);
        s.Box(dragon, new(0, -0.005f, 0), new(0.2f, 0.02f, 0.2f), 0.9f);
        // One tube draws the body from the thin tail at positive x over a hump to the neck at
        // (-0.07, 0.14), where the head is set on.
        s.Tube(
            dragon, 7, 1, (new(0.12f, 0.1f, 0), 0.004f), (new(0.1f, 0.04f, 0), 0.012f), (new(0.06f, 0.05f, 0), 0.02f), (new(0.03f, 0.1f, 0), 0.026f),
            (new(-0.01f, 0.1f, 0), 0.028f),
            (new(-0.04f, 0.05f, 0), 0.028f), (new(-0.07f, 0.07f, 0), 0.026f), (new(-0.07f, 0.14f, 0), 0.022f));
        s.Ball(dragon, new(-0.095f, 0.16f, 0), new(0.055f, 0.028f, 0.03f));
        foreach (var side in (int[])[-1, 1])
        {
            s.Bead(Palette.Lacquer, new(-0.1f, 0.175f, 0.024f * side), 0.008f);
            s.Tube(Palette.GoldLight, 5, 1, (new(-0.07f, 0.175f, 0.014f * side), 0.008f), (new(-0.03f, 0.19f + (0.015f * look), 0.03f * side), 0.002f));
            Array.ForEach([-0.06f, 0.06f],
                (float x) => s.Tube(dragon, 5, 1, (new(x, 0.055f, 0.01f * side), 0.013f), (new(x - 0.015f, 0.012f, 0.055f * side), 0.011f)));
        }
        // Looks 1 to 3 give 0, 4 and 8 pearls, the latter two 90 and 45 degrees apart. With look 1
        // the loop is not entered, so its zero divisor is never used.
        for (var pearl = 0; pearl < 4 * (look - 1); pearl++)
        {
            var angle = pearl * MathF.Tau / (4 * (look - 1));
            s.Bead(look == 3 ? Palette.LacquerLight : Palette.GoldLight, new(0.23f * MathF.Cos(angle), -0.02f, 0.23f * MathF.Sin(angle)), 0.018f);
        }
    }

    /// <summary>An iron die that is struck with a hammer. The later looks add bands of bronze, then of gold, and a glowing mark.</summary>
    private static void SmithsStamp(Shape s, int look)
    {
        uint iron = look == 3 ? 0x4a4f5c : look == 2 ? 0x5d666eu : 0x727a80u, worn = Palette.Lighter(iron, 0.35f),
            band = look == 1 ? Palette.Darker(iron) : look == 2 ? 0xb0713au : Palette.Gold;
        var mark = look == 3 ? 0xffa040 : look == 2 ? 0xd8602eu : Palette.SteelDark;
        // The mark ends at -0.15, where the iron starts, and the iron at -0.03, where the handle's
        // first ring sits. The band is 0.285 wide against 0.27, so it stands out from the block.
        s.Box(mark, new(0, -0.18f, 0), new(0.22f, 0.03f, 0.22f)).Box(iron, new(0, -0.15f, 0), new(0.27f, 0.12f, 0.27f), 0.92f)
            .Box(band, new(0, -0.11f, 0), new(0.285f, 0.03f, 0.285f), 0.97f);
        s.Body(iron, 8, 1, new Ring(-0.03f, 0.115f, 0.115f), new Ring(0.01f, 0.065f, 0.065f), new Ring(0.12f, 0.06f, 0.06f), new Ring(0.14f, 0.075f, 0.075f));
        s.Body(band, 10, 1, new Ring(0.035f, 0.074f, 0.074f), new Ring(0.065f, 0.074f, 0.074f));
        // Years of blows have spread its head.
        s.Body(worn, 10, 1, new Ring(0.14f, 0.085f, 0.085f), new Ring(0.165f, 0.115f, 0.115f), new Ring(0.185f, 0.105f, 0.105f), new Ring(0.2f, 0.07f, 0.07f));
        foreach (var side in (int[])[-1, 1])
        {
            // The mark also stands on its four sides, for those who hold it the wrong way round.
            s.Box(mark, new(0, -0.085f, 0.124f * side), new(0.1f, 0.035f, 0.02f)).Box(mark, new(0.124f * side, -0.085f, 0), new(0.02f, 0.035f, 0.1f));
            Array.ForEach([-0.12f, 0.12f], (float x) => s.Bead(look == 1 ? worn : Palette.GoldLight, new(x, -0.095f, 0.138f * side), 0.012f));
        }
    }

    private static ModelFile Artifact(string name, Action<Shape> make)
    {
        var shape = new Shape();
        make(shape);
        var model = Assembly.Thing(shape, name);
        // It hovers: the root stays where the game puts it.
        var body = Assembly.Add(model, "body", 0);
        // Mesh and material move from node 0 to its new child. The copy must come first, since the
        // index is gone once node 0 holds -1.
        model.Nodes[body].Mesh = model.Nodes[0].Mesh;
        model.Nodes[body].Materials = [0];
        model.Nodes[0].Mesh = -1;
        model.Nodes[0].Materials = [];
        var clip = new ClipBuilder("idle", 4, loop: true);
        for (var key = 0; key <= 8; key++)
        {
            // Both tracks close the loop after 4 seconds: the height returns to 0, and 360 degrees
            // look the same as none. Key 2, at 1 second, is the highest point, 0.06 up and a
            // quarter turned.
            clip.Position("body", key * 0.5f, new(0, 0.06f * MathF.Sin(key * MathF.Tau / 8), 0)).Rotation("body", key * 0.5f, 0, key * 45, 0);
        }
        model.States = [new("idle", clip.Build())];
        return model;
    }
}
