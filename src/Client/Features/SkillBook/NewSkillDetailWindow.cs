namespace Client;

/// <summary>The skill book: the skills of one series of weapons at the left; at the right the chosen one (state 0) or the keys (state 1).</summary>
public sealed partial class NewSkillDetailWindow : WindowRoot
{
    public const int DetailPage = 0, KeysPage = 1;

    private const string Red = "[f82b2b]", Green = "[4be432]", Gleam = "fx_jineng_lengque";
    private const int ElementFunction = 1056, LimitBreakFunction = 1072, StageText = 8082;

    /// <summary>The chosen skill.</summary>
    private static SkillItem? m_SkillItemData;

    private readonly List<SkillItem> m_ListSkillItemData = [];
    private readonly List<SkillDetail> m_QuaTipData = [];
    private List<Node> m_SkillItemList = [];
    private Node? m_SkillDetailRootTrans, m_SkillEquipRootTrans, m_SkillTipRight, m_SkillUpRoot, m_SkillMidRoot, m_SkillBottomRoot;
    private Node? m_switchLeftTran, m_switchRightTran;
    private TarvoScollView? m_ScrollViewQuaTip;
    private TarvoButtonGroup m_buttonGroup = new(), m_PlanBtnGroup = new();
    private int m_ChooseSkillDataIndex, m_iSkillPoints, m_SkillWindowStateType;
    private bool m_isWeaponElementOpen;

    /// <summary>The right side shows the advance, not the level.</summary>
    private bool m_bQuaUpRoot;

    /// <summary>The series that it shows; 0 for the weapon in hand.</summary>
    public static int m_WeaponSkillType { get; private set; }

    /// <summary>Skills deal damage of their weapon's element too, and the player has been told of that.</summary>
    public static bool ShowsElements =>
        OpenFunctionAdvanceSys.Instance.CheckConditionFitById(ElementFunction) && ConstantsData.GetIntValue(EnumConstants.EC_WeaponElements) == 1;

    private static PSkillSys Book => PSkillSys.Instance;

    private static int HeroLevel => CAccMgr.Instance.Level;

    private static string? SeriesName => PSkillSys.GetSkillWeaponSeries(m_WeaponSkillType)?.WeaponName;

    public static void SetWeaponSkillType(int type) => m_WeaponSkillType = type;

    public override void InitWindow(bool open, int state)
    {
        if (!open && m_SkillWindowStateType == KeysPage && CNetSys.Instance.m_Token != null)
        {
            // The top bar, the back key and a change of map close without asking.
            CheckHasEquipedSkill(_ => { });
        }
        InitCamera(open, true, true, false, -1);
        base.InitWindow(open, state);
        m_SkillWindowStateType = open ? state : DetailPage;
        m_bQuaUpRoot &= open;
        if (open)
        {
            GameAnalyzeSys.Instance.AddDataPacket(2102001);
            if (GetModuleByType(ModuleType.CommonBackgroundModule) is CommonBackgroundModule tabs)
            {
                tabs.SetPreClickCB(1, CheckHasEquipedSkill);
                tabs.SetPreClickCB(2, ReqUpdateEquipedSkill);
                tabs.SetPreClickCB(3, CheckIsMainWeapon);
            }
            m_isSkillWindow = true;
            SwitchSkillWindowState();
            SetActive("tipTitle", false);
            (state == KeysPage ? (Action)SetSkillEquipInfo : SetSkillDetailInfo)();
        }
        SetActive("btn_yulan", !Version.Instance.CheckIsQzPre() || HeroLevel >= StreammingPackageSys.downloadLimitLevel);
    }

    public override void OnFucus()
    {
        base.OnFucus();
        if (m_open && m_SkillWindowStateType == DetailPage)
        {
            SwitchSkillWindowState();
            SetSkillDetailInfo();
        }
    }

    public override bool LeavePage()
    {
        var isShown = GetTrans("tipTitle") is { Active: true };
        SetActive("tipTitle", false);
        return isShown;
    }

