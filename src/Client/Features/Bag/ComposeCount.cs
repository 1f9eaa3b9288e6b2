namespace Client;

/// <summary>What the bag would yield if materials were composed of their own materials first. No result exceeds the largest int.</summary>
internal static class ComposeCount
{
    /// <summary>How many are owned or can be composed.</summary>
    public static int Most(int itemID, int depth = PackSys.DeepestRecipe)
    {
        long owned = PackSys.Instance.GetSPItemCountByID(itemID);
        var more = RecipeOf(itemID, depth)?.SkipLast(1).Min(cost => Servings(Most(cost.id, depth - 1), cost)) ?? 0;
        return (int)Capped(owned + more);
    }

    /// <summary>How many of those wanted can be had, and the fees of all steps.</summary>
    public static (long Count, long Fee, bool Composes) For(int itemID, long wanted, int depth = PackSys.DeepestRecipe)
    {
        long owned = PackSys.Instance.GetSPItemCountByID(itemID);
        if (owned >= wanted || RecipeOf(itemID, depth) is not { } costs)
        {
            return (Math.Min(owned, wanted), 0, false);
        }
        var materials = costs[..^1];
        var made = materials.Min(cost => Servings(For(cost.id, Capped(cost.num * (wanted - owned)), depth - 1).Count, cost));
        var fee = materials.Sum(cost => For(cost.id, Capped(cost.num * made), depth - 1).Fee) + (made * costs[^1].num);
        return (owned + made, Capped(fee), true);
    }

    /// <summary>The materials, and last the fee.</summary>
    private static List<ComposeCost>? RecipeOf(int itemID, int depth) =>
        depth > 0 && TableLoader.Instance.Find<Compose>(itemID) is { cost.Count: > 1 } recipe ? recipe.cost : null;

    private static long Servings(long count, ComposeCost cost) => cost.num == 0 ? 0 : count / cost.num;

    private static long Capped(long count) => Math.Min(count, int.MaxValue);
}
