/*
 * Gives scripts the server's time, formatted dates and durations, and timers that run Lua
 * functions. Most reads go to TimerSys, most formatting to TarvoTools. Two day boundaries are in
 * use: GetOpenServerDay counts from midnight, while GetCanSignDay turns the day at MorningHour.
 * The methods that add timers wrap the Lua function in a lambda, and most return a number;
 * TimerSys_RemoveTimerEvent takes such a number. The waiting overload for Lua functions accepts
 * only a first result of exactly true and passes its work to the overload for delegates.
 */
namespace Client;

/// <summary>The server's clock, texts of times, and timers that call scripts.</summary>
public static partial class WrapSys
{
    /// <summary>
    /// GetTimeStr changes its format at an hour, and GetOpenServerDay divides by a day: 90000
    /// seconds after the opening day's midnight is 1.04 days, cut to 1, plus 1 makes day 2.
    /// </summary>
    private const int SecondsOfHour = 3600, SecondsOfDay = 86400;

    /// <summary>A day of signing in turns at this hour.</summary>
    private const int MorningHour = 5;

    public static TimerSys TimerSys_GetInstance() => TimerSys.Instance;

    public static int TimerSys_GetCurrentDateTime() => TimerSys.Instance.GetCurrentDateTime();

    public static int TimerSys_GetCurrentHMSTime() => TimerSys.Instance.GetCurrentHMSTime();

    public static double TimerSys_GetCurrentDoubleTime() => TimerSys.Instance.GetCurrentDoubleTime();

    /// <summary>
    /// Follows the calendar and not the clock, leap years included: February 2024 has 29 days. A
    /// month outside 1 to 12 throws.
    /// </summary>
    public static int TimerSys_GetMaxDayOfMonth(int year, int month) => DateTime.DaysInMonth(year, month);

    public static int TimerSys_GetCurrentYear() => TimerSys.Instance.GetCurrentYear();

    public static int TimerSys_GetCurrentMonth() => TimerSys.Instance.GetCurrentMonth();

    public static int TimerSys_GetCurrentDay() => TimerSys.Instance.GetCurrentDay();

    public static int TimerSys_GetCurrentWeekOfDay() => TimerSys.Instance.GetCurrentWeekOfDay();

    public static int TimerSys_GetMonthAddSecends(int second) => TimerSys.Instance.GetMonthAddSecends(second);

    /// <summary>
    /// Negative seconds look back. GetCanSignDay passes minus one day to learn yesterday's day of
    /// the month.
    /// </summary>
    public static int TimerSys_GetDayAddSecends(int second) => TimerSys.Instance.GetDayAddSecends(second);

    public static long TimerSys_GetCurrentDateTimeLong() => TimerSys.Instance.GetCurrentDateTimeLong();

    public static long TimerSys_GetCurDateTimeLocalLong() => TimerSys.Instance.GetCurDateTimeLocalLong();

    /// <summary>How many seconds the server's zone is ahead.</summary>
    public static long TimerSys_GetUtcTime() => TimerSys.Instance.UtcNeedSeconds();

    /// <summary>When the server's clock shows this time next.</summary>
    public static long TimeSys_GetUtcTime(bool forceToday, int hour, int minute, int sec) => TimerSys.Instance.GetUtcTime(forceToday, hour, minute, sec);

    /// <summary>
    /// The same reading as TimerSys_GetCurrentDateTime, widened to long.
    /// </summary>
    public static long GetCurrentTimeStamp() => TimerSys.Instance.GetCurrentDateTime();

    public static long GetCurrentMillTimeStamp() => TimerSys.Instance.GetCurrentDateMTimes();

    /// <summary>By this machine's clock.</summary>
    public static long GetTimeNow() => (long)TimerSys.Instance.GetLocalMilliseconds() / 1000;

    public static float GetRealTime() => GameRoot.m_realTime;

    /// <summary>Seconds until this second of the server's day; 0 once it has come.</summary>
    public static long DailySys_GetTimeInterval(long time) => Math.Max(0, time - TimerSys.Instance.GetCurrentHMSTime());

    public static int GetOpenServerTime() => CAccMgr.Instance.m_openServerTime;

    /// <summary>Midnight before the server opened.</summary>
    public static long GetOpenServerDayTime() =>
        GetOpenServerTime() - TimerSys.Instance.GetDateTimeHMSTime(TimerSys.Instance.GetDateByUtcTime(GetOpenServerTime()));

