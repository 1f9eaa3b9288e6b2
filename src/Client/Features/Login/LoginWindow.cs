/*
 * Opens the login screen in one of its two states, routes presses by node name, and carries the
 * player into the chosen server. CreateWindow binds controls and events; InitWindow then shows
 * either the "login" or the "logined" part and hands over to InitWindowDetail or ShowSignedIn.
 * Entering runs as a coroutine held in _entering, which is stopped whenever the window is set up
 * again, the player signs out, or a new attempt begins. While it waits, it watches m_whiteLimit
 * and CAccMgr's HasPlayer, which are changed from elsewhere.
 */
using tarvo_dir;

namespace Client;

/// <summary>
/// The screen on which the player signs in (state 0), and then sees the chosen server and starts the game (state 1). This file opens and
/// routes; the others sign in, and show servers and notices.
/// </summary>
public sealed partial class LoginWindow : WindowRoot
{
    /// <summary>The state that shows the chosen server.</summary>
    public const int SignedIn = 1;

    private const int MovedText = 605;
    /// <summary>
    /// Compared with the sum of Clock.Delta, so it is in the same unit.
    /// </summary>
    private const float EnterPatience = 10;
    private const int EnteredPacket = 1001001;
    private const int PressesForDiagnostics = 20;

    /// <summary>The account may be signed in without a press; not right after the player chose to change it.</summary>
    public static bool m_isVellinLogout = true;

    /// <summary>The chosen server does not let this account in, and the player has been told.</summary>
    public static bool m_whiteLimit;

    /// <summary>
    /// Presses on the logo since the window last closed or showed the sign-in state.
    /// </summary>
    private int pressNum;
    /// <summary>
    /// Time spent waiting for the server's answer in the present attempt; the coroutine sets it
    /// back to 0 before it asks.
    /// </summary>
    private float m_loginUseTime;
    private Routine? _entering;

