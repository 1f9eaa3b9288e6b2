using System.Text.RegularExpressions;

namespace Client;

/// <summary>Words that nobody may say, or be called.</summary>
public sealed partial class CChatSys
{
    /// <summary>Longer words are found, but not masked.</summary>
    private const int LongestMask = 28;

    private List<string> ReChatStrList = [];
    private List<string> m_NameBannedStrList = [];
    private string[] xingStr = [];

    /// <summary>Puts asterisks in the place of banned words.</summary>
    public string replaceDisableString(string msg)
    {
        foreach (var word in ReChatStrList)
        {
            if (word.Length < LongestMask)
            {
                msg = msg.Replace(word, xingStr[word.Length - 1], word.All(char.IsAscii) ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal);
            }
        }
        return msg;
    }

    /// <summary>A free text that others will read holds a banned word, or a space where the language writes none.</summary>
    public bool ChatHaveBannedWord(string msg)
    {
        if (!Version.Instance.CheckIsOversea() && QVLOCAL.QVLOCALMgr.Instance.GetLanguageCode() is null or ['z', 'h', ..] && WhiteSpace().IsMatch(msg))
        {
            return true;
        }
        var word = Find(ReChatStrList, msg);
        if (word != null)
        {
            Log.Error("###" + word);
        }
        return word != null;
    }

    /// <summary>A name holds a banned word or a space.</summary>
    public bool NameHaveBannedWord(string name) => WhiteSpace().IsMatch(name) || Find(m_NameBannedStrList, name) != null;

    private void productXingStrLisg()
    {
        xingStr = [.. Enumerable.Range(1, LongestMask).Select(length => new string('*', length))];
        CreateChatBannedStrList();
        CreateNameBannedStrList();
    }

    private void CreateChatBannedStrList()
    {
        ReChatStrList = Words(TableLoader.Instance.All<ResBannedChatWordsItem>().Select(row => row.content));
        TableLoader.Instance.RemoveTable<ResBannedChatWordsList>();
    }

    private void CreateNameBannedStrList()
    {
        m_NameBannedStrList = Words(TableLoader.Instance.All<ResBannedNamedWordsItem>().Select(row => row.content));
        TableLoader.Instance.RemoveTable<ResBannedNamedWordsList>();
    }

    private static List<string> Words(IEnumerable<string> contents) => [.. contents.Select(content => content.Trim()).Where(word => word.Length > 0)];

    private static string? Find(List<string> words, string text) =>
        words.Find(word => text.Contains(word, StringComparison.Ordinal) || text.Contains(word.ToLowerInvariant(), StringComparison.Ordinal));

    [GeneratedRegex(@"\s")]
    private static partial Regex WhiteSpace();
}
