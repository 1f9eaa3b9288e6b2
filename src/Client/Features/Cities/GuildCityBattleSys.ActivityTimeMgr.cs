/*
 * Works out the phases of the city battle from a campaign row and acts when one begins.
 * InitAcitivityTimeMgr has to run first, as it fills the phase ends, battle days and hours that
 * the rest reads. Outside the hours of a battle day the state is Declare; within them the time
 * since the start is compared with the phase ends. StartMonitorActivityStart sets a timer for the
 * next change, and OnTimeArrived acts on the new phase and sets the next timer, until
 * StopMonitorActivityStart breaks the chain.
 */
namespace Client;

public sealed partial class GuildCityBattleSys
{
    /// <summary>The timetable of the week. Times are seconds of the day, and a week runs from Monday, 1, to Sunday, 7.</summary>
    [ScriptVisible]
    public sealed class ActivityTimeMgr(GuildCityBattleSys system)
    {
        private const int Day = 86400, Week = 7;

        /// <summary>
        /// The first list holds the end of each phase counted from the start, not its length. The
        /// second holds the battle days in rising order, on which the searches below depend.
        /// </summary>
        private readonly List<int> m_battleTimeList = [], m_weekOfDayList = [];
        /// <summary>
        /// Four times of day: the start, then the ends of the three phases.
        /// </summary>
        private List<int> m_secList = [0, 0, 0, 0];
        private ResCampaign m_activityCfg = new();
        private int m_startTime, m_endTime, m_monitorTimerSeq;
        /// <summary>
        /// Tells whether a timer is set, so that the number alone need not.
        /// </summary>
        private bool m_isMonitoring;

        /// <summary>When the phases of a trial begin.</summary>
        public List<int> simSecList { get; } = [];

        /// <summary>
        /// A day of 0 becomes 7, which puts Sunday at the end of the week.
        /// </summary>
        private static int Today => TimerSys.Instance.GetCurrentWeekOfDay() is > 0 and var day ? day : Week;

        private static int Now => TimerSys.Instance.GetCurrentHMSTime();

        private bool IsBattleDay => m_weekOfDayList.Contains(Today);

        /// <summary>
        /// The start belongs to the window and the end does not, so at m_endTime exactly
        /// HasPassedToday takes over.
        /// </summary>
        private bool IsInWindow => IsBattleDay && Now >= m_startTime && Now < m_endTime;

        private bool HasPassedToday => IsBattleDay && Now >= m_endTime;

        public void InitAcitivityTimeMgr(ResCampaign row)
        {
            m_activityCfg = row;
            // The phase ends come before the hours, because SetStartnEndTime builds its boundaries
            // from them.
            SetBattleTimeList();
            SetWeekOfDayList(row);
            SetStartnEndTime(row);
        }

        public void SetBattleTimeList()
        {
            m_battleTimeList.Clear();
            var end = 0;
            foreach (var length in (EnumConstants[])[EnumConstants.CityBattle_PrepareTime, EnumConstants.CityBattle_BattleTime,
                EnumConstants.CityBattle_FinishTime])
            {
                // Adds up as it goes: lengths of 300, 1200 and 60 are stored as 300, 1500 and
                // 1560.
                m_battleTimeList.Add(end += ConstantsData.GetIntValue(length));
            }
        }

        public void SetWeekOfDayList(ResCampaign row)
        {
            m_weekOfDayList.Clear();
            // One character for each day from Monday, with '1' for a battle day: "0100100" gives 2
            // and 5. A null text gives no days.
            m_weekOfDayList.AddRange(Enumerable.Range(1, row.ifOpen?.Length ?? 0).Where(day => row.ifOpen![day - 1] == '1'));
        }

        /// <summary>A row without hours leaves those that were.</summary>
        public void SetStartnEndTime(ResCampaign row)
        {
            // Only the first window of the row is used, and one from 0 to 0 counts as no hours.
            if (row.time is [var window, ..] && (window.startTime, window.endTime) != (0, 0))
            {
                (m_startTime, m_endTime) = (window.startTime, window.endTime);
                m_secList = BoundariesFrom(m_startTime);
            }
        }

