/*
 * Cuts the text of table cells into parts and turns rows with number ranges into one row for each
 * number. Both methods work only on their arguments and leave these unchanged.
 */
using System.Globalization;

namespace ContentBuilder;

/// <summary>Takes cells apart.</summary>
internal static class CellText
{
    /// <summary>Splits at a sign that stands neither in parentheses nor behind a backslash; the parts are trimmed.</summary>
    public static List<string> Split(string text, char separator)
    {
        var parts = new List<string>();
        var (start, depth) = (0, 0);
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] == '\\')
            {
                // Skips the sign behind the backslash. The backslash itself stays in the part.
                i++;
            }
            else if (text[i] == separator && depth == 0)
            {
                parts.Add(text[start..i].Trim());
                start = i + 1;
            }
            else if (separator != '|')
            {
                depth += text[i] == '(' ? 1 : text[i] == ')' ? -1 : 0;
            }
        }
        // There is always a last part, so empty text gives one empty string.
        parts.Add(text[start..].Trim());
        return parts;
    }

    /// <summary>Every combination of the numbers in the key's ranges, such as "1..100".</summary>
    public static IEnumerable<string[]> Expand(string[] cells, string[] columns)
    {
        for (var i = 0; i < cells.Length; i++)
        {
            if (columns[i].StartsWith("ID", StringComparison.Ordinal) && cells[i].Split("..") is [var first, var last]
                && int.TryParse(first, CultureInfo.InvariantCulture, out var from) && int.TryParse(last, CultureInfo.InvariantCulture, out var to))
            {
                var column = i;
                return Enumerable.Range(from, to - from + 1).SelectMany(number =>
                {
                    string[] copy = [.. cells];
                    copy[column] = number.ToString(CultureInfo.InvariantCulture);
                    // The copy holds a plain number here, so the call goes on to the next range:
                    // "1..2" and "5..6" give 1 5, 1 6, 2 5, 2 6.
                    return Expand(copy, columns);
                });
            }
        }
        return [cells];
    }
}
