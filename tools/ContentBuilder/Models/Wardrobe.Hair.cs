using static ContentBuilder.Humans;

namespace ContentBuilder;

/// <summary>Hair and beards, and what holds them together.</summary>
internal static partial class Wardrobe
{
    private static readonly HashSet<string> s_hairdos = ["topknot", "longhair", "ponytail", "buns", "whitehair", "loosehair", "shorthair", "mane", "bob",
        "braid", "cloudbun", "lowbun", "tufts"];

    /// <summary>How far down it falls from under a hat.</summary>
    private static readonly Dictionary<string, float> s_falls = new()
    {
        ["ponytail"] = 1.2f,
        ["longhair"] = 0.98f,
        ["loosehair"] = 1.12f,
        ["cloudbun"] = 1.06f,
        ["braid"] = 1.06f,
        ["bob"] = 1.36f
    };

    private static readonly HashSet<string> s_beards = ["goatee", "bristles", "moustache", "beard", "longbeard"];
    private static readonly HashSet<string> s_hats = ["scholarcap", "helmet", "crownhelm", "officialhat", "strawhat", "headscarf"];

    public static bool IsHairdo(string word) => s_hairdos.Contains(word.Split(':')[0]);

    public static bool IsBeard(string word) => s_beards.Contains(word.Split(':')[0]);

    public static bool IsSleeve(string word) => word.Split(':')[0] is "sleeves" or "widesleeves";

    public static bool IsHat(string word) => s_hats.Contains(word.Split(':')[0]);

    /// <summary>What a hat leaves to see of a hairdo.</summary>
    public static void UnderHat(Shape s, string hairdo)
    {
        if (s_falls.TryGetValue(hairdo.Split(':')[0], out var end))
        {
            BackHair(s, s.Hair, end);
            s.On(Head).Both(side => s.Tube(s.Hair, 5, 0.8f, (new(0.116f, 1.625f, 0.085f), 0.016f), (new(0.122f, 1.55f, 0.088f), 0.022f),
                (new(0.114f, 1.47f, 0.088f), 0.017f), (new(0.1f, 1.41f - (side * 0.015f), 0.092f), 0.003f)));
        }
    }

    /// <summary>Hair from the nape to a line that parts over the brow.</summary>
    private static Shape Scalp(Shape s, uint hair, float width = 1)
    {
        const int Columns = 17;
        return s.Of(Stuff.Hair).On(Head).Cloth(Columns, 5, null, (column, row) =>
        {
            (var z, var x) = MathF.SinCos((MathF.PI / 2) + (column * MathF.Tau / (Columns - 1)));
            var line = z > 0.99f ? 1.672f : z > 0.6f ? 1.645f - ((0.92f - z) * 0.08f) : z > 0.3f ? 1.53f : z > -0.1f ? 1.58f : 1.475f;
            float y = row < 2 ? float.Lerp(line, 1.69f, row * 0.5f) : row == 2 ? 1.69f : row == 3 ? 1.735f : 1.755f,
                radius = row > 2 ? (4 - row) * 0.078f : y > 1.6f ? 0.143f - (MathF.Pow((y - 1.6f) / 0.09f, 2) * 0.023f) : 0.143f - ((1.6f - y) * 0.16f);
            return (new(x * radius * width, y, (z * radius * width * 1.03f) - 0.006f),
                row == 2 ? Palette.Mix(hair, 0x9a94a8, column % 2 == 0 ? 0.22f : 0.1f) : hair);
        });
    }

    /// <summary>Locks over the brow, and two that frame the face.</summary>
    private static void Fringe(Shape s, uint hair, float end)
    {
        s.Of(Stuff.Hair);
        var sheen = Palette.Mix(hair, 0x9a94a8, 0.08f);
        s.On(Head).Both(side => s
            .Tube(sheen, 4, 0.55f, (new(0.005f, 1.725f, 0.075f), 0.022f), (new(0.045f, 1.69f, 0.128f), 0.04f), (new(0.082f, 1.64f, 0.128f), 0.03f),
                (new(0.108f, side > 0 ? 1.57f : 1.6f, 0.105f), 0.003f))
            .Tube(hair, 4, 0.9f, (new(0.08f, 1.7f, 0.06f), 0.03f), (new(0.126f, 1.62f, 0.064f), 0.03f), (new(0.13f, 1.53f, 0.058f), 0.02f),
                (new(0.112f, end, 0.068f), 0.003f)));
        s.Tube(sheen, 4, 0.55f, (new(0.01f, 1.72f, 0.09f), 0.02f), (new(-0.008f, 1.675f, 0.142f), 0.026f), (new(-0.012f, 1.605f, 0.146f), 0.003f));
    }

