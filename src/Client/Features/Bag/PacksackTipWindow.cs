namespace Client;

/// <summary>
/// The tip of one thing: what it is, what can be done with it, and where more is to be had. Say what it shows by one of the
/// <c>SetTipsInfo</c> forms, then open it; the state chooses the layout.
/// </summary>
[ScriptVisible]
public sealed partial class PacksackTipWindow : ItemWindow
{
    /// <summary>The states; any other shows the thing with its buttons.</summary>
    public const int View = 1, ViewWithWays = 2, MountGear = 3, FindTask = 5, Material = 10, BesideRecipe = 15;

    private const int CountdownConstant = 501316, CountdownText = 1267;
    private const int FullHeight = 620, HeadAndFoot = 196;

    public static WeaponBagItem? m_Item;

    /// <summary>Keeps the piece or gear of <see cref="m_Item"/> for the commands.</summary>
    public static WeaponBagItem? m_bag_item;

    /// <summary>A row or a general, shown when there is no entry.</summary>
    public static object? m_info;
    public static TipsEnum m_tips;

    /// <summary>The general whose gear is looked at.</summary>
    public static int m_curCardID;

    /// <summary>What another player wears, and his gems. They serve for one tip.</summary>
    public static List<EquipData>? m_equipData;
    public static Dictionary<EquipPos, Dictionary<int, CFuWenSys.CHoleData>>? m_holeMap;
    public static bool m_isTip, m_isSellState, m_isEpicEquipState, m_isHideAllBtn;
    public static int m_lookForTaskId;

    private static readonly Vector2 m_AttrScale = new(352, 6);
    private static readonly Vector3 m_Vec3TipRightPos = new(60, 0, 0), m_Vec3NorLeftPos = new(-326, 0, 0);

    private Node? m_TipLeft, m_TipRight, m_buttonParent, m_TabBg;
    private TarvoScollView? m_ScrollViewR, m_ScrollViewL;
    private ParamWindow pw2;
    private bool _countsDown, m_isWeaponElementOpen;
    private int m_leftTime, m_State, mItemID = -1;

    /// <summary>The templates below "ItemPre".</summary>
    private enum Section
    {
        EquipHead,
        BasicAttrR,
        orangeBuffR,
        PolishAttrR,
        StarAttrR,
        ItemTextR,
        AccessRouteR,
        PolishNoneR,
        WeaponFuWenR,
        ItemHead,
        SuitAttrR,
        exclusive,
        SuiteAttributes,
    }

    private static EquipSys Equipment => EquipSys.Instance;

    public static void SetTipsInfo(WeaponBagItem mItem, bool isTip, bool isSellState = false, bool isEpicEquipState = false)
    {
        (m_curCardID, m_Item, m_bag_item) = (0, mItem.Clone(), new() { m_equip = mItem.m_equip, m_cardEquip = mItem.m_cardEquip, m_type = mItem.m_type });
        m_isTip = isTip;
        m_isSellState = isSellState;
        m_isEpicEquipState = isEpicEquipState;
        m_isHideAllBtn = false;
    }

    public static void SetTipsInfo(CardEquip cardEquip, int cardID, bool isTip, bool isSellState, bool isEpicEquipState)
    {
        SetTipsInfo(new WeaponBagItem { m_cardEquip = cardEquip, m_type = (int)ITEM_TYPE.TYPE_CardEquip }, isTip, isSellState, isEpicEquipState);
        m_curCardID = cardID;
    }

    /// <summary>A piece of another player.</summary>
    public static void SetTipsInfo(
        List<EquipData> equipDatas, Dictionary<EquipPos, Dictionary<int, CFuWenSys.CHoleData>> holeMap, WeaponBagItem mItem, bool isTip, bool isSellState,
        bool isEpicEquipState)
    {
        SetTipsInfo(mItem, isTip, isSellState, isEpicEquipState);
        (m_equipData, m_holeMap) = (equipDatas, holeMap);
    }

    public static void SetTipsInfo(object? tInfo, TipsEnum tips)
    {
        m_curCardID = 0;
        m_info = tInfo;
        m_tips = tips;
        m_Item = null;
    }

    public static void SetTipsInfo(object? tInfo, TipsEnum tips, bool isSellState, bool isEpicEquipState)
    {
        SetTipsInfo(tInfo, tips);
        (m_isSellState, m_isEpicEquipState) = (isSellState, isEpicEquipState);
    }

    public static void SetTipsInfoHideAllBtn(WeaponBagItem mItem)
    {
        SetTipsInfo(mItem, isTip: true);
        m_isHideAllBtn = true;
    }

