namespace Protocol;

/// <summary>What opens one by one and pays once; the first parameter of a task that asks for <see cref="Completion.Challenges"/>.</summary>
public static class ChallengeKind
{
    public const int Gate = 1;

    /// <summary>A layer of the mystery.</summary>
    public const int Layer = 2;

    /// <summary>A floor of the tower.</summary>
    public const int Floor = 3;
}
