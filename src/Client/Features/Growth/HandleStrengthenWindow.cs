namespace Client;

/// <summary>How strong the hero is for his level, what that earns him, and where to grow: the features rated, and the ways of each.</summary>
public sealed partial class HandleStrengthenWindow : WindowRoot
{
    private const int Grades = 4, Daily = 5, Ready = 1, Taken = 2;
    private const int AtYourLevelText = 2612314;

    private static readonly Vector2 m_targetSize = new(236, 62), m_indexSize = new(236, 48), m_itemFixSize = new(249, 261), m_itemSize = new(745, 120);

    /// <summary>The hooks of rewards that were taken before are not drawn anew.</summary>
    private bool isFirstOpen = true;
    private bool isTipShowed, isLittleTipsShowed;

    private List<int> m_grade_list = [];
    private int[] m_combats = [];
    private int m_cur_menuItem = -1, m_cur_selectItem = -1;

    /// <summary>The present group shows its targets.</summary>
    private bool isOpen;
    private MenuScrollView? m_targetScollView;
    private TarvoLimitScrollView? m_rightFixScrollView, m_rightScrollView;
    private List<GoStronger> m_OpenRightFixItemList = [], m_RightItemList = [];

    protected override bool IsFullCoverage => true;

    private static StrengthenSys Strength => StrengthenSys.Instance;

    private static int Power => CombatSys.Instance.GetNetCombatValue();

    protected override void Opened(int state)
    {
        isTipShowed = isLittleTipsShowed = false;
        SetActive("tip", false);
        SetActive("itemtips", false);
        InitWindowDetail();
    }

    protected override void Closed(int state)
    {
        SetActive("tip", isTipShowed = false);
        SetActive("itemtips", isLittleTipsShowed = false);
    }

    public override void Click(Node obj)
    {
        if (isTipShowed)
        {
            ShowTip();
            return;
        }
        if (isLittleTipsShowed)
        {
            ShowLittleTip(obj, 0);
            return;
        }
        switch (obj.Name)
        {
            case "gradeIco":
                ShowTip();
                break;
            case "right1btn":
                GoTo(m_OpenRightFixItemList, obj);
                break;
            case "btn":
                GoTo(m_RightItemList, obj);
                break;
            case var name when name.Contains("menu_") && NumberIn(obj) is { } group:
                TabChange(group);
                break;
            case var name when name.Contains("item_") && NumberIn(obj) is { } target:
                SelectTarget(target);
                break;
            case var name when name.Contains("reward_") && NumberIn(obj) is >= 1 and <= Daily and var slot:
                ClickReward(obj, slot);
                break;
        }
    }

