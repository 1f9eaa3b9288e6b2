/*
 * Gives monsters their voices for being hit and dying, as pitches, lengths and resonances passed
 * to Cry, or as knocks for wood; Recipes.In adds the list to Effects.All.
 */
namespace ContentBuilder;

internal static partial class Effects
{
    /// <summary>
    /// Cry takes start pitch, end pitch, seconds and two resonances: chief_death falls from 130 to
    /// 48 Hz in 1.3 s.
    /// </summary>
    private static readonly (string Name, Func<Sample> Make)[] Monsters =
    [
        ("Voice/Monster/man_hit", () => Cry(150, 115, 0.14f, 600, 1000).Level(0.25f)),
        ("Voice/Monster/man_death", () => Cry(170, 70, 0.55f, 620, 950).Level(0.45f)),
        ("Voice/Monster/chief_hit", () => Cry(105, 85, 0.18f, 520, 850).Level(0.3f)),
        ("Voice/Monster/chief_death", () => Cry(130, 48, 1.3f, 560, 880).Room(0.35f).Level(0.7f)),
        ("Voice/Monster/wolf_hit", () => Cry(620, 820, 0.1f, 900, 1900).Level(0.2f)),
        ("Voice/Monster/wolf_death", () => Cry(760, 340, 0.6f, 800, 1500).Level(0.4f)),
        ("Voice/Monster/beast_hit", () => Cry(70, 55, 0.2f, 330, 700).Level(0.3f)),
        ("Voice/Monster/beast_death", () => Cry(95, 38, 0.9f, 380, 720).Level(0.6f)),
        ("Voice/Monster/wood_hit", () => Wood(170).Level(0.3f)),
        ("Voice/Monster/wood_death", () => Rattle(0.7f).LowPass(1200).With(Boom(60), 0.3f, 0.6f).Level(0.6f)),
    ];
}