    public static void SetMatTipsInfo(WeaponBagItem mItem) => m_Item = mItem.Clone();

    public static void SetLookForTaskId(int taskId) => m_lookForTaskId = taskId;

    public static void SetEquipData(EquipData equipdata, int m_item_type)
    {
        m_Item = WeaponBagItem.Take(equipdata);
        m_Item.m_type = m_item_type;
        m_bag_item = m_Item.Clone();
    }

    /// <inheritdoc cref="WrapSys.PackSys_GetCurrencyGuideTableInfo"/>
    public static List<Currencyguide> GetCurrencyGuideTableInfo(int itemID, bool hasQuickBuy) => WrapSys.PackSys_GetCurrencyGuideTableInfo(itemID, hasQuickBuy);

    /// <summary>The parameter is a <see cref="ParamWindow"/>, or -1 to count down to the end of a search.</summary>
    public override void InitWindow(bool open, int state, bool animated, object? parameters)
    {
        base.InitWindow(open, state, animated, parameters);
        (m_State, _countsDown, pw2) = (state, parameters?.ToString() == "-1", parameters as ParamWindow? ?? default);
        m_leftTime = ConstantsData.GetIntValue(CountdownConstant);
        if (!open)
        {
            m_bag_item = null;
        }
        else if (m_Item == null && m_info == null)
        {
            Close();
        }
        else
        {
            mItemID = m_Item?.m_equip?.m_equipID.equip_id ?? m_Item?.m_item?.ID ?? m_Item?.m_cardEquip?.m_ID.m_id
                ?? (m_Item == null && m_tips == TipsEnum.TE_Item ? (m_info as ResItem)?.ID : null) ?? -1;
            mCurrencyguides = WaysTo(mItemID);
            initWindowDetail();
        }
    }

