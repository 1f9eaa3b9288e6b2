using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    private static readonly (string Name, Action<Brush> Draw)[] Escort =
    [
        ("golden_tally", b =>
        {
            b.Rod("M32 0 L32 10", Lacquer, 3.6f, 2);
            b.Piece("M32 6 C48 6 58 16 58 30 L50 60 L14 60 L6 30 C6 16 16 6 32 6 Z", Gold);
            b.Line(Circle(32, 32, 14), 0x8a5a1c, 4.4f);
            b.Line("M32 18 L32 46 M18 32 L46 32 M22 22 L42 42 M42 22 L22 42", 0x8a5a1c, 2.6f);
            b.Piece(Circle(32, 32, 4), GoldLight, 1.6f);
        }),
        ("biaoche1", b => GuildCart(b, Wood, null)),
        ("biaoche2", b => GuildCart(b, Cobalt, null)),
        ("biaoche3", b => GuildCart(b, WoodDark, 0x8a52b0)),
        ("biaoche4", b => GuildCart(b, Lacquer, Gold)),
    ];

    private static void GuildCart(Brush b, uint body, uint? roof)
    {
        b.Rod("M44 38 L61 33", WoodLight, 2.6f, 1.8f);
        if (roof is { } colour)
        {
            b.Piece(Box(11, 16, 34, 16), Paper, 2.2f);
            b.Piece(Box(22, 20, 12, 9, 2), InkSoft, 1.4f);
            b.Piece("M3 18 C12 16 16 11 19 5 L37 5 C40 11 44 16 53 18 Z", colour, 2.2f);
        }
        else
        {
            b.Piece(Ellipse(18, 26, 10, 7), PaperDark, 2.2f);
            b.Piece(Ellipse(38, 26, 10, 7), PaperDark, 2.2f);
            b.Piece(Ellipse(28, 17, 10, 7), Paper, 2.2f);
        }
        b.Piece(Box(6, 30, 44, 13, 2), body, 2.4f);
        b.Piece(Circle(28, 48, 13), WoodLight, 2.6f);
        b.Line("M28 37 L28 59 M17 48 L39 48 M20 40 L36 56 M36 40 L20 56", WoodDark, 1.8f);
        b.Piece(Circle(28, 48, 3.4f), Gold, 1.6f);
    }
}
