/*
 * Lets the player choose what an epic part is fed with and previews the level it would reach.
 * Epic.GetFeeds fills m_pourIntoMaterials, the grid draws it, and taps or quality toggles move
 * entries in and out of m_selectedMaterials through AddPourIntoMaterial and
 * DeletePourInroMaterial. Both end in RefreshSelectState, which redraws the grid and the
 * experience bar from ProjectedExp. The keypad and the count buttons change an entry's count
 * through ShowCount. A confirmed request ends in OnPourIntoSuccess, which fetches the list anew.
 * CreateFeeding must run first, since it finds the panel and loads the level rows.
 */
namespace Client;

/// <summary>Choosing what an epic part is fed with.</summary>
public sealed partial class HandleEpicEquipWindow
{
    private const string m_itemPrefabName = "newPackItem", m_prefixName = "material_";
    private const int ORANGE_QUALITY = 7, PURPLE_QUALITY = 10, FewestCells = 60, EnoughText = 2660051, LevelledItemType = 82;

    /// <summary>
    /// Holds the entries whose m_isEpicEquipSelected is true. Flag, count and list must change
    /// together, because drawing reads the flag while GetAddExp reads the list.
    /// </summary>
    private readonly List<WeaponBagItem> m_selectedMaterials = [];
    private readonly LongPress _longPress = new();
    private List<WeaponBagItem> m_pourIntoMaterials = [];
    private ResEpicEquipUpgrade[] m_upgradeList = [];

    /// <summary>The entry that was tapped last, which the count belongs to.</summary>
    private WeaponBagItem m_selectMaterialItem = new();

    private TarvoLimitScrollView? m_scrollview;
    private LuaObj? m_computerLuaObj;
    private Node? m_MaterialContainer;
    private int m_curMaxNum;
    private bool m_toggle, _isSettingToggles;

    /// <summary>All the experience that the part would have with what is chosen.</summary>
    private long ProjectedExp => (Part.upgradeConfig?.expNum ?? 0) - Part.needExp + Part.levelExp + GetAddExp();

    /// <summary>
    /// Looks up the worth of one unit by type, level and quality. Pieces and items of type 82 use
    /// their equiplevel, other items level 1; without a row the entry is worth 0.
    /// </summary>
    private static int ExpOf(WeaponBagItem entry) => TableLoader.Instance.Find<ResEpicEquipExp>(new EpicEquipExpID
    {
        type = entry.m_type,
        level = entry.m_equip != null || entry.m_item?.type == LevelledItemType ? entry.m_item?.equiplevel ?? 0 : 1,
        quality = entry.m_quality,
    })?.expNum ?? 0;

    private static void ShowTip(WeaponBagItem bi)
    {
        PacksackTipWindow.SetTipsInfo(bi.Clone(), false, false, true);
        OpenWindow(TarvoWindowEnum.packsack_tips_ui_window);
    }

    /// <summary>
    /// expNum is a running total, so a level's own need is the difference of two rows: 500 after
    /// 300 gives 200. A level with no row before it counts from 0.
    /// </summary>
    private static int GetExpOffsetBetween2Level(EpicEquip part, ResEpicEquipUpgrade row) => row.expNum - (part.LevelRow(row.ID.level - 1)?.expNum ?? 0);

    private void CreateFeeding()
    {
        m_MaterialContainer = GetTrans("animation_ui_root", "sell");
        m_upgradeList = TableLoader.Instance.All<ResEpicEquipUpgrade>();
        ToggleOf("select0")?.Changed = OnOrangeToggle;
        ToggleOf("select1")?.Changed = OnRedToggle;
    }

    private Toggle? ToggleOf(string name) => At(m_MaterialContainer, name)?.Get<Toggle>();

    private long GetAddExp() => m_selectedMaterials.Sum(entry => (long)ExpOf(entry) * entry.m_EpicEquipSelectNum);

    /// <summary>
    /// The limit is the total of the row one below the grade's highest level. Without that row it
    /// is 0, and CheckExpOverFlow then holds for any projection from 0 up.
    /// </summary>
    private int GetMaxExpInCurGrade() => Part.LevelRow(GetMaxLevel(Part) - 1)?.expNum ?? 0;

    private bool CheckExpOverFlow() => ProjectedExp >= GetMaxExpInCurGrade();

    /// <summary>
    /// Compares with the highest level's own total, one row beyond CheckExpOverFlow. If that row is
    /// missing, the comparison with null is false and nothing is refused.
    /// </summary>
    private bool isReachMaxLevel(int additionExp) => ProjectedExp + additionExp >= Part.LevelRow(GetMaxLevel(Part))?.expNum;

