/*
 * Shows the tip of one gem from a bag entry, with a panel beside it that composes the gem into its
 * next level. InitParams has to store the entry before Opened runs, since Opened closes the window
 * without one, and InitWindowDetail then draws what the state allows. Click equips the gem, opens
 * the panel or hands a batch to the base class. The base class reads the gem through Gem and calls
 * the overrides for costs, grey buttons and the answers to a compose. Confirm sends nothing until
 * OnComposeBtnClick has set comType.
 */
namespace Client;

/// <summary>The tip of a gem, with a panel that composes it. The parameter is a <see cref="WeaponBagItem"/>.</summary>
public sealed class GemTipsUIWindow : GemComposeWindow
{
    /// <summary>Its states.</summary>
    public const int WithButtons = 0, ViewOnly = 1, DescriptionOnly = 2;

    private static readonly Vector3 rightTipsOpenPos = new(355, 46, 0), rightTipsClosePos = new(-48, 46, 0);

    private WeaponBagItem? m_item;
    private ComposeType comType;
    /// <summary>
    /// Takes over the array that GetComposeRune returns for a batch. Index 1, the gold, is what
    /// gets read here; it is 0 until InitNextLevelFuWen has run.
    /// </summary>
    private int[] _all_cost = [0, 0, 0];

    public enum ComposeType
    {
        None,
        HoleCompose,
        BagCompose,
    }

    protected override CFuWenSys.CFuWenData? Gem => m_item?.m_fuwen;

    private Node? ButtonGround => At(Node, "btns/btn_mask/bg");

    /// <summary>
    /// The type follows from m_baseData: a gem without it is entered as a fragment, not as a whole
    /// gem.
    /// </summary>
    public static WeaponBagItem EntryOf(CFuWenSys.CFuWenData gem) =>
        new() { m_fuwen = gem, m_item = gem.m_itemInfo, m_type = (int)(gem.m_baseData != null ? ITEM_TYPE.TYPE_FuWen : ITEM_TYPE.TYPE_FuWenFragment) };

    /// <summary>
    /// A parameter of another type becomes null, and Opened deals with it.
    /// </summary>
    public override void InitParams(object? parameters) => m_item = parameters as WeaponBagItem;

    protected override void Opened(int state)
    {
        ShowRightTip(false);
        // DescriptionOnly may go on without an entry because InitWindowDetail returns before it
        // reads one.
        if (m_item == null && state != DescriptionOnly)
        {
            Close();
        }
        else
        {
            InitWindowDetail(state);
        }
    }

    protected override void Closed(int state)
    {
        ShowRightTip(false);
        // Gem is null from here on, so InitComposeWindowDetail and Confirm do nothing until
        // InitParams brings a new entry.
        m_item = null;
    }

    public override void Click(Node button)
    {
        switch (button.Name)
        {
            case "equipbtn":
                OnEquipBtnClicked();
                break;
            case "composebtn":
                OnComposeBtnClick();
                break;
            case "back":
                ShowRightTip(false);
                // A compose may have used up the gem. If GetRuneNumberByID finds none left, the
                // whole window closes and not just the panel.
                if (Gems.GetRuneNumberByID(m_item?.m_item?.ID ?? 0) == 0)
                {
                    Close();
                }
                break;
            case "btn_all_select":
                OnComposeClick(isUseDiamond, true);
                break;
            default:
                base.Click(button);
                break;
        }
    }

    protected override void InitNextLevelFuWen(CFuWenSys.CFuWenData gem)
    {
        base.InitNextLevelFuWen(gem);
        // An inlaid gem is composed once. Otherwise the whole division gives the number of rounds:
        // 7 gems with a Need of 3 make 2. A Need of 0 is caught first, as the division would
        // throw.
        _all_cost = Gems.GetComposeRune(gem.NextId, IsInlaid ? 1 : Need == 0 ? 0 : _curRuneNum / Need, IsInlaid, false);
        PutGold("money1", _all_cost[1]);
    }

    protected override void SetComposeBtnGray()
    {
        base.SetComposeBtnGray();
        // The batch button turns grey unless there are more gems than one round takes: with a Need
        // of 3, three gems leave it grey and four do not.
        SetGray(At(Panel, "all/btn_all_select"), _curRuneNum <= Need);
    }

    protected override void OnGemsChanged() => InitComposeWindowDetail();

    protected override int GoldFor(bool composeAll) => composeAll ? _all_cost[1] : Gold;