    /// <summary>Moves a list of sections so that one of its rows is in the middle.</summary>
    public static void switchAttrSelect(Node row, TarvoScollView list) => list.SetLookPosition(list.GetParentTrans()?.ToLocal(row.Origin) ?? default);

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_isWeaponElementOpen = ConstantsData.GetIntValue(EnumConstants.EC_WeaponElements) == 1;
        var content = GetTrans("PacksackTipContent");
        (m_TipLeft, m_TipRight, m_TipApproach) = (GetTrans(content, "TipLeft"), GetTrans(content, "TipRight"), GetTrans(content, "TipApproach"));
        (m_buttonParent, m_TabBg) = (GetTrans(m_TipRight, "bgBtns"), GetTrans("bgTab"));
        List<CScrollConstruct> sections = [.. Enum.GetNames<Section>().Select(name => new CScrollConstruct(GetTrans("ItemPre", name)!, m_AttrScale, 1))];
        m_ScrollViewR = new(GetTrans(m_TipRight, "ScrollViewRootR"), sections, ScrollViewDirection.SVD_Vertical, isSelfAdapt: true);
        m_ScrollViewL = new(GetTrans(m_TipLeft, "ScrollViewRootL"), sections, ScrollViewDirection.SVD_Vertical, isSelfAdapt: true);
    }

    protected override void UpdatePerSecond()
    {
        if (_countsDown && m_leftTime > 0)
        {
            Write(GetTrans("btn_taskCommit"), "label", TextData.GetText(CountdownText, $"{--m_leftTime}"));
        }
        else if (_countsDown)
        {
            CommitTask();
        }
    }

    private static CScrollGet Part(Section section, Action<Node> fill) => new((int)section, 1, (node, _) => fill(node));

    private void Close()
    {
        if (!IsDestroyed)
        {
            InitWindow(false, m_State);
        }
    }

    private void initWindowDetail()
    {
        (currApproach, m_EquDataLeft) = (ApproachEnum.Get, null);
        HangPanel(0);
        SetActive(m_TipApproach, false);
        SetActive("xunwu_ui_root", m_State == FindTask);
        SetActive("Buttons", true);
        foreach (var tip in (Node?[])[m_TipLeft, m_TipRight])
        {
            Show(tip, "wuxing", false);
            Show(tip, "bannerTopRight", false);
        }
        SetActive(m_TipLeft, false);
        (m_TipRight!.LocalPosition, m_TipLeft!.LocalPosition) = (m_Vec3TipRightPos, m_Vec3NorLeftPos);
        HideAllBtn();
        if (m_State is Material or BesideRecipe)
        {
            ShowMaterial();
        }
        else
        {
            refreshScrollView();
        }
        RefreshArrow();
        switch (m_State)
        {
            case View:
                break;
            case ViewWithWays or Material or BesideRecipe:
                InitGetUI();
                break;
            case MountGear:
                RefreshBtnsByMountEquip();
                break;
            case FindTask:
                RefreshBtns();
                SetActive(m_TipLeft, false);
                m_TipRight.LocalPosition = m_Vec3NorLeftPos;
                SetXunwuRoot();
                break;
            default:
                RefreshBtns();
                break;
        }
        SetActive(m_buttonParent, !m_isEpicEquipState);
    }

    private void ShowMaterial()
    {
        if (m_State == Material && m_Item is { Kind: ITEM_TYPE.TYPE_Weapon, m_equip: { } piece })
        {
            refreshEquScrollView(piece, m_ScrollViewR!, m_TipRight);
            refreshFight(m_TipRight, piece);
        }
        else
        {
            refreshItem(m_TipRight);
        }
        refreshMoney(m_TipRight);
    }

    private void refreshScrollView()
    {
        switch (m_Item)
        {
            case { Kind: ITEM_TYPE.TYPE_Weapon, m_equip: { } piece }:
                RefreshWeapon(piece);
                break;
            case { Kind: ITEM_TYPE.TYPE_CardEquip, m_cardEquip: { } gear }:
                RefreshCardGear(gear);
                break;
            case { Kind: ITEM_TYPE.TYPE_CardRune, m_item: { } rune }:
                RefreshCardRune(m_TipRight, rune);
                break;
            case null when m_tips == TipsEnum.TE_Card && m_info is CCardSys.CCard general:
                RefreshCard(m_TipRight, general);
                break;
            default:
                m_Item ??= m_tips == TipsEnum.TE_Item && m_info is ResItem row ? new() { m_item = row } : null;
                refreshItem(m_TipRight);
                break;
        }
        refreshMoney(m_TipRight);
    }

    /// <summary>Fits the right tip to what it says, unless it is to have its full height.</summary>
    private void ResetRightHight(bool isMax)
    {
        var height = isMax ? FullHeight : Math.Min((int)ContentHeight(m_ScrollViewR!) + HeadAndFoot, FullHeight);
        GetTrans(m_TipRight, "bg")?.Get<Widget>()?.Height = height;
        GetTrans(m_TipRight, "top")?.LocalPosition = new(0, height / 2, 0);
        GetTrans(m_TipRight, "bottom")?.LocalPosition = new(0, -height / 2, 0);
    }

    private static float ContentHeight(TarvoScollView list) => list.GetMaxRect() is { IsEmpty: false } bounds ? bounds.Size.Y : 0;

    private void RefreshArrow()
    {
        Show(m_TipRight, "scrollArrowR", ContentHeight(m_ScrollViewR!) > m_ScrollViewR!.GetRootBoxSize().Y);
        Show(m_TipLeft, "scrollArrowL", ContentHeight(m_ScrollViewL!) > m_ScrollViewL!.GetRootBoxSize().Y);
    }

    private void AlignToCaller()
    {
        const float Rise = 0.213f;
        if (pw2.adjWindow && m_cameraStruct?.m_camera is { } camera && GetTrans(m_TipRight, "PS_TR_GB") is { } mark)
        {
            var way = TarvoUILayerMgr.GetNodePositionByTrans(pw2.trans, camera).X - mark.Position.X;
            m_TipRight!.Position += new Vector3(way, Rise, 0);
        }
    }

    /// <summary>What a pedlar pays; the row is gone when he pays nothing.</summary>
    private void refreshMoney(Node? tip)
    {
        var piece = tip == m_TipLeft ? m_EquDataLeft : m_Item?.m_equip;
        var price = piece != null ? EquipSys.CalcSellPrice(piece, true) : tip == m_TipRight && m_Item?.Kind != ITEM_TYPE.TYPE_FuWen
            ? m_Item?.m_item?.price ?? 0 : 0;
        Show(tip, "Price", price > 0);
        Write(GetTrans(tip, "Price"), "num", $"{price}");
    }

    private void SetXunwuRoot()
    {
        var root = GetTrans("xunwu_ui_root");
        root?.LocalPosition = m_Vec3TipRightPos;
        Write(GetTrans("btn_taskCommit"), "label", TextData.GetText(CountdownText, $"{m_leftTime}"));
        if (m_Item?.m_item is { } row)
        {
            ShowItem(root, "ico", "frame", row);
        }
    }

    private void CommitTask()
    {
        if (m_lookForTaskId > 0 && TableLoader.Instance.Find<Task>(m_lookForTaskId) is { } task)
        {
            TaskSys.Instance.SetTaskProgress(task, task.completeTimes);
            m_lookForTaskId = 0;
            InitWindow(false, 0);
        }
    }
}
