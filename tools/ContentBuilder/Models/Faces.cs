using static ContentBuilder.Humans;

namespace ContentBuilder;

/// <summary>Heads. Their features are painted (<see cref="FacePaint"/>), jaw, chin and nose are built.</summary>
internal static class Faces
{
    /// <summary>The part of a head that its painting covers, in metres: how wide, how high, and where it begins.</summary>
    public const float Wide = 0.27f, High = 0.3f, Top = 1.712f;

    /// <summary>The skin that all faces are painted in; the figure's own tints it.</summary>
    public const uint Skin = 0xf6d2b2;

    public static readonly Face[] All =
    [
        // Men.
        new("plain") { Jaw = 0.5f, Iris = 0x4a3020 },
        new("bold") { Jaw = 0.75f, Open = 17, Slant = 3, Brow = 7, Frown = 5, Smile = 2, Iris = 0x8a4a18 },
        new("keen") { Jaw = 0.1f, Long = 0.6f, Open = 13, Slant = 6, Wide = 27, Brow = 4.5f, Frown = 6, Iris = 0x35607a, Nose = 1.1f },
        new("stern") { Jaw = 1, Long = 0.4f, Open = 12, Slant = 2, Brow = 8, Frown = 7, Smile = -3, Age = 0.5f, Nose = 1.25f },
        new("merry") { Jaw = 0.7f, Long = -0.5f, Open = 0, Brow = 5.5f, Frown = -4, Smile = 8, Mouth = 27, Blush = 0.4f, Nose = 1.2f },
        new("gentle") { Jaw = -0.1f, Open = 15, Brow = 4, Frown = -3, Smile = 4, Iris = 0x5a4a2a, Nose = 0.9f },
        new("sly") { Jaw = -0.3f, Long = 1, Open = 9, Slant = 5, Brow = 4, Frown = 9, Smile = 4, Mouth = 24, Age = 0.4f, Nose = 1.3f },
        new("rough") { Jaw = 1.1f, Open = 13, Slant = 1, Brow = 8.5f, Frown = 4, Smile = -1, Stubble = 0.75f, Nose = 1.3f, Mark = Mark.Scar, Iris = 0x5a6a50 },
        new("tired") { Jaw = 0.2f, Long = 0.7f, Open = 9, Slant = -3, Brow = 5, Frown = -6, Smile = -2, Age = 0.8f, Stubble = 0.4f, Nose = 1.15f },
        new("round") { Jaw = 1.2f, Long = -0.8f, Open = 13, Brow = 5, Frown = -2, Smile = 4, Blush = 0.35f, Nose = 1.35f },
        // Large ones.
        new("fierce") { Jaw = 1.4f, Long = 0.2f, Open = 17, Slant = 6, Brow = 11, Frown = 11, Smile = -6, Mouth = 27, Age = 0.5f, Stubble = 0.6f,
            Nose = 1.45f },
        new("lordly") { Jaw = 0.9f, Long = 0.9f, Open = 10, Slant = 8, Wide = 31, Brow = 9, Frown = 10, Smile = -2, Age = 0.3f, Nose = 1.25f },
        // Women.
        new("fair") { IsWoman = true, Open = 22, Slant = 3, Smile = 3, Iris = 0x7a4a30, Lips = 0xd8505a, Mark = Mark.Flower },
        new("proud") { IsWoman = true, Jaw = -0.15f, Long = 0.5f, Open = 17, Slant = 8, Wide = 31, Brow = 4.2f, Frown = 7, Smile = 1, Iris = 0x2f7262,
            Lips = 0xc02c3a },
        new("bright") { IsWoman = true, Jaw = -0.1f, Long = -0.4f, Open = 25, Brow = 3.6f, Frown = -3, Smile = 7, Mouth = 21, Iris = 0x6a4420, Lips = 0xe0706a,
            Blush = 0.7f },
        new("soft") { IsWoman = true, Open = 17, Slant = -2, Brow = 3, Frown = -5, Smile = 4, Iris = 0x4a3a5a, Lips = 0xd87078, Blush = 0.55f },
        new("wild") { IsWoman = true, Jaw = 0.15f, Open = 20, Slant = 7, Brow = 5.2f, Frown = 8, Smile = 4, Mouth = 22, Iris = 0xa0641c, Lips = 0xb84a40,
            Mark = Mark.Paint },
        new("matron") { IsWoman = true, Jaw = 0.35f, Long = -0.3f, Open = 15, Slant = 1, Brow = 4, Smile = 5, Lips = 0xb0404a, Age = 0.45f, Blush = 0.4f,
            Mark = Mark.Mole },
        // Children.
        new("boy") { Jaw = -0.1f, Long = -1, Open = 25, Wide = 27, Brow = 5, Frown = -2, Smile = 8, Mouth = 21, Blush = 0.7f, Nose = 0.6f, Iris = 0x5a3620 },
        new("lass") { IsWoman = true, Jaw = -0.1f, Long = -1, Open = 28, Wide = 28, Brow = 3.2f, Frown = -4, Smile = 7, Mouth = 18, Blush = 0.9f, Nose = 0.5f,
            Iris = 0x6a4a2a, Lips = 0xe0807a },
        new("imp") { Jaw = 0, Long = -0.9f, Open = 21, Wide = 27, Slant = 4, Brow = 6, Frown = 7, Smile = 9, Mouth = 24, Blush = 0.5f, Nose = 0.6f,
            Iris = 0x3f6a50, Mark = Mark.Freckles },
        // Old people.
        new("wise") { Jaw = 0.1f, Long = 0.6f, Open = 8, Slant = -3, Brow = 8, Frown = -7, Smile = 4, Age = 1, Nose = 1.3f, BrowColour = 0xe6e1d6 },
        new("frail") { Jaw = -0.35f, Long = 0.9f, Open = 9, Slant = -4, Brow = 5.5f, Frown = -8, Smile = -2, Age = 1.2f, Nose = 1.35f, BrowColour = 0xcfc8bc },
        new("granny") { IsWoman = true, Jaw = 0.3f, Long = -0.5f, Open = 0, Brow = 3.4f, Frown = -6, Smile = 7, Mouth = 21, Age = 1.1f, Blush = 0.6f,
            Nose = 1.1f, Lips = 0xb8605a, BrowColour = 0xb8b0a6 },
    ];

