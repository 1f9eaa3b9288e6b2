/*
 * Lets the player pick a worn piece, one of its holes and a gem for it, and sends the requests
 * that put gems in or take them out. The chosen slot and hole steer all drawing: SetCurrentShow
 * stores the slot, also in Gems.m_select_pos for the tip window, then redraws the holes and the
 * bag list. Click sorts the nodes by name, and slots, holes and bag rows carry their number in
 * that name. After an answer Announce raises an event, and OnGemsChanged redraws the window if it
 * is open.
 */
namespace Client;

/// <summary>The holes of one slot, and the gems that fit the chosen hole. The state names the slot to begin with.</summary>
public sealed class HandleFuWenMainWindow : WorkshopWindow
{
    /// <summary>
    /// RefreshTopItem and InitBagItem append a number to a prefix to name their nodes, and NumberIn
    /// reads it back when a node is clicked. The names in the layout have to keep to the same
    /// prefixes.
    /// </summary>
    private const string SlotPrefix = "topItem", CellPrefix = "bagItem_", HolePrefix = "rune", EmptyFrame = "fram_common_level0";
    private const int TooLowText = 185008, ShopPageConstant = 330009, SlotHeight = 84, SlotsInSight = 6;
    private const int MoreText = 185058, ShopText = 4024002, OpenText = 400229;

    /// <summary>
    /// The key is the slot and not the row; equipPosList turns a row into its slot.
    /// RefreshTopScrollView refills both together, and OnGemsChanged relies on each listed slot
    /// having a node.
    /// </summary>
    private readonly Dictionary<int, Node> _slotEntries = [];
    private List<int> equipPosList = [];
    /// <summary>
    /// The index is the number in the cell's name. Rows from Count onwards hold no gem: the gift if
    /// there is one, then the shop.
    /// </summary>
    private List<CFuWenSys.CBagData> m_bagDataList = [];
    private TarvoLimitScrollView? m_bagScrollView;
    private TarvoScollView? m_topScrollView;
    private Node? _panel;

    /// <summary>Lies in the player's bag, and may hold gems for the chosen hole.</summary>
    private ResItem? _gift;
    /// <summary>
    /// m_currentLeftHole is a key into the holes of the slot and starts at 1. It differs from
    /// m_holeIndex of the hole, which selects the fitting gems.
    /// </summary>
    private int m_state, m_currentTopSelectPos, m_currentLeftHole = 1, m_bagSelectItemIndex;

    private static CFuWenSys Gems => CFuWenSys.Instance;

    private EquipPos Slot => (EquipPos)m_currentTopSelectPos;

    private CFuWenSys.CHoleData? ChosenHole => HoleAt(m_currentLeftHole);

    public static void HandleShowFuWen(CFuWenSys.CFuWenData gem)
    {
        // Marks the gem as lying in no slot, whereas HandleClickCompose gives it the slot it is
        // worn in.
        gem.m_pos = EquipPos.None;
        OpenWindow(TarvoWindowEnum.gem_tips_ui_window, 0, GemTipsUIWindow.EntryOf(gem));
    }

    /// <summary>The first lines of all gems that are worn.</summary>
    public static AttributeSet CalculateGemsAttributes()
    {
        AttributeSet sum = new();
        // Slots without a piece are left out, so gems in their holes add nothing to the sum.
        var gems = WornSlots().SelectMany(pos => Gems.GetHoleDataByPos((EquipPos)pos).Values).Select(hole => LineOf(hole.m_data));
        // LineOf gives null for an empty hole, and OfType drops those nulls.
        foreach (var line in gems.OfType<ResFuWenShuXing>())
        {
            sum.Add(new()
            {
                attack = line.attack,
                crit = line.crit,
                hp = line.maxHP,
                magicDefense = line.magicDefense,
                defense = line.defense,
                dodge = line.dodge,
                hit = line.hit,
                critRate = line.CritPerc,
                hitRate = line.HitPerc,
                dodgeRate = line.DodgePerc,
                critValueRate = line.CritDamage,
                addDamage = line.EnDmg,
                reduceDamage = line.WkDmg,
                attackSpeedAdd = line.speed,
                moveSpeedAdd = line.move,
                strength = line.pvpAttack,
                toughness = line.pvpDef,
            });
        }
        return sum;
    }

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        m_state = state;
        if (open)
        {
            Analyze(1300001);
            InitWindowDetail();
            // Walks _slotEntries, so it has to follow InitWindowDetail, which fills them.
            RefreshLeftwindow();
        }
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");

