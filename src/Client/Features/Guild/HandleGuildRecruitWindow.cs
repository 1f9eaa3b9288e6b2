/*
 * Lets an officer edit two values and hands them back through m_onSaveClicked. RefreshWindow fills
 * the fields first; saving leaves the window open, and a click on bg_blk closes it.
 */
namespace Client;

/// <summary>The terms for newcomers: how strong they must be, and whether they come in unasked.</summary>
public sealed class HandleGuildRecruitWindow : GuildWindow
{
    public Action<int, bool>? m_onSaveClicked;

    private TextField m_input = null!;
    private Toggle m_toggle = null!;

    public void ClearDelegate() => m_onSaveClicked = null;

    /// <summary>
    /// Zero or less is written as empty text, which OnSaveClicked reads back as 0.
    /// </summary>
    public void RefreshWindow(int combatValue, bool canAuto) => (m_input.Value, m_toggle.Value) = (combatValue > 0 ? $"{combatValue}" : "", canAuto);

    protected override void CreateWindow()
    {
        const int HintText = 100358;
        base.CreateWindow();
        (m_input, m_toggle) = (GetTrans("input")!.Get<TextField>()!, GetTrans("checkbox")!.Get<Toggle>()!);
        (m_input.Placeholder, m_input.Accepts) = (TextData.GetText(HintText), char.IsAsciiDigit);
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "bg_blk")
        {
            CloseSelf();
        }
        else if (obj.Name == "saveBtn")
        {
            OnSaveClicked();
        }
    }

    private void OnSaveClicked()
    {
        // Empty text fails to parse but leaves value at 0, so it is saved; digits beyond int, such
        // as 99999999999, also fail and save nothing.
        if (int.TryParse(m_input.Value, out var value) || m_input.Value.Length == 0)
        {
            m_onSaveClicked?.Invoke(value, m_toggle.Value);
        }
    }
}