    public void RefreshGradeUI()
    {
        (m_combats, m_grade_list) = (Strength.combats, Strength.m_grade_list ?? []);
        SetTitleRewardUI();
        UpdateTitleUI();
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.RedPoint_Strengthen_Grade, OnGrades);
        EventSys.Instance.AddHandler(Event.UI_Msg_CloseWindow, OnWindowClosed);
    }

    private static int? NumberIn(Node node) => int.TryParse(node.Name.Split('_')[^1], out var number) ? number : null;

    /// <summary>What a row goes ahead to is a function in the list of powers; only what is none is for the window.</summary>
    private static void GoTo(List<GoStronger> rows, Node button)
    {
        var functions = OpenFunctionAdvanceSys.Instance;
        if (button.Parent is { } cell && NumberIn(cell) is { } index && rows.ElementAtOrDefault(index) is { } row)
        {
            functions.TryOpenWindowForFunctionId(row.openfunctionadvandedID, functions.GetFunctionByID(row.go_ahead) == null ? row.go_ahead : 0);
        }
    }

    private static void SetQualityOf(int item, Node? frame) => SetQulity(frame, TableLoader.Instance.Find<ResItem>(item)?.quality ?? 1);

    private void OnGrades()
    {
        if (m_open)
        {
            RefreshGradeUI();
        }
    }

    private void OnWindowClosed()
    {
        if (m_open)
        {
            RefreshWindow();
        }
    }

    private void InitWindowDetail()
    {
        RefreshGradeUI();
        m_targetScollView?.m_scrollView.ResetCameraPos();
        (m_cur_menuItem, m_cur_selectItem, isOpen) = (-1, -1, false);
        InitTargetList(0, true);
        RefreshWindow();
    }

    private void UpdateTitleUI()
    {
        SetLabel(GetTrans("zdl", "label_zdl"), $"[b]{Power}");
        SetLabel(GetTrans("section", "label1"), TextData.GetText(AtYourLevelText));
        SetLabel(GetTrans("section", "lv"), Strength.QuJian(CombatValue.m_playerLv));
        SetLabel(GetTrans("grade", "label1"), Strength.Pingfen(Power));
    }

    private int StateOf(int slot) => m_grade_list.ElementAtOrDefault(slot - 1);

    private void SetTitleRewardUI()
    {
        for (var slot = 1; slot <= Daily; slot++)
        {
            var (root, state) = (GetTrans("reward", $"grade_{slot}"), StateOf(slot));
            var normal = GetTrans(root, "normal");
            SetActive(GetTrans(root, "fx_huoyue_tishi"), slot != Daily && state == Ready);
            SetActive(GetTrans(normal, "quality"), true);
            if (slot == Daily)
            {
                SetActive(GetTrans(root, "fx_bianqiang_meiri"), state == Ready);
                SetActive(GetTrans(root, "redPoint"), state == Ready);
                SetItemIcon(normal, "ico", "quality", ConstantsData.GetIntValue((int)EnumConstants.Strengthen_Daily_ID), 1);
            }
            else
            {
                SetGrade(root, normal, slot);
            }
            SetActive(GetTrans(normal, "hook"), state == Taken);
            if (state == Taken && isFirstOpen)
            {
                GetTrans(normal, "hook1")?.GetAllBelow<Tween>(withInactive: true).ForEach(tween => tween.Enabled = false);
            }
        }
        isFirstOpen = false;
    }

    private void SetGrade(Node? root, Node? normal, int slot)
    {
        const float Enlarged = 1.3846f, BarLength = 113;
        var word = TextData.GetText(EnumText.ET_FirstGrade + slot - 1);
        SetLabel(GetTrans(root, "num"), word);
        GetTrans(root, "num")?.LocalScale = Vector3.One * (word == Strength.Pingfen(Power) ? Enlarged : 1);
        SetLabel(GetTrans(root, "zdl"), m_combats[slot]);
        if (CombatValue.m_rCG?.award.ElementAtOrDefault(slot - 1) is { } award)
        {
            SetSprite(GetTrans(normal, "ico"), award.icon);
            SetLabel(GetTrans(normal, "num"), GetShowNumber(award.num, 100000));
            SetQualityOf(award.id, GetTrans(normal, "quality"));
        }
        var bar = GetTrans($"progress{slot}");
        var share = (float)(Power - m_combats[slot - 1]) / Math.Max(1, m_combats[slot] - m_combats[slot - 1]);
        SetFillSprite(bar, share);
        var spark = GetTrans(bar, "fx_bianqiangi_jindutiao");
        SetActive(spark, share is >= 0 and < 1 || (share >= 1 && slot == Grades));
        spark?.LocalPosition = new((1 - Math.Clamp(share, 0, 1)) * BarLength, 0, 0);
    }

    private void ClickReward(Node obj, int slot)
    {
        const int TakenText = 61907;
        switch (StateOf(slot))
        {
            case Ready:
                SendNetRequest(
                    CS_CMD.CS_LOGIC_CMD_STRENGTHEN_REWARD_APPLY, new() { strengthenRewardApply = new() { seq = slot } }, CallbackTitleRewardApply);
                break;
            case Taken:
                ShowTips(TakenText);
                break;
            case var _ when slot != Daily:
                ShowLittleTip(obj, slot - 1);
                break;
        }
    }

    private void CallbackTitleRewardApply(SCPackage package) => Strength.GetGradeList();
}
