using static ContentBuilder.Humans;

namespace ContentBuilder;

/// <summary>
/// What people are made of and wear, by the names that figure recipes use. Each piece takes up to three colours: its own, that of its
/// trim, and a third where it has one.
/// </summary>
internal static partial class Wardrobe
{
    public delegate void Piece(Shape s, uint a, uint b, uint c);

    public static readonly Dictionary<string, (uint A, uint B, uint C, Piece Make)> Pieces = new()
    {
        ["hands"] = (0xf2c9a2, 0, 0, Hands),
        ["arms"] = (0xf2c9a2, 0, 0, (s, a, _, _) => s.Of(Stuff.Plain).Both(side => s
            .On(Chest, Of(side, "Clavicle"), Of(side, "UpperArm"), Of(side, "Forearm")).Tube(a, 8, 1, (new(0.13f, 1.315f, -0.002f), 0.05f),
                (new(0.188f, 1.28f, 0), 0.062f), (new(0.212f, 1.2f, 0.002f), 0.059f), (new(0.226f, 1.13f, 0), 0.05f), (new(0.236f, 1.07f, -0.002f), 0.044f),
                (new(0.244f, 1.01f, 0.002f), 0.049f), (new(0.256f, 0.93f, 0.008f), 0.038f), (new(0.264f, 0.87f, 0.014f), 0.029f)))),

        ["topknot"] = (0x2e2320, 0xb23a2a, 0, Topknot),
        ["longhair"] = (0x2e2320, 0xdba63f, 0x3f9470, LongHair),
        ["ponytail"] = (0x2e2320, 0xb23a2a, 0xdba63f, Ponytail),
        ["headband"] = (0xb23a2a, 0xdba63f, 0,
            (s, a, b, _) => s.Of(Stuff.Plain).On(Head).Body(a, 16, 1, new Ring(1.632f, 0.156f, 0.157f, -0.002f), new Ring(1.662f, 0.151f, 0.157f, -0.002f))
            .Dot(b, new(0, 1.648f, 0.16f), 0.024f, 0.02f, 4)),
        ["feathers"] = (0xc9803a, 0xb23a2a, 0, (s, a, b, _) => s.Of(Stuff.Hair).Both(side => s.On(Head).Bead(b, new(0.05f, 1.77f, 0.04f), 0.03f)
            .Tube(a, 4, 0.6f, (new(0.05f, 1.76f, 0.04f), 0.01f), (new(0.1f, 2.02f, 0), 0.02f), (new(0.2f, 2.18f, -0.14f), 0.022f),
                (new(0.3f, 2.17f, -0.36f), 0.017f), (new(0.36f, 1.98f, -0.54f), 0.004f)))),
        ["buns"] = (0x2e2320, 0xd4583f, 0, Buns),
        ["whitehair"] = (0xe6e1d6, 0x8a6b45, 0, Topknot),
        ["loosehair"] = (0x2e2320, 0xdba63f, 0, (s, a, b, _) =>
        {
            Topknot(s, a, b, 0);
            Fringe(s, a, 1.43f);
            BackHair(s, a, 1.12f);
        }
        ),
        ["shorthair"] = (0x2e2320, 0, 0, ShortHair),
        ["mane"] = (0x2e2320, 0, 0, Mane),
        ["bob"] = (0x2e2320, 0xdba63f, 0, Bob),
        ["braid"] = (0x2e2320, 0xb23a2a, 0, Braid),
        ["cloudbun"] = (0x2e2320, 0xdba63f, 0xe07890, CloudBun),
        ["lowbun"] = (0x2e2320, 0x3f9470, 0, LowBun),
        ["tufts"] = (0x2e2320, 0xb23a2a, 0, Tufts),
        ["crown"] = (0xdba63f, 0x3f9470, 0, (s, a, b, _) => s.Of(Stuff.Steel).On(Head)
            .Body(a, 8, 0.8f, new Ring(1.735f, 0.05f, 0.046f, -0.03f), new Ring(1.76f, 0.056f, 0.052f, -0.03f), new Ring(1.83f, 0.07f, 0.044f, -0.034f),
                new Ring(1.815f, 0.03f, 0.02f, -0.034f))
            .Of(Stuff.Plain).Dot(b, new(0, 1.785f, 0.014f), 0.018f, 0.022f, 5)
            .Tube(a, 4, 1, (new(-0.12f, 1.775f, -0.034f), 0.007f), (new(0.12f, 1.775f, -0.034f), 0.007f))),
        ["scholarcap"] = (0x2b2422, 0xdba63f, 0, ScholarCap),
        ["goatee"] = (0x2e2320, 0, 0, Goatee),
        ["bristles"] = (0x2e2320, 0, 0, Bristles),
        ["moustache"] = (0x2e2320, 0, 0,
            (s, a, _, _) => s.Of(Stuff.Hair).On(Head)
                .Both(side => s.Tube(a, 5, 0.6f, (new(0.006f, 1.516f, 0.137f), 0.012f), (new(0.04f, 1.503f, 0.128f), 0.009f),
                    (new(0.062f, 1.478f, 0.112f), 0.003f)))),
        ["beard"] = (0x2e2320, 0, 0, (s, a, _, _) => Beard(s, a, 1.38f, 0.07f)),
        ["longbeard"] = (0x2e2320, 0, 0, (s, a, _, _) => Beard(s, a, 1.2f, 0.075f)),

        ["tunic"] = (0x3a6a94, 0xf0e3c6, 0x7a2018, Tunic),
        ["robe"] = (0x6b8f71, 0xf0e3c6, 0x94641f, (s, a, b, c) =>
        {
            Tunic(s, a, b, c);
            Skirts(s, a, b, 0.14f, 0.7f);
        }
        ),
        ["skirt"] = (0x3a6a94, 0xdba63f, 0, (s, a, b, _) => Skirts(s, a, b, 0.5f, 1)),
        ["longskirt"] = (0xc65a5a, 0xf0e3c6, 0, (s, a, b, _) => Skirts(s, a, b, 0.1f, 1)),
        ["wrap"] = (0xe8b7b0, 0xf6ead4, 0xc65a5a, Wrap),
        ["sleeves"] = (0x3a6a94, 0xf0e3c6, 0, (s, a, b, _) => Sleeves(s, a, b, 0)),
        ["widesleeves"] = (0x6b8f71, 0xf0e3c6, 0, (s, a, b, _) => Sleeves(s, a, b, 0.1f)),
        ["trousers"] = (0x5b4a3c, 0, 0, (s, a, _, _) => s.Of(Stuff.Cloth).Both(side => s.On(Of(side, "Thigh"), Of(side, "Calf"), Hips)
            .Tube(a, 8, 1, (new(0.055f, 0.94f, 0), 0.066f), (new(0.078f, 0.85f, 0), 0.084f), (new(0.098f, 0.68f, 0.005f), 0.086f),
                (new(0.1f, 0.47f, 0.01f), 0.08f), (new(0.1f, 0.36f, 0), 0.06f), (new(0.1f, 0.15f, -0.006f), 0.04f)))),
        ["boots"] = (0x4a3326, 0xdba63f, 0x241a15, Boots),
        ["shoes"] = (0x3a2a22, 0x241a15, 0, (s, a, b, _) => s.Of(Stuff.Leather).Both(side => Shoe(s, side, a, b))),

        ["armour"] = (0x8f9aa2, 0xb23a2a, 0xdba63f, Armour),
        ["leather"] = (0x8a5a36, 0x4a3326, 0xdba63f, Armour),
        ["shoulders"] = (0x8f9aa2, 0xdba63f, 0, Shoulders),
        ["bracers"] = (0x8a5a36, 0xdba63f, 0, (s, a, b, _) => s.Of(Stuff.Leather).Both(side => s.On(Of(side, "Forearm"))
            .Tube(a, 8, 1, (new(0.238f, 1.05f, -0.004f), 0.07f), (new(0.264f, 0.875f, 0.012f), 0.052f))
            .Tube(b, 8, 1, (new(0.235f, 1.07f, -0.006f), 0.078f), (new(0.239f, 1.04f, -0.003f), 0.072f)))),
        ["pauldron"] = (0x8f9aa2, 0xdba63f, 0, (s, a, b, _) => s.Both(side => Pauldron(s, side, a, b, side < 0 ? 3 : 1))),
        ["breastplate"] = (0x8f9aa2, 0xdba63f, 0x3f9470, Breastplate),
        ["belt"] = (0x4a3326, 0xdba63f, 0xb23a2a, WarBelt),
        ["greaves"] = (0x8f9aa2, 0xdba63f, 0, (s, a, b, _) => s.Of(Stuff.Steel).Both(side => s.On(Of(side, "Calf"))
            .Tube(a, 6, 0.8f, (new(0.1f, 0.13f, 0.025f), 0.042f), (new(0.1f, 0.33f, 0.04f), 0.066f), (new(0.1f, 0.45f, 0.052f), 0.062f),
                (new(0.1f, 0.54f, 0.085f), 0.008f)).Dot(b, new(0.1f, 0.43f, 0.1f), 0.03f, 0.045f, 4))),
        ["scarf"] = (0xb23a2a, 0xdba63f, 0, Scarf),
        ["tassets"] = (0x8f9aa2, 0xdba63f, 0, Tassets),
        ["cape"] = (0xb23a2a, 0xdba63f, 0, CapeOf),
        ["apron"] = (0xe8dcc0, 0x94641f, 0, (s, a, b, _) => s.Of(Stuff.Plain).On(Hips, Front)
            .Sheet(a, new(-0.09f, 1.04f, 0.142f), new(0.09f, 1.04f, 0.142f), new(0.12f, 0.86f, 0.215f), new(0.13f, 0.58f, 0.26f), new(-0.13f, 0.58f, 0.26f),
                new(-0.12f, 0.86f, 0.215f))),
        ["sash"] = (0xb23a2a, 0xdba63f, 0, (s, a, b, _) => s.Of(Stuff.Cloth).On(Hips, Waist)
            .Body(a, 12, 1, new Ring(1.0f, 0.145f, 0.122f), new Ring(1.06f, 0.142f, 0.12f))
            .Placed(new(0.05f, 0.98f, 0.12f), new(0, 0, 8),
                () => s.On(Front, Hips).Tube(a, 5, 0.4f, (new(0, 0.04f, 0), 0.025f), (new(0.01f, -0.12f, 0.06f), 0.028f), (new(0, -0.34f, 0.095f), 0.02f)))),

        ["helmet"] = (0x9aa5ad, 0xb23a2a, 0xdba63f, Helmet),
        ["crownhelm"] = (0xdba63f, 0xb23a2a, 0x3f9470, (s, a, b, c) =>
        {
            Helmet(s, a, b, c);
            s.On(Head)
                .Both(side => s.Tube(a, 5, 0.5f, (new(0.04f, 1.68f, 0.12f), 0.018f), (new(0.11f, 1.79f, 0.1f), 0.016f), (new(0.13f, 1.88f, 0.06f), 0.004f)));
        }
        ),
        ["officialhat"] = (0x2b2422, 0xdba63f, 0, OfficialHat),
        ["strawhat"] = (0xd9b970, 0xa98442, 0, (s, a, b, _) => Scalp(s, s.Hair, 0.97f).Of(Stuff.Scales)
            .Body(a, 14, 1, new Ring(1.62f, 0.3f, 0.3f), new Ring(1.635f, 0.295f, 0.295f), new Ring(1.72f, 0.16f, 0.16f), new Ring(1.82f, 0.02f, 0.02f))
            .Tube(b, 14, 1, (new(0, 1.66f, 0), 0.262f), (new(0, 1.672f, 0), 0.242f))),
        ["headscarf"] = (0xdba63f, 0xb23a2a, 0, (s, a, b, _) => Scalp(s, s.Hair, 0.97f).Of(Stuff.Cloth)
            .Body(a, 12, 1, new Ring(1.622f, 0.15f, 0.154f, -0.006f, b), new Ring(1.64f, 0.153f, 0.157f, -0.006f), new Ring(1.69f, 0.134f, 0.14f, -0.008f),
                new Ring(1.745f, 0.085f, 0.095f, -0.012f), new Ring(1.77f, 0.03f, 0.035f, -0.015f))
            .Tube(a, 5, 0.6f, (new(0.02f, 1.62f, -0.15f), 0.02f), (new(0.06f, 1.54f, -0.19f), 0.028f), (new(0.07f, 1.44f, -0.19f), 0.01f))),
    };

