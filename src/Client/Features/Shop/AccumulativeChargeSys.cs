namespace Client;

/// <summary>Rewards for what was paid in all, and a free box each day, while the offer runs.</summary>
[RegisterSystem(typeof(AccumulativeChargeSys), isInitNeed: false)]
public sealed class AccumulativeChargeSys : TCoreSystem<AccumulativeChargeSys>, IInitializeable, IResetable
{
    private const string Dot = "accumulative";
    private const int FirstDays = 916211, MoreDays = 916210;

    public int m_totalChargeDiamondNum;
    public bool m_isGetFreeReward;

    private readonly List<int> m_picked_id = [];
    private List<AccumulativeItemData> m_acculativeChargeData = [];
    private long m_endTime;

    /// <summary>Days begin at five, the first on the day on which the server opened.</summary>
    public static int GetActivityPassDays()
    {
        const int Dawn = 18000, Day = 86400;
        var opened = CAccMgr.Instance.m_openServerTime;
        var start = opened - (int)TimerSys.Instance.GetDateByUtcTime(opened).TimeOfDay.TotalSeconds + Dawn;
        return (int)(TimerSys.Instance.GetCurrentDateTimeLong() - start) / Day;
    }

    public static int GetActivityRemainDays() =>
        ConstantsData.GetIntValue(FirstDays) + (IsExtended() ? ConstantsData.GetIntValue(MoreDays) : 0) - GetActivityPassDays();

    public static string GetActivityCountDownStr()
    {
        const int RunsText = 8254, ExtendedText = 8255;
        return TextData.GetText(IsExtended() ? ExtendedText : RunsText);
    }

    public void Init()
    {
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_INFO_NEW, InitData);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_CHARGE_PUSH, OnChargeInfoChange);
        RedPointSys.Instance.SetGraphNodeFunc(RedPointSys.MainGraph, Dot, CheckRedPoint);
    }

    public void Reset()
    {
        (m_totalChargeDiamondNum, m_isGetFreeReward, m_endTime) = (0, false, 0);
        m_picked_id.Clear();
    }

    public void OnLevelReach() { }

    public void InitData(SCPackage answer)
    {
        if (answer.body?.chargeDiamondInfo is { } chargeDiamondInfo)
        {
            m_picked_id.Clear();
            (m_totalChargeDiamondNum, m_isGetFreeReward, m_endTime) = (chargeDiamondInfo.is_charged, chargeDiamondInfo.day_reward, chargeDiamondInfo.end_time);
            m_picked_id.AddRange(chargeDiamondInfo.picked_id);
        }
        m_acculativeChargeData = [.. TableLoader.Instance.All<ResLeiChongItem>().Select(row => new AccumulativeItemData(row))];
    }

    public bool IsInTime() => TimerSys.Instance.GetCurrentDateTime() < m_endTime;

    public bool IsShowActivityEntrance() => (m_totalChargeDiamondNum >= 1 || Version.Instance.CheckIsVietnam()) && IsInTime();

    public bool HasRewardDidNotGet() => m_acculativeChargeData.Exists(reward => reward.m_rewardState == AccumulativeRewardState.CanGet);

    public bool CheckRedPoint() => IsShowActivityEntrance() && HasRewardDidNotGet();

    public bool HasRewardGot(int id) => m_picked_id.Contains(id);

    public void OnGetReward(int id) => m_picked_id.Add(id);

    public int GetTotalChargeNum() => m_totalChargeDiamondNum;

    public List<AccumulativeItemData> GetCurShowItemData() =>
    [
        .. m_acculativeChargeData.Where(reward => reward.m_tableConfig.lcDiamond <= m_totalChargeDiamondNum)
            .OrderBy(reward => (reward.m_rewardState, reward.m_tableConfig.condition)),
    ];

    /// <summary>Refreshes the red dots, those of the plans too.</summary>
    public void RefreshRedPoint()
    {
        RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, Dot);
        InvestSys.Instance.RefreshRedPoint();
    }

    private static bool IsExtended() => GetActivityPassDays() >= ConstantsData.GetIntValue(FirstDays);

    private void OnChargeInfoChange(SCPackage push)
    {
        m_totalChargeDiamondNum += push.body?.chargeDiamondPush?.charge_num ?? 0;
        EventSys.Instance.AddEvent(Event.OnDiamondChargeAccumulate);
        EventSys.Instance.AddEventNow(Event.ChargeSuccess);
        RefreshRedPoint();
    }
}