    /// <summary>What some faces have beside their features.</summary>
    internal enum Mark
    {
        None, Scar, Flower, Paint, Mole, Freckles,
    }

    /// <summary>
    /// One of the faces. Lengths are thousandths of a metre: half the width of eyes and mouth, how far eyes open, how much they and the brows rise
    /// outwards, the height of the brows, how much the mouth's corners rise. Jaw, chin and nose grow with their numbers.
    /// </summary>
    internal sealed record Face(string Name)
    {
        public bool IsWoman { get; init; }

        public float Jaw { get; init; } = -0.35f;

        public float Long { get; init; }

        public float Nose { get; init; } = 0.8f;

        public float Wide { get; init; } = 29;

        public float Open { get; init; } = 15;

        public float Slant { get; init; }

        public float Brow { get; init; } = 3.8f;

        public float Frown { get; init; }

        public uint BrowColour { get; init; } = 0x2e2320;

        public float Mouth { get; init; } = 22;

        public float Smile { get; init; }

        public uint Iris { get; init; } = 0x4a3020;

        public uint Lips { get; init; } = 0xb56a5c;

        public float Blush { get; init; }

        /// <summary>0 is young, 1 is old.</summary>
        public float Age { get; init; }

        public float Stubble { get; init; }

        public Mark Mark { get; init; }
    }

    public static void Make(Shape s, string name, uint skin, float neck)
    {
        var number = Array.FindIndex(All, known => known.Name == name);
        var face = number >= 0 ? All[number]
            : throw new InvalidDataException($"there is no face '{name}', only {string.Join(", ", All.Select(known => known.Name))}");
        var shade = Palette.Mix(skin, 0xb8604a, 0.3f);
        s.Of(Stuff.Plain).On(Neck, Head)
            .Tube(shade, 8, 1, (new(0, 1.33f, -0.008f), 0.062f * neck), (new(0, 1.4f, -0.004f), 0.05f * neck), (new(0, 1.47f, 0), 0.05f * neck));
        s.On(Head).Soft(() => Skull(s, face, number, Tint(skin)));
        var size = face.Nose;
        s.Soft(() => s.Tube(Palette.Mix(skin, shade, 0.35f), 4, 1,
            (new(0, 1.512f, 0.124f), 0.009f * size), (new(0, 1.523f, 0.126f + (0.006f * size)), 0.0145f * size), (new(0, 1.566f, 0.126f), 0.004f * size)));
        s.Both(_ => s.Ball(shade, new(0.129f, 1.55f, -0.005f), new(0.013f, 0.03f, 0.019f), 3, 5));
    }

    /// <summary>The colour that turns the painted skin into another one.</summary>
    private static uint Tint(uint skin)
    {
        uint Channel(int shift) => Math.Min(((skin >> shift) & 255) * 255 / ((Skin >> shift) & 255), 255) << shift;
        return Channel(16) | Channel(8) | Channel(0);
    }

    /// <summary>Closed at the back, where the painting has ended.</summary>
    private static void Skull(Shape s, Face face, int number, uint tint)
    {
        const int Columns = 17;
        float jaw = face.Jaw, chin = 0.011f * face.Long;
        Ring[] rings =
        [
            new(1.417f - chin, 0.024f + (0.014f * jaw), 0.022f, 0.072f), new(1.44f - (chin * 0.8f), 0.07f + (0.018f * jaw), 0.076f, 0.036f),
            new(1.483f - (chin * 0.4f), 0.106f + (0.012f * jaw), 0.11f, 0.014f),
            new(1.535f, 0.124f + (0.003f * jaw), 0.126f, 0.003f), new(1.58f, 0.13f, 0.13f), new(1.635f, 0.128f, 0.131f, -0.004f),
            new(1.69f, 0.1f, 0.108f, -0.008f), new(1.725f, 0.048f, 0.052f, -0.01f), new(1.738f, 0.002f, 0.002f, -0.01f),
        ];
        s.Cloth(Columns, rings.Length, null, (column, row) =>
        {
            (var z, var x) = MathF.SinCos((column * MathF.Tau / (Columns - 1)) - (MathF.PI / 2));
            return (rings[row].At + new Vector3(x * rings[row].Width, 0, z * rings[row].Depth), tint);
        });
        s.Lie(Columns * rings.Length,
            (i, at) => FigurePicture.OnFace(number, i % Columns is var column && column is < 4 or > 12 ? (column < 4 ? 1 : -1) : at.X, at.Y));
    }
}