    /// <summary>Loose fists, which can hold a grip.</summary>
    private static void Hands(Shape s, uint skin, uint b, uint c) => s.Of(Stuff.Plain).Both(side =>
    {
        s.On(Of(side, "Forearm"), Of(side, "Hand")).Tube(skin, 6, 1, (new(0.255f, 0.93f, 0.01f), 0.034f), (new(0.265f, 0.85f, 0.015f), 0.028f));
        s.On(Of(side, "Hand")).Body(skin, 6, 0.8f, new Ring(new Vector3(0.284f, 0.785f, 0.022f), 0.018f, 0.046f),
            new Ring(new Vector3(0.276f, 0.825f, 0.02f), 0.025f, 0.044f), new Ring(new Vector3(0.266f, 0.865f, 0.015f), 0.024f, 0.028f));
        for (var finger = 0; finger < 3; finger++)
        {
            var z = -0.006f + (finger * 0.028f);
            s.Tube(Palette.Mix(skin, 0xc07a5a, finger % 2 * 0.2f), 4, 1.15f, (new(0.287f, 0.795f, z), 0.017f), (new(0.279f, 0.755f, z), 0.017f),
                (new(0.248f, 0.76f, z), 0.013f));
        }
        s.Tube(skin, 4, 1, (new(0.262f, 0.84f, 0.04f), 0.02f), (new(0.25f, 0.81f, 0.068f), 0.016f), (new(0.248f, 0.778f, 0.07f), 0.012f));
    });

