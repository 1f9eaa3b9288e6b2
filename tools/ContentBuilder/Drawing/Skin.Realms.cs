/*
 * Adds the province map, a cropped copy of it, and a ribbon whose right end mirrors its left.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Skin
{
    private static void Province(AtlasRecipe atlas)
    {
        atlas.Add("province_map", ProvinceMap.Width, ProvinceMap.Height, ProvinceMap.Draw);
        // Scales the map to a height of 500 and moves it 78 to the left; the clip then keeps 78 to
        // 622 of its scaled width.
        atlas.Add("province_west", 544, 500, b => b.Inside(Box(0, 0, 544, 500), () => b.Placed(-78, 0, 500f / ProvinceMap.Height, () => ProvinceMap.Draw(b))));
        atlas.Add("ribbon", 80, 32, new SliceBorder(24, 0, 24, 0), b =>
        {
            const string Tail = "M1 10 L18 10 L18 30 L1 30 L8 20 Z", Fold = "M12 26 L18 26 L18 30 Z";
            void End()
            {
                b.Piece(Tail, LacquerDark, 0.8f);
                b.Fill(Fold, 0x32090a);
            }

            End();
            b.Mirrored(80, End);
            b.Fill(Box(11, 0, 58, 27, 2), 0x32090a);
            b.Shade(Box(12, 1, 56, 25, 2), Lacquer, LacquerDark);
            b.Line("M13 3.5 L67 3.5 M13 23.5 L67 23.5", Gold, 1, 0.7f);
        });
    }
}