        public int GetCurrentStateByTime()
        {
            var past = Now - m_startTime;
            // The window is tested first, so the phase ends are not touched on other days. With
            // ends of 300 and 1500, second 299 is Prepare, 300 is Battle, and from 1500 until the
            // window closes it is Rest.
            return (int)(!IsInWindow ? CityBattleState.Declare
                : past < m_battleTimeList[0] ? CityBattleState.Prepare
                : past < m_battleTimeList[1] ? CityBattleState.Battle
                : CityBattleState.Rest);
        }

        /// <summary>Seconds until the next phase.</summary>
        public int GetTimeTowardsNextState() =>
            IsInWindow ? GetLeftTimeInBattleProcess(Now - m_startTime) : GetLeftTimeInDeclareProcess(Today, Now, HasPassedToday);

        /// <summary>
        /// Find gives 0 when every phase is over, and the result is then 0. With ends of 300 and
        /// 1500, 400 seconds past leave 1100.
        /// </summary>
        public int GetLeftTimeInBattleProcess(int timeAlreadyPast) =>
            m_battleTimeList.Find(end => end > timeAlreadyPast) is > 0 and var next ? next - timeAlreadyPast : 0;

        /// <summary>
        /// Whole days to the next battle day, corrected by the time of day. From day 3 at 72000 to
        /// day 5 with a start of 68400: 2 * 86400 + 68400 - 72000 = 169200.
        /// </summary>
        public int GetLeftTimeInDeclareProcess(int curDay, int curSec, bool HasPassed) =>
            ((NextBattleDay(curDay, HasPassed) - curDay) * Day) + m_startTime - curSec;

        /// <summary>How much of the phase is over, from 0 to 1.</summary>
        public float GetPerfectInProcess() => IsInWindow ? GetPerfectInBattleProcess(Now - m_startTime) : GetPefectInDeclareProcess(Today, Now, HasPassedToday);

        /// <summary>
        /// Measured within the current phase: with ends of 300 and 1500, 600 seconds past give (600
        /// - 300) / 1200 = 0.25. After the last end it is 0.
        /// </summary>
        public float GetPerfectInBattleProcess(int timeAlreadyPast)
        {
            var start = 0;
            foreach (var end in m_battleTimeList)
            {
                if (end > timeAlreadyPast)
                {
                    return (timeAlreadyPast - start) / (float)(end - start);
                }
                start = end;
            }
            return 0;
        }

        public float GetPefectInDeclareProcess(int curDay, int curSec, bool HasPassed)
        {
            var next = NextBattleDay(curDay, HasPassed);
            // Without an earlier battle day this week, the last one of the week before is used, 7
            // lower. For days 2 and 5 on day 1, next is 2 and last is 5 - 7 = -2.
            var last = m_weekOfDayList.FindLast(day => day < next) is > 0 and var before ? before
                : (m_weekOfDayList.Count > 0 ? m_weekOfDayList[^1] : curDay) - Week;
            // All three are seconds on one scale of days, so a day below 1 or above 7 needs no
            // special case.
            var (start, end, now) = ((next * Day) + m_startTime, (last * Day) + m_endTime, (curDay * Day) + curSec);
            return (now - end) / (float)(start - end);
        }

        /// <summary>The battle days before and after now.</summary>
        public int[] GetCampaignFrame()
        {
            var (days, today, isOver) = (m_weekOfDayList, Today, Now >= m_endTime);
            for (var i = 0; i + 1 < days.Count; i++)
            {
                // Three ways to lie between two battle days: on a day in between, on the first
                // after its end, or on the second before its end.
                if ((days[i] < today && today < days[i + 1]) || (today == days[i] && isOver) || (today == days[i + 1] && !isOver))
                {
                    return [days[i], days[i + 1]];
                }
            }
            // Otherwise the gap runs across the end of the week, from the last battle day to the
            // first. A single battle day stands on both sides, and without any, today does.
            return days.Count == 0 ? [today, today] : [days[^1], days[0]];
        }

        public List<int> GetSecList() => system.testBattle ? simSecList : m_secList;

