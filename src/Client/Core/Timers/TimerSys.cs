namespace Client;

/// <summary>
/// Runs every time-driven callback of the client on real time, and keeps the server's clock, zone and daily reset. Cancel a timer by
/// the id that making it returned; 0 means that none was made.
/// </summary>
[RegisterSystem(typeof(TimerSys), isInitNeed: true)]
[ScriptVisible, ScriptLibrary]
public sealed partial class TimerSys : TCoreSystem<TimerSys>, IInitializeable, IResetable, IUpdateable
{
    /// <summary>Seconds after which a window may ask the server again, though the answer to its last request never came.</summary>
    private const float WindowRequestLimit = 30;

    private readonly TimerList<TimerEvent> m_timerEventList = new();
    private readonly TimerList<FrameEvent> m_frameEvtList = new();
    private readonly TimerList<WaitUntilEvent> m_waitUntilEvtList = new();
    private bool m_hasInit;
    private float m_windowrootWaitCallResetTime;

    public delegate void CallBack();

    public void Init()
    {
        if (m_hasInit)
        {
            return;
        }
        m_hasInit = true;
        m_timerEventList.ClearActive();
        m_currentDateTime = m_currentLocalTime = GetLocalMilliseconds();
        m_currentDateTimeOffset = 0;
        m_random5AMOffsetTime = Dice.Shared.Next(1, 11);
        CNetSys.Instance?.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_CLEAR_END_PUSH, OnClearEnd);
        EventSys.Instance.AddHandler(Event.GamePause, OnGamePause);
    }

    /// <summary>Drops the running time-based timers. Frame and condition timers, the server's clock and its zone stay.</summary>
    public void Reset()
    {
        m_timerEventList.ClearActive();
        WindowRoot.m_hasWaitCall = false;
        m_beginSendHeart = false;
        m_lastResetSysData5AMTime = UTC_Start;
    }

    public void Update()
    {
        AdvanceClocks();
        m_timerEventList.Merge();
        m_frameEvtList.Merge();
        m_waitUntilEvtList.Merge();
        m_timerEventList.Sweep(Clock.RealTime, static (timer, now) => timer.m_destTime <= now);
        m_frameEvtList.Sweep(Clock.Frame, static (timer, frame) => timer.m_destFrame <= frame);
        m_waitUntilEvtList.Sweep(0, static (timer, _) => timer.m_waitUnitl());
        FreeWindowRequests();
        SendDueHeartbeat();
    }

    /// <summary>Calls back once, some seconds from now.</summary>
    public int AddTimerEventByLeftTime(CallBack callBack, float leftTime) => m_timerEventList.Add(new TimerEvent(callBack, leftTime, 1));

    /// <summary>
    /// Calls back again and again, at first after one interval or at once. A timer that fell behind catches up one call a frame.
    /// </summary>
    /// <param name="callBack">What to call; a call that fails ends the timer.</param>
    /// <param name="interval">Seconds from call to call.</param>
    /// <param name="repeatTime">How many calls; -1 for no end.</param>
    /// <param name="fireImmeditely">Make the first of them now.</param>
    public int AddRepeatTimerEvent(CallBack callBack, float interval, int repeatTime, bool fireImmeditely)
    {
        if (fireImmeditely)
        {
            callBack();
            if (repeatTime != -1)
            {
                repeatTime--;
            }
        }
        return repeatTime == 0 ? 0 : m_timerEventList.Add(new TimerEvent(callBack, interval, repeatTime));
    }

    /// <summary>Calls back once the server's clock has reached a time in seconds since 1970.</summary>
    public int AddTimerEventByDestTime(CallBack callBack, double destTime) =>
        m_timerEventList.Add(new TimerEvent(callBack, destTime - GetCurrentDoubleTime(), 1));

    public int AddFrameEvtByLeftFrame(CallBack callBack, int leftFrame) => m_frameEvtList.Add(new FrameEvent(callBack, leftFrame));

    /// <summary>Calls back as soon as a condition holds: at once when it does already.</summary>
    public int AddWaitUntilEvent(CallBack callback, Func<bool>? waitUntil)
    {
        if (waitUntil == null)
        {
            Log.Error("waitUntil is null");
            return 0;
        }
        if (waitUntil())
        {
            callback();
            return 0;
        }
        return m_waitUntilEvtList.Add(new WaitUntilEvent(callback, waitUntil));
    }

    public void RemoveTimerEvt(int seq) => m_timerEventList.Remove(seq);

    public void RemoveFrameEvtByLeftFrame(int seq) => m_frameEvtList.Remove(seq);

    public void RemoveWaitUntilEvent(int seq) => m_waitUntilEvtList.Remove(seq);

    public void ResetWaitCallTime() => m_windowrootWaitCallResetTime = 0;

    private void FreeWindowRequests()
    {
        m_windowrootWaitCallResetTime += Clock.RealDelta;
        if (WindowRoot.m_hasWaitCall && m_windowrootWaitCallResetTime > WindowRequestLimit)
        {
            WindowRoot.m_hasWaitCall = false;
            m_windowrootWaitCallResetTime = 0;
        }
    }
}
