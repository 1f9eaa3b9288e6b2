/*
 * Holds one step of a guide, built by Init from its table row: the conditions that let it begin,
 * the execution that shows something to the player, and the conditions that end it. An event is
 * first held against m_begin with IsExecuteEligible, CanExecute then looks at the game state and
 * the window, and Execute starts the step. While it runs, CanEnd holds events against m_end, and
 * End or ForceEnd closes it. The checks answer with flags in which Success is 0, so a caller can
 * tell several reasons apart. The steps share one static memory of the last sound.
 */
using static Client.NewPlayerGuideCheckResult;

namespace Client;

/// <summary>What lets it begin, what it does, and what ends it.</summary>
public sealed class NewPlayerGuideStep
{
    /// <summary>Lists fill them late, or they take clicks without a collider.</summary>
    private static readonly string[] s_lateTargets = ["OneKeyStrong", "item_0", "Item0"];

    /// <summary>The entry whose sound was played last.</summary>
    private static ResGuideID? pedGuideId;

    /// <summary>
    /// Ending a step doesn't clear this, so a step that shows now is one with m_isExec set and
    /// m_isEnd not set.
    /// </summary>
    public bool m_isExec;
    public bool m_isEnd;
    public ResGuideID m_guideID = new();
    public int m_ID;

    /// <summary>The numbers of the game states in which it can run.</summary>
    public string m_scene = "";

    public TarvoWindowEnum m_window;
    public string m_luaWindowName = "";
    public string m_uiName = "";
    public bool m_isBtn;
    /// <summary>
    /// Looked up as a ResGuideStepCondition row, like an execute id, and not as a step; 0 means
    /// that no step comes before.
    /// </summary>
    public int m_preID;
    public int m_showTime;
    public int m_autoTask;
    public List<NewPlayerGuideStepCondition> m_begin = [];
    public NewPlayerGuideStepExecution m_execute = new();
    public List<NewPlayerGuideStepCondition> m_end = [];
    public int m_cancleMask;

    /// <summary>
    /// Conditions are appended to m_begin and m_end, so call this once on a fresh step.
    /// </summary>
    public void Init(ResGuideID guideID, int id, int preID, bool isBtn, string scene)
    {
        m_guideID = guideID;
        m_ID = id;
        m_preID = preID;
        m_isBtn = isBtn;
        m_scene = scene;
        m_isExec = false;
        m_isEnd = false;
        // Without a row both condition lists stay empty, and no event can begin or end the step.
        if (TableLoader.Instance.Find<ResGuideStep>(id) is not { } row)
        {
            return;
        }
        m_cancleMask = row.cancleMask;
        // The text must be the number of a condition row whose type has an execution class. If any
        // of that fails, the empty execution from the field stays, so m_execute is never null
        // here.
        if (int.TryParse(row.execute, out var execute) && Condition(execute) is { } action
            && NewPlayerGuideTypeUtil.ToExecutionObject(action.type) is { } execution)
        {
            m_execute = execution;
            m_execute.Init(action, guideID, m_cancleMask == 0, m_isBtn);
        }
        (m_window, m_uiName, m_luaWindowName) = (m_execute.GetEnumParam<TarvoWindowEnum>(3), m_execute.GetStringParam(4), m_execute.GetStringParam(6));
        (m_autoTask, m_showTime) = (m_execute.m_isAutoTask, m_execute.m_limitTime);
        // Must come after the window, the names and m_execute are set, because conditions left out
        // of the table are made from them.
        InitNPGTD(m_begin, row.begin, true);
        InitNPGTD(m_end, row.end, false);
    }

    public bool IsNeedTrigger(NewPlayerGuideConditionType npgct) =>
        m_begin.Exists(condition => condition.m_type == npgct) || m_end.Exists(condition => condition.m_type == npgct);

    public void AddNeedTriggerType(HashSet<NewPlayerGuideConditionType> types)
    {
        AddBeginNeedTriggerType(types);
        AddEndNeedTriggerType(types);
    }

    public void AddBeginNeedTriggerType(HashSet<NewPlayerGuideConditionType> types) => m_begin.ForEach(condition => types.Add(condition.m_type));

    public void AddEndNeedTriggerType(HashSet<NewPlayerGuideConditionType> types) => m_end.ForEach(condition => types.Add(condition.m_type));

    /// <summary>Whether this lets the step begin.</summary>
    public NewPlayerGuideCheckResult IsExecuteEligible(NewPlayerGuideStepConditionData npgtd) =>
        m_execute.CheckCanExecute() ? IsExecuteEligible(m_begin, npgtd) : Skip;

