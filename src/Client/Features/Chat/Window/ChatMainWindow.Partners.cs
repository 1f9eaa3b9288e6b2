namespace Client;

/// <summary>Those with whom the player whispers.</summary>
public sealed partial class ChatMainWindow
{
    private const string PartnerMark = "_private_chat_btn";

    private List<long> onLineRoleIds = [];
    private List<CRoleInfo> private_role_info = [];
    private TarvoLimitScrollView? m_private_scrollView;
    private long m_curPrivateChatRoleId;

    /// <summary>One partner's lines show, and not the list of partners.</summary>
    private bool IsInTalk => m_curType == ChatMessageType.Private && GetTrans("private_root") is { OwnActive: false };

    /// <summary>Shows the window at once, and who is online when the server has said it.</summary>
    public void SendRoleIsOnlineReq(int state)
    {
        InitWindowByReq(state);
        AskWhoIsOnline();
    }

    public void InitPrivateChatBtn()
    {
        const int LevelText = 62007, WhisperLevel = 30016;
        var needed = ConstantsData.GetIntValue(WhisperLevel);
        private_role_info = [.. Chat.GetPrivateChatRoleList()];
        if (m_private_scrollView == null)
        {
            var root = GetTrans("private_root", "scrollView_root")!;
            m_private_scrollView = TarvoLimitScrollView.GetOrAddLimitScr(root);
            m_private_scrollView.Init(root, CChatSys.Template("chat_private_role_item"), SetPrivateBtnItem, null, null, new(441, 85), new(1, 8),
                LimitScrollViewDirection.SVD_Vertical);
        }
        m_private_scrollView.InitItemCount(private_role_info.Count);
        SetActive("clearPrivate_btn", private_role_info.Count > 0);
        SetActive("selectTips", private_role_info.Count == 0);
        SetLabelActive(GetTrans("top_root", "note"), CAccMgr.Instance.Level < needed ? TextData.GetText(LevelText, $"{needed}") : null);
    }

    public void ProcessPrivateChatInfo() =>
        m_chatInput.SetInputTextDefaultText(ChatInput.HintFor(Chat.GetPrivateChatRoleByRoleID(m_select_privateChat_roleID)));

    public void OpenPrivateRole()
    {
        if (Chat.GetPrivateCurSelectRoleInfoById(m_select_privateChat_roleID) is not { } partner)
        {
            SwitchChatType(ChatMessageType.Private, false);
            return;
        }
        (m_curPrivateChatRoleId, m_select_privateBtn_index) = (partner.m_roleId, Chat.GetRoleIndexInList(partner.m_roleId));
        SwitchChatType(ChatMessageType.Private, false);
        SetChatChannelSelected(m_curActiveBtnTrans, false);
        SetChatChannelSelected(GetTrans(btn_privateRoleStr), true);
        ShowTalkTab(true);
        NameTab(btn_privateRoleStr, TextMarkup.Defuse(partner.m_roleName));
        SetActive("private_root", false);
        SetActive("chat_root", true);
        ShowList(true);
        Chat.setCurSelectRoleInfoFromOther(partner);
        TellInputOfPartner();
        InitPrivateChatItem();
        m_chatInput.BeginTyping();
    }

    public void ClosePrivateRole() => ShowTalkTab(false);

    public void ChangePrivateBtn(Node gb)
    {
        m_select_privateChat_roleID = PartnerOf(gb);
        OpenPrivateRole();
    }

    public void ClosePrivateBtn(Node gb)
    {
        var rid = PartnerOf(gb.Parent);
        Chat.RemovePrivateChatRole(rid);
        Chat.RemovePrivateList(rid);
        OnPartnersRemoved(rid == m_curPrivateChatRoleId);
    }

    public void ClearPrivateRoleList()
    {
        Chat.ClearPrivateList();
        OnPartnersRemoved(true);
    }

    public void WatchPrivatePeopleInfo(Node gb)
    {
        if (Chat.GetPrivateChatRoleByRoleID(PartnerOf(gb.Parent)) is { } partner)
        {
            partner.m_isOnline = onLineRoleIds.Contains(partner.m_roleId);
            Chat.setCurSelectRoleInfoFromOther(partner);
            UITempDataPool.InsetData(EnumUITempData.ETD_WatchPeople, new CWatchPeopleData(gb, partner, -1, null));
            OpenWindow(TarvoWindowEnum.watch_people_ui_window);
        }
    }

