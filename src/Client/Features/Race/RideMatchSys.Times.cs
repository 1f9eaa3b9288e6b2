namespace Client;

// When the races are held. All times are seconds of the server's day.
public sealed partial class RideMatchSys
{
    public const int CountDownSeconds = 5;

    private const int CalendarRow = 21, SignSeconds = 180, Hour = 3600, Day = 24 * Hour;

    private ResCampaign? m_openTimeSet;
    private int m_lastCheckWeekDay = -1;
    private bool m_lastCheckWeekDayOpen;
    private long m_logData_rid;
    private int m_logData_gameStartTime, m_logData_gameOverTime, m_logData_quitTime;

    private static int Now => TimerSys.Instance.GetCurrentHMSTime();

    /// <summary>The time of day so many seconds from now. Midnight is the day's last second, as 0 means "not set".</summary>
    public static int TimeIn(int seconds) => ((Now + seconds + Day - 1) % Day) + 1;

    /// <summary>Seconds from now to a time of day, negative when it has passed; also from one side of midnight to the other.</summary>
    public static int SecondsUntil(int time) => (time - Now) switch
    {
        var left when time < 1 => Math.Min(left, -1),
        < Hour - Day and var left => left + Day,
        > Day - Hour and var left => left - Day,
        var left => left,
    };

    public void InitSvrData(SCPackage? msg)
    {
        if (msg?.body?.horseRaceGameInfo is { } info && InfoOf(RideMatchType.Speed) is { } race)
        {
            (race.m_isSign, race.m_joinTime) = (info.is_sign, info.play_times);
            race.Take(info.times);
        }
    }

    /// <summary>Whether the calendar holds a race now. Its times are then those of the calendar, until the server tells its own.</summary>
    public bool CheckSpeedMatchOpen()
    {
        var (day, race) = (TimerSys.Instance.GetCurrentWeekOfDay(), InfoOf(RideMatchType.Speed)!);
        // The race that the hero rides keeps its times, also when the day turns.
        if (MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_HorseRace)
        {
            return race.IsInMatchTimeZone();
        }
        if (day == m_lastCheckWeekDay && race.IsInMatchTimeZone())
        {
            return true;
        }
        if (m_openTimeSet == null)
        {
            return false;
        }
        if (day != m_lastCheckWeekDay)
        {
            m_lastCheckWeekDay = day;
            race.ResetTime();
            // The calendar's week begins on Monday.
            m_lastCheckWeekDayOpen = (m_openTimeSet.ifOpen ?? "").ElementAtOrDefault((day + 6) % 7) == '1';
        }
        if (!m_lastCheckWeekDayOpen || m_openTimeSet.time.Find(slot => slot.startTime <= Now && Now <= slot.endTime) is not { } open)
        {
            return false;
        }
        race.m_signEndTime = open.startTime + SignSeconds;
        race.m_startEndTime = race.m_signEndTime + CountDownSeconds;
        race.m_gameEndTime = open.endTime;
        return true;
    }

    public bool GetIsOpen() => CheckSpeedMatchOpen();

    public List<ActTime> GetOpenTime() => m_openTimeSet?.time ?? [];

    public int GetActiveNum() => m_openTimeSet?.activeNum ?? 0;

    public List<int> GetAwardLs() => TableLoader.Instance.Find<ResCampaign>(CalendarRow)?.awardID ?? [];

    public int GetNowCurJoinTime() => InfoOf(RideMatchType.Speed)?.m_joinTime ?? 0;

    public int GetNowLeftTime() => InfoOf(RideMatchType.Speed)?.GetLeftTime(CheckSpeedMatchOpen()) ?? 0;

