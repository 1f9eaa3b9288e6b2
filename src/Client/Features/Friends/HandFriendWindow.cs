/*
 * Lists the friends in rows with buttons to delete, send flowers, chat or open a menu, and leads
 * to the windows for adding, answering and blocking. InitWindow sets up each opening;
 * InitWindowDetail then asks the server for a fresh list and draws the known one meanwhile.
 * refreshWindow copies the list from FriendSys, and FriendItemDataBinding names each row by its
 * index in that copy. Click uses that name to find the friend, and passes whatever lies outside a
 * row to OnButton.
 */
namespace Client;

/// <summary>The list of friends, and the ways to the windows that change it.</summary>
public sealed class HandFriendWindow : WindowRoot
{
    private const string m_prefabName = "FriendItem";

    private readonly Vector2 m_ItemSize = new(996, 100);
    private Node? m_friendItem, m_onlineFriendLab, m_onlineFriendNum, m_ScrollViewTrans;
    private TarvoLimitScrollView? m_scrollView;
    private List<FriendInfo> m_friendList = [];
    private List<SCFriendsInvite> m_friendInviteList = [];
    /// <summary>
    /// -1 stands for no partner, so that no row gets the partner's mark.
    /// </summary>
    private long partnerRid = -1;

    private static FriendSys Friends => FriendSys.Instance;

    /// <summary>
    /// Runs for closing as well as for opening; closing only fetches the invitations and unbinds
    /// the red dot.
    /// </summary>
    public override void InitWindow(bool open, int state)
    {
        const int Opened = 1801001;
        base.InitWindow(open, state);
        m_friendInviteList = Friends.GetInviteList();
        if (!open)
        {
            // Only its own: the menu's entry hangs on the same node.
            RedPointSys.Instance.UnBindRPNodeTrans(RedPointSys.MainGraph, FriendSys.Dot, GetTrans("ico_friends"));
            return;
        }
        SetActive("ico_friends", m_friendInviteList.Count > 0);
        GameAnalyzeSys.Instance.AddDataPacket(Opened);
        // Must be known before InitWindowDetail, because the rows compare each friend with it
        // while they are drawn.
        partnerRid = MarriageSys.Instance.GetCurMarriage()?.GetPartner(CAccMgr.Instance.RID)?.rid ?? -1;
        InitWindowDetail();
    }

    public override void Click(Node gb)
    {
        // A button's parent named FriendItem3 means the friend at index 3 of the copy. Without
        // such a number the index is -1, no friend is found, and the click belongs to the window
        // itself.
        if (m_friendList.ElementAtOrDefault(TarvoUITools.NumberAfter(gb.Parent, m_prefabName) ?? -1) is not { } friend)
        {
            OnButton(gb.Name);
            return;
        }
        switch (gb.Name)
        {
            case "del_btn":
                UnFriend(friend.rid);
                break;
            case "flower":
                SendFlowerTo(friend);
                break;
            case "chat":
                StartChatWith(friend);
                break;
            case "more":
                PopMenuWith(friend, gb);
                break;
            // On Android and iOS the condition fails and the click does nothing.
            case "label_btn" when Version.Device is not (DevicePlatform.Android or DevicePlatform.Ios):
                SendNetRequest(CS_CMD.CS_LOGIC_CMD_CLIENT_LUA, new() { clientLuaReq = new() { cmd = "invite_fk", body = "{count=1}" } }, null);
                break;
        }
    }

    /// <summary>
    /// Records the closing before the base class carries it out. The background button comes here
    /// too, through OnButton.
    /// </summary>
    public override void HandleClickBtnClose()
    {
        const int Closed = 1800002;
        GameAnalyzeSys.Instance.AddDataPacket(Closed);
        base.HandleClickBtnClose();
    }

