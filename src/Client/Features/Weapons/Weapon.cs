namespace Client;

/// <summary>An ornament as far as it is strengthened.</summary>
[Pending]
public sealed class Weapon
{
    public int score { get; init; }
}
