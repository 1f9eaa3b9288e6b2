namespace Server;

/// <summary>
/// The level of the whole server. A breakthrough to the next begins when a player's hero reaches it, or after the stage's days; while it
/// lasts, materials can be exchanged. Those far below the level learn faster, those above it more slowly.
/// </summary>
internal sealed class ServerLevel(World world) : Feature
{
    private const int MostAbove = 901307, Began = 1, Ended = 2;

    [Stored("server-level")]
    private sealed class Progress
    {
        /// <summary>The place of the present stage in the table.</summary>
        public int Stage;

        /// <summary>When the breakthrough, or the wait for it, began.</summary>
        public int Since;

        public bool IsBreaking;
    }

    [Stored("server-level-exchanges")]
    private sealed class Exchanges
    {
        public List<SCConversion> Made = [];
    }

    [Stored("server-level-news")]
    private sealed class News
    {
        /// <summary>The stage that the player has heard of; below 0 before the first.</summary>
        public int Stage = -1;
    }

    [Stored("server-level-turns")]
    private sealed record Turn;

    private ResZoneLevelEntry[] Stages => world.Tables.All<ResZoneLevelEntry>();

    public override void Start(Zone zone)
    {
        if (zone.Get<Progress>().Since == 0 && Stages.Length > 0)
        {
            Begin(zone, 0, false);
        }
        else
        {
            // What was the last stage when it began may no longer be it.
            AwaitTurn(zone);
        }
    }

    public override void Enter(Role role) => KeepUpWith(role, leadNeeded: 1);

    private ResZoneLevelEntry? Next(Progress progress) => Stages.ElementAtOrDefault(progress.Stage + 1);

    private int LengthOf(Progress progress) => Next(progress) is not { } next ? 0 : progress.IsBreaking ? next.needTime : next.day * Calendar.Day;

    private void Begin(Zone zone, int stage, bool isBreaking)
    {
        var progress = zone.Get<Progress>();
        (progress.Stage, progress.IsBreaking, progress.Since) = (stage, isBreaking, world.Now);
        zone.Cancel<Turn>();
        AwaitTurn(zone);
    }

    private void AwaitTurn(Zone zone)
    {
        var progress = zone.Get<Progress>();
        if (Next(progress) != null)
        {
            zone.Appoint(progress.Since + LengthOf(progress), new Turn());
        }
    }

    /// <summary>A hero whom a command or his staging has put far above the level takes the server with him.</summary>
    /// <param name="role">The hero who has reached a level, or only signs in.</param>
    /// <param name="leadNeeded">How far above the server's level he has to be for its next breakthrough to begin.</param>
    private void KeepUpWith(Role role, int leadNeeded)
    {
        var progress = role.Zone.Get<Progress>();
        var before = progress.Stage;
        while (!role.IsResident && Next(progress) != null && role.Level > Stages[progress.Stage].nextLevel + world.Constant(MostAbove))
        {
            Begin(role.Zone, progress.Stage + 1, false);
        }
        if (progress.Stage != before)
        {
            role.Zone.Listeners.ForEach(PushStatus);
        }
        if (!role.IsResident && !progress.IsBreaking && Next(progress) != null && role.Level >= Stages[progress.Stage].nextLevel + leadNeeded)
        {
            TakeTurn(role.Zone, new());
        }
    }

    [Due]
    private void TakeTurn(Zone zone, Turn turn)
    {
        var progress = zone.Get<Progress>();
        Refuse.If(Next(progress) == null);
        Begin(zone, progress.Stage + (progress.IsBreaking ? 1 : 0), !progress.IsBreaking);
        foreach (var role in zone.Listeners)
        {
            // The figures go first: what tells of the change shows them.
            role.Get<News>().Stage = progress.Stage;
            PushStatus(role);
            role.Push(
                CS_CMD.SC_LOGIC_CMD_ZONE_LEVEL_STATUS_CHANGE_PUSH, new() { zoneLevelStatusChangePush = new() { status = progress.IsBreaking ? Began : Ended } });
        }
    }

    private void PushStatus(Role role)
    {
        SCPackageBody status = new();
        Tell(role, status);
        role.Push(CS_CMD.SC_LOGIC_CMD_ZONE_LEVEL_STATUS_RSP, status);
    }

    [Gm("breakthrough", "begins the server's next breakthrough, or ends the one that runs")]
    private void TurnByCommand(Role role) => TakeTurn(role.Zone, new());

    [Hears]
    private void OnLevel(LevelReached deed)
    {
        if (deed.Role.IsOnline)
        {
            KeepUpWith(deed.Role, leadNeeded: 0);
        }
    }

    [Hears]
    private void Correct(ExperienceComing deed)
    {
        if (Stages.ElementAtOrDefault(deed.Role.Zone.Get<Progress>().Stage) is not { } stage)
        {
            return;
        }
        var gap = deed.Role.Level - stage.nextLevel;
        deed.HighestLevel = Math.Min(deed.HighestLevel, stage.nextLevel + (int)world.Constant(MostAbove));
        if (gap >= 0 || gap <= -stage.diffLevel)
        {
            deed.Amount = deed.Amount * (1000 + (world.Tables.Find<ResLevelCorrect>(gap)?.zoneLevelExpCorrect ?? 0)) / 1000;
        }
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private void Tell(Role role, SCPackageBody answer)
    {
        var (progress, news) = (role.Zone.Get<Progress>(), role.Get<News>());
        answer.zoneLevelRsp = Stages.Length == 0 ? null : new()
        {
            level = Stages[progress.Stage].nextLevel,
            nextLevel = Next(progress)?.nextLevel ?? 0,
            isBreaking = progress.IsBreaking,
            start_time = progress.Since,
            total_time = LengthOf(progress),
            pass_time = Math.Min(world.Now - progress.Since, LengthOf(progress)),
            conversion = Next(progress)?.conversion ?? 0,
            just_break = news.Stage >= 0 && news.Stage < progress.Stage,
        };
        news.Stage = progress.Stage;
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_ZONE_LEVEL_STATUS_REQ)]
    private void TellAgain(Role role, SCPackageBody answer)
    {
        // The main screen asks as it opens, and after each breakthrough: who has waited at the old limit can see now how he rises.
        world.Get<Levels>().GoOn(role);
        Tell(role, answer);
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_BAG_DATA_REQ)]
    private static void TellOfExchanges(Role role, SCPackageBody answer) => (answer.bagConversionInfo = new()).conversions.AddRange(role.Get<Exchanges>().Made);

    [Answers(CS_CMD.CS_LOGIC_CMD_BAG_CONVERT)]
    private Answer Exchange(Role role, CSBagConvertReq request)
    {
        var (progress, all) = (role.Zone.Get<Progress>(), role.Get<Exchanges>().Made);
        Refuse.Unless(progress.IsBreaking && Next(progress)?.conversion == request.group, CS_ERRNO.ERRNO_DIAMOND_NOT_ACTIVITY);
        var row = Array.Find(world.Tables.All<ResConversion>(), row => (row.ID.group, row.ID.order) == (request.group, request.order)).OrRefuse();
        if (all.Find(made => (made.group, made.order) == (request.group, request.order)) is not { } made)
        {
            all.Add(made = new() { group = request.group, order = request.order });
        }
        Refuse.If(++made.times > row.finishTimes, CS_ERRNO.ERRNO_CONVERT_TIME_LESS);
        role.Take(Lot.Of(row.material));
        role.Give(Lot.Of(row.reward));
        return Answer.Done;
    }
}