    /// <summary>The day of the opening is the first.</summary>
    public static int GetOpenServerDay() => (int)(Math.Max(0, TimerSys_GetCurrentDoubleTime() - GetOpenServerDayTime()) / SecondsOfDay) + 1;

    /// <summary>On how many days of this month a player could have signed in.</summary>
    public static int GetCanSignDay()
    {
        // Both are dates from TimerSys, so their hours can be compared with the same MorningHour.
        var (now, open) = (TimerSys.Instance.GetCurrentDate(), TimerSys.Instance.GetDateByUtcTime(GetOpenServerTime()));
        var isEarly = now.Hour < MorningHour;
        // In the opening month it counts from the opening. Opened on the 10th at 10:00, the 12th
        // at 03:00 gives 12 - 10 = 2, and 06:00 gives 3. An opening before five adds one, for the
        // signing day then still running. In other months, the 1st before five still belongs to
        // the last day of the month before; otherwise the day of the month counts, less one before
        // five.
        return now.Year == open.Year && now.Month == open.Month ? now.Day - open.Day + (open.Hour < MorningHour ? 1 : 0) + (isEarly ? 0 : 1)
            : now.Day == 1 && isEarly ? TimerSys_GetDayAddSecends(-SecondsOfDay)
            : now.Day - (isEarly ? 1 : 0);
    }

    /// <summary>Whether the mines yield double now.</summary>
    public static bool CheckDoubleMineActivityOpen()
    {
        // This id holds the length of a window in seconds; the four ids from 1230010 to 1230013
        // hold the starting times.
        const int Duration = 1230008;
        // Read once, so that the windows are all tested against the same second.
        var now = TimerSys_GetCurrentHMSTime();
        // The first negative start ends the list, so later ones are ignored. Both ends are
        // excluded: a start of 36000 with a length of 1800 is open from second 36001 to 37799. A
        // window can't run past midnight, because the time of day starts again at 0.
        return Enumerable.Range(Duration + 2, 4).Select(ConstantsData.GetValue).TakeWhile(start => start >= 0)
            .Any(start => now > start && now < start + ConstantsData.GetValue(Duration));
    }

    /// <summary>
    /// Vietnam and Thailand get the day first and also the time; elsewhere it is the date alone.
    /// </summary>
    public static string GetDateTimeOfDay(int iTime) =>
        StampText(iTime, Version.Instance.CheckIsVietnam() || Version.Instance.CheckIsThailand() ? "dd/MM/yyyy HH:mm" : "yyyy/MM/dd");

    public static string GetDateTime(int iTime) => StampText(iTime, "yyyy/MM/dd HH:mm");

    public static string GuildSys_GetTimeStrHourMin(long time) => StampText(time, "HH:mm");

    public static string GetYearByTimeStamp(long TimeStamp) => StampText(TimeStamp, "yyyy");

    /// <summary>
    /// The percent sign is needed: a lone "M" would be read as the standard format for month and
    /// day. This way March gives "3", without a leading zero. The day and hour below need it for
    /// the same reason.
    /// </summary>
    public static string GetMonthByTimeStamp(long TimeStamp) => StampText(TimeStamp, "%M");

    public static string GetDayByTimeStamp(long TimeStamp) => StampText(TimeStamp, "%d");

    public static string GetHourByTimeStamp(long TimeStamp) => StampText(TimeStamp, "%H");

    public static string GetTimeStrYearForLua(long time) => TarvoTools.GetTimeStrYear(time);

    public static string GetTimeStrYearForLua(long time, bool needYear, bool needMonth, bool needDay, bool needHour, bool needMin, bool needSec) =>
        TarvoTools.GetTimeNeed(time, needYear, needMonth, needDay, needHour, needMin, needSec);

    public static string GetTimeStrMonthDayLua(long time) => TarvoTools.GetTimeStrMonthDay(time);

    public static string GetTimeStrHourMinLua(long time) => TarvoTools.GetTimeStrHourMin(time);

    public static string TransformTimeToString(long time) => TarvoTools.TransformTimeToString(time);

    public static string SecTo_xx_xx_xx(long time) => TarvoTools.SecTo_xx_xx_xx(time);

    public static string SecTo_xx_xx(long time) => TarvoTools.GetTimeStrMinSec(time);

    /// <summary>
    /// Exactly one hour still uses the format of minutes and seconds; 3601 is the first value with
    /// an hour part.
    /// </summary>
    public static string GetTimeStr(long time) => time <= SecondsOfHour ? SecTo_xx_xx(time) : GetTimeStrHourMinSec(time);

    public static string GetTimeStrHourMinSec(long time) => TarvoTools.GetTimeStrHourMinSec(time);

