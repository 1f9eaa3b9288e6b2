namespace Client;

/// <summary>Selling: what is picked lies where the hero stood.</summary>
public sealed partial class WeaponMainUIWindow
{
    private const int MostPicks = 15, AnswerSeconds = 30;
    private const int NotForSaleText = 2962, NothingFoundText = 2964, FullText = 2950, EpicText = 2966, HeroicText = 2965, RareText = 2956, SureText = 2957;
    private const int SellText = 4014001, CancelText = 4014002;
    private const float ToggleSeconds = 0.3f;

    /// <summary>The lowest quality of each toggle's colour, which its name ends in.</summary>
    private static readonly int[] s_colours = [0, 1, 3, 5];

    private readonly List<Pick> _picks = [];
    private bool m_bClickSell;

    /// <summary>A sale is through: the lists are made anew although the player is still selling.</summary>
    private bool m_bClickSellUpdate;
    private bool m_bClickToggle;

    private bool IsSelectionFull => _picks.Count >= MostPicks;

    private IEnumerable<Toggle> Toggles => s_colours.Select(quality => GetTrans("select" + quality)?.Get<Toggle>()).OfType<Toggle>();

    /// <summary>Turns to the bag, hides what can't be sold, and picks the entry.</summary>
    public void OfferForSale(WeaponBagItem entry)
    {
        if (m_selfOpenState != BagState)
        {
            OpenWindow(TarvoWindowEnum.packsack_main_ui_window, BagState);
        }
        if (entry.m_item?.IsForSale == true)
        {
            ResetCanSellBag(true);
        }
        AddSellItemToWindow(entry);
        RefreshScrollview(false);
    }

    public void AddSellItemToWindow(WeaponBagItem? entry)
    {
        if (entry?.m_item == null || PickOf(entry) != null)
        {
            return;
        }
        if (!entry.m_item.IsForSale)
        {
            ShowTips(NotForSaleText);
            return;
        }
        if (IsSelectionFull)
        {
            HandleErrorWindow.m_iOKTimeLeft = AnswerSeconds;
            HandleErrorWindow.Tell(TextData.GetText(FullText));
            return;
        }
        if (!m_bClickSell)
        {
            // The list is made anew, and its entries with it.
            var meant = BagItemIdentify.Of(entry);
            OnOneKeySellClicked(force: false);
            if (m_bagItems.Find(meant.Means) is not { } listed)
            {
                return;
            }
            entry = listed;
        }
        var place = Enumerable.Range(0, MostPicks).First(free => !_picks.Exists(pick => pick.Place == free));
        var cell = Make(RessType.RT_UIItem, m_StrPackItem, m_StrSellItem, GetTrans("sell", "sellItemContent"))!;
        cell.LocalPosition = new((place % Columns * 92) - 185, 125 - (place / Columns * 86), 0);
        _picks.Add(new(BagItemIdentify.Of(entry), cell, place) { Entry = entry });
        entry.m_bIfClicked = true;
        ReSetSellDicWBItemsData();
    }

    public void OnClickCancelSell(WeaponBagItem entry)
    {
        Drop(picked => picked.Equals(entry));
        RefreshScrollview(false);
    }

    private static bool HasColour(WeaponBagItem entry, int lowest) =>
        (entry.m_equip != null || entry.m_cardEquip != null) && (entry.m_quality == lowest || (lowest > 0 && entry.m_quality == lowest + 1));

    /// <summary>The hero wears something at least as good in its place.</summary>
    private static bool IsOutdone(EquipData piece)
    {
        var row = piece.m_tableData!;
        var worn = row.set >= 1 ? EquipSys.Instance.GetEquipedWeaponByType(row.set)
            : EquipSys.Instance.GetEquipedEquip((EquipPos)(piece.m_equipID.equip_id / 10000 % 10));
        return worn?.m_tableData is { } other && other.set == row.set && other.score >= row.score;
    }

    private static long PriceOf(WeaponBagItem entry) => entry switch
    {
        { m_equip: { } piece } => EquipSys.CalcSellPrice(piece, true),
        { m_cardEquip: not null } => entry.m_item!.price,
        _ => (long)entry.m_item!.price * (entry.m_fuwen != null ? entry.m_num : Bag.GetSPItemCountByID(entry.m_item.ID)),
    };

    private Pick? PickOf(WeaponBagItem entry) => _picks.Find(pick => pick.Entry.Equals(entry));

    private void OnOneKeySellClicked(bool force)
    {
        m_bClickSell = !m_bClickSell && !force;
        SetSellWindowState(m_bClickSell);
        if (!m_bClickSell)
        {
            SwitchTogglesOff();
            Drop(_ => true);
        }
        RefreshBag(true, m_bClickSell);
    }

    private void SetSellWindowState(bool shown)
    {
        SetActive("sell", shown);
        foreach (var name in (string[])["name_root", "switch", "enableRoot", "zdl_root", "PlayerRenderTexture", "suit_left"])
        {
            SetActive(name, !shown);
        }
        InitLimitBreakBtn(!shown);
        ShowWeaponElement(!shown);
        Write(Node, "btnCancelSell", TextData.GetText(shown ? CancelText : SellText));
        ShowPicks();
    }

    private void SwitchTogglesOff()
    {
        foreach (var toggle in Toggles)
        {
            toggle.Value = false;
        }
    }

