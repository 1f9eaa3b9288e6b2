namespace Client;

/// <summary>
/// The legend weapons: the five at the left, the chosen one in the middle, and at the right what it takes to join it, to let it grow, or to
/// bind it to generals.
/// </summary>
public sealed partial class HandleLegendWeaponWindow : WindowRoot
{
    private const string ItemName = "_weaponItem", AffinityName = "_qiheItem";
    private const string MetColour = "[4be432]", UnmetColour = "[f82b2b]", NotOwnedColour = "[666666]";
    private const int ShareText = 3350058, CountText = 3350034, FromLevelText = 3350005;
    private const int LevelTooLowText = 66402, MaterialLacksText = 503;
    private const int MostStars = 7, ShownLines = 6, Weapons = 5;

    private readonly Dictionary<PanelType, Node> _panelTransDic = [];
    private readonly List<Node> legendWeaponItemList = [];
    private readonly Dictionary<Node, int> legendWeaponItemTransIndexDic = [];

    /// <summary>0 until one is chosen.</summary>
    private int currentLengendWeaponId;

    private PanelType _currentPanel = PanelType.Activate;

    /// <summary>Tells where the missing material is had.</summary>
    private Action? _goToBuy;

    private enum PanelType
    {
        Activate = 1,
        Attr = 2,
        Qihe = 3,
    }

    protected override bool IsFullCoverage => true;

    protected override bool IsSystemWindow => true;

    private static LegendWeaponSys Legends => LegendWeaponSys.Instance;

    private Node? Panel => _panelTransDic.GetValueOrDefault(_currentPanel);

    protected override void Opened(int state)
    {
        var events = EventSys.Instance;
        Legends.InitNetData(RefreshDetail, null);
        InitDetail();
        events.AddHandler(Event.LegendWeaponRefresh, RefreshDetail);
        events.AddHandler(Event.BagChange, RefreshDetail);
        events.AddHandler(Event.LegendWeaponXingnengHit, ShowXingnengHit);
        events.AddHandler(Event.LegendWeaponStopYijian, StopYijian);
    }

    protected override void Closed(int state)
    {
        EventSys.Instance.RemoveHander(this);
        StartZidong(false);
        _currentQiheId = 0;
        _currentQiheType = 0;
        _goToBuy = null;
        currentLengendWeaponId = 0;
        _currentPanel = PanelType.Activate;
    }

    public override void Click(Node obj)
    {
        var windows = TarvoWindowMgr.Instance!;
        if (windows.CheckWindowOpen(TarvoWindowEnum.PassingWeapon_jinjie_ui_window) || windows.CheckWindowOpen(TarvoWindowEnum.passingWeapon_unlock_ui_window))
        {
            return;
        }
        switch (obj.Name)
        {
            case var name when name.Contains("tab_"):
                PanelTabClick(obj);
                SetPanelTabRedPoint(currentLengendWeaponId);
                break;
            case var name when name.Contains(ItemName):
                SelectItem(obj);
                StartZidong(false);
                RefreshDetail();
                break;
            case var name when name.Contains(AffinityName):
                SelectQiheItem(obj);
                SetQiheAttr();
                SetQiheCondition();
                break;
            case "btn_detail" or "tipBG":
                SetWeaponTipShow(obj.Name == "btn_detail");
                break;
            case "btn_ware":
                WearView();
                break;
            case "btn_skills":
                OpenWindow(TarvoWindowEnum.PassingWeapon_skill_ui_window);
                break;
            case "btn_jihuo" when CheckCanActive(0):
                Active(currentLengendWeaponId);
                break;
            case "btn_jihuo":
                _goToBuy?.Invoke();
                break;
            case "btn_qihejihuo":
                ActivateAffinity();
                break;
            default:
                ClickGrowth(obj.Name);
                break;
        }
    }

    public override bool LeavePage()
    {
        var isListShown = GetTrans("weapon_tip") is { Active: true };
        SetWeaponTipShow(false);
        return isListShown;
    }

    protected override void PreCreateWindow()
    {
        base.PreCreateWindow();
        RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        InitUI();
    }

    private static int GetIdFromTrans(Node node) => NumberAt(node, 0);

