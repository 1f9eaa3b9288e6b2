/*
 * Runs the forging screen: a tab picks weapons or armour, a menu picks a level, an entry below it
 * picks a recipe, and the right side shows what that recipe costs and yields. Each choice narrows
 * the next, so control runs from InitWindowDetail through SelectMenuItem and SelectEquipItem to
 * RefreshComposeView, which draws from nowCompose and m_toggle. Cells carry their level or index
 * in their node names, and clicks are resolved by reading those names back, so cells must be named
 * before they are selected. A successful make comes back through OnMade, plays an effect while
 * clicks are blocked, opens the result window and redraws this one.
 */
namespace Client;

/// <summary>Makes a piece by a recipe. The parameter may be the row of a piece, whose kind is then chosen.</summary>
public sealed class MakeEquipWindow : WorkshopWindow
{
    /// <summary>
    /// The menu prefix is followed by a level, the entry prefix by an index into nowComposeList;
    /// the same constants write the names and read them back.
    /// </summary>
    private const string MenuPrefix = "MenuItem_", EntryPrefix = "EquipItem_", WeaponsTab = "equitTab", ArmourTab = "fanjuTab";
    private const int Weapons = 1, Armour = 2, TowerFunction = 512, MenuHeight = 52, EntryHeight = 79, ShownMaterials = 2, ShownResults = 3;

    private readonly List<Node> menuItens = [], EquipItems = [];
    /// <summary>
    /// One plan for each material cell, filled by SetCostItem. Of each plan, [1] is summed as the
    /// fee and a [2] other than 0 makes the cost line appear. There are two plans, so
    /// ShownMaterials can't grow without adding more here.
    /// </summary>
    private readonly int[][] cost = [[0, 0, 0], [0, 0, 0]];
    private List<int> EquipMenus = [];
    private List<ComposeEquip> nowComposeList = [];
    private TarvoButtonGroup _tabs = new();
    private Node? nowSelectMenu, nowSelectEquipItem;
    private ComposeEquip? nowCompose;
    private ResItem? mDazaoInfo;
    private string sClickGBName = "";
    /// <summary>
    /// A tab of -1 means that no row was passed in; InitWindowDetail then keeps makeType, which
    /// starts as weapons, and the first recipe is chosen.
    /// </summary>
    private int makeType = Weapons, m_curLayer, mEquipTab = -1, mEquipTypeForTab = -1;
    private bool isShowMenu, showFx, m_isWeaponElementOpen, isShowDZTips;

    /// <summary>The senior make is chosen.</summary>
    private bool m_toggle;