    public override void Click(Node obj)
    {
        var words = obj.Name.Split('_');
        var (key, number) = int.TryParse(words[^1], out var last) ? (words[0], last) : (obj.Name, 0);
        switch (key)
        {
            case "bg_blk_blur" or "buttonExitSkill" when m_SkillWindowStateType == KeysPage:
                ReqUpdateEquipedSkill(_ => CloseSelf());
                break;
            case "bg_blk_blur" or "buttonExitSkill":
                GameAnalyzeSys.Instance.AddDataPacket(2102002);
                CloseSelf();
                break;
            case "btn_tip":
                SetActive("tipTitle", true);
                InitQuaTipScrollView();
                break;
            case "tipTitle":
                SetActive(obj, false);
                break;
            case "buttonLevUpAll" when m_isAllLevelUp:
                ShowTips(2610304);
                break;
            case "buttonLevUp" or "buttonLevUpAll":
                GameAnalyzeSys.Instance.AddDataPacket(key == "buttonLevUp" ? 2102101 : 2102102);
                onClickLevUpSkill(key == "buttonLevUpAll");
                break;
            case "buttonstage_Up":
                onClickQuaUpSkill();
                break;
            case "SelTabLev" or "SelTabQua":
                m_buttonGroup.ClickButton(obj);
                UpdateSkillUpState(m_bQuaUpRoot = key == "SelTabQua");
                break;
            case "btn_l" or "btn_r":
                SwitchSkill(key == "btn_l" ? -1 : 1);
                break;
            case "btn_yulan":
                OpenWindow(TarvoWindowEnum.skill_preview_ui_window, m_WeaponSkillType,
                    m_ListSkillItemData.ElementAtOrDefault(m_ChooseSkillDataIndex)?.m_SkillInfo);
                break;
            case "btn_shiyong":
                UsingSkillWay();
                break;
            case "btn_tuijian":
                ShowTips(1190);
                break;
            case "btnplan":
                HandleClickPlanBtnGroup(obj, number);
                break;
            case "wuxing":
                OpenWindow(TarvoWindowEnum.shuxingxiangke_ui_window);
                break;
            case "skill":
                onClickListSkillItem(number);
                break;
            case "equipedSkill":
                onClickEquipedSkill(number);
                break;
            case "btnpay" or "btnfree":
                UnlockVIPSkill(key == "btnpay");
                break;
        }
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_isWeaponElementOpen = ConstantsData.GetIntValue(EnumConstants.EC_WeaponElements) == 1;
        m_SkillTipRight = GetTrans("SkillTipRight");
        (m_SkillDetailRootTrans, m_SkillEquipRootTrans) = (GetTrans(m_SkillTipRight, "Unlocked"), GetTrans(m_SkillTipRight, "zhuangpei"));
        (m_SkillUpRoot, m_SkillMidRoot, m_SkillBottomRoot) = (GetTrans(m_SkillTipRight, "title"), GetTrans(m_SkillTipRight, "mid"),
            GetTrans(m_SkillTipRight, "bottom"));
        (m_switchLeftTran, m_switchRightTran) = (GetTrans("btn_l"), GetTrans("btn_r"));
        (m_buttonGroup, m_PlanBtnGroup) = (new(GetTrans(m_SkillDetailRootTrans, "Tab")), new(GetTrans(m_SkillEquipRootTrans, "plan")));
        m_SkillItemList = [.. GetTrans("skillitem")!.Children.SkipLast(1)];
        SetActive("btn_tuijian", !WrapSys.CheckIsHOSKARDebug());
        EventSys.Instance.AddHandler(Event.BagChange, OnBagChange);
    }

    private static bool IsSwitchedOff(SkillItem item) => item.m_SkillDetail!.ifVIPskill == 1 && !ConstantsData.CheckFunctionIsOn(EnumFunctionID.VIPSkill);

    private static ResBreakState? BreakState(SkillDetail row) => TableLoader.Instance.Find<ResBreakState>(row.breakState);

    private static string Stage(int advance) => TextData.GetText(StageText) + advance;

    /// <summary>The series so many places from the one shown, round and round.</summary>
    private static int SeriesAt(int offset)
    {
        var index = Book.m_DicSkillIndex;
        var place = index.FirstOrDefault(entry => entry.Value == m_WeaponSkillType).Key;
        return index.Count == 0 ? m_WeaponSkillType : index[(place + offset + index.Count) % index.Count];
    }

    private void OnBagChange()
    {
        if (m_open && m_SkillWindowStateType == DetailPage)
        {
            InitCostData(m_bQuaUpRoot);
        }
    }

    /// <summary>Shows or hides nodes below one.</summary>
    private void Show(Node? parent, bool shows, params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
        {
            SetActive(GetTrans(parent, name), shows);
        }
    }

    private void Sparkle(Node? parent) => Replay(GetTrans(parent, Gleam));

