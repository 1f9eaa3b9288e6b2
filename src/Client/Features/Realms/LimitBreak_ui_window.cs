namespace Client;

/// <summary>A tab for each realm: what it gives, its sections with their boxes, and what to do next.</summary>
public sealed class LimitBreak_ui_window : WindowRoot
{
    private const string Menu = "menu_";
    private const int None = -1;

    private int m_currentStage = None, m_curMenuIndex = None;
    private LimitBreakSys.LimitBreakData? m_data;
    private ResBreakState? m_resData;
    private List<ResBreakStateTask> m_resList = [];
    private List<CScrollConstruct> m_ScrollViewCS = [];
    private Node? m_tabTrans;
    private TarvoScollView? m_menuScrollView;
    private TarvoLimitScrollView? m_rewardScrollView;

    protected override bool IsFullCoverage => true;

    protected override bool IsSystemWindow => true;

    private static LimitBreakSys Realms => LimitBreakSys.Instance;

    private bool IsInProgress => m_data?.stage + 1 == m_currentStage;

    private ResBreakStateTask? CurrentSection => m_resList.ElementAtOrDefault(m_data?.phase < m_resList.Count ? m_data.phase : 0);

    protected override void Opened(int state)
    {
        m_menuScrollView?.ResetScrollView(true);
        InitData();
        InitWindowDetail();
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_GA":
                HandleTaskGoAhead();
                break;
            case "btn_Ac":
                HandleTaskAccept();
                break;
            case "btn_LB":
                HandleLimitBreak();
                break;
            case "treasure_icon":
                HandleTreasureRecieve(obj);
                break;
            case var _ when TarvoUITools.NumberAfter(obj, Menu) is { } index:
                SelectMenu(index);
                break;
            case var _ when TarvoUITools.NumberAfter(obj, "step") is { } stage && stage != m_currentStage:
                (m_currentStage, m_curMenuIndex) = (stage, None);
                m_menuScrollView?.ResetScrollView(true);
                InitData();
                InitWindowDetail();
                break;
        }
    }

    public override void HandleWidgetPressed(PressRecord pressObj) => ShowHeldTip(pressObj);

    public override void HandleWidgetRelease(PressRecord pressObj) => ShowHeldTip(pressObj);

    protected override void CreateWindow()
    {
        base.CreateWindow();
        InitTrans();
        RegisterEvent();
    }

    private static void HandleLimitBreak() => Realms.SendLimitBreakReq();

    private static bool IsShown(int task) => TaskSys.Instance.GetNeedShowTask(task) != null;

    private void InitTrans()
    {
        m_tabTrans = GetTrans("StepTab", "StepAll");
        CScrollConstruct line = new(GetTrans("modle", "menu")!, new(350, 86), 1);
        m_ScrollViewCS = [line, new(GetTrans("modle", "sub_item")!, new(346, 120), 1), line];
    }

    private void RegisterEvent() => EventSys.Instance.AddHandler(Event.LimitBreakTaskComplete, OnTaskComplete);

    private void OnTaskComplete()
    {
        InitData();
        InitWindowDetail();
    }

    private void InitData()
    {
        var reached = (m_data = Realms.m_LimitBreakData)?.stage ?? 0;
        if (m_currentStage < 0)
        {
            m_currentStage = reached == 0 || Realms.GetBreakStateCfgByState(reached + 1)?.openLevel <= CAccMgr.Instance.Level ? reached + 1 : reached;
        }
        (m_resData, m_resList) = (Realms.GetBreakStateCfgByState(m_currentStage), LimitBreakSys.SectionsOf(m_currentStage));
    }

    private void InitWindowDetail()
    {
        if (!IsDestroyed && m_resData is { } realm)
        {
            RefreshTab();
            RefreshWindowLeft(realm);
            RefreshWindowCenter(realm);
            RefreshWindowRight();
        }
    }

    private void RefreshTab()
    {
        for (var stage = 1; stage <= m_tabTrans?.ChildCount; stage++)
        {
            var (tab, name) = (m_tabTrans.Find($"step{stage}"), Realms.GetBreakStateCfgByState(stage)?.stateName ?? "");
            ShowChosen(tab, stage == m_currentStage, "select", "unselect");
            SetLabel(GetTrans(GetTrans(tab, "select"), "Label"), name);
            SetLabel(GetTrans(GetTrans(tab, "unselect"), "Label"), name);
            SetActive(GetTrans(tab, "redPoint"), Realms.CheckBreakAwardByStage(stage));
        }
    }

    private void RefreshWindowLeft(ResBreakState realm)
    {
        const int AheadText = 6220004, ReachedText = 6220005;
        var (top, bottom) = (GetTrans("left", "topleft"), GetTrans("left", "bottomleft"));
        SetLabel(GetTrans(top, "title"), realm.stateorderName);
        SetLabel(GetTrans(top, "label"), TextData.GetText(m_data?.stage >= m_currentStage ? ReachedText : AheadText));
        SetSprite(GetTrans(top, "icon"), realm.stateIcon);
        SetSprite(GetTrans(bottom, "bg_banner2"), realm.showName);
        SetLabel(GetTrans(bottom, "label"), realm.showText);
        OpenMainTag(false);
    }

    private void RefreshWindowCenter(ResBreakState realm)
    {
        var bonuses = GetTrans("center", "Attr")!;
        for (var i = 0; i < bonuses.ChildCount; i++)
        {
            SetLabelActive(bonuses.Find($"label{i + 1}"),
                realm.attr.ElementAtOrDefault(i) is { } bonus ? $"{WrapSys.GetAttrNameByType(bonus.type)} {LimitBreakSys.BonusOf(bonus)}" : null);
        }
        RefreshRewardScrollView(realm);
    }

    private void RefreshRewardScrollView(ResBreakState realm)
    {
        if (m_rewardScrollView == null)
        {
            m_rewardScrollView = TarvoLimitScrollView.GetOrAddLimitScr(GetTrans("center", "reward_Root")!);
            m_rewardScrollView.Init(m_rewardScrollView.Node, GetTrans("modle", "item")!, RewardInitItem, null, null, new(340, 60), new(1, 4),
                LimitScrollViewDirection.SVD_Vertical);
        }
        m_rewardScrollView.ShowCells(realm.unlock.Count, realm);
    }

    private void RewardInitItem(Node line, int index)
    {
        var unlock = m_resData?.unlock.ElementAtOrDefault(index);
        line.Name = $"reward_{index}";
        SetLabel(GetTrans(line, "num"), index + 1);
        SetLabel(line.Find("label"), unlock?.text);
        SetActive(GetTrans(line, "tag"), unlock?.tip.Length > 0);
        SetLabel(GetTrans(GetTrans(line, "tips"), "label"), unlock?.tip);
        SetActive(GetTrans(line, "tips"), false);
    }

    private void RefreshWindowRight()
    {
        RefreshMenuScrollView();
        RefreshBtnArea();
    }

    private void RefreshMenuScrollView()
    {
        var before = m_curMenuIndex == None ? m_resList.Count : m_curMenuIndex + 1;
        List<CScrollGet> batches = m_curMenuIndex == None ? [new(0, before)] : [new(0, before), new(1, 1), new(2, m_resList.Count - before)];
        m_menuScrollView ??= new(GetTrans("right", "menu_Root"), m_ScrollViewCS, ScrollViewDirection.SVD_Vertical);
        var made = m_menuScrollView.GetScrollView(batches);
        foreach (var (index, line) in made.GetValueOrDefault(0, []).Concat(made.GetValueOrDefault(2, [])).Index())
        {
            MenuInit(line, index);
        }
        made.GetValueOrDefault(1)?.ForEach(line => SubMenuInit(line, before));
    }

    private void MenuInit(Node line, int index)
    {
        var (section, arrow) = (m_resList[index], GetTrans(line, "arrow"));
        line.Name = Menu + index;
        SetLabel(GetTrans(line, "menu_title"), section.sectionName);
        CheckPhaseState(line, section);
        CheckTreasureState(line, section);
        SetActive(arrow, section.sectionDescribe.Length > 0);
        arrow?.LocalRotation = Geometry.Rotation(0, 0, index == m_curMenuIndex ? 0 : 90);
    }

    private void SubMenuInit(Node line, int index)
    {
        line.Name = $"subMenu_{index}";
        SetLabel(GetTrans(line, "detail_label"), m_resList[m_curMenuIndex].sectionDescribe);
    }

    private void CheckPhaseState(Node line, ResBreakStateTask section)
    {
        const int DoneText = 4041006, BoxText = 4041014;
        var (isFinished, hasBox) = (LimitBreakSys.IsFinished(section), Realms.HasBoxWaiting(section));
        var progress = m_data?.progress ?? 0;
        var bar = GetTrans(line, "jindubg");
        var glow = GetTrans(line, "fx_baoxiangliuguang");
        var isUnderWay = !isFinished && (IsShown(section.sectionfirstTask) || (IsInProgress && section == CurrentSection && progress > 0));
        SetLabelActive(GetTrans(line, "complete"), isFinished ? TextData.GetText(hasBox ? BoxText : DoneText) : null);
        SetActive(bar, isUnderWay);
        SetActive(GetTrans(line, "tag"), isUnderWay);
        SetActive(glow, hasBox);
        glow?.GetOrAdd<TarvoParticleMask>();
        SetLabel(GetTrans(bar, "label"), $"{progress}/{section.sectiontaskNum}");
        SetSlider(bar, (float)progress / Math.Max(section.sectiontaskNum, 1));
    }

    private void CheckTreasureState(Node line, ResBreakStateTask section)
    {
        var (box, isTaken) = (GetTrans(line, "treasure_icon"), !Realms.CheckRewardCanBeRecieve(m_currentStage, section.ID.section));
        SetItemIcon(box, "ico", "quality", section.sectionRewardid);
        SetGray(box, isTaken);
        SetActive(GetTrans(line, "Hook"), isTaken);
    }

    private void RefreshBtnArea()
    {
        const int BreakText = 6220012, ReachedText = 6220013, LevelText = 6220014, EarlierText = 6220015;
        var area = GetTrans("right", "bottom")!;
        void Show(string group, string label, string? text)
        {
            SetActive(area.Find(group), true);
            SetLabel(GetTrans(area.Find(group), label), text);
        }

        foreach (var group in area.Children)
        {
            group.SetActive(false);
        }
        if (m_data == null || m_resData is not { } realm)
        {
            return;
        }
        if (m_data.stage >= realm.ID)
        {
            Show("btn_complete", "label", TextData.GetText(ReachedText, realm.stateName));
        }
        else if (CAccMgr.Instance.Level < realm.openLevel)
        {
            Show("btn_complete", "label", TextData.GetText(LevelText, $"{realm.openLevel}", realm.stateName));
        }
        else if (!IsInProgress)
        {
            Show("btn_complete", "label", TextData.GetText(EarlierText, Realms.GetBreakStateCfgByState(m_data.stage + 1)?.stateName));
        }
        else if (m_resList.TrueForAll(LimitBreakSys.IsFinished))
        {
            // The last hand-in asks for the breakthrough by itself; this is for when that request was lost.
            Show("btn_limitBreak", "title", TextData.GetText(BreakText, realm.stateName));
        }
        else if (m_data.progress > 0 || IsShown(CurrentSection!.sectionfirstTask))
        {
            Show("btn_GoAhead", "text1", TableLoader.Instance.Find<tarvo_resource.Task>(Realms.GetCurrentLimitBreakTask())?.taskInformation);
        }
        else
        {
            Show("btn_accept", "title", CurrentSection.sectionName);
        }
    }

    private void SelectMenu(int index)
    {
        m_curMenuIndex = index == m_curMenuIndex ? None : index;
        RefreshMenuScrollView();
    }

    private void ShowHeldTip(PressRecord press)
    {
        if (press.Node.Name == "main_tag")
        {
            OpenMainTag(press.IsPressed);
        }
        else if (press.Node.Name == "tag")
        {
            SetActive(press.Node.Parent?.Find("tips"), press.IsPressed);
        }
    }

    private void OpenMainTag(bool open)
    {
        var tips = GetTrans("left", "tips");
        SetActive(tips, open);
        SetLabel(GetTrans(tips, "label"), m_resData?.showTip);
    }

    private void HandleTaskAccept()
    {
        if (CurrentSection is { } section)
        {
            TaskSys.Instance.SendTaskAcceptReq(section.sectionfirstTask, () =>
            {
                if (!IsDestroyed)
                {
                    InitData();
                    RefreshWindowRight();
                    SetActive(GetTrans("bottom", "fx_guochang"), true);
                    ResetTweenAnim(GetTrans("bottom", "fx_guochang"));
                    PlayTweenAnim(GetTrans("bottom", "fx_guochang"));
                }
            });
        }
    }

    private void HandleTaskGoAhead()
    {
        OnTaskClicked(Realms.GetCurrentLimitBreakTask(), false);
        CloseSelf();
    }

    private void HandleTreasureRecieve(Node box)
    {
        const int PreviewText = 6220035;
        if (m_resList.ElementAtOrDefault(TarvoUITools.NumberAfter(box.Parent, Menu) ?? None) is not { } section)
        {
            return;
        }
        if (Realms.HasBoxWaiting(section))
        {
            Realms.SendRecieveRewardReq(m_currentStage, section.ID.section, InitWindowDetail);
        }
        else if (!LimitBreakSys.IsFinished(section) && TableLoader.Instance.Find<AwardItem>(section.sectionRewardid) is { } package)
        {
            var at = Node.ToLocal(box.Origin);
            OpenWindow(TarvoWindowEnum.AwardItemTips_ui_window, 0, new AwardItemData
            {
                items = package.item.ConvertAll(line => new Item(line.num, GetResItem(line.id)!)),
                pos = new(at.X, at.Y),
                textID = PreviewText,
                awardBox = true,
            });
        }
    }
}
