/*
 * Shows one mini hero with its bundle for the road, and beside it the player's food and gear.
 * Opening takes the hero in the static m_data, or else the current one of MiniHeroSys, and
 * InitWindowDetail draws both halves from it. Clicks find their slot or cell by the number in the
 * node's name, so the code that fills the cells and the code that reads clicks must agree on
 * names. Packing starts from the event MiniHeroEquipItem, unpacking from a click, and both go
 * through MiniHeroSys. The arrows walk through m_list, which InitParams copies from the caller.
 */
namespace Client;

/// <summary>Packs the bundle of a mini hero. It is opened with those among whom the arrows choose.</summary>
public sealed class MiniHeroBagWindow : WindowRoot
{
    /// <summary>
    /// The page numbers are also the keys of m_showList and the first character of the tab names,
    /// as in "1_subTab", so they must change together.
    /// </summary>
    private const int FoodPage = 1, GearPage = 2, Cities = 4;

    /// <summary>Where the road to the cities begins and ends.</summary>
    private const float m_minX = -215.4f, m_maxX = 215.8f;

    /// <summary>
    /// Static because OnEquipItem, a static handler, needs it. It is set while a window shows a
    /// hero and null after closing.
    /// </summary>
    private static MiniHeroSys.MiniHeroData? m_data;

    /// <summary>
    /// Items by page. InitBagShowItem fills both pages before a cell is drawn, and the indexer
    /// relies on that.
    /// </summary>
    private readonly Dictionary<int, List<Item>> m_showList = [];
    /// <summary>
    /// Holds the slot nodes by place, counted from 0: "Prop1" is at index 0. Food takes the first
    /// PlacesOfAKind of them, gear the rest.
    /// </summary>
    private readonly List<Node?> m_equipTransList = [];
    private List<MiniHeroSys.MiniHeroData> m_list = [];
    private int m_bagPageType = FoodPage;
    private TarvoLimitScrollView? m_limitScrollview;
    private float m_distancePercent;

    private static MiniHeroSys Minis => MiniHeroSys.Instance;

    public override void InitParams(object? parameters)
    {
        base.InitParams(parameters);
        // A copy, so that changes to the caller's list don't move the arrows' neighbours while
        // this window is open. Any other parameter, null too, gives an empty list, with which the
        // arrows do nothing.
        m_list = parameters is List<MiniHeroSys.MiniHeroData> list ? [.. list] : [];
    }

    protected override void Opened(int state) => InitWindowDetail();

    protected override void Closed(int state)
    {
        // Without this the next opening would keep the old hero, since InitWindowDetail asks for
        // the current one only when m_data is null.
        m_data = null;
        EventSys.Instance.AddEvent(Event.MiniHeroRefreshRedPointInMainWindow);
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            // The button lies two levels below its slot, so the slot's name is the grandparent's:
            // "Prop3" gives 3, counted from 1.
            case "equip_demount" when MiniHeroMainWindow.Number(obj.Parent?.Parent?.Name ?? "", "Prop") is { } slot:
                HandleUnequip(slot);
                break;
            case "1_subTab" or "2_subTab":
                m_bagPageType = obj.Name == "1_subTab" ? FoodPage : GearPage;
                RefreshBagList();
                break;
            case "switch_left" or "switch_right":
                HandleSwitchNext(obj.Name == "switch_right");
                break;
            // Cells beyond the items are drawn too. A click on one finds no item, so the case
            // doesn't match and nothing happens.
            case var name when MiniHeroMainWindow.Number(name, "bagItem_") is { } cell && m_showList[m_bagPageType].ElementAtOrDefault(cell) is { } item:
                ShowTip(item.m_resItem);
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        InitTrans();
        InitRegisters();
    }

    /// <summary>The item's tip has the button that packs it.</summary>
    private static void ShowTip(ResItem item)
    {
        // Only what belongs to somebody gets the button.
        WeaponBagItem entry = new() { m_item = item, m_type = item.type, m_travelEquip = new(item.ID, item.type) };
        PacksackTipWindow.SetTipsInfo(entry, isTip: false);
        OpenWindow(TarvoWindowEnum.packsack_tips_ui_window);
    }

    /// <summary>
    /// Higher quality comes first, and within one quality the higher ID. Quality 3 against quality
    /// 2 gives 2 - 3 = -1, so the item of quality 3 stands before the other.
    /// </summary>
    private static int ItmeSort(Item x, Item y) =>
        x.m_resItem.quality == y.m_resItem.quality ? y.m_resItem.ID - x.m_resItem.ID : y.m_resItem.quality - x.m_resItem.quality;

    /// <summary>One for all windows of this kind: while none shows a mini hero, it does nothing.</summary>
    private static void OnEquipItem(WeaponBagItem item)
    {
        if (m_data != null)
        {
            Minis.EquipTravelGear(m_data, item);
        }
    }

