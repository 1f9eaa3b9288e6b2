using Engine;
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

/// <summary>What lies over the scene: the carved boards of the main screen, and the marks over heads.</summary>
internal static partial class Skin
{
    private static void Boards(AtlasRecipe atlas)
    {
        atlas.Add("hud_board", 96, 96, 32, b =>
        {
            b.Shade(Box(0, 0, 96, 96, 12), 0x1d120b, 0x120b07, 0.9f, 0.9f);
            b.Shade(Box(2, 2, 92, 92, 10.5f), 0xc69a5a, 0x6b4a22);
            b.Shade(Box(4.5f, 4.5f, 87, 87, 8.5f), 0x6e4628, 0x432817);
            b.Inside(Box(4.5f, 4.5f, 87, 87, 8.5f), () =>
            {
                b.Line("M0 18 C30 14 60 22 96 17 M0 31 C26 35 66 28 96 33 M0 46 C34 42 58 50 96 45 M0 60 C30 64 62 57 96 62 M0 76 C28 72 68 80 96 75", 0x2c180c, 1.4f, 0.35f);
                b.Line("M0 24 C40 27 60 20 96 25 M0 53 C30 50 70 57 96 52 M0 69 C40 72 60 66 96 70", 0xa5723f, 1, 0.3f);
            });
            b.Line(Box(9.5f, 9.5f, 77, 77, 5), 0x20120a, 1.6f, 0.7f);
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
            b.ShadeLine(Box(3, 3, 58, 58, 4), 3.2f, 0, 64, 0xe9c67e, 0x8a6230);
            Corners(b, 64, 64, () => b.Line("M9 18 L9 9 L18 9", 0xe9c67e, 1.6f, 0.8f));
        });
        atlas.Add("hud_plate", 48, 32, new SliceBorder(16, 8, 16, 8), b =>
        {
            b.Fill(Plaque(0, 0, 48, 32, 6), 0x140b07, 0.85f);
            b.Shade(Plaque(1.5f, 1.5f, 45, 29, 5.5f), 0x3f2616, 0x2a180d);
            b.Line(Plaque(3.5f, 3.5f, 41, 25, 4.5f), 0xb98850, 1, 0.7f);
        });
        atlas.Add("ico_interface_3d", 56, 56, b =>
        {
            Eye(b, 0);
            b.Line("M11 41 C18 49 38 49 45 41 M45 41 L45 47 M45 41 L39 42", Gold, 3);
        });
        atlas.Add("ico_interface_fushi", 56, 56, b =>
        {
            Eye(b, 0);
            b.Line("M13 44 L43 44", Gold, 3);
        });
        atlas.Add("ico_interface_camera", 56, 56, b =>
        {
            Eye(b, 0);
            b.Line("M20 47 L20 42 A8 8 0 0 1 36 42 L36 47", Gold, 3);
        });
    }

    private static void Eye(Brush b, float down)
    {
        b.Piece("M6 24 C16 9 40 9 50 24 C40 39 16 39 6 24 Z", PaperLight);
        b.Fill(Circle(28, 24 + down, 8), JadeDark);
        b.Fill(Circle(28, 24 + down, 4), Ink);
        b.Fill(Circle(31, 21 + down, 2), White);
    }

    private static void OverHeads(AtlasRecipe atlas)
    {
        Health(atlas, "batman_biood", 0xf06a50, 0xa82a1c);
        Health(atlas, "friend_biood", 0xa4e07a, 0x3f8a34);
        Health(atlas, "jymonster2", 0xffc25a, 0xc0501c);
        atlas.Add("batman_biood_bg", 24, 8, new SliceBorder(4, 2, 4, 2), b => b.Fill(Box(0, 0, 24, 8, 2), 0x120b08, 0.75f));
        atlas.Add("jymonster", 40, 16, new SliceBorder(14, 4, 12, 4), b =>
        {
            b.Fill(Box(2, 3, 38, 10, 3), 0x120b08, 0.85f);
            b.Line(Box(3, 4, 36, 8, 2), Gold, 1.2f);
            b.Piece("M1 8 L7 1 L13 8 L7 15 Z", Lacquer, 1.5f);
        });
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

        static void Question(Brush b)
        {
            b.Line("M20 19 C20 9 37 9 37 19 C37 26 28 26 28 35", Ink, 5.5f);
            b.Fill(Circle(28, 44, 3.6f), Ink);
        }
    }

    private static void Sign(AtlasRecipe atlas, string name, uint colour, Action<Brush> draw) => atlas.Add(name, 56, 60, b =>
    {
        b.Piece("M6 6 L50 6 L50 46 L34 46 L28 56 L22 46 L6 46 Z", colour);
        b.Placed(3, 1, 0.89f, () => draw(b));
    });

    private static void Health(AtlasRecipe atlas, string name, uint light, uint dark) =>
        atlas.Add(name, 24, 8, new SliceBorder(4, 2, 4, 2), b => b.Shade(Box(1, 1, 22, 6, 1.5f), light, dark));
}
