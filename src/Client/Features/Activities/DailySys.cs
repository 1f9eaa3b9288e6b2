/*
 * Keeps the day's activities as shared status objects, filed under their type and again under
 * group 0, with a sorted list of those offered as tasks. Nothing is loaded until PullDailyData has
 * its answer: InitData then rebuilds the groups, and UpdateData merges later pushes into the same
 * objects. The server sends counts and some hours, while CheckDailyState derives the state from
 * the row, the player and the guild. SortData ranks by state, so it has to run after the states
 * are set. Init hooks up the level events, the 5AM reset and the red points that set this going
 * again.
 */
using static Client.DailyStateType;

namespace Client;

/// <summary>The calendar: what there is to do today, how far the player is with each, and the boxes that its points open.</summary>
[RegisterSystem(typeof(DailySys), isInitNeed: false)]
public sealed partial class DailySys : TCoreSystem<DailySys>, IInitializeable, IResetable
{
    private const int All = 0, Battlefield = JingZhouBattleSys.NCAMPAIGNID, ThousandKills = 23, CityBattle = 36, Pardon = 39,
        GuildBattlefield = JingZhouBattleSys.GCAMPAIGNID, Trial = 52;

    /// <summary>By group, then by id; group 0 holds all.</summary>
    public readonly TarvoDictionary<int, TarvoDictionary<int, DailyStatus>> m_datas = new();

    /// <summary>Those that the main screen offers as tasks.</summary>
    public readonly List<DailyStatus> m_pushDatas = [];

    public bool isFinishQianrenzhan, isFinishShilian;

    public List<int> m_hasRecReward { get; private set; } = [];
    /// <summary>
    /// Set while a request is under way, so that GetAllData, which may be called again before the
    /// answer, sends no second one.
    /// </summary>
    private bool _isPulling;

    /// <summary>The battle against a thousand still earned experience when last looked at.</summary>
    public bool isGettingExp { get; set; } = true;

    /// <summary>
    /// Null means that no day is loaded. InitData creates group 0 even for an empty day, so an
    /// empty group counts as loaded and is not asked for again.
    /// </summary>
    private TarvoDictionary<int, DailyStatus>? Loaded => m_datas.TryGetValue(All, out var all) ? all : null;

    /// <summary>The row keeps its number of windows.</summary>
    public static void EditResCampaignByActiveTimeInfo(ResCampaign? row, ActiveTimeInfo? info)
    {
        if (row == null || info == null)
        {
            return;
        }
        row.ifOpen = info.ifopen;
        // Zip stops at the shorter list: with 2 windows in the row and 3 sent, the third is
        // dropped; with 1 sent, the row's second window keeps its hours.
        foreach (var (window, sent) in row.time.Zip(info.time_list))
        {
            (window.startTime, window.endTime) = (sent.start_time, sent.end_time);
        }
    }