    public override void InitParams(object? parameters)
    {
        if (parameters is ResItem row)
        {
            // InitWindow reads the tab and index worked out here, so the row has an effect only on
            // an opening that follows.
            mDazaoInfo = row;
            GetEquipInfo();
        }
    }

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        m_toggle = false;
        nowSelectMenu = null;
        nowSelectEquipItem = null;
        nowCompose = null;
        if (open)
        {
            Analyze(2705001);
            InitWindowDetail(mEquipTab, mEquipTypeForTab);
            RefreshTabRedPoint();
        }
    }

    /// <summary>
    /// While the forging effect runs, every click is refused, so neither the recipe nor the tab can
    /// change before the result is shown.
    /// </summary>
    protected override bool MayClick(Node obj) => !showFx && base.MayClick(obj);

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_isWeaponElementOpen = ConstantsData.GetIntValue(EnumConstants.EC_WeaponElements) == 1;
        _tabs = new(GetTrans("parentTab"));
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshGetUI, OnBagChanged);
    }

    public override void Click(Node button)
    {
        switch (button.Name)
        {
            case "btn_compose":
                Analyze(2705101);
                HandleCompose();
                break;
            case "btn_qianwang":
                OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(TowerFunction);
                Close();
                break;
            case "closebtn":
                Analyze(2705002);
                Close();
                break;
            case WeaponsTab or ArmourTab:
                InitWindowDetail(button.Name == WeaponsTab ? Weapons : Armour, -1);
                break;
            case "icon_btn" or "bg_Tips":
                SetActive("dz_Tips", isShowDZTips = !isShowDZTips);
                break;
            // The node number counts from 1 and the list from 0: CostItem_2 stands for cost[1]. If
            // the recipe has no such material, the case doesn't match and nothing is offered.
            case "CostItem_1" or "CostItem_2" when nowCompose?.cost.ElementAtOrDefault(NumberIn(button, "CostItem_") - 1) is { } material:
                OfferGift(material.id, null);
                break;
            case "wuxing":
                OpenWindow(TarvoWindowEnum.shuxingxiangke_ui_window);
                break;
            case "checkBox":
                m_toggle = !m_toggle;
                RefreshComposeView();
                break;
        }
        // Menu and entry cells match no case above, so they are told apart here by their prefix.
        // An entry is tried only if the button was not a menu.
        if (!SelectMenuItem(button, true, -1))
        {
            SelectEquipItem(button);
        }
    }

    private static bool Asks(string function, int id) => LuaRootSys.Instance.GetLuaSystem("ActivityManager")?.GetLuaBoolData(function, id) == true;

    /// <summary>
    /// The second value is an index into the recipes of a level, counted from 0: a main weapon of
    /// set 3 leads to the third recipe of the weapons tab. This relies on the recipes being listed
    /// in the order of sets or positions.
    /// </summary>
    private void GetEquipInfo() =>
        (mEquipTab, mEquipTypeForTab) = mDazaoInfo!.pos == (int)EquipPos.MainWeapon ? (Weapons, mDazaoInfo.set - 1) : (Armour, mDazaoInfo.pos - 1);

    private void OnBagChanged()
    {
        // The handler stays registered while the window is closed, so a change of the bag is
        // ignored then; InitWindowDetail redraws everything on the next opening.
        if (m_open)
        {
            RefreshComposeView();
        }
    }

    private void InitWindowDetail(int mEquipTab, int mEquipType)
    {
        // The layer counts as 0 while the tower function is locked or its system is missing, which
        // leaves only recipes with a towerNum of 0 or less open.
        m_curLayer = OpenFunctionAdvanceSys.Instance.CheckConditionFitById(TowerFunction)
            ? (int)(LuaRootSys.Instance.GetLuaSystem("ClimbeTowerSys")?.GetLuaDoubleData("GetHistoryLayer") ?? 0)
            : 0;
        // The parameter hides the field of the same name, so a click on a tab doesn't change the
        // stored one. makeType has to be settled before the menus are drawn, since their red
        // points and recipes depend on it.
        makeType = mEquipTab is Weapons or Armour ? mEquipTab : makeType;
        sClickGBName = makeType == Weapons ? WeaponsTab : ArmourTab;
        _tabs.ClickButton(GetTrans("parentTab", sClickGBName), force: true);
        nowSelectMenu = null;
        nowSelectEquipItem = null;
        nowCompose = null;
        // Clears a block that a forging effect may have left behind, so that the window takes
        // clicks again.
        showFx = false;
        isShowMenu = false;
        SetActive("fx_dazao", false);
        EquipMenus = Equipment.EquipMenus.FindAll(level => level <= HeroLevel);
        Provide(menuItens, "MenuItemPre", EquipMenus.Count, GetTrans("equipScrollView"));
        // Gives the cells their names, from which SelectMenuItem reads the level in the next step.
        ResetMenus();
        SelectMenuItem(EquipMenus.Count > 0 ? menuItens[0] : null, false, mEquipType);
        RefreshComposeView();
    }

    /// <summary>Shows so many cells below a node, and makes those that are missing.</summary>
    private void Provide(List<Node> cells, string template, int count, Node? parent)
    {
        // Cells are reused and never removed: with five cells and a count of 3, the last two are
        // only switched off. A list of cells can thus be longer than the data it shows.
        while (cells.Count < count && GetTrans(template)?.Copy(parent) is { } made)
        {
            cells.Add(made);
        }
        foreach (var (index, cell) in cells.Index())
        {
            // The entries are one shared set, so they move below whichever menu is opened.
            cell.SetParent(parent, false);
            cell.SetActive(index < count);
        }
    }

    private void ResetMenus()
    {
        float top = 0;
        for (var index = 0; index < EquipMenus.Count; index++)
        {
            ResetMenuItem(menuItens[index], EquipMenus[index]);
            menuItens[index].LocalPosition = new(0, top, 0);
            // Positions run downwards. If the first menu is open with 3 recipes, the second lies
            // at -(52 + 3 * 79) = -289 and the third at -341.
            top -= MenuHeight + (isShowMenu && menuItens[index] == nowSelectMenu ? EntryHeight * nowComposeList.Count : 0);
        }
    }

    private void ResetMenuItem(Node menu, int level)
    {
        menu.Name = MenuPrefix + level;
        Put(menu, "label_menu", Text(2610204, level));
        Show(menu, "redPoint", Equipment.CheckEquipCanCompose(level, makeType));
        At(menu, "symbol")?.LocalAngles = new(0, 0, isShowMenu && menu == nowSelectMenu ? 180 : 0);
    }

    private bool SelectMenuItem(Node? selectMenu, bool needHide, int mEquipType)
    {
        // False tells Click that the button is not a menu, so that it may try it as an entry;
        // nothing has been changed by then.
        if (NumberIn(selectMenu, MenuPrefix) is not (>= 0 and var level))
        {
            return false;
        }
        // Only a click, which passes needHide, can fold a menu, and only the one that is open
        // already. Another menu, or the same one when folded, opens.
        isShowMenu = !(needHide && isShowMenu && selectMenu == nowSelectMenu);
        (nowSelectMenu, nowComposeList) = (selectMenu, Equipment.GetComposes(level, makeType));
        Provide(EquipItems, "EquipItemPre", isShowMenu ? nowComposeList.Count : 0, At(selectMenu, "content"));
        if (isShowMenu)
        {
            if (level > 19)
            {
                // Levels below 20 are not reported. Level 20 gives 2705201 on the weapons tab and
                // 2705301 on the armour tab.
                Analyze((level / 10) + (sClickGBName == WeaponsTab ? 2705199 : 2705299));
            }
            // The entries get their names here, and SelectEquipItem finds the recipe by name, so
            // this can't come after it. An index outside the list, such as the -1 of a click,
            // falls back to the first entry.
            FillEntries();
            SelectEquipItem(EquipItems.ElementAtOrDefault(mEquipType > 0 && mEquipType < nowComposeList.Count ? mEquipType : 0));
        }
        // Comes last because the places of the menus depend on the open menu and its number of
        // recipes, both set above.
        ResetMenus();
        ResetScrollViewPosition(GetTrans("equipScrollView"));
        return true;
    }

    private void FillEntries()
    {
        // Zip stops at the shorter list, so spare cells from a longer menu are left alone.
        foreach (var (index, (cell, recipe)) in EquipItems.Zip(nowComposeList).Index())
        {
            InitEquipItemInfo(cell, recipe, index);
        }
    }

    private void InitEquipItemInfo(Node cell, ComposeEquip recipe, int index)
    {
        // A recipe without a table row is drawn from an empty one, so the entry still gets its
        // name and place and can be clicked.
        var row = EquipSys.GetEquipConfig(recipe.ID) ?? new();
        (cell.Name, cell.LocalPosition) = (EntryPrefix + index, new(0, -EntryHeight * index, 0));
        PutIcon(cell, "ico", row.icon);
        Put(cell, "label_title", row.name);
        Put(cell, "label_lv", $"{(HeroLevel < row.equiplevel ? Red : Plain)}{Text((int)EnumText.ET_LevelPrefix)}{row.equiplevel}");
        Show(cell, "redPoint", Equipment.CheckEquipCanCompose(recipe));
        Show(cell, "selectbg", cell == nowSelectEquipItem);
    }

    private void SelectEquipItem(Node? cell)
    {
        // A button without the prefix, or an index past the end, finds no recipe, and the earlier
        // choice stays.
        if (nowComposeList.ElementAtOrDefault(NumberIn(cell, EntryPrefix)) is { } recipe)
        {
            (nowSelectEquipItem, nowCompose) = (cell, recipe);
            // Redraws all entries, since the highlight has to leave the old cell as well as reach
            // the new one.
            FillEntries();
            RefreshComposeView();
        }
    }

    private void RefreshWindowDtail()
    {
        // Keeps the menu, recipe and scroll position that the player has, but updates the red
        // points and counts, which making a piece may change.
        ResetMenus();
        FillEntries();
        RefreshComposeView();
        RefreshTabRedPoint();
    }

    private void RefreshTabRedPoint()
    {
        Show(GetTrans(WeaponsTab), "redPoint", Equipment.CheckEquipCanComposeByType(Weapons));
        Show(GetTrans(ArmourTab), "redPoint", Equipment.CheckEquipCanComposeByType(Armour));
    }

    private void RefreshComposeView()
    {
        SetActive("recipe", nowCompose != null);
        SetActive("empty", nowCompose == null);
        if (nowCompose is not { } recipe || EquipSys.GetEquipConfig(recipe.ID) is not { } row)
        {
            return;
        }
        // The large icon follows the check box: the senior result when it is ticked, otherwise the
        // first possible result.
        var aim = EquipSys.GetEquipConfig(m_toggle ? recipe.seniorcompresult : recipe.CompResult.FirstOrDefault()?.id ?? 0);
        DrawIcon(GetTrans("ComposeEqu"), aim);
        Put(Node, "ComposeEqu/name", aim?.name);
        SetSprite(Show(Node, "wuxing", m_isWeaponElementOpen && row.pos > EquipSys.ArmourSlots), EquipSys.GetWeaponUnlockConfig(row.set)?.elementIcon);
        for (var place = 0; place < ShownMaterials; place++)
        {
            SetCostItem(place, recipe.cost.ElementAtOrDefault(place));
        }
        // Must follow the loop above, which writes both plans. The fees are summed as long, so two
        // large ones can't overflow an int.
        Put(Show(Node, "cost", cost.Any(plan => plan[2] != 0)), "Cost/moneyNum", Fee(cost.Sum(plan => (long)plan[1])));
        SetSpecialCost(recipe);
        SetCheckBox();
        for (var place = 0; place < ShownResults; place++)
        {
            var result = recipe.CompResult.ElementAtOrDefault(place);
            // num2 is in tenths of a percent: 250 is shown as 25%.
            SetShowAttr(Show(Node, $"showAttr_{place + 1}", result != null), result?.id ?? 0, $"{Text(61452)}{result?.num2 / 10}%");
        }
        SetSpecialShowAttr(recipe);
        SetOpenCondition(recipe);
        RefreshEquipInfo(row);
    }

    private void SetCostItem(int place, tarvo_resource.Item? need)
    {
        var card = Show(Node, $"CostItem_{place + 1}", need != null);
        // An absent material writes zeros, or else the fee of the recipe shown before would still
        // be counted.
        cost[place] = need == null ? [0, 0, 0] : WrapSys.PackSys_ComposeItem(need.id, need.num);
        if (need != null)
        {
            var (name, count) = (GetTrans("Center", $"itemName_{place + 1}"), GetTrans("Center", $"num_{place + 1}"));
            DrawMaterial(card, name, count, EquipSys.GetEquipConfig(need.id), WrapSys.PackSys_ComposeItemMaxNum(need.id), need.num);
        }
    }

    private void SetSpecialCost(ComposeEquip recipe)
    {
        var (name, count) = (GetTrans("ContentRight", "itemName_3"), GetTrans("ContentRight", "num_3"));
        // Compares with the number owned, whereas the two ordinary materials use
        // PackSys_ComposeItemMaxNum.
        DrawMaterial(GetTrans("special_cost"), name, count, EquipSys.GetEquipConfig(recipe.material), Owned(recipe.material), recipe.materialnum);
        Put(Node, "special_label/label", Text(2610219));
    }

    private void SetCheckBox() => Array.ForEach(["special_label/icon", "ComposeEqu/qua", "ContentRight/arrow/add"], path => Show(Node, path, m_toggle));

    private void SetShowAttr(Node? card, int id, string chance)
    {
        DrawIcon(card, EquipSys.GetEquipConfig(id));
        Put(card, "makeCof", chance);
        InitToolShowItem(card, EquipSys.GetEquipConfig(id));
    }

    private void SetSpecialShowAttr(ComposeEquip recipe)
    {
        SetShowAttr(GetTrans("showAttr_4"), recipe.seniorcompresult,
            Text(EquipSys.GetEquipConfig(recipe.seniorcompresult)?.pos == (int)EquipPos.MainWeapon ? 2610215 : 2610216));
        Put(Node, "showAttr_4/labelQulTitle", Text(2610218));
    }

    private void SetOpenCondition(ComposeEquip recipe)
    {
        const int LuckyDay = 66, Smithing = 4;
        // At a towerNum of 30, layer 29 shows the way to the tower instead of the compose button,
        // and layer 30 opens the recipe. The lucky tag needs both answers from the activity
        // system; a missing system counts as no.
        bool isOpen = m_curLayer >= recipe.towerNum, isLucky = Asks("CheckShowGate", LuckyDay) && Asks("GetLuckyDayChildSysOpenState", Smithing);
        PutOrHide(Show(Node, "btn_compose", isOpen), "tag", isLucky ? Text(6241005, ConstantsData.GetIntValue(1320003) / 10) : null);
        SetActive("btn_qianwang", !isOpen);
        Put(Node, "ContentRight/title", isOpen ? "" : Text(2610211, recipe.towerNum));
    }

    /// <summary>Tells what the hero wears in its place.</summary>
    private void RefreshEquipInfo(ResItem row)
    {
        // Armour is looked up in the one slot of the row. A weapon is looked for in the main hand
        // first and then in the second, and counts only if it is of the same set.
        var worn = (makeType == Armour ? [(EquipPos)row.pos] : (EquipPos[])[EquipPos.MainWeapon, EquipPos.SecondaryWeapon]).Select(Equipment.GetEquipedEquip)
            .FirstOrDefault(piece => piece?.m_tableData is { } own && (makeType == Armour || own.set == row.set));
        var (some, none) = (Show(Node, "ChuandaiInfo/chuandai", worn != null), Show(Node, "ChuandaiInfo/weichuandai", worn == null));
        if (worn?.m_tableData is not { } wornRow)
        {
            Put(none, "label", makeType == Armour ? Text(61464, row.equipName) : Text(61463));
            return;
        }
        Put(some, "label", makeType == Armour ? Text(61461, wornRow.equipName)
            : Text(61460, Text(worn.m_pos == (int)EquipPos.MainWeapon ? 61465 : 61466), wornRow.equipName));
        // Thai puts the word for level before the number, the other versions after it.
        var level = Version.Instance.CheckIsThailand() ? Text(61467) + wornRow.equiplevel : wornRow.equiplevel + Text(61467);
        Put(some, "chuandailabel", Text(61462, GetqulityColor(wornRow.quality), wornRow.name, level));
        InitClickToolShowItem(At(some, "chuandailabel"), worn);
    }

    private void HandleCompose()
    {
        if (nowCompose is not { } recipe)
        {
            return;
        }
        // Stops at the first material that falls short and sends nothing. With 5 needed and 3 to
        // be had, the tip asks for 2 more.
        if (recipe.cost.Find(need => WrapSys.PackSys_ComposeItemMaxNum(need.id) < need.num) is { } lack)
        {
            ShowTips(61003);
            ShowItemTips(lack.id, lack.num - WrapSys.PackSys_ComposeItemMaxNum(lack.id), LackState);
            return;
        }
        Equipment.ReqCompoundEquip(recipe.ID, m_toggle, OnMade, null);
    }

    private void OnMade(SCPackage answer)
    {
        // The answer may come after the window was closed or destroyed; the effect is then
        // skipped. Only the first piece of the answer is shown.
        if (answer.body?.equipInfoPush?.unequips is [var piece, ..] && !IsDestroyed && m_open)
        {
            StartRoutine(ShowComposeResult(piece));
        }
    }

    private IEnumerator ShowComposeResult(UEquip equip)
    {
        showFx = true;
        Replay(GetTrans("fx_dazao"));
        AudioSys.Instance.PlayEffect("UI/UI_forge");
        yield return Wait.Seconds(2);
        // Has to be set before the result window opens, since that window reads it while opening.
        MakeEquipResultWindow.m_equipData = new(equip);
        AudioSys.Instance.PlayEffect("UI/UI_effect_2");
        OpenWindow(TarvoWindowEnum.dazao_result_ui_window);
        RefreshWindowDtail();
        showFx = false;
    }
}
