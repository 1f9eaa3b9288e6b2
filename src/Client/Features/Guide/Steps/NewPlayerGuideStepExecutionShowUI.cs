/*
 * Runs one guide step in two halves. Execute finds the window and target, sets which button may be
 * pressed and opens the guide's window; ShowTarget, a frame later, searches again, places the
 * finger, pauses the fight if the row asks, stops lists from scrolling and listens for other
 * windows. End closes the guide's window where that is due, then calls Release, which undoes the
 * rest. The button lock lies in static fields of WindowRoot, so it would outlast this object if
 * Release did not clear it. Callbacks still waiting check m_isEnd and then do nothing.
 */
using LevelState = Client.GameState.ELevelStateType;

namespace Client;

/// <summary>
/// Shows the player what to do: the teacher says it, or a finger points at a widget of another window, which is then the only one that can be
/// pressed. Whatever else happens, what it holds is given back: it never leaves a player who can't click.
/// </summary>
public sealed partial class NewPlayerGuideStepExecutionShowUI : NewPlayerGuideStepExecution
{
    private const int Teacher = 1, FingerWithBox = 2, Finger = 3, PlainFinger = 4;
    private const int FramesToSettle = 5;

    /// <summary>They lie over everything and take nothing from the step.</summary>
    private static readonly HashSet<TarvoWindowEnum> s_harmless =
    [
        TarvoWindowEnum.wait_ui_window, TarvoWindowEnum.error_ui_window, TarvoWindowEnum.hint_ui_window, TarvoWindowEnum.err_tips_ui_window,
        TarvoWindowEnum.ToolTips_ui_window, TarvoWindowEnum.guide_ui_window, TarvoWindowEnum.msgeverywhere_ui_window, TarvoWindowEnum.new_weapon_get_ui_window,
        TarvoWindowEnum.reconnect_ui_window, TarvoWindowEnum.qipao_ui_window, TarvoWindowEnum.combatVauleTips_ui_window,
    ];

    private HandleGuideWindow? m_guideWindow;
    private Camera? m_targetCam;
    private Node? m_fingerGO, m_textBoxGO;
    /// <summary>
    /// The state the fight returns to after the step; OnSetLevelStateType keeps it up to date while
    /// the pause lasts.
    /// </summary>
    private LevelState m_lastType;
    /// <summary>
    /// True only once this step itself has stopped the fight, so that a fight which something else
    /// had already paused is not set going when the step ends.
    /// </summary>
    private bool m_setPause;

    private bool IsTeacher => GetIntParam(GuiderParam) == Teacher;

    /// <summary>
    /// The table writes a line break as @, so "Tap@here" shows on two lines.
    /// </summary>
    private string Text => GetStringParam(TextParam).Replace('@', '\n');

    /// <summary>
    /// The order matters: the name is needed to find the target and to lock the button, the window
    /// is needed for the camera, the target and the lock, and the guide's window must be there
    /// before its camera is asked for. The flags are cleared first because a released step may run
    /// again.
    /// </summary>
    public override void Execute()
    {
        m_isEnd = m_forceEnd = false;
        // A guide without an ID or a row gives 0, for which PreClickBtn sends no event.
        PreClickBtn(m_guideID is { } id && TableLoader.Instance.Find<ResGuide>(id) is { } row ? row.isNeedClickBtn : 0);
        SetUpBeforeExecute();
        SetIsMainCity();
        SetTargetName();
        SetTargetWindow();
        SetTargetCamera();
        SetTarget();
        SetIsButton();
        SetGuideWindow();
        SetTargetUIPos(m_guideWindow?.m_cameraStruct?.m_camera);
        TimerSys.Instance.AddFrameEvtByLeftFrame(ShowTarget, 1);
    }

    public override void End()
    {
        m_isEnd = true;
        RevertGuideWindow();
        Release();
    }

    public override void ForceEnd()
    {
        // The flag must be set before End, since RevertGuideWindow reads it to close the window
        // even when m_cancleMask is off.
        base.ForceEnd();
        End();
    }

    /// <summary>
    /// Leaves the guide's window open and reports no milestone; both belong to End. It may come
    /// before ShowTarget has run: m_setPause is then false, so the fight is not touched, and
    /// m_isEnd stops the waiting call.
    /// </summary>
    public override void Release()
    {
        m_isEnd = true;
        RevertFinger();
        RevertTextBox();
        RevertPauseGame();
        SetUpAfterEnd();
        RemoveEventHandler();
    }

    public override void SetTargetWindow()
    {
        // The teacher points at nothing, and the base method would log an error for the missing
        // window.
        if (!IsTeacher)
        {
            base.SetTargetWindow();
        }
    }

