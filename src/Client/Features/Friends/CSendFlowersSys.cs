namespace Client;

/// <summary>Flowers given and got, the charm that they bring, and what its ranks earn.</summary>
[RegisterSystem(typeof(CSendFlowersSys), isInitNeed: false)]
public sealed class CSendFlowersSys : TCoreSystem<CSendFlowersSys>, IInitializeable, IResetable
{
    public const string Dot = "xianhua";

    /// <summary>The kinds.</summary>
    public const int One = 1, Nine = 2, NinetyNine = 3;

    private const int KeyOffset = 100, RewardedGifts = 5, MostRecords = 30, CharmPrizes = 6;

    private readonly Dictionary<int, CFlowerItem> _kinds = [];

    /// <summary>The last rank of each bracket of prizes, and its row.</summary>
    private readonly List<int> flowerPrizeIds = [];
    private readonly List<BattlePrizeID> battlePrizeIDs = [];
    private readonly List<FlowerRecvInfo> m_sortFlowersItemList = [];
    private List<FlowerRecvInfo> m_recv_flower_Info = [];
    private List<long> m_curday_sendList = [];
    private bool isNewFlowerHas99, m_hasRequest, m_hasNetErr, m_newComing, m_hasNotSeeFlower = true, m_IsRetreat;
    private int m_curSendRoleID, m_sendFlowerId, m_myCharm, m_curRank, m_remainReward_time;

    /// <summary>How many free gifts of a patron were made today.</summary>
    private int m_nineNineFlowersSendTimes;

    /// <summary>The hero who is chosen in the window.</summary>
    private string m_sendName = "";
    private int m_senderLevel, m_avatarId, m_charm;
    private List<OppFlowerRecvInfo> m_showFlowersDataList = [];