    private static void Tunic(Shape s, uint cloth, uint collar, uint belt)
    {
        s.Of(Stuff.Cloth);
        s.On(Hips, Waist, Chest).Body(cloth, 12, 0.9f,
            new Ring(0.86f, 0.11f, 0.09f), new Ring(0.94f, 0.136f, 0.112f), new Ring(1.04f, 0.118f, 0.1f, 0, Palette.Darker(cloth, 0.2f)),
            new Ring(1.14f, 0.146f, 0.114f), new Ring(1.25f, 0.174f, 0.122f),
            new Ring(1.315f, 0.168f, 0.104f, -0.004f), new Ring(1.36f, 0.115f, 0.08f, -0.008f, Palette.Lighter(cloth, 0.1f)),
            new Ring(1.392f, 0.055f, 0.055f, -0.008f));
        s.Of(Stuff.Leather).On(Waist, Hips).Body(belt, 12, 0.9f, new Ring(0.985f, 0.138f, 0.118f), new Ring(1.065f, 0.13f, 0.11f));
        s.Ball(0xdba63f, new(0, 1.04f, 0.114f), new(0.024f, 0.022f, 0.012f), 4, 7);
        Collar(s, collar);
    }

    private static void Collar(Shape s, uint colour)
    {
        s.Of(Stuff.Plain).On(Waist, Chest);
        s.Tube(colour, 5, 0.45f, (new(0.075f, 1.385f, -0.03f), 0.02f), (new(0.058f, 1.362f, 0.062f), 0.022f), (new(0.012f, 1.28f, 0.118f), 0.022f),
            (new(-0.07f, 1.13f, 0.11f), 0.02f), (new(-0.09f, 1.05f, 0.078f), 0.018f));
        s.Tube(colour, 5, 0.45f, (new(-0.075f, 1.385f, -0.03f), 0.02f), (new(-0.058f, 1.362f, 0.062f), 0.022f), (new(0.0f, 1.29f, 0.113f), 0.02f));
        s.Tube(colour, 6, 0.45f, (new(0.076f, 1.385f, -0.028f), 0.019f), (new(0, 1.39f, -0.075f), 0.022f), (new(-0.076f, 1.385f, -0.028f), 0.019f));
    }