    private void SwitchSkillWindowState()
    {
        SetActive(m_SkillDetailRootTrans, m_SkillWindowStateType == DetailPage);
        SetActive(m_SkillEquipRootTrans, m_SkillWindowStateType == KeysPage);
    }

    private void SetSkillDetailInfo()
    {
        Book.RefreshDicSkillIndex();
        m_WeaponSkillType = m_WeaponSkillType == 0 ? EquipSys.Instance.GetCurMainWeaponSet() : m_WeaponSkillType;
        m_isAllLevelUp = false;
        m_EquipedSkills.Clear();
        ShowSeries();
    }

    private void SwitchSkill(int offset)
    {
        m_WeaponSkillType = SeriesAt(offset);
        ShowSeries();
    }

    private void ShowSeries()
    {
        InitButtonExchangeWeapon();
        GetWeaponSkillItems();
        SetChoseItemData();
        InitSkillItemTrans();
        UpdateSkillTipTopData();
        UpdateSkillUpState(m_bQuaUpRoot);
        InitQuaTipData();
        SetTabRedpoint();
    }

    private void GetWeaponSkillItems()
    {
        m_ListSkillItemData.Clear();
        m_ListSkillItemData.AddRange(
            from first in TableLoader.Instance.All<SkillDetail>()
            where first.NeedWeapon == m_WeaponSkillType && first.stage == 0
            let learnt = Book.GetSkillInfoById(first.ID)
            let row = PSkillSys.GetSkillDetailTableData(first.ID + (learnt?.adv ?? 0)) ?? first
            orderby row.order
            select new SkillItem
            {
                m_SkillInfo = learnt ?? new() { id = first.ID, lev = 1 },
                m_SkillDetail = row,
                m_strIcon = row.icon,
                m_Index = row.order,
                m_bIsLock = learnt == null,
            });
    }

    private void SetChoseItemData()
    {
        m_ChooseSkillDataIndex = m_ChooseSkillDataIndex < m_ListSkillItemData.Count ? m_ChooseSkillDataIndex : 0;
        m_SkillItemData = m_ListSkillItemData.ElementAtOrDefault(m_ChooseSkillDataIndex);
        m_ListSkillItemData.ForEach(item => item.m_bIfClicked = item == m_SkillItemData);
    }

    private void InitSkillItemTrans()
    {
        foreach (var (i, node) in m_SkillItemList.Index())
        {
            SetActive(node, i < m_ListSkillItemData.Count);
            if (i < m_ListSkillItemData.Count)
            {
                InitSkillItem(node, i);
            }
        }
    }

    private void InitSkillItem(Node node, int i)
    {
        var item = m_ListSkillItemData[i];
        var (row, isOff) = (item.m_SkillDetail!, IsSwitchedOff(item));
        var isOwned = !isOff && !item.m_bIsLock;
        node.Name = $"skill_{i}";
        LoadUISprite(GetTrans(node, "ico"), row.icon);
        SetGray(GetTrans(node, "ico"), !isOwned, false);
        SetLabel(GetTrans(node, "label"), isOff ? TextData.GetText(3300013) : GetSkillColor(row.stage) + row.Name);
        SetGray(GetTrans(node, "label"), isOff, false);
        SetColor(GetTrans(node, "que"), HexToColor(QualityColors.Skills.Hex(row.stage)));
        SetLabel(GetTrans(node, "lv_label"), item.m_SkillInfo!.lev);
        Show(node, !isOff, "ico", "que");
        Show(node, !isOwned, "lock");
        Show(node, isOwned, "lv_label");
        var canGrow = isOwned ? Book.CheckIfCanLevUpSkill(item) || Book.CheckIfQuaUpLevelReach(item) : !isOff && Book.CanTakeAsPatron(row);
        Show(node, canGrow && m_SkillWindowStateType == DetailPage, "redPoint");
        Show(node, false, "zhuang", "zhian", Gleam);
        Show(node, i == m_ChooseSkillDataIndex && m_SkillWindowStateType == DetailPage, "select");
        Show(node, Book.CheckSkillIsEquiped(item, m_WeaponSkillType), "equipped");
    }

    private void onClickListSkillItem(int n)
    {
        if (m_ListSkillItemData.ElementAtOrDefault(n) is not { } item || IsSwitchedOff(item))
        {
            return;
        }
        if (item.m_bIsLock && item.m_SkillDetail!.Levellocked > HeroLevel)
        {
            ShowTips(2610312, $"{item.m_SkillDetail.Levellocked}");
        }
        if (m_SkillWindowStateType == KeysPage)
        {
            PutOnKey(n);
            return;
        }
        m_SkillItemList.ForEach(node => Show(node, node == m_SkillItemList[n], "select"));
        Choose(n);
        UpdateSkillUpState(m_bQuaUpRoot);
    }

