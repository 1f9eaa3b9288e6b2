using System.Numerics;
using static ContentBuilder.Humans;

namespace ContentBuilder;

/// <summary>
/// What people are made of and wear, by the names that figure recipes use. Each piece takes up to three colours: its own, that of its
/// trim, and a third where it has one.
/// </summary>
internal static class Wardrobe
{
    public delegate void Piece(Shape s, uint a, uint b, uint c);

    public static readonly Dictionary<string, (uint A, uint B, uint C, Piece Make)> Pieces = new()
    {
        ["head"] = (0xf2c9a2, 0x33241c, 0xd98c78, Face),
        ["hands"] = (0xf2c9a2, 0, 0, Hands),

        ["topknot"] = (0x2e2320, 0xb23a2a, 0, Topknot),
        ["longhair"] = (0x2e2320, 0xdba63f, 0x3f9470, LongHair),
        ["buns"] = (0x2e2320, 0xd4583f, 0, Buns),
        ["whitehair"] = (0xe6e1d6, 0x8a6b45, 0, Topknot),
        ["loosehair"] = (0x2e2320, 0xdba63f, 0, (s, a, b, _) =>
        {
            Topknot(s, a, b, 0);
            BackHair(s, a, 1.12f);
        }
        ),
        ["moustache"] = (0x2e2320, 0, 0, (s, a, _, _) => s.On(Head).Both(side => s.Tube(a, 5, 0.6f, (new(0.006f, 1.516f, 0.137f), 0.012f), (new(0.04f, 1.503f, 0.128f), 0.009f), (new(0.062f, 1.478f, 0.112f), 0.003f)))),
        ["beard"] = (0x2e2320, 0, 0, (s, a, _, _) => Beard(s, a, 1.38f, 0.07f)),
        ["longbeard"] = (0x2e2320, 0, 0, (s, a, _, _) => Beard(s, a, 1.2f, 0.075f)),

        ["tunic"] = (0x3a6a94, 0xf0e3c6, 0x7a2018, Tunic),
        ["robe"] = (0x6b8f71, 0xf0e3c6, 0x94641f, (s, a, b, c) =>
        {
            Tunic(s, a, b, c);
            Skirts(s, a, b, 0.16f, 1.12f);
        }
        ),
        ["skirt"] = (0x3a6a94, 0xdba63f, 0, (s, a, b, _) => Skirts(s, a, b, 0.5f, 1)),
        ["longskirt"] = (0xc65a5a, 0xf0e3c6, 0, (s, a, b, _) => Skirts(s, a, b, 0.12f, 1.22f)),
        ["wrap"] = (0xe8b7b0, 0xf6ead4, 0xc65a5a, Wrap),
        ["sleeves"] = (0x3a6a94, 0xf0e3c6, 0, (s, a, b, _) => Sleeves(s, a, b, 0.028f)),
        ["widesleeves"] = (0x6b8f71, 0xf0e3c6, 0, (s, a, b, _) => Sleeves(s, a, b, 0.1f)),
        ["trousers"] = (0x5b4a3c, 0, 0, (s, a, _, _) => s.Both(side => s.On(Of(side, "Thigh"), Of(side, "Calf"), Hips)
            .Tube(a, 8, 1, (new(0.062f, 0.94f, 0), 0.072f), (new(0.08f, 0.85f, 0), 0.09f), (new(0.1f, 0.7f, 0.005f), 0.088f), (new(0.1f, 0.48f, 0.01f), 0.072f), (new(0.1f, 0.3f, 0), 0.068f), (new(0.1f, 0.16f, 0), 0.05f)))),
        ["boots"] = (0x4a3326, 0xdba63f, 0x241a15, Boots),
        ["shoes"] = (0x3a2a22, 0x241a15, 0, (s, a, b, _) => s.Both(side => Shoe(s, side, a, b))),

        ["armour"] = (0x8f9aa2, 0xb23a2a, 0xdba63f, Armour),
        ["leather"] = (0x8a5a36, 0x4a3326, 0xdba63f, Armour),
        ["shoulders"] = (0x8f9aa2, 0xdba63f, 0, Shoulders),
        ["bracers"] = (0x8a5a36, 0xdba63f, 0, (s, a, b, _) => s.Both(side => s.On(Of(side, "Forearm"))
            .Tube(a, 8, 1, (new(0.243f, 1.02f, 0), 0.058f), (new(0.262f, 0.885f, 0.012f), 0.047f))
            .Tube(b, 8, 1, (new(0.24f, 1.035f, 0), 0.061f), (new(0.243f, 1.015f, 0), 0.061f)))),
        ["tassets"] = (0x8f9aa2, 0xdba63f, 0, Tassets),
        ["cape"] = (0xb23a2a, 0xdba63f, 0, CapeOf),
        ["apron"] = (0xe8dcc0, 0x94641f, 0, (s, a, b, _) => s.On(Hips, Front)
            .Sheet(a, new(-0.1f, 1.06f, 0.125f), new(0.1f, 1.06f, 0.125f), new(0.13f, 0.8f, 0.185f), new(0.14f, 0.58f, 0.215f), new(-0.14f, 0.58f, 0.215f), new(-0.13f, 0.8f, 0.185f))),
        ["sash"] = (0xb23a2a, 0xdba63f, 0, (s, a, b, _) => s.On(Hips, Waist)
            .Body(a, 12, 1, new Ring(1.0f, 0.145f, 0.122f), new Ring(1.06f, 0.142f, 0.12f))
            .Placed(new(0.05f, 0.98f, 0.12f), new(0, 0, 8), () => s.On(Front, Hips).Tube(a, 5, 0.4f, (new(0, 0.04f, 0), 0.025f), (new(0.01f, -0.15f, 0.03f), 0.028f), (new(0, -0.34f, 0.06f), 0.02f)))),

        ["helmet"] = (0x9aa5ad, 0xb23a2a, 0xdba63f, Helmet),
        ["crownhelm"] = (0xdba63f, 0xb23a2a, 0x3f9470, (s, a, b, c) =>
        {
            Helmet(s, a, b, c);
            s.On(Head).Both(side => s.Tube(a, 5, 0.5f, (new(0.04f, 1.68f, 0.12f), 0.018f), (new(0.11f, 1.79f, 0.1f), 0.016f), (new(0.13f, 1.88f, 0.06f), 0.004f)));
        }
        ),
        ["officialhat"] = (0x2b2422, 0xdba63f, 0, OfficialHat),
        ["strawhat"] = (0xd9b970, 0xa98442, 0, (s, a, b, _) => s.On(Head)
            .Body(a, 14, 1, new Ring(1.62f, 0.3f, 0.3f), new Ring(1.635f, 0.295f, 0.295f), new Ring(1.72f, 0.16f, 0.16f), new Ring(1.82f, 0.02f, 0.02f))
            .Tube(b, 14, 1, (new(0, 1.66f, 0), 0.262f), (new(0, 1.672f, 0), 0.242f))),
        ["headscarf"] = (0xdba63f, 0xb23a2a, 0, (s, a, b, _) => s.On(Head)
            .Body(a, 12, 1, new Ring(1.6f, 0.142f, 0.15f, -0.004f), new Ring(1.65f, 0.136f, 0.145f, -0.006f), new Ring(1.71f, 0.085f, 0.1f, -0.012f), new Ring(1.735f, 0.03f, 0.035f, -0.015f))
            .Tube(a, 5, 0.6f, (new(0.02f, 1.62f, -0.15f), 0.02f), (new(0.06f, 1.54f, -0.19f), 0.028f), (new(0.07f, 1.44f, -0.19f), 0.01f))),
    };

