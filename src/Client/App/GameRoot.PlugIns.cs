namespace Client;

/// <summary>What the plug-ins of a platform tell the game: they send it to the node "_GameRoot" by the method's name, with one text.</summary>
public sealed partial class GameRoot
{
    private const int AlreadyBound = 7900028;
    private const int Bound = 7900027;
    private const int NotBound = 7900011;

    /// <summary>Sent to the server with the start data.</summary>
    public static string StunMsg { get; private set; } = "";

    public static void SetStunMsg(string message) => StunMsg = message;

    public void OnSwitchAccount(string account) => EventSys.Instance?.AddEvent(Event.UI_Msg_LoginOut);

    public void HandleXFYUNVoiceToTextCallBack(string text) => CQvsdkXfyunSys.Instance?.HandleVoiceToText(text);

    public void CafeRateCallBack(string result) => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.loadwaiting_ui_window, false);

    public void BindGooglePlayAccount()
    {
        Log.Error("BindGooglePlayAccount");
        if (Version.Device == DevicePlatform.Ios)
        {
            BaseUI.ShowTips(TextData.GetText(8020575));
            return;
        }
        HandleErrorWindow.m_yesTextID = 8020576;
        HandleErrorWindow.m_contentStr = TextData.GetText(8020575);
        HandleErrorWindow.m_okCallBack = static (_, _) => RvxSDKMgr.Instance?.ShowSwitchDialog();
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.error_ui_window, true);
    }

    /// <summary>Binds the account to another way of signing in, which ends the session.</summary>
    public void BindOverSeaAccount(string loginType) => QVSDKMgr.Instance.SetAccountBinding(1, loginType, OnAccountBound);

    public void OnEndOfFacebookLike(string result) => FacebookShare.LikeCallBack(result == "1");

    public void OnEndOfFacebookShare(string result) => FacebookShare.ShareCallBack(result == "1");

    public void OnEndOfFacebookAppInvite(string result) => FacebookShare.AppInviteCallBack(result);

    public void OnFacebookLoginCallback(string token) => FacebookMgr.FBLoginCallBack(token);

    public void ShowTips(string text) => BaseUI.ShowTips(text);

    public void DebugError(string text) => Log.Error(text);

    public void GetJavaMethodsStr(string text)
    {
        Log.Error($"check the msg:{text}");
        JavaMgr.m_methodsStr = text;
    }

    public void CheckPayCallBack(string result) => CIAPSys.Instance?.CheckPayCallBack(result);

    private static void OnAccountBound(QVSDKBindAccount result)
    {
        Log.Error($"bindInfo.m_eErrorCode = {result.m_eErrorCode}");
        CNetSys.Instance?.SetBindLogoutStatus(true);
        QVSDKMgr.Instance.Logout();
        JavaMgr.SetBindStatus(false);
        BindMgr.SetBindStatus(false);
        if (GameStateMgr.Instance?.GetCurStateType() == EGameStateType.LoginState)
        {
            CNetSys.Instance?.ResetToken(false);
            HandleErrorWindow.m_okCallBack = static (_, _) => EventSys.Instance.AddEventNow(Event.DoAutoLogin);
        }
        HandleErrorWindow.m_contentStr = TextData.GetText(result.m_eErrorCode switch
        {
            eResultInfo.Result_Account_Has_Bind => AlreadyBound,
            eResultInfo.Result_Success => Bound,
            _ => NotBound,
        });
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.error_ui_window, true);
    }
}
