using Task = tarvo_resource.Task;

namespace Server.Tests;

public sealed class TasksTests : IDisposable
{
    private const int First = 1000010, Ring = 3090001, Week = 3010001, Token = 421501, Tally = 421502;
    private const int Water = 2000010, Dumplings = 2000050, EveningHerbs = 2000070;

    private readonly TestServer _server = new();

    public void Dispose() => _server.Dispose();

    [Fact]
    public void A_task_is_paid_once_and_only_when_it_is_done()
    {
        var player = _server.Join("Lu Bu", StagedHero.New);
        var gold = player.Count(Items.Gold);
        Assert.Equal(CS_ERRNO.ERRNO_TASK_NO_FINISH, Commit(player, First));
        Assert.NotEqual(CS_ERRNO.COMMON_SUCCESS, player.Try(
            CS_CMD.CS_LOGIC_CMD_TASK_PROGRESS, new() { taskProgress = new() { type = Completion.Talk, times = 1, @params = { Row(First).param_1 } } }));
        player.Do(CS_CMD.CS_LOGIC_CMD_TASK_TALKED, new() { taskTalked = new() { talk_id = Row(First).param_1 } });
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Commit(player, First));
        Assert.Equal(CS_ERRNO.ERRNO_TASK_REWARD_ALREADY_PICK, Commit(player, First));
        Assert.Equal(gold + Row(First).reward[1].num, player.Count(Items.Gold));
        Assert.Contains(Info(player).accepted, task => task.id == First + 10);
        Assert.Equal(1, Info(player).accepted.Single(task => Row(task.id).type == TaskKind.Chapter).progress);
        Assert.Equal(CS_ERRNO.ERRNO_TASK_ACCEPT_LEVEL, Accept(player, Water));
    }

    /// <summary>Who takes no reward must go on seeing the story, and all that he has earned stays his.</summary>
    [Fact]
    public void Rewards_of_chapters_wait_for_each_other()
    {
        const int FirstChapter = 1100001, Halfway = 1000250;
        var player = _server.Join();
        (int, int)[] Chapters() => [.. player.With(role => role.Get<TaskBook>().Open.Where(open => Row(open.Key).type == TaskKind.Chapter)
            .Select(open => (open.Key - FirstChapter + 1, open.Value.Progress)).ToArray())];
        for (var task = First; task <= Halfway; task += 10)
        {
            player.Gm($"task {task}");
            Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Commit(player, task));
        }
        Assert.Equal([(1, 10)], Chapters());

        // In older worlds all of them are open.
        player.With(role =>
        {
            var open = role.Get<TaskBook>().Open;
            (open[FirstChapter + 1], open[FirstChapter + 2]) = (new() { Progress = 10, IsDone = true }, new() { Progress = 5 });
        });
        player.Dispose();
        player = _server.Join();
        Assert.Equal([(1, 10)], Chapters());
        Commit(player, FirstChapter);
        Assert.Equal([(2, 10)], Chapters());
        Commit(player, FirstChapter + 1);
        Assert.Equal([(3, 5)], Chapters());
    }

    [Fact]
    public void The_ring_charges_the_price_on_the_button_and_tokens_finish_it()
    {
        var player = _server.Join("Lu Bu", StagedHero.Adept);
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Accept(player, Ring));
        player.Gm($"item {Token} 10");
        // What he has done himself takes none.
        player.Gm($"task {StepOf(player, Ring)}");
        Assert.Equal((CS_ERRNO.COMMON_SUCCESS, 9), (Sweep(player, 2), player.Count(Token)));
        var (diamonds, gold) = (player.Count(Items.BoundDiamonds), player.Count(Items.Gold));
        var amount = TestServer.Tables.Find<ResLevelReward>(new ResLevelRewardID { type = 5, level = player.With(role => role.Level) })!.item[1].num;
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, DoStep(player, Ring, isUpgrade: true));
        Assert.Equal((diamonds - 6, gold + ((long)(amount * 1.1f) * 3 / 2)), (player.Count(Items.BoundDiamonds), player.Count(Items.Gold)));
        DoStep(player, Ring);
        Assert.Empty(player.Heard(CS_CMD.CS_LOGIC_CMD_TASK_WHEEL_REWARD_PUSH));
        DoStep(player, Ring);
        Assert.Single(player.Heard(CS_CMD.CS_LOGIC_CMD_TASK_WHEEL_REWARD_PUSH));
        Assert.Equal(CS_ERRNO.ERRNO_TASK_SWEEP_OUT_HOOP_TIMES, Sweep(player, 6));
        player.Gm($"item {Token} {2 - player.Count(Token)}");
        Assert.Equal((CS_ERRNO.COMMON_SUCCESS, 0), (Sweep(player, 5), player.Count(Token)));
        Assert.NotEqual(CS_ERRNO.COMMON_SUCCESS, Sweep(player, 3));
        player.Gm($"item {Token} 3");
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Sweep(player, 3));
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Commit(player, Ring));
        Assert.Equal(0, Info(player).accepted.Single(task => task.id == Ring).progress);
        _server.Skip(TimeSpan.FromDays(1));
        Assert.Empty(Info(player).committed);
    }

    [Fact]
    public void Bounties_lead_to_all_lands_that_are_open_to_the_hero()
    {
        const int Fields = 113, Lake = 114, Terrace = 118;
        var player = _server.Join("Lu Bu", StagedHero.Adept);
        player.Gm("level 46");
        Accept(player, Ring);
        int[] Lands() => [.. Enumerable.Range(0, 100).Select(_ => LandOfNextBounty()).Distinct().Where(land => land > 0).Order()];
        int LandOfNextBounty()
        {
            var step = Row(StepOf(player, Ring));
            DoStep(player, Ring);
            Commit(player, Ring);
            return step.completeType == Completion.Kill ? Array.Find(TestServer.Tables.All<ResRTMonster>(), row => row.monsterID == step.param_1)!.zoneType : 0;
        }
        Assert.Equal([Fields, Lake], Lands());
        player.Gm("realm 1");
        Assert.Equal([Fields, Lake, Terrace], Lands());
    }

    [Fact]
    public void After_the_seal_the_story_leads_to_the_ring_and_waits_for_levels()
    {
        const int Ending = 1000800, CallOfGuard = 1000810, AskForRealm = 1000820, Realm = 1800132, AskForDungeon = 1000830;
        var player = _server.Join("Lu Bu", StagedHero.Adept);
        bool IsUnderWay(int id) => Info(player).accepted.Exists(task => task.id == id);
        player.Gm($"story {Ending}");
        player.Gm($"task {Realm}");
        Commit(player, Realm);
        Assert.Equal((CS_ERRNO.COMMON_SUCCESS, CS_ERRNO.COMMON_SUCCESS), (Commit(player, Ending), Accept(player, CallOfGuard)));
        Assert.False(IsUnderWay(Ring));
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Commit(player, CallOfGuard));
        Assert.True(IsUnderWay(Ring));

        // The realm is behind him already.
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Commit(player, AskForRealm));
        player.Gm($"task {AskForDungeon}");
        Assert.Equal(CS_ERRNO.ERRNO_TASK_ACCEPT_LEVEL, Commit(player, AskForDungeon));
    }

    /// <summary>All at once would bury the other tasks of who comes late.</summary>
    [Fact]
    public void Townspeople_send_for_the_hero_one_at_a_time_and_count_what_he_has_won_before()
    {
        const int Granny = 502600, Carp = 2000110, Tolls = 2000100, Post = 2000200, Letters = 2000210, Layers = 2000220, Gates = 2000230, NextFloor = 7;
        var player = _server.Join("Lu Bu", StagedHero.Adept);
        player.Gm("level 47");
        List<int> calls = [];
        // The ways to something new stand there as well.
        int[] Calls() => player.With(role =>
            role.Get<TaskBook>().Open.Keys.Except([Granny, Carp]).Where(id => Row(id) is { type: TaskKind.Side, isAuto: 1 }).ToArray());
        int Progress() => Info(player).accepted.Single(task => task.id == calls[^1]).progress;
        Assert.Contains(Tolls, Info(player).canAccept);
        while (Calls() is [var call])
        {
            calls.Add(call);
            if (call == Letters)
            {
                Assert.Equal(NextFloor - 1, Progress());
                player.Do(CS_CMD.CS_LOGIC_CMD_TOWER_START, new() { towerStartReq = new() { layer = NextFloor } });
                player.Do(CS_CMD.CS_LOGIC_CMD_TOWER_FINISH, new() { towerFinishReq = new() { layer = NextFloor, status = 1 } });
                Assert.Equal(NextFloor, Progress());
            }
            player.Gm($"task {call}");
            Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Commit(player, call));
        }
        Assert.Equal([Post, Letters, Layers, Gates], calls[..4]);
        Assert.Equal(Tolls, calls[^1]);
    }

    [Fact]
    public void An_errand_that_is_let_lie_does_not_hide_the_way_to_something_new()
    {
        const int Granny = 502600, Tower = 2000150, Carp = 2000110, Gates = 2000160, FirstGate = 2000170, Mystery = 2000180;
        var player = _server.Join("Lu Bu");
        int[] Calls() => [.. Info(player).accepted.Select(task => task.id).Where(id => Row(id) is { type: TaskKind.Side, isAuto: 1 }).Order()];
        foreach (var (level, calls) in ((int, int[])[])[(24, [Tower]), (28, [Granny, Tower]), (36, [Granny, Carp, Tower, Gates])])
        {
            player.Gm($"level {level}");
            Assert.Equal(calls, Calls());
        }
        // Nobody asks for ever.
        _server.Skip(TimeSpan.FromDays(1));
        Assert.Equal([Granny, Carp, Gates], Calls());
        // What he has begun stays, and keeps nobody waiting either.
        player.Gm($"task {Gates}");
        Commit(player, Gates);
        player.Gm("level 44");
        Assert.Equal([Granny, Carp, FirstGate], Calls());
        player.Gm("level 45");
        _server.Skip(TimeSpan.FromDays(1));
        Assert.Equal([Granny, Carp, FirstGate, Mystery], Calls());
    }

    /// <summary>Nobody is ever past what is also offered to whoever passes.</summary>
    [Fact]
    public void An_everyday_errand_that_is_let_lie_keeps_no_other_waiting()
    {
        const int OldHabits = 2000090, Gates = 2000160, FirstGate = 2000170, BadShots = 2000290;
        var player = _server.Join("Lu Bu");
        player.Gm("level 34");
        Assert.Contains(Info(player).accepted, task => task.id == OldHabits);
        player.Gm("level 37");
        foreach (var call in new[] { Gates, FirstGate })
        {
            player.Gm($"task {call}");
            Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Commit(player, call));
        }
        Assert.Contains(Info(player).accepted, task => task.id == BadShots);
    }

    [Fact]
    public void The_week_is_taken_a_stretch_at_a_time_and_begins_anew()
    {
        var player = _server.Join("Lu Bu", StagedHero.Adept);
        CS_ERRNO Take(int step) => player.Try(CS_CMD.CS_LOGIC_CMD_VIP_WEEK_TASK_GET, new() { vipTaskAcceptStatus = new() { task_accept_num = step } });
        CS_ERRNO Collect() => player.Try(CS_CMD.CS_LOGIC_CMD_VIP_WEEK_TASK_REWARD, new() { vipTaskAcceptReward = new() { task_finished_num = 5 } });
        CS_ERRNO Hurry() => player.Try(CS_CMD.CS_LOGIC_CMD_TASK_ONEKEY_FINISH, new() { taskOneKeyFinishReq = new() { id = StepOf(player, Week) } });
        player.Gm($"item {Tally} 9");
        Assert.NotEqual(CS_ERRNO.COMMON_SUCCESS, Hurry());
        Assert.Equal((CS_ERRNO.ERRNO_TASK_ACCEPT_PRETASK, CS_ERRNO.COMMON_SUCCESS), (Take(5), Take(0)));
        for (var step = 0; step < 5; step++)
        {
            Assert.Equal(CS_ERRNO.ERRNO_TASK_NO_FINISH, Collect());
            Assert.Equal((CS_ERRNO.COMMON_SUCCESS, CS_ERRNO.COMMON_SUCCESS), (Hurry(), Commit(player, StepOf(player, Week))));
        }
        Assert.Equal((CS_ERRNO.COMMON_SUCCESS, CS_ERRNO.ERRNO_TASK_REWARD_ALREADY_PICK), (Collect(), Collect()));
        Assert.Equal(9 - 5 + 1, player.Count(Tally));
        _server.Skip(TimeSpan.FromDays(7));
        Assert.Empty(Info(player).vip_week_task.task_id);
        Assert.Equal(0, Info(player).accepted.Single(task => task.id == Week).progress);
    }

    [Fact]
    public void Goods_that_were_sold_before_they_are_handed_in_are_wanted_again()
    {
        const int LogsForTheRoof = 3020032, Log = 414109;
        var player = _server.Join("Lu Bu", StagedHero.Adept);
        player.Gm($"item {Log} {3 - player.Count(Log)}");
        player.Gm($"task {LogsForTheRoof}");
        player.Gm($"item {Log} -1");
        Assert.Equal([0, 2], player.Heard(CS_CMD.CS_LOGIC_CMD_TASK_CHANGE).SelectMany(push => push.taskChange.tasks).Where(task => task.id == LogsForTheRoof)
            .Select(task => task.progress).TakeLast(2));
        Assert.Equal(CS_ERRNO.ERRNO_TASK_NO_FINISH, Commit(player, LogsForTheRoof));
        player.Gm($"item {Log} 1");
        Assert.Equal((CS_ERRNO.COMMON_SUCCESS, 0), (Commit(player, LogsForTheRoof), player.Count(Log)));
    }

    [Fact]
    public void Who_has_done_as_much_as_an_errand_asks_for_by_now_is_done_with_it()
    {
        const int OldHabits = 2000090;
        var player = _server.Join("Lu Bu", StagedHero.Veteran);
        Accept(player, OldHabits);
        player.With(role => role.Get<TaskBook>().Open[OldHabits].Progress = Row(OldHabits).completeTimes);
        player.Dispose();
        player = _server.Join("Lu Bu");
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Commit(player, OldHabits));
    }

    [Fact]
    public void A_hunt_asks_for_no_more_foes_than_stand_there()
    {
        var foes = TestServer.Tables.All<ResRTMonster>().Where(foe => foe.isSinglePlot == 0).CountBy(foe => foe.monsterID).ToDictionary();
        Assert.Empty(TestServer.Tables.All<Task>()
            .Where(task => task is { completeType: Completion.Kill, param_1: > 0 } && task.completeTimes > foes.GetValueOrDefault(task.param_1))
            .Select(task => task.ID));
    }

    [Fact]
    public void Time_limits_and_hours_hold()
    {
        var player = _server.Join("Lu Bu", StagedHero.Adept);
        CS_ERRNO Reset() => player.Try(CS_CMD.CS_LOGIC_CMD_TASK_RESET, new() { taskResetReq = new() { id = Dumplings } });
        CS_ERRNO Deliver()
        {
            player.Do(CS_CMD.CS_LOGIC_CMD_TASK_PROGRESS,
                new() { taskProgress = new() { type = Completion.UseItem, times = 1, @params = { Row(Dumplings).param_1 } } });
            return Commit(player, Dumplings);
        }
        Accept(player, Dumplings);
        Assert.Equal(CS_ERRNO.ERRNO_TASK_NO_TIMEOUT, Reset());
        _server.Skip(TimeSpan.FromMinutes(4));
        Assert.False(player.Heard(CS_CMD.CS_LOGIC_CMD_TASK_TIMEOUT_PUSH).Single().taskTimeoutRsp.is_over);
        Assert.Equal((CS_ERRNO.ERRNO_TASK_NO_FINISH, CS_ERRNO.COMMON_SUCCESS, CS_ERRNO.COMMON_SUCCESS), (Deliver(), Reset(), Deliver()));
        Assert.Equal(0, player.Count(Row(Dumplings).param_1));

        Assert.Equal(CS_ERRNO.ERRNO_TASK_ACCEPT_NOT_IN_TIME, Accept(player, EveningHerbs));
        _server.Skip(TimeSpan.FromHours(7));
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Accept(player, EveningHerbs));
        _server.Skip(TimeSpan.FromHours(6));
        Assert.Contains(EveningHerbs, Info(player).canAccept);
    }

    private static Task Row(int id) => TestServer.Tables.Find<Task>(id)!;

    private static SCTaskInfoRsp Info(Peer player) => player.Do(CS_CMD.CS_LOGIC_CMD_TASK_INFO).taskInfo;

    private static int StepOf(Peer player, int chain) => player.With(role => role.Get<TaskBook>().Open.Keys.Single(id => Row(id).hastask == chain));

    private static CS_ERRNO Accept(Peer player, int id) => player.Try(CS_CMD.CS_LOGIC_CMD_TASK_ACCEPT, new() { taskAccept = new() { id = id } });

    private static CS_ERRNO Commit(Peer player, int id, bool isUpgrade = false) =>
        player.Try(CS_CMD.CS_LOGIC_CMD_TASK_COMMIT, new() { taskCommit = new() { id = id, is_upgrade_reward = isUpgrade } });

    private static CS_ERRNO Sweep(Peer player, int times) =>
        player.Try(CS_CMD.CS_LOGIC_CMD_TASK_SWEEP, new() { taskSweep = new() { tid = StepOf(player, Ring), finish_times = times } });

    private static CS_ERRNO DoStep(Peer player, int chain, bool isUpgrade = false)
    {
        player.Gm($"task {StepOf(player, chain)}");
        return Commit(player, StepOf(player, chain), isUpgrade);
    }
}
