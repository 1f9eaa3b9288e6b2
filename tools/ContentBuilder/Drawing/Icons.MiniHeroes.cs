/*
 * Draws the icons of the little heroes and their festival goods, as a table of names and lambdas
 * in which later strokes cover earlier ones. Most entries stand alone, but little_hat is put
 * together from little_hero and straw_hat through DrawOne, so edits to those two change it as
 * well. The four scrap entries share the Scrap method and differ only in colour and turn.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    private static readonly (string Name, Action<Brush> Draw)[] MiniHeroes =
    [
        ("little_hero", b =>
        {
            b.Piece(Circle(13, 17, 9), Ink, 2);
            b.Piece(Circle(51, 17, 9), Ink, 2);
            b.Piece(Ellipse(32, 36, 25, 23), 0xf2cba2);
            // The clip is one unit smaller each way than the face, so the hair follows the curve
            // of the head without spilling over its outline.
            b.Inside(Ellipse(32, 36, 24, 22), () => b.Fill("M4 6 L60 6 L60 30 C50 32 42 26 38 20 C30 28 16 32 4 30 Z", Ink));
            b.Line("M10 21 L18 17 M46 17 L54 21", LacquerLight, 3.4f);
            b.Line("M23 39 L23 41 M41 39 L41 41", Ink, 5);
            b.Fill(Circle(16, 47, 4), LacquerLight, 0.4f);
            b.Fill(Circle(48, 47, 4), LacquerLight, 0.4f);
            b.Line("M27 48 Q32 53 37 48", Ink, 2.2f);
        }),
        ("little_hat", b =>
        {
            // The head goes first so that the hat sits on it. Both offsets make up for the
            // shrinking and keep the middle near x 32: 32 * 0.74 + 8 is about 31.7, and 32 * 0.84
            // + 5 about 31.9.
            b.Placed(8, 18, 0.74f, () => DrawOne("little_hero", b));
            b.Placed(5, -3, 0.84f, () => DrawOne("straw_hat", b));
        }),
        ("postcard", b => b.Turned(-6, 32, 32, () =>
        {
            b.Piece(Box(4, 12, 56, 42, 3), PaperLight);
            // This window lies 4 units inside the card on all four sides, which leaves the paper
            // border. Sky, sun, hills and water follow from back to front.
            b.Inside(Box(8, 16, 48, 34, 2), () =>
            {
                b.Shade(Box(8, 16, 48, 34), 0x9cc4d0, 0xf3e0b8);
                b.Fill(Circle(44, 25, 5), Lacquer);
                b.Fill("M8 42 L20 24 L30 38 L38 30 L56 44 L56 50 L8 50 Z", Jade);
                b.Fill("M8 46 C24 40 40 48 56 44 L56 50 L8 50 Z", 0x6fa8b4);
            });
            b.Line("M14 12 L14 4 L26 4 L26 12", Gold, 2);
        })),
        ("rice_ball", b =>
        {
            b.Piece("M32 6 C42 6 60 44 57 51 C54 58 10 58 7 51 C4 44 22 6 32 6 Z", 0xfbf6ea);
            b.Piece(Box(20, 36, 24, 21, 2), 0x2f4a3c, 2);
            b.Line("M24 20 L26 23 M36 18 L39 20 M18 32 L20 35 M45 31 L47 34", PaperEdge, 2);
        }),
        ("plum_dumplings", b =>
        {
            b.Piece("M2 44 C14 30 50 30 62 44 C50 62 14 62 2 44 Z", Jade, 2.6f);
            // The dumpling is drawn around x 32, so 32 is taken off each position to get the
            // shift: (17, 36) becomes -15, 4. The upper one comes first and the lower two overlap
            // it.
            Array.ForEach<(float X, float Y)>([(32, 17), (17, 36), (47, 36)], at => b.Placed(at.X - 32, at.Y - 32, 1, () =>
            {
                b.Piece("M17 38 C16 24 28 20 32 14 C36 20 48 24 47 38 C44 46 20 46 17 38 Z", 0xe6b4d4, 2.4f);
                b.Line("M32 18 L32 30 M27 22 L24 32 M37 22 L40 32", 0xa8608c, 1.8f);
            }));
        }),
        ("leaf_duck", b => b.Turned(-8, 32, 32, () =>
        {
            b.Piece("M2 40 C6 18 24 8 40 8 C56 10 62 22 62 34 C58 52 40 60 26 58 C12 58 4 50 2 40 Z", 0x4f9a50);
            b.Line("M6 44 C22 42 44 30 58 18 M18 54 C20 44 20 32 18 20 M40 54 C38 40 38 28 42 12", 0x2f6a38, 2);
            b.Rod("M8 30 C24 36 42 48 50 50", Lacquer, 3.6f, 1.8f);
            b.Piece("M40 14 C52 8 58 20 54 28 C46 32 36 26 40 14 Z", 0xc0662a, 2.2f);
            b.Rod("M54 14 L63 5", PaperLight, 4, 2);
        })),
        ("festival_hamper", b =>
        {
            b.Rod("M10 20 C10 -6 54 -6 54 20", Gold, 4, 2.2f);
            for (var tier = 0; tier < 3; tier++)
            {
                // Tiers are 14 high and 15 apart, at y 17, 32 and 47, which leaves a gap of one
                // unit. The star sits 7 below the top of its tier, at half height.
                b.Piece(Box(7, 17 + (tier * 15), 50, 14, 3), tier == 1 ? Night : Lacquer, 2.4f);
                b.Piece(Star(32, 24 + (tier * 15), 5.5f, 3), GoldLight, 0.8f);
            }
        }),
        ("umbrella", b => b.Turned(18, 32, 32, () =>
        {
            b.Rod("M32 10 L32 58 C32 64 24 64 24 58", Wood, 3.4f, 2.2f);
            b.Piece("M2 34 C6 10 22 4 32 4 C42 4 58 10 62 34 C54 29 48 29 42 34 C38 29 26 29 22 34 C16 29 10 29 2 34 Z", Lacquer);
            b.Line("M32 5 C26 12 23 22 22 33 M32 5 C38 12 41 22 42 33", GoldLight, 1.8f);
        })),
        ("straw_hat", b =>
        {
            b.Piece("M3 46 C14 38 26 12 32 9 C38 12 50 38 61 46 C50 56 14 56 3 46 Z", 0xe0b866);
            b.Line("M32 11 L32 51 M30 15 C22 30 16 42 11 48 M34 15 C42 30 48 42 53 48", 0xa87c34, 1.8f);
            b.Line("M17 34 C26 39 38 39 47 34", Lacquer, 4);
        }),
        ("kite", b =>
        {
            b.Line("M34 38 C30 48 44 50 36 62", Ink, 2);
            b.Piece("M32 2 L58 24 L34 42 L6 24 Z", JadeLight);
            // Colours the left half only. Its corners are those of the kite and its edge follows
            // the upright spar, so all three paths have to move together.
            b.Fill("M32 2 L34 42 L6 24 Z", Gold);
            b.Line("M32 3 L34 41 M7 24 L57 24", Wood, 2);
            b.Piece("M30 52 L36 48 L40 54 L34 57 Z", LacquerLight, 1.6f);
        }),
        ("scrap_1", b => Scrap(b, JadeLight, 0)), ("scrap_2", b => Scrap(b, 0x5f9cd0, 90)), ("scrap_3", b => Scrap(b, 0x9a6fc4, 180)),
        ("scrap_4", b => Scrap(b, GoldLight, 270)),
    ];

    /// <summary>A torn corner of a picture.</summary>
    private static void Scrap(Brush b, uint colour, float turn) => b.Turned(turn, 32, 32, () =>
    {
        // One outline serves both as the paper and as the clip for the picture. Its only square
        // corner is at (8, 8), so turns of 0, 90, 180 and 270 about the centre bring that corner
        // to four different places.
        const string Shape = "M8 8 L54 8 L48 18 L52 26 L42 32 L44 42 L32 44 L28 54 L18 50 L8 56 Z";
        b.Piece(Shape, PaperLight);
        b.Inside(Path(Shape), () =>
        {
            // Starting at 13 leaves a paper border 5 wide along the two straight edges. The box
            // runs on past the torn edges, where the clip cuts it, so the colour reaches the tear.
            b.Shade(Box(13, 13, 50, 50), colour, Darker(colour, 0.35f));
            b.Fill("M13 44 L26 26 L34 36 L46 22 L60 44 L60 60 L13 60 Z", Ink, 0.35f);
            b.Fill(Circle(24, 21, 4), PaperLight, 0.9f);
        });
    });
}
