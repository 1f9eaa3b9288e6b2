using tarvo_resource;

namespace Protocol;

/// <summary>What gems can be made of lesser ones, and for how much gold. The window shows it and the server takes it.</summary>
/// <param name="tables">The recipes.</param>
/// <param name="owned">How many gems of an id lie in the bag.</param>
public readonly struct GemRecipes(TableSource tables, Func<int, int> owned)
{
    /// <summary>The id of the gem one level higher is so much greater.</summary>
    public const int LevelStep = 10;

    /// <summary>Gems of this type and above go into the special hole.</summary>
    public const int SpecialType = 10;

    /// <summary>The first line of a gem, if it says what the gem is made of.</summary>
    public ResFuWenShuXing? RecipeOf(int id) =>
        tables.Find<ResFuWenShuXing>(new FuWenShuXingID { id = id, state = 1 }) is { cost.Count: > 0 } line ? line : null;

    /// <summary>Whether a line of a gem counts in a piece of this quality, with these stars and this strength.</summary>
    public static bool IsMet(int condition, int value, int quality, int stars, int strength) =>
        condition switch { 0 => true, 1 => quality >= value, 2 => stars >= value, 3 => strength >= value, _ => false };

    /// <summary>How many of those wanted can be had. At depth 0 all are to be made anew; an inlaid gem is one of the materials.</summary>
    public (int Count, int Gold, int Levels) Plan(int id, int wanted, bool isInlaid, bool useDiamond, int depth = 0)
    {
        var have = depth > 0 ? owned(id) : 0;
        if (have >= wanted || RecipeOf(id) is not { cost: [var material, ..] } recipe)
        {
            return (Math.Min(have, wanted), 0, 0);
        }
        var own = depth == 0 && isInlaid ? 1 : 0;
        var lesser = Plan(material.id, Capped(((long)material.num * (wanted - have)) - own), isInlaid, useDiamond, depth + 1);
        int made = material.num == 0 ? 0 : (lesser.Count + own) / material.num, count = have + made;
        var gold = made != 0 ? lesser.Gold + ((long)made * recipe.gold) : 0;
        if (depth == 0 && count < wanted)
        {
            gold += (made == 0 ? Plan(material.id, lesser.Count, false, false).Gold : 0) + ((long)(wanted - count) * recipe.gold);
            count = useDiamond ? wanted : count;
        }
        return (count, Capped(gold), lesser.Levels + 1);
    }

    /// <summary>How many gems of a kind one can have: those in the bag and those that can be made.</summary>
    public int Most(int id, bool isInlaid = false, int depth = 0) => RecipeOf(id) is { cost: [{ num: not 0 } material, ..] }
        ? Capped(owned(id) + ((Most(material.id, isInlaid, depth + 1) + (depth == 0 && isInlaid ? 1L : 0)) / material.num))
        : owned(id);

    private static int Capped(long number) => (int)Math.Min(number, int.MaxValue);
}
