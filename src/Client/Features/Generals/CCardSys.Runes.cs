namespace Client;

/// <summary>The generals' runes. One that is worn has left the bag.</summary>
public sealed partial class CCardSys
{
    public const int RuneFunction = 1062;

    /// <summary>The outcome of raising a rune that leaves it as it was.</summary>
    public const int RuneMissed = 3;

    private static readonly CardRunePos[] s_runeSlots = [.. Enum.GetValues<CardRunePos>().Where(pos => pos is > CardRunePos.None and < CardRunePos.Max)];
    private static List<ResResonance>? _list_resResonance;

    private readonly int?[] _card_rune_max_score_by_pos = new int?[(int)CardRunePos.Max];
    private List<Item>? _list_bag_card_rune;
    private Dictionary<CardRunePos, List<Item>>? _dic_bag_card_rune_pos;
    private bool? _is_open_card_rune, _is_open_level_card_rune;

    public List<Item> m_list_bag_card_rune => _list_bag_card_rune ??= PackSys.Instance.GetItemByType((int)ITEM_TYPE.TYPE_CardRune);

    public Dictionary<CardRunePos, List<Item>> m_dic_bag_card_rune_pos => _dic_bag_card_rune_pos ??=
        m_list_bag_card_rune.Where(item => item.m_own > 0).GroupBy(item => (CardRunePos)item.m_resItem.pos)
            .ToDictionary(slot => slot.Key, slot => slot.ToList());

    /// <summary>The edition has runes.</summary>
    public bool IsOpenCardRune() => _is_open_card_rune ??= ConstantsData.CheckFunctionIsOn(RuneFunction);

    /// <summary>The hero is old enough for them.</summary>
    public bool IsOpenLevelCardRune() => _is_open_level_card_rune ??= OpenFunctionAdvanceSys.Instance.CheckConditionFitById(RuneFunction);

    public bool IsOpenCardRune(CCard? card) => card?.IsOpenCardRune() == true;

