/*
 * Lets the player choose one of three gifts, paid in candy, and sends it to the host. Click stores
 * the choice in m_choose and redraws; sending checks the choice, then the candy held, and only
 * then asks the server. If there is too little candy, the item's tip window opens instead.
 */
namespace Client;

/// <summary>Sweets for the host: a few, more, or a heap with a message.</summary>
public sealed class HandleSendHostGiftWindow : WindowRoot
{
    public const int BigGift = 3, TitleText = 2626028;

    /// <summary>
    /// FirstPrice is a base and not a price itself: gift 1 reads the constant 941001 and gift 3
    /// reads 941003.
    /// </summary>
    private const int Candy = 101201, FirstPrice = 941000, MessageLength = 941005;

    /// <summary>
    /// A choice of 0 means none yet. The count starts at -1, which no real count equals, so the
    /// first frame fills the label.
    /// </summary>
    private int m_choose, _shownCount = -1;
    private TextField m_txtInput = null!;

    private static int Held => PackSys.Instance.GetItemByID(Candy).num;

    public static int GetNumByIndex(int n) => ConstantsData.GetIntValue(FirstPrice + n);

    /// <summary>Shows an effect from its beginning, for a while.</summary>
    public static void Flash(Node? effect, float seconds)
    {
        // Switching off first makes an effect that is still showing start again.
        TarvoUITools.SetActive(effect, false);
        TarvoUITools.SetActive(effect, true);
        TimerSys.Instance.AddTimerEventByLeftTime(() => TarvoUITools.SetActive(effect, false), seconds);
    }

    protected override void Opened(int state) => InitWindowDetial();

    public override void Click(Node obj)
    {
        if (TarvoUITools.NumberAfter(obj, "gift_") is { } gift)
        {
            m_choose = gift;
            HandleChooseCandy();
        }
        else if (obj.Name == "btn")
        {
            HandleSendCandy();
        }
        else if (obj.Name == "btn_plus")
        {
            OfferCandy();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_txtInput = GetTrans("input_cmd")!.Get<TextField>()!;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // Compares each frame, so the label follows candy that is gained or spent while the window
        // is open.
        if (m_open && _shownCount != Held)
        {
            SetLabel(GetTrans("label_Own"), $"x{_shownCount = Held}");
        }
    }

    private void InitWindowDetial()
    {
        const int PriceText = 2626014;
        (m_choose, m_txtInput.Limit) = (0, ConstantsData.GetIntValue(MessageLength));
        for (var n = 1; n <= BigGift; n++)
        {
            SetLabel(GetTrans($"gift_{n}", "label"), TextData.GetText(PriceText, $"{GetNumByIndex(n)}"));
        }
        SetLabel(GetTrans("winTitle"), TextData.GetText(TitleText, RTVoiceChatSys.Instance.m_curVoiceChannelInfo.host_name));
        HandleChooseCandy();
    }

    private void HandleChooseCandy()
    {
        for (var n = 1; n <= BigGift; n++)
        {
            ShowChosen(GetTrans($"gift_{n}"), n == m_choose, "bg_choose", "bg_Unchoose");
        }
        // Only the big gift carries words, so the input can be touched for that one alone; each
        // new choice also empties it.
        m_txtInput.Node.Get<Collider>()!.Enabled = m_choose == BigGift;
        (m_txtInput.Value, m_txtInput.Placeholder) = ("", TextData.GetText(m_choose == BigGift ? 2626022 : 2626018));
    }

    /// <summary>
    /// Offers what is missing, and at least 1: a price of 10 with 4 held gives 6, with 12 held it
    /// gives 1.
    /// </summary>
    private void OfferCandy() => ShowItemTips(Candy, Math.Max(GetNumByIndex(m_choose) - Held, 1), PacksackTipWindow.Material);

    private void HandleSendCandy()
    {
        const int ChooseText = 2626012;
        // If nothing was typed, the placeholder is sent as the message. The gift is copied because
        // m_choose may change before the answer comes.
        var (gift, words) = (m_choose, m_txtInput.Value.Length > 0 ? m_txtInput.Value : m_txtInput.Placeholder);
        if (gift == 0)
        {
            ShowTips(ChooseText);
        }
        else if (Held < GetNumByIndex(gift))
        {
            OfferCandy();
        }
        else
        {
            SendNetRequest(CS_CMD.CS_LOGIC_CMD_ANCHOR_GIFT,
                new() { anchorGiftReq = new() { id = gift, msg = gift == BigGift ? CChatSys.Instance.replaceDisableString(words) : "" } },
                _ => HandleBuySuc(gift));
        }
    }

    private void HandleBuySuc(int n)
    {
        const int GivenText = 2626038;
        // The answer may come after the window is gone, so the effect is looked up only while it
        // exists; the tip is shown either way.
        Flash(IsDestroyed ? null : GetTrans("fx_texiao", $"fx_bangbang_0{n}"), 3);
        ShowTips(GivenText, $"{GetNumByIndex(n)}");
    }
}
