/*
 * Gives a module a short chat view and voice buttons that tell a tap from a hold. Pressing a voice
 * button starts a timer, and OnTapOrHold then looks at IsWidgetPressed: a released button goes to
 * OtherClick, a held one starts recording. Lines are drawn by addMsgItem, which also notes which
 * line each row shows, so that a derived class can answer clicks. InitSmallChatWindowScrollView
 * clears the view and those notes together.
 */
namespace Client;

/// <summary>The last lines of the chat as a part of another window, with buttons to hold while speaking.</summary>
public abstract class SmallChatModuleRoot : ModuleRoot
{
    protected const int RowNumPixel = 22;

    /// <summary>
    /// Besides naming the buttons that react to holding, the order here is the order in which they
    /// are stacked.
    /// </summary>
    protected static readonly string[] s_voiceButtons = ["btn_world", "btn_area", "btn_team", "btn_guild"];

    /// <summary>
    /// Keyed by the name of the row's node; a row name used again takes over the newer line.
    /// </summary>
    protected readonly Dictionary<string, CChatSys.ChatMessageItem> m_chatItemToChatInfoDic = [];
    protected List<CChatSys.ChatMessageItem> m_showChatDataList = [];

    private readonly ChatLines _lines = new(4, 3 * RowNumPixel, new(0, 32, 0), rows => rows * RowNumPixel);
    private readonly ChatInputVoice m_voice = new();
    private ChatChannelFactory? chatFactory;
    /// <summary>
    /// Read when the tap timer runs out, to learn whether the button is still down.
    /// </summary>
    private bool IsWidgetPressed;

    public static Vector2 ComputeTextSize(Node? transform, string nameStr) => ChatChannelFactory.GetSmallWindowSenderNameWidgetSize(nameStr, transform);

    public override void HandleWidgetPressed(PressRecord pressObj)
    {
        const float TapSeconds = 0.3f;
        if (!CheckBtnCanClickBase(pressObj.Node))
        {
            return;
        }
        IsWidgetPressed = true;
        base.HandleWidgetPressed(pressObj);
        if (s_voiceButtons.Contains(pressObj.Node.Name))
        {
            // Whether this is a tap or a hold is not known yet, so the choice is put off for 0.3
            // seconds.
            TimerSys.Instance.AddTimerEventByLeftTime(() => OnTapOrHold(pressObj.Node), TapSeconds);
        }
    }

    /// <summary>Whatever the guide allows, a release closes the microphone.</summary>
    public override void HandleWidgetRelease(PressRecord pressObj)
    {
        IsWidgetPressed = false;
        base.HandleWidgetRelease(pressObj);
        m_voice.ChatInputWidgetRelease(pressObj.Node);
    }

    public void UpdateInput() => m_voice.ChatInputVoiceUpdate();

    /// <summary>A short tap on a voice button.</summary>
    public virtual void OtherClick(Node go) { }

    /// <summary>
    /// Folded means the column is hidden or shows fewer than two buttons. A missing "soundRoot"
    /// also counts as folded.
    /// </summary>
    public virtual bool IsSoundRootFold() =>
        GetTrans("soundRoot") is not { OwnActive: true } root || s_voiceButtons.Count(name => root.Find(name)?.OwnActive == true) < 2;

    protected override void InitModule(bool isOpen, int state)
    {
        if (!isOpen)
        {
            m_voice.StopRecording();
        }
    }

    /// <summary>Hidden with a button held, it would never hear of the release.</summary>
    protected override void OnDisabled()
    {
        IsWidgetPressed = false;
        m_voice.StopRecording();
    }

    protected void InitSmallChatWindowScrollView(Node? rootTrans)
    {
        // The old keys belong to rows of the previous filling, so they go before the view is set
        // up again.
        m_chatItemToChatInfoDic.Clear();
        _lines.InitSmallChatWindowScrollView(rootTrans);
    }

    protected void addMsgItem(CChatSys.ChatMessageItem item, Node? txt_test)
    {
        const int VoiceGap = 17, LineWidth = 380, NameStart = -158;
        var row = _lines.GetChatItemTrans();
        if (item.m_type == CChatSys.VoiceLine)
        {
            // The words are moved right by 17 spaces and written back to the item. Since the same
            // item is drawn again when the view is rebuilt, the leading blanks are trimmed first,
            // or the gap would grow each time. An empty line stays empty.
            item.m_content = item.m_content.TrimStart().Replace("\n", "") is { Length: > 0 } words ? new string(' ', VoiceGap) + words : "";
        }
        var rows = addFightMsgItem(row, item, txt_test);
        // The text takes clicks only if the line carries an action. Its box covers all rows: for
        // two rows it is 380 by 44 with its centre at 190, -22.
        var (text, name) = (row.FindDeep("txt_content")!.Get<BoxCollider>()!, row.Find("btn_sender_name")!.Get<BoxCollider>()!);
        (text.Enabled, text.Size, text.Center) = (item.m_systemActionDic is { Count: > 0 }, new(LineWidth, rows * RowNumPixel, 1),
            new(LineWidth / 2, rows * RowNumPixel / -2f, 0));
        var server = CChatSys.IsNeedVietamAllChat() && item.m_severName.Length > 0 ? "[]" + item.m_severName : "";
        // The clickable box of the name is measured from title, server and name together. A width
        // of 100 puts its centre at x -108, so it starts at -158.
        var width = ComputeTextSize(txt_test, $"[]{CPlayerTitleSys.GetResChengHaoByID(item.m_touxianId)?.name}{server}{item.m_senderName}").X;
        (name.Enabled, name.Center, name.Size) = (item.m_chatType != ChatMessageType.ChatSystem, new((width / 2) + NameStart, 0, 0),
            new(width, RowNumPixel, 1));
        m_chatItemToChatInfoDic[row.Name] = item;
        _lines.UpdateScrollViewHeight(rows);
        _lines.MoveScrollCamera();
    }

    /// <summary>Draws a line into one node, and says how many rows it takes.</summary>
    protected int addFightMsgItem(Node? trans, CChatSys.ChatMessageItem item, Node? txt_test)
    {
        chatFactory = CChatSys.Instance.GetChannelFactory(item, trans, txt_test);
        chatFactory.SetTransInfoSmallWindow(RowNumPixel, EmotionType.PIXEL_20);
        // Horn lines are drawn without a channel mark.
        if (item.m_chatType != ChatMessageType.Roar)
        {
            ChatChannelFactory.SetChannelTrans(trans?.FindDeep("chat_channel"), chatFactory.GetWindowChannelStr(), chatFactory.GetWindowChannelBg());
        }
        return chatFactory.GetContentRowNum();
    }

    private void OnTapOrHold(Node button)
    {
        // The timer is not cancelled with the module, so it may fire after the module is gone.
        if (IsDestroyed)
        {
            return;
        }
        if (!IsWidgetPressed)
        {
            OtherClick(button);
        }
        else if (IsSoundRootFold())
        {
            m_voice.ChatInputWidgetPressed(button);
        }
    }
}