    /// <summary>
    /// Stops at TypeError, so the conditions are asked only about an event whose type at least one
    /// of them waits for.
    /// </summary>
    public static NewPlayerGuideCheckResult IsExecuteEligible(List<NewPlayerGuideStepCondition> npgscs, NewPlayerGuideStepConditionData npgtd) =>
        CanCheckEligible(npgscs, npgtd) is not Success and var result ? result : IsEligible(npgscs, npgtd);

    /// <summary>Whether the step can run here and now.</summary>
    public NewPlayerGuideCheckResult CanExecute(NewPlayerGuideStepConditionData npgtd) => CheckScene() is not Success and var result ? result : CheckUI();

    /// <summary>Whether this ends the step.</summary>
    public NewPlayerGuideCheckResult CanEnd(NewPlayerGuideStepConditionData npgtd) => IsEndEligible(m_end, npgtd);

    /// <summary>
    /// Unlike the check for beginning, this runs both tests and joins the answers: a wrong type
    /// that is also refused gives 8 | 16 = 24. Compare with Success or test single flags.
    /// </summary>
    public static NewPlayerGuideCheckResult IsEndEligible(List<NewPlayerGuideStepCondition> npgscs, NewPlayerGuideStepConditionData npgtd) =>
        CanCheckEligible(npgscs, npgtd) | IsEligible(npgscs, npgtd);

    /// <summary>
    /// An empty list gives TypeError for every event.
    /// </summary>
    public static NewPlayerGuideCheckResult CanCheckEligible(List<NewPlayerGuideStepCondition> npgscs, NewPlayerGuideStepConditionData npgtd) =>
        npgscs.Exists(condition => condition.m_type == npgtd.m_type) ? Success : TypeError;

    /// <summary>Every one of them must accept it. What happened takes over whether it goes round and what it hands out.</summary>
    public static NewPlayerGuideCheckResult IsEligible(List<NewPlayerGuideStepCondition> npgscs, NewPlayerGuideStepConditionData npgtd)
    {
        foreach (var condition in npgscs)
        {
            if (!condition.IsEligible(npgtd))
            {
                return Ineligible;
            }
            // Only a condition of the event's own type hands over its values; with two of that
            // type, the later one in the list wins.
            if (condition.m_type == npgtd.m_type)
            {
                (npgtd.m_circle, npgtd.items) = (condition.m_circle, condition.items);
            }
        }
        return Success;
    }

    /// <summary>
    /// Pieces that aren't numbers are passed over, so an empty m_scene fits no state and gives
    /// SceneError.
    /// </summary>
    public NewPlayerGuideCheckResult CheckScene() =>
        m_scene.Split(',').Any(piece => int.TryParse(piece, out var state) && state == (int)GameStateMgr.Instance.GetCurStateType()) ? Success : SceneError;

    public NewPlayerGuideCheckResult CheckUI()
    {
        if (m_window == TarvoWindowEnum.None)
        {
            return Success;
        }
        var windows = TarvoWindowMgr.Instance!;
        var window = windows.GetCurWindowRoot(out var isMainUi, out _, 0);
        // This window is found by its name and has to be open, but it needn't be the current one.
        if (m_luaWindowName == "activity_base_ui_window")
        {
            window = windows.GetWindowRoot(TarvoWindowEnum.luaWindow, m_luaWindowName) is { m_open: true } open ? open : null;
        }
        // Answers from isMainUi alone; the target inside the window isn't looked for.
        if (m_window == TarvoWindowEnum.luaWindow && m_luaWindowName == "main_ui_window")
        {
            return isMainUi ? Success : WindowError;
        }
        if (window == null || window.m_currentWindowEnum != m_window)
        {
            return WindowError;
        }
        var target = NewPlayerGuideSys.Instance.IsExecuteIDSpecial(GetExecuteID())
            ? NewPlayerGuideSys.GetSpecialBtn(GetExecuteID(), 0)
            : NewPlayerGuideStepExecution.GetTrans(window.GetCurrentTrans(), m_uiName);
        if (target == null)
        {
            return UIError;
        }
        // For these it is enough that the target exists, even while it is inactive or has no
        // enabled collider.
        if (m_execute.GetBoolParam(13) || s_lateTargets.Contains(target.Name))
        {
            return Success;
        }
        // A button step also needs at least one enabled BoxCollider, since a visible button
        // without one takes no click.
        return target.Active && (!m_isBtn || target.GetAllBelow<BoxCollider>().Exists(collider => collider.Enabled)) ? Success : UIError;
    }

