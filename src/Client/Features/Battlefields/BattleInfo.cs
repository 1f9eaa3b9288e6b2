namespace Client;

/// <summary>The headline of a battle: who fights whom, and until when. Times are seconds of the server's clock.</summary>
[ScriptVisible]
public sealed class BattleInfo
{
    /// <summary>Seconds to the end, as it was at the start.</summary>
    public int leftTime;

    public long finishTime;
    public long startTime;

    /// <summary>Seconds until the camps open.</summary>
    public int readyLeftTime;

    /// <summary>1 or 2.</summary>
    public int myTeamId;

    public string teamName1 = "";
    public string teamName2 = "";

    /// <summary>0 for everybody, 1 for guilds.</summary>
    public int battleType;

    public string name = "";
    public MyScoreInfo? myInfo;
    public TeamInfo? teamInfo;
}
