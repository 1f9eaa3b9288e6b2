/*
 * Builds the texts of a chat line and lays them out on a row's nodes. A caller binds line, row and
 * measuring label, then calls SetTransInfo for the window or SetTransInfoSmallWindow for a strip,
 * and reads the height in text rows from GetContentRowNum. Channels differ by overriding RowText,
 * StripText, StripName and RowName, which the public Assemble and GetStr methods wrap so that a
 * missing line gives an empty string. The title, horn and ownership are state kept from the last
 * calls that set them, so they must be set before the texts are read.
 */
namespace Client;

/// <summary>Draws a line of one channel, as a row of the window or of a strip. One serves all lines of its channel, one after the other.</summary>
/// <param name="labelText">The text that names the channel.</param>
/// <param name="backText">The text that names the sprite behind that.</param>
/// <param name="colourText">The text that is its colour's tag; 0 for none.</param>
public abstract class ChatChannelFactory(int labelText, int backText, int colourText)
{
    protected const string BRACKETLEFT = "[", BRACKETRIGHT = "]";

    /// <summary>
    /// Greys for channels that set no colours; a subclass constructor replaces them.
    /// </summary>
    protected Color bg_spriteColor = Rgb(173, 185, 199), bg_labelColor = Rgb(209, 221, 236);
    protected CChatSys.ChatMessageItem? chatItem;
    protected Node? chatTrans, chatVIPTrans, chatRecordTrans, chatTestTrans;
    protected bool isOwn, isShowHorn;
    protected string touxianStr = "";

    private static readonly Vector3 vip_normal = new(-307.81f, -11.6f, 0), vip_zudui = new(-274.54f, -11.6f, 0), vip_private_me_chat = new(-264.96f, -11.6f, 0);
    private static readonly Vector3 small_window_vip_pos_1 = new(-149.98f, -3.3f, 0), small_window_vip_pos_2 = new(-136.01f, -3.3f, 0);

    private int contentRowNum;
    private string? smallWindowChannelStr;

    /// <summary>
    /// Looked up once per presenter, on first use.
    /// </summary>
    protected string colorStr => field ??= colourText == 0 ? "" : TextData.GetText(colourText);

    protected string Name => chatItem?.m_senderName ?? "";

    protected string Words => chatItem?.m_content ?? "";

    protected bool IsOfSystem => chatItem is { m_systemType: not SystemMsgType.SystemMsg_None };

    /// <summary>The channel and the title, which stand before the name.</summary>
    protected string Heading => GetWindowChannelStr() + CChatSys.ReplaceColorStrBySpace(touxianStr, 0);

    /// <summary>What the row shows, as it is measured.</summary>
    protected virtual string RowText => Words + GetChatVoiceSpaceStr();

    protected virtual string StripText => Said(Name);

    protected virtual string StripName => $"{Heading}{Tagged(Name)}:";

    /// <summary>
    /// The blanks keep room for the channel label, and for the title when there is one, which are
    /// separate nodes in the row.
    /// </summary>
    protected virtual string RowName => $"{Gap(11)}{Gap(8, touxianStr.Length > 0)}{Named(Name)}: ";

    private bool IsVoice => chatItem?.m_type == CChatSys.VoiceLine;

    /// <summary>
    /// Hides the label when either its text or its sprite name is empty, and fills it only if it is
    /// shown.
    /// </summary>
    public static void SetChannelTrans(Node? channelTrans, string strName, string bg)
    {
        channelTrans?.SetActive(strName.Length > 0 && bg.Length > 0);
        if (channelTrans is { OwnActive: true })
        {
            BaseUI.SetLabel(channelTrans.Find("label"), strName);
            BaseUI.LoadUISprite(channelTrans, bg);
        }
    }

    /// <summary>
    /// Gives zero size without a label. The measurer is shared, so it must be set to this label
    /// before wrapping and measuring.
    /// </summary>
    public static Vector2 GetSmallWindowSenderNameWidgetSize(string lenStr, Node? testTrans)
    {
        if (testTrans?.Get<Label>() is not { } label)
        {
            return default;
        }
        TextMeasurer.Use(label);
        return TextMeasurer.Measure(TextMeasurer.Wrap(lenStr, true));
    }

    /// <summary>
    /// Makes the clickable name as wide as the measured text, with the fraction cut off.
    /// </summary>
    public static void SetSenderNameBoxColliderSize(Node? trans, string lenStr, Node? testTrans) =>
        trans?.FindDeep("btn_sender_name")?.Get<Widget>()?.Width = (int)GetSmallWindowSenderNameWidgetSize(lenStr, testTrans).X;

