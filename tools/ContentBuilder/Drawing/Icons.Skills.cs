/*
 * Makes one icon recipe for each weapon skill by turning a line of words into numbered names and
 * drawing the icon of that word on a coloured disc.
 */
using static ContentBuilder.Brush;

namespace ContentBuilder;

/// <summary>The skills of the five weapons ("ico_skill_2_3"): a sign on a disc in the colour of its series, in the order of the slots.</summary>
internal static partial class Icons
{
    private static readonly (string Name, Action<Brush> Draw)[] Skills =
    [
        .. Series(1, 0xe8753a, 0x7a1e14, "knife rising_blade smash whirl claw dash slash shout wind fire"),
        .. Series(2, 0x5ab4ec, 0x173a78, "staff thunder ice fallen_star heal wind feather mirror rune soul"),
        .. Series(3, 0xb07ce8, 0x3e1c6e, "twin_blades rising_blade eye slash whirl dash wings poison attack claw"),
        .. Series(4, 0x62c47e, 0x16502e, "bow arrows down dash fire feather person smash eye wind"),
        .. Series(5, 0xe6bc48, 0x74500e, "spear attack dash whirl shield rising_blade halberd drum fallen_star thunder"),
    ];

    /// <summary>
    /// The slot counts from zero, so in series 2 the fourth word, fallen_star, becomes skill_2_3.
    /// </summary>
    private static IEnumerable<(string, Action<Brush>)> Series(int series, uint light, uint dark, string signs) =>
        signs.Split(' ').Select<string, (string, Action<Brush>)>((sign, slot) => ($"skill_{series}_{slot}", b => Medal(b, light, dark, sign)));

    private static void Medal(Brush b, uint light, uint dark, string sign)
    {
        b.Piece(Circle(32, 32, 32), dark, 2);
        b.Glow(Circle(32, 32, 30), 32, 28, 32, light, dark);
        // The sign is looked up only while drawing, and First throws if no icon has that name. At
        // 0.72 its 64 units shrink to about 46, which leaves 9 on each side.
        b.Placed(9, 9, 0.72f, () => All.First(icon => icon.Name == sign).Draw(b));
    }
}
