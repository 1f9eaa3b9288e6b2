namespace Client;

// When an activity is open, by the server's clock. A window holds its start and not its end; one of (0, 0) is an empty slot.
public sealed partial class DailySys
{
    public int GetPassTimeOfDayInSecond() => (int)TimerSys.Instance.GetCurrentDate().TimeOfDay.TotalSeconds;

    public bool IsInOpenDay(ResCampaign row) => TodayOf(row) is > '0' and <= '9';

    public DailyStateType CheckTimeState(ResCampaign row) =>
        IsInOpenDay(row) && (IsAllDay(row) || WindowNow(row, 0) >= 0) ? DailyStateType.DST_InTime : DailyStateType.DST_NoInTime;

    public bool IsInTime(ResCampaign row) => IsInOpenDay(row) && IsOpenWithin(row, 0);

    /// <summary>Open, or about to be announced.</summary>
    public bool IsToOpen(ResCampaign row) => TodayOf(row) == '1' && IsOpenWithin(row, row.noticePreTime);

    /// <summary>For each window: 0 open, 2 soon, 3 later today, 4 over, 5 empty. A single 1 where there are none.</summary>
    public List<int> GetLimitState(ResCampaign row)
    {
        const int SoonSeconds = 909402;
        var now = GetPassTimeOfDayInSecond();
        return IsAllDay(row) ? [1] : row.time.ConvertAll(window =>
            window is { startTime: 0, endTime: 0 } ? 5
            : now >= window.endTime ? 4
            : now >= window.startTime ? 0
            : window.startTime - now > ConstantsData.GetValue(SoonSeconds) ? 3 : 2);
    }

    /// <summary>Seconds until it next begins today; 0 when it runs, or won't any more.</summary>
    public int GetLastTimeOfBegin(ResCampaign row)
    {
        var now = GetPassTimeOfDayInSecond();
        return IsInOpenDay(row) && !IsAllDay(row) && row.time.Find(window => now <= window.endTime) is { } next ? Math.Max(next.startTime - now, 0) : 0;
    }

    public int GetNowTaskId(ResCampaign row) => row.taskID.ElementAtOrDefault(WindowNow(row, 0));

    public bool CheckCanFinishTask(ResCampaign row) => GetNowTaskId(row) is not 0 and var task && TaskSys.Instance.CheckIDComplete(task);

    private static bool IsAllDay(ResCampaign row) => row.time is [] or [{ startTime: 0, endTime: 0 }, ..];

    /// <summary>A row's week begins on Monday.</summary>
    private static char TodayOf(ResCampaign row) => (row.ifOpen ?? "").ElementAtOrDefault((TimerSys.Instance.GetCurrentWeekOfDay() + 6) % 7);

    private int WindowNow(ResCampaign row, int early)
    {
        var now = GetPassTimeOfDayInSecond();
        return row.time.FindIndex(window => window.startTime - early <= now && now < window.endTime);
    }

    private bool IsOpenWithin(ResCampaign row, int early) =>
        IsAllDay(row) || (WindowNow(row, early) >= 0 && (row.taskID.Count == 0 || CheckCanFinishTask(row)));
}