    private static void Wrap(Shape s, uint cloth, uint collar, uint sash)
    {
        s.Of(Stuff.Cloth);
        s.On(Hips, Waist, Chest).Body(cloth, 12, 0.95f,
            new Ring(0.88f, 0.12f, 0.1f), new Ring(0.95f, 0.132f, 0.108f), new Ring(1.06f, 0.098f, 0.084f), new Ring(1.14f, 0.116f, 0.096f),
            new Ring(1.23f, 0.145f, 0.13f, 0.012f),
            new Ring(1.31f, 0.15f, 0.095f), new Ring(1.385f, 0.06f, 0.058f, -0.006f));
        s.On(Waist, Hips).Body(sash, 12, 0.95f, new Ring(0.985f, 0.14f, 0.118f), new Ring(1.055f, 0.108f, 0.094f), new Ring(1.12f, 0.118f, 0.101f));
        s.On(Hips, Front).Tube(sash, 5, 0.4f, (new(0.03f, 1.02f, 0.115f), 0.022f), (new(0.04f, 0.86f, 0.185f), 0.024f), (new(0.035f, 0.56f, 0.225f), 0.016f));
        s.Placed(default, default, new(0.96f, 1, 1.13f), () => Collar(s, collar));
    }

    /// <summary>Wide ones hang behind the forearm, as a bag.</summary>
    private static void Sleeves(Shape s, uint cloth, uint cuff, float wide) => s.Of(Stuff.Cloth).Both(side =>
    {
        Ring At(float x, float y, float radius, float bag = 0, uint? colour = null) =>
            new(new Vector3(x, y, 0.004f - (bag * wide * 0.75f)), radius + (bag * wide * 0.2f), radius + (bag * wide), colour);
        var inside = Palette.Darker(cloth, 0.5f);
        s.On(Of(side, "UpperArm"), Of(side, "Forearm")).Body(cloth, 8, 1, At(0.26f, 0.9f, 0.03f, 0.8f, inside), At(0.263f, 0.87f, 0.044f, 1, cuff),
            At(0.259f, 0.905f, 0.045f, 1, cuff), At(0.258f, 0.91f, 0.044f, 1),
            At(0.246f, 1, 0.053f, 0.65f), At(0.235f, 1.08f, 0.052f, 0.3f, Palette.Darker(cloth, 0.12f)), At(0.21f, 1.2f, 0.06f, 0.05f));
        s.On(Chest, Of(side, "Clavicle"), Of(side, "UpperArm")).Tube(cloth, 8, 1, (new(0.08f, 1.325f, -0.004f), 0.048f), (new(0.172f, 1.288f, -0.002f), 0.064f),
            (new(0.205f, 1.23f, 0.002f), 0.065f), (new(0.218f, 1.165f, 0.004f), 0.056f));
    });

