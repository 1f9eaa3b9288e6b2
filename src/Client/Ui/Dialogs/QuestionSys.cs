namespace Client;

/// <summary>
/// Keeps what others, the hour and the server ask the player. He sees it as soon as he can; whatever closes its window, it comes back; and it ends once:
/// by his answer, by silence, or when nobody waits any more. His own questions only wait here until their box is free.
/// </summary>
[RegisterSystem(typeof(QuestionSys), isInitNeed: true)]
public sealed class QuestionSys : TCoreSystem<QuestionSys>, IUpdateable, IResetable
{
    /// <summary>Seconds between two looks, and at least between two questions in one window.</summary>
    internal const double Pause = 0.5;

    /// <summary>Seconds that each question of others has to itself, though others wait for its window.</summary>
    private const double Turn = 4;

    private readonly List<Question> _open = [];
    private readonly Dictionary<TarvoWindowEnum, Question> _shown = [];
    private double _nextLook;

    /// <summary>A question stands in the middle of the screen.</summary>
    public bool IsAsking => HasShown(static question => !question.IsSmall);

    /// <summary>One does that he has not let stand for long yet: what he would miss behind it waits.</summary>
    public bool IsAnswerDue => HasShown(static question => !question.IsSmall && question.IsAnswerDue);

    /// <summary>One of others does, and its seconds run.</summary>
    public bool IsCalling => HasShown(static question => !question.IsSmall && question.HasEnd && question.Ends > Clock.RealTime);

    private static bool IsSceneSeen => HandleLoadingWindow.m_loadingOver && TarvoWindowMgr.Instance is { m_isClearingWin: false }
        && MapMgr.Instance is null or { m_ChangeMapEnd: true } && CAccMgr.Instance is not { m_isKickedOff: true };

    private static bool IsOpen(TarvoWindowEnum window) => TarvoWindowMgr.Instance?.GetWindowRoot(window) is { m_open: true };

    public void Reset()
    {
        _open.Clear();
        _shown.Clear();
    }

    public void Ask(Question question)
    {
        var earlier = Find(question.Window, question.Text);
        var takesItsPlace = earlier != null && Shown(question.Window) == earlier;
        if (earlier != null)
        {
            _open.Remove(earlier);
            question.WasSeen = earlier.WasSeen;
        }
        // What a window asks while it is cleared away goes with it.
        if (question.IsOwn && TarvoWindowMgr.Instance?.m_isClearingWin == true)
        {
            return;
        }
        _open.Add(question);
        if (takesItsPlace || ((question.IsSmall || !IsOpen(question.Window)) && (question.IsOwn || MayShow(question))))
        {
            Show(question);
        }
        else if (question is { IsOwn: false, HasEnd: true, Text: not "" } && IsOpen(question.Window) && Shown(question.Window) is not { IsOwn: false })
        {
            // What the player does himself isn't taken from him: he hears that somebody waits.
            BaseUI.ShowTips(question.Text);
        }
    }

    /// <summary>The window has got the answer, and closes itself.</summary>
    public void End(Question question, bool? answer)
    {
        if (_open.Remove(question))
        {
            question.Answer?.Invoke(answer);
        }
    }

    /// <summary>Ends a question without a word to anybody.</summary>
    public void Withdraw(TarvoWindowEnum window, string text)
    {
        if (Find(window, text) is { } question)
        {
            _open.Remove(question);
            Close(question);
        }
    }

    public Question? Find(TarvoWindowEnum window, string text) => _open.Find(question => question.Window == window && question.Text == text);

    /// <summary>What a window asks now.</summary>
    public Question? Shown(TarvoWindowEnum window) => _shown.GetValueOrDefault(window);

    /// <summary>The window closes, or opens with something else.</summary>
    internal void Release(TarvoWindowEnum window)
    {
        if (_shown.Remove(window, out var question))
        {
            _nextLook = Clock.RealTime + Pause;
            question.SeenBefore += Clock.RealTime - question.ShownAt;
            if (question.IsOwn)
            {
                _open.Remove(question);
            }
        }
    }

