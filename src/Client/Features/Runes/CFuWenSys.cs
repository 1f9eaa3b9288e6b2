/*
 * Mirrors the server's state of the gems on the client. OnFuWenInfoReqCallBack rebuilds holes and
 * bag from a full answer, and the add and delete pushes then change the bag. A request to inlay,
 * take out or raise a gem changes nothing until the server agrees; its answer then updates the
 * holes where needed, raises a refresh event for the windows and runs the caller's callback. The
 * bag is a dictionary of entries plus a list of the same keys that gives their order, so both must
 * change together. ResetData empties the data, while the handlers and the level limit from Init
 * stay.
 */
using HoleMap = System.Collections.Generic.Dictionary<Client.EquipPos, System.Collections.Generic.Dictionary<int, Client.CFuWenSys.CHoleData>>;

namespace Client;

/// <summary>The player's gems: those in the holes of his ten slots, and the gem bag, which only the server's pushes change.</summary>
[RegisterSystem(typeof(CFuWenSys), isInitNeed: false)]
public sealed partial class CFuWenSys : TCoreSystem<CFuWenSys>, IInitializeable, IResetable
{
    /// <summary>The key of a slot's special hole, which is its last.</summary>
    public const int SpecialKey = 5;

    /// <summary>The slots in the order in which they are shown and served.</summary>
    public static readonly int[] POS_ARRAY = [9, 10, 1, 2, 3, 4, 5, 6, 7, 8];

    /// <summary>
    /// The first is a key into the constants table, the second the item id from which the walk over
    /// gem levels starts, the third a text id.
    /// </summary>
    private const int LimitLevelConstant = 330000, FirstGem = 710001, NotOwnedText = 185077;

    /// <summary>
    /// Outer key is the slot, inner key a running number from 1. The inner key isn't the hole's
    /// m_holeIndex, so go through GetHoleIndex or HoleFor to get from a type to a hole.
    /// </summary>
    private readonly HoleMap m_holeMap = [];
    /// <summary>
    /// Holds exactly the keys of m_bagDataDic, in display order. Entries looks each one up with the
    /// indexer, which throws on a key that the dictionary lacks.
    /// </summary>
    private readonly List<CFuWenBagID> m_fuWenBagIDSortList = [];
    private readonly Dictionary<CFuWenBagID, CBagData> m_bagDataDic = [];
    /// <summary>
    /// Read from the constants in Init; until then it is 0 and GetCurMaxEquipRuneLevel gives 0.
    /// </summary>
    private int m_fuwenLimitLevel;

    /// <summary>The slot that is chosen in the windows of the gems.</summary>
    public EquipPos m_select_pos { get; set; }

    private static int HeroLevel => CAccMgr.Instance.Level;

    private IEnumerable<CBagData> Entries => m_fuWenBagIDSortList.Select(key => m_bagDataDic[key]);

    public static ResFuWenShuXing? GetResFuWenShuXing(int id, int state) =>
        TableLoader.Instance.Find<ResFuWenShuXing>(new FuWenShuXingID { id = id, state = state });

    /// <summary>All holes there are, empty.</summary>
    public static void InitHoleMap(HoleMap holeMap)
    {
        // Clearing first lets the count below serve as the next key. The first row of a slot gets
        // key 1, the second key 2, in the order of the table, while the row's state becomes the
        // hole's index.
        holeMap.Clear();
        foreach (var row in TableLoader.Instance.All<ResFuWenOpen>())
        {
            var pos = (EquipPos)row.ID.sort;
            holeMap.TryAdd(pos, []);
            holeMap[pos][holeMap[pos].Count + 1] = new(row.ID.state, null, pos);
        }
    }