    /// <summary>A number out of a node's name, whose parts a line separates.</summary>
    private static int NumberAt(Node node, int place) => int.TryParse(node.Name.Split('_').ElementAtOrDefault(place), out var number) ? number : 0;

    private static long Held(int item) => PackSys.Instance.GetItemByID(item).num;

    /// <summary>Where texts run from the right, the colour follows.</summary>
    private static string Tint(bool isMet, string text) =>
        (isMet ? MetColour : UnmetColour) is var colour && Version.Instance.CheckIsArabic() ? text + colour : colour + text;

    private void InitUI()
    {
        InitLegendWeaponItems();
        InitPanel();
    }

    private void InitLegendWeaponItems()
    {
        for (var i = 0; i < Weapons; i++)
        {
            if (GetTrans(GetTrans("item_root"), $"weaponItem{i + 1}") is { } item)
            {
                item.GetOrAdd<ButtonMessage>();
                InitItem(item, i, false);
            }
        }
    }

    private void InitPanel()
    {
        foreach (var panel in Enum.GetValues<PanelType>())
        {
            var root = GetTrans("animation_ui_root", $"panel{(int)panel}")!;
            root.SetActive(true);
            _panelTransDic[panel] = root;
            if (panel == PanelType.Activate)
            {
                continue;
            }
            SetActive(GetTrans(root, "diamonds"), false);
            foreach (var (tab, isChosen) in ((string, bool)[])[("tab_shuxing", panel == PanelType.Attr), ("tab_jinengqihe", panel == PanelType.Qihe)])
            {
                SetActive(GetTrans(GetTrans(root, tab), "select"), isChosen);
                SetActive(GetTrans(GetTrans(root, tab), "unSelect"), !isChosen);
            }
        }
    }

    private void InitDetail()
    {
        if (currentLengendWeaponId != 0)
        {
            RefreshDetail();
        }
        else
        {
            DefaultSet();
        }
    }

    private void DefaultSet()
    {
        SelectItem(LegendWeaponSys.CurrentSelectIndex);
        SetSelectedPanel(GetPanelType(currentLengendWeaponId));
        SetWeaponShowInfo(currentLengendWeaponId);
        SetWeaponUpgradeInfo(currentLengendWeaponId);
        SetLegendWeapon3DCard(currentLengendWeaponId);
        SetPanelTabRedPoint(currentLengendWeaponId);
    }

    private void RefreshDetail()
    {
        var id = currentLengendWeaponId;
        if (id == 0)
        {
            return;
        }
        SetSelectedPanel(GetPanelType(id));
        SetWeaponShowInfo(id);
        SetWeaponUpgradeInfo(id);
        SetLegendWeapon3DCard(id);
        RefreshLegendWeaponItems();
        SetPanelTabRedPoint(id);
        if (Legends.GetWeaponState(id) != LegendWeaponState.Wait2Active && _currentPanel == PanelType.Qihe)
        {
            SetWeaponQIheInfo(id);
            SelectQiheItem(Math.Max(_currentQiheType - 1, 0));
            SetQiheCondition();
            SetQiheAttr();
        }
    }

    private void RefreshLegendWeaponItems() => legendWeaponItemList.Index().ToList().ForEach(item => InitItem(item.Item, item.Index, true));

    private void InitItem(Node item, int index, bool isRefresh)
    {
        if (Legends.LwTableMgr.GetInfoBySortIndex(index) is not { } row)
        {
            item.SetActive(false);
            return;
        }
        item.SetActive(true);
        item.Name = row.ID + ItemName;
        SetLabel(GetTrans(GetTrans(item, "bg"), "lab_name"), row.name);
        SetLabel(GetTrans(GetTrans(item, "select"), "lab_name"), row.name);
        SetIcon(GetTrans(GetTrans(item, "headRoot"), "ico_pic"), row.icon);
        SetActive(GetTrans(GetTrans(item, "headRoot"), "lock"), Legends.GetWeaponState(row.ID) == LegendWeaponState.Wait2Active);
        SetActive(GetTrans(item, "redPoint"), isRefresh && Legends.CheckLegendWeaponCanDevelop(row.ID));
        if (!isRefresh && legendWeaponItemTransIndexDic.TryAdd(item, index))
        {
            legendWeaponItemList.Add(item);
        }
    }

