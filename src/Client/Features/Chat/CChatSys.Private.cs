namespace Client;

/// <summary>Private talks, a list for each partner, and the file in which they outlast a restart.</summary>
public sealed partial class CChatSys
{
    private const int MostStored = 200;

    private readonly Dictionary<long, List<ChatMessageItem>> data_chat_private = [];

    /// <summary>The latest first.</summary>
    private readonly List<CRoleInfo> private_chat_role = [];
    private readonly List<long> private_chat_role_list = [];
    private PrivateChatSave all_private_record = new();

    /// <summary>Whose file was read, and is the only one to be written.</summary>
    private long _historyOwner;
    private CRoleInfo? m_roleInfoFromOther;
    private int m_curSelectRoleIdx;

    public int unreadPrivateChatCount => data_chat_private.Values.Sum(lines => lines.Count(line => !line.isRead));

    /// <summary>Who has written, if it is only one; otherwise 0.</summary>
    public long OnlyUnreadPartner =>
        data_chat_private.Where(talk => talk.Value.Exists(line => !line.isRead)).Select(talk => talk.Key).ToArray() is [var partner] ? partner : 0;

    private string HistoryFile => $"PrivateChat_{_historyOwner}.bytes";

    public static ChatMessageClient ChatMessageItemToClient(ChatMessageItem item) => new()
    {
        sender = new() { rid = item.m_roleId, name = item.m_senderName, headIcon = item.m_icon, level = item.m_roleLevel, vip = item.m_vipLv },
        receiver = item.m_sendToRole is { } to
            ? new() { rid = to.m_roleId, name = to.m_roleName, headIcon = to.m_roleIco, level = to.m_roleLevel, vip = to.m_vipLevel } : null,
        msg = item.m_content,
        type = item.m_type,
        voice = item.m_voice,
        voice_time = item.voice_time,
        voice_length = item.voice_length,
        fontId = item.FontId,
        bubbleId = item.BubbleId,
        isRead = item.isRead,
        time = (int)(item.m_recTime - TimerSys.Instance.GetaServerUtcStart()).TotalSeconds,
    };

    /// <summary>True when it begins a talk.</summary>
    public bool AddPrivateChatData(ChatMessageItem item, long roleID)
    {
        var isNew = !data_chat_private.ContainsKey(roleID);
        if (isNew)
        {
            data_chat_private[roleID] = [];
            AddPrivateChatRole(item.m_sendToRole ?? item.Sender());
        }
        else if (GetPrivateCurSelectRoleInfoById(roleID) is { } partner)
        {
            Refresh(partner, item.m_sendToRole ?? partner);
            AddPrivateChatRole(partner);
        }
        AppendUpTo(data_chat_private[roleID], item, MAINWINDOWCHATITEMLIMIT);
        return isNew;
    }

    /// <summary>Puts a partner first; the eleventh pushes out the last.</summary>
    public void AddPrivateChatRole(CRoleInfo role)
    {
        if (GetPrivateCurSelectRoleInfoById(role.m_roleId) is { } known)
        {
            private_chat_role.Remove(known);
            private_chat_role.Insert(0, known);
            return;
        }
        if (private_chat_role.Count >= PRIVATECHATPERSONLIMIT)
        {
            data_chat_private.Remove(private_chat_role[^1].m_roleId);
            RemovePrivateChatRole(private_chat_role[^1].m_roleId);
        }
        private_chat_role.Insert(0, role);
        private_chat_role_list.Add(role.m_roleId);
        data_chat_private.TryAdd(role.m_roleId, []);
    }

    public void UpdatePrivateRoleInfo(ChatMessageItem newMsg)
    {
        if (GetPrivateCurSelectRoleInfoById(newMsg.m_roleId) is { } partner)
        {
            Refresh(partner, newMsg.Sender());
            partner.m_touxianID = newMsg.m_touxianId;
        }
    }

    public void AddPrivateOwnMsgChatItem(ChatMessageItem item) => FileWhisper(item);

    public void RemovePrivateChatRole(long roleID)
    {
        private_chat_role.RemoveAll(role => role.m_roleId == roleID);
        private_chat_role_list.Remove(roleID);
    }

    /// <summary>Removes a talk, also from the file: what the player has thrown away does not come back.</summary>
    public void RemovePrivateList(long rid)
    {
        data_chat_private.Remove(rid);
        if (all_private_record.record_private.RemoveAll(stored => (stored.receiver ?? stored.sender)?.rid == rid) > 0)
        {
            PrivateChatWriteToFile();
        }
    }

    public void ClearPrivateList()
    {
        ForgetPartners();
        all_private_record = new();
        PrivateChatWriteToFile();
    }

    public void UpdateTouXianData(long rid, uint new_txID) => GetPrivateCurSelectRoleInfoById(rid)?.m_touxianID = (int)new_txID;

    public int GetRoleIndexInList(long roleID) => private_chat_role.FindIndex(role => role.m_roleId == roleID);

    public long GetFirstPrivateRole() => GetPrivateChatRoleByIndex(0)?.m_roleId ?? -1;

    public List<ChatMessageItem> GetPrivateChatListByRoleID(long roleID) => data_chat_private.GetValueOrDefault(roleID) ?? [];

