namespace Server;

/// <summary>A ready-made hero for tests and for looking round. Each feature adds its share in <see cref="Feature.Stage"/>.</summary>
public sealed record StagedHero(string Name, int Level)
{
    public static readonly StagedHero New = new("new", 1);

    public static readonly StagedHero Adept = new("adept", 30);

    /// <summary>Owns one of everything.</summary>
    public static readonly StagedHero Veteran = new("veteran", 60);

    public static readonly StagedHero[] All = [New, Adept, Veteran];

    public static StagedHero? Find(string name) => Array.Find(All, hero => hero.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
}
