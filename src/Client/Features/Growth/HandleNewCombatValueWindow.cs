namespace Client;

/// <summary>The hero's power by its parts: the parts with their grades on the left, the ways to raise the chosen one on the right.</summary>
public sealed class HandleNewCombatValueWindow : WindowRoot
{
    private const string m_btnGroupScrollItemName = "newzdl_btn", m_itemScrollItemName = "strongItem";

    private static readonly Vector2 m_btnGroupScrollScale = new(202, 74), m_itemScrollScale = new(760, 96);
    private static readonly string[] s_letters = ["letterC", "letterB", "letterA", "letterS", "letterSSS"];

    private TarvoScollView? m_btnGroupScrollview, m_itemScrollView;
    private Node m_btnGroupScrollItem = null!, m_itemScrollItem = null!;
    private Color m_itemScrollItemBtnTitleEffectColor;
    private TarvoButtonGroup? m_btnGroup;
    private StrengthenSystem m_SelectedSystem;
    private int m_btnGroupCount;
    private List<SysSimpleData> m_dataList = [];
    private List<GoStronger> m_currentSubSystem = [];

    protected override bool IsFullCoverage => true;

    private static CMoneyNotEnoughSys Ways => CMoneyNotEnoughSys.Instance;

    protected override void Opened(int state)
    {
        const int Opened = 3305101;
        GameAnalyzeSys.Instance.AddDataPacket(Opened);
        m_SelectedSystem = (StrengthenSystem)state;
        InitWindowDetail();
    }

    public override void Click(Node obj)
    {
        const int Closed = 3305102, WentAhead = 3305103, SuppliesState = 2;
        switch (obj.Name)
        {
            case "btn_close":
                GameAnalyzeSys.Instance.AddDataPacket(Closed);
                CloseSelf();
                break;
            case "ziyuan":
                CloseSelf(animated: false);
                Ways.SetStrongWindowState(SuppliesState);
                OpenWindow(TarvoWindowEnum.ResourceGuide_ui_window);
                break;
            case "btn_goahead" when obj.Parent is { } cell:
                GameAnalyzeSys.Instance.AddDataPacket(WentAhead);
                OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(m_currentSubSystem[NumberOf(cell)].go_ahead);
                break;
            case var name when name.Contains(m_btnGroupScrollItemName):
                HandleBtnGroupClick(obj);
                break;
        }
    }

    public void WindowFxManager(int id) { }

    public void WindowSoundManager(int id) { }

    public void WindowAnimManager(int id) { }

