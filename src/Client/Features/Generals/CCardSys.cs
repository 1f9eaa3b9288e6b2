using System.Text;

namespace Client;

/// <summary>The generals who serve the player, and those he can still win.</summary>
[RegisterSystem(typeof(CCardSys), isInitNeed: false)]
public sealed partial class CCardSys : TCoreSystem<CCardSys>, IInitializeable, IResetable
{
    /// <summary>Stars are paid with the general's own tokens, not with those that fit anybody.</summary>
    public static bool m_isCardDeivl = true;

    /// <summary>Awakenings are paid with the general's own tokens, not with those that fit anybody.</summary>
    public static bool m_isWakeByCardDeivl = true;

    /// <summary>The growth panel showed stars last, not awakenings.</summary>
    public static bool m_isCardStarUp = true;

    private static int? s_maxStarNum;

    /// <summary>The star at which a general's skill opens.</summary>
    public readonly Dictionary<CCardSkillID, int> m_cardSkillIDDic = [];

    public bool m_isSummonCardFromDraw = true;

    /// <summary>The last one who came by a draw.</summary>
    public CCard? m_summonCardInfo;

    private readonly List<CCard> _enableCardList = [];
    private readonly List<CCard> _dsbCardList = [];
    private readonly List<CCardState> m_cardList = [];
    private readonly Dictionary<int, CCardState> _dic_card_state = [];
    private readonly HashSet<CS_CMD> _awaited = [];
    private bool m_hasInit;
    private bool m_hasNetErr;

    public static int MaxStarNum => s_maxStarNum ??= ConstantsData.GetIntValue(EnumConstants.EC_MaxStar);

    public List<CCard> EnableCardList => _enableCardList;

    /// <summary>All generals as they are shown: those who can be summoned, the owned ones, the rest.</summary>
    public List<CCardState> CardList => m_cardList;

    private static TableLoader Tables => TableLoader.Instance;

    private static int PlayerLevel => CAccMgr.Instance.Level;

