/*
 * Edits one text and hands the result to whoever opened the window. The opener sets the delegates,
 * then calls RefreshWindow. Closing drops the delegates, so they must be set again for each
 * opening.
 */
namespace Client;

/// <summary>Edits the notice (state 0) or the declaration (state 1).</summary>
public sealed class HandleGuildAnnounceWindow : GuildWindow
{
    public Action<string>? m_onConfirmClicked;
    public Action<Node>? m_titleInit;

    private TextField m_input = null!;

    protected override void Closed(int state) => ClearDelegate();

    public void ClearDelegate() => (m_onConfirmClicked, m_titleInit) = (null, null);

    /// <summary>
    /// Runs m_titleInit at once, so that delegate has to be set before this call to have an effect.
    /// </summary>
    public void RefreshWindow(string announce)
    {
        m_input.Value = announce;
        m_titleInit?.Invoke(Node);
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetUIElement();
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "cancelBtn" or "bg_blk")
        {
            OnCancelClicked();
        }
        else if (obj.Name == "confirmBtn")
        {
            OnConfirmClicked();
        }
    }

    private void SetUIElement() => m_input = GetTrans("input")!.Get<TextField>()!;

    private void OnCancelClicked() => CloseSelf();

    private void OnConfirmClicked()
    {
        const int BannedText = 2510004;
        // Only the copy for the banned word check is put in lower case and loses its first typed
        // backslash and n, so "Ba\nd" is checked as "bad". The delegate receives the text as
        // typed.
        var text = m_input.Value.ToLowerInvariant();
        text = text.IndexOf("\\n", StringComparison.Ordinal) is >= 0 and var at ? text.Remove(at, 2) : text;
        if (CChatSys.Instance.ChatHaveBannedWord(text))
        {
            HandleErrorWindow.m_yesTextID = (int)EnumText.ET_ErrSure;
            HandleErrorWindow.Tell(TextData.GetText(BannedText));
        }
        else
        {
            m_onConfirmClicked?.Invoke(m_input.Value);
        }
    }
}
