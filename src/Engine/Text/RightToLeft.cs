using System.Text;

namespace Engine;

/// <summary>
/// Puts a text into the order in which it is drawn; tells whether it now runs from right to left.
/// </summary>
public delegate string TextFix(string text, out bool isReversed);

/// <summary>What languages need that are written from right to left. The rules for whole texts are installed by the client.</summary>
public static class RightToLeft
{
    private const char Lam = '\u0644';

    /// <summary>
    /// Letters with the code of their first drawn form and the number of forms: alone, at a word's end, at its start, inside. Those with two
    /// forms do not join the next letter.
    /// </summary>
    private static readonly Dictionary<char, (char First, int Forms)> s_letters = NewLetters();

    /// <summary>The program is in a language that runs from right to left. Set it before the first label shows.</summary>
    public static bool IsOn { get; set; }

    public static TextFix? Fix { get; set; }

    /// <summary>
    /// Gives a run of Arabic or Persian letters the forms that join them, without vowel signs, and turns it round so that it can be drawn
    /// from left to right. Numbers and what is written in Latin letters keep their order.
    /// </summary>
    public static string Shape(string letters)
    {
        StringBuilder shown = new(letters.Length);
        var isJoined = false;
        for (var i = 0; i < letters.Length; i++)
        {
            var letter = letters[i];
            if (IsVowelSign(letter))
            {
                continue;
            }
            if (!s_letters.TryGetValue(letter, out var known))
            {
                shown.Append(letter);
                isJoined = letter == '\u0640';
                continue;
            }
            var next = i + 1;
            while (next < letters.Length && IsVowelSign(letters[next]))
            {
                next++;
            }
            var follower = next < letters.Length ? letters[next] : '\0';
            var pair = letter != Lam ? '\0'
                : follower switch { '\u0622' => '\ufef5', '\u0623' => '\ufef7', '\u0625' => '\ufef9', '\u0627' => '\ufefb', _ => '\0' };
            if (pair != '\0')
            {
                shown.Append((char)(pair + (isJoined ? 1 : 0)));
                (i, isJoined) = (next, false);
                continue;
            }
            var joins = known.Forms == 4 && (follower == '\u0640' || s_letters.TryGetValue(follower, out var other) && other.Forms > 1);
            shown.Append((char)(known.First + (known.Forms == 1 ? 0 : (isJoined ? 1 : 0) + (joins ? 2 : 0))));
            isJoined = joins;
        }
        return Turn(shown);
    }

    private static bool IsVowelSign(char c) => c is >= '\u064b' and <= '\u065f' or '\u0670';

    private static string Turn(StringBuilder text)
    {
        var turned = text.ToString().ToCharArray();
        Array.Reverse(turned);
        for (var i = 0; i < turned.Length; i++)
        {
            var end = i;
            while (end < turned.Length && KeepsOrder(turned[end]))
            {
                end++;
            }
            Array.Reverse(turned, i, end - i);
            i = Math.Max(i, end - 1);
        }
        return new(turned);
    }

    private static bool KeepsOrder(char c) =>
        char.IsAsciiLetterOrDigit(c) || c is '/' or '=' or '_' or '#' or >= '\u0660' and <= '\u0669' or >= '\u06f0' and <= '\u06f9';

    private static Dictionary<char, (char, int)> NewLetters()
    {
        Dictionary<char, (char, int)> letters = new()
        {
            ['\u067e'] = ('\ufb56', 4),
            ['\u0686'] = ('\ufb7a', 4),
            ['\u0698'] = ('\ufb8a', 2),
            ['\u06a9'] = ('\ufb8e', 4),
            ['\u06af'] = ('\ufb92', 4),
            ['\u06c0'] = ('\ufba4', 2),
            ['\u06cc'] = ('\ufbfc', 4),
        };
        // The drawn forms of the basic letters follow each other in the letters' own order.
        var form = '\ufe80';
        for (var letter = '\u0621'; letter <= '\u064a'; letter++)
        {
            if (letter is >= '\u063b' and <= '\u0640')
            {
                continue;
            }
            var forms = letter == '\u0621' ? 1 : "\u0622\u0623\u0624\u0625\u0627\u0629\u062f\u0630\u0631\u0632\u0648\u0649".Contains(letter) ? 2 : 4;
            letters.Add(letter, (form, forms));
            form += (char)forms;
        }
        return letters;
    }
}
