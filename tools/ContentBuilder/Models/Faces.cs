using System.Numerics;
using static ContentBuilder.Humans;

namespace ContentBuilder;

/// <summary>Heads, with features painted on them in flat layers.</summary>
internal static class Faces
{
    private const uint Ink = 0x2a1a18;

    /// <summary>How far the eyes open, how they and the brows rise outwards, how thick brows and lashes are, and how the mouth bends.</summary>
    private sealed record Mien(float Open, float Slant, float Frown, float Brow, float Lash, float Smile, uint Iris, uint Lips = 0x9c5548);

    private static readonly Dictionary<string, Mien> s_miens = new()
    {
        ["plain"] = new(0.8f, 0.05f, 0, 1, 1, 0.3f, 0x4a3020),
        ["bold"] = new(0.85f, 0.2f, 0.32f, 1.35f, 1.3f, 0.35f, 0x7a4418),
        ["keen"] = new(0.68f, 0.26f, 0.25f, 0.9f, 1.3f, 0.15f, 0x35506a),
        ["stern"] = new(0.58f, 0.1f, 0.3f, 1.6f, 1.2f, -0.4f, 0x33241c),
        ["fierce"] = new(0.9f, 0.34f, 0.6f, 2.1f, 1.4f, -0.9f, 0x33241c),
        ["merry"] = new(0, 0, -0.15f, 1, 1.2f, 1.2f, 0),
        ["wise"] = new(0.3f, -0.12f, -0.3f, 1.6f, 1, 0.5f, 0x33241c),
        ["bright"] = new(1.2f, 0, -0.12f, 0.7f, 1.2f, 0.9f, 0x5a3620, 0xc8605a),
        ["fair"] = new(1.08f, 0.14f, 0, 0.6f, 1.9f, 0.5f, 0x6a3a28, 0xd0504e),
        ["proud"] = new(0.92f, 0.3f, 0.26f, 0.7f, 2, 0.3f, 0x2f6258, 0xc8403e),
    };

    private static readonly Ring[] s_skull =
    [
        new(1.418f, 0.022f, 0.022f, 0.07f), new(1.442f, 0.066f, 0.074f, 0.036f), new(1.485f, 0.104f, 0.11f, 0.014f), new(1.535f, 0.124f, 0.126f, 0.003f), new(1.58f, 0.13f, 0.13f),
        new(1.635f, 0.128f, 0.131f, -0.004f), new(1.69f, 0.098f, 0.106f, -0.008f), new(1.725f, 0.045f, 0.05f, -0.01f),
    ];

    public static void Make(Shape s, string name, uint skin)
    {
        Mien mien = s_miens.GetValueOrDefault(name) ?? throw new InvalidDataException($"there is no face '{name}', only {string.Join(", ", s_miens.Keys)}");
        uint shade = Palette.Mix(skin, 0xb8604a, 0.3f);
        s.On(Neck, Head).Tube(shade, 8, 1, (new(0, 1.34f, -0.005f), 0.056f), (new(0, 1.47f, 0), 0.048f));
        s.On(Head).Soft(() => s.Body(skin, 16, 1, s_skull));
        s.Soft(() => s.Tube(Palette.Mix(skin, shade, 0.5f), 4, 1, (new(0, 1.514f, 0.124f), 0.008f), (new(0, 1.524f, 0.13f), 0.013f), (new(0, 1.56f, 0.126f), 0.004f)));
        bool isPainted = mien.Brow < 0.8f;
        Stroke(s, mien.Lips, 1, isPainted ? 0.017f : 0.024f, u => new(0, 1.482f + (mien.Smile * 0.007f * u * u)), isPainted ? 0.0052f : 0.003f);
        s.Both(_ =>
        {
            s.Ball(shade, new(0.128f, 1.55f, -0.005f), new(0.013f, 0.028f, 0.018f), 3, 5);
            const float X = 0.054f, Y = 1.56f, Wide = 0.029f;
            float high = 0.02f * mien.Open;
            if (high > 0)
            {
                Spot(s, 0xf0e8dc, 1, new(X, Y), Wide, high, mien.Slant);
                Spot(s, mien.Iris, 2, new(X - 0.003f, Y + 0.001f), 0.0165f, high * 0.98f);
                Spot(s, Ink, 3, new(X - 0.003f, Y + (high * 0.2f)), 0.0095f, high * 0.62f);
                Spot(s, 0xffffff, 4, new(X - 0.009f, Y + (high * 0.3f)), 0.004f, high * 0.22f);
            }
            Stroke(s, Ink, 5, Wide * 1.2f, u => new(X + 0.002f, Y + (u * Wide * mien.Slant * 1.3f) + (MathF.Max(high, 0.011f) * (1 - (0.85f * u * u)))), 0.003f * mien.Lash);
            Stroke(s, name == "wise" ? 0xe6e1d6 : Ink, 2, 0.032f, u => new(X + 0.004f, 1.6f + (high * 0.2f) + (u * 0.03f * mien.Frown) - (0.005f * u * u)), 0.0042f * mien.Brow);
            if (isPainted || name == "merry")
            {
                Spot(s, Palette.Mix(skin, 0xf0706a, 0.3f), 0.6f, new(0.072f, 1.52f), 0.02f, 0.01f);
            }
        });
    }

    private static (Vector3, Vector3, uint) OnSkin(Vector2 at, float layer, uint colour)
    {
        int above = Array.FindIndex(s_skull, ring => ring.At.Y > at.Y);
        (Ring low, Ring high) = (s_skull[above - 1], s_skull[above]);
        float share = (at.Y - low.At.Y) / (high.At.Y - low.At.Y), across = at.X / float.Lerp(low.Width, high.Width, share), ahead = MathF.Sqrt(1 - (across * across));
        return (new(at.X, at.Y, float.Lerp(low.At.Z, high.At.Z, share) + (ahead * float.Lerp(low.Depth, high.Depth, share)) + (layer * 0.0009f)), new(across * 0.6f, 0.5f, ahead), colour);
    }

    private static void Spot(Shape s, uint colour, float layer, Vector2 middle, float width, float height, float slant = 0)
    {
        const int Sides = 8;
        s.Patch(Enumerable.Range(0, Sides).Select(i => MathF.SinCos(i * MathF.Tau / Sides)).Select(way => middle + new Vector2(way.Cos * width, (way.Sin * height) + (way.Cos * width * slant)))
            .Append(middle).Select(at => OnSkin(at, layer, colour)), Enumerable.Range(0, Sides).SelectMany(i => (int[])[Sides, i, (i + 1) % Sides]));
    }

    /// <summary>A line that thins at its ends; <paramref name="bend"/> gives its middle and its height from -1 to 1 along it.</summary>
    private static void Stroke(Shape s, uint colour, float layer, float half, Func<float, Vector2> bend, float thick) => s.Patch(
        from u in (float[])[-1, -0.5f, 0, 0.5f, 1]
        from side in (int[])[-1, 1]
        select OnSkin(bend(u) + new Vector2(u * half, side * thick * (1 - (0.7f * u * u))), layer, colour),
        Enumerable.Range(0, 4).SelectMany(i => (int[])[i * 2, (i * 2) + 2, (i * 2) + 3, i * 2, (i * 2) + 3, (i * 2) + 1]));
}
