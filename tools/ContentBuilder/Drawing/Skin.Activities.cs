/*
 * Adds the sprites of red packets and of a money tree to the atlas it is given. Each sprite is
 * painted in its own pixel space, in layers whose order decides what covers what. The packets
 * share one drawing for two colourings, told apart by a suffix on the sprite name.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Skin
{
    private static void RedPackets(AtlasRecipe atlas)
    {
        // The empty suffix gives "packet_closed", the other "packet_closed_gold".
        foreach ((var kind, var light, var dark) in new[] { ("", 0xd8402eu, 0x9c2018u), ("_gold", 0xe09a28u, 0xa85a14u) })
        {
            atlas.Add("packet_closed" + kind, 172, 248, b =>
            {
                b.Shade(Box(2, 2, 168, 244, 12), light, dark);
                b.Line(Box(9, 9, 154, 230, 7), GoldLight, 1.2f, 0.45f);
                // The flap's shadow comes before the flap. Shadow, flap and gold line share the
                // curve "Q86 128", so change them together.
                b.Shadow(Path("M2 14 L170 14 L170 70 Q86 128 2 70 Z"), 4, 0.4f, 3);
                b.Shade(Path("M2 14 Q2 2 14 2 L158 2 Q170 2 170 14 L170 70 Q86 128 2 70 Z"), Lighter(light, 0.15f), light);
                b.Line("M2 70 Q86 128 170 70", GoldLight, 2.5f);
                // The curve is lowest at y = (70 + 2 * 128 + 70) / 4 = 99, so the seal at 98 sits
                // on the flap's tip.
                b.Piece(Circle(86, 98, 27), GoldLight, 2);
                b.Line(Circle(86, 98, 21), GoldDark, 1.5f);
                b.Piece(Box(77, 89, 18, 18, 1), dark, 2);
            });
            atlas.Add("packet_open" + kind, 172, 248, b =>
            {
                b.Shade(Box(2, 44, 168, 120, 12), Darker(dark), dark);
                b.Shade(Box(16, 4, 140, 130, 6), PaperLight, PaperDark);
                b.Line(Box(21, 9, 130, 120, 3), PaperEdge, 1);
                // The front goes on last and hides the paper's lower end, which reaches 134 while
                // the opening dips to 108.
                b.Shade(Path("M2 80 Q86 136 170 80 L170 234 Q170 246 158 246 L14 246 Q2 246 2 234 Z"), light, dark);
                b.Line("M2 80 Q86 136 170 80", GoldLight, 2.5f);
            });
        }
    }

    private static void MoneyTree(AtlasRecipe atlas)
    {
        atlas.Add("money_tree_trunk", 220, 192, b =>
        {
            b.Piece("M92 150 C100 110 84 80 60 40 L74 32 C90 56 102 66 106 76 C106 50 104 30 108 6 L122 6 C120 36 122 56 124 72 C134 58 148 44 160 34 L170 44 C140 76 122 100 132 150 Z", Wood);
            b.Piece("M44 146 L176 146 L162 188 L58 188 Z", Lacquer);
            // The rim spans 136 to 152 and covers both the trunk's foot at 150 and the pot's upper
            // edge at 146.
            b.Piece(Box(36, 136, 148, 16, 6), Gold);
        });
        atlas.Add("money_tree_crown", 320, 248, b =>
        {
            foreach ((var x, var y, var size) in new (float, float, float)[] { (160, 64, 58), (96, 84, 54), (226, 88, 54), (56, 150, 50), (264, 150, 50),
                (116, 176, 56), (206, 180, 56), (160, 126, 62) })
            {
                // Lower leaves are darker: y 64 mixes in 0.29 of the dark tone, y 180 0.82.
                b.Piece(Ellipse(x, y, size, size * 0.84f), Mix(JadeLight, JadeDark, y / 220));
                b.Line($"M{x - 26} {y - 14} q10 -14 22 0 q12 -14 24 0", JadeLight, 2, 0.6f);
            }
        });
    }
}
