using Task = tarvo_resource.Task;

namespace Server;

/// <summary>
/// Keeps and judges all tasks. A row comes up at its "appearLevel" once its "pretask" is handed in: with "isAuto" it begins by itself, with an
/// "npcID" it is offered, and otherwise it waits for <see cref="Begin"/>. It can be done once, or "finishTims" a day, or "weeklyFinish" a week.
/// Other features tell <see cref="Achieved"/> and hear <see cref="TaskHandedIn"/>.
/// </summary>
internal sealed partial class Tasks(World world) : Feature
{
    [Stored("task-time-over")]
    private sealed record TimeOver(int Task);

    /// <summary>Comes after the features whose gifts may count.</summary>
    public override int Order => 50;

    public static bool HasHandedIn(Role role, int task) => role.Get<TaskBook>().Ever.ContainsKey(task);

    public override void Enter(Role role)
    {
        var book = role.Get<TaskBook>();
        // A chapter whose turn has not come begins anew when the one before is taken, and counts what was done until then.
        foreach (var gone in book.Open.Keys.Where(id => world.Tables.Find<Task>(id) is not { } row
            || (row is { type: TaskKind.Chapter, pretask: > 0 } && !HasHandedIn(role, row.pretask))).ToArray())
        {
            book.Open.Remove(gone);
        }
        // An errand may ask for less than it did when the hero was last here.
        foreach (var row in OpenRows(role).FindAll(row => book.Open[row.ID] is { IsDone: false, Progress: > 0 }))
        {
            SetProgress(role, row, book.Open[row.ID].Progress);
        }
        PayStretches(role);
        Refresh(role);
    }

    public override void NewDay(Role role)
    {
        var book = role.Get<TaskBook>();
        book.Today.Clear();
        // Who has sent for him in vain until he was past it makes way for the next.
        foreach (var ignored in OpenRows(role).FindAll(row => IsCall(row) && row.disappearLevel > 0 && role.Level >= row.disappearLevel
            && book.Open[row.ID] is { Progress: 0, IsDone: false }))
        {
            book.Open.Remove(ignored.ID);
        }
        Refresh(role);
    }

    public override void NewWeek(Role role)
    {
        PayStretches(role);
        var book = role.Get<TaskBook>();
        (book.ThisWeek, book.Stretches, book.StretchRewards) = ([], [], []);
        DropChain(role, WeeklyChain);
        Refresh(role);
    }

    /// <summary>The adept stands before the last chapter that waits for no level; the veteran has the story behind him and a ring before him.</summary>
    public override void Stage(Role role, StagedHero hero)
    {
        if (hero != StagedHero.New && MainLine is var line
            && line.GroupBy(row => row.chapter).LastOrDefault(chapter => chapter.All(row => row.maplevel == 0)) is { } last)
        {
            SkipTo(role, hero == StagedHero.Adept ? last.First().ID : int.MaxValue);
        }
        if (hero == StagedHero.Veteran && world.Tables.Find<Task>(Ring) is { } ring)
        {
            Begin(role, ring);
            role.Give(TokenItem, 10);
        }
    }

    /// <summary>Puts a task under way, whatever its row asks for.</summary>
    public void Begin(Role role, Task row)
    {
        var book = role.Get<TaskBook>();
        book.Offered.Remove(row.ID);
        book.Open[row.ID] = new() { Began = world.Now };
        if (row.completeType == Completion.UseItem && role.Count(row.param_1) == 0)
        {
            role.Give(row.param_1, 1);
        }
        if (row.overTime > 0 || row.activeTime.Count > 0)
        {
            role.Appoint(world.Now + (row.overTime > 0 ? row.overTime : SecondsLeftOfHours(row)), new TimeOver(row.ID), key: row.ID);
        }
        PushChange(role, row.ID);
        switch (row.completeType)
        {
            case Completion.Story or Completion.Visit:
                Finish(role, row);
                break;
            case Completion.Parent:
                BeginStep(role, row, after: 0);
                break;
            default:
                Measure(role, row);
                break;
        }
    }

    private Task[] MainLine => [.. world.Tables.All<Task>().Where(row => row.type == TaskKind.Main).OrderBy(row => row.ID)];

    private static TaskStat StatOf(Role role, int id) => role.Get<TaskBook>().Open.TryGetValue(id, out var entry)
        ? new() { id = id, progress = entry.Progress, accept_time = (uint)entry.Began, is_ask_help = GuildTasks.HasAsked(role, id) }
        : new() { id = id, progress = -1 };

    private static void PushChange(Role role, int id) =>
        role.Push(CS_CMD.CS_LOGIC_CMD_TASK_CHANGE, new() { taskChange = new() { tasks = { StatOf(role, id) } } });

    private static void Finish(Role role, Task row)
    {
        var entry = role.Get<TaskBook>().Open[row.ID];
        (entry.Progress, entry.IsDone) = (row.completeTimes, true);
        role.Push(CS_CMD.CS_LOGIC_CMD_TASK_FINISH, new() { taskFinish = new() { tasks = { new() { id = row.ID } } } });
    }