    /// <summary>So many of an entry are of use beside all else that is chosen.</summary>
    private int GetMaxLevelNeedItemNum(WeaponBagItem entry) =>
        GetMaxExpInCurGrade() - ProjectedExp + ((long)ExpOf(entry) * entry.m_EpicEquipSelectNum) is >= 1 and var rest
            ? (int)(rest / Math.Max(ExpOf(entry), 1)) + 1 : 0;

    private void DropSelection()
    {
        _longPress.Cancel();
        m_selectedMaterials.ForEach(entry => (entry.m_isEpicEquipSelected, entry.m_EpicEquipSelectNum) = (false, 0));
        m_selectedMaterials.Clear();
        m_selectMaterialItem = new();
    }

    /// <summary>
    /// With needClear the choice is dropped and the list fetched anew; without it the same entries
    /// are redrawn and stay chosen. Drawing needs an active panel, so whoever opens the panel must
    /// do that first.
    /// </summary>
    private void RefreshPourMaterials(bool needClear)
    {
        if (needClear)
        {
            // Entries go back to the pool and come again as other pieces, so none of them may stay chosen.
            DropSelection();
            m_pourIntoMaterials.ForEach(entry => entry.Return());
            m_pourIntoMaterials = Epic.GetFeeds();
        }
        if (m_MaterialContainer?.Active == true)
        {
            m_scrollview ??= MakeGrid(GetTrans("ScrollView_small0"), LoadItem(m_itemPrefabName), InitMaterialItem, 4, 4);
            m_scrollview?.ShowCells(Math.Max(m_pourIntoMaterials.Count, FewestCells), m_pourIntoMaterials);
        }
    }

    private void InitMaterialItem(Node slot, int index)
    {
        var entry = m_pourIntoMaterials.ElementAtOrDefault(index);
        // The name carries the index back to EntryOf when the cell is touched, so it has to be
        // renewed whenever a cell is drawn.
        slot.Name = m_prefixName + index;
        Show(slot, "other", entry != null);
        SetGray(At(slot, "blkbg"), entry != null, false);
        var listener = Listener.Of(slot);
        listener.Click = onClickProcess;
        listener.Press = onPressProcess;
        listener.DragStart = onDragStartProcess;
        listener.DragEnd = onDragEndProcess;
        if (entry == null)
        {
            return;
        }
        Hide(slot, "redPoint", "Banner2", "Banner3", "Banner", "new");
        Show(slot, "dagou", entry.m_isEpicEquipSelected);
        SetGray(At(slot, "look"), entry.m_isEpicEquipSelected, false);
        if (entry.m_equip is { } piece)
        {
            DrawPiece(slot, piece, "level");
        }
        else
        {
            DrawIcon(slot, entry.m_item, "level");
            PutOrHide(slot, "num", entry.m_num > 0 ? Plain + Text(2660042, entry.m_EpicEquipSelectNum, entry.m_num) : null);
            Hide(slot, "label_star");
        }
        Show(slot, "hong", entry.m_item?.equiplevel > HeroLevel);
    }

    private WeaponBagItem? EntryOf(Node slot) => m_pourIntoMaterials.ElementAtOrDefault(NumberIn(slot, m_prefixName));

    private void onDragStartProcess(Node slot) => _longPress.Cancel();

    private void onDragEndProcess(Node slot) => _longPress.Cancel();

    /// <summary>
    /// The entry is looked up at the press, not when the timer fires, so the tip shows what was
    /// pressed even if the cell has been renamed since.
    /// </summary>
    private void onPressProcess(Node slot, bool isPressed)
    {
        if (isPressed && EntryOf(slot) is { } entry)
        {
            _longPress.Start(() => ShowTip(entry));
        }
    }

    private void onClickProcess(Node slot)
    {
        _longPress.Cancel();
        if (EntryOf(slot) is not { } entry)
        {
            return;
        }
        // An entry already chosen is about to be dropped and needs no limit. For others
        // GetMaxLevelNeedItemNum divides the missing experience by the worth of a unit and adds
        // one: 500 missing at 100 each gives 6, which a stack of 4 cuts to 4.
        var most = entry.m_isEpicEquipSelected ? 0 : Math.Min(entry.m_num, GetMaxLevelNeedItemNum(entry));
        if (!entry.m_isEpicEquipSelected && most <= 0)
        {
            ShowTips(EnoughText);
            return;
        }
        (m_selectMaterialItem, m_curMaxNum) = (entry, most);
        if (entry.m_isEpicEquipSelected)
        {
            DeletePourInroMaterial([entry]);
        }
        else
        {
            AddPourIntoMaterial([entry]);
        }
        // AddPourIntoMaterial may have refused the entry, so the flag is read again before the
        // keypad is set up.
        SetCalculator(entry.m_isEpicEquipSelected && Epic.CheckIsEpicMaterial(entry) ? entry : null);
    }

