namespace Client;

/// <summary>How a player does in a battle for Jing Province.</summary>
[Pending]
public sealed class PlayerScoreInfo
{
    public long playerId;
}