    private static void Shoe(Shape s, int side, uint leather, uint sole) => s.On(Of(side, "Calf"), Of(side, "Foot"), Of(side, "Toe0"))
        .Placed(new(0.1f, 0, 0), default, () => s
            .Body(leather, 9, 0.9f, new Ring(0.018f, 0.05f, 0.105f, 0.045f), new Ring(0.05f, 0.052f, 0.105f, 0.042f), new Ring(0.08f, 0.047f, 0.075f, 0.012f),
                new Ring(0.13f, 0.046f, 0.05f, -0.008f), new Ring(0.17f, 0.05f, 0.052f, -0.008f))
            .Body(sole, 9, 0.9f, new Ring(0, 0.05f, 0.108f, 0.045f), new Ring(0.022f, 0.054f, 0.112f, 0.045f)));

    private static void Boots(Shape s, uint leather, uint trim, uint sole) => s.Of(Stuff.Leather).Both(side =>
    {
        Shoe(s, side, leather, sole);
        s.On(Of(side, "Calf"), Of(side, "Foot"))
            .Tube(leather, 9, 1, (new(0.1f, 0.1f, -0.008f), 0.052f), (new(0.1f, 0.24f, -0.004f), 0.066f), (new(0.1f, 0.38f, 0.004f), 0.078f));
        s.On(Of(side, "Calf")).Tube(trim, 9, 1, (new(0.1f, 0.365f, 0.003f), 0.08f), (new(0.1f, 0.395f, 0.005f), 0.082f));
    });

