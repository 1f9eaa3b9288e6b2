/*
 * Keeps the state of the plans, picks those that the menu lists and colours their red points. Init
 * groups the reward table into m_Invest, server answers then write to those objects, and
 * m_OpenInvest holds the same objects for the open plans. InitInvestDatas builds the entries on
 * entering the city, and RefreshInvestDatas derives the visible menu from them. Code that changes
 * a plan calls TellOfChange, whose event leads back to RefreshInvestDatas, so it need not rebuild
 * the menu itself.
 */
namespace Client;

/// <summary>Plans that pay back with the days or the levels, and the menu that lists them. Types are those of <see cref="InvestType"/>.</summary>
[RegisterSystem(typeof(InvestSys), isInitNeed: false)]
public sealed partial class InvestSys : TCoreSystem<InvestSys>, IInitializeable, IResetable
{
    /// <summary>The menu, in its order.</summary>
    public readonly List<InvestData> m_investDatas = [];

    private readonly TarvoDictionary<int, Invest> m_Invest = new();

    /// <summary>The open plans, in the order in which they opened.</summary>
    private readonly TarvoDictionary<int, Invest> m_OpenInvest = new();

    /// <summary>
    /// Rewards already taken, as type and index. InitNetData replaces the record of a type, and
    /// PickRewardReq adds to it.
    /// </summary>
    private readonly List<RechargeId> m_pickRecord = [];
    /// <summary>
    /// The menu's candidates, listed or not. It is empty until InitInvestDatas has run, and a
    /// refresh before then yields an empty menu.
    /// </summary>
    private Dictionary<InvestType, InvestData> _entries = [];

    private static LuaRootSys Scripts => LuaRootSys.Instance;

