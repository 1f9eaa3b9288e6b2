namespace Client;

/// <summary>Those who ask to be the player's friends.</summary>
public sealed class FriendApplicationWindow : FriendPopWindownBase
{
    private TarvoLimitScrollView? m_scrollView;
    private List<SCFriendsInvite> m_friendInviteList = [];
    private Node? checkTrans;
    private bool isAutoAccept, isFirstEnter = true;

    public override void InitWindow(bool open, int state)
    {
        EventSys.Instance.AddEventNow(Event.UI_Msg_RefreshNewFriendBtn, 0);
        base.InitWindow(open, state);
        if (open)
        {
            InitWindowDetail();
        }
    }

    public void InitWindowDetail() => InitAddFriendView();

    public override void SetScrollViewCanDrag(bool canDrag)
    {
        base.SetScrollViewCanDrag(canDrag);
        m_scrollView?.SetCanDrag(canDrag);
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        checkTrans = GetTrans("check", "ico");
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshFriendApplicationWindow, OnInvited);
    }

    protected override void OnButton(Node gb)
    {
        switch (gb.Name)
        {
            case "accept":
                AcceptInvite(gb.Parent?.Name);
                break;
            case "refuse":
                RefuseInvite(gb.Parent?.Name);
                break;
            case "acceptAllBtn":
                AddAllInvite();
                break;
            case "refuseAllBtn":
                DeleteAllInvite();
                break;
            case "ico" or "check":
                HandleAcceptFriendsAuto();
                break;
        }
    }

    private static void Respond(IEnumerable<SCFriendsInvite> invites, bool accepts, Action done, NetMsgFailCallBack? failed = null)
    {
        CSFriendsInviteRespond request = new() { respond = accepts ? 1 : 0 };
        request.rids.AddRange(invites.Select(invite => invite.rid));
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_FRIENDS_RESPOND, new() { friendsRespond = request }, _ => done(), failed);
    }

    /// <summary>Tells the player if there is none.</summary>
    private static bool HasRoom()
    {
        if (Friends.IsFull)
        {
            ShowTips((int)CS_ERRNO.ERROR_FRIENDS_NUM_LIMIT);
        }
        return !Friends.IsFull;
    }

    private void OnInvited() => InitAddFriendView();

    private void InitAddFriendView()
    {
        if (Node.IsDestroyed || !m_open)
        {
            return;
        }
        if (isFirstEnter)
        {
            (isAutoAccept, isFirstEnter) = (Friends.isAutoAccept, false);
            SetActive(checkTrans, isAutoAccept);
        }
        Friends.ReadInviteRecords();
        m_scrollView ??= MakeList(ShowInvite);
        m_friendInviteList = [.. Friends.GetInviteList()];
        SetActive(m_tipsLabel, m_friendInviteList.Count == 0);
        SetLabel(m_tipsLabel, TextData.GetText((int)EnumText.ET_NOFRIENDADD));
        SetActive(m_scrollView.Node, m_friendInviteList.Count > 0);
        m_scrollView.InitItemCount(m_friendInviteList.Count);
        SetGray(m_acceptAllBtn, m_friendInviteList.Count == 0);
        SetGray(m_refuseAllBtn, m_friendInviteList.Count == 0);
    }

    private void ShowInvite(Node card, int index)
    {
        if (m_friendInviteList.ElementAtOrDefault(index) is { } hero)
        {
            card.Name = ItemNameFroIndex(index);
            FriendAddItemBindFriendInfo(
                card, new()
                {
                    name = hero.name,
                    level = hero.level,
                    fight = hero.fight,
                    charm = hero.charm,
                    avatar = hero.avatar,
                    goback_end_time = hero.goback_end_time
                },
                "accept", "refuse");
        }
    }

    private void AcceptInvite(string? parentname)
    {
        if (m_friendInviteList.ElementAtOrDefault(IndexFromItemName(parentname)) is not { } invite || !HasRoom())
        {
            return;
        }
        void Drop()
        {
            Friends.RemoveFromeSearchList(invite.rid);
            Friends.RemoveFromInvitedList(invite.rid);
            InitAddFriendView();
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFriendList);
        }
        Respond([invite], true, Drop, Drop);
    }

    private void RefuseInvite(string? parentname)
    {
        if (m_friendInviteList.ElementAtOrDefault(IndexFromItemName(parentname)) is { } invite)
        {
            Respond([invite], false, () =>
            {
                Friends.RemoveFromInvitedList(invite.rid);
                InitAddFriendView();
            });
        }
    }

    private void AddAllInvite()
    {
        if (m_friendInviteList.Count > 0 && HasRoom())
        {
            Respond(m_friendInviteList, true, () =>
            {
                Log.Info("recv OK");
                DropAll();
                EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFriendList);
            });
        }
    }

    private void DeleteAllInvite()
    {
        if (m_friendInviteList.Count > 0)
        {
            Respond(m_friendInviteList, false, DropAll);
        }
    }

    private void DropAll()
    {
        Friends.GetInviteList().Clear();
        InitAddFriendView();
        FriendSys.RefreshDot();
    }

    private void HandleAcceptFriendsAuto()
    {
        SetActive(checkTrans, Friends.isAutoAccept = isAutoAccept = checkTrans?.OwnActive != true);
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_FRIENDS_SET_AUTOACCEPT, new() { friendsSetAutoAccept = new() { isAutoAccept = isAutoAccept } }, null);
    }
}
