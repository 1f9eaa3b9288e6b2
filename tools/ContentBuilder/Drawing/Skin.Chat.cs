/*
 * Adds the chat's sprites to the atlas in two groups, one for what stands behind text and one for
 * signs. Names and colours come from small tables, and a lambda paints each picture in layers, the
 * later over the earlier. The backgrounds of tags and messages carry a slice border, so their
 * corners keep their shape while the middle stretches.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

/// <summary>The chat: tags of channels, bubbles, and its small signs.</summary>
internal static partial class Skin
{
    private static void ChatBubbles(AtlasRecipe atlas)
    {
        foreach (var (name, colour) in ((string, uint)[])[("red", Lacquer), ("gold", 0xa8701c), ("purple", 0x7d4aa8), ("green", Jade), ("pink", 0xb8507c),
            ("blue", 0x3c74a8), ("grey", 0x6b625a)])
        {
            atlas.Add($"chat_tag_{name}", 24, 20, 8, b => b.Shade(Box(0, 0, 24, 20, 6), Lighter(colour, 0.1f), Darker(colour, 0.15f)));
        }
        foreach (var (name, ground, edge) in ((string, uint, uint)[])[
            ("morenqipao", NightLight, 0x75604c), ("qipao_jade", JadeDark, JadeLight), ("qipao_lacquer", LacquerDark, Gold),
            ("qipao_gold", 0x6b4612, GoldLight),
            ("qipao_peach", 0x7c3450, 0xf7b0c0), ("qipao_night", 0x1e2850, 0x8fa8f0)])
        {
            // The border of 20 leaves 16 by 4 pixels to stretch. The stars below lie within the
            // corners: the first spans 3 to 19, the second starts at 40 across and 28 down, past
            // the limits of 36 and 24.
            atlas.Add(name, 56, 44, 20, b =>
            {
                b.Fill(Box(0, 0, 56, 44, 16), edge);
                b.Fill(Box(2, 2, 52, 40, 14), ground);
                if (name != "morenqipao")
                {
                    b.Fill(Star(11, 11, 8, 2.6f, 4), Lighter(edge));
                    b.Fill(Star(46, 34, 6, 2, 4), Lighter(edge));
                }
            });
        }
        atlas.Add("chat_packet", 56, 44, 20, b =>
        {
            b.Fill(Box(0, 0, 56, 44, 10), Lacquer);
            b.Shade(Box(3, 3, 50, 38, 8), GoldLight, Gold);
        });
        atlas.Add("chat_tab", 108, 52, b => b.Shade(Box(0, 0, 108, 52, 8), LacquerLight, LacquerDark));
    }

    private static void ChatSigns(AtlasRecipe atlas)
    {
        atlas.Add("btn_chat_record", 32, 32, b =>
        {
            b.Fill(Box(11, 2, 10, 18, 5), PaperLight);
            b.Line("M7 15 C7 27 25 27 25 15 M16 24 L16 30 M11 30 L21 30", PaperLight, 2.4f);
        });
        atlas.Add("btn_chat_keyboard", 32, 32, b => b.Line("M5 13 L5 19 M10 8 L10 24 M16 3 L16 29 M22 8 L22 24 M27 13 L27 19", JadeLight, 3));
        atlas.Add("ico_chat_yan", 20, 12, b =>
        {
            // The control points lie outside the picture, but the curve goes just halfway to them:
            // its top is at 1.5 and its foot at 10.5 of the 12.
            b.Line("M1 6 Q10 -3 19 6 Q10 15 1 6 Z", PaperDark, 1.4f);
            b.Fill(Circle(10, 6, 2.6f), PaperDark);
        });
        atlas.Add("ico_chat_biyan", 20, 12, b => b.Line("M1 3 Q10 11 19 3 M4 7 L2 10 M10 8 L10 11 M16 7 L18 10", LacquerLight, 1.6f));
        atlas.Add("chat_wave", 24, 24, b => b.Line("M5 10 Q7 12 5 14 M10 6 Q16 12 10 18 M15 2 Q25 12 15 22", JadeLight, 2.6f));
        for (var count = 1; count <= 3; count++)
        {
            // A for loop has one variable for all its rounds, so the lambda captures this copy;
            // run after the loop, it would otherwise find count at 4.
            var sweets = count;
            atlas.Add($"chat_candy_{count}", 96, 96, b =>
            {
                for (var i = 0; i < sweets; i++)
                {
                    var colour = ((uint[])[0xe8503c, 0xf2879a, Gold])[i];
                    // Fans the sticks out around a point near their foot: one stands at 0 degrees,
                    // two at -15 and 15, three at -30, 0 and 30. Without the 2f, whole division
                    // would turn a pair to 0 and 30.
                    b.Turned((i - ((sweets - 1) / 2f)) * 30, 48, 86, () =>
                    {
                        b.Rod("M48 40 L48 90", WoodLight, 4, 2);
                        // A lone sweet may be larger; at 30 degrees a radius of 24 would pass the
                        // edge of the picture.
                        b.Piece(Circle(48, 30, sweets == 1 ? 24 : 18), colour);
                        b.Line("M48 30 Q54 30 53 35 Q48 42 41 35 Q36 24 48 20", White, 3, 0.85f);
                    });
                }
            });
        }
    }
}
