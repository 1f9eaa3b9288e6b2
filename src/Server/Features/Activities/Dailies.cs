namespace Server;

/// <summary>
/// Counts the day's activities, and opens the boxes for their points. A row of ResCampaignList counts the deed that its "activeName"
/// names; one with a "relateMapId" only victories on that map, one with a "relatedTaskId" only the steps of that task.
/// Whatever has no such deed calls <see cref="Count"/>.
/// </summary>
internal sealed class Dailies(World world) : Feature
{
    [Stored("dailies")]
    private sealed class Day
    {
        /// <summary>How often each activity was done today.</summary>
        public Dictionary<int, int> Times = [];

        public HashSet<int> Boxes = [];
    }

    private ILookup<string, ResCampaign> Counted => field ??= world.Tables.All<ResCampaign>().ToLookup(row => row.activeName ?? "");

    public static int TimesOf(Role role, int activity) => role.Get<Day>().Times.GetValueOrDefault(activity);

    public override void NewDay(Role role) => (role.Get<Day>().Times, role.Get<Day>().Boxes) = ([], []);

    /// <summary>Whether an activity is open now, as the client works it out.</summary>
    public bool IsOpen(ResCampaign row) => row.ifLimit <= 0 || (row.time is [] or [{ startTime: 0, endTime: 0 }, ..]
        ? (row.ifOpen ?? "").ElementAtOrDefault(world.Calendar.Weekday - 1) > '0' : world.Get<Schedule>().Began(row) != null);

    /// <summary>What goes beyond the day's limit is not counted.</summary>
    public void Count(Role role, int activity, int times = 1)
    {
        var before = TimesOf(role, activity);
        if (world.Tables.Find<ResCampaign>(activity) is { } row && role.Level >= row.openLevelID && (row.attentNum <= 0 || before < row.attentNum))
        {
            role.Get<Day>().Times[activity] = Math.Min(before + times, row.attentNum > 0 ? row.attentNum : int.MaxValue);
            role.Push(CS_CMD.CS_LOGIC_CMD_ACTIVE_TIMES_CHANGE, new() { activeTimesRsp = new() { activeTimes = { EntryOf(role, row) } } });
        }
    }

    /// <summary>Whether an activity has its days, and none is among them.</summary>
    private static bool NeverOpens(ResCampaign row) => row is { ifLimit: > 0, ifOpen.Length: > 0 } && !row.ifOpen.Contains('1');

    private static activeTimesItem EntryOf(Role role, ResCampaign row) =>
        new() { active_id = row.ID, times = TimesOf(role, row.ID), total_times = row.attentNum };

    [Hears]
    private void OnDeed(Deed deed)
    {
        foreach (var row in Counted[deed.GetType().Name])
        {
            if (deed.Role.IsOnline && IsOpen(row) && (row.relateMapId < 1 || (deed as DungeonWon)?.Dungeon == row.relateMapId)
                && (row.relatedTaskId < 1 || deed is not TaskHandedIn step || step.Task.hastask == row.relatedTaskId))
            {
                Count(deed.Role, row.ID, (deed as Killed)?.Count ?? 1);
            }
        }
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_DAY_ACTIVE_INFO)]
    private void Tell(Role role, SCPackageBody answer)
    {
        var day = answer.activeTimesRsp ??= new();
        day.activeTimes.AddRange(world.Tables.All<ResCampaign>().Where(row => (row.attentNum > 0 && !NeverOpens(row)) || TimesOf(role, row.ID) > 0)
            .Select(row => EntryOf(role, row)));
        day.hasRecReward.AddRange(role.Get<Day>().Boxes);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GET_ACTIVE_REWARD)]
    private Answer OpenBox(Role role, CSActiveGetRewardReq request)
    {
        var (box, day) = (world.Tables.Find<ActiveReward>(request.id).OrRefuse(), role.Get<Day>());
        Refuse.If(day.Times.Sum(done => (long)done.Value * (world.Tables.Find<ResCampaign>(done.Key)?.activePoint ?? 0)) < box.num, CS_ERRNO.ERRNO_ACTIVE_LESS);
        Refuse.Unless(day.Boxes.Add(box.ID), CS_ERRNO.ERRNO_ACTIVE_REWARD_RECEIVED);
        role.Take(box.costItem, request.upgrade_reward ? box.costNum : 0);
        role.Give(Lot.Of(box.reward, request.upgrade_reward ? 2 : 1));
        return Answer.Done;
    }

    [Gm("activity", "counts an activity of the calendar as done")]
    private void CountByCommand(Role role, int activity, int times = 1) => Count(role, activity, Math.Max(times, 0));

    /// <summary>The player has opened the survey, or come a step further; nobody here keeps count.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_STEP_LOG), Answers(CS_CMD.CS_LOGIC_CMD_ROLE_LOGIN_STEP)]
    private static Answer Note(Role role) => Answer.Done;

    [Gm("survey", "announces a survey at an address")]
    private static void Announce(Role role, string address = "https://example.org/survey") =>
        role.Push(CS_CMD.SC_LOGIC_CMD_QUESTIONNAIRE_URL_NOTIFY, new() { questionnaireURLNotify = new() { aid = 1, url = address } });
}
