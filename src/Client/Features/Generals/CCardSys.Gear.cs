/*
 * Holds the gear of all generals in one bag, sorted by slot, and carries out wearing, feeding and
 * selling once the server has agreed. A worn piece is known in two places, in the bag with m_owner
 * set and in its general's m_dic_card_equip, and both must change together; AddCardEquip and
 * RemoveCardEquip see to that. Best scores, star-up experience, suits and buffs are cached, with
 * null for not yet worked out, so each change of gear has to clear them. The server's full list
 * rebuilds the bag, and later pushes add or remove single pieces.
 */
namespace Client;

/// <summary>The generals' gear. A piece that is worn stays in the bag; its owner says who wears it.</summary>
public sealed partial class CCardSys
{
    public const int GearFunction = 1055;

    internal static readonly CardEquipPos[] GearSlots = [.. Enum.GetValues<CardEquipPos>().Where(pos => pos is > CardEquipPos.None and < CardEquipPos.Max)];

    /// <summary>
    /// A slot has a list only after ResetCardEquip has run. Until then GearFor answers with a fresh
    /// empty list, and pieces added to the bag are dropped.
    /// </summary>
    private readonly Dictionary<CardEquipPos, List<CardEquip>> dic_bag_card_equip = [];
    /// <summary>
    /// Best score among the pieces that nobody wears, indexed by the slot's number. 0 is a valid
    /// cached answer, null means unknown.
    /// </summary>
    private readonly int?[] _card_equip_max_score_by_pos = new int?[(int)CardEquipPos.Max];
    private int? _card_equip_max_star_up_exp;
    private bool? _is_open_card_equip;

    private IEnumerable<CardEquip> AllGear => GearSlots.SelectMany(GearFor);

    /// <summary>
    /// The first answer, yes or no, is kept until ResetCardEquip.
    /// </summary>
    public bool IsOpenCardEquip() => _is_open_card_equip ??= OpenFunctionAdvanceSys.Instance.CheckConditionFitById(GearFunction);

