namespace Client;

/// <summary>Decides which story is told when (<see cref="HandlePlotWindow"/> tells it). Each is told once; the server keeps which have been.</summary>
[RegisterSystem(typeof(CPlotSys), isInitNeed: false)]
public sealed class CPlotSys : TCoreSystem<CPlotSys>, IInitializeable, IResetable
{
    private const int StoreType = 1, ReplayConstant = 501016;
    private const int BossOfTheLevel = 1;

    private readonly Dictionary<PlotTriggerType, ResPlot> m_needPlayPlotDic = [];

    /// <summary>Null until it has been fetched.</summary>
    private List<int>? m_hasPlayedPlotIDLs;
    private bool m_isPlayingPlot;

    /// <summary>The story that was begun last.</summary>
    private int _told;

    /// <summary>A story waits until the player has seen that he has risen a level, and what that has opened; 0 for none.</summary>
    private int _waiting;

    /// <summary>What begins a story.</summary>
    public enum PlotTriggerType
    {
        PTT_BossAppear = 0,
        PTT_PlayerInscene = 1,
        PTT_BossDie = 2,
    }

    /// <summary>A story is about to be told.</summary>
    public bool IsDue => _waiting != 0;

    private static bool IsNewsShown => PopupWindowManager.getinstance() is { IsShowingLevel: true } or { IsExplaining: true };

    public static string AddStr(string? str, int id) => (string.IsNullOrEmpty(str) ? "" : str + ",") + id.ToString(CultureInfo.InvariantCulture);

    public void Init()
    {
        EventSys.Instance.AddHandler(Event.CheckPlotTrigger, OnLevelTrigger);
        EventSys.Instance.AddHandler(Event.KZT_TALK_TO_NPC_TASK, OnTalkTrigger);
    }

    public void Reset()
    {
        DropDue();
        m_needPlayPlotDic.Clear();
        (m_hasPlayedPlotIDLs, m_isPlayingPlot) = (null, false);
    }

    /// <summary>A level begins: its first untold story of each kind waits for its moment.</summary>
    public void InitPlot()
    {
        DropDue();
        m_needPlayPlotDic.Clear();
        if (LocalSys.Instance.CheckIsPrePublish())
        {
            return;
        }
        if (m_hasPlayedPlotIDLs != null)
        {
            QueueLevelPlots();
            return;
        }
        Fetch(QueueLevelPlots);
    }

    public void InitNPCTalkPlot(int plotID, bool doNotChangeTarget) => InitTalkPlot(plotID, doNotChangeTarget);

    /// <summary>Tells a story now. One that was told before counts as heard at once.</summary>
    public void InitTalkPlot(int plotID, bool doNotChangeTarget)
    {
        m_needPlayPlotDic.Clear();
        if (m_hasPlayedPlotIDLs != null)
        {
            Tell(plotID, doNotChangeTarget);
            return;
        }
        Fetch(() => Tell(plotID, false));
    }

    public void InitPlayedPlotIDLs(string? strValue)
    {
        m_hasPlayedPlotIDLs = [];
        if (TableLoader.Instance.Find<Constant>(ReplayConstant) is { value: 1 })
        {
            return;
        }
        foreach (var piece in (strValue ?? "").Split(','))
        {
            if (int.TryParse(piece, CultureInfo.InvariantCulture, out var id) && !m_hasPlayedPlotIDLs.Contains(id))
            {
                m_hasPlayedPlotIDLs.Add(id);
            }
        }
    }

    public bool HasCurrentTypeTrigger(PlotTriggerType type) => m_needPlayPlotDic.ContainsKey(type);

    public bool CheckHasBossAppearPlot() => HasCurrentTypeTrigger(PlotTriggerType.PTT_BossAppear);

    public bool CheckIsPlayingPlot() => m_isPlayingPlot;

