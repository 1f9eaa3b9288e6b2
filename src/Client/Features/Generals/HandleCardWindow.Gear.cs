namespace Client;

/// <summary>The six slots of a general, and the pieces that he could wear in one.</summary>
public sealed partial class HandleCardWindow
{
    private const string BagCell = "bag_equip_";
    private const int GearOffText = 6100031, StrangerText = 6100007, BagColumns = 6, LeastBagCells = 24, NothingBetterText = 4025057, NothingWornText = 4025059;

    private CardEquipPos cur_select_equip_pos;
    private bool is_open_bag_equip;
    private TarvoLimitScrollView? scroll_view_equip_bag;
    private List<CardEquip> list_card_equip = [];
    private Node? trans_skill_tab, trans_equip_tab, trnas_equip_bag;

    private bool HasGearNews => m_currentCard.IsOwned && (Card!.CheckCanStarUpCardEquip() || Card.CheckCanWearCardEquip());

    /// <param name="isAttr">The tab of his gear.</param>
    public void RightActive(bool isAttr) => ShowTab(isAttr);

    public void RefreshRightTabRedPoint() => Show(GetTrans("btn_yq2"), "redPoint", HasGearNews);

    public void InitCardEquip()
    {
        var card = Card!;
        foreach (var pos in CCardSys.GearSlots)
        {
            var (slot, piece) = (Slot(pos), card.m_dic_card_equip.GetValueOrDefault(pos));
            Array.ForEach(["ico", "square_quality", "equip_demount"], name => Show(slot, name, piece != null));
            Show(slot, "icon_normal", piece == null);
            if (piece != null)
            {
                SetItemIcon(slot, "ico", "square_quality", piece.m_ID.m_id);
            }
            Write(slot, "label_star", piece == null ? "" : GetEquipStarText(piece.m_star));
            Show(slot, "redPoint", card.CheckCanStarUpCardEquipByPos(pos) || card.CheckCanWearCardEquipByPos(pos));
            Show(slot, "texiao", card.IsActiveSuitByPos(pos) || (pos == CardEquipPos.Weapon && card.IsWoreExclusiveWeapon()));
        }
        RefreshRightEquipSelect();
        Array.ForEach(["but_xiexia", "but_shengxing"], button => SetGray(GetTrans(button), !card.IsWoreCardEquip(CardEquipPos.Max), false));
        Show(GetTrans("but_shengxing"), "redPoint", card.CheckCanStarUpCardEquip());
        Show(GetTrans("but_chuandai"), "redPoint", card.CheckCanWearCardEquip());
        if (is_open_bag_equip)
        {
            OpenAndRefreshSelectEquipWindow(true);
        }
    }

    public void RefreshRightEquipSelect() => Array.ForEach(CCardSys.GearSlots, pos => Show(Slot(pos), "choose", pos == cur_select_equip_pos));

    public void OpenAndRefreshSelectEquipWindow(bool open)
    {
        SetActive(trnas_equip_bag, is_open_bag_equip = open);
        if (!open)
        {
            return;
        }
        if (scroll_view_equip_bag == null)
        {
            var (list, cell) = (GetTrans("bag_scroll_view")!, GetTrans(trnas_equip_bag, "Item")!);
            scroll_view_equip_bag = TarvoLimitScrollView.GetOrAddLimitScr(list);
            scroll_view_equip_bag.Init(list, cell, InitEquipBagTrans, null, null, new(100, 100), new(BagColumns, 10), LimitScrollViewDirection.SVD_Vertical);
            SetActive(cell, false);
        }
        list_card_equip = Generals.GetListCardRuneFromBagByPosExceptCardID(cur_select_equip_pos, Card!.m_id);
        SetActive(scroll_view_equip_bag.Node, list_card_equip.Count > 0);
        Show(trnas_equip_bag, "empty", list_card_equip.Count == 0);
        scroll_view_equip_bag.ShowCells(
            Math.Max(LeastBagCells, (list_card_equip.Count + BagColumns - 1) / BagColumns * BagColumns), (Card!.m_id, cur_select_equip_pos));
        RefreshBagEquipSelect();
    }

    public void RefreshBagEquipSelect()
    {
        foreach (var pos in CCardSys.GearSlots)
        {
            var button = GetTrans("selectTab", $"select{(int)pos - 1}");
            Show(button, "bg1", pos == cur_select_equip_pos);
            Show(button, "remind", Card!.CheckCanWearCardEquipByPos(pos));
        }
    }

