/*
 * Shows the recruiting text its caller supplies and passes a click on the button to
 * m_onApplyClicked. It runs no timer of its own: the caller feeds the remaining seconds to
 * RefreshRecruitTime and switches between button and countdown through SetCountDownUIAndBtn.
 */
namespace Client;

/// <summary>Calls for members in the world's chat, or says when that can be done again.</summary>
public sealed class HandleGuildJoinWindow : GuildWindow
{
    public Action? m_onApplyClicked;

    public void ClearDelegate() => m_onApplyClicked = null;

    /// <summary>
    /// Resets the panels on each call, so it can follow any earlier state; canPublish decides last
    /// whether button or countdown shows.
    /// </summary>
    public void RefreshRecruit(string guildName, int textId, int combatValue, bool canPublish)
    {
        const int PublishText = 72010;
        SetActive("after", false);
        SetActive("note", false);
        SetActive("worldInvite", false);
        SetActive("before", true);
        Write(GetTrans("before"), "label", TextData.GetText(textId, TextData.GetText(100345) + guildName + TextData.GetText(100346)));
        Write(GetTrans("before"), "zdl", TextData.GetText(100347) + TextData.GetText(100336) + combatValue + TextData.GetText(100348));
        Write(GetTrans("btn_apply"), "head", TextData.GetText(PublishText));
        SetCountDownUIAndBtn(canPublish);
    }

    /// <summary>
    /// Exactly one of the two nodes is active afterwards.
    /// </summary>
    public void SetCountDownUIAndBtn(bool can)
    {
        SetActive("btn_cd", !can);
        SetActive("btn_apply", can);
        Show(GetTrans("btn_apply"), "head2", false);
    }

    /// <summary>
    /// Changes only the text of the countdown; it becomes visible through SetCountDownUIAndBtn with
    /// false.
    /// </summary>
    public void RefreshRecruitTime(long seconds) =>
        Write(GetTrans("btn_cd"), "head", $"[d1ddec]{TextData.GetText(100349)}[f51414]{TarvoTools.GetTimeStrMinSec(seconds)}");

    public override void Click(Node obj)
    {
        if (obj.Name == "bg_blk")
        {
            CloseSelf();
        }
        else if (obj.Name == "applyBtn")
        {
            OnApplyClicked();
        }
    }

    private void OnApplyClicked() => m_onApplyClicked?.Invoke();
}