    private static void Armour(Shape s, uint metal, uint cloth, uint trim)
    {
        s.Of(Stuff.Scales);
        s.On(Waist, Chest);
        for (var row = 0; row < 3; row++)
        {
            float y = 1.06f + (row * 0.045f), swell = row * 0.012f;
            s.Body(metal, 12, 0.9f, new Ring(y, 0.144f + swell, 0.124f + (swell * 0.6f), 0, Palette.Lighter(metal, 0.2f)),
                new Ring(y + 0.055f, 0.146f + swell, 0.118f + (swell * 0.6f), 0, Palette.Darker(metal, 0.35f)));
        }
        Breastplate(s, metal, trim, cloth);
        WarBelt(s, cloth, trim, cloth);
    }

    /// <summary>Over chest and back, with a round mirror in front and behind.</summary>
    private static void Breastplate(Shape s, uint metal, uint trim, uint jewel)
    {
        s.Of(Stuff.Steel).On(Chest).Body(metal, 12, 0.9f, new Ring(1.16f, 0.162f, 0.136f, 0.004f, trim), new Ring(1.18f, 0.168f, 0.142f, 0.004f, trim),
            new Ring(1.184f, 0.166f, 0.138f, 0.004f, Palette.Darker(metal, 0.25f)),
            new Ring(1.25f, 0.183f, 0.148f, 0.006f), new Ring(1.31f, 0.172f, 0.128f, 0, Palette.Lighter(metal, 0.3f)), new Ring(1.345f, 0.13f, 0.1f));
        foreach (var turn in (int[])[0, 180])
        {
            s.Placed(new(0, 1.245f, 0.006f), new(0, turn, 0),
                () => s.Dot(trim, new(0, 0, 0.151f), 0.056f, 0.056f, 10).Dot(jewel, new(0, 0, 0.166f), 0.028f, 0.028f));
        }
        s.Both(side => s.Tube(trim, 4, 0.6f, (new(0.085f, 1.28f, 0.13f), 0.016f), (new(0.1f, 1.355f, 0.07f), 0.02f), (new(0.105f, 1.378f, -0.02f), 0.02f),
            (new(0.085f, 1.3f, -0.122f), 0.016f)));
    }

    /// <summary>Broad, with a beast's face for a buckle.</summary>
    private static void WarBelt(Shape s, uint leather, uint metal, uint cord)
    {
        s.Of(Stuff.Leather);
        s.On(Waist, Hips).Body(leather, 12, 0.9f, new Ring(0.97f, 0.158f, 0.136f, 0, metal), new Ring(0.984f, 0.158f, 0.136f, 0, metal),
            new Ring(0.986f, 0.155f, 0.133f), new Ring(1.075f, 0.143f, 0.123f));
        s.Ball(metal, new(0, 1.02f, 0.132f), new(0.058f, 0.056f, 0.028f), 4, 7)
            .Both(side => s.Dot(cord, new(0.022f, 1.032f, 0.158f), 0.011f, 0.008f, 4)
                .Tube(metal, 4, 1, (new(0.035f, 1.05f, 0.135f), 0.018f), (new(0.075f, 1.092f, 0.13f), 0.003f)));
    }

    private static void Shoulders(Shape s, uint metal, uint trim, uint c) => s.Both(side => Pauldron(s, side, metal, trim, 3));

