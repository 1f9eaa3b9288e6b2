namespace Client;

/// <summary>Opens and feeds the panel, its small questions and the editor of notice and declaration.</summary>
public sealed partial class GuildSys
{
    /// <summary>The reminder to enter for the city battle is due.</summary>
    public bool m_isShowNotice;

    private const string NoPanel = "get guild manage window error", NoJoinWindow = "get guild join window error";

    private int m_guildAnnounceLength;

    public HandleGuildMenuWindow? GetGuildMenuWindow() => WindowOf<HandleGuildMenuWindow>(TarvoWindowEnum.guild_menu_ui_window);

    public void ShowGuildMenuWindow(bool show)
    {
        if (SetWindow<HandleGuildMenuWindow>(TarvoWindowEnum.guild_menu_ui_window, show, missing: null) is { m_open: true })
        {
            PullGuildXiWuData(_ => ShowMainPageList());
            RefreshPanelWithMembers();
        }
    }

    public void SetMenuUIWinow(bool show)
    {
        if (GetGuildMenuWindow() is not { } window)
        {
            return;
        }
        if (!show)
        {
            window.ClearDelegate();
            return;
        }
        (window.m_onInfoClicked, window.m_onAnnounceClicked, window.m_onEnnounceClicked) = (ShowGuildMenuItemWindow, OnChangeAnnounce, OnChangeEnnounce);
        (window.m_onDisbandClicked, window.m_onRankClicked) = (DisbandOrQuitGuild, ViewRank);
        (window.m_onMainPageClicked, window.m_onActivityClicked) = (ShowMainPageList, ShowActivityList);
        SetMemberWindowDelegate(window);
    }

    public void SetMemberWindowDelegate(HandleGuildMenuWindow guildWindow)
    {
        (guildWindow.m_onSetClicked, guildWindow.m_onPublishClicked) = (SetRecruit, PublishRecruit);
        (guildWindow.m_onRefuseClicked, guildWindow.m_onApprovalClicked) = (OneKeyReject, OneKeyApproval);
        (guildWindow.m_onMemberClicked, guildWindow.m_onCheckClicked) = (ShowMemberList, ShowApprovalList);
        (guildWindow.m_onApprovalItemClicked, guildWindow.m_onRefuseItemClicked) = (ApprovalApply, RefuseApply);
        (guildWindow.m_onMemberItemClicked, guildWindow.m_onHeadClicked) = (MemberOperation, ShowWatchUI);
    }

    public void OnOpenedGuildMenuWindow()
    {
        if (GetGuildMenuWindow() != null)
        {
            SetMenuUIWinow(true);
            RefreshPanelWithMembers();
        }
    }

    public void RefreshGuildManageWindow() => GetGuildMenuWindow()?.RefreshMenuMainWindow();

    public void ShowMemberList()
    {
        if (GetGuildMenuWindow() is { m_open: true, m_selfOpenState: 1, m_curScrollView: GuildScrollViewType.GSVT_Member } window
            && m_data.m_selfInfo is { } own)
        {
            window.RefreshMemberScrollView(GetMyGuildMemberList(), own, false);
        }
    }

    public void ShowMainPageList()
    {
        RefreshGuildManageWindow();
        if (GetGuildMenuWindow() is { m_open: true, m_curScrollView: GuildScrollViewType.GSVT_Log } window)
        {
            window.RefreshMainPageScrollView(false);
        }
    }

    public void ShowActivityList()
    {
        if (GetGuildMenuWindow() is { m_open: true } window)
        {
            window.ShowActivityScrollView();
        }
    }