    private static void Face(Shape s, uint skin, uint ink, uint lips)
    {
        s.On(Neck, Head).Tube(skin, 8, 1, (new(0, 1.34f, -0.005f), 0.06f), (new(0, 1.46f, 0), 0.056f));
        s.On(Head).Body(skin, 12, 0.95f,
            new Ring(1.425f, 0.04f, 0.045f, 0.03f), new Ring(1.45f, 0.082f, 0.088f, 0.022f), new Ring(1.5f, 0.115f, 0.118f, 0.008f), new Ring(1.56f, 0.13f, 0.13f),
            new Ring(1.63f, 0.128f, 0.132f, -0.004f), new Ring(1.69f, 0.098f, 0.108f, -0.008f), new Ring(1.725f, 0.045f, 0.05f, -0.01f));
        s.Ball(skin, new(0, 1.535f, 0.134f), new(0.013f, 0.016f, 0.014f), 4, 6);
        s.Tube(lips, 5, 0.5f, (new(-0.022f, 1.489f, 0.124f), 0.003f), (new(0, 1.486f, 0.128f), 0.007f), (new(0.022f, 1.489f, 0.124f), 0.003f));
        s.Both(side =>
        {
            s.Ball(skin, new(0.13f, 1.555f, -0.005f), new(0.014f, 0.03f, 0.02f), 4, 6);
            s.Placed(new(0.048f, 1.562f, 0.122f), new(0, 14, 0), () => s
                .Dot(0xfdfaf2, default, 0.024f, 0.021f)
                .Dot(ink, new(-0.002f, 0, 0.0045f), 0.0145f, 0.0185f)
                .Dot(0xffffff, new(-0.006f, 0.007f, 0.0105f), 0.0045f, 0.0055f, 5));
            s.Tube(ink, 5, 0.6f, (new(0.022f, 1.597f, 0.124f), 0.005f), (new(0.05f, 1.604f, 0.12f), 0.0065f), (new(0.08f, 1.595f, 0.1f), 0.003f));
        });
    }

