/*
 * Ends the player's session and leads back to the login screen. HandleLoginOut answers the logout
 * event and skips LogOut only in the login state with no player and loading over; OnLoadFailed
 * offers LogOut as a choice too.
 */
namespace Client;

public sealed partial class GameStateMgr
{
    private void HandleLoginOut()
    {
        // The first way into the game begins behind the login screen.
        if (m_curGameState != EGameStateType.LoginState || CAccMgr.Instance.HasPlayer || !HandleLoadingWindow.m_loadingOver)
        {
            LogOut();
        }
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.login_sec_ui_window, false);
    }

    private void LogOut()
    {
        CNetSys.Instance?.ResetToken(true);
        MapNetSys.Instance?.CloseConnect();
        // Must be read before the next call, which sets LoadingState itself. During a running
        // change that call is dropped, and EnterLoadedState uses the flag to go to the login
        // screen afterwards.
        _loginIsNext = m_curGameState == EGameStateType.LoadingState;
        ChangeStateToLoading(EGameStateType.LoginState);
        if (!LoginWindow.m_isVellinLogout)
        {
            Log.Info("QVSDKMgr Logout");
            QVSDKMgr.Instance.Logout();
        }
        CNetSys.Instance?.ClearServers();
        TarvoWindowMgr.Instance?.ForgetHero();
        TarvoWindowMgr.Instance?.ClearOpenedWindowList();
        PopupWindowManager.getinstance().Clear();
        GameRoot.Instance?.ResetGameSys();
        ResetGameStates();
        SceneSys.Instance?.LeaveScene();
        ActorManager.Instance?.ClearAll(true);
        MapMgr.Instance?.Reset();
        PackSys.Instance?.Reset();
        EquipSys.Instance?.Reset();
        NewPlayerGuideSys.Instance?.ResetFuBenGuide();
    }
}
