namespace Client;

/// <summary>Who has answered: m is the player, o the other.</summary>
public enum OnlineQuizzState
{
    noneAnswerd,
    mAnswerd,
    oAnswerd,
    bothAnswerd,
}
