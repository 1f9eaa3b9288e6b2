using Client;
using tarvo_resource;

namespace Protocol;

/// <summary>
/// What a general has become, without gear and runes. His window shows it and the server counts it: in single precision, and cut off at the same
/// steps.
/// </summary>
/// <param name="Star">The row of his stars.</param>
/// <param name="Infusions">Those towards the next star.</param>
/// <param name="Level">The row of his level.</param>
/// <param name="Factor">How much a general of his rarity gains by a level.</param>
/// <param name="Awakened">The share of his stars' values that awakenings add.</param>
public readonly record struct GeneralGrowth(CardStar Star, int Infusions, ResCardModel Level, float Factor, float Awakened)
{
    private const float Thousandth = 0.001f;

    public int Power => (int)((Star.score * (Awakened + (1 + (Star.starPropertyRatio * Thousandth * Infusions)))) + (Factor * Level.score));

    /// <summary>What a general's growth gives to each attribute from health to critical: his stars, their infusions, his awakenings and his level.</summary>
    public IEnumerable<(int Star, int Infused, int Awakened, int Level)> Basics()
    {
        var (star, infusions, factor, awakened) = (Star, Infusions, Factor, Awakened);
        return star.Basics().Zip(Level.Basics(), (ofStar, ofLevel) =>
            (ofStar, (int)(star.starPropertyRatio * Thousandth * ofStar * infusions), (int)(awakened * ofStar), (int)(factor * ofLevel)));
    }

    /// <summary>An attribute with all that he has, raised by his suits.</summary>
    public static int WithSuit(int amount, int thousandths) => (int)(amount * ((thousandths / 1000f) + 1));

    public static float FactorOf(TableSource tables, CardState general) => tables.Find<Constant>((int)EnumConstants.EC_LevelFactor + general.cardType)?.value ?? 0;

    /// <param name="rowOf">His awakenings by their grades.</param>
    /// <param name="grade">The last that he has had.</param>
    /// <param name="infusions">Those towards the next.</param>
    public static float ShareOfAwakenings(Func<int, ResCardWakeUp?> rowOf, int grade, int infusions) =>
        Thousandth * (Enumerable.Range(1, grade).Sum(each => rowOf(each)?.WholeShare() ?? 0) + (infusions * (rowOf(grade + 1)?.inputPropertyRatio ?? 0)));
}
