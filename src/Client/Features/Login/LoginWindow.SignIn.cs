/*
 * Picks the sign-in controls that fit the channel and platform, and turns a press or a remembered
 * account into a PlayerLogin event. InitServerGroups binds the controls when the window is
 * created; InitWindowDetail then runs at each opening in the signed-out state and goes on to
 * InitSDKRoot, unless terms must be accepted first. Each root is shown through Show, which
 * remembers it in m_currentRootTrans for HandleAutoLoginFail. The ways to sign in meet in SignIn,
 * which sends m_userName along with the login type.
 */
namespace Client;

/// <summary>The sign-in view: a name to type, or the button of the publisher's own sign-in.</summary>
public sealed partial class LoginWindow
{
    private const int NoNameText = 10100003;
    private const string StoreRoot = "StoreRoot";

    /// <summary>
    /// Static, so it outlives the window: a window that is built again still counts as shown
    /// before.
    /// </summary>
    private static bool s_wasShown;

    private DropDown? m_uiList;
    private Node? m_currentRootTrans;
    private string m_userName = "";
    private string m_loginStoreStr = "";

    /// <summary>Players sign in by a name that they type.</summary>
    private static bool SignsInByName =>
        Version.Instance.GetCurrentSdkPlatform() == 1 || WrapSys.CheckIsHOSKARDebug() || Version.Instance.AndroidChannelname == "debug";

    private TextField? NameField => GetTrans(GetTrans("DebugRoot"), "UserName")?.GetBelow<TextField>(withInactive: true);

    private void InitServerGroups()
    {
        m_uiList = GetTrans("ServerList")?.GetBelow<DropDown>(withInactive: true);
        if (m_uiList != null)
        {
            m_uiList.Changed = onServerChange;
        }
        if (NameField is { } field)
        {
            // Refuses these letters while typing; LoginHandle still trims, because the name may
            // also come from the stored client data.
            field.Accepts = static letter => letter is not ('\n' or ' ' or '\t');
            field.Changed = () => m_userName = field.Value;
            field.Submitted = LoginHandle;
        }
    }

    private static void onServerChange(string group) => CNetSys.Instance.setCurServer(group);

    private void InitWindowDetail()
    {
        var version = Version.Instance;
        if (version.CheckIsKoreaChannel())
        {
            IGAWMgr.HandleLiveOpsPatchPopup();
        }
        if (m_uiList != null)
        {
            m_uiList.Items = CNetSys.Instance.GetServerGroups();
            m_uiList.Value = CNetSys.Instance.getCurServer().name;
        }
        ShowStreaming();
        // The sign-in roots stay untouched while the terms are open; the OpenQVSDKLoginWindow
        // event, bound in CreateWindow, runs InitSDKRoot later.
        if (Settings.GetInt(HandleTermWindow.Accepted) == 0 && version.CheckIsKoreaChannel())
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.term_ui_window, true);
        }
        else
        {
            InitSDKRoot();
        }
        StartRoutine(ShowLoginNotice(), nameof(ShowLoginNotice));
    }

    private void InitSDKRoot()
    {
        // All roots go dark first, since an earlier call may have left one on. The checks below
        // are independent, not exclusive: when several hold, the last Show decides
        // m_currentRootTrans.
        foreach (var root in GetTrans("SDKRoot")?.Children ?? [])
        {
            SetActive(root, false);
        }
        var version = Version.Instance;
        if ((version.CheckIsVellinChannel() || version.CheckIsRuvexChannel()) && version.AndroidChannelname != "debug")
        {
            InitVellinSDKRoot();
        }
        if (SignsInByName)
        {
            InitDebugRoot();
        }
        if (version.GetChannel() == 901000)
        {
            InitStoreRoot();
        }
        if (version.CheckIsOversea())
        {
            InitOversesRoot();
        }
    }

    private void InitDebugRoot()
    {
        Show("DebugRoot", true);
        // DebugRoot also serves the debug channel and other editions, so the list needs platform 1
        // as well as the version's own switch.
        SetActive("ServerList", Version.Instance.GetCurrentSdkPlatform() == 1 && Version.Instance.IsShowServerList);
        m_userName = CNetSys.Instance.m_stClientData.name ?? "";
        if (NameField is { } field)
        {
            field.Value = m_userName;
        }
        // Who comes back needs no press for the name; who has signed out may want another one.
        var isStart = !s_wasShown;
        // Set even when no name is known, so a later showing never signs in by itself.
        s_wasShown = true;
        if (isStart && m_userName.Length > 0)
        {
            LoginHandle();
        }
    }

    private void InitVellinSDKRoot()
    {
        Show("DebugRoot", false);
        SignInAtOnce();
    }

    private void InitStoreRoot()
    {
        Show(StoreRoot, false);
        SignInAtOnce();
    }

    private void InitOversesRoot()
    {
        Show("DebugRoot", false);
        if (!Version.Instance.CheckIsKoreaChannel())
        {
            // The Korean channel shows its root and waits for a press.
            SignInAtOnce();
        }
    }

    private void Show(string root, bool hasName)
    {
        m_currentRootTrans = GetTrans(root);
        SetActive(m_currentRootTrans, true);
        SetActive(GetTrans(m_currentRootTrans, "userNameRoot"), hasName);
    }

    private void SignInAtOnce()
    {
        // Despite its name, true here permits the automatic sign-in; it is false after the player
        // asked to change the account.
        if (m_isVellinLogout)
        {
            Log.Info("IsAutoLoginGame");
            LoginHandle();
        }
    }

    private void LoginHandle()
    {
        // A blank name stops only those who sign in by name; for the others an empty name is
        // normal.
        if (m_userName.Trim().Length == 0 && SignsInByName)
        {
            ShowTips(NoNameText);
            NameField?.Focus();
            return;
        }
        // Without sign-in by name, anything left in m_userName is dropped, a guest name too, and
        // the automatic type is sent.
        m_userName = SignsInByName ? m_userName.Trim() : "";
        SignIn(SignsInByName ? QVSDKParam.m_strDebug : QVSDKParam.m_strLoginAuto);
    }

    private void SignInAsGuest()
    {
        if (NameField is { } field)
        {
            field.Value = QVSDKMgr.GuestName;
        }
        // Set directly as well, because the field may be missing.
        m_userName = QVSDKMgr.GuestName;
        LoginHandle();
    }

    private void StoreLoginHandle(string loginType)
    {
        // Goes past LoginHandle, whose name check and choice of login type don't apply to a store
        // account.
        m_loginStoreStr = loginType;
        m_userName = "";
        SignIn(m_loginStoreStr);
    }

    private void SignIn(string loginType)
    {
        ReportOnce("IsFirstTimeSeeVellin", "首次弹出SDK");
        EventSys.Instance.AddEvent(Event.PlayerLogin, m_userName, loginType);
    }

    private void HandleAutoLoginFail()
    {
        // Brings back the root that was last shown, with its login button in place of the guest
        // one, so that the player can try again by hand.
        SetActive(m_currentRootTrans, true);
        SetActive(GetTrans(m_currentRootTrans, "Login"), true);
        SetActive(GetTrans(m_currentRootTrans, "GuestLogin"), false);
    }
}
