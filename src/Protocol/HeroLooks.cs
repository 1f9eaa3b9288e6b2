namespace Protocol;

/// <summary>
/// Looks are numbers of rows: 102 is a hero in his first clothes, 102008010 the same hero in those of row 8010. The content builder adds the rows
/// of all heroes in all clothes, so whoever hears only the number can draw the hero and his portrait.
/// </summary>
public static class HeroLooks
{
    private const int OneHero = 1_000_000;

    /// <param name="hero">His first looks.</param>
    /// <param name="clothes">0 for his first ones.</param>
    public static int In(int hero, int clothes) => clothes == 0 ? hero : clothes == hero || IsDressed(clothes) ? clothes : (hero * OneHero) + clothes;

    /// <summary>Whose looks they are.</summary>
    public static int HeroOf(int looks) => IsDressed(looks) ? looks / OneHero : looks;

    /// <summary>A hero in other clothes than his first, not the clothes alone.</summary>
    public static bool IsDressed(int looks) => looks >= OneHero;
}
