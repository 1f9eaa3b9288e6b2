using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Skin
{
    /// <summary>The plates that a pet's stage is written on, by its quality.</summary>
    private static void PetPlates(AtlasRecipe atlas)
    {
        foreach ((var number, var colour) in ((int, uint)[])[(3, Jade), (1, 0x3a6a94), (2, 0x74538f), (5, GoldDark)])
        {
            atlas.Add($"bg_pet_di{number}", 130, 32, b => b.Piece(Plaque(2, 2, 126, 28, 7), colour, 1.6f));
        }
    }
}
