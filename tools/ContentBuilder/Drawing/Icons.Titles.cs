/*
 * Holds the recipes of clouds, a token, a plaque and a crown, each painted from back to front on
 * the 64-unit square, so that later shapes hide the ends of earlier ones. The two side clouds
 * share one drawing, TitleCloud, which the right one turns by half a circle.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    /// <summary>The clouds are white, as a title tints them.</summary>
    private static readonly (string Name, Action<Brush> Draw)[] TitleSigns =
    [
        ("title_cloud_l", TitleCloud),
        ("title_cloud_r", b => b.Inside(Box(0, 0, Size, Size), () => b.Turned(180, 32, 32, () => TitleCloud(b)))),
        ("title_cloud", b => b.Fill(Box(0, 14, Size, 36, 12), Night, 0.5f)),
        ("chief_token", b =>
        {
            // The wide ink stroke goes first; the 2.8 stroke on the same path leaves (6.4 - 2.8) /
            // 2 = 1.8 units of it on each side as an outline.
            b.Line("M8 2 C10 22 22 28 32 28 C42 28 54 22 56 2", Ink, 6.4f);
            b.Line("M8 2 C10 22 22 28 32 28 C42 28 54 22 56 2", Lacquer, 2.8f);
            Both(b, () => b.Piece("M14 20 C10 32 6 38 2 42 C14 44 22 36 24 26 Z", PaperLight, 2.2f));
            b.Piece("M20 26 L44 26 L48 44 L32 62 L16 44 Z", WoodDark, 2.8f);
            b.Piece(Circle(32, 39, 7.5f), PaperLight, 1.4f);
            b.Fill(Circle(29, 38, 2), Ink);
            b.Fill(Circle(35, 38, 2), Ink);
            b.Line("M32 46 L32 50 M29 45 L29 49 M35 45 L35 49", PaperLight, 2.4f);
        }),
        ("guest_plaque", b =>
        {
            // Cord and tassels come before the plaque, whose body from y 10 to 50 then covers the
            // cord's end at 12.
            b.Rod("M32 0 L32 12 M32 50 L32 63 M27 52 L25 62 M37 52 L39 62", Lacquer, 2.8f, 1.8f);
            b.Piece(Plaque(6, 10, 52, 40, 8), Lacquer);
            b.Line(Plaque(11, 15, 42, 30, 6), GoldLight, 1.8f);
            b.Piece("M21 37 L21 27 C21 20 43 20 43 27 L43 37 Z", GoldLight, 1.8f);
            b.Rod("M17 38 L47 38", Gold, 3, 1.4f);
        }),
        ("title_champion", b =>
        {
            b.Mirrored(Size, () => b.Piece("M24 48 C8 48 0 36 0 16 C6 22 10 22 12 22 C10 16 12 12 14 8 C18 18 24 22 28 26 Z", Lacquer, 2.4f));
            b.Piece("M16 54 L13 26 L24 35 L32 16 L40 35 L51 26 L48 54 Z", Gold);
            b.Piece(Circle(32, 44, 5), JadeLight, 1.8f);
        }),
    ];

    /// <summary>
    /// Turned about 32, 32 for the right side, the tip at 2, 36 lands at 62, 28.
    /// </summary>
    private static void TitleCloud(Brush b)
    {
        b.Piece("M2 36 C14 38 18 36 22 32 C20 20 34 12 42 22 C54 14 66 28 58 38 C56 48 44 48 38 44 C26 50 12 46 2 36 Z", White, 2.4f);
        b.Line("M44 34 C48 30 54 34 50 39 M30 32 C30 26 37 26 37 31", SteelDark, 2);
    }
}