    public static string GetTimeStrHourMin(long time) => TarvoTools.GetTimeStrHourMin(time);

    public static string GetTimeStrHourMin(long time, bool zero) => TarvoTools.GetTimeStrHourMin(time, zero);

    public static string TarvoTools_GetSecToStr(int sec) => TarvoTools.GetSecToStr(sec, true);

    public static string TarvoTools_GetSecToStrWithoutHour(int sec) => TarvoTools.GetSecToStr(sec, false);

    public static string TarvoTools_GetLeftTimeStr(int time, bool isNeedHead) => TarvoTools.GetLeftTimeStr(time, isNeedHead);

    public static string TarvoTools_GetUnixTimeStr(int time) => TarvoTools.GetTimeNeed(time, true, true, true, true, true, true);

    public static string TarvoTools_GetLeftTimeStrSplitByADay(int time, bool isNeedHead) => TarvoTools.GetLeftTimeStrSplitByADay(time, isNeedHead, true);

    public static string TarvoTools_GetLeftTimeStrByTimeScale(int time, bool isNeedHead) => TarvoTools.GetLeftTimeStrByTimeScale(time, isNeedHead);

    public static string TarvoTools_FixLocalLeftTimeStr(string str) => TarvoTools.FixLocalLeftTimeStr(str);

    public static string TarvoTools_GetArabicMonthStr(int month) => TarvoTools.GetArabicMonthStr(month);

    /// <summary>
    /// Expects a point in time, whereas TimerSys_AddTimerEventFireAfter expects the seconds still
    /// to go. Mixing them up would put the call far off.
    /// </summary>
    public static int TimerSys_AddTimerEventFireAt(LuaFunction callback, double destTime) =>
        TimerSys.Instance.AddTimerEventByDestTime(() => callback.Call(), destTime);

    /// <summary>
    /// The cast to float keeps about seven digits, enough for a wait but not for a full time stamp.
    /// </summary>
    public static int TimerSys_AddTimerEventFireAfter(LuaFunction callback, double leftTime) =>
        TimerSys.Instance.AddTimerEventByLeftTime(() => callback.Call(), (float)leftTime);

    public static int TimerSys_AddRepeatEvent(LuaFunction callback, float interval, int repeatTime, bool fireImmeditely) =>
        TimerSys.Instance.AddRepeatTimerEvent(() => callback.Call(), interval, repeatTime, fireImmeditely);

    public static void TimerSys_RemoveTimerEvent(int seq) => TimerSys.Instance.RemoveTimerEvt(seq);

    /// <summary>
    /// Here seq names the script function that LuaRootSys will call, not a timer to be removed. It
    /// waits for one frame.
    /// </summary>
    public static void TimerSys_AddFrameEvtByLeftFrame(int seq) => TimerSys_AddFrameEvtBySpecificLeftFrame(seq, 1);

    public static void TimerSys_AddFrameEvtBySpecificLeftFrame(int seq, int leftFrame) =>
        TimerSys.Instance.AddFrameEvtByLeftFrame(() => LuaRootSys.Instance.CallClientFunc(seq), leftFrame);

    /// <summary>
    /// Returns no number, so the script has nothing to cancel it with.
    /// </summary>
    public static void AddTimerEVentByLeftTime(float time, LuaFunction luaFunc) => TimerSys.Instance.AddTimerEventByLeftTime(
        () =>
        {
            luaFunc.Call();
            // The function fires once, so its reference is released after the call. A script must
            // pass one that it doesn't expect the client to use again.
            luaFunc.Dispose();
        },
        time);

    /// <returns>The number of the wait; 0 when there was nothing to wait for.</returns>
    public static int CreateCoroutineByConditionAndContent(LuaFunction condition, LuaFunction content) =>
        CreateCoroutineByConditionAndContent(() => condition.Call() is [true, ..], () => content.Call());

    /// <summary>Runs the content once the condition holds, which is asked at once and then in every frame.</summary>
    public static int CreateCoroutineByConditionAndContent(Func<bool>? condition, Action? content) =>
        condition == null ? 0 : TimerSys.Instance.AddWaitUntilEvent(() => content?.Invoke(), condition);

    /// <summary>
    /// The invariant culture keeps the slashes and colons of the format and the Gregorian year;
    /// under a Thai culture the year would come out 543 higher.
    /// </summary>
    private static string StampText(long time, string format) => TarvoTools.ConvertIntDateTime(time).ToString(format, CultureInfo.InvariantCulture);
}
