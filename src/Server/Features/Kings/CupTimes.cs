namespace Server;

/// <summary>The hours of a tournament. Clients reckon them too, from the same constants.</summary>
/// <param name="world">Its constants.</param>
/// <param name="offset">How far those of the tournament lie from those of the kings of weapons.</param>
/// <param name="start">When it has opened.</param>
internal sealed class CupTimes(World world, int offset, int start)
{
    public int Start => start;

    public int SignUpEnd => start + C(903238);

    public int MeleeTurns => C(903203);

    public int MeleeFight => C(903204);

    public int MixEvery => C(903205);

    public int MeleeTurn => MeleeFight + C(903210);

    public int MeleeEnd => SignUpEnd + (MeleeTurns * MeleeTurn);

    public int DuelWait => C(903248);

    public int DuelTurn => DuelWait + C(903249);

    /// <summary>From the last duel to the results.</summary>
    public int AfterDuels => C(903252);

    /// <summary>For which clients show the results before they leave.</summary>
    public int Farewell => C(903253);

    /// <summary>How long before a fight those who fight step onto their stage.</summary>
    public int StepUp => C(903257);

    public int MostOfARoom => C(903202);

    /// <summary>The number of the point where somebody stands on his stage.</summary>
    public int PointOf(int group, int team) => C(903211 + (2 * group) + team);

    /// <summary>How often the camps of a turn must have been mixed by now.</summary>
    public int MixedBy(int now, int turnEnds) =>
        MixEvery == 0 ? 1 : Enumerable.Range(0, MeleeFight / MixEvery).Count(mixed => now >= turnEnds - (((MeleeFight / MixEvery) - mixed) * MixEvery));

    private int C(int id) => (int)world.Constant(id + offset);
}
