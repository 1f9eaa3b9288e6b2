/*
 * Asks one question with a tick box, an optional countdown and up to two answers. The settings are
 * static, so a caller fills them before opening, and they hold one question at a time. InitWindow
 * draws from them on opening and clears them on closing. An answer goes through Answer, which runs
 * the caller's callback and closes the window, while UpdatePerSecond can run the same callbacks
 * when the time is over. The agreement panel lists which children stay with whom, as MiniHeroSys
 * divides them.
 */
namespace Client;

/// <summary>
/// The question before a divorce; yes can be pressed once the box is ticked. Fill its settings, then open it with OK (0, or 3 with the text on
/// the left), with yes and no (1), or without buttons (2).
/// </summary>
public sealed class MiniHeroDivorceWindow : WindowRoot
{
    /// <summary>
    /// An answer passes this window and the clicked node to its callback. The countdown passes null
    /// for both, so a callback must bear that.
    /// </summary>
    public static CallBack? m_okCallBack, m_noCallBack, m_timePerSecCB, m_timeOverCB;
    public static string m_curWindowName = "";
    public static bool m_canClickCollider, m_needGrayOkBtn, m_autoCallOKFunc, m_autoCallNoFunc;
    /// <summary>
    /// A content ID below 0 means that m_contentStr holds the text itself; 0 and above is looked up
    /// in ResText.
    /// </summary>
    public static int m_countDown, m_contentID = -1, m_yesTextID = (int)EnumText.ET_OK, m_noTextID = (int)EnumText.ET_NO;
    public static string? m_titleStr, m_contentStr, m_okBtnStr, m_noBtnStr;

    private bool m_checkState;
    private Node? m_contentTypeTrans, m_contentTrans, m_centerTypeTrans, m_yesBtnTrans, m_noBtnTrans, m_okBtnTrans, m_titleTrans, m_detailTipsTrans,
        m_choiceTrans;

