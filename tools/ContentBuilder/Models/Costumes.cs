namespace ContentBuilder;

/// <summary>
/// Costumes, whose build is "male" or "female". They are made anew for each hero of that sex, who keeps his build, face, skin, hair and beard in them:
/// <code>Player/Hero/male_jingjia male hair:jade tunic:red/gold/black boots</code>
/// "hair:" gives the ribbons and pins of his own hairdo other colours.
/// </summary>
internal static class Costumes
{
    public const string Folder = "Player/Hero/";

    private const string Ribbons = "hair:";

    /// <summary>The lines of those among whom a new player chooses, word by word.</summary>
    public static string[][] Heroes(string[] recipes) =>
        [.. Recipes.Lines(recipes).Select(line => Words(line.Text)).Where(words => words[0].StartsWith(Folder, StringComparison.Ordinal) && !IsCostume(words))];

    /// <summary>The lines of all figures, those of costumes once for each hero.</summary>
    public static IEnumerable<(string Text, string File, int Number)> Lines(string[] recipes)
    {
        var heroes = Heroes(recipes);
        return Recipes.Lines(recipes).SelectMany(line => Words(line.Text) is var words && IsCostume(words)
            ? heroes.Where(hero => hero[0].StartsWith(Folder + words[1], StringComparison.Ordinal))
                .Select((hero, i) => (Dress(hero, words, i == 0), line.File, line.Number))
            : [line]);
    }

    /// <summary>The model of a costume on any hero but the first: "male_xiake_jingjia".</summary>
    public static string NameOn(string hero, string costume) => hero + costume[costume.IndexOf('_')..];

    private static string[] Words(string line) => line.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private static bool IsCostume(string[] words) => words.Length > 1 && words[1] is "male" or "female";

    /// <summary>The first hero also shows a costume in the wardrobe, under its own name.</summary>
    private static string Dress(string[] hero, string[] costume, bool isFirst)
    {
        var ribbons = Array.Find(costume, word => word.StartsWith(Ribbons, StringComparison.Ordinal))?[Ribbons.Length..];
        var head = hero.Where(word => word.StartsWith("face=", StringComparison.Ordinal) || word.StartsWith("skin=", StringComparison.Ordinal)
            || Wardrobe.IsHairdo(word) || Wardrobe.IsBeard(word))
            .Select(word => ribbons != null && Wardrobe.IsHairdo(word) ? $"{word.Split('/')[0]}/{ribbons}" : word);
        return string.Join(' ', [isFirst ? costume[0] : NameOn(hero[0], costume[0]), hero[1], .. head,
            .. costume[2..].Where(word => !word.StartsWith(Ribbons, StringComparison.Ordinal))]);
    }
}
