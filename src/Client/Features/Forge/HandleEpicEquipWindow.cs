/*
 * Shows the epic parts, the level or refine page of the chosen one, and the suit they make up.
 * CreateWindow finds the nodes and subscribes to events, InitWindow prepares an opening or
 * closing, and Click picks an action by the button's name. Redrawing runs from RefreshWindow
 * through RefreshParts and OnSelectEquip to RefreshRightEquipInfo, which settles the page and
 * calls RefreshLevelUpInfo or RefreshRefineInfo. m_curSelectedEquipID and m_curState steer these
 * steps, so they must be set before a redraw. Requests redraw in their success callbacks, when the
 * window may already be closed.
 */
namespace Client;

/// <summary>The epic parts. State 0 activates and feeds the chosen one, state 1 refines it; the parameter may name a part.</summary>
public sealed partial class HandleEpicEquipWindow : WorkshopWindow
{
    private const string RED = "[f82b2b]", GREEN = "[0fff06]", GRAY = "[a8a8a8]";
    private const int LevelPage = 0, RefinePage = 1, m_constantID = 3000003, LacksText = 2660028, RefineFirstText = 2660058, FirstAttributeText = 2660032;

    /// <summary>
    /// m_curLevel is the level last drawn on the level page; feeding compares with it to tell a
    /// gained level from mere experience.
    /// </summary>
    private int m_curSelectedEquipID = 1, m_curState, m_curLevel;
    private Node? m_EquipContainer, m_levelPage, m_refinePage, m_tipsContainer;

    private static EpicEquipSys Epic => EpicEquipSys.Instance;

    private static int TopGrade => ConstantsData.GetIntValue(985005);

    private static int SuitAvatar =>
        TableLoader.Instance.Find<ResEpicEquipSuit>(EpicEquipSys.EPICSUIT_NEEDNUM) is not { } suit ? 0 : CAccMgr.Instance.Sex == Sex.Male ? suit.prefabMaleID
            : suit.prefabFemaleID;

    /// <summary>
    /// Looked up at every read, so it follows m_curSelectedEquipID; methods that wait for an answer
    /// keep the result in a local. An unknown ID yields a blank part, so callers need no null test.
    /// </summary>
    private EpicEquip Part => Epic.GetEpicEquip(m_curSelectedEquipID) ?? new(m_curSelectedEquipID, 0, 0, false, 0);

