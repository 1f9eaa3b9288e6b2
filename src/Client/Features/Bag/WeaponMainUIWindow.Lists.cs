namespace Client;

/// <summary>The first tab shows everything in one grid; the others have a menu for each group of types.</summary>
public sealed partial class WeaponMainUIWindow
{
    private const int Columns = 5, LeastCells = 60, CountText = 6255001;

    /// <summary>The menus of the chosen tab, with the places of their entries in <see cref="m_bagItems"/>.</summary>
    private readonly List<(int Position, string Name, List<int> Entries)> _menus = [];
    private List<WeaponBagItem> m_bagItems = [];
    private Node? m_scrollViewItem;
    private TarvoLimitScrollView? m_scrollView;
    private MenuScrollView? menuScrollview;

    /// <summary>The open menu; -1 for none.</summary>
    private int currClickMenuIndex = -1;

    /// <summary>A new list, unsorted, of entries from the pool.</summary>
    public List<WeaponBagItem> GetItemsByIndex(int btnChooseIndex, bool isHideUnSell)
    {
        List<WeaponBagItem> entries = [];
        EquipSys.Instance.GetPackItems(entries, btnChooseIndex, EquipSys.CheckItemType);
        AwardItemSys.Instance.GetPackItems(entries, btnChooseIndex, EquipSys.CheckItemType);
        if (Shows(ITEM_TYPE.TYPE_Weapon))
        {
            entries.AddRange(EquipSys.Instance.GetEquipByQuality(0));
        }
        if (Shows(ITEM_TYPE.TYPE_CardEquip))
        {
            CCardSys.Instance.ForeachCardEquip(gear =>
            {
                if (CardEquip.CheckCardEquipAvailable(gear) && gear.m_owner == 0)
                {
                    entries.Add(WeaponBagItem.Take(gear.m_resItem, 1, gear.m_isNewGet));
                    entries[^1].m_cardEquip = gear;
                }
            });
        }
        if (Shows(ITEM_TYPE.TYPE_Gems))
        {
            CFuWenSys.Instance.GetBagItems(entries);
        }
        return isHideUnSell ? entries.FindAll(entry => entry.m_item?.IsForSale == true) : entries;

        bool Shows(ITEM_TYPE type) => btnChooseIndex == 1 || EquipSys.CheckItemType((int)type, btnChooseIndex);
    }

    public void ResetCanSellBag(bool isHideUnSell) => RefreshBag(true, isHideUnSell);

    public WeaponBagItem? GetWeaponItemById(int id) => m_bagItems.Find(entry => entry.m_item?.ID == id);

    private static void ClearNewBagItems()
    {
        EventSys.Instance.AddEvent(Event.ClearBagItemNew);
        EquipSys.Instance.ForeachEquip(piece => piece.m_isNewGet = false);
        CCardSys.Instance.ForeachCardEquip(gear => gear.m_isNewGet = false);
    }

    private void RefreshBag(bool isResetCameraPosition, bool isHideUnSell)
    {
        foreach (var entry in m_bagItems.Where(entry => PickOf(entry) == null))
        {
            entry.Return();
        }
        m_bagItems = GetItemsByIndex(m_btnChooseIndex, isHideUnSell);
        EquipSys.Instance.TidyBagItems(m_bagItems);
        ReSetSellDicWBItemsData();
        InitScrollView();
        RefreshScrollview(isResetCameraPosition);
    }

    private void InitScrollView()
    {
        var (grid, menus) = (GetTrans("scroll_view")!, GetTrans("menu_scrollview")!);
        SetActive(grid, m_btnChooseIndex == 1);
        SetActive(menus, m_btnChooseIndex != 1);
        if (m_btnChooseIndex == 1 && m_scrollView == null)
        {
            var box = m_scrollViewItem!.Get<Widget>()!.Size + new Vector2(grid.Get<TarvoScrollViewSpacer>()?.itemSpacer ?? 0);
            m_scrollView = TarvoLimitScrollView.GetOrAddLimitScr(grid);
            m_scrollView.Init(grid, m_scrollViewItem, SetItem, null, null, box, new(Columns, 6), LimitScrollViewDirection.SVD_Vertical);
        }
        else if (m_btnChooseIndex != 1 && menuScrollview == null)
        {
            menuScrollview = new(menus, GetTrans("menu_item")!, new(430, 48), GetTrans("rowItems")!, new(430, 86), ScrollViewDirection.SVD_Vertical);
            menuScrollview.InitCall(SetMenuItem, null, null, SetSubItem, null, null);
        }
    }

    private void RefreshScrollview(bool isResetCameraPosition)
    {
        SetActive("empty", m_bagItems.Count == 0);
        if (m_btnChooseIndex == 1)
        {
            m_scrollView?.InitItemCount(Math.Max(RowsFor(m_bagItems.Count) * Columns, LeastCells), isResetCameraPosition);
            return;
        }
        menuScrollview?.InitList(GetMenuListByTab(m_btnChooseIndex));
        menuScrollview?.ClickIndex(currClickMenuIndex, false, currClickMenuIndex != -1);
        if (isResetCameraPosition)
        {
            menuScrollview?.m_scrollView.SetLookPosition(default);
        }
    }

    private static int RowsFor(int entries) => (entries + Columns - 1) / Columns;

    /// <summary>Sorts the entries into menus, and tells the rows of each; a closed one counts as one row.</summary>
    private List<int> GetMenuListByTab(int tab)
    {
        _menus.Clear();
        var types = TableLoader.Instance.All<ResItemsType>().Where(type => EquipSys.CheckItemType(type.ID, tab));
        foreach (var group in types.GroupBy(type => type.secondarypos).OrderBy(group => group.Key))
        {
            var places = m_bagItems.Index().Where(entry => group.Any(type => type.ID == entry.Item.m_type)).Select(entry => entry.Index);
            _menus.Add((group.Key, group.First().secondaryPosName, [.. places]));
        }
        return [.. _menus.Select((menu, i) => i == currClickMenuIndex ? Math.Max(RowsFor(menu.Entries.Count), 1) : 1)];
    }

    private void SetMenuItem(Node header, int menuIndex)
    {
        var (position, name, entries) = _menus[menuIndex];
        header.Name = "menu_" + menuIndex;
        Write(header, "label", name + TextData.GetText(CountText, $"{entries.Count}"));
        SetSprite(GetTrans(header, "icon"), "icon_backpack_" + position);
        Show(header, "up", menuIndex != currClickMenuIndex);
        Show(header, "down", menuIndex == currClickMenuIndex);
        Show(header, "redPoint", entries.Exists(index => CheckRedPoint(m_bagItems[index])));
    }

    private void SetSubItem(Node row, int menuIndex, int rowIndex)
    {
        var entries = _menus[menuIndex].Entries;
        foreach (var (column, cell) in row.Children.Index())
        {
            var place = (rowIndex * Columns) + column;
            SetItem(cell, place < entries.Count ? entries[place] : int.MaxValue);
        }
    }
}