    public void Update()
    {
        if (_open.Count == 0 || Clock.RealTime < _nextLook)
        {
            return;
        }
        _nextLook = Clock.RealTime + Pause;
        foreach (var question in _open.ToArray())
        {
            if (question.IsWanted?.Invoke() == false)
            {
                GiveUp(question, null);
            }
            else if (question.Ends <= Clock.RealTime)
            {
                GiveUp(question, question.IsSilenceYes);
            }
        }
        foreach (var question in _open.OrderBy(static question => question.Ends).ToArray())
        {
            if (!_open.Contains(question) || !MayShow(question))
            {
                continue;
            }
            if (IsOpen(question.Window))
            {
                if (Shown(question.Window) is not { } other || !MakesWay(other, question))
                {
                    continue;
                }
                Close(other);
            }
            Show(question);
        }
        if (IsOpen(TarvoWindowEnum.guide_ui_window))
        {
            foreach (var window in _shown.Keys)
            {
                Raise(window, HandleGuideWindow.Depth + 1);
            }
        }
    }

    private bool HasShown(Func<Question, bool> isMeant)
    {
        foreach (var question in _shown.Values)
        {
            if (isMeant(question))
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>
    /// What has no end leaves the screen to what has one, to films and talks, and to a fight that it isn't about. Two such questions of others never lie
    /// over each other.
    /// </summary>
    private bool MayShow(Question question) => IsSceneSeen && question.IsWanted?.Invoke() != false && (question.HasEnd
        ? question.Ends - Clock.RealTime >= 1
        : !(question.IsOwn || question.IsSmall ? IsCalling : IsAsking) && !IsOpen(TarvoWindowEnum.moive_ui_window) && (question.IsOwn || question.IsForFights
            || !(PopupWindowManager.IsFightOn || PopupWindowManager.getinstance().IsAttentionTaken)));

    /// <summary>What would run out unseen comes in front, and the other one returns after it.</summary>
    private static bool MakesWay(Question shown, Question next) => !shown.IsOwn && !shown.IsSmall && Clock.RealTime >= shown.ShownAt + Turn
        && !next.WasSeen && (next.Seconds > 0 || next.Ends - Clock.RealTime < 2 * Turn);

    private void Show(Question question)
    {
        var liesAbove = question.IsSmall || (HandleErrorWindow.m_isOpen && question.Window != TarvoWindowEnum.error_ui_window);
        question.CoversAnother = !question.IsSmall && !IsOpen(question.Window) && PopupWindowManager.IsAsking;
        if (question.Seconds > 0 && double.IsInfinity(question.Ends))
        {
            question.Ends = Clock.RealTime + question.Seconds;
        }
        var left = question.HasEnd ? (int)Math.Ceiling(question.Ends - Clock.RealTime) : 0;
        if (TarvoWindowMgr.Instance?.SetWindowStatus(question.Window, true, question.State, parameters: question.Fill?.Invoke(left)) is not { m_open: true })
        {
            End(question, null);
            return;
        }
        _shown[question.Window] = question;
        question.ShownAt = Clock.RealTime;
        if (liesAbove)
        {
            Raise(question.Window, HandleErrorWindow.Depth + (question.IsSmall ? 2 : 1));
        }
        if (!question.IsOwn && !question.WasSeen)
        {
            AudioSys.Instance?.PlayEffect("UI/notice");
        }
        question.WasSeen = true;
    }

    /// <summary>The player sees it above what is in its way. All else goes on as if it lay where it has opened.</summary>
    private static void Raise(TarvoWindowEnum window, int depth)
    {
        if (TarvoWindowMgr.Instance?.GetWindowRoot(window)?.m_cameraStruct?.m_camera is { } camera)
        {
            camera.Depth = Math.Max(camera.Depth, depth);
        }
    }

    /// <summary>A window that answers by itself may still have something to show, and only doesn't come back.</summary>
    private void GiveUp(Question question, bool? answer)
    {
        if (question.Answer != null)
        {
            Close(question);
            End(question, answer);
        }
        else if (Shown(question.Window) != question)
        {
            _open.Remove(question);
        }
    }

    private void Close(Question question)
    {
        if (Shown(question.Window) == question)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(question.Window, false);
        }
    }
}
