namespace Client;

/// <summary>The lineups, and calling their members into a fight.</summary>
public sealed partial class CCardSys
{
    private const int FirstTeam = (int)CardType.ECTT_Team1, LastTeam = (int)CardType.ECTT_Team3;
    private const int AttackParty = (int)CardType.ECTT_SlgAttack, MysteryTeam = (int)CardType.ECTT_MyStery;
    private const int Slots = 3, CooldownConstant = 50033;

    /// <summary>The members of each lineup, in the order of its slots.</summary>
    public readonly Dictionary<int, List<int>> m_cardTeamList = [];

    /// <summary>The generals who defend each territory.</summary>
    public readonly Dictionary<int, List<int>> m_SlgDefenceCardList = [];

    private readonly TimeCount m_callCardCD = new(isRealTime: false);
    private List<int> m_canCallCardLs = [], m_mysteryCallCardLs = [];
    private List<CardBattleState> m_cardBattleStateLs = [], m_mysteryCardBattleStateLs = [];

    public int m_useTeamId { get; set; } = FirstTeam;

    /// <summary>1 to 3.</summary>
    public int m_useTeamPos => m_useTeamId - FirstTeam + 1;

    /// <summary>The seconds until any general can be called again.</summary>
    public float CallCardCD => (float)m_callCardCD.Value;

    private List<int> Lineup => m_cardTeamList.GetValueOrDefault(m_useTeamId) ?? [];

    /// <summary>The strongest of another player's generals, as many as count at his level.</summary>
    public static List<CCard> GetTotalCombatValueTeamList(List<CardInfo_one> cardLs, int level) =>
    [
        .. cardLs.Select(info => Newcomer(info.id, info.star_level, info.jiang_type, info.jiang_adv))
            .OrderBy(card => (-card.m_combatValue, -card.m_starLevel, card.m_id)).Take(SlotsAt(level)),
    ];

    public void SetUseTeamId(int tid)
    {
        m_useTeamId = tid;
        NoteWhoStaysHome();
        UpdateCallCardList();
        ActorManager.Instance.GetHeroActor()?.SendActorComponentEvent(new ActorAddCardBuffEvent(GetCurrentFightCardInstance()));
    }

    public int GetSwitchUseTeamId() => m_useTeamId + 1 > LastTeam ? FirstTeam : m_useTeamId + 1;

