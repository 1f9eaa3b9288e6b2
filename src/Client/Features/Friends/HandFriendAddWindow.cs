/*
 * Shows heroes on cards, found by name or picked by the server, and sends them friend requests.
 * Search and random batch both store their result in FriendSys and then call
 * refreshSearchFriendView, which copies it and names each card by its index. AddOtherFriend goes
 * the other way, from the button's parent to the index and the hero in that copy.
 */
namespace Client;

/// <summary>Finds heroes by name or by chance, and asks them to be friends.</summary>
public sealed class HandFriendAddWindow : FriendPopWindownBase
{
    private Label? m_cmdLabel;
    private TextField? m_cmdInput;
    private TarvoScollView? m_SearchscrollView;
    private List<FriendInfo> m_searchList = [];

    protected override void Opened(int state) => InitWindowDetail();

    /// <summary>
    /// Looks for the name that refreshSearchFriendView gives a card, so the cards have to be drawn
    /// first.
    /// </summary>
    public Node? GetAddBtnForGuide(int index) => TryGetTrans(TryGetTrans(Node, ItemNameFroIndex(index)), "add");

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_cmdLabel, m_cmdInput) = (GetTrans("input_cmd", "cmd_label")?.Get<Label>(), GetTrans("input_cmd")?.Get<TextField>());
        // Submitting the text starts the same search as SearchBtn.
        m_cmdInput?.Submitted = SearchClick;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        m_SearchscrollView?.UpdateProgressBar();
    }

    protected override void OnButton(Node gb)
    {
        switch (gb.Name)
        {
            case "SearchBtn":
                SearchClick();
                break;
            case "nextBatchBtn":
                loadRandomFriendsRecommendation(true);
                break;
            case "add":
                AddOtherFriend(gb);
                break;
        }
    }

    private void InitWindowDetail()
    {
        Array.ForEach([m_addFriendTitle, m_searchBar, m_scrollBg, m_nextBatchBtn, m_tipsLabel], part => SetActive(part, true));
        loadRandomFriendsRecommendation(false);
    }

    private void loadRandomFriendsRecommendation(bool refreshLocalCache)
    {
        // Earlier results are shown again unless a new batch is demanded; an empty list leads to a
        // request in either case.
        if (Friends.friendSearchResult().Count > 0 && !refreshLocalCache)
        {
            refreshSearchFriendView();
            return;
        }
        SendNetRequest(CS_CMD.CS_LOGIC_CMD_FRIENDS_RANDOM, new(), answer =>
        {
            if (answer.body?.friendsRandom is { } batch)
            {
                Friends.SetSearchList(batch.result);
                refreshSearchFriendView();
            }
        });
    }

    private void refreshSearchFriendView()
    {
        // An answer may arrive after the window has been closed or destroyed.
        if (Node.IsDestroyed || !m_open)
        {
            return;
        }
        // A copy: one who has become a friend meanwhile must not move the others under their buttons.
        m_searchList = [.. Friends.friendSearchResult()];
        // Made at the first refresh and then reused, which is why OnFrame allows for null.
        m_SearchscrollView ??= new(GetTrans(m_scrollBg, "ScrollView"), m_Itemprefab, m_itemSize, ScrollViewDirection.SVD_Vertical, 2);
        foreach (var (index, card) in m_SearchscrollView.GetScrollView(m_searchList.Count, true).Index())
        {
            // The index in the name is what AddOtherFriend reads back, so cards and copy must keep
            // the same order.
            card.Name = ItemNameFroIndex(index);
            FriendAddItemBindFriendInfo(card, m_searchList[index], "add");
        }
        SetActive("empty", m_searchList.Count == 0);
        TriggerNewPlayerGuideUIWindow();
    }

    private void SearchClick()
    {
        const int TooLong = 12, NobodyText = 400090;
        if (Friends.IsFull)
        {
            ShowTips((int)CS_ERRNO.ERROR_FRIENDS_NUM_LIMIT);
        }
        // Lets 1 to 11 characters through. Null, empty or longer input is rejected, and Reject
        // clears the field.
        if (m_cmdInput?.Value is not { Length: > 0 and < TooLong } name)
        {
            Reject((int)EnumText.ET_IDERROREMPTY);
            return;
        }
        void OnFound(SCPackage answer)
        {
            // When nobody is found, the cards and the stored list stay as they were.
            if (answer.body?.friendsSearch?.result is not { Count: > 0 } heroes)
            {
                ShowTips(NobodyText);
                return;
            }
            Friends.SetSearchList(heroes);
            refreshSearchFriendView();
        }
        // On failure the server's error number serves as the text id, with NobodyText if there is
        // none. The common error window is turned off because Reject shows the tip.
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_FRIENDS_SEARCH, new() { friendsSearch = new() { name = name } }, OnFound, true,
            answer => Reject(answer?.head?.errno ?? NobodyText), needPopErrWindow: false);
    }

    private void Reject(int text)
    {
        ShowTips(text);
        m_cmdLabel?.Text = "";
        m_cmdInput?.Value = "";
    }

    private void AddOtherFriend(Node gb)
    {
        // A button outside the cards gives index -1 and so no hero, and nothing is sent. The rid
        // is taken now because m_searchList may be replaced before the answer comes.
        if (m_searchList.ElementAtOrDefault(IndexFromItemName(gb.Parent?.Name)) is { rid: var rid })
        {
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_FRIENDS_ADD, new() { friendsAdd = new() { rid = rid } }, _ =>
            {
                ShowTips((int)EnumText.ET_SENDADDFRIEND);
                Friends.RemoveFromeSearchList(rid);
                // Draws those who are left, or asks for a new batch if this was the last one.
                loadRandomFriendsRecommendation(false);
            });
        }
    }
}