    private static void Hands(Shape s, uint skin, uint b, uint c) => s.Both(side =>
    {
        s.On(Of(side, "Forearm"), Of(side, "Hand")).Tube(skin, 7, 1, (new(0.255f, 0.93f, 0.01f), 0.034f), (new(0.265f, 0.86f, 0.015f), 0.031f));
        s.On(Of(side, "Hand")).Ball(skin, new(0.271f, 0.8f, 0.022f), new(0.03f, 0.052f, 0.042f), 5, 7);
        s.Tube(skin, 5, 1, (new(0.258f, 0.825f, 0.05f), 0.015f), (new(0.25f, 0.79f, 0.068f), 0.012f));
    });

    private static void Scalp(Shape s, uint hair)
    {
        s.On(Head).Body(hair, 12, 0.95f,
            new Ring(1.5f, 0.085f, 0.05f, -0.095f), new Ring(1.56f, 0.132f, 0.085f, -0.062f), new Ring(1.61f, 0.139f, 0.118f, -0.03f),
            new Ring(1.65f, 0.138f, 0.142f, -0.006f), new Ring(1.7f, 0.112f, 0.12f, -0.006f), new Ring(1.742f, 0.05f, 0.055f, -0.01f));
        s.Both(side => s.Tube(hair, 5, 0.7f, (new(0.118f, 1.62f, 0.05f), 0.024f), (new(0.128f, 1.56f, 0.042f), 0.016f), (new(0.124f, 1.505f, 0.035f), 0.004f)));
    }

    private static void Topknot(Shape s, uint hair, uint band, uint c)
    {
        Scalp(s, hair);
        s.Tube(band, 8, 1, (new(0, 1.735f, -0.03f), 0.038f), (new(0, 1.762f, -0.032f), 0.034f));
        s.Ball(hair, new(0, 1.795f, -0.034f), new(0.05f, 0.044f, 0.05f));
        s.Tube(0xdba63f, 5, 1, (new(-0.08f, 1.785f, -0.034f), 0.006f), (new(0.08f, 1.785f, -0.034f), 0.006f));
    }

    private static void BackHair(Shape s, uint hair, float end) => s.On(Head, Hair, Chest).Body(hair, 9, 0.9f,
        new Ring(end, 0.03f, 0.012f, -0.155f), new Ring(end + 0.06f, 0.075f, 0.025f, -0.158f), new Ring(1.36f, 0.105f, 0.042f, -0.14f),
        new Ring(1.48f, 0.118f, 0.06f, -0.108f), new Ring(1.6f, 0.125f, 0.08f, -0.07f));

