namespace Client;

/// <summary>Announces a new function over the main screen: its icon appears and flies to where it is found. Between these it shows nothing.</summary>
public sealed class HandleMessageWindow : WindowRoot
{
    private const int Depth = 30;
    private const string Glow = "fx_xingongneng_ui_01", Comet = "fx_xingongneng_ui_02", Landing = "fx_xingongneng_ui_03", Flare = "fx_kaiqi_chuzheng";

    private Node? m_noticeTrans, _hidden;

    /// <summary>Counts the announcements: the steps of one that was cut off are dropped.</summary>
    private int _run;

    public delegate void CB();

    public static bool m_isPlayingAnimation { get; private set; }

    /// <summary>Runs once, when the announcement is over.</summary>
    public static CB? m_playAninFinishCB { get; set; }

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, false, Depth);
        base.InitWindow(open, state);
        if (open)
        {
            InitWindowDetail();
        }
        else
        {
            Finish();
        }
    }

    public void HandleNewFunctionOpen(OpenFunctionEffectData openData)
    {
        Finish();
        m_isPlayingAnimation = true;
        InitWindow(true, 0);
        SetActive("cover", true);
        if (OpenFunctionAdvanceSys.Instance.GetFunctionByID(openData.m_funcID) is { } function)
        {
            LoadUISprite(GetTrans("icon"), function.SmallIcon);
            LoadUISprite(GetTrans("flying"), function.SmallIcon);
            SetLabel(GetTrans("name"), function.Function);
        }
        if (openData.m_isInBuilding)
        {
            Log.Info("building 类功能开启");
            LightUp(openData.m_targetTrans);
        }
        else
        {
            Log.Info("ui 类功能开启");
            FlyTo(openData.m_targetTrans);
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.UI_Msg_HandleNewFunctionOpen, HandleRequest);
        m_noticeTrans = GetTrans("notice_root");
        SetActive(m_noticeTrans, false);
    }

    /// <summary>Nobody may wait for an announcement that a change of scene has cut off.</summary>
    protected override void OnDestroyed()
    {
        Finish();
        base.OnDestroyed();
    }

    private void InitWindowDetail()
    {
        SetActive("fxRoot", true);
        foreach (var name in (ReadOnlySpan<string>)["functionFrame", "cover", "coverBg", Glow, Comet, Landing, Flare])
        {
            SetActive(name, false);
        }
    }

    private void HandleRequest(object request, Node? target) =>
        HandleNewFunctionOpen(request as OpenFunctionEffectData ?? new((int)Convert.ToDouble(request, null), target, false));

    private void LightUp(Node? target) => After(0.1f, () =>
    {
        ShowAt(Flare, PlaceOf(target));
        After(0.5f, End);
    });

    private void FlyTo(Node? target)
    {
        SetActive("functionFrame", true);
        SetActive("coverBg", true);
        SetActive(Glow, true);
        SetActive(_hidden = target, false);
        After(0.16f, () => ShowAt(Comet, Vector3.Zero));
        After(0.6f, () =>
        {
            const float Seconds = 0.7f;
            SetActive("functionFrame", false);
            var flight = Tween.On<TweenPosition>(GetTrans(Comet)!, Seconds);
            (flight.From, flight.To, flight.Easing) = (Vector3.Zero, PlaceOf(target), Easing.InOut);
            flight.Restart();
            After(Seconds, () => Arrive(target));
        });
    }

    private void Arrive(Node? target)
    {
        SetActive(Comet, false);
        ShowAt(Landing, PlaceOf(target));
        ShowTarget();
        SetActive("coverBg", false);
        SetActive(Glow, false);
        After(0.75f, End);
    }

    private void End()
    {
        InitWindowDetail();
        Finish();
    }

    private void Finish()
    {
        _run++;
        ShowTarget();
        if (m_isPlayingAnimation)
        {
            m_isPlayingAnimation = false;
            (var finished, m_playAninFinishCB) = (m_playAninFinishCB, null);
            finished?.Invoke();
        }
    }

    private void ShowTarget()
    {
        if (_hidden is { IsDestroyed: false })
        {
            _hidden.SetActive(true);
        }
        _hidden = null;
    }

    private Vector3 PlaceOf(Node? target) => target is { IsDestroyed: false } && GetTrans("fxRoot") is { } root
        ? root.ToLocal(m_cameraStruct!.m_camera.ScreenToWorld(ScreenPlace(target))) with { Z = 0 }
        : default;

    /// <summary>Each window has a camera of its own.</summary>
    private static Vector3 ScreenPlace(Node target) =>
        TarvoUITools.FindWindowTrans(target)?.Get<WindowRoot>()?.m_cameraStruct?.m_camera.WorldToScreen(target.Position) ?? default;

    private void ShowAt(string effect, Vector3 place)
    {
        GetTrans(effect)?.LocalPosition = place;
        SetActive(effect, true);
    }

    private void After(float seconds, Action step)
    {
        var run = _run;
        TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                if (run == _run)
                {
                    step();
                }
            },
            seconds);
    }
}
