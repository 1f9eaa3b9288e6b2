namespace Client;

/// <summary>How the player himself does in a battle.</summary>
[ScriptVisible]
public sealed class MyScoreInfo
{
    public int myKills;
    public int myScore;
    public int myRank;
    public PlayerScoreInfo? info;
}
