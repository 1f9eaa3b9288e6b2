namespace Client;

/// <summary>Those of whom the player wants to hear nothing.</summary>
public sealed class FriendBlackListWindow : FriendPopWindownBase
{
    private List<FriendInfo> m_blackList = [];
    private TarvoLimitScrollView? m_scrollView;

    protected override void Opened(int state) => InitWindowDetail();

    public void InitWindowDetail() => RefreshBlackListWindow();

    public void ClearBlackList() => RemoveFromBlackList(m_blackList);

    /// <summary>Who was no friend before is gone again when the list of friends has been fetched.</summary>
    public void RemoveFromBlackList(List<FriendInfo> unblackFriends)
    {
        CSFriendsUnblack request = new();
        request.rid.AddRange(unblackFriends.Select(hero => hero.rid));
        SendNetRequest(CS_CMD.CS_LOGIC_CMD_FRIENDS_UNBLACK, new() { friendsUnblack = request }, _ =>
        {
            foreach (var hero in unblackFriends)
            {
                Friends.RemoveBlackList(hero.rid);
                Friends.AddFriend(hero);
            }
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFriendList);
            RefreshBlackListWindow();
        });
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshBlackList, OnChanged);
    }

    protected override void OnButton(Node gb)
    {
        if (gb.Name == "clearAllBtn")
        {
            ClearBlackList();
        }
        else if (gb.Name == "remove" && m_blackList.ElementAtOrDefault(IndexFromItemName(gb.Parent?.Name)) is { } hero)
        {
            RemoveFromBlackList([hero]);
        }
    }

    private void OnChanged() => RefreshBlackListWindow();

    private void RefreshBlackListWindow()
    {
        m_blackList = [.. Friends.GetBlackList()];
        SetLabel(GetTrans("BlackListNum"), m_blackList.Count);
        SetActive("empty", m_blackList.Count == 0);
        (m_scrollView ??= MakeList(ShowHero)).InitItemCount(m_blackList.Count);
    }

    private void ShowHero(Node card, int index)
    {
        if (m_blackList.ElementAtOrDefault(index) is { } hero)
        {
            card.Name = ItemNameFroIndex(index);
            FriendAddItemBindFriendInfo(card, hero, "remove");
            SetGray(GetTrans(card, "headico"), Friends.CheckBlackListRoleIsOnLine(hero.rid));
        }
    }
}
