/*
 * Lets the player choose a number of diamonds and exchange them for bound ones. Opened sets the
 * count to 1, Fill loads the limit, the rate and the rules, and the number pad changes the count
 * through Click. Exchange checks the count, asks for consent and sends the order, after which Fill
 * draws the window afresh.
 */
namespace Client;

/// <summary>Turns diamonds into bound ones.</summary>
public sealed class HandleBangZuanWindow : WindowRoot
{
    private NumberPad _pad = null!;
    /// <summary>
    /// The limit of 999 holds only until Fill reads the real one.
    /// </summary>
    private int m_NowNum = 1, m_MaxNum = 999;
    private float m_changeRatio;

    protected override void Opened(int state)
    {
        m_NowNum = 1;
        Fill();
    }

    public override void OnFucus() => Fill();

    public override void Click(Node obj)
    {
        if (obj.Name == "buttonClose")
        {
            CloseSelf();
        }
        else if (obj.Name == "buttonOk")
        {
            Exchange();
        }
        else if (_pad.Press(obj.Name, m_NowNum, m_MaxNum) is { } count)
        {
            // Limited only at the top, so a count of 0 can be typed; Exchange turns it down.
            m_NowNum = Math.Min(count, m_MaxNum);
            ShowCount();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        _pad = new(GetTrans("Computer"));
    }

    private void Fill()
    {
        const int MostAtOnce = 916500, RuleTexts = 2623006, Rules = 4;
        _pad.Show(false);
        (m_MaxNum, m_changeRatio) = (ConstantsData.GetIntValue(MostAtOnce), (float)Mall.ExchangeRate);
        ShowCount();
        for (var n = 1; n <= Rules; n++)
        {
            // The rules are numbered from 1, so the texts run from 2623007 to 2623010.
            SetLabel(GetTrans($"condition{n}", "attr"), TextData.GetText(RuleTexts + n));
        }
    }

    private void ShowCount()
    {
        // The count gets a red tag when the player owns fewer diamonds than that.
        SetLabel(GetTrans("xiaohao", "buyNum"), (PackSys.Instance.GetActDiamond() < m_NowNum ? "[ff0e0e]" : "") + m_NowNum);
        SetLabel(GetTrans("duihuan", "ItemNum"), $"{m_NowNum * m_changeRatio}");
    }

    private void Exchange()
    {
        const int QuestionText = 2623019;
        // Kept in a local so that the order sends the number named in the question, even if
        // m_NowNum changes before the answer.
        var count = m_NowNum;
        if (count < 1)
        {
            ShowTips(EnumText.ET_HowMany);
        }
        else if (PackSys.Instance.GetActDiamond() < count)
        {
            HandleDiamondNotEngough();
            CloseSelf();
        }
        else
        {
            HandleErrorWindow.Ask(
                TextData.GetText(QuestionText, $"{count * m_changeRatio}", $"{count}"),
                () => SendNetRequest(CS_CMD.CS_LOGIC_CMD_MALL_BUY, Mall.Order(Mall.Exchange, count), OnExchanged),
                title: TextData.GetText(EnumText.ET_OneMoment));
        }
    }

    /// <summary>
    /// Keeps the chosen count but checks it against the diamonds that are left.
    /// </summary>
    private void OnExchanged(SCPackage answer) => Fill();
}