    private void OnToggleClicked(Node toggle)
    {
        if (m_bClickToggle)
        {
            return;
        }
        LockToggles(true);
        TimerSys.Instance.AddTimerEventByLeftTime(() => LockToggles(false), ToggleSeconds);
        var lowest = NumberAfter("select", toggle);
        if (toggle.Get<Toggle>()?.Value == true)
        {
            SelectQuaItem(lowest, isAsked: true);
        }
        else
        {
            Drop(entry => HasColour(entry, lowest));
        }
        RefreshScrollview(false);
    }

    private void LockToggles(bool locked)
    {
        m_bClickToggle = locked;
        foreach (var toggle in Toggles)
        {
            toggle.Node.Get<Collider>()?.Enabled = !locked;
        }
    }

    /// <param name="lowest">The colour.</param>
    /// <param name="isAsked">The player has just asked for it, and is told when there is nothing.</param>
    private void SelectQuaItem(int lowest, bool isAsked)
    {
        var found = m_bagItems.FindAll(entry => HasColour(entry, lowest) && (entry.m_equip == null || (PickOf(entry) == null && IsOutdone(entry.m_equip))));
        if (isAsked && found.Count == 0 && !IsSelectionFull)
        {
            ShowTips(NothingFoundText);
        }
        foreach (var entry in found.TakeWhile(_ => !IsSelectionFull))
        {
            AddSellItemToWindow(entry);
        }
    }

    private void RevertToggle()
    {
        foreach (var toggle in Toggles.Where(toggle => toggle.Value))
        {
            SelectQuaItem(NumberAfter("select", toggle.Node), isAsked: false);
        }
        RefreshScrollview(false);
    }

    private void Drop(Predicate<WeaponBagItem> isMeant)
    {
        foreach (var pick in _picks.FindAll(pick => isMeant(pick.Entry)))
        {
            pick.Entry.m_bIfClicked = false;
            pick.Cell.DestroyNow();
            _picks.Remove(pick);
        }
        ShowPicks();
    }

    /// <summary>Lets each pick be the entry that the bag's list has for it now.</summary>
    private void ReSetSellDicWBItemsData()
    {
        foreach (var pick in _picks)
        {
            if (m_bagItems.Find(entry => pick.Identity.Means(entry)
                && (entry.m_equip == null || ReferenceEquals(entry.m_equip, pick.Entry.m_equip) || entry.m_equip.m_bIfPolished)) is { } listed)
            {
                (pick.Entry, listed.m_bIfClicked) = (listed, true);
            }
        }
        ShowPicks();
    }

    private void ShowPicks()
    {
        foreach (var (k, pick) in _picks.Index())
        {
            pick.Cell.Name = $"{m_StrSellItem}_{k}";
            DrawEntry(pick.Cell, pick.Entry);
        }
        Write(Node, "labelPrice", $"{_picks.Sum(pick => PriceOf(pick.Entry))}");
        SetActive("sellHint", _picks.Count == 0);
        SetGray(GetTrans("btnSell"), _picks.Count == 0);
    }

    private void OnClickEnsureSell()
    {
        var best = _picks.Max(pick => (int?)pick.Entry.m_quality) ?? 0;
        if (best <= 4)
        {
            SellSelectItem();
            return;
        }
        var hasEpic = _picks.Exists(pick => EpicEquipSys.Instance.CheckIsEpicMaterial(pick.Entry));
        HandleErrorWindow.m_iCancelTimeLeft = AnswerSeconds;
        HandleErrorWindow.Ask(TextData.GetText(hasEpic ? EpicText : best > 9 ? HeroicText : best > 6 ? RareText : SureText), SellSelectItem);
    }

    private void SellSelectItem()
    {
        var entries = _picks.ConvertAll(pick => pick.Entry);
        List<EquipData> pieces = [.. entries.Select(entry => entry.m_equip).OfType<EquipData>()];
        List<long> gear = [.. entries.Select(entry => entry.m_cardEquip).OfType<CardEquip>().Select(piece => piece.m_ID.m_guid)];
        var goods = new CSBagBatchSellReq();
        goods.items.AddRange(entries.Where(entry => entry is { m_equip: null, m_cardEquip: null })
            .Select(entry => new BagItem { id = entry.m_item!.ID, num = entry.m_fuwen != null ? entry.m_num : Bag.GetSPItemCountByID(entry.m_item.ID) })
            .Where(item => item.num > 0));
        if (pieces.Count > 0)
        {
            EquipSys.Instance.ReqSell(pieces, _ => OnSold());
        }
        if (gear.Count > 0)
        {
            CCardSys.Instance.SellCardEquip(gear, OnSold);
        }
        if (goods.items.Count > 0)
        {
            SendNetRequest(CS_CMD.CS_LOGIC_CMD_BAG_BATCH_SELL_REQ, new() { bagBatchSellReq = goods }, _ =>
            {
                OnSold();
                SwitchTogglesOff();
            });
        }
    }

    private void OnSold()
    {
        if (!IsDestroyed)
        {
            Drop(_ => true);
            m_bClickSellUpdate = true;
            OnRefreshWeaponWindow(false, false);
        }
    }

    /// <param name="Place">Where its cell lies, row by row.</param>
    private sealed record Pick(BagItemIdentify Identity, Node Cell, int Place)
    {
        public required WeaponBagItem Entry { get; set; }
    }
}