    public delegate void CallBack(object? param1, object? param2);

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        // The same method runs on closing. Both resets are needed, as each clears a different part
        // of the settings.
        if (!open)
        {
            ResetData();
            ResetCbk();
            return;
        }
        m_contentTrans?.Get<Label>()?.Alignment = state == 3 ? TextAlignment.Left : TextAlignment.Center;
        // State 2 hides all three buttons. States outside 0 to 3 leave them as they were.
        if (state is >= 0 and <= 3)
        {
            SetActive(m_okBtnTrans, state is 0 or 3);
            SetActive(m_yesBtnTrans, state == 1);
            SetActive(m_noBtnTrans, state == 1);
        }
        SetLabel(m_okBtnTrans, TextData.GetText(m_yesTextID));
        SetLabel(m_yesBtnTrans, TextData.GetText(m_yesTextID));
        SetLabel(m_noBtnTrans, TextData.GetText(m_noTextID));
        SetActive(m_centerTypeTrans, false);
        SetActive(m_contentTypeTrans, true);
        // The text found is written back to m_contentStr, because the countdown draws the content
        // from there. An ID without a row shows as "ERROR" and its number.
        m_contentStr = m_contentID < 0 ? m_contentStr : TableLoader.Instance.Find<ResText>(m_contentID) == null ? $"ERROR {m_contentID}"
            : TextData.GetText(m_contentID);
        SetContent(m_contentStr);
        SetLabel(m_titleTrans, m_titleStr ?? TextData.GetText(EnumText.ET_Parting));
        OpenDetailTips(false);
        // Comes after the buttons are set up, and greys yes again for the unticked box.
        ShowTick();
    }

    public void SetContent(string? text) => SetLabel(m_contentTrans, text);

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "YesBtn" or "OKBtn":
                HandleOK(obj);
                break;
            case "NoBtn":
                HandleNO(obj);
                break;
            case "collider":
                OnClickCollider();
                break;
            // The same panel opens by the agreement and closes by a click on itself.
            case "agreement" or "Agreement_tip":
                OpenDetailTips(obj.Name == "agreement");
                break;
            case "choice":
                OnChoiceClick();
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_contentTypeTrans, m_contentTrans, m_centerTypeTrans) = (GetTrans("topType"), GetTrans("topCotent"), TryGetTrans("centerType"));
        (m_yesBtnTrans, m_noBtnTrans, m_okBtnTrans) = (GetTrans("YesBtn"), GetTrans("NoBtn"), GetTrans("OKBtn"));
        (m_titleTrans, m_detailTipsTrans, m_choiceTrans) = (GetTrans("title"), GetTrans("Agreement_tip"), GetTrans("choice"));
    }

    protected override void UpdatePerSecond()
    {
        // Zero means no countdown, or one that has ended, so the end below is reached once for
        // each countdown.
        if (m_countDown < 1)
        {
            return;
        }
        // With 3 set, the first two calls find 2 and 1 and report a second gone; the third finds 0
        // and goes on to the end.
        if (--m_countDown > 0)
        {
            if (m_timePerSecCB != null)
            {
                // Runs before the drawing, so the callback can put the remaining time into
                // m_contentStr or the button texts and have it shown in the same second.
                m_timePerSecCB(null, null);
                SetContent(m_contentStr);
                SetLabel(m_okBtnTrans, m_okBtnStr ?? TextData.GetText(m_yesTextID));
                SetLabel(m_noBtnTrans, m_noBtnStr ?? TextData.GetText(m_noTextID));
            }
            return;
        }
        m_timePerSecCB = null;
        if (m_timeOverCB != null)
        {
            SetContent(m_contentStr);
            if (m_needGrayOkBtn)
            {
                m_needGrayOkBtn = false;
                SetGray(m_yesBtnTrans, false);
            }
            m_timeOverCB(null, null);
        }
        (m_autoCallOKFunc && m_okCallBack != null ? m_okCallBack : m_autoCallNoFunc ? m_noCallBack : null)?.Invoke(null, null);
    }

    /// <summary>Nothing of one question is left for the next one, nor its countdown.</summary>
    private static void ResetCbk()
    {
        // Apart from ResetData, because Answer clears the texts before the callback and these
        // fields after it.
        m_okCallBack = null;
        m_noCallBack = null;
        m_timePerSecCB = null;
        m_timeOverCB = null;
        m_countDown = 0;
        m_autoCallNoFunc = false;
        m_okBtnStr = null;
        m_noBtnStr = null;
    }

    private void HandleOK(Node node) => Answer(m_okCallBack, node);

    private void HandleNO(Node node) => Answer(m_noCallBack, node);

    private void Answer(CallBack? callBack, Node node)
    {
        // The delegate came in as an argument, so no reset can lose it. The callback runs after
        // the texts are cleared and before the window closes.
        ResetData();
        callBack?.Invoke(this, node);
        ResetCbk();
        CloseSelf();
    }

    private void OnClickCollider()
    {
        if (m_canClickCollider)
        {
            ResetData();
        }
    }

    private void OnChoiceClick()
    {
        // The tick lives only as long as the question: ResetData clears it.
        m_checkState = !m_checkState;
        ShowTick();
    }

    private void ShowTick()
    {
        SetActive(GetTrans(m_choiceTrans, "Checklist"), m_checkState);
        SetGray(m_yesBtnTrans, !m_checkState);
    }

    private void OpenDetailTips(bool open)
    {
        SetActive(m_detailTipsTrans, open);
        if (open)
        {
            RefreshDetailTips();
        }
    }

    private void RefreshDetailTips()
    {
        const int MineText = 6200043, TheirsText = 6200044;
        var lists = MiniHeroSys.Instance.GetDivorceMiniHeroList();
        // A side with no children gives an empty string instead of a sentence without names.
        string Line(int text, MiniHeroDivorceType side) =>
            lists[side] is { Count: > 0 } staying ? TextData.GetText(text, string.Join('、', staying.Select(hero => hero.name))) : "";
        var (mine, theirs) = (Line(MineText, MiniHeroDivorceType.Belong_Mine), Line(TheirsText, MiniHeroDivorceType.Belong_Partner));
        SetActive("MiniHero", true);
        if (GetTrans("MiniHero", "scrollView") is { } view && GetTrans("MiniHero", "label_Model") is { } words)
        {
            TarvoTextScrollView.InitScrollViewContent(view, words);
            // The line break is put in only after a first sentence, so a lone second one starts at
            // the top.
            SetLabel(words, mine.Length > 0 ? $"{mine}\n{theirs}" : theirs);
        }
    }

    private void ResetData()
    {
        m_yesTextID = (int)EnumText.ET_OK;
        m_noTextID = (int)EnumText.ET_NO;
        m_titleStr = null;
        m_contentStr = null;
        // Back to -1, not 0, since 0 would be looked up as a text.
        m_contentID = -1;
        m_curWindowName = "";
        m_canClickCollider = m_needGrayOkBtn = m_autoCallOKFunc = m_checkState = false;
    }
}
