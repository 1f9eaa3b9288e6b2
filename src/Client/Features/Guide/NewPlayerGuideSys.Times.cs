namespace Client;

/// <summary>What happens to the running step by the clock, by too many taps, and by other windows.</summary>
public sealed partial class NewPlayerGuideSys
{
    /// <summary>It has its own way to wait for the player.</summary>
    private const int UntimedStep = 1204;
    private const int MostTaps = 9;
    private const float SecondsBetweenSteps = 1;

    /// <summary>Seconds until the step's button is pressed for the player; below 0 for never.</summary>
    private int m_showTime = -1;
    private float m_checkPerSecondTime;

    /// <summary>1 takes the story up again, unless the hero goes on with something else.</summary>
    private int m_autoTask;
    private int m_inputCount;

    /// <summary>Between two steps: a player who doesn't begin the next one in time has other plans.</summary>
    private bool m_canUpdateTimeForSkip;
    private float m_updateTimeForSkipInterval, m_cancelGuideTime;

    private bool IsStepShown => CurStep is { m_isExec: true, m_isEnd: false, m_ID: not UntimedStep };

    /// <summary>A completed tap or click in this frame.</summary>
    public static bool HasInputCount() => Input.WentUp(MouseButton.Left) && !Input.WentDown(MouseButton.Left);

    /// <summary>Something else has come over the running step: it waits for its beginning again.</summary>
    public void StopCurStep()
    {
        if (m_curGuide == null || ChainOf(GetCurModule()) == null || CurStep is not { } step)
        {
            return;
        }
        step.m_isExec = false;
        step.m_execute.Release();
        (WindowRoot.m_needClickBtnName, WindowRoot.m_needClickWindow) = ("", TarvoWindowEnum.None);
        HideGuideUI();
        m_curGuide.AddNeedTriggerType(m_needTriggerType);
    }

    /// <summary>What a step shows has gone, or is covered.</summary>
    internal void GiveUp(NewPlayerGuideStepExecution execution)
    {
        if (CurStep?.m_execute == execution)
        {
            StopCurStep();
        }
        else if (npgs?.m_execute == execution)
        {
            EndFubenStep();
        }
        else
        {
            execution.Release();
        }
    }

    /// <summary>What the step that shows now points at has gone, or is covered.</summary>
    internal void GiveUpShownStep()
    {
        if (npgs != null)
        {
            EndFubenStep();
        }
        else
        {
            StopCurStep();
        }
    }

    public void ForceEndCurStep() => CurStep?.ForceEnd();

    /// <summary>Presses the running step's button for the player.</summary>
    public void handleAutoCloseWIndow()
    {
        if (CurStep is not { } step)
        {
            return;
        }
        NewPlayerGuideStepConditionData target = new(step.GetStepID());
        if (target.GetEnumParam<TarvoWindowEnum>(3) is not TarvoWindowEnum.None and var id
            && TarvoWindowMgr.Instance?.GetWindowRoot(id, target.GetStringParam(6)) is { } window
            && TarvoUITools.TryGetTrans(window.GetCurrentTrans(), target.GetStringParam(4)) is { } button)
        {
            EventCamera.Click(button);
        }
    }

    /// <summary>The player wants to skip the guide.</summary>
    public void OnGuideUIShowTimeEnd()
    {
        const int SkipText = 1160;
        m_canClickBtn = true;
        if (CurStep is { } step)
        {
            HandleErrorWindow.Ask(TextData.GetText(SkipText), () =>
            {
                step.End();
                if (m_curGuide != null)
                {
                    PushGuideData(m_curGuide.ID, true);
                    SetFinishGuideData(0);
                }
            });
        }
    }

    private void OnChangeState(EGameStateType state)
    {
        if (state is not EGameStateType.LoadingState && CurStep?.CheckScene() == NewPlayerGuideCheckResult.SceneError)
        {
            LeaveBehind();
        }
    }

    /// <summary>Who has gone elsewhere has plans of his own: what the guide has halted is over, too.</summary>
    private void LeaveBehind()
    {
        _haltedTask = 0;
        BreakOff();
    }

    /// <summary>
    /// Something else has come between: a talk, a journey. Who has not been shown all begins the lesson anew when it can be given, unless only its
    /// farewell was left.
    /// </summary>
    private void BreakOff()
    {
        if (m_curGuide?.ID is not { } entry)
        {
            return;
        }
        if (IsPreStepEnd(entry) && (m_curStepID > 0 || IsExecutingGuide()))
        {
            FinishCurGuide(true);
            return;
        }
        LeaveGuide();
        m_guides.RemoveAll(guide => guide.Key == entry.ModuleID);
        m_preSteps.Remove(entry.ModuleID);
        AddUnFinishedGuide(entry.ModuleID);
        SetCanBeTriggeredData();
    }

    private void UpdateTime()
    {
        // Nobody can begin the next step while he is being told something.
        if (!m_canUpdateTimeForSkip || CNetSys.Instance.IsRetry() || CPlotSys.Instance.CheckIsPlayingPlot() || NoInputAutoSys.IsTalking)
        {
            return;
        }
        m_updateTimeForSkipInterval += Clock.Delta;
        if (m_updateTimeForSkipInterval >= m_cancelGuideTime)
        {
            BreakOff();
        }
    }

    private void UpdatePerSecond()
    {
        if (IsStepShown && m_showTime >= 0 && GameRoot.m_realTime - m_checkPerSecondTime >= 1)
        {
            m_checkPerSecondTime = GameRoot.m_realTime;
            if (m_showTime-- == 0)
            {
                handleAutoCloseWIndow();
            }
        }
    }

    /// <summary>Somebody who taps and taps doesn't see what to do; only testers are asked.</summary>
    private void UpdateInput()
    {
        const int LeaveText = 1158;
        if (Constants.RELEASE || !IsStepShown || !HasInputCount() || ++m_inputCount <= MostTaps)
        {
            return;
        }
        m_inputCount = 0;
        HandleErrorWindow.Ask(TextData.GetText(LeaveText), HandleCancelGuideByInput);
    }

    private void HandleCancelGuideByInput() => FinishCurGuide(true);

    private void UpdateIsContinueAutoTask()
    {
        if (m_autoTask == 1 && GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState)
        {
            // The story goes on when he is back from the level.
            TaskSys.Instance.SetAutoTaskState(true);
            NoInputAutoSys.Instance.GoOnInTown(true);
        }
        else if (m_autoTask == 1 && !IsExecutingGuide() && !TaskSys.Instance.IsNextDue)
        {
            NoInputAutoSys.Instance.AutoExcuteMissoin(true);
        }
        m_autoTask = 0;
    }
}