    private static void LongHair(Shape s, uint hair, uint pin, uint jewel)
    {
        Scalp(s, hair);
        BackHair(s, hair, 0.98f);
        s.On(Head).Ball(hair, new(0, 1.775f, -0.04f), new(0.072f, 0.055f, 0.06f)).Ball(hair, new(0, 1.83f, -0.045f), new(0.042f, 0.032f, 0.038f));
        s.Both(side => s.Tube(hair, 6, 0.6f, (new(0.05f, 1.7f, 0.085f), 0.04f), (new(0.108f, 1.645f, 0.072f), 0.034f), (new(0.128f, 1.56f, 0.05f), 0.02f), (new(0.122f, 1.43f, 0.045f), 0.005f)));
        s.Tube(pin, 5, 1, (new(-0.12f, 1.79f, -0.04f), 0.006f), (new(0.11f, 1.79f, -0.04f), 0.006f));
        s.Bead(jewel, new(0.12f, 1.79f, -0.04f), 0.016f).Ball(pin, new(0, 1.775f, 0.022f), new(0.026f, 0.022f, 0.012f));
        s.Tube(jewel, 4, 1, (new(0.12f, 1.775f, -0.04f), 0.004f), (new(0.124f, 1.7f, -0.04f), 0.007f));
    }

    private static void Buns(Shape s, uint hair, uint ribbon, uint c)
    {
        Scalp(s, hair);
        s.Both(side => s.Ball(hair, new(0.1f, 1.735f, -0.02f), new(0.055f, 0.05f, 0.05f)).Tube(ribbon, 7, 1, (new(0.08f, 1.705f, -0.015f), 0.036f), (new(0.088f, 1.715f, -0.016f), 0.036f))
            .Tube(ribbon, 4, 0.4f, (new(0.125f, 1.7f, -0.02f), 0.012f), (new(0.15f, 1.62f, -0.02f), 0.014f), (new(0.145f, 1.55f, -0.01f), 0.006f)));
        s.Tube(hair, 6, 0.5f, (new(-0.085f, 1.655f, 0.105f), 0.02f), (new(0, 1.66f, 0.13f), 0.024f), (new(0.085f, 1.655f, 0.105f), 0.02f));
    }

    private static void Beard(Shape s, uint hair, float end, float width)
    {
        s.On(Head).Body(hair, 9, 1,
            new Ring(end, 0.008f, 0.006f, 0.1f), new Ring(end + 0.05f, width * 0.55f, 0.028f, 0.1f), new Ring(1.43f, width, 0.05f, 0.078f), new Ring(1.475f, width * 1.25f, 0.062f, 0.062f));
        s.Both(side => s.Tube(hair, 5, 0.6f, (new(0.004f, 1.508f, 0.134f), 0.01f), (new(0.045f, 1.49f, 0.122f), 0.012f), (new(0.095f, 1.5f, 0.07f), 0.018f), (new(0.12f, 1.56f, 0.025f), 0.008f)));
    }

    private static void Tunic(Shape s, uint cloth, uint collar, uint belt)
    {
        s.On(Hips, Waist, Chest).Body(cloth, 12, 0.9f,
            new Ring(0.86f, 0.12f, 0.1f), new Ring(0.94f, 0.148f, 0.12f), new Ring(1.04f, 0.128f, 0.106f), new Ring(1.16f, 0.15f, 0.116f), new Ring(1.26f, 0.168f, 0.12f),
            new Ring(1.33f, 0.16f, 0.1f, -0.004f), new Ring(1.375f, 0.08f, 0.07f, -0.006f));
        s.On(Waist, Hips).Body(belt, 12, 0.9f, new Ring(1.015f, 0.137f, 0.115f), new Ring(1.065f, 0.136f, 0.114f));
        s.Ball(0xdba63f, new(0, 1.04f, 0.114f), new(0.024f, 0.022f, 0.012f), 4, 7);
        Collar(s, collar);
    }

    private static void Collar(Shape s, uint colour)
    {
        s.On(Chest);
        s.Tube(colour, 5, 0.45f, (new(0.075f, 1.385f, -0.03f), 0.02f), (new(0.058f, 1.362f, 0.062f), 0.022f), (new(0.012f, 1.28f, 0.118f), 0.022f), (new(-0.075f, 1.12f, 0.112f), 0.018f));
        s.Tube(colour, 5, 0.45f, (new(-0.075f, 1.385f, -0.03f), 0.02f), (new(-0.058f, 1.362f, 0.062f), 0.022f), (new(0.0f, 1.29f, 0.113f), 0.02f));
        s.Tube(colour, 6, 0.45f, (new(0.076f, 1.385f, -0.028f), 0.019f), (new(0, 1.39f, -0.075f), 0.022f), (new(-0.076f, 1.385f, -0.028f), 0.019f));
    }

