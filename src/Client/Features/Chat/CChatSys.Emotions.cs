using System.Text.RegularExpressions;
using TarvoArabFixer;

namespace Client;

/// <summary>Faces in a text: each code leaves a gap, over which its picture is laid.</summary>
public sealed partial class CChatSys
{
    public const int m_maxWidth = 375;

    private const string m_emotionSpaceStr = "       ", m_emotionReplaceWord = "em";
    private const int FaceWordText = 62054;

    public List<string> m_emotionIDList = [];

    private readonly Dictionary<string, string> m_emotionDic = [];
    private readonly Dictionary<int, List<ResEmotionItem>> emotionDic = [];
    private readonly List<CEmotionLabel> m_emotionLabelLs = [];

    public static string ReplaceColorStrBySpace(string msg, int FontSizeHeight) => ColourTags().Replace(msg, "");

    public static string getTwoSplitStringOfFirst(string msg, string emotionIdStr) => msg.Split(emotionIdStr, 2) is [var before, _] ? before : "";

    public static string getTwoSplitStringOfLast(string msg, string emotionIdStr) => msg.Split(emotionIdStr, 2) is [_, var after] ? after : "";

    /// <summary>Measures on a hidden label, and leaves the measurer with that label's settings.</summary>
    public static Vector2 computeMsgPrintSize(Node? text, string msg)
    {
        if (text?.Get<Label>() is not { } label)
        {
            return Vector2.One;
        }
        label.Text = msg;
        TextMeasurer.Use(label);
        return label.Size;
    }

    public static int computeMsgRowNum(Node? text, string msg, int RowNumPixel) =>
        Math.Max((int)MathF.Ceiling(computeMsgPrintSize(text, msg).Y / RowNumPixel), 1);

    public static int computeMsgColumnNum(Node? text, string msg, int RowNumPixel) => (int)MathF.Ceiling(computeMsgPrintSize(text, msg).X);

    public void initEmotionList()
    {
        m_emotionIDList.Clear();
        emotionDic.Clear();
        foreach (var row in TableLoader.Instance.All<ResEmotionItem>())
        {
            m_emotionIDList.Add(row.pCode);
            m_emotionDic.TryAdd(row.pCode, row.picture);
            emotionDic.TryAdd(row.ID.page, []);
            emotionDic[row.ID.page].Add(row);
        }
    }

    public List<string> getEmotionIdList() => m_emotionIDList;

    public Dictionary<int, List<ResEmotionItem>> GetEmotionDic() => emotionDic;

    public List<string> GetEmotionIDs(string msg) => [.. Codes().Matches(msg).Select(match => match.Value).Where(m_emotionIDList.Contains)];

    public string ReplaceEmotionBySpace(string msg, int FontSizeHeight) => ReplaceEmotions(msg, m_emotionSpaceStr);

    public string ReplaceEmotionByWord(string msg) => ReplaceEmotions(msg, m_emotionReplaceWord);

    public string ReplaceEmotionByWordForDanMu(string msg) => ReplaceEmotions(msg, TextData.GetText(FaceWordText));

    public string TranslateMsgToBubble(string msg) => ReplaceEmotionByWordForDanMu(WithoutUnderline(msg));

    public void ShowChatContent_ContainEmotion(Node? trans, string msg, string msg_space, int RowNumPixel, EmotionType type = EmotionType.PIXEL_20)
    {
        if (trans?.FindDeep("txt_content") is not { } content)
        {
            return;
        }
        content.SetActive(true);
        BaseUI.SetLabel(content, msg_space);
        if (msg == msg_space)
        {
            showEmotionByPosDic(trans, [], type);
        }
        else
        {
            SetEmotionLabel(trans, msg, RowNumPixel, type);
        }
    }

    /// <summary>Fills a row of the window.</summary>
    public void ShowChatContent_ContainEmotion(Node? trans, ChatMessageItem? chatItem, int RowNumPixel, EmotionType type)
    {
        if (trans == null || chatItem == null)
        {
            return;
        }
        BaseUI.SetLabel(trans.FindDeep("txt_name"), chatItem.m_chatType switch
        {
            ChatMessageType.KuafuRoar or ChatMessageType.VietnamAll when chatItem.m_severName.Length > 0 => $"[{chatItem.m_severName}] {chatItem.m_senderName}",
            ChatMessageType.ChatSystem => "",
            _ => chatItem.m_senderName,
        });
        BaseUI.SetLabel(trans.FindDeep("txt_time"), $"[a1a1a1]{chatItem.m_recTime:HH':'mm}");
        var realm = trans.FindDeep("icon_pojing");
        realm?.SetActive(chatItem.m_limitBreakLevel >= 1);
        BaseUI.LoadUISprite(realm, TableLoader.Instance.Find<ResBreakState>(chatItem.m_limitBreakLevel)?.stateSmallIcon);
        trans.FindDeep("ico_return")?.SetActive(chatItem.m_isReturnPlayer);
        ShowChatContent_ContainEmotion(trans, chatItem.m_content, ReplaceEmotionBySpace(chatItem.m_content, RowNumPixel), RowNumPixel, type);
    }

