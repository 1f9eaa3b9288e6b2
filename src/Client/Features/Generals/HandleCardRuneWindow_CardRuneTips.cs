/*
 * Shows the rune worn in one slot and, below a menu of kinds, the runes of the bag that fit there.
 * Parameter holds general * SlotFactor + slot. OnOpened takes the slot out of it and loads
 * sortedList, which must be there before InitWindowDetail groups the runes by kind. ShowMenu sets
 * how many rows each entry has, and ShowEntry and ShowItem draw them from those groups. The names
 * they give the nodes are read back by Click and Use to find the entry or the rune.
 */
namespace Client;

/// <summary>One slot of a general: the rune in it, and those of the bag by their kinds.</summary>
public sealed class HandleCardRuneWindow_CardRuneTips : RuneTipsWindow
{
    private const string Entry = "MenuItem_";
    /// <summary>
    /// As the open entry, NoEntry means that all are folded, while NotChosen holds only from the
    /// opening until the first ShowMenu.
    /// </summary>
    private const int PowerText = 1058, WearText = 185011, TakeOffText = 2619020, WhereText = 6114061, NoEntry = -1, NotChosen = -2, WithWays = 10;

    /// <summary>The runes of the bag by kind, and samples for a kind of which it has none.</summary>
    private Dictionary<int, List<CardRune>> cardRuneTypeDic = [], defaultCardRuneTypeDic = [];
    private List<ResRunesortType> sortedList = [];
    private CardRunePos curSelectCardRunePos;
    private CardRune? curWearRune;
    private MenuScrollView? m_mod1ScrollView, m_mod2ScrollView;
    private int curSelectMeneIndex = NoEntry;

    protected override int GeneralId => Parameter / SlotFactor;

    private bool isWearRune => curWearRune != null;

    public override void InitWindowDetail()
    {
        curWearRune = curCard!.m_dic_card_rune.GetValueOrDefault(curSelectCardRunePos);
        cardRuneTypeDic = ByKind(Generals.GetListCardRuneFromBagByPos(curSelectCardRunePos));
        // The samples are built from the level 1 items of the table, not from the bag, and are
        // grouped by the same kinds.
        defaultCardRuneTypeDic = ByKind(PackSys.Instance.GetXlsItemByType((int)ITEM_TYPE.TYPE_CardRune)
            .Where(item => item.m_resItem.runelevel == 1).Select(item => new CardRune(item.m_resItem.ID)).ToList());
        InitCardRuneTipsWindow();
    }

    public void InitCardRuneTipsWindow()
    {
        // At first the kind that has most to offer lies open.
        var isNew = curSelectMeneIndex == NotChosen;
        // The first kind with a rune worth wearing is taken, or entry 0 when there is none. Later
        // redraws keep the open entry and leave the scroll position alone, so wearing a rune does
        // not throw the player back to the top.
        ShowMenu(isNew ? Math.Max(sortedList.FindIndex(kind => cardRuneTypeDic[kind.type].Exists(IsWorthWearing)), 0) : curSelectMeneIndex, isNew);
        var top = GetTrans("SoldierTips", "Item");
        SetActive(top, isWearRune);
        if (isWearRune)
        {
            ShowRune(top, curWearRune, isSample: false);
        }
    }

    public override void Click(Node obj)
    {
        if (curCard == null)
        {
            return;
        }
        switch (obj.Name)
        {
            case "btn_Unload":
                // Two levels above the button stands its card: "Item" for the worn rune, or the
                // name that ShowItem gave the row.
                Use(obj.Parent?.Parent?.Name ?? "");
                break;
            case "btn_Upgrade":
                OpenWindow(TarvoWindowEnum.SoldierUpgrade_ui_window, 0, Parameter);
                break;
            case var name when name.StartsWith(Entry, StringComparison.Ordinal) && Number(name.AsSpan(Entry.Length)) is { } entry:
                // A click on the entry that lies open folds it.
                ShowMenu(entry == curSelectMeneIndex ? NoEntry : entry, false);
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.CardRune_BagChange, OnRunesChanged);
    }

    protected override void OnOpened()
    {
        curSelectCardRunePos = (CardRunePos)(Parameter % SlotFactor);
        curSelectMeneIndex = NotChosen;
        sortedList = TableLoader.Instance.Find<ResRunesort>((int)curSelectCardRunePos)?.rune ?? [];
        // A slot without kinds has nothing to show, so the window closes itself before any
        // grouping or drawing.
        if (sortedList.Count == 0)
        {
            InitWindow(false, 0);
            return;
        }
        InitWindowDetail();
    }

    /// <summary>
    /// Each kind gets a key even when it has no runes, so lookups by a kind of sortedList cannot
    /// fail. Distinct is needed because ToDictionary throws on a repeated key. Within a kind the
    /// highest level comes first, and the higher score among equals.
    /// </summary>
    private Dictionary<int, List<CardRune>> ByKind(List<CardRune> runes) => sortedList.Select(kind => kind.type).Distinct().ToDictionary(
        type => type, type => runes.Where(rune => rune.m_resItem?.runetype == type).OrderByDescending(rune => (rune.m_level, rune.m_score)).ToList());

    /// <summary>
    /// Written as a negation for the empty slot: a comparison with null is false, so any best rune
    /// passes there. Against a worn score of 50, a rune of 50 fails and one of 51 passes.
    /// </summary>
    private bool IsWorthWearing(CardRune rune) => rune.m_IsBestRune && !(rune.m_score <= curWearRune?.m_score);

