namespace Client;

/// <summary>Which functions of the game are open to the player, and the way to their windows.</summary>
[RegisterSystem(typeof(OpenFunctionAdvanceSys), isInitNeed: false)]
public sealed partial class OpenFunctionAdvanceSys : TCoreSystem<OpenFunctionAdvanceSys>, IInitializeable, IResetable
{
    private readonly Dictionary<int, ResOpenNewFunctionAdvance> m_functionDic = [];
    private readonly List<int> m_forbitFunctionIDLs = [];

    /// <summary>The levels that forbidden functions get back when their ban is lifted.</summary>
    private readonly Dictionary<int, int> _ownLevels = [];
    private bool m_hasInitData;

    /// <summary>Runs once when the tip of a new function closes.</summary>
    public static Action? m_closeUnlockTipCB { get; set; }

    private static int Level => CAccMgr.Instance.Level;

    private IEnumerable<ResOpenNewFunctionAdvance> Functions
    {
        get
        {
            if (!m_hasInitData)
            {
                InitData();
            }
            return TableLoader.Instance.All<ResOpenNewFunctionAdvance>();
        }
    }

    public void Reset() => (m_hasInitData, m_openedLv, m_closeUnlockTipCB) = (false, Unknown, null);

    public ResOpenNewFunctionAdvance? GetFunctionByID(int id)
    {
        if (!m_hasInitData)
        {
            InitData();
        }
        return m_functionDic.GetValueOrDefault(id);
    }

    public ResOpenNewFunctionAdvance? GetFunctionByID(EnumFunctionID id) => GetFunctionByID((int)id);

    /// <summary>The level that a function opens at; the largest number for one that isn't known.</summary>
    public int GetConditionLevelByID(int function) => GetFunctionByID(function)?.ConditionLevel ?? int.MaxValue;

    public int GetConditionLevelByFunction(EnumFunctionID id) => GetConditionLevelByID((int)id);

    /// <summary>It is switched on, and the player's level is high enough.</summary>
    public bool CheckConditionFitById(int id) => ConstantsData.CheckFunctionIsOn(id) && Level >= GetConditionLevelByID(id);

    /// <summary>The player's level is high enough, whatever the switch says.</summary>
    public bool isComeInToSysByLevel(EnumFunctionID level) => Level >= GetConditionLevelByFunction(level);

    public bool IsFunctionOpenByFunctionEnum(EnumFunctionID id) => CAccMgr.Instance is { HasPlayer: true } && isComeInToSysByLevel(id);

    /// <summary>The level from which its entry shows, perhaps still locked.</summary>
    public int GetVisiLvById(int id) => GetFunctionByID(id) is { } row ? row.visilv >= 1 ? row.visilv : row.ConditionLevel : 0;

    public bool IsVisibleById(int id) => id == 0 || (ConstantsData.CheckFunctionIsOn(id) && Level >= Math.Min(GetConditionLevelByID(id), GetVisiLvById(id)));

    /// <summary>Opens the window of a function; false when that can't be done.</summary>
    /// <param name="obj">Handed to the window; 0 for what the function's row says.</param>
    /// <param name="winState">Instead of the row's.</param>
    public bool TryOpenWindowForFunctionId(int id, int obj = 0, int? winState = null) =>
        GetFunctionByID(id) is { } row && ResourceAccessLimitSys.Instance.IsFunctionAccessableAndTipIfNot(row)
        && TryOpenWindowForFunction(row, obj == 0 ? row.obj : obj, winState);

