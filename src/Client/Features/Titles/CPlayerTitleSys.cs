namespace Client;

/// <summary>
/// The player's titles and his rank title. Every title that he owns adds its attributes, and one of them is worn over his name. Rank
/// titles are a ladder: he holds one, and may take the next.
/// </summary>
[RegisterSystem(typeof(CPlayerTitleSys), isInitNeed: false)]
public sealed partial class CPlayerTitleSys : TCoreSystem<CPlayerTitleSys>, IInitializeable, IResetable, IUpdateable
{
    /// <summary>Kinds of titles: one names the partner, one exists in a single channel.</summary>
    public const int WeddingTitle = 1, ChannelTitle = 3;

    public const int Modes = 6;

    /// <summary>Nobody sees the hero's title.</summary>
    public bool m_hideShowTitle;

    private readonly Dictionary<int, CTitleData> m_touxianMemoryMap = [], m_titleMemoryMap = [];
    private readonly Dictionary<ModeType, List<int>> m_sortedTitleMap = [];
    private readonly List<int> m_weddingTitle = [];
    private int m_curEquipedID, m_curTouxianID;

    /// <summary>The tabs of the windows. The table may have further ones.</summary>
    public enum ModeType
    {
        None = 0,
        Rank = 1,
        RoadPoint = 2,
        GrowTree = 3,
        TouXian = 10,
    }

    public int CurEquipID => m_curEquipedID;

    public int CurTouxianID => m_curTouxianID;

    /// <summary>The title that he wore has run out, and he has put on no other.</summary>
    public bool m_isOutTime { get; set; }

    /// <summary>A title's or rank's row; null for none.</summary>
    public static ResChengHao? GetResChengHaoByID(int id) => TableLoader.Instance.Find<ResChengHao>(id);

    public static AttrData ResChengHaoTransferAttrData(ResChengHao row) => new()
    {
        m_maxHP = row.maxHP,
        m_attack = row.attack,
        m_defense = row.defense,
        m_magicDefense = row.magicDefense,
        m_hit = row.hit,
        m_dodge = row.dodge,
        m_crit = row.crit,
        m_score = row.score,
    };

    /// <summary>Names the tab of a mode, and its red point.</summary>
    public static string ModeTab(int mode) => $"{mode}_modeTab";