    /// <summary>Asks before it makes a gem that the hero can't wear yet.</summary>
    protected override void Confirm(bool useDiamond, bool composeAll)
    {
        if (comType == ComposeType.None || Gem is not { GemLevel: var level })
        {
            return;
        }
        // The result is one level above the gem, so equality already has to ask. With a highest
        // wearable level of 5, a gem of level 4 is sent at once, while one of level 5 asks with
        // the numbers 5 and 6.
        if (level < Gems.GetCurMaxEquipRuneLevel())
        {
            SendComposeNetReq(useDiamond, composeAll);
        }
        else
        {
            HandleErrorWindow.Ask(Text(185010, Gems.GetCurMaxEquipRuneLevel(), level + 1), () => SendComposeNetReq(useDiamond, composeAll));
        }
    }

    /// <summary>
    /// The entry stays the same here, so the panel is drawn again for the same gem and left open
    /// for another round.
    /// </summary>
    protected override void OnUnEquipFuWenComposeReqCB()
    {
        DrawPanel();
        ShowRightTip(true);
    }

    protected override void OnEquipFuWenComposeReqCB(CFuWenSys.CFuWenData old)
    {
        Announce();
        // The window moves on to the composed gem, so the next round starts from its level. At the
        // level limit there is nothing further to compose and it closes. Below it,
        // InitWindowDetail reaches RefreshBtns, which opens the panel again if the gem is inlaid.
        m_item = EntryOf(NextOf(old));
        if (Gem!.GemLevel >= Gems.GetFuWenLimitLevel())
        {
            Close();
        }
        else
        {
            InitWindowDetail(WithButtons);
        }
    }

    /// <summary>
    /// The number in the name does not follow the quality (0 gives 4, 10 gives 2), so a formula
    /// can't replace the table. Other qualities give an empty name.
    /// </summary>
    private static string GroundOf(int quality) => quality switch
    {
        0 => "icon_common_color4",
        1 => "icon_common_color3",
        3 => "icon_common_color6",
        5 => "icon_common_color1",
        7 => "icon_common_color5",
        10 => "icon_common_color2",
        _ => "",
    };

    /// <summary>
    /// Runs on opening and again on the open window after a compose, so it first hides what an
    /// earlier gem or state left visible. DescriptionOnly stops there, ViewOnly draws the gem
    /// without buttons, and WithButtons adds them.
    /// </summary>
    private void InitWindowDetail(int state)
    {
        SetActive("btm_desc", state == DescriptionOnly);
        Hide(GetTrans("fx_root"), "fx_xiangqianchenggong1", "fx_hechengchenggong");
        HideAllBtn();
        // Has to come after the ShowRightTip(false) in Opened, which shows "btns" and would
        // otherwise leave them visible in ViewOnly.
        SetActive("btns", state != ViewOnly);
        SetActive("Items", false);
        SetLabel(GetTrans("label_name"), "");
        if (state == DescriptionOnly)
        {
            return;
        }
        RefreshScrollView();
        if (state == WithButtons)
        {
            RefreshBtns();
            SetActive("bg2", m_item?.Kind == ITEM_TYPE.TYPE_Weapon && EquipSys.CheckCanSell(m_item.m_equip));
        }
    }

    private void HideAllBtn()
    {
        SetActive(ButtonGround, false);
        Hide(Node, "equipbtn", "bottom", "composebtn", "bg2");
    }

    /// <summary>
    /// A fragment gets the compose button alone, an inlaid gem goes straight to the panel, and a
    /// gem from the bag gets up to two buttons, with index counting those already placed.
    /// </summary>
    private void RefreshBtns()
    {
        var index = 0;
        if (m_item?.Kind == ITEM_TYPE.TYPE_FuWenFragment)
        {
            setComposeButtonPos("composebtn", ref index, false);
        }
        else if (IsInlaid)
        {
            OnComposeBtnClick();
        }
        else if (Gem is { m_itemInfo: { } row } gem)
        {
            if (HeroLevel >= row.equiplevel)
            {
                setComposeButtonPos("equipbtn", ref index, Gems.CheckIsBetter(Gems.m_select_pos, gem));
            }
            if (row.gemlevel < Gems.GetFuWenLimitLevel())
            {
                setComposeButtonPos("composebtn", ref index, Gems.CheckFuWenCanCompose(gem.NextId, false));
            }
        }
    }