    private static void SetProgress(Role role, Task row, long progress)
    {
        var entry = role.Get<TaskBook>().Open[row.ID];
        if (progress >= row.completeTimes)
        {
            Finish(role, row);
        }
        else if (progress != entry.Progress)
        {
            entry.Progress = (int)progress;
            PushChange(role, row.ID);
        }
    }

    /// <summary>Some tasks ask for what the hero is or has, not for what he does.</summary>
    private void Measure(Role role, Task row)
    {
        if (role.Get<TaskBook>().Open[row.ID].IsDone || role.Level < row.maplevel)
        {
            return;
        }
        switch (row.completeType)
        {
            case Completion.Level:
                SetProgress(role, row, role.Level);
                break;
            case Completion.Supply:
                SetProgress(role, row, role.Count(row.param_1));
                break;
            case Completion.Chapter:
                SetProgress(role, row, MainLine.Count(step => step.chapter == row.param_1 && HasHandedIn(role, step.ID)));
                break;
            // What can be done only once may be done already.
            case Completion.HandIn when HasHandedIn(role, row.param_1):
                Finish(role, row);
                break;
            case Completion.Challenges:
                SetProgress(role, row, Challenges.WonBy(role, row.param_1));
                break;
        }
    }

    /// <summary>Why the hero can't take a task now; success when he can.</summary>
    private static CS_ERRNO Obstacle(Role role, Task row)
    {
        var book = role.Get<TaskBook>();
        return book.Open.ContainsKey(row.ID) ? CS_ERRNO.ERRNO_TASK_ACCEPT_HAS_ACCEPTED
            : WhyTooEarlyOrLate(role, row) is not CS_ERRNO.COMMON_SUCCESS and var reason ? reason
            : row.finishTims > 0 && book.Today.GetValueOrDefault(row.ID) >= row.finishTims ? CS_ERRNO.ERRNO_TASK_ACCEPT_DAY_COUNT_OVER
            : row.weeklyFinish > 0 && book.ThisWeek.GetValueOrDefault(row.ID) >= row.weeklyFinish ? CS_ERRNO.ERRNO_TASK_ACCEPT_WEEK_COUNT_OVER
            : row is { finishTims: 0, weeklyFinish: 0 } && book.Ever.ContainsKey(row.ID) ? CS_ERRNO.ERRNO_TASK_ACCEPT_FINISHED
            : CS_ERRNO.COMMON_SUCCESS;
    }

    private static CS_ERRNO WhyTooEarlyOrLate(Role role, Task row) =>
        role.Level < row.appearLevel || (row.disappearLevel > 0 && role.Level >= row.disappearLevel) ? CS_ERRNO.ERRNO_TASK_ACCEPT_LEVEL
        : row.pretask > 0 && !HasHandedIn(role, row.pretask) ? CS_ERRNO.ERRNO_TASK_ACCEPT_PRETASK : CS_ERRNO.COMMON_SUCCESS;

    /// <summary>The most important comes last: the client goes on with what it has heard last.</summary>
    private List<Task> OpenRows(Role role) =>
        [.. role.Get<TaskBook>().Open.Keys.Select(id => world.Tables.Find<Task>(id)).OfType<Task>().OrderByDescending(row => row.priority)];

    /// <summary>Begins and offers what has come up.</summary>
    private void Refresh(Role role)
    {
        var offered = role.Get<TaskBook>().Offered;
        var due = world.Tables.All<Task>().Where(row => row.hastask == 0 && Obstacle(role, row) == CS_ERRNO.COMMON_SUCCESS)
            .OrderByDescending(row => row.priority).ToList();
        offered.RemoveAll(id => !due.Exists(row => row.ID == id));
        foreach (var row in due)
        {
            // What comes up for some levels only waits for its turn: all at once would bury his other tasks. The way to something new never waits,
            // nor does anything wait for it; and what has a lower priority keeps back only its like.
            if (row.isAuto == 1
                && (!IsCall(row) || row.disappearLevel == 0 || !OpenRows(role).Exists(other => TakesTurn(other) && other.priority >= row.priority)))
            {
                Begin(role, row);
            }
            else if (row.npcID > 0 && !offered.Contains(row.ID))
            {
                offered.Add(row.ID);
                PushChange(role, row.ID);
            }
        }
    }

    /// <summary>A townsman's errand that begins by itself.</summary>
    private static bool IsCall(Task row) => row is { type: TaskKind.Side, isAuto: 1 };

    /// <summary>It came in its turn, or follows one that did.</summary>
    private bool TakesTurn(Task row) => IsCall(row) && (row.disappearLevel > 0 || world.Tables.Find<Task>(row.pretask)?.disappearLevel > 0);

    /// <summary>0 outside its hours.</summary>
    private int SecondsLeftOfHours(Task row) => row.activeTime.Count == 0 ? int.MaxValue
        : row.activeTime.Find(hours => hours.startTime <= world.Calendar.TimeOfDay && world.Calendar.TimeOfDay < hours.endTime)?.endTime
            - world.Calendar.TimeOfDay ?? 0;

    private bool IsLate(Role role, Task row) => row.overTime > 0 && world.Now >= role.Get<TaskBook>().Open[row.ID].Began + row.overTime;

