namespace Client;

/// <summary>The record of the single-player fight in progress: its kind, what earns its stars (Stars), and the report of its end (Results).</summary>
[RegisterSystem(typeof(CFightInfoSys), isInitNeed: false)]
public sealed partial class CFightInfoSys : TCoreSystem<CFightInfoSys>, IInitializeable, IResetable
{
    private readonly HashSet<FightType> m_powerSuppress = [];
    private CFinishLevelData m_finishLevelData = new();
    private List<int> m_randSeed = [];
    private FightType m_gameType;
    private float m_powerAddRatio = 1, m_powerAttAddRation = 1;
    private int m_monsterBornNumInCurLevel;

    public void Init()
    {
        TimerSys.Instance.KindOfFight = () => getFightType() switch { FightType.TYPE_Fuben => 1, FightType.TYPE_Tower => 6, _ => 0 };
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_LevelEndNetMsgSend, sendFinishFightReq);
        events.AddHandler(Event.SceneBossDeath, OnBossDeath);
        events.AddHandler(Event.UI_Msg_MovieMode, OnMovieMode);
        events.AddHandler(Event.LevelBegin, WatchConditions);
    }

    public void Reset()
    {
        m_randSeed = [];
        resetCurFightAccount();
        ResetWhenLeaveGameState();
    }

    public FightType getFightType() => m_gameType;

    public void setFightType(FightType type) => m_gameType = type;

    public void resetFightType()
    {
        m_gameType = FightType.TYPE_None;
        resetPowerSupressList();
    }

    public void ResetWhenLeaveGameState()
    {
        resetFightType();
        resetFinishLevelData();
    }

    public void resetFinishLevelData() => (m_finishLevelData, m_monsterBornNumInCurLevel) = (new(), 0);

    public void setRandomSeed(List<int> seed) => m_randSeed = seed;

    public List<int> getRandomSeed() => m_randSeed;

    /// <summary>Records a kill that the level can hold; one more than it places passes.</summary>
    public bool addKillMonsterID(int monsterID, bool isForceAdd)
    {
        var kills = m_finishLevelData.m_singleLevelKillMonsterIDs;
        var isLegal = isForceAdd || m_gameType == FightType.TYPE_Tower
            || (CFuBenSys.Instance.getMonsterList().TryGetValue(monsterID, out var placed) && kills.Count(id => id == monsterID) <= placed);
        if (isLegal)
        {
            kills.Add(monsterID);
        }
        return isLegal;
    }

    public bool IsKilledMonster(int monsterID) => m_finishLevelData.m_singleLevelKillMonsterIDs.Contains(monsterID);

    /// <summary>Counts one, whatever it is told.</summary>
    public void addMonsterBornNum(int count) => m_monsterBornNumInCurLevel++;

    public int getMonsterBornNum() => m_monsterBornNumInCurLevel;

    public bool isTheLastMonster() => m_monsterBornNumInCurLevel >= GameState.m_curMonsterTotalNum;

    /// <summary>Makes a fight harder for a hero whose power is far below the advised one, and easier for one far above.</summary>
    public void setPowerSupressByFightType(FightType type, int CP, int ownPower)
    {
        m_powerSuppress.Add(type);
        if (ownPower <= 0 || TableLoader.Instance.Find<ResScoreSuppress>(CAccMgr.Instance.Level) is not { } row)
        {
            return;
        }
        var ratio = (float)CP / ownPower;
        var isEven = row.firstpress <= ratio && ratio <= row.firstunpress;
        float Bounded(EnumConstants weight) => isEven ? 1 : Math.Min(
            Math.Max(1 + ((CP - ownPower) * ConstantsData.GetValue(weight) / ownPower), ConstantsData.GetValue(EnumConstants.EC_PowerSupressLow)),
            ConstantsData.GetValue(EnumConstants.EC_PowerSupressHigh));
        (m_powerAddRatio, m_powerAttAddRation) = (Bounded(EnumConstants.EC_PowerSupressNum), Bounded(EnumConstants.EC_PowerAttRatio));
    }

    public bool getPowerSupressByFightType() => m_gameType != FightType.TYPE_None && m_powerSuppress.Contains(m_gameType);

    public float getPowerAddRatio() => m_powerAddRatio;

    public float getPowerAttAddRation() => m_powerAttAddRation;

    public void resetPowerSupressList()
    {
        m_powerSuppress.Clear();
        m_powerAddRatio = m_powerAttAddRation = 1;
    }

    /// <summary>An advised power: red when it is far above the hero's, green when far below.</summary>
    public string GetCPStr(int CP)
    {
        var row = TableLoader.Instance.Find<ResScoreSuppress>(CAccMgr.Instance.Level);
        var ratio = (float)CP / CombatSys.Instance.GetNetCombatValue();
        return (ratio > row?.red ? "[ff0e03]" : ratio < row?.green ? "[19d42b]" : "[d1ddec]") + CP;
    }

    private void OnBossDeath(SceneActor boss)
    {
        if (boss is { attributeComponent.creatureData: MonsterData monster })
        {
            addKillMonsterID(monster.m_ID, false);
        }
    }

    private sealed class CFinishLevelData
    {
        public readonly List<int> m_singleLevelKillMonsterIDs = [], m_hurtTrapIDList = [], m_useWeaponIDList = [], m_activedTrapIDList = [];
        public readonly List<NPCInfo> m_npcIDList = [];
        public int m_HpRatioValue, m_costTime, m_conStrikeNum, m_heroHurtedTime, m_cardUseNum;
        public bool m_usedPeerless, m_helpByFriend, m_bossIsCollapse;
    }
}