    public override void InitWindow(bool open, int state, bool animated, object? parameters)
    {
        // A parameter that is null or not a positive number keeps the former selection: 3 chooses
        // part 3, 0 changes nothing. The choice is stored before the base call, so that any
        // drawing during the opening finds it.
        if (open && int.TryParse($"{parameters}", out var part) && part > 0)
        {
            m_curSelectedEquipID = part;
        }
        base.InitWindow(open, state, animated, parameters);
    }

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        // Runs on opening and closing alike, so that no entry stays flagged and no toggle stays on
        // from one use to the next.
        DropSelection();
        ResetToggle();
        // The script knows the window, and would keep it after its end.
        m_computerLuaObj = open ? (GetModuleByType(ModuleType.CalculatorModule) as LuaModule)?.GetLuaObj() : null;
        if (open)
        {
            m_curState = state;
            Hide(Node, "fx_zhulingchenggong", "fx_shengjichenggong");
            SetActive(m_MaterialContainer, false);
            SetActive(m_tipsContainer, false);
            // Comes last, as it needs the page, the hidden panels and the keypad's script object
            // that were set above.
            RefreshWindow();
        }
    }

    public override void HandleClickBtnClose()
    {
        // What lies over the window goes first.
        if (m_tipsContainer is { Active: true })
        {
            SetActive(m_tipsContainer, false);
            return;
        }
        if (m_MaterialContainer is { Active: true })
        {
            OnBtnCloseSellClicked();
            return;
        }
        base.HandleClickBtnClose();
        OnWindowClose();
    }

    /// <summary>
    /// InitWindow keeps the former part when none is named, so this reset makes the next such
    /// opening start with part 1.
    /// </summary>
    public void OnWindowClose() => m_curSelectedEquipID = 1;

    protected override void PreCreateWindow()
    {
        RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");
        // The keypad is registered here so that InitWindow can fetch its module later. "Computer"
        // is also the node under which Click looks for the keys.
        RegisterModule(ModuleType.CalculatorModule, "Computer");
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_EquipContainer, m_levelPage, m_refinePage) = (GetTrans("left", "equip"), GetTrans("right"), GetTrans("right_Refine"));
        m_tipsContainer = GetTrans("animation_ui_root", "epic_tip");
        EventSys.Instance.AddHandler(Event.EquipUpdate, () => IfOpen(RefreshWindow));
        EventSys.Instance.AddHandler(Event.UI_Msg_AnythingClick, () => IfOpen(() => SetActive(m_tipsContainer, false)));
        EventSys.Instance.AddHandler(Event.FashionStateChange, () => IfOpen(RefreshSuitButtons));
        // OnBag is not wrapped in IfOpen: the feeding grid goes by the panel's own state, and
        // OnBag guards the remaining redraw itself.
        EventSys.Instance.AddHandler(Event.BagChange, OnBag);
        registerNetMsgDeal(CS_CMD.CS_LOGIC_CMD_AVATAR_NOTIFY_GET, OnGetEpicSuit);
        CreateFeeding();
    }

    public override void Click(Node button)
    {
        // btn_exitPour merely hides the panel and keeps the choice, while btn_closeSell also drops
        // it. A name not listed is read as a part: equip3 selects part 3, and a name that yields
        // no positive number does nothing.
        Action? action = button.Name switch
        {
            "btn_OK" => Close,
            "btn_jihuo" => ActivatePart,
            "btn_addEquip" => StartChoosingAnew,
            "btn_exitPour" => () => SetActive(m_MaterialContainer, false),
            "btn_zhuling" => OnBtnPourIntoClicked,
            "shuxing" => ShowResonance,
            "btn_closeSell" => OnBtnCloseSellClicked,
            "btn_strip" => TakeSuitOff,
            "btn_wear" => WearSuit,
            "buyNum" => () => m_computerLuaObj?.CallFunction("SetStatus", m_toggle = !At(Node, "Computer/keys")!.Active),
            "btn_plus" => () => SetCurNum(false, false),
            "btn_reduce" => () => SetCurNum(true, false),
            "btn_max" => () => SetCurNum(false, true),
            "btn_refine" => Refine,
            "step1" => () => TurnTo(LevelPage),
            "step2" => () => TurnTo(RefinePage),
            _ => NumberIn(button, "equip") is > 0 and var id ? () => OnSelectEquip(id) : null,
        };
        action?.Invoke();
    }

    /// <summary>
    /// A grade without a row gives 0, so such a part counts as full and CanFeed is false for it.
    /// </summary>
    private static int GetMaxLevel(EpicEquip part) => part.GradeRow(part.refine)?.maxlevel ?? 0;

    private static bool CanFeed(EpicEquip part) => part.active && part.level < GetMaxLevel(part) && Epic.hasPourintoMaterial();

    private static void DrawPart(Node? card, EpicEquip part)
    {
        Show(card, "lcok", !part.active);
        Put(card, "weapon_name", part.config?.name);
        PutIcon(card, "icon", part.config?.icon);
    }

    private static void InitAttrLabel(int level, EpicEquipAttributeSet? set, Node? block, EpicEquipAttributeSet? compare = null, int cap = 0)
    {
        if (set == null)
        {
            return;
        }
        Put(block, "now_levle/num", cap > 0 ? $"{level}/{cap}" : $"{level}");
        var filled = 0;
        // Zero attributes are skipped, but kind keeps the position in the set and so still finds
        // the right text and compared value. Values 0, 40, 0, 12 fill rows 1 and 2 with kinds 1
        // and 3, whose texts are 2660033 and 2660035; 40 compared with 30 shows +10.
        foreach (var (kind, value) in set.Values.Index().Where(attribute => attribute.Item != 0))
        {
            var row = NextRow(block, ref filled);
            var pieces = Text(FirstAttributeText + kind, value).Split(ConstantsData.GetSplitStrConstant());
            Put(row, "label", pieces[0]);
            Put(row, "old_Num1", pieces.ElementAtOrDefault(1));
            Put(row, "new_Num", compare == null ? "" : $"+{value - compare.Values[kind]}");
        }
        HideRowsAfter(block, filled);
    }

    private static Node? NextRow(Node? block, ref int filled)
    {
        // The counter rises before the lookup, so a start at 0 gives 1_attr first, and filled ends
        // as the number of the last row used.
        var row = TarvoUITools.TryGetTrans(block, $"{++filled}_attr");
        row?.SetActive(true);
        return row;
    }

    private static void HideRowsAfter(Node? block, int filled)
    {
        // Rows left from a longer list would otherwise stay visible. The loop stops at the first
        // number without a row, so the rows must be numbered without gaps.
        while (TarvoUITools.TryGetTrans(block, $"{++filled}_attr") is { } row)
        {
            row.SetActive(false);
        }
    }

    private static List<(string Name, int Now, int Then)> GetTotalRefineAttrStr(EpicEquip part, ResEpicEquipRefine? after) => part.CompareWithGrade(after);

    private static void SetRefineAttrInfoByLevel(Node? block, EpicEquip part, bool showNext)
    {
        if (part.GradeRow(part.refine) is not { } grade)
        {
            return;
        }
        // Without a next grade the part is compared with its own grade, so the present values
        // appear and no gain. With one, a highest level going from 60 to 80 reads 80 (+20).
        var next = showNext ? part.GradeRow(part.refine + 1) : null;
        Put(block, "now_levle", next == null ? $"[ffd200]{Text((int)EnumText.ET_HighestLevel)} {grade.maxlevel}"
            : $"[ffd200]{next.maxlevel}[0ff306] (+{next.maxlevel - grade.maxlevel})");
        var filled = 0;
        foreach (var (name, now, then) in GetTotalRefineAttrStr(part, next ?? grade))
        {
            var row = NextRow(block, ref filled);
            Put(row, "label", name);
            Put(row, "old_Num1", then);
            Put(row, "new_Num", next == null ? "" : $"[75d16e](+{then - now})");
        }
        HideRowsAfter(block, filled);
    }

    private static void SetRefineCostItem(int itemId, int need, Node? card) =>
        DrawMaterial(card, At(card, "name"), At(card, "Label"), EquipSys.GetEquipConfig(itemId), Owned(itemId), need, "quality");

    private static void WearSuit()
    {
        if (TableLoader.Instance.Find<ResAvatar>(SuitAvatar) is { } avatar)
        {
            FashionSys.Instance.WearFashion(avatar);
            ShowTips(EnumText.ET_NewClothes);
        }
    }

    private static void TakeSuitOff()
    {
        FashionSys.Instance.DemountFashion(FashionState.FashionType.Avatar, 1);
        ShowTips(EnumText.ET_OldClothes);
    }

    private void OnBag()
    {
        // Passing false keeps the entries and the choice; fetching anew would drop what the player
        // has picked whenever the bag changes.
        RefreshPourMaterials(false);
        IfOpen(RefreshParts);
    }

    private void OnGetEpicSuit(SCPackage push)
    {
        if (m_open && push.body?.avatarNotifygetRsp is { } gift)
        {
            OpenWindow(TarvoWindowEnum.shizhuang_show_ui_window, 1, gift.id);
        }
    }

    private void RefreshWindow()
    {
        // Takes the keypad away from the entry it was set up for. The chosen materials themselves
        // are kept, so a caller that wants them gone must drop them beforehand.
        SetCalculator(null);
        InitPlayerAndWingModel(
            -1, SuitAvatar, 0, GetTrans("Playerroot", "PlayerControl"), RessStorgeType.RST_Never, Equipment.GetSelfEquipSuitBuffItem(null), true, 0, 0.8f,
            Equipment.GetEquipedMainWeaponStar(), PackSys.Instance.GetCurHaloName());
        RefreshParts();
    }

    private void RefreshParts()
    {
        // OfType leaves out the IDs for which GetEpicEquip returns null; their cells are not
        // touched.
        foreach (var part in Enumerable.Range(1, EpicEquipSys.EPICSUIT_NEEDNUM).Select(Epic.GetEpicEquip).OfType<EpicEquip>())
        {
            var (cell, row) = (At(m_EquipContainer, $"equip{part.ID}"), part.config ?? new());
            Show(cell, "lcok", !part.active);
            PutIcon(cell, "ico", row.icon);
            PutOrHide(cell, "label_star", part.active ? GetEquipStarText(part.refine) : null);
            PutOrHide(cell, "num", part.active ? $"Lv.{part.level}" : null);
            PutOrHide(cell, "jindu", part.active ? null : $"{Owned(row.unlockcostID)}/{row.unlockcostNum}");
            // The cast keeps the fraction: 3 owned of 12 gives 0.25, where whole-number division
            // would give 0.
            SetSlider(At(cell, "jindu/slider_num"), (float)Owned(row.unlockcostID) / row.unlockcostNum);
            Show(cell, "redPoint", part.canActive || (part.active && Epic.CheckCanRefine(part, false)) || CanFeed(part));
        }
        Put(Node, "zdl_root/value", Epic.GetTotalScore());
        RefreshSuitButtons();
        OnSelectEquip(m_curSelectedEquipID);
    }

    private void OnSelectEquip(int id)
    {
        m_curSelectedEquipID = id;
        for (var other = 1; other <= EpicEquipSys.EPICSUIT_NEEDNUM; other++)
        {
            Show(m_EquipContainer, $"equip{other}/select", other == id);
        }
        RefreshRightEquipInfo(Part);
    }

    private void TurnTo(int page)
    {
        if (m_curState != page)
        {
            m_curState = page;
            // This redraws as well as closes: it calls RefreshRightEquipInfo, which shows the page
            // just stored.
            OnBtnCloseSellClicked();
        }
    }

    private void RefreshRightEquipInfo(EpicEquip part)
    {
        // Refining needs an active part, so state 1 falls back to 0 for an inactive one. The
        // result is written back so that TurnTo compares with the page really shown.
        var isRefining = m_curState == RefinePage && part.active;
        m_curState = isRefining ? RefinePage : LevelPage;
        SetActive(m_levelPage, !isRefining);
        SetActive(m_refinePage, isRefining);
        (isRefining ? RefreshRefineInfo : (Action<EpicEquip>)RefreshLevelUpInfo)(part);
        var pages = Show(Node, "Pagesign", part.active && ConstantsData.CheckFunctionIsOnByConstant(m_constantID));
        foreach (var (tab, isShown, isLit) in ((string, bool, bool)[])[("step1", !isRefining, CanFeed(part)),
            ("step2", isRefining, Epic.CheckCanRefine(part, false))])
        {
            Show(pages, tab + "/select", isShown);
            Show(pages, tab + "/unselect", !isShown);
            Show(pages, tab + "/redPoint", isLit);
        }
    }

    private void RefreshLevelUpInfo(EpicEquip part)
    {
        var isFull = part.level >= GetMaxLevel(part);
        DrawPart(At(m_levelPage, "Weapon"), part);
        InitCurAttr(part);
        // Hides the gain first; RefreshExpSlider below shows it again if materials are chosen and
        // a target row exists.
        InitUpgredeAttr(part, null);
        InitAttrLabel(part.level, part.GetNextAttr(), Show(m_levelPage, "atrr_locked", !part.active));
        // At full level the button stays while a higher grade is left, because clicking it then
        // tells the player to refine first.
        Show(Show(Node, "right_down/btn_zhuling", part.active && (!isFull || part.refine < TopGrade)), "redPoint", CanFeed(part));
        var activate = Show(Node, "right_down/btn_jihuo", !part.active);
        SetGray(activate, !part.isMaterialEnough, false);
        Show(activate, "redPoint", part.canActive);
        Show(activate, "fx_xilian_tishi", part.isMaterialEnough);
        m_curLevel = part.level;
        RefreshExpSlider();
        Show(m_levelPage, "needitem/purninto_tips", part.active && !isFull);
        SetRefineCostItem(part.config?.unlockcostID ?? 0, part.config?.unlockcostNum ?? 0, Show(m_levelPage, "needitem/Item1", !part.active));
    }

    private void InitCurAttr(EpicEquip part)
    {
        // The present attributes stand alone while nothing is chosen; once something is,
        // InitUpgredeAttr takes over with now and new. Of the two full-level labels canRefine lets
        // just one appear.
        bool isShown = part.active && m_selectedMaterials.Count == 0, isFull = isShown && part.level >= GetMaxLevel(part), canRefine = part.refine < TopGrade;
        PutOrHide(m_levelPage, "label_max", isFull && canRefine ? Text(RefineFirstText) : null);
        PutOrHide(m_levelPage, "label_max_1", isFull && !canRefine ? Text(8001825) : null);
        InitAttrLabel(part.level, part.attr, Show(m_levelPage, "atrr_max", isShown), null, GetMaxLevel(part));
    }

    private void RefreshRefineInfo(EpicEquip part)
    {
        var isTop = part.refine >= TopGrade;
        var card = At(m_refinePage, "Weapon");
        DrawPart(card, part);
        Put(card, "label_star", GetEquipStarText(part.refine));
        PutOrHide(card, "label_starNext", isTop ? null : GetEquipStarText(part.refine + 1));
        var (top, change, costs) = (Show(m_refinePage, "atrr/atrr_max", isTop), Show(m_refinePage, "atrr/atrr_refine", !isTop),
            Show(m_refinePage, "needitem/Cost", !isTop));
        SetRefineAttrInfoByLevel(isTop ? top : At(change, "atrr_now"), part, false);
        if (!isTop)
        {
            SetRefineAttrInfoByLevel(At(change, "atrr_new"), part, true);
            foreach (var (place, need) in (part.GradeRow(part.refine)?.item ?? []).Index())
            {
                SetRefineCostItem(need.id, need.num, TryGetTrans(costs, $"Item{place + 1}"));
            }
            Show(costs, "btn_refine/redPoint", Epic.CheckCanRefine(part, false));
        }
    }

    private void RefreshSuitButtons()
    {
        // Both buttons need the whole suit, and isWorn then decides between them, so they never
        // show together.
        bool isWhole = Epic.GetActiveCount() == EpicEquipSys.EPICSUIT_NEEDNUM, isWorn = FashionSys.Instance.curWearFashionID == SuitAvatar;
        SetActive("btn_wear", isWhole && !isWorn);
        SetActive("btn_strip", isWhole && isWorn);
    }

    private void ActivatePart()
    {
        var part = Part;
        if (part.isMaterialEnough)
        {
            // The callback uses the part taken above, so a selection changed while waiting does
            // not alter which part is announced.
            Epic.RequestActivate(part.ID, () => OnEquipUnlockSuccess(part.ID));
            return;
        }
        ShowTips(LacksText);
        ShowItemTips(part.config?.unlockcostID ?? 0, part.config?.unlockcostNum ?? 0);
    }

    private void OnEquipUnlockSuccess(int id)
    {
        // The announcement goes out even if this window has been closed meanwhile; the redraw
        // below needs it open.
        PopupWindowManager.getinstance().PushWindow(new(TarvoWindowEnum.tip_unlock_ui_window, HandleUnlockTipWindow.EpicEquip, id));
        if (!IsDestroyed && m_open)
        {
            RefreshWindow();
        }
    }

    private void Refine()
    {
        var part = Part;
        if (!Epic.CheckCanRefine(part, true))
        {
            ShowTips(LacksText);
            return;
        }
        Epic.RequestRefine(part.ID, () =>
        {
            if (!IsDestroyed && m_open)
            {
                RefreshWindow();
            }
            OpenWindow(TarvoWindowEnum.epicUp_tip_ui_window, 0, part);
        });
    }

    private void ShowResonance()
    {
        var active = Epic.GetActiveCount();
        var parts = TableLoader.Instance.All<ResEpicEquip>().Select(row => $"{(Epic.GetEpicEquip(row.ID)?.active == true ? GREEN : GRAY)}{row.name}\n");
        // The four steps need 2, 4, 6 and 8 active parts and use two text IDs each. With 5 active,
        // 5 > 1 and 5 > 3 turn the first two green, while 5 > 5 fails and leaves the third red.
        var steps = Enumerable.Range(0, 4).Select(step =>
            $"{Text((int)EnumText.ET_TwoParts + (2 * step), active > (2 * step) + 1 ? GREEN + Text(2622014) : RED + Text(2622013))}\n{Text((int)EnumText.ET_TwoParts + (2 * step) + 1)}\n\n");
        SetActive(m_tipsContainer, true);
        Put(m_tipsContainer, "content",
            $"{Text((int)EnumText.ET_ActiveParts, active < 1 ? RED : GREEN, active)}\n{string.Concat(parts)}\n{Plain}{string.Concat(steps)}");
        if (At(m_tipsContainer, "contentBg_small") is { } ground && At(m_tipsContainer, "content") is { } content)
        {
            TarvoTextScrollView.InitScrollViewContent(ground, content);
        }
    }
}