    /// <summary>What the hero does now counts for it.</summary>
    private bool IsRunning(Role role, Task row) =>
        role.Get<TaskBook>().Open.GetValueOrDefault(row.ID) is { IsDone: false } && role.Level >= row.maplevel && !IsLate(role, row)
            && !AwaitsStretch(role, row);

    /// <summary>True when it has counted for a task.</summary>
    private bool Count(Role role, int completion, int subject, int count = 1)
    {
        var rows = OpenRows(role).FindAll(row =>
            row.completeType == completion && (completion == Completion.Hunt ? row.param_2 : row.param_1) is var wanted && (wanted == 0 || wanted == subject)
                && IsRunning(role, row));
        rows.ForEach(row => SetProgress(role, row, (long)role.Get<TaskBook>().Open[row.ID].Progress + count));
        return rows.Count > 0;
    }

    /// <summary>Takes the story to the task of that id, without rewards.</summary>
    private void SkipTo(Role role, int task)
    {
        var book = role.Get<TaskBook>();
        var chapter = Array.Find(MainLine, row => row.ID >= task)?.chapter ?? int.MaxValue;
        foreach (var row in world.Tables.All<Task>().Where(row => row.chapter > 0))
        {
            book.Open.Remove(row.ID);
            book.Ever.Remove(row.ID);
            if (row.type switch { TaskKind.Main => row.ID < task, TaskKind.Chapter => row.chapter < chapter, _ => row.param_1 < task })
            {
                book.Ever[row.ID] = 1;
            }
        }
        Refresh(role);
    }

    [Due]
    private void EndTime(Role role, TimeOver over)
    {
        var book = role.Get<TaskBook>();
        if (world.Tables.Find<Task>(over.Task) is not { } row || book.Open.GetValueOrDefault(row.ID) is not { IsDone: false })
        {
            return;
        }
        // A task that is late can be begun anew; one whose hours are over goes back to its townsman.
        var isClosed = SecondsLeftOfHours(row) == 0;
        if (isClosed)
        {
            book.Open.Remove(row.ID);
            book.Offered.Add(row.ID);
        }
        role.Push(CS_CMD.CS_LOGIC_CMD_TASK_TIMEOUT_PUSH, new() { taskTimeoutRsp = new() { task_id = row.ID, is_over = isClosed } });
    }

    [Hears]
    private void OnAchieved(Achieved deed) => Count(deed.Role, deed.Completion, deed.Subject, deed.Count);

    [Hears]
    private void OnKilled(Killed deed)
    {
        Count(deed.Role, Completion.Kill, deed.Monster, deed.Count);
        Count(deed.Role, Completion.Hunt, deed.Monster, deed.Count);
    }

    [Hears]
    private void OnWon(DungeonWon deed) => Count(
        deed.Role,
        world.Tables.Find<ResSinglePlot>(deed.Dungeon) != null ? Completion.Phase : world.Tables.Find<OnlineMap>(deed.Dungeon) != null ? Completion.TeamDungeon
            : Completion.Dungeon,
        deed.Dungeon);

    [Hears]
    private void OnWorn(PieceWorn deed) => Count(deed.Role, Completion.Wear, deed.Slot);

    [Hears]
    private void OnSpent(Spent deed)
    {
        var role = deed.Role;
        foreach (var row in SuppliesOf(role, deed.Id))
        {
            if (role.Get<TaskBook>().Open[row.ID] is { IsDone: true } entry && role.Count(row.param_1) < row.completeTimes)
            {
                // By a progress of 0 clients know that it runs again.
                (entry.IsDone, entry.Progress) = (false, 0);
                PushChange(role, row.ID);
            }
            Measure(role, row);
        }
        Count(role, Completion.Spend, deed.Id, (int)Math.Min(deed.Count, int.MaxValue));
    }

    [Hears]
    private void OnGained(Gained deed) => SuppliesOf(deed.Role, deed.Id).ForEach(row => Measure(deed.Role, row));

    /// <summary>The open tasks that want goods of a kind.</summary>
    private List<Task> SuppliesOf(Role role, int item) => OpenRows(role).FindAll(row => row.completeType == Completion.Supply && row.param_1 == item);

    [Hears]
    private void OnLevel(LevelReached deed)
    {
        if (deed.Level == deed.Role.Level)
        {
            // The client must know the level before it hears of what comes with it.
            world.Later(() =>
            {
                OpenRows(deed.Role).ForEach(row => Measure(deed.Role, row));
                Refresh(deed.Role);
            });
        }
    }

    [Gm("story", "takes the main line to the task of that id, without rewards; sign in anew afterwards")]
    private void SkipByCommand(Role role, int task) => SkipTo(role, task);

    [Gm("task", "finishes a task, and begins it first if need be")]
    private void FinishByCommand(Role role, int task)
    {
        var row = world.Tables.Find<Task>(task).OrRefuse(CS_ERRNO.ERRNO_TASK_NO_TASK);
        if (!role.Get<TaskBook>().Open.ContainsKey(task))
        {
            Begin(role, row);
        }
        Finish(role, row);
    }
}
