using System.Runtime.InteropServices;
using System.Text;
using Client;

namespace TarvoArabFixer;

/// <summary>
/// Brings texts with Arabic or Persian letters into the order in which they are drawn: runs of these letters are shaped, runs of other
/// letters keep their order, and the pieces follow each other from the last to the first. Main thread only.
/// </summary>
public static class ArabicTextFix
{
    private const int Slice = 0;
    private const int Arabic = 1;

    /// <summary>Of "&lt;color=#rrggbb&gt;" and "&lt;/color&gt;" round the text of a text mesh.</summary>
    private const int OpeningLength = 15;
    private const int ClosingLength = 8;

    private static readonly StringBuilder s_sb = new();

    /// <summary>Pieces in threes: start, length and kind. A start of -1 stands for the one character whose code follows.</summary>
    private static readonly List<int> s_idxList = [];

    private static readonly Dictionary<char, char> s_arabReplaceDic = NewMirrors("()[]{}<>\u300c\u300d\u300a\u300b\u3010\u3011\u3014\u3015\uff08\uff09");
    private static readonly HashSet<char> s_punctuationSet = [.. ";,.:@& =", .. s_arabReplaceDic.Keys.Where(static c => c != '\n')];
    private static readonly HashSet<char> s_startBracketSet = [.. "[{(<\u300c\u300a\u3010\u3014\uff08"];
    private static readonly HashSet<char> s_endBracketSet = [.. "]})>\u300d\u300b\u3011\u3015\uff09"];

    /// <summary>Where brackets stand that have no partner in the present stretch.</summary>
    private static readonly List<int> s_needChangeBracket = [];

    /// <summary>Opening tags that wait for the text that they belong to.</summary>
    private static readonly List<int> s_nguiTagList = [];

    public static string FixArabText(string origText) => FixArabText(origText, out _);

    /// <param name="origText">As it was typed; may hold tags.</param>
    /// <param name="hasArab">Whether anything in it runs from right to left.</param>
    public static string FixArabText(string origText, out bool hasArab)
    {
        hasArab = false;
        if (origText.Length > 1)
        {
            FindRuns(origText, hasTags: true, ref hasArab);
        }
        var shown = hasArab ? Join(origText) : origText;
        hasArab |= Client.Version.Instance.CheckIsPersia();
        return shown;
    }

    /// <summary>Puts Arabic text in order for text meshes, whose texts have one colour round them at most and no other tags.</summary>
    public static string FixArabTextForTextMesh(string origText)
    {
        var isColored = origText.Length > OpeningLength + ClosingLength && origText.StartsWith("<color=", StringComparison.Ordinal);
        var text = isColored ? origText[OpeningLength..^ClosingLength] : origText;
        var hasArab = false;
        if (text.Length > 1)
        {
            FindRuns(text, hasTags: false, ref hasArab);
        }
        text = hasArab ? Join(text) : text;
        return isColored ? origText[..OpeningLength] + text + "</color>" : text;
    }

    /// <summary>Adds the pieces of a run of Arabic letters, whose brackets and line breaks split it. Both ends are part of it.</summary>
    public static void DealArabicText(string origText, int startIdx, int endIdx, List<int> idxList)
    {
        var start = startIdx;
        for (var i = startIdx; i <= endIdx; i++)
        {
            var isSplit = origText[i] == '^';
            if (isSplit || ReplaceSymbol(origText[i], idxList, true))
            {
                if (start < i)
                {
                    idxList.InsertRange(idxList.Count - (isSplit ? 0 : 3), [start, i - start, Arabic]);
                }
                start = i + 1;
            }
        }
        if (start <= endIdx)
        {
            idxList.AddRange([start, endIdx + 1 - start, Arabic]);
        }
    }

    /// <summary>Adds the pieces of a run that keeps its order, though the pieces are written from the last to the first.</summary>
    public static void DealNonArabicText(string origText, int startIdx, int endIdx, List<int> idxList, List<int> needChangeBracket)
    {
        int place = idxList.Count, start = startIdx, bracket = Next(needChangeBracket, startIdx);
        s_nguiTagList.Clear();
        for (var i = startIdx; i <= endIdx;)
        {
            var tag = TextMarkup.TagLength(origText, i);
            if (tag > 0)
            {
                var opens = IsOpening(origText, i);
                if (start < i || !opens)
                {
                    var behind = place;
                    PlaceTags(idxList, ref behind);
                    PlaceSlice(idxList, ref behind, start, i);
                    if (!opens)
                    {
                        idxList.InsertRange(behind, [i, tag, Slice]);
                    }
                }
                if (opens)
                {
                    s_nguiTagList.AddRange([i, tag, Slice]);
                }
                start = i += tag;
                continue;
            }
            if (i == bracket)
            {
                PlaceTags(idxList, ref place);
                PlaceSlice(idxList, ref place, start, i);
                idxList.AddRange([-1, s_arabReplaceDic[origText[i]], Slice]);
                bracket = Next(needChangeBracket, i);
                start = i + 1;
                place = idxList.Count;
            }
            i++;
        }
        PlaceTags(idxList, ref place);
        PlaceSlice(idxList, ref place, start, endIdx + 1);
    }

    /// <summary>Adds what stands for a character in the other direction. False if it is drawn as it is.</summary>
    public static bool ReplaceSymbol(char ch, List<int> idxList, bool bCurArab)
    {
        if (!(bCurArab || ch == '\n') || !s_arabReplaceDic.TryGetValue(ch, out var mirrored))
        {
            return false;
        }
        idxList.AddRange([-1, mirrored, Slice]);
        return true;
    }

