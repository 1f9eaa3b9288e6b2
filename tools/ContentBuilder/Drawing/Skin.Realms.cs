using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Skin
{
    /// <summary>The land of the world map: fields in the west, a lake in the south, peaks in the north-east.</summary>
    private static void Province(AtlasRecipe atlas) => atlas.Add("province_map", 516, 292, b => b.Inside(Box(0, 0, 516, 292, 4), () =>
    {
        const uint Water = 0x8fb8b8;
        b.Shade(Box(0, 0, 516, 292), 0xe6d8b0, 0xcfd09c);
        b.Glow(Circle(200, 130, 150), 200, 130, 150, 0x9ab868, 0x9ab868, 0.6f, 0);
        b.Line("M0 96 C60 80 90 130 150 160 S250 200 320 214", Water, 7);
        b.Line("M400 226 C440 240 470 226 516 250", Water, 7);
        b.Shade(Path("M290 206 C310 160 400 160 424 204 C440 250 360 276 316 256 C290 246 280 226 290 206 Z"), 0xa8ccc8, 0x78a8b0);
        for (var i = 0; i < 26; i++)
        {
            float x = 516 - (i * 83 % 330), y = 30 + (i * 3.4f * (x / 516)), size = 14 + (i * 7 % 13) + (x / 40);
            b.Shade(Path($"M{x - size} {y} Q{x - (size / 3)} {y - (size * 1.5f)} {x} {y - (size * 1.3f)} Q{x + (size / 2)} {y - size} {x + size} {y} Z"),
                0x54706c, 0xd8d4a8, 0.85f, 0.2f);
        }
        for (var i = 0; i < 70; i++)
        {
            float x = 10 + (i * 97 % 270), y = 40 + (i * 61 % 245);
            b.Fill(Ellipse(x, y, 3.4f, 4.4f), i % 6 == 0 ? 0xd8909cu : JadeDark, 0.45f);
        }
    }));
}
