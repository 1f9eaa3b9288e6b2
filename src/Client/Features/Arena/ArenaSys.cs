namespace Client;

/// <summary>The ladder of the arena: the hero's record, what places earn, and who can be challenged. Its windows are scripts.</summary>
[RegisterSystem(typeof(ArenaSys), isInitNeed: false)]
[ScriptVisible, ScriptLibrary]
public sealed partial class ArenaSys : TCoreSystem<ArenaSys>, IInitializeable, IResetable
{
    /// <summary>The calendar reminds of the ladder while more challenges are left.</summary>
    private const int Plenty = 4;

    private SCArenaDataRsp? m_arenaData;
    private List<Arenaprize2> m_arenaRankRewards = [];

    public static ArenaSys GetInstance() => Instance;

    public static SCArenaDataRsp? GetArenaData() => Instance.m_arenaData;

    public static void OpenArenaInfoWindow()
    {
        const string Asking = "ArenaDataRequest", Opening = "ArenaWindowOpen";
        TarvoTools.ProfileTime(Asking);
        Instance.RequestArenaData(() =>
        {
            TarvoTools.ProfileTimeEnd(Asking);
            TarvoTools.ProfileTime(Opening);
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.arena_ui_window, true);
            TarvoTools.ProfileTimeEnd(Opening);
        });
    }

    /// <summary>Challenges are left. The calendar is told while none has been used.</summary>
    public static bool CheckRedPoint()
    {
        EventSys.Instance.AddEventNow(Event.DAILY_LEITAI_RP, GetArenaData()?.times > Plenty);
        return GetArenaData()?.times > 0;
    }

    public void Init()
    {
        m_arenaRankRewards = [.. TableLoader.Instance.All<Arenaprize2>().OrderBy(row => row.ID)];
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_INFO_NEW, InitData);
        EventSys.Instance.AddHandler(Event.PetDead_Others, PetDeadHandle);
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, "leitai", static () => GetArenaData()?.times > 0);
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, "daily_leitai", static () => GetArenaData()?.times > Plenty);
    }

    public void Reset()
    {
        Quit();
        m_arenaData = null;
        m_fightPets = [];
        m_PetActor = null;
        m_petData = null;
    }

    public void InitData(SCPackage msg)
    {
        if (Keep(msg.body?.arenaDataRsp) != null)
        {
            RefreshRedPoint();
        }
    }

    public void RequestArenaData(Action? callback) => WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_ARENA_DATA, new(), reply =>
    {
        if (reply.body?.arenaDataRsp is { } data)
        {
            Keep(data);
            callback?.Invoke();
        }
    });

    public void RequestFightData(Action? callback) => WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_ARENA_GET_FIGHT, new(), reply =>
    {
        if (reply.body?.arenaGetFight is { } power)
        {
            m_arenaData?.fight = power.fight;
            callback?.Invoke();
        }
    });

    public void RequestArenaDataLua(LuaFunction? func) => RequestArenaData(() => func?.Call());

    public void RequsetArenaFightDataLua(LuaFunction? func) => RequestFightData(() => func?.Call());

    /// <summary>What a place earns each day.</summary>
    public List<Item> DailyBountyForRank(int rank) =>
    [
        .. from prize in m_arenaRankRewards.Find(row => row.ID >= rank)?.prizeitem ?? []
           let row = PackSys.Instance.GetResItem(prize.id)
           where row != null
           select new Item(prize.num, row),
    ];

    /// <summary>Each place that is climbed earns the price of its bracket.</summary>
    public int RankUpAward(int from, int to)
    {
        var sum = 0;
        foreach (var row in m_arenaRankRewards)
        {
            if (Math.Min(row.ID, from) is var last && last > to)
            {
                (sum, to) = (sum + ((last - to) * row.upprize), last);
            }
        }
        return sum;
    }

    public int ExtraArenaTimes() => VipSys.Instance.GetCurrentVip()?.arenatimes ?? 0;

    /// <summary>Price and limit are the server's.</summary>
    public void BuyArenaTimes(LuaFunction? func) => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_ARENA_BUY_TIMES, new(), _ =>
    {
        m_arenaData?.buy_times += 1;
        m_arenaData?.times += 1;
        func?.Call();
    });

    public void RequestOpponentModelInfo(long rid, LuaFunction? func) => OtherRoleInfo.Ask(rid, hero => func?.Call(hero.NetData));

    public void ShowOpponentRoleInfomationWindow(SCArenaOpponetModelInfoRsp modelInfo) =>
        BaseUI.OpenWindow(TarvoWindowEnum.view_information_ui_window, 1, OtherRoleInfo.Of(modelInfo));

    public int GetWeaponSetById(int id) => EquipSys.Instance.GetWeaponSetById(id);

    public int getCurWeaponStarSection(int mCurWeaponStar) => EquipSys.Instance.getCurWeaponStarSection(mCurWeaponStar);

    public int getCurWeaponStar(List<Equip> equipList, int curWeaponID) => WeaponModelSys.getCurWeaponStar(equipList, curWeaponID);

    private static void RefreshRedPoint() => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, "leitai", CheckRedPoint());

    private SCArenaDataRsp? Keep(SCArenaDataRsp? data)
    {
        data?.records.Sort(static (one, other) => other.time.CompareTo(one.time));
        if (data is { opponent.Count: 0 })
        {
            // What is told at signing in and at a new day names no rivals.
            data.opponent.AddRange(m_arenaData?.opponent ?? []);
        }
        return m_arenaData = data;
    }
}
