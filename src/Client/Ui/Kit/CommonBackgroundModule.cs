/*
 * Builds the column of tabs on a page from a table row and turns a click on a tab into opening its
 * window. InitModule releases the old red points, finds the row and calls Show, which filters the
 * tabs into nodetList, draws them, binds their red points and starts the fill on the chosen one.
 * The tab at index i of nodetList lives in the node named step(i + 1). Unbind needs nodetList and
 * currentRes as the last Show left them, so it must run before either is replaced. A click passes
 * the pre-click question, then Turn, then the after-click action.
 */
namespace Client;

/// <summary>The title and the tabs of a page, as its row in ResUICommonBackList has them. Each tab opens a window in a state, this one or another.</summary>
public sealed class CommonBackgroundModule : ModuleRoot
{
    private const float TabHeight = 82, FillSeconds = 0.2f;

    private readonly List<ResUINode> nodetList = [];
    private readonly List<Node?> unBindTransList = [];
    private readonly Dictionary<int, CALL_BACK> m_preClickCBDic = [];
    private readonly Dictionary<int, Action> m_afterClickCBDic = [];
    private Node? nodeParent;
    private ResUICommonBack? currentRes;
    private int defaultIndex = -1;
    /// <summary>
    /// Real time of the last Show, by which Turn refuses clicks that come too soon; 0 until there
    /// has been one.
    /// </summary>
    private double showTween;

    /// <summary>Gives the chosen tab's label its own look back.</summary>
    private Action? _endFill;

    /// <summary>Asked before a tab is turned; the click goes on when it answers true.</summary>
    public delegate void CALL_BACK(Action<bool> answer);

    /// <param name="step">The place of the tab among those that show, from 1 on.</param>
    public void SetPreClickCB(int step, CALL_BACK cb) => m_preClickCBDic[step] = cb;

    public void SetAfterClickCB(int step, Action cb) => m_afterClickCBDic[step] = cb;

    public override void Click(Node gameObj)
    {
        if (gameObj.Name == "btn_close" && IsWindowActive())
        {
            m_windowRoot!.InitWindow(false, 0);
        }
        // Takes names such as step3, with a number from 1 to the count of tabs that show; step0 is
        // ignored. The test for "step" comes first and makes sure of four characters, without
        // which AsSpan(4) would throw.
        if (!gameObj.Name.Contains("step") || !int.TryParse(gameObj.Name.AsSpan(4), out var step) || step < 1 || step > nodetList.Count)
        {
            return;
        }
        // A step without a question of its own is answered true at once. A registered question may
        // keep the callback and answer later, so the turn happens inside it.
        m_preClickCBDic.GetValueOrDefault(step, answer => answer(true))(goesOn =>
        {
            if (goesOn)
            {
                Turn(step);
                m_afterClickCBDic.GetValueOrDefault(step)?.Invoke();
            }
        });
    }

    protected override void CreateModule()
    {
        EventSys.Instance.AddHandler(Event.PlayerLevelUp, OnLevelUp);
        // The parent of step1 holds the steps. If step1 is missing this stays null, and InitModule
        // shows no tabs.
        nodeParent = GetTrans("step1")?.Parent;
    }

    protected override void InitModule(bool isOpen, int state)
    {
        try
        {
            Unbind();
            // A row for this exact state wins; the row with state -1 serves the window's other
            // states.
            if (isOpen && nodeParent != null && (currentRes = FindRow(state) ?? FindRow(-1)) is { } row)
            {
                Show(row);
            }
        }
        catch (Exception fault)
        {
            // A fault in the row or its nodes is logged and goes no further, so it does not break
            // the opening of the window.
            Log.Exception(fault, $"the tabs of {m_windowName}");
        }
    }

    private void OnLevelUp()
    {
        // A new level can reveal or unlock tabs, so an open page is rebuilt in its present state.
        // A closed one is built when it next opens.
        if (m_open)
        {
            InitModule(true, m_state);
        }
    }

    private ResUICommonBack? FindRow(int state) =>
        TableLoader.Instance.Find<ResUICommonBack>(new UICommonID { window = TarvoWindowMgr.GetNamesByStr(m_currentWindowEnum), state = state });

    private Node? Step(int index) => nodeParent?.Find($"step{index + 1}");

