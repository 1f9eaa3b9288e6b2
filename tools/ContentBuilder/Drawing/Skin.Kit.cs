using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Skin
{
    /// <summary>Drawn at its full size, as it is filled from one side and so can't be stretched by its borders.</summary>
    private static void PageTabs(AtlasRecipe atlas) =>
        atlas.Add("tab_page", 152, 76, b => Button(b, 152, 76, 9, LacquerLight, LacquerDark, Gold, false));
}