    /// <summary>Breaks the text into rows as its label would, and notes where each gap comes to lie.</summary>
    public void SetEmotionLabel(Node trans, string msg, int RowNumPixel, EmotionType type)
    {
        // The pictures' node lies so far inside the label's left edge.
        const int Inset = 4;
        if (trans.FindDeep("txt_content")?.Get<Label>() is not { } label)
        {
            return;
        }
        m_emotionLabelLs.Clear();
        foreach (var code in GetEmotionIDs(msg))
        {
            m_emotionLabelLs.Add(new("", getTwoSplitStringOfFirst(msg, code)));
            m_emotionLabelLs.Add(new(code, m_emotionSpaceStr));
            msg = getTwoSplitStringOfLast(msg, code);
        }
        m_emotionLabelLs.Add(new("", msg));
        TextMeasurer.Use(label);
        var isFromRight = label.IsReversed != RightToLeft.IsOn;
        List<(string, Vector2)> places = [];
        var built = "";
        foreach (var (code, text) in m_emotionLabelLs)
        {
            var wrapped = TextMeasurer.Wrap(built + text);
            if (code.Length > 0)
            {
                var rows = built.Count('\n');
                var isOnNextRow = wrapped.Count('\n') > rows;
                var before = isOnNextRow ? "" : built[(built.LastIndexOf('\n') + 1)..];
                // Letters that join are narrower.
                var along = (RowNumPixel / 2) + TextMeasurer.Measure(isFromRight ? ArabicTextFix.FixArabText(before) : before).X;
                places.Add((code, new(isFromRight ? label.Width - (2 * Inset) - along : along, -RowNumPixel * (rows + (isOnNextRow ? 1 : 0)))));
                wrapped = isOnNextRow ? $"{built}\n{text}" : wrapped;
            }
            built = wrapped;
        }
        if (isFromRight)
        {
            BaseUI.SetLabel(label.Node, built);
        }
        else
        {
            // In the Arabic edition, its line breaks alone would turn it round.
            label.Text = built.Replace("\\n", "\n");
        }
        showEmotionByPosDic(trans, places, type);
    }

    /// <summary>A row keeps as many pictures as it has ever needed.</summary>
    public void showEmotionByPosDic(Node trans, List<(string Code, Vector2 Place)> places, EmotionType type)
    {
        if (trans.FindDeep("emotion_root") is not { } root)
        {
            return;
        }
        for (var i = 0; i < Math.Max(places.Count, root.ChildCount); i++)
        {
            if (i >= places.Count)
            {
                root.Children[i].SetActive(false);
            }
            else if (i < root.ChildCount)
            {
                RefreshUsedEmotion(root.Children[i], places[i].Place, places[i].Code);
            }
            else
            {
                AddNewEmotion(root, places[i].Place, places[i].Code,
                    Template(type == EmotionType.PIXEL_20 ? "input_show_emotion_item_20" : "input_show_emotion_item"));
            }
        }
    }

    public void RefreshUsedEmotion(Node emotionChildTrans, Vector2 pos, string emotionIdStr)
    {
        (emotionChildTrans.LocalScale, emotionChildTrans.LocalPosition, emotionChildTrans.OwnActive) = (Vector3.One, new(pos, 0), true);
        BaseUI.LoadUISprite(emotionChildTrans, m_emotionDic.GetValueOrDefault(emotionIdStr));
    }

    public void AddNewEmotion(Node emotionTrans, Vector2 pos, string emotionIdStr, Node gb)
    {
        var picture = Copy(gb, emotionTrans);
        picture.Get<Widget>()?.Depth = (emotionTrans.Parent?.FindDeep("txt_content")?.Get<Widget>()?.Depth ?? 0) + 1;
        RefreshUsedEmotion(picture, pos, emotionIdStr);
    }

    internal static Node Template(string name) => (Node)ResourceMgr.InitAsset(RessType.RT_UIItem, name, RessStorgeType.RST_Never)!;

    /// <summary>A copy that belongs to its parent alone, and goes with it.</summary>
    internal static Node Copy(Node template, Node parent)
    {
        var copy = template.Copy(parent);
        copy.SetLayer(parent.Layer, true);
        copy.SetActive(true);
        return copy;
    }

    private string ReplaceEmotions(string msg, string by) => Codes().Replace(msg, match => m_emotionIDList.Contains(match.Value) ? by : match.Value);

    [GeneratedRegex(@"/[a-z]\d{2}")]
    private static partial Regex Codes();

    [GeneratedRegex(@"\[[0-9a-fA-F]{6}\]")]
    private static partial Regex ColourTags();

    /// <summary>A stretch of words, or the gap of a face.</summary>
    private readonly record struct CEmotionLabel(string m_emotion, string m_str);
}