    private void ShowMenu(int open, bool isReset)
    {
        var root = GetTrans("SoldierTips");
        Show(root, "mod1", isWearRune);
        Show(root, "mod2", !isWearRune);
        // With and without a worn rune the menu lies in different places, so there are two, each
        // built when first needed.
        var menu = isWearRune ? m_mod1ScrollView ??= MakeMenu("mod1") : m_mod2ScrollView ??= MakeMenu("mod2");
        // The open entry gets a row for each rune, but at least one to hold a sample. With 4, 0
        // and 2 runes, opening the first gives 4, 1, 1 and opening the second 1, 1, 1.
        menu.InitList([.. sortedList.Select((kind, i) => i == open ? Math.Max(cardRuneTypeDic[kind.type].Count, 1) : 1)]);
        curSelectMeneIndex = open;
        menu.ClickIndex(open, false, open >= 0 && open < sortedList.Count);
        if (isReset)
        {
            menu.m_scrollView.SetLookPosition(Vector3.Zero);
        }

        MenuScrollView MakeMenu(string name)
        {
            MenuScrollView made = new(
                GetTrans(GetTrans(root, name), "modScrollView")!, GetTrans(root, "MenuItem")!, new(540, 58), GetTrans(root, "Item")!, new(540, 140),
                ScrollViewDirection.SVD_Vertical);
            made.InitCall(ShowEntry, null, null, ShowItem, null, null);
            return made;
        }
    }

    private void ShowEntry(Node node, int index)
    {
        var runes = cardRuneTypeDic[sortedList[index].type];
        node.Name = Entry + index;
        Write(node, "label", sortedList[index].abbreviation);
        Show(node, "symbol", runes.Count > 0);
        GetTrans(node, "symbol")?.LocalAngles = new(0, 0, index == curSelectMeneIndex ? 0 : 180);
        Show(node, "redPoint", runes.Exists(IsWorthWearing));
    }

    private void ShowItem(Node node, int entry, int index)
    {
        var type = sortedList[entry].type;
        var owned = cardRuneTypeDic[type].ElementAtOrDefault(index);
        (node.Name, node.LocalScale) = ($"SubItem_{type}_{index}", Vector3.One);
        // Where the bag has no rune at this index the sample of the kind steps in; if that is
        // missing too, ShowRune gets null and shows "Less".
        ShowRune(node, owned ?? defaultCardRuneTypeDic[type].ElementAtOrDefault(index), isSample: owned == null);
    }

    private void ShowRune(Node? node, CardRune? rune, bool isSample)
    {
        var card = GetTrans(node, "Normal");
        SetActive(card, rune != null);
        Show(node, "Less", rune == null);
        if (rune == null)
        {
            return;
        }
        // An owner of 0 means that nobody wears the rune.
        var (isWorn, raise, use) = (rune.m_owner != 0, GetTrans(card, "btn_Upgrade"), GetTrans(card, "btn_Unload"));
        SetItemIcon_strNum_colorName(
            card, "ico", "quality", GetTrans(card, "txt_add_power"), GetTrans(card, "title"), rune.m_ID, 0, $"{TextData.GetText(PowerText)} {rune.m_score}");
        Write(card, "rank", TextData.GetText(EnumText.ET_RuneLevel, $"{rune.m_level}"));
        SetActive(raise, isWorn && !rune.m_isMaxLevel);
        Show(raise, "redPoint", rune.m_IsCanLevelUp);
        // The button moves down to -27 only when the upgrade button is shown with it.
        use?.LocalPosition = new(188, isWorn && !rune.m_isMaxLevel ? -27 : 0, 0);
        // A sample is tested first, since it can be neither worn nor taken off, only sought
        // elsewhere.
        Write(use, "label", TextData.GetText(isSample ? WhereText : isWorn ? TakeOffText : WearText));
        Show(use, "redPoint", !isSample && IsWorthWearing(rune));
        Show(card, "bg", isWorn);
        Show(card, "yixiangqian", isWorn);
        Show(card, "bg1", !isWorn);
        ShowProperties(card, rune.m_dic_attribute.Select(each => (each.Key, each.Value)));
    }

    /// <summary>Takes off, puts on or shows where to get the rune of a card.</summary>
    private void Use(string card)
    {
        if (card == "Item")
        {
            Generals.DemountCardRune(curCard!.m_id, curSelectCardRunePos);
            return;
        }
        // "SubItem_5_0" is read as kind 5, index 0; a name with fewer than three pieces, or
        // without numbers there, is ignored.
        if (card.Split('_') is not [_, var kind, var place, ..] || Number(kind) is not { } type || Number(place) is not { } index)
        {
            return;
        }
        // The same order as in ShowItem, the bag before the samples, so that the click acts on the
        // rune the row shows.
        if (cardRuneTypeDic.GetValueOrDefault(type)?.ElementAtOrDefault(index) is { } rune)
        {
            Generals.WearCardRune(curCard!.m_id, rune);
        }
        else if (defaultCardRuneTypeDic.GetValueOrDefault(type)?.ElementAtOrDefault(index) is { } sample)
        {
            // The item is handed over before the tips window opens, because the opening call
            // itself does not name it.
            PacksackTipWindow.SetTipsInfo(new WeaponBagItem { m_item = sample.m_resItem, m_type = (int)ITEM_TYPE.TYPE_CardRune }, isTip: true);
            OpenWindow(TarvoWindowEnum.packsack_tips_ui_window, WithWays);
        }
    }
}