    private void AddPourIntoMaterial(List<WeaponBagItem> entries)
    {
        foreach (var entry in entries.Where(entry => !entry.m_isEpicEquipSelected))
        {
            // Stops at the first entry of which a single unit would reach the grade's highest
            // level; those added before it stay chosen. Entries worth 0 skip the test and are
            // added.
            if (ExpOf(entry) is > 0 and var exp && isReachMaxLevel(exp))
            {
                ShowTips(2660043);
                break;
            }
            (entry.m_isEpicEquipSelected, entry.m_EpicEquipSelectNum) = (true, 1);
            m_selectedMaterials.Add(entry);
        }
        RefreshSelectState();
    }

    private void DeletePourInroMaterial(List<WeaponBagItem> entries)
    {
        // The flags are cleared first because RemoveAll goes by them.
        entries.ForEach(entry => (entry.m_isEpicEquipSelected, entry.m_EpicEquipSelectNum) = (false, 0));
        m_selectedMaterials.RemoveAll(entry => !entry.m_isEpicEquipSelected);
        RefreshSelectState();
    }

    private void RefreshSelectState()
    {
        RefreshPourMaterials(false);
        RefreshExpSlider();
    }

    private void OnOrangeToggle(Toggle toggle) => ChooseQuality(toggle, ORANGE_QUALITY);

    private void OnRedToggle(Toggle toggle) => ChooseQuality(toggle, PURPLE_QUALITY);

    private void ChooseQuality(Toggle toggle, int quality)
    {
        if (_isSettingToggles || !m_open)
        {
            return;
        }
        var pieces = m_pourIntoMaterials.FindAll(entry => entry is { m_equip: not null, Kind: ITEM_TYPE.TYPE_Weapon } && entry.m_quality == quality);
        if (!toggle.Value)
        {
            DeletePourInroMaterial(pieces);
        }
        else if (CheckExpOverFlow())
        {
            SwitchOff(toggle);
            ShowTips(EnoughText);
        }
        else
        {
            // TakeWhile asks again before each piece, after the former one was added, so choosing
            // stops once the limit is reached. With 250 missing and pieces worth 100, three are
            // added if AddPourIntoMaterial accepts them.
            foreach (var piece in pieces.TakeWhile(_ => !CheckExpOverFlow()))
            {
                AddPourIntoMaterial([piece]);
            }
        }
        // The pieces have changed the room left for the stack being counted, so its limit is
        // worked out anew, at least 1 because the stack stays chosen.
        if (m_selectMaterialItem is { m_isEpicEquipSelected: true } stack && Epic.CheckIsEpicMaterial(stack))
        {
            m_curMaxNum = Math.Clamp(GetMaxLevelNeedItemNum(stack), 1, stack.m_num);
            SetCalculator(stack);
        }
    }

    private void SwitchOff(Toggle? toggle)
    {
        // Setting Value can raise Changed; the flag makes ChooseQuality ignore that, so a reset
        // leaves the choice alone.
        _isSettingToggles = true;
        toggle?.Value = false;
        _isSettingToggles = false;
    }

    private void ResetToggle()
    {
        SwitchOff(ToggleOf("select0"));
        SwitchOff(ToggleOf("select1"));
    }

    /// <summary>One less, the most, or else one more.</summary>
    private void SetCurNum(bool pre, bool max)
    {
        var entry = m_selectMaterialItem;
        if (!pre && !max && CheckExpOverFlow())
        {
            ShowTips(EnoughText);
        }
        else if (entry.m_isEpicEquipSelected)
        {
            // The count stays between 1 and what is owned: one less than 1 is still 1. An entry is
            // given up by tapping it, not by counting down.
            var count = Math.Clamp(max ? m_curMaxNum : entry.m_EpicEquipSelectNum + (pre ? -1 : 1), 1, entry.m_num);
            m_computerLuaObj?.CallFunction("SetCurNum", count);
            ShowCount(entry, count);
        }
    }

    private void SetCalculator(WeaponBagItem? data)
    {
        Show(m_MaterialContainer, "num", data != null);
        Show(m_MaterialContainer, "noNum", data == null);
        m_computerLuaObj?.CallFunction("SetStatus", m_toggle = false);
        if (data != null)
        {
            m_computerLuaObj?.CallFunction(
                "SetUp", new CalculatorRange(data.m_EpicEquipSelectNum, 1, m_curMaxNum, count => ShowCount(data, count), m_curMaxNum));
        }
    }

    private void ShowCount(WeaponBagItem entry, int count)
    {
        if (entry.m_isEpicEquipSelected)
        {
            Put(m_MaterialContainer, "num/buyNum", Text(2220, entry.m_EpicEquipSelectNum = count, entry.m_num));
            RefreshSelectState();
        }
    }

