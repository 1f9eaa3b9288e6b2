namespace Client;

/// <summary>What a battle earns.</summary>
public sealed class PrizeMgr
{
    /// <param name="score">The own one, with the bonus of a victory.</param>
    /// <param name="Count">The fighters.</param>
    public int GetHonor(int rank, int level, int score, int Count)
    {
        if (TableLoader.Instance.Find<ResLevelFunctionItem>(level) is not { } row)
        {
            Log.Error("level item is null, level:" + level);
            return 0;
        }
        if (Part(BattleHonour.Top) is not { } top || Part(BattleHonour.Bottom) is not { } bottom || Part(BattleHonour.Cap) is not { } cap
            || Part(BattleHonour.Exponent) is not { } exponent)
        {
            Log.Error("jingzhou result info is null");
            return 0;
        }
        return BattleHonour.Reckon(row.teamPrize, rank, Count, score, SetVipHonor(), top, bottom, cap, exponent);
    }

    /// <summary>The share that the player's patronage adds.</summary>
    public float SetVipHonor() => (VipSys.Instance.GetCurrentVip()?.jingzhouAddition ?? 0) / 1000f;

    private static float? Part(int constant) => TableLoader.Instance.Find<Constant>(constant)?.value;
}