    public bool TryOpenWindowForFunction(ResOpenNewFunctionAdvance? function, int obj, int? winState = null)
    {
        const int NotOpenText = 4015022, Activities = 14, Team = 102;
        if (function == null || TarvoWindowMgr.Instance is not { } windows)
        {
            return false;
        }
        if (function.ID is 64 or (>= 500 and <= 503) or 505 or 514 or 519 or 527 or 601 or 602 && !GuildSys.Instance.CheckHasJoinGuild())
        {
            BaseUI.ShowTips(EnumText.ET_NeedsGuild);
            return false;
        }
        switch (function.ID)
        {
            case (int)EnumFunctionID.CangBaoGe:
                GuildSys.Instance.ShowGuildTreasureTowerWindow(true);
                return true;
            case Activities:
                return OpenActivities(windows, function.window);
            case var _ when Level < function.ConditionLevel:
                BaseUI.ShowTips(NotOpenText, $"{function.ConditionLevel}", function.Function);
                return false;
            case (int)EnumFunctionID.GongHuiSystem:
                GuildSys.Instance.ShowGuildUI(true);
                return true;
            case (int)EnumFunctionID.Rank:
                WrapSys.RankSys_OpenRankWindow((int)RankEnum.TYPE_FIGHT);
                return true;
            case (int)EnumFunctionID.ArenaSystem:
                ArenaSys.OpenArenaInfoWindow();
                return true;
            case Team:
                TeamSys.Instance.OpenTeamWindow(obj);
                return true;
            case 105 or 74:
                windows.SetWindowStatus(TarvoWindowEnum.fabao_xilian_ui_window, false);
                windows.SetWindowStatus(TarvoWindowEnum.quicktobuy_ui_window, false);
                break;
        }
        if (!EnumParser<TarvoWindowEnum>.TryParse(function.window, out var window))
        {
            BaseUI.ShowNotOpenYet();
            return false;
        }
        if (windows.GetWindowRoot(window, function.luawindow) is { m_open: true } behind && behind != windows.GetCurWindowRoot())
        {
            // It would stay there.
            windows.SetWindowStatus(window, false, windowName: function.luawindow, animated: false);
        }
        return BaseUI.OpenWindow(window, winState ?? function.state, obj == 0 ? null : obj, name: function.luawindow);
    }

    public void InitForbidSys(SCSysForbidRsp? data)
    {
        m_forbitFunctionIDLs.Clear();
        m_forbitFunctionIDLs.AddRange(data?.forbids.Where(entry => entry.flag == 1).Select(entry => entry.id) ?? []);
        InitData();
    }

    private static bool OpenActivities(TarvoWindowMgr windows, string name)
    {
        const string Rewards = "reward_ui_window";
        const int State = 5000, Page = 3;
        windows.RegisterWindowInfo(Rewards, null, Rewards, "Activity.UI.activity_container_ui_window", true, true);
        if (!windows.HasWindow(TarvoWindowEnum.luaWindow, name))
        {
            BaseUI.ShowNotOpenYet();
            return false;
        }
        windows.SetWindowStatusForLua(TarvoWindowEnum.luaWindow, RessType.RT_ActivityWindow, true, State, name, Page);
        return true;
    }

    /// <summary>It changes the table's own rows: whoever reads them sees the same levels.</summary>
    private void InitData()
    {
        const int Forbidden = 101, NotBeforeRelease = 999;
        m_functionDic.Clear();
        foreach (var row in TableLoader.Instance.All<ResOpenNewFunctionAdvance>())
        {
            if ((EnumFunctionID)row.ID is >= EnumFunctionID.StoreLv2 and <= EnumFunctionID.StoreLv4 and var store)
            {
                row.text = row.text.Replace("#STR0#", $"Vip{VipSys.GetFunctionOpenLv(EnumText.ET_VipShopOpen1 + (store - EnumFunctionID.StoreLv2))}");
            }
            row.text = row.text.Replace("\\n", "\n");
            if (m_forbitFunctionIDLs.Contains(row.ID))
            {
                _ownLevels.TryAdd(row.ID, row.ConditionLevel);
                row.ConditionLevel = Forbidden;
            }
            else if (_ownLevels.Remove(row.ID, out var level))
            {
                row.ConditionLevel = level;
            }
            if (row is { ID: (int)EnumFunctionID.CardLuckyDraw, ConditionLevel: not 0 } && Version.Instance.CheckIsPrePublish())
            {
                row.ConditionLevel = NotBeforeRelease;
            }
            m_functionDic[row.ID] = row;
        }
        m_hasInitData = true;
    }
}
