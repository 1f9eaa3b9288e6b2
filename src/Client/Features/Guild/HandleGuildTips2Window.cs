/*
 * Shows ready-made texts that RefreshView receives and passes a click on btn2 to m_onApply.
 * Applying does not close the window by itself; a click on bg_blk does.
 */
namespace Client;

/// <summary>A guild that has called for members, and the power that it asks for.</summary>
public sealed class HandleGuildTips2Window : GuildWindow
{
    public Action? m_onApply;

    public void ClearDelegate() => m_onApply = null;

    public void RefreshView(string title, string content, string combatValue)
    {
        // The title is set between texts 100345 and 100346, after the lead-in 100414.
        Write(GetTrans("title"), "label", TextData.GetText(100414) + TextData.GetText(100345) + title + TextData.GetText(100346));
        SetLabel(GetTrans("content"), content);
        SetLabel(GetTrans("combatvalue"), combatValue);
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "bg_blk")
        {
            CloseSelf();
        }
        else if (obj.Name == "btn2")
        {
            OnBtnClicked();
        }
    }

    private void OnBtnClicked() => m_onApply?.Invoke();
}
