/*
 * Holds the icons of dishes, materials, finds and parcels in four tables of names and drawing
 * callbacks, as part of the Icons class. A callback paints straight onto the brush, back layer
 * first, in a square of about 64 units. Icons that differ only in colour or in one sign go through
 * shared helpers such as Lump, MetalBar, Pouch and Parcel. Some parcels also call DrawOne to place
 * another icon inside their own, so they depend on the names of those icons.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    /// <summary>
    /// Colours as 0xRRGGBB, kept here for the tables of this class: Cobalt, for one, paints a bowl,
    /// a vase and a chest, so changing it touches several icons.
    /// </summary>
    private const uint Porcelain = 0xeef3f4, Cobalt = 0x2f5f9a, Bronze = 0xb9813a, Clay = 0xb06a42;

    /// <summary>
    /// Food and drink. The parts that stand behind or inside a vessel come first in each callback,
    /// and the vessel then hides their lower ends.
    /// </summary>
    private static readonly (string Name, Action<Brush> Draw)[] Dishes =
    [
        ("noodles", b =>
        {
            // Sticks, then noodles, then bowl: the noodles reach down to 32 and the rim of the
            // bowl starts at 31, so no gap shows between them.
            b.Rod("M34 26 L58 4 M38 28 L62 10", Wood, 2.6f, 1.6f);
            b.Piece("M10 32 C12 16 50 16 54 32 Z", 0xf2d78c, 2.4f);
            b.Line("M17 30 C20 22 28 22 30 30 M26 30 C30 21 40 22 42 30 M38 30 C42 25 46 26 48 30", GoldDark, 1.6f);
            b.Piece("M4 31 L60 31 C58 46 50 52 42 54 L42 59 L22 59 L22 54 C14 52 6 46 4 31 Z", Porcelain);
            b.Line("M10 39 Q32 45 54 39", Cobalt, 3);
        }),
        ("duck", b =>
        {
            // The plate must come before the bird, whose body ends at about 50 and so lies across
            // the middle of the plate.
            b.Piece(Ellipse(32, 49, 29, 9), Porcelain, 2.6f);
            b.Rod("M44 28 L55 14", PaperLight, 4, 2.2f);
            b.Piece("M8 44 C4 26 18 16 32 19 C46 21 54 34 52 45 C40 52 18 51 8 44 Z", 0xb5581f);
            b.Piece("M30 38 C28 28 40 22 47 25 C50 32 42 44 30 38 Z", 0xcf7430, 2);
            b.Line("M14 34 C15 28 20 25 25 24", 0xffd9a8, 2.8f, 0.8f);
        }),
        ("wine", b =>
        {
            b.Piece("M22 16 C4 24 8 48 20 60 L44 60 C56 48 60 24 42 16 Z", 0x5a3a30);
            b.Piece("M17 19 L22 6 Q32 2 42 6 L47 19 Q32 13 17 19 Z", Lacquer, 2.4f);
            b.Piece("M32 26 L45 39 L32 52 L19 39 Z", LacquerLight, 1.6f);
            b.Line("M27 36 L37 36 M32 33 L32 45 M28 42 L36 42", Ink, 2);
        }),
        ("tea", b =>
        {
            b.Line("M24 22 C18 16 30 12 24 4 M38 22 C32 16 44 12 38 4", PaperLight, 3, 0.85f);
            b.Piece(Ellipse(32, 55, 26, 5), JadeDark, 2.4f);
            b.Piece("M10 30 L54 30 C53 46 46 54 32 54 C18 54 11 46 10 30 Z", JadeLight);
            // The surface of the tea is centred on the cup's upper edge at 30, so half of it
            // overlaps the cup and half rises above, which gives the look into the cup from above.
            b.Piece(Ellipse(32, 30, 22, 5), 0x9bb43c, 2.2f);
        }),
        ("flour", b =>
        {
            b.Piece("M14 22 C18 4 46 4 50 22 Z", White, 2.4f);
            b.Piece("M12 24 C6 40 6 54 12 60 L52 60 C58 54 58 40 52 24 Z", PaperDark);
            b.Piece(Box(8, 19, 48, 9, 4), PaperEdge, 2.4f);
            b.Line("M32 54 L32 35 M32 42 L26 36 M32 42 L38 36 M32 49 L25 43 M32 49 L39 43", GoldDark, 2.4f);
        }),
        ("plums", b =>
        {
            // The stalks end at 30 and 34, a little inside the fruits, whose tops are at 26 and
            // 31; the fruits painted afterwards hide those ends.
            b.Rod("M20 30 L32 8 L44 34", WoodDark, 2.4f, 1.4f);
            b.Piece("M32 9 C40 0 54 4 58 12 C48 18 38 16 32 9 Z", Jade, 2.2f);
            b.Piece(Circle(19, 40, 14), 0x9cc44a);
            b.Piece(Circle(43, 46, 15), 0xb4d256);
            b.Line("M42 33 C37 40 37 50 41 58 M18 28 C14 34 14 42 17 50", 0x5f8a2a, 1.8f);
        }),
        ("ginseng", b =>
        {
            // Roots and arms start inside the outline of the body, which is drawn next and covers
            // where they join.
            b.Rod("M28 40 C22 48 16 50 12 60 M35 40 C38 50 46 52 48 61 M26 28 L12 34 M38 28 L53 36", 0xe3c48c, 4.5f, 2.2f);
            b.Piece("M32 14 C44 14 42 34 37 44 L27 44 C22 34 20 14 32 14 Z", 0xe9cf9a, 2.6f);
            b.Line("M27 24 L36 25 M28 31 L37 32", WoodLight, 1.6f);
            b.Piece("M32 14 C24 14 18 8 17 3 C26 2 31 7 32 14 C33 7 38 2 47 3 C46 8 40 14 32 14 Z", Jade, 2);
        }),
        ("mushroom", b =>
        {
            // The stem begins at 34, just under the lower edge of the cap, so the cap has to be
            // painted second.
            b.Rod("M32 34 C38 44 26 50 30 59", 0x8a4a2a, 8);
            b.Piece("M4 28 C2 10 22 4 32 6 C46 3 62 12 60 28 C56 40 40 36 32 35 C22 38 8 40 4 28 Z", 0xb8402a);
            b.Line("M10 27 C12 12 52 10 54 27 M20 29 C22 19 42 19 44 29", GoldLight, 2.4f);
        }),
    ];

    /// <summary>
    /// Raw and worked materials. Ores, bars and pelts are mostly a helper with two colours or
    /// fewer; the special bars add their own marks afterwards.
    /// </summary>
    private static readonly (string Name, Action<Brush> Draw)[] Materials =
    [
        ("ore_grey", b => Lump(b, 0x7d7f84, Steel)),
        ("ore_copper", b => Lump(b, 0x4f8a78, 0xe88a48)),
        ("ore_jade", b => Lump(b, 0xb5ad94, 0x3fc080)),
        ("ore_red", b => Lump(b, 0x8a3a30, 0xff5a3c)),
        ("ore_star", b => Lump(b, 0x3a3660, 0xb9a4ff)),
        ("bar_iron", b => MetalBar(b, SteelDark)),
        ("bar_bronze", b => MetalBar(b, Bronze)),
        ("bar_steel", b =>
        {
            // The helper paints the whole bar, so the wavy pattern must follow it or be covered.
            MetalBar(b, Steel);
            b.Line("M24 42 Q32 34 38 37 T54 30 M24 48 Q32 41 38 43 T56 36", SteelDark, 1.6f);
        }),
        ("bar_star", b =>
        {
            MetalBar(b, 0x6a62c8);
            b.Piece(Star(18, 15, 12, 3.5f, 4), White, 1.4f);
        }),
        ("charcoal", b =>
        {
            b.Rod("M12 50 L50 40 M16 26 L52 54 M24 44 L42 12", 0x453f40, 11);
            b.Line("M29 35 L33 28 M38 43 L45 48 M15 49 L21 47", 0xff8a3c, 2.6f);
        }),
        ("scale", b =>
        {
            b.Piece("M32 61 C8 46 4 22 10 8 Q22 12 32 3 Q42 12 54 8 C60 22 56 46 32 61 Z", 0x2fa0a0);
            b.Line("M32 12 L32 52 M18 18 C17 30 22 42 32 52 C42 42 47 30 46 18", GoldLight, 2.4f);
        }),
        ("pelt_grey", b => Pelt(b, 0x9a9aa0, "M32 10 L32 52")),
        ("pelt_tiger", b => Pelt(b, 0xe8962e, "M20 22 L32 26 L44 22 M20 32 L32 36 L44 32 M20 42 L32 46 L44 42")),
        ("leather", b =>
        {
            b.Piece("M14 16 L56 12 L52 32 L60 52 L14 54 Z", 0xa9683a);
            b.Line("M30 20 L35 19.5 M40 19 L46 18.5 M30 47 L35 47 M41 46.5 L48 46", PaperLight, 1.8f);
            // The roll spans x from 5 to 23 and the sheet starts at 14, so painting the roll
            // second makes the sheet seem to come out from beneath it.
            b.Piece(Box(5, 10, 18, 48, 8), 0x8a4e28);
            b.Line("M5 34 L23 34", Gold, 4);
        }),
        ("cocoon", b =>
        {
            b.Piece("M6 54 C4 30 30 26 58 40 C48 60 22 64 6 54 Z", Jade, 2.4f);
            // Only the cocoon is tilted, about its own centre (32, 28); the leaf before it stays
            // level. The threads are inside the same callback so that they turn along with the
            // shell.
            b.Turned(-30, 32, 28, () =>
            {
                b.Piece(Ellipse(32, 28, 23, 14), PaperLight);
                b.Line("M20 17 Q26 28 20 39 M30 15 Q36 28 30 41 M40 16 Q46 28 40 40", PaperEdge, 1.6f);
            });
        }),
        ("plume", b =>
        {
            b.Piece("M10 58 C6 30 26 4 58 4 C54 12 56 16 50 22 L54 24 C50 32 46 34 42 36 L44 40 C34 50 22 50 10 58 Z", 0xe8502a);
            b.Piece(Ellipse(41, 19, 8, 8), GoldLight, 1.4f);
            b.Fill(Circle(41, 19, 4), 0x2fa0a0);
            b.Line("M6 62 L35 25", GoldLight, 2.6f);
        }),
    ];

    /// <summary>
    /// Things that are found, many of them damaged. Cracks are lines drawn after the body, and
    /// missing bits are notches in the outline itself.
    /// </summary>
    private static readonly (string Name, Action<Brush> Draw)[] Finds =
    [
        ("broken_sword", b => b.Turned(40, 32, 32, () =>
        {
            // The sword is laid out upright and tilted as a whole. The two blade pieces leave a
            // jagged gap between them, and the tip at y -7 relies on the tilt to enter the square:
            // a clockwise turn of 40 degrees about (32, 32) brings it to about (62, 6).
            b.Piece("M26 42 L26 20 L31 25 L34 17 L38 22 L38 42 Z", SteelDark, 2.5f);
            b.Piece("M30 12 L31 0 L38 -7 L42 2 L41 13 L37 8 L34 15 Z", SteelDark, 2.5f);
            b.Rod("M32 48 L32 64", WoodDark, 5, 2.5f);
            // The guard spans 41 to 48 and comes last, hiding the foot of the blade at 42 and the
            // start of the grip at 48.
            b.Piece(Box(19, 41, 26, 7, 2), Bronze, 2.4f);
        })),
        ("helmet_dented", b =>
        {
            b.Piece("M9 46 C6 24 18 12 32 12 L38 22 L48 20 C54 26 56 36 55 46 Z", SteelDark);
            // The crack starts at (38, 22), the lowest point of the notch in the outline above;
            // move the two together.
            b.Line("M38 22 L33 30 L38 36", Ink, 2.2f);
            b.Piece(Box(4, 43, 56, 10, 4), 0x8a5a3a, 2.6f);
        }),
        ("bell", b =>
        {
            b.Rod("M26 12 C24 2 40 2 38 12", Bronze, 3, 2);
            b.Piece("M20 12 L44 12 C48 26 48 42 56 57 Q32 48 8 57 C16 42 16 26 20 12 Z", 0x6f9a78);
            b.Line("M19 24 L45 24 M17 36 L47 36", GoldLight, 2.2f);
            b.Line("M36 52 L32 44 L38 38 L34 30", Ink, 2.4f);
        }),
        ("wheel", b =>
        {
            b.Rod("M32 8 L32 56 M8 32 L56 32 M15 15 L49 49 M49 15 L15 49", WoodLight, 3, 1.8f);
            // The same circle is stroked twice, 11 wide in ink and then 6 wide in wood, which
            // leaves a dark edge of 2.5 on either side. The ring covers the ends of the spokes and
            // the hub their crossing.
            b.Line(Circle(32, 32, 25), Ink, 11);
            b.Line(Circle(32, 32, 25), Wood, 6);
            b.Piece(Circle(32, 32, 7), SteelDark, 2.2f);
        }),
        ("banner_torn", b =>
        {
            b.Piece("M14 8 L58 10 L46 19 L56 26 L40 30 L48 42 L30 37 L14 42 Z", 0xd8b23c, 2.6f);
            b.Fill(Circle(27, 23, 6), LacquerDark);
            // The pole comes last; at x 12 and 4 wide it reaches 14, exactly where the cloth
            // begins.
            b.Rod("M12 4 L12 61", WoodDark, 4, 2.2f);
        }),
        ("saddle", b =>
        {
            b.Piece(Box(12, 24, 40, 24, 6), Lacquer, 2.6f);
            b.Piece("M4 12 C14 12 16 24 32 24 C46 24 48 8 58 10 C62 24 52 36 32 36 C14 36 4 26 4 12 Z", Wood);
            b.Rod("M32 36 L32 50", WoodDark, 3, 1.6f);
            b.Rod("M32 50 L25 60 L39 60 Z", Gold, 2.4f, 1.8f);
        }),
        ("seal_chipped", b =>
        {
            b.Piece("M24 26 C16 8 48 8 40 26 Z", 0xcfe3c4, 2.6f);
            b.Piece("M10 25 L42 25 L45 35 L54 38 L54 56 L10 56 Z", 0xb4d2ac);
            // The crack runs on from (45, 35), a corner of the chipped outline.
            b.Line("M45 35 L36 42 L38 50", JadeDark, 2);
        }),
        ("fallen_star", b =>
        {
            // The tail is painted before the stone, which covers its lower end.
            b.Piece("M12 30 L44 4 L40 16 L60 4 L50 24 L60 22 L34 54 Z", 0xf8a23c, 2);
            b.Piece(Circle(23, 42, 17), 0x4a4470);
            b.Fill(Circle(18, 38, 4), 0xb9a4ff);
            b.Fill(Circle(28, 48, 3), 0xb9a4ff);
        }),
        ("pot", b =>
        {
            b.Piece("M20 18 C0 26 6 52 22 58 L42 58 C58 52 64 26 44 18 Z", Clay);
            b.Piece(Box(16, 11, 32, 9, 4), Clay, 2.6f);
            b.Line("M12 36 L20 30 L28 38 L36 30 L44 38 L52 32", WoodDark, 2.4f);
        }),
        ("dice", b =>
        {
            b.Turned(-14, 22, 40, () => b.Piece(Box(6, 25, 30, 30, 5), PaperLight));
            // The single pip sits at the middle of the tilted die, one unit from the turning
            // point, so it is drawn without the turn.
            b.Fill(Circle(21, 40, 5.5f), Lacquer);
            b.Piece(Box(33, 8, 26, 26, 5), Paper);
            foreach (var pip in (int[])[0, 1, 2, 3, 4, 5])
            {
                // The remainder picks one of two columns and the whole-number division one of
                // three rows: pip 5 lands at 41 + 10 = 51 and 14.5 + 13 = 27.5.
                b.Fill(Circle(41 + (pip % 2 * 10), 14.5f + (pip / 2 * 6.5f), 2.3f), Ink);
            }
        }),
        ("soup", b =>
        {
            b.Line("M24 18 C19 13 28 9 23 3 M38 18 C33 13 42 9 37 3", PaperLight, 3, 0.85f);
            b.Rod("M44 28 L58 8", Wood, 4, 2.2f);
            // The handle given to Both is an open curve at the left edge with its ends at x 8 and
            // 7; the pot painted next meets it there.
            Both(b, () => b.Rod("M8 34 C0 34 0 44 7 44", Night, 4, 1.6f));
            b.Piece("M7 28 L57 28 C58 48 50 60 32 60 C14 60 6 48 7 28 Z", 0x5d5654);
            b.Piece(Ellipse(32, 28, 25, 7), 0xd88a3c, 2.4f);
            b.Fill(Circle(24, 28, 3), 0x7fb84c);
            b.Fill(Circle(36, 30, 3), PaperLight);
        }),
        ("mirror", b =>
        {
            b.Rod("M38 42 L52 59", WoodDark, 6, 2.4f);
            b.Piece(Circle(27, 26, 22), Bronze);
            // A disc of 15 over one of 22 leaves a bronze frame 7 wide.
            b.Piece(Circle(27, 26, 15), GoldLight, 1.6f);
            b.Line("M19 28 L29 17 M25 33 L35 22", White, 2.6f);
        }),
        ("vase", b =>
        {
            b.Piece("M22 4 L42 4 C36 12 37 17 44 22 C56 32 46 50 42 60 L22 60 C18 50 8 32 20 22 C27 17 28 12 22 4 Z", Porcelain);
            b.Line("M21 25 L43 25 M23 54 L41 54 M20 40 C24 28 32 32 32 39 C32 47 42 48 44 36", Cobalt, 3);
        }),
    ];

    /// <summary>
    /// Pouches, chests, gifts, weapon racks and other packed things. The "tier_box_" entries are
    /// made from a list of four colours, whose place sets both the number in the name and the count
    /// of boxes.
    /// </summary>
    private static readonly (string Name, Action<Brush> Draw)[] Parcels =
    [
        ("pouch_blue", b => Pouch(b, 0x3f6fae, () => Gem(b, 32, 42, 0.6f, 0x9fe0ff))),
        ("pouch_grey", b => Pouch(b, 0x7d7468, () => b.Rod("M24 52 L38 35 M28 33 Q40 31 44 42", Steel, 2.6f, 1.6f))),
        ("pouch_green", b => Pouch(b, JadeDark, () => b.Piece("M22 52 C20 38 30 32 43 32 C43 46 34 53 22 52 Z", JadeLight, 1.6f))),
        ("pouch_red", b => Pouch(b, Lacquer, () => b.Piece(Star(32, 42, 12, 6, 6), GoldLight, 1.6f))),
        ("chest_jade", b => Casket(b, Jade, Steel)),
        ("chest_blue", b => Casket(b, Cobalt, PaperLight)),
        ("chest_gold", b => Casket(b, Gold, Lacquer)),
        ("gift_blue", b => Parcel(b, Cobalt, Steel)),
        ("gift_gold", b => Parcel(b, Gold, Lacquer)),
        ("gift_green", b => Parcel(b, Jade, PaperLight)),
        ("gift_purple", b => Parcel(b, 0x8a54bc, GoldLight)),
        ("rack_militia", b => Rack(b, "militia")), ("rack_ranger", b => Rack(b, "ranger")), ("rack_captain", b => Rack(b, "captain")),
        .. ((uint[])[WoodLight, Jade, Cobalt, Gold]).Select((lacquer, rank) => ($"tier_box_{rank + 1}", (Action<Brush>)(b =>
        {
            // A box more for each rank, one on the other.
            float height = 44f / (rank + 1), top = 15 + (rank == 0 ? 12 : 0), each = rank == 0 ? 32 : height;
            // Works upward from the lowest box, and the stack ends at 59 for each rank. Rank 0 is
            // one box from 27 to 59; rank 1 has two of 22 from 15; rank 3 has four of 11, the
            // lowest from 48 to 59.
            for (var tier = rank; tier >= 0; tier--)
            {
                // Odd tiers are darkened so that neighbouring boxes stay apart to the eye.
                b.Piece(Box(8, top + (tier * each), 48, each, 3), tier % 2 == 0 ? lacquer : Darker(lacquer, 0.25f), 2.4f);
            }
            // The lid hangs on top, so it follows the stack: for rank 0 it runs from 17 to 29 and
            // overlaps the box by two units, for the higher ranks from 5 to 17. The gold box of
            // rank 3 takes red trim where the others take light gold.
            b.Piece(FormattableString.Invariant($"M5 {top + 2} L14 {top - 10} L50 {top - 10} L59 {top + 2} Z"), lacquer, 2.4f);
            b.Piece(Circle(32, top - 8, 5), rank == 3 ? Lacquer : GoldLight, 2);
            b.Rod(FormattableString.Invariant($"M32 {top + 4} L32 58"), rank == 3 ? Lacquer : GoldLight, 3, 1.2f);
        }))),
        ("scholar_box", b =>
        {
            // The small tilted "edit" icon and the scroll come first; the scroll reaches down to
            // 38 and the box starts at 28, so both seem to stand in it.
            b.Turned(-16, 22, 26, () => b.Placed(2, -5, 0.62f, () => DrawOne("edit", b)));
            b.Piece(Box(33, 2, 13, 36, 3), Paper, 2.4f);
            b.Line("M33 9 L46 9", Lacquer, 3.4f);
            b.Piece(Box(7, 28, 50, 31, 3), 0x31506e);
            b.Piece(Box(17, 36, 30, 15, 2), PaperLight, 1.8f);
            b.Line("M22 41 L42 41 M22 46 L36 46", InkSoft, 2);
        }),
        ("bundle", b =>
        {
            b.Rod("M4 22 L61 6", Wood, 4, 2.2f);
            b.Piece("M28 22 C4 30 4 60 32 60 C60 60 58 30 36 22 Z", 0x4a7ab0);
            b.Piece("M32 23 L18 12 L30 11 L33 16 L38 8 L47 15 Z", 0x6a9ad0, 2.2f);
            b.Line("M30 28 C22 36 20 44 22 52 M36 28 C42 36 44 44 42 52", PaperLight, 2, 0.7f);
        }),
        ("crate", b =>
        {
            b.Piece(Box(7, 10, 50, 48, 2), WoodLight);
            b.Line("M9 26 L55 26 M9 42 L55 42", WoodDark, 1.6f);
            b.Rod("M13 52 L51 16 M12 14 L12 54 M52 14 L52 54", Wood, 5, 1.8f);
        }),
        ("hamper", b =>
        {
            b.Rod("M12 34 C10 0 54 0 52 34", WoodLight, 3.5f, 2);
            // The two round pieces reach from 22 to 40 and the basket starts at 33, so it hides
            // their lower parts and the ends of the handle.
            b.Piece(Circle(24, 31, 9), PaperLight, 2);
            b.Piece(Circle(40, 31, 9), 0xe8805a, 2);
            b.Piece("M5 33 L59 33 L52 59 L12 59 Z", 0xcdb26a);
            b.Line("M9 42 L55 42 M11 50 L53 50 M21 35 L23 57 M32 35 L32 57 M43 35 L41 57", WoodDark, 1.5f);
        }),
        ("steamer", b =>
        {
            b.Line("M22 14 C18 10 26 7 22 2 M42 14 C38 10 46 7 42 2", PaperLight, 2.6f, 0.85f);
            b.Piece("M7 30 C10 12 54 12 57 30 Z", 0xdcc47c);
            b.Piece(Box(6, 29, 52, 14, 3), 0xcdb26a);
            b.Piece(Box(6, 44, 52, 14, 3), 0xbda05a);
            b.Line("M28 32 L28 40 M34 32 L34 40 M28 47 L28 55 M34 47 L34 55", Lacquer, 2);
        }),
    ];

    /// <summary>Weapons of one maker, of which one may be taken.</summary>
    private static void Rack(Brush b, string maker)
    {
        b.Rod("M7 60 L7 22 M57 60 L57 22", WoodDark, 5, 2.2f);
        // The cloth takes the colour of the maker found by name; First throws if s_makes has no
        // such maker. It is painted before the weapons so that they stand in front of it.
        b.Piece("M11 40 L53 40 L53 60 L46 55 L39 61 L32 55 L25 61 L18 55 L11 60 Z", s_makes.First(make => make.Name == maker).Cloth, 2.2f);
        // Each weapon is a whole icon shrunk to 0.62, about 40 units wide, turned about its own
        // middle before it is placed. The starts at -3, 13 and 27 let them overlap. A maker needs
        // both a "staff_" and a "knife_" icon, while the spear is the same for all.
        b.Placed(-3, 3, 0.62f, () => b.Turned(-45, 32, 32, () => DrawOne("staff_" + maker, b)));
        b.Placed(13, 3, 0.62f, () => b.Turned(-40, 32, 32, () => DrawOne("knife_" + maker, b)));
        b.Placed(27, 3, 0.62f, () => b.Turned(-45, 32, 32, () => DrawOne("spear", b)));
        // The cross-bar comes last so that it passes in front of the weapons.
        b.Rod("M4 38 L60 38", Wood, 5.5f, 2.2f);
    }

    /// <summary>
    /// The outline is the same for all ores; the caller picks the colour of the stone and of the
    /// two veins, which are separate closed shapes in one path.
    /// </summary>
    private static void Lump(Brush b, uint stone, uint vein)
    {
        b.Piece("M5 44 L12 20 L30 8 L50 15 L60 38 L50 56 L18 58 Z", stone);
        b.Fill("M13 21 L30 10 L34 26 L20 34 Z", White, 0.2f);
        b.Piece("M30 30 L41 20 L50 32 L39 42 Z M14 44 L21 37 L28 45 L21 52 Z", vein, 1.6f);
    }

    /// <summary>
    /// Paints the bar in one colour, then lays thin white over the top face and thin black over the
    /// end. The shading therefore follows from the metal given, and no caller has to supply lighter
    /// or darker tones.
    /// </summary>
    private static void MetalBar(Brush b, uint metal)
    {
        b.Piece("M3 44 L8 30 L44 14 L57 22 L61 38 L20 58 Z", metal);
        b.Fill("M9 30 L44 15 L56 22 L21 39 Z", White, 0.35f);
        b.Fill("M4 44 L9 31 L21 39 L20 56 Z", Black, 0.2f);
    }

    /// <summary>
    /// The marks are a path in the same 64 units as the hide, so they must stay within its outline:
    /// the grey pelt passes one line down the back, the tiger three bent stripes. Their colour is
    /// derived from the fur.
    /// </summary>
    private static void Pelt(Brush b, uint fur, string marks)
    {
        b.Piece("M32 3 L41 12 L58 10 L48 26 L48 38 L59 54 L40 51 L32 62 L24 51 L5 54 L16 38 L16 26 L6 10 L23 12 Z", fur);
        b.Line(marks, Darker(fur, 0.7f), 3.6f);
    }

    private static void Pouch(Brush b, uint cloth, Action sign)
    {
        b.Piece("M24 20 C2 30 4 60 32 60 C60 60 62 30 40 20 Z", cloth);
        b.Piece("M24 20 L17 6 L28 9 L32 4 L36 9 L47 6 L40 20 Z", cloth, 2.6f);
        b.Rod("M23 20 L41 20", Gold, 3.4f, 1.6f);
        // The sign is drawn last, over the cloth. It gets no position from here, so the caller has
        // to aim at the belly of the pouch, around (32, 42).
        sign();
    }

    /// <summary>
    /// The lid reaches to 30 and the chest starts at 28, so the lid covers the upper edge. The
    /// round clasp at (32, 32) comes last and bridges the seam.
    /// </summary>
    private static void Casket(Brush b, uint body, uint trim)
    {
        b.Piece(Box(8, 28, 48, 28, 2), Darker(body, 0.15f));
        b.Piece("M4 30 L13 12 L51 12 L60 30 Z", body);
        b.Line("M15 35 L15 50 L24 50 M49 35 L49 50 L40 50 M19 18 L45 18", trim, 2.6f);
        b.Piece(Circle(32, 32, 7), trim, 2);
    }

    private static void Parcel(Brush b, uint paper, uint ribbon)
    {
        b.Piece(Box(7, 20, 50, 38, 4), paper);
        // The ribbons cross at (32, 39), the middle of a box that starts at (7, 20) and measures
        // 50 by 38. The loops of the bow meet at its upper edge.
        b.Line("M32 22 L32 56 M9 39 L55 39", ribbon, 7);
        b.Piece("M32 20 L14 5 L12 19 Z M32 20 L50 5 L52 19 Z", ribbon, 2.4f);
    }
}
