namespace Client;

/// <summary>Measures the frame rate, shows it in test builds or on demand, and reports when it stays low on a map where people gather.</summary>
public sealed class ShowFPS : Component
{
    /// <summary>A check at this rate or below is a low one.</summary>
    public const float CONTROLL_FRAME_LIMIT = 15;

    public const float CHECK_INTERVAL = 1;

    /// <summary>Checks that are judged together.</summary>
    public const int NOTIFY_INTERVAL = 10;

    /// <summary>So many of them must be low.</summary>
    public const int LOW_LIMIT = 7;

    /// <summary>Settings, 1 or 0: the counter is off and the watch is on unless they say otherwise.</summary>
    public const string CounterKey = "ShowFrameRate", WatchKey = "WatchFrameRate";

    private const int Forgiving = 60;

    /// <summary>No advice comes up, as while pictures are taken.</summary>
    public static bool IsQuiet { get; set; }

    /// <summary>Seconds over which the rate is averaged.</summary>
    public float f_UpdateInterval = 0.5f;

    public float f_Fps;

    public bool m_showFps;

    /// <summary>Armed when a state of the game is entered, off when the map changes.</summary>
    public static bool m_openLowFPSCheck;

    public static int m_totalTime;
    public static int m_lowTime;

    /// <summary>Checks in a row that were not low.</summary>
    public static int m_qualifiedTimes;

    private double f_LastInterval;
    private int i_Frames;
    private float m_checkInterval;
    private Label? _text;

    public static void Reset() => (m_lowTime, m_totalTime) = (0, 0);

    protected override void OnStart()
    {
        f_LastInterval = Clock.RealTime;
        StartRoutine(ShowSoon());
    }

    protected override void OnDestroyed() => _text?.Node.DestroyNow();

    protected override void OnFrame()
    {
        if (!m_showFps)
        {
            return;
        }
        i_Frames++;
        if (Clock.RealTime > f_LastInterval + f_UpdateInterval)
        {
            f_Fps = (float)(i_Frames / (Clock.RealTime - f_LastInterval));
            (i_Frames, f_LastInterval) = (0, Clock.RealTime);
            if (!Constants.RELEASE || Settings.GetInt(CounterKey) != 0)
            {
                _text ??= Overlay.Add(new(0, Settings.GetInt("resolution") == 2 ? 0.9f : 0.95f), Color.White);
                _text.Text = f_Fps.ToString("F2", CultureInfo.InvariantCulture);
            }
        }
        if (!IsWatching())
        {
            return;
        }
        m_checkInterval += Clock.Delta;
        if (m_checkInterval > CHECK_INTERVAL)
        {
            m_checkInterval = 0;
            Check(f_Fps);
        }
    }

    /// <summary>Takes one look at the rate.</summary>
    internal static void Check(float rate)
    {
        m_totalTime++;
        var isLow = rate <= CONTROLL_FRAME_LIMIT;
        m_lowTime += isLow ? 1 : 0;
        m_qualifiedTimes = isLow ? 0 : m_qualifiedTimes + 1;
        if (m_qualifiedTimes >= Forgiving)
        {
            (m_lowTime, m_qualifiedTimes) = (0, 0);
        }
        if (m_totalTime < NOTIFY_INTERVAL)
        {
            return;
        }
        if (m_lowTime >= LOW_LIMIT && !UserIdleDetectSys.Instance.IsInIdleState)
        {
            EventSys.Instance.AddEvent(Event.LowFPSWarning);
        }
        Reset();
    }

    private static bool IsWatching() =>
        m_openLowFPSCheck && !IsQuiet && Graphics.IsOpen && Settings.GetInt(WatchKey, 1) != 0 && MapMgr.Instance?.CheckIsPublicMap() == true
        && TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.loading_ui_window) != true;

    private IEnumerator ShowSoon()
    {
        yield return Wait.Seconds(0.1f);
        m_showFps = true;
    }
}