    private void InitTrans()
    {
        var places = GetTrans(GetTrans("left"), "Prop");
        m_equipTransList.AddRange(Enumerable.Range(1, MiniHeroSys.BundlePlaces).Select(place => GetTrans(places, $"Prop{place}")));
    }

    private void InitRegisters()
    {
        EventSys.Instance.AddHandler(Event.MiniHeroEquipChange, OnEquipChange);
        EventSys.Instance.AddHandler(Event.MiniHeroEquipItem, OnEquipItem);
    }

    /// <summary>
    /// A closed window can skip this, because Opened draws everything anew.
    /// </summary>
    private void OnEquipChange()
    {
        if (m_open)
        {
            InitWindowDetail();
        }
    }

    private void InitWindowDetail()
    {
        // Keeps the hero chosen with the arrows when a change of the bundle draws the window
        // again. With no hero at all nothing is drawn, and the methods below it may count on
        // m_data.
        m_data ??= Minis.GetCurrentMiniHero();
        if (m_data != null)
        {
            RefreshLeftWindow();
            RefreshBagList();
        }
    }

    private void RefreshLeftWindow()
    {
        InitMiniHeroModle();
        InitEquipItemList();
        InitTravelNodes();
        InitSwitchMiniHeroBtns();
        RefreshDistanceProgress();
    }

    private void InitMiniHeroModle()
    {
        var place = GetTrans("younghero");
        Card3DView.AddTo(GetTrans(place, "card3dview")!)
            .InitMiniHero(m_data!.resData?.ID ?? 0, this, GetTrans(place, "cardTexture"), GetTrans(place, "cardpersonRoot"));
        SetLabel(GetTrans(place, "label_name"), m_data.name);
    }

    private void InitEquipItemList()
    {
        // Each kind counts its own slots, so the pieces may lie mixed in equipList. Food, gear,
        // food fills slot 0, the first gear slot, and slot 1.
        int food = 0, gear = 0;
        foreach (var piece in m_data!.equipList.Take(MiniHeroSys.BundlePlaces))
        {
            var type = MiniHeroSys.TypeOf(piece.equipItemID);
            // Pieces of other types take no slot.
            if (type is not (MiniHeroSys.Food or MiniHeroSys.Gear))
            {
                continue;
            }
            var slot = m_equipTransList.ElementAtOrDefault(type == MiniHeroSys.Food ? food++ : MiniHeroSys.PlacesOfAKind + gear++);
            SetActive(GetTrans(slot, "item"), true);
            SetItemIcon(slot, "ico", "quality", piece.equipItemID, 1);
            // The banner marks a piece that belongs to somebody other than this player.
            SetActive(GetTrans(slot, "banner"), piece.belongRid != CAccMgr.Instance.RID);
        }
        // Hides what an earlier drawing may have left in the slots not filled now. With one piece
        // of food and no gear, only place 0 keeps its item.
        for (var place = 0; place < MiniHeroSys.BundlePlaces; place++)
        {
            if (place < MiniHeroSys.PlacesOfAKind ? place >= food : place - MiniHeroSys.PlacesOfAKind >= gear)
            {
                SetActive(GetTrans(m_equipTransList[place], "item"), false);
            }
        }
    }

    private void InitTravelNodes()
    {
        // A region without cities has no last one to measure the road by, so the nodes stay as
        // they are.
        if (TableLoader.Instance.Find<ResTravelRegion>(m_data!.resData?.regionID ?? 0)?.city is not [.., var last] cities)
        {
            return;
        }
        var road = GetTrans(GetTrans("left"), "cityNodes");
        // Walks over the name nodes and not the cities, so that nodes without a city get hidden.
        for (var i = 0; i < Cities; i++)
        {
            var (node, city) = (GetTrans(road, $"catyname{i + 1}"), cities.ElementAtOrDefault(i));
            SetActive(node, city != null);
            if (city == null || node == null)
            {
                continue;
            }
            // Places a city by its share of the whole distance. A city at 50 of 200 stands at
            // -215.4 + 0.25 * 431.2 = -107.6. The last one takes the end of the road without a
            // division.
            var x = city == last ? m_maxX : m_minX + (city.distance / (float)last.distance * (m_maxX - m_minX));
            node.LocalPosition = node.LocalPosition with { X = x };
            if (TableLoader.Instance.Find<ResSceneMap>(city.ID) is { } map)
            {
                SetLabel(node, map.mapName);
            }
        }
    }

    /// <summary>The arrows are there also at the ends.</summary>
    private static void InitSwitchMiniHeroBtns() { }

