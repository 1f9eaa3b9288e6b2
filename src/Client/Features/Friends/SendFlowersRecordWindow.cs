using System.Text;

namespace Client;

/// <summary>At the left the flowers that the player has got, or those he may give to; at the right the chosen hero, and the three bunches.</summary>
public sealed class SendFlowersRecordWindow : WindowRoot
{
    public const int YouText = 400276;

    private const string m_flowersRecordItemName = "flowers_record_item";
    private const TarvoWindowEnum RaceResult = TarvoWindowEnum.saima_jiesuan_ui_window;
    private const int KindTexts = 3705, HeadingTexts = 4032190;

    private readonly Vector2 m_flowersRecordItemScale = new(0, 110);
    private readonly StringBuilder m_stringBuilder = new();
    private readonly List<FriendInfo> m_totalFriendList = [];
    private Node m_flowersRecordItem = null!;
    private Node? m_txt_no_flower, m_scrollView, m_tabRecord, m_tabSend, m_remain_time, m_charmNum, m_right, m_rewardPreview, m_flowerRevHistroy;
    private TarvoScollView? m_flowersRecordScrollView;
    private ScrollView? m_flowerRevScrollView;
    private FlowerRecordTab m_currentTab;
    private FlowerRecvInfo? m_selectedRecInfo;
    private FriendInfo? m_SelectedFriend;
    private Dictionary<int, CSendFlowersSys.CFlowerItem> flowerDataList = [];
    private bool m_isFree, m_needReturnSaiMa;

    /// <summary>Whose flowers the text at the right tells of.</summary>
    private long _historyOf;

    public enum FlowerRecordTab
    {
        RevRecord,
        FriendList,
    }

    protected override bool IsFullCoverage => true;

    private static CSendFlowersSys Flowers => CSendFlowersSys.Instance;

    private bool ListsFriends => m_currentTab == FlowerRecordTab.FriendList;

    private CRoleInfo? Target => ListsFriends
        ? m_SelectedFriend is { } friend ? new(friend.rid, friend.name, 0, friend.avatar, 0, 0, 0) : null
        : m_selectedRecInfo is { } record ? new(record.rid, record.name, 0, record.avatar, 0, 0, 0) : null;

    public override void InitWindow(bool open, int state, bool animated, object? parameters)
    {
        if (open && state == (int)FlowerRecordTab.FriendList && parameters is FriendInfo friend)
        {
            m_SelectedFriend = friend;
        }
        base.InitWindow(open, state, animated, parameters);
    }

    protected override void Opened(int state)
    {
        const int Opened = 1802001;
        var tabs = GetModuleByType(ModuleType.CommonBackgroundModule) as CommonBackgroundModule;
        Array.ForEach([1, 3], step => tabs?.SetPreClickCB(step, _ => Leave($"step{step}")));
        GameAnalyzeSys.Instance.AddDataPacket(Opened);
        m_currentTab = (FlowerRecordTab)state;
        InitWindowDetail();
        Flowers.setNotSeeFlower(false);
        if (m_needReturnSaiMa = TarvoWindowMgr.Instance!.CheckWindowOpen(RaceResult))
        {
            TarvoWindowMgr.Instance.SetWindowStatus(RaceResult, false);
        }
    }

    protected override void Closed(int state)
    {
        const int RaceResultAgain = 10;
        (m_SelectedFriend, m_selectedRecInfo, _historyOf) = (null, null, 0);
        if (m_needReturnSaiMa)
        {
            m_needReturnSaiMa = false;
            OpenWindow(RaceResult, RaceResultAgain);
        }
    }

    public void SwitchToTab(FlowerRecordTab tab)
    {
        if (tab != m_currentTab)
        {
            m_currentTab = tab;
            InitWindowDetail();
        }
    }

    public void handleSendFlowers(int type) => sendFlowersToSelectTarget(type);

    public override void Click(Node gb)
    {
        const int Records = 1802101, Heroes = 1802102, Prizes = 1802103;
        switch (gb.Name)
        {
            case "bg":
                HandleClickBtnClose();
                break;
            case "tabRecord" or "tabSend":
                GameAnalyzeSys.Instance.AddDataPacket(gb.Name == "tabRecord" ? Records : Heroes);
                SwitchToTab(gb.Name == "tabRecord" ? FlowerRecordTab.RevRecord : FlowerRecordTab.FriendList);
                break;
            case "btn_checkReward":
                GameAnalyzeSys.Instance.AddDataPacket(Prizes);
                Flowers.ReqSendFlowersData(() => OpenWindow(TarvoWindowEnum.charm_reward_ui_window, 0, gb));
                break;
            case "btn_choose1" or "btn_choose2" or "btn_choose3":
                var kind = gb.Name[^1] - '0';
                GameAnalyzeSys.Instance.AddDataPacket(Prizes + kind);
                handleSendFlowers(kind);
                break;
            default:
                SelectRow(gb.Name == "btn_retreat" ? gb.Parent! : gb);
                break;
        }
    }