    public void Init()
    {
        // This has to happen before the first answer, because InitNetData skips types that
        // m_Invest lacks. ToDictionary throws if two rows of a type share an index.
        foreach (var rows in TableLoader.Instance.All<ResRechargeActivity>().GroupBy(row => row.ID.type))
        {
            m_Invest.Add(rows.Key, new());
            m_Invest[rows.Key].resDict.Add(rows.ToDictionary(row => row.ID.index));
        }
        EventSys.Instance.AddHandler(Event.EnterMainCityAfterLogin, InitInvestDatas);
        EventSys.Instance.AddHandler(Event.ChargeSuccess, RefreshInvestDatas);
        EventSys.Instance.AddHandler(Event.InvestActivityTopRefresh, RefreshInvestDatas);
        EventSys.Instance.AddHandler(Event.PlayerLevelUp, () => addPvxToInvest(true));
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshMainUIRedPoint, RefreshRedPoint);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_INFO_NEW, InitNetData);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_MALL_INVEST_OPEN_PUSH, OnOpened);
    }

    public void Reset()
    {
        // Clears the player's state but leaves resDict alone, since the table rows are loaded in
        // Init and not again.
        foreach (var (_, plan) in m_Invest)
        {
            (plan.is_invest, plan.is_open, plan.keep_day) = (false, false, 0);
        }
        m_OpenInvest.Clear();
        m_pickRecord.Clear();
        m_investDatas.Clear();
        m_pvxInvestInfo = new();
    }

    public bool CheckInvestOpen(int type) => m_Invest.TryGetValue(type, out var plan) && plan.is_open;

    public Invest? GetOpenInvestByType(int type) => m_OpenInvest.TryGetValue(type, out var plan) ? plan : null;

    public Invest? GetOpenInvestByIndex(int i) => GetOpenInvestByType(GetOpenKeyByIndex(i));

    /// <summary>
    /// Past the end this gives 0, which GetOpenInvestByIndex then looks up like any other type.
    /// </summary>
    public int GetOpenKeyByIndex(int i) => m_OpenInvest.m_keys.ElementAtOrDefault(i);

    public int GetInvestNum() => m_Invest.Count;

    public int GetOpenInvestNum() => m_OpenInvest.Count;

    public string GetInvestNameByType(int type) => RowsOf(type).FirstOrDefault()?.name ?? "";

    /// <summary>
    /// Compares the two numbers rather than the objects, as InitNetData builds its own RechargeId
    /// for a picked index.
    /// </summary>
    public bool CheckRewardPicked(RechargeId id) => m_pickRecord.Exists(picked => (picked.type, picked.index) == (id.type, id.index));

    /// <summary>What the diamond plan has still to pay.</summary>
    public int GetRestDiamondNum() =>
        RowsOf((int)InvestType.diamond).Where(row => !CheckRewardPicked(row.ID)).SelectMany(row => row.item).Sum(item => item.num);

    /// <summary>The offer of generals for a limited time is on.</summary>
    public bool CheckXianZhaoMuOpen() => Scripts.Ask("ZhaomuXianshiSys.CheckXianShiActivityIsOpen") is [true, ..];

    /// <summary>
    /// The scripts want the activity itself, not its number, so it is fetched first; without one
    /// the answer is false.
    /// </summary>
    public bool GetFreepurchaseState() =>
        ActivityOf(InvestType.freePurchase) is { } activity && Scripts.Ask("freepurchase_sys.IsRedPoint", activity) is [true, ..];

    public bool CheckShowInvest() => m_investDatas.Count > 0;

    public void OpenInvestWindow()
    {
        if (m_investDatas is [var first, ..])
        {
            BaseUI.OpenWindow(first.windowEnum, first.windowState);
        }
    }

    /// <summary>A plan that is not bought is red until it was looked at.</summary>
    public bool CheckRedPoint(int type) => GetOpenInvestByType(type) is { Count: > 0 } plan && (InvestType)type switch
    {
        InvestType.vip or InvestType.diamond => plan.is_invest
            ? RowsOf(type).Any(plan.CanPick)
            : HideRedpointSystem.Instance.CheckShowRedpoint(HideRedpointSysType.ST_INVEST, (InvestType)type),
        InvestType.pvp_invest => checkPvxIsRedPoint(PvP),
        InvestType.pve_invest => checkPvxIsRedPoint(PvE),
        _ => false,
    };

    public void InitNetData(SCPackage answer)
    {
        foreach (var state in answer.body?.mallInvestInfo?.investInfo ?? [])
        {
            // Types without table rows are skipped. SetOpen below relies on this, as it indexes
            // m_Invest without a check.
            if (m_Invest.TryGetValue(state.type, out var plan))
            {
                (plan.keep_day, plan.is_invest) = (state.keep_day, state.is_invest);
                // The old picks of this type go first, so a repeated answer leaves no duplicates:
                // picks 1 and 2 followed by an answer of 1, 2 and 3 give three records, not five.
                // Other types keep theirs.
                m_pickRecord.RemoveAll(picked => picked.type == state.type);
                m_pickRecord.AddRange(state.picked_id.Select(index => new RechargeId { type = state.type, index = index }));
                SetOpen(state.type, state.is_open);
            }
        }
        // Null stands for no single plan, as one answer can change several; ShowAnew passes the
        // type.
        EventSys.Instance.AddEvent(Event.InvestActivityScrollRefresh, null);
        TellOfChange();
    }

    /// <summary>
    /// The purchase is entered here when the reply comes, without waiting for new plan data. The
    /// patrons' plan starts at day 1, so HasReached is true at once for a row that asks for 1 day.
    /// The others start at 0.
    /// </summary>
    public void InvestReq(int type) => WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_MALL_INVEST_REQ, new() { MallInvestReq = new() { type = type } }, _ =>
    {
        // The plan may have closed while the request was under way; then nothing is changed or
        // shown.
        if (GetOpenInvestByType(type) is not { } plan)
        {
            return;
        }
        (plan.is_invest, plan.keep_day) = (true, type == (int)InvestType.vip ? 1 : 0);
        ShowAnew(type);
        BaseUI.ShowTips(EnumText.ET_PlanIsYours);
        if (type == (int)InvestType.vip)
        {
            EventSys.Instance.AddEvent(Event.BuySucVipInvest);
        }
    });

    public void PickRewardReq(RechargeId? id)
    {
        if (id != null)
        {
            WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_MALL_INVEST_PICK, new() { mallInvestPick = new() { type = id.type, index = id.index } }, _ =>
            {
                // Recorded on the reply, after which CanPick is false for this reward and the
                // refresh below can clear its red point.
                m_pickRecord.Add(id);
                ShowAnew(id.type);
            });
        }
    }

    public void InitInvestDatas()
    {
        _entries = new InvestData[]
        {
            new(InvestType.Explanation, TarvoWindowEnum.explanation_ui_window, 0, "explanation"),
            new(InvestType.diamond, TarvoWindowEnum.invest_ui_window, 2, "diamondInvest"),
            new(InvestType.vip, TarvoWindowEnum.invest_ui_window, 1, "vipInvest"),
            new(InvestType.freePurchase, TarvoWindowEnum.freepurchase_ui_window, 0, "freemall"),
            new(InvestType.pvp_invest, TarvoWindowEnum.investPvp_ui_window, 0, "pvpInvest"),
            new(InvestType.pve_invest, TarvoWindowEnum.investPve_ui_window, 0, "pveInvest"),
        }.ToDictionary(entry => entry.investType);
        foreach (var (type, entry) in _entries)
        {
            // The function holds on to its entry, so rebuilt entries must be registered again. It
            // also has to be set before RefreshInvestDatas, which recolours these nodes.
            RedPointSys.Instance.SetGraphNodeFunc(
                RedPointSys.MainGraph, entry.treeNodeName,
                entry.activityType == ActivityType.GMActivity ? entry.IsRedByScripts : () => CheckRedPoint((int)type));
        }
        RefreshInvestDatas();
    }

    public void RefreshInvestDatas()
    {
        // Refilled in place, because the menu module reads this very list as its Entries.
        m_investDatas.Clear();
        // An entry without a table row has a null order and sorts before those that have one.
        m_investDatas.AddRange(_entries.Values.Where(IsListed).OrderBy(entry => entry.tableData?.order));
        RefreshRedPoint();
        RefreshHeadCorner();
    }

    public void RefreshRedPoint()
    {
        foreach (var entry in _entries.Values)
        {
            RedPointSys.Instance.RefreshGrapNodeColor(RedPointSys.MainGraph, entry.treeNodeName);
        }
    }

    public void RefreshHeadCorner()
    {
        // The scripts know the explanation and the free purchase by activity number and supply
        // their badge. The other plans get badge 0, and count as bought only while they are open.
        foreach (var (type, entry) in _entries)
        {
            (entry.headCorner, entry.isBought) = type is InvestType.Explanation or InvestType.freePurchase
                ? (OfferEntry.GetActivityHeadCorner(entry.activityId), OfferEntry.GetActivityIsBought(entry.activityId))
                : (0, GetOpenInvestByType((int)type)?.is_invest == true);
        }
    }

    private static void ShowAnew(int type)
    {
        EventSys.Instance.AddEventNow(Event.InvestActivityScrollRefresh, type);
        TellOfChange();
    }

    private static void TellOfChange()
    {
        // RefreshInvestDatas handles this event, so it must not call this method itself, or the
        // two would keep setting each other off.
        EventSys.Instance.AddEvent(Event.InvestActivityTopRefresh);
        AccumulativeChargeSys.Instance.RefreshRedPoint();
    }

    /// <summary>
    /// An unknown type gives an empty sequence, so its name comes out empty and its remaining
    /// diamonds as 0.
    /// </summary>
    private IEnumerable<ResRechargeActivity> RowsOf(int type) => m_Invest.TryGetValue(type, out var plan) ? plan.resDict.ToList().Select(row => row.Value) : [];

    /// <summary>
    /// Null both before the entries are built and when the scripts return nothing for the number.
    /// </summary>
    private object? ActivityOf(InvestType type) =>
        _entries.TryGetValue(type, out var entry) ? Scripts.Ask("ActivityManager.GetActivityByAId", entry.activityId).FirstOrDefault() : null;

    private bool IsListed(InvestData entry)
    {
        const int ExplanationLevel = 501543, PveLevel = 1047, PvpLevel = 1048;
        static bool From(int constant) => !Version.Instance.CheckIsPrePublish() && CAccMgr.Instance.Level >= ConstantsData.GetValue(constant);
        // The scripts' count is accepted as long or double, and must be above 0. The last arm
        // serves the two staged plans, which stay listed until their rewards are taken.
        return entry.investType switch
        {
            InvestType.vip => CheckInvestOpen((int)InvestType.vip) && !Version.Instance.CheckIsPrePublish(),
            InvestType.diamond => CheckInvestOpen((int)InvestType.diamond),
            InvestType.freePurchase => ActivityOf(InvestType.freePurchase) is { } activity
                && Scripts.Ask("freepurchase_sys.GetActivityCount", activity) is [long and > 0 or double and > 0, ..]
                && Scripts.Ask("freepurchase_sys.IsAllActivityTimeOut", activity) is not [true, ..],
            InvestType.Explanation => ActivityOf(InvestType.Explanation) != null && From(ExplanationLevel),
            var staged => From(staged == InvestType.pve_invest ? PveLevel : PvpLevel) && !CheckIsFinish(entry),
        };
    }

    /// <summary>Plans stand in the order of their numbers, whenever each of them has opened.</summary>
    private void Offer(int type)
    {
        m_OpenInvest.Add(type, m_Invest[type]);
        // GetOpenKeyByIndex reads m_keys by position. If type 7 opens before type 2, they are
        // still read back as 2, 7.
        m_OpenInvest.m_keys.Sort();
    }

    private void SetOpen(int type, bool isOpen)
    {
        m_Invest[type].is_open = isOpen;
        // Adds or removes only on a real change, so the same state reported twice does no harm.
        // The caller must make sure that m_Invest has the type.
        if (isOpen && !m_OpenInvest.ContainsKey(type))
        {
            Offer(type);
        }
        else if (!isOpen && m_OpenInvest.ContainsKey(type))
        {
            m_OpenInvest.Remove(type);
        }
    }

    private void OnOpened(SCPackage push)
    {
        // A push without a body for it, or for a type that the table lacks, is dropped before
        // SetOpen indexes m_Invest.
        if (push.body?.mallInvestOpenPush is { } news && m_Invest.ContainsKey(news.type))
        {
            SetOpen(news.type, news.is_open);
            EventSys.Instance.AddEvent(Event.InvestActivityOpen, news.type);
            TellOfChange();
        }
    }
}
