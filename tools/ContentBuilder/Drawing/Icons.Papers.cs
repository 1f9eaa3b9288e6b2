/*
 * Draws letters, deeds, manuals and vouchers. Four methods supply the paper: Deed, Booklet, Bubble
 * and Slip. All but Booklet take the emblem as an action and choose when to run it, which settles
 * what may cover it and whether it tilts with the paper. After Booklet the caller draws on top by
 * itself, in upright coordinates. Several entries fetch a whole icon from another table through
 * DrawOne, by name.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    private static readonly (string Name, Action<Brush> Draw)[] Papers =
    [
        ("deed_name", b => Deed(b, Jade, () => b.Placed(22, 20, 0.52f, () => Person(b, 0, 0, 1, Jade)))),
        ("deed_guild", b => Deed(b, 0x2f6fb4, () =>
        {
            b.Rod("M15 11 L15 40", WoodDark, 2.4f, 1.4f);
            b.Piece("M17 12 L36 12 L31 19 L36 27 L17 27 Z", 0x2f6fb4, 1.8f);
        })),
        ("remorse", b =>
        {
            b.Turned(-7, 32, 32, () =>
            {
                b.Piece(Box(10, 4, 44, 56, 2), 0xd9e2ea, 2.8f);
                b.Line("M18 14 L44 14 M18 22 L46 22 M18 30 L36 30", InkSoft, 2.4f, 0.6f);
            });
            // The drop stands outside the turned block, so it stays upright while the letter
            // leans. It follows the letter in order to lie over the writing.
            b.Piece("M40 28 C47 38 51 43 51 49 C51 63 29 63 29 49 C29 43 33 38 40 28 Z", 0x4f9ad8, 2.4f);
            b.Line("M34 49 C34 53 36 55 38 56", White, 2.6f);
        }),
        ("muddy_order", b => b.Turned(9, 32, 32, () =>
        {
            b.Piece("M10 6 L52 4 L55 30 L50 36 L56 58 L12 60 L8 40 L13 34 Z", 0xcdb78c, 2.8f);
            b.Line("M18 14 L46 13 M18 21 L40 20", InkSoft, 2.2f, 0.6f);
            b.Fill("M26 28 C34 24 40 30 38 38 C37 43 28 44 26 39 Z M28 46 L37 46 C38 56 28 56 28 46 Z", 0x6b4526);
            b.Fill(Circle(17, 50, 3.4f), 0x6b4526);
            b.Fill(Circle(46, 46, 2.6f), 0x6b4526);
        })),
        ("rename_card", b =>
        {
            b.Turned(-10, 32, 32, () =>
            {
                b.Piece(Box(4, 15, 52, 36, 4), Lacquer);
                b.Piece(Box(11, 22, 38, 22, 2), PaperLight, 1.6f);
            });
            // The edit icon already turns itself by 42 degrees, so with the 40 given here the
            // brush ends up at 82, almost level.
            b.Turned(40, 44, 24, () => b.Placed(24, -4, 0.72f, () => DrawOne("edit", b)));
        }),
        ("drill_manual", b =>
        {
            Booklet(b, 0x2f7a78);
            b.Piece(Circle(34, 19, 5), PaperLight, 1.8f);
            b.Line("M34 25 L33 36 M20 30 L33 27 L46 22 M33 36 L23 47 M33 36 L45 40 L44 48", Ink, 7);
            // Retraces the ink line above with the same path. Widths 7 and 3.6 leave a dark edge
            // of 1.7 on each side, so a changed pose has to be entered in both strings.
            b.Line("M34 25 L33 36 M20 30 L33 27 L46 22 M33 36 L23 47 M33 36 L45 40 L44 48", PaperLight, 3.6f);
        }),
        ("weapon_letter", b =>
        {
            b.Piece(Box(3, 18, 58, 40, 3), PaperLight);
            b.Line("M5 21 L32 40 L59 21 M6 56 L25 37 M58 56 L39 37", PaperEdge, 2.6f);
            b.Piece(Circle(32, 41, 8), 0x47609a, 2);
            b.Placed(8, -4, 0.78f, () => DrawOne("knife", b));
        }),
        ("peach_paper", b => Bubble(b, 0xf9cfd0, () => b.Placed(14, 6, 0.52f, () => DrawOne("flower", b)))),
        ("star_paper", b => Bubble(b, 0x2c3a78, () => Array.ForEach<(float X, float Y, float Size)>(
            [(22, 25, 8), (39, 17, 6), (45, 33, 7)], at => b.Fill(Star(at.X, at.Y, at.Size, at.Size * 0.45f), GoldLight)))),
        ("bounty_token", b =>
        {
            b.Piece("M11 8 L53 6 L54 56 L46 53 L40 59 L32 55 L24 60 L18 55 L10 58 Z", Paper, 2.8f);
            b.Line("M18 14 L46 13", Lacquer, 4.4f);
            // The face is drawn around (0, 0), so the offset is simply the place of its centre,
            // and the head's radius of 12 shrinks to about 9.4.
            b.Placed(32, 32, 0.78f, () =>
            {
                b.Piece(Circle(0, 0, 12), 0xe8b98c, 2.2f);
                b.Piece("M-13 -1 C-15 -16 15 -16 13 -1 L6 -5 L-7 -5 Z", Ink, 1);
                b.Line("M-6 1 L-2 2 M6 1 L2 2 M-5 8 L5 7", Ink, 2.4f);
            });
            b.Line("M18 50 L30 49 M35 49 L46 48", InkSoft, 2.4f, 0.7f);
            b.Piece(Circle(32, 6, 4), SteelDark, 1.8f);
        }),
        ("runner_tally", b =>
        {
            // The feather comes first so that the tally hides part of it. The two lean opposite
            // ways, which takes two separate turns.
            b.Turned(28, 32, 32, () => b.Placed(14, -4, 0.62f, () => DrawOne("feather", b)));
            b.Turned(-12, 32, 32, () =>
            {
                b.Piece("M18 12 L28 4 L38 12 L38 60 L18 60 Z", 0xd9bf7c, 2.6f);
                b.Line("M28 24 L28 50 M23 30 L33 30 M24 40 L32 40", WoodDark, 2.6f);
                b.Piece(Circle(28, 14, 3.4f), Lacquer, 1.6f);
            });
        }),
        ("week_voucher", b => Slip(b, Jade, () =>
        {
            for (var day = 0; day < 7; day++)
            {
                // Seven dots in rows of four and three. The first row has x 13, 22, 31 and 40, the
                // second 17.5, 26.5 and 35.5, so both are centred on 26.5 and stay left of the
                // tear line at 48.
                b.Fill(Circle(day < 4 ? 13 + (day * 9) : 17.5f + ((day - 4) * 9), day < 4 ? 27 : 37, 3.4f), PaperLight);
            }
        })),
        ("first_again", b => Slip(b, 0x8a54bc, () =>
        {
            b.Line("M21 26 L26 23 L26 41 M20 41 L32 41", Ink, 8);
            b.Line("M21 26 L26 23 L26 41 M20 41 L32 41", GoldLight, 4);
        })),
    ];

    /// <summary>An official's paper with a seal in the colour of what it is about.</summary>
    private static void Deed(Brush b, uint seal, Action sign)
    {
        b.Piece(Box(8, 3, 42, 56, 2), PaperLight, 2.8f);
        b.Line(Box(12, 7, 34, 48, 1), seal, 2);
        // The sign is drawn before ribbon and seal, which cover whatever reaches into the lower
        // right. The seal has radius 14 around (44, 44), so a sign that stays above y 30 keeps
        // clear of it.
        sign();
        b.Piece("M38 48 L33 63 L41 59 L44 63 L47 59 L55 63 L50 48 Z", Darker(seal, 0.25f), 2);
        b.Piece(Star(44, 44, 14, 11, 10), seal, 2.2f);
        b.Piece(Circle(44, 44, 6), Lighter(seal, 0.35f), 1.4f);
    }

    /// <summary>
    /// The pages lie under the cover and stick out 3 units on the right and 4 below, which gives
    /// the booklet its thickness.
    /// </summary>
    private static void Booklet(Brush b, uint cover) => b.Turned(-6, 32, 32, () =>
    {
        b.Piece(Box(14, 8, 42, 51, 3), PaperLight, 2.6f);
        b.Piece(Box(9, 4, 44, 51, 3), cover);
        b.Line("M15 5 L15 54 M10 14 L15 14 M10 29 L15 29 M10 44 L15 44", GoldLight, 1.6f);
    });

    /// <summary>
    /// The sign is neither clipped nor moved, so the caller has to keep it within the bubble's
    /// body, x 5 to 59 and y 6 to 46.
    /// </summary>
    private static void Bubble(Brush b, uint paper, Action sign)
    {
        b.Piece("M12 6 L52 6 Q59 6 59 14 L59 38 Q59 46 52 46 L30 46 L16 60 L18 46 L12 46 Q5 46 5 38 L5 14 Q5 6 12 6 Z", paper);
        sign();
    }

    private static void Slip(Brush b, uint colour, Action sign) => b.Turned(-14, 32, 32, () =>
    {
        // The arcs have radius 6 and span 12, so they are exact half circles, and their sweep flag
        // of 0 makes them bite into the slip. The sign runs inside the same turn and is therefore
        // written as if the slip lay level.
        b.Piece("M3 16 L61 16 L61 26 A6 6 0 0 0 61 38 L61 48 L3 48 L3 38 A6 6 0 0 0 3 26 Z", colour);
        b.Line("M48 19 L48 45", PaperLight, 2, 0.8f);
        sign();
    });
}
