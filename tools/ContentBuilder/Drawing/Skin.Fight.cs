namespace ContentBuilder;

/// <summary>The marks on a number when one weapon beats the other: the hero's, or his enemy's.</summary>
internal static partial class Skin
{
    private static void Restraints(AtlasRecipe atlas)
    {
        atlas.Add("font_ke", 32, 32, b => b.Piece("M16 3 L29 17 L22 17 L22 28 L10 28 L10 17 L3 17 Z", Palette.Gold, 2));
        atlas.Add("font_ke2", 32, 32, b => b.Piece("M16 29 L29 15 L22 15 L22 4 L10 4 L10 15 L3 15 Z", 0xd8402c, 2));
    }
}