    /// <summary>Gems before splinters, and the better first.</summary>
    public static int BagSortFunc_Defalut(CBagData x, CBagData y)
    {
        // Comparing y with x sorts downwards. Tuples compare from left to right and true ranks
        // above false, so a later field counts only when those before it are equal: a gem of
        // quality 4 and level 1 comes before one of quality 3 and level 9.
        return Rank(y).CompareTo(Rank(x));

        static (bool, bool, int, int, int, int) Rank(CBagData entry) => (entry.m_data.m_baseData != null, entry.m_item != null, entry.m_item?.quality ?? 0,
            entry.m_data.m_baseData?.m_level ?? 0, entry.m_data.m_baseData?.m_exp ?? 0, entry.m_item?.ID ?? 0);
    }

    public void Init()
    {
        // A new level and a new VIP level can both open holes, so both lead to the same check of
        // the whole map.
        EventSys.Instance.AddHandler(Event.PlayerLevelUp, UpdateHoleMapByLevelUp);
        EventSys.Instance.AddHandler(Event.UI_Msg_VipLvUp, UpdateHoleMapByLevelUp);
        EventSys.Instance.AddHandler(Event.ClearBagItemNew, ClearBagItemNew);
        EventSys.Instance.AddHandler(Event.NetReconnectSuccess, FetchAnew);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_FUWEN_ADD, OnFuWenBagAddPushCallBack);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_FUWEN_DEL, OnFuWenBagDelPushCallBack);
        m_fuwenLimitLevel = (int)ConstantsData.GetValue(LimitLevelConstant);
        InitColor();
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, Dot, CheckAllRedPointInFuwen);
    }

    public void Reset() => ResetData();

    public void ResetData()
    {
        // The map being empty also tells FetchAnew that there is nothing to refresh, so a
        // reconnect after a reset sends no request.
        m_holeMap.Clear();
        m_bagDataDic.Clear();
        m_fuWenBagIDSortList.Clear();
        m_select_pos = EquipPos.None;
    }

    /// <summary>
    /// Comes from the constants table and doesn't depend on the hero; GetCurMaxEquipRuneLevel adds
    /// the check of his level.
    /// </summary>
    public int GetFuWenLimitLevel() => m_fuwenLimitLevel;

    /// <summary>The highest level of gem that the hero may wear.</summary>
    public int GetCurMaxEquipRuneLevel() => Enumerable.Range(0, Math.Max(m_fuwenLimitLevel, 0))
        .Select(i => TableLoader.Instance.Find<ResItem>(FirstGem + (GemRecipes.LevelStep * i))).TakeWhile(row => row?.equiplevel <= HeroLevel)
        .LastOrDefault()?.gemlevel ?? 0;

    /// <summary>
    /// Hands out the live map, not a copy, so a change made by the caller changes the hero's holes.
    /// </summary>
    public HoleMap GetOwnHoleMap() => m_holeMap;

    /// <summary>The holes of a slot by their keys from 1; the hero's own without a map.</summary>
    public Dictionary<int, CHoleData> GetHoleDataByPos(EquipPos pos, HoleMap? holeMap = null) => (holeMap ?? m_holeMap).GetValueOrDefault(pos) ?? [];

    /// <summary>The key of the hole for a type of gem; -1 for none.</summary>
    public int GetHoleIndex(EquipPos pos, int type) =>
        type >= GemRecipes.SpecialType ? SpecialKey : GetHoleDataByPos(pos).FirstOrDefault(hole => hole.Value.m_holeIndex == type, new(-1, null!)).Key;

    /// <summary>
    /// Despite its name, index is matched through the hole's Fits, not against the inner key of the
    /// map.
    /// </summary>
    public bool isExistHoleDataByPosAndIndex(EquipPos pos, int index) => HoleFor(pos, index) != null;

    /// <summary>
    /// Returns the indexes of the open holes, not their number; a slot without holes gives an empty
    /// list.
    /// </summary>
    public List<int> CheckOpenHolesNum(EquipPos pos) => [.. HolesOf(pos).Where(hole => hole.m_open).Select(hole => hole.m_holeIndex)];

    public bool CheckHoleOpenByPosAndType(EquipPos pos, int type) => HoleFor(pos, type) is { m_open: true };

    /// <summary>
    /// A slot or type without a hole gives false, the same as a closed or a filled one.
    /// </summary>
    public bool CheckHoleOpenAndNotEquipByPosAndType(EquipPos pos, int type) => HoleFor(pos, type) is { m_open: true, m_data: null };

    public void UpdateHoleMapByLevelUp()
    {
        foreach (var hole in m_holeMap.Values.SelectMany(holes => holes.Values))
        {
            hole.UpdateOpenStatus();
        }
    }

    /// <summary>Appends the gem bag, as entries from the pool.</summary>
    public void GetBagItems(List<WeaponBagItem> list)
    {
        // Entries whose item row is missing are left out, as the icon below is read from that row.
        foreach (var entry in Entries.Where(entry => entry.m_item != null))
        {
            var item = WeaponBagItem.Take(entry.m_item, entry.m_num, entry.m_isNew);
            (item.m_fuwen, item.m_icon) = (entry.m_data, entry.m_item!.icon1);
            list.Add(item);
        }
    }

    public CBagData? GetBagDataByID(CFuWenBagID key) => m_bagDataDic.GetValueOrDefault(key);

    /// <summary>
    /// Matches on the id alone, whatever the caseID, and takes the count of the first such key in
    /// list order; 0 when there is none.
    /// </summary>
    public int GetRuneNumberByID(int id)
    {
        foreach (var key in m_fuWenBagIDSortList)
        {
            if (key.id == id)
            {
                return m_bagDataDic[key].m_num;
            }
        }
        return 0;
    }

    /// <summary>What fits a hole of this index, the best first; all for 0.</summary>
    public List<CBagData> GetBagDataListByType(int type)
    {
        // Sorts the shared key list itself, so the new order also holds for later readers of the
        // bag. The list returned is new, but its entries are the live ones.
        RefreshAllBagListSortByDefalut();
        return [.. Entries.Where(entry => type == 0 || Fits(entry.m_item, type))];
    }

    /// <summary>Whether a gem is one for a kind of hole.</summary>
    public static bool Fits(ResItem? gem, int type) => type >= GemRecipes.SpecialType ? gem?.set >= GemRecipes.SpecialType : gem?.set == type;

    /// <summary>
    /// Needs an entry in the dictionary for each key in the list, or the lookup throws in the
    /// middle of the sort.
    /// </summary>
    public void RefreshAllBagListSortByDefalut() => m_fuWenBagIDSortList.Sort((x, y) => BagSortFunc_Defalut(m_bagDataDic[x], m_bagDataDic[y]));

    /// <summary>
    /// A key that isn't in the bag is ignored.
    /// </summary>
    public void SetIsNewBagDicByID(CFuWenBagID key, bool isNew) => GetBagDataByID(key)?.m_isNew = isNew;

    public void ClearBagItemNew() => m_fuWenBagIDSortList.ForEach(key => SetIsNewBagDicByID(key, false));

    /// <summary>
    /// An entry already under the key stays as it is, and the key isn't listed twice. To raise a
    /// count, go through AddToBagDic.
    /// </summary>
    public void AddToBagData(CFuWenBagID key, CBagData entry)
    {
        if (m_bagDataDic.TryAdd(key, entry))
        {
            m_fuWenBagIDSortList.Add(key);
        }
    }

    /// <summary>
    /// Both stores are cleaned in one go, as a key left in the list alone would make Entries throw.
    /// </summary>
    public void RemoveFromBagData(CFuWenBagID key)
    {
        m_bagDataDic.Remove(key);
        m_fuWenBagIDSortList.Remove(key);
    }

    public void SendFuWenEquipBaseReq(List<CEquipData> list, Action? callback)
    {
        // Nothing to inlay means no request, and the callback isn't run either.
        if (list.Count == 0)
        {
            return;
        }
        CSfuwenEquipUpReq wish = new();
        wish.equipUp.AddRange(list.Select(inlay => inlay.m_equipInfo));
        WindowRoot.SendNetRequestSpecial(
            CS_CMD.CS_LOGIC_CMD_FUWEN_EQUIP_UP,
            new() { fuwenEquipUpReq = wish },
            _ =>
            {
                // The holes are updated before the callback, so the caller already sees the new
                // gems. After a refusal neither step runs and the holes stay as they were.
                OnFuWenEquipUpCallBack(list);
                callback?.Invoke();
            },
            CNetSys.LogRefusal("SendFuWenEquipBaseReq unsuccess "));
    }

    public List<CEquipData> GetEquipOneList(EquipPos pos, int type, CBagData entry) => [new(pos, type, KeyOf(entry.m_data), entry)];

    public void SendFuWenEquipOneReq(EquipPos pos, int type, CFuWenData gem, Action? callback)
    {
        // A splinter has an entry in the bag but no m_baseData, so it is turned down with the same
        // tip as a gem that isn't there. Only then is the hole checked, so the tip about a closed
        // hole is shown for owned gems alone.
        if (GetBagDataByID(KeyOf(gem)) is not { m_data.m_baseData: not null } entry)
        {
            ShowWindowTips(TextData.GetText(NotOwnedText));
        }
        else if (CheckHoleOpenByPosAndType(pos, type))
        {
            SendFuWenEquipBaseReq(GetEquipOneList(pos, type, entry), callback);
        }
        else
        {
            ShowWindowTips(TextData.GetText(EnumText.ET_HoleClosed));
        }
    }

    /// <summary>Empties a hole, or with <paramref name="isAll"/> 1 all of the slot.</summary>
    public void SendFuWenUnEquipBaseReq(EquipPos pos, int type, int isAll, Action? callback) => WindowRoot.SendNetRequestSpecial(
        CS_CMD.CS_LOGIC_CMD_FUWEN_EQUIP_DOWN,
        new() { fuwenEquipDownReq = new() { pos = (int)pos, index = type, is_all = isAll } },
        _ =>
        {
            // Only the holes are changed here. The gem returns to the bag through the server's add
            // push, so adding it here too would count it twice.
            OnFuWenEquipDownCallBack(pos, type, isAll);
            callback?.Invoke();
        },
        CNetSys.LogRefusal("SendFuWenUnEquipBaseReq unsuccess "));

    public void SendFuWenUnEquipOne(EquipPos pos, int type, Action? callback) => SendFuWenUnEquipBaseReq(pos, type, 0, callback);

    /// <summary>Raises an inlaid gem where it sits.</summary>
    public void SendEquipFuWenComposeReq(CFuWenData gem, CBagData newGem, bool useDiamond, bool composeAll, Action? callback, Action? failCallback) =>
        WindowRoot.SendNetRequest(
            CS_CMD.CS_LOGIC_CMD_FUWEN_COMPOSE_EQUIP,
            new()
            {
                fuwenComposeEquip = new()
                {
                    compose = gem.NextId,
                    pos = (int)gem.m_pos,
                    index = gem.m_baseData?.m_attrType ?? 0,
                    use_diamond = useDiamond,
                    all = composeAll
                }
            },
            _ =>
            {
                OnFuWenEquipComposeCallBack(gem, newGem);
                callback?.Invoke();
            },
            () => failCallback?.Invoke());

    /// <summary>
    /// Nothing is changed locally on success, as the used and the new gems arrive as delete and add
    /// pushes. The answer only makes the windows redraw.
    /// </summary>
    public void SendUnEquipFuWenComposeReq(CFuWenData gem, bool useDiamond, bool composeAll, Action? callback, Action? failCallback) =>
        WindowRoot.SendNetRequest(
        CS_CMD.CS_LOGIC_CMD_FUWEN_COMPOSE_UNEQUIP,
        new() { fuwenComposeUnequip = new() { compose = gem.NextId, use_diamond = useDiamond, all = composeAll } },
        _ =>
        {
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFuWenMainWindow);
            callback?.Invoke();
        },
        () => failCallback?.Invoke());

    /// <summary>
    /// Builds a new record that carries the slot, so the bag's entry isn't shared with the hole.
    /// Gives null, and changes nothing, for a splinter or when no hole fits. Whether the hole is
    /// open is left to the caller.
    /// </summary>
    public CFuWenData? Equip(EquipPos pos, CBagData entry) => entry.m_data.m_baseData is { } gem && HoleFor(pos, gem.m_attrType) is { } hole
        ? hole.m_data = new(gem.m_ID, gem.m_level, gem.m_exp, 0, pos)
        : null;

    public void UnEquip(EquipPos pos, int type) => HoleFor(pos, type)?.m_data = null;

    public void HandleUnEquipAll(EquipPos pos)
    {
        foreach (var hole in HolesOf(pos))
        {
            hole.m_data = null;
        }
    }

    public void OnFuWenInfoReqCallBack(SCPackage? answer)
    {
        // Data goes first, then the empty holes are laid out, then gems are put in. An answer
        // without a body thus leaves all holes empty and the bag empty, not the old state.
        ResetData();
        InitHoleMap(m_holeMap);
        if (answer?.body?.fuwenInfoRsp is not { } info)
        {
            return;
        }
        foreach (var gem in info.equipInfo)
        {
            var pos = (EquipPos)gem.pos;
            // A slot that the table doesn't know is added on the spot and uses the gem's index as
            // key. In a known slot the key is looked up: index 3 in the hole under key 2 gives key
            // 2. With -1 there is no such hole and the gem is skipped.
            if ((m_holeMap.TryAdd(pos, []) ? gem.index : GetHoleIndex(pos, gem.index)) is var key and not -1)
            {
                // The hole is marked open whatever its conditions say, because the server already
                // has a gem in it.
                m_holeMap[pos][key] = new(gem.index, gem.fuwen_id, gem.level, gem.exp, gem.case_id, pos) { m_open = true };
            }
        }
        // Gems come one by one, so three with the same id and case end as one entry with a count
        // of 3. Splinters and other items use case 0 and bring their own count. Nothing from a
        // full answer is marked as new.
        info.unequipInfo.ForEach(gem => AddToBagDic(new(gem.fuwen_id, gem.case_id), 1, gem.level, gem.exp, false));
        info.items.ForEach(item => AddToBagDic(new(item.id, 0), item.num, 0, 0, false));
        CheckBaoshiRedPoint();
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFuWenMainWindow);
    }

    private static EquipData? PieceIn(EquipPos pos) => EquipSys.Instance.GetEquipedEquip(pos);

    /// <summary>
    /// A gem whose table rows are missing gets 0 for that part of the key, and so normally finds no
    /// entry in the bag.
    /// </summary>
    private static CFuWenBagID KeyOf(CFuWenData gem) => new(gem.m_itemInfo?.ID ?? 0, gem.m_baseData?.m_caseID ?? 0);

    private static void ShowWindowTips(string text) => BaseUI.ShowTips(text);

    private Dictionary<int, CHoleData>.ValueCollection HolesOf(EquipPos pos, HoleMap? holeMap = null) => GetHoleDataByPos(pos, holeMap).Values;

    private CHoleData? HoleFor(EquipPos pos, int type) => HolesOf(pos).FirstOrDefault(hole => hole.Fits(type));

    private void AddToBagDic(CFuWenBagID key, int num, int level, int exp, bool isNew)
    {
        // For a key already there only the count grows; level, exp and the new mark of the call
        // are dropped.
        if (GetBagDataByID(key) is { } entry)
        {
            entry.m_num += num;
        }
        else
        {
            AddToBagData(key, new(key.id, num, level, exp, key.caseID, isNew));
        }
    }

    private void RemoveFromBagDic(CFuWenBagID key, int num)
    {
        // The count is lowered within the condition, so it changes even when the entry stays: 3
        // less 1 leaves 2, while 1 less 1 gives 0 and removes the entry. An unknown key is
        // ignored.
        if (GetBagDataByID(key) is { } entry && (entry.m_num -= num) < 1)
        {
            RemoveFromBagData(key);
        }
    }

    /// <summary>Pushes may have been lost with the connection.</summary>
    private void FetchAnew()
    {
        // A filled map means the gems were loaded before; otherwise there is nothing that could be
        // out of date.
        if (m_holeMap.Count > 0)
        {
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_INFO_NEW, new(), answer =>
            {
                // The full rebuild also resets the chosen slot, so it is kept aside and put back
                // for windows that are still open.
                var chosen = m_select_pos;
                OnFuWenInfoReqCallBack(answer);
                m_select_pos = chosen;
            });
        }
    }

    private void OnFuWenEquipUpCallBack(List<CEquipData> list)
    {
        DataEyeSys.Instance.onEventClick(DataEyeEvent_click.DataEye_EquipFuWen);
        list.ForEach(inlay => Equip((EquipPos)inlay.m_equipInfo.pos, inlay.m_bagData));
        EventSys.Instance.AddEventNow(Event.UI_Msg_RefreshFuWenMainWindow);
    }

    private void OnFuWenEquipDownCallBack(EquipPos pos, int type, int isAll)
    {
        if (isAll == 1)
        {
            HandleUnEquipAll(pos);
        }
        else
        {
            UnEquip(pos, type);
        }
        EventSys.Instance.AddEventNow(Event.UI_Msg_RefreshFuWenMainWindow);
    }

    private void OnFuWenEquipComposeCallBack(CFuWenData gem, CBagData newGem)
    {
        var holes = GetHoleDataByPos(gem.m_pos);
        // Finds the first hole of the slot that holds the same item as the old gem. With no match
        // the pair is the default one, whose null value fails the pattern, and the map stays
        // untouched.
        if (holes.FirstOrDefault(hole => hole.Value.m_data?.m_itemInfo?.ID == KeyOf(gem).id) is (var key, { } old))
        {
            holes[key] = new(old.m_holeIndex, newGem.m_data, old.m_pos);
        }
        DataEyeSys.Instance.onEventClick(DataEyeEvent_click.DataEye_ComposeFuWen);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFuWenMainWindow);
    }

    private void OnFuWenBagAddPushCallBack(SCPackage package)
    {
        if (package.body?.fuwenAddPush is { } push)
        {
            foreach (var item in push.items)
            {
                // Items are marked as new here, unlike the gems below. Their source is set before
                // they go to the reward window.
                AddToBagDic(new(item.id, 0), item.num, 0, 0, true);
                item.source = push.source;
            }
            push.fuwens.ForEach(gem => AddToBagDic(new(gem.fuwen_id, gem.case_id), 1, gem.level, gem.exp, false));

            // What comes out of a hole is no reward, and the others have windows of their own.
            if (push.source is not (2 or 101 or 11001 or 11002))
            {
                TaskSys.Instance.ShowGettedRewardItems(push.items, true);
            }
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFuWenMainWindow);
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponWindow, null, null);
        }
        // Runs even for a push without content, so the dot is worked out again each time.
        CheckBaoshiRedPoint();
    }

    private void OnFuWenBagDelPushCallBack(SCPackage package)
    {
        if (package.body?.fuwenDelPush is { } push)
        {
            // Keys must be built just as in the add push, items with case 0 and gems with their
            // own case, or the entry isn't found and stays.
            push.items.ForEach(item => RemoveFromBagDic(new(item.id, 0), item.num));
            push.fuwens.ForEach(gem => RemoveFromBagDic(new(gem.fuwen_id, gem.case_id), 1));
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFuWenMainWindow);
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponWindow, null, null);
        }
        CheckBaoshiRedPoint();
    }
}