    /// <summary>A dome on the shoulder, and plates below it.</summary>
    private static void Pauldron(Shape s, int side, uint metal, uint trim, int plates)
    {
        s.Of(Stuff.Steel);
        s.On(_ => [(Of(side, "UpperArm"), 0.65f), (Of(side, "Clavicle"), 0.35f)]);
        for (var row = 0; row < plates; row++)
        {
            var size = (plates > 1 ? 1.1f : 0.85f) - (row * 0.14f);
            s.Placed(new(0.2f + (row * 0.022f), 1.312f - (row * 0.055f), 0), new(0, 0, -24 - (row * 6)), new(size), () => s.Body(metal, 9, 0.9f,
                new Ring(-0.03f, 0.08f, 0.08f, 0, Palette.Darker(metal, 0.6f)), new Ring(-0.03f, 0.108f, 0.104f, 0, trim),
                new Ring(-0.01f, 0.1f, 0.099f, 0, trim), new Ring(-0.008f, 0.096f, 0.095f, 0, Palette.Darker(metal, 0.2f)),
                new Ring(0.035f, 0.074f, 0.076f), new Ring(0.06f, 0.03f, 0.034f, 0, Palette.Lighter(metal, 0.35f))));
        }
        if (plates > 1)
        {
            s.Tube(trim, 5, 1, (new(0.225f, 1.355f, 0), 0.03f), (new(0.285f, 1.375f, 0), 0.02f), (new(0.325f, 1.425f, 0), 0.003f));
        }
    }

    private static void Helmet(Shape s, uint metal, uint plume, uint trim)
    {
        s.Of(Stuff.Steel);
        s.On(Head).Body(metal, 12, 0.95f, new Ring(1.618f, 0.15f, 0.156f, -0.004f), new Ring(1.66f, 0.147f, 0.153f, -0.004f),
            new Ring(1.72f, 0.115f, 0.122f, -0.006f), new Ring(1.765f, 0.05f, 0.055f, -0.008f), new Ring(1.79f, 0.015f, 0.015f, -0.008f));
        s.Body(trim, 12, 0.95f, new Ring(1.612f, 0.157f, 0.163f, -0.004f), new Ring(1.634f, 0.156f, 0.162f, -0.004f));
        s.Ball(trim, new(0, 1.665f, 0.15f), new(0.024f, 0.032f, 0.012f), 4, 7);
        s.Body(Palette.Darker(metal, 0.1f), 10, 0.95f, new Ring(1.44f, 0.155f, 0.075f, -0.11f), new Ring(1.53f, 0.15f, 0.085f, -0.088f),
            new Ring(1.625f, 0.146f, 0.1f, -0.05f));
        s.Both(side => s.Tube(Palette.Darker(metal, 0.1f), 6, 0.4f, (new(0.142f, 1.61f, 0.02f), 0.04f), (new(0.142f, 1.53f, 0.03f), 0.038f),
            (new(0.118f, 1.47f, 0.045f), 0.018f)));
        s.Tube(trim, 6, 1, (new(0, 1.77f, -0.008f), 0.014f), (new(0, 1.83f, -0.008f), 0.008f));
        s.Of(Stuff.Hair).On(Head, Hair).Tube(plume, 7, 0.6f, (new(0, 1.82f, -0.008f), 0.016f), (new(0, 1.9f, -0.03f), 0.046f), (new(0, 1.9f, -0.12f), 0.058f),
            (new(0, 1.78f, -0.21f), 0.052f), (new(0, 1.56f, -0.25f), 0.008f));
    }

    private static void OfficialHat(Shape s, uint cloth, uint trim, uint c)
    {
        Scalp(s, s.Hair);
        s.Of(Stuff.Plain).On(Head).Body(cloth, 10, 0.7f, new Ring(1.625f, 0.146f, 0.152f), new Ring(1.7f, 0.142f, 0.148f), new Ring(1.715f, 0.12f, 0.12f));
        s.Body(cloth, 8, 0.7f, new Ring(1.7f, 0.11f, 0.07f, -0.05f), new Ring(1.83f, 0.1f, 0.06f, -0.06f));
        s.Body(trim, 10, 0.7f, new Ring(1.625f, 0.149f, 0.155f), new Ring(1.645f, 0.149f, 0.155f));
        s.Both(side => s.Tube(cloth, 6, 0.3f, (new(0.1f, 1.68f, -0.12f), 0.012f), (new(0.22f, 1.69f, -0.13f), 0.03f), (new(0.33f, 1.675f, -0.14f), 0.02f)));
    }
}