    /// <summary>Only the open talk takes the line; the others show their red dots.</summary>
    public void ProcessShowPrivateNewMsg(long roleId)
    {
        if (IsInTalk && roleId == m_select_privateChat_roleID)
        {
            Chat.KeepRead(roleId);
            Chat.SetCanMoveScrollView(true);
            AddLines(Chat.GetPrivateChatListByRoleID(roleId), onlyNew: true, speed, false);
        }
    }

    private static long PartnerOf(Node? button) => button?.Name.Split('_') is [_, var id, ..] && long.TryParse(id, out var rid) ? rid : 0;

    private void AskWhoIsOnline()
    {
        if (Chat.GetPrivateChatRoleIDList().Count > 0)
        {
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_ROLE_IS_ONLINE,
                new() { roleIsOnline = new() { rids = { Chat.GetPrivateChatRoleIDList() } } }, OnOnline);
        }
    }

    private void OnOnline(SCPackage answer)
    {
        onLineRoleIds = answer.body?.roleIsOnline?.onlines ?? [];
        if (m_open && m_curType == ChatMessageType.Private)
        {
            InitPrivateChatBtn();
        }
    }

    private void TellInputOfPartner() => m_chatInput.m_isOnline = onLineRoleIds.Contains(m_select_privateChat_roleID);

    private void InitPrivateChatItem()
    {
        var lines = Chat.GetPrivateChatListByRoleID(m_select_privateChat_roleID);
        lines.ForEach(line => line.isRead = line.hasShown_MainWindow = true);
        Chat.KeepRead(m_select_privateChat_roleID);
        AddLines([.. lines.TakeLast(chatItemNum)], onlyNew: false, speed, false);
    }

    private void OnPartnersRemoved(bool closesTalk)
    {
        if (closesTalk)
        {
            ClosePrivateRole();
        }
        m_select_privateChat_roleID = closesTalk ? Math.Max(Chat.GetFirstPrivateRole(), 0) : m_curPrivateChatRoleId;
        m_select_privateBtn_index = Math.Max(Chat.GetRoleIndexInList(m_select_privateChat_roleID), 0);
        InitPrivateChatBtn();
        EventSys.Instance.AddEventNow(Event.UI_Msg_RefreshPrivateNum);
    }

    /// <summary>The tabs below make room for the partner's.</summary>
    private void ShowTalkTab(bool show)
    {
        if (GetTrans(btn_privateRoleStr) is not { } talk || talk.OwnActive == show)
        {
            return;
        }
        talk.SetActive(show);
        Vector3 step = new(0, GetTrans(btn_roarStr)!.Get<Widget>()!.Height * (show ? -1 : 1), 0);
        foreach (var name in (string[])[btn_roarStr, btn_recruitStr, btn_chatSysStr, btn_host])
        {
            GetTrans(name)!.LocalPosition += step;
        }
    }

    private void SetPrivateBtnItem(Node trans, int index)
    {
        var info = private_role_info[index];
        var isOnline = onLineRoleIds.Contains(info.m_roleId);
        trans.Name = $"{index}_{info.m_roleId}{PartnerMark}{m_curType}";
        SetPrivateBtnData(trans, info);
        SetActive(trans.Find("select"), info.m_roleId == m_select_privateChat_roleID);
        SetGray(trans.Find("private_chat_head/ico"), !isOnline, false);
        SetGray(trans.Find("bg"), !isOnline, false);
        SetActive(trans.Find("status/onLineBtn"), isOnline);
        SetActive(trans.Find("status/offLineBtn"), !isOnline);
    }

    private void SetPrivateBtnData(Node trans, CRoleInfo info)
    {
        SetLabel(trans.Find("name"), TextMarkup.Defuse(info.m_roleName));
        LoadUISprite(trans.FindDeep("ico"), GetHeadByAvatar(info.m_roleIco, false));
        SetLabel(trans.Find("private_chat_head/lv/label"), info.m_roleLevel);
        SetLabel(trans.Find("id"), $"{info.m_roleId}");
        SetLabel(trans.Find("touxian"), CPlayerTitleSys.GetResChengHaoByID(info.m_touxianID)?.name ?? "");
        SetActive(trans.Find("relationshipLabel"), FriendSys.Instance.GetFriendByRid(info.m_roleId) == null);
        SetActive(trans.Find("redPoint"), Chat.GetPrivateChatListByRoleID(info.m_roleId).Exists(line => !line.isRead));
    }
}