    /// <param name="ch">A typed character.</param>
    /// <param name="bCurArab">The direction of what stands before it, which signs between words take over.</param>
    /// <param name="isSymbol">Whether it is such a sign.</param>
    public static bool IsArab(char ch, bool bCurArab, out bool isSymbol)
    {
        isSymbol = s_punctuationSet.Contains(ch);
        return isSymbol ? bCurArab : ch is >= '\u0600' and <= '\u06ff' || IsArabSign(ch);
    }

    /// <summary>Whether a letter that has its drawn form already belongs to Arabic text.</summary>
    public static bool IsArabForFixedText(char ch, bool bCurArab) =>
        ch is >= '\ufb50' and <= '\ufeff' or >= '\u0600' and <= '\u06ff' or >= '\u0750' and <= '\u077f' or >= '\u08a0' and <= '\u08ff'
        || IsArabSign(ch) || (bCurArab && s_punctuationSet.Contains(ch));

    private static bool IsArabSign(char ch) => ch is '!' or '"' or '?' or '^' or '\n';

    private static bool IsOpening(string text, int tag) => text[tag + 1] is not ('-' or '/');

    private static Dictionary<char, char> NewMirrors(string pairs)
    {
        Dictionary<char, char> mirrors = new() { ['\n'] = '\n' };
        for (var i = 0; i < pairs.Length; i += 2)
        {
            (mirrors[pairs[i]], mirrors[pairs[i + 1]]) = (pairs[i + 1], pairs[i]);
        }
        return mirrors;
    }

    /// <summary>Splits a text where its direction changes. Signs and opening tags at the end of a run move into the next one.</summary>
    private static void FindRuns(string text, bool hasTags, ref bool hasArab)
    {
        s_idxList.Clear();
        s_needChangeBracket.Clear();
        int start = 0, pending = -1, depth = 0;
        bool isArab = false, isBracketOpen = false;
        for (var i = 0; i < text.Length; i++)
        {
            var tag = hasTags ? TextMarkup.TagLength(text, i) : 0;
            if (tag > 0)
            {
                pending = pending < 0 && IsOpening(text, i) ? i : pending;
                i += tag - 1;
                continue;
            }
            var ch = text[i];
            if (IsArab(ch, isArab, out var isSymbol) != isArab)
            {
                if (start < i)
                {
                    var end = pending >= 0 ? pending : i;
                    AddRun(text, start, end, isArab, hasTags);
                    depth = isArab ? depth : 0;
                    start = end;
                }
                isArab = !isArab;
                hasArab |= isArab;
            }
            if (!isSymbol)
            {
                if (isArab)
                {
                    s_needChangeBracket.Clear();
                    depth = 0;
                }
                (pending, isBracketOpen) = (-1, false);
                continue;
            }
            bool isFirst = pending < 0, opens = s_startBracketSet.Contains(ch), closes = s_endBracketSet.Contains(ch);
            if (opens)
            {
                depth++;
                s_needChangeBracket.Add(i);
            }
            else if (closes)
            {
                depth--;
                if (depth < 0 || s_needChangeBracket.Count == 0)
                {
                    s_needChangeBracket.Add(i);
                }
                else
                {
                    s_needChangeBracket.RemoveAt(s_needChangeBracket.Count - 1);
                }
            }
            if (!isArab)
            {
                pending = closes ? -1 : isFirst ? i : pending;
            }
            else if (opens && isFirst && !isBracketOpen)
            {
                (pending, isBracketOpen) = (i, true);
            }
        }
        var endsWithStop = hasTags && !isArab && text[^1] == '.';
        AddRun(text, start, endsWithStop ? text.Length - 1 : text.Length, isArab, hasTags);
        if (endsWithStop && start < text.Length)
        {
            s_idxList.AddRange([-1, '.', Slice]);
        }
    }

    private static void AddRun(string text, int start, int end, bool isArab, bool hasTags)
    {
        if (start < end && isArab)
        {
            DealArabicText(text, start, end - 1, s_idxList);
        }
        else if (start < end && hasTags)
        {
            DealNonArabicText(text, start, end - 1, s_idxList, s_needChangeBracket);
        }
        else if (start < end)
        {
            s_idxList.AddRange([start, end - start, Slice]);
        }
        if (!isArab)
        {
            s_needChangeBracket.Clear();
        }
    }

    private static string Join(string text)
    {
        s_sb.Clear();
        for (var i = s_idxList.Count - 3; i >= 0; i -= 3)
        {
            (var start, var length, var kind) = (s_idxList[i], s_idxList[i + 1], s_idxList[i + 2]);
            if (start < 0)
            {
                s_sb.Append((char)length);
            }
            else if (kind == Arabic)
            {
                s_sb.Append(RightToLeft.Shape(text.Substring(start, length)));
            }
            else
            {
                s_sb.Append(text, start, length);
            }
        }
        return s_sb.ToString();
    }

    /// <summary>Takes out the next bracket to mirror; -1 if there is none from a place on.</summary>
    private static int Next(List<int> brackets, int from)
    {
        while (brackets.Count > 0)
        {
            var next = brackets[0];
            brackets.RemoveAt(0);
            if (next >= from)
            {
                return next;
            }
        }
        return -1;
    }

    private static void PlaceTags(List<int> idxList, ref int place)
    {
        idxList.InsertRange(place, CollectionsMarshal.AsSpan(s_nguiTagList));
        place += s_nguiTagList.Count;
        s_nguiTagList.Clear();
    }

    private static void PlaceSlice(List<int> idxList, ref int place, int start, int end)
    {
        if (start < end)
        {
            idxList.InsertRange(place, [start, end - start, Slice]);
            place += 3;
        }
    }
}
