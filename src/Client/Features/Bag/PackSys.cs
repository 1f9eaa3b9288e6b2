namespace Client;

/// <summary>Everything that the player owns and the server counts: goods, money, stamina, points.</summary>
[RegisterSystem(typeof(PackSys), isInitNeed: false)]
public sealed partial class PackSys : TCoreSystem<PackSys>, IInitializeable
{
    /// <summary>One entry an id, in the order of their coming. Only to be read.</summary>
    public List<BagItem> m_packItemList = [];

    private readonly Dictionary<int, BagItem> m_packItemDict = [];
    private readonly List<ResItem> Resitemlist = [];
    private int m_ResitemlistSeq = Stale;
    private const int Stale = -1;

    /// <summary>Grows with each change.</summary>
    public int m_seq { get; private set; }

    public void Init()
    {
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_BAG_CHANGE_PUSH, onBagChange);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_PRODUCT_THINGS, HandeZhaocaimaoPush);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_NOTIFY_ERROR, ShowItemLimit);
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshBagItem, onChangeBagItemState);
        EventSys.Instance.AddHandler(Event.ClearBagItemNew, ClearBagItemNew);
        EventSys.Instance.AddHandler(
            Event.UI_Msg_RefreshFuWenMainWindow, () => GameActorManager.ThisInstance.GetHeroActor()?.viewComponent.RefreshHalo());
        CollectHalos();
    }

    public void Reset()
    {
        m_packItemList.Clear();
        m_packItemDict.Clear();
        Resitemlist.Clear();
        m_saveBagChangeDataList.Clear();
        TaskSys.Instance.DropHeldRewards();
        HandleTaskHintWindow.Forget();
    }

    public void LoadItem(SCBagDataRsp? answer)
    {
        if (answer is not { items.Count: > 0 })
        {
            return;
        }
        m_seq++;
        m_packItemList = answer.items;
        m_packItemDict.Clear();
        EventSys.Instance.AddHandler(Event.OpenedMainCity3DWindow, OnCityOpened);
    }

    public List<BagItem> GetBagItemList() => m_packItemList;

    /// <summary>What isn't owned has an entry too, with a count of 0.</summary>
    public BagItem GetItemByID(int id) => FindEntry(id) ?? new() { id = id };

    public int GetSPItemCountByID(int id) => FindEntry(id)?.num ?? 0;

    public int GetMoney() => GetSPItemCountByID(ItemIds.Gold);

    /// <summary>The bound ones.</summary>
    public int GetDiamond() => GetSPItemCountByID(ItemIds.BoundDiamonds);

    public int GetActDiamond() => GetSPItemCountByID(ItemIds.Diamonds);

    /// <summary>True when the player has too <b>few</b> bound diamonds.</summary>
    public bool CheckEnoughDiamond(int price) => GetDiamond() < price;

    /// <summary>True when the player has too <b>few</b> diamonds.</summary>
    public bool CheckEnoughRealDiamond(int price) => GetActDiamond() < price;

    public ResItem? GetResItem(int id) => TableLoader.Instance.Find<ResItem>(id);

    /// <summary>An item with its owned count; null for none of that id.</summary>
    public Item? GetItem(int id) => GetResItem(id) is { } row ? new(GetSPItemCountByID(id), row) : null;

    /// <summary>The owned items of a type.</summary>
    public List<Item> GetItemByType(int type) =>
        [.. m_packItemList.Select(entry => GetItem(entry.id)).OfType<Item>().Where(item => item.m_resItem.type == type)];

    /// <summary>All items of a type, owned or not.</summary>
    public List<Item> GetXlsItemByType(int type) =>
        [.. TableLoader.Instance.All<ResItem>().Where(row => row.type == type).Select(row => new Item(GetSPItemCountByID(row.ID), row))];

    /// <summary>The rows of what is owned, without money. The list is reused.</summary>
    public List<ResItem> GetResItemList()
    {
        if (m_ResitemlistSeq != m_seq)
        {
            Resitemlist.Clear();
            Resitemlist.AddRange(m_packItemList.Select(entry => GetResItem(entry.id)).OfType<ResItem>().Where(row => row.Kind != ITEM_TYPE.TYPE_Money));
            m_ResitemlistSeq = m_seq;
        }
        return Resitemlist;
    }

    public CardState? GetCCardState(int id) => TableLoader.Instance.Find<CardState>(id);

    public ResAvatar? GetAvatar(int id) => TableLoader.Instance.Find<ResAvatar>(id);

    public AwardItem? GetItemPackage(int id) => TableLoader.Instance.Find<AwardItem>(id);

    /// <summary>1 an item, 2 a general, 3 a costume, 0 nothing known.</summary>
    public int GetItemTypeByID(int id) => GetResItem(id) != null ? 1 : GetCCardState(id) != null ? 2 : GetAvatar(id) != null ? 3 : 0;

    /// <summary>The first recipe whose main material this is.</summary>
    public Compose? GetComposeByCostID(int costID) =>
        Array.Find(TableLoader.Instance.All<Compose>(), recipe => recipe.cost is [var main, ..] && main.id == costID);

    /// <summary>The dungeons where an item is found.</summary>
    public List<int> GetCopyLsByItem(ResItem row) => row.CopyId.FindAll(id => id != 0);

    /// <summary>The bag's window, while it is open.</summary>
    public WeaponMainUIWindow? GetWeaponMainUIWindow() =>
        TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.packsack_main_ui_window) is WeaponMainUIWindow { m_open: true, IsDestroyed: false } window
            ? window : null;

    /// <summary>Fills the cache as it goes, from where the last search stopped.</summary>
    private BagItem? FindEntry(int id)
    {
        if (m_packItemDict.TryGetValue(id, out var known))
        {
            return known;
        }
        int cached = m_packItemDict.Count, count = m_packItemList.Count;
        for (var k = cached; k < cached + count && m_packItemDict.Count < count; k++)
        {
            var entry = m_packItemList[k % count];
            if (m_packItemDict.TryAdd(entry.id, entry) && entry.id == id)
            {
                return entry;
            }
        }
        return null;
    }

    private void OnCityOpened() => TellGuide();

    private static void TellGuide(params string[] values)
    {
        const NewPlayerGuideConditionType ObtainItem = NewPlayerGuideConditionType.ObtainItem;
        if (NewPlayerGuideSys.Instance.IsNeedTrigger(ObtainItem))
        {
            NewPlayerGuideSys.Instance.Trigger(ObtainItem, values);
        }
    }

    private void onChangeBagItemState() => m_seq++;

    private void ClearBagItemNew() => m_packItemList.ForEach(entry => entry.m_isNew = false);
}