    public override void HandleClickBtnClose()
    {
        const int Closed = 1802002;
        GameAnalyzeSys.Instance.AddDataPacket(Closed);
        base.HandleClickBtnClose();
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_flowersRecordItem = (Node)ResourceMgr.InitAsset(RessType.RT_UIItem, m_flowersRecordItemName, RessStorgeType.RST_Never)!;
        m_txt_no_flower = GetTrans("txt_no_flower");
        m_scrollView = GetTrans("ScrollView");
        m_tabRecord = GetTrans("tabRecord");
        m_tabSend = GetTrans("tabSend");
        (m_remain_time, m_charmNum, m_right) = (GetTrans("remain_time"), GetTrans("charm_num"), GetTrans("right"));
        (m_rewardPreview, m_flowerRevHistroy) = (GetTrans(m_right, "rewardPerview"), GetTrans(m_right, "recordTextView"));
        m_flowerRevScrollView = m_flowerRevHistroy?.Parent?.Get<ScrollView>();
        SetScrollViewDirect(m_flowerRevScrollView?.Node, true);
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshRecvSendFlowersMsg, OnNews);
        EventSys.Instance.AddHandler(Event.UI_Msg_FlowerNewMsg, OnNews);
    }

    private static string NameOf(int kind) =>
        GetColorStrByFlowerIndex(kind) + (kind is >= CSendFlowersSys.One and <= CSendFlowersSys.NinetyNine ? TextData.GetText(KindTexts + kind) : "");

    /// <summary>The first level of patrons whose free gift is of a kind; 0 if there is none.</summary>
    private static int PatronFor(int kind)
    {
        IEnumerable<VIP> rows = TableLoader.Instance.All<VIP>();
        foreach (var smaller in Enumerable.Range(1, kind))
        {
            rows = rows.SkipWhile(row => row.flowertype != smaller);
        }
        return rows.FirstOrDefault()?.ID ?? 0;
    }

    private void Leave(string step)
    {
        if (step == "step1")
        {
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFriendList);
        }
        CloseSelf(false);
        OpenWindow(step == "step3" ? TarvoWindowEnum.Email_ui_window : TarvoWindowEnum.Friend_ui_window, animated: false);
    }

    private void OnNews()
    {
        if (m_open)
        {
            Flowers.setNotSeeFlower(false);
            InitWindowDetail();
        }
    }

    private void InitWindowDetail()
    {
        const int RewardedGifts = 110003;
        var friends = FriendSys.Instance;
        m_totalFriendList.Clear();
        if (m_SelectedFriend != null && !friends.IsInFriendList(m_SelectedFriend.rid))
        {
            m_totalFriendList.Add(m_SelectedFriend);
        }
        m_totalFriendList.AddRange(friends.GetFriendList());
        friends.m_totalFriendList.Clear();
        friends.m_totalFriendList.AddRange(m_totalFriendList);
        if (ListsFriends)
        {
            m_SelectedFriend ??= m_totalFriendList.FirstOrDefault();
        }
        else
        {
            m_selectedRecInfo ??= Flowers.getSortFlowerItemList().FirstOrDefault();
        }
        var left = Flowers.getRemainTimes();
        SetLabel(m_remain_time, $"{(left < 1 ? "[f82b2b]" : "[4be432]")}{left}/{ConstantsData.GetIntValue(RewardedGifts)}");
        SetLabel(m_charmNum, Flowers.getMyCharm());
        ShowList();
        RequestTarget();
    }

    private void ShowList()
    {
        const int NoFlowersText = 400281;
        var records = Flowers.getSortFlowerItemList();
        m_flowersRecordScrollView ??=
            new(m_scrollView, m_flowersRecordItem, m_flowersRecordItemScale, ScrollViewDirection.SVD_Vertical) { m_noClickWhileDrag = false };
        Mark(m_tabRecord, !ListsFriends);
        Mark(m_tabSend, ListsFriends);
        SetActive(m_txt_no_flower, !ListsFriends && records.Count == 0);
        SetLabel(m_txt_no_flower, TextData.GetText(NoFlowersText));
        SetActive("no_friend", ListsFriends && m_totalFriendList.Count == 0);
        foreach (var (index, row) in m_flowersRecordScrollView.GetScrollView(ListsFriends ? m_totalFriendList.Count : records.Count).Index())
        {
            row.Name = m_flowersRecordItemName + index;
            SetActive(GetTrans(row, "record_section"), !ListsFriends);
            SetActive(GetTrans(row, "btn_retreat"), !ListsFriends);
            SetActive(GetTrans(row, "friend_section"), ListsFriends);
            SetActive(GetTrans(row, "txt_lv"), ListsFriends);
            if (ListsFriends)
            {
                ShowFriend(row, m_totalFriendList[index]);
            }
            else
            {
                ShowRecord(row, records[index]);
            }
        }
    }

    private void Mark(Node? node, bool isSelected) => ShowChosen(node, isSelected, other: "unSelect");

    private void ShowFriend(Node row, FriendInfo friend)
    {
        SetSprite(GetTrans(row, "head"), GetHeadByAvatar(friend.avatar, false));
        SetLabel(GetTrans(row, "txt_lv"), friend.level);
        SetLabel(GetTrans(row, "txt_friend_name"), TextMarkup.Defuse(friend.name));
        SetLabel(GetTrans(row, "txt_charm_value"), friend.charm);
        SetActive(GetTrans(row, "btn_hasSend"), Flowers.CheckIsSend(friend.rid));
        Mark(row, friend.rid == m_SelectedFriend?.rid);
    }

    private void ShowRecord(Node row, FlowerRecvInfo record)
    {
        const int GaveText = 3727;
        var isReturned = Flowers.CheckIsSend(record.rid) || record.rebase == 1;
        SetSprite(GetTrans(row, "head"), GetHeadByAvatar(record.avatar, false));
        SetLabel(GetTrans(row, "txt_sender_name"), TextMarkup.Defuse(record.name));
        SetLabel(GetTrans(row, "txt_flower_info"), TextData.GetText(GaveText, NameOf(record.flower_id)));
        SetLabel(GetTrans(row, "txt_flower_time"), TarvoUITools.ReadableStrFromTime(record.time));
        SetActive(GetTrans(row, "btn_hasReturn"), isReturned);
        SetActive(GetTrans(row, "btn_return"), !isReturned);
        Mark(row, m_selectedRecInfo is { } chosen && (record.rid, record.time, record.flower_id) == (chosen.rid, chosen.time, chosen.flower_id));
    }

    private void SelectRow(Node row)
    {
        if (TarvoUITools.NumberAfter(row, m_flowersRecordItemName) is not { } index)
        {
            return;
        }
        if (ListsFriends)
        {
            m_SelectedFriend = m_totalFriendList.ElementAtOrDefault(index);
        }
        else
        {
            m_selectedRecInfo = Flowers.getSortFlowerItemList().ElementAtOrDefault(index);
        }
        foreach (var other in row.Parent!.Children.Where(other => TarvoUITools.NumberAfter(other, m_flowersRecordItemName) != null))
        {
            Mark(other, other == row);
        }
        RequestTarget();
    }

    private void RequestTarget()
    {
        if (Target is not { } target)
        {
            ShowRight(false);
            return;
        }
        // It takes nothing, so it need not wait for the answer about another row, which nobody wants any more.
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_SENDFLOWERS_OPP_RECEIVE, new() { sendflowersOppreceiveReq = new() { rid = target.m_roleId } },
            answer => IfStill(() => OnTarget(answer)),
            () => IfStill(() =>
            {
                Flowers.setNetErr();
                ShowRight(false);
            }));

        void IfStill(Action show)
        {
            if (m_open && Target?.m_roleId == target.m_roleId)
            {
                show();
            }
        }
    }

    private void ShowRight(bool isShown)
    {
        SetActive(m_right, isShown);
        SetActive("nobody", !isShown);
    }

    private void OnTarget(SCPackage answer)
    {
        if (answer.body?.sendflowersOppreceiveRsp is { } hero)
        {
            Flowers.setRetAvatarId(hero.avatar);
            Flowers.setCharmValue(hero.curcharm_value);
            Flowers.setSendName(hero.name);
            Flowers.setSenderLevel(hero.level);
            Flowers.setShowDataList(hero.info);
            ReloadRightView();
        }
    }

    private void ReloadRightView()
    {
        const int GaveText = 3739, NothingYetText = 4032036, ForText = 4032037;
        ShowRight(Target != null);
        if (Target is not { } target)
        {
            return;
        }
        var name = TextMarkup.Defuse(target.m_roleName);
        m_stringBuilder.Clear().AppendJoin('\n', Flowers.getShowFlowersInfo().Select(line => TextData.GetText(
            GaveText, line.rid == CAccMgr.Instance.RID ? TextData.GetText(YouText) : TextMarkup.Defuse(line.name), name, NameOf(line.flower_id),
            TarvoUITools.ReadableStrFromTime(line.time))));
        SetLabel(m_flowerRevHistroy, m_stringBuilder.Length > 0 ? m_stringBuilder.ToString() : TextData.GetText(NothingYetText, name));
        if (_historyOf != target.m_roleId)
        {
            _historyOf = target.m_roleId;
            ResetScrollViewPosition(m_flowerRevScrollView?.Node);
        }
        SetLabel(GetTrans("target_name"), TextData.GetText(ForText, name));
        (flowerDataList, m_isFree) = (Flowers.getDatalist(), Flowers.IsSendNineNineFlowerFirst());
        foreach (var kind in flowerDataList.Values)
        {
            var slot = GetTrans(m_rewardPreview, $"flower_{kind.m_ID}");
            ShowPrice(slot, kind);
            ShowReward(slot, kind, Flowers.getRemainTimes() >= 1 && !Flowers.CheckIsSend(target.m_roleId));
        }
    }

    private void ShowPrice(Node? slot, CSendFlowersSys.CFlowerItem kind)
    {
        const int FreeText = 400266, FreeNineText = 8556, FreeNinetyNineText = 8557;
        var (id, freeKind) = (kind.m_ID, VipSys.Instance.GetCurrentVip()?.flowertype ?? 0);
        var isFree = m_isFree && id == freeKind;
        SetLabel(GetTrans(slot, "txt_flower_num"), TextData.GetText(HeadingTexts + id));
        SetActive(TryGetTrans(slot, "ico_lock"), false);
        SetActive(GetTrans(slot, "ico_money"), !isFree);
        SetSprite(GetTrans(slot, "ico_money"), GetResItem(kind.m_costId)?.icon1);
        SetLabel(GetTrans(slot, "txt_money_num"), kind.m_costNum);
        SetLabelActive(GetTrans(slot, "label_free"), isFree ? TextData.GetText(FreeText) : null);
        SetLabelActive(
            GetTrans(slot, "tips_flower"),
            id > CSendFlowersSys.One && freeKind < id
                ? TextData.GetText(id == CSendFlowersSys.Nine ? FreeNineText : FreeNinetyNineText, $"{PatronFor(id)}") : null);
    }

    private void ShowReward(Node? slot, CSendFlowersSys.CFlowerItem kind, bool isRewarded)
    {
        const int NoRewardText = 3733;
        SetActive(GetTrans(slot, "reward"), isRewarded);
        SetLabelActive(GetTrans(slot, "txt_noreward"), isRewarded ? null : TextData.GetText(NoRewardText));
        foreach (var (item, (icon, number)) in kind.m_reward.Zip([("ico_power", "txt_power_num"), ("ico_huaban", "txt_huaban_num")]))
        {
            SetSprite(GetTrans(slot, icon), GetResItem(item.id)?.icon1);
            SetLabel(GetTrans(slot, number), $"X{item.num}");
        }
    }

    private void sendFlowersToSelectTarget(int kind)
    {
        const int OncePerDayText = 3728, MakeUp = 2;
        if (Target is not { m_roleName.Length: > 0 } target || Flowers.getFlowerMesById(kind) is not { } bunch)
        {
            return;
        }
        void Confirm()
        {
            Flowers.setSendFlowerId(kind);
            OpenWindow(TarvoWindowEnum.sendflowers_sec_ui_window, 0, new SendFlowersSecWindow.FlowerSecInfo(kind, target.m_roleId, target.m_roleName));
        }
        if (Flowers.CheckIsSend(target.m_roleId) && kind != CSendFlowersSys.NinetyNine)
        {
            ShowTips(OncePerDayText);
        }
        else if (m_isFree)
        {
            Confirm();
        }
        else if (kind == CSendFlowersSys.One)
        {
            CoinNeedExchange(bunch.m_costNum, Confirm);
        }
        else
        {
            TarvoTools.DiamondIsNeedBuqi(bunch.m_costNum, (_, _) => Confirm(), MakeUp);
        }
    }
}