    private void RefreshDistanceProgress()
    {
        // Asks for a last city with a distance above zero, so there is a road of which to show a
        // share.
        if (TableLoader.Instance.Find<ResTravelRegion>(m_data!.resData?.regionID ?? 0)?.city is [.., { distance: > 0 }])
        {
            m_distancePercent = m_data.GetMiniHeroTravelDistancePercent();
            SetSlider(GetTrans(GetTrans("left"), "Progressbar"), m_distancePercent);
        }
    }

    private void RefreshBagList()
    {
        const int LeastCells = 24;
        // The tabs and items come first, because ShowCells below draws from m_showList.
        RefreshBagTag();
        InitBagShowItem();
        // The scroll view is built once. Later calls only change the number of its cells.
        if (m_limitScrollview == null)
        {
            var (list, cell) = (GetTrans(GetTrans("right"), "scrollView")!, GetTrans(GetTrans("right"), "propitem")!);
            m_limitScrollview = TarvoLimitScrollView.GetOrAddLimitScr(list);
            m_limitScrollview.Init(list, cell, SetMiniHeroBagItem, null, null, new(84, 84), new(4, 4), LimitScrollViewDirection.SVD_Vertical, 0, true);
            SetActive(cell, false);
        }
        // At least 24 cells fill the panel: 5 items give 24 cells, of which 19 are empty, and 30
        // items give 30.
        m_limitScrollview.ShowCells(Math.Max(LeastCells, m_showList[m_bagPageType].Count), m_bagPageType);
        SetActive("no_goods", m_showList[m_bagPageType].Count == 0);
        SetActive("how", m_showList[m_bagPageType].Count > 0);
    }

    private void RefreshBagTag()
    {
        for (var page = FoodPage; page <= GearPage; page++)
        {
            SetActive(GetTrans($"{page}_subTab", "select"), page == m_bagPageType);
            SetActive(GetTrans($"{page}_subTab", "unSelect"), page != m_bagPageType);
        }
    }

    private void InitBagShowItem()
    {
        foreach (var (page, type) in ((int, int)[])[(FoodPage, MiniHeroSys.Food), (GearPage, MiniHeroSys.Gear)])
        {
            // Both pages are fetched at each refresh, so changing the tab needs no other
            // preparation and the counts follow the pack.
            m_showList[page] = PackSys.Instance.GetItemByType(type);
            m_showList[page].Sort(ItmeSort);
        }
    }

    private void SetMiniHeroBagItem(Node node, int index)
    {
        // Click reads the index back from this name. It is set at each fill, since a node can come
        // to show another index.
        node.Name = $"bagItem_{index}";
        var item = m_showList[m_bagPageType].ElementAtOrDefault(index)?.m_resItem;
        // An empty cell keeps its frame but loses these parts. They are switched on again when the
        // cell gets an item.
        Array.ForEach(["ico", "quality", "num"], part => SetActive(GetTrans(node, part), item != null));
        if (item != null)
        {
            SetItemIcon(node, "ico", "quality", item.ID, 1);
            SetLabel(GetTrans(node, "num"), WrapSys.PackSys_GetBagItemByID(item.ID).num);
        }
    }

    private void HandleUnequip(int place)
    {
        const int BelongsText = 6200039;
        if (m_data is not { } hero || hero.equipList.ElementAtOrDefault(place - 1) is not { } piece)
        {
            return;
        }
        // The callback holds the hero and the piece chosen now, so the message names them even if
        // the arrows have moved on by then.
        Minis.SendUnEquipItemReq(hero, piece, () =>
        {
            // A piece owned by the partner doesn't go back to this player's pack, so the tip tells
            // whose it is.
            if (piece.belongRid != CAccMgr.Instance.RID)
            {
                ShowTips(TextData.GetText(BelongsText, TableLoader.Instance.Find<ResItem>(piece.equipItemID)?.name ?? "", hero.Other?.name ?? ""));
            }
            // The window may be closed or gone by the time the callback runs. The tip above is
            // shown even then.
            if (!IsDestroyed && m_open)
            {
                InitWindowDetail();
            }
        });
    }

    private void HandleSwitchNext(bool isNext)
    {
        // Searches by guid, as the record in m_list need not be the same object as m_data.
        var place = m_list.FindIndex(hero => hero.miniHeroID?.guid == m_data?.miniHeroID?.guid);
        // Beyond either end ElementAtOrDefault gives null and the hero stays. A hero missing from
        // the list counts as standing just past its end: left leads to the last one, right to
        // nothing.
        if (m_list.ElementAtOrDefault((place < 0 ? m_list.Count : place) + (isNext ? 1 : -1)) is { } next)
        {
            m_data = next;
            // Only the left half depends on the hero; the bag shows the player's items.
            RefreshLeftWindow();
        }
    }
}
