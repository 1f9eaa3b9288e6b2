namespace Client;

public static partial class TarvoTools
{
    private const string EndOfVariant = "x#AP#x";
    private const int LengthOfColorTags = 23;

    private static string? arabicSplitStr;
    private static string? arabicSplitStrSec;

    private static string SplitMark => arabicSplitStr ??= TextData.GetText(7940021);

    private static string SecondMark => arabicSplitStrSec ??= TextData.GetText(7940022);

    /// <summary>Joins the text forms of the given objects with a builder of its own.</summary>
    public static string LinkStr(object?[]? objs) => string.Concat(objs ?? []);

    /// <summary>Takes the colour tags off a text that begins and ends with them.</summary>
    public static string GetNoColorStr(string s) => s.Length > LengthOfColorTags ? s[15..^8] : s;

    /// <param name="color">Six hexadecimal digits after one leading character.</param>
    /// <param name="name">The text to colour.</param>
    public static string GetTextMeshNameColor(string color, string name) => $"<color={QVSubString(color, 1, 6)}>{name}</color>";

    /// <summary>Part of a text. Gives an empty one for bounds that make no sense, and for a start at or past the count.</summary>
    public static string QVSubString(string? s, int start, int count) =>
        string.IsNullOrEmpty(s) || start < 0 || start >= count || start >= s.Length || s.Length < count - start
            ? ""
            : s.Substring(start, Math.Min(count, s.Length - start));

    public static string AddUnderlineToStr(string s) => $"[u]{s}[/u]";

    public static bool IsNumString(string s) => s.Length > 0 && s.All(char.IsAsciiDigit);

    /// <summary>Whether a text could be an account name.</summary>
    public static bool isLegalCharacters(string s) =>
        s.All(c => char.ToLowerInvariant(c) is >= 'a' and <= '{' or >= '0' and <= '9' or '-' or '.' or '@' or '_');

    /// <summary>The length by which names are limited: at home a Chinese character counts as two.</summary>
    public static int GetCharacterCount(string s) => s.Length + (Version.Instance.CheckIsOversea() ? 0 : s.Count(c => c > 127));

    /// <summary>The width in Chinese characters; a last single narrow character doesn't count.</summary>
    public static int GetSeparateSubstring(string s)
    {
        if (Version.Instance.CheckIsArabic())
        {
            return s.Length;
        }
        var narrow = s.Count(char.IsAscii);
        return s.Length - narrow + (narrow / 2);
    }

    /// <summary>Picks the half of a text that the Arab and the Persian edition share. Other editions get the text unchanged.</summary>
    public static string GetTextWithChannel(string text)
    {
        if (!Version.Instance.CheckIsArabic() || !text.Contains(SplitMark) || !text.Contains(SecondMark))
        {
            return text;
        }
        while (text.Contains(SplitMark))
        {
            var before = text.Length;
            FixStrEx_New(ref text);
            if (text.Length == before)
            {
                break;
            }
        }
        return text.Replace(SecondMark, "");
    }

    /// <summary>Takes out the other edition's variant.</summary>
    public static void FixStrEx_New(ref string text)
    {
        var span = Version.Instance.CheckIsArab() ? MidStrEx_New(text, SplitMark, EndOfVariant)
            : Version.Instance.CheckIsPersia() ? MidStrEx_New(text, EndOfVariant, SplitMark)
            : "";
        if (span.Length > 0)
        {
            text = text.Replace(span, "");
        }
    }

    /// <summary>The first span from one mark to the next other one, marks included.</summary>
    public static string MidStrEx_New(string sourse, string startstr, string endstr)
    {
        if (!sourse.Contains(SplitMark))
        {
            return sourse;
        }
        var start = sourse.IndexOf(startstr, StringComparison.Ordinal);
        var end = start < 0 ? -1 : sourse.IndexOf(endstr, start + startstr.Length, StringComparison.Ordinal);
        return end < 0 ? startstr + endstr : sourse[start..(end + endstr.Length)];
    }

    /// <summary>A typed name as the rules look at it: in small letters, without the first "\n" that was typed.</summary>
    public static string GetTestedName(string typed)
    {
        var name = typed.ToLowerInvariant();
        var mark = name.IndexOf("\\n", StringComparison.Ordinal);
        return mark < 0 ? name : name.Remove(mark, 2);
    }
}
