/*
 * Adds what is laid over the game's scene: carved boards, signs for buttons and signal strength,
 * life bars, and marks for heads. Boards, ViewSigns and OverHeads take just the atlas, so Draw
 * finds and calls them itself. Bust, Sign and Health need more arguments, are passed over there,
 * and serve as shared drawing helpers. Pictures are built from back to front, so moving a call
 * changes what is hidden. Sprites with a slice border keep their ornaments inside it, clear of the
 * part that stretches.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

/// <summary>What lies over the scene: the carved boards of the main screen, and the marks over heads.</summary>
internal static partial class Skin
{
    private static void Boards(AtlasRecipe atlas)
    {
        // Shrinking boxes build up the board: what stays visible of a lower one becomes the rim of
        // the next. The border is 32 and the corner ornament ends at 25, so stretching leaves the
        // ornament alone.
        atlas.Add("hud_board", 96, 96, 32, b =>
        {
            b.Shade(Box(0, 0, 96, 96, 12), 0x1d120b, 0x120b07, 0.9f, 0.9f);
            b.Shade(Box(2, 2, 92, 92, 10.5f), 0xc69a5a, 0x6b4a22);
            b.Shade(Box(4.5f, 4.5f, 87, 87, 8.5f), 0x6e4628, 0x432817);
            // The grain runs from 0 to 96, right across the picture. The clip cuts it off at the
            // wood, so it can't cross the metal rim.
            b.Inside(Box(4.5f, 4.5f, 87, 87, 8.5f), () =>
            {
                b.Line("M0 18 C30 14 60 22 96 17 M0 31 C26 35 66 28 96 33 M0 46 C34 42 58 50 96 45 M0 60 C30 64 62 57 96 62 M0 76 C28 72 68 80 96 75", 0x2c180c,
                    1.4f, 0.35f);
                b.Line("M0 24 C40 27 60 20 96 25 M0 53 C30 50 70 57 96 52 M0 69 C40 72 60 66 96 70", 0xa5723f, 1, 0.3f);
            });
            b.Line(Box(9.5f, 9.5f, 77, 77, 5), 0x20120a, 1.6f, 0.7f);
            // Set 1.2 further in than the dark line before it, so the pair looks like a groove
            // with a lit edge.
            b.Line(Box(10.7f, 10.7f, 76, 76, 5), 0xb98850, 0.8f, 0.5f);
            Corners(b, 96, 96, () =>
            {
                b.Fill("M3 3 L25 3 C22 8 16 7 13 10 C10 13 11 18 6 22 L3 25 Z", 0xd9b26a);
                b.Line("M7 20 C8 13 12 9 20 7 M10 14 A3 3 0 1 0 14 10", 0x6b4720, 1.3f);
            });
        });
        atlas.Add("hud_edge", 64, 64, 20, b =>
        {
            b.Line(Box(3, 3, 58, 58, 4), 0x1d120b, 6, 0.85f);
            // The 0 and 64 are the heights between which the line's colour changes, here the whole
            // picture, so the rim is bright above and dull below.
            b.ShadeLine(Box(3, 3, 58, 58, 4), 3.2f, 0, 64, 0xe9c67e, 0x8a6230);
            Corners(b, 64, 64, () => b.Line("M9 18 L9 9 L18 9", 0xe9c67e, 1.6f, 0.8f));
        });
        atlas.Add("hud_plate", 48, 32, new SliceBorder(16, 8, 16, 8), b =>
        {
            b.Fill(Plaque(0, 0, 48, 32, 6), 0x140b07, 0.85f);
            b.Shade(Plaque(1.5f, 1.5f, 45, 29, 5.5f), 0x3f2616, 0x2a180d);
            b.Line(Plaque(3.5f, 3.5f, 41, 25, 4.5f), 0xb98850, 1, 0.7f);
        });
    }

    /// <summary>What the round buttons beside the small map stand for: the view, the other players, and a picture without all this.</summary>
    private static void ViewSigns(AtlasRecipe atlas)
    {
        const string Turn = "M14 33 C4 40 14 49 28 49 C42 49 52 40 42 33 M42 33 L50 32 M42 33 L43 41";
        atlas.Add("ico_interface_3d", 56, 56, b =>
        {
            // The figure is painted before the sign, which therefore lies over its robe.
            Bust(b, 28, 20, 0.95f, Lacquer);
            b.Rod(Turn, Gold, 3.4f, 2.2f);
        });
        atlas.Add("ico_interface_fushi", 56, 56, b =>
        {
            Bust(b, 28, 20, 0.95f, Lacquer);
            b.Rod("M9 46 L47 46 M15 40 L9 46 L15 52 M41 40 L47 46 L41 52", Gold, 3.4f, 2.2f);
        });
        atlas.Add("ico_interface_camera", 56, 56, b =>
        {
            Bust(b, 22, 22, 0.95f, Lacquer);
            b.Rod("M34 36 L34 31 A6 6 0 0 1 46 31 L46 36", Steel, 3, 2);
            // The body starts at 35 and the handle ends at 36, so the body must come second to
            // cover the handle's feet.
            b.Piece(Box(29, 35, 22, 16, 3), Gold, 2.4f);
            b.Fill(Circle(40, 42, 2.6f), Ink);
        });
        atlas.Add("icon_common_eye", 56, 56, b =>
        {
            // The rear figure comes first and is smaller, at 0.85, so that the front one overlaps
            // it and seems nearer. The two pictures after this one use the same order.
            Bust(b, 38, 20, 0.85f, Jade);
            Bust(b, 20, 25, 1, 0x3c7fb5);
        });
        atlas.Add("ico_interface_haoyou", 56, 56, b =>
        {
            Bust(b, 39, 20, 0.85f, 0x8d857c);
            Bust(b, 20, 25, 1, Lacquer);
            b.Rod("M33 44 L49 28 M33 28 L49 44", 0xf0573d, 3.6f, 2.2f);
        });
        atlas.Add("ico_interface_quanbu", 56, 56, b =>
        {
            // Both figures are grey and share one stroke here, whereas the picture before greys
            // and crosses out just the rear one.
            Bust(b, 38, 20, 0.85f, 0x8d857c);
            Bust(b, 20, 25, 1, 0x8d857c);
            b.Rod("M8 50 L48 8", 0xf0573d, 4.4f, 2.4f);
        });
        atlas.Add("ico_picture", 56, 56, b =>
        {
            b.Piece("M18 15 L22 8 L34 8 L38 15 Z", SteelDark, 2.6f);
            b.Piece(Box(4, 14, 48, 34, 6), 0x54606a, 2.6f);
            b.Fill(Box(8, 18, 10, 4, 2), GoldLight);
            b.Piece(Circle(29, 31, 12), PaperLight, 2.2f);
            b.Fill(Circle(29, 31, 8.5f), 0x2f6f9c);
            b.Fill(Circle(26, 28, 2.8f), White, 0.85f);
        });
        atlas.Add("ico_menu", 56, 56, b => b.Rod("M13 16 L43 16 M13 28 L43 28 M13 40 L43 40", GoldLight, 5.5f, 2.4f));
        atlas.Add("ico_common_wf", 32, 24, b =>
        {
            b.Rod("M4 10 A17 17 0 0 1 28 10 M9 15.5 A10 10 0 0 1 23 15.5", PaperLight, 2.6f, 1.4f);
            b.Piece(Circle(16, 20, 2.2f), PaperLight, 1.2f);
        });
        foreach ((var name, var bars) in ((string, int)[])[("ico_common_2g", 1), ("ico_common_4g", 4)])
        {
            atlas.Add(name, 32, 24, b =>
            {
                for (var bar = 0; bar < 4; bar++)
                {
                    // Each bar starts 4 higher and is 4 taller than the last, so they share a foot
                    // at 22: the first runs from 16, the fourth from 4. Bars from the count
                    // onwards are dim, so a count of 1 lights just the first.
                    b.Piece(Box(4 + (bar * 6.5f), 16 - (bar * 4), 4, 6 + (bar * 4), 1), bar < bars ? PaperLight : InkSoft, 1.4f);
                }
            });
        }
        atlas.Add("battery", 36, 20, b =>
        {
            b.Piece(Box(31, 7, 4, 6, 1), PaperLight, 1.4f);
            b.Fill(Box(1, 2, 31, 16, 4), Ink);
            b.Line(Box(2.5f, 3.5f, 28, 13, 3), PaperLight, 2);
        });
    }

    /// <summary>
    /// Draws a head and shoulders around its own origin: x and y place the centre of the head, and
    /// the robe reaches 24 units below it. At a scale of 0.95 and a y of 20 the robe ends near 43.
    /// The head follows the robe to cover the collar, and the hair follows the head.
    /// </summary>
    private static void Bust(Brush b, float x, float y, float scale, uint robe) => b.Placed(x, y, scale, () =>
    {
        b.Piece("M-15 24 C-15 12 -8 9 0 9 C8 9 15 12 15 24 Z", robe, 2.4f);
        b.Piece(Circle(0, 0, 9), 0xf0c9a0, 2.4f);
        b.Piece("M-9 0 C-10 -11 10 -11 9 0 C5 -4 -5 -4 -9 0 Z", 0x3a2a22, 1.2f);
        b.Piece(Circle(0, -11, 3.4f), 0x3a2a22, 1.6f);
    });

    private static void OverHeads(AtlasRecipe atlas)
    {
        Health(atlas, "batman_biood", 0xf06a50, 0xa82a1c);
        Health(atlas, "friend_biood", 0xa4e07a, 0x3f8a34);
        foreach (var (name, paper) in ((string, uint)[])[("morenqipao2", 0xfff8e6), ("icon_common_qipaobg3", 0xffe9b0)])
        {
            atlas.Add(name, 40, 30, new SliceBorder(14, 14, 14, 14), b =>
            {
                b.Fill(Box(0, 0, 40, 30, 12), 0x6b4a22);
                b.Fill(Box(1.5f, 1.5f, 37, 27, 10.5f), paper);
            });
        }
        Health(atlas, "jymonster2", 0xffc25a, 0xc0501c);
        // Has the size and borders of the bars that Health makes, which are inset by 1. Stretched
        // to the same size and laid beneath one, it shows as a thin dark rim.
        atlas.Add("batman_biood_bg", 24, 8, new SliceBorder(4, 2, 4, 2), b => b.Fill(Box(0, 0, 24, 8, 2), 0x120b08, 0.75f));
        // The left border of 14 is wider than the right one because the diamond reaches to 13; a
        // smaller border would stretch it along with the bar.
        atlas.Add("jymonster", 40, 16, new SliceBorder(14, 4, 12, 4), b =>
        {
            b.Fill(Box(2, 3, 38, 10, 3), 0x120b08, 0.85f);
            b.Line(Box(3, 4, 36, 8, 2), Gold, 1.2f);
            b.Piece("M1 8 L7 1 L13 8 L7 15 Z", Lacquer, 1.5f);
        });
        // Here the diamond reaches to 22, hence a left border of 24.
        atlas.Add("bg_bosshp", 64, 32, new SliceBorder(24, 8, 16, 8), b =>
        {
            b.Fill(Box(10, 9, 54, 14, 4), 0x120b08, 0.9f);
            b.Line(Box(11, 10, 52, 12, 3), Gold, 1.6f);
            b.Piece("M2 16 L12 3 L22 16 L12 29 Z", LacquerDark, 2);
            b.Fill(Circle(12, 16, 4), GoldLight);
        });
        Sign(atlas, "ico_common_point1", 0xffd24a, b => b.Fill("M20 8 L36 8 L32 36 L24 36 Z M23 41 L33 41 L33 50 L23 50 Z", Ink));
        Sign(atlas, "icon_common_question", 0xffd24a, Question);
        Sign(atlas, "icon_common_question2", 0xb9b2a6, Question);
        atlas.Add("icon_common_task", 56, 56, b =>
        {
            b.Piece("M12 8 L44 8 L44 48 L12 48 Z", PaperLight);
            b.Line("M19 18 L37 18 M19 26 L37 26 M19 34 L30 34", InkSoft, 2.6f);
            b.Fill(Circle(38, 40, 6), Lacquer);
        });
        atlas.Add("ico_errenzhi1", 32, 32, b => b.Piece(Circle(16, 16, 11), 0xe08a3a));
        atlas.Add("ico_errenzhi2", 32, 32, b => b.Piece(Circle(16, 16, 11), LacquerDark));

        // Shared by the yellow and the grey sign, so their question marks are the same. It draws
        // in the full 56 units, and Sign shrinks it to fit.
        static void Question(Brush b)
        {
            b.Line("M20 19 C20 9 37 9 37 19 C37 26 28 26 28 35", Ink, 5.5f);
            b.Fill(Circle(28, 44, 3.6f), Ink);
        }
    }

    /// <summary>
    /// Paints a plate with a point at its foot, then runs draw on top at 0.89 of its size. The
    /// shrinking keeps the mark on the plate, whose flat part ends at 46: the foot of an
    /// exclamation mark at 50 lands at 45.5.
    /// </summary>
    private static void Sign(AtlasRecipe atlas, string name, uint colour, Action<Brush> draw) => atlas.Add(name, 56, 60, b =>
    {
        b.Piece("M6 6 L50 6 L50 46 L34 46 L28 56 L22 46 L6 46 Z", colour);
        b.Placed(3, 1, 0.89f, () => draw(b));
    });

    /// <summary>
    /// Makes one filling for a life bar, shaded from light above to dark below. Just the middle 16
    /// of its 24 pixels stretch in width, so the rounded ends stay the same at any length.
    /// </summary>
    private static void Health(AtlasRecipe atlas, string name, uint light, uint dark) =>
        atlas.Add(name, 24, 8, new SliceBorder(4, 2, 4, 2), b => b.Shade(Box(1, 1, 22, 6, 1.5f), light, dark));
}