    private void Show(ResUICommonBack row)
    {
        ChooseTabs(row);
        SetLabel(TryGetTrans("window_name"), row.name);
        // Uses the row's own list, because defaultNode counts the hidden tabs too. An index
        // outside the list leaves the old text standing.
        if (row.nodes.ElementAtOrDefault(row.defaultNode) is { } chosen)
        {
            SetLabel(TryGetTrans("tab_name"), chosen.funname);
        }
        // If the last fill was cut short, its label still wears the plain look. It must get its
        // own back before ShowChosen saves the look again, or the plain one would be kept for
        // good.
        _endFill?.Invoke();
        for (var i = 0; i < nodeParent!.ChildCount; i++)
        {
            SetActive(Step(i), i < nodetList.Count);
        }
        for (var i = 0; i < nodetList.Count; i++)
        {
            ShowTab(row, i);
            BindRedPoint(row, i);
        }
        // Has to follow ShowTab, which turns "select" off on the tabs it draws.
        ShowChosen();
        showTween = Clock.RealTime;
    }

    private void ChooseTabs(ResUICommonBack row)
    {
        const int Recruiting = 1073;
        var functions = OpenFunctionAdvanceSys.Instance;
        defaultIndex = row.defaultNode;
        nodetList.Clear();
        foreach (var (i, tab) in row.nodes.Index())
        {
            // This tab needs its own system open and its condition met, before the visibility test
            // that the others take.
            if (tab.openlevelId == Recruiting && !(InvestSys.Instance.CheckXianZhaoMuOpen() && functions.CheckConditionFitById(Recruiting)))
            {
                continue;
            }
            if (functions.IsVisibleById(tab.openlevelId))
            {
                nodetList.Add(tab);
            }
            else if (i < row.defaultNode)
            {
                // A tab dropped before the chosen one moves it up a place: with defaultNode 2 and
                // tab 0 invisible, the chosen tab ends at index 1.
                defaultIndex--;
            }
        }
    }

    private static bool IsUnlocked(ResUINode tab) => tab.openlevelId == 0 || OpenFunctionAdvanceSys.Instance.CheckConditionFitById(tab.openlevelId);

    private void ShowTab(ResUICommonBack row, int index)
    {
        if (Step(index) is not { } step)
        {
            return;
        }
        var tab = nodetList[index];
        var (select, unselect, locked) = (GetTrans(step, "select"), GetTrans(step, "unselect"), GetTrans(step, "lock"));
        SetActive(locked, !IsUnlocked(tab));
        SetActive(select, false);
        SetActive(unselect, IsUnlocked(tab));
        foreach (var look in (Node?[])[select, unselect])
        {
            SetSprite(GetTrans(look, "ico"), tab.icon);
            SetLabel(GetTrans(look, "Label"), tab.funname);
        }
        SetSpriteAlpha(GetTrans(unselect, "ico"), 100 / 255f);
        SetLabel(GetTrans(locked, "Labe"), tab.funname);
        // Unless the row says 1, the tabs are stacked downwards from the first child, 82 apart, so
        // index 2 lies 164 below it.
        if (row.resetTabPos != 1)
        {
            step.LocalPosition = nodeParent!.Children[0].LocalPosition - new Vector3(0, TabHeight * index, 0);
        }
        // Makes the sprite whole again, in case an earlier fill stopped halfway; ShowChosen then
        // runs the chosen one from 0.
        if (select?.Get<Sprite>() is { } sprite)
        {
            sprite.Kind = SpriteKind.Filled;
            sprite.FillDirection = FillDirection.Horizontal;
            sprite.FillInverted = true;
            sprite.FillAmount = 1;
        }
    }

    private void BindRedPoint(ResUICommonBack row, int index)
    {
        var dot = GetTrans(Step(index), "redPoint");
        RedPointSys.Instance.BindGraphNodeTrans(row.graphID, nodetList[index].treeNodeName, dot, true, null);
        // Added even when it is null, because Unbind pairs this list with nodetList by index.
        unBindTransList.Add(dot);
        // In state 2 the dot's own sprite shows and the corner is hidden; in state 1 it is the
        // other way round, except at index 2, which is left as it was bound.
        if (m_currentWindowEnum == TarvoWindowEnum.artifact_ui_window && (m_state == 2 || (m_state == 1 && index != 2)))
        {
            dot?.Get<Sprite>()?.Enabled = m_state == 2;
            SetActive(TryGetTrans(dot, "corner"), m_state == 1);
        }
    }

