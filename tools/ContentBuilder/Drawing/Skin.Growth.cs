/*
 * Paints sixteen blades of light, 22.5 degrees apart, over a round glow; broad blades that reach
 * 128 alternate with narrow ones that reach 100, and the light fades to nothing outwards.
 */
using static ContentBuilder.Brush;

namespace ContentBuilder;

/// <summary>What shines behind good news.</summary>
internal static partial class Skin
{
    private static void Rays(AtlasRecipe atlas) => atlas.Add("rays", 256, 256, b =>
    {
        b.Glow(Circle(128, 128, 128), 128, 128, 90, 0xfff3c4, 0xffc850, 0.9f, 0);
        for (var ray = 0; ray < 16; ray++)
        {
            var blade = ray % 2 == 0 ? "M128 128 L114 0 L142 0 Z" : "M128 128 L122 0 L134 0 Z";
            b.Turned(ray * 22.5f, 128, 128, () => b.Glow(Path(blade), 128, 128, ray % 2 == 0 ? 128 : 100, 0xfff3c4, 0xffc850, 0.95f, 0));
        }
    });
}
