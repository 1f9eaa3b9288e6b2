/*
 * Pairs icon names with delegates that paint them on a Brush as layered strokes and fills.
 * Building the table paints nothing: a drawing runs when its delegate is called with a brush.
 * Shapes shared by several icons sit in helpers that take their colours as arguments, while
 * RuneStones is enumerated as the table is built and adds two entries per element. Later calls
 * paint over earlier ones, so the order inside a drawing is part of the picture.
 */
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
        .. RuneStones("metal", 0xd8b04a, "M32 16 L20 30 L44 30 Z M32 30 L32 48 M22 48 L42 48"),
        .. RuneStones("wood", 0x4c9e58, "M32 15 L32 49 M19 26 L45 26 M32 27 L20 44 M32 27 L44 44"),
        .. RuneStones("water", 0x3f84c8, "M18 24 Q25 17 32 24 T46 24 M18 33 Q25 26 32 33 T46 33 M18 42 Q25 35 32 42 T46 42"),
        .. RuneStones("fire", 0xd2502e, "M32 15 C32 34 28 42 20 48 M32 31 C35 40 39 45 45 48 M21 23 L24 31 M44 22 L40 31"),
        .. RuneStones("earth", 0x9a6c40, "M32 16 L32 46 M22 29 L42 29 M18 46 L46 46"),
        ("green_dragon", b => b.Turned(45, 32, 32, () =>
        {
            // The shaft ends 44 units below the pivot at 32, 32, outside a 64-unit square while
            // upright; the 45 degree turn lays it along the diagonal, whose half length is about
            // 45.
            b.Rod("M28 20 L28 76", WoodDark, 4, 2.4f);
            b.Piece("M24 22 L24 4 C26 -8 38 -10 44 -2 C40 0 40 2 46 6 C42 10 42 14 36 22 Z", 0x3fae7c, 2.4f);
            b.Line("M29 18 L29 6 C30 0 34 -3 38 -3", GoldLight, 2.2f);
            b.Piece(Box(21, 21, 17, 6, 2), Gold, 2);
            b.Piece("M24 27 L14 34 L20 36 L17 43 L28 36 Z", Lacquer, 2);
        })),
        ("book_bundle", b =>
        {
            // The explicit type argument names the tuple fields and makes the literals float and
            // uint. Books are 15 high at 42, 27 and 12, so they stack without gaps, from the
            // bottom up.
            Array.ForEach<(float Y, uint Colour)>([(42, 0x3a68b0), (27, Jade), (12, Lacquer)], book =>
            {
                b.Piece(Box(9, book.Y, 46, 15, 3), book.Colour, 2.6f);
                // The page edge ends at 55 like the cover (9 + 46) and leaves 3 units of cover
                // above and below it.
                b.Fill(Box(44, book.Y + 3, 11, 9, 1), PaperLight);
            });
            b.Rod("M26 11 L26 58", GoldLight, 4, 1.8f);
            b.Rod("M26 11 C16 10 14 0 22 1 C26 2 26 8 26 11 C26 8 28 0 34 2 C38 6 32 11 26 11", GoldLight, 2.8f, 1.8f);
        }),
        ("spirit_wine", b =>
        {
            b.Piece("M27 14 L37 14 C36 24 42 28 48 36 C54 50 48 61 38 61 L26 61 C16 61 10 50 16 36 C22 28 28 24 27 14 Z", Porcelain);
            b.Line("M17 40 Q25 34 32 40 T47 40 M17 49 Q25 43 32 49 T47 49", 0x4a78c8, 3);
            b.Piece("M24 16 L27 3 L37 3 L40 16 Z", 0x4a78c8, 2.4f);
            b.Line("M48 20 C56 16 50 10 56 4", 0xbfe0ff, 3.2f);
        }),
        ("awakening_jade", b =>
        {
            b.Glow(Circle(32, 32, 32), 32, 32, 32, 0xc8ffdc, 0x3f9470, 0.9f, 0);
            b.Piece("M32 4 C38 16 48 18 58 22 C50 30 50 42 50 54 C42 50 36 54 32 60 C28 54 22 50 14 54 C14 42 14 30 6 22 C16 18 26 16 32 4 Z", Jade, 2.8f);
            b.Piece("M16 34 C24 24 40 24 48 34 C40 44 24 44 16 34 Z", PaperLight, 1.8f);
            b.Piece(Circle(32, 34, 5), JadeDark, 1.4f);
        }),
        ("phoenix_egg", b =>
        {
            b.Glow(Circle(32, 36, 30), 32, 38, 30, 0xffc860, 0xe8502a, 0.9f, 0);
            b.Piece("M32 6 C45 6 52 27 51 39 C50 62 14 62 13 39 C12 27 19 6 32 6 Z", 0xe8502a);
            b.Line("M15 34 L23 28 L31 35 L40 27 L50 34 M17 47 L25 42 L33 49 L41 42 L48 47", GoldLight, 3);
            b.Line("M24 18 C26 14 29 12 32 12", White, 3, 0.7f);
        }),
        ("rune_dust", b =>
        {
            b.Piece("M12 32 C18 14 46 14 52 32 Z", 0x8fe0d8, 2.4f);
            b.Line("M24 26 L25 27 M33 21 L34 22 M40 27 L41 28", White, 3.4f);
            b.Piece("M4 31 L60 31 C58 50 48 58 32 58 C16 58 6 50 4 31 Z", 0x5c5f7c);
            b.Line("M32 36 L32 52 M25 41 L39 41 M26 48 L32 45 L38 48", 0xd7f3ff, 2.6f);
        }),
        ("gear_scrap", b => Plating(b, Steel, Wood)),
        ("fine_gear_scrap", b => Plating(b, Gold, Lacquer)),
        ("satchel", b =>
        {
            // The same curve is stroked twice, 9 wide and then 4, which leaves 2.5 units of Ink on
            // both sides; the body painted next hides the ends.
            b.Line("M10 26 C10 -4 54 -4 54 26", Ink, 9);
            b.Line("M10 26 C10 -4 54 -4 54 26", WoodLight, 4);
            b.Piece(Box(4, 22, 56, 38, 7), 0x7a56a8);
            b.Piece("M4 26 Q4 21 10 21 L54 21 Q60 21 60 26 L60 34 Q32 52 4 34 Z", 0x9a78c4, 2.4f);
            b.Piece(Circle(32, 41, 7), Gold, 2);
        }),
        ("armourer_crate", b =>
        {
            // Reuses another icon by name, so that name must stay in step with this string. At
            // 0.66 a 64-unit drawing is about 42 wide and spans 11 to 53, inside the crate's 5 to
            // 59; the crate painted next covers its lower part.
            b.Placed(11, -3, 0.66f, () => DrawOne("helmet_sergeant", b));
            b.Piece(Box(5, 30, 54, 30, 2), WoodLight);
            b.Line("M7 40 L57 40 M7 50 L57 50", WoodDark, 1.6f);
            b.Rod("M11 34 L11 56 M53 34 L53 56", 0x47609a, 5, 1.8f);
        }),
        ("rune_pouch", b => Pouch(b, 0x5c5f7c, () => b.Line("M32 30 L32 54 M23 36 L41 36 M24 48 L32 43 L40 48", 0xd7f3ff, 3.6f))),
        ("resonance_1", b => Resonance(b, 0x6fb2e4)),
        ("resonance_2", b => Resonance(b, 0xc08ae6)),
        ("resonance_3", b => Resonance(b, 0xf6ae4c)),
    ];

    private static void ArtOfWar(Brush b, uint cover) => b.Turned(-8, 32, 32, () =>
    {
        b.Piece(Box(15, 9, 38, 50, 3), PaperLight, 2.4f);
        // The cover sits 4 units up and left of the pages, so they show by 3 units at the right
        // and 4 at the bottom.
        b.Piece(Box(11, 5, 39, 50, 3), cover);
        b.Line("M19 6 L19 54 M12 16 L19 16 M12 30 L19 30 M12 44 L19 44", GoldLight, 1.6f);
        b.Piece(Box(33, 11, 11, 28, 1), PaperLight, 1.6f);
        b.Line("M36 18 L41 18 M36 25 L41 25 M36 32 L41 32", Ink, 2);
    });

    /// <summary>Each element has two runes: a smooth one, and one of might with a toothed rim.</summary>
    private static IEnumerable<(string, Action<Brush>)> RuneStones(string element, uint colour, string sign)
    {
        // Both stones of an element share this sign; the 6.5 stroke under the 3.2 one leaves a
        // darker edge of 1.65 units on either side.
        void Sign(Brush b)
        {
            b.Line(sign, Darker(colour, 0.55f), 6.5f);
            b.Line(sign, PaperLight, 3.2f);
        }
        yield return ("rune_" + element, b =>
        {
            b.Piece("M32 2 L58 17 L58 47 L32 62 L6 47 L6 17 Z", colour);
            Sign(b);
        }
        );
        yield return ($"rune_{element}_might", b =>
        {
            b.Piece(Star(32, 32, 31, 25, 12), Darker(colour, 0.45f), 2.6f);
            b.Piece(Circle(32, 32, 21.5f), colour, 1.6f);
            // Scaling by 0.85 moves the centre from 32 to 27.2, and the 4.8 offset brings it back
            // to 32, so the sign shrinks to fit the disc and stays centred.
            b.Placed(4.8f, 4.8f, 0.85f, () => Sign(b));
        }
        );
    }

    /// <summary>A piece of somebody's armour, with its strap.</summary>
    private static void Plating(Brush b, uint metal, uint strap) => b.Turned(-12, 32, 32, () =>
    {
        b.Rod("M4 50 C20 62 44 60 60 44", strap, 7, 2.4f);
        b.Piece("M10 10 L34 4 L40 14 L54 12 L52 34 L40 38 L36 48 L14 44 L18 30 L8 26 Z", metal);
        b.Line("M19 13 L19.1 13 M45 20 L45.1 20 M44 30 L44.1 30 M21 38 L21.1 38", Ink, 4.4f);
        b.Line("M28 18 L32 34", Darker(metal, 0.4f), 2);
    });

    /// <summary>
    /// The star's points reach 25, crossing the ring at 21 and stopping short of the one at 27, so
    /// the rings are painted first.
    /// </summary>
    private static void Resonance(Brush b, uint colour)
    {
        b.Line(Circle(32, 32, 27), colour, 3);
        b.Line(Circle(32, 32, 21), Lighter(colour), 1.6f);
        b.Piece(Star(32, 32, 25, 11), colour, 2.4f);
        b.Piece(Circle(32, 32, 6), PaperLight, 2);
    }
}