    /// <summary>With both actions it asks; otherwise it only tells.</summary>
    public void ShowGuildTipsWindow(bool show, string title, string content, Action? onConfirm, Action? onCancel, GuildOperatorType operatorType)
    {
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.guild_tips_ui_window, show);
        var window = GetGuildTipWindow();
        if (!show)
        {
            window?.ClearDelegate();
        }
        else if (window != null)
        {
            window.RefreshView(title, content, onConfirm != null && onCancel != null ? 2 : 1, operatorType);
            (window.m_onConfirm1Clicked, window.m_onConfirm2Clicked, window.m_onCancelClicked) = (onConfirm, onConfirm, onCancel);
        }
    }

    public void ShowGuildTipsWindow(bool show, EnumText title, EnumText content, Action? onConfirm, Action? onCancel, GuildOperatorType operatorType) =>
        ShowGuildTipsWindow(show, show ? TextData.GetText(title) : "", show ? TextData.GetText(content) : "", onConfirm, onCancel, operatorType);

    public void CloseGuildTips() => ShowGuildTipsWindow(false, "", "", null, null, GuildOperatorType.None);

    public HandleGuildTipsWindow? GetGuildTipWindow() => WindowOf<HandleGuildTipsWindow>(TarvoWindowEnum.guild_tips_ui_window, NoWindow);

    public HandleGuildTips2Window? GetGuildTips2Window() => WindowOf<HandleGuildTips2Window>(TarvoWindowEnum.guild_tips2_ui_window, NoWindow);

    public void ShowGuildTips2Window(bool show) => ShowGuildTips2Window("", "", 0, null, show);

    public void ShowGuildTips2Window(string title, string content, int combatValue, Action? onConfirm, bool show)
    {
        var window = SetWindow<HandleGuildTips2Window>(TarvoWindowEnum.guild_tips2_ui_window, show, missing: NoJoinWindow);
        if (!show)
        {
            window?.ClearDelegate();
        }
        else if (window != null)
        {
            window.m_onApply = onConfirm;
            window.RefreshView(title, content, $"{(CheckCombatValue(combatValue) ? "[19d42b]" : "[f51414]")}{combatValue}");
        }
    }

    /// <summary>The common dialog.</summary>
    public void ShowTipsWindow(bool show, string contentText, int yesTextID, int noTextID, HandleErrorWindow.CallBack? okCB, HandleErrorWindow.CallBack? noCB,
        int windowState)
    {
        (HandleErrorWindow.m_yesTextID, HandleErrorWindow.m_noTextID) = (yesTextID, noTextID);
        PortraitSys.ShowTipsWindow(show, contentText, okCB, noCB, windowState);
    }

    public void ShowEnterGuildTip(SCPackage msg) => ShowEnterGuildTip(msg.body?.guildMineInfoRsp?.name);

    public void ShowEnterGuildTip(string? name)
    {
        const int GreetText = 2510032;
        if (!string.IsNullOrEmpty(name))
        {
            var guild = GetSelfGuildID();
            HandleErrorWindow.Call(
                TextData.GetText(GreetText, name), static () => Send(CS_CMD.CS_LOGIC_CMD_GUILD_JOIN_ACK, null, null),
                isWanted: () => _isEntering || GetSelfGuildID() == guild);
        }
    }

    public void OnChangeAnnounce() => ShowGuildAnnounceWindow(true);

    public void OnChangeEnnounce() => ShowGuildEnnounceWindow(true);

    public void ShowGuildAnnounceWindow(bool show) => ShowEditor(show, 0, SetAnnounceNotice, SetAnnounce, m_data.m_guildInfo?.notice);

    public void ShowGuildEnnounceWindow(bool show) => ShowEditor(show, 1, SetEnnounceNotice, SetEnnounce, m_data.m_guildInfo?.declar);

    public void SetAnnounceNotice(Node window) => SetEditorTitle(window, EnumText.GuildAnnounce);

    public void SetEnnounceNotice(Node window) => SetEditorTitle(window, EnumText.GuildEnnounce);

    public bool CheckGuildAnnounceIsEligible(string? announce) => announce != null && TarvoTools.GetCharacterCount(announce) <= m_guildAnnounceLength;

    public void SetAnnounce(string announce) => SaveText(announce, SendGuildAnnounce, ModifyAnnounce, window => window.RefreshAnnounce(announce));

    public void SetEnnounce(string ennounce) => SaveText(ennounce, SendGuildEnnounce, ModifyEnnounce, window => window.RefreshEnounce(ennounce));

    public void SendGuildAnnounce(string announce, NetMsgCallBack onSend) =>
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_SET_NOTICE, new() { guildSetNoticeReq = new() { notice = announce } }, onSend);

    public void SendGuildEnnounce(string ennounce, NetMsgCallBack onSend) =>
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_SET_DECLAR, new() { guildSetDeclarReq = new() { declar = ennounce } }, onSend);

    public void ModifyAnnounce(string announce) => m_data.m_guildInfo?.notice = announce;

    public void ModifyEnnounce(string ennounce) => m_data.m_guildInfo?.declar = ennounce;

    public void ShowCityBattleSignUpNotice(SCPackage? msg) => m_isShowNotice |= msg?.body?.cityBattleLoginInfo?.notify == 1;

    private static void SetEditorTitle(Node window, EnumText title) =>
        BaseUI.SetLabel(TarvoUITools.GetTrans(TarvoUITools.GetTrans(window, "title"), "label"), TextData.GetText(title));

    private static void ShowEditor(bool show, int state, Action<Node> title, Action<string> save, string? text)
    {
        var window = SetWindow<HandleGuildAnnounceWindow>(TarvoWindowEnum.guild_announce_ui_window, show, state);
        if (!show)
        {
            window?.ClearDelegate();
        }
        else if (window != null)
        {
            (window.m_titleInit, window.m_onConfirmClicked) = (title, save);
            window.RefreshWindow(text ?? "");
        }
    }

    private void SaveText(string text, Action<string, NetMsgCallBack> send, Action<string> keep, Action<HandleGuildMenuWindow> show)
    {
        const int TooLongText = 100474;
        if (!CheckGuildAnnounceIsEligible(text))
        {
            BaseUI.ShowTips(TooLongText);
            return;
        }
        send(text, _ =>
        {
            keep(text);
            if (GetGuildMenuWindow() is not { } window)
            {
                Log.Info(NoPanel);
                return;
            }
            show(window);
            ShowGuildAnnounceWindow(false);
        });
    }

    private void RefreshPanelWithMembers()
    {
        if (m_data.m_guildMembers != null)
        {
            GetGuildMenuWindow()?.RefreshWindow();
        }
        else
        {
            PullGuildMembers(_ => GetGuildMenuWindow()?.RefreshWindow());
        }
    }

    private void OnChangeNotice(SCPackage msg)
    {
        ModifyAnnounce(msg.body?.guildNoticePush?.notice ?? "");
        RefreshGuildManageWindow();
    }

    private void OnChangeDeclar(SCPackage msg)
    {
        ModifyEnnounce(msg.body?.guildDeclarPush?.declar ?? "");
        RefreshGuildManageWindow();
    }

    private void HandleShowNotice()
    {
        const int Title = 1001127, ReminderText = 1001128;
        if (m_isShowNotice)
        {
            m_isShowNotice = false;
            // The way back into a fight or a tournament is asked for first.
            MapMgr.Instance.WhenFree(static () => HandleErrorWindow.Call(
                TextData.GetText(ReminderText), static () => BaseUI.OpenWindow(TarvoWindowEnum.guild_citybattle_ui_window), title: TextData.GetText(Title)));
        }
    }
}
