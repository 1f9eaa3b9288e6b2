namespace Client;

/// <summary>Knows where to get what the player lacks.</summary>
[RegisterSystem(typeof(CMoneyNotEnoughSys), isInitNeed: false)]
public sealed class CMoneyNotEnoughSys : TCoreSystem<CMoneyNotEnoughSys>, IInitializeable
{
    private ILookup<int, Currencyguide> _sources = null!, _resources = null!;
    private ILookup<int, GoStronger> _groups = null!;
    private int STRONG_WINDOW_STATE = 1;

    public enum LackItemIds
    {
        gold = 100000,
        cema = 100011,
        xuanshang = 100012,
        diamond = 100030,
        zhengba_coin = 100055,
        wulue_coin = 100056,
        arena_coin = 100060,
        artifact_coin = 100061,
        zhaomu_coin = 100073,
        guild_coin = 100130,
        sixtaobook = 100180,
        weapon_coin = 100190,
        yuHuan = 100195,
        prestige_coin = 130100,
    }

    /// <summary>Which window a row of the sources is for.</summary>
    public enum WindowType
    {
        HandleMoneyNotEnoughWindow = 1,
        woyaobianqiang = 2,
    }

    public void Init()
    {
        var ways = TableLoader.Instance.All<Currencyguide>().ToLookup(way => (WindowType)way.ID.type);
        _sources = ways[WindowType.HandleMoneyNotEnoughWindow].ToLookup(way => way.lackitemid);
        _resources = ways[WindowType.woyaobianqiang].ToLookup(way => way.lackitemid);
        // The first group is no system: it lists them all, for another window.
        _groups = TableLoader.Instance.All<GoStronger>().Where(way => way.ID.left > 0).ToLookup(way => way.ID.left);
    }

    /// <summary>The sources of a currency that the player may use.</summary>
    public List<Currencyguide> GetShowList(int index)
    {
        const int Guild = (int)EnumFunctionID.GongHuiSystem, Charging = 32, AnyGuild = 26, GrownGuild = 28;
        return [.. _sources[index].Where(way => IsOpen(way.openLevelID) && (way.openLevelID, way.completeType) switch
        {
            (Guild, AnyGuild) => GuildSys.Instance.getGuildInfo() != null,
            (Guild, GrownGuild) => GuildSys.Instance.getGuildInfo()?.level >= 2,
            (Guild, _) => false,
            (Charging, _) => CSvrConfigSys.Instance.m_canPay,
            _ => true,
        })];
    }

    /// <summary>The ways to each resource that the player may see at his level, numbered from 0 in the order of the table.</summary>
    public Dictionary<int, List<Currencyguide>> GetResourceDic() =>
        _resources.Where(ways => IsOpen(ways.First().apperencelevel)).Index().ToDictionary(group => group.Index, group => group.Item.ToList());

    public int GetSysNum() => _groups.Count;

    public List<GoStronger> GetSysList(int index) => [.. _groups[index]];

    public string GetSysName(int index) => _groups[index].FirstOrDefault()?.title ?? "";

    public int GetFunctionAdvanceForStrengthenSystem(int index) => _groups[index].FirstOrDefault()?.go_ahead ?? -1;

    /// <summary>The open groups by their ids, then the others as they will open.</summary>
    public List<SysSimpleData> GetSysSimpleDataList() =>
    [
        .. _groups.Select(ways => new SysSimpleData((StrengthenSystem)ways.Key, ways.First().title, ways.First().go_ahead))
            .OrderBy(group => IsOpen(group.sysOpenLevelID) ? 0 : LevelOf(group.sysOpenLevelID)).ThenBy(group => group.sysID),
    ];

    public void SetStrongWindowState(int state) => STRONG_WINDOW_STATE = state;

    public int GetStrongWindowState() => STRONG_WINDOW_STATE;

    private static int LevelOf(int function) => function == 0 ? 0 : OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(function);

    private static bool IsOpen(int function) => CAccMgr.Instance.Level >= LevelOf(function);
}
