using static Client.NewPlayerGuideCheckResult;

namespace Client;

/// <summary>Which guides can start, and how one goes on.</summary>
public sealed partial class NewPlayerGuideSys
{
    /// <summary>The guides that can start or go on, the most urgent first, each with what is left of it.</summary>
    private List<KeyValuePair<int, List<NewPlayerGuideModule>>> m_guides = [];

    /// <summary>The present entry of the running guide; none while no guide runs.</summary>
    public NewPlayerGuideModule? m_curGuide { get; private set; }

    /// <summary>Its place in what is left of the guide.</summary>
    private int m_curStepID;

    /// <summary>What becomes of a step that can't run here and now.</summary>
    private enum WhenImpossible
    {
        Wait = 1,
        SkipStep = 2,
        SkipGuide = 3,
    }

    private NewPlayerGuideStep? CurStep => m_curGuide?.GetCurStep();

    /// <summary>Outside of levels, which stand still for a guide, one that takes all clicks would leave him to his enemies, or break off his work.</summary>
    private static bool IsHeroFree => GameStateMgr.Instance.GetCurStateType() != EGameStateType.MainCityState
        || (ActorManager.Instance.GetHeroActor() is { StateType: ActorStateType.Idle or ActorStateType.Move } hero
            && hero.GetActorComponent<ActorAIComponent>()?.IsFighting != true);

    /// <summary>Finds anew which guides can start, in the order of their urgency.</summary>
    public void SetCanBeTriggeredGuide()
    {
        foreach (var chain in m_preSteps.Values.Where(chain => chain.Count > 0))
        {
            var module = chain[0].ID!.ModuleID;
            if (ChainOf(module) == null)
            {
                m_guides.Add(new(module, chain));
            }
            SetModuleSteps(ChainOf(module)!, module);
        }
        foreach (var module in m_unFinishedGuides)
        {
            Complete(module);
        }
        if (m_curGuide?.ID is { } running && ChainOf(running.ModuleID) == null)
        {
            Complete(running.ModuleID);
        }
        m_guides = [.. m_guides.OrderBy(guide => guide.Value.FirstOrDefault()?.m_data?.readID ?? int.MaxValue)];
    }

    /// <summary>Finds anew what the guides wait for.</summary>
    public void SetCanBeTriggeredType()
    {
        m_needTriggerType.Clear();
        m_curGuide?.AddNeedTriggerType(m_needTriggerType);
        if (NextEntry() is { } next)
        {
            next.AddNeedTriggerType(m_needTriggerType);
            return;
        }
        foreach (var (_, chain) in m_guides)
        {
            chain.FirstOrDefault()?.AddNeedTriggerType(m_needTriggerType);
        }
    }

    public void SetCanBeTriggeredData()
    {
        SetCanBeTriggeredGuide();
        SetCanBeTriggeredType();
    }

    /// <summary>Adds the entries that follow the last in the chain.</summary>
    public void SetModuleSteps(List<NewPlayerGuideModule> modules, int moduleID)
    {
        if (!m_tableDatas.TryGetValue(moduleID, out var rows))
        {
            return;
        }
        var last = modules.LastOrDefault()?.ID?.ID ?? 0;
        foreach (var row in rows.Where(row => row.ID.ID > last && !HasGuideModuleInModules(modules, moduleID, row.ID.ID)))
        {
            NewPlayerGuideModule entry = new();
            entry.Init(row.ID, row == rows[0] ? 0 : modules.LastOrDefault()?.GetCurStep()?.GetExecuteID() ?? 0);
            modules.Add(entry);
        }
    }

    public static bool HasGuideModuleInModules(List<NewPlayerGuideModule> modules, int moduleID, int ID) =>
        modules.Exists(module => module.Equals(moduleID, ID));

    /// <summary>A lesson that can be had again.</summary>
    public void ForceAddTeachModule(int moduleID)
    {
        if (GetGuide(moduleID)?.loop == 1)
        {
            ForceAddModule(moduleID);
        }
    }