    public override void SetTarget()
    {
        if (!IsTeacher)
        {
            base.SetTarget();
        }
    }

    public override void SetTargetUIPos(Camera? uiCam)
    {
        // The base method logs an error when there is no target, which is normal for the teacher
        // and has been dealt with by the earlier lookups for the others.
        if (!IsTeacher && m_targetGO != null)
        {
            base.SetTargetUIPos(uiCam);
        }
    }

    /// <summary>Lets the main screen show the side on which the button is.</summary>
    public static void PreClickBtn(int btn)
    {
        Event? what = btn switch
        {
            1 => Event.OpenAllFunc,
            2 => Event.CloseAllFunc,
            3 => Event.OpenPrimaryBtn,
            4 => Event.ClosePrimaryBtn,
            _ => null
        };
        if (what is { } told)
        {
            EventSys.Instance.AddEventNow(told);
        }
    }

    private static void SetUpBeforeExecute() => NewPlayerGuideSys.m_canClickBtn = true;

    private void SetTargetName()
    {
        // For a special row the base class finds the target through GetSpecialBtn by m_ID, so the
        // name is not taken from the parameters.
        if (!NewPlayerGuideSys.Instance.IsExecuteIDSpecial(m_ID))
        {
            m_targetName = GetStringParam(TargetParam);
        }
    }

    private void SetTargetCamera()
    {
        if (!IsTeacher && m_targetWindow != null)
        {
            m_targetCam = m_targetWindow.m_cameraStruct?.m_camera;
        }
    }

    private void SetIsButton()
    {
        // A step that is not about a button leaves the lock as it finds it.
        if (!m_isButton || IsTeacher)
        {
            return;
        }
        WindowRoot.m_needClickBtnName = m_targetName;
        if (m_targetWindow == null)
        {
            Log.Error("target window null");
            return;
        }
        (WindowRoot.m_needClickWindow, NewPlayerGuideSys.m_needLockBtn) = (m_targetWindow.m_currentWindowEnum, m_needLock);
    }

    /// <summary>The teacher stays where he is between two things that he says.</summary>
    private void SetGuideWindow()
    {
        var (guide, windows) = (NewPlayerGuideSys.Instance, TarvoWindowMgr.Instance!);
        // Only the words change when the previous step and this one are both the teacher's and the
        // window is still open. Coming from a finger, the window is set up anew.
        var onlyText = guide.GetPrevStepGuiderType() == Teacher && guide.GetCurStepGuiderType() == Teacher
            && windows.CheckWindowOpen(TarvoWindowEnum.guide_ui_window);
        // Even between two teacher steps the window is opened again if another one is now the
        // current one.
        if (!onlyText || windows.GetCurWindowRoot() is { m_currentWindowEnum: not TarvoWindowEnum.guide_ui_window })
        {
            windows.SetWindowStatus(TarvoWindowEnum.guide_ui_window, RessType.RT_GuideWindow, true);
        }
        m_guideWindow = windows.GetWindowRoot(TarvoWindowEnum.guide_ui_window) as HandleGuideWindow;
        m_textBoxGO = m_guideWindow?.TryGetTrans("GuideTextBox");
        if (m_guideWindow?.m_cameraStruct?.m_camera is { } camera)
        {
            // SetFingerLayer and OnNewWindowOpened change this depth for single steps, so each
            // step starts again from the usual one.
            TarvoTools.SetCameraDepth(camera, HandleGuideWindow.Depth);
        }
        m_guideWindow?.SetGuider(GetIntParam(GuiderParam), GetStringParam(TextParam), GetBoolParam(ReturnParam), onlyText);
        m_guideWindow?.SetMask(GetIntParam(MaskParam));
    }

    /// <summary>A frame later lists have their rows.</summary>
    private void ShowTarget()
    {
        // The step may have ended within the frame. Going on would pause the fight and add
        // handlers after Release had already run.
        if (m_isEnd)
        {
            return;
        }
        // If this search finds nothing, the target from Execute stays, unless it was destroyed
        // since; then it becomes null and the step is given up.
        SetTarget();
        if (!IsTeacher && m_targetGO == null)
        {
            // Nobody can press what isn't there.
            NewPlayerGuideSys.Instance.GiveUp(this);
            return;
        }
        SetFinger();
        PauseGame();
        SetTargetToGuideWindow();
        SetUpAfterExecute();
        AddEventHandler();
    }