    private static void Ponytail(Shape s, uint hair, uint ribbon, uint clasp)
    {
        Scalp(s, hair);
        Fringe(s, hair, 1.45f);
        s.Tube(clasp, 7, 1, (new(0, 1.725f, -0.05f), 0.044f), (new(0, 1.79f, -0.08f), 0.034f));
        s.On(Head, Hair).Tube(hair, 7, 1, (new(0, 1.78f, -0.075f), 0.028f), (new(0, 1.83f, -0.13f), 0.052f), (new(0, 1.77f, -0.205f), 0.066f),
            (new(0, 1.6f, -0.235f), 0.062f), (new(0.015f, 1.42f, -0.225f), 0.042f), (new(-0.01f, 1.24f, -0.25f), 0.004f));
        s.Both(side => s.Tube(ribbon, 4, 0.3f, (new(0.03f, 1.77f, -0.08f), 0.012f), (new(0.1f, 1.74f, -0.15f), 0.022f), (new(0.11f, 1.58f, -0.19f), 0.022f),
            (new(0.14f, 1.42f, -0.2f), 0.008f)));
    }

    private static void Topknot(Shape s, uint hair, uint band, uint c)
    {
        Scalp(s, hair);
        s.Tube(band, 8, 1, (new(0, 1.735f, -0.03f), 0.038f), (new(0, 1.762f, -0.032f), 0.034f));
        s.Ball(hair, new(0, 1.795f, -0.034f), new(0.05f, 0.044f, 0.05f));
        s.Tube(0xdba63f, 5, 1, (new(-0.08f, 1.785f, -0.034f), 0.006f), (new(0.08f, 1.785f, -0.034f), 0.006f));
    }

    private static void BackHair(Shape s, uint hair, float end) => s.Of(Stuff.Hair).On(Head, Hair, Chest).Body(hair, 9, 0.9f,
        new Ring(end, 0.03f, 0.012f, -0.155f), new Ring(end + 0.06f, 0.075f, 0.025f, -0.158f),
        new Ring(MathF.Max(1.36f, end + 0.08f), 0.105f, 0.042f, -0.14f), new Ring(1.48f, 0.118f, 0.06f, -0.108f), new Ring(1.6f, 0.125f, 0.08f, -0.07f));

    private static void LongHair(Shape s, uint hair, uint pin, uint jewel)
    {
        Scalp(s, hair);
        BackHair(s, hair, 0.98f);
        s.On(Head).Ball(hair, new(0, 1.775f, -0.04f), new(0.072f, 0.055f, 0.06f)).Ball(hair, new(0, 1.83f, -0.045f), new(0.042f, 0.032f, 0.038f));
        Fringe(s, hair, 1.38f);
        s.Tube(pin, 5, 1, (new(-0.12f, 1.79f, -0.04f), 0.006f), (new(0.11f, 1.79f, -0.04f), 0.006f));
        s.Bead(jewel, new(0.12f, 1.79f, -0.04f), 0.016f).Ball(pin, new(0, 1.775f, 0.022f), new(0.026f, 0.022f, 0.012f));
        s.Tube(jewel, 4, 1, (new(0.12f, 1.775f, -0.04f), 0.004f), (new(0.124f, 1.7f, -0.04f), 0.007f));
    }

    private static void Buns(Shape s, uint hair, uint ribbon, uint c)
    {
        Scalp(s, hair);
        s.Both(side => s.Ball(hair, new(0.1f, 1.735f, -0.02f), new(0.055f, 0.05f, 0.05f))
            .Tube(ribbon, 7, 1, (new(0.08f, 1.705f, -0.015f), 0.036f), (new(0.088f, 1.715f, -0.016f), 0.036f))
            .Tube(ribbon, 4, 0.4f, (new(0.125f, 1.7f, -0.02f), 0.012f), (new(0.15f, 1.62f, -0.02f), 0.014f), (new(0.145f, 1.55f, -0.01f), 0.006f)));
        Fringe(s, hair, 1.5f);
    }

