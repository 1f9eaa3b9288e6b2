/*
 * Paints one banner for each of three grades, from a table of sky colours. The right half is the
 * left one mirrored, so the two can't drift apart.
 */
using static ContentBuilder.Brush;

namespace ContentBuilder;

/// <summary>The banners of the three weddings: the grander, the more lanterns.</summary>
internal static partial class Skin
{
    private static void Weddings(AtlasRecipe atlas)
    {
        foreach (var (grade, top, bottom) in new (int, uint, uint)[] { (1, 0x8a5a58, 0xd8a088), (2, 0x7a2030, 0xe06848), (3, 0x8a1018, 0xf0a040) })
        {
            atlas.Add($"wedding_{grade}", 272, 150, b =>
            {
                b.Shade(Box(0, 0, 272, 150, 8), top, bottom);
                b.Glow(Circle(136, 76, 70), 136, 76, 70, Palette.PaperLight, bottom, 0.7f, 0);
                b.Fill(Circle(136, 72, 30), Palette.PaperLight, 0.9f);
                // Draws hills and lanterns for the left side. The hills run to 137, one past the
                // middle, so that the mirrored halves overlap without a seam.
                void Half()
                {
                    b.Fill("M0 150 L0 112 C30 96 50 126 80 122 C104 120 116 134 137 134 L137 150 Z", Palette.Darker(top, 0.45f));
                    for (var lantern = 0; lantern < grade; lantern++)
                    {
                        // Lanterns step inwards and upwards: grade 3 hangs them at (26, 62), (57,
                        // 47) and (88, 32). Their mirrored partners have x at 246, 215 and 184.
                        var (x, y) = (26 + (lantern * 31), 62 - (lantern * 15));
                        b.Line($"M{x} 0 L{x} {y + 26}", Palette.GoldLight, 1.4f);
                        b.Piece(Box(x - 6, y - 14, 12, 28, 2), Palette.Gold, 1.2f);
                        b.Piece(Ellipse(x, y, 13, 11), 0xe83828, 1.4f);
                        b.Line(Ellipse(x, y, 6, 11), Palette.GoldLight, 0.8f, 0.7f);
                    }
                }
                b.Inside(Box(0, 0, 272, 150, 8), () =>
                {
                    Half();
                    b.Mirrored(272, Half);
                });
                b.Line(Box(1, 1, 270, 148, 8), Palette.Gold, 1.5f, 0.8f);
            });
        }
    }
}