    protected override void CreateWindow()
    {
        base.CreateWindow();
        _panel = GetTrans("left_root");
        // Holds the templates from which both lists are made, and stays hidden itself.
        SetActive("item_root", false);
        // The handler is added once, on creation, and so is also called while the window is
        // closed; OnGemsChanged checks m_open for that reason.
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshFuWenMainWindow, OnGemsChanged);
    }

    public override void Click(Node button)
    {
        var parent = button.Parent;
        switch (button.Name)
        {
            // The guard does part of the work: it chooses the hole of the clicked lock, and
            // HandleLock then gets that choice.
            case "lock" when HandleClickRune(parent):
                HandleLock(m_currentLeftHole);
                break;
            case "icon_rune":
                HandleClickRune(parent);
                break;
            case "btn_up":
                HandleClickCompose(parent);
                break;
            // The order inside the guard matters. HandleClickRune moves the choice to the hole of
            // this button before ChosenHole is read; the other way round, the gem of the hole
            // chosen before would be taken out.
            case "btn_del" when HandleClickRune(parent) && ChosenHole is { m_open: true, m_data.m_baseData: { } gem }:
                Gems.SendFuWenUnEquipOne(Gems.m_select_pos, gem.m_attrType, Announce);
                break;
            // Gift, shop and gem rows share these button names, so the gift has to be tested
            // before the cases below. "addItem" lies directly in the cell and "btn_wear" one level
            // deeper, hence the two parents.
            case "addItem" or "btn_wear" when _gift is { } gift && IsGiftRow(button.Name == "addItem" ? parent : parent?.Parent):
                PackSys.Instance.OpenGift(gift);
                break;
            case "addItem":
                OpenWindow(TarvoWindowEnum.shopping_ui_window, 0, ConstantsData.GetIntValue(ShopPageConstant));
                break;
            case "btn_wear" when parent?.Name == "runeItem":
                HandleWear(parent.Parent);
                break;
            case "btn_wear" when ChosenHole is { } hole:
                // Two constants are packed into one number for the shop: a tab of 3 and a place of
                // 5 give 503. An ordinary hole finds its place by index, so index 2 reads constant
                // 330003.
                var (tab, place) = hole.IsSpecial ? (330018, 330019) : (ShopPageConstant, 330001 + hole.m_holeIndex);
                OpenWindow(TarvoWindowEnum.shopping_ui_window, 0, ConstantsData.GetIntValue(tab) + (100 * ConstantsData.GetIntValue(place)));
                break;
            case "icon":
                HandleClickBagItem(parent?.Parent);
                break;
            case "btn_detail":
                Analyze(1302001);
                ShowGemAttr();
                break;
            default:
                // The node is tried as a hole first, and only if it is none is its name read as a
                // slot.
                if (!HandleClickRune(button) && NumberIn(button, SlotPrefix) is > 0 and var slot)
                {
                    m_topScrollView?.m_centerOnChild?.CenterOn(button);
                    SetCurrentShow(slot);
                }
                break;
        }
    }

    /// <summary>
    /// Keeps the order of POS_ARRAY, which thereby becomes the order of the slot list and of the
    /// search in ChooseNextHole.
    /// </summary>
    private static List<int> WornSlots() => [.. CFuWenSys.POS_ARRAY.Where(pos => Equipment.CheckHasEquipInPos((EquipPos)pos))];

    private static ResFuWenShuXing? LineOf(CFuWenSys.CFuWenData? gem) => gem?.m_itemInfo is { } row ? CFuWenSys.GetResFuWenShuXing(row.ID, 1) : null;

    private static void Announce() => EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFuWenMainWindow);

    private static void ShowGemAttr() => OpenWindow(TarvoWindowEnum.attribute_tips_ui_window, 0, CalculateGemsAttributes());

    private static void DrawGem(Node? card, ResItem row, bool withEffect, float scale)
    {
        DrawIcon(card, row, "quality");
        TarvoUITools.CheckGemIsCanShow(card, row, withEffect, At(card, "icon"), scale, 2);
    }

    private static void SetEquipItem(Node? node, EquipData? piece) => DrawIcon(Show(node, "item", piece?.m_tableData != null), piece?.m_tableData, "quality");

    private static void SetEquipFuwen(Node node, int slot)
    {
        foreach (var (key, hole) in Gems.GetHoleDataByPos((EquipPos)slot))
        {
            SetGemItem(At(node, $"diamond{key}"), hole);
        }
    }

    private static void SetGemItem(Node? node, CFuWenSys.CHoleData hole)
    {
        // A closed hole is drawn as empty even if it has a gem record.
        var row = hole.m_open ? hole.m_data?.m_itemInfo : null;
        Show(node, "suo", !hole.m_open);
        Show(node, "icon", row != null);
        PutIcon(node, "quality", EmptyFrame);
        if (row != null)
        {
            DrawGem(node, row, false, 0.5f);
        }
    }

    /// <summary>The hole is open and empty, and the bag has a gem for it.</summary>
    private static bool CanFill(CFuWenSys.CHoleData hole) => hole is { m_open: true, m_data: null }
        && Gems.GetBagDataListByType(hole.m_holeIndex).Exists(entry => entry.m_num > 0 && entry.m_item?.equiplevel <= HeroLevel);

    private CFuWenSys.CHoleData? HoleAt(int key) => Gems.GetHoleDataByPos(Slot).GetValueOrDefault(key);

    private void InitWindowDetail()
    {
        Hide(GetTrans("fx_root"), "fx_hechengchenggong");
        // State 0 names no slot, so the first of POS_ARRAY is taken.
        m_currentTopSelectPos = m_state != 0 ? m_state : CFuWenSys.POS_ARRAY[0];
        InitBagScrollView();
        InitTopScrollView();
        // Needs the list made above, and fills the entries in which SetCurrentShow marks the
        // chosen slot.
        RefreshTopScrollView();
        SetCurrentShow(m_currentTopSelectPos);
    }

    /// <summary>
    /// Made on the first opening and kept for later ones.
    /// </summary>
    private void InitBagScrollView() =>
        m_bagScrollView ??= MakeGrid(GetTrans("right_root", "right_scroll_view_root"), GetTrans("item_root", "bagItem"), InitBagItem, 1, 6, SelectedBagItem);

    /// <summary>
    /// Remembered so that SelectBagScrollView can choose the same row again after the list has
    /// changed.
    /// </summary>
    private void SelectedBagItem(Node node, int row) => m_bagSelectItemIndex = row;

    private void InitTopScrollView()
    {
        if (GetTrans("item_root", SlotPrefix) is { } template)
        {
            m_topScrollView ??= new(GetTrans("top_root", "top_scroll_view_root"), template, GetWidgetVec(template), ScrollViewDirection.SVD_Vertical,
                specialScrollType: 2);
        }
    }

    private void RefreshTopScrollView()
    {
        equipPosList = WornSlots();
        _slotEntries.Clear();
        // Take stops at the number of slots; a surplus node would index equipPosList past its end.
        foreach (var (row, node) in (m_topScrollView?.GetScrollView(equipPosList.Count, true) ?? []).Take(equipPosList.Count).Index())
        {
            RefreshTopItem(_slotEntries[equipPosList[row]] = node, row);
        }
        // Brings the chosen slot to the third visible row without scrolling past the last six.
        // With 10 slots, index 5 scrolls 3 rows (252) and index 9 is held at 4 rows (336). The
        // first three slots are in sight anyway, and a slot that is not listed gives -1 and
        // scrolls nothing.
        if (equipPosList.Count > SlotsInSight && equipPosList.IndexOf(m_currentTopSelectPos) is >= 3 and var chosen)
        {
            m_topScrollView?.SetLookPosition(new(0, SlotHeight * Math.Min(chosen - 2, equipPosList.Count - SlotsInSight), 0));
        }
    }

    private void RefreshTopItem(Node node, int row)
    {
        var piece = Equipment.GetEquipedEquip((EquipPos)equipPosList[row]);
        node.Name = SlotPrefix + equipPosList[row];
        node.SetActive(true);
        SetEquipItem(node, piece);
        Put(node, "label", ColouredName(piece?.m_tableData));
        SetEquipFuwen(node, equipPosList[row]);
    }

    private void SetCurrentShow(int slot)
    {
        // Both copies of the slot are set before anything is drawn: the methods below read Slot,
        // while the tip window and the request to take out a gem read Gems.m_select_pos.
        Gems.m_select_pos = (EquipPos)(m_currentTopSelectPos = slot);
        InitLeftWindow();
        RefreshBagScrollViewByPos(slot, m_currentLeftHole);
        Analyze(1300001);
        SetTopItemSelected(slot);
    }

    private void SetTopItemSelected(int slot)
    {
        foreach (var (other, node) in _slotEntries)
        {
            Show(node, "select", other == slot);
        }
    }

    private void InitLeftWindow()
    {
        SetEquipItem(_panel, Equipment.GetEquipedEquip(Slot));
        // Holes with a key above SpecialKey are not drawn in this panel.
        foreach (var (key, hole) in Gems.GetHoleDataByPos(Slot).Where(hole => hole.Key <= CFuWenSys.SpecialKey))
        {
            SetFuWenItem(At(_panel, HolePrefix + key), hole);
        }
        SetLeftSelect();
        SetFightLable(At(_panel, "zdl_bg/num"), Gems.GetEquipGemScoreByPos(Slot));
        RefreshShuxing();
    }

    private void SetLeftSelect()
    {
        for (var key = 1; key <= CFuWenSys.SpecialKey; key++)
        {
            Show(_panel, $"{HolePrefix}{key}/select", key == m_currentLeftHole);
        }
    }

    private void SetFuWenItem(Node? node, CFuWenSys.CHoleData hole)
    {
        var gem = hole.m_open ? hole.m_data : null;
        var isEmpty = hole.m_open && gem == null;
        // Comparing with null gives false, so an empty hole, or a next level without a table row,
        // can't rise. A true value thus proves that gem is set, which the gem! below relies on.
        var canRise = gem?.GemLevel < Gems.GetFuWenLimitLevel() && EquipSys.GetEquipConfig(gem.NextId)?.equiplevel <= HeroLevel;
        Show(node, "lock", !hole.m_open);
        Show(node, "add", isEmpty);
        Show(node, "btn_del", gem != null);
        Hide(node, "fx_root_item");
        Show(Show(node, "btn_up", canRise), "redPoint", canRise && Gems.CheckFuWenCanCompose(gem!.NextId, true));
        // An empty hole is marked when the bag can fill it; for the others Gems decides.
        Show(node, "redPoint", isEmpty ? CanFill(hole) : Gems.CheckFuwenHoleRedPoint(Slot, hole.m_holeIndex));
        Show(node, "icon_rune", gem?.m_itemInfo != null);
        var tint = Show(node, "color", !(isEmpty && hole.IsSpecial));
        if (gem?.m_itemInfo is { } row)
        {
            DrawGem(node, row, true, 0.93f);
            Put(node, "label", ColouredName(row));
            SetColor(tint, Gems.GetColorByType(row.color));
            return;
        }
        PutIcon(node, "quality", EmptyFrame);
        // An open, empty hole gets a fixed text, while a closed one names the level and the VIP
        // rank that belong to it.
        Put(node, "label", isEmpty ? Text(185002) : Text(hole.IsSpecial ? 185092 : 185003, hole.m_openLevel, hole.m_openVip));
        SetColor(tint, GetFuWenColor(hole.m_holeIndex));
    }

    private void RefreshShuxing()
    {
        for (var key = 1; key <= CFuWenSys.SpecialKey; key++)
        {
            // The order of the cases counts: a gem shows its own line even in the special hole, an
            // ordinary hole without one shows the text for its index, and the rest get an empty
            // string that wipes what was there.
            Put(_panel, $"shuxing{key}", HoleAt(key) switch
            {
                { m_data: { } gem } => Gems.GetAttStrByResFuWenShuXing(LineOf(gem)),
                { IsSpecial: false } hole => Gems.GetAttStrByResFuWenShuXing(hole.m_holeIndex, 0),
                _ => "",
            });
        }
    }

    private void RefreshBagScrollViewByPos(int slot, int hole)
    {
        // A key that the slot lacks changes nothing, so the former choice and list remain.
        if (HoleAt(hole) is { } chosen)
        {
            m_currentLeftHole = hole;
            SelectBagScrollView(chosen.m_holeIndex);
        }
    }

    /// <summary>After the gems comes a gift that may hold more, and the last row leads to the shop.</summary>
    private void SelectBagScrollView(int type)
    {
        m_bagDataList = Gems.GetBagDataListByType(type);
        // Has to be known before ShowCells, as InitBagItem asks IsGiftRow while it fills the rows.
        _gift = PackSys.Instance.FindGift(id => EquipSys.GetEquipConfig(id) is { Kind: ITEM_TYPE.TYPE_FuWen } gem && CFuWenSys.Fits(gem, type));
        // Five gems give six rows, or seven with a gift.
        m_bagScrollView?.ShowCells(m_bagDataList.Count + (_gift == null ? 1 : 2), (m_currentTopSelectPos, m_currentLeftHole));
        // The remembered row may lie beyond a list that has become shorter, so it is held at the
        // first row after the gems, which exists even when there are none.
        m_bagScrollView?.SelectIndex = Math.Min(m_bagSelectItemIndex, m_bagDataList.Count);
    }

    /// <summary>
    /// With five gems the cells 0 to 4 hold them, 5 is the gift and 6 the shop.
    /// </summary>
    private bool IsGiftRow(Node? cell) => _gift != null && NumberIn(cell, CellPrefix) == m_bagDataList.Count;

    private void InitBagItem(Node node, int row)
    {
        // Named before anything else, because IsGiftRow below reads the row from the name. Cells
        // are filled anew for other rows, so an old name would mislead it.
        node.Name = CellPrefix + row;
        if (ChosenHole is not { } hole)
        {
            return;
        }
        // Null for the gift and shop rows, which then show "addItem" in place of "runeItem".
        var entry = m_bagDataList.ElementAtOrDefault(row);
        var card = Show(node, "runeItem", entry != null);
        var (more, gift) = (Show(node, "addItem", entry == null), IsGiftRow(node) ? _gift : null);
        PutIcon(more, "plus", gift?.icon ?? "plus");
        // The name of the gem type is found by index from text 185012 on, with the index capped at
        // SpecialType so that higher ones share its text.
        Put(more, "label", gift == null ? Text(MoreText, Text(185012 + Math.Min(hole.m_holeIndex, GemRecipes.SpecialType))) : $"{gift.name} ×{Owned(gift.ID)}");
        Put(more, "btn_wear/label", Text(gift == null ? ShopText : OpenText));
        if (entry?.m_item is not { } item)
        {
            return;
        }
        DrawGem(card, item, true, 0.93f);
        Put(card, "attribute", Gems.GetAttPlusStrByResFuWenShuXing(LineOf(entry.m_data)));
        Put(card, "name", ColouredName(item));
        Put(card, "num", entry.m_num);
        // Against an inlaid gem the mark needs a higher level that the hero can already wear: 4
        // over 3 counts, 3 over 3 does not. For an empty place the hole has to be open and the gem
        // no higher than the highest wearable level.
        Show(Show(card, "btn_wear", Equipment.CheckHasEquipInPos(Slot)), "redPoint", hole.m_data is { } inlaid
            ? inlaid.GemLevel < item.gemlevel && item.equiplevel <= HeroLevel
            : CFuWenSys.CHoleData.CheckHoleOpenByPosAndIndex(Slot, hole.m_holeIndex) && Gems.GetCurMaxEquipRuneLevel() >= item.gemlevel);
    }

    private void RefreshLeftwindow()
    {
        // Marks the rows of the slot list, despite the method's name; the panel on the left gets
        // only its label here.
        foreach (var (slot, node) in _slotEntries)
        {
            Show(node, "redPoint", Gems.CanRaiseGemIn((EquipPos)slot) || Gems.CheckFuwenRedPoint((EquipPos)slot));
        }
        Gems.CheckBaoshiRedPoint();
        Put(_panel, "label", Text(185001, Gems.GetCurMaxEquipRuneLevel()));
    }

    /// <summary>Chooses a hole; false if the node is none.</summary>
    private bool HandleClickRune(Node? holeItem)
    {
        // Keys run from 1 to SpecialKey. Anything else is no hole, and Click then goes on to try
        // the node as a slot.
        if (NumberIn(holeItem, HolePrefix) is not (>= 1 and <= CFuWenSys.SpecialKey and var key))
        {
            return false;
        }
        // Choosing the same hole again redraws nothing but still returns true, since callers ask
        // whether the node is a hole.
        if (key != m_currentLeftHole)
        {
            RefreshBagScrollViewByPos(m_currentTopSelectPos, key);
            SetLeftSelect();
        }
        return true;
    }

    private void HandleLock(int key)
    {
        const int LevelAndRankText = 185091;
        if (HoleAt(key) is not { } hole)
        {
            return;
        }
        // Once the rank is reached, the message names the level alone; with both missing, another
        // text is used.
        if (VipSys.Instance.GetVipLv() >= hole.m_openVip)
        {
            ShowLevelTips(TooLowText, hole.m_openLevel);
        }
        else if (HeroLevel < hole.m_openLevel)
        {
            ShowTips(LevelAndRankText);
        }
    }

    private void HandleClickCompose(Node? holeItem)
    {
        if (HoleAt(NumberIn(holeItem, HolePrefix))?.m_data is { } gem)
        {
            // Tells the window that opens next which slot the gem is worn in.
            gem.m_pos = Slot;
            OpenWindow(TarvoWindowEnum.up_tips_ui_window, 0, gem);
        }
    }

    private void HandleWear(Node? cell)
    {
        // The gift and shop rows have no entry and end here.
        if (m_bagDataList.ElementAtOrDefault(NumberIn(cell, CellPrefix)) is not { } entry)
        {
            return;
        }
        if (HeroLevel < entry.m_item?.equiplevel || entry.m_num < 1)
        {
            ShowLevelTips(TooLowText, entry.m_item?.equiplevel ?? 0);
            return;
        }
        // Who puts in the like of what is there sees no change: he is led on as well.
        var isChange = ChosenHole?.m_data?.m_itemInfo is { } inlaid && inlaid.ID != entry.m_item?.ID;
        // Remembers where the gem was sent, since the player may choose another slot or hole
        // before the callback runs.
        var filled = (m_currentTopSelectPos, m_currentLeftHole);
        Gems.SendFuWenEquipOneReq(Slot, entry.m_data.m_baseData?.m_attrType ?? 0, entry.m_data, () =>
        {
            ShowTips(185036);
            // The choice moves on only if the window is open, the gem did not replace a different
            // one, and the player is still at the same hole. Otherwise the choice is left alone.
            if (m_open && !isChange && filled == (m_currentTopSelectPos, m_currentLeftHole))
            {
                ChooseNextHole();
            }
            // Comes after ChooseNextHole, so the redraw it causes is for the new choice.
            Announce();
        });
    }

    /// <summary>Leads on to the next hole for which there is a gem: in this piece, else in the next one.</summary>
    private void ChooseNextHole()
    {
        var here = equipPosList.IndexOf(m_currentTopSelectPos);
        // Begins with the current slot and wraps round: for slots 1, 3, 5 and a current 3, the
        // order is 3, 5, 1. If the current slot is not listed, IndexOf gives -1 and the list is
        // walked once from its start.
        foreach (var slot in equipPosList.Skip(here).Concat(equipPosList.Take(here)))
        {
            // Order picks the lowest key, as a dictionary promises no order. Without a match
            // FirstOrDefault gives 0, which the pattern rejects, and the search goes on. If no
            // slot matches, the choice stays as it is.
            if (Gems.GetHoleDataByPos((EquipPos)slot).Where(static hole => hole.Key <= CFuWenSys.SpecialKey && CanFill(hole.Value))
                .Select(static hole => hole.Key).Order().FirstOrDefault() is not (> 0 and var key))
            {
                continue;
            }
            // Set before SetCurrentShow, which draws the holes and the bag list for this key.
            m_currentLeftHole = key;
            if (slot != m_currentTopSelectPos)
            {
                m_topScrollView?.m_centerOnChild?.CenterOn(_slotEntries[slot]);
            }
            SetCurrentShow(slot);
            return;
        }
    }

    private void HandleClickBagItem(Node? cell)
    {
        if (m_bagDataList.ElementAtOrDefault(NumberIn(cell, CellPrefix)) is { } entry)
        {
            HandleShowFuWen(entry.m_data);
        }
    }

    private void OnGemsChanged()
    {
        if (!m_open)
        {
            return;
        }
        // Rows are redrawn in their existing nodes and the list is not built anew, so its scroll
        // position stays.
        foreach (var (row, slot) in equipPosList.Index())
        {
            RefreshTopItem(_slotEntries[slot], row);
        }
        InitLeftWindow();
        RefreshLeftwindow();
        // Reads the bag again, since gems put in or taken out change its entries.
        RefreshBagScrollViewByPos(m_currentTopSelectPos, m_currentLeftHole);
    }
}
