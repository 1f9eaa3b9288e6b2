/*
 * Lists the sounds of skills, each a function that layers the shared helpers only when it is
 * called. Recipes.In finds the list by its type and joins it with the others of Effects, so a name
 * used twice among them throws.
 */
using static ContentBuilder.Sample;

namespace ContentBuilder;

internal static partial class Effects
{
    /// <summary>
    /// With takes a sound, its start in seconds and its loudness. In rain, Scatter spreads 34
    /// swings over 1.7 s, and each has a knock of 200 to 360 Hz 0.1 s after it starts.
    /// </summary>
    private static readonly (string Name, Func<Sample> Make)[] Skills =
    [
        ("SFX/Skill/thrust", () => Swing(0.16f, 2800, 900).With(Wood(240), 0.1f, 0.25f).Level(0.5f)),
        ("SFX/Skill/bolt", () => Tone(1300, 420, 0.25f, 0.08f, 0.004f, 0.3f).With(Sweep(2600, 900, 0.22f), 0, 0.8f).Room(0.2f).Level(0.4f)),
        ("SFX/Skill/spark", () => Crackle(0.35f).Gain(2).With(Tone(2400, 300, 0.25f, 0.07f, 0.001f, 0.6f, 0.5f), 0, 0.5f).Level(0.55f)),
        ("SFX/Skill/charge", () => Tone(90, 330, 1, 0, 0.3f, 0.6f, 0.4f).With(Sweep(200, 2400, 1), 0, 1.5f).Level(0.45f)),
        ("SFX/Skill/quake", () => Boom(48).With(Hit(8, 70), 0, 0.9f).With(Rattle(0.6f).LowPass(900), 0.08f, 0.5f).Room(0.3f).Level(0.85f)),
        ("SFX/Skill/roll", () => Swing(0.25f, 300, 700).With(Step(3, 200, 0.9f), 0.3f, 0.9f).Level(0.4f)),
        ("SFX/Skill/vanish", () => Sweep(3200, 500, 0.28f).Room(0.35f).Level(0.45f)),
        ("SFX/Skill/rain", () => Scatter(1.7f, 34, 4, dice => Swing(0.12f, 3200, 1500).With(Wood(200 + (dice.NextSingle() * 160)), 0.1f, 0.5f)).Level(0.5f)),
        ("SFX/Skill/ring", () => Metal(0.4f, 0.15f, (3100, 0.4f), (4650, 0.3f)).Level(0.18f)),
        ("SFX/Skill/cut", () => Noise(0.1f, 0.025f, 0.001f, 9).Band(4200, 1600, 1.5f).With(Hit(3, 190), 0, 0.5f).Level(0.5f)),
        ("SFX/Skill/pierce", () => Wood(260).With(Hit(2, 150), 0, 0.7f).Level(0.55f)),
    ];
}
