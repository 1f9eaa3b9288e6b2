namespace Client;

/// <summary>The level that the whole server has reached, its breakthroughs with their exchanges, and what it means for the hero's experience.</summary>
[RegisterSystem(typeof(ServerLevelBreakthroughSys), isInitNeed: false)]
public sealed class ServerLevelBreakthroughSys : TCoreSystem<ServerLevelBreakthroughSys>, IInitializeable, IResetable
{
    private const int Began = 1, Ended = 2, SecondsOfNews = 120;

    private readonly List<ServerLevelExchangeData> m_curShowExchangeData = [];
    private List<SCConversion> m_exchangeTimesData = [];

    /// <summary>Of the breakthrough, or of the wait for the next.</summary>
    private int m_breakThroughPassTime, m_breakThroughTotalTime;

    private int m_curExchangeGroup;

    /// <summary>Until then the main screen tells of the last breakthrough.</summary>
    private long _newsEnd;

    public bool m_isBreakthrough { get; private set; }

    public int m_serverLevel { get; private set; }

    /// <summary>Below 1 when there is none.</summary>
    public int m_nextServerLevel { get; private set; }

    private static ResZoneLevelEntry[] Stages => TableLoader.Instance.All<ResZoneLevelEntry>();

    /// <summary>How far above the server's level a hero can rise.</summary>
    private static int _levelUpperLimit => ConstantsData.GetIntValue(901307);

    public static ResZoneLevelEntry? GetConfigByLevel(int level) => Array.FindLast(Stages, stage => stage.nextLevel == level);

    public static int GetIndexByServerLevel(int level) => Stages.TakeWhile(stage => stage.nextLevel != level).Count();

    public static bool IsMaterialsEnough(ResConversion row) => row.material.TrueForAll(item => PackSys.Instance.GetItemByID(item.id).num >= item.num);

    /// <summary>The experience that a hero gets so many levels above or below a stage, in percent.</summary>
    public static string GetServerLevelDescription(int levelOffset, ResZoneLevelEntry stage)
    {
        var correction = levelOffset >= 0 || levelOffset <= -stage.diffLevel ? TableLoader.Instance.Find<ResLevelCorrect>(levelOffset) : null;
        return $"{((correction?.zoneLevelExpCorrect ?? 0) + 1000) / 10}";
    }

    public static List<int> GetMonsterDropListByItemID(int itemId) => WindowRoot.GetResItem(itemId)?.dropgroup ?? [];

    /// <summary>One that drops a material: of the hero's ten levels if there is any, else the strongest.</summary>
    public static ResRTMonster? GetSuitableMonsterByItemID(int itemId)
    {
        var all = GetMonsterDropListByItemID(itemId).SelectMany(group => TableLoader.Instance.Find<ResMonsterDropGroup>(group)?.monsterID ?? [])
            .Select(id => RealTimeMonsterSys.RTMonsterForMonsterID(id, true)).OfType<ResRTMonster>().ToList();
        var fitting = all.FindAll(monster => monster.level / 10 == CAccMgr.Instance.Level / 10);
        return fitting.Count > 0 ? fitting[Dice.Shared.Next(fitting.Count)] : all.MaxBy(monster => monster.level);
    }