    private void SetFinger()
    {
        if (GetIntParam(GuiderParam) is not (FingerWithBox or Finger or PlainFinger) || m_targetGO is not { } target || m_guideWindow == null)
        {
            return;
        }
        m_fingerGO = m_guideWindow.GetTrans("GuideFinger");
        m_guideWindow.SetActive(m_fingerGO, true);
        var root = m_guideWindow.GetTrans(m_fingerGO, "finger_root");
        m_guideWindow.SetActive(root, true);
        root?.LocalPosition = default;
        // The target may be a bare node with its widgets below, so the finger goes to the largest
        // one at or under it. With no widget there, largest stays null and the target's own place
        // is used.
        Node? largest = null;
        LargestWidget(target, ref largest);
        m_fingerGO?.Position = m_guideWindow.PlaceOf(largest ?? target) - Vector3.UnitZ;
        m_fingerGO?.LocalScale = Vector3.One;
        SetFingerDir(root);
        SetFingerLayer();
        var offset = GetStringParam(OffsetParam) is not "" and var text ? text.Split(ConstantsData.GetSplitStrConstant()) : null;
        m_guideWindow.SetTarget(target, offset);
        BaseUI.SetLabel(m_guideWindow.GetTrans(m_guideWindow.GetTrans(m_fingerGO, "finger" + GetTargetrDir()), "txt"),
            Version.Instance.CheckIsArabic() ? TarvoArabFixer.ArabicTextFix.FixArabText(Text) : Text);
        KeepTextOnScreen();
    }

    /// <summary>Above or below a button in a corner, the text moves inwards.</summary>
    private void KeepTextOnScreen()
    {
        const int Above = 4, Below = 3, Margins = 30;
        // GetTargetrDir also gives 3 for a value outside 1 to 4, so the text of such rows is kept
        // on the screen too.
        if (GetTargetrDir() is Above or Below
            && m_guideWindow!.GetTrans(m_guideWindow.GetTrans(m_fingerGO, "finger" + GetTargetrDir()), "bubble") is { } bubble)
        {
            // Centred first, because AdjustTextBoxPos moves the bubble from where it is, and a
            // shift left by an earlier step would otherwise remain.
            bubble.LocalPosition = bubble.LocalPosition with { X = 0 };
            AdjustTextBoxPos((bubble.Get<Widget>()?.Width ?? 0) + Margins, bubble);
        }
    }

    private void SetFingerDir(Node? root)
    {
        for (var i = 1; i <= 4; i++)
        {
            m_guideWindow!.SetActive(m_guideWindow.GetTrans(root, "finger" + i), i == GetTargetrDir());
        }
    }

    private void SetFingerLayer()
    {
        const int AboveTips = 56214, DepthAboveTips = 1080;
        // This one row lies higher than the rest; the next step's SetGuideWindow puts the usual
        // depth back.
        if (m_ID == AboveTips && m_guideWindow?.m_cameraStruct?.m_camera is { } camera)
        {
            TarvoTools.SetCameraDepth(camera, DepthAboveTips);
        }
    }

    private void PauseGame()
    {
        if (GetBoolParam(PauseParam) && GameStateMgr.Instance.CheckNowIsInFight())
        {
            // Read before Pause, which overwrites the state.
            m_lastType = GameState.GetLevelStateType();
            m_setPause = false;
            Pause();
            EventSys.Instance.AddHandler(Event.SetLevelStateType, OnSetLevelStateType);
        }
    }

    private void Pause()
    {
        // Runs again whenever the fight changes state. If it is already paused, m_setPause keeps
        // its value, so an earlier stop by this step is not forgotten.
        if (GameState.GetLevelStateType() != LevelState.Level_Pause)
        {
            m_setPause = true;
            StopFight(true, LevelState.Level_Pause);
        }
    }

    /// <summary>
    /// Works both ways: true with Level_Pause stops the fight, false with m_lastType lets it go on.
    /// </summary>
    private static void StopFight(bool stops, LevelState state)
    {
        EventSys.Instance.AddEventNow(Event.GamePause, stops);
        GameState.SetLevelStateType(state, false);
        EventSys.Instance.AddEventNow(Event.UI_Msg_LevelLimitTimePause, stops);
    }

    /// <summary>The fight moves on by itself: it goes on from there when the step is over.</summary>
    private void OnSetLevelStateType(GameState.ELevelStateType state)
    {
        m_lastType = state;
        Pause();
    }

    private void SetTargetToGuideWindow()
    {
        if (!IsTeacher && m_targetGO != null)
        {
            m_guideWindow?.SetTarget(m_targetGO, m_targetWindow, true);
        }
    }

    /// <summary>
    /// A list that scrolled would carry the target away from under the finger. SetUpAfterEnd allows
    /// dragging again.
    /// </summary>
    private void SetUpAfterExecute() => m_targetWindow?.SetScrollViewCanDrag(false);

    private void AddEventHandler() => EventSys.Instance.AddHandler(Event.OpenNewWin, OnNewWindowOpened);