    private void RefreshExpSlider()
    {
        var (part, bar, projected) = (Part, GetTrans("exp_progress"), ProjectedExp);
        PutOrHide(bar, "exp_add", m_selectedMaterials.Count > 0 ? $"+{GetAddExp()}" : null);

        // What goes beyond the grade's last level is kept for the next grade.
        var levels = m_upgradeList.Where(row => part.active && row.ID.type == part.ID && row.ID.level <= GetMaxLevel(part));
        // Takes the first row above the projection, which relies on the rows rising by level, or
        // the last row when the projection lies beyond them.
        var target = levels.FirstOrDefault(row => row.expNum > projected) ?? levels.LastOrDefault();
        var need = target == null ? 0 : GetExpOffsetBetween2Level(part, target);
        // With rows at 300 and 500 and a projection of 350, need is 200 and inside is 350 + 200 -
        // 500 = 50, shown as 50/200. Beyond the last row, inside exceeds need.
        var inside = target == null ? 0 : projected + need - target.expNum;
        SetSlider(At(bar, "slider_exp"), need == 0 ? 0 : (float)inside / need);
        Put(bar, "label_exp", $"{inside}/{need}");
        if (target != null)
        {
            InitCurAttr(part);
            InitUpgredeAttr(part, target);
        }
    }

    private void InitUpgredeAttr(EpicEquip part, ResEpicEquipUpgrade? target)
    {
        var block = Show(m_levelPage, "atrr_zhuling", target != null && m_selectedMaterials.Count > 0);
        if (target != null)
        {
            InitAttrLabel(part.level, part.attr, At(block, "atrr_now"));
            InitAttrLabel(target.ID.level, new(target, part.GradeRow(part.refine)), At(block, "atrr_new"), part.attr);
        }
    }

    private void OnBtnPourIntoClicked()
    {
        const int AnswerSeconds = 30;
        var part = Part;
        m_computerLuaObj?.CallFunction("SetStatus", false);
        if (part.level >= GetMaxLevel(part))
        {
            ShowTips(part.refine < TopGrade ? RefineFirstText : 2660044);
        }
        else if (m_selectedMaterials.Count == 0)
        {
            StartChoosingAnew();
        }
        else
        {
            HandleErrorWindow.m_iCancelTimeLeft = AnswerSeconds;
            // The materials are read when the player confirms, not when the question appears; the
            // part is fixed at the click.
            HandleErrorWindow.Ask(GetPurnIntoTips(), () => Epic.RequestLevelUp(part.ID, m_selectedMaterials, OnPourIntoSuccess));
        }
    }

    private void StartChoosingAnew()
    {
        SetActive(m_MaterialContainer, true);
        ResetToggle();
        RefreshPourMaterials(true);
        SetCalculator(null);
        RefreshExpSlider();
    }

    /// <summary>
    /// Warns by the highest quality among the chosen pieces, with stacks counted as 0: 7 gives the
    /// first text, any other quality the second, stacks alone the third. An empty choice returns
    /// early because Max throws on an empty list.
    /// </summary>
    private string GetPurnIntoTips() => m_selectedMaterials.Count == 0 ? ""
        : Text(m_selectedMaterials.Max(entry => entry.m_equip == null ? 0 : entry.m_quality) switch
        {
            ORANGE_QUALITY => 2660029,
            > 0 => 2660030,
            _ => 2660031
        });

    private void OnPourIntoSuccess()
    {
        if (IsDestroyed || !m_open)
        {
            return;
        }
        ResetToggle();
        RefreshPourMaterials(true);
        Hide(Node, "fx_shengjichenggong", "fx_zhulingchenggong");
        // m_curLevel still holds the level last drawn, so this comparison must come before
        // RefreshWindow, which can overwrite it.
        Replay(GetTrans(Part.level == m_curLevel ? "fx_zhulingchenggong" : "fx_shengjichenggong"));
        RefreshWindow();
    }

    private void OnBtnCloseSellClicked()
    {
        SetActive(m_MaterialContainer, false);
        ResetToggle();
        // The panel is hidden by now, so this drops the choice without drawing the grid. The right
        // side is redrawn afterwards and so shows no gain.
        RefreshPourMaterials(true);
        RefreshRightEquipInfo(Part);
        SetCalculator(null);
    }

    /// <summary>What the keypad's script is set up with.</summary>
    [ScriptVisible]
    public sealed record CalculatorRange(int curNum, int minNum, int maxNum, Action<int> changNumFunc, int tempMaxNum)
    {
        public void Change(int number) => changNumFunc(number);
    }
}