    public void Init()
    {
        EventSys.Instance.AddHandler(Event.OnPrimaryUiWindowStatusChange, () => ReqServelLevelInfo(null));
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_ZONE_LEVEL_STATUS_RSP, InitServelLevelData);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_ZONE_LEVEL_STATUS_CHANGE_PUSH, OnServerLevelStatusChange);
    }

    public void Reset()
    {
        (m_isBreakthrough, m_exchangeTimesData, _newsEnd) = (false, [], 0);
        m_curShowExchangeData.Clear();
    }

    /// <summary>What the hero gets for a reward: of experience more or less, by his distance to the server's level, and gold in its place at the highest one.</summary>
    public RewardItem AsPaid(int id, int amount)
    {
        var gap = CAccMgr.Instance.Level - m_serverLevel;
        var paid = id == ItemIds.Experience && GetConfigByLevel(m_serverLevel) is { } stage && (gap >= 0 || gap <= -stage.diffLevel)
            ? (int)((long)amount * (1000 + (TableLoader.Instance.Find<ResLevelCorrect>(gap)?.zoneLevelExpCorrect ?? 0)) / 1000) : amount;
        return CAccMgr.Instance.AsEarned(id, paid);
    }

    public bool IsServerLevelFull() => m_nextServerLevel < 1;

    public bool IsReachServerLevelShowCondition() => CAccMgr.Instance.isRealUserInfo && CAccMgr.Instance.Level >= ConstantsData.GetIntValue(901305);

    /// <summary>For so many seconds the main screen still tells of the last breakthrough.</summary>
    public int NewsLeft => (int)Math.Max(_newsEnd - TimerSys.Instance.GetCurrentDateTime(), 0);

    public void HaveSeenNews() => _newsEnd = 0;

    public int GetBreakthroughLastTime() => m_breakThroughTotalTime - m_breakThroughPassTime;

    public void AddBreakthroughPassTime(int seconds) => m_breakThroughPassTime += seconds;

    public float GetBreakthroughProgress() => m_breakThroughTotalTime < 1 ? 0 : (float)m_breakThroughPassTime / m_breakThroughTotalTime;

    public float GetBreakThroughLevelProgress() => (GetIndexByServerLevel(m_serverLevel) + 1f) / Stages.Length;

    public bool IsShowRedPoint() => m_curShowExchangeData.Exists(line => line.m_exchangeState == ExchangeState.CanExchange);

    public int GetExchangeTimes(ResConversion row) => row.finishTimes - (TimesOf(row.ID)?.times ?? 0);

    /// <summary>This stage's exchanges, the used-up ones last. It is always the same list.</summary>
    public List<ServerLevelExchangeData> GetExchangeData()
    {
        m_curShowExchangeData.Clear();
        m_curShowExchangeData.AddRange(TableLoader.Instance.All<ResConversion>().Where(row => row.ID.group == m_curExchangeGroup)
            .Select(row => new ServerLevelExchangeData(row, GetExchangeTimes(row))).OrderBy(line => (line.m_isTimesUseUp, line.ID.order)));
        return m_curShowExchangeData;
    }

    /// <summary>What the gap to the server's level does to the hero's experience.</summary>
    public string GetStringLimitLevel()
    {
        const int FarBelowText = 61477, BelowText = 61478, LevelText = 61495, AboveText = 61496, CeilingText = 61497;
        var (gap, stage) = (CAccMgr.Instance.Level - m_serverLevel, GetConfigByLevel(m_serverLevel));
        var correction = TableLoader.Instance.Find<ResLevelCorrect>(gap);
        if (correction == null || stage == null)
        {
            Log.Error(correction == null ? "lc == null" : "zoneLevelData == null " + m_serverLevel);
            return "";
        }
        var percent = $"{(correction.zoneLevelExpCorrect + 1000) / 10}";
        return gap <= -stage.diffLevel ? TextData.GetText(FarBelowText, $"{-gap}", percent)
            : gap < 0 ? TextData.GetText(BelowText, "100%")
            : gap == 0 ? TextData.GetText(LevelText, percent)
            : TextData.GetText(gap < _levelUpperLimit ? AboveText : CeilingText, $"{gap}", percent, $"{m_serverLevel + _levelUpperLimit}");
    }

    public void CheckServerLevelBuff()
    {
        const int Buff = 400004, BuffText = 61491;
        if (IsReachServerLevelShowCondition())
        {
            LuaRootSys.Instance.Ask("UIBuffList.Insert", Buff, TextData.GetText(BuffText, $"{m_serverLevel}", GetStringLimitLevel()),
                IsServerLevelFull() ? null : GetBreakthroughLastTime());
        }
    }

    public void ReqServelLevelInfo(Action? callback) => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_ZONE_LEVEL_STATUS_REQ, new(), answer =>
    {
        InitServelLevelData(answer);
        callback?.Invoke();
        EventSys.Instance.AddEvent(Event.OnServerLevelInfoChange);
    });

    public void InitServelLevelData(SCPackage answer)
    {
        if (answer.body?.zoneLevelRsp is not { } status)
        {
            return;
        }
        (m_isBreakthrough, m_serverLevel, m_nextServerLevel) = (status.isBreaking, status.level, status.nextLevel);
        (m_breakThroughPassTime, m_breakThroughTotalTime, m_curExchangeGroup) = (status.pass_time, status.total_time, status.conversion);
        if (status.just_break)
        {
            OnServerLevelStatusChange(Ended);
        }
        CheckServerLevelBuff();
    }

    public void InitExchangeTimesData(SCPackage answer) => m_exchangeTimesData = answer.body?.bagConversionInfo?.conversions ?? m_exchangeTimesData;

    public void Commit(ServerLevelExchangeData exchangeData, Action? callback) =>
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_BAG_CONVERT,
            new() { bagConvertReq = new() { group = exchangeData.ID.group, order = exchangeData.ID.order } }, _ =>
        {
            UpdateExchangeTime(exchangeData);
            ReqServelLevelInfo(null);
            callback?.Invoke();
        });

    public void UpdateExchangeTime(ServerLevelExchangeData exchangeData)
    {
        if (TimesOf(exchangeData.ID) == null)
        {
            m_exchangeTimesData.Add(new() { group = exchangeData.ID.group, order = exchangeData.ID.order });
        }
        TimesOf(exchangeData.ID)!.times++;
    }

    private void OnServerLevelStatusChange(int status)
    {
        if (status != Began)
        {
            _newsEnd = TimerSys.Instance.GetCurrentDateTime() + SecondsOfNews;
            EventSys.Instance.AddEvent(Event.ServerLevelBreakthroughComplete);
        }
    }

    private SCConversion? TimesOf(ResConversionID id) => m_exchangeTimesData.FindLast(made => (made.group, made.order) == (id.group, id.order));

    private void OnServerLevelStatusChange(SCPackage push)
    {
        ReqServelLevelInfo(null);
        OnServerLevelStatusChange(push.body?.zoneLevelStatusChangePush?.status ?? Began);
        InitExchangeTimesData(push);
    }
}
