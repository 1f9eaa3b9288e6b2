namespace Client;

/// <summary>The skills that the collection of legend weapons teaches.</summary>
public sealed class HandleLegendWeaponSkillWindow : WindowRoot
{
    private const string ItemName = "_skillItem", MetColour = "[4be432]", UnmetColour = "[f82b2b]";
    private const int NextText = 3350070, RaiseText = 3350024, LearnText = 3350007, NeedText = 3350030;
    private const int NotYetText = 3350026, NoMoreText = 3350027;

    private readonly Dictionary<Node, int> skillTransSkillId = [], skillTransSkillIndex = [];
    private readonly Dictionary<int, Node> skillIndexSkillTrans = [];
    private readonly Dictionary<int, int> skillIndexSkillId = [];
    private TarvoLimitScrollView? scrollView;

    /// <summary>-1 until one is chosen.</summary>
    private int currentSkillIndex = -1;

    private int currentSkillId;

    protected override bool IsFullCoverage => true;

    protected override bool IsSystemWindow => true;

    private static LegendWeaponSkillSys Skills => LegendWeaponSkillSys.Instance;

    protected override void Opened(int state)
    {
        InitDetail();
        EventSys.Instance.AddHandler(Event.LegendWeaponSkillRefresh, RefreshDetail);
    }

    protected override void Closed(int state) => EventSys.Instance.RemoveHander(this);

    public override void Click(Node obj)
    {
        if (obj.Name.Contains(ItemName))
        {
            SelectSkillItem(obj);
            InitSkillScrollView();
            InitSkillDetailInfo();
        }
        else if (obj.Name == "btn_jihuo")
        {
            Grow();
        }
    }

    protected override void PreCreateWindow()
    {
        base.PreCreateWindow();
        RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");
    }

    private static bool CheckIsActive(int skillId) => skillId != 0 && Skills.IsActive(skillId);

    private static bool CheckCanActive(int skillId) =>
        Skills.LwSkillTableMgr.GetInfo(skillId) is { } row && LegendWeaponSkillSys.NeedOf(row) is var (weapons, grade)
            && LegendWeaponSys.Instance.GetSkillActiveCompelteNum(grade) >= weapons;

    private void InitDetail()
    {
        currentSkillIndex = Math.Max(currentSkillIndex, 0);
        RefreshDetail();
    }

    private void RefreshDetail()
    {
        InitSkillScrollView();
        SelectSkillItem(currentSkillIndex);
        InitSkillDetailInfo();
    }

    private void InitSkillScrollView()
    {
        if (scrollView == null && GetTrans("skillScrollViewRoot") is { } root && GetTrans("title_item") is { } cell)
        {
            scrollView = TarvoLimitScrollView.GetOrAddLimitScr(root);
            scrollView.Init(root, cell, InitItem, null, null, new(1, 3), new(2, 6), LimitScrollViewDirection.SVD_Vertical);
            cell.SetActive(false);
        }
        scrollView?.InitItemCount(Skills.LwSkillTableMgr.GetTypeList().Count);
    }

    private void InitItem(Node item, int index)
    {
        if (Skills.SkillList.GetValueOrDefault(index + 1) is not { } skill)
        {
            return;
        }
        var (isActive, canActive) = (Skills.IsActive(skill.ID), Skills.CheckSkillCanActiveById(skill.ID));
        item.Name = skill.ID + ItemName;
        SetIcon(GetTrans(item, "ico"), skill.icon);
        SetLabel(GetTrans(item, "skillName"), skill.name);
        SetActive(GetTrans(item, "lv"), Skills.IsNewSkill && isActive);
        SetLabel(GetTrans(item, "lv"), TextData.GetText(EnumText.ET_LevelInBrackets, $"{skill.level}"));
        var shown = isActive ? "label2" : canActive ? "label3" : "label1";
        Array.ForEach(["label1", "label2", "label3"], (string name) => SetActive(GetTrans(GetTrans(item, "titleName"), name), name == shown));
        SetActive(GetTrans(item, "fx_kejihuojineng"), isActive || canActive);
        SetActive(GetTrans(item, "redPoint"), isActive ? Skills.IsNewSkill && Skills.CheckSkillCanUpgradeById(skill.ID) : canActive);
        SetActive(GetTrans(item, "select"), index == currentSkillIndex);
        skillTransSkillId[item] = skill.ID;
        skillTransSkillIndex[item] = index;
        skillIndexSkillTrans[index] = item;
        skillIndexSkillId[index] = skill.ID;
    }

