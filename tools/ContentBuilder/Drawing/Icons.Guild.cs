using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    private static readonly (string Name, Action<Brush> Draw)[] Guild =
    [
        .. ((uint[])[0xe8b848, 0xc8ccd4, 0xc07a48]).Select((metal, place) => ($"ranking_{place + 1}", (Action<Brush>)(b =>
        {
            b.Piece("M18 4 L46 4 L38 26 L26 26 Z", 0xb23a2a);
            b.Piece("M32 18 L50 28 L50 50 L32 60 L14 50 L14 28 Z", metal);
            b.Line(string.Concat(Enumerable.Range(0, place + 1).Select(stroke => $"M{32 - (place * 4) + (stroke * 8)} 31 V47 ")), Darker(metal, 0.55f), 4, 1);
        }))),
    ];
}