    /// <summary>Asks a rider whose race is still on whether he wants to go back.</summary>
    public void CheckNeedOpenShowGameTips()
    {
        const int QuestionText = 2610813, Seconds = 10, YesAndNo = 1;
        if (InfoOf(RideMatchType.Speed) is not { } race || !race.IsInGame())
        {
            return;
        }
        Question question = new(TarvoWindowEnum.error_time_ui_window, Answer)
        {
            Text = TextData.GetText(QuestionText),
            State = YesAndNo,
            Seconds = Seconds,
            IsWanted = race.IsInGame,
        };
        question.Fill = left =>
        {
            (HandleTimeErrorWindow.m_countDown, HandleTimeErrorWindow.m_contentID, HandleTimeErrorWindow.m_needGrayOkBtn) = (left, QuestionText, true);
            HandleTimeErrorWindow.m_timePerSecCB = static (_, _) => ShowLeft();
            HandleTimeErrorWindow.AnswerTo(question);
            ShowLeft();
            return null;
        };
        QuestionSys.Instance.Ask(question);

        static void ShowLeft() => HandleTimeErrorWindow.m_noBtnStr = $"{TextData.GetText(EnumText.ET_NO)}({HandleTimeErrorWindow.m_countDown})";

        void Answer(bool? goesBack)
        {
            if (goesBack == true)
            {
                NetModuleInstance.SendRideMatchSignReq(RideMatchType.Speed);
            }
            else
            {
                // Or he would be asked again at every gate.
                race.ResetTime();
            }
        }
    }

    public void ResetLogData()
    {
        m_logData_rid = 0;
        m_logData_gameStartTime = 0;
        m_logData_gameOverTime = 0;
        m_logData_quitTime = 0;
    }

    public void LogGameStart() => m_logData_gameStartTime = Now;

    public void LogGameOver() => m_logData_gameOverTime = Now;

    public void LogQuitGame() => m_logData_quitTime = m_logData_quitTime == 0 ? Now : m_logData_quitTime;

    public void SendLogData()
    {
        m_logData_rid = CAccMgr.Instance.RID;
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_SIGNAL_RACE_LOG_REP,
            new()
            {
                signalRaceLogRep = new()
                {
                    rid = m_logData_rid,
                    join_time = m_logData_gameStartTime,
                    finish_time = m_logData_gameOverTime,
                    quit_time = m_logData_quitTime
                }
            },
            _ => ResetLogData());
    }

    /// <summary>For trying things out: a race that begins in twenty seconds.</summary>
    public void TestInit() => InfoOf(RideMatchType.Speed)?.Take(new() { sign_end_time = TimeIn(15), cut_down_time = TimeIn(20), gam_over_time = TimeIn(200) });

    /// <summary>For trying things out: its last twenty seconds.</summary>
    public void TestReachEnd() => InfoOf(RideMatchType.Speed)?.m_gameEndTime = TimeIn(20);

    private void InitOpenTimeData() =>
        (m_openTimeSet, m_lastCheckWeekDay, m_lastCheckWeekDayOpen) = (TableLoader.Instance.Find<ResCampaign>(CalendarRow), -1, false);

    /// <summary>When one kind of race is held; 0 for a time that is not set.</summary>
    public sealed class MatchSysInfo(RideMatchType kind)
    {
        public readonly RideMatchType m_matchType = kind;

        /// <summary>Races of today.</summary>
        public int m_joinTime;

        public bool m_isSign;
        public int m_signEndTime;

        /// <summary>The count-down ends, and the race begins.</summary>
        public int m_startEndTime;

        public int m_gameEndTime;

        public bool IsInSign() => SecondsUntil(m_signEndTime) >= 0;

        public bool IsInStartEnd() => !IsInSign() && SecondsUntil(m_startEndTime) >= 0;

        public bool IsInGame() => SecondsUntil(m_startEndTime) < 0 && IsInMatchTimeZone();

        public bool IsInMatchTimeZone() => SecondsUntil(m_gameEndTime) > 0;

        public int GetLeftTime(bool CanEnter) => CanEnter ? SecondsUntil(m_gameEndTime) : 0;

        public void ResetTime() => (m_signEndTime, m_startEndTime, m_gameEndTime) = (0, 0, 0);

        public void Take(HorseRaceTime? times)
        {
            if (times != null)
            {
                (m_signEndTime, m_startEndTime, m_gameEndTime) = (times.sign_end_time, times.cut_down_time, times.gam_over_time);
            }
        }
    }
}