    public List<CRoleInfo> GetPrivateChatRoleList() => private_chat_role;

    public List<long> GetPrivateChatRoleIDList() => private_chat_role_list;

    public CRoleInfo? GetPrivateChatRoleByRoleID(long roleID) => GetPrivateCurSelectRoleInfoById(roleID);

    public CRoleInfo? GetPrivateChatRoleByIndex(int index) => private_chat_role.ElementAtOrDefault(index);

    public ChatMessageItem? GetPrivateChatItemByRoleIDAndIndex(long roleID, int index) => GetPrivateChatListByRoleID(roleID).ElementAtOrDefault(index);

    public CRoleInfo? GetPrivateCurSelectRoleInfoById(long RoleID) => private_chat_role.Find(role => role.m_roleId == RoleID);

    public int getCurSelectRoleId() => m_curSelectRoleIdx;

    public void setCurSelectRoleId(int roleIdx) => m_curSelectRoleIdx = roleIdx;

    public CRoleInfo? getCurSelectRoleInfoFromOther() => m_roleInfoFromOther;

    public void setCurSelectRoleInfoFromOther(CRoleInfo? roleInfoFromOther) => m_roleInfoFromOther = roleInfoFromOther;

    public CRoleInfo? getPrivateCurSelectRoleInfo(long RoleID, int index) => Select(GetPrivateChatItemByRoleIDAndIndex(RoleID, index));

    public CRoleInfo? getCurSelectRoleInfo(ChatMessageType curSelectRoleType, int curSelectRoleIdx) =>
        Select(GetChatItemByTypeAndIndex(curSelectRoleType, curSelectRoleIdx));

    /// <summary>Reads the talks of the role that has signed in, once.</summary>
    public void InitPrivateChat()
    {
        if (_historyOwner == OwnId)
        {
            return;
        }
        ForgetPartners();
        PrivateChatReadFile();
        foreach (var line in all_private_record.record_private.Select(stored =>
            new ChatMessageItem(stored, ChatMessageType.Private) { isRead = stored.isRead }))
        {
            AddPrivateChatData(line, line.Partner);
        }
    }

    /// <summary>What was read in a talk stays read after a restart.</summary>
    public void KeepRead(long partner)
    {
        var news = all_private_record.record_private.FindAll(line => !line.isRead && (line.receiver ?? line.sender).rid == partner);
        if (news.Count > 0)
        {
            news.ForEach(line => line.isRead = true);
            PrivateChatWriteToFile();
        }
    }

    public void PrivateChatReadFile()
    {
        _historyOwner = OwnId;
        all_private_record = TarvoTools.LoadFile<PrivateChatSave>(HistoryFile) ?? new();
    }

    public void PrivateChatWriteToFile() => TarvoTools.SaveFile(HistoryFile, all_private_record);

    public void AddSaveFileData(ChatMessageClient client)
    {
        AppendUpTo(all_private_record.record_private, client, MostStored);
        PrivateChatWriteToFile();
    }

    /// <summary>Asks who the sender of a line is now, and opens his card beside a widget.</summary>
    public void ShowSenderCard(Node widget, ChatMessageItem line) => WindowRoot.SendNetRequest(
        CS_CMD.CS_LOGIC_CMD_ARENA_OPPONENT_MODEL_INFO, new() { arenaOpponentModelInfoReq = new() { rid = line.m_roleId } }, answer =>
        {
            if (answer.body?.arenaOpponentModelInfoRsp is not { basicInfo: not null } found || line.m_roleId == 0 || widget.IsDestroyed)
            {
                return;
            }
            var role = m_roleInfoFromOther = line.Sender();
            role.Complete(found);
            UITempDataPool.InsetData(EnumUITempData.ETD_WatchPeople, new CWatchPeopleData(widget, role, line.m_touxianId, null));
            BaseUI.OpenWindow(TarvoWindowEnum.watch_people_ui_window);
        });

    private static (long Sender, int Time, string? Text) KeyOf(ChatMessageClient line) => (line.sender?.rid ?? 0, line.time, line.msg);

    private static void Refresh(CRoleInfo partner, CRoleInfo news)
    {
        (partner.m_roleIco, partner.m_roleName, partner.m_roleLevel) = (news.m_roleIco, news.m_roleName, news.m_roleLevel);
        (partner.m_vipLevel, partner.m_touxianID, partner.m_limitBreakLevel) = (news.m_vipLevel, news.m_touxianID, news.m_limitBreakLevel);
    }

    private CRoleInfo? Select(ChatMessageItem? line) => line == null ? null : m_roleInfoFromOther = line.Sender();

    private void FileWhisper(ChatMessageItem line)
    {
        InitPrivateChat();
        AddPrivateChatData(line, line.Partner);
        UpdatePrivateRoleInfo(line);
        Publish(line);
        AddSaveFileData(ChatMessageItemToClient(line));
    }

    private void ForgetPartners()
    {
        data_chat_private.Clear();
        private_chat_role.Clear();
        private_chat_role_list.Clear();
    }

    private void OnTitleChanged(long rid, uint title) => UpdateTouXianData(rid, title);
}