    private static void Beard(Shape s, uint hair, float end, float width)
    {
        s.Of(Stuff.Hair);
        s.On(Head).Body(hair, 9, 1,
            new Ring(end, 0.008f, 0.006f, 0.1f + ((1.4f - end) * 0.4f)), new Ring(end + 0.05f, width * 0.55f, 0.028f, 0.1f + ((1.36f - end) * 0.4f)),
            new Ring(1.43f, width, 0.052f, 0.072f), new Ring(1.468f, width * 1.3f, 0.07f, 0.052f));
        s.Both(side => s.Tube(hair, 5, 0.6f, (new(0.004f, 1.508f, 0.134f), 0.01f), (new(0.045f, 1.49f, 0.122f), 0.012f), (new(0.095f, 1.5f, 0.07f), 0.018f),
            (new(0.12f, 1.56f, 0.025f), 0.008f)));
    }

    /// <summary>Cut by a sword and combed by the wind.</summary>
    private static void ShortHair(Shape s, uint hair, uint b, uint c)
    {
        Scalp(s, hair);
        var sheen = Palette.Mix(hair, 0x9a94a8, 0.12f);
        for (var i = -2; i <= 2; i++)
        {
            // Locks from the brow over the crown, and others down the neck.
            float x = i * 0.05f, lift = i % 2 == 0 ? 0.012f : 0, back = MathF.Abs(x) * 0.5f;
            s.Tube(i % 2 == 0 ? sheen : hair, 5, 0.55f, (new(x + 0.02f, 1.655f - back, 0.135f - back), 0.012f),
                (new(x * 1.02f, 1.735f + lift - back, 0.105f - back), 0.042f),
                (new(x, 1.775f + lift - back, 0), 0.046f), (new(x * 1.1f, 1.74f + lift - back, -0.12f), 0.034f),
                (new(x * 1.4f, 1.7f + (lift * 3), -0.195f), 0.004f));
            s.Tube(hair, 4, 0.7f, (new(x, 1.62f, -0.11f), 0.048f), (new(x * 1.25f, 1.52f, -0.15f), 0.036f), (new(x * 1.5f, 1.42f + lift, -0.175f), 0.004f));
        }
        s.Both(_ => s.Tube(hair, 4, 0.8f, (new(0.12f, 1.67f, 0.045f), 0.032f), (new(0.138f, 1.58f, 0.042f), 0.024f), (new(0.128f, 1.5f, 0.056f), 0.003f)));
    }

    /// <summary>Stands off on all sides, as a lion's does.</summary>
    private static void Mane(Shape s, uint hair, uint b, uint c)
    {
        Scalp(s, hair);
        s.On(Head, Hair);
        for (var i = -5; i <= 5; i++)
        {
            // From one temple round the back to the other, longest in the middle.
            (var z, var x) = MathF.SinCos((i * 0.34f) - (MathF.PI / 2));
            var fall = 0.34f - (MathF.Abs(i) * 0.045f) - (i % 2 == 0 ? 0 : 0.06f);
            s.Tube(i % 3 == 0 ? Palette.Mix(hair, 0x9a94a8, 0.12f) : hair, 5, 0.9f, (new(x * 0.08f, 1.72f, z * 0.08f), 0.04f),
                (new(x * 0.155f, 1.66f, z * 0.165f), 0.05f), (new(x * 0.2f, 1.64f - fall, z * 0.235f), 0.005f));
        }
        s.On(Head).Both(side => s.Tube(hair, 4, 0.7f, (new(0.02f, 1.72f, 0.08f), 0.034f), (new(0.075f, 1.745f, 0.14f), 0.032f),
            (new(0.135f, 1.64f + (side * 0.02f), 0.14f), 0.004f)));
    }

