namespace Client;

/// <summary>Who fights for Jing Province: everybody, guilds, or the player against the game.</summary>
public enum JingZhouBattleType
{
    NormalJingZhou = 0,
    GuildJingZhou = 1,
    SingleJingzhou = 2,
    none = 3,
}
