namespace Client;

/// <summary>Where members earn experience for their guild.</summary>
public enum GuildActivity
{
    TreasureTower = 2,
    YunBiao = 3,
    Donate = 10900,
}
