namespace Client;

/// <summary>The battles of the current phase, and how many it allows.</summary>
public sealed class BattleTimesMgr
{
    public int passedTimes;
    public int timesOnePhase;
}