        /// <summary>Lets a trial begin now.</summary>
        public void SetSimulatedSecList()
        {
            simSecList.Clear();
            simSecList.AddRange(BoundariesFrom(Now));
        }

        /// <summary>Wakes at the next phase, and so at each one after it. Without a battle day there is none.</summary>
        public void StartMonitorActivityStart()
        {
            if (m_weekOfDayList.Count > 0)
            {
                m_isMonitoring = true;
                // The extra second carries the timer past the boundary, so that the state read in
                // OnTimeArrived is already the new one.
                m_monitorTimerSeq = TimerSys.Instance.AddTimerEventByLeftTime(OnTimeArrived, GetTimeTowardsNextState() + 1);
            }
        }

        public void StopMonitorActivityStart()
        {
            if (m_isMonitoring)
            {
                TimerSys.Instance.RemoveTimerEvt(m_monitorTimerSeq);
            }
            (m_isMonitoring, m_monitorTimerSeq) = (false, 0);
        }

        /// <summary>
        /// Rest has no case of its own: it only brings the refresh and the red point, which come
        /// with each phase.
        /// </summary>
        public void OnTimeArrived()
        {
            EventSys.Instance.AddEventNow(Event.CityBattleInfoRefresh);
            GuildSys.Instance.RefreshRedPoint(CityBattleTab);
            switch ((CityBattleState)GetCurrentStateByTime())
            {
                case CityBattleState.Declare:
                    system.HandleExitBattle();
                    break;
                case CityBattleState.Battle:
                    RefreshCamp();
                    break;
                case CityBattleState.Prepare:
                    NotifyCityBattleStart();
                    break;
            }
            StartMonitorActivityStart();
        }

        /// <summary>Tells the members of the guilds that take part: in town by a question, elsewhere by a notice.</summary>
        public void NotifyCityBattleStart()
        {
            const int StartText = 1001069, TitleText = 1001071;
            if (GuildSys.Instance.getGuildInfo() == null)
            {
                return;
            }
            GuildSys.Instance.RefreshRedPoint(CityBattleTab);
            // The guild's part is checked in the callback, because it is judged from the city data
            // that this request brings.
            system.RequestCityBattleInfo(_ =>
            {
                if (!CheckMyGuildInBattle())
                {
                    return;
                }
                if (MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_MainCity)
                {
                    // The phase is read again through isWanted, so the question counts as wanted
                    // only during Prepare or Battle.
                    HandleErrorWindow.Call(
                        TextData.GetText(StartText), OpenCities,
                        isWanted: () => (CityBattleState)GetCurrentStateByTime() is CityBattleState.Prepare or CityBattleState.Battle);
                }
                else
                {
                    NoticeSys.Instance.AddNoticeItemByType(
                        NoticeType.CityBattle, TextData.GetText(TitleText), $"{TimerSys.Instance.GetCurrentDate():HH:mm}", TextData.GetText(StartText));
                }
            });
        }

        /// <summary>
        /// Taking part means having declared on a city, or owning one with at least one attacker. A
        /// missing list of owned cities counts as none.
        /// </summary>
        public bool CheckMyGuildInBattle() =>
            system.m_DeclaredCityId > 0 || system.m_OwnedCitys?.Exists(city => system.GetCityInfo(city)?.attackers.Count > 0) == true;

        public void RefreshCamp()
        {
            if (IsInBattleMap)
            {
                PVPSys.Instance.RefreshPVPCamp();
            }
        }

        public void Reset() => StopMonitorActivityStart();

        /// <summary>
        /// A start of 72000 with ends of 300, 1500 and 1560 gives 72000, 72300, 73500 and 73560.
        /// </summary>
        private List<int> BoundariesFrom(int start) => [start, .. m_battleTimeList.Select(end => start + end)];

        /// <summary>Beyond 7 for one of the next week.</summary>
        private int NextBattleDay(int today, bool hasPassed) => m_weekOfDayList.Find(day => day > today || (day == today && !hasPassed)) is > 0 and var day
            ? day : (m_weekOfDayList.Count > 0 ? m_weekOfDayList[0] : today) + Week;
    }
}