    public static int OpenLevel => OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.SendFlower);

    public static void Report(string name)
    {
        DataEyeSys.Instance.SendCustomEvent(name);
        DataEyeSys.Instance.SendTarvoEventData("送花", name);
    }

    public void Init()
    {
        _kinds.Clear();
        foreach (var row in TableLoader.Instance.All<ResSendFlower>())
        {
            _kinds[row.ID + KeyOffset] = new(row);
        }
        battlePrizeIDs.AddRange(TableLoader.Instance.All<ResBattlePrize>().Select(row => row.ID).Where(key => key.type == CharmPrizes));
        flowerPrizeIds.AddRange(battlePrizeIDs.Select(key => key.rank));
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_SENDFLOWERS_RECEIVE_PUSH, AddNewflowersItem);
        EventSys.Instance.AddHandler(Event.SysResetEvt5AM, Reset5AMData);
        EventSys.Instance.AddHandler(Event.PlayHasFlower99FX, () =>
        {
            // They came while the player was away.
            if (isNewFlowerHas99)
            {
                Rain(NinetyNine);
            }
        });
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, Dot, checkNeedRedPoint);
    }

    public void Reset()
    {
        m_hasRequest = m_hasNetErr = m_newComing = m_IsRetreat = isNewFlowerHas99 = false;
        m_curSendRoleID = m_myCharm = m_curRank = m_remainReward_time = m_nineNineFlowersSendTimes = m_senderLevel = m_avatarId = m_sendFlowerId = m_charm = 0;
        m_sendName = "";
        m_hasNotSeeFlower = true;
        m_recv_flower_Info = [];
        m_curday_sendList = [];
        m_showFlowersDataList = [];
        m_sortFlowersItemList.Clear();
    }

    /// <summary>The kinds, each under its id plus 100.</summary>
    public Dictionary<int, CFlowerItem> getDatalist() => _kinds;

    public CFlowerItem? getFlowerMesById(int kind) => _kinds.GetValueOrDefault(kind + KeyOffset);

    public int getRemainTimes() => m_remainReward_time;

    public void subRemainTimes(int times) => m_remainReward_time = m_remainReward_time < 1 ? 0 : m_remainReward_time - times;

    public int getMyCharm() => m_myCharm;

    public void addMyCharmValue(int charm) => m_myCharm += charm;

    /// <summary>0 without one.</summary>
    public int getCurRank() => m_curRank;

    public void setCurRank(int rank) => m_curRank = rank;

    public List<FlowerRecvInfo> getSortFlowerItemList() => m_sortFlowersItemList;

    public List<FlowerRecvInfo> getRecvInfo() => m_recv_flower_Info;

    /// <summary>He has got flowers from the player today.</summary>
    public bool CheckIsSend(long roleId) => m_curday_sendList.Contains(roleId);

    public void addRoleId(long roleId) => m_curday_sendList.Add(roleId);

    /// <summary>A patron's free gift of the day is still to be had.</summary>
    public bool IsSendNineNineFlowerFirst() => m_nineNineFlowersSendTimes == 0;

    public void addNineNineFlowerSendTimes(int n) => m_nineNineFlowersSendTimes += n;

    public void updateSingleFlowerByIndex(long ID, int isRetreat) =>
        m_recv_flower_Info.FindAll(record => record.rid == ID).ForEach(record => record.rebase = isRetreat);

    public List<OppFlowerRecvInfo> getShowFlowersInfo() => m_showFlowersDataList;

    public int getShowFlowersInfoCount() => m_showFlowersDataList.Count;

    public void setShowDataList(List<OppFlowerRecvInfo> list) => m_showFlowersDataList = list;

    public void addShowFlowers(OppFlowerRecvInfo item)
    {
        m_showFlowersDataList.Add(item);
        if (m_showFlowersDataList.Count > MostRecords)
        {
            m_showFlowersDataList.RemoveAt(0);
        }
    }

    public int getRetAvatarId() => m_avatarId;

    public void setRetAvatarId(int avatar) => m_avatarId = avatar;

    public int getCharmValue() => m_charm;

    public void setCharmValue(int charm) => m_charm = charm;

    public void addCharmValue(int n) => m_charm += n;

    public string getSendName() => m_sendName;

    public void setSendName(string name) => m_sendName = name;

    public int getSenderLevel() => m_senderLevel;

    public void setSenderLevel(int level) => m_senderLevel = level;

    public int getSendFlowerId() => m_sendFlowerId;

    public void setSendFlowerId(int kind) => m_sendFlowerId = kind;

    public int getRetCurRoleId() => m_curSendRoleID;

    public void setRetCurRoleId(int roleId) => m_curSendRoleID = roleId;

    public bool getIsRetreat() => m_IsRetreat;

    public void setIsRetreat(bool isRetreat) => m_IsRetreat = isRetreat;

    public bool getNewComing() => m_newComing;

    public void setNewComing(bool isNew) => m_newComing = isNew;

    public void setNotSeeFlower(bool isUnseen)
    {
        m_hasNotSeeFlower = isUnseen;
        RefreshDot();
    }

    public bool IsPlayFlower99FX() => isNewFlowerHas99;

    public void ResetPlayFlower99FX(bool isDue) => isNewFlowerHas99 = isDue;

    /// <summary>What is known of the flowers can't be trusted.</summary>
    public bool checkNeedReq() => !m_hasRequest || m_hasNetErr;

    public void setNetErr() => m_hasNetErr = true;

    public bool checkNeedRedPoint() => CAccMgr.Instance.Level >= OpenLevel && m_newComing && m_hasNotSeeFlower;

    public List<int> getFlowerListIds() => flowerPrizeIds;

    public List<BattlePrizeID> getBattlePrizeIds() => battlePrizeIDs;

    /// <summary>The bracket that holds a rank, or else the last.</summary>
    public int getFlowerPrizeNumByIndex(int rank) => flowerPrizeIds.FindIndex(bound => bound >= rank) is >= 0 and var index ? index : flowerPrizeIds.Count - 1;

    public int getFlowerPrizeRankIdByIndex(int rank) => flowerPrizeIds.ElementAtOrDefault(getFlowerPrizeNumByIndex(rank));

    /// <param name="cb">Runs before the news are taken over; an event follows.</param>
    public void ReqSendFlowersData(Action? cb) => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_SENDFLOWERS_DATA, null, answer =>
    {
        if (answer.body == null)
        {
            return;
        }
        try
        {
            cb?.Invoke();
        }
        catch (Exception fault)
        {
            Log.Error("cb error :" + fault);
        }
        SaveNetFlowersData(answer.body.sendflowersDataRsp);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshRecvSendFlowersMsg);
    });

    public void ReqActorCharm(long actorRid, Action<int> cb) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_SENDFLOWERS_GET_CHARM, new() { sendflowersGetCharmReq = new() { rid = actorRid } }, answer =>
        {
            if (answer.body?.sendflowersGetCharmRsp is { } hero)
            {
                cb(hero.charm);
            }
        });

    public void SaveNetFlowersData(SCSendflowersDataRsp? msg)
    {
        if (msg == null)
        {
            return;
        }
        (m_recv_flower_Info, m_remainReward_time) = (msg.recv_flowers, Math.Max(RewardedGifts - msg.used_times, 0));
        if (msg.used_times == RewardedGifts)
        {
            Report("领完鲜花奖励次数");
        }
        m_newComing = msg.newComming;
        m_myCharm = msg.curcharm_value;
        m_curRank = msg.cur_rank;
        m_curday_sendList = msg.curday_sendlist;
        (m_hasRequest, m_nineNineFlowersSendTimes, isNewFlowerHas99) = (true, msg.free_flower_times, m_hasRequest ? isNewFlowerHas99 : msg.receive_new99);
        RefreshDot();
        sortFlowersItemListByTime();
    }

    /// <summary>The largest first, then the newest.</summary>
    private static int FlowerItemSortRule(FlowerRecvInfo one, FlowerRecvInfo other) => (other.flower_id, other.time).CompareTo((one.flower_id, one.time));

    /// <summary>Those that were not returned come first. Of too many, one is left out.</summary>
    private void sortFlowersItemListByTime()
    {
        var (open, returned) = (m_recv_flower_Info.FindAll(record => record.rebase == 0), m_recv_flower_Info.FindAll(record => record.rebase != 0));
        open.Sort(FlowerItemSortRule);
        returned.Sort(FlowerItemSortRule);
        m_sortFlowersItemList.Clear();
        m_sortFlowersItemList.AddRange([.. open, .. returned]);
        if (m_sortFlowersItemList.Count > MostRecords)
        {
            m_sortFlowersItemList.RemoveAt((open is [.., var last] && returned is [.., var lastReturned] && last.time <= lastReturned.time ? open.Count
                : MostRecords) - 1);
        }
    }

    private static void Rain(int kind)
    {
        AudioSys.Instance.PlayEffect("UI/UI_flower99");
        SendFlowersFxWindow.SetSendFlowerType(kind);
        BaseUI.OpenWindow(TarvoWindowEnum.sendflowers_fx_ui_window);
    }

    private static void RefreshDot() => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, Dot);

    private void Reset5AMData(Dictionary<int, SCPackage> answers)
    {
        try
        {
            m_sortFlowersItemList.Clear();
            (m_remainReward_time, m_curday_sendList, m_showFlowersDataList) = (RewardedGifts, [], []);
            SaveNetFlowersData(answers.GetValueOrDefault((int)CS_CMD.CS_LOGIC_CMD_WEAK_INFO_NEW)?.body?.sendflowersDataRsp);
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshRecvSendFlowersMsg);
        }
        catch (Exception fault)
        {
            Log.Error("[Exception]" + fault);
        }
    }

    private void AddNewflowersItem(SCPackage push)
    {
        const int GotText = 4032094, KindText = 3705;
        if (push.body?.sendflowersReceivePushRsp is not { } gift)
        {
            return;
        }
        isNewFlowerHas99 |= gift.flower_id == NinetyNine;
        addMyCharmValue(getFlowerMesById(gift.flower_id)?.m_charmValue ?? 0);
        m_recv_flower_Info.Add(new()
        {
            name = gift.name,
            rid = gift.rid,
            flower_id = gift.flower_id,
            avatar = gift.avatar,
            time = (int)TimerSys.Instance.GetCurrentDateTimeLong()
        });
        sortFlowersItemListByTime();
        EventSys.Instance.AddEvent(Event.UI_Msg_FlowerNewMsg, 0, 0);
        BaseUI.ShowTips(GotText, TextMarkup.Defuse(gift.name ?? ""), TextData.GetText(KindText + gift.flower_id));
        Rain(gift.flower_id);
        m_newComing = true;
        setNotSeeFlower(true);
    }

    /// <summary>A kind of bunch.</summary>
    public sealed class CFlowerItem(ResSendFlower row)
    {
        public int m_ID = row.ID, m_costId = row.costid, m_costNum = row.costnum, m_VipLevel = row.VIPneed, m_charmValue = row.CharmValue;

        /// <summary>What the giver gets.</summary>
        public List<FlowerItem> m_reward = row.item;
    }
}