    private static void Wrap(Shape s, uint cloth, uint collar, uint sash)
    {
        s.On(Hips, Waist, Chest).Body(cloth, 12, 0.95f,
            new Ring(0.88f, 0.13f, 0.105f), new Ring(0.95f, 0.142f, 0.115f), new Ring(1.05f, 0.11f, 0.092f), new Ring(1.14f, 0.126f, 0.1f), new Ring(1.23f, 0.145f, 0.13f, 0.012f),
            new Ring(1.32f, 0.146f, 0.095f), new Ring(1.375f, 0.072f, 0.064f, -0.006f));
        s.On(Waist, Hips).Body(sash, 12, 0.95f, new Ring(0.985f, 0.132f, 0.11f), new Ring(1.05f, 0.117f, 0.099f), new Ring(1.1f, 0.124f, 0.104f));
        s.On(Hips, Front).Tube(sash, 5, 0.4f, (new(0.03f, 1.02f, 0.115f), 0.022f), (new(0.04f, 0.8f, 0.18f), 0.024f), (new(0.035f, 0.56f, 0.225f), 0.016f));
        s.Placed(default, default, new(0.96f, 1, 1.13f), () => Collar(s, collar));
    }

    private static void Skirts(Shape s, uint cloth, uint hem, float end, float wide)
    {
        float length = 0.98f - end;
        Ring At(float share, float more = 0) => new(0.98f - (length * share), (0.14f + (0.14f * share * wide)) + more, (0.118f + (0.125f * share * wide)) + more);
        // The first two rings are the dark inside.
        uint inside = Palette.Darker(cloth, 0.55f);
        s.On([Hips, .. Skirt]).Body(cloth, 16, 0.95f, At(0.55f, -0.03f) with { Colour = inside }, At(1, -0.012f) with { Colour = inside }, At(1), At(0.8f), At(0.55f), At(0.3f), At(0.1f), new Ring(1.0f, 0.134f, 0.112f));
        s.Body(hem, 16, 0.95f, At(0.96f, -0.02f) with { Colour = inside }, At(1.01f, -0.008f), At(1.01f, 0.002f), At(0.93f, 0.006f), At(0.92f, -0.01f));
    }

    private static void Sleeves(Shape s, uint cloth, uint cuff, float wide) => s.Both(side =>
    {
        s.On(Chest, Of(side, "Clavicle"), Of(side, "UpperArm"), Of(side, "Forearm"))
            .Tube(cloth, 9, 1, (new(0.11f, 1.315f, -0.002f), 0.066f), (new(0.178f, 1.305f, -0.002f), 0.07f), (new(0.212f, 1.2f, -0.004f), 0.062f),
                (new(0.235f, 1.08f, -0.004f), 0.054f + (wide * 0.12f)), (new(0.252f, 0.96f, 0.006f), 0.044f + (wide * 0.6f)), (new(0.262f, 0.885f, 0.012f), 0.042f + wide));
        s.On(Of(side, "Forearm")).Tube(cuff, 9, 1, (new(0.26f, 0.9f, 0.01f), 0.046f + wide), (new(0.264f, 0.868f, 0.014f), 0.047f + wide));
    });

    private static void Shoe(Shape s, int side, uint leather, uint sole) => s.On(Of(side, "Calf"), Of(side, "Foot"), Of(side, "Toe0"))
        .Placed(new(0.1f, 0, 0), default, () => s
            .Body(leather, 9, 0.9f, new Ring(0.018f, 0.05f, 0.105f, 0.045f), new Ring(0.05f, 0.052f, 0.105f, 0.042f), new Ring(0.08f, 0.047f, 0.075f, 0.012f), new Ring(0.13f, 0.046f, 0.05f, -0.008f), new Ring(0.17f, 0.05f, 0.052f, -0.008f))
            .Body(sole, 9, 0.9f, new Ring(0, 0.05f, 0.108f, 0.045f), new Ring(0.022f, 0.054f, 0.112f, 0.045f)));

