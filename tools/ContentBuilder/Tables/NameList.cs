using System.Text.RegularExpressions;

namespace ContentBuilder;

/// <summary>What has a name in many windows: content/names.txt gives it once, and the sources write {dodge}.</summary>
internal sealed partial class NameList(string content)
{
    private readonly Dictionary<string, string> _names = File.Exists(PathIn(content))
        ? Recipes.Lines([PathIn(content)]).Select(line => line.Text.Split('|', StringSplitOptions.TrimEntries))
            .ToDictionary(cells => cells[0], cells => cells[1])
        : [];

    public static string PathIn(string content) => Path.Combine(content, "names.txt");

    /// <exception cref="FormatException">The list has no such name.</exception>
    public string Fill(string line) => Reference().Replace(line, match =>
        _names.GetValueOrDefault(match.Groups[1].Value) ?? throw new FormatException($"content/names.txt has no {match.Value}"));

    [GeneratedRegex(@"\{(.+?)\}")]
    private static partial Regex Reference();
}
