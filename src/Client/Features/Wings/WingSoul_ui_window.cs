using SoulState = Client.WingSoulSys.WingSoulState;

namespace Client;

/// <summary>The souls of wings: the series at the left, the hero in the middle, the chosen soul at the right.</summary>
public sealed partial class WingSoul_ui_window : WindowRoot
{
    private Node? m_scrollRoot, m_wingItem, m_attrRoot, m_attrItem;
    private TarvoLimitScrollView? m_wingScrollView, m_attrScrollView;
    private readonly Vector2 m_wingItemScale = new(188, 80), m_attrItemScale = new(340, 267);
    private List<int> m_wingList = [];
    private int m_curSelectWingIndex;

    /// <summary>The soul; 0 until one is chosen.</summary>
    private int m_curSelectWingGradeIndex;

    private List<WingSoul>? m_wingSoulDataList;

    /// <summary>The souls that the list of details shows.</summary>
    private List<WingSoul> m_wingAttr = [];

    /// <summary>The series for which the soul was chosen.</summary>
    private int m_shownIndex = -1;

    private static WingSoulSys Souls => WingSoulSys.Instance;

    private int Series => m_wingList.ElementAtOrDefault(m_curSelectWingIndex);

    private int Grade => m_curSelectWingGradeIndex;

    public override void InitParams(object? parameters)
    {
        base.InitParams(null);
        m_curSelectWingIndex = parameters as int? ?? WingSys.Instance.GetEnterUISelectIndex();
    }

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, true, true, false, -1);
        base.InitWindow(open, state);
        if (open)
        {
            m_wingList = WingSys.Instance.GetWingSeriesList();
            HandleClickWingItem(m_curSelectWingIndex);
        }
        else
        {
            SetActive(Sparks, false);
            m_useItemNum = 0;
        }
    }

    public override void HandleWidgetPressed(PressRecord pressObj) => ShowHeldTip(pressObj.Node, true);

    public override void HandleWidgetRelease(PressRecord pressObj) => ShowHeldTip(pressObj.Node, false);

    public override void Click(Node obj)
    {
        var act = obj.Name switch
        {
            "btn_detail" => OnClickDetialBtn,
            "btn_change" => OnClickChangSkillBtn,
            "btn_qianghua" => OnClickStrengthBtn,
            "btn_reduce" => OnClickReduceBtn,
            "btn_plus" => OnClickPlusBtn,
            "btn_max" => OnClickMaxNumBtn,
            "dingxiangBtn" => OnClickDingxiangBtn,
            "attrCloseBg" => () => SetActive("attributeTip", false),
            "btn_zhuangpei" => OnClickZhuangPeiBtn,
            "btn_unlock" => OnClickUnlockSkillBtn,
            "CSBtn_close" or "CSBg2" => OnClickCSBg,
            _ => Numbered("wingItem_", HandleClickWingItem) ?? Numbered("tap", HandleClickGradeItem) ?? Numbered("skill", HandleClickAttrItem)
                ?? Numbered("sKill", HandleClickSkillItem),
        };
        act?.Invoke();

        Action? Numbered(string prefix, Action<int> handle) =>
            obj.Name.StartsWith(prefix, StringComparison.Ordinal) && int.TryParse(obj.Name.AsSpan(prefix.Length), out var number) ? () => handle(number) : null;
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");

    protected override void CreateWindow()
    {
        base.CreateWindow();
        var events = EventSys.Instance;
        events.AddHandler(Event.WingSoulStrengthSucc, OnSuccess);
        events.AddHandler(Event.WingSoulStrengthFail, OnMiss);
        events.AddHandler(Event.RefreshWingSoulUI, OnChange);
        events.AddHandler(Event.RefreshWingSoulSkillUI, OnSkillChange);
        events.AddHandler(Event.BagChange, OnChange);
    }

    private void ShowHeldTip(Node held, bool isShown)
    {
        if (held.Name is "help" or "curSkillItem")
        {
            SetActive(held.Name == "help" ? GetTrans("right", "tip") : GetTrans("middle", "SkillTip"), isShown);
        }
    }

    private void HandleClickWingItem(int index)
    {
        SetWingData(index);
        RefreshUI();
    }

    private void SetWingData(int index)
    {
        var isSame = index == m_shownIndex && Grade > 0;
        m_shownIndex = m_curSelectWingIndex = index;
        m_wingSoulDataList = Souls.GetWingSoulDataByIdType(Series);
        if (!isSame && WingSys.Instance.GetWingByType(Series) is { } wing)
        {
            var grade = (wing.m_isWear ? WingSys.Instance.curWearWingID : wing.m_wingID) / 100 % 100;
            m_curSelectWingGradeIndex = Enumerable.Range(1, grade).Reverse().Where(lower => Souls.GetWingSoulState(Series, lower) == SoulState.Unlocked)
                .FirstOrDefault(grade);
        }
    }

    private void RefreshUI()
    {
        RefreshWingList();
        if (GetTrans("middle", "PlayerControl") is { } stand)
        {
            InitPlayerAndWingModel(-1, -1, WingSys.GetWingKeyID(Series, Grade, 0), stand, RessStorgeType.RST_Never, null, true, 0, 1, 1, "");
            stand.FindDeep("Player")?.Get<Animator>()?.RootMotion = false;
        }
        SetLabel(GetTrans("zdl", "label_zdl"), m_wingSoulDataList?.Sum(soul => GradeScore(soul.adv)) ?? 0);
        for (var grade = 1; grade <= WingSoulSys.Grades; grade++)
        {
            SetGradeTab(GetTrans("tap" + grade), grade);
        }
        SetCostShow();
        SetCurEquipSkill();
    }

    private void RefreshWingList()
    {
        m_wingList = WingSys.Instance.GetWingSeriesList();
        (m_scrollRoot, m_wingItem) = (GetTrans("cardScrollView"), GetTrans("item_root"));
        m_wingScrollView ??= MakeList(m_scrollRoot, m_wingItem, SetWingItem, m_wingItemScale, 8);
        m_wingScrollView?.InitItemCount(m_wingList.Count, false);
    }

    private static TarvoLimitScrollView? MakeList(Node? root, Node? item, InitItemCall fill, Vector2 size, int seen)
    {
        if (root == null || item == null)
        {
            return null;
        }
        var list = TarvoLimitScrollView.GetOrAddLimitScr(root);
        list.Init(root, item, fill, null, null, size, new(1, seen), LimitScrollViewDirection.SVD_Vertical);
        item.SetActive(false);
        return list;
    }

    private int GradeScore(int grade) =>
        m_wingSoulDataList?.ElementAtOrDefault(grade - 1)?.attr_level.Sum(level => Souls.GetGetWingSoulCfg(Series, grade, level)?.score ?? 0) ?? 0;

    private void SetGradeTab(Node? tab, int grade)
    {
        var state = Souls.GetWingSoulState(Series, grade);
        SetActive(tab?.Find("lock"), state == SoulState.Locked);
        SetActive(tab?.Find("unlock"), state == SoulState.UnlockEnable);
        foreach (var (name, isShown) in new[] { ("select", grade == Grade), ("unselect", grade != Grade) })
        {
            SetActive(tab?.Find(name), isShown && state == SoulState.Unlocked);
            if (m_wingSoulDataList?.ElementAtOrDefault(grade - 1) is { } soul)
            {
                SetLabel(tab?.Find(name)?.Find("label2"), soul.attr_level.Sum() + "/100");
            }
        }
    }

    private void SetWingItem(Node cell, int index)
    {
        const int NotOwnedText = 2619021;
        cell.Name = "wingItem_" + index;
        var series = m_wingList.ElementAtOrDefault(index);
        if (WingSys.Instance.GetWingByType(series) is not { } wing)
        {
            return;
        }
        if (wing.m_resWing is { } row)
        {
            var head = cell.Find("headRoot");
            SetSprite(head?.Find("ico_pic"), row.Icon);
            SetCardQulity(head?.Find("level"), row.Quality);
            SetActive(head?.Find("lock"), wing.m_isLocked);
            SetLabel(cell.Find("lab_name"), WingSys.Instance.GetWingNameByWingID(wing.m_wingID, false));
            SetActive(cell.Find("chuandai"), wing.m_isWear);
            SetLabel(cell.Find("lab_state"),
                wing.m_isUnlocked ? GetCardColorByQuality(row.Quality) + WingSys.GradeText(wing.m_grade) : TextData.GetText(NotOwnedText));
        }
        SetActive(cell.Find("select"), index == m_curSelectWingIndex);
        SetActive(cell.Find("redPoint"), Souls.CheckWingSoulCanActiveByWingId(series) || Souls.CheckWingSoulSkillCanActiveByWingId(series));
    }

    private void HandleClickGradeItem(int grade)
    {
        switch (Souls.GetWingSoulState(Series, grade))
        {
            case SoulState.Locked:
                ShowTips(EnumText.ET_WING_SOUL_NOT_ENOUGH_TIPS);
                break;
            case SoulState.UnlockEnable:
                m_curSelectWingGradeIndex = grade;
                Souls.ReqActiveWingSoul(Series, grade);
                break;
            default:
                m_curSelectWingGradeIndex = grade;
                RefreshUI();
                break;
        }
    }

    private void OnClickDetialBtn() => InitWingAttrScrollView();

    private void InitWingAttrScrollView()
    {
        m_wingAttr = m_wingSoulDataList?.FindAll(soul => soul is { if_activate: true, adv: > 0 }) ?? [];
        if (m_wingAttr.Count == 0)
        {
            ShowTips(EnumText.ET_WING_SOUL_NOT_ENOUGH_TIPS);
            return;
        }
        SetActive("attributeTip", true);
        (m_attrRoot, m_attrItem) = (GetTrans("attributeTip", "scorr"), GetTrans("attributeTip", "attributeItem"));
        m_attrScrollView ??= MakeList(m_attrRoot, m_attrItem, SetAttrItem, m_attrItemScale, 3);
        m_attrRoot?.Get<Panel>()?.Depth = GetTrans("attributeTip")!.Get<Panel>()!.Depth + 1;
        m_attrScrollView?.InitItemCount(m_wingAttr.Count, true);
    }

    private void SetAttrItem(Node row, int index)
    {
        const int LevelText = 6245003, SoulNames = 6245020;
        SetActive(row, index < m_wingAttr.Count);
        if (m_wingAttr.ElementAtOrDefault(index) is not { } soul)
        {
            return;
        }
        foreach (var (i, level) in soul.attr_level.Index())
        {
            if (Souls.GetGetWingSoulCfg(Series, soul.adv, level)?.attr.ElementAtOrDefault(i) is { } attribute && row.Find("label" + (i + 1)) is { } line)
            {
                SetLabel(line.Find("lab_attribute"), $"{attribute.txt}+{attribute.value}");
                SetLabel(line.Find("lab_level"), $"{TextData.GetText(LevelText)}+{level}");
                SetSprite(line.Find("ico"), attribute.icon);
            }
        }
        SetLabel(row.Find("lab_name"), TextData.GetText(SoulNames + soul.adv));
    }

    private void OnSuccess(WingSoulStrength result) => OpenWindow(TarvoWindowEnum.WingSoulSuccess_ui_window, 0, result);

    private void OnMiss()
    {
        if (GetTrans("qianghuashibai") is not { } sign)
        {
            return;
        }
        sign.SetActive(true);
        foreach (var tween in new Tween[] { sign.GetOrAdd<TweenAlpha>(), sign.GetOrAdd<TweenPosition>(), sign.GetOrAdd<TweenScale>() })
        {
            tween.Restart();
        }
    }

    private void OnChange()
    {
        if (m_open)
        {
            HandleClickWingItem(m_curSelectWingIndex);
        }
    }
}
