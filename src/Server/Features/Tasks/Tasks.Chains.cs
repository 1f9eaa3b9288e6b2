using Task = tarvo_resource.Task;

namespace Server;

/// <summary>Chains, whose steps are drawn by chance: the ring of bounties, and the week's errands, which are taken a stretch at a time.</summary>
internal sealed partial class Tasks
{
    private const int Ring = 3090001, WeeklyChain = 3010001;

    /// <summary>Finishes a step of the ring.</summary>
    private int TokenItem => (int)(world.Tables.Find<Constant>((int)EnumConstants.EC_StrategyToken)?.value ?? 0);

    private int WeeklyProgress(Role role) => role.Get<TaskBook>() is var book && book.ThisWeek.ContainsKey(WeeklyChain)
        ? world.Tables.Find<Task>(WeeklyChain)?.completeTimes ?? 0 : book.Open.GetValueOrDefault(WeeklyChain)?.Progress ?? 0;

    private bool AwaitsStretch(Role role, Task row) => row.hastask == WeeklyChain && world.Tables.Find<ResWeeklyTask>(WeeklyProgress(role)) is { } stretch
        && !role.Get<TaskBook>().Stretches.Contains(stretch.ID);

    private Task? StepOf(Role role, int chain) => OpenRows(role).Find(row => row.hastask == chain);

    /// <summary>Takes a chain and its step away; the client learns of it when it next fetches its tasks.</summary>
    public void DropChain(Role role, int chain) =>
        OpenRows(role).FindAll(row => row.ID == chain || row.hastask == chain).ForEach(row => role.Get<TaskBook>().Open.Remove(row.ID));

    /// <summary>One that is under way counts from 0 again, and keeps its step.</summary>
    private void BeginChain(Role role, Task chain)
    {
        if (StepOf(role, chain.ID) != null)
        {
            SetProgress(role, chain, 0);
        }
        else
        {
            Begin(role, chain);
        }
    }

    /// <summary>The guard of the ring sends nobody away without it, who comes from a task of his or from the last ring. It waits for a click.</summary>
    private void BeginRing(Role role, Task after)
    {
        if (world.Tables.Find<Task>(Ring) is { } ring && ring.npcID == after.npcID && Obstacle(role, ring) == CS_ERRNO.COMMON_SUCCESS)
        {
            Begin(role, ring);
        }
    }

    /// <summary>Never the same twice in a row: the client knows a new step by its id.</summary>
    private void BeginStep(Role role, Task chain, int after)
    {
        var steps = Array.FindAll(world.Tables.All<Task>(),
            row => row.type == TaskKind.LoopStep && row.hastask == chain.ID && row.ID != after && WhyTooEarlyOrLate(role, row) == CS_ERRNO.COMMON_SUCCESS);
        if (steps.Length > 0 && !role.Get<TaskBook>().Open[chain.ID].IsDone)
        {
            Begin(role, steps[world.Chance.Next(steps.Length)]);
        }
    }

    /// <summary>Nothing is lost by a client that did not get to ask.</summary>
    private void PayStretches(Role role)
    {
        foreach (var step in world.Tables.All<ResWeeklyTask>().Where(step => IsStretchDue(role, step)))
        {
            PayStretch(role, step);
        }
    }

    private bool IsStretchDue(Role role, ResWeeklyTask step) =>
        step.ifreward > 0 && step.ID <= WeeklyProgress(role) && !role.Get<TaskBook>().StretchRewards.Contains(step.ID);

    private static void PayStretch(Role role, ResWeeklyTask step)
    {
        role.Get<TaskBook>().StretchRewards.Add(step.ID);
        role.Give(Lot.Of(step.special));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_VIP_WEEK_TASK_GET)]
    private Answer TakeStretch(Role role, CSVIPTaskAcceptStatus wish)
    {
        var step = StepOf(role, WeeklyChain).OrRefuse(CS_ERRNO.ERRNO_TASK_NO_ACCEPT);
        Refuse.If(role.Get<TaskBook>().Stretches.Contains(wish.task_accept_num), CS_ERRNO.ERRNO_TASK_ACCEPT_HAS_ACCEPTED);
        Refuse.Unless(wish.task_accept_num == WeeklyProgress(role) && AwaitsStretch(role, step), CS_ERRNO.ERRNO_TASK_ACCEPT_PRETASK);
        role.Get<TaskBook>().Stretches.Add(wish.task_accept_num);
        // Its time runs from now.
        Begin(role, step);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_VIP_WEEK_TASK_REWARD)]
    private Answer CollectStretch(Role role, CSVIPTaskAcceptReward wish)
    {
        var step = world.Tables.Find<ResWeeklyTask>(wish.task_finished_num).OrRefuse(CS_ERRNO.ERRNO_TASK_NO_TASK);
        Refuse.If(role.Get<TaskBook>().StretchRewards.Contains(step.ID), CS_ERRNO.ERRNO_TASK_REWARD_ALREADY_PICK);
        Refuse.Unless(IsStretchDue(role, step), CS_ERRNO.ERRNO_TASK_NO_FINISH);
        PayStretch(role, step);
        return Answer.Done;
    }

    /// <summary>
    /// Each token finishes and pays a step of the ring; one that he has finished himself is paid without. Who asks for more than he has tokens for gets so
    /// many.
    /// </summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_TASK_SWEEP)]
    private Answer Sweep(Role role, CSTaskSweepReq wish)
    {
        Refuse.Unless(StepOf(role, Ring)?.ID == wish.tid, CS_ERRNO.ERRNO_TASK_NO_ACCEPT);
        var left = OpenRow(role, Ring).completeTimes - role.Get<TaskBook>().Open[Ring].Progress;
        Refuse.Unless(wish.finish_times > 0 && wish.finish_times <= left, CS_ERRNO.ERRNO_TASK_SWEEP_OUT_HOOP_TIMES);
        var finished = role.Get<TaskBook>().Open[wish.tid].IsDone ? 1 : 0;
        var times = (int)Math.Clamp(role.Count(TokenItem) + finished, 1, wish.finish_times);
        role.Take(TokenItem, times - finished);
        for (var i = 0; i < times; i++)
        {
            HandIn(role, StepOf(role, Ring).OrRefuse(), isUpgrade: false, showsWheel: false);
        }
        return Answer.Done;
    }
}
