using CCard = Client.CCardSys.CCard;

namespace Client;

public static partial class WrapSys
{
    public static CCard? CCardSys_GetSummonCardInfo => CCardSys.Instance.m_summonCardInfo;

    public static void CCardSys_SetSummonCardInfo(CCard? info) => CCardSys.Instance.m_summonCardInfo = info;

    public static CardState? CCardSys_GetCardStateById(int id) => CCardSys.Instance.GetCardStateById(id);

    public static CardState? GetCardById(int id) => CCardSys.Instance.GetCardStateById(id);

    public static CCardSys.CCardState CCardSys_GetCardState(int id) => CCardSys.Instance.GetCCardState(id);

    public static CCard? GetCCard(int id) => CCardSys.Instance.GetMyCardByID(id);

    public static bool CCardSys_CheckHasQuest() => CCardSys.Instance.CheckHasQuest();

    public static void CCardSys_OpenCardSysWindow() => CCardSys.Instance.OpenCardSysWindow();

    public static int CCardSys_UseTeamId() => CCardSys.Instance.m_useTeamId;

    public static List<CCard?>? CCardSys_GetSelectCardInfo(int teamType) => CCardSys.Instance.GetSelectCardInfo(teamType);

    public static string CCardSys_GetSelectCardsInfoForLua(int teamType) => CCardSys.Instance.GetSelectCardsInfoForLua(teamType);

    public static string CCardSys_GetSelectCardsInfoByDetailInfoForLua(DetailInfo? info) => CCardSys.Instance.GetSelectCardsInfoByDetailInfoForLua(info);

    public static bool CCardSys_CheckCanSelectCard() => CCardSys.Instance.CheckCanSelectCard();

    public static int CCardSys_GetEnableCardListCount() => CCardSys.Instance.GetEnableCardListCount();

    public static List<CCard> CardBattleSys_GetOwnedCardList() => [.. CCardSys.Instance.CardList.Where(entry => entry.IsOwned).Select(entry => entry.m_card!)];

    public static void SetCardSelectWindowLuaCB(LuaFunction? confirmCB) => HandlNewCardSelectWindow.m_confirmCB = () => confirmCB?.Call();

    /// <summary>A territory that has a party must be cleared first.</summary>
    public static void CCardSys_SaveDefenceParty(int territoryID, int member1, int member2, int member3)
    {
        List<int> party = [.. new[] { member1, member2, member3 }.Where(id => id > 0)];
        if (party.Count == 0)
        {
            CCardSys.Instance.m_SlgDefenceCardList.Remove(territoryID);
            return;
        }
        CCardSys.Instance.m_SlgDefenceCardList.Add(territoryID, party);
    }

    public static string? CCardSys_GetDefenceParty(int territoryID) =>
        CCardSys.Instance.m_SlgDefenceCardList.TryGetValue(territoryID, out var party) ? $"{{{string.Concat(party.Select(id => $"{id},"))}}}" : null;

    public static void CCardSys_ClearDefencePartyAll() => CCardSys.Instance.m_SlgDefenceCardList.Clear();

    public static int CCardSys_GetCardSlgState(int cardID) => CCardSys.Instance.GetCardSlgState(cardID);

    public static List<int> CCardSys_GetSlgAttackParty() => CCardSys.Instance.m_cardTeamList[(int)CardType.ECTT_SlgAttack];

    /// <param name="advLevel">His awakening.</param>
    public static int GetNPCCardCombatValue(int id, int advLevel, int starLevel, int level) =>
        new CCard(id, starLevel, true, advLevel, 0, level, 0, 0, null, null, 0, 0).m_combatValue;

    public static float GetCardCombate(CardState card) => TableLoader.Instance.Find<CardStar>(new CardStarID(card.ID, card.initStarLevel))?.score ?? 0;

    public static AttributeSet GetCardAttributeSet(CCard card) => new(card, 1);

    public static string GetCardAttributeTextByCreatureAttributeType(int type) =>
        CCard.GetProperty2AttrStrByCreatureAttributeType(type, out var name) ? name : "";

    public static string GetCardAttributeTextByProperty(int Property) => CCard.GetProperty2AttrStr(Property, out var name) ? name : "";

    public static CardSkill? GetResCardSkill(int id) => CCardSys.Instance.GetResCardSkill(id);

    public static void InitSkillModule(Node? skillParent) => InitSkillModule(skillParent, CChatSys_SelectCCard);

    public static void InitSkillModule(Node? skillParent, CCard? card)
    {
        if (card != null && skillParent?.GetOrAdd<CardSkillModule>() is { } module)
        {
            module.CreateUI();
            module.InitSkillModule(card, null);
        }
    }

    public static void OpenCardGetWindow(CardState? card)
    {
        if (card != null)
        {
            UITempDataPool.InsetData(EnumUITempData.ETD_GetCardID, card.ID);
            UITempDataPool.InsetData(EnumUITempData.ETD_CardSelect, card);
            BaseUI.OpenWindow(TarvoWindowEnum.cardGet_ui_window, card.ID);
            CCardSys.Instance.AddCard(card.ID, true);
        }
    }

