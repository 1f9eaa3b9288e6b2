/*
 * Opens the login window when the login state is entered and reports the first loading step when
 * it is left. Enter moves the progress from 0 to 1 around the opening of the window.
 */
namespace Client;

/// <summary>The player stands before the login screen.</summary>
public sealed class LoginState : BaseGameState
{
    private const string FirstLoading = "首次登录加载开始";
    private const int FirstLoadingStep = 8;

    public override void Enter()
    {
        TarvoWindowMgr.Instance?.InitWaitWindow();
        ProgressValue = 0;
        OpenWindow();
        ProgressValue = 1;
        base.Enter();
        // Comes last, so that the update screen goes only after the login window has been asked
        // for.
        TarvoWindowMgr.Instance?.DestoryUpdateUI();
    }

    public override void Leave()
    {
        base.Leave();
        DataEyeSys.Instance.SendOnlyOneTimeCustomEvent(FirstLoading);
        DataEyeSys.Instance.SendOnlyOneTimeTarvoEventData(DataEyeSys.Newcomer, FirstLoading);
        VellinEventData.SendOnlyOneTimeEventStepToServer(FirstLoadingStep);
    }

    public override void LevelAgainLeave()
    {
        base.LevelAgainLeave();
        DownloadStreamingTextureSys.Instance.Release();
    }

    public override EGameStateType GetStateType() => EGameStateType.LoginState;

    public void InitSounds() { }

    private static void OpenWindow()
    {
        // A null result means that the window could not be opened. The player may then try again,
        // which runs this method anew, or quit. Without a window manager nothing is asked.
        if (TarvoWindowMgr.Instance is { } windows && windows.SetWindowStatus(TarvoWindowEnum.login_ui_window, RessType.RT_CommonWindow, true) == null)
        {
            Trouble.Ask("The login screen is damaged. Building or installing the game again mends that.", ("Try again", OpenWindow), ("Quit", App.Quit));
        }
    }
}
