/*
 * Draws mounts, their gear, their feed and materials, and the wings. The table's lambdas either
 * draw directly or pass colours to a shared method: HorseHead for the four horses, Face for the
 * ox, deer and tiger, and Pair for the wings. Harness differs in that it runs while the table is
 * being built and returns four finished entries per grade, which are spread into the table. Shapes
 * are layered back to front, so the order of calls decides what stays visible.
 */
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
            // The ear is given for the left side only, and Face mirrors it from x 16 to x 48. The
            // stripes have to follow this call, since Face paints the coat over whatever lies
            // beneath.
            Face(b, 0xd98a3a, () => b.Piece(Circle(16, 16, 8), 0xd98a3a, 2.4f));
            b.Line("M26 19 L38 19 M25 25 L39 25 M32 17 L32 29 M14 36 L21 39 M50 36 L43 39", Ink, 2.4f);
        }),
        .. Harness("plain", Wood, Steel, WoodLight),
        .. Harness("gilded", Lacquer, Gold, GoldLight),
        ("fodder", b =>
        {
            // All four stems get their dark edge in one stroke before either green is laid down,
            // so no edge cuts across a neighbouring stem. Widths 7.5 and 4 leave 1.75 of ink on
            // each side. The two lines below share out the same four stems between two greens, so
            // a moved stem changes here and in one of them.
            b.Line("M22 36 C16 24 12 16 4 8 M28 34 C26 20 24 12 20 2 M34 34 C35 20 38 12 42 2 M42 36 C46 24 52 16 60 10", Ink, 7.5f);
            b.Line("M22 36 C16 24 12 16 4 8 M34 34 C35 20 38 12 42 2", 0x7cc04c, 4);
            b.Line("M28 34 C26 20 24 12 20 2 M42 36 C46 24 52 16 60 10", 0xb6d860, 4);
            // The sheaf is drawn over the lower ends of the stems and hides where they stop.
            b.Piece("M18 30 Q32 38 46 30 L42 44 L52 62 L12 62 L22 44 Z", 0x8fc850);
            b.Rod("M21 43 Q32 49 43 43", Lacquer, 4.5f, 2);
        }),
        ("riding_manual", b =>
        {
            Booklet(b, 0xb5703a);
            // Same curve as the horseshoe in Harness, at half size. The offset of 18 puts its
            // middle at 32 * 0.5 + 18 = 34, a little right of centre. The shoe is not turned with
            // the booklet, because Booklet tilts only what it draws itself.
            b.Placed(18, 12, 0.5f, () => b.Rod("M20 8 C4 28 12 56 32 56 C52 56 60 28 44 8", PaperLight, 9, 3));
        }),
        ("dragon_marrow", b => b.Turned(38, 32, 32, () =>
        {
            // Knobs of radius 8 at x 24 and 40 just touch at x 32. The shaft drawn next covers
            // their inner parts, so that bone and knobs read as one shape.
            Array.ForEach<(float X, float Y)>([(24, 6), (40, 6), (24, 58), (40, 58)], end => b.Piece(Circle(end.X, end.Y, 8), PaperLight, 2.4f));
            b.Piece(Box(21, 6, 22, 52, 5), PaperLight, 2.4f);
            b.Piece("M27 16 L36 12 L39 26 L35 36 L39 50 L29 53 L25 38 L29 28 Z", 0x2fc0a8, 1.8f);
            b.Fill(Circle(33, 27, 3), White, 0.9f);
        })),
        ("tack_leather", b =>
        {
            b.Line("M32 32 C28 24 40 22 44 30 C48 42 34 50 24 44 C10 36 16 14 34 12 C54 12 62 30 56 44 L50 60", Ink, 14);
            b.Line("M32 32 C28 24 40 22 44 30 C48 42 34 50 24 44 C10 36 16 14 34 12 C54 12 62 30 56 44 L50 60", 0xb87a44, 8.5f);
            // Third pass along one path: ink 14 wide, leather 8.5 wide, then this thin seam. The
            // three strings must stay equal, or edge and seam drift off the strap.
            b.Line("M32 32 C28 24 40 22 44 30 C48 42 34 50 24 44 C10 36 16 14 34 12 C54 12 62 30 56 44 L50 60", PaperLight, 1.2f, 0.7f);
            b.Rod("M40 44 L58 44 L58 56 L40 56 Z", Steel, 2.6f, 1.6f);
        }),
        ("groom_sack", b =>
        {
            b.Piece("M20 22 L10 2 L24 14 Z M30 20 L30 -1 L40 16 Z", Jade, 2);
            b.Piece("M14 28 L18 12 L27 12 L28 30 Z M32 28 L34 10 L44 12 L44 30 Z", 0xf08a3c, 2.2f);
            b.Piece("M10 26 C2 40 6 58 14 61 L50 61 C58 58 62 40 54 26 Z", 0xcdb27c);
            b.Piece("M7 23 Q32 31 57 23 L56 33 Q32 40 8 33 Z", 0xe0c994, 2.4f);
            // The horseshoe curve again, at about a third of its size: 32 * 0.34 + 21 is about
            // 31.9, which centres it on the sack.
            b.Placed(21, 37, 0.34f, () => b.Rod("M20 8 C4 28 12 56 32 56 C52 56 60 28 44 8", WoodDark, 10, 0.1f));
        }),
        ("fowler_basket", b =>
        {
            // Both feathers come before the basket, whose front then hides their lower ends.
            // Placed is nested inside Turned, so a feather is first shrunk and moved, then swung
            // about the centre of the icon.
            b.Turned(-16, 32, 32, () => b.Placed(4, -8, 0.64f, () => DrawOne("cloud_feather", b)));
            b.Turned(10, 32, 32, () => b.Placed(20, -6, 0.64f, () => DrawOne("feather", b)));
            b.Piece("M6 32 L58 32 C58 50 50 61 32 61 C14 61 6 50 6 32 Z", 0xc79a54);
            b.Line("M8 41 Q32 47 56 41 M12 51 Q32 57 52 51 M22 35 L25 59 M42 35 L39 59", WoodDark, 1.6f);
            b.Rod("M5 32 L59 32", 0xe0bc78, 4, 2);
        }),
        ("cloud_feather", b => b.Turned(35, 32, 32, () =>
        {
            b.Piece("M32 -2 C40 4 44 8 40 14 C48 16 46 24 41 27 C47 32 42 40 34 48 L30 48 C22 40 17 32 23 27 C18 24 16 16 24 14 C20 8 24 4 32 -2 Z",
                PaperLight, 2.6f);
            b.Rod("M32 8 L32 64", 0xb8c8d8, 1.8f, 1.6f);
        })),
        ("soul_dust", b =>
        {
            b.Piece("M26 14 L38 14 L38 24 C54 32 54 60 36 61 L28 61 C10 60 10 32 26 24 Z", 0xd8e8f4, 2.8f);
            b.Glow(Circle(32, 44, 15), 32, 44, 15, White, 0x57aee6);
            b.Line("M23 46 C22 36 36 34 38 42 C39 48 31 50 30 45", 0x2f6fb4, 2.8f);
            b.Piece(Box(24, 6, 16, 10, 3), WoodLight, 2.2f);
        }),
        ("lodestone", b =>
        {
            b.Piece("M10 46 C4 22 16 6 32 6 C48 6 60 22 54 46 L42 46 C46 28 40 19 32 19 C24 19 18 28 22 46 Z", 0x3c4150);
            b.Piece("M9 44 L23 44 L23 56 L10 56 Z M41 44 L55 44 L54 56 L41 56 Z", LacquerLight, 2.2f);
            Array.ForEach([(32, 34, 6), (27, 50, 4), (37, 52, 5)],
                ((int X, int Y, int Size) at) => b.Piece(Star(at.X, at.Y, at.Size, at.Size * 0.4f, 4), 0x9fe0ff, 1.2f));
        }),
        ("ember_plume", b =>
        {
            b.Glow(Circle(32, 32, 31), 32, 32, 31, 0xffb050, 0xe8502a, 0.8f, 0);
            Both(b, () => b.Piece("M30 58 C10 48 0 30 6 12 C12 18 18 20 20 28 C24 34 30 44 30 58 Z", 0xf08a3c, 2.4f));
            // The middle plume is painted over the inner edges of the side plumes and closes the
            // gap between them.
            b.Piece("M32 60 C20 44 20 20 32 3 C44 20 44 44 32 60 Z", 0xd8382c, 2.4f);
            b.Line("M32 16 L32 62", GoldLight, 2.6f);
        }),
        ("wings_white", b => Pair(b, 0xf4efe2)), ("wings_blue", b => Pair(b, 0x9cc8e0)), ("wings_jade", b => Pair(b, JadeLight)),
        ("wings_pink", b => Pair(b, 0xf0a6ae)), ("wings_gold", b => Pair(b, 0xe8b64a)), ("wings_red", b => Pair(b, LacquerLight)),
        ("wings_purple", b => Pair(b, 0x8a5fb0)), ("wings_black", b => Pair(b, 0x5a5054)),
    ];

    /// <summary>The four pieces of a mount's gear.</summary>
    private static IEnumerable<(string, Action<Brush>)> Harness(string grade, uint strap, uint metal, uint trim) =>
    [
        ("bridle_" + grade, b =>
        {
            // The grade serves only to build the four names, such as bridle_plain, while the look
            // comes wholly from the three colours. The lambdas capture these arguments, so the two
            // grades do not affect each other.
            b.Rod("M20 8 C8 24 10 44 22 52 M44 8 C56 24 54 44 42 52 M20 8 L44 8 M13 28 L51 28", strap, 4.6f, 2);
            b.Rod("M20 53 L44 53", metal, 4, 2);
            Both(b, () => b.Piece(Circle(12, 28, 5), metal, 2));
            b.Piece(Circle(32, 28, 6), trim, 2);
        }),
        ("horseshoe_" + grade, b =>
        {
            b.Rod("M20 8 C4 28 12 56 32 56 C52 56 60 28 44 8", metal, 9, 2.4f);
            b.Line("M15 26 L15 27 M18 42 L18 43 M49 26 L49 27 M46 42 L46 43", Ink, 3);
        }),
        ("saddle_" + grade, b =>
        {
            b.Piece(Box(8, 24, 48, 27, 6), strap, 2.6f);
            b.Line("M12 45 L52 45", trim, 3);
            b.Piece("M4 12 C14 12 16 24 32 24 C46 24 48 8 58 10 C62 24 52 36 32 36 C14 36 4 26 4 12 Z", metal);
            b.Rod("M32 36 L32 50", WoodDark, 3, 1.6f);
            b.Rod("M32 50 L25 60 L39 60 Z", trim, 2.4f, 1.8f);
        }),
        ("barding_" + grade, b =>
        {
            b.Piece("M10 12 C22 20 42 20 54 12 L61 44 L54 60 L47 51 L40 62 L32 52 L24 62 L17 51 L10 60 L3 44 Z", strap);
            b.Line("M9 24 Q32 36 55 24 M7 36 Q32 48 57 36", trim, 2.4f);
            b.Piece("M14 8 Q32 20 50 8 L53 17 Q32 30 11 17 Z", metal, 2.4f);
            b.Piece(Circle(32, 22, 7), trim, 2);
        }),
    ];

    /// <summary>
    /// Coat, mane, eye and bridle are laid over one another in that order, and the stud goes last
    /// to cover the place where the two straps come together. The horse icon among the places uses
    /// the same outlines with fixed colours, so reshape both to keep the heads alike.
    /// </summary>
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
        // The horn action runs twice, here and mirrored across a width of 64, so it must draw the
        // left side only and give the same result both times. Both runs come before the head,
        // which then covers the roots of the horns.
        horn();
        b.Mirrored(64, horn);
        b.Piece("M32 13 C52 13 56 32 47 48 C43 62 21 62 17 48 C8 32 12 13 32 13 Z", coat);
        b.Piece(Ellipse(32, 50, 11, 8), Lighter(coat, 0.5f), 1.6f);
        b.Line("M23 33 L23 34 M41 33 L41 34 M29 49 L35 49", Ink, 4.4f);
    }

    /// <summary>
    /// The second wing is the first one mirrored about x 32, which keeps the pair even. The gem is
    /// drawn last, over the seam in the middle.
    /// </summary>
    private static void Pair(Brush b, uint feather)
    {
        Wing(b, feather);
        b.Mirrored(64, () => Wing(b, feather));
        b.Piece("M32 20 L37 30 L32 44 L27 30 Z", Gold, 2);
    }
}
