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
        ("title_champion", b =>
        {
            b.Mirrored(Size, () => b.Piece("M24 48 C8 48 0 36 0 16 C6 22 10 22 12 22 C10 16 12 12 14 8 C18 18 24 22 28 26 Z", Lacquer, 2.4f));
            b.Piece("M16 54 L13 26 L24 35 L32 16 L40 35 L51 26 L48 54 Z", Gold);
            b.Piece(Circle(32, 44, 5), JadeLight, 1.8f);
        }),
    ];

    private static void TitleCloud(Brush b)
    {
        b.Piece("M2 36 C14 38 18 36 22 32 C20 20 34 12 42 22 C54 14 66 28 58 38 C56 48 44 48 38 44 C26 50 12 46 2 36 Z", White, 2.4f);
        b.Line("M44 34 C48 30 54 34 50 39 M30 32 C30 26 37 26 37 31", SteelDark, 2);
    }
}