    public void InitCardEquip()
    {
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_CARD_EQUIP_INFO, new(), OnGearInfo);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_CARD_EQUIP_PUSH, OnGearCame);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_CARD_EQUIP_DEL, OnGearWent);
    }

    public void ResetCardEquip()
    {
        Array.ForEach(GearSlots, pos => dic_bag_card_equip[pos] = []);
        ResetCardEquipCache(CardEquipPos.Max);
        _is_open_card_equip = null;
    }

    /// <param name="pos"><c>Max</c> for all.</param>
    public void ResetCardEquipCache(CardEquipPos pos)
    {
        // The star-up total spans all slots, so a change in a single slot drops it too. Max then
        // clears the whole array, another slot its own cell only.
        _card_equip_max_star_up_exp = null;
        Array.Clear(_card_equip_max_score_by_pos, pos == CardEquipPos.Max ? 0 : (int)pos, pos == CardEquipPos.Max ? (int)pos : 1);
    }

    public void AddToCardEquipBag(CardEquip piece)
    {
        if (dic_bag_card_equip.TryGetValue(piece.m_pos, out var pieces))
        {
            pieces.Add(piece);
            ResetCardEquipCache(piece.m_pos);
        }
    }

    public void RemoveFromCardEquipBag(CardEquip piece)
    {
        if (dic_bag_card_equip.TryGetValue(piece.m_pos, out var pieces))
        {
            // The wearer has to lose the piece as well, or he would go on counting gear that is no
            // longer in the bag.
            GetMyCardByID(piece.m_owner)?.RemoveCardEquip(piece.m_pos);
            pieces.Remove(piece);
            ResetCardEquipCache(piece.m_pos);
        }
    }

    public CardEquip? GetCardEquipByGUID(long uid) => AllGear.FirstOrDefault(piece => piece.m_ID.m_guid == uid);

    /// <summary>All gear for a slot, worn or not.</summary>
    public List<CardEquip> GetListCardRuneFromBagByPos(CardEquipPos pos) => [.. GearFor(pos)];

    /// <summary>What a general could put on, the finest first.</summary>
    public List<CardEquip> GetListCardRuneFromBagByPosExceptCardID(CardEquipPos pos, int card_id) =>
        [.. GearFor(pos).Where(piece => piece.m_owner != card_id).OrderByDescending(piece => (piece.m_resItem!.quality, piece.m_star))];

    public List<CardEquip> GetListNotWoreEquipFromBagByPos(CardEquipPos pos) => GearFor(pos).FindAll(piece => piece.m_owner == 0);

    /// <summary>
    /// Max lies past the end of the array, so it is answered beforehand. The cast to int? lets an
    /// empty slot give null instead of an exception, and that becomes a cached 0.
    /// </summary>
    public int GetNotWoreMaxEquipScoreFromBagByPos(CardEquipPos pos) => pos == CardEquipPos.Max ? 0
        : _card_equip_max_score_by_pos[(int)pos] ??= GetListNotWoreEquipFromBagByPos(pos).Max(piece => (int?)piece.m_score) ?? 0;

    public void WearCardEquip(int card_id, CardEquip piece) => PutOn(card_id, [piece]);

    /// <summary>
    /// Takes the best free piece by score for each slot where something can be put on, and sends
    /// them in one request. MaxBy gives null for a slot without free pieces, which OfType drops.
    /// </summary>
    public void OneKeyWearCardEquip(int card_id) => PutOn(card_id,
    [
        .. GearSlots.Where(pos => GetMyCardByID(card_id)?.CheckCanWearCardEquipByPos(pos) == true)
            .Select(pos => GetListNotWoreEquipFromBagByPos(pos).MaxBy(piece => piece.m_score)).OfType<CardEquip>(),
    ]);

    /// <summary>
    /// An empty slot leads to an empty list, for which ChangeGear sends nothing.
    /// </summary>
    public void DemountCardEquip(int card_id, CardEquipPos pos) => TakeOff(card_id, GetCardEquip(card_id, pos) is { } piece ? [piece] : []);

    public void OneKeyDemountCardEquip(int card_id) => TakeOff(card_id, GetListEquipFromCard(card_id));

    /// <summary>Feeds a worn piece with other pieces and with scraps.</summary>
    public void SendStarUp(CardEquip piece, List<CardEquip> pieces, List<CSItem> items, Action? cb)
    {
        // Read before the request, since the piece may have changed hands when the answer comes. A
        // piece that no known general wears is not fed.
        var owner = piece.m_owner;
        if (GetMyCardByID(owner) == null)
        {
            return;
        }
        CSCardEquipUpStar meal = new() { guid = piece.m_ID.m_guid };
        meal.items.AddRange(pieces.Select(food => new CSCardEquipUpStarItem { guid = food.m_ID.m_guid }));
        meal.items.AddRange(items.Select(food => new CSCardEquipUpStarItem { id = food.id, num = food.num }));
        Request(CS_CMD.CS_LOGIC_CMD_CARD_EQUIP_UP_STAR, new() { cardEquipUpStar = meal }, body =>
        {
            if (body?.cardEquipUpStarAck?.item is { } item)
            {
                CardEquip fed = new(item);
                // Putting the fed piece on first sets the old one's m_owner to 0.
                // RemoveFromCardEquipBag goes by that owner and would otherwise take the fed piece
                // out of the general's slot.
                GetMyCardByID(owner)?.AddCardEquip(fed);
                AddToCardEquipBag(fed);
                RemoveFromCardEquipBag(piece);
                cb?.Invoke();
            }
        });
    }

    public void SellCardEquip(List<long> guids, Action? cb)
    {
        CSCardEquipSell sale = new();
        sale.guids.AddRange(guids);
        Request(CS_CMD.CS_LOGIC_CMD_CARD_EQUIP_SELL, new() { cardEquipSell = sale }, _ =>
        {
            // Uses the copy in the request, so the sold pieces are still known if the caller has
            // altered his list meanwhile.
            Discard(sale.guids);
            cb?.Invoke();
        });
    }

    /// <summary>What all spare pieces and one scrap of each kind would give.</summary>
    public int GetMaxStarUpExp() => _card_equip_max_star_up_exp ??=
        GetListStarUpCardEquipMaterial().Sum(piece => piece.m_resItem!.starvalue)
            + GetListStarUpCardEquipFragmentMaterial().Sum(scrap => scrap.m_resItem.starvalue);

    public List<CardEquip> GetListStarUpCardEquipMaterial() => [.. AllGear.Where(piece => piece.m_owner == 0)];

    public List<Item> GetListStarUpCardEquipFragmentMaterial() => PackSys.Instance.GetItemByType((int)ITEM_TYPE.TYPE_CardEquipFragment);

    public CardEquip GetNextCardEquipByExp(CardEquip piece, int exp) => piece.GetNextCardEquipByExp(exp);

    public bool CheckCanStarUpCardEquipByPos(CCard card, CardEquipPos pos) => card.CheckCanStarUpCardEquipByPos(pos);

    public bool IsCanIsCanStarUpCardEquip(CCard card) => card.CheckCanStarUpCardEquip();

    public bool CheckCanWearCardEquipByCardID(int card_id) => OwnedCard(card_id)?.CheckCanWearCardEquip() == true;

    public bool CheckCanStarUpCardEquipByCardID(int card_id) => OwnedCard(card_id)?.CheckCanStarUpCardEquip() == true;

    public bool CheckCanWearCardEquip() => AnyGeneral(CheckCanWearCardEquipByCardID);

    public bool CheckCanStarUpCardEquip() => AnyGeneral(CheckCanStarUpCardEquipByCardID);

    public void RefreshCardEquipRedPoint()
    {
        RefreshDot(WearGearDot);
        RefreshDot(RaiseGearDot);
    }

    /// <summary>
    /// Walks a copy, so the action may add or remove pieces.
    /// </summary>
    public void ForeachCardEquip(Action<CardEquip> action) => AllGear.ToList().ForEach(action);

    public CardEquip? GetCardEquip(int id, CardEquipPos pos) => GetMyCardByID(id)?.m_dic_card_equip.GetValueOrDefault(pos);

    /// <summary>What a general wears of a suit; null when there is no such general.</summary>
    public Dictionary<CardEquipPos, CardEquip>? GetCardEquipsByCardIDAndSuitID(int cardID, int suitID) =>
        GetMyCardByID(cardID)?.m_dic_card_equip.Where(worn => worn.Value.m_resItem?.SuitID == suitID).ToDictionary();

    public int GetSameSuitCount(int cardID, int suitID, CardEquipPos pos) => GetCardEquip(cardID, pos)?.m_resItem?.belongcardID == suitID ? 1 : 0;

    public bool IsWoreCardEquip(int card_id, CardEquipPos pos) => IsWoreCardEquip(GetMyCardByID(card_id), pos);

    public bool IsWoreCardEquip(CCard? card, CardEquipPos pos) => card?.IsWoreCardEquip(pos) == true;

    public List<CCard> GetListWoreCard() =>
        [.. m_cardList.Where(entry => entry.IsOwned).Select(entry => entry.m_card!).Where(card => card.IsWoreCardEquip(CardEquipPos.Max))];

    public List<CardEquip> GetListEquipFromCard(int card_id) => GetListEquipFromCard(GetMyCardByID(card_id));

    public List<CardEquip> GetListEquipFromCard(CCard? card) => card?.GetListEquipFromCard() ?? [];

    private List<CardEquip> GearFor(CardEquipPos pos) => dic_bag_card_equip.GetValueOrDefault(pos) ?? [];

    private void PutOn(int cardId, List<CardEquip> pieces) => ChangeGear(CS_CMD.CS_LOGIC_CMD_CARD_EQUIP_PUTON, cardId, pieces, (card, piece) =>
    {
        // AddCardEquip frees only the slot of the new wearer. Without this step the former one
        // would keep the piece in his own dictionary and two generals would count it.
        GetMyCardByID(piece.m_owner)?.RemoveCardEquip(piece.m_pos);
        card.AddCardEquip(piece);
    });

    private void TakeOff(int cardId, List<CardEquip> pieces) =>
        ChangeGear(CS_CMD.CS_LOGIC_CMD_CARD_EQUIP_TAKE_OFF, cardId, pieces, (card, piece) => card.RemoveCardEquip(piece.m_pos));

    private void ChangeGear(CS_CMD command, int cardId, List<CardEquip> pieces, Action<CCard, CardEquip> change)
    {
        // No general or no pieces means no request.
        if (GetMyCardByID(cardId) is not { } card || pieces.Count == 0)
        {
            return;
        }
        CSCardEquipEquipeds named = new();
        named.items.AddRange(pieces.Select(piece => new CSCardEquipEquiped { card_id = cardId, guid = piece.m_ID.m_guid }));
        Request(command, new() { cardEquipEquipeds = named }, _ => pieces.ForEach(piece =>
        {
            change(Latest(card), piece);
            // A change of owner alters which pieces are spare, and with them the best score of the
            // slot and the star-up total. The generals' own caches are cleared in GearChanged.
            ResetCardEquipCache(piece.m_pos);
        }));
    }

    /// <summary>
    /// The pieces are gathered into a list before any is removed, because the search runs over the
    /// same lists that RemoveFromCardEquipBag shortens. Unknown guids are skipped.
    /// </summary>
    private void Discard(List<long> guids) => guids.Select(GetCardEquipByGUID).OfType<CardEquip>().ToList().ForEach(RemoveFromCardEquipBag);

    private void OnGearInfo(SCPackage answer)
    {
        if (answer.body?.cardEquipInfo is not { } info)
        {
            return;
        }

        // What was pushed since the question went out is in the answer too. Open windows go on with the pieces that they know.
        var known = AllGear.DistinctBy(piece => piece.m_ID).ToDictionary(piece => piece.m_ID);
        // known has to be filled before this, as the reset gives each slot a new, empty list.
        ResetCardEquip();
        _enableCardList.ForEach(card => card.RemoveAllCardEquip());
        foreach (var item in info.items)
        {
            CardEquip told = new(item);
            // A known piece keeps its object and takes over the told experience; otherwise the new
            // object is used. The owner stays 0 until the worn pieces are read below.
            var piece = known.GetValueOrDefault(told.m_ID, told);
            (piece.m_exp, piece.m_owner) = (told.m_exp, 0);
            AddToCardEquipBag(piece);
        }
        // Worn pieces are named by guid only, so the bag must be filled before they can be found.
        // AddCardEquip ignores the null of a guid that is missing.
        info.equips.ForEach(worn => GetMyCardByID(worn.card_id)?.AddCardEquip(GetCardEquipByGUID(worn.guid)));
        RefreshCardEquipRedPoint();
        EventSys.Instance.AddHandler(Event.CardEquip_ChangedCardEquipOnCard, RefreshCardEquipRedPoint);
    }

    private void OnGearCame(SCPackage push)
    {
        if (push.body?.cardEquipPush?.items is not { } items)
        {
            return;
        }
        // Pieces that CheckCardEquipAvailable turns down reach neither the bag nor the reward
        // display.
        List<CardEquip> pieces = [.. items.Select(item => new CardEquip(item) { m_isNewGet = true }).Where(CardEquip.CheckCardEquipAvailable)];
        pieces.ForEach(AddToCardEquipBag);
        TaskSys.Instance.ShowGettedRewardItems(pieces.ConvertAll(piece => new RewardItem(piece.m_ID.m_id, 1)), true);
        EventSys.Instance.AddEvent(Event.BagChange, ITEM_TYPE.TYPE_CardEquip);
    }

    private void OnGearWent(SCPackage push)
    {
        if (push.body?.cardEquipDel?.guids is { } guids)
        {
            Discard(guids);
            EventSys.Instance.AddEvent(Event.BagChange, ITEM_TYPE.TYPE_CardEquip);
        }
    }

    public sealed partial class CCard
    {
        public readonly Dictionary<CardEquipPos, CardEquip> m_dic_card_equip = [];

        private int? _equip_combat_value;
        private List<int>? _list_card_equip_buff;
        private List<CSItem>? _ll_all_active_suit;

        /// <summary>
        /// Reading it after a change of gear also refills the gear values in _attrs, since
        /// ResetCardEquipAttr does both.
        /// </summary>
        public int m_equip_combat_value => _equip_combat_value ?? ResetCardEquipAttr();

        /// <summary>
        /// Steps add up: with 4 pieces of a suit whose steps stand at 2 and 4, both are returned;
        /// with 3 pieces, the first alone.
        /// </summary>
        private IEnumerable<ResCardGearSuitPro> ReachedSuitSteps =>
            GetAllActiveSuitAttr().SelectMany(suit => CardEquip.StepsOf(suit.id).Where(step => step.activation <= suit.num));

        public void AddCardEquip(CardEquip? piece)
        {
            if (piece != null)
            {
                // The piece that gives way becomes free before the new owner is set. In this
                // order, putting on a piece that is already in the slot still ends with m_id as
                // its owner.
                m_dic_card_equip.GetValueOrDefault(piece.m_pos)?.m_owner = 0;
                (m_dic_card_equip[piece.m_pos], piece.m_owner) = (piece, m_id);
                GearChanged();
            }
        }

        public void RemoveCardEquip(CardEquipPos pos)
        {
            // An empty slot changes nothing and raises no event.
            if (m_dic_card_equip.Remove(pos, out var piece))
            {
                piece.m_owner = 0;
                GearChanged();
            }
        }

        public void RemoveAllCardEquip() => Array.ForEach(GearSlots, RemoveCardEquip);

        public void ResetCardEquipCache() => (_list_card_equip_buff, _ll_all_active_suit, _equip_combat_value) = (null, null, null);

        /// <param name="pos"><c>Max</c> for anywhere.</param>
        public bool IsWoreCardEquip(CardEquipPos pos) => pos == CardEquipPos.Max ? m_dic_card_equip.Count > 0 : m_dic_card_equip.ContainsKey(pos);

        public List<CardEquip> GetListEquipFromCard() => [.. m_dic_card_equip.Values.OrderBy(piece => piece.m_pos)];

        /// <summary>
        /// If the slot is taken, the worn piece's m_IsReplaced decides; if it is empty, a spare
        /// piece with a score above 0 is enough.
        /// </summary>
        public bool CheckCanWearCardEquipByPos(CardEquipPos pos) => Instance.IsOpenCardEquip()
            && (m_dic_card_equip.GetValueOrDefault(pos)?.m_IsReplaced ?? Instance.GetNotWoreMaxEquipScoreFromBagByPos(pos) > 0);

        public bool CheckCanStarUpCardEquipByPos(CardEquipPos pos) =>
            Instance.IsOpenCardEquip() && m_dic_card_equip.GetValueOrDefault(pos) is { m_IsCanStarUp: true };

        public bool CheckCanWearCardEquip() => Array.Exists(GearSlots, CheckCanWearCardEquipByPos);

        public bool CheckCanStarUpCardEquip() => Array.Exists(GearSlots, CheckCanStarUpCardEquipByPos);

        /// <summary>The suits of which he has reached a step, each with the number of its pieces that he wears.</summary>
        public List<CSItem> GetAllActiveSuitAttr() => _ll_all_active_suit ??=
        [
            .. m_dic_card_equip.Values.CountBy(piece => piece.m_resItem?.SuitID ?? 0).Select(suit => new CSItem { id = suit.Key, num = suit.Value })
                .Where(suit => CardEquip.StepsOf(suit.id).Exists(step => step.activation <= suit.num)),
        ];

        public bool IsActiveSuitByPos(CardEquipPos pos) =>
            m_dic_card_equip.GetValueOrDefault(pos)?.m_resItem is { } row && GetAllActiveSuitAttr().Exists(suit => suit.id == row.SuitID);

        public bool IsWoreExclusiveWeapon() => m_dic_card_equip.GetValueOrDefault(CardEquipPos.Weapon)?.m_resItem?.belongcardID == m_id;

        /// <summary>
        /// The exclusive weapon's buff comes first, then those of the suit steps reached; a step
        /// with buff 0 adds none.
        /// </summary>
        public List<int> GetListCardEquipBuff() => _list_card_equip_buff ??=
        [
            .. IsWoreExclusiveWeapon() ? [m_dic_card_equip[CardEquipPos.Weapon].m_resItem!.belongbuffID] : Array.Empty<int>(),
            .. ReachedSuitSteps.Select(step => step.buff).Where(buff => buff != 0),
        ];

        /// <summary>Sums up what his gear gives.</summary>
        /// <returns>Its score.</returns>
        public int ResetCardEquipAttr()
        {
            var score = 0;
            // Cleared first, because the loops below add to these values and a second run would
            // otherwise count the gear twice.
            _attrs.ForEach(part => part.m_equip_value = part.m_equip_suit_percent_value = 0);
            if (_attrs.Count > 0)
            {
                foreach (var piece in m_dic_card_equip.Values)
                {
                    score += piece.m_score;
                    foreach (var (kind, value) in piece.m_dic_attribute)
                    {
                        _attrs[CardEquip.TypeOf(kind)].m_equip_value += value;
                    }
                }
                foreach (var step in ReachedSuitSteps)
                {
                    score += step.scroe;
                    // Suit bonuses gather in a percent value apart from the pieces' flat values. A
                    // type without a part is passed over, though the step's score still counts.
                    RawPart(step.type)?.m_equip_suit_percent_value += step.num;
                }
            }
            _equip_combat_value = score;
            return score;
        }

        private void GearChanged()
        {
            // The caches go before the event is raised, so that a handler asking for score, suits
            // or buffs gets those of the new gear.
            ResetCardEquipCache();
            EventSys.Instance.AddEvent(Event.CardEquip_ChangedCardEquipOnCard, m_id);
        }
    }
}
