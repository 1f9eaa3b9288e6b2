namespace Protocol;

/// <summary>What both ends know of a race's prizes.</summary>
public static class RaceRules
{
    public const int PrizeType = 4;

    /// <summary>The row of the prizes that holds for a rank.</summary>
    public static int PrizeRank(int rank) => rank <= 10 ? rank : rank <= 20 ? 20 : 40;
}