    public void Init()
    {
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_CallCard, HandleCallCard);
        events.AddHandler(Event.CardLeapFailReturnItems, OnLeapReturnedItem);
        InitSkillIDMap();
        InitCardRealationShipStaticData();
        InitWakeUpSys();
        ResetCardEquip();
        BindDots();
        events.AddHandler(Event.BagChange, OnBagChange);
        events.AddHandler(Event.PlayerLevelUp, OnPlayerLevelUp);
        events.AddHandler(Event.LoginInitCardFinished, SuggestForFreePlaces);
        events.AddHandler(Event.NetReconnectSuccess, OnReconnected);
    }

    public void Reset()
    {
        _enableCardList.Clear();
        _dsbCardList.Clear();
        CaculateCardList();
        _awaited.Clear();
        m_hasInit = false;
        m_hasNetErr = false;
        m_summonCardInfo = null;
        m_isSummonCardFromDraw = true;
        m_isCardDeivl = m_isWakeByCardDeivl = m_isCardStarUp = true;
        ResetLineups();
        InitCardRealationShipStaticData();
        m_sortCardRelationshipIdList.Clear();
        ResetWakeUpSys();
        ResetCardEquip();
        ResetCardRune();
        ResetNews();
    }

    public void InitCard(SCCardData_one_Rsp? body)
    {
        if (body == null)
        {
            return;
        }
        (m_hasInit, m_hasNetErr) = (true, false);
        var owned = body.cards.DistinctBy(info => info.id).ToDictionary(info => info.id);
        _enableCardList.Clear();
        _dsbCardList.Clear();
        foreach (var row in Tables.All<CardState>())
        {
            if (owned.TryGetValue(row.ID, out var info))
            {
                AddEnableCard(new(
                    info.id, info.star_level, true, info.jiang_type, info.jiang_adv, info.level, info.exp, info.star_adv, null, null,
                    info.red_level, info.up_red_suc_count));
            }
            else
            {
                _dsbCardList.Add(GetOrgionCardByID(row.ID));
            }
        }
        InitLineups(body);
        EventSys.Instance.AddHandler(Event.OpenedMainCity3DWindow, TellGuide);
        CaculateCardList();
        InitCardEquip();
        InitCardRune();
    }

    public void OpenCardSysWindow() => WithRoster(() => BaseUI.OpenWindow(TarvoWindowEnum.CardSys_ui_window));

    public void CheckNeedReqAgain() => WithRoster(null);

    public bool CheckNeedReq() => !m_hasInit || m_hasNetErr;

    /// <summary>A request failed: the server may know better, and is asked again before the window opens next.</summary>
    public void HandleNetErr() => m_hasNetErr = true;

    /// <summary>A general joins the player. Null when he is owned already, or there is none of that id.</summary>
    public CCard? AddCard(int id, bool showGetUI)
    {
        const int Offer = 9, Rare = 2;
        if (GetDsbCardByID(id) is not { } stranger)
        {
            return null;
        }
        _dsbCardList.Remove(stranger);
        var card = Newcomer(id, stranger.m_initStarLv, 0, 0);
        AddEnableCard(card);
        if (m_isSummonCardFromDraw)
        {
            m_summonCardInfo = card;
        }
        else
        {
            WrapSys.PushStoreSys_AddHeroPushStore(Offer, card.m_cardType == Rare ? 1 : 2);
            m_isSummonCardFromDraw = true;
        }
        if (showGetUI)
        {
            Announce(card);
        }
        return card;
    }

    public CCardState SummonCard(SCPackageBody? body)
    {
        if (body?.cardSummonRsp?.card is not { } info)
        {
            return default;
        }
        _dsbCardList.RemoveAll(card => card.m_id == info.id);
        AddEnableCard(Newcomer(info.id, info.star_level, info.jiang_type, info.jiang_adv));
        return GetCCardState(info.id);
    }

    public CCardState LevelUpCard(CCard card, SCCardLevelUpRsp rsp) => RefreshCardState(new(Latest(card), rsp));

    public CCardState StarUpCard(CCard card, SCCardStarUpRsp data) => RefreshCardState(new(Latest(card), data));

    public CCardState WakeUpCard(CCard card, bool wakeORinput) => RefreshCardState(new(card, wakeORinput));

    public CCardState RefreshCardState(CCard newCard)
    {
        AddEnableCard(newCard);
        EventSys.Instance.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.touxian);
        return GetCCardState(newCard.m_id);
    }

    /// <summary>Takes the place of the record with the same id.</summary>
    public void AddEnableCard(CCard card)
    {
        _enableCardList.RemoveAll(old => old.m_id == card.m_id);
        _enableCardList.Add(card);
        if (card.m_wakeUpSort != 0 || card.m_wakeUpInputTime != 0)
        {
            AddOrUpdateCardWakeUpItem(card.m_id, card.m_wakeUpSort, card.m_wakeUpInputTime);
        }
        CaculateCardList();
        GoogleMgr.UnlockCardAchievement(_enableCardList);
    }

    public void CaculateCardList()
    {
        m_cardList.Clear();
        _dic_card_state.Clear();
        var strangers = GetDsbCardList(0, null);
        var ready = strangers.TakeWhile(card => card.CheckCanCall()).Count();
        Append(strangers[..ready], CCardState.Summonable);
        Append(GetEnableCardList(), CCardState.Owned);
        Append(strangers[ready..], CCardState.OutOfReach);

        void Append(List<CCard> cards, int state)
        {
            foreach (var card in cards)
            {
                m_cardList.Add(_dic_card_state[card.m_id] = new(card, state, m_cardList.Count + 1));
            }
        }
    }

    /// <summary>The owned ones, the strongest first.</summary>
    public List<CCard> GetEnableCardList()
    {
        _enableCardList.Sort((a, b) => (b.m_combatValue, a.m_cardType, a.m_id).CompareTo((a.m_combatValue, b.m_cardType, b.m_id)));
        return _enableCardList;
    }

    /// <summary>The generals of a country, or with 0 of all, who are not owned yet; the nearest to being summoned first.</summary>
    public List<CCard> GetDsbCardList(int country, List<CCard>? list)
    {
        list ??= [];
        list.AddRange(_dsbCardList.Where(card => country == 0 || card.m_country == country));
        list.Sort((a, b) => Rank(a).CompareTo(Rank(b)));
        return list;

        static (bool, int, int, int) Rank(CCard card) =>
            card.CheckCanCall() ? (false, card.m_cardType, 0, card.m_id) : (true, card.m_cardType, -Owned(card.m_starUpItem?.ID ?? 0), card.m_id);
    }

    public CCard? GetEnableCardByID(int id) => _enableCardList.Find(card => card.m_id == id);

    public CCard? GetDsbCardByID(int id) => _dsbCardList.Find(card => card.m_id == id);

    /// <summary>Owned or not.</summary>
    public CCard? GetMyCardByID(int ID) => GetCCardState(ID).m_card;

    public CCard? GetMyCardByMountID(int ID) => Array.Find(Tables.All<CardState>(), row => row.mountid == ID) is { } rider ? GetMyCardByID(rider.ID) : null;

    public CCardState GetCCardState(int id) => _dic_card_state.GetValueOrDefault(id);

    public CardState? GetCardStateById(int id) => Tables.Find<CardState>(id);

    /// <summary>The general whose token the item is.</summary>
    public CardState? GetCardIdByEternal(int id) => Array.Find(Tables.All<CardState>(), row => row.itermid == id);

    public CardSkill? GetResCardSkill(int skillId) => Tables.Find<CardSkill>(skillId);

    /// <summary>A general as he is before anybody owns him.</summary>
    public CCard GetOrgionCardByID(int ID) => new(ID, 1, false, 0, 0, 1, 0, 0, null, null, 0, 0);

    public bool CheckCardHasOwnedByID(int cardID) => GetEnableCardByID(cardID) != null;

    /// <param name="cardID">0 for anybody.</param>
    public bool CheckHasCard(int cardID, int advLv) => _enableCardList.Exists(card => (cardID == 0 || card.m_id == cardID) && card.m_advLevel >= advLv);

    public bool CheckCanSelectCard() => _enableCardList.Count > 0;

    public int GetEnableCardListCount() => _enableCardList.Count;

    public int GetEnableCardNumByStar(int starLevel) => _enableCardList.Count(card => card.m_starLevel >= starLevel);

    public int GetEnableCardNumByQuality(int wakeSort) => _enableCardList.Count(card => card.m_wakeUpSort >= wakeSort);

    public int GetCardSummonNeed(int cardId) => GetDsbCardByID(cardId)?.m_starUpItemNum ?? 0;

    public bool CheckItemEnoughToStarUp(int itemID) => _enableCardList.Exists(card => card.m_starUpItem?.ID == itemID && card.CheckCanCall());

    /// <summary>A lineup as the text of a script's table.</summary>
    public string GetSelectCardsInfoForLua(int teamType) =>
        ScriptTable((GetSelectCardInfo(teamType) ?? []).OfType<CCard>().Select(card => (card.m_id, card.m_advLevel, card.m_starLevel)));

    public string GetSelectCardsInfoByDetailInfoForLua(DetailInfo? info) => ScriptTable((info?.cards ?? []).Select(card => (card.id, 0, card.star_level)));

    private static string ScriptTable(IEnumerable<(int Id, int Adv, int Star)> generals)
    {
        StringBuilder text = new("{\n");
        foreach (var (id, adv, star) in generals)
        {
            text.Append($"{{\n id = {id},\n adv = {adv},\n starLevel  = {star},\n}},\n");
        }
        return text.Append('}').ToString();
    }

    private static int Owned(int itemId) => PackSys.Instance.GetSPItemCountByID(itemId);

    private static CCard Newcomer(int id, int star, int wakeSort, int inputTime) => new(id, star, true, wakeSort, inputTime, 1, 0, 0, null, null, 0, 0);

    private void InitSkillIDMap()
    {
        m_cardSkillIDDic.Clear();
        foreach (var star in Tables.All<CardStar>())
        {
            star.skill.ForEach(skill => m_cardSkillIDDic.TryAdd(new(star.ID.id, skill), star.ID.level));
        }
    }

    private void WithRoster(Action? then)
    {
        if (!CheckNeedReq())
        {
            then?.Invoke();
            return;
        }
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_CARD_DATA_ONE, new(), answer =>
        {
            if (answer.body?.cardData_one_Rsp is { } roster)
            {
                InitCard(roster);
                then?.Invoke();
            }
        });
    }

    /// <summary>Pushes may have been lost with the connection.</summary>
    private void OnReconnected()
    {
        if (m_hasInit)
        {
            HandleNetErr();
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_CARD_EQUIP_INFO, new(), OnGearInfo);
        }
    }

    /// <summary>One of a kind is under way at a time, so that a second click pays nothing twice.</summary>
    private void Request(CS_CMD command, CSPackageBody body, Action<SCPackageBody?> done, Action? failed = null)
    {
        if (!_awaited.Add(command))
        {
            failed?.Invoke();
            return;
        }
        CNetSys.Instance.SendNetMsg(
            command, body,
            answer =>
            {
                _awaited.Remove(command);
                done(answer.body);
            },
            () =>
            {
                _awaited.Remove(command);
                failed?.Invoke();
            });
    }

    /// <summary>A line of the roster; without a general it is the empty entry.</summary>
    /// <param name="m_index">Its place, from 1 on.</param>
    [ScriptVisible]
    public readonly record struct CCardState(CCard? m_card, int m_state, int m_index)
    {
        public const int Owned = 0, Summonable = 1, OutOfReach = 2;

        public bool IsOwned => m_card != null && m_state == Owned;
    }
}