    private void SelectItem(int index)
    {
        if (legendWeaponItemList.ElementAtOrDefault(index) is { } item)
        {
            SelectItem(item);
        }
    }

    private void SelectItem(Node item)
    {
        currentLengendWeaponId = GetIdFromTrans(item);
        if (legendWeaponItemTransIndexDic.TryGetValue(item, out var index))
        {
            LegendWeaponSys.CurrentSelectIndex = index;
        }
        legendWeaponItemList.ForEach(each => SetActive(GetTrans(each, "select"), each == item));
    }

    private PanelType GetPanelType(int id) =>
        Legends.GetWeaponState(id) == LegendWeaponState.Wait2Active ? PanelType.Activate : _currentPanel == PanelType.Activate ? PanelType.Attr : _currentPanel;

    private void SetSelectedPanel(PanelType panel)
    {
        _currentPanel = panel;
        foreach (var (each, root) in _panelTransDic)
        {
            SetActive(root, each == panel);
        }
    }

    private void SetWeaponShowInfo(int id)
    {
        var (row, root) = (Legends.LwTableMgr.GetInfo(id), GetTrans("animation_ui_root"));
        SetLabel(GetTrans(root, "label_description"), row?.description);
        SetLabel(GetTrans(root, "label"), row?.fushenDescription);
    }

    private void SetLegendWeapon3DCard(int id)
    {
        if (Legends.LwTableMgr.GetInfo(id)?.model is { Length: > 0 } model && GetTrans("weapon3DView") is { } view && Weapon3DView.AddTo(view) is var shown
            && shown.m_path != model)
        {
            shown.InitHolyWeapon(model, this, GetTrans("weaponTextureRoot"), GetTrans("weaponRotRoot"), 1);
        }
    }

    private void SetWeaponUpgradeInfo(int id)
    {
        _goToBuy = null;
        var weapon = Legends.GetWeaponState(id) == LegendWeaponState.Wait2Active ? null : Legends.GetlegendweaponInfo(id);
        var (grade, star) = (weapon?.grade ?? 1, weapon?.star ?? 0);
        SetStar(star);
        SetWeaponLevel(grade);
        SetWeaponAttrInfo(id, grade, star);
        if (weapon == null)
        {
            SetActiveConditionInfo();
        }
        else
        {
            SetUpgradeConditionInfo();
        }
    }

    private void SetStar(int star)
    {
        if (star is < 0 or > MostStars || Panel == null)
        {
            return;
        }
        var stars = GetTrans(Panel, "cardStar");
        for (var i = star + 1; i <= MostStars; i++)
        {
            SetActive(GetTrans(stars, $"starbg{i}"), true);
        }
        SetCardStar(stars, star);
    }

    private void SetWeaponLevel(int grade) =>
        SetLabel(GetTrans(GetTrans(Panel, "name"), "label_name"),
            Legends.LwTableMgr.GetInfo(currentLengendWeaponId)?.name + TextData.GetText(EnumText.ET_PlusOf, $"{grade}"));

    private void SetWeaponAttrInfo(int id, int grade, int star)
    {
        if (Legends.LwUpgradeTableMgr.GetInfo(id, grade, star) is not { } row)
        {
            return;
        }
        var gifts = LegendGifts.Of(row);
        var shares = LegendGifts.SharesOf(
            Legends.GetQiheList(currentLengendWeaponId).Select(Legends.LwQiheTableMgr.GetInfo).OfType<tarvo_resource.LegendWeaponQihe>());
        var lines = LegendWeaponSys.AttributesOf(row).Zip(shares, LegendGifts.Bonus(gifts, shares)).Where(line => line.First.Value > 0);
        foreach (var (i, ((text, value), share, gain)) in lines.Take(ShownLines).Index())
        {
            SetLabel(
                GetTrans(TryGetTrans(Panel, "shuxing"), $"attr{i + 1}"), TextData.GetText(text) + value + (share > 0 ? TextData.GetText(ShareText, $"{gain}") : ""));
        }
        SetLabel(GetTrans(Panel, "label_zdl"), row.score + LegendGifts.PowerOf(TableLoader.Instance, gifts, shares));
    }

