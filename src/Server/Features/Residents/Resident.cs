namespace Server;

/// <summary>Who a role is that the server plays.</summary>
/// <param name="Name">With a blank in it, so that no player has taken it.</param>
/// <param name="Character">The row of the way to fight.</param>
/// <param name="Model">The row of the looks.</param>
/// <param name="Home">Where it stands when it has nothing to do.</param>
public sealed record Resident(string Name, int Level, int Character, int Model, Spot Home)
{
    /// <summary>Says no to whatever it is asked.</summary>
    public bool Refuses { get; init; }

    /// <summary>Whose share of every feature it gets when it is made.</summary>
    public StagedHero Share { get; init; } = Array.FindLast(StagedHero.All, hero => hero.Level <= Level)!;
}
