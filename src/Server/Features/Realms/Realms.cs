namespace Server;

/// <summary>The hero's realm and the boxes of its sections. The sections themselves are tasks.</summary>
internal sealed class Realms(World world) : Feature
{
    private const int FightBlock = 116, TitleCondition = 42;

    [Stored("realm")]
    private sealed class Ladder
    {
        public int Stage;
        public List<CSBreakStateGetSecBox> Boxes = [];
    }

    public static int Of(Role role) => role.Get<Ladder>().Stage;

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.Veteran)
        {
            Reach(role, 2);
        }
    }

    public override void Show(Role role, UnitDetailInfo unit) => unit.model.break_state_level = Of(role);

    /// <summary>Adds what the hero's realm gives. Only the highest counts.</summary>
    public override void Sum(Role role, Attributes sum)
    {
        if (world.Tables.Find<ResBreakState>(Of(role)) is not { } realm)
        {
            return;
        }
        foreach (var bonus in realm.attr)
        {
            sum.Add((Stat)bonus.type, Math.Max(bonus.value, 0));
            sum.Raise((Stat)bonus.type, Math.Max(-bonus.value, 0));
        }
        sum.AddFight(FightBlock, realm.score);
    }

    [Gm("realm", "takes the hero to a realm, without its tasks; sign in anew afterwards")]
    private void Reach(Role role, int stage)
    {
        var realm = world.Tables.Find<ResBreakState>(stage).OrRefuse();
        role.Get<Ladder>().Stage = stage;
        foreach (var task in world.Tables.All<tarvo_resource.Task>().Where(task => task.type == Protocol.TaskKind.Realm && task.ID <= realm.needTask))
        {
            role.Get<TaskBook>().Open.Remove(task.ID);
            role.Get<TaskBook>().Ever[task.ID] = 1;
        }
    }

    [Hears]
    private static void Count(TitleCounts question) => question.Count = question.Kind == TitleCondition ? Of(question.Role) : question.Count;

    [Answers(CS_CMD.CS_LOGIC_CMD_BREAK_STATE_DATA)]
    private static Answer Tell(Role role)
    {
        SCBreakStateData data = new() { level = Of(role) };
        data.got_sec_boxes.AddRange(role.Get<Ladder>().Boxes);
        return new SCPackageBody { breakStateData = data };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_BREAK_STATE_REQ)]
    private Answer BreakThrough(Role role)
    {
        var next = world.Tables.Find<ResBreakState>(Of(role) + 1).OrRefuse();
        Refuse.Unless(Tasks.HasHandedIn(role, next.needTask), CS_ERRNO.ERRNO_TASK_NO_FINISH);
        role.Get<Ladder>().Stage = next.ID;
        world.Get<Places>().ShowAnew(role);
        return new SCPackageBody { breakStateReqAck = new() { level = next.ID } };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_BREAK_STATE_GET_SEC_BOX)]
    private Answer OpenBox(Role role, CSBreakStateGetSecBox wish)
    {
        var section = Array.Find(world.Tables.All<ResBreakStateTask>(), row => (row.ID.state, row.ID.section) == (wish.level, wish.sec)).OrRefuse();
        Refuse.Unless(Tasks.HasHandedIn(role, section.sectionlastTask), CS_ERRNO.ERRNO_TASK_NO_FINISH);
        Refuse.If(role.Get<Ladder>().Boxes.Exists(box => (box.level, box.sec) == (wish.level, wish.sec)), CS_ERRNO.ERRNO_TASK_REWARD_ALREADY_PICK);
        role.Get<Ladder>().Boxes.Add(new() { level = wish.level, sec = wish.sec });
        role.Give(world.Tables.Find<AwardItem>(section.sectionRewardid).OrRefuse().item.Select(line => new Lot(line.id, line.num)));
        return Answer.Done;
    }

    /// <summary>The duel is fought on the player's own machine.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_BREAK_STATE_PHASE_FINISH)]
    private Answer WinDuel(Role role, CSBreakStatePhaseFinish duel)
    {
        Refuse.Unless(world.Tables.Find<ResBreakStateImage>(duel.id).OrRefuse().map == world.Get<Places>().VisitorOf(role)?.Room.Map.ID);
        world.Tell(new Achieved(role, Protocol.Completion.Duel, duel.id));
        return Answer.Done;
    }
}