    protected override void PreCreateWindow()
    {
        base.PreCreateWindow();
        // InitWindowDetail fetches this module by its type to hook up the three tabs.
        RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_onlineFriendLab, m_onlineFriendNum, m_ScrollViewTrans) = (GetTrans("FriendOnline"), GetTrans("FriendNum"), GetTrans("ScrollView"));
        m_friendItem = ResourceMgr.InitAsset(RessType.RT_UIItem, m_prefabName, RessStorgeType.RST_Never) as Node;
        // Done at creation, not at each opening, so the handlers can also be called while the
        // window is closed.
        InitEventHandlers();
    }

    private static void UnFriend(long rid) => Friends.SendDelFriend(rid);

    private static CRoleInfo RoleOf(FriendInfo friend) => new(friend.rid, friend.name, friend.level, friend.avatar, 1, friend.vip, friend.break_state_level);

    private static void PopMenuWith(FriendInfo friend, Node trans)
    {
        var role = RoleOf(friend);
        (role.m_isOnline, role.m_guildName, role.m_guildId) = (friend.is_online == 1, friend.gname ?? "", friend.gid);
        // The data has to be in the pool before the window opens, as OpenWindow is told only which
        // window it is.
        UITempDataPool.InsetData(EnumUITempData.ETD_WatchPeople, new CWatchPeopleData(trans, role, -1, null));
        OpenWindow(TarvoWindowEnum.watch_people_ui_window);
    }

    private static void OpenPopUp(int packet, TarvoWindowEnum window)
    {
        GameAnalyzeSys.Instance.AddDataPacket(packet);
        OpenWindow(window);
    }

    /// <summary>The first level of patrons that may have more friends than the player, and how many more.</summary>
    private static (int Level, int More)? NextRaise()
    {
        if (WrapSys.GetCurVIP() is not { } present)
        {
            return null;
        }
        var next = WrapSys.GetNextVIPByCurVIP(present.ID);
        // Skips levels that bring no gain. If the player may have 20 friends and the next levels
        // allow 20, 20 and 30, the third is returned, with 10 more.
        while (next != null && next.friendNum <= present.friendNum)
        {
            // The highest level ends the search, since there is none after it to look up.
            next = next.ID == VipSys.Instance.GetMaxVipLv() ? null : WrapSys.GetNextVIPByCurVIP(next.ID);
        }
        return next == null ? null : (next.ID, next.friendNum - present.friendNum);
    }

    private void InitEventHandlers()
    {
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshFriendList, OnListChanged);
        EventSys.Instance.AddHandler(Event.UI_Msg_ReachFlowerWindow, OnReachFlowers);
        EventSys.Instance.AddHandler(Event.UI_Msg_FriendWindowClose, OnWindowClose);
    }

    /// <summary>
    /// Draws only once the answer has replaced the list, and by then the window may be closed or
    /// destroyed. The sync raises no refresh event of its own, so this does not go round in
    /// circles.
    /// </summary>
    private void OnListChanged() => Friends.SyncFriendListFromServer(() =>
    {
        if (!Node.IsDestroyed && m_open)
        {
            refreshWindow();
        }
    });

    private void OnReachFlowers() => OpenWindow(TarvoWindowEnum.sendflowers_record_ui_window, 1);

    /// <summary>
    /// Restarts the movement of the flower window, if that window exists and is active.
    /// </summary>
    private void OnWindowClose()
    {
        if (TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.sendflowers_record_ui_window)?.Node is { Active: true } flowers)
        {
            TryGetTrans(flowers, "move_root")?.GetBelow<Tween>()?.Restart();
        }
    }

    private void InitWindowDetail()
    {
        var tabs = GetModuleByType(ModuleType.CommonBackgroundModule) as CommonBackgroundModule;
        // Tabs 1 to 3 arrive in OnButton as step1 to step3, so tabs and plain buttons share one
        // switch.
        Array.ForEach([1, 2, 3], step => tabs?.SetPreClickCB(step, _ => OnButton($"step{step}")));
        // Leads to OnListChanged, which asks the server for the list.
        EventSys.Instance.AddEventNow(Event.UI_Msg_RefreshFriendList);
        Friends.SendBlackListRoleIsOnLineReq();
        EventSys.Instance.AddEvent(Event.PlayHasFlower99FX, true);
        SetActive("TipsLabel", true);
        SetLabel(GetTrans("FriendNum1"), "");
        // Undone in InitWindow when the window closes.
        RedPointSys.Instance.BindGraphNodeTrans(RedPointSys.MainGraph, FriendSys.Dot, GetTrans("ico_friends"), true);
        // Shows the friends already known, without waiting for the server's answer.
        refreshWindow();
    }

    private void refreshWindow()
    {
        UpdateOnlineFriendNum();
        // A copy: who comes and goes changes the order, and a button must mean whom its row shows.
        m_friendList = [.. Friends.GetFriendList()];
        // The numbers above are already updated at this point; only the rows are left out.
        if (m_ScrollViewTrans == null || m_friendItem == null)
        {
            Log.Error("friend window ScrollView == null");
            return;
        }
        // The list view is set up at the first refresh. Later ones only hand it a new count.
        if (m_scrollView == null)
        {
            m_scrollView = TarvoLimitScrollView.GetOrAddLimitScr(m_ScrollViewTrans);
            m_scrollView.Init(m_ScrollViewTrans, m_friendItem, FriendItemDataBinding, null, null, m_ItemSize, new(1, 5), LimitScrollViewDirection.SVD_Vertical);
        }
        // The list and the tip exclude each other: with no friends, the tip takes its place.
        SetActive(m_ScrollViewTrans, m_friendList.Count > 0);
        SetActive("TipsLabel", m_friendList.Count == 0);
        SetLabel(GetTrans("TipsLabel"), TextData.GetText((int)EnumText.ET_NOFRIENDTOADD));
        // Comes after the copy has been replaced, because the rows are filled from it by index.
        m_scrollView.InitItemCount(m_friendList.Count);
        TriggerNewPlayerGuideUIWindow();
    }

    private void UpdateOnlineFriendNum()
    {
        const int FriendsText = 1100017, MoreText = 8560;
        SetLabel(m_onlineFriendLab, TextData.GetText(FriendsText));
        SetLabel(m_onlineFriendNum, $"{Friends.GetFriendList().Count}/{Friends.GetMaxFriendNum()}");
        // When no higher level raises the limit the text is null. Otherwise it names the level and
        // the gain, such as level 5 and 10 more.
        SetLabelActive(GetTrans("vip"), NextRaise() is var (level, more) ? TextData.GetText(MoreText, $"{level}", $"{more}") : null);
    }

    /// <summary>
    /// Fills the row for one index of the copy; an index beyond its end leaves the row untouched.
    /// </summary>
    private void FriendItemDataBinding(Node trans, int index)
    {
        if (m_friendList.ElementAtOrDefault(index) is not { } friend)
        {
            return;
        }
        // Renewed at every filling, since Click learns from the name whom the row shows.
        trans.Name = m_prefabName + index;
        SetLabel(GetTrans(trans, "name"), "[f6f5ff]" + TextMarkup.Defuse(friend.name));
        SetLabel(GetTrans(GetTrans(trans, "zdl"), "value"), friend.fight);
        SetLabel(GetTrans(GetTrans(trans, "charm"), "value"), friend.charm);
        SetLabel(GetTrans(GetTrans(trans, "level"), "number"), friend.level);
        SetActive(TryGetTrans(trans, "unban_btn"), false);
        SetActive(GetTrans(trans, "ico_return"), TimerSys.Instance.GetCurrentDateTimeLong() < friend.goback_end_time);
        SetSprite(GetTrans(trans, "Icoframe"), GetHeadByAvatar(friend.avatar, false));
        // Any friend who is not online gets a grey head.
        SetGray(GetTrans(trans, "Icoframe"), friend.is_online != 1);
        SetActive(GetTrans(GetTrans(trans, "menuico"), "mark"), CSendFlowersSys.Instance.CheckIsSend(friend.rid));
        SetActive(GetTrans(trans, "partner"), friend.rid == partnerRid);
        // Only the partner has an online mark; for the others the grey head has to tell.
        SetActive(GetTrans(trans, "online"), friend.rid == partnerRid && friend.is_online == 1);
    }

    /// <summary>
    /// Takes names both from clicks outside the rows and from the tabs. A name without a case does
    /// nothing.
    /// </summary>
    private void OnButton(string name)
    {
        const int Adds = 1801103, Answers = 1801102, Releases = 1801101;
        switch (name)
        {
            case "bg":
                HandleClickBtnClose();
                break;
            case "step1":
                // This is the window's own tab, so it only draws the list again.
                refreshWindow();
                break;
            case "step2":
                SendFlowerTo(null);
                break;
            case "step3":
                CloseSelf();
                OpenWindow(TarvoWindowEnum.Email_ui_window);
                break;
            case "AddFriend":
                OpenPopUp(Adds, TarvoWindowEnum.FriendAdd_ui_window);
                break;
            case "FriendApply":
                OpenPopUp(Answers, TarvoWindowEnum.FriendApplication_ui_window);
                break;
            case "BlackList":
                OpenPopUp(Releases, TarvoWindowEnum.FriendBlackList_ui_window);
                break;
        }
    }

    /// <param name="friend">Without one, the flowers that the player has got are shown.</param>
    private void SendFlowerTo(FriendInfo? friend)
    {
        // Checked before CloseSelf, so a player whose level is too low keeps this window open.
        if (CAccMgr.Instance.Level < CSendFlowersSys.OpenLevel)
        {
            ShowTips(TextData.GetText(EnumText.ET_FlowersFromLevel) + CSendFlowersSys.OpenLevel + TextData.GetText(EnumText.ET_Dot));
            return;
        }
        CloseSelf();
        // State 1 goes with a chosen friend, state 0 with none, and only the latter opens with
        // animation.
        OpenWindow(TarvoWindowEnum.sendflowers_record_ui_window, friend == null ? 0 : 1, friend, animated: friend == null);
    }

    private void StartChatWith(FriendInfo friend)
    {
        const float Pause = 0.2f;
        var (chat, role) = (CChatSys.Instance, RoleOf(friend));
        // The role has to be in the private chat list before its index there is looked up.
        chat.AddPrivateChatRole(role);
        (ChatMainWindow.m_select_privateBtn_index, ChatMainWindow.m_select_privateChat_roleID) = (chat.GetRoleIndexInList(friend.rid), friend.rid);
        chat.setCurSelectRoleInfoFromOther(role);
        CloseSelf();
        OpenWindow(TarvoWindowEnum.primary_ui_window, 1);
        // The chat opens 0.2 seconds after the primary window, with the chosen partner already set
        // in the static fields above.
        TimerSys.Instance.AddTimerEventByLeftTime(() => OpenWindow(TarvoWindowEnum.chat_ui_window, 1), Pause);
    }
}