    public void Init()
    {
        EventSys.Instance.AddHandler(Event.UpdateOtherPlayerInfo, HandleOtherPlayerChangeTouxian);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TOUXIAN_INFO, HandleTouxianInfoPush);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TITLE_ACTIVE_PUSH, RcvTitleStatusFromSvr);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TITLE_SET_PUSH, RcvTitleChangeFromSvr);
        ReadStaticData();
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, "touxian_upgrade", CheckTouxianDataCanActivate);
        BindTitleRedPointFun();
        foreach (var id in (EEventType[])[Event.PlayerLevelUp, Event.BagChange, Event.UI_Msg_TitleActive, Event.Touxian_Change])
        {
            EventSys.Instance.AddHandler(id, () => EventSys.Instance.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.touxian));
        }
    }

    public void Reset() => ResetData();

    /// <summary>A title that runs out comes off without a word from the server.</summary>
    public void Update()
    {
        if (m_curEquipedID != 0 && GetCurEquipTitle() is { HasRunOut: true })
        {
            m_isOutTime = true;
            UnEquipTitle(m_curEquipedID);
        }
    }

    public void ReadStaticData()
    {
        m_touxianMemoryMap.Clear();
        m_titleMemoryMap.Clear();
        m_sortedTitleMap.Clear();
        m_weddingTitle.Clear();
        foreach (var row in TableLoader.Instance.All<ResChengHao>())
        {
            var mode = (ModeType)row.modeId;
            if (mode == ModeType.TouXian)
            {
                m_touxianMemoryMap.TryAdd(row.ID, new(row));
                continue;
            }
            if (row.specialType == WeddingTitle)
            {
                m_weddingTitle.Add(row.ID);
            }
            if ((row.specialType != ChannelTitle || row.channelID == Version.Instance.GetCChid()) && m_titleMemoryMap.TryAdd(row.ID, new(row)))
            {
                m_sortedTitleMap.TryAdd(mode, []);
                m_sortedTitleMap[mode].Add(row.ID);
            }
        }
    }

    public CTitleData? GetTitleDataByID(int id) => m_titleMemoryMap.GetValueOrDefault(id);

    public CTitleData? GetTouxianDataByID(int id) => m_touxianMemoryMap.GetValueOrDefault(id);

    /// <summary>The title that the hero wears; null for none.</summary>
    public CTitleData? GetCurEquipTitle() => GetTitleDataByID(m_curEquipedID);

    /// <summary>The hero's rank; null for none.</summary>
    public CTitleData? GetCurTouxian() => GetTouxianDataByID(m_curTouxianID);

    /// <summary>All ranks, behind a null that stands for having none.</summary>
    public List<ResChengHao?> GetTouxianList() => [null, .. m_touxianMemoryMap.Values.Select(rank => rank.m_resData)];

    public bool IsWeddingTitle(int id) => m_weddingTitle.Contains(id);

    /// <summary>Takes the wedding titles away after a divorce; the server has taken them back.</summary>
    public void LoseWeddingTitles()
    {
        foreach (var id in m_weddingTitle)
        {
            OnTitleStatusNetCallBack(id, false, 0);
        }
        SortTitleMap();
        EventSys.Instance.AddEvent(Event.Title_Change);
    }

    public Dictionary<ModeType, List<int>> GetSortedTitleMap() => m_sortedTitleMap;

    /// <summary>The list of titles as it was last sorted.</summary>
    public List<int> GetTitleIDLIst(int mode) => m_sortedTitleMap.GetValueOrDefault((ModeType)mode) ?? [];

    /// <summary>First what can be activated, then what is owned, with the worn and the finest on top, then the rest.</summary>
    public List<int> GetSortedTitleIDList(ModeType mode)
    {
        var ids = GetTitleIDLIst((int)mode);
        ids.Sort(SortFunc);
        return ids;
    }

    public void SortTitleMap()
    {
        foreach (var ids in m_sortedTitleMap.Values)
        {
            ids.Sort(SortFunc);
        }
    }

    public CTitleData? GetTitleByTypeAndIndex(ModeType mode, int index) => GetTitleDataByID(GetTitleIDLIst((int)mode).ElementAtOrDefault(index));

    public int GetTitleIndexFromSortMap(ModeType mode, int id) => Math.Max(GetSortedTitleIDList(mode).IndexOf(id), 0);

    public int GetTitleIndexFromSortMap(int id)
    {
        SortTitleMap();
        return m_sortedTitleMap.Values.FirstOrDefault(ids => ids.Contains(id))?.IndexOf(id) ?? 0;
    }

    /// <summary>What all titles give that are owned and have not run out.</summary>
    public AttrData GetAllTitleAttr() =>
        m_titleMemoryMap.Values.Where(title => title is { m_isGet: true, HasRunOut: false }).Aggregate(new AttrData(), (sum, title) => sum + title.m_attr);

    public List<int> GetCurEquipTitleBufList() => GetTitleBufList(GetCurEquipTitle());

    public List<int> GetTitleBufList(CTitleData? title) => [.. title?.m_resData.buff ?? []];

    public List<int> GetTitleBufListOther(DetailInfo? info) => [.. GetResChengHaoByID(info?.titleInfo?.current ?? 0)?.buff ?? []];

    public bool CheckTitleDataCanActivate(CTitleData? title) => title is { m_isGet: false } && MeetsAll(title);

    public bool CheckTitleRedPointByType(ModeType mode) => GetTitleIDLIst((int)mode).Exists(id => CheckTitleDataCanActivate(GetTitleDataByID(id)));

    public bool CheckAllTitleRedPoint() => m_sortedTitleMap.Keys.Any(CheckTitleRedPointByType);

    public void RefreshRedPoint()
    {
        RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, "touxian_upgrade");
        RefreshCHRedPoint();
    }

    public void RefreshCHRedPoint()
    {
        for (var mode = 1; mode <= Modes; mode++)
        {
            RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, ModeTab(mode));
        }
    }

    private void BindTitleRedPointFun()
    {
        foreach (var mode in Enumerable.Range(1, Modes))
        {
            RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, ModeTab(mode), () => CheckTitleRedPointByType((ModeType)mode));
        }
    }

    private void ResetData()
    {
        m_curEquipedID = 0;
        m_curTouxianID = 0;
        m_hideShowTitle = false;
        m_isOutTime = false;
        ReadStaticData();
    }

    private int SortFunc(int x, int y)
    {
        (int, bool, int, int) Place(CTitleData title) => title.m_isGet ? (1, !title.m_isEquip, -title.m_resData.quality, title.m_resData.ID)
            : (CheckTitleDataCanActivate(title) ? 0 : 2, false, 0, title.m_resData.ID);

        return Place(m_titleMemoryMap[x]).CompareTo(Place(m_titleMemoryMap[y]));
    }

    /// <summary>A title or a rank, and what the hero has of it.</summary>
    public sealed class CTitleData(ResChengHao row, bool isGet = false, bool isEquip = false, int time = 0)
    {
        public const int Day = 86400;

        public readonly List<ConditionType> m_typeList = row.type.ConvertAll(condition => (ConditionType)condition.Id);
        public readonly ResChengHao m_resData = row;
        public readonly AttrData m_attr = ResChengHaoTransferAttrData(row);
        public bool m_isGet = isGet, m_isEquip = isEquip;

        /// <summary>When he got it, in the server's seconds.</summary>
        public int m_getTime = time;

        /// <summary>The seconds that it lasts yet; 0 also for one that lasts for good.</summary>
        public int Remaining =>
            m_isGet && m_resData.time > 0
                ? (int)Math.Clamp(m_getTime + ((long)m_resData.time * Day) - TimerSys.Instance.GetCurrentDateTime(), 0, int.MaxValue) : 0;

        public bool HasRunOut => m_isGet && m_resData.time > 0 && Remaining == 0;
    }
}