    /// <summary>A straight cut at the jaw, and another one over the brows.</summary>
    private static void Bob(Shape s, uint hair, uint pin, uint c)
    {
        const int Columns = 12;
        Scalp(s, hair);
        s.Cloth(Columns, 4, Palette.Darker(hair, 0.3f), (column, row) =>
        {
            (var z, var x) = MathF.SinCos((column * 4.3f / (Columns - 1)) - 3.72f);
            var wide = row switch { 0 => 0.152f, 1 => 0.166f, 2 => 0.155f, _ => 0.13f };
            return (new(x * wide, row switch { 0 => 1.435f, 1 => 1.5f, 2 => 1.62f, _ => 1.7f }, (z * wide * 1.02f) - 0.006f), hair);
        });
        s.Cloth(7, 3, null, (column, row) =>
        {
            (var z, var x) = MathF.SinCos(0.72f + (column * 1.7f / 6));
            var wide = row switch { 0 => 0.149f, 1 => 0.148f, _ => 0.11f };
            return (new(x * wide, row switch { 0 => 1.613f + (column % 2 * 0.008f), 1 => 1.67f, _ => 1.724f }, (z * wide * 1.03f) - 0.002f), hair);
        });
        s.Of(Stuff.Plain).Bead(pin, new(0.138f, 1.65f, 0.05f), 0.02f);
    }

    /// <summary>One thick braid that falls over the shoulder.</summary>
    private static void Braid(Shape s, uint hair, uint ribbon, uint c)
    {
        Scalp(s, hair);
        Fringe(s, hair, 1.47f);
        s.On(Head, Chest);
        Vector3[] way = [new(-0.07f, 1.5f, -0.13f), new(-0.15f, 1.41f, -0.07f), new(-0.155f, 1.37f, 0.06f), new(-0.125f, 1.28f, 0.15f),
            new(-0.115f, 1.18f, 0.165f), new(-0.11f, 1.08f, 0.165f), new(-0.105f, 1, 0.165f)];
        s.Tube(hair, 6, 0.9f,
            [.. Enumerable.Range(0, 13)
                .Select(i => (Vector3.Lerp(way[i / 2], way[Math.Min((i / 2) + 1, 6)], i % 2 * 0.5f), i == 12 ? 0.022f : i % 2 == 0 ? 0.03f : 0.046f))]);
        s.Of(Stuff.Plain).Bead(ribbon, way[^1], 0.03f)
            .Tube(hair, 5, 0.8f, (way[^1], 0.022f), (way[^1] - new Vector3(0, 0.04f, 0), 0.032f), (way[^1] - new Vector3(0, 0.1f, 0), 0.004f));
    }

    /// <summary>Two loops that stand up like clouds, with flowers at their feet.</summary>
    private static void CloudBun(Shape s, uint hair, uint pin, uint flower)
    {
        Scalp(s, hair);
        Fringe(s, hair, 1.4f);
        BackHair(s, hair, 1.06f);
        s.On(Head)
            .Both(_ =>
                s.Tube(hair, 6, 1,
                    [.. Enumerable.Range(0, 8).Select(i => MathF.SinCos((i * 5.4f / 7) - 1.2f))
                        .Select(at => (new Vector3(0.07f + (at.Cos * 0.052f), 1.83f + (at.Sin * 0.085f), -0.035f), 0.027f))]));
        s.Ball(hair, new(0, 1.765f, -0.035f), new(0.06f, 0.045f, 0.055f));
        s.Of(Stuff.Plain).Both(side =>
        {
            for (var petal = 0; petal < (side > 0 ? 4 : 2); petal++)
            {
                (var y, var x) = MathF.SinCos(petal * 1.6f);
                s.Bead(flower, new(0.1f + (x * 0.022f), 1.715f + (y * 0.022f), 0.06f), 0.02f);
            }
            s.Tube(pin, 4, 1, (new(0.05f, 1.76f, 0.01f), 0.006f), (new(0.17f, 1.8f, 0.015f), 0.007f))
                .Tube(pin, 4, 1, (new(0.165f, 1.795f, 0.015f), 0.004f), (new(0.168f, 1.7f, 0.02f), 0.008f));
        });
    }

    private static void LowBun(Shape s, uint hair, uint pin, uint c)
    {
        Scalp(s, hair);
        s.Ball(hair, new(0, 1.56f, -0.175f), new(0.075f, 0.065f, 0.06f));
        s.Both(_ => s.Tube(hair, 4, 0.7f, (new(0.004f, 1.72f, 0.07f), 0.024f), (new(0.09f, 1.668f, 0.115f), 0.036f), (new(0.138f, 1.58f, 0.03f), 0.02f)));
        s.Of(Stuff.Plain).Tube(pin, 4, 1, (new(-0.1f, 1.6f, -0.175f), 0.007f), (new(0.1f, 1.57f, -0.18f), 0.007f)).Bead(pin, new(-0.1f, 1.6f, -0.175f), 0.014f);
    }

