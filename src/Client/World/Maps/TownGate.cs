namespace Client;

/// <summary>Where the way into the game ends until there is a town: the player learns that the hero is safe, and gets back to the start.</summary>
[Pending]
internal static class TownGate
{
    private const int WelcomeText = 10100001;
    private const int TitleText = 10100002;

    public static void Close()
    {
        var account = CAccMgr.Instance;
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.loadwaiting_ui_window, false);
        if (GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.login_ui_window, RessType.RT_CommonWindow, true, LoginWindow.SignedIn);
        }
        HandleErrorWindow.Tell(
            TextData.GetText(WelcomeText, account.Name, CNetSys.Instance.GetZoneNameByZid(CNetSys.Instance.m_stClientData.zid)),
            static () =>
            {
                CNetSys.Instance.DisConnect();
                if (GameStateMgr.Instance.GetCurStateType() != EGameStateType.LoginState)
                {
                    GameStateMgr.Instance.ChangeStateToLoading(EGameStateType.LoginState);
                }
            },
            TextData.GetText(TitleText));
    }
}
