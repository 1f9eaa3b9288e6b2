namespace Server;

/// <summary>
/// The hours of the battles. They stand in the calendar, but the server may open one at another time of the day: until it is over, that
/// goes before the calendar's row, and clients are told.
/// </summary>
internal sealed class Schedule(World world) : Feature
{
    /// <summary>Players must see the beginning come.</summary>
    private const int Notice = 3;

    private static readonly int[] s_battles = [20, 36, 50];

    [Stored("schedule")]
    private sealed class Changes
    {
        /// <summary>When activities begin and end whose hours were changed, by activity, in seconds since 1970.</summary>
        public Dictionary<int, int> Starts = [], Ends = [];
    }

    [Stored("schedule-ends")]
    private sealed record ChangeEnds(int Activity);

    private Changes Set => world.ZoneOf(0).Get<Changes>();

    /// <summary>When an activity that is open began; null while it is not.</summary>
    public int? Began(ResCampaign row)
    {
        if (Changed(row) is var (start, end))
        {
            return world.Now >= start && world.Now < end ? start : null;
        }
        var time = world.Calendar.TimeOfDay;
        return IsDay(row, world.Calendar.Weekday) && row.time.Find(window => window.startTime <= time && time < window.endTime) is { } open
            ? world.Now - time + open.startTime : null;
    }

    /// <summary>When an activity opens next; never without hours.</summary>
    public int NextStart(ResCampaign row) => Changed(row) is var (start, _) && start > world.Now ? start
        : (from day in Enumerable.Range(1, 7) where IsDay(row, day) from window in row.time select world.Calendar.Next(window.startTime, day))
            .DefaultIfEmpty(int.MaxValue).Min();

    /// <summary>When the present opening began, or the next one will.</summary>
    public int StartOf(ResCampaign row) => Began(row) ?? NextStart(row);

    /// <summary>Lets a battle begin in a moment, or after this many seconds of it.</summary>
    /// <param name="passed">As if it had begun so long ago.</param>
    public void Open(int activity, int passed = 0)
    {
        var row = world.Tables.Find<ResCampaign>(activity).OrRefuse();
        var (start, length) = (world.Now + Notice - passed, row.time[0].endTime - row.time[0].startTime);
        // A window lies within one day.
        var late = world.Calendar.TimeOfDay + Notice - passed + length - Calendar.Day;
        if (late >= 0 && passed == 0)
        {
            world.Calendar.Advance(late + length);
            Open(activity);
            return;
        }
        (Set.Starts[activity], Set.Ends[activity]) = (start, start + length);
        world.ZoneOf(0).Appoint(start + length + 1, new ChangeEnds(activity), activity);
        Announce(row);
    }

    /// <summary>Ends what was opened out of turn.</summary>
    public void Close(int activity)
    {
        if (Set.Starts.Remove(activity))
        {
            Set.Ends.Remove(activity);
            Announce(world.Tables.Find<ResCampaign>(activity).OrRefuse());
        }
    }

    private static bool IsDay(ResCampaign row, int weekday) => (row.ifOpen ?? "").ElementAtOrDefault(weekday - 1) > '0';

    private (int Start, int End)? Changed(ResCampaign row) =>
        s_battles.Contains(row.ID) && Set.Starts.TryGetValue(row.ID, out var start) ? (start, Set.Ends[row.ID]) : null;

    private ActiveTimeInfo Describe(ResCampaign row)
    {
        ActiveTimeInfo told = new() { id = row.ID, ifopen = row.ifOpen ?? "" };
        if (Changed(row) is var (start, end))
        {
            var from = (start + (Calendar.TimeZone * 3600)) % Calendar.Day;
            told.ifopen = string.Concat(Enumerable.Range(1, 7).Select(day => day == world.Calendar.Weekday ? '1' : '0'));
            told.time_list.AddRange(row.time.Select(_ => new ActiveTime { start_time = from, end_time = from + end - start }));
        }
        else
        {
            told.time_list.AddRange(row.time.Select(window => new ActiveTime { start_time = window.startTime, end_time = window.endTime }));
        }
        return told;
    }

    private void Announce(ResCampaign row) => world.Listeners.ForEach(role => role.Push(
        CS_CMD.CS_LOGIC_CMD_ACTIVE_TIMES_CHANGE, new() { activeTimesRsp = new() { activeTimeInfo = new() { active_info = { Describe(row) } } } }));

    [Due]
    private void End(Zone zone, ChangeEnds end)
    {
        if (Set.Ends.GetValueOrDefault(end.Activity) <= world.Now)
        {
            Close(end.Activity);
        }
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_DAY_ACTIVE_INFO)]
    private void Tell(Role role, SCPackageBody answer)
    {
        var day = answer.activeTimesRsp ??= new();
        (day.activeTimeInfo ??= new()).active_info.AddRange(s_battles.Select(id => world.Tables.Find<ResCampaign>(id)).OfType<ResCampaign>().Select(Describe));
    }
}
