/*
 * Keeps the level and experience of the stamp and its souls, and handles melting pieces into it.
 * RefreshSmeltEquipItem rebuilds the candidates and clears the choice; the select methods then
 * mark entries, and Preview works out the level they would reach. HandleSmeltEquip sends the
 * choice, and the server's answer sets the new level, clears the choice and calls back. The red
 * point checks use the same candidate rules without touching the list on display.
 */
namespace Client;

/// <summary>The smith's stamp, which grows by the pieces that are melted into it, and its four souls.</summary>
[RegisterSystem(typeof(SmeltSys), isInitNeed: false)]
public sealed class SmeltSys : TCoreSystem<SmeltSys>, IInitializeable, IResetable
{
    /// <summary>The types of the rows of levels.</summary>
    public const int Stamp = 1, FirstSoul = 2, Souls = 4;

    private const string Dot = "ronglian";
    private const int Function = 65, EquipmentTab = 3, BestUnasked = 4, NoPieceText = 2700006, RareText = 2700034, NewLookState = 4000;

    /// <summary>
    /// The second list holds the chosen entries of the first. Mark and ResetSmeltEquipItemState
    /// change it together with m_isSmeltSelected; changing one alone would make the cells disagree
    /// with what is sent.
    /// </summary>
    private readonly List<WeaponBagItem> m_smeltEquipItems = [], m_selectSmeltEquipItems = [];
    private readonly YuxiAttribute m_yuxiAttribute = new();
    private readonly PaidRequests _requests = new();
    private int[] _souls = new int[Souls];
    private int m_smeltEquipType, m_maxSmeltEquipQuality;
    /// <summary>
    /// The last known model of the stamp. A melt opens the new look window only when the model
    /// differs from this.
    /// </summary>
    private string? m_yuxiModelName;

    /// <summary>The experience towards the next level.</summary>
    public int YuxiValue { get; private set; }

    public int YuxiLevel { get; private set; }

    public int YiyuanhunLevel => _souls[0];

    public int LiangyihunLevel => _souls[1];

    public int SancaihunLevel => _souls[2];

    public int SixianghunLevel => _souls[3];

    /// <summary>The last melt brought a level.</summary>
    public bool IsYuxiLevelUp { get; private set; }

    /// <summary>
    /// The table sets the limit: the stamp is complete when there is no row for the next level.
    /// </summary>
    public bool IsYuxiReachMaxLevel => GetSmeltUpgradeData(Stamp, YuxiLevel + 1) == null;

    /// <summary>What is chosen fills the last level.</summary>
    public bool IsYuxiReachMaxLevelWhenSelectEquip { get; private set; }

    /// <summary>
    /// Hands out the list itself, not a copy. Callers refer to entries by index, which holds only
    /// until UpdateEquipItems rebuilds and sorts it.
    /// </summary>
    public List<WeaponBagItem> SmeltEquipItems => m_smeltEquipItems;

    public List<WeaponBagItem> SelectSmeltEquipItems => m_selectSmeltEquipItems;

    public YuxiAttribute SmeltYuxiAttribute => m_yuxiAttribute;

    public int MaxSmeltEquipQuality => m_maxSmeltEquipQuality;

    private static bool IsOpen => CAccMgr.Instance.Level >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(Function);

