namespace Server;

/// <summary>A ready-made hero for tests and for looking round. Each feature adds its share in <see cref="Feature.Stage"/>.</summary>
public sealed record StagedHero(string Name, int Level)
{
    public static readonly StagedHero New = new("new", 1);

    public static readonly StagedHero Adept = new("adept", 30);

    /// <summary>Owns one of everything.</summary>
    public static readonly StagedHero Veteran = new("veteran", 60);

    public static readonly StagedHero[] All = [New, Adept, Veteran];

    /// <summary>The hero whom an account of this name begins with; a word behind his name ("adept-2") makes it another player's.</summary>
    public static StagedHero? Find(string account) =>
        Array.Find(All, hero => hero.Name.Equals(account.Split('-', 2)[0], StringComparison.OrdinalIgnoreCase));
}
