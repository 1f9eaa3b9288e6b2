namespace Client;

/// <summary>How a player does in a battle for Jing Province.</summary>
[ScriptVisible]
public sealed class PlayerScoreInfo
{
    public int rank;
    public long playerId;
    public string playerName = "";

    /// <summary>1 or 2.</summary>
    public int teamId;

    public string teamName = "";
    public int score;

    /// <summary>Kills since the player has last fallen.</summary>
    public int killsCombo;

    public int kills;
    public int maxCombo;
    public int serverId;
    public string serverName = "";

    /// <summary>What the player is called for his score.</summary>
    public ResChengHao? title;

    public PlayerRoleInfo? roleInfo;

    /// <summary>The own line, in the battle against robots.</summary>
    public bool isHero;
}