    /// <summary>Stacks a button on those that are shown.</summary>
    private void setComposeButtonPos(string name, ref int index, bool isAdvised)
    {
        if (Show(Node, name) is { } button)
        {
            SetActive(ButtonGround, true);
            // The ground grows with the stack: the first button gives height 110 and Y 64, the
            // second 167 and 123. The height is set first because the next line raises index.
            ButtonGround?.Get<Widget>()?.Height = 110 + (57 * index);
            button.LocalPosition = button.LocalPosition with { Y = 64 + (59 * index++) };
            Show(button, "arrow", isAdvised);
        }
    }

    private void RefreshScrollView()
    {
        if (m_item is { Kind: ITEM_TYPE.TYPE_FuWen, m_fuwen: { } gem })
        {
            RefreshFuWen(gem);
        }
        else
        {
            RefreshOtherItem();
        }
    }

    private void RefreshOtherItem() => Put(Node, "label_name", ColouredName(m_item?.m_item));

    private void RefreshFuWen(CFuWenSys.CFuWenData gem)
    {
        RefreshGemTips(gem);
        // A gem of level 3 gets "+3" after its name; level 0 or missing base data adds nothing.
        Put(Node, "label_name", ColouredName(gem.m_itemInfo) + (gem.m_baseData?.m_level is > 0 and var level ? $"+{level}" : ""));
    }

    private void RefreshGemTips(CFuWenSys.CFuWenData gem)
    {
        // An empty row stands in for a missing one, so the drawing below can read its fields
        // without null checks.
        var (block, row) = (At(Show(Node, "Items"), "EquipIconItem"), gem.m_itemInfo ?? new());
        Put(block, "level", row.equiplevel);
        Put(block, "itemText", row.describe);
        Put(Node, "bottom/num", GetShowNumber(row.price, ShortNumbersFrom));
        InitComposeWindowDetail();
        RefreshFuWenIcon(block, gem, row);
    }

    private void RefreshFuWenIcon(Node? block, CFuWenSys.CFuWenData gem, ResItem row)
    {
        // Score and lines are worked out for the slot in Gems.m_select_pos and the piece worn
        // there, so whoever opens the window has to set that slot beforehand.
        var piece = Equipment.GetEquipedEquip(Gems.m_select_pos);
        Show(block, "light");
        Show(block, "frame/fx_root_item");
        PutIcon(block, "ico", row.icon);
        SetQulity(At(block, "frame/quality"), row.quality);
        PutIcon(block, "frame/bg1", GroundOf(row.quality));
        TarvoUITools.CheckGemIsCanShow(At(block, "frame"), row, true, At(block, "ico"), 0, 2);
        Put(block, "zdl", gem.CalculateBaseScoreByPos(Gems.m_select_pos, piece));
        Put(block, "lines", CFuWenSys.GetBaseAttrText(gem, Gems.m_select_pos, piece, 0, false));
    }

    private void InitComposeWindowDetail()
    {
        // A missing gem compares as false, so neither it nor a gem at the level limit draws the
        // panel.
        if (Gem?.GemLevel < Gems.GetFuWenLimitLevel())
        {
            DrawPanel();
        }
    }

    private void ShowRightTip(bool isShow)
    {
        Show(Node, "compose_ui_mask/left_ui_root", isShow)?.LocalPosition = isShow ? rightTipsOpenPos : rightTipsClosePos;
        // The panel takes the place of the buttons, so the two are switched in opposite
        // directions.
        SetActive("btns", !isShow);
    }

    private void OnEquipBtnClicked()
    {
        var slot = Gems.m_select_pos;
        // A gem without its data, a closed hole or a slot without a piece ends the click silently;
        // a hero of too low a level is told the level needed.
        if (Gem is not { m_baseData.m_attrType: var type, m_itemInfo: { } row } gem || !Gems.CheckHoleOpenByPosAndType(slot, type)
            || !Equipment.CheckHasEquipInPos(slot))
        {
            return;
        }
        if (HeroLevel < row.equiplevel)
        {
            ShowTips(1100050, $"{row.equiplevel}");
            return;
        }
        Gems.SendFuWenEquipOneReq(slot, type, gem, () =>
        {
            Close();
            ShowTips(185036);
            Announce();
        });
    }

    private void OnComposeBtnClick()
    {
        if (Gem is { m_baseData: not null } gem)
        {
            // Either value lets Confirm go on.
            comType = IsInlaid ? ComposeType.HoleCompose : ComposeType.BagCompose;
            ShowRightTip(true);
            RefreshGemTips(gem);
        }
    }
}
