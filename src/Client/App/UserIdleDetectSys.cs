namespace Client;

/// <summary>Notices when nobody has touched the game for ten minutes, and saves power until someone does.</summary>
[RegisterSystem(typeof(UserIdleDetectSys), isInitNeed: false)]
public sealed class UserIdleDetectSys : TCoreSystem<UserIdleDetectSys>, IUpdateable
{
    public const float TIME_TO_ENTER_IDLE_STATE = 600;

    public const int IDLE_FRAME_RATE = 16;

    public const float IDLE_BRIGHTNESS = 0.1f;

    public const float NORMAL_BRIGHTNESS = 1;

    private bool m_isInited;
    private double m_lastActiveSinceGameStart;
    private bool m_isInIdleState;
    private int m_originFrameRate;
    private float m_originBrightness;

    public bool IsInIdleState => m_isInIdleState;

    public void Init()
    {
        if (Version.Instance.CheckIsKoreaGoogle() || Version.Instance.CheckIsKoreaOneStore())
        {
            return;
        }
        if (!m_isInited)
        {
            m_isInited = true;
            BrightnessAdjuster.Setup();
        }
        m_lastActiveSinceGameStart = Clock.RealTime;
    }

    /// <summary>Here the keyboard moves the hero, so keys count like touches.</summary>
    public void Update()
    {
        if (!m_isInited)
        {
            return;
        }
        var isActive = Input.TouchCount > 0 || RawInput.Current.AnyKeyDown;
        if (!m_isInIdleState && Clock.RealTime - m_lastActiveSinceGameStart > TIME_TO_ENTER_IDLE_STATE)
        {
            SetIdleState(true);
        }
        else if (m_isInIdleState && isActive)
        {
            SetIdleState(false);
        }
        if (isActive)
        {
            m_lastActiveSinceGameStart = Clock.RealTime;
        }
    }

    public void SetIdleState(bool isIdle)
    {
        m_lastActiveSinceGameStart = isIdle ? m_lastActiveSinceGameStart : Clock.RealTime;
        if (m_isInIdleState == isIdle)
        {
            return;
        }
        m_isInIdleState = isIdle;
        if (isIdle)
        {
            Log.Info("Enter User Idle State, set targetFrameRate to:" + IDLE_FRAME_RATE);
            (m_originFrameRate, App.TargetFrameRate) = (App.TargetFrameRate, IDLE_FRAME_RATE);
            m_originBrightness = BrightnessAdjuster.GetCurrentBrightess();
        }
        else
        {
            Log.Info("Exit User Idle State, set targetFrameRate back to:" + m_originFrameRate);
            App.TargetFrameRate = m_originFrameRate;
        }
        BrightnessAdjuster.StopAutoBrightness();
        BrightnessAdjuster.SetBrightness(isIdle ? IDLE_BRIGHTNESS : m_originBrightness);
        if (!isIdle)
        {
            ShowFPS.Reset();
        }
    }
}