    public static void CardSys_AddCard(int cardId) => CCardSys.Instance.AddCard(cardId, false);

    public static void PushCardPreViewData(int ID) => UITempDataPool.InsetData(EnumUITempData.ETD_CardTip_CCard, CCardSys.Instance.GetOrgionCardByID(ID));

    public static CCard? GetCardTipData() => UITempDataPool.GetData(EnumUITempData.ETD_CardTip_CCard) as CCard;

    public static void PushCardToPoolByQuaLeap(int ID) => UITempDataPool.InsetData(EnumUITempData.ETD_GetCardID, ID);

    public static void CardQuaLeap_ReleaseItemsDelayShow() => CCardSys.Instance.ReleaseItemsDelayShow();

    public static void CCardSys_SendCardQuaLeapReq(CCard card, LuaFunction? cb) => CCardSys.Instance.SendCardQuaLeapReq(card, cb);

    public static void CCardSys_SSendAbandonQuaLeapReq(CCard card, LuaFunction? cb) => CCardSys.Instance.SendAbandonQuaLeapReq(card, cb);

    /// <summary>A copy who looks as he would after his leap.</summary>
    public static CCard SimulationCardLeapForModleShow(CCard card)
    {
        CCard copy = new(card, false);
        copy.CardQuaLeap(card.m_leapTime_Suc + 1, 0);
        return copy;
    }

    public static void CardEquip_OpenTips(CardEquip card_equip, int card_id, int state)
    {
        PacksackTipWindow.SetTipsInfo(card_equip, card_id, false, false, false);
        BaseUI.OpenWindow(TarvoWindowEnum.packsack_tips_ui_window, state);
    }

    public static bool CardEquip_IsOpenCardEquip() => CCardSys.Instance.IsOpenCardEquip();

    public static List<CCard> CardEquip_GetListWoreCard() => CCardSys.Instance.GetListWoreCard();

    public static bool CardEquip_IsWoreCardEquip(CCard? card, CardEquipPos pos) => CCardSys.Instance.IsWoreCardEquip(card, pos);

    public static List<CardEquip> CardEquip_GetListEquipByCard(int card_id) => CCardSys.Instance.GetListEquipFromCard(card_id);

    public static List<CardEquip> CardEquip_GetListEquipByCard(CCard? card) => CCardSys.Instance.GetListEquipFromCard(card);

    public static List<CardEquip> CardEquip_GetListStarUpCardEquipMaterial() => CCardSys.Instance.GetListStarUpCardEquipMaterial();

    public static List<Item> CardEquip_GetListStarUpCardEquipFragmentMaterial() => CCardSys.Instance.GetListStarUpCardEquipFragmentMaterial();

    public static string CardEquip_GetAttrStrByAttr(CardEquipAttribute attr) => CardEquip.GetAttText(attr);

    public static bool CardEquip_IsCanIsCanStarUpCardEquip(CCard card) => CCardSys.Instance.IsCanIsCanStarUpCardEquip(card);

    public static bool CardEquip_IsCanStarUpCardEquipByPos(CCard card, CardEquipPos pos) => CCardSys.Instance.CheckCanStarUpCardEquipByPos(card, pos);

    public static CardEquip CardEquip_GetNextCardEquipByExp(CardEquip card_equip, int exp) => CCardSys.Instance.GetNextCardEquipByExp(card_equip, exp);

    /// <param name="table_item">Tables of "id" and "num".</param>
    public static void CardEquip_SendStarUp(CardEquip card_equip, LuaTable table_card_equip, LuaTable table_item, LuaFunction? func)
    {
        CCardSys.Instance.SendStarUp(
            card_equip, [.. Entries(table_card_equip).Cast<CardEquip>()],
            [.. Entries(table_item).Cast<LuaTable>().Select(line => new CSItem(Convert.ToInt32(line["id"]), Convert.ToInt32(line["num"])))],
            () => func?.Call());

        static IEnumerable<object> Entries(LuaTable table) => Enumerable.Range(1, table.Length).Select(i => table[i]).OfType<object>();
    }

    public static List<CCard> CardRune_GetListOpenRuneCard() => CCardSys.Instance.GetListOpenRuneCard();

    public static List<CardRune> CardRune_GetListRuneFromCard(int cardID) => CCardSys.Instance.GetListRuneFromCard(cardID);

    public static List<CardRune> CardRune_GetListCardRuneLevelUp(int cardID) => CCardSys.Instance.GetListCardRuneLevelUp(cardID);

    public static CardRune CardRune_GetCardRune(int cardRuneID) => CCardSys.Instance.GetCardRune(cardRuneID);

    public static void CardRune_SendCardRuneLevelUp(CardRune card_equip) => CCardSys.Instance.SendCardRuneLevelUp(card_equip);
}
