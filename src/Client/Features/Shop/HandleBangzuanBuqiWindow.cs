/*
 * Offers to pay for a lack of bound diamonds with real ones. The caller sets BangzuanNum and the
 * callbacks before opening, Opened works out the price, and Buy sends the order or cancels. GoOn
 * then runs the caller's ok callback, at once or after a delay. Closed clears the static
 * callbacks, so code that needs them later must take them beforehand.
 */
namespace Client;

/// <summary>Offers to make up missing bound diamonds with real ones, and then lets its caller go on.</summary>
public sealed class HandleBangzuanBuqiWindow : WindowRoot
{
    /// <summary>The state in which the caller goes on without waiting for the gain to be shown.</summary>
    private const int AtOnce = 2, None = -1;

    /// <summary>What is to be paid in bound diamonds.</summary>
    public static float BangzuanNum;

    public static int ZuanshiNum;
    public static HandleErrorWindow.CallBack? m_okCallBack, m_canncelCallBack;

    /// <summary>The player doesn't want to be asked again.</summary>
    public static bool m_isSkip;

    private int m_actConsumeDiamond, m_state, timeEventId = None;

    protected override void Opened(int state)
    {
        const int TitleText = 2623002, MissingText = 2623004, InsteadText = 2623005, PriceText = 2623020;
        var missing = BangzuanNum - PackSys.Instance.GetDiamond();
        (m_state, m_actConsumeDiamond) = (state, (int)Math.Ceiling((decimal)missing * Mall.ExchangeRate));
        SetActive(GetTrans("skip", "icon"), m_isSkip);
        if (m_isSkip)
        {
            // With the question skipped, the order is sent straight away and the window closes
            // without waiting for the answer.
            Buy();
            InitWindow(false, SYS_AUTO_CLOSE_STATE);
            return;
        }
        SetLabel(GetTrans("title"), TextData.GetText(TitleText));
        SetLabel(GetTrans("line5_bangzuan", "num"), $"{missing}");
        SetLabel(GetTrans("line5_bangzuan", "label"), TextData.GetText(MissingText));
        SetLabel(GetTrans("line6", "num"), TextData.GetText(PriceText, $"{m_actConsumeDiamond}"));
        SetLabel(GetTrans("line6", "label"), TextData.GetText(InsteadText));
    }

    protected override void Closed(int state) => m_okCallBack = m_canncelCallBack = null;

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_ok":
                Buy();
                break;
            case "btn_cancel" or "bg_blk":
                Cancel();
                break;
            case "checkBox":
                // The choice is static, so it outlasts this window and applies to the next
                // opening.
                SetActive(GetTrans("skip", "icon"), m_isSkip = !m_isSkip);
                break;
        }
    }

    public override void HandleClickBtnClose() => Cancel();

    private void Cancel()
    {
        // Called before CloseSelf, because Closed sets the callback to null.
        m_canncelCallBack?.Invoke(null, null);
        CloseSelf();
    }

    private void Buy()
    {
        if (PackSys.Instance.GetActDiamond() < m_actConsumeDiamond)
        {
            HandleDiamondNotEngough();
            Cancel();
            return;
        }
        if (m_hasWaitCall)
        {
            // Nothing new is sent while a call is waiting. In skip mode nobody can press again, so
            // the caller is told of the cancellation; otherwise the press is ignored.
            if (m_isSkip)
            {
                Cancel();
            }
            return;
        }

        // Once it is sent, the caller hears only of its outcome.
        var (ok, cancel) = (m_okCallBack, m_canncelCallBack);
        // Cleared so that closing the window during the request doesn't report a cancellation for
        // an order that may still succeed.
        m_canncelCallBack = null;
        SendNetRequest(
            CS_CMD.CS_LOGIC_CMD_MALL_BUY, Mall.Order(Mall.Exchange, m_actConsumeDiamond), _ => GoOn(ok),
            () =>
            {
                Log.Info("failed callback");
                // After a failure an open window gets its cancel callback back, so the player can
                // retry or leave. If it has closed, no later press can report it, so the caller is
                // told now.
                if (m_open)
                {
                    m_canncelCallBack = cancel;
                }
                else
                {
                    cancel?.Invoke(null, null);
                }
            });
    }

    private void GoOn(HandleErrorWindow.CallBack? ok)
    {
        const float GainSeconds = 1.3f;
        // In skip mode, or if the player left early, the window may already be closed when the
        // answer comes.
        if (m_open)
        {
            CloseSelf();
        }
        if (m_state == AtOnce || m_isSkip)
        {
            ok?.Invoke(null, null);
        }
        else if (ok != null)
        {
            // Drops a timer still pending from an earlier purchase, so only the latest callback
            // waits for its 1.3 seconds.
            TimerSys.Instance.RemoveTimerEvt(timeEventId);
            timeEventId = TimerSys.Instance.AddTimerEventByLeftTime(
                () =>
                {
                    // Reset before the callback runs, so that a new timer started through it would
                    // keep its ID.
                    timeEventId = None;
                    ok(null, null);
                },
                GainSeconds);
        }
    }
}
