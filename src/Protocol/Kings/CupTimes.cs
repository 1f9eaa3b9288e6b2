namespace Protocol;

/// <summary>The hours of a tournament. The server goes by them; clients know when it has begun, and reckon the rest.</summary>
/// <param name="constant">Gives a constant by the number that the kings of weapons have for it. Other tournaments have their own.</param>
/// <param name="start">When it has opened.</param>
public sealed class CupTimes(Func<int, int> constant, int start)
{
    public int Start => start;

    public int SignUpEnd => start + constant(903238);

    public int MeleeTurns => constant(903203);

    public int MeleeFight => constant(903204);

    public int MeleeTurn => MeleeFight + constant(903210);

    public int MeleeEnd => MeleeTurnEnd(MeleeTurns);

    public int DuelWait => constant(903248);

    public int DuelTurn => DuelWait + constant(903249);

    /// <summary>The seconds from the last duel to the results.</summary>
    public int AfterDuels => constant(903252);

    /// <summary>The seconds for which clients show the results before they leave.</summary>
    public int Farewell => constant(903253);

    /// <summary>How long before a fight those who fight step onto their stage.</summary>
    public int StepUp => constant(903257);

    public int MostOfARoom => constant(903202);

    /// <summary>How often the camps are mixed in a turn.</summary>
    private int Mixes => constant(903205) is > 0 and var every ? MeleeFight / every : 0;

    /// <summary>The number of the point where somebody stands on his stage.</summary>
    public int PointOf(int group, int team) => constant(903211 + (2 * group) + team);

    /// <param name="turn">From 1 on.</param>
    public int MeleeTurnEnd(int turn) => SignUpEnd + (turn * MeleeTurn);

    /// <summary>When the camps of a turn are mixed that have been mixed so often.</summary>
    public int NextMix(int turnEnds, int mixed) => turnEnds - ((Mixes - mixed) * constant(903205));

    /// <summary>How often the camps of a turn must have been mixed by now.</summary>
    public int MixedBy(int now, int turnEnds) => Mixes == 0 ? 1 : Enumerable.Range(0, Mixes).Count(mixed => now >= NextMix(turnEnds, mixed));
}
