namespace Client;

/// <summary>
/// A small card that tells a newcomer how to walk, look around and talk. Each line is ticked off when he has done it; when all are, the card
/// goes for good, as it does when he has come far without them. The menu brings it back.
/// </summary>
[ScriptVisible]
public sealed class FirstSteps : Component
{
    /// <summary>The steps that were done on this computer, a bit each.</summary>
    private const string Setting = "first_steps";

    /// <summary>How far counts as a walk, in metres, and as a turn, in pixels.</summary>
    private const float Walk = 3, Turn = 60;

    /// <summary>Metres in a frame.</summary>
    private const float LongestStep = 2;

    private const float SecondsToRead = 2.5f;

    /// <summary>Whoever has come so far knows enough.</summary>
    private const int LastLevel = 5;

    /// <summary>The main screen has a card, and that of a fight too: what is done is done on both.</summary>
    private static int s_done;

    /// <summary>The hero who has asked the menu for the card: he gets it even if he has come far.</summary>
    private static long s_wantedBy;

    private Vector3? _last;
    private float _walked;
    private float _turned;

    /// <summary>The last step was done before this card, which shows it for a moment.</summary>
    private bool _isLast;

    /// <summary>The tutorial speaks now, or the hero fights, or gathers something where the card stands.</summary>
    private bool _isSilent;

    private enum Step
    {
        Walk,
        Turn,
        Zoom,
        Talk,
        Count,
    }

    private static int All => (1 << (int)Step.Count) - 1;

    private static bool KnowsEnough => CAccMgr.Instance.Level >= LastLevel && CAccMgr.Instance.RID != s_wantedBy;

    /// <summary>Shows the card anew.</summary>
    public void Begin()
    {
        (s_done, s_wantedBy) = (0, CAccMgr.Instance.RID);
        _walked = 0;
        _turned = 0;
        _isLast = false;
        Settings.Set(Setting, 0);
        Node.SetActive(true);
        // It has faded out.
        TarvoUITools.PlayForceAnimation(Node, null);
        ShowSteps();
    }

    /// <summary>The player knows enough.</summary>
    public void End()
    {
        (s_done, s_wantedBy) = (All, 0);
        Save();
        TarvoUITools.PlayForceAnimation(Node, () => Node.SetActive(false), isForward: false);
    }

    protected override void OnWake()
    {
        var events = EventSys.Instance;
        events?.AddHandler(Event.RotationCameraAngle, OnTurn);
        events?.AddHandler(Event.PushOrPullCamera, OnZoom);
        events?.AddHandler(Event.UI_Msg_DidSetWindowStatus, OnWindow);
        events?.AddHandler(Event.PlayerLevelUp, OnLevel);
        s_done = LogUIMgr.IsAutoTest || KnowsEnough ? All : Settings.GetInt(Setting);
        if (s_done == All)
        {
            Node.SetActive(false);
            return;
        }
        ShowSteps();
    }

    protected override void OnEnabled()
    {
        ShowSteps();
        if (s_done == All)
        {
            // The last step was a talk, which took the place of the main screen.
            CallLater(nameof(End), _isLast ? SecondsToRead : 0);
        }
    }

    protected override void OnDestroyed() => EventSys.Instance?.RemoveHander(this);

    protected override void OnFrame()
    {
        var isSilent = NewPlayerGuideSys.Instance.IsExecutingGuide() || PopupWindowManager.IsFightOn
            || TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.task_collection_ui_window) == true;
        if (_isSilent != isSilent)
        {
            _isSilent = !_isSilent;
            foreach (var part in Node.Children)
            {
                part.SetActive(!_isSilent);
            }
        }
        if (!IsDone(Step.Walk) && ActorManager.Instance?.GetHeroActor()?.viewComponent is { } hero)
        {
            var step = Vector3.Distance(_last ?? hero.position, hero.position);
            _last = hero.position;
            // On another map he is elsewhere without a step.
            _walked += step < LongestStep ? step : 0;
            if (_walked > Walk)
            {
                Do(Step.Walk);
            }
        }
    }

    private void OnTurn(bool _, Vector2 pixels)
    {
        _turned += Node.Active ? pixels.Length() : 0;
        if (_turned > Turn)
        {
            Do(Step.Turn);
        }
    }

    /// <summary>Where heroes are made the wheel turns too, but nobody sees the card.</summary>
    private void OnZoom()
    {
        if (Node.Active)
        {
            Do(Step.Zoom);
        }
    }

    private void OnWindow(TarvoWindowEnum window, bool isOpen)
    {
        if (window is TarvoWindowEnum.task_npc_ui_window && isOpen)
        {
            Do(Step.Talk);
        }
    }

    private void OnLevel()
    {
        if (s_done != All && KnowsEnough)
        {
            End();
        }
    }

    private bool IsDone(Step step) => (s_done & (1 << (int)step)) != 0;

    private void Do(Step step)
    {
        if (IsDone(step))
        {
            return;
        }
        s_done |= 1 << (int)step;
        Save();
        ShowSteps();
        _isLast = s_done == All;
        if (_isLast && Node.Active)
        {
            CallLater(nameof(End), SecondsToRead);
        }
    }

    private void Save()
    {
        Settings.Set(Setting, s_done);
        Settings.Save();
    }

    private void ShowSteps()
    {
        for (var step = Step.Walk; step < Step.Count; step++)
        {
            if (Node.FindDeep("step_" + (int)step) is { } line)
            {
                line.Find("tick")?.SetActive(IsDone(step));
                line.Find("label")?.Get<Widget>()?.Alpha = IsDone(step) ? 0.55f : 1;
            }
        }
    }
}
