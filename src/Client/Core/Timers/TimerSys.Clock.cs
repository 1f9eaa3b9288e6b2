namespace Client;

public sealed partial class TimerSys
{
    private const int SecondsOfDay = 86400;

    private static readonly DateTime UTC_Start = new(1970, 1, 1);

    private int m_utc = 8;
    private double m_currentDateTime;
    private double m_currentDateTimeOffset;
    private double m_currentLocalTime;

    /// <summary>The device's zone in whole hours east of UTC.</summary>
    public static int LocalUTCZone => (int)Clock.Calendar.LocalTimeZone.GetUtcOffset(Clock.UtcNow).TotalHours;

    /// <summary>The server's zone in hours east of UTC.</summary>
    public int UTCZone
    {
        get => m_utc;
        set => m_utc = value;
    }

    public static bool CheckTZoneIsInEU() => LocalUTCZone is > -2 and < 9;

    public static bool CheckTZoneIsInUS() => !CheckTZoneIsInEU();

    /// <summary>The place, counted from 1, of the device's zone in the list of server zones; 1 when it is not in there.</summary>
    public static int GetTimeZoneIndex()
    {
        var zone = LocalUTCZone.ToString();
        var index = Constants.TIMEZONE_LIST.FindIndex(entry => entry.Split(';').Contains(zone));
        return Math.Max(index, 0) + 1;
    }

    /// <summary>Sets the server's clock, in milliseconds since 1970, and lets the heartbeat begin.</summary>
    public void UpdateCurrentDataTime(long dateTime, bool needSyncLocalTime)
    {
        m_currentDateTime = dateTime;
        m_currentDateTimeOffset = dateTime - GetLocalMilliseconds();
        if (needSyncLocalTime)
        {
            m_currentLocalTime = dateTime;
            // The clock of another server may be behind.
            _lastHeartbeat = Math.Min(_lastHeartbeat, dateTime);
        }
        m_beginSendHeart = true;
    }

    /// <summary>The device's clock in seconds since 1970.</summary>
    public double GetLocalTime() => GetLocalMilliseconds() / 1000;

    public double GetLocalMilliseconds() => (Clock.UtcNow - UTC_Start).TotalMilliseconds;

    /// <summary>The server's clock in seconds since 1970, as are the next three.</summary>
    public int GetCurrentDateTime() => (int)GetCurrentDateTimeLong();

    public long GetCurrentDateTimeLong() => (long)(m_currentDateTime / 1000);

    public double GetCurrentDoubleTime() => m_currentDateTime / 1000;

    public long GetCurrentDateMTimes() => (long)m_currentDateTime;

    public double GetCurrenLocaltDateTime() => m_currentDateTime;

    public int UtcNeedSeconds() => m_utc * 3600;

    public DateTime GetaServerUtcStart() => UTC_Start.AddHours(m_utc);

    /// <summary>What a clock on the server's wall shows now.</summary>
    public DateTime GetCurrentDate() => GetaServerUtcStart().AddSeconds(GetCurrentDateTimeLong());

    /// <summary>The server's day, for marks that hold until the next.</summary>
    public string GetCurrentDayText() => GetCurrentDate().ToString("yyyy-MM-dd");

    public DateTime GetDateByUtcTime(int seconds) => GetaServerUtcStart().AddSeconds(seconds);

    public long GetCurDateTimeLocalLong() => (long)(GetCurrentDate() - UTC_Start).TotalSeconds;

    /// <summary>Seconds since midnight at the server.</summary>
    public int GetCurrentHMSTime() => GetDateTimeHMSTime(GetCurrentDate());

    public int GetDateTimeHMSTime(DateTime dateTime) => (dateTime.Hour * 3600) + (dateTime.Minute * 60) + dateTime.Second;

    /// <summary>Sunday is 0.</summary>
    public int GetCurrentWeekOfDay() => (int)GetCurrentDate().DayOfWeek;

    public int GetCurrentYear() => GetCurrentDate().Year;

    public int GetCurrentMonth() => GetCurrentDate().Month;

    public int GetCurrentDay() => GetCurrentDate().Day;

    /// <summary>
    /// The server timestamp of a time of day at the server: today's, or tomorrow's when it has passed and <paramref name="forceToday"/>
    /// is not set.
    /// </summary>
    public int GetUtcTime(bool forceToday, int hour, int minute, int sec)
    {
        var day = SecondsOfServerDay();
        var wanted = (hour * 3600) + (minute * 60) + sec;
        var nextDay = wanted < day && !forceToday ? SecondsOfDay : 0;
        return (int)(GetCurrentDateTimeLong() - day + wanted + nextDay);
    }

    /// <summary>The month on the device's calendar, some seconds after the server's clock.</summary>
    public int GetMonthAddSecends(int second) => DeviceDate(second).Month;

    public int GetDayAddSecends(int second) => DeviceDate(second).Day;

    public string GetTimeStr(int time) => time < 10 ? $"0{time}" : time.ToString();

    public string GetCurrentTimeStrHM() => $"{GetCurrentTimeStrHour()}:{GetCurrentTimeStrMin()}";

    public string GetCurrentTimeStrMin() => GetTimeStr(GetCurrentDate().Minute);

    public string GetCurrentTimeStrHour() => GetTimeStr(GetCurrentDate().Hour);

    public string GetCurrentTimeStr() => $"{GetCurrentTimeStrHM()}:{GetTimeStr(GetCurrentDate().Second)}";

    /// <summary>The device's date and time with milliseconds, for logs.</summary>
    public string GetCurrentDateTimeDouble()
    {
        var now = Clock.Now;
        return $"{now} {now.Millisecond}";
    }

    private void AdvanceClocks()
    {
        var before = m_currentDateTime;
        m_currentDateTime = GetLocalMilliseconds() + m_currentDateTimeOffset;
        if (m_currentDateTime - before is < -1000 or > 60_000)
        {
            // The device's clock was set, and the server's may not have gone along.
            AskForTime();
        }
        m_currentLocalTime += Clock.RealDelta * 1000d;
    }

    private int SecondsOfServerDay() => (int)((GetCurrentDateTimeLong() + UtcNeedSeconds()) % SecondsOfDay);

    private DateTime DeviceDate(int second) =>
        TimeZoneInfo.ConvertTimeFromUtc(DateTime.SpecifyKind(UTC_Start.AddSeconds(GetCurrentDateTimeLong() + second), DateTimeKind.Utc),
            Clock.Calendar.LocalTimeZone);
}
