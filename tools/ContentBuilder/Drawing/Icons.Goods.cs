/*
 * Holds the goods icons as a table of names and paint delegates, followed by helpers for the
 * shapes that several of them share. An entry paints its own strokes, calls a helper with colours,
 * or does both, as carp_red does when it lays a patch over Fish. Most coordinates are absolute
 * around a centre of 32, 32, while Coin, Gem, Roller and Log take a position from the caller.
 * Later strokes cover earlier ones, and many shapes overlap by a unit or two on purpose of hiding
 * a seam, so moving one part usually means checking its neighbours.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    private static readonly (string Name, Action<Brush> Draw)[] Goods =
    [
        ("potion_red", b => Potion(b, 0xd8402e)),
        ("potion_blue", b => Potion(b, 0x3c8fd0)),
        ("potion_green", b => Potion(b, 0x4aa553)),
        ("gourd", b =>
        {
            b.Piece("M32 14 C42 14 43 24 39 29 C52 34 52 60 32 60 C12 60 12 34 25 29 C21 24 22 14 32 14 Z", 0xcf7a35);
            b.Line("M22 31 Q32 36 42 31", Lacquer, 4);
            b.Line("M40 32 L46 42", Lacquer, 2.6f);
            b.Rod("M32 13 L33 6", WoodDark, 4, 2);
            b.Line("M20 42 C19 47 20 51 23 54", 0xffd9a8, 3, 0.8f);
        }),
        ("pill", b =>
        {
            b.Piece(Circle(32, 32, 22), 0xc9402c);
            // The glow is centred up and left of the pill at 25, 23 to suggest light from that
            // side. Its second colour equals the pill's own, so the glow blends into the body
            // instead of showing a rim.
            b.Glow(Circle(32, 32, 20), 25, 23, 20, 0xffd0a0, 0xc9402c, 0.9f, 0);
            b.Line("M22 40 C20 32 28 26 34 30 C39 33 36 40 31 38", GoldLight, 2.8f);
        }),
        ("fish", b => Fish(b, Lacquer, GoldLight)),
        ("carp_silver", b => Fish(b, 0x9fb2c0, White)),
        ("carp_red", b =>
        {
            Fish(b, 0xe4532c, 0xffe2c0);
            // Fish turns itself by -24 about 32, 32, and this patch lies outside that call, so it
            // repeats the same turn to stay lined up with the body. Change both together.
            b.Turned(-24, 32, 32, () => b.Fill("M26 19 C34 18 40 24 38 30 C32 32 26 27 26 19 Z", PaperLight));
        }),
        ("carp_king", b =>
        {
            // The offset of 9 and the scale of 0.94 bring the fish's pivot from 32 down to about
            // 39, which frees the top for the crown. The crown is painted outside this call, in
            // unscaled coordinates.
            b.Placed(1, 9, 0.94f, () => Fish(b, 0xe9ab2c, 0xfff0b0));
            b.Turned(-20, 20, 16, () => b.Piece("M6 20 L3 4 L12 11 L18 0 L24 11 L33 4 L30 20 Z", LacquerLight, 2.2f));
        }),
        ("snail", b =>
        {
            b.Rod("M52 28 L57 15 M47 28 L47 14", 0xd9b878, 2.6f, 2);
            b.Piece("M2 56 C10 46 20 50 36 48 C40 34 44 26 52 26 C62 28 60 44 56 50 C52 58 30 60 2 58 Z", 0xe3c78c, 2.6f);
            b.Piece(Circle(26, 33, 20), 0x9a6a3a);
            b.Line("M26 34 C22 30 28 25 32 29 C37 35 29 43 22 40 C13 36 16 22 28 20 C38 20 42 28 41 36", 0xf0d8a0, 3.2f);
            b.Line("M52 37 L52 38", Ink, 3.6f);
        }),
        ("food", b =>
        {
            b.Piece("M8 40 C4 22 20 12 32 12 C44 12 60 22 56 40 C54 50 10 50 8 40 Z", 0xf8edd2);
            b.Line("M32 13 C30 20 24 24 18 25 M32 13 C34 20 40 24 46 25 M32 13 C31 20 30 26 28 30 M32 13 C33 20 34 26 36 30", 0xc9ab7c, 2.2f);
            b.Piece("M4 46 L60 46 L56 56 L8 56 Z", WoodLight, 2.4f);
            b.Line("M14 51 L50 51", WoodDark, 2);
        }),
        ("scroll", b =>
        {
            b.Turned(-14, 32, 32, () =>
            {
                b.Piece("M14 12 L50 12 L50 52 L14 52 Z", Paper, 2.6f);
                b.Line("M21 23 L43 23 M21 31 L43 31 M21 39 L35 39", InkSoft, 2.6f, 0.7f);
                // The paper runs from 12 to 52 and a roller covers 4 units either side of its y,
                // so these two hide the top and bottom edges and must follow the sheet.
                Roller(b, 10);
                Roller(b, 52);
                b.Piece(Circle(41, 41, 5), Lacquer, 1.4f);
            });
        }),
        ("bamboo_slips", b =>
        {
            for (var i = 0; i < 6; i++)
            {
                // Slips are 8 wide at a step of 9, which leaves a gap of 1; the last one spans 51
                // to 59, where the cords end. The u suffixes matter: two plain literals would make
                // the conditional an int, which does not convert implicitly to uint.
                b.Piece(Box(6 + (i * 9), 8, 8, 48, 2), i % 2 == 0 ? 0xcdb26au : 0xbda05au, 2);
            }
            b.Line("M6 20 L59 20 M6 44 L59 44", Lacquer, 3);
            b.Line("M10 27 L10 37 M19 27 L19 34 M28 27 L28 38 M37 27 L37 33 M46 27 L46 37", Ink, 2, 0.7f);
        }),
        ("book", b =>
        {
            b.Piece("M12 8 L50 8 L54 12 L54 58 L16 58 L12 54 Z", PaperLight, 2.6f);
            b.Piece(Box(10, 6, 40, 48, 3), 0x2f5f8a);
            b.Piece(Box(24, 13, 12, 26, 1), Paper, 1.2f);
            b.Line("M30 17 L30 22 M27 26 L33 26 M30 26 L30 35", Ink, 2);
            b.Line("M15 8 L15 52", PaperDark, 1.8f);
        }),
        ("volumes", b =>
        {
            for (var i = 0; i < 6; i++)
            {
                // Odd volumes start 3 lower and are 3 shorter, so the tops alternate between 12
                // and 15 while all bottoms rest at 54. Width and step are both 9, so the spines
                // touch.
                b.Piece(Box(5 + (i * 9), 12 + (i % 2 * 3), 9, 42 - (i % 2 * 3), 1.5f), i % 2 == 0 ? Lacquer : 0x3d7a55, 2);
                // Plain interpolation is enough here because i is a small non-negative int and
                // prints without a decimal separator; a float coordinate would need the invariant
                // formatting used in jade_rings.
                b.Line($"M{7 + (i * 9)} 22 L{12 + (i * 9)} 22 M{7 + (i * 9)} 46 L{12 + (i * 9)} 46", GoldLight, 2);
            }
            b.Rod("M3 57 L61 57", WoodDark, 5, 2);
        }),
        ("mail", b =>
        {
            b.Piece(Box(5, 14, 54, 38, 3), Paper);
            b.Line("M7 17 L32 36 L57 17 M8 50 L25 32 M56 50 L39 32", PaperEdge, 2.6f);
            b.Piece(Circle(32, 35, 8), Lacquer, 2);
            b.Line("M28 35 L36 35 M32 31 L32 39", GoldLight, 2);
        }),
        ("map", b =>
        {
            b.Piece("M6 14 L22 8 L42 14 L58 8 L58 50 L42 56 L22 50 L6 56 Z", Paper);
            // The middle panel is inset by 1 unit at the top and bottom, so this fill does not run
            // over the map's outline there.
            b.Fill("M22 9 L42 15 L42 55 L22 49 Z", PaperDark, 0.8f);
            b.Line("M12 44 C18 36 22 44 28 36 C34 28 36 34 44 26", Lacquer, 2.8f);
            b.Line("M44 22 L52 30 M52 22 L44 30", Ink, 3);
            b.Line("M10 24 L14 18 L18 24 M15 27 L19 21 L23 27", Jade, 2.4f);
        }),
        ("coin", b => Coin(b, 32, 32, 25, Gold)),
        ("arena_coin", b =>
        {
            b.Piece("M20 4 L44 4 L60 20 L60 44 L44 60 L20 60 L4 44 L4 20 Z", 0xb9713a, 2.6f);
            b.Piece(Star(32, 32, 20, 15, 12), 0xe09a50, 1.6f);
            b.Piece(Circle(32, 33, 11), 0xf3c888, 1.4f);
            b.Line("M28 31 L28 32 M36 31 L36 32", Ink, 3);
            b.Line("M29 38 Q32 40 32 36 Q32 40 35 38", Ink, 1.6f);
        }),
        ("day_coin", b =>
        {
            b.Piece(Circle(32, 32, 26), 0x3c6f9c, 2.6f);
            b.Piece(Star(32, 32, 21, 13, 12), GoldLight, 1.8f);
            b.Piece(Circle(32, 32, 9), Gold, 1.8f);
        }),
        ("cowrie", b => b.Turned(24, 32, 32, () =>
        {
            b.Piece("M32 4 C50 6 56 22 54 36 C52 52 42 61 32 61 C22 61 12 52 10 36 C8 22 14 6 32 4 Z", 0xf6e3c4);
            b.Fill("M32 5 C48 7 54 22 53 34 C46 28 44 18 32 14 C22 18 18 28 11 34 C10 22 16 7 32 5 Z", 0xd9925c, 0.75f);
            b.Piece("M32 14 C38 24 38 42 32 54 C27 42 27 24 32 14 Z", 0x7a4632, 1.6f);
            b.Line("M24 25 L29 26 M23 33 L28 33 M24 41 L29 40 M40 25 L35 26 M41 33 L36 33 M40 41 L35 40", 0x7a4632, 2.2f);
        })),
        ("honour", b =>
        {
            Both(b, () => b.Piece("M30 60 C10 56 2 38 8 16 C16 22 14 30 18 36 C22 44 28 48 30 60 Z", JadeLight, 2.4f));
            // Veins are written out for both leaves, a right-hand x being 64 minus its left-hand
            // partner: 12 gives 52, 17 gives 47 and 27 gives 37. An edit to one side needs the
            // same on the other.
            b.Line("M12 26 L17 40 L27 54 M52 26 L47 40 L37 54", JadeDark, 1.8f);
            b.Piece(Star(32, 25, 20, 9.5f), Gold, 2.6f);
            b.Piece(Circle(32, 26, 5), Lacquer, 1.4f);
        }),
        ("jade_rings", b =>
        {
            // The cast gives the collection expression a type, which foreach cannot infer, and
            // turns the literals into float and uint. The second ring is painted wholly over the
            // first, so they overlap and do not interlock.
            foreach ((var x, var y, var jade) in ((float, float, uint)[])[(23, 24, JadeLight), (41, 40, Jade)])
            {
                b.Line(Circle(x, y, 15), Ink, 12);
                b.Line(Circle(x, y, 15), jade, 7);
                // Coordinates are floats, so invariant formatting keeps a fraction from being
                // written with a decimal comma, which would corrupt the path. The first ring gives
                // M10 17 A15 15 0 0 1 21 9, a highlight along its upper left.
                b.Line(FormattableString.Invariant($"M{x - 13} {y - 7} A15 15 0 0 1 {x - 2} {y - 15}"), White, 2.6f, 0.8f);
            }
        }),
        ("coins", b =>
        {
            Coin(b, 22, 42, 16, Gold);
            Coin(b, 44, 42, 16, Gold);
            Coin(b, 33, 22, 17, Gold);
        }),
        ("ingot", b => Ingot(b, Gold)),
        ("silver", b => Ingot(b, Steel)),
        ("diamond", b => Gem(b, 32, 33, 1.45f, 0x58b7e6)),
        ("diamond_bound", b =>
        {
            // Compared with the plain diamond, the gem is smaller (1.35 against 1.45) and 2 units
            // up and left, to make room for the padlock.
            Gem(b, 30, 31, 1.35f, 0x58b7e6);
            // The shackle is stroked in Ink at 7 and then in Steel at 3, leaving a 2-unit edge.
            // Its ends at 44 go below the lock's top at 42, so the lock has to be painted
            // afterwards.
            b.Line("M42 44 L42 38 A6 6 0 0 1 54 38 L54 44", Ink, 7);
            b.Line("M42 44 L42 38 A6 6 0 0 1 54 38 L54 44", Steel, 3);
            b.Piece(Box(36, 42, 24, 18, 4), Gold, 2);
            b.Fill(Box(46.5f, 47, 3, 8, 1), Ink);
        }),
        ("gem_red", b => Gem(b, 32, 33, 1.35f, 0xdc4334)),
        ("gem_green", b => Gem(b, 32, 33, 1.35f, 0x46a85a)),
        ("gem_purple", b => Gem(b, 32, 33, 1.35f, 0x9b5fd0)),
        ("gem_yellow", b => Gem(b, 32, 33, 1.35f, 0xeab336)),
        ("bag", b =>
        {
            b.Piece("M20 18 C6 28 2 58 14 60 L50 60 C62 58 58 28 44 18 Z", WoodLight);
            b.Piece("M18 6 L24 10 L32 5 L40 10 L46 6 L44 19 L20 19 Z", WoodLight, 2.6f);
            b.Line("M19 19 L45 19", Lacquer, 5);
            b.Line("M42 20 L48 32 M40 20 L43 34", Lacquer, 2.8f);
            b.Piece(Circle(31, 42, 9), Gold, 1.8f);
            b.Fill(Box(28, 39, 6, 6), WoodDark);
        }),
        ("chest", b =>
        {
            b.Piece("M6 28 C6 12 14 8 20 8 L44 8 C50 8 58 12 58 28 Z", Lacquer);
            b.Piece(Box(5, 27, 54, 29, 3), 0x93301f);
            b.Line("M16 9 L16 55 M48 9 L48 55", Gold, 4.5f);
            b.Piece(Box(25, 22, 14, 16, 3), Gold, 2);
            b.Fill("M32 26 A2.6 2.6 0 0 1 33.5 31 L34 35 L30 35 L30.5 31 A2.6 2.6 0 0 1 32 26 Z", Ink);
        }),
        ("gift", b =>
        {
            b.Piece(Box(9, 28, 46, 31, 3), Lacquer);
            b.Piece(Box(5, 19, 54, 12, 3), LacquerLight, 2.6f);
            b.Fill("M27 19 L37 19 L37 58 L27 58 Z", Gold);
            b.Piece("M32 18 C24 2 8 6 14 15 C18 19 26 19 32 18 C38 19 46 19 50 15 C56 6 40 2 32 18 Z", Gold, 2.4f);
        }),
        ("key", b => b.Turned(45, 32, 32, () =>
        {
            b.Rod("M32 26 L32 62", Gold, 5, 2.5f);
            b.Rod("M32 52 L42 52 M32 60 L40 60", Gold, 4.5f, 2.4f);
            // The ring's Ink band reaches 15.5 from its centre, down to 29.5, and so covers the
            // shaft's top at 26; painting the shaft later would leave its end showing inside the
            // bow.
            b.Line(Circle(32, 14, 10), Ink, 11);
            b.Line(Circle(32, 14, 10), Gold, 6);
        })),
        ("ore", b =>
        {
            b.Piece("M6 50 L12 28 L26 14 L44 18 L58 36 L56 54 L24 58 Z", 0x7c7168);
            b.Fill("M26 16 L32 34 L13 29 Z M32 34 L44 19 L56 36 Z", 0xb1a498, 0.7f);
            b.Piece("M22 40 L29 34 L35 41 L29 50 Z", Gold, 1.6f);
            b.Piece("M42 40 L48 37 L51 44 L45 49 Z", Gold, 1.6f);
        }),
        ("wood", b =>
        {
            b.Turned(-18, 32, 32, () =>
            {
                Log(b, 38);
                Log(b, 20);
            });
        }),
        ("herb", b =>
        {
            b.Line("M32 60 C31 44 32 30 34 16", Ink, 7);
            b.Line("M32 60 C31 44 32 30 34 16", 0x4d8a3c, 3.2f);
            b.Piece("M32 46 C18 46 8 38 6 26 C20 26 30 32 32 46 Z", 0x5da648, 2.4f);
            b.Piece("M32 40 C44 40 56 32 58 18 C44 20 34 26 32 40 Z", 0x6db651, 2.4f);
            b.Piece("M34 22 C26 16 26 8 32 2 C40 8 42 16 34 22 Z", 0x7fc75e, 2.4f);
        }),
        ("cloth", b =>
        {
            b.Piece("M8 22 L46 12 L58 22 L58 46 L20 56 L8 46 Z", 0x4b86b8);
            b.Line("M8 22 L20 32 L58 22 M20 32 L20 56", 0x2a5a86, 2.4f);
            b.Line("M20 40 L58 30 M20 47 L58 37", GoldLight, 2, 0.8f);
        }),
        ("peach", b =>
        {
            b.Piece("M32 14 C46 6 60 20 56 36 C53 50 40 60 32 60 C24 60 11 50 8 36 C4 20 18 6 32 14 Z", 0xf3a07c);
            b.Line("M32 15 C28 28 30 40 36 48", 0xc85b4a, 2.4f);
            b.Piece("M32 14 C30 6 20 2 12 6 C14 14 24 17 32 14 Z", 0x5da648, 2.2f);
            b.Piece("M32 14 C36 6 46 3 52 8 C49 14 40 17 32 14 Z", 0x4d8a3c, 2.2f);
        }),
        ("flower", b =>
        {
            for (var petal = 0; petal < 5; petal++)
            {
                // Five petals at steps of 72 degrees fill the circle. They all start at 32, 32,
                // and the gold disc painted after the loop hides that meeting point.
                b.Turned(petal * 72, 32, 32, () => b.Piece("M32 32 C18 24 20 6 32 4 C44 6 46 24 32 32 Z", 0xf2879a, 2.4f));
            }
            b.Piece(Circle(32, 32, 6.5f), Gold, 1.8f);
        }),
        ("feather", b => b.Turned(35, 32, 32, () =>
        {
            // The tip at -2 lies 34 above the pivot, but the 35 degree turn lowers that to about
            // 28, which puts it near y = 4.
            b.Piece("M32 -2 C46 10 44 34 34 48 L30 48 C20 34 18 10 32 -2 Z", 0x5f9fd1, 2.6f);
            b.Rod("M32 10 L32 64", 0xf0ece2, 1.8f, 1.6f);
            b.Line("M32 22 L40 16 M32 32 L41 25 M32 28 L24 21 M32 38 L23 31", 0x2c6596, 1.8f);
        })),
        ("rune", b =>
        {
            b.Piece("M32 3 L56 17 L56 47 L32 61 L8 47 L8 17 Z", 0x5c5f7c);
            b.Line("M32 10 L50 20 L50 44 L32 54 L14 44 L14 20 Z", 0x9fb4e8, 1.8f);
            b.Line("M32 18 L32 46 M22 26 L42 26 M24 38 L32 32 L40 38", 0xd7f3ff, 3.8f);
        }),
        ("fragment", b =>
        {
            b.Piece("M10 18 L34 6 L56 20 L48 34 L54 46 L34 58 L26 46 L10 44 L16 32 Z", 0xc8b8f0);
            b.Fill("M34 7 L30 30 L12 19 Z M30 30 L53 46 L35 56 Z", White, 0.4f);
        }),
        ("soul", b =>
        {
            // The halo goes down first so that the flame covers its middle and it shows just
            // around the edge.
            b.Glow(Circle(32, 34, 29), 32, 36, 29, 0x8fd8ff, 0x3f7ed0, 0.75f, 0);
            b.Piece("M32 4 C36 16 50 22 50 38 C50 52 42 60 32 60 C22 60 14 52 14 38 C14 30 20 28 22 20 C26 22 27 26 27 28 C32 22 33 12 32 4 Z", 0x57aee6, 2.4f);
            b.Shade(Path("M32 28 C35 36 42 38 42 45 C42 52 38 56 32 56 C26 56 22 52 22 45 C22 38 30 36 32 28 Z"), White, 0xbfeaff);
        }),
        ("seal", b =>
        {
            b.Piece("M22 26 C14 12 24 4 32 4 C40 4 50 12 42 26 Z", Jade, 2.6f);
            b.Line("M27 16 A5 5 0 0 1 37 16", JadeLight, 2.6f);
            b.Piece(Box(10, 25, 44, 26, 3), Jade);
            b.Piece(Box(10, 48, 44, 9, 2), Lacquer, 2.4f);
        }),
        ("ticket", b =>
        {
            b.Turned(-16, 32, 32, () =>
            {
                // The arcs join points 10 apart with a radius of 5, so they are half circles.
                // Their sweep flag of 0 makes them bite into the ticket; 1 would make them bulge
                // outwards.
                b.Piece("M4 18 L60 18 L60 27 A5 5 0 0 0 60 37 L60 46 L4 46 L4 37 A5 5 0 0 0 4 27 Z", Gold);
                b.Line("M44 20 L44 44", GoldDark, 2);
                b.Piece(Star(25, 32, 8.5f, 4), Lacquer, 1.2f);
            });
        }),
    ];

    /// <summary>
    /// The tail is painted before the body, which reaches 48 and so covers the tail's root at 44.
    /// The fins and tail take a lighter shade of the scales, so callers choose two colours and the
    /// rest follows.
    /// </summary>
    private static void Fish(Brush b, uint scales, uint belly) => b.Turned(-24, 32, 32, () =>
    {
        b.Piece("M44 32 L62 18 C58 28 58 36 62 46 Z", Lighter(scales));
        b.Piece("M22 18 C26 8 36 8 42 14 L36 24 Z", Lighter(scales), 2.2f);
        b.Piece("M3 33 C12 14 34 12 48 32 C34 52 12 51 3 33 Z", scales);
        b.Fill("M8 36 C18 46 34 46 45 33 C34 50 14 49 8 36 Z", belly);
        b.Line("M20 20 C25 28 25 38 20 46 M29 24 Q33 32 29 41 M36 27 Q39 32 36 38", belly, 2);
        b.Fill(Circle(13, 29, 3), Ink);
    });

    private static void Potion(Brush b, uint liquid)
    {
        b.Piece("M25 16 L39 16 L39 25 C54 31 56 60 38 60 L26 60 C8 60 10 31 25 25 Z", 0xd8e6e4, 2.8f);
        // The liquid has its own path inside the glass, with a wavy surface at 40, and runs from a
        // lighter tint to the given colour. It follows the glass and precedes the highlight, which
        // must lie on top.
        b.Shade(Path("M16 40 Q24 36 32 40 T48 40 C50 50 46 56 37 56 L27 56 C18 56 14 50 16 40 Z"), Lighter(liquid, 0.25f), liquid);
        b.Line("M20 46 C20 50 22 52 24 53", White, 2.8f, 0.75f);
        b.Piece(Box(22, 12, 20, 7, 2.5f), Lacquer, 2.2f);
        b.Piece(Box(27, 4, 10, 9, 2), WoodLight, 2.2f);
    }

    /// <summary>
    /// Every measure but the outline and the corner rounding scales with the radius, so one routine
    /// serves the large single coin and the small stacked ones. At radius 25 the inner ring lies at
    /// 20 and the square hole is 13 wide.
    /// </summary>
    private static void Coin(Brush b, float x, float y, float radius, uint metal)
    {
        b.Piece(Circle(x, y, radius), metal, 2.6f);
        b.Line(Circle(x, y, radius * 0.8f), Darker(metal, 0.35f), radius * 0.07f);
        var hole = radius * 0.26f;
        b.Fill(Box(x - hole, y - hole, hole * 2, hole * 2, 1), Ink);
        var ray = radius * 0.55f;
        for (var side = 0; side < 4; side++)
        {
            // One mark is placed above the hole and turned about the coin's centre in quarter
            // turns. At radius 25 it spans roughly 12 to 16 from the centre, between the hole's
            // edge at 6.5 and the inner ring at 20.
            b.Turned(side * 90, x, y,
                () => b.Line(Box(x - (hole * 0.8f), y - ray - (hole * 0.35f), hole * 1.6f, hole * 0.6f, 1), Darker(metal, 0.45f), radius * 0.09f));
        }
    }

    private static void Ingot(Brush b, uint metal)
    {
        b.Piece("M4 22 C10 34 18 30 20 26 L44 26 C46 30 54 34 60 22 C62 40 52 54 46 54 L18 54 C12 54 2 40 4 22 Z", metal);
        // This lighter ellipse covers the middle of the body's top edge at 26, so it must come
        // after the body.
        b.Piece(Ellipse(32, 26, 14, 10), Lighter(metal, 0.15f), 2.2f);
        b.Line("M24 23 A10 6 0 0 1 34 19", White, 2.4f, 0.8f);
        b.Line("M12 40 C16 46 20 48 24 48", Lighter(metal, 0.6f), 2.6f, 0.8f);
    }

    /// <summary>
    /// The outline is drawn around 0, 0, so x and y say where the gem's origin lands and scale
    /// enlarges it about that point.
    /// </summary>
    private static void Gem(Brush b, float x, float y, float scale, uint colour) => b.Placed(x, y, scale, () =>
    {
        var shape = Path("M-10 -13 L10 -13 L18 -4 L0 17 L-18 -4 Z");
        // Dividing by the scale cancels the enlargement: at 1.45 the width is about 3.45 here and
        // 5 once placed. Below 1 the divisor stays 1, so the outline thins with the gem. The
        // shading painted next hides its inner half.
        b.Line(shape, Ink, 5 / MathF.Max(scale, 1));
        b.Shade(shape, Lighter(colour, 0.3f), Darker(colour, 0.25f));
        // These translucent facets share edges along the gem's corners. The lower middle triangle
        // and the upper right corner get none and show the plain shading, so moving a corner means
        // editing the shape and the facets that meet there.
        b.Fill("M-10 -13 L0 -13 L-7 -4 L-18 -4 Z", White, 0.55f);
        b.Fill("M0 -13 L10 -13 L7 -4 L-7 -4 Z", White, 0.3f);
        b.Fill("M-18 -4 L-7 -4 L0 17 Z", White, 0.16f);
        b.Fill("M7 -4 L18 -4 L0 17 Z", Black, 0.2f);
    });

    /// <summary>
    /// Here y is the middle of the roller. The end caps overlap the rod by 4 units at both sides
    /// and are painted after it to hide its ends.
    /// </summary>
    private static void Roller(Brush b, float y)
    {
        b.Piece(Box(6, y - 4, 52, 8, 4), WoodLight, 2.4f);
        b.Piece(Box(2, y - 3, 8, 6, 2), Lacquer, 2);
        b.Piece(Box(54, y - 3, 8, 6, 2), Lacquer, 2);
    }

    /// <summary>
    /// Unlike Roller, y is the top edge. The cut face is centred at y + 8.5, half of the 17-unit
    /// height, and reaches 59, just past the trunk's end at 58.
    /// </summary>
    private static void Log(Brush b, float y)
    {
        b.Piece(Box(4, y, 54, 17, 8), Wood, 2.6f);
        b.Piece(Ellipse(52, y + 8.5f, 7, 8.5f), 0xe6c48e, 2);
        b.Line(Ellipse(52, y + 8.5f, 3.4f, 4.4f), WoodLight, 1.6f);
        // The grain follows y, so a log at 38 gets lines at 44 and 49; invariant formatting keeps
        // the float readable as path data in any culture.
        b.Line(FormattableString.Invariant($"M12 {y + 6} L34 {y + 6} M18 {y + 11} L40 {y + 11}"), WoodDark, 1.8f);
    }
}
