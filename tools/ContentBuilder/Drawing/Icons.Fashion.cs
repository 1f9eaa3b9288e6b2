using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    private static readonly (string Name, Action<Brush> Draw)[] Finery =
    [
        .. ((uint[])[0xc8f0e0, 0x70e070, 0x60c8ff, 0x4070ff, 0xff80c0, 0xb070ff, 0xff7030, 0xff3020, 0xffd040])
            .Select((colour, i) => ($"halo_{i + 1}", (Action<Brush>)(b => Halo(b, colour, i)))),
        .. (((string Name, uint Colour)[])[
            ("red", 0xc8281e), ("green", 0x2f9a6a), ("yellow", 0xeab92c), ("black", 0x35333f), ("white", 0xf6f3ea), ("orange", 0xf0701e), ("blue", 0x8ec4e6),
            ("purple", 0xa98ad0), ("pink", 0xf4b8b8)]).Select(dye => ("dye_" + dye.Name, (Action<Brush>)(b => b.Piece(Box(5, 5, 54, 54, 12), dye.Colour)))),
        ("suit_steel", b => Suit(b, Steel, 0x3a6a94)),
        ("suit_red", b => Suit(b, Steel, Lacquer)),
        ("suit_gold", b => Suit(b, Gold, 0x2b3f5c)),
        ("suit_tiger", b => Suit(b, PaperLight, 0x6f8fb0)),
        // Costumes of an artifact, which floats.
        .. "lantern bell mirror gourd pearl banner".Split(' ').Select<string, (string, Action<Brush>)>(form => ("artifact_" + form, b =>
        {
            b.Glow(Circle(32, 32, 33), 32, 32, 33, 0xffe08a, 0xf0a030, 0.95f, 0);
            b.Line(Star(32, 32, 31, 26, 12), GoldLight, 2);
            b.Placed(10, 6, 0.68f, () => DrawOne(form, b));
            b.Rod("M10 50 C18 60 46 60 54 50", Gold, 3, 1.8f);
        })),
        ("dye_pot", b =>
        {
            b.Rod("M36 26 L54 4", Wood, 4, 2.4f);
            b.Piece("M14 28 C4 40 10 58 22 60 L42 60 C54 58 60 40 50 28 Z", PaperDark);
            b.Piece("M12 26 C20 19 44 19 52 26 C52 34 46 32 44 42 C40 46 38 36 32 35 C28 48 22 46 22 34 C16 33 12 32 12 26 Z", 0x9a5ad0, 2.4f);
        }),
        ("silk_cord", b =>
        {
            b.Rod("M32 2 L32 14 M26 44 L23 61 M32 46 L32 62 M38 44 L41 61", LacquerLight, 3.4f, 2);
            b.Rod("M32 12 C20 4 12 18 18 28 C10 40 24 48 32 44 C40 48 54 40 46 28 C52 18 44 4 32 12 Z", Lacquer, 4.5f, 2.2f);
            b.Piece("M32 17 L43 28 L32 39 L21 28 Z", Gold, 2.2f);
        }),
        ("pearl", b =>
        {
            b.Piece("M8 40 C0 16 20 4 32 4 C44 4 64 16 56 40 Z", 0xb8a8d0);
            b.Piece("M4 40 L60 40 C56 62 8 62 4 40 Z", 0x8a7aa8);
            b.Piece(Circle(32, 35, 12), White, 2.2f);
        }),
        ("hairpin", b =>
        {
            b.Rod("M6 58 L42 22", Gold, 4, 2.4f);
            b.Rod("M52 26 L54 44", Gold, 1.6f, 1.6f);
            b.Piece(Circle(54, 48, 4.5f), JadeLight, 2);
            b.Piece(Star(45, 18, 16, 9), LacquerLight, 2.4f);
            b.Piece(Circle(45, 18, 4), GoldLight, 1.6f);
        }),
        ("earrings", b => b.Mirrored(Size, () =>
        {
            b.Rod("M12 14 C12 2 24 4 20 16 L18 26", Gold, 2.6f, 2);
            b.Piece("M18 24 C30 42 30 56 18 58 C6 56 6 42 18 24 Z", JadeLight, 2.6f);
        })),
        ("bracelet", b =>
        {
            foreach (var bead in Enumerable.Range(0, 10))
            {
                (var x, var y) = MathF.SinCos(bead * MathF.Tau / 10);
                b.Piece(Circle(32 + (22 * x), 32 - (20 * y), bead == 5 ? 8.5f : 6.5f), bead == 5 ? Lacquer : bead % 2 == 0 ? Gold : JadeLight, 2.2f);
            }
        }),
        ("sachet", b =>
        {
            b.Rod("M32 2 L32 14 M27 50 L25 62 M37 50 L39 62", Lacquer, 3, 2);
            b.Piece("M22 12 L42 12 L39 21 C60 30 54 52 32 52 C10 52 4 30 25 21 Z", 0xe07890);
            b.Rod("M24 21 L40 21", Gold, 3, 1.6f);
            b.Piece(Star(32, 37, 9, 5), GoldLight, 1.6f);
        }),
        ("tigress", b =>
        {
            b.Rod("M52 30 C62 26 62 14 54 14", Gold, 4, 2.2f);
            b.Piece("M4 26 L8 14 L14 19 L22 16 L24 26 L48 25 C56 28 56 40 54 50 L44 50 L42 42 L28 42 L26 50 L14 50 L16 38 C8 38 2 34 4 26 Z", Gold);
            b.Line("M30 27 L31 36 M37 27 L38 36 M44 27 L45 35 M11 27 L13 27", Ink, 2.4f);
        }),
    ];

    private static void Halo(Brush b, uint colour, int rank)
    {
        b.Glow(Circle(32, 36, 30), 32, 36, 30, colour, colour, 0.7f, 0);
        b.Rod("M6 46 C6 32 58 32 58 46 C58 60 6 60 6 46 Z", colour, 4.5f, 1.8f);
        for (var spark = 0; spark <= rank / 2; spark++)
        {
            b.Piece(Star(32 + (((spark + 1) / 2) * (spark % 2 == 0 ? 12 : -12)), 16 + ((spark + 1) / 2 * 5), 8, 3, 4), Lighter(colour, 0.5f), 1.2f);
        }
    }

    private static void Suit(Brush b, uint metal, uint cloth)
    {
        b.Piece("M18 38 L46 38 L52 61 L12 61 Z", cloth);
        b.Piece("M18 8 L26 6 Q32 14 38 6 L46 8 L45 42 L19 42 Z", metal);
        b.Mirrored(Size, () => b.Piece("M20 7 C8 6 2 16 2 28 L17 26 Z", cloth, 2.6f));
        b.Piece(Circle(32, 25, 6), GoldLight, 2);
        b.Piece(Box(17, 37, 30, 7, 2), WoodDark, 2);
    }
}
