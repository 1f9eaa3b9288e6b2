/*
 * Shows the latest chat lines in a window of their own and lets its buttons record a voice
 * message. Derived classes set up the view with InitSmallChatWindowScrollView and add lines with
 * addMsgItem, which draws the row, sets the badge and then adjusts height and scroll position.
 * Recording starts at the press itself, is driven from OnFrame, and ends on release or when the
 * window closes.
 */
namespace Client;

/// <summary>The last lines of the chat as a window of their own, each with its sender's patron badge. Any button in it is held to speak.</summary>
public abstract class SmallChatWindowRoot : WindowRoot
{
    private const int RowNumPixel = 20;

    /// <summary>
    /// The last argument gives the height of a line from its rows: one row takes 23, two take 41.
    /// </summary>
    private readonly ChatLines _lines = new(5, 95, new(0, 49.38f, 0), rows => 5 + (18 * rows));
    private readonly ChatInputVoice m_voice = new();
    /// <summary>
    /// True until SetBGAlpha has run once; nothing sets it back.
    /// </summary>
    private bool m_needChangeAlpha = true;

    /// <summary>
    /// A window closed with a button still held must not go on recording.
    /// </summary>
    protected override void Closed(int state) => m_voice.StopRecording();

    public override void HandleWidgetPressed(PressRecord pressObj)
    {
        if (CheckBtnCanClick(pressObj.Node))
        {
            m_voice.ChatInputWidgetPressed(pressObj.Node);
        }
    }

    /// <summary>
    /// Unlike the press, the release is passed on without asking whether the button may be clicked,
    /// so a recording can always be ended.
    /// </summary>
    public override void HandleWidgetRelease(PressRecord pressObj) => m_voice.ChatInputWidgetRelease(pressObj.Node);

    protected static void SetBoxColiderSize(Node trans, string str, Node test) => ChatChannelFactory.SetSenderNameBoxColliderSize(trans, str, test);

    protected static void SetVipRoot(Node? trans, int vipLevel)
    {
        // Levels below 1 have no badge. The node is hidden explicitly, as the row may have shown
        // one before.
        trans?.SetActive(vipLevel >= 1);
        if (trans == null || vipLevel < 1)
        {
            return;
        }
        // Only the digits of the icon's name in the table are kept, so a name whose only digit is
        // 2 gives "ico_vipbg_min2". A level missing from the table leaves the bare prefix.
        var picture = "ico_vipbg_min" + string.Concat((TableLoader.Instance.Find<VIP>(vipLevel)?.vipBGicon ?? "").Where(char.IsAsciiDigit));
        // The picture ending in 2 needs its own offsets for background and number, hence the test
        // on the finished name.
        var (back, number, isSecond) = (trans.FindDeep("VIP_BG"), trans.FindDeep("VIP_Num"), picture == "ico_vipbg_min2");
        back?.LocalPosition = new(0, isSecond ? -5 : -2, 0);
        number?.LocalPosition = new(0, isSecond ? -2 : -7, 0);
        SetSpriteFromSelfAtlas(back, picture);
        SetLabel(number, $"v{vipLevel}");
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        m_voice.ChatInputVoiceUpdate();
    }

    protected void InitSmallChatWindowScrollView(Node? rootTrans) => _lines.InitSmallChatWindowScrollView(rootTrans);

    protected void addMsgItem(CChatSys.ChatMessageItem item, Node? txt_test)
    {
        var row = _lines.GetChatItemTrans();
        var chatFactory = CChatSys.Instance.GetChannelFactory(item, row, txt_test);
        chatFactory.SetTransInfoSmallWindow(RowNumPixel, EmotionType.PIXEL_20);
        SetVipRoot(row.FindDeep("VIPRoot"), item.m_vipLv);
        _lines.UpdateScrollViewHeight(chatFactory.GetContentRowNum());
        _lines.MoveScrollCamera();
    }

    protected void SetBGAlpha(Node trans)
    {
        // Only the first node passed in is made opaque; later calls change nothing.
        if (m_needChangeAlpha)
        {
            trans.Get<Widget>()?.Alpha = 1;
            m_needChangeAlpha = false;
        }
    }
}
