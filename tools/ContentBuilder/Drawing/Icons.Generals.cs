using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    private static readonly (string Name, Action<Brush> Draw)[] ForGenerals =
    [
        ("book_wei", b => ArtOfWar(b, 0x3a68b0)),
        ("book_shu", b => ArtOfWar(b, Jade)),
        ("book_wu", b => ArtOfWar(b, Lacquer)),
        ("book_free", b => ArtOfWar(b, 0x7a56a8)),
        ("tally", b => b.Turned(-15, 32, 32, () =>
        {
            b.Piece("M18 14 L32 3 L46 14 L46 60 L18 60 Z", Gold);
            b.Piece(Box(24, 24, 16, 30, 2), PaperLight, 1.8f);
            b.Piece(Circle(32, 15, 3), Lacquer, 1.6f);
        })),
        ("rune_metal", b => RuneStone(b, 0xd8b04a, "M32 16 L20 30 L44 30 Z M32 30 L32 48 M22 48 L42 48")),
        ("rune_wood", b => RuneStone(b, 0x4c9e58, "M32 15 L32 49 M19 26 L45 26 M32 27 L20 44 M32 27 L44 44")),
        ("rune_water", b => RuneStone(b, 0x3f84c8, "M18 24 Q25 17 32 24 T46 24 M18 33 Q25 26 32 33 T46 33 M18 42 Q25 35 32 42 T46 42")),
        ("rune_fire", b => RuneStone(b, 0xd2502e, "M32 15 C32 34 28 42 20 48 M32 31 C35 40 39 45 45 48 M21 23 L24 31 M44 22 L40 31")),
        ("rune_earth", b => RuneStone(b, 0x9a6c40, "M32 16 L32 46 M22 29 L42 29 M18 46 L46 46")),
        ("resonance_1", b => Resonance(b, 0x6fb2e4)),
        ("resonance_2", b => Resonance(b, 0xc08ae6)),
        ("resonance_3", b => Resonance(b, 0xf6ae4c)),
    ];

    private static void ArtOfWar(Brush b, uint cover) => b.Turned(-8, 32, 32, () =>
    {
        b.Piece(Box(15, 9, 38, 50, 3), PaperLight, 2.4f);
        b.Piece(Box(11, 5, 39, 50, 3), cover);
        b.Line("M19 6 L19 54 M12 16 L19 16 M12 30 L19 30 M12 44 L19 44", GoldLight, 1.6f);
        b.Piece(Box(33, 11, 11, 28, 1), PaperLight, 1.6f);
        b.Line("M36 18 L41 18 M36 25 L41 25 M36 32 L41 32", Ink, 2);
    });

    private static void RuneStone(Brush b, uint colour, string sign)
    {
        b.Piece("M32 2 L58 17 L58 47 L32 62 L6 47 L6 17 Z", colour);
        b.Line(sign, Darker(colour, 0.55f), 6.5f);
        b.Line(sign, PaperLight, 3.2f);
    }

    private static void Resonance(Brush b, uint colour)
    {
        b.Line(Circle(32, 32, 27), colour, 3);
        b.Line(Circle(32, 32, 21), Lighter(colour), 1.6f);
        b.Piece(Star(32, 32, 25, 11), colour, 2.4f);
        b.Piece(Circle(32, 32, 6), PaperLight, 2);
    }
}
