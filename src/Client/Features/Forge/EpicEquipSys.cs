/*
 * Holds the player's own epic parts and sends the three requests that change them. Reset fills a
 * manager with eight sleeping parts through the same InitNetData that later takes the server's
 * data, so lookups work before the first message. Requests go through Send, which stores the parts
 * of the answer first and then runs the callback. Questions about the parts pass to the manager,
 * and isShowRedPoint combines several of them for the red dot.
 */
namespace Client;

/// <summary>The player's epic parts: activated once, then fed and refined. Each answer carries all eight.</summary>
[RegisterSystem(typeof(EpicEquipSys), isInitNeed: false)]
public sealed class EpicEquipSys : TCoreSystem<EpicEquipSys>, IInitializeable, IResetable
{
    public const int EPICSUIT_NEEDNUM = 8, FeedsEquipQuality = 7;

    private const string Dot = "shishi";

    private readonly PaidRequests _requests = new();
    private EpicEquipMgr m_epicEquipMgr = new();

    /// <summary>
    /// Read from the constants on first use and then kept; 0 counts as not yet read.
    /// </summary>
    public static int FeedsItemType1 => field != 0 ? field : field = ConstantsData.GetIntValue(985002);

    public static int FeedsItemType2 => field != 0 ? field : field = ConstantsData.GetIntValue(985004);

    public void Init()
    {
        Reset();
        RedPointSys.Instance.SetGraphNodeFunc(RedPointSys.MainGraph, Dot, isShowRedPoint);
    }

    /// <summary>Until the server has told, all parts are asleep.</summary>
    public void Reset()
    {
        EpicEquipInfo asleep = new();
        asleep.epicequip_info.AddRange(Enumerable.Range(1, EPICSUIT_NEEDNUM).Select(id => new EpicEquipPartInfo { part = id }));
        // A new manager drops the former parts instead of refreshing them, so a part object kept
        // from before is no longer updated.
        m_epicEquipMgr = new();
        m_epicEquipMgr.InitNetData(asleep);
        _requests.Clear();
    }

    public void InitNetData(SCPackage? msg)
    {
        if (msg?.body?.epicEquipInfo is { } info)
        {
            m_epicEquipMgr.InitNetData(info);
        }
    }

    public void RequestActivate(int part, Action? callback) =>
        Send(CS_CMD.CS_LOGIC_CMD_EPICEQUIP_OPEN, new() { epicEquipOpen = new() { part = part } }, callback);

    /// <summary>Feeds a part. For items, the case is the count.</summary>
    public void RequestLevelUp(int part, List<WeaponBagItem> feeds, Action? callback)
    {
        CSEpicEquipAdv wish = new() { part = part };
        // Equipment is named by its id and case, while five of an item go out with case_id 5. The
        // entries are built right here, so later changes to the feeds do not reach the message.
        wish.del_item.AddRange(feeds.Select(feed => feed.m_equip?.m_equipID is { } key
            ? new EpicEquipDelItem { item_type = feed.m_type, item_id = key.equip_id, case_id = key.case_id }
            : new EpicEquipDelItem { item_type = feed.m_item?.type ?? 0, item_id = feed.m_item?.ID ?? 0, case_id = feed.m_EpicEquipSelectNum }));
        // The dot is refreshed before the callback runs. Adding a null callback leaves just the
        // refresh.
        Send(CS_CMD.CS_LOGIC_CMD_EPICEQUIP_ADV, new() { epicEquipAdv = wish }, RefreshRedPoint + callback);
    }

    public void RequestRefine(int part, Action? callback) =>
        Send(CS_CMD.CS_LOGIC_CMD_EPICEQUIP_REFINE, new() { epicEquipRefine = new() { part = part } }, RefreshRedPoint + callback);

    /// <summary>All that can be fed, as entries from the pool.</summary>
    public List<WeaponBagItem> GetFeeds() =>
        [.. EquipSys.Instance.GetEquipByQuality(FeedsEquipQuality), .. EquipSys.Instance.GetPackItemsByType(FeedsItemType1),
            .. EquipSys.Instance.GetPackItemsByType(FeedsItemType2)];

    public bool CheckIsEpicMaterial(WeaponBagItem mBagItem) => mBagItem.m_type == FeedsItemType1 || mBagItem.m_type == FeedsItemType2;

    public bool hasPourintoMaterial() => EquipSys.Instance.hasSpecifiedQualityEquip(FeedsEquipQuality);

    /// <summary>
    /// The dot lights if a part can be activated, if an active one has room to grow and equipment
    /// of the feeding quality is there, or if one can be refined.
    /// </summary>
    public bool isShowRedPoint() => hasEpicEquipCanActive() || (hasActivedEpicEquip() && !isMaxLevel() && hasPourintoMaterial()) || HasEpicEquipCanRefine();

    public void RefreshRedPoint() => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, Dot);

    public EpicEquip? GetEpicEquip(int ID) => m_epicEquipMgr.GetEpicEquipByID(ID);

    public int GetActiveCount() => m_epicEquipMgr.activeCount;

    public int GetTotalScore() => m_epicEquipMgr.GetTotalScore();

    public EpicEquipAttributeSet GetTotalAttr() => m_epicEquipMgr.GetTotalAttr();

    public bool hasActivedEpicEquip() => m_epicEquipMgr.hasActivedEpicEquip();

    public bool HasEpicEquipCanRefine() => m_epicEquipMgr.HasEpicEquipCanRefine();

    public bool hasEpicEquipCanActive() => m_epicEquipMgr.hasEpicEquipCanActive();

    public bool isMaxLevel() => m_epicEquipMgr.isMaxLevel();

    public bool CheckIsActivedByMaterial(int materialID) => m_epicEquipMgr.CheckActivedByMaterial(materialID);

    public bool CheckCanActivedByMaterial(int materialID) => m_epicEquipMgr.CheckCanActivedByMaterial(materialID);

    /// <summary>There is a next grade, and the bag holds its cost.</summary>
    public bool CheckCanRefine(EpicEquip data, bool showTips)
    {
        // The cost stands in the row of the present grade: going from 2 to 3 needs row 3 to exist
        // and is paid with the items of row 2.
        if (data.GradeRow(data.refine + 1) == null || data.GradeRow(data.refine) is not { } grade)
        {
            return false;
        }
        // Entries without a positive id are skipped. The first cost that the bag cannot meet is
        // enough to refuse, and it is the one that the tip shows.
        var lack = grade.item.Find(cost => cost.id > 0 && PackSys.Instance.GetSPItemCountByID(cost.id) < cost.num);
        if (lack != null && showTips)
        {
            BaseUI.ShowItemTips(lack.id, 1);
        }
        return lack == null;
    }

    private void Send(CS_CMD command, CSPackageBody body, Action? then) => _requests.Send(command, body, answer =>
    {
        // An answer without part data changes nothing and does not run the callback, so a callback
        // can read the new numbers.
        if (answer.body?.epicEquipInfo != null)
        {
            InitNetData(answer);
            then?.Invoke();
        }
    });
}