    public void SwitchCardTeam(Action? callback)
    {
        var teamId = GetSwitchUseTeamId();
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_CARD_CHANGE_TEAM, new() { cardchangeTeam = new() { tid = teamId } }, _ =>
        {
            SetUseTeamId(teamId);
            callback?.Invoke();
        });
    }

    /// <summary>All members are ready to be called again.</summary>
    public void UpdateCallCardList()
    {
        if (m_cardTeamList.TryGetValue(m_useTeamId, out var members))
        {
            (m_canCallCardLs, m_cardBattleStateLs) = ([.. members], members.ConvertAll(id => new CardBattleState(id)));
            m_callCardCD.Value = 0;
        }
        members = GetMysteryCardLs();
        (m_mysteryCallCardLs, m_mysteryCardBattleStateLs) = ([.. members], members.ConvertAll(id => new CardBattleState(id)));
    }

    public void UpdateTeam(CCard card) { }

    /// <summary>A member who is not owned leaves a gap; null for a lineup that there is not.</summary>
    public List<CCard?>? GetSelectCardInfo(int teamType) => m_cardTeamList.GetValueOrDefault(teamType)?.ConvertAll(GetEnableCardByID);

    /// <summary>The generals of the lineup in use.</summary>
    public List<CCard> GetCurrentFightCardInstance() => [.. m_canCallCardLs.Select(GetEnableCardByID).OfType<CCard>()];

    public List<CCard> GetMysteryFightCardInstance() => [.. m_mysteryCallCardLs.Select(GetEnableCardByID).OfType<CCard>()];

    public List<int> GetCanCallCardLs() => MapMgr.Instance.isMystery() ? GetMysteryCardLs() : m_canCallCardLs;

    /// <summary>Who has chosen nobody for the mystery takes his usual company.</summary>
    public List<int> GetMysteryCardLs() => m_cardTeamList.GetValueOrDefault(MysteryTeam) is { Count: > 0 } chosen ? chosen : Lineup;

    public List<CardBattleState> GetCardBattleStateLs() => MapMgr.Instance.isMystery() ? m_mysteryCardBattleStateLs : m_cardBattleStateLs;

    public List<CardBattleState> GetMysteryCardBattleStateLs() => m_mysteryCardBattleStateLs;

    public void HandleCallCard(int id, SceneActor hero)
    {
        if (!MapMgr.Instance.CurrentMapIsOnlion)
        {
            GameStateTool.HandCallCard(id, hero, ConstantsData.GetValue(EnumConstants.EC_CardCreatureLifeTime));
        }
    }

    /// <summary>A general has come to the field; whoever fought before him is out.</summary>
    public void HandleCallCardCreature(CCard card, float lifeTime, SceneActor sceneActor)
    {
        foreach (var state in GetCardBattleStateLs())
        {
            if (state.CardId == card.m_id)
            {
                state.CallCardForTime(lifeTime);
            }
            else
            {
                state.CardTerminate();
            }
        }
        m_callCardCD.Value = ConstantsData.GetValue(CooldownConstant) + 0.1;
        EventSys.Instance.AddEventNow(Event.CardCallSucc, card, sceneActor);
    }

    /// <summary>2 when he defends a territory, 1 when he attacks, else 0.</summary>
    public int GetCardSlgState(int cardID) => m_SlgDefenceCardList.Values.Any(party => party.Contains(cardID)) ? 2
        : m_cardTeamList.GetValueOrDefault(AttackParty)?.Contains(cardID) == true ? 1 : 0;

    public int GetOpenCardSlotNumber() =>
        Enumerable.Range((int)EnumConstants.EC_CardOpenTeamCount1Lv, Slots).Count(id => ConstantsData.GetValue(id) <= PlayerLevel);

    /// <summary>The lineup in use has a free slot.</summary>
    public bool CheckCardLineupPos() => CAccMgr.Instance.isRealUserInfo && Lineup.Count < GetOpenCardSlotNumber();

    /// <summary>Somebody stays at home.</summary>
    public bool CheckCardLineupNumber() => Lineup.Count < _enableCardList.Count;

    public bool CheckCardLineupRedPoint() => CheckCardLineupPos() && CheckCardLineupNumber();

    public bool CheckCardLineupHasBetterCard()
    {
        var best = _enableCardList.Where(card => !m_canCallCardLs.Contains(card.m_id)).Select(card => card.m_combatValue).DefaultIfEmpty().Max();
        return GetCurrentFightCardInstance().Exists(card => card.m_combatValue < best);
    }

    public CCard? GetHightFightAndCanCall() => _enableCardList.Where(card => card.CheckCanCall()).MaxBy(CombatValue.GetCardCombatByCard);

    /// <summary>The generals whose passive skills count for the hero's attributes.</summary>
    public List<CCard> GetCombatUseCardLs() => [.. GetEnableCardList().Take(SlotsAt(PlayerLevel))];

    private static int SlotsAt(int level) =>
        Enumerable.Range(1, Slots).LastOrDefault(slot => level >= ConstantsData.GetIntValue(EnumConstants.EC_CardOpenTeamCount1Lv + slot - 1));

    private void InitLineups(SCCardData_one_Rsp body)
    {
        m_cardTeamList.Clear();
        body.teams.ForEach(team => m_cardTeamList[team.team_id] = team.members);
        for (var team = 1; team <= AttackParty; team++)
        {
            m_cardTeamList.TryAdd(team, []);
        }
        m_useTeamId = Math.Max(body.use_tid, FirstTeam);
        UpdateCallCardList();
    }

    private void ResetLineups()
    {
        m_cardTeamList.Clear();
        m_SlgDefenceCardList.Clear();
        m_canCallCardLs = [];
        m_mysteryCallCardLs = [];
        m_cardBattleStateLs = [];
        m_mysteryCardBattleStateLs = [];
    }

    /// <summary>How a general who can be called stands in this fight.</summary>
    public sealed class CardBattleState(int cardId)
    {
        public const int Ready = 0, Active = 1, Out = 2;

        private TimeCount? m_countDown;

        public int CardId { get; } = cardId;

        public int State => m_countDown == null ? Ready : m_countDown.Value > 0 ? Active : Out;

        public double LeftTime => m_countDown?.Value ?? double.MaxValue;

        public void CallCardForTime(float lastTime) => m_countDown = new(isRealTime: false) { Value = lastTime };

        public void CardTerminate() => m_countDown?.Value = 0;
    }
}