    public void InitEquipBagTrans(Node trans, int index)
    {
        trans.Name = BagCell + index;
        var piece = list_card_equip.ElementAtOrDefault(index);
        Array.ForEach(["ico", "label_star", "quality"], name => Show(trans, name, piece != null));
        Hide(trans, "select", "select_mask");
        Show(trans, "label_wore", piece is { m_owner: not 0 });
        Show(trans, "Banner", piece is { m_owner: 0 } && piece.m_score == Generals.GetNotWoreMaxEquipScoreFromBagByPos(piece.m_pos)
            && !(Card!.m_dic_card_equip.GetValueOrDefault(piece.m_pos)?.m_score >= piece.m_score));
        if (piece != null)
        {
            SetItemIcon(trans, "ico", "quality", piece.m_ID.m_id);
            Write(trans, "label_star", GetEquipStarText(piece.m_star));
            Write(trans, "label_wore", Generals.GetMyCardByID(piece.m_owner)?.m_name);
        }
    }

    private static void OpenGearStars(CCardSys.CCard card, CardEquipPos pos) =>
        OpenWindow(TarvoWindowEnum.card_equip_star_ui_window, 0, (card.m_id * SlotFactor) + (int)pos, animated: false);

    private Node? Slot(CardEquipPos pos) => GetTrans($"switch{(int)pos}");

    private void ClickGear(string key, Node widget, CCardSys.CCard card)
    {
        const int Prefix = 6;
        switch (key)
        {
            case "btn_yq2":
                OpenGearTab();
                break;
            case "card_equip" when Number(widget.Name.AsSpan(Prefix)) is { } slot:
                ChooseSlot((CardEquipPos)slot, is_open_bag_equip ? null : card.m_dic_card_equip.GetValueOrDefault((CardEquipPos)slot));
                break;
            case "bag_select" when Number(widget.Name.AsSpan(Prefix)) is { } place:
                ChooseSlot((CardEquipPos)(place + 1), null);
                break;
            case "equip_demount" when Number(widget.Parent!.Name.AsSpan(Prefix)) is { } slot:
                Generals.DemountCardEquip(card.m_id, cur_select_equip_pos = (CardEquipPos)slot);
                break;
            case "bag_equip" when list_card_equip.ElementAtOrDefault(Number(widget.Name.AsSpan(BagCell.Length)) ?? -1) is { } piece:
                WrapSys.CardEquip_OpenTips(piece, card.m_id, 0);
                break;
            case "btn_closeSell":
                OpenAndRefreshSelectEquipWindow(false);
                break;
            case "but_xiexia" or "but_shengxing" when !card.IsWoreCardEquip(CardEquipPos.Max):
                ShowTips(NothingWornText);
                break;
            case "but_xiexia":
                Generals.OneKeyDemountCardEquip(card.m_id);
                break;
            case "but_chuandai":
                if (!card.CheckCanWearCardEquip())
                {
                    ShowTips(NothingBetterText);
                }
                Generals.OneKeyWearCardEquip(card.m_id);
                break;
            case "but_shengxing":
                OpenGearStars(card, cur_select_equip_pos);
                break;
            case "btn_equip_shengxing" when GetCardByIndex(LeadingNumber(widget.Parent) ?? -1).m_card is { } listed
                && Array.Find(CCardSys.GearSlots, listed.CheckCanStarUpCardEquipByPos) is not CardEquipPos.None and var pos:
                OpenGearStars(listed, pos);
                break;
        }
    }

    private void OpenGearTab()
    {
        var obstacle = !ConstantsData.CheckFunctionIsOn(CCardSys.GearFunction) ? GearOffText
            : !Generals.IsOpenCardEquip() ? (int)EnumText.ET_GearClosed : !m_currentCard.IsOwned ? StrangerText : 0;
        if (obstacle != 0)
        {
            ShowTips(obstacle);
            return;
        }
        InitRight(GearTab);
    }

    /// <param name="shown">The piece whose tip opens in place of the bag.</param>
    private void ChooseSlot(CardEquipPos pos, CardEquip? shown)
    {
        cur_select_equip_pos = pos;
        RefreshRightEquipSelect();
        if (shown != null)
        {
            WrapSys.CardEquip_OpenTips(shown, Card!.m_id, 0);
            return;
        }
        OpenAndRefreshSelectEquipWindow(true);
    }
}
