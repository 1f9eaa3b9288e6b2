namespace Client;

/// <summary>The dungeons that the hero enters alone, and the facts of the one that he is in.</summary>
[RegisterSystem(typeof(CFuBenSys), isInitNeed: false)]
public sealed partial class CFuBenSys : TCoreSystem<CFuBenSys>, IInitializeable, IResetable
{
    public const int HardMode = 4;

    public int m_curMapId;
    public int m_selectChaperIndex = 1, m_selectLevelIndex = 1, m_selectDiffcult = 1;
    public bool m_NeedShowLevelUp, m_needSaodangTicketWindow = true, m_isBackFromFightScene, m_wantNotice;

    /// <summary>Attempts of the hard mode.</summary>
    public int m_shuraBuyTimes, m_shuraUsedTimes, m_shuraHasTimes;

    private readonly Dictionary<int, CFuBenLevel> _id_levelList = [];
    private readonly Dictionary<int, int> m_curLevelMonsterList = [];
    private readonly List<CFuBenLevel> _levelList = [], _sury_levelList = [];
    private readonly List<CFuBenLock> m_loginLoskChapterList = [];
    private readonly List<Sweep> m_saoDangDataList = [];
    private int m_saoDangTimes = 1, m_selectTeam, m_singleLevelReviveTime = 2;
    private int m_playerLevelBeforeFight, m_playerLevelUpExpBefore, m_playerLevelExpBefore;
    private int m_wantItemID;

    public int m_wantItemTargetNum { get; private set; }

    public void Init()
    {
        ReadStaticData();
        EventSys.Instance.AddHandler(Event.UI_Msg_DelayShowLevelUpWhenSaoDang, () => m_NeedShowLevelUp = true);
    }

    public void ReadStaticData()
    {
        Release();
        _levelList.AddRange(TableLoader.Instance.All<map>().Select(row => _id_levelList[row.ID] = new(row)));
        _sury_levelList.AddRange(_levelList.Where(level => level.m_difficult == HardMode));
    }

    public void Release()
    {
        _levelList.Clear();
        _sury_levelList.Clear();
        _id_levelList.Clear();
    }

    public void Reset()
    {
        m_saoDangDataList.Clear();
        InitLoginLockChapterList();
        restWantItemID();
        m_shuraBuyTimes = m_shuraUsedTimes = m_shuraHasTimes = 0;
        m_selectChaperIndex = m_selectLevelIndex = m_selectDiffcult = 1;
        (m_NeedShowLevelUp, m_isBackFromFightScene, m_needSaodangTicketWindow) = (false, false, true);
    }

    public CFuBenLevel? getLevelDataById(int levelId) =>
        _id_levelList.GetValueOrDefault(levelId) ?? (TableLoader.Instance.Find<map>(levelId) is { } row ? _id_levelList[levelId] = new(row) : null);

    public CFuBenLevel? getCurrentFightLevelData() => getLevelDataById(m_curMapId);

    public int getCurFightLevelId() => m_curMapId;

    public void setSelectedMapID(int id) => m_curMapId = id;

    public void saveCurrentFightChapterAndDiffcult(int id) => (m_curMapId, m_isBackFromFightScene) = (id, true);

    public int getSelectDiffcult() => m_selectDiffcult;

    /// <summary>How many of each monster the level holds.</summary>
    public void setMonsterList(IReadOnlyDictionary<int, int> monsters)
    {
        m_curLevelMonsterList.Clear();
        foreach (var (id, count) in monsters)
        {
            m_curLevelMonsterList[id] = count;
        }
    }

    public Dictionary<int, int> getMonsterList() => m_curLevelMonsterList;

    public void setSingleLevelReviveTime(int times) => m_singleLevelReviveTime = times;

    public int getSingleLevelReviveTime() => m_singleLevelReviveTime;

    public void subSingleLevelReviveTime(int times) => m_singleLevelReviveTime -= times;

    public void savePlayerLevelBeforeFight()
    {
        (m_playerLevelBeforeFight, m_playerLevelExpBefore) = (CAccMgr.Instance.Level, CAccMgr.Instance.Exp);
        m_playerLevelUpExpBefore = TableLoader.Instance.Find<ResPlayer>(m_playerLevelBeforeFight)?.exp ?? 0;
    }

    public int getPlayerLevelBeforeFight() => m_playerLevelBeforeFight;

    public int getPlayerUpdateExpBeforeFight() => m_playerLevelUpExpBefore;

    public int getPlayerExpBeforeFight() => m_playerLevelExpBefore;

    public void addSDRemainTime(int times) => (m_shuraBuyTimes, m_shuraHasTimes) = (m_shuraBuyTimes + times, m_shuraHasTimes + times);

    public void subSDRemainTime(int times) => (m_shuraUsedTimes, m_shuraHasTimes) = (m_shuraUsedTimes + times, m_shuraHasTimes - times);

    public int GetShuraBuyTime() => m_shuraBuyTimes;

    /// <summary>What the player goes there for.</summary>
    public void saveWantItemID(int id) => m_wantItemID = id;

    public int getWantItemID() => m_wantItemID;

    public void saveWantItemNum(int num) => m_wantItemTargetNum = num;

    public void restWantItemID() => m_wantItemID = m_wantItemTargetNum = 0;

    public void setCurSaoDangTimes(int times) => m_saoDangTimes = times;

    public int getCurSaoDangTimes() => m_saoDangTimes;

    public List<Sweep> getSaoDangData() => m_saoDangDataList;

    public void setSelectTeam(int team) => m_selectTeam = team;

    public int getSelectTeam() => m_selectTeam;

    /// <summary>There are no sweeps.</summary>
    public bool CheckInSaoDang() => false;

    public bool CheckCurrentLevelIsCanAutoFight() =>
        CAccMgr.Instance.Level >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.SemiAutomaticComba);

    public void sendFuBenInfoReq() => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_PWORLD_DATA, null, null, canAbandon: true);

    /// <summary>Asks for the hero's stamina, and for the dungeons with the stars that he has won there.</summary>
    public static void AskRecord(Action<SCPworldDataRsp> told) => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_PWORLD_DATA, null, answer =>
    {
        if (answer.body?.pworldDataRsp is { } record)
        {
            told(record);
        }
    });

    // Chapters, stars and locks are the server's business: the client bars nothing.
    public CFuBenLevel? getLevelDataByStage(int chapter, int stage, int difficulty) => null;

    public int getCurStarNum(int chapter, int kind) => 3;

    public bool CheckCurrentLevelIsOpen() => true;

    public bool CheckLevelReachOpenLevel(int id) => true;

    public bool CheckLevelCanFightByID(int id) => true;

    public int findMaxChapterIndexOfCustom() => 1;

    public int findNewOpenAndLowLevelIndexOfCustom() => 1;

    public int findMaxChapterIndexOfSura() => 0;

    public void InitLoginLockChapterList() => m_loginLoskChapterList.Clear();

    public void saveNetData(SCPworldDataRsp answer) { }

    public void saveSaoDangData(List<Sweep> sweeps) { }

    public void UpdateLevelStatus(CLevelStatusData status) { }

    public void ArrangeLevelData() { }

    public void RestStatusData() { }

    public void addOpenLockAnimalLevelId() { }

    public void addOpenLockAnimaChapterStage(bool won) { }

    public sealed record CLevelStatusData(int m_ID, bool m_isOpen, List<bool> m_condition_finish);

    public sealed record CFuBenLock(int m_type, int m_chapter);
}
