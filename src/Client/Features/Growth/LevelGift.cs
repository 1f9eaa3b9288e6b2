namespace Client;

/// <summary>What the server has paid for a level. It is shown until the player takes it, or its seconds are over.</summary>
public sealed class LevelGift(int level, float secondsLeft)
{
    public int Level { get; } = level;

    public float SecondsLeft { get; set; } = secondsLeft;
}
