/*
 * Shows a message with btn1 (mode 1) or a question with btn2 (mode 2), and reports the answer
 * through callbacks. RefreshView must run for each use, as it picks the buttons and restarts the
 * countdown that OnFrame drives. While tranferLeaderTimeCount is 0 or more, confirm2Btn takes no
 * clicks.
 */
namespace Client;

/// <summary>The guild's message (one button) or question (two). To hand the guild on takes three seconds of thought.</summary>
public sealed class HandleGuildTipsWindow : GuildWindow
{
    public Action? m_onConfirm1Clicked, m_onConfirm2Clicked, m_onCancelClicked;

    private int windowType = 1, tranferLeaderTimeCount = -1;
    private float m_lastUpdateTime;

    public void ClearDelegate() => (m_onConfirm1Clicked, m_onConfirm2Clicked, m_onCancelClicked) = (null, null, null);

    public void PullGuildID(NetMsgCallBack onPulled) => Guilds.PullGuildID(onPulled);

    public void RefreshView(string title, string content, int mode, GuildOperatorType operatorType)
    {
        SetActive("btn1", mode == 1);
        SetActive("btn2", mode == 2);
        Write(GetTrans("title"), "label", title);
        SetLabel(GetTrans("content"), content);
        (windowType, m_lastUpdateTime, tranferLeaderTimeCount) = (mode, 0, mode == 2 && operatorType == GuildOperatorType.Transfer ? 3 : 0);
        SetBtn2Confirm();
    }

    public override void HandleClickBtnClose()
    {
        // Closing a message counts as confirming it; closing a question calls neither answer.
        if (windowType == 1)
        {
            OnConfirm1Clicked();
        }
        Leave();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // Once the count is below 0 the test stops early, so neither time nor the button is
        // touched again.
        if (tranferLeaderTimeCount >= 0 && (m_lastUpdateTime += Clock.Delta) >= 1)
        {
            m_lastUpdateTime = 0;
            SetBtn2Confirm();
        }
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "bg_blk":
                Leave();
                break;
            case "confirm1Btn":
                OnConfirm1Clicked();
                Leave();
                break;
            case "confirm2Btn" when tranferLeaderTimeCount < 0:
                OnConfirm2Clicked();
                // Closes without Leave, so a player without a guild is not shown the list here.
                CloseSelf();
                break;
            case "cancelBtn":
                // Only the callback runs; closing is left to it.
                OnCancelClicked();
                break;
        }
    }

    private void OnConfirm1Clicked() => m_onConfirm1Clicked?.Invoke();

    private void OnConfirm2Clicked() => m_onConfirm2Clicked?.Invoke();

    private void OnCancelClicked() => m_onCancelClicked?.Invoke();

    /// <summary>Who has no guild is shown the list of them.</summary>
    private void Leave()
    {
        if (!Guilds.CheckHasJoinGuild())
        {
            Guilds.ShowMainGuildWindow(true, true);
        }
        CloseSelf();
    }

    /// <summary>
    /// Writes the button, then counts down. For a transfer the calls show 3, 2 and 1 a second
    /// apart, and the fourth shows the plain text and leaves -1, which opens the button after three
    /// seconds. Other questions start at 0 and reach -1 in the first call.
    /// </summary>
    private void SetBtn2Confirm()
    {
        const int SecondsText = 100813;
        var (button, waits) = (GetTrans("btn2", "confirm2Btn"), tranferLeaderTimeCount > 0);
        Write(button, "label", TextData.GetText(EnumText.ET_OK) + (waits ? TextData.GetText(SecondsText, $"{tranferLeaderTimeCount}") : ""));
        SetGray(button, waits);
        tranferLeaderTimeCount--;
    }
}
