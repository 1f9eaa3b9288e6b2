/*
 * Pairs guild icon names with the lambdas that draw them, building the three ranking entries from
 * a list of metals and the growth icon from two icons of other tables.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    private static readonly (string Name, Action<Brush> Draw)[] Guild =
    [
        ("guild_medal", b =>
        {
            b.Piece("M17 2 L30 2 L38 26 L24 30 Z M47 2 L34 2 L26 26 L40 30 Z", 0x2f6f9c, 2.4f);
            b.Piece(Circle(32, 41, 20), Gold);
            b.Piece(Circle(32, 41, 13), 0x2f6f9c, 1.6f);
            b.Piece("M26 32 L38 32 L38 50 L32 46 L26 50 Z", GoldLight, 1.2f);
        }),
        ("guild_funds", b =>
        {
            b.Rod("M14 2 L14 40", WoodDark, 3.4f, 2);
            b.Piece("M16 4 L50 4 L42 13 L50 22 L16 22 Z", 0x2f6f9c, 2.4f);
            Coin(b, 16, 48, 13, Gold);
            Coin(b, 48, 48, 13, Gold);
            Coin(b, 32, 40, 14, Gold);
        }),
        ("guild_growth", b =>
        {
            // The names are plain strings pointing into the Places and Powers tables, so a rename
            // there has to be made here too.
            b.Placed(-3, 0, 0.9f, () => DrawOne("banner", b));
            b.Placed(32, 30, 0.52f, () => DrawOne("experience", b));
        }),
        .. ((uint[])[0xe8b848, 0xc8ccd4, 0xc07a48]).Select((metal, place) => ($"ranking_{place + 1}", (Action<Brush>)(b =>
        {
            b.Piece("M18 4 L46 4 L38 26 L26 26 Z", 0xb23a2a);
            b.Piece("M32 18 L50 28 L50 50 L32 60 L14 50 L14 28 Z", metal);
            // Draws place + 1 strokes 8 units apart and starts 4 units further left for each extra
            // one, which keeps the group centred on x 32: ranking_3 (place 2) gets 24, 32 and 40.
            b.Line(string.Concat(Enumerable.Range(0, place + 1).Select(stroke => $"M{32 - (place * 4) + (stroke * 8)} 31 V47 ")), Darker(metal, 0.55f), 4, 1);
        }))),
    ];
}