    protected internal override string[] GoOnButtons => ["btn_enter", "loginBtn"];

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        // An attempt to enter belongs to the showing in which it began, so opening and closing
        // both end it.
        _entering?.Stop();
        var isSignedIn = state == SignedIn;
        if (!open || !isSignedIn)
        {
            // Moving on to the signed-in state keeps the count and the log; closing or returning
            // to sign-in clears both.
            pressNum = 0;
            TarvoWindowMgr.Instance?.ClearLog();
        }
        if (!open)
        {
            return;
        }
        // They are freed once the player has left.
        if (GetTrans("gameLogo")?.Get<TextureView>()?.Texture == null)
        {
            // Runs only when the logo has no texture, so switching between the two states doesn't
            // load the pictures again.
            SetLoginBgAndLogo();
        }
        SetActive("login", !isSignedIn);
        SetActive("logined", isSignedIn);
        if (isSignedIn)
        {
            ShowSignedIn();
        }
        else
        {
            InitWindowDetail();
        }
        AudioSys.Instance?.PlayMusic(AudioConstants.MUSIC_LOGIN);
    }

    public override void Click(Node obj)
    {
        // A name without a case does nothing, so a renamed node loses its action without an error.
        switch (obj.Name)
        {
            case "loginBtn":
                LoginHandle();
                break;
            case "guestBtn":
                SignInAsGuest();
                break;
            case "logo":
                HandlePressLog();
                break;
            case "btn_change":
                OnBtnChangeClicked();
                break;
            case "btn_enter":
                OnBtnEnterClicked();
                break;
            case "accoutBtn":
                OnBtnEnterAccCenter();
                break;
            case "gongGaoBtn":
                HandleLoginNoticeWindow.OpenLoginNotice();
                break;
            case "suituState":
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.xieyi_ui_window, true);
                break;
            case "noticeTitle":
                SetActive(obj, false);
                break;
            case "loadingState":
                // Steps through 0, 1, 2, 3 and back to 0: from 3 it is (3 + 1) % 4 = 0.
                // ShowStreaming then puts the new value on the label.
                GameRoot.Instance!.IsLoadReleaseScene = (GameRoot.Instance.IsLoadReleaseScene + 1) % 4;
                ShowStreaming();
                break;
            case "jiancha":
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.Networkinspection_ui_window, true);
                break;
            case "QQloginBtn":
                StoreLoginHandle(QVSDKParam.m_strLoginQQ);
                break;
            case "WXloginBtn":
                StoreLoginHandle(QVSDKParam.m_strLoginWx);
                break;
        }
    }

    /// <summary>Enters the chosen server.</summary>
    public void LoginSrv()
    {
        // A second call replaces the first attempt; otherwise two coroutines would each ask the
        // server and share m_loginUseTime, which would then run out twice as fast.
        _entering?.Stop();
        _entering = StartRoutine(LoginSvrCoroutine(), nameof(LoginSvrCoroutine));
    }

    /// <summary>Signs out, back to where an account is chosen.</summary>
    public void OnClickPlayCenter()
    {
        // Stopped first, so that the attempt can't go on while the token and the server list are
        // being cleared.
        _entering?.Stop();
        CNetSys.Instance.ResetToken(true);
        CNetSys.Instance.ClearServers();
        TarvoWindowMgr.Instance?.SetWindowStatus(m_currentWindowEnum, RessType.RT_CommonWindow, true);
        // The SDK account is signed out only when automatic sign-in is off; otherwise it stays,
        // ready to be used again without a press.
        if (!m_isVellinLogout)
        {
            Log.Info("QVSDKMgr Logout");
            QVSDKMgr.Instance.Logout();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        InitServerGroups();
        // The first two handlers act whether or not the window is open; the two message handlers
        // go through WhenOpen and are ignored while it is closed.
        EventSys.Instance.AddHandler(Event.PlayerLoginFail, HandleAutoLoginFail);
        EventSys.Instance.AddHandler(Event.OpenQVSDKLoginWindow, InitSDKRoot);
        EventSys.Instance.AddHandler(Event.UI_Msg_LoginOut, () => WhenOpen(OnClickPlayCenter));
        EventSys.Instance.AddHandler(Event.UI_Msg_LoginIn, () => WhenOpen(LoginSrv));
        ShowEdition();
    }

    /// <summary>Once on this device.</summary>
    private static void ReportOnce(string key, string what)
    {
        // A missing key must read as 0 for the first report to go out; the 1 stored below blocks
        // later ones for the same key.
        if (Settings.GetInt(key) == 0)
        {
            DataEyeSys.Instance?.SendCustomEvent(what);
            DataEyeSys.Instance?.SendTarvoEventData(DataEyeSys.Newcomer, what);
            Settings.Set(key, 1);
        }
    }

    private void WhenOpen(Action action)
    {
        if (m_open)
        {
            action();
        }
    }

    private void ShowStreaming() => SetLabel(TryGetTrans("loadingState", "label_enter2"), GameRoot.Instance?.IsLoadReleaseScene ?? 0);

    private void OnBtnEnterClicked()
    {
        // The checks run from the missing server to the merge notice, and each ends the press with
        // a tip. A press turned away here isn't reported as a first start.
        if (_server == null)
        {
            ShowTips(NoServerText);
            return;
        }
        if (HandleLoginNoticeWindow.onCombine)
        {
            // The notice's own text wins; the general text stands in when it is empty.
            ShowTips(HandleLoginNoticeWindow.CombineStr.Length > 0 ? HandleLoginNoticeWindow.CombineStr : TextData.GetText(MovedText));
            return;
        }
        ReportOnce("IsFirstTimeClickEnterBtn", "首次点击开始游戏");
        if (QualitySys.Instance.IsIntroduce())
        {
            // When IsIntroduce returns false, this press does not enter; LoginSrv can still be
            // reached through the UI_Msg_LoginIn event.
            LoginSrv();
        }
    }

    private IEnumerator LoginSvrCoroutine()
    {
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.loadwaiting_ui_window, true, 1);
        // Compared with true on purpose: a missing GameRoot gives null, which counts as not
        // finished and keeps waiting.
        while (GameRoot.Instance?.LoadThread.CheckLoadFinished() != true)
        {
            yield return null;
        }
        if (MapMgr.Instance.CurrentMapID != -1)
        {
            // He has been let in already, and only the picture hasn't changed yet.
            yield break;
        }
        HandleLoginNoticeWindow.m_noticeList.Clear();
        // Cleared before the request goes out. A refusal left over from the last attempt would end
        // the wait below at once.
        m_whiteLimit = false;
        m_loginUseTime = 0;
        EventSys.Instance.AddEventNow(Event.LoginReportEvt, DataEyeSys.EnumLoginEvt.ELE_Regist);
        EventSys.Instance.AddEventNow(Event.PlayerLoginToSvr);
        // Ends when the login state is left, time runs out, the server refuses, or the hero
        // arrives. At 0.02 a frame, the patience of 10 lasts about 500 frames.
        while (IsHere() && m_loginUseTime < EnterPatience && !m_whiteLimit && !CAccMgr.Instance.HasPlayer)
        {
            m_loginUseTime += Clock.Delta;
            yield return null;
        }
        // Whose hero has come is on his way into the world: to give up now would only cut his line.
        while (IsHere() && CAccMgr.Instance.HasPlayer)
        {
            // No time limit applies here; the loop ends once the game state changes or the hero is
            // gone again.
            yield return null;
        }
        if (m_whiteLimit || m_loginUseTime >= EnterPatience)
        {
            // After a refusal the waiting window just closes, since the player has already been
            // told; running out of time also brings the error window below.
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.loadwaiting_ui_window, false);
        }
        if (!m_whiteLimit && m_loginUseTime >= EnterPatience)
        {
            CNetSys.Instance.ClearLogicMsg();
            CNetSys.Instance.ShowErrorWindow(true);
        }
        GameAnalyzeSys.Instance.AddDataPacket(EnteredPacket);

        static bool IsHere() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState;
    }

    private void HandlePressLog()
    {
        // Compares for equality, so the lines are written at press 20 and not again at 21; the
        // count has to be reset before they can come back.
        if (++pressNum != PressesForDiagnostics)
        {
            return;
        }
        List<string> lines =
        [
            "本程序为" + (Constants.RELEASE ? "发布版本" : "测试版本"),
            "本程序为" + (Constants.WITH_RELEASE_EXP ? "正式环境" : "沙盒环境"),
            "DataEyeID=" + Constants.DATAEYE_ID,
            "更新地址=" + Constants.UPDATE_URL,
        ];
        if (Constants.RELEASE)
        {
            // Outside pre-publish the normal pair is taken, whatever the device; in pre-publish,
            // iOS has its own pair and other devices take the Android one.
            var (domain, ip) = !Version.Instance.CheckIsPrePublish() ? (Constants.SVR_DOMAIN_NAME, Constants.SVR_IP)
                : Version.Device == DevicePlatform.Ios ? (Constants.PRE_IOS_SVR_DOMAIN, Constants.PRE_IOS_SVR_IP)
                : (Constants.PRE_ANDROID_SVR_DOMAIN, Constants.PRE_ANDROID_SVR_IP);
            lines.AddRange(["服务器域名=" + domain, "服务器IP=" + ip]);
        }
        lines.AddRange(["程序版本号=" + Constants.APP_VERSION, "资源版本号=" + Constants.RESS_VERSION, "设备型号=" + QVSDKMgr.Instance.GetDeviceModel()]);
        lines.ForEach(line => TarvoWindowMgr.Instance?.Log(line));
    }
}