    public void InitCardRune()
    {
        ResetCardRune();
        if (IsOpenCardRune())
        {
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_CARD_RUNE_INFO, new(), OnRuneInfo);
        }
    }

    public void ResetCardRune()
    {
        _is_open_card_rune = _is_open_level_card_rune = null;
        ResetCardRuneCache(CardRunePos.Max);
    }

    /// <param name="pos"><c>Max</c> for all.</param>
    public void ResetCardRuneCache(CardRunePos pos)
    {
        (_list_bag_card_rune, _dic_bag_card_rune_pos) = (null, null);
        Array.Clear(_card_rune_max_score_by_pos, pos == CardRunePos.Max ? 0 : (int)pos, pos == CardRunePos.Max ? (int)pos : 1);
    }

    /// <summary>One rune of each kind that the bag holds for a slot.</summary>
    public List<CardRune> GetListCardRuneFromBagByPos(CardRunePos pos) =>
        m_dic_bag_card_rune_pos.GetValueOrDefault(pos)?.ConvertAll(item => new CardRune(item.m_resItem.ID)) ?? [];

    public int GetNotWoreMaxRuneScoreFromBagByPos(CardRunePos pos) => pos >= CardRunePos.Max ? 0
        : _card_rune_max_score_by_pos[(int)pos] ??= GetListCardRuneFromBagByPos(pos).Max(rune => (int?)rune.m_score) ?? 0;

    public void WearCardRune(int card_id, CardRune rune) => PutOn(card_id, [rune]);

    public void OneKeyWearCardRune(int card_id) => PutOn(card_id,
    [
        .. s_runeSlots.Where(pos => GetMyCardByID(card_id)?.CheckCanWearGreaterRuneByPos(pos) == true)
            .Select(pos => GetListCardRuneFromBagByPos(pos).MaxBy(rune => rune.m_score)).OfType<CardRune>(),
    ]);

    public void DemountCardRune(int card_id, CardRunePos pos) => TakeOff(card_id, GetCardRune(card_id, pos) is { } rune ? [rune] : []);

    public void OneKeyDemountCardRune(int card_id) => TakeOff(card_id, GetListRuneFromCard(card_id));

    /// <summary>Tries to raise a worn rune; <c>CardRune_RuneLevelUp</c> tells how it went.</summary>
    public void SendCardRuneLevelUp(CardRune rune)
    {
        if (GetMyCardByID(rune.m_owner) is not { } card)
        {
            return;
        }
        Request(CS_CMD.CS_LOGIC_CMD_CARD_RUNE_UP, new() { cardRuneUp = new() { card_id = card.m_id, slot = rune.m_int_pos } }, body =>
        {
            if (body?.cardRuneUp is not { } answer)
            {
                return;
            }
            var hasRisen = answer.mode != RuneMissed;
            if (hasRisen)
            {
                Latest(card).AddCardRune(new(answer.rune_id));
            }
            EventSys.Instance.AddEvent(Event.CardRune_RuneLevelUp, answer.mode, hasRisen ? new List<int> { rune.m_ID, answer.rune_id } : null);
        });
    }

    public bool CheckCanLevelUpCardRuneByPos(CCard card, CardRunePos pos) => card.CheckCanLevelUpCardRuneByPos(pos);

    public bool IsCanIsCanLevelUpCardRune(CCard card) => card.CheckCanLevelUpCardRune();

    public bool CheckCanWearCardRuneByCardID(int card_id) => IsOpenLevelCardRune() && OwnedCard(card_id)?.CheckCanWearGreaterRune() == true;

    public bool CheckCanLevelUpCardRuneByCardID(int card_id) => IsOpenLevelCardRune() && OwnedCard(card_id)?.CheckCanLevelUpCardRune() == true;

    public bool CheckCanWearCardRune() => AnyGeneral(CheckCanWearCardRuneByCardID);

    public bool CheckCanLevelUpCardRune() => AnyGeneral(CheckCanLevelUpCardRuneByCardID);

    public void RefreshRedPoindCardRune()
    {
        RefreshDot(WearRuneDot);
        RefreshDot(RaiseRuneDot);
        RefreshDot(LeapDot);
    }

    public CardRune? GetCardRune(int cardID, CardRunePos pos) => GetMyCardByID(cardID)?.m_dic_card_rune.GetValueOrDefault(pos);

    public CardRune GetCardRune(int cardRuneID) => new(cardRuneID);

    /// <summary>The owned generals who can wear runes, the strongest first.</summary>
    public List<CCard> GetListOpenRuneCard() => [.. _enableCardList.Where(IsOpenCardRune).OrderByDescending(card => (card.m_combatValue, card.m_id))];

    public List<CardRune> GetListRuneFromCard(int cardID) => GetListRuneFromCard(GetMyCardByID(cardID));

    public List<CardRune> GetListRuneFromCard(CCard? card) => card?.GetListRuneFromCard() ?? [];

    /// <summary>The worn runes that can still rise, the finest first.</summary>
    public List<CardRune> GetListCardRuneLevelUp(int cardID) => GetMyCardByID(cardID) is { m_leapTime_Suc: 0 } card
        ? [.. card.GetListRuneFromCard().Where(rune => !rune.m_isMaxLevel).OrderByDescending(rune => (rune.m_resItem!.quality, rune.m_score))] : [];

    public List<ResResonance> GetListResResonance() => _list_resResonance ??= [.. Tables.All<ResResonance>().OrderBy(row => row.ID)];

    private void PutOn(int cardId, List<CardRune> runes)
    {
        CSCardRunePut put = new() { card_id = cardId };
        put.rune_ids.AddRange(runes.Select(rune => rune.m_ID));
        ChangeRunes(CS_CMD.CS_LOGIC_CMD_CARD_RUNE_PUT, new() { cardRunePut = put }, cardId, runes, (card, rune) =>
        {
            GetMyCardByID(rune.m_owner)?.RemoveCardRune(rune.m_pos);
            card.AddCardRune(rune);
        });
    }

    private void TakeOff(int cardId, List<CardRune> runes)
    {
        CSCardRuneOff off = new() { card_id = cardId };
        off.slots.AddRange(runes.Select(rune => rune.m_int_pos));
        ChangeRunes(CS_CMD.CS_LOGIC_CMD_CARD_RUNE_OFF, new() { cardRuneOff = off }, cardId, runes, (card, rune) => card.RemoveCardRune(rune.m_pos));
    }

    private void ChangeRunes(CS_CMD command, CSPackageBody body, int cardId, List<CardRune> runes, Action<CCard, CardRune> change)
    {
        if (GetMyCardByID(cardId) is { } card && runes.Count > 0)
        {
            Request(command, body, _ => runes.ForEach(rune =>
            {
                change(Latest(card), rune);
                ResetCardRuneCache(rune.m_pos);
            }));
        }
    }

    private void OnRuneInfo(SCPackage answer)
    {
        if (answer.body?.cardRuneInfo is not { } info)
        {
            return;
        }
        info.runes.ForEach(worn => GetMyCardByID(worn.card_id)?.AddCardRune(new(worn)));
        RefreshRedPoindCardRune();
        var events = EventSys.Instance;
        events.AddHandler(Event.BagChange, OnRuneBagChange);
        events.AddHandler(Event.CardRune_ChangedCardRuneOnCard, RefreshRedPoindCardRune);
        events.AddHandler(Event.CardQuaLeap_StateChange, RefreshRedPoindCardRune);
    }

    private void OnRuneBagChange(ITEM_TYPE? type)
    {
        if (type is null or ITEM_TYPE.TYPE_None or ITEM_TYPE.TYPE_CardRune)
        {
            ResetCardRuneCache(CardRunePos.Max);
            RefreshRedPoindCardRune();
            EventSys.Instance.AddEvent(Event.CardRune_BagChange);
        }
    }

    public sealed partial class CCard
    {
        public readonly Dictionary<CardRunePos, CardRune> m_dic_card_rune = [];

        private int? _rune_combat_value, _card_rune_resonance_level;

        /// <summary>The score of his runes, their resonance and his leap.</summary>
        public int m_rune_combat_value => _rune_combat_value ?? ResetCardRuneAttr();

        public int card_rune_resonance_level => _card_rune_resonance_level ??= ResResonance.Of(Tables, [.. m_dic_card_rune.Values.Select(rune => rune.m_level)])?.ID ?? 0;

        /// <summary>A leap sets his runes for good.</summary>
        private bool MayChangeRunes => m_leapTime_Suc == 0 && IsOpenCardRune() && Instance.IsOpenCardRune();

        public void AddCardRune(CardRune? rune)
        {
            if (rune != null)
            {
                m_dic_card_rune.GetValueOrDefault(rune.m_pos)?.m_owner = 0;
                (m_dic_card_rune[rune.m_pos], rune.m_owner) = (rune, m_id);
                RunesChanged(rune.m_pos);
            }
        }

        public void RemoveCardRune(CardRunePos pos)
        {
            if (m_dic_card_rune.Remove(pos, out var rune))
            {
                rune.m_owner = 0;
                RunesChanged(pos);
            }
        }

        public void RemoveAllCardRune() => Array.ForEach(s_runeSlots, RemoveCardRune);

        public void ResetCardRuneCache() => _rune_combat_value = _card_rune_resonance_level = null;

        public bool IsOpenCardRune() => mResCardState?.runeopen == 1;

        public List<CardRune> GetListRuneFromCard() => [.. m_dic_card_rune.Values.OrderBy(rune => rune.m_pos)];

        public bool CheckCanWearGreaterRuneByPos(CardRunePos pos) =>
            MayChangeRunes && (m_dic_card_rune.GetValueOrDefault(pos)?.m_IsReplaced ?? Instance.GetNotWoreMaxRuneScoreFromBagByPos(pos) > 0);

        public bool CheckCanLevelUpCardRuneByPos(CardRunePos pos) => MayChangeRunes && m_dic_card_rune.GetValueOrDefault(pos) is { m_IsCanLevelUp: true };

        public bool CheckCanWearGreaterRune() => Array.Exists(s_runeSlots, CheckCanWearGreaterRuneByPos);

        public bool CheckCanLevelUpCardRune() => Array.Exists(s_runeSlots, CheckCanLevelUpCardRuneByPos);

        /// <summary>Sums up what runes, resonance and leap give.</summary>
        /// <returns>Their score.</returns>
        public int ResetCardRuneAttr()
        {
            var score = 0;
            _attrs.ForEach(part => part.m_rune_value = 0);
            if (_attrs.Count > 0)
            {
                foreach (var rune in m_dic_card_rune.Values)
                {
                    Add(rune.m_score, rune.m_dic_attribute.Select(each => (each.Key, each.Value)));
                }
                if (Leap is { } leap)
                {
                    Add(leap.score, leap.Attributes.Select(each => (each.type, each.value)));
                }
                if (card_rune_resonance_level >= 1 && Tables.Find<ResResonance>(card_rune_resonance_level) is { } resonance)
                {
                    Add(resonance.score, resonance.Attributes.Select(each => (each.id, each.num)));
                }
            }
            _rune_combat_value = score;
            return score;

            void Add(int points, IEnumerable<(int Property, int Value)> attributes)
            {
                score += points;
                foreach (var (property, value) in attributes)
                {
                    RawPart(property)?.m_rune_value += value;
                }
            }
        }

        private void RunesChanged(CardRunePos pos)
        {
            ResetCardRuneCache();
            EventSys.Instance.AddEvent(Event.CardRune_ChangedCardRuneOnCard, m_id, pos);
        }
    }
}
