namespace Client;

/// <summary>
/// Lies over the game while a guide shows something: the teacher with what he says, a veil, a finger that follows a widget of another window,
/// and after a while a way to skip the guide.
/// </summary>
public sealed class HandleGuideWindow : WindowRoot
{
    public const int Depth = 1000;

    private const int Teacher = 1, PlainFinger = 4;
    private const int FramesToSettle = 5;

    /// <summary>A target may vanish for a moment, while its list is filled anew.</summary>
    private const float SecondsWithoutTarget = 0.6f;

    private const int m_teacherMoveDis = 400, Overshoot = 20;

    private int m_guideType;
    private bool m_returnToMainCity, m_canClick, m_isTyping, m_isPlayAnimation;
    private Node? m_bigTrans, m_teachTip, m_teacherIco, m_arrow, m_dialog, m_name, m_skip, m_mask, m_guideFinger, TopRight, TopLeft, m_tip_root,
        fx_zhiyintishi1;
    private Vector3 m_teacherPos;

    /// <summary>What the finger follows, and the part of it that it points at.</summary>
    private Node? m_targetTrans, m_targetGO;
    private WindowRoot? m_targetWindow;
    private string m_targetName = "";
    private bool m_isMainCity, m_update;

    /// <summary>How far from there it points: of four pieces the last three.</summary>
    private string[]? pos;

    private float m_updateInterval, m_disappearTime, _lostFor;
    private bool m_hasSendGuideUIShowTimeEnd;
    private int _opening;
    private Routine? _talk;

    protected override int SpecialDepth => Depth;

    protected override void Opened(int state)
    {
        m_targetTrans = null;
        m_update = false;
        m_hasSendGuideUIShowTimeEnd = false;
        // Closing has ended what the teacher was about to say.
        (m_canClick, m_isPlayAnimation, m_isTyping) = (false, false, false);
        m_updateInterval = 0;
        _lostFor = 0;
        SetActive(m_skip, false);
        SetActive(m_guideFinger, false);
        m_disappearTime = ConstantsData.GetValue(260001);
        var opening = ++_opening;
        LetRead();
        TarvoWindowMgr.Instance!.SetUIAllowMultiTouch(GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState);
        TimerSys.Instance.AddFrameEvtByLeftFrame(
            () =>
            {
                // What the teacher says is about no window.
                if (m_open && opening == _opening && m_guideType != Teacher && TarvoWindowMgr.Instance.GetCurWindowRoot() is { } top
                    && top.m_currentWindowEnum != m_needClickWindow)
                {
                    NewPlayerGuideSys.Instance.StopCurStep();
                }
            },
            FramesToSettle);
    }

