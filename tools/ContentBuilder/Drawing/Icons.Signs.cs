/*
 * Holds three tables of icons: places, the signs of the interface, and powers. Each entry pairs a
 * name with a lambda that paints shapes from back to front on a field about 64 units wide, so
 * moving a call changes what is covered. Person, Speaker and Flag draw the figures that several
 * entries share. Icons in other tables borrow banner, edit, horn, experience and paw from here by
 * name, so renaming or reshaping one of those reaches beyond these tables.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    private static readonly (string Name, Action<Brush> Draw)[] Places =
    [
        ("horse", b =>
        {
            // Uses the same outlines as HorseHead with fixed colours, so a new shape for the head
            // belongs in both places.
            b.Piece("M16 60 C14 46 20 38 22 30 C16 34 10 36 6 32 C4 28 8 24 12 20 C18 12 24 8 34 8 L36 2 L42 8 C56 14 60 34 56 60 Z", 0x9a5a34);
            b.Piece("M38 7 C54 8 62 28 58 58 L48 58 C52 40 50 24 36 14 Z", 0x3a2620, 2);
            b.Fill(Circle(25, 19, 2.6f), Ink);
            b.Line("M10 26 L22 28 M27 11 L29 30", Lacquer, 3);
            b.Fill(Circle(28, 28, 3), GoldLight);
        }),
        ("flag", b => Flag(b, Lacquer)),
        ("flag_blue", b => Flag(b, 0x2f6fb4)),
        ("pennant", b =>
        {
            b.Rod("M16 16 L16 62", WoodDark, 4, 2.4f);
            b.Piece("M16 0 L22 11 L16 19 L10 11 Z", Steel, 2);
            b.Piece("M18 20 L62 31 L18 46 Z", 0xe6a02c, 2.6f);
            b.Line("M20 26 L44 32 M20 40 L38 35", Lacquer, 2.6f);
            b.Line("M11 21 L21 21", Lacquer, 4);
        }),
        ("banner", b =>
        {
            b.Rod("M8 8 L56 8", WoodDark, 4.5f, 2.4f);
            // This icon also appears small in guild_growth, behind the experience star, so fine
            // detail added here is partly lost there.
            b.Piece("M13 10 L51 10 L51 52 L42 47 L32 60 L22 47 L13 52 Z", 0x2f6f9c);
            b.Line("M18 12 L18 45 M46 12 L46 45", GoldLight, 2);
            b.Piece(Star(32, 28, 11, 5, 6), Gold, 1.8f);
        }),
        ("drum", b =>
        {
            b.Rod("M10 6 L28 22 M54 6 L36 22", WoodLight, 3, 2);
            b.Piece("M8 24 C4 36 6 48 12 56 L52 56 C58 48 60 36 56 24 Z", Lacquer);
            b.Piece(Ellipse(32, 24, 24, 9), 0xf3e6c8, 2.6f);
            b.Line("M12 40 C20 46 44 46 52 40", Gold, 3);
            // The cast gives the list a type, which foreach needs, and makes the values float. The
            // studs are 9 apart and even about x 32.
            foreach (var x in (float[])[14, 23, 32, 41, 50])
            {
                b.Fill(Circle(x, 52, 1.8f), GoldLight);
            }
        }),
        ("gong", b =>
        {
            b.Rod("M9 60 L9 10 M55 60 L55 10 M3 10 L61 10", Lacquer, 5, 2.4f);
            b.Line("M22 12 L24 22 M42 12 L40 22", Ink, 2);
            // The disc comes after the cords and hides their ends, which lie inside its radius of
            // 18. The mallet follows later so that it crosses in front.
            b.Piece(Circle(32, 34, 18), Gold, 2.8f);
            b.Line(Circle(32, 34, 12.5f), WoodDark, 1.8f);
            b.Fill(Circle(32, 34, 5.5f), GoldLight);
            b.Rod("M60 62 L42 44", WoodLight, 3.4f, 2.2f);
            b.Piece(Circle(41, 43, 5.4f), LacquerDark, 2.2f);
        }),
        ("general", b =>
        {
            b.Piece("M32 4 C26 -2 44 -4 52 8 C44 4 38 8 36 12 Z", Lacquer, 2.4f);
            b.Piece("M10 60 C12 50 20 48 32 48 C44 48 52 50 54 60 Z", LacquerDark, 2.6f);
            b.Piece("M18 26 L46 26 C47 42 42 52 32 54 C22 52 17 42 18 26 Z", 0xf0c9a0, 2.4f);
            b.Piece("M20 40 Q32 34 44 40 C44 50 38 60 32 62 C26 60 20 50 20 40 Z", 0x3a2a22, 1.6f);
            b.Line("M28 43 L36 43", 0xd98c74, 2.4f);
            // The helmet is painted over the top of the face and the sides of the beard. Brows and
            // jewel come after it because they would otherwise vanish beneath its rim.
            b.Piece("M12 36 C8 16 18 8 32 8 C46 8 56 16 52 36 L46 32 C46 24 40 27 32 23 C24 27 18 24 18 32 Z", Gold, 2.6f);
            b.Line("M23 31 L29 33 M41 31 L35 33", Ink, 2.4f);
            b.Piece(Circle(32, 17, 3.6f), Lacquer, 1.6f);
        }),
        ("house", b =>
        {
            b.Piece(Box(13, 30, 38, 28, 1), Paper, 2.6f);
            b.Piece(Box(26, 38, 12, 20, 1), Lacquer, 2);
            b.Line("M19 32 L19 57 M45 32 L45 57", Lacquer, 3.5f);
            // The roof reaches down to about y 33 and is drawn after the walls and pillars, so it
            // hides the pillar tops at 32.
            b.Piece("M2 32 C12 28 18 18 20 10 L44 10 C46 18 52 28 62 32 C52 36 44 33 32 33 C20 33 12 36 2 32 Z", 0x4a5a63);
            b.Line("M20 10 L44 10", Gold, 3.5f);
        }),
        ("tower", b =>
        {
            // Storeys run from the ground up, given as the y of the wall and half the width of the
            // roof. The order matters: the middle wall covers y 27 to 42, overlapping the roof
            // below, whose top is at 37.
            foreach ((var y, var half) in ((float, float)[])[(44, 26), (27, 21), (10, 15)])
            {
                b.Piece(Box(32 - (half * 0.55f), y, half * 1.1f, 15, 1), Paper, 2.2f);
                b.Fill(Box(29, y + 5, 6, 10, 1), Lacquer);
                // Half widths give fractions: half 21 puts a corner at 32 - 10.5 = 21.5. Invariant
                // formatting writes that with a point whatever the machine's language. With a
                // decimal comma, the path would read two numbers, 21 and 5, and the roof would
                // fall apart.
                b.Piece(FormattableString.Invariant($"M{32 - half} {y + 3} Q{32 - (half * 0.6f)} {y} {32 - (half * 0.5f)} {y - 7} L{32 + (half * 0.5f)} {y - 7} Q{32 + (half * 0.6f)} {y} {32 + half} {y + 3} Z"), Lacquer, 2.2f);
            }
            b.Piece("M32 -6 L35 3 L29 3 Z", Gold, 1.6f);
        }),
        ("gate", b =>
        {
            b.Piece("M6 28 L58 28 L60 58 L4 58 Z", 0x9a8f80);
            b.Line("M6 38 L58 38 M5 48 L59 48 M18 30 L18 37 M46 30 L46 37 M12 39 L12 47 M52 39 L52 47", 0x6a6056, 1.8f);
            // The arch has radius 10 over a span of 20, so it is an exact half circle, rising from
            // y 44 to 34. A wider gateway needs a larger radius to match.
            b.Piece("M22 58 L22 44 A10 10 0 0 1 42 44 L42 58 Z", 0x5a2018, 2.2f);
            b.Piece("M3 22 C12 20 16 14 18 6 L46 6 C48 14 52 20 61 22 L56 28 L8 28 Z", Lacquer, 2.6f);
        }),
        ("shop", b =>
        {
            b.Piece(Box(10, 30, 44, 28, 2), WoodLight);
            b.Piece(Box(26, 38, 14, 20, 1), WoodDark, 1.8f);
            for (var stripe = 0; stripe < 4; stripe++)
            {
                float x = 4 + (stripe * 14);
                // Four stripes 14 wide start at x 4, 18, 32 and 46 and so fill 4 to 60 without
                // gaps. The radius of 7 is half a stripe, which makes the lower edge a half circle
                // hanging down to y 35. Even stripes are lacquer, odd ones paper.
                b.Piece(FormattableString.Invariant($"M{x} 8 L{x + 14} 8 L{x + 14} 28 A7 7 0 0 1 {x} 28 Z"), stripe % 2 == 0 ? Lacquer : Paper, 2.2f);
            }
        }),
        ("lantern", b =>
        {
            b.Line("M32 0 L32 10 M32 50 L32 62 M27 52 L25 61 M37 52 L39 61", Ink, 5);
            // Repeats the ink path in gold. Widths 5 and 2.4 leave 1.3 of dark edge on each side
            // as long as both strings are the same.
            b.Line("M32 0 L32 10 M32 50 L32 62 M27 52 L25 61 M37 52 L39 61", Gold, 2.4f);
            b.Piece(Ellipse(32, 30, 23, 18), 0xd9402c);
            b.Glow(Ellipse(32, 30, 20, 16), 32, 30, 20, 0xffd98a, 0xd9402c, 0.9f, 0);
            b.Line("M32 12 L32 48 M22 14 C15 24 15 36 22 46 M42 14 C49 24 49 36 42 46", 0x8a1e14, 1.8f);
            // The two caps come last, because the ribs run from y 12 to 48 and their ends need
            // covering.
            b.Piece(Box(22, 9, 20, 6, 2), Gold, 2);
            b.Piece(Box(22, 46, 20, 6, 2), Gold, 2);
        }),
    ];

    private static readonly (string Name, Action<Brush> Draw)[] Signs =
    [
        ("friends", b =>
        {
            // The smaller friend is drawn first, so the larger one stands in front where their
            // robes overlap.
            Person(b, 43, 20, 0.82f, Jade);
            Person(b, 24, 24, 1, Lacquer);
        }),
        ("person", b => Person(b, 32, 22, 1.25f, Lacquer)),
        ("team", b =>
        {
            // The two at the sides come first and are smaller, so they seem to stand behind. At
            // scale 0.72 a robe reaches 18 * 0.72, about 13 units, to either side, so x 14 is
            // nearly as far left as a person can go without being cut off.
            Person(b, 14, 22, 0.72f, 0x3c7fb5);
            Person(b, 50, 22, 0.72f, Jade);
            Person(b, 32, 26, 0.95f, Lacquer);
        }),
        ("settings", b =>
        {
            b.Piece(Star(32, 32, 28, 21, 8), SteelDark, 2.6f);
            b.Piece(Circle(32, 32, 20), Steel, 1.8f);
            b.Piece(Circle(32, 32, 8.5f), Night, 1.6f);
        }),
        ("chat", b =>
        {
            b.Piece("M22 22 L56 22 Q60 22 60 27 L60 44 Q60 49 55 49 L54 58 L44 49 L22 49 Z", Jade, 2.6f);
            b.Piece("M9 8 L44 8 Q50 8 50 14 L50 32 Q50 38 44 38 L22 38 L11 49 L12 38 L9 38 Q4 38 4 32 L4 14 Q4 8 9 8 Z", PaperLight);
            // The three dots are centred on the front bubble, which spans x 4 to 50 and has its
            // middle at 27, not on the icon.
            b.Fill(Circle(17, 23, 3), Ink);
            b.Fill(Circle(27, 23, 3), Ink);
            b.Fill(Circle(37, 23, 3), Ink);
        }),
        ("sound", b =>
        {
            Speaker(b);
            b.Rod("M42 22 A13 13 0 0 1 42 42 M49 14 A23 23 0 0 1 49 50", PaperLight, 3.6f, 2);
        }),
        ("sound_off", b =>
        {
            Speaker(b);
            b.Rod("M43 24 L58 40 M58 24 L43 40", 0xe2533d, 4, 2.2f);
        }),
        ("microphone", b =>
        {
            b.Rod("M14 30 A18 18 0 0 0 50 30 M32 49 L32 58 M22 59 L42 59", Steel, 3.6f, 2.2f);
            // The capsule is drawn over the holder. The holder's arc has radius 18 over a span of
            // 36, a half circle down to y 48, and the stem takes over at 49.
            b.Piece(Box(22, 4, 20, 36, 10), Lacquer);
            b.Line("M26 14 L38 14 M26 21 L38 21 M26 28 L38 28", GoldLight, 2.2f);
        }),
        ("horn", b =>
        {
            // The bell and grip have the same outlines in great_horn, with the colours exchanged.
            // This entry is also the picture used for lot_horn.
            b.Piece("M6 30 L30 22 L54 6 Q62 28 54 50 L30 40 L6 38 Z", Gold);
            b.Piece(Ellipse(54, 28, 5.5f, 21), 0x8a5a1c, 2);
            b.Piece("M14 39 L24 41 L28 58 L18 58 Z", Lacquer, 2.4f);
        }),
        ("great_horn", b =>
        {
            b.Piece("M6 30 L30 22 L54 6 Q62 28 54 50 L30 40 L6 38 Z", Lacquer);
            b.Line("M30 23 L30 39 M41 16 L41 43", GoldLight, 3.4f);
            b.Piece(Ellipse(54, 28, 6.5f, 23), GoldLight, 2);
            b.Piece("M14 39 L24 41 L28 58 L18 58 Z", Gold, 2.4f);
        }),
        ("search", b =>
        {
            b.Rod("M40 40 L57 57", Wood, 7, 2.6f);
            b.Line(Circle(26, 26, 17), Ink, 11);
            b.Glow(Circle(26, 26, 16), 20, 19, 22, White, 0x9cc9d8, 0.95f, 0.8f);
            // The gold ring goes on after the glass because it has to hide the rim: it is 5.5 wide
            // on radius 17 and so covers 14.25 to 19.75, while the glass ends at 16. The wider ink
            // ring beneath both leaves a dark edge of 2.75 on each side.
            b.Line(Circle(26, 26, 17), Gold, 5.5f);
        }),
        ("question", b =>
        {
            b.Piece(Circle(32, 32, 27), 0x3c7fb5);
            b.Line("M23 24 C23 12 42 13 41 25 C40 33 32 32 32 40 M32 48.5 L32.1 48.5", Ink, 10);
            // Same path as the ink line above, narrower, which leaves an edge of 2.2. The last
            // piece is only 0.1 long, so the dot of the mark owes its size to the width of the
            // stroke.
            b.Line("M23 24 C23 12 42 13 41 25 C40 33 32 32 32 40 M32 48.5 L32.1 48.5", PaperLight, 5.6f);
        }),
        ("task", b =>
        {
            b.Piece("M12 8 L52 8 L52 50 Q52 58 44 58 L12 58 Z", Paper);
            b.Piece(Box(8, 4, 48, 9, 4), WoodLight, 2.4f);
            b.Line("M32 21 L32 39 M32 48.5 L32.1 48.5", Ink, 11);
            // Ink and yellow share one path here too, with 2.3 of edge on each side. The mark is
            // not part of the scroll, so it can be moved alone if both strings change.
            b.Line("M32 21 L32 39 M32 48.5 L32.1 48.5", 0xf0b429, 6.4f);
        }),
        ("clock", b =>
        {
            b.Piece(Circle(32, 32, 27), Gold);
            b.Piece(Circle(32, 32, 20), PaperLight, 1.8f);
            b.Line("M32 32 L32 18 M32 32 L42 37", Ink, 4);
        }),
        ("calendar", b =>
        {
            b.Piece(Box(7, 11, 50, 47, 4), PaperLight);
            // The header is square at the bottom, but its upper corners are rounded by 4 like
            // those of the page, so that the two outlines coincide.
            b.Piece("M7 26 L7 15 Q7 11 11 11 L53 11 Q57 11 57 15 L57 26 Z", Lacquer, 2);
            b.Rod("M20 5 L20 16 M44 5 L44 16", Steel, 3.6f, 2);
            b.Line("M20 42 L28 50 L45 33", 0x3f9470, 5.5f);
        }),
        ("trophy", b =>
        {
            b.Line("M16 14 C2 14 4 34 20 34 M48 14 C62 14 60 34 44 34", Ink, 9);
            b.Line("M16 14 C2 14 4 34 20 34 M48 14 C62 14 60 34 44 34", Gold, 4);
            // The cup is drawn over the handles, whose open ends at x 16 and 20 and at x 44 and 48
            // would show otherwise.
            b.Piece("M14 6 L50 6 C50 30 46 38 36 42 L36 50 L28 50 L28 42 C18 38 14 30 14 6 Z", Gold);
            b.Piece(Box(17, 49, 30, 10, 3), Lacquer, 2.4f);
            b.Piece(Star(32, 21, 8, 3.8f), Lacquer, 1);
        }),
        ("fight", b =>
        {
            // The sword is shrunk to 0.82 and shifted by 6, which brings its middle to 32 * 0.82 +
            // 6, about 32.2. It must stay near 32, the point of the turn, for the two blades to
            // cross in the centre. The second sword lies on top.
            b.Turned(45, 32, 32, () => b.Placed(6, 6, 0.82f, () => Sword(b, Steel, Lacquer)));
            b.Turned(-45, 32, 32, () => b.Placed(6, 6, 0.82f, () => Sword(b, Steel, Lacquer)));
        }),
        ("ranking", b =>
        {
            // The steps differ in height but share a ground line at y 59: 34 + 25, 40 + 19 and 24
            // + 35. Whoever changes a top has to change the height by as much. The middle step
            // comes last.
            b.Piece(Box(4, 34, 18, 25, 2), Steel, 2.4f);
            b.Piece(Box(42, 40, 18, 19, 2), 0xb9713a, 2.4f);
            b.Piece(Box(22, 24, 20, 35, 2), Gold, 2.4f);
            b.Piece(Star(32, 12, 10, 4.6f), 0xffd65a, 2);
        }),
        ("exit", b =>
        {
            b.Piece(Box(8, 6, 32, 52, 3), WoodDark);
            b.Piece("M12 10 L32 16 L32 60 L12 54 Z", Wood, 2);
            b.Rod("M38 32 L54 32 M47 24 L56 32 L47 40", 0xffd65a, 4.5f, 2.6f);
        }),
        ("eye", b =>
        {
            b.Piece("M3 32 C14 12 50 12 61 32 C50 52 14 52 3 32 Z", PaperLight);
            b.Piece(Circle(32, 32, 11.5f), 0x3c7fb5, 1.8f);
            b.Fill(Circle(32, 32, 5.5f), Ink);
            // The highlight sits up and to the left of the pupil's centre and has to be drawn
            // after it.
            b.Fill(Circle(28, 28, 2.8f), White);
        }),
        ("refresh", b =>
        {
            b.Rod("M50 22 A21 21 0 0 0 13 24 M14 42 A21 21 0 0 0 51 40", Jade, 5.5f, 2.6f);
            b.Piece("M56 10 L55 28 L39 22 Z M8 54 L9 36 L25 42 Z", Jade, 2.4f);
        }),
        ("trash", b =>
        {
            b.Piece("M12 18 L52 18 L48 59 L16 59 Z", SteelDark);
            b.Piece(Box(8, 11, 48, 8, 3), Steel, 2.4f);
            b.Piece(Box(25, 4, 14, 8, 3), Steel, 2.2f);
            b.Line("M24 27 L26 51 M32 27 L32 51 M40 27 L38 51", Night, 3);
        }),
        ("edit", b => b.Turned(42, 32, 32, () =>
        {
            // Drawn upright and then tilted as a whole by 42 degrees. The rename card adds its own
            // turn to this one, so a new angle here tilts the brush there as well.
            b.Rod("M32 -4 L32 36", WoodLight, 7, 2.6f);
            b.Piece("M25 36 L39 36 C42 46 36 54 32 64 C28 54 22 46 25 36 Z", Ink, 2);
            b.Piece(Box(26, 31, 12, 7, 2), Gold, 2);
        })),
        ("pause", b =>
        {
            b.Piece(Box(14, 10, 13, 44, 4), PaperLight);
            b.Piece(Box(37, 10, 13, 44, 4), PaperLight);
        }),
        ("play", b => b.Piece("M16 8 L54 32 L16 56 Z", PaperLight)),
        ("ok", b =>
        {
            b.Line("M10 34 L26 50 L54 14", Ink, 16);
            // Widths 16 and 10 leave 3 units of ink around the tick. The cross below is built with
            // the same two widths, which keeps the pair alike.
            b.Line("M10 34 L26 50 L54 14", 0x55b584, 10);
        }),
        ("no", b =>
        {
            b.Line("M14 14 L50 50 M50 14 L14 50", Ink, 16);
            b.Line("M14 14 L50 50 M50 14 L14 50", 0xdd4a37, 10);
        }),
        ("up", b => b.Piece("M32 6 L54 32 L41 32 L41 57 L23 57 L23 32 L10 32 Z", 0x55b584)),
        ("down", b => b.Piece("M32 58 L54 32 L41 32 L41 7 L23 7 L23 32 L10 32 Z", 0xdd4a37)),
        ("signal", b =>
        {
            for (var bar = 0; bar < 4; bar++)
            {
                // What a bar gains in height it loses in y, so the four stand on one line: 44 + 14
                // and 11 + 47 both give 58. The x values are 6, 20, 34 and 48, with gaps of 4.
                b.Piece(Box(6 + (bar * 14), 44 - (bar * 11), 10, 14 + (bar * 11), 2), 0x55b584, 2);
            }
        }),
        ("unknown", b =>
        {
            // What is drawn where content names an icon that does not exist.
            b.Piece(Box(6, 6, 52, 52, 8), 0x9a8f80);
            b.Line("M24 25 C24 14 41 15 40 26 C39 33 32 33 32 39 M32 47 L32.1 47", PaperLight, 5.5f);
        }),
    ];

    private static readonly (string Name, Action<Brush> Draw)[] Powers =
    [
        ("heart", b =>
        {
            b.Piece("M32 58 C4 38 2 12 18 9 C26 8 31 14 32 20 C33 14 38 8 46 9 C62 12 60 38 32 58 Z", 0xdf3f35);
            b.Line("M14 22 C14 17 17 15 20 15", White, 3.6f, 0.8f);
        }),
        ("stamina", b =>
        {
            b.Piece("M26 36 C16 20 30 4 46 8 C62 12 60 34 44 40 C38 42 34 42 30 41 Z", 0xb9683a);
            b.Rod("M27 40 L14 53", 0xf6eeda, 6, 2.5f);
            b.Piece("M16 50 C8 46 4 52 9 55 C6 60 14 62 18 56 Z", 0xf6eeda, 2.2f);
            b.Line("M34 14 C39 11 44 12 47 14", 0xf3b583, 3.4f);
        }),
        ("experience", b =>
        {
            b.Piece(Star(32, 33, 28, 13), 0x6fb2e4);
            b.Line("M20 25 L28 41 M28 25 L20 41 M34 41 L34 25 L41 25 Q45 30 41 33.5 L34 33.5", PaperLight, 3.6f);
        }),
        ("fire", b =>
        {
            b.Piece("M34 2 C38 14 54 22 54 40 C54 54 44 61 32 61 C20 61 10 54 10 41 C10 32 16 28 18 18 C24 21 25 26 25 30 C32 24 35 14 34 2 Z", 0xe5532d);
            // The inner flame is shaded without an outline of its own and drawn after the outer
            // one, within whose shape it has to fit.
            b.Shade(Path("M33 26 C36 36 46 38 46 47 C46 54 40 58 32 58 C24 58 19 54 19 47 C19 42 22 40 23 36 C26 38 27 40 28 42 C32 38 34 33 33 26 Z"),
                0xfff0a0, 0xf7a325);
        }),
        ("thunder", b => b.Piece("M36 2 L12 36 L28 36 L22 62 L52 24 L35 24 L44 2 Z", 0xffd04a)),
        ("wind",
            b => b.Rod("M6 22 L38 22 C48 22 48 8 38 8 C33 8 31 12 32 15 M4 34 L50 34 C62 34 62 50 50 50 C45 50 43 46 44 42 M10 46 L30 46 C38 46 37 58 29 58",
                0xb8e3d6, 4.6f, 2.4f)),
        ("ice", b =>
        {
            for (var arm = 0; arm < 3; arm++)
            {
                // The stroke passes through the centre from y 6 to 58, with a fork at both ends,
                // so three turns of 60 degrees are enough for a flake with six arms.
                b.Turned(arm * 60, 32, 32, () => b.Rod("M32 6 L32 58 M24 12 L32 20 L40 12 M24 52 L32 44 L40 52", 0x9fdcf7, 4, 2.2f));
            }
        }),
        ("poison", b =>
        {
            b.Piece("M32 4 C44 20 52 30 52 42 C52 54 43 61 32 61 C21 61 12 54 12 42 C12 30 20 20 32 4 Z", 0x7d4fa8);
            b.Fill(Circle(25, 40, 4.6f), Ink);
            b.Fill(Circle(39, 40, 4.6f), Ink);
            b.Line("M25 51 L39 51 M29 48 L29 54 M35 48 L35 54", Ink, 2.2f);
        }),
        ("attack", b =>
        {
            b.Piece(Star(32, 32, 30, 17, 9), 0xe5532d, 2.4f);
            // The blade follows the burst so as to lie on it. Shrunk to 0.68 and shifted by 10,
            // its middle is near 31.8, close to the point it turns about.
            b.Turned(45, 32, 32, () => b.Placed(10, 10, 0.68f, () => Sword(b, Steel, Lacquer)));
        }),
        ("defence", b =>
        {
            b.Piece("M32 4 C42 9 50 10 56 10 C58 34 50 52 32 61 C14 52 6 34 8 10 C14 10 22 9 32 4 Z", 0x4b86b8);
            b.Line("M32 12 L32 52 M15 26 L49 26", 0xcfe6f5, 4);
        }),
        ("whirl", b =>
        {
            for (var arm = 0; arm < 3; arm++)
            {
                // Unlike the arms of the ice flake, a blade starts at the centre and reaches one
                // way only, so three of them need steps of 120 degrees to go round.
                b.Turned(arm * 120, 32, 32, () => b.Piece("M32 32 C28 16 40 2 58 10 C50 12 44 18 44 28 C42 34 36 36 32 32 Z", 0xf3b83f, 2.2f));
            }
        }),
        ("slash", b =>
        {
            b.Piece("M6 52 C10 24 30 6 60 6 C40 16 26 30 20 56 C16 50 12 50 6 52 Z", 0xffe7a6, 2.4f);
            b.Piece("M28 58 C32 40 42 28 60 22 C50 32 44 42 42 56 Z", 0xf08a3c, 2.2f);
        }),
        ("rising_blade", b =>
        {
            b.Piece("M14 60 C-2 40 14 22 34 30 C24 30 18 40 26 48 C36 56 52 48 50 34 C60 52 38 70 14 60 Z", 0xf08a3c, 2.2f);
            // Placed higher than the centre, with its middle near y 24, so that the sword rises
            // out of the swirl drawn before it.
            b.Turned(18, 32, 32, () => b.Placed(4, -4, 0.88f, () => Sword(b, Steel, Lacquer)));
        }),
        ("smash", b =>
        {
            b.Piece(Star(32, 44, 28, 12, 7), 0xf3a63f, 2.2f);
            // The arrow's tip at (32, 46) meets the burst near its centre at (32, 44). The arrow
            // comes second, so the burst seems to spread from beneath it.
            b.Piece("M20 6 L44 6 L44 24 L52 24 L32 46 L12 24 L20 24 Z", Lacquer, 2.6f);
        }),
        ("arrows", b =>
        {
            foreach (var x in (float[])[14, 32, 50])
            {
                b.Rod(FormattableString.Invariant($"M{x} 22 L{x} 56"), WoodLight, 2.4f, 1.8f);
                // Heads reach 7 to either side of shafts 18 apart, which leaves 4 units between
                // neighbours. A wider head needs wider spacing in the list above.
                b.Piece(FormattableString.Invariant($"M{x} 4 L{x + 7} 22 L{x} 18 L{x - 7} 22 Z"), Steel, 2);
                b.Piece(FormattableString.Invariant($"M{x} 48 L{x + 5} 54 L{x + 5} 61 L{x} 57 L{x - 5} 61 L{x - 5} 54 Z"), Lacquer, 1.6f);
            }
        }),
        ("dash", b =>
        {
            b.Rod("M4 20 L20 20 M2 32 L16 32 M4 44 L20 44", PaperLight, 3.4f, 1.8f);
            b.Piece("M24 10 L60 32 L24 54 L34 32 Z", 0x59b0e0);
        }),
        ("heal", b =>
        {
            // The glow goes beneath the cross and is slightly wider than it, radius 31 against
            // arms that end 24 from the centre, so it shows all round.
            b.Glow(Circle(32, 32, 31), 32, 32, 31, 0xbff2b0, 0x5cb85c, 0.9f, 0);
            b.Piece("M24 8 L40 8 L40 24 L56 24 L56 40 L40 40 L40 56 L24 56 L24 40 L8 40 L8 24 L24 24 Z", 0x5fc06a);
        }),
        ("shout", b =>
        {
            b.Piece("M4 26 C8 8 34 6 38 24 C40 32 36 38 34 42 L34 54 L14 54 L14 46 C8 44 2 36 4 26 Z", 0xf0c9a0, 2.6f);
            b.Fill("M38 28 L28 30 L36 40 Z", 0x7a2018);
            b.Line("M22 22 L27 24", Ink, 3);
            b.Rod("M46 20 L56 12 M48 31 L61 31 M46 42 L56 50", 0xffd04a, 4, 2);
        }),
        ("paw", b =>
        {
            // Also drawn at about a third of this size on kennel_hamper, which limits how fine the
            // shapes can usefully be.
            b.Piece("M32 30 C42 30 50 42 48 52 C46 60 38 56 32 56 C26 56 18 60 16 52 C14 42 22 30 32 30 Z", 0xb9713a);
            b.Piece(Ellipse(11, 30, 6, 8), 0xb9713a, 2.4f);
            b.Piece(Ellipse(53, 30, 6, 8), 0xb9713a, 2.4f);
            b.Piece(Ellipse(23, 15, 6.5f, 9), 0xb9713a, 2.4f);
            b.Piece(Ellipse(41, 15, 6.5f, 9), 0xb9713a, 2.4f);
        }),
    ];

    /// <summary>
    /// Drawn around the middle of the head at (0, 0), so x and y say where the head goes, not the
    /// corner of the figure. The robe reaches 32 below and 18 to each side before scaling: at y 22
    /// and scale 1.25 it ends at 22 + 40 = 62. Robe, collar, head, hair and knot are painted in
    /// that order, so the head hides the neck of the robe.
    /// </summary>
    private static void Person(Brush b, float x, float y, float scale, uint robe) => b.Placed(x, y, scale, () =>
    {
        b.Piece("M-18 32 C-18 14 -10 11 0 11 C10 11 18 14 18 32 Z", robe, 2.5f);
        b.Line("M-5 12 L0 20 L5 12", PaperLight, 2.6f);
        b.Piece(Circle(0, 0, 10.5f), 0xf0c9a0, 2.5f);
        b.Piece("M-10.5 0 C-12 -12 12 -12 10.5 0 C6 -5 -6 -5 -10.5 0 Z", 0x3a2a22, 1.4f);
        b.Piece(Circle(0, -12.5f, 4), 0x3a2a22, 1.8f);
    });

    /// <summary>
    /// Keeps to x 5 to 34, leaving the right side free for the waves or the cross that the callers
    /// add.
    /// </summary>
    private static void Speaker(Brush b)
    {
        b.Piece("M5 23 L16 23 L34 9 L34 55 L16 41 L5 41 Z", Gold);
        b.Line("M17 25 L17 39", GoldDark, 2.4f);
    }

    /// <summary>
    /// The pole precedes the cloth, which starts at x 16 and overlaps it. The knob comes last to
    /// cover the top of the pole.
    /// </summary>
    private static void Flag(Brush b, uint cloth)
    {
        b.Rod("M14 6 L14 62", WoodDark, 4, 2.4f);
        b.Piece("M16 8 C28 2 40 14 58 7 C54 17 54 26 58 36 C42 44 30 32 16 38 Z", cloth);
        b.Piece(Circle(35, 22, 7.5f), Gold, 1.6f);
        b.Piece(Circle(14, 5, 3.6f), Gold, 1.8f);
    }
}
