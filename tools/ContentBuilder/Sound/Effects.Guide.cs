/*
 * Makes spoken lines as wordless murmurs: each name gets a seed and a number of syllables, and
 * Speech strings that many cries together. Recipes.In finds the list by its type.
 */
using static ContentBuilder.Sample;

namespace ContentBuilder;

internal static partial class Effects
{
    /// <summary>What the teacher says: no words, but one hears that somebody speaks. The text says the rest.</summary>
    private static readonly (string Name, Func<Sample> Make)[] Guide =
    [
        ("Talk/guide_chibi_talk1", () => Speech(1, 7)),
        ("Talk/guide_chibi_talk2", () => Speech(2, 6)),
        ("Talk/guide_chibi_talk4", () => Speech(3, 8)),
        ("Talk/guide_chibi_talk5", () => Speech(4, 6)),
        ("Talk/guide_chibi_talk7", () => Speech(5, 5)),
        ("Talk/guide_chibi_talk9", () => Speech(6, 7)),
        ("Talk/guide_chibi_talk10", () => Speech(7, 4)),
        ("Talk/guide_saima_talk1", () => Speech(8, 6)),
        ("Talk/guide_teacher_hello", () => Speech(9, 8)),
        ("Talk/guide_teacher_look", () => Speech(10, 5)),
        ("Talk/guide_teacher_well", () => Speech(11, 4)),
    ];

    /// <summary>An old man's murmur: syllables that fall towards the end.</summary>
    private static Sample Speech(int seed, int syllables)
    {
        // The seed fixes the draws below, so a line sounds the same in each build; changing their
        // order changes it.
        Random dice = new(seed);
        var speech = Cry(128, 118, 0.16f, 560, 1150);
        float at = 0;
        // Starts at 1, as the cry above is the first syllable.
        for (var i = 1; i < syllables; i++)
        {
            at += 0.13f + (dice.NextSingle() * 0.09f);
            // With 7 syllables the base falls from 130.9 at i = 1 to 115.1 at i = 6, before the
            // dice shift it by -7 to +8 percent.
            var pitch = (134 - (i * 22f / syllables)) * (0.93f + (dice.NextSingle() * 0.15f));
            speech = speech.With(Cry(pitch, pitch * 0.92f, 0.12f + (dice.NextSingle() * 0.09f), 420 + (dice.NextSingle() * 330),
                950 + (dice.NextSingle() * 800)), at);
        }
        return speech.Room(0.18f).Level(0.4f);
    }
}
