namespace Client;

/// <summary>What windows need on the way into a level.</summary>
public partial class BaseUI
{
    /// <summary>Asks whether the player leaves his team, and goes on when he has.</summary>
    public static void LeaveTeamAndEnterSingle(Action? enterSingleCB)
    {
        static void ShowTeam(bool open) => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.newteam_teaminfo_ui_window, open);
        HandleErrorWindow.Ask(TextData.GetText(EnumText.ET_LeaveTeamForThis), () => TeamSys.Instance.HandleQuiteTeam1(
            () =>
            {
                ShowTeam(false);
                enterSingleCB?.Invoke();
            },
            () => ShowTeam(true)));
    }
}