    private static void Boots(Shape s, uint leather, uint trim, uint sole) => s.Both(side =>
    {
        Shoe(s, side, leather, sole);
        s.On(Of(side, "Calf"), Of(side, "Foot")).Tube(leather, 9, 1, (new(0.1f, 0.1f, -0.008f), 0.052f), (new(0.1f, 0.24f, -0.004f), 0.066f), (new(0.1f, 0.38f, 0.004f), 0.078f));
        s.On(Of(side, "Calf")).Tube(trim, 9, 1, (new(0.1f, 0.365f, 0.003f), 0.08f), (new(0.1f, 0.395f, 0.005f), 0.082f));
    });

    private static void Armour(Shape s, uint metal, uint cloth, uint trim)
    {
        s.On(Waist, Chest);
        for (int row = 0; row < 4; row++)
        {
            float y = 1.06f + (row * 0.055f), swell = 0.012f * MathF.Sin(row * 0.8f);
            s.Body(row % 2 == 0 ? metal : Palette.Darker(metal, 0.12f), 12, 0.85f, new Ring(y, 0.158f + swell, 0.134f + swell), new Ring(y + 0.058f, 0.152f + swell, 0.128f + swell));
        }
        s.Body(metal, 12, 0.85f, new Ring(1.275f, 0.166f, 0.136f), new Ring(1.315f, 0.15f, 0.124f), new Ring(1.345f, 0.12f, 0.1f));
        s.Ball(trim, new(0, 1.24f, 0.137f), new(0.045f, 0.045f, 0.014f), 4, 10);
        s.Ball(cloth, new(0, 1.24f, 0.146f), new(0.022f, 0.022f, 0.012f), 4, 8);
        s.On(Waist, Hips).Body(cloth, 12, 0.85f, new Ring(0.995f, 0.154f, 0.132f), new Ring(1.06f, 0.158f, 0.134f));
        s.Body(trim, 12, 0.85f, new Ring(1.018f, 0.16f, 0.138f), new Ring(1.038f, 0.161f, 0.138f));
        s.On(Chest).Both(side => s.Tube(cloth, 5, 0.5f, (new(0.085f, 1.31f, 0.12f), 0.02f), (new(0.1f, 1.38f, 0.02f), 0.022f), (new(0.085f, 1.32f, -0.11f), 0.02f)));
    }

    private static void Shoulders(Shape s, uint metal, uint trim, uint c) => s.Both(side =>
    {
        s.On(Of(side, "UpperArm"), Of(side, "Clavicle"));
        for (int row = 0; row < 3; row++)
        {
            s.Placed(new(0.192f + (row * 0.018f), 1.33f - (row * 0.052f), 0), new(0, 0, -28 + (row * 5)), () =>
                s.Body(row % 2 == 0 ? metal : Palette.Darker(metal, 0.12f), 9, 0.9f, new Ring(-0.035f, 0.062f + (row * 0.006f), 0.095f), new Ring(0.02f, 0.05f, 0.082f), new Ring(0.035f, 0.02f, 0.04f)));
        }
        s.Placed(new(0.242f, 1.182f, 0), new(0, 0, -16), () => s.Body(trim, 9, 0.9f, new Ring(0, 0.07f, 0.1f), new Ring(0.016f, 0.071f, 0.101f)));
    });

    private static void Tassets(Shape s, uint metal, uint trim, uint c)
    {
        foreach ((float angle, string bone) in ((float, string)[])[(0, Front), (50, Skirt[3]), (-50, Skirt[2]), (180, Back), (130, Skirt[3]), (-130, Skirt[2])])
        {
            s.On(Hips, bone).Placed(new(0, 0, 0), new(0, angle, 0), () =>
            {
                float near = MathF.Abs(MathF.Sin(angle * MathF.PI / 180)) * 0.025f;
                for (int row = 0; row < 4; row++)
                {
                    float y = 0.99f - (row * 0.088f), z = 0.13f + near + (row * 0.02f), half = 0.06f + (row * 0.007f);
                    uint colour = row == 3 ? trim : row % 2 == 0 ? metal : Palette.Darker(metal, 0.12f);
                    s.Sheet(colour, new(-half, y - 0.1f, z + 0.03f), new(half, y - 0.1f, z + 0.03f), new(half * 0.92f, y, z + 0.004f), new(-half * 0.92f, y, z + 0.004f));
                }
            });
        }
    }