    public void HandlePlotTrigger(PlotTriggerType type, bool doNotChangeTarget)
    {
        if (!m_needPlayPlotDic.TryGetValue(type, out var plot) || m_hasPlayedPlotIDLs?.Contains(plot.ID) == true
            || (m_isPlayingPlot && plot.ID == _told && TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.plot_ui_window) == true))
        {
            return;
        }
        (m_isPlayingPlot, _told) = (true, plot.ID);
        Clock.TimeScale = 1;
        UITempDataPool.InsetData(EnumUITempData.ETD_PlotTalkID, plot.ID);
        EventSys.Instance.AddEventNow(Event.ChangeTarget, doNotChangeTarget ? 2 : 1, type);
        EventSys.Instance.AddEventNow(Event.ImageEffectEnd, 0);
        EventSys.Instance.AddEventNow(Event.KZT_NPC_TALK_START, plot.ID);
    }

    /// <summary>Nobody tells a story any more: it has ended, or a journey has broken it off.</summary>
    internal void FallSilent() => m_isPlayingPlot = false;

    /// <summary>A story has been told to its end.</summary>
    public void SendPlayPlot(int id, int type)
    {
        EventSys.Instance.AddEventNow(Event.ScenePlotOver, type);
        if (m_hasPlayedPlotIDLs is not { } played)
        {
            return;
        }
        // Noted before the answer, or a story that ends meanwhile would store a list without this one.
        if (!played.Contains(id))
        {
            played.Add(id);
        }
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_CLIENT_STORE_SET, new() { clientstoreSetReq = new() { type = StoreType, value = played.Aggregate("", AddStr) } },
            null, Forget, canAbandon: true, op: new(true, -1, 8000), needPopErrWindow: false);
    }

    /// <summary>Who speaks when the hero has come in.</summary>
    public List<int> GetPlotEnterNeedMonsterIDLs() =>
    [
        .. Speakers(atEntry: true).Where(from => from > 0)
            .Select(from => from == BossOfTheLevel ? UITempDataPool.GetData(EnumUITempData.ETD_PlotBossID) as int? : from).OfType<int>(),
    ];

    /// <summary>Who speaks later on.</summary>
    public List<int> GetPlotBgNeedMonsterIDLs() => [.. Speakers(atEntry: false).Where(from => from > BossOfTheLevel)];

    private IEnumerable<int> Speakers(bool atEntry) => m_needPlayPlotDic.Values
        .Where(plot => plot.condition == (int)PlotTriggerType.PTT_PlayerInscene == atEntry).SelectMany(plot => plot.talk).Select(line => line.From);

    private void Forget() => m_hasPlayedPlotIDLs = null;

    private void Fetch(Action then) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_CLIENT_STORE_GET, new() { clientstoreGetReq = new() { type = StoreType } },
        answer =>
        {
            if (answer.body?.clientstoreGetRsp is { } stored)
            {
                InitPlayedPlotIDLs(stored.value);
                then();
            }
        },
        Forget, op: new(false, 3000, 8000), needPopErrWindow: false);

    private void QueueLevelPlots()
    {
        foreach (var id in LoadingState.m_reqmap?.m_plotID ?? [])
        {
            if (m_hasPlayedPlotIDLs?.Contains(id) == false && TableLoader.Instance.Find<ResPlot>(id) is { } plot)
            {
                m_needPlayPlotDic.TryAdd((PlotTriggerType)plot.condition, plot);
            }
        }
    }

    private void Tell(int plotID, bool doNotChangeTarget)
    {
        if (plotID == 0 || m_hasPlayedPlotIDLs == null || TableLoader.Instance.Find<ResPlot>(plotID) is not { } plot)
        {
            return;
        }
        if (m_hasPlayedPlotIDLs.Contains(plotID))
        {
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TASK_TALKED, new() { taskTalked = new() { talk_id = plotID } }, null,
                is_cbk_after_error_window: true);
            return;
        }
        m_needPlayPlotDic[(PlotTriggerType)plot.condition] = plot;
        EventSys.Instance.AddEventNow(Event.KZT_TALK_TO_NPC_TASK, (PlotTriggerType)plot.condition, doNotChangeTarget);
    }

    private void OnLevelTrigger(PlotTriggerType type)
    {
        if (CFightInfoSys.Instance.getFightType() == FightType.TYPE_Fuben)
        {
            HandlePlotTrigger(type, false);
        }
    }

    private void OnTalkTrigger(PlotTriggerType type, bool doNotChangeTarget)
    {
        DropDue();
        var map = MapMgr.Instance.CurrentMapID;
        _waiting = TimerSys.Instance.AddWaitUntilEvent(
            () =>
            {
                _waiting = 0;
                // Whoever has been called away meanwhile has left the speaker behind.
                if (MapMgr.Instance.CurrentMapID == map)
                {
                    HandlePlotTrigger(type, doNotChangeTarget);
                }
            },
            static () => !IsNewsShown);
    }

    private void DropDue()
    {
        TimerSys.Instance.RemoveWaitUntilEvent(_waiting);
        _waiting = 0;
    }
}
