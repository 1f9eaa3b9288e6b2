namespace Client;

public sealed partial class CFightInfoSys
{
    private const int Health = 2, Hits = 3, Traps = 6, Peerless = 9, Friend = 10, Collapse = 11, Allies = 13, Sprung = 17, Generals = 18;

    /// <summary>The place, from 1, of each condition that is not settled yet.</summary>
    private readonly Dictionary<int, int> conditionId = [];

    private Dictionary<int, int> trapNumDic = [];
    private bool player_HPState = true;

    /// <param name="ratio">In percent.</param>
    public void savePlayerHpRatio(float ratio)
    {
        m_finishLevelData.m_HpRatioValue = (int)ratio;
        CheckById(Health);
    }

    public void updateStrikeNum(int combo) => m_finishLevelData.m_conStrikeNum = Math.Max(m_finishLevelData.m_conStrikeNum, combo);

    public void addHeroHurtedTime()
    {
        m_finishLevelData.m_heroHurtedTime++;
        CheckById(Hits);
    }

    public void saveCostTime(int seconds) => m_finishLevelData.m_costTime = seconds;

    public void AddHurtTrapID(int trap)
    {
        m_finishLevelData.m_hurtTrapIDList.Add(trap);
        CheckById(Traps, trap);
    }

    public void addActivedTrapID(int trap)
    {
        m_finishLevelData.m_activedTrapIDList.Add(trap);
        CheckById(trap switch { 1009 => Sprung, 1002 => Traps, _ => 0 }, trap);
    }

    public void addCardUseNum()
    {
        m_finishLevelData.m_cardUseNum++;
        CheckById(Generals);
    }

    public void setUsePeerless()
    {
        m_finishLevelData.m_usedPeerless = true;
        CheckById(Peerless);
    }

    public void setHelpByFriend() => m_finishLevelData.m_helpByFriend = true;

    public bool getHelpByFriend() => m_finishLevelData.m_helpByFriend;

    public void setBossIsCollapse()
    {
        m_finishLevelData.m_bossIsCollapse = true;
        CheckById(Collapse);
    }

    public void addUsedWeaponID(int set)
    {
        if (!m_finishLevelData.m_useWeaponIDList.Contains(set))
        {
            m_finishLevelData.m_useWeaponIDList.Add(set);
        }
    }

    public void addNPCID(int id, int hp)
    {
        m_finishLevelData.m_npcIDList.RemoveAll(npc => npc.ID == id);
        m_finishLevelData.m_npcIDList.Add(new() { ID = id, hp = hp });
        CheckById(Allies);
    }

    public void ResetNPCID() => m_finishLevelData.m_npcIDList.Clear();

    public void AddConditionID(int id, int index) => conditionId.Add(id, index);

    public void ClearConditionList() => conditionId.Clear();

    public void SetTrapNumDic(Dictionary<int, int> needed) => trapNumDic = needed;

    /// <summary>Tells when a condition is met or lost. Only that of health can turn again.</summary>
    public void CheckById(int id, int parameter = 0)
    {
        if (m_gameType != FightType.TYPE_Fuben || !conditionId.TryGetValue(id, out var place))
        {
            return;
        }
        _ = int.TryParse(CFuBenSys.Instance.getCurrentFightLevelData()?.m_levelCondition.ElementAtOrDefault(place - 1)?.value, out var limit);
        if (id == Health && m_finishLevelData.m_HpRatioValue >= limit != player_HPState)
        {
            player_HPState = !player_HPState;
            EventSys.Instance.AddEventNow(Event.FuBenRefreshCondition, place, player_HPState);
        }
        else if (CheckIDIsReach(id, parameter, limit) is { } isMet)
        {
            EventSys.Instance.AddEventNow(Event.FuBenRefreshCondition, place, isMet);
            conditionId.Remove(id);
        }
    }

    private bool? CheckIDIsReach(int id, int trap, int limit)
    {
        var data = m_finishLevelData;
        return id switch
        {
            Hits when data.m_heroHurtedTime > limit => false,
            Traps when data.m_hurtTrapIDList.Contains(trap) => false,
            Traps or Sprung when IsSprungEnough(trap) => true,
            Peerless when data.m_usedPeerless => false,
            Friend when data.m_helpByFriend => false,
            Collapse when data.m_bossIsCollapse => true,
            Allies when IsAllyBelow(limit) => false,
            Generals when data.m_cardUseNum >= limit => false,
            _ => null,
        };
    }

    private bool IsSprungEnough(int trap) =>
        trapNumDic.TryGetValue(trap, out var needed) && m_finishLevelData.m_activedTrapIDList.Count(id => id == trap) == needed;

    private bool IsAllyBelow(int limit) => m_finishLevelData.m_npcIDList.Exists(npc => npc.hp < limit);

    private void WatchConditions()
    {
        ClearConditionList();
        player_HPState = true;
        foreach (var (index, condition) in (CFuBenSys.Instance.getCurrentFightLevelData()?.m_levelCondition ?? []).Index())
        {
            conditionId.TryAdd(condition.ID, index + 1);
        }
    }
}
