/*
 * Tracks the visitor's envelopes through a status flag and two end times, one for his stay and one
 * for the player's wait. Server messages and answers set them, and GetShowStatus boils them down
 * to what a window should show. A grab also holds back the bag's display, so SendQiangHongbao must
 * be followed by DelayDisplayLoad, whether it worked or not.
 */
namespace Client;

/// <summary>The visitor who hands out envelopes: whether he has any, how long he stays, and when the player may ask again.</summary>
[RegisterSystem(typeof(HongbaoSys), isInitNeed: false)]
public sealed class HongbaoSys : TCoreSystem<HongbaoSys>, IInitializeable, IResetable
{
    public const int Ready = 0, Waiting = 1, Gone = 2;

    private const long Never = -1;
    private const int WaitSeconds = 110002, StaySeconds = 110005;

    /// <summary>A grab holds the bag's gains back, and nothing has let them go yet.</summary>
    public bool isNeedDelay;

    /// <summary>
    /// Points in time on the same clock as Now, in seconds, not durations; Never means that nothing
    /// is running.
    /// </summary>
    private long m_npcDispearTime = Never, m_cdClearTime = Never;
    private int m_grabTimes, m_errorID;
    private bool m_status = true, m_statusChange;

    /// <summary>What the last envelope held; null after a failure.</summary>
    public List<CSItem>? m_hongbaoItems { get; private set; } = [];

    private static int Now => TimerSys.Instance.GetCurrentDateTime();

    public void Init()
    {
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_NO_REDENVELOPE, _ => SetNpcStayTime());
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_HAS_REDENVELOPE, _ => SetHasHongbao());
    }

    public void Reset()
    {
        m_grabTimes = 0;
        m_status = true;
        m_npcDispearTime = Never;
        m_cdClearTime = Never;
        isNeedDelay = false;
        m_hongbaoItems = [];
        m_statusChange = false;
        m_errorID = 0;
    }

    public int GetGrabTimes() => m_grabTimes;

    public int GetErrorID() => m_errorID;

    public void SetHasHongbao() => m_status = true;

    /// <summary>
    /// Starts the countdown to his leaving; m_status stays as it is, and Gone needs both a false
    /// status and a stay that has run out.
    /// </summary>
    public void SetNpcStayTime() => SetNpcDispearTime(Now + ConstantsData.GetIntValue(StaySeconds));

    public void SetNpcDispearTime(long t) => (m_npcDispearTime, m_statusChange) = (t, true);

    public int GetNpcDispearTime() => SecondsUntil(ref m_npcDispearTime);

    public int GetCDTime() => SecondsUntil(ref m_cdClearTime);

    /// <summary>Ready, Waiting or Gone; and 1 when that has changed since it was last asked.</summary>
    public (int Display, int Changed) GetShowStatus()
    {
        // The order counts: either countdown may run out while being read and raise the change
        // flag, so the flag is read last. It is then lowered, so a change is reported once.
        var (stay, wait, changed) = (GetNpcDispearTime(), GetCDTime(), m_statusChange ? 1 : 0);
        m_statusChange = false;
        // No envelopes and no stay left gives Gone even with 30 seconds to wait. Otherwise a wait
        // of 0 gives Ready and one of 30 gives Waiting.
        return (!m_status && stay == 0 ? Gone : wait < 1 ? Ready : Waiting, changed);
    }

    public void InitHongbao() => SendGetHongbaoInfo();

    public void SendGetHongbaoInfo(Action? done = null) => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_REDENVELOPE_DATA, null, answer =>
    {
        // An answer without data changes nothing and does not run done.
        if (answer.body?.redEnvelopeDataRsp is { } data)
        {
            m_status = data.status == 1;
            m_grabTimes = data.times;
            m_cdClearTime = data.remainingTime >= 1 ? Now + data.remainingTime : Never;
            m_statusChange = true;
            done?.Invoke();
        }
    });

    /// <param name="done">Runs whatever comes of it; it is to call <see cref="DelayDisplayLoad"/>.</param>
    public void SendQiangHongbao(Action? done = null)
    {
        // Raised before sending, so that gains arriving before the answer is handled are already
        // held back.
        PackSys.Instance.m_isNeedDelayRefresh = isNeedDelay = true;
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_REDENVELOPE_GRAB, null,
            answer =>
            {
                if (answer.body?.redEnvelopeGrabRsp?.items is { Count: > 0 } items)
                {
                    m_hongbaoItems = items;
                    m_cdClearTime = Now + ConstantsData.GetIntValue(WaitSeconds);
                    m_statusChange = true;
                    m_grabTimes = m_grabTimes + 1;
                }
                done?.Invoke();
            },
            true,
            answer =>
            {
                // Comes before done, which can then tell the failure from the null items and read
                // the error number.
                HandleError(answer);
                done?.Invoke();
            },
            needPopErrWindow: false);
    }

    /// <summary>
    /// The error number is 0 when there is no answer or it has no head.
    /// </summary>
    public void HandleError(SCPackage? answer) => (m_hongbaoItems, m_errorID) = (null, answer?.head?.errno ?? 0);

    public void DelayDisplayLoad()
    {
        PackSys.Instance.showDelayBagChangeData();
        PackSys.Instance.m_isNeedDelayRefresh = isNeedDelay = false;
    }

    private int SecondsUntil(ref long time)
    {
        // An end time that has passed is set to Never, which raises the change flag just once.
        // With an end at 1000, asking at 940 gives 60; asking at 1000 gives 0 and clears it.
        if (time != Never && time <= Now)
        {
            (time, m_statusChange) = (Never, true);
        }
        return time == Never ? 0 : (int)(time - Now);
    }
}