    private void SelectSkillItem(int index)
    {
        (currentSkillIndex, currentSkillId) = (index, skillIndexSkillId.GetValueOrDefault(index));
        foreach (var (place, item) in skillIndexSkillTrans)
        {
            SetActive(GetTrans(item, "select"), place == index);
        }
    }

    private void SelectSkillItem(Node item) => SelectSkillItem(skillTransSkillIndex.GetValueOrDefault(item));

    private void InitSkillDetailInfo()
    {
        currentSkillId = skillIndexSkillId.GetValueOrDefault(currentSkillIndex);
        if (Skills.LwSkillTableMgr.GetInfo(currentSkillId) is not { } row)
        {
            return;
        }
        var (panel, isNew, isActive) = (GetTrans("panel"), Skills.IsNewSkill, Skills.IsActive(currentSkillId));
        var (tip, next) = (GetTrans(panel, "SkillTip"), isNew && isActive ? Skills.LwSkillTableMgr.GetNextLevelSkill(row.ID) : row);
        var isTop = isNew && isActive && next == row;
        SetIcon(GetTrans(GetTrans(panel, "skillicon"), "icon"), row.icon);
        SetLabel(GetTrans(tip, "label"), row.skillDescription);
        SetLabel(GetTrans(tip, "skillName"), row.name + (isNew ? TextData.GetText(EnumText.ET_LevelInBrackets, $"{row.level}") : ""));
        SetActive(GetTrans(tip, "lv"), false);
        SetActive(GetTrans(tip, "label2"), isNew && row.nextDescription.Length > 0);
        SetLabel(GetTrans(tip, "label2"), TextData.GetText(NextText) + row.nextDescription);
        SetActive(GetTrans(tip, "yijihuo"), !isNew && isActive);
        SetActive(GetTrans(tip, "yizuigao"), isTop);
        SetLabel(GetTrans(tip, "yizuigao"), TextData.GetText(EnumText.ET_Complete));
        var button = GetTrans(tip, "jihuo");
        SetActive(button, isNew ? !isTop : !isActive);
        if (isNew)
        {
            SetLabel(GetTrans(GetTrans(button, "btn_jihuo"), "label"), TextData.GetText(isActive ? RaiseText : LearnText));
        }
        ShowNeed(button, next!);
    }

    private void ShowNeed(Node? board, LegendWeaponSkill row)
    {
        var (weapons, grade) = LegendWeaponSkillSys.NeedOf(row);
        var done = LegendWeaponSys.Instance.GetSkillActiveCompelteNum(grade);
        SetLabel(GetTrans(board, "condition"), TextData.GetText(NeedText, $"{weapons}", $"{grade}"));
        SetLabel(GetTrans(board, "complete"), (done < weapons ? UnmetColour : MetColour) + TextData.GetText(EnumText.ET_CountOf, $"{done}", $"{weapons}"));
        SetActive(GetTrans(GetTrans(board, "btn_jihuo"), "redPoint"), done >= weapons);
    }

    private void Grow()
    {
        if (CheckIsActive(currentSkillId) ? !Skills.IsNewSkill || !Skills.CheckSkillCanUpgradeById(currentSkillId) : !CheckCanActive(currentSkillId))
        {
            ShowTips(CheckIsActive(currentSkillId) ? NoMoreText : NotYetText);
            return;
        }
        (CheckIsActive(currentSkillId) ? Skills.Upgrade : (Action<int>)Skills.Active)(currentSkillId);
        RefreshDetail();
    }
}
