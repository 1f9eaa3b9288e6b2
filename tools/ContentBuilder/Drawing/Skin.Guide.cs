using static ContentBuilder.Brush;

namespace ContentBuilder;

/// <summary>The hand that shows newcomers what to press. Its fingertip lies at the top, in the middle.</summary>
internal static partial class Skin
{
    private static void Finger(AtlasRecipe atlas) => atlas.Add("finger", 96, 112, b =>
    {
        const uint Hand = 0xf6d8b4, Shade = 0x9a5f3c, Sleeve = 0xb3261e, Gold = 0xf2c14e;
        b.Shadow(Box(26, 44, 48, 56, 12), 6, 0.45f, 4);
        b.Piece(Box(30, 82, 42, 26, 6), Sleeve);
        b.Line("M32 88 L70 88", Gold, 4);
        b.Piece(Path("M30 62 Q16 56 20 46 Q25 40 34 48 L42 56 L40 76 Z"), Hand);
        b.Piece(Box(32, 46, 42, 40, 14), Hand);
        b.Piece(Box(39, 4, 18, 56, 9), Hand);
        b.Fill(Box(41, 44, 14, 20, 4), Hand);
        b.Line("M58 50 L58 66", Shade, 2.5f);
        b.Line("M66 53 L66 66", Shade, 2.5f);
        b.Fill(Box(44, 8, 8, 9, 4), 0xffeeda);
    });
}
