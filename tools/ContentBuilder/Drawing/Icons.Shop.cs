/*
 * Draws what is sold or given: auction lots, patron gifts, the first gift and a string of cash.
 * Lots and patron gifts are generated while the table is built, the former from a list of icon
 * names and the latter from the numbers 0 to 11. A lot has no picture of its own goods but calls
 * DrawOne for the listed name, so that name has to be an icon's.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    private static readonly (string Name, Action<Brush> Draw)[] ForSale =
    [
        // Lots of the auction: the goods on their tray, with the hammer's tag.
        .. "bar_iron bar_steel bar_star bar_bronze ore_star jade cloth leather duck wine peach ingot pill drill_manual horn scale plume gourd mushroom pelt_tiger"
            .Split(' ')
            .Select<string, (string, Action<Brush>)>(good => ("lot_" + good, b => Lot(b, good))),

        // The patrons' gifts: a paper for three ranks, a ribbon for each.
        .. Enumerable.Range(0, 12).Select<int, (string, Action<Brush>)>(rank => ($"patron_gift_{rank + 1}", b =>
        {
            // Rank 7 makes patron_gift_8: 7 / 3 = 2 picks the violet paper, and 7 % 3 = 1 the
            // second ribbon and two stars.
            Parcel(b, ((uint[])[Jade, Cobalt, 0x8a54bc, Gold])[rank / 3], ((uint[])[PaperLight, GoldLight, LacquerLight])[rank % 3]);
            for (var star = 0; star <= rank % 3; star++)
            {
                // Dividing by 2f keeps the half, so two stars land on 24.5 and 39.5, even about x
                // 32. Whole-number division would shift them to 32 and 47.
                b.Piece(Star(32 + ((star - ((rank % 3) / 2f)) * 15), 51, 8, 4), GoldLight, 1.6f);
            }
        })),
        ("first_gift", b =>
        {
            Parcel(b, Lacquer, GoldLight);
            b.Piece(Circle(32, 40, 12), PaperLight, 2.2f);
            b.Line("M28 37 L33 33 L33 47", Lacquer, 4);
        }),
        ("pay", b =>
        {
            // Cash on its string.
            b.Rod("M8 14 C2 4 14 0 16 8 M50 52 L60 60 M50 52 L52 63", Lacquer, 2.6f, 1.8f);
            for (var coin = 0; coin < 7; coin++)
            {
                // The lambda reads the loop variable itself, so it must run before the next step.
                b.Turned(45, 12 + (coin * 6.2f), 12 + (coin * 6.2f),
                    () => b.Piece(Ellipse(12 + (coin * 6.2f), 12 + (coin * 6.2f), 6.5f, 15), coin % 2 == 0 ? Gold : GoldDark, 2));
            }
            Coin(b, 47, 47, 13, Gold);
        }),
    ];

    /// <summary>
    /// The good is shrunk to stand on the tray: 64 * 0.78 - 2 is about 48, just below the tray's
    /// top at 46. The tag comes last, over both.
    /// </summary>
    private static void Lot(Brush b, string good)
    {
        b.Piece("M2 46 L62 46 L56 60 L8 60 Z", Wood, 2.6f);
        b.Line("M10 53 L54 53", WoodDark, 2);
        b.Placed(7, -2, 0.78f, () => DrawOne(good, b));
        b.Line("M46 38 L52 30", Ink, 2);
        b.Turned(18, 50, 48, () =>
        {
            b.Piece("M42 40 L50 34 L58 40 L58 60 L42 60 Z", Lacquer, 2.2f);
            b.Fill(Circle(50, 41, 2.2f), PaperLight);
            b.Line("M46 49 L54 49 M46 55 L54 55", GoldLight, 2.4f);
        });
    }
}