    public void Init()
    {
        (m_smeltEquipType, m_maxSmeltEquipQuality) = (ConstantsData.GetIntValue(1010001), ConstantsData.GetIntValue(1010004));
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_YUXI_LEVEL_CHANGE_PUSH, OnYuxiAttributeChangePush);
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, Dot, CheckSmeltSysRedPoint);
    }

    /// <summary>
    /// Clears what belongs to the player. The type and quality limits stay, because only Init reads
    /// them from the constants.
    /// </summary>
    public void Reset()
    {
        YuxiValue = 0;
        YuxiLevel = 0;
        _souls = new int[Souls];
        m_yuxiModelName = null;
        m_smeltEquipItems.Clear();
        m_selectSmeltEquipItems.Clear();
        m_yuxiAttribute.Reset();
        _requests.Clear();
    }

    public void InitData(SCPackage? msg)
    {
        // Without smeltInfo everything stays as it was. The model is recorded here without opening
        // a window, so that only a later change counts as a new look.
        if (msg?.body?.smeltInfo is { } info)
        {
            (YuxiValue, YuxiLevel, _souls) = (info.yuxi_linlizhi, info.yuxi_level,
                [info.yiyuanhun_level, info.liangyihun_level, info.sancaihun_level, info.sixianghun_level]);
            m_yuxiModelName = GetSmeltUpgradeData(Stamp, YuxiLevel)?.model;
        }
    }

    public void SetIsYuxiReachMaxLevelWhenSelectEquipState(bool flag) => IsYuxiReachMaxLevelWhenSelectEquip = flag;

    /// <summary>
    /// Types 2 to 5 stand for places 0 to 3 in _souls, so type 3 reads _souls[1]. Any other type
    /// gives -1.
    /// </summary>
    public int GetSoulLevelByType(int type) => type - FirstSoul is >= 0 and < Souls and var soul ? _souls[soul] : -1;

    public void UpdateSoulLevelByType(int type)
    {
        if (type - FirstSoul is >= 0 and < Souls and var soul)
        {
            _souls[soul]++;
        }
    }

    public ResSmeltUpgrade? GetSmeltUpgradeData(int type, int level) =>
        TableLoader.Instance.Find<ResSmeltUpgrade>(new ResSmeltUpgradeID { type = type, level = level });

    public ResSmelt? GetSmeltData(int equipLevel, int quality) =>
        TableLoader.Instance.Find<ResSmelt>(new ResSmeltID { equipLevel = equipLevel, quality = quality });

    /// <summary>
    /// Replaces the entries, so the chosen list still refers to the old ones until
    /// ResetSmeltEquipItemState runs; RefreshSmeltEquipItem calls both in that order.
    /// </summary>
    public void UpdateEquipItems()
    {
        m_smeltEquipItems.Clear();
        m_smeltEquipItems.AddRange(PlainCandidates());
        m_smeltEquipItems.AddRange(SpareCandidates().Select(WeaponBagItem.Take));
        EquipSys.Instance.TidyBagItems(m_smeltEquipItems);
    }

    public void ResetSmeltEquipItemState()
    {
        m_selectSmeltEquipItems.Clear();
        m_smeltEquipItems.ForEach(entry => entry.m_isSmeltSelected = false);
        IsYuxiReachMaxLevelWhenSelectEquip = false;
    }

    /// <summary>Chooses the candidate that is the same piece.</summary>
    public void HandleSelectSmeltEquipItem(WeaponBagItem? item)
    {
        // Pieces are compared by m_identifier because the list has been rebuilt with entries of
        // its own. A null item, or one that is no longer a candidate, chooses nothing.
        if (item?.m_equip is { } piece && m_smeltEquipItems.FindIndex(entry => entry.m_equip?.m_identifier == piece.m_identifier) is >= 0 and var index)
        {
            HandleSelectSmeltEquipItem(index, true);
        }
    }

    public void RefreshSmeltEquipItem(WeaponBagItem? item)
    {
        UpdateEquipItems();
        ResetSmeltEquipItemState();
        HandleSelectSmeltEquipItem(item);
    }

    public void HandleSelectSmeltEquipItem(int index, bool flag)
    {
        // An index outside the list, -1 included, is logged and leaves the choice and preview
        // unchanged.
        if (m_smeltEquipItems.ElementAtOrDefault(index) is not { } entry)
        {
            Log.Error($"There is no this index for equipItem:{index}");
            return;
        }
        Mark(entry, flag);
        HandleYuxiAttribute();
    }

    /// <summary>Chooses or drops all of a range of qualities, and gives the places of those that changed.</summary>
    public List<int> HandleSelectSmeltEquipToggle(int quality, int nextQuality, bool isSelect)
    {
        List<int> changed = [];
        foreach (var (index, entry) in m_smeltEquipItems.Index())
        {
            // Entries already in the wanted state are skipped, so the result lists only real
            // changes. Choosing stops taking entries once the last level is filled; dropping has
            // no such limit.
            if (entry.m_quality >= quality && entry.m_quality <= nextQuality && entry.m_isSmeltSelected != isSelect
                && !(isSelect && IsYuxiReachMaxLevelWhenSelectEquip))
            {
                Mark(entry, isSelect);
                changed.Add(index);
                if (isSelect)
                {
                    // Renews the full flag after each entry, which the condition above reads for
                    // the next one. The first chosen entry starts from YuxiValue, as the preview
                    // may be left from an earlier choice; later ones add to the running total.
                    // With 30 in hand and entries worth 50 and 40, the totals are 80 and 120.
                    Preview(m_selectSmeltEquipItems.Count == 1 ? YuxiValue + ExpOf(entry) : m_yuxiAttribute.NewYuxiValue + ExpOf(entry));
                }
            }
        }
        // Counts the whole choice anew, which is also what lowers the preview after entries were
        // dropped.
        HandleYuxiAttribute();
        return changed;
    }

    public void HandleYuxiAttribute() => Preview(YuxiValue + m_selectSmeltEquipItems.Sum(ExpOf));

    /// <summary>Melts what is chosen; asks first if there is something rare among it.</summary>
    public void HandleSmeltEquip(Action<WeaponBagItem?>? cb)
    {
        // Only entries with an m_equip are sent. If none is left, a tip is shown and there is no
        // request.
        List<EquipData> equips = [.. m_selectSmeltEquipItems.Select(entry => entry.m_equip).OfType<EquipData>()];
        if (equips.Count == 0)
        {
            BaseUI.ShowTips(NoPieceText);
        }
        else if (equips.Exists(piece => piece.m_tableData?.quality > BestUnasked))
        {
            HandleErrorWindow.Ask(TextData.GetText(RareText), () => ReqSmeltEquip(equips, cb));
        }
        else
        {
            ReqSmeltEquip(equips, cb);
        }
    }

    /// <summary>The pieces leave by the server's push.</summary>
    public void ReqSmeltEquip(List<EquipData> equips, Action<WeaponBagItem?>? cb)
    {
        CSEquipSmeltReq wish = new();
        var keys = equips.ConvertAll(piece => piece.m_equipID);
        // A piece with a positive case_id is named by both ids. The rest go as items with a count
        // of 1 each, so two of the same kind make two items.
        wish.cases.AddRange(keys.Where(key => key.case_id > 0).Select(key => new EquipId { equip_id = key.equip_id, case_id = key.case_id }));
        wish.items.AddRange(keys.Where(key => key.case_id <= 0).Select(key => new BagItem { id = key.equip_id, num = 1 }));
        _requests.Send(CS_CMD.CS_LOGIC_CMD_EQUIP_SMELT_REQ, new() { equipSmeltReq = wish }, answer =>
        {
            // An answer without a result is logged and keeps the choice; cb is not called.
            // Otherwise the new level is compared with the old one before it is stored, and cb
            // runs last so that it sees the finished state.
            if (answer.body?.equipSmeltRsp is not { } result)
            {
                Log.Error("equipSmeltRsp is null");
                return;
            }
            (IsYuxiLevelUp, YuxiLevel, YuxiValue) = (result.yuxi_level > YuxiLevel, result.yuxi_level, result.yuxi_linlizhi);

            // What is gone must not be sent again: for a plain piece, another of its stack would go.
            ResetSmeltEquipItemState();
            if (GetSmeltUpgradeData(Stamp, YuxiLevel)?.model is { } model && model != m_yuxiModelName)
            {
                BaseUI.OpenWindow(TarvoWindowEnum.cardGet_ui_window, NewLookState);
                m_yuxiModelName = model;
            }
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponWindow, null, null);
            cb?.Invoke(null);
        });
    }

    /// <summary>Raises a soul, or tells where to get what is missing.</summary>
    public void ReqLianqi(int lianqiType, Action? cb)
    {
        // A type outside the souls is looked up with level -1; where no row is found, nothing is
        // sent or shown.
        if (GetSmeltUpgradeData(lianqiType, GetSoulLevelByType(lianqiType)) is not { } row)
        {
            return;
        }
        // With a cost of 10 and 7 owned, missing is 3: the tip asks for 3 and no request is sent.
        if (row.costNum - PackSys.Instance.GetSPItemCountByID(row.costID) is > 0 and var missing)
        {
            BaseUI.ShowItemTips(row.costID, missing, WorkshopWindow.LackState);
            return;
        }
        _requests.Send(CS_CMD.CS_LOGIC_CMD_SOUL_UPGRADE_REQ, new() { soulUpgradeReq = new() { type = lianqiType } }, _ =>
        {
            // The answer's content is not read, so the level is raised here by one.
            UpdateSoulLevelByType(lianqiType);
            cb?.Invoke();
        });
    }

    /// <summary>
    /// The piece's own row goes before m_item. If both are null the comparison is false, so the
    /// entry cannot be melted.
    /// </summary>
    public bool CheckEquipCanSmelt(WeaponBagItem item) =>
        IsOpen && !IsYuxiReachMaxLevel && (item.m_equip?.m_tableData ?? item.m_item)?.quality <= m_maxSmeltEquipQuality;

    public bool CheckSmeltRedPoint()
    {
        // A complete stamp gives false whatever is in the bag. Otherwise one spare piece is
        // enough, and the plain entries need not be gathered.
        if (IsYuxiReachMaxLevel || SpareCandidates().Any())
        {
            return !IsYuxiReachMaxLevel;
        }
        var plain = PlainCandidates();
        // The entries were gathered only to be counted, so they are given back at once; the list
        // keeps its count.
        plain.ForEach(entry => entry.Return());
        return plain.Count > 0;
    }

    /// <summary>
    /// Needs a next level to rise to, as well as enough of the material that the present level's
    /// row asks for.
    /// </summary>
    public bool CheckLianqiRedPoint(int type, int level) =>
        GetSmeltUpgradeData(type, level + 1) != null && GetSmeltUpgradeData(type, level) is { } row
            && PackSys.Instance.GetSPItemCountByID(row.costID) >= row.costNum;

    public bool CheckLianqiRedPoint() => Enumerable.Range(FirstSoul, Souls).Any(type => CheckLianqiRedPoint(type, GetSoulLevelByType(type)));

    public bool CheckSmeltSysRedPoint() => IsOpen && (CheckSmeltRedPoint() || CheckLianqiRedPoint());

    private bool Melts(int type, int quality) => type == m_smeltEquipType && quality <= m_maxSmeltEquipQuality;

    private List<WeaponBagItem> PlainCandidates()
    {
        List<WeaponBagItem> entries = [];
        EquipSys.Instance.GetPackItems(entries, EquipmentTab, (type, tab) => type == m_smeltEquipType && EquipSys.CheckItemType(type, tab));
        // Adds to the same list without checking for m_smeltEquipType, so the filter by Melts
        // below is what keeps other types out.
        AwardItemSys.Instance.GetPackItems(entries, EquipmentTab, EquipSys.CheckItemType);
        return entries.FindAll(entry => Melts(entry.m_type, entry.m_quality));
    }

    /// <summary>
    /// Takes pieces with a case_id other than 0 and a table row. It is evaluated only as far as it
    /// is read, so Any stops at the first fit.
    /// </summary>
    private IEnumerable<EquipData> SpareCandidates() => (EquipSys.Instance.GetEquipDatas()?.Values.SelectMany(pieces => pieces) ?? [])
        .Where(piece => piece is { m_equipID.case_id: not 0, m_tableData: { } row } && Melts(row.type, row.quality));

    private void Mark(WeaponBagItem entry, bool isSelected)
    {
        // Without this, marking an entry twice would add it twice, and its experience would be
        // counted and its piece sent double.
        if (entry.m_isSmeltSelected == isSelected)
        {
            return;
        }
        entry.m_isSmeltSelected = isSelected;
        if (isSelected)
        {
            m_selectSmeltEquipItems.Add(entry);
        }
        else
        {
            m_selectSmeltEquipItems.RemoveAll(other => ReferenceEquals(other, entry));
        }
    }

    /// <summary>
    /// An entry without a row in the table is worth 0 and is logged; it can still be chosen.
    /// </summary>
    private int ExpOf(WeaponBagItem entry)
    {
        var row = GetSmeltData(entry.m_item?.equiplevel ?? 0, entry.m_quality);
        if (row == null)
        {
            Log.Info($"There is no this smeltData level:{entry.m_item?.equiplevel}   quality:{entry.m_quality}");
        }
        return row?.expNum ?? 0;
    }

    /// <summary>
    /// Takes the cost of each level from the total until the rest no longer covers one. At level 3,
    /// with costs of 100 and then 200, a total of 250 gives level 4 with 150 left and a ratio of
    /// 0.75. If level 5 has no row, a total of 350 runs past the end: the flag is set, the level
    /// steps back to 4 and the bar is full.
    /// </summary>
    private void Preview(int total)
    {
        int level = YuxiLevel, value = total, cost = 0;
        ResSmeltUpgrade? row;
        while ((row = GetSmeltUpgradeData(Stamp, level)) != null && value >= (cost = row.costNum))
        {
            (level, value) = (level + 1, value - cost);
        }
        IsYuxiReachMaxLevelWhenSelectEquip = row == null;
        if (row == null)
        {
            Log.Info($"There is no this smeltUpgradeData level:{level}");
            (level, value) = (level - 1, cost);
        }
        (m_yuxiAttribute.NewYuxiValue, m_yuxiAttribute.NewYuxiLevel) = (total, level);
        // A cost of 0 would divide by zero, so the earlier ratio is kept.
        m_yuxiAttribute.CurYuxiValueRatio = cost != 0 ? (float)value / cost : m_yuxiAttribute.CurYuxiValueRatio;
    }

    private void OnYuxiAttributeChangePush(SCPackage msg)
    {
        // Takes over the level and experience only; the preview keeps its old numbers until it is
        // next computed.
        if (msg.body?.yuxiLevelChange is { } change)
        {
            (YuxiLevel, YuxiValue) = (change.yuxi_level, change.yuxi_linlizhi);
        }
    }

    /// <summary>What the stamp would be after melting what is chosen.</summary>
    public sealed class YuxiAttribute
    {
        /// <summary>The experience, before the levels have taken theirs.</summary>
        public int NewYuxiValue;

        public int NewYuxiLevel;

        /// <summary>How full the bar of the new level is.</summary>
        public float CurYuxiValueRatio;

        public void Reset() => NewYuxiValue = NewYuxiLevel = 0;
    }
}