    public void Init()
    {
        var events = EventSys.Instance;
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_ACTIVE_TIMES_CHANGE, push =>
        {
            events.AddEvent(Event.UpdateProcess);
            UpdateData(push);
        });
        events.AddHandler(Event.Guild_ChangeGuildLevel, OnGuildLevelChange);
        events.AddHandler(Event.PlayerLevelUp, OnPlayerLevelChange);
        events.AddHandler(Event.SysResetEvt5AM, OnReset5AM);
        events.AddHandler(Event.DAILY_LEITAI_RP, RefreshLeitaiRP);
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, "daily", ShowDailyBtnRedPoint);
        BindSealDots();
        events.AddHandler(Event.QianrenzhanUpdateStatus, isDone => isFinishQianrenzhan = isDone);
        events.AddHandler(Event.ShilianUpdateStatus, isDone => isFinishShilian = isDone);
        events.AddHandler(Event.EnterMainCityAfterLogin, CheckSealDots);
        events.AddHandler(Event.UI_Msg_RefreshDailyWindow, () =>
        {
            RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, "daily");
            CheckSealDots();
        });
    }

    public void Reset()
    {
        // ForgetDay leaves the seal data alone because the 5AM reset shares it; a full reset has
        // to drop that too.
        ForgetDay();
        yuxiInfo = null;
        m_jingpoInfo = [];
        m_newJingpoInfo = null;
        _isPulling = false;
    }

    /// <summary>
    /// Sends on every call, whatever the flag says. The callback runs after InitData, so it can
    /// read the new day; on failure the flag is dropped and the callback does not run.
    /// </summary>
    public void PullDailyData(Action? callback)
    {
        _isPulling = true;
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_DAY_ACTIVE_INFO, new() { infoReq = new() },
            answer =>
            {
                _isPulling = false;
                InitData(answer);
                callback?.Invoke();
            },
            () => _isPulling = false);
    }

    /// <summary>Null, and asked for, while nothing is loaded.</summary>
    public TarvoDictionary<int, DailyStatus>? GetAllData()
    {
        if (Loaded == null && !_isPulling)
        {
            PullDailyData(null);
        }
        return Loaded;
    }

    /// <summary>All of them as they stand now, in the order in which they are shown.</summary>
    public List<DailyStatus> GetData()
    {
        foreach (var status in ValuesOf(Loaded))
        {
            // The hours go into the row before the state is worked out, because CheckTimeState is
            // given that row. Where ScheduleOf returns null, the row's hours stay.
            EditResCampaignByActiveTimeInfo(status.m_res, ScheduleOf(status.m_res!.ID));
            CheckDailyState(status);
        }
        SortData(All);
        // The list is a new one, empty while nothing is loaded, but the statuses in it are those
        // of the groups.
        return ValuesOf(Loaded);
    }

    public DailyStatus? GetDailyStatusById(int id, bool needCheck = false)
    {
        var status = Loaded != null && Loaded.TryGetValue(id, out var found) ? found : null;
        // A stored state goes stale as time and levels move on; needCheck works it out anew but
        // does not sort the groups again.
        if (needCheck && status != null)
        {
            CheckDailyState(status);
        }
        return status;
    }

    /// <summary>
    /// Gives 0 when the activity is unknown or not loaded, but -1 for one without a limit for which
    /// the server has sent no count.
    /// </summary>
    public int GetFinishTimes(int id) => GetDailyStatusById(id)?.m_progress ?? 0;

    public bool CheckIsFinished(int id) => GetDailyStatusById(id)?.m_state == DST_Finished;

    public bool CheckIsFinished(ResCampaign activity) => CheckIsFinished(activity.ID);

    public bool CheckQianrenRedPoint() => HasTimesLeft(ThousandKills);

    public bool CheckShilianRedPoint() => HasTimesLeft(Trial);

    /// <summary>
    /// True unless the first value answered is true, so an empty answer or none at all also gives
    /// true.
    /// </summary>
    public bool CheckFinishQianrenzhan() => LuaRootSys.Instance.Ask("ExpMainSys.CanGetBuff") is not [true, ..];

    /// <summary>One that is used up is not finished while a higher rank of patron would allow more.</summary>
    public void CheckDailyState(DailyStatus status) => status.m_state =
        status.m_res is not { } row || VipSys.Instance == null || CAccMgr.Instance == null || GuildSys.Instance == null ? DST_CanGoahead
        : row.attentNum != 0 && status.m_progress >= row.attentNum && !VipSys.Instance.CheckCampaignVipTime(row) ? DST_Finished
        : CAccMgr.Instance.Level < row.openLevelID ? DST_LowLevel
        : GuildSys.Instance.GetMyGuildLevel() < row.openGuildLevel ? DST_LowGuildLevel
        : row.ifLimit > 0 ? CheckTimeState(row)
        : DST_CanGoahead;

    /// <param name="filter">Only those in this state are looked at again; DST_Unkonw for all.</param>
    public void CheckStateAndUpdateTask(DailyStateType filter, TarvoDictionary<int, DailyStatus>? statuses = null)
    {
        if ((statuses ??= Loaded) == null)
        {
            return;
        }
        HashSet<int> changed = [];
        foreach (var status in ValuesOf(statuses).Where(status => filter == DST_Unkonw || status.m_state == filter))
        {
            var before = status.m_state;
            CheckDailyState(status);
            if (status.m_state != before)
            {
                // A new state changes the rank both in the type's group and in group 0. The set
                // keeps it to one sort per group, however many statuses changed.
                changed.UnionWith([status.m_res!.type, All]);
            }
        }
        changed.ToList().ForEach(SortData);
        // Counts may have moved although no state did, so the task progress is still looked at.
        if (changed.Count == 0)
        {
            TaskSys.Instance.CheckUpdateDailyTaskProgress();
        }
        else
        {
            EventSys.Instance.AddEvent(Event.UI_Msg_UpdateMainWinTask, null, null);
        }
        EventSys.Instance.AddEventNow(Event.UI_Msg_RefreshDailyWindow);
    }

    public void SortData(int group)
    {
        // Compares by state first, then by a number that depends on it. An activity in its hours
        // ranks with those that can go ahead, so the two mix by their order. Finished ones come
        // with the highest finish first: 5 and 3 become -5 and -3.
        static (DailyStateType, int) Rank(DailyStatus status) => status.m_state switch
        {
            DST_Finished => (DST_Finished, -status.m_res!.finish),
            DST_LowLevel => (DST_LowLevel, status.m_res!.openLevelID),
            var state => (state == DST_InTime ? DST_CanGoahead : state, status.m_res!.order),
        };

        if (m_datas.TryGetValue(group, out var statuses))
        {
            // The ID settles ties, so that equal ranks do not change places from one sort to the
            // next.
            statuses.SortByValue((a, b) => (Rank(a), a.m_res!.ID).CompareTo((Rank(b), b.m_res!.ID)));
        }
    }

    public DailyStatus? AddData(activeTimesItem item)
    {
        if (GroupOf(All).TryGetValue(item.active_id, out var status))
        {
            // Updated in place, so the type's group, group 0 and the task list see the new count
            // together. The state is not touched here; callers recheck it.
            status.m_progress = item.times;
            return status;
        }
        status = new(item.active_id, item.times, item.total_times, DST_Unkonw);
        // Null tells the caller that nothing was added: the id has no row, or it is Pardon while
        // its function is off.
        if (status.m_res is not { } row || (row.ID == Pardon && !ConstantsData.CheckFunctionIsOn(EnumFunctionID.ClearEvil)))
        {
            return null;
        }
        // Distinct matters for a row of type 0, which would otherwise be added twice to the same
        // group under one key.
        foreach (var group in new[] { row.type, All }.Distinct())
        {
            GroupOf(group).Add(row.ID, status);
        }
        if (row.taskShow == 1)
        {
            m_pushDatas.Add(status);
            m_pushDatas.Sort((a, b) => (a.m_res!.priority, a.m_res.ID).CompareTo((b.m_res!.priority, b.m_res.ID)));
        }
        return status;
    }

    public void InitData(SCPackage answer)
    {
        if (answer.body?.activeTimesRsp is not { } day)
        {
            return;
        }
        WeaponSys.Instance.InitLanceShieldTimeInfo(day.qiangdunEndTime);
        day.activeTimeInfo?.active_info.ForEach(HandOver);
        // Has to come before the assignments below, since it also empties m_hasRecReward.
        ForgetDay();
        (m_hasRecReward, yuxiInfo, m_jingpoInfo) = (day.hasRecReward, day.activeyuxi, day.activeyuxi?.yuxiShuxing?.yuxiShuxing ?? []);
        m_newJingpoInfo = answer.body.fabaoNewShuxing?.newShuxing;
        GroupOf(All);
        // Rows without a limit are listed first with a count of -1, so they show even if the
        // server does not mention them. If it does, its entry comes later and AddData overwrites
        // the -1.
        foreach (var item in TableLoader.Instance.All<ResCampaign>().Where(row => row.attentNum <= 0)
            .Select(row => new activeTimesItem { active_id = row.ID, times = -1 }).Concat(day.activeTimes))
        {
            AddData(item);
        }
        ValuesOf(Loaded).ForEach(CheckDailyState);
        m_datas.m_keys.ForEach(SortData);
        EventSys.Instance.AddEvent(Event.UI_Msg_UpdateMainWinTask, null, null);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshDailyWindow);
    }

    public void UpdateData(SCPackage push)
    {
        if (push.body?.activeTimesRsp is not { } news)
        {
            return;
        }
        news.activeTimeInfo?.active_info.ForEach(HandOver);
        if (news.activeyuxi != null)
        {
            yuxiInfo = news.activeyuxi;
            CheckSealDots();
        }
        // GetAllData is called for its effect too: with nothing loaded it asks for the whole day
        // and this push's counts are passed over. An id sent twice gives the same status twice,
        // and without Distinct ToDictionary would throw on the repeated key.
        if (news.activeTimes.Count > 0 && GetAllData() != null
            && news.activeTimes.Select(AddData).OfType<DailyStatus>().Distinct().ToDictionary(status => status.m_res!.ID) is { Count: > 0 } changed)
        {
            // Statuses just added still stand at DST_Unkonw, and known ones may have reached their
            // limit, so no state is filtered out.
            CheckStateAndUpdateTask(DST_Unkonw, new(changed));
        }
    }

    /// <summary>
    /// The -1 of an activity without a limit must not take points away: 5 points times 3 adds 15,
    /// times -1 adds 0.
    /// </summary>
    public int GetTotalActivePoint() => ValuesOf(Loaded).Sum(status => status.m_res!.activePoint * Math.Max(status.m_progress, 0));

    public bool CheckHasGetReward(int id) => m_hasRecReward.Contains(id);

    /// <summary>
    /// Relies on the boxes being listed by rising num, as it stops at the first one out of reach.
    /// With 60 points and boxes at 30, 60 and 90, it lights up if either of the first two is
    /// unclaimed.
    /// </summary>
    public bool ShowDailyBtnRedPoint() =>
        TableLoader.Instance.All<ActiveReward>().TakeWhile(box => box.num <= GetTotalActivePoint()).Any(box => !CheckHasGetReward(box.ID));

    /// <summary>Lets the player choose between a box and its double.</summary>
    public void SendReceiveActiveReward(int id)
    {
        // The callbacks are static and carry the box's id, so they must be set before each opening
        // or the window would claim the box of an earlier one.
        HandleDailyRewardWindow.m_DoubleCallback = (_, _) => SendDailyRewardReq(id, true);
        HandleDailyRewardWindow.m_NormalCallback = (_, _) => SendDailyRewardReq(id, false);
        BaseUI.OpenWindow(TarvoWindowEnum.daily_reward_ui_window, id);
    }

    public void SendDailyRewardReq(int id, bool isDouble) =>
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_GET_ACTIVE_REWARD, new() { activeGetRewardReq = new() { id = id, upgrade_reward = isDouble } }, _ =>
        {
            // Noted before the red point is refreshed, because ShowDailyBtnRedPoint reads this
            // list.
            m_hasRecReward.Add(id);
            EventSys.Instance.AddEvent(Event.SetRewardBox, id);
            RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, "daily");
        });

    /// <summary>
    /// Copies the values in key order into a new list, so a caller can walk it while the group is
    /// sorted or added to.
    /// </summary>
    private static List<DailyStatus> ValuesOf(TarvoDictionary<int, DailyStatus>? statuses) => statuses?.m_keys.ConvertAll(id => statuses[id]) ?? [];

    private static void CheckSealDots() => EventSys.Instance.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.yuxi);

    private static void RefreshLeitaiRP(bool isRed) =>
        RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, "daily_leitai", isRed);

    /// <summary>The server decides the hours of four activities; their systems keep what it says.</summary>
    private static void HandOver(ActiveTimeInfo schedule)
    {
        switch (schedule.id)
        {
            // This id is read from an instance and is no constant, so it needs a when clause
            // instead of a plain case.
            case var id when id == WeaponKingSys.Instance.CAMPAIGNID:
                WeaponKingSys.Instance.InitActiveTimeInfo(schedule);
                break;
            case CityBattle:
                GuildCityBattleSys.Instance.InitActiveTimeInfo(schedule);
                break;
            case Battlefield or GuildBattlefield:
                JingZhouBattleSys.Instance.InitActiveTimeInfo(KindOf(schedule.id), schedule);
                break;
        }
    }

    /// <summary>
    /// The counterpart of HandOver: an activity added to one needs its case in the other, or its
    /// hours are stored and not read back.
    /// </summary>
    private static ActiveTimeInfo? ScheduleOf(int id) => id switch
    {
        _ when id == WeaponKingSys.Instance.CAMPAIGNID => WeaponKingSys.Instance.activeTimeInfo,
        CityBattle => GuildCityBattleSys.Instance.activeTimeInfo,
        Battlefield or GuildBattlefield => JingZhouBattleSys.Instance.GetActiveTimeInfo(KindOf(id)),
        _ => null,
    };

    private static JingZhouBattleType KindOf(int id) => id == Battlefield ? JingZhouBattleType.NormalJingZhou : JingZhouBattleType.GuildJingZhou;

    private bool HasTimesLeft(int id) => GetDailyStatusById(id) is { } status && status.m_progress < status.m_res!.attentNum;

    private TarvoDictionary<int, DailyStatus> GroupOf(int group)
    {
        if (!m_datas.ContainsKey(group))
        {
            m_datas.Add(group, new());
        }
        return m_datas[group];
    }

    private void ForgetDay()
    {
        // Replaced, not cleared, because the list may be the one that came with the server's
        // answer. The other two are readonly and are emptied in place, which makes Loaded null.
        m_hasRecReward = [];
        m_pushDatas.Clear();
        m_datas.Clear();
    }

    private void OnGuildLevelChange() => CheckStateAndUpdateTask(DST_LowGuildLevel);

    /// <summary>
    /// The player's level is tested before the guild's, so a status that passes here may still end
    /// up at DST_LowGuildLevel.
    /// </summary>
    private void OnPlayerLevelChange() => CheckStateAndUpdateTask(DST_LowLevel);

    private void OnReset5AM()
    {
        // Forgetting first keeps yesterday's counts from showing while the pull is under way;
        // until the answer, GetAllData returns null.
        ForgetDay();
        PullDailyData(null);
    }
}
