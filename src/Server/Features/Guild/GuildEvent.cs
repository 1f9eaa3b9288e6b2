namespace Server;

/// <summary>The kinds of lines that this server writes into a guild's log.</summary>
public enum GuildEvent
{
    Left = 1,
    Kicked = 2,
    Joined = 3,
    Promoted = 4,
    Demoted = 5,
    HandedOn = 6,
    ThirdFloor = 7,
    FourthFloor = 10,
    WarDeclared = 21,
    WarSuffered = 22,
    WarWon = 23,
    WarLost = 24,
    Grew = 25,
    Built = 26,
    CartLost = 29,
    CartRobbed = 30,
    CityWarDeclared = 36,
    CityWarWithdrawn = 37,
    CityTaken = 38,
    CityLost = 39,
    Inherited = 40,
}
