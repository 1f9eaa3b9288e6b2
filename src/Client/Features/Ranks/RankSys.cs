/*
 * Fetches ranking lists, keeps the last one of each kind, and opens the window on them. Open sets
 * the mode, lets ReqRankData get the list, puts it in UITempDataPool and only then shows the
 * window, which reads it from there. The answers about one role and about the arena's top three
 * are kept in fields of their own, to be read by a getter once the callback has run. The halo of a
 * player's gems is worked out here as well, with the rules for levels and names coming from
 * WeaponModelSys.
 */
namespace Client;

/// <summary>The lists of the best: it fetches them, and opens their window. It also knows how another player's weapon and gems shine.</summary>
[RegisterSystem(typeof(RankSys), isInitNeed: false)]
public sealed class RankSys : TCoreSystem<RankSys>, IInitializeable, IResetable
{
    internal const string RequestFailed = "failed callback";

    /// <summary>
    /// Gem levels run from 1 to 9, and level n is counted at gemNum[n - 1].
    /// </summary>
    private const int GemLevels = 9;

    private readonly Dictionary<RankEnum, RankData> m_rankDataDic = [];
    private bool m_isShowNewZoneRank;
    private SCRankRoleInfoRsp? m_checkedRankRole;
    private SCArenaTopthreeInfoRsp? m_top3Data;

    /// <summary>How many gems had each level or a higher one in the last halo that was asked for.</summary>
    private int[] gemNum = new int[GemLevels];

    /// <summary>
    /// Halo level found by the last getHaloEffect; -1 stands for none.
    /// </summary>
    private int gemMinLevel = -1;

    /// <summary>The window shows one kind alone, as in the race of a new server.</summary>
    public bool ShowNewZoneRank
    {
        get => m_isShowNewZoneRank;
        set => m_isShowNewZoneRank = value;
    }

    public void Init() { }

    public void Reset()
    {
        m_rankDataDic.Clear();
        (m_checkedRankRole, m_top3Data) = (null, null);
    }

    /// <summary>
    /// True for a kind never fetched, and for one marked as failed or out of date.
    /// </summary>
    public bool CheckNeedRequest(RankEnum type) => m_rankDataDic.GetValueOrDefault(type) is not { m_netErr: false, m_needUpdate: false };

    public void InitData(RankEnum type, SCRankShowInfoRsp data) => m_rankDataDic[type] = new(data);

    public SCRankShowInfoRsp? GetDataByType(RankEnum type) => m_rankDataDic.GetValueOrDefault(type)?.m_data;

    public void ReqRankData(RankEnum rankType, Action? callback)
    {
        if (!CheckNeedRequest(rankType))
        {
            // Here the callback runs before this method returns, not later as with a request.
            callback?.Invoke();
            return;
        }
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_RANK_SHOWINFO, FirstPageOf((int)rankType),
            reply =>
            {
                // Without a list in the reply nothing is stored and the callback does not run, so
                // callers cannot count on being called.
                if (reply.body?.RankShowInfoRsp is { } list)
                {
                    InitData(rankType, list);
                    callback?.Invoke();
                }
            },
            false, CNetSys.LogRefusal(RequestFailed));
    }

    public void OpenRankWindow(RankEnum rankType) => Open(rankType, false);

    public void OpenNewzoneRankWindow(RankEnum rankType) => Open(rankType, true);

    public void ReqRankRoleData(long roleID, Action? callback) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_RANK_ROLEINFO, new() { RankRoleInfoReq = new() { rid = roleID } }, reply =>
        {
            // The callback runs even when the reply holds no role; the getter then returns null,
            // and an earlier role is not kept.
            m_checkedRankRole = reply.body?.RankRoleInfoRsp;
            callback?.Invoke();
        });

    public SCRankRoleInfoRsp? GetCurCheckedRankRole() => m_checkedRankRole;

    public void ReqAreaTop3(Action? callback) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_ARENA_TOPTHREE_INFO, null,
        reply =>
        {
            // As with the role, an empty reply clears the old value and still calls back.
            m_top3Data = reply.body?.arenaTopthreeInfoRsp;
            callback?.Invoke();
        });

    public SCArenaTopthreeInfoRsp? GetTop3Data() => m_top3Data;

    public int getCurWeaponStar(List<Equip> equipList, int curWeaponID) => WeaponModelSys.getCurWeaponStar(equipList, curWeaponID);

    /// <summary>The halo of the highest level of which there are enough gems; empty for none.</summary>
    public string getHaloEffect(List<fuwenPosInfo>? fuwenInfos)
    {
        (gemMinLevel, gemNum) = (-1,
            [.. Enumerable.Range(1, GemLevels).Select(level => fuwenInfos?.Count(gem => getGemlevelFromGemID(gem.fuwen_id) >= level) ?? 0)]);
        // Gems of levels 3, 3 and 5 give the counts 3, 3, 3, 1, 1, 0, 0, 0, 0. The search goes
        // from 9 downwards and stops at the first level whose count earns a halo, so a higher
        // level wins over a larger number of lower gems.
        for (var level = GemLevels; level > 0 && fuwenInfos is { Count: > 0 } && gemMinLevel == -1; level--)
        {
            gemMinLevel = getHaloLevelfromResWaiguan(level, gemNum[level - 1]);
        }
        return gemMinLevel == -1 ? "" : getGemFxName(gemMinLevel);
    }

    public int getHaloLevelfromResWaiguan(int gemLevel, int gemNum) => WeaponModelSys.getHaloLevelfromResWaiguan(gemLevel, gemNum);

    public string getGemFxName(int mHaloLevel) => WeaponModelSys.getGemFxName(mHaloLevel);

    public int getGemlevelFromGemID(int gemID) => WeaponModelSys.getGemlevelFromGemID(gemID);

    internal static CSPackageBody FirstPageOf(int kind) => new() { RankShowInfoReq = new() { rank_type = kind, rank_page = 1 } };

    private void Open(RankEnum rankType, bool isAlone)
    {
        // The window reads this flag when it builds its menu, so it has to be set before the
        // window opens.
        ShowNewZoneRank = isAlone;
        ReqRankData(rankType, () =>
        {
            // The list goes into the pool first, because the window closes itself if it finds none
            // there.
            UITempDataPool.InsetData(EnumUITempData.ETD_RankData, GetDataByType(rankType));
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.rank_ui_window, true, (int)rankType);
        });
    }

    /// <summary>The last answer for a kind. It is out of date at once, so each look asks again.</summary>
    public sealed class RankData(SCRankShowInfoRsp data)
    {
        /// <summary>
        /// The kind as the server's answer states it; the dictionary is keyed by the kind that was
        /// asked for.
        /// </summary>
        public RankEnum m_type = (RankEnum)data.rank_type;
        public bool m_needUpdate = true;
        public bool m_netErr;
        public SCRankShowInfoRsp m_data = data;
    }
}
