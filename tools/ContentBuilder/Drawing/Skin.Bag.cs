/*
 * Adds the sprites of the bag and its tips to the atlas: fading glows in six colours, a dark tile,
 * two corner flags, and pictures that Icons draws, entered here under other names.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Skin
{
    private static void BagPieces(AtlasRecipe atlas)
    {
        // The light behind the head of a tip; the numbers of the names are not in the order of the qualities.
        foreach (var (number, colour) in (ReadOnlySpan<(int, uint)>)[(4, 0x9a948a), (3, 0x4aa553), (6, 0x3c8fd0), (1, 0x9b5fd0), (5, 0xe8862e), (2, 0xd8402e)])
        {
            // The two names differ only in the case of one letter and get the same picture, so six
            // colours make twelve sprites.
            foreach (var name in (string[])["icon_common_color", "icon_common_Color"])
            {
                atlas.Add(name + number, 64, 64, b => b.Shade(Box(0, 0, 64, 64), colour, colour, 0.5f, 0));
            }
        }
        atlas.Add("fram_common_level0", 40, 40, b => b.Piece(Box(3, 3, 34, 34, 6), Night, 1.5f));
        atlas.Add("icon_jbhong", 28, 28, b => b.Piece("M3 3 L25 3 L3 25 Z", Lacquer, 1.5f));
        atlas.Add("icon_jbcheng", 28, 28, b => b.Piece("M3 3 L25 3 L3 25 Z", 0xe8862e, 1.5f));
        foreach (var (name, icon) in (ReadOnlySpan<(string, string)>)[
            ("icon_common_money", "coin"), ("icon_diamondlock", "diamond_bound"), ("icon_common_Ingots", "diamond"), ("icon_backpack_1", "food"),
            ("icon_backpack_2", "paw"), ("icon_backpack_3", "armour"),
            ("icon_backpack_4", "gift"), ("icon_backpack_5", "ore_grey"), ("icon_backpack_6", "pot"), ("icon_backpack_7", "gem_red"),
            ("icon_common_case01", "chest"), ("icon_common_case02", "chest_gold")])
        {
            // The factor takes 64 units to 44 pixels, so with the offset of 2 an icon spans 2 to
            // 46 of the 48. The f keeps the division from giving 0.
            atlas.Add(name, 48, 48, b => b.Placed(2, 2, 44 / 64f, () => Icons.DrawOne(icon, b)));
        }
    }
}
