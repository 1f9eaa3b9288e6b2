namespace Server;

/// <summary>Whom a line is for.</summary>
public enum ChatTarget
{
    /// <summary>The channel of the game's own lines.</summary>
    None,
    World,
    Guild = 4,
    Team,
    BattleRoom,
    Area = 9,
    Private,
    Horn,
    Host = 13,
    Everywhere,
}
