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
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.login_ui_window, RessType.RT_CommonWindow, true);
        ProgressValue = 1;
        base.Enter();
        TarvoWindowMgr.Instance?.DestoryUpdateUI();
    }

    public override void Leave()
    {
        base.Leave();
        DataEyeSys.Instance.SendOnlyOneTimeCustomEvent(FirstLoading);
        DataEyeSys.Instance.SendOnlyOneTimeTarvoEventData(DataEyeSys.Newcomer, FirstLoading);
        VellinEventData.SendOnlyOneTimeEventStepToServer(FirstLoadingStep);
    }

    public override EGameStateType GetStateType() => EGameStateType.LoginState;

    public void InitSounds() { }
}
