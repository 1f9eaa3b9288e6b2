/*
 * Adds the edges and name plates of cards in six grades, and one large picture of a room. The
 * cards take their colours from Qualities and have slice borders, so they can stretch. The room is
 * a fixed scene painted from back to front: wall, posts, window, furniture, floor, rug. Its order
 * of calls therefore decides what hides what.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Skin
{
    /// <summary>The edges of picture cards, and the plates that their names stand on.</summary>
    private static void Cards(AtlasRecipe atlas)
    {
        // Grades count from 1 but Qualities from 0, so grade 1 takes entry 0 and grade 6 takes
        // entry 5.
        for (var grade = 1; grade <= 6; grade++)
        {
            (var light, var dark) = Qualities[grade - 1];
            atlas.Add($"card_edge_{grade}", 48, 48, 16, b =>
            {
                // The pale band comes first, as the dark and the light line are laid over its
                // outer and inner edges.
                b.Line(Box(3.5f, 3.5f, 41, 41, 3), PaperLight, 6);
                b.Line(Box(1, 1, 46, 46, 5), dark, 2);
                b.Line(Box(6.6f, 6.6f, 34.8f, 34.8f, 1.5f), light, 1.4f);
            });
            atlas.Add($"icon_common_snbg{grade}", 64, 40, 16, b =>
            {
                b.Shade(Plaque(1, 1, 62, 38, 8), Darker(light, 0.15f), dark);
                b.Line(Plaque(3, 3, 58, 34, 7), GoldLight, 1.2f, 0.7f);
            });
        }
    }

    /// <summary>The room in which the mini heroes live.</summary>
    private static void Nursery(AtlasRecipe atlas) => atlas.Add("mini_room", 560, 400, b => b.Inside(Box(0, 0, 560, 400, 10), () =>
    {
        b.Shade(Box(0, 0, 560, 300), 0xf4dfb6, 0xdcb988);
        for (var post = 0; post < 5; post++)
        {
            // The posts are centred on 0, 140, 280, 420 and 560. The clip around the room halves
            // the outer two, and the window covers much of the middle one.
            b.Shade(Box((post * 140) - 9, 0, 18, 286), 0x8a4a2c, 0x6a3420);
        }
        b.Shade(Box(0, 0, 560, 16), 0x8a4a2c, 0x5c2c1a);
        // A round window with the hills behind it.
        b.Fill(Circle(280, 128, 92), 0x6a3420);
        // The clip is 10 smaller than the brown disc beneath it, which leaves that disc showing as
        // the window's frame.
        b.Inside(Circle(280, 128, 82), () =>
        {
            b.Shade(Box(190, 40, 180, 180), 0x8fc0d4, 0xf6e6c8);
            b.Fill(Circle(318, 92, 17), 0xfff4d0);
            b.Fill("M190 176 C210 110 232 108 246 160 C262 92 290 92 306 158 C322 122 346 124 372 176 L372 220 L190 220 Z", 0x6f9a8c, 0.85f);
            b.Fill("M190 190 C230 166 300 196 372 176 L372 220 L190 220 Z", Jade);
        });
        b.Line("M280 46 L280 210 M198 128 L362 128", 0x6a3420, 5);
        b.Line(Circle(280, 128, 82), Gold, 2, 0.7f);
        // Scrolls, a shelf with toys, and a lantern.
        b.Piece(Box(36, 60, 58, 120, 2), PaperLight, 2);
        b.Fill("M46 160 L58 112 L68 136 L76 122 L86 160 Z", Ink, 0.6f);
        b.Fill(Circle(76, 86, 8), Lacquer);
        b.Rod("M30 60 L100 60 M30 180 L100 180", WoodDark, 5, 2);
        b.Rod("M436 170 L548 170", Wood, 8, 2);
        b.Piece(Circle(460, 152, 13), Lacquer, 2);
        b.Piece("M484 166 L484 140 L496 128 L508 140 L508 166 Z", JadeLight, 2);
        b.Piece(Box(520, 146, 20, 20, 2), Gold, 2);
        b.Line("M500 16 L500 44", Ink, 2);
        b.Piece(Ellipse(500, 66, 25, 22), LacquerLight, 2);
        b.Glow(Circle(500, 66, 70), 500, 66, 70, GoldLight, Gold, 0.45f, 0);
        // The floor, and a rug to sit on.
        b.Shade(Box(0, 284, 560, 116), 0xa9713f, 0x7c4c28);
        for (var board = 0; board < 9; board++)
        {
            // The gaps between boards widen from 70 at the wall to 92 at the front, which gives
            // depth. Invariant formatting keeps the path's numbers independent of the machine's
            // culture.
            b.Line(FormattableString.Invariant($"M{(board * 70) + 10} 284 L{(board * 92) - 90} 400"), 0x5c3418, 1.6f, 0.6f);
        }
        // The skirting goes on last, over the line at 284 where the floor meets the wall and the
        // feet of the posts.
        b.Shade(Box(0, 276, 560, 10), 0x6a3420, 0x4a2414);
        b.Piece(Ellipse(280, 346, 190, 40), LacquerDark, 2);
        b.Fill(Ellipse(280, 346, 176, 35), Lacquer);
        b.Line(Ellipse(280, 346, 160, 30), GoldLight, 2.4f);
        b.Line(Ellipse(280, 346, 70, 13), Gold, 2);
    }));
}