    public void Execute()
    {
        // Set before the execution starts, so whatever that calls already finds the step running.
        m_isExec = true;
        m_execute.Execute();
        PlaySound();
    }

    public void End()
    {
        m_execute.End();
        (m_isEnd, m_showTime) = (true, 0);
    }

    public void ForceEnd()
    {
        // Marked as ended before the execution is told, whereas End tells it first; m_showTime is
        // left as it is.
        m_isEnd = true;
        m_execute.ForceEnd();
    }

    /// <summary>Once for each entry, also when the step begins again.</summary>
    public void PlaySound()
    {
        // Only the last entry that played is remembered: A, A plays once, but A, B, A plays three
        // times. An entry without a sound doesn't replace the remembered one.
        if (TableLoader.Instance.Find<ResGuide>(m_guideID) is { sound: not "" and var sound } && !m_guideID.Equals(pedGuideId))
        {
            pedGuideId = m_guideID;
            AudioSys.Instance.PlayEffect(sound);
        }
    }

    public int GetExecuteID() => m_execute.m_ID;

    public ResGuideID GetGuideID() => m_guideID;

    public int GetStepID() => m_ID;

    public bool IsNeedAddItem() => m_execute.IsNeedAddItem();

    public EventCamera? GetUICamera() => m_execute.GetUICamera();

    public bool CheckCanClickMainCityBuilding(string btn) => m_execute.CheckCanClickMainCityBuilding(btn);

    public static bool CheckIsMainCity() => NewPlayerGuideStepExecution.CheckIsMainCity();

    private static ResGuideStepCondition? Condition(int id) => TableLoader.Instance.Find<ResGuideStepCondition>(id);

    /// <summary>
    /// Keeps only the last part of the path: "a/b/btn" waits for a click on "btn".
    /// </summary>
    private static NewPlayerGuideStepCondition Click(string target, string window, string luaWindow) =>
        Filled(new NewPlayerGuideStepConditionClickButton(), NewPlayerGuideConditionType.ClickButton, [target.Split('/')[^1], window, luaWindow]);

    private static NewPlayerGuideStepCondition Filled(NewPlayerGuideStepCondition condition, NewPlayerGuideConditionType type, string[] values)
    {
        condition.Init(type, values);
        return condition;
    }

    /// <summary>The conditions that a text lists; without one the step begins when its window opens or the last button was clicked,
    /// and ends with a click on its own.</summary>
    private void InitNPGTD(List<NewPlayerGuideStepCondition> npgtds, string config, bool isBegin)
    {
        if (config != "")
        {
            // Pieces that aren't numbers, or lack a row or a known type, are skipped. If none is
            // left the list stays empty; the defaults below are only for an empty text.
            foreach (var piece in config.Split(','))
            {
                if (int.TryParse(piece, out var id) && Condition(id) is { } row && NewPlayerGuideTypeUtil.ToConditionObject(row.type) is { } condition)
                {
                    condition.Init(row);
                    npgtds.Add(condition);
                }
            }
            return;
        }
        if (!isBegin)
        {
            var click = Click(m_uiName, m_execute.GetStringParam(3), m_luaWindowName);
            // IsEligible copies this to the click that ends the step.
            click.m_circle = true;
            npgtds.Add(click);
        }
        else if (m_preID == 0)
        {
            npgtds.Add(Opened(m_execute.GetStringParam(3), m_luaWindowName));
        }
        else if (Condition(m_preID) is { } before && Condition(GetExecuteID()) is { } own)
        {
            string Of(ResGuideStepCondition row, int index) => row.param.ElementAtOrDefault(index) ?? "";
            // Parameters 3 and 6 name the window, 4 the button. If both rows name the same window,
            // or preWin is 1, the step begins with the click on the previous button; otherwise it
            // waits for its own window to open. A missing parameter counts as "", so two rows that
            // both lack number 6 still match.
            var isSameWindow = (Of(before, 3), Of(before, 6)) == (Of(own, 3), Of(own, 6));
            npgtds.Add(isSameWindow || own.preWin == 1 ? Click(Of(before, 4), Of(before, 3), Of(before, 6)) : Opened(Of(own, 3), Of(own, 6)));
        }
    }

    private static NewPlayerGuideStepCondition Opened(string window, string luaWindow) =>
        Filled(new NewPlayerGuideStepConditionUIWindow(), NewPlayerGuideConditionType.UIWindow, ["1", window, luaWindow]);
}