    /// <summary>A child's head is shaved but for what the wind may play with.</summary>
    private static void Tufts(Shape s, uint hair, uint ribbon, uint c)
    {
        s.Of(Stuff.Hair).On(Head).Ball(hair, new(0, 1.7f, 0.055f), new(0.07f, 0.042f, 0.06f));
        s.Tube(hair, 5, 0.8f, (new(0, 1.72f, 0.05f), 0.03f), (new(0, 1.79f, 0.055f), 0.034f), (new(0.03f, 1.83f, 0.09f), 0.004f));
        s.Both(_ => s.Ball(hair, new(0.108f, 1.655f, -0.01f), new(0.036f, 0.048f, 0.05f))
            .Tube(hair, 5, 1, (new(0.125f, 1.68f, -0.01f), 0.022f), (new(0.165f, 1.71f, -0.01f), 0.028f), (new(0.195f, 1.69f, -0.01f), 0.004f)));
        s.Of(Stuff.Plain).Tube(ribbon, 6, 1, (new(0, 1.735f, 0.05f), 0.034f), (new(0, 1.752f, 0.051f), 0.034f))
            .Both(_ => s.Tube(ribbon, 6, 1, (new(0.128f, 1.682f, -0.01f), 0.027f), (new(0.138f, 1.69f, -0.01f), 0.027f)));
    }

    /// <summary>Stiff black gauze in folds, with two ribbons that hang down behind.</summary>
    private static void ScholarCap(Shape s, uint cloth, uint trim, uint c)
    {
        Scalp(s, s.Hair);
        s.Of(Stuff.Cloth).On(Head).Body(cloth, 12, 0.85f, new Ring(1.635f, 0.148f, 0.154f, -0.004f), new Ring(1.7f, 0.143f, 0.146f, -0.01f),
            new Ring(1.765f, 0.116f, 0.1f, -0.03f), new Ring(1.785f, 0.08f, 0.06f, -0.036f));
        // The knot stands up below it.
        s.Body(cloth, 8, 0.7f, new Ring(1.75f, 0.06f, 0.036f, -0.045f), new Ring(1.85f, 0.07f, 0.034f, -0.06f), new Ring(1.855f, 0.05f, 0.02f, -0.06f));
        s.Of(Stuff.Plain).Body(trim, 12, 0.85f, new Ring(1.632f, 0.152f, 0.158f, -0.004f), new Ring(1.655f, 0.151f, 0.157f, -0.004f))
            .Dot(0x3f9470, new(0, 1.68f, 0.14f), 0.022f, 0.026f, 6);
        s.On(Head, Hair)
            .Both(_ => s.Tube(cloth, 4, 0.25f, (new(0.03f, 1.66f, -0.15f), 0.018f), (new(0.06f, 1.5f, -0.2f), 0.026f), (new(0.07f, 1.25f, -0.21f), 0.03f)));
    }

    /// <summary>Three thin strands, as learned men wear them.</summary>
    private static void Goatee(Shape s, uint hair, uint b, uint c)
    {
        s.Of(Stuff.Hair).On(Head).Tube(hair, 5, 0.8f, (new(0, 1.45f, 0.105f), 0.024f), (new(0, 1.39f, 0.115f), 0.018f), (new(0, 1.3f, 0.125f), 0.003f));
        s.Both(_ => s.Tube(hair, 4, 0.7f, (new(0.006f, 1.503f, 0.133f), 0.009f), (new(0.042f, 1.487f, 0.122f), 0.008f), (new(0.056f, 1.39f, 0.115f), 0.003f)));
    }

    /// <summary>A beard like a boar's, as wide as the jaw.</summary>
    private static void Bristles(Shape s, uint hair, uint b, uint c)
    {
        Beard(s, hair, 1.375f, 0.088f);
        for (var i = -3; i <= 3; i++)
        {
            float x = i * 0.042f, back = MathF.Abs(i) * 0.02f;
            s.Tube(hair, 4, 0.8f, (new(x * 0.85f, 1.45f + back, 0.085f - back), 0.03f), (new(x * 1.2f, 1.39f + back, 0.125f - (back * 1.2f)), 0.02f),
                (new(x * 1.5f, 1.345f + (back * 1.5f), 0.15f - (back * 1.4f)), 0.003f));
        }
    }
}
