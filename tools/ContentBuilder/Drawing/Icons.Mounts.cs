using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    private static readonly (string Name, Action<Brush> Draw)[] Mounts =
    [
        ("mount_white", b => HorseHead(b, 0xece6da, 0xb9b2a4, Cobalt)),
        ("mount_black", b => HorseHead(b, 0x4a4340, 0x1c1816, Gold)),
        ("mount_grey", b => HorseHead(b, 0x9a9a98, 0x4a4a4c, Jade)),
        ("mount_red", b => HorseHead(b, 0xb8462c, 0x2b2422, Gold)),
        ("mount_ox", b => Face(b, 0x6a6260, () => b.Piece("M22 20 C8 22 2 14 4 4 C8 12 16 12 26 13 Z", PaperLight, 2.2f))),
        ("mount_deer", b => Face(b, 0xf0eadd, () => b.Rod("M26 18 L16 4 M21 11 L8 11 M20 9 L24 2", WoodLight, 2.6f, 1.8f))),
        ("mount_tiger", b =>
        {
            Face(b, 0xd98a3a, () => b.Piece(Circle(16, 16, 8), 0xd98a3a, 2.4f));
            b.Line("M26 19 L38 19 M25 25 L39 25 M32 17 L32 29 M14 36 L21 39 M50 36 L43 39", Ink, 2.4f);
        }),
        ("bridle", b =>
        {
            b.Rod("M20 8 C8 24 10 44 22 52 M44 8 C56 24 54 44 42 52 M20 8 L44 8 M13 28 L51 28", Lacquer, 4, 2);
            b.Rod("M22 53 L42 53", Steel, 3, 2);
            b.Piece(Circle(32, 28, 5), Gold, 2);
        }),
        ("horseshoe", b =>
        {
            b.Rod("M20 8 C4 28 12 56 32 56 C52 56 60 28 44 8", Steel, 9, 2.4f);
            b.Line("M15 26 L15 27 M18 42 L18 43 M49 26 L49 27 M46 42 L46 43", Ink, 3);
        }),
        ("wings_white", b => Pair(b, 0xf4efe2)), ("wings_blue", b => Pair(b, 0x9cc8e0)), ("wings_jade", b => Pair(b, JadeLight)),
        ("wings_pink", b => Pair(b, 0xf0a6ae)), ("wings_gold", b => Pair(b, 0xe8b64a)), ("wings_red", b => Pair(b, LacquerLight)),
        ("wings_purple", b => Pair(b, 0x8a5fb0)), ("wings_black", b => Pair(b, 0x5a5054)),
    ];

    private static void HorseHead(Brush b, uint coat, uint mane, uint bridle)
    {
        b.Piece("M16 60 C14 46 20 38 22 30 C16 34 10 36 6 32 C4 28 8 24 12 20 C18 12 24 8 34 8 L36 2 L42 8 C56 14 60 34 56 60 Z", coat);
        b.Piece("M38 7 C54 8 62 28 58 58 L48 58 C52 40 50 24 36 14 Z", mane, 2);
        b.Fill(Circle(25, 19, 2.6f), Ink);
        b.Line("M10 26 L22 28 M27 11 L29 30", bridle, 3);
        b.Fill(Circle(28, 28, 3), GoldLight);
    }

    /// <summary>A beast from the front, with a horn or an ear on each side.</summary>
    private static void Face(Brush b, uint coat, Action horn)
    {
        horn();
        b.Mirrored(64, horn);
        b.Piece("M32 13 C52 13 56 32 47 48 C43 62 21 62 17 48 C8 32 12 13 32 13 Z", coat);
        b.Piece(Ellipse(32, 50, 11, 8), Lighter(coat, 0.5f), 1.6f);
        b.Line("M23 33 L23 34 M41 33 L41 34 M29 49 L35 49", Ink, 4.4f);
    }

    private static void Pair(Brush b, uint feather)
    {
        Wing(b, feather);
        b.Mirrored(64, () => Wing(b, feather));
        b.Piece("M32 20 L37 30 L32 44 L27 30 Z", Gold, 2);
    }
}