    private static void CapeOf(Shape s, uint cloth, uint trim, uint c)
    {
        (float Y, float Z, float Half)[] rows = [(1.345f, -0.11f, 0.16f), (1.2f, -0.16f, 0.2f), (0.95f, -0.2f, 0.235f), (0.68f, -0.245f, 0.265f), (0.38f, -0.29f, 0.29f), (0.34f, -0.296f, 0.293f)];
        s.On(Chest, Cape, CapeEnd);
        for (int i = 0; i + 1 < rows.Length; i++)
        {
            for (int column = -2; column < 2; column++)
            {
                Vector3 At(int row, int place)
                {
                    (float y, float z, float half) = rows[row];
                    float fold = row == 0 ? 0 : 0.016f * ((place & 1) == 0 ? 1 : -1);
                    return new(half * place / 2, y, z + fold + (0.055f * place * place / 4));
                }
                s.Sheet(i == rows.Length - 2 ? trim : (column & 1) == 0 ? cloth : Palette.Darker(cloth, 0.07f), At(i + 1, column), At(i, column), At(i, column + 1), At(i + 1, column + 1));
            }
        }
        s.On(Chest).Both(side => s.Ball(trim, new(0.135f, 1.35f, 0.07f), new(0.024f, 0.024f, 0.016f), 4, 7).Tube(cloth, 5, 0.5f, (new(0.14f, 1.345f, 0.06f), 0.024f), (new(0.155f, 1.372f, -0.03f), 0.03f), (new(0.14f, 1.35f, -0.11f), 0.03f)));
    }

    private static void Helmet(Shape s, uint metal, uint plume, uint trim)
    {
        s.On(Head).Body(metal, 12, 0.95f, new Ring(1.618f, 0.15f, 0.156f, -0.004f), new Ring(1.66f, 0.147f, 0.153f, -0.004f), new Ring(1.72f, 0.115f, 0.122f, -0.006f), new Ring(1.765f, 0.05f, 0.055f, -0.008f), new Ring(1.79f, 0.015f, 0.015f, -0.008f));
        s.Body(trim, 12, 0.95f, new Ring(1.612f, 0.157f, 0.163f, -0.004f), new Ring(1.634f, 0.156f, 0.162f, -0.004f));
        s.Ball(trim, new(0, 1.665f, 0.15f), new(0.024f, 0.032f, 0.012f), 4, 7);
        s.Body(Palette.Darker(metal, 0.1f), 10, 0.95f, new Ring(1.44f, 0.155f, 0.075f, -0.1f), new Ring(1.53f, 0.15f, 0.085f, -0.08f), new Ring(1.625f, 0.146f, 0.1f, -0.05f));
        s.Both(side => s.Tube(Palette.Darker(metal, 0.1f), 6, 0.4f, (new(0.142f, 1.61f, 0.02f), 0.04f), (new(0.142f, 1.53f, 0.03f), 0.038f), (new(0.118f, 1.47f, 0.045f), 0.018f)));
        s.Tube(trim, 6, 1, (new(0, 1.77f, -0.008f), 0.014f), (new(0, 1.83f, -0.008f), 0.008f));
        s.On(Head, Hair).Tube(plume, 7, 0.6f, (new(0, 1.82f, -0.008f), 0.016f), (new(0, 1.88f, -0.03f), 0.036f), (new(0, 1.87f, -0.1f), 0.042f), (new(0, 1.78f, -0.17f), 0.036f), (new(0, 1.66f, -0.2f), 0.012f));
    }

    private static void OfficialHat(Shape s, uint cloth, uint trim, uint c)
    {
        s.On(Head).Body(cloth, 10, 0.7f, new Ring(1.625f, 0.146f, 0.152f), new Ring(1.7f, 0.142f, 0.148f), new Ring(1.715f, 0.12f, 0.12f));
        s.Body(cloth, 8, 0.7f, new Ring(1.7f, 0.11f, 0.07f, -0.05f), new Ring(1.83f, 0.1f, 0.06f, -0.06f));
        s.Body(trim, 10, 0.7f, new Ring(1.625f, 0.149f, 0.155f), new Ring(1.645f, 0.149f, 0.155f));
        s.Both(side => s.Tube(cloth, 6, 0.3f, (new(0.1f, 1.68f, -0.12f), 0.012f), (new(0.22f, 1.69f, -0.13f), 0.03f), (new(0.33f, 1.675f, -0.14f), 0.02f)));
    }
}
