using Task = tarvo_resource.Task;

namespace Server;

/// <summary>What players ask about their tasks.</summary>
internal sealed partial class Tasks
{
    /// <summary>A gain of this source is shown by the wheel, when it stops.</summary>
    private const int WheelSource = 37;

    private static IEnumerable<TaskCommitTimes> TimesOf(IEnumerable<KeyValuePair<int, int>> counts) =>
        counts.Select(count => new TaskCommitTimes { id = count.Key, times = count.Value });

    private Task OpenRow(Role role, int id)
    {
        var row = world.Tables.Find<Task>(id).OrRefuse(CS_ERRNO.ERRNO_TASK_NO_TASK);
        Refuse.Unless(role.Get<TaskBook>().Open.ContainsKey(id),
            HasHandedIn(role, id) ? CS_ERRNO.ERRNO_TASK_REWARD_ALREADY_PICK : CS_ERRNO.ERRNO_TASK_NO_ACCEPT);
        return row;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TASK_INFO)]
    private Answer List(Role role)
    {
        SCPackageBody answer = new();
        Tell(role, answer);
        return answer;
    }

    /// <summary>The client takes the tasks of a new day from this answer.</summary>
    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private void Tell(Role role, SCPackageBody answer)
    {
        var book = role.Get<TaskBook>();
        var info = answer.taskInfo = new() { vip_week_task = new() };
        info.finished.AddRange(book.Open.Where(open => open.Value.IsDone).Select(open => new TaskFinishInfo { id = open.Key }));
        info.accepted.AddRange(book.Open.Where(open => !open.Value.IsDone).Select(open => StatOf(role, open.Key)));
        info.canAccept.AddRange(book.Offered);
        (info.intelligence_qua, info.letter_qua, info.steal_book_qua) =
            (book.Qualities.GetValueOrDefault(1), book.Qualities.GetValueOrDefault(2), book.Qualities.GetValueOrDefault(3));
        info.item_quality.AddRange(book.Qualities.Select(item => new TaskItemQuality { type = item.Key, quality = item.Value }));
        // The client knows the finished sections of a realm from nothing but this list.
        info.committed.AddRange(TimesOf(book.Today.Concat(
            book.Ever.Where(done => !book.Today.ContainsKey(done.Key) && world.Tables.Find<Task>(done.Key)?.type == TaskKind.Realm))));
        info.history_committed.AddRange(TimesOf(book.Ever));
        info.vip_week_task.task_id.AddRange(book.Stretches);
        info.vip_week_task.reward_id.AddRange(book.StretchRewards);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TASK_ACCEPT)]
    private Answer Accept(Role role, CSTaskAcceptReq wish)
    {
        var row = world.Tables.Find<Task>(wish.id).OrRefuse(CS_ERRNO.ERRNO_TASK_NO_TASK);
        TaskWanted question = new(role, row.ID);
        world.Tell(question);
        if (question.IsGranted)
        {
            BeginChain(role, row);
            return Answer.Done;
        }
        Refuse.If(row.hastask != 0 || (row.npcID == 0 && row.type != TaskKind.Realm), CS_ERRNO.ERRNO_TASK_ACCEPT_NOT_AUTO);
        Take(role, row);
        return Answer.Done;
    }

    /// <summary>Begins a task if its row allows it now.</summary>
    public void Take(Role role, Task row)
    {
        var obstacle = Obstacle(role, row);
        Refuse.Unless(obstacle == CS_ERRNO.COMMON_SUCCESS, obstacle);
        Refuse.If(role.Level < row.maplevel, CS_ERRNO.ERRNO_TASK_ACCEPT_LEVEL);
        Refuse.If(SecondsLeftOfHours(row) == 0, CS_ERRNO.ERRNO_TASK_ACCEPT_NOT_IN_TIME);
        Begin(role, row);
    }

    /// <summary>Takes an unfinished task away; its townsman offers it again.</summary>
    public void GiveBack(Role role, int task)
    {
        role.Get<TaskBook>().Open.Remove(task);
        Refresh(role);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TASK_COMMIT)]
    private Answer Commit(Role role, CSTaskCommitReq wish)
    {
        var (row, clock) = (OpenRow(role, wish.id), (world.Calendar.Local.Hour * 100) + world.Calendar.Local.Minute);
        var isDone = role.Get<TaskBook>().Open[row.ID].IsDone || (row.completeType == Completion.TimeWindow && row.param_1 <= clock && clock < row.param_2);
        Refuse.Unless(isDone && row.completeType != Completion.Hidden, CS_ERRNO.ERRNO_TASK_NO_FINISH);
        Refuse.If(role.Level < row.maplevel, CS_ERRNO.ERRNO_TASK_ACCEPT_LEVEL);
        HandIn(role, row, wish.is_upgrade_reward, showsWheel: true);
        return new SCPackageBody { taskCommit = new() { id = row.ID } };
    }

    private void HandIn(Role role, Task row, bool isUpgrade, bool showsWheel)
    {
        var book = role.Get<TaskBook>();
        var (rewards, factors) = RewardsOf(role, row);
        // First, or the goods that it takes would be missed.
        book.Open.Remove(row.ID);
        if (row.completeType == Completion.Supply)
        {
            role.Take(row.param_1, row.completeTimes);
        }
        if (isUpgrade)
        {
            Refuse.Unless(row is { rewardUpgrade: > 0, rewardUpgradeItem: > 0, rewardUpgradeNum: > 0 });
            role.Take(row.rewardUpgradeItem, (long)MathF.Ceiling((factors?.costFix ?? 1) * row.rewardUpgradeNum));
            rewards = rewards.ConvertAll(lot => lot with { Count = lot.Count * (1000 + row.rewardUpgrade) / 1000 });
        }
        if (row.completeType == Completion.Gather)
        {
            book.Qualities.Remove(row.param_1);
        }
        foreach (var counts in new[] { book.Today, book.ThisWeek, book.Ever })
        {
            counts[row.ID] = counts.GetValueOrDefault(row.ID) + 1;
        }
        role.Give(rewards, row.type == TaskKind.Chapter ? Role.ShownLater : 0);
        // Before the next task is told, which must wait for the wheel.
        if (factors is null or { isWheelReward: > 0 } && world.Tables.Find<RateDrop>(row.wheelRewardId) is { } wheel)
        {
            Spin(role, row, wheel, showsWheel);
        }
        if (row.type == TaskKind.Main)
        {
            Count(role, Completion.Chapter, row.chapter);
        }
        Count(role, Completion.Hidden, row.ID);
        Count(role, Completion.HandIn, row.ID);
        if (book.Open.TryGetValue(row.hastask, out var chain) && world.Tables.Find<Task>(row.hastask) is { } head)
        {
            SetProgress(role, head, chain.Progress + 1);
            BeginStep(role, head, after: row.ID);
        }
        world.Tell(new TaskHandedIn(role, row));
        Refresh(role);
        BeginRing(role, row);
    }

    /// <summary>The row's own lines, or those of the hero's level times the factors of the step or of the quality that he has gathered.</summary>
    private (List<Lot> Rewards, ResTaskItem? Factors) RewardsOf(Role role, Task row)
    {
        if (row.reward is not [{ numFix: > 0 } key, ..])
        {
            return (row.reward.ConvertAll(line => new Lot(line.id, line.num)), null);
        }
        var (book, kind) = (role.Get<TaskBook>(), TaskRewards.KindOf(key.numFix));
        var quality = book.Qualities.TryGetValue(row.param_1, out var gathered) ? gathered : (book.Open.GetValueOrDefault(row.hastask)?.Progress ?? 0) + 1;
        var factors = world.Tables.Find<ResTaskItem>(new TaskItemID { type = kind, quality = quality }).OrRefuse();
        var amounts = world.Tables.Find<ResLevelReward>(new ResLevelRewardID { type = kind, level = role.Level }).OrRefuse();
        return ([.. factors.RewardsOf(amounts)], factors);
    }

    private void Spin(Role role, Task row, RateDrop wheel, bool isShown)
    {
        var prize = world.Chance.Pick(wheel.items, line => line.rate);
        role.Give(prize.id, prize.num, isShown ? WheelSource : 0);
        if (isShown)
        {
            role.Push(
                CS_CMD.CS_LOGIC_CMD_TASK_WHEEL_REWARD_PUSH,
                new() { taskWheelReward = new() { id = wheel.ID, item_id = prize.id, item_num = prize.num, task_id = row.ID } });
        }
    }

    /// <summary>Notes a talk that was heard. It is also told of plots that belong to no task.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_TASK_TALKED)]
    private Answer Talked(Role role, CSTaskTalkedReq talk)
    {
        Count(role, Completion.Talk, talk.talk_id);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TASK_SIGHTSEEING)]
    private Answer Rode(Role role, CSTaskSightseeing ride)
    {
        Count(role, Completion.Sightseeing, ride.id);
        return Answer.Done;
    }

    /// <summary>Takes the client's word for a task's progress, only for what happens on the player's own machine.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_TASK_PROGRESS)]
    private Answer Report(Role role, CSTaskProgress report)
    {
        Refuse.Unless(report is
        {
            type: Completion.Escort or Completion.UseItem or Completion.SingleRace or Completion.SingleBattle or Completion.Duel, times: > 0, @params.Count: 1,
        });
        var subject = report.@params[0];
        var isUsedUp = OpenRows(role).Exists(row => row is { completeType: Completion.UseItem, param_2: not 1 } && row.param_1 == subject);
        if (Count(role, report.type, subject, report.times) && isUsedUp)
        {
            role.Take(subject, Math.Min(role.Count(subject), 1));
        }
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_COLLECTION)]
    private Answer Gather(Role role, CSCollectionReq wish)
    {
        if (wish.is_all_by_task)
        {
            OpenRows(role).FindAll(row => row is { hastask: GuildTasks.Chain, completeType: Completion.Gather } && IsRunning(role, row))
                .ForEach(row => SetProgress(role, row, role.Get<TaskBook>().Open[row.ID].Progress + 1L));
            return new SCPackageBody { collectionRsp = new() };
        }
        var map = world.Get<Places>().VisitorOf(role)?.Room.Map.ID;
        Refuse.Unless(Array.Exists(world.Tables.All<ResSceneCollection>(), point => point.collType == wish.type && point.sceneID == map));
        var grades = Array.FindAll(world.Tables.All<ResTaskItem>(), grade => grade.ID.type == wish.type && grade.rate > 0);
        var quality = grades.Length == 0 ? 0 : world.Chance.Pick(grades, grade => grade.rate).ID.quality;
        if (quality > 0 && OpenRows(role).Exists(row => row.completeType == Completion.Gather && row.param_1 == wish.type))
        {
            role.Get<TaskBook>().Qualities[wish.type] = quality;
        }
        Count(role, Completion.Gather, wish.type);
        return new SCPackageBody { collectionRsp = new() { val = quality } };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TASK_ONEKEY_FINISH)]
    private Answer FinishAtOnce(Role role, CSTaskOneKeyFinishReq wish)
    {
        var row = OpenRow(role, wish.id);
        Refuse.If(role.Get<TaskBook>().Open[row.ID].IsDone, CS_ERRNO.ERRNO_TASK_ALREADY_FINISH);
        Refuse.If(row.overTimeItem == 0 || AwaitsStretch(role, row));
        role.Take(row.overTimeItem, Math.Max(row.overTimeItNum, 1));
        Finish(role, row);
        return new SCPackageBody { taskQuicklyFinish = new() };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TASK_RESET)]
    private Answer BeginAnew(Role role, CSTaskResetReq wish)
    {
        var row = OpenRow(role, wish.id);
        Refuse.If(role.Get<TaskBook>().Open[row.ID].IsDone, CS_ERRNO.ERRNO_TASK_ALREADY_FINISH);
        Refuse.Unless(IsLate(role, row), CS_ERRNO.ERRNO_TASK_NO_TIMEOUT);
        Begin(role, row);
        return Answer.Done;
    }
}