    private void Choose(int n)
    {
        m_ChooseSkillDataIndex = n;
        SetChoseItemData();
        InitQuaTipData();
        SetTabRedpoint();
    }

    private void InitButtonExchangeWeapon()
    {
        SetBtnRedPoint(m_switchLeftTran, -1);
        SetBtnRedPoint(m_switchRightTran, 1);
    }

    private void SetBtnRedPoint(Node? arrow, int offset)
    {
        SetActive(arrow, Book.m_DicSkillIndex.Count > 1);
        // Each answers for its half of the ring.
        Show(arrow, Enumerable.Range(1, Book.m_DicSkillIndex.Count / 2).Any(step => Book.CheckRedPointByType(SeriesAt(offset * step))), "redPoint");
    }

    private void UpdateSkillTipTopData()
    {
        var (top, series) = (GetTrans("SkillTipTop"), PSkillSys.GetSkillWeaponSeries(m_WeaponSkillType));
        m_iSkillPoints = Book.GetCurWeaponSkillsPoints(m_WeaponSkillType);
        var level = Book.GetWeaponMainLevel(m_WeaponSkillType, m_iSkillPoints);
        if (PSkillSys.GetSkillWeaponTypePointData(new() { id = m_WeaponSkillType, level = level }) is { } award)
        {
            var isFull = level >= PSkillSys.HighestSeriesLevel;
            LoadUISprite(GetTrans(top, "wuxing"), series?.elementIcon);
            Show(top, m_isWeaponElementOpen, "wuxing");
            SetLabel(GetTrans(top, "barValue"), isFull ? "MAX" : $"{m_iSkillPoints}/{award.needpoints}");
            SetSlider(GetTrans(top, "ProgressBar"), isFull ? 1 : (float)m_iSkillPoints / award.needpoints);
            SetLabel(GetTrans("CurrentBuff", "level"), level);
            if (TableLoader.Instance.Find<ResBuff>(award.rewardbuff) is { } buff)
            {
                SetLabel(GetTrans("CurrentBuff", "buffText"), buff.remark);
            }
        }
        if (series != null)
        {
            SetLabel(GetTrans(top, "name"), series.WeaponName);
            LoadUISprite(GetTrans(top, "wuqi"), series.detail_icon);
        }
    }

    private void SetTabRedpoint()
    {
        Show(GetTrans("SelTabQua"), Book.CheckIfQuaUpLevelReach(m_SkillItemData), "redPoint");
        Show(GetTrans("SelTabLev"), Book.CheckIfCanLevUpSkill(m_SkillItemData), "redPoint");
    }

    /// <summary>Lists the advances that lie ahead.</summary>
    private void InitQuaTipData()
    {
        const int MostAhead = 6;
        m_QuaTipData.Clear();
        m_QuaTipData.AddRange(Enumerable.Range((m_SkillItemData?.m_SkillDetail?.ID ?? 0) + 1, MostAhead).Select(PSkillSys.GetSkillDetailTableData)
            .OfType<SkillDetail>()
            .Where(row => row.breakState == 0 || (ConstantsData.CheckFunctionIsOn(LimitBreakFunction) && HeroLevel >= (BreakState(row)?.openLevel ?? 0))));
        SetActive("btn_tip", m_QuaTipData.Count > 0);
    }

    private void InitQuaTipScrollView()
    {
        m_ScrollViewQuaTip ??= new(GetTrans("tipScrollView"), [new(GetTrans("quaTip")!, new(0, 15), 1)], ScrollViewDirection.SVD_Vertical, isSelfAdapt: true,
            panelDepth: 100);
        m_ScrollViewQuaTip.GetScrollView([new(0, m_QuaTipData.Count, (node, i) =>
        {
            var row = m_QuaTipData[i];
            var gain = PSkillSys.GetSkillDetailTableData(row.ID - row.stage) is { } first ? $"   [9be07a]{StageGain(row, first)}" : "";
            SetLabel(GetTrans(node, "label"), $"{Stage(row.stage)}（{TextData.GetText(3242)}{row.Levellocked}）{gain}");
            SetLabel(GetTrans(node, "label2"), row.Describes);
        })]);
        m_ScrollViewQuaTip.ResetScrollView(true);
    }
}
