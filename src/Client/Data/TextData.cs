using System.Text.RegularExpressions;

namespace Client;

/// <summary>Turns text ids into the texts of this edition.</summary>
public static partial class TextData
{
    private const string Plural = "(s)";

    public static string GetText(int id) =>
        TableLoader.Instance.FindIfReadable<ResText>(id)?.text.Replace("\\n", "\n") ?? "[NO LABEL]" + id;

    public static string GetText(EnumText id) => GetText((int)id);

    /// <summary>The text with #STR0#, #STR1# and so on replaced by the arguments. A missing argument takes its place away.</summary>
    public static string GetText(int id, params IReadOnlyList<string?>? args) => GetText(GetText(id), args);

    public static string GetText(EnumText id, params IReadOnlyList<string?>? args) => GetText((int)id, args);

    /// <summary>Replaces #STR0#, #STR1# and so on in a text that is at hand. "day(s)" becomes "day" after a 1, else "days".</summary>
    public static string GetText(string text, params IReadOnlyList<string?>? args)
    {
        if (!text.Contains(Plural, StringComparison.Ordinal))
        {
            return Fill(text, args);
        }
        var pieces = text.Split(Plural);
        var filled = Fill(pieces[0], args);
        foreach (var piece in pieces[1..])
        {
            filled += (Single().IsMatch(filled) ? "" : "s") + Fill(piece, args);
        }
        return filled;
    }

    /// <summary>In one pass, as an argument may be what a player has written: nothing in it is a place or a plural.</summary>
    private static string Fill(string text, IReadOnlyList<string?>? args) => args is { Count: > 0 } && text.Contains("#STR", StringComparison.Ordinal)
        ? Place().Replace(text, place => int.TryParse(place.Groups[1].ValueSpan, out var i) && i < args.Count ? args[i] ?? "" : place.Value)
        : text;

    [GeneratedRegex(@"#STR(\d+)#")]
    private static partial Regex Place();

    /// <summary>A 1 before the word, or before one that describes it.</summary>
    [GeneratedRegex(@"(?<![\w.,])1(?:\[-\])? (?:[a-z]+ )?\w+$")]
    private static partial Regex Single();
}
