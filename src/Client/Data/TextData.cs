using System.Text.RegularExpressions;

namespace Client;

/// <summary>Turns text ids into the texts of this edition.</summary>
public static partial class TextData
{
    public static string GetText(int id) =>
        TableLoader.Instance.FindIfReadable<ResText>(id)?.text.Replace("\\n", "\n") ?? "[NO LABEL]" + id;

    public static string GetText(EnumText id) => GetText((int)id);

    /// <summary>The text with #STR0#, #STR1# and so on replaced by the arguments. A missing argument takes its place away.</summary>
    public static string GetText(int id, params IReadOnlyList<string?>? args) => GetText(GetText(id), args);

    public static string GetText(EnumText id, params IReadOnlyList<string?>? args) => GetText((int)id, args);

    /// <summary>The same for a text that is at hand. "day(s)" becomes "day" after a 1, else "days".</summary>
    public static string GetText(string text, params IReadOnlyList<string?>? args)
    {
        for (int i = 0; i < args?.Count; i++)
        {
            text = text.Replace($"#STR{i}#", args[i]);
        }
        return text.Contains("(s)", StringComparison.Ordinal) ? Single().Replace(text, "$1").Replace("(s)", "s") : text;
    }

    [GeneratedRegex(@"(?<![\w.,])(1(?:\[-\])? \w+)\(s\)")]
    private static partial Regex Single();
}
