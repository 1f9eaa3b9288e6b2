namespace Client;

/// <summary>Opens the four windows, and ties their buttons to what they do.</summary>
public sealed partial class PortraitSys
{
    private HandlePortraitRenameWindow? renameWindow;

    public static HandlePortraitInfoWindow? GetPortraitInfoWindow() =>
        Find<HandlePortraitInfoWindow>(TarvoWindowEnum.myid_ui_window, "Open PortraitMainInfo Window Error!");

    public static HandlePortraitRenameWindow? GetPortraitRenameWindow() =>
        Find<HandlePortraitRenameWindow>(TarvoWindowEnum.rename_ui_window, "Open PortraitRenameWindow Error!");

    public static HandlePortraitSettingWindow? GetPortraitSettingWindow() =>
        Find<HandlePortraitSettingWindow>(TarvoWindowEnum.set_ui_window, "Open PortraitSettingWindow Error!");

    public static HandlePortraitActiveCodeWindow? GetPortraitActiveCodeWindow() =>
        Find<HandlePortraitActiveCodeWindow>(TarvoWindowEnum.libaoma_ui_window, "Open PortraitActiveWindow Error!");

    /// <param name="windowState">1 asks, 0 only tells.</param>
    public static void ShowTipsWindow(bool show, string contentText, HandleErrorWindow.CallBack? okCB, HandleErrorWindow.CallBack? noCB, int windowState)
    {
        if (show)
        {
            (HandleErrorWindow.m_contentStr, HandleErrorWindow.m_okCallBack, HandleErrorWindow.m_noCallBack) = (contentText, okCB, noCB);
            HandleErrorWindow.OpenInTurn(windowState);
        }
        else
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.error_ui_window, false);
        }
    }

    public void ShowPortraitInfoWindow(bool show)
    {
        SetStatus(TarvoWindowEnum.myid_ui_window, show);
        if (GetPortraitInfoWindow() is not { } window)
        {
            Log.Info("Open PortraitInfoWindow Error!");
            return;
        }
        window.ClearDelegate();
        if (show)
        {
            (window.m_onRenameClicked, window.m_onSettingClicked, window.m_onCloseClicked) = (ChangeName, ViewSetting, ClosePortraitInfoWindow);
            (window.m_onVipLevelClicked, window.m_contact, window.m_activeCodeClicked) = (OpenVipWindow, OnContactBtnClicked, OpenActiveCodeWindow);
            window.m_onExitClicked = ExitPortraitInfoWindow;
            window.RefreshPortraitWindow();
        }
    }

    public void ShowPortraitRenameWindow(bool show)
    {
        SetStatus(TarvoWindowEnum.rename_ui_window, show);
        (renameWindow = GetPortraitRenameWindow())?.ClearDelegate();
        if (show && renameWindow is { } window)
        {
            (window.m_onCloseBtnWindow1, window.m_onSendPage, window.m_onSureBtnWindow1) = (OnCloseRenameWindow1, OnSendPageClicked, OnSureBtnWindow1Clicked);
            (window.m_onFriendMember, window.m_onGuildMember, window.m_onSendCard) = (OnFriendBtnClicked, OnGuildBtnClicked, OnSendCardBtnClicked);
            window.RefreshPortraitRenameWindow();
        }
    }

    public void ShowPortraitSettingWindow(bool show)
    {
        SetStatus(TarvoWindowEnum.set_ui_window, show);
        var window = GetPortraitSettingWindow();
        window?.ClearDelegate();
        if (show && window != null)
        {
            (window.m_music, window.m_voice, window.m_shock) = (OnMusicBtnClicked, OnVoiceBtnClicked, OnShockBtnClicked);
            (window.m_onExitClicked, window.m_onItemClicked) = (ExitPortraitInfoWindow, OnScrollItemClicked);
            window.RefreshPortraitSettingWindow(list);
        }
    }

    public void ShowPortraitActiveCodeWindow(bool show)
    {
        SetStatus(TarvoWindowEnum.libaoma_ui_window, show);
        var window = GetPortraitActiveCodeWindow();
        window?.ClearDelegate();
        if (show && window != null)
        {
            (window.m_onCloseBtnClicked, window.m_onExchangeBtnClicked) = (CloseWindow, ExchangeActiveCode);
        }
    }

    public void ChangeName() => ShowPortraitRenameWindow(true);

    public void ViewSetting() => ShowPortraitSettingWindow(true);

    public void ClosePortraitInfoWindow() => ShowPortraitInfoWindow(false);

    public void OpenActiveCodeWindow() => ShowPortraitActiveCodeWindow(true);

    public void CloseWindow() => ShowPortraitActiveCodeWindow(false);

    public void OnCloseRenameWindow1() => ShowPortraitRenameWindow(false);

    public void OpenVipWindow() => BaseUI.OpenWindow(TarvoWindowEnum.vip_ui_window);

    /// <summary>The card has no button for it.</summary>
    public void OnContactBtnClicked() { }

    public void OutRefreshPortraitWindow() => GetPortraitInfoWindow()?.RefreshPortraitWindow();

    public void OnSendPageClicked()
    {
        renameWindow?.FriendGuildPage();
        renameWindow?.RefreshFriendWindow(FriendSys.Instance.GetFriendList());
    }

    public void OnFriendBtnClicked()
    {
        renameWindow?.GotoFriendMemberPage();
        renameWindow?.RefreshFriendWindow(FriendSys.Instance.GetFriendList());
    }

    public void OnGuildBtnClicked()
    {
        renameWindow?.GotoGuildMemberPage();
        renameWindow?.RefreshGuildWindow(GuildSys.Instance.GetMyGuildMemberList()?.FindAll(member => member.rid != CAccMgr.Instance.RID) ?? []);
    }

    /// <summary>Asks, and goes back to the login screen.</summary>
    public void ExitPortraitInfoWindow()
    {
        WrapSys.SetIdle();
        Ask(TextData.GetText(EnumText.ET_Portrait1159), () =>
        {
            ShowPortraitSettingWindow(false);
            ShowPortraitInfoWindow(false);
            LoginWindow.m_isVellinLogout = false;
            EventSys.Instance.AddEvent(Event.UI_Msg_LoginOut);
            GuildSys.b_InGuildScene = false;
        });
    }

    private static T? Find<T>(TarvoWindowEnum id, string failure) where T : WindowRoot
    {
        var window = TarvoWindowMgr.Instance?.GetWindowRoot(id) as T;
        if (window == null)
        {
            Log.Info(failure);
        }
        return window;
    }

    private static void SetStatus(TarvoWindowEnum id, bool show) => TarvoWindowMgr.Instance?.SetWindowStatus(id, show);

    /// <summary>The box closes by itself, whatever the answer.</summary>
    private static void Ask(string question, Action yes)
    {
        HandleErrorWindow.m_canClickCollider = true;
        ShowTipsWindow(true, question, (_, _) => yes(), null, 1);
    }
}
