/*
 * Sends two requests: CheckIdentify asks for a code, and BoundNewPhone sends that code with both
 * numbers. The reply to the first sets the static m_targetTime, from which UpdatePerSecond draws
 * the button for the code. That field and the typed numbers in VipSys outlive the window, so
 * closing it loses neither the wait nor the input. The reply to the second stores the bound
 * number, empties the fields and closes the window.
 */
namespace Client;

/// <summary>Binds a phone number to the hero, by a code that the server sends.</summary>
public sealed class HandleBoundPhoneWindow : WindowRoot
{
    private const int SendText = 5400009, BoundText = 5400011, WaitText = 5400017;

    /// <summary>No new code before this second of the server.</summary>
    private static long m_targetTime = -1;

    private string m_oldTel = "", m_newTel = "", m_checkNum = "";
    private Node? m_oldTrans, m_newTrans, m_checkInputTrans, m_checkBtnTrans, m_checkLableTrans, m_hasBoundTelTrans;
    private int m_consTime = -1;

    /// <summary>
    /// Keeps the first three and last four of 11 characters, so 12345678901 becomes 123****8901; a
    /// number of another length comes back unchanged.
    /// </summary>
    public static string HideTrueTelNum(string number) => number.Length == 11 ? $"{number[..3]}****{number[7..]}" : number;

    /// <summary>The wait was the last hero's.</summary>
    public static void ForgetWait() => m_targetTime = -1;

    protected override void Opened(int state) => InitWindowDetail();

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_shouji":
                BoundNewPhone();
                break;
            case "button_check":
                CheckIdentify();
                break;
            case "closebtn":
                CloseSelf();
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_oldTrans, m_newTrans, m_checkInputTrans) = (GetTrans("input_old"), GetTrans("input_new"), GetTrans("input_check"));
        (m_checkBtnTrans, m_checkLableTrans, m_hasBoundTelTrans) = (GetTrans("button_check"), GetTrans("button_check", "label"),
            GetTrans("label_oldNum", "number"));
        // Read here because the reply in CheckIdentify adds it to the server time; until then it
        // is -1, which would make no wait.
        m_consTime = (int)ConstantsData.GetValue(EnumConstants.EC_PhoneCodeWait);
    }

    protected override void UpdatePerSecond()
    {
        // With a target of 1060 and a time of 1000 the label counts 60 and the button is gray;
        // from 1060 on, left is below 1 and the button is offered again. The initial target of -1
        // lies in the past and so means no wait.
        var left = m_targetTime - (long)TimerSys.Instance.GetCurrentDateTime();
        SetLabel(m_checkLableTrans, left < 1 ? TextData.GetText(SendText) : TextData.GetText(WaitText, $"{left}"));
        SetGray(m_checkBtnTrans, left >= 1);
    }

    /// <summary>The field, not its label: an empty one shows what belongs in it.</summary>
    private static string Typed(Node? input) => input?.Get<TextField>()?.Value ?? "";

    private void InitWindowDetail()
    {
        if (VipSys.Instance.BoundTelNum is { Length: > 0 } number)
        {
            SetLabel(m_hasBoundTelTrans, number);
        }
        // Whoever has gone to read the code doesn't type his numbers again.
        foreach (var (input, typed) in new[] { (m_oldTrans, VipSys.Instance.TypedOldTel), (m_newTrans, VipSys.Instance.TypedNewTel) })
        {
            // An empty stored number leaves the field as it is.
            if (typed.Length > 0)
            {
                input?.Get<TextField>()?.Value = typed;
            }
        }
        // Draws the button at once, so that a running wait shows before the next tick.
        UpdatePerSecond();
    }

    private void CheckIdentify()
    {
        (VipSys.Instance.TypedOldTel, VipSys.Instance.TypedNewTel) = (m_oldTel, m_newTel) = (Typed(m_oldTrans), Typed(m_newTrans));
        SendNetRequest(
            CS_CMD.CS_LOGIC_CMD_COLLECT_PHONE_REQ_CODE,
            new() { collectPhoneReqCode = new() { phone_number = m_newTel, old_phone = m_oldTel, qq_number = "", is_first_bind = true } },
            _ => m_targetTime = (long)TimerSys.Instance.GetCurrentDateTime() + m_consTime);
    }

    private void BoundNewPhone()
    {
        (m_oldTel, m_newTel, m_checkNum) = (Typed(m_oldTrans), Typed(m_newTrans), Typed(m_checkInputTrans));
        SendNetRequest(
            CS_CMD.CS_LOGIC_CMD_COLLECT_PHONE_VALIDATE,
            new() { collectPhoneValidate = new() { identity_code = m_checkNum, old_phone = m_oldTel, phone_number = m_newTel, is_first_bind = true } },
            _ =>
            {
                ShowTips(BoundText);
                // The label shows BoundTelNum as it stands, so the number is masked before it is
                // stored.
                VipSys.Instance.BoundTelNum = HideTrueTelNum(m_newTel);
                // Without this the next opening would fill the fields with the numbers just bound.
                VipSys.Instance.TypedOldTel = VipSys.Instance.TypedNewTel = "";
                Array.ForEach([m_oldTrans, m_newTrans, m_checkInputTrans], input => input!.Get<TextField>()!.Value = "");
                CloseSelf();
            });
    }
}
