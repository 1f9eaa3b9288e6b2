namespace Client;

/// <summary>How a battle has ended.</summary>
[ScriptVisible]
public sealed class BattleResult
{
    public bool isWin;
    public List<PlayerScoreInfo> rankInfo = [];

    /// <summary>The honour that it earns.</summary>
    public int hornor;
}
