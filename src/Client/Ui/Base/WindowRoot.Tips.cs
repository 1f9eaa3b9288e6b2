namespace Client;

// Each of these lets a node with a collider open a tip. A binding for presses replaces the one for presses, one for clicks that for clicks.
public partial class WindowRoot
{
    private const int BagTipPlain = 1, BagTipHeld = 2, BagTipWithWays = 10;

    /// <summary>The small card; <paramref name="action"/> tells <see cref="CItemTipMgr"/> what it shows.</summary>
    public static void InitToolBase(Node? trans, Action action, bool isDisable, bool isPress) =>
        Bind(trans, action, isDisable, isPress,
            open => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.ToolTips_ui_window, RessType.RT_CommonWindow, open));

    /// <summary>The bag's tip; with <paramref name="isGetUI"/> it tells where to get more.</summary>
    public static void InitNewToolBase(Node? trans, Action action, bool isDisable, bool isPress, bool isGetUI) =>
        Bind(trans, action, isDisable, isPress, open => SetBagTip(open, !isGetUI ? BagTipPlain : isPress ? BagTipHeld : BagTipWithWays));

    public void InitToolClickBase(Node? trans, Action action, bool isDisable, bool showPriceBag = false)
    {
        ListenTo(trans)?.Click = clicked =>
        {
            if (!isDisable && CheckBtnCanClickBase(clicked))
            {
                action();
                if (showPriceBag)
                {
                    OpenWindow(TarvoWindowEnum.pricebag_ui_window);
                }
            }
        };
    }

    public void InitToolShowItem(Node? trans, ResItem? ob, bool isDisable = false, TarvoScollView? scrollView = null,
        TarvoLimitScrollView? limitScrollview = null)
    {
        if (ob?.type == (int)ITEM_TYPE.TYPE_TimeLimitAward)
        {
            InitToolClickBase(trans, () => HandlePriceBagWindow.InitData(ob, null, true, 0, true), isDisable, true);
            return;
        }
        InitToolBase(trans, () => SetTipWithSuit(trans, ob, TipsEnum.TE_Item, scrollView, limitScrollview), isDisable, true);
    }

    public void InitToolShowItemForLua(Node? trans, ResItem? item, bool isDisable, TarvoScollView? scrollView)
    {
        if (item?.type == (int)ITEM_TYPE.TYPE_FuWen)
        {
            InitToolTipsFuWen(trans, new(item.ID, 0, 0, 0, EquipPos.None), null, isDisable, scrollView);
        }
        else if (item != null)
        {
            InitToolShowItem(trans, item, isDisable, scrollView);
        }
    }

    public void InitToolShowItemForLua1(Node? trans, ResItem? item, bool isDisable) => InitToolShowItemForLua(trans, item, isDisable, null);

    public static void InitToolTipsFuWen(
        Node? trans, CFuWenSys.CFuWenData? ob, CFuWenInfoItem? extraOb, bool isDisable = false, TarvoScollView? scrollView = null,
        TarvoLimitScrollView? limitScrollview = null) =>
        InitToolBase(trans, () =>
        {
            CItemTipMgr.Instance.setToolTipsItem(trans, ob, TipsEnum.TE_FuWen, scrollView, limitScrollview);
            CItemTipMgr.Instance.SetWeaponFuWenInfo(extraOb == null ? null : new(extraOb));
        }, isDisable, true);

    public static void InitToolShowCardSkill(Node? trans, CardSkill? skill, bool isDisable = false) =>
        InitToolBase(trans, () => CItemTipMgr.Instance.setToolTipsItem(trans, skill, TipsEnum.TE_CardSkill), isDisable, true);

    public void InitToolShowCard(
        Node? trans, CCardSys.CCard? item, bool isDisable = false, TarvoScollView? scrollView = null, TarvoLimitScrollView? limitScrollview = null) =>
        InitToolClickBase(trans, () =>
        {
            PacksackTipWindow.SetTipsInfo(item!, TipsEnum.TE_Card);
            SetBagTip(true, BagTipPlain);
        }, isDisable || item == null);

    /// <summary>A general as he is when he is won.</summary>
    public void InitToolShowCardItem(
        Node? trans, CardState? item, bool isDisable = false, TarvoScollView? scrollView = null, TarvoLimitScrollView? limitScrollview = null) =>
        InitToolShowCard(trans, item == null ? null : new(item.ID, item.initStarLevel, false, 0, 0, 1, 0, 0, null, null, 0, 0), isDisable, scrollView,
            limitScrollview);

    public void InitToolShowCardForLua(Node? trans, CardState? item, bool isDisable, TarvoScollView? scrollView) =>
        InitToolShowCardItem(trans, item, isDisable, scrollView);

    public void InitToolShowCardForLua1(Node? trans, CardState? item, bool isDisable) => InitToolShowCardItem(trans, item, isDisable);

    public void InitToolShowCardModle(
        Node? trans, CardState item, bool isDisable = false, TarvoScollView? scrollView = null, TarvoLimitScrollView? limitScrollview = null) =>
        InitToolClickBase(trans, () => ShowCardTip(CCardSys.Instance.GetMyCardByID(item.ID), null), isDisable);

    public void InitToolShowCardTips(Node? trans, CCardSys.CCard? item, bool isDisable = false) =>
        InitToolClickBase(trans, () => ShowCardTip(item, "card_tips_ui_window"), isDisable);

    public void InitToolShowPetSkill(Node? trans, int petSkillID, bool isDisable = false) =>
        InitToolClickBase(trans, () => OpenWindow(TarvoWindowEnum.luaWindow, petSkillID, name: "chongwu_tips_ui_window"), isDisable);

    /// <param name="ob">An item's row, or an entry of the bag or the forge.</param>
    public static void InitClickToolShowItem(Node? mTrans, object? ob, bool bDisable = false, bool isPress = false) =>
        InitWinClickShowItem(mTrans, ob, bDisable, isPress, false, 0);

    /// <param name="ob">The same, or a piece of equipment.</param>
    /// <param name="needNum">How many of an item are wanted.</param>
    public static void InitWinClickShowItem(Node? mTrans, object? ob, bool bDisable, bool isPress, bool isGetUI, int needNum)
    {
        if (ob != null)
        {
            InitNewToolBase(mTrans, () => FillBagTip(ob, needNum), bDisable, isPress, isGetUI);
        }
    }

    /// <summary>The form that shows packages in their own window.</summary>
    public void InitWinClickShowItem(Node? mTrans, object? ob, bool bDisable = false, bool isPress = false, bool isGetUI = false)
    {
        if (ob is ResItem item && IsPackage(item))
        {
            InitToolClickBase(mTrans, () => PreviewPackage(item), false, true);
            return;
        }
        InitWinClickShowItem(mTrans, ob, bDisable, isPress, isGetUI, 0);
    }

    public static void InitToolShowItemClick(Node? trans, EquipData? equip, bool isDisable, TarvoScollView? scrollView,
        TarvoLimitScrollView? limitScrollview) =>
        InitClickToolShowItem(trans, equip);

    public void InitToolShowItemClick(
        Node? trans, ResItem? item, EquipData? weapon, bool isDisable = false, TarvoScollView? scrollView = null, TipsEnum tipsEnum = TipsEnum.TE_Item,
        TarvoLimitScrollView? limitScrollview = null)
    {
        if (item != null && IsPackage(item))
        {
            InitToolClickBase(trans, () => PreviewPackage(item), isDisable, true);
            return;
        }
        InitToolBase(trans, () =>
        {
            if (item != null)
            {
                CItemTipMgr.Instance.setToolTipsItem(trans, item, TipsEnum.TE_Item, scrollView, limitScrollview);
            }
            else if (weapon != null)
            {
                SetTipWithSuit(trans, weapon, TipsEnum.TE_Equip, scrollView, limitScrollview);
            }
        }, isDisable, false);
    }

    /// <summary>A list of what a reward holds, under a title.</summary>
    public void InitAwardShowItem(Node? trans, List<Item> items, int textID)
    {
        ListenTo(trans)?.Click = clicked =>
        {
            var at = Node.ToLocal(clicked.Origin);
            OpenWindow(TarvoWindowEnum.AwardItemTips_ui_window, 0,
                new AwardItemData { items = items, textID = textID, awardBox = true, pos = new(at.X, at.Y) });
        };
    }

    public void InitAwardShowItem(Node? trans, List<Item> items, bool awardBoxs)
    {
        const int MayFindText = 8004415;
        InitAwardShowItem(trans, items, awardBoxs ? (int)EnumText.ET_Inside : MayFindText);
    }

    /// <summary>Opens the bag's tip at once.</summary>
    public static void ShowPacksackTip(object? ob, bool isGetUI)
    {
        FillBagTip(ob, 0);
        SetBagTip(true, isGetUI ? BagTipWithWays : BagTipPlain);
    }

    private static Listener? ListenTo(Node? trans)
    {
        if (trans == null)
        {
            return null;
        }
        trans.GetOrAdd<ButtonSprites>().Normal = GetSpriteName(trans);
        return Listener.Of(trans);
    }

    private static void Bind(Node? trans, Action fill, bool isDisable, bool isPress, Action<bool> show)
    {
        void Show(Node node, bool open)
        {
            if (isDisable)
            {
                return;
            }
            if (open)
            {
                fill();
            }
            show(open);
        }

        if (isPress)
        {
            ListenTo(trans)?.Press = Show;
        }
        else
        {
            ListenTo(trans)?.Click = node => Show(node, true);
        }
    }

    private static void SetBagTip(bool open, int state) => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.packsack_tips_ui_window, open, state);

    private static void FillBagTip(object? ob, int needNum)
    {
        const int Equipment = (int)ITEM_TYPE.TYPE_Weapon;
        var entry = ob switch
        {
            ResItem { type: Equipment } row => new() { m_item = row, m_num = needNum, m_equip = new(row.ID), m_type = Equipment },
            ResItem row => new() { m_item = row, m_num = needNum },
            ForgeEquItem forged => new() { m_equip = forged.m_EquipData, m_num = forged.m_iNum, m_type = Equipment },
            EquipData { m_tableData: { } row } piece => new()
            {
                m_equip = piece,
                m_icon = row.icon,
                m_quality = row.quality,
                m_type = row.type,
                m_item = row,
                m_num = 1,
                m_isNewGet = piece.m_isNewGet,
            },
            _ => ob as WeaponBagItem,
        };
        PacksackTipWindow.SetTipsInfo(entry ?? new(), true, false, false);
    }

    private static bool IsPackage(ResItem item)
    {
        const int TimedByServer = 59, MadeByServer = 60;
        return item.type is (int)ITEM_TYPE.TYPE_TimeLimitAward or (int)ITEM_TYPE.TYPE_Tehui or TimedByServer or MadeByServer;
    }

    private static void PreviewPackage(ResItem item)
    {
        HandlePriceBagWindow.m_hasNumber = 1;
        HandlePriceBagWindow.InitData(item, null, true, 0, true);
    }

    private static void ShowCardTip(CCardSys.CCard? card, string? name)
    {
        UITempDataPool.InsetData(EnumUITempData.ETD_CardTip_CCard, card);
        OpenWindow(TarvoWindowEnum.card_tips_ui_window, name: name);
    }

    private void SetTipWithSuit(Node? trans, object? ob, TipsEnum kind, TarvoScollView? scrollView, TarvoLimitScrollView? limitScrollview)
    {
        CItemTipMgr.Instance.setToolTipsItem(trans, ob, kind, scrollView, limitScrollview);
        CItemTipMgr.Instance.setToolTipsEquipSuitBuffID(m_curEquipSuitBuffID);
    }
}
