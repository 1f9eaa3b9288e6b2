/*
 * Paints a night sky, 270 by 300, with a violet glow and ninety stars inside a gold line.
 */
using static ContentBuilder.Brush;

namespace ContentBuilder;

/// <summary>What constellations stand in.</summary>
internal static partial class Skin
{
    private static void NightSky(AtlasRecipe atlas) => atlas.Add("night_sky", 270, 300, b =>
    {
        b.Shade(Box(0, 0, 270, 300, 6), 0x0e1430, 0x2a3260);
        b.Glow(Circle(150, 160, 115), 150, 160, 115, 0x6a5aa8, 0x2a3260, 0.45f, 0);
        for (var star = 1; star <= 90; star++)
        {
            // The remainders scatter the stars without a random source, so each run gives the same
            // sky; x stays within 5 to 265.
            b.Fill(Circle(5 + (star * star * 37 % 261), 5 + (star * 113 % 291), 0.5f + (star % 3 * 0.3f)), Palette.White, 0.3f + (star % 4 * 0.15f));
        }
        b.Line(Box(1, 1, 268, 298, 6), Palette.Gold, 1.5f, 0.7f);
    });
}