    public static void SetTouxianTrans(Node? touxianTrans, string touxianStr)
    {
        BaseUI.SetLabel(touxianTrans, touxianStr);
        touxianTrans?.SetActive(touxianStr.Length > 0);
        touxianTrans?.Find("bg")?.SetActive(false);
    }

    /// <summary>
    /// Title and horn are derived from the line, so they are refreshed with it.
    /// </summary>
    public void SetChatItem(CChatSys.ChatMessageItem? chatItem)
    {
        this.chatItem = chatItem;
        SetTouxianStr();
        SetIsShowHorn();
    }

    public void SetTrans(Node? trans) => (chatTrans, chatVIPTrans, chatRecordTrans) = (trans, trans?.FindDeep("VIPRoot"), trans?.FindDeep("record"));

    public void SetTestTrans(Node? testTrans) => chatTestTrans = testTrans;

    /// <summary>
    /// A missing line is looked up as title -1, and a title that is not found gives an empty
    /// string. Ownership is dropped with the line but otherwise left alone.
    /// </summary>
    public void SetTouxianStr()
    {
        touxianStr = CPlayerTitleSys.GetResChengHaoByID(chatItem?.m_touxianId ?? -1) is { } title
            ? BaseUI.GetChengHaoQualityColor(title.degree) + title.name : "";
        isOwn &= chatItem != null;
    }

    public void SetIsShowHorn() => isShowHorn = IsOfSystem && chatItem?.m_chatType == ChatMessageType.World;

    /// <summary>
    /// Needs a receiving role as well as the player's own id, so a line without a receiver does not
    /// count as own.
    /// </summary>
    public void SetIsOwn() => isOwn = chatItem is { m_sendToRole: not null } && chatItem.m_roleId == CAccMgr.Instance.RID;

    public int GetContentRowNum() => contentRowNum;

    public bool CheckChatMessageItemIsNull() => chatItem == null;

    public bool CheckChatTransIsNull() => chatTrans == null;

    public bool CheckChatTestTransIsNull() => chatTestTrans == null;

    public string AssembleMsg() => chatItem == null ? "" : RowText;

    public string AssembleMsgSmallWindow() => chatItem == null ? "" : StripText;

    public string GetStrInBoxColider() => chatItem == null ? "" : RowName;

    public string GetStrInWidgetSmallWindow() => chatItem == null ? "" : StripName;

    /// <summary>
    /// The name is cached on the first call that has a line; the empty answer for no line is not
    /// cached.
    /// </summary>
    public string GetWindowChannelStr() => chatItem == null ? "" : smallWindowChannelStr ??= TextData.GetText(labelText);

    public string GetWindowChannelBg() => chatItem == null ? "" : TextData.GetText(backText);

    public string GetTimeStr() => chatItem == null ? "" : $"({chatItem.m_recTime:HH':'mm})";

    /// <summary>
    /// Keeps blank room for the voice bubble, growing with its length. The half is a whole-number
    /// division: 7 seconds give 7 + 3 + 10 = 20 blanks.
    /// </summary>
    public string GetChatVoiceSpaceStr() => IsVoice ? Gap(chatItem!.voice_time + (chatItem.voice_time / 2) + 10) : "";

    public virtual void SetTransBoxCollider() => chatTrans?.Get<Collider>()?.Enabled = IsOfSystem;

    /// <summary>
    /// The horn wins over ownership when both hold.
    /// </summary>
    public virtual void SetTransTouxianPosition() => PlaceTitle(isShowHorn ? vip_zudui : isOwn ? vip_private_me_chat : vip_normal);

    public void SetSmallWindowVIPPosition() => chatVIPTrans?.LocalPosition = isShowHorn ? small_window_vip_pos_2 : small_window_vip_pos_1;

    public void SetChatItemTransBG() => chatTrans?.FindDeep("ico")?.Get<Widget>()?.Color = bg_spriteColor;

    public void SetTransHorn() => chatTrans?.FindDeep("horn")?.SetActive(isShowHorn);

    /// <summary>
    /// The parameter isOwn sets the layout and hides the field of that name, which the texts use.
    /// Title and name box are filled before the head is lined up, because that step skips hidden
    /// parts and reads widths.
    /// </summary>
    public void SetTransInfo(int RowNumPixel, EmotionType emotionType, bool isOwn)
    {
        contentRowNum = CChatSys.computeMsgRowNum(chatTestTrans, CChatSys.Instance.ReplaceEmotionBySpace(AssembleMsg(), RowNumPixel), RowNumPixel);
        SetTransHorn();
        SetTouxianTrans(chatTrans?.FindDeep("txt_Vip"), touxianStr);
        SetSenderNameBoxColliderSize(chatTrans, GetStrInBoxColider(), chatTestTrans);
        SetTransInfoType(isOwn);
        CChatSys.Instance.ShowChatContent_ContainEmotion(chatTrans, chatItem, RowNumPixel, emotionType);
        SetMsgHeadAlignment(isOwn);
    }