    protected override void PreCreateWindow()
    {
        base.PreCreateWindow();
        RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_btnGroupScrollItem, m_itemScrollItem) = (Template(m_btnGroupScrollItemName), Template(m_itemScrollItemName));
        m_btnGroupCount = Ways.GetSysNum();
        m_itemScrollItemBtnTitleEffectColor = GetTrans(GetTrans(m_itemScrollItem, "btn_goahead"), "label")?.Get<Label>()?.EffectColor ?? default;
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshNewCombatValueWindow, OnPower);
    }

    private static Node Template(string name) => (Node)ResourceMgr.InitAsset(RessType.RT_UIItem, name, RessStorgeType.RST_Never)!;

    private static int NumberOf(Node cell) => int.Parse(cell.Name.Split('_')[0]);

    private static string NewZdlBtnNameForSystem(StrengthenSystem system) => $"{(int)system}_{m_btnGroupScrollItemName}";

    private static bool IsLocked(int function) => function != 0 && CAccMgr.Instance.Level < OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(function);

    private static int? ScoreOf(StrengthenSystem system) => system switch
    {
        StrengthenSystem.Equipment => CombatValue.GetTotalNewEquipCombat(),
        StrengthenSystem.Card => CombatValue.GetCurrentUseCardTeamCombat() + CombatValue.GetTotalPhalanxCombat(),
        StrengthenSystem.Pet => CombatValue.GetTotalPetCombat(),
        StrengthenSystem.Gem => CombatValue.GetTotalFuWenCombat(),
        StrengthenSystem.Ornament => CombatValue.GetTotalEquipCombat(),
        StrengthenSystem.Cloth => CombatValue.GetClothesCombat(),
        StrengthenSystem.Skill => CombatValue.GetTotalAttSkillCombatValue(CombatValue.CombatValueType.AttackCombat),
        StrengthenSystem.Artifact => CombatValue.GetTotalArtifactCombat(),
        _ => null,
    };

    private static CombatValue.EnumCombatGrade? GradeOf(StrengthenSystem system) => system switch
    {
        StrengthenSystem.Equipment => CombatValue.GetNewEquipCombatGrade(),
        StrengthenSystem.Card => CombatValue.GetCardCombatGrade(),
        StrengthenSystem.Pet => CombatValue.GetPetCombatGrade(),
        StrengthenSystem.Gem => CombatValue.GetFuWenCombatGrade(),
        StrengthenSystem.Ornament => CombatValue.GetEquipmentsCombatGrade(),
        StrengthenSystem.Cloth => CombatValue.GetClothesCombatGrade(),
        StrengthenSystem.Skill or StrengthenSystem.Phalanx => CombatValue.EnumCombatGrade.ECG_A,
        StrengthenSystem.Artifact => CombatValue.GetArtifactCombatGrade(),
        _ => null,
    };

    private void InitWindowDetail()
    {
        UpdateTotalFightPower();
        InitBtnGroup();
        RefreshRightScrollView();
    }

    private void UpdateTotalFightPower() => SetLabel(GetTrans("zdl", "label_zdl"), $"[b]{CombatSys.Instance.GetNetCombatValue()}");

    private void InitBtnGroup()
    {
        m_btnGroupScrollview ??= new(GetTrans("left", "BtnScrollView"), m_btnGroupScrollItem, m_btnGroupScrollScale, ScrollViewDirection.SVD_Vertical);
        m_dataList = Ways.GetSysSimpleDataList();
        var cells = m_btnGroupScrollview.GetScrollView(m_btnGroupCount, true);
        if (m_SelectedSystem == 0 && m_dataList.Count > 0)
        {
            m_SelectedSystem = m_dataList[0].sysID;
        }
        foreach (var (cell, system) in cells.Zip(m_dataList))
        {
            NewZdlBtnBindData(cell, system);
        }
        m_btnGroup = new(m_btnGroupScrollview.GetParentTrans());
    }

    private void NewZdlBtnBindData(Node cell, SysSimpleData system)
    {
        var isLocked = IsLocked(system.sysOpenLevelID);
        cell.Name = NewZdlBtnNameForSystem(system.sysID);
        NewZdlBtnReloadSysCombatGrade(cell, isLocked ? null : system.sysID);
        SetActive(GetTrans(cell, "locked"), isLocked);
        SetActive(GetTrans(cell, "unlocked"), !isLocked, false);
        SetLabel(GetTrans(cell, "name"), system.sysName);
        ShowSelected(cell, system.sysID == m_SelectedSystem);
    }

    private void ShowSelected(Node? cell, bool isSelected)
    {
        SetActive(GetTrans(cell, "selected"), isSelected);
        SetActive(GetTrans(cell, "unSelected"), !isSelected);
    }

    /// <summary>No letter shows for a system that is locked, or that nobody rates.</summary>
    private void NewZdlBtnReloadSysCombatGrade(Node? cell, StrengthenSystem? system)
    {
        var shown = system is { } id && GradeOf(id) is { } grade ? s_letters[(int)grade] : "";
        foreach (var letter in s_letters)
        {
            GetTrans(GetTrans(cell, "unlocked"), letter)?.SetActive(letter == shown);
        }
    }

    private void HandleBtnGroupClick(Node cell)
    {
        if ((StrengthenSystem)NumberOf(cell) is var system && system == m_SelectedSystem)
        {
            return;
        }
        ShowSelected(GetTrans("left", NewZdlBtnNameForSystem(m_SelectedSystem)), false);
        ShowSelected(cell, true);
        m_SelectedSystem = system;
        RefreshRightScrollView();
    }

    private void RefreshRightScrollView()
    {
        var function = Ways.GetFunctionAdvanceForStrengthenSystem((int)m_SelectedSystem);
        var isLocked = IsLocked(function);
        SetActive("right", !isLocked);
        SetActive("hint", isLocked);
        if (isLocked)
        {
            SetTitle(0);
            SetLabel(GetTrans("hint"), TextData.GetText(EnumText.ET_FromLevelOf, $"{OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(function)}"));
            return;
        }
        UpdateFightPowerForSystem();
        m_itemScrollView ??= new(GetTrans("right", "ItemScrollView"), m_itemScrollItem, m_itemScrollScale, ScrollViewDirection.SVD_Vertical);
        m_currentSubSystem = Ways.GetSysList((int)m_SelectedSystem);
        foreach (var (i, cell) in m_itemScrollView.GetScrollView(m_currentSubSystem.Count, true).Index())
        {
            RightBtnDataBinding(cell, i);
        }
    }

    private void SetTitle(int score)
    {
        const int TitleText = 171401;
        SetLabel(GetTrans("label_title"), TextData.GetText(TitleText, Ways.GetSysName((int)m_SelectedSystem), $"{score}"));
    }

    private void UpdateFightPowerForSystem()
    {
        if (ScoreOf(m_SelectedSystem) is { } score)
        {
            SetTitle(score);
        }
        else
        {
            SetLabel(GetTrans("label_title"), Ways.GetSysName((int)m_SelectedSystem));
        }
    }

    private void RightBtnDataBinding(Node cell, int i)
    {
        var row = m_currentSubSystem[i];
        cell.Name = $"{i}_{m_itemScrollItemName}";
        SetSprite(GetTrans(cell, "ico"), row.icon);
        SetLabel(GetTrans(cell, "title"), row.text);
        SetLabel(GetTrans(cell, "describe"), row.describtion);
        SetLabel(GetTrans(cell, "tips"), "");
        var (button, isKnown) = (GetTrans(cell, "btn_goahead"), OpenFunctionAdvanceSys.Instance.GetFunctionByID(row.go_ahead) != null);
        SetGray(button, !isKnown);
        GetTrans(button, "label")?.Get<Label>()?.EffectColor = isKnown ? m_itemScrollItemBtnTitleEffectColor : new(24 / 255f, 24 / 255f, 24 / 255f);
    }

    private void OnPower()
    {
        UpdateTotalFightPower();
        if (m_btnGroupScrollview != null)
        {
            UpdateFightPowerForSystem();
            NewZdlBtnReloadSysCombatGrade(GetTrans("left", NewZdlBtnNameForSystem(m_SelectedSystem)), m_SelectedSystem);
        }
    }
}