    private void SetActiveConditionInfo()
    {
        if (Panel == null || Legends.LwTableMgr.GetInfo(currentLengendWeaponId) is not { } row)
        {
            return;
        }
        var (need, item, count) = (row.condition[0].Param[0], row.condition[1].Param[0], row.condition[1].Param[1]);
        var (level, board) = (CAccMgr.Instance.Level, GetTrans(Panel, "jihuo"));
        SetLabel(GetTrans(board, "complete"), (level < need ? UnmetColour : MetColour) + TextData.GetText(EnumText.ET_CountOf, $"{level}", $"{need}"));
        SetLabel(GetTrans(board, "condition"), TextData.GetText(FromLevelText, $"{need}"));
        if (GetResItem(item) != null)
        {
            var isEnough = ShowMaterial(GetTrans(board, "consume_1"), item, count);
            SetActive(GetTrans(GetTrans(Panel, "btn_jihuo"), "redPoint"), isEnough && level >= need);
        }
    }

    /// <summary>Shows what there is of a material and what is needed. The first that lacks can be looked for.</summary>
    private bool ShowMaterial(Node? slot, int item, int need)
    {
        var (row, have, icon) = (GetResItem(item)!, Held(item), GetTrans(slot, "icoRoot"));
        SetLabel(GetTrans(slot, "name"), GetCardColorByQuality(row.quality) + row.name);
        SetLabel(GetTrans(slot, "num"), Tint(have >= need, TextData.GetText(CountText, $"{have}", $"{need}")));
        SetIcon(GetTrans(icon, "icon"), row.icon);
        SetItemQulity(GetTrans(icon, "frame"), row);
        SetActive(GetTrans(icon, "plus"), have < need);
        InitWinClickShowItem(icon, row);
        if (have < need)
        {
            _goToBuy ??= () => ShowItemTips(item, need);
        }
        return have >= need;
    }

    /// <param name="weaponId">0 for the chosen one.</param>
    private bool CheckCanActive(int weaponId)
    {
        if (Legends.LwTableMgr.GetInfo(weaponId == 0 ? currentLengendWeaponId : weaponId) is not { } row)
        {
            return false;
        }
        if (CAccMgr.Instance.Level < row.condition[0].Param[0])
        {
            ShowLevelTips(LevelTooLowText, row.condition[0].Param[0]);
            return false;
        }
        if (Held(row.condition[1].Param[0]) < row.condition[1].Param[1])
        {
            ShowTips(MaterialLacksText);
            return false;
        }
        return true;
    }

    private static void Active(int id) => Legends.Activate(id);

    private void WearView() => OpenWindow(TarvoWindowEnum.PassingWeapon_look_ui_window, currentLengendWeaponId);

    private void SetPanelTabRedPoint(int weaponId)
    {
        if (Panel == null || _currentPanel == PanelType.Activate)
        {
            return;
        }
        SetActive(
            GetTrans(GetTrans(Panel, "tab_shuxing"), "redPoint"),
            Legends.CheckLegendWeaponHasCanActive(weaponId) || Legends.CheckLegendWeaponHasCanStarUp(weaponId)
                || Legends.CheckLegendWeaponHasCanUpgrade(weaponId));
        SetActive(GetTrans(GetTrans(Panel, "tab_jinengqihe"), "redPoint"),
            Legends.CheckLegendWeaponHasCanFit(weaponId) || Legends.CheckLegendWeaponHasCanLevelUp(weaponId));
    }

    private void PanelTabClick(Node tab)
    {
        if (tab.Name == "tab_jinengqihe")
        {
            SetSelectedPanel(PanelType.Qihe);
            SetWeaponUpgradeInfo(currentLengendWeaponId);
            SetWeaponQIheInfo(currentLengendWeaponId);
            SelectQiheItem(Math.Max(_currentQiheType - 1, 0));
            SetQiheAttr();
            SetQiheCondition();
        }
        else if (tab.Name == "tab_shuxing")
        {
            SetSelectedPanel(PanelType.Attr);
            SetWeaponUpgradeInfo(currentLengendWeaponId);
        }
    }
}