    public void ForceAddModule(int moduleID)
    {
        if (GetCurModule() != moduleID && !m_preSteps.ContainsKey(moduleID) && !m_unFinishedGuides.Contains(moduleID))
        {
            Complete(moduleID);
        }
    }

    public static void HideGuideUI() => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.guide_ui_window, RessType.RT_GuideWindow, false);

    /// <summary>Goes on to the next entry; behind the last the guide is over.</summary>
    public void SetNextStep()
    {
        if (m_curGuide == null || ChainOf(GetCurModule()) == null)
        {
            return;
        }
        if (NextEntry() is { } next)
        {
            m_curStepID++;
            m_curGuide = next;
            EventSys.Instance.AddEventNow(Event.NewGuideTaskBegin, m_curGuide);
            return;
        }
        PushGuideData(m_curGuide.ID, true);
        SetFinishGuideData(0);
    }

    /// <param name="force">Also takes what the step shows off the screen.</param>
    public void FinishCurStep(bool force)
    {
        if (m_curGuide == null)
        {
            return;
        }
        if (force)
        {
            m_curGuide.ForceEnd();
        }
        PushGuideData(m_curGuide.ID, false);
        SetNextStep();
    }

    /// <inheritdoc cref="FinishCurStep"/>
    public void FinishCurGuide(bool force)
    {
        if (m_curGuide != null)
        {
            if (force)
            {
                m_curGuide.ForceEnd();
            }
            FinishGuide(GetCurModule());
            SetFinishGuideData(0);
        }
        if (force)
        {
            SetCanBeTriggeredData();
        }
    }

    public void FinishGuide(int moduleID) => PushGuideData(new(GetMaxModuleStepID(moduleID), moduleID), true);

    /// <summary>The player did by himself what a guide would have shown.</summary>
    public void CancelGuide(NewPlayerGuideModuleType guideType, bool force)
    {
        var module = (int)guideType;
        if (m_finishedGuides.Contains(module) || (force ? m_curGuide == null : GetCurModule() == module && m_curGuide != null))
        {
            return;
        }
        if (force)
        {
            m_curGuide!.ForceEnd();
        }
        SetFinishGuideData(module);
        FinishGuide(module);
    }

    /// <param name="gID">0 for the running guide.</param>
    public void SetFinishGuideData(int gID)
    {
        if (gID == 0 || gID == GetCurModule())
        {
            gID = GetCurModule();
            if (m_curGuide != null)
            {
                // The lesson may have opened the menu, which would stay before a hero who goes on.
                EventSys.Instance.AddEventNow(Event.CloseAllFunc);
            }
            LeaveGuide();
        }
        AddFinishedGuide(gID);
        RemoveUnFinishedGuide(gID);
        m_guides.RemoveAll(guide => guide.Key == gID);
        m_preSteps.Remove(gID);
        ForceAddTeachModule(gID);
        EventSys.Instance.AddEventNow(Event.NewPlayerGuideEnd, gID);
    }

    /// <summary>Drops the guides that the player has outgrown.</summary>
    public void CheckGuideByLevel(Action action)
    {
        List<int> outgrown = [];
        if (m_curGuide is { m_data: { } row } running && NewPlayerGuideModule.CheckGuideLevel(row.minLevel, row.maxLevel) == LevelExceedError)
        {
            outgrown.Add(row.ID.ModuleID);
            if (CurStep is { m_isExec: true })
            {
                running.End();
            }
            else
            {
                running.ForceEnd();
            }
            LeaveGuide();
        }
        outgrown.AddRange(m_unFinishedGuides.Where(module => !outgrown.Contains(module)
            && GetGuide(new ResGuideID(GetMaxModuleStepID(module), module))?.maxLevel is > 0 and var most
            && most < CAccMgr.Instance.Level));
        PushGuideData(outgrown, action);
        foreach (var module in outgrown)
        {
            SetFinishGuideData(module);
            Fail(new(0, module), "skip module by player level");
        }
    }

    /// <summary>A step can't run here and now: 0 waits for it, 1 has skipped it, 2 has skipped its guide.</summary>
    public int CantExecuteStep(NewPlayerGuideCheckResult result, NewPlayerGuideModule? module, NewPlayerGuideStep? step) =>
        (result & (WindowError | UIError | SceneError)) != 0 ? CantExecuteStep(module?.m_data?.cantExecute ?? 0, module, result)
        : (result & NewPlayerGuideCheckResult.Skip) != 0 && (result & (TypeError | Ineligible)) == 0
        ? CantExecuteStep((int)WhenImpossible.SkipStep, module, result) : -1;

    /// <inheritdoc cref="CantExecuteStep(NewPlayerGuideCheckResult, NewPlayerGuideModule?, NewPlayerGuideStep?)"/>
    public int CantExecuteStep(int type, NewPlayerGuideModule? module, NewPlayerGuideCheckResult result)
    {
        HideGuideUI();
        switch ((WhenImpossible)type)
        {
            case WhenImpossible.Wait:
                return 0;
            case WhenImpossible.SkipStep:
                if (m_curGuide != null)
                {
                    Fail(m_curGuide.ID, $"skip step {result}");
                }
                FinishCurStep(true);
                return 1;
            case WhenImpossible.SkipGuide:
                if (m_curGuide != null && module != null)
                {
                    Fail(module.ID, $"skip module{result}");
                }
                FinishCurGuide(true);
                return 2;
            default:
                return -1;
        }
    }

    /// <summary>Whatever the guide ended for, its window, its pause and its locks go with it.</summary>
    private void LeaveGuide()
    {
        if (m_curGuide != null)
        {
            CurStep?.m_execute.Release();
            HideGuideUI();
            (m_curGuide, m_canUpdateTimeForSkip, m_updateTimeForSkipInterval) = (null, false, 0);
            TaskSys.Instance.GoOnWith(_haltedTask);
            _haltedTask = 0;
        }
    }

    private static void Fail(ResGuideID? entry, string why) => EventSys.Instance.AddEventNow(Event.NewGuideTaskFail, entry, why);

    private List<NewPlayerGuideModule>? ChainOf(int module) => m_guides.Find(guide => guide.Key == module).Value;

    private void Complete(int module)
    {
        if (ChainOf(module) is not { } chain)
        {
            m_guides.Add(new(module, chain = []));
        }
        SetModuleSteps(chain, module);
    }

    private NewPlayerGuideModule? NextEntry() => m_curGuide == null ? null : ChainOf(GetCurModule())?.ElementAtOrDefault(m_curStepID + 1);

    /// <summary>No guide runs: the first begins that wants this, and can.</summary>
    private bool TriggerImmediateNull(NewPlayerGuideStepConditionData npgtd, ref bool needsAnew)
    {
        var isTaken = true;
        List<int> done = [];
        foreach (var (module, chain) in m_guides.ToArray())
        {
            if (chain.FirstOrDefault() is not { } entry || entry.GetCurStep() is not { } step)
            {
                continue;
            }
            var wanted = entry.IsEligible();
            if ((wanted & (Accomplished | LevelExceedError)) != 0)
            {
                if (m_unFinishedGuides.Contains(module))
                {
                    done.Add(module);
                }
                continue;
            }
            if ((wanted & LevelInsufficientError) != 0 || step.IsExecuteEligible(npgtd) != Success)
            {
                continue;
            }
            if (TaskSys.IsHeroTaken || PopupWindowManager.getinstance().IsShowingLevel || PopupWindowManager.IsCardOpen || PopupWindowManager.IsGiftDue
                || (step.m_execute.m_needLock && !IsHeroFree))
            {
                isTaken = false;
                break;
            }
            needsAnew = true;
            var possible = step.CanExecute(npgtd);
            if (possible == Success)
            {
                Start(entry, step);
                break;
            }
            if (CantExecuteStep(possible, entry, step) == 0)
            {
                break;
            }
        }
        foreach (var module in done)
        {
            SetFinishGuideData(module);
            FinishGuide(module);
        }
        return isTaken;
    }

    private void Start(NewPlayerGuideModule entry, NewPlayerGuideStep step)
    {
        // What the step shows asks for the running guide.
        (m_curGuide, m_curStepID) = (entry, 0);
        Execute(step);
        SetTimes(step);
        if (step.IsNeedAddItem())
        {
            AddItem(step);
        }
        EventSys.Instance.AddEventNow(Event.NewGuideTaskBegin, entry);
        PushGuideData(entry.ID, false);
        OnExecute();
        Halt(step);
    }

    /// <summary>A guide runs: this ends its step, or begins the next one.</summary>
    private bool TriggerImmediateRunning(NewPlayerGuideStepConditionData npgtd, ref bool needsAnew)
    {
        if (CurStep is not { } step)
        {
            return true;
        }
        if (!step.m_isExec)
        {
            TryBegin(step, npgtd, ref needsAnew);
            return true;
        }
        if (!step.m_isEnd && step.CanEnd(npgtd) == Success)
        {
            (m_lock, var entry) = (true, m_curGuide);
            step.End();
            m_lock = false;
            m_canUpdateTimeForSkip |= NextEntry() != null;
            EventSys.Instance.AddEventNow(Event.NewGuideTaskComplete, entry);
            SetTimes(step);
            SetNextStep();
            needsAnew = true;
        }
        if (!step.m_isEnd)
        {
            return true;
        }
        needsAnew = true;
        if (npgtd is not { m_circle: true, m_circleCount: 0 })
        {
            return true;
        }
        npgtd.m_circleCount = 1;
        return false;
    }

    private void TryBegin(NewPlayerGuideStep step, NewPlayerGuideStepConditionData npgtd, ref bool needsAnew)
    {
        if (step.IsExecuteEligible(npgtd) != Success)
        {
            return;
        }
        var wanted = m_curGuide!.IsEligible();
        if ((wanted & (Accomplished | LevelExceedError)) != 0)
        {
            Fail(m_curGuide.ID, $"skip module{wanted}");
            FinishCurGuide(true);
            needsAnew = true;
            return;
        }
        if (wanted != Success)
        {
            return;
        }
        needsAnew = true;
        if (step.CanExecute(npgtd) is not Success and var impossible)
        {
            CantExecuteStep(impossible, m_curGuide, step);
            return;
        }
        Execute(step);
        if (step.IsNeedAddItem())
        {
            AddItem(step);
        }
        PushGuideData(m_curGuide.ID, false);
        EventSys.Instance.AddEventNow(Event.NewGuideTaskBegin, m_curGuide);
        Halt(step);
    }

    /// <summary>The story stops; the hero too, when the player can do nothing but follow the guide. Who fights by himself in a level goes on.</summary>
    private void Halt(NewPlayerGuideStep step)
    {
        var tasks = TaskSys.Instance;
        if (GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState)
        {
            tasks.ClearAutoTaskState();
        }
        else
        {
            // Between a talk and its reward nobody knows what comes next, but that something does.
            _haltedTask = (tasks.nextTask ?? tasks.currentTask ?? (tasks.m_isInAutoTask ? tasks.AtHand ?? tasks.GetMainLine().m_task : null))?.ID
                ?? _haltedTask;
            tasks.CloseAutoRunTask();
        }
        if (step.m_execute.m_needLock && ActorManager.Instance.GetHeroActor() is { StateType: ActorStateType.Move } hero)
        {
            hero.GoIdle();
        }
    }

    private void Execute(NewPlayerGuideStep step)
    {
        m_lock = true;
        step.Execute();
        m_lock = false;
        m_canUpdateTimeForSkip = false;
        m_updateTimeForSkipInterval = 0;
        m_inputCount = 0;
    }

    /// <summary>Its time counts for the step that follows it.</summary>
    private void SetTimes(NewPlayerGuideStep step) =>
        (m_showTime, m_autoTask) = (step.m_execute.m_limitTime >= 1 ? step.m_execute.m_limitTime : -1, step.m_execute.m_isAutoTask);

    private void OnExecute()
    {
        if (GetCurModule() == (int)NewPlayerGuideModuleType.Module48)
        {
            FriendSys.Instance.m_isGuideFriend = true;
        }
    }
}