    private void Unbind()
    {
        // The red points are released with the same graph and tab names they were bound with.
        // Clearing the list afterwards makes a second call do nothing.
        for (var i = 0; currentRes != null && i < unBindTransList.Count; i++)
        {
            RedPointSys.Instance.UnBindGraphNodeTrans(currentRes.graphID, nodetList[i].treeNodeName, unBindTransList[i], null);
        }
        unBindTransList.Clear();
    }

    /// <summary>The lacquer runs into the chosen tab; its label looks like the others until it is there.</summary>
    private void ShowChosen()
    {
        if (GetTrans(Step(defaultIndex), "select") is not { } select)
        {
            return;
        }
        var unselect = GetTrans(Step(defaultIndex), "unselect");
        SetActive(select, true);
        SetActive(unselect, false);
        // The chosen tab shows as selected even if its condition is not met.
        SetActive(GetTrans(Step(defaultIndex), "lock"), false);
        if (defaultIndex >= nodetList.Count || select.Get<Sprite>() is not { } sprite)
        {
            return;
        }
        var fill = select.GetOrAdd<TweenFloat>();
        fill.From = 0;
        fill.To = 1;
        fill.Duration = FillSeconds;
        fill.IgnoreTimeScale = false;
        fill.Changed = share => sprite.FillAmount = share;
        // The tween component is reused, so the finish handler of an earlier run has to go before
        // the new one is added below.
        fill.ClearFinished();
        fill.Restart();
        if (GetTrans(select, "Label")?.Get<Label>() is { } label && GetTrans(unselect, "Label")?.Get<Label>() is { } plain)
        {
            // The label's own look must be saved before the next line overwrites it, as the finish
            // handler gives back this copy.
            var own = LabelLook.Of(label);
            LabelLook.Of(plain).Give(label);
            fill.AddFinished(_endFill = () => own.Give(label));
        }
    }

    private void Turn(int step)
    {
        const int OpensAtText = 6254001;
        // Clicks within 0.2 seconds of the last Show are dropped, so a fill is not cut off by a
        // new turn. Steps count from 1 and the list from 0.
        if ((showTween > 0 && Clock.RealTime - showTween < FillSeconds) || nodetList.ElementAtOrDefault(step - 1) is not { } tab)
        {
            return;
        }
        var target = EnumParser<TarvoWindowEnum>.Parse(tab.windowType);
        if (!ResourceAccessLimitSys.Instance.CheckWindowAccessableAndTipIfNot(target, tab.windowState))
        {
            return;
        }
        // The access limit has been asked by now, so a tab barred by both does not reach this tip
        // about the level.
        if (!IsUnlocked(tab))
        {
            ShowTips(OpensAtText, $"{OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(tab.openlevelId)}");
            return;
        }
        // This window closes first when the tab leads to another one that the manager has. A tab
        // for another state of the same window leaves it open.
        if (target != m_currentWindowEnum && TarvoWindowMgr.Instance!.HasWindow(target, tab.windowName))
        {
            m_windowRoot!.InitWindow(false, 0, false, null);
        }
        OpenWindow(target, tab.windowState, animated: false, name: tab.windowName);
    }

    private readonly record struct LabelLook(Color Top, Color Bottom, TextEffect Effect, Color EffectColor, int SpacingX, int SpacingY, int FontSize)
    {
        public static LabelLook Of(Label label) =>
            new(label.GradientTop, label.GradientBottom, label.Effect, label.EffectColor, label.SpacingX, label.SpacingY, label.FontSize);

        /// <summary>
        /// The record is taken apart in the order of its parameters, so the targets must keep that
        /// order. Neighbours of the same type, such as SpacingX and SpacingY, would otherwise swap
        /// unnoticed.
        /// </summary>
        public void Give(Label label) =>
            (label.GradientTop, label.GradientBottom, label.Effect, label.EffectColor, label.SpacingX, label.SpacingY, label.FontSize) = this;
    }
}