    protected override void Closed(int state) => (m_targetGO, pos, m_update) = (null, null, false);

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "skipbtn":
                OnSkip();
                break;
            case "returnbtn":
                ReturnToMainCity();
                break;
            case "newplayerguidemaskbtn":
                OnbgClicked();
                break;
        }
    }

    /// <param name="guiderType">1 for the teacher, else a finger.</param>
    /// <param name="text">What the teacher says; "@" begins a new line.</param>
    /// <param name="returnToMainCity">A click beside him closes all windows.</param>
    /// <param name="onlyText">He stands there already.</param>
    public void SetGuider(int guiderType, string text, bool returnToMainCity, bool onlyText)
    {
        (m_guideType, m_returnToMainCity) = (guiderType, returnToMainCity);
        SetActive(m_bigTrans, guiderType == Teacher);
        if (guiderType == Teacher)
        {
            SetActive(m_guideFinger, false);
            _talk?.Stop();
            _talk = StartRoutine(PlayAnimation(text.Replace('@', '\n'), onlyText));
        }
        else
        {
            // The teacher may have been cut short: no click waits for him any more.
            _talk?.Stop();
            m_isTyping = m_isPlayAnimation = false;
            SetActive(fx_zhiyintishi1, guiderType != PlainFinger);
        }
    }

    /// <param name="show">0 for none, 1 for a veil, 2 for one that can't be seen.</param>
    public void SetMask(int show)
    {
        if (show is 0 or 1 or 2)
        {
            SetActive(m_mask, show != 0);
        }
        if (show is 1 or 2)
        {
            SetMaskAlpha(m_mask, show == 1 ? 0.5f : 0.01f);
        }
    }

    public void SetMaskAlpha(Node? trans, float alpha) => GetTrans(trans, "newplayerguidemaskbtn")?.Get<Widget>()?.Alpha = alpha;

    /// <summary>Follows a widget from now on.</summary>
    public void SetTarget(Node targetTrans, WindowRoot? targetWindow, bool isMainCity)
    {
        m_targetTrans = targetTrans;
        m_targetWindow = targetWindow;
        m_isMainCity = isMainCity;
        m_targetName = targetTrans.Name;
        m_update = true;
    }

    public void SetTarget(Node? m_target, string[]? m_pos) => (m_targetGO, pos) = (m_target, m_pos);

    /// <summary>True when the click only hurries the teacher.</summary>
    public bool OnWindowClicked()
    {
        if (m_isTyping)
        {
            m_dialog?.Get<Typewriter>()?.FinishNow();
            m_isTyping = false;
            // Whoever pressed for the talk before may press again before he has seen who speaks now.
            LetRead();
            return true;
        }
        return m_isPlayAnimation;
    }

    /// <summary>The back key: it asks whether to skip the lesson that shows.</summary>
    /// <returns>Whether there is one that can be skipped.</returns>
    public static bool Leave()
    {
        if (TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.guide_ui_window) is not HandleGuideWindow { m_open: true } guide
            || !NewPlayerGuideSys.Instance.CheckCurGuideCanSkip())
        {
            return false;
        }
        guide.OnSkip();
        return true;
    }

    /// <summary>The player is asked first.</summary>
    public void OnSkip()
    {
        EventSys.Instance.AddEvent(Event.GuideUIShowTimeEnd);
        SetActive(m_skip, false);
        (m_updateInterval, m_hasSendGuideUIShowTimeEnd) = (0, false);
    }

    public static void ReturnToMainCity() => TarvoWindowMgr.Instance?.ReturnToMainCity();

    public void OnbgClicked()
    {
        if (m_guideType == Teacher && m_returnToMainCity)
        {
            ReturnToMainCity();
        }
    }

    /// <summary>Where a node of another window lies on this one.</summary>
    public Vector3 PlaceOf(Node node) => m_cameraStruct?.m_camera is { } camera ? TarvoUILayerMgr.GetNodePositionByTrans(node, camera) : node.Position;

    public Vector2 GetWidgetMaxBound(Node widget, ref Node? trans) => NewPlayerGuideStepExecution.LargestWidget(widget, ref trans);

    /// <summary>A click that comes too early, or only hurries the teacher, must not end what he says.</summary>
    protected override bool MayClick(Node obj) => (obj.Name == "skipbtn" || base.MayClick(obj)) && m_canClick && !OnWindowClicked();

    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetUIElement();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!m_open)
        {
            return;
        }
        UpdateTime();
        if (!m_update || m_guideFinger is not { Active: true })
        {
            return;
        }
        FindTargetAnew();
        if (m_targetWindow is { m_open: true, m_currentWindowEnum: TarvoWindowEnum.primary_ui_window }
            && m_targetTrans is { IsDestroyed: false, Active: false, Parent.Name: "xitongwanfa" })
        {
            EventSys.Instance.AddEventNow(Event.OpenAllFunc);
        }
        if (IsTargetLost())
        {
            return;
        }
        m_guideFinger.Position = PlaceOf(m_targetTrans!);
        if (m_targetGO != null)
        {
            UpdatePos();
        }
    }

    private void SetUIElement()
    {
        m_bigTrans = GetTrans("big");
        m_teachTip = GetTrans("teach_tip1");
        m_teacherIco = GetTrans("teacher_ico");
        m_arrow = GetTrans("arrow");
        m_dialog = GetTrans("dialog");
        m_name = GetTrans("name");
        m_skip = GetTrans("skip");
        m_mask = GetTrans("mask");
        m_guideFinger = GetTrans("GuideFinger");
        TopRight = GetTrans("TopRight");
        TopLeft = GetTrans("TopLeft");
        m_tip_root = GetTrans("tip_root");
        (fx_zhiyintishi1, m_teacherPos) = (GetTrans(m_guideFinger, "fx_zhiyintishi1"), m_teacherIco?.LocalPosition ?? default);
        SetSprite(m_teacherIco, "teacher");
    }

    /// <summary>What has just come can't be clicked away for a moment.</summary>
    private void LetRead()
    {
        m_canClick = false;
        var opening = _opening;
        TimerSys.Instance.AddTimerEventByLeftTime(() => m_canClick |= opening == _opening, ConstantsData.GetValue(EnumConstants.EC_GuideProtectTime));
    }

    /// <summary>The step waits for its beginning again when nobody could press what it points at.</summary>
    private bool IsTargetLost()
    {
        if (m_targetTrans is { IsDestroyed: false, Active: true } && m_targetWindow is null or { m_open: true })
        {
            _lostFor = 0;
            return false;
        }
        _lostFor += Clock.SeenDelta;
        if (_lostFor > SecondsWithoutTarget)
        {
            m_update = false;
            NewPlayerGuideSys.Instance.GiveUpShownStep();
        }
        return true;
    }

    /// <summary>Three guides point at rows that are made anew all the time.</summary>
    private void FindTargetAnew()
    {
        const int AnyButton = 10, FirstErrand = 5100, LaterErrand = 7200;
        const string FirstRow = "taskitem1000240", LaterRow = "taskitem1001096";
        var name = NewPlayerGuideSys.Instance.GetCurModule() switch
        {
            AnyButton when NewPlayerGuideSys.Instance.GetCurGuide()?.GetCurStep() is { } step
                && new NewPlayerGuideStepConditionData(step.GetStepID()).GetStringParam(4) is var wanted
                && m_targetTrans?.Name != wanted.Split('/')[^1] => wanted,
            FirstErrand when m_targetTrans?.Parent?.Name != FirstRow => FirstRow + "/feixie",
            LaterErrand when m_targetTrans?.Parent?.Name != LaterRow => LaterRow,
            _ => null,
        };
        if (name != null && m_targetWindow is { IsDestroyed: false })
        {
            m_targetTrans = m_targetGO = NewPlayerGuideStepExecution.GetTrans(m_targetWindow.GetCurrentTrans(), name);
        }
    }

    private static float Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private void UpdatePos()
    {
        Node? largest = null;
        GetWidgetMaxBound(m_targetGO!, ref largest);
        if (largest == null)
        {
            return;
        }
        m_guideFinger!.Position = PlaceOf(largest) - Vector3.UnitZ;
        if (pos is [_, var x, var y, var z])
        {
            m_guideFinger.LocalPosition += new Vector3(Number(x), Number(y), Number(z));
        }
    }

    private void UpdateTime()
    {
        if (!NewPlayerGuideSys.Instance.CheckCurGuideCanSkip())
        {
            return;
        }
        m_updateInterval += Clock.SeenDelta;
        if (m_updateInterval < m_disappearTime || m_hasSendGuideUIShowTimeEnd)
        {
            return;
        }
        m_hasSendGuideUIShowTimeEnd = true;
        if (CheckHasNodeActive())
        {
            SetActive(m_skip, true);
            m_skip?.SetParent(m_guideFinger is { LocalPosition: { X: > 0, Y: > 0 } } ? TopLeft : TopRight, false);
            m_skip?.LocalPosition = default;
        }
    }

    private bool CheckHasNodeActive()
    {
        static bool HasActiveChild(Node? node) => node?.Children.Any(child => child.OwnActive) == true;
        return m_mask is { Active: true } || (m_tip_root is { Active: true } && m_bigTrans is { Active: true })
            || HasActiveChild(m_guideFinger?.Find("textBox_root") is { Active: true } boxes ? boxes : m_guideFinger?.Find("finger_root"));
    }

    private IEnumerator PlayAnimation(string text, bool onlyText)
    {
        m_isPlayAnimation = true;
        SetLabel(m_dialog, "");
        if (onlyText)
        {
            yield return Wait.RealSeconds(0.25f);
        }
        else
        {
            foreach (var part in (Node?[])[m_teacherIco, m_arrow, m_dialog, m_name])
            {
                SetActive(part, false);
            }
            m_teachTip?.Get<Widget>()?.Alpha = 0;
            yield return Wait.RealSeconds(0.2f);
            if (m_teachTip != null)
            {
                var fade = Tween.On<TweenAlpha>(m_teachTip, 0.21f);
                (fade.From, fade.To) = (0, 1);
                fade.Restart();
            }
            yield return Wait.RealSeconds(0.21f);
            yield return Wait.RealSeconds(0.12f);
            SetActive(m_teacherIco, true);
            Slide(m_teacherPos - (Vector3.UnitX * m_teacherMoveDis), m_teacherPos + (Vector3.UnitX * Overshoot));
            yield return Wait.RealSeconds(0.25f);
            Slide(m_teacherPos + (Vector3.UnitX * Overshoot), m_teacherPos);
            yield return Wait.RealSeconds(0.25f);
        }
        SetActive(m_dialog, true);
        SetLabel(m_dialog, text);
        (m_isPlayAnimation, m_isTyping) = (false, true);
        if (m_dialog?.Get<Typewriter>() is { } typewriter)
        {
            typewriter.Finished = () => m_isTyping = false;
            typewriter.Restart();
        }
        SetActive(m_arrow, false);
        SetActive(m_name, true);
    }

    private void Slide(Vector3 from, Vector3 to)
    {
        if (m_teacherIco != null)
        {
            var slide = Tween.On<TweenPosition>(m_teacherIco, 0.25f);
            (slide.From, slide.To) = (from, to);
            slide.Restart();
        }
    }
}