    /// <summary>Another window lies over the target: the step gives way, and begins again later.</summary>
    private void OnNewWindowOpened(TarvoWindowEnum id, string windowName)
    {
        // The step's own window, the harmless ones and a window that can't be found don't disturb
        // the step.
        if (IsTeacher || id == m_targetWindow?.m_currentWindowEnum || s_harmless.Contains(id)
            || TarvoWindowMgr.Instance?.GetWindowRoot(id, windowName) is not { } window)
        {
            return;
        }
        if (m_guideWindow is { IsDestroyed: false, m_open: true, m_cameraStruct.m_camera: { } own } && window.m_cameraStruct?.m_camera is { } other)
        {
            // One below the new window's camera, so the guide no longer covers that window.
            TarvoTools.SetCameraDepth(own, other.Depth - 1);
        }
        (WindowRoot.m_needClickWindow, WindowRoot.m_needClickBtnName) = (TarvoWindowEnum.None, null);
        TimerSys.Instance.AddFrameEvtByLeftFrame(
            () =>
            {
                // The lock was set to None just before the wait, so the step gives up whatever
                // window is on top by then, unless the lock has been set to that window meanwhile
                // or the step is over.
                if (!m_isEnd && TarvoWindowMgr.Instance?.GetCurWindowRoot() is { } top && top.m_currentWindowEnum != WindowRoot.m_needClickWindow)
                {
                    Log.Info($"guildError open new Window :{top.m_currentWindowEnum} {top.m_windowName}");
                    NewPlayerGuideSys.Instance.GiveUp(this);
                }
            },
            FramesToSettle);
    }

    private void RevertGuideWindow()
    {
        // The window stays when neither flag asks for closing, and also when the teacher speaks
        // next, even after a forced end. Leaving here skips the milestones below as well.
        if (!(m_cancleMask || m_forceEnd) || NewPlayerGuideSys.Instance.GetNextStepGuiderType() == Teacher)
        {
            return;
        }
        if (GetStringParam(EventParam) is not "" and var milestone)
        {
            DataEyeSys.Instance.SendOnlyOneTimeCustomEvent(milestone);
            DataEyeSys.Instance.SendOnlyOneTimeTarvoEventData(DataEyeSys.Newcomer, milestone);
            HandleVellinEventStep();
        }
        if (Version.Instance.CheckIsKoreaChannel() && GetStringParam(KoreanEventParam) is not "" and var experience)
        {
            IGAWMgr.IgawAdbrixFirstTimeExperience(experience);
        }
        NewPlayerGuideSys.HideGuideUI();
    }

    /// <summary>
    /// The numbers don't follow the order of the rows (100130 gives 34, but 100135 gives 20), so
    /// they can't be worked out from the ID. A row that isn't listed sends 0.
    /// </summary>
    private void HandleVellinEventStep() => VellinEventData.SendOnlyOneTimeEventStepToServer(m_ID switch
    {
        100100 => 14,
        100105 => 16,
        100110 => 18,
        100130 => 34,
        100135 => 20,
        100140 => 24,
        100145 => 28,
        100200 => 39,
        100205 => 40,
        100210 => 41,
        100250 => 50,
        100255 => 51,
        100260 => 52,
        _ => 0,
    });

    private void RevertFinger()
    {
        if (GetIntParam(GuiderParam) is FingerWithBox or Finger && m_fingerGO is { IsDestroyed: false })
        {
            m_fingerGO.SetActive(false);
        }
    }

    private void RevertTextBox()
    {
        if (GetIntParam(GuiderParam) == FingerWithBox)
        {
            m_textBoxGO?.SetActive(false);
            GuideTextBoxController.m_isPlayAnim = false;
        }
    }

    private void RevertPauseGame()
    {
        // If the fight is over by now, m_lastType belongs to a fight that is gone and must not be
        // set. The flag is cleared either way, so a second Release doesn't resume anything.
        if (m_setPause && GameStateMgr.Instance.CheckNowIsInFight())
        {
            StopFight(false, m_lastType);
        }
        m_setPause = false;
    }

    private void SetUpAfterEnd()
    {
        (WindowRoot.m_needClickBtnName, WindowRoot.m_needClickWindow) = ("", TarvoWindowEnum.None);
        // The window may have been destroyed while the step ran.
        if (m_targetWindow is { IsDestroyed: false })
        {
            m_targetWindow.SetScrollViewCanDrag(true);
        }
    }

    /// <summary>
    /// Names no event but the step itself: the handlers from AddEventHandler and PauseGame both
    /// rely on this one call to be removed.
    /// </summary>
    private void RemoveEventHandler() => EventSys.Instance.RemoveHander(this);
}