    public void SetTransInfoSmallWindow(int RowNumPixel, EmotionType emotionType)
    {
        const float WidestName = 220;
        var text = AssembleMsgSmallWindow();
        var spaced = CChatSys.Instance.ReplaceEmotionBySpace(text, RowNumPixel);
        contentRowNum = CChatSys.computeMsgRowNum(chatTestTrans, spaced, RowNumPixel);
        SetTransInfoTypeSmallWindow();
        if (IsVoice)
        {
            // The bubble follows the name: a width of 200 puts it at 200 - 164.6 + 10 = 45.4. From
            // 220 on it stays at 56.46 and the line counts one row more.
            var width = GetSmallWindowSenderNameWidgetSize(GetStrInWidgetSmallWindow(), chatTestTrans).X;
            chatRecordTrans?.LocalPosition = new(width >= WidestName ? 56.46f : width - 164.6f + 10, -10, 0);
            contentRowNum += width >= WidestName ? 1 : 0;
        }
        CChatSys.Instance.ShowChatContent_ContainEmotion(chatTrans, text, spaced, RowNumPixel, emotionType);
    }

    public void SetTransInfoType(bool isOwn)
    {
        chatTrans?.Find("bg")?.SetActive(true);
        ShowVoice("\"");
    }

    public void SetTransInfoTypeSmallWindow() => ShowVoice("s");

    /// <summary>Lines up channel, realm, title, name and time: from the left, or on the player's own row the other way round from the right.</summary>
    public void SetMsgHeadAlignment(bool isRightAlignment)
    {
        const float Space = 6;
        ReadOnlySpan<string> order = isRightAlignment
            ? ["btn_sender_name", "txt_Vip", "icon_pojing", "chat_channel", "txt_time"]
            : ["chat_channel", "icon_pojing", "txt_Vip", "btn_sender_name", "txt_time"];
        // Hidden or missing parts take no room. With widths 40 and 60 the parts stand at 0 and 46
        // and the next at 112, or at 0, -46 and -112 when lined up from the right.
        var x = 0f;
        foreach (var name in order)
        {
            if (chatTrans?.Find(name) is { OwnActive: true } part)
            {
                var width = (part.Find("txt_name") ?? part).Get<Widget>()?.Width ?? 0;
                part.LocalPosition = part.LocalPosition with { X = x };
                x += (isRightAlignment ? -1 : 1) * (width + Space);
            }
        }
    }

    protected static Color Rgb(int red, int green, int blue, int alpha = 255) => new(red / 255f, green / 255f, blue / 255f, alpha / 255f);

    protected static string Gap(int blanks, bool when = true) => new(' ', when ? blanks : 0);

    protected static string Named(string name) => TextData.GetText(1100085, name);

    protected static string Tagged(string name) => TextData.GetText(1100069, name);

    /// <summary>
    /// The colour tag is repeated after the name and before the words, so both go on in the
    /// channel's colour.
    /// </summary>
    protected string Said(string name, string before = "") => $"{touxianStr}{colorStr}{before}{BRACKETLEFT}{name}{colorStr}{BRACKETRIGHT}:{colorStr}{Words}";

    /// <summary>
    /// Unlike Said, this has no brackets and gives the words a fixed colour tag.
    /// </summary>
    protected string Told(string name) => $"{touxianStr}{colorStr}{name}[f9f8ec]{Words}";

    /// <summary>
    /// Uses the world channel's name text whichever presenter calls it.
    /// </summary>
    protected string ToldToWorld() => Gap(6) + Named(TextData.GetText(400015)) + Told(Name);

    /// <summary>
    /// Without a title the node keeps its old place.
    /// </summary>
    protected void PlaceTitle(Vector3 place)
    {
        if (touxianStr.Length > 0)
        {
            chatVIPTrans?.LocalPosition = place;
        }
    }

    /// <summary>
    /// Rows are reused, so the bubble is also switched off here for lines that are not voice.
    /// </summary>
    private void ShowVoice(string seconds)
    {
        chatRecordTrans?.SetActive(IsVoice);
        if (IsVoice)
        {
            BaseUI.SetLabel(chatRecordTrans?.FindDeep("txt"), chatItem!.voice_time + seconds);
        }
    }
}
