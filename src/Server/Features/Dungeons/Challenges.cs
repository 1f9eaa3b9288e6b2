namespace Server;

/// <summary>The tower's floors, the gates and the mystery's layers. Each opens with the one before it, and pays the first time that it is won.</summary>
internal sealed class Challenges(World world) : Feature
{
    private const int Won = 1, Unknown = 120, FloorOfTitle = 29;

    [Stored("challenges")]
    private sealed class Best
    {
        public int Floor, Gate, Layer;

        /// <summary>What the highest of each has taken him.</summary>
        public int FloorSeconds = Unknown, GateSeconds = Unknown, LayerSeconds = Unknown;
    }

    public override void Stage(Role role, StagedHero hero)
    {
        var best = role.Get<Best>();
        (best.Floor, best.Gate, best.Layer) = (hero.Level / 5, hero.Level / 15, hero.Level / 30);
    }

    [Gm("challenges", "counts so many floors, gates and layers as won")]
    private static void Open(Role role, int won = 4) => (role.Get<Best>().Floor, role.Get<Best>().Gate, role.Get<Best>().Layer) = (won, won, won);

    /// <summary>How many of a <see cref="ChallengeKind"/> the hero has won.</summary>
    public static int WonBy(Role role, int kind) => kind switch
    {
        ChallengeKind.Gate => role.Get<Best>().Gate,
        ChallengeKind.Layer => role.Get<Best>().Layer,
        _ => role.Get<Best>().Floor,
    };

    public void AdmitToGate(Role role, int gate)
    {
        world.Tables.Find<GuoGuanZhanJiang>(gate).OrRefuse(CS_ERRNO.ERRNO_GUOGUANZHANJIANG_IDX_BEYOND_BOUNDS);
        Refuse.If(gate > role.Get<Best>().Gate + 1, CS_ERRNO.ERRNO_GUOGUANZHANJIANG_IDX_NOT_CONSECUTIVE);
    }

    /// <summary>Gives the deepest open layer that is played on a map.</summary>
    public int AdmitToMystery(Role role, int place) => Array.FindLast(
        world.Tables.All<ResMystery>(),
        layer => layer.ID <= role.Get<Best>().Layer + 1 && layer.mystery.Exists(choice => choice.map == place))
            .OrRefuse(CS_ERRNO.ERROR_MYSTERY_NOT_REACH_LAYER).ID;

    private int Took(Runs.Run run) => Math.Max(1, world.Now - run.Began);

    /// <summary>Tells a list how far the hero has come. Of the gates, only the last counts.</summary>
    [Hears]
    private void OnRanked(Ranked deed)
    {
        if (deed.Kind is RankEnum.TYPE_CLIMBTOWER or RankEnum.TYPE_MYSTERY or RankEnum.TYPE_GUOGUANZHANJIANG)
        {
            var (best, line) = (deed.Role.Get<Best>(), deed.Info);
            line.layer = best.Floor;
            line.used_times = best.FloorSeconds;
            line.mystery_layer = best.Layer;
            line.mystery_time = best.LayerSeconds;
            line.guoguanzhanjiang = best.Gate >= world.Tables.All<GuoGuanZhanJiang>().Length ? best.GateSeconds : 0;
        }
    }

    [Hears]
    private static void Count(TitleCounts question) => question.Count = question.Kind == FloorOfTitle ? question.Role.Get<Best>().Floor : question.Count;

    [Answers(CS_CMD.CS_LOGIC_CMD_TOWER_DATA)]
    private static Answer TellTower(Role role, CSPackageBody request) =>
        new SCPackageBody { towerDataRsp = new() { history_layer = role.Get<Best>().Floor, curr_layer = role.Get<Best>().Floor } };

    [Answers(CS_CMD.CS_LOGIC_CMD_TOWER_START)]
    private Answer StartFloor(Role role, CSTowerStartReq wish)
    {
        world.Tables.Find<ResClimbeTower>(wish.layer).OrRefuse(CS_ERRNO.ERRNOR_TOWER_HIGHEST_LAYER);
        Refuse.If(wish.layer > role.Get<Best>().Floor + 1, CS_ERRNO.ERRNOR_TOWER_LAYER_ERROR);
        return new SCPackageBody
        {
            towerStartRsp = new() { areaObj = world.Get<Runs>().Begin(role, enPworldMapType.enPworldMapType_SingleClimbeTower, wish.layer) }
        };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TOWER_FINISH)]
    private Answer FinishFloor(Role role, CSTowerFinishReq report)
    {
        var run = Runs.End(role, enPworldMapType.enPworldMapType_SingleClimbeTower, report.layer);
        var best = role.Get<Best>();
        if (report.status == Won && report.layer > best.Floor)
        {
            (best.Floor, best.FloorSeconds) = (report.layer, Took(run));
            role.Give(world.Tables.Find<ResClimbeTower>(report.layer).OrRefuse().reward.Select(line => new Lot(line.id, line.number)), Role.ShownByWindow);
            world.Tell(new Achieved(role, Completion.Challenges, ChallengeKind.Floor));
        }
        return new SCPackageBody { towerFinishRsp = new() { curr_layer = best.Floor } };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUOGUANZHANJIANG_INFO_REQ)]
    private static Answer TellGates(Role role, CSPackageBody request) =>
        new SCPackageBody { guoGuanZhanJiangInfoRsp = new() { nPassedLevels = role.Get<Best>().Gate } };

    [Answers(CS_CMD.CS_LOGIC_CMD_GUOGUANZHANJIANG_FINISH_REQ)]
    private Answer FinishGate(Role role, CSGuoGuanZhanJiangFinishReq report)
    {
        var run = Runs.End(role, enPworldMapType.enPworldMapType_GuoGuanZhanJiang, null);
        var gate = world.Tables.Find<GuoGuanZhanJiang>(run.Level).OrRefuse();
        Refuse.If(report.idx != gate.mapLevel, CS_ERRNO.ERRNO_PWORLD_FINISH_CHECK_FAILED);
        if (gate.ID > role.Get<Best>().Gate)
        {
            (role.Get<Best>().Gate, role.Get<Best>().GateSeconds) = (gate.ID, Took(run));
            role.Give(gate.reward.Select(line => new Lot(line.id, line.num)));
            world.Tell(new Achieved(role, Completion.Challenges, ChallengeKind.Gate));
        }
        return TellGates(role, new());
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MYSTERY_CLIENT_INFO)]
    private static Answer TellMystery(Role role, CSPackageBody request) =>
        new SCPackageBody { mySteryClientInfo = new() { best_layer = role.Get<Best>().Layer, cur_layer = role.Get<Best>().Layer + 1 } };

    [Answers(CS_CMD.CS_LOGIC_CMD_MYSTERY_FINISH)]
    private Answer FinishLayer(Role role, CSPackageBody request)
    {
        var run = Runs.End(role, enPworldMapType.enPworldMapType_Mystery, null);
        var layer = world.Tables.Find<ResMystery>(run.Level).OrRefuse();
        SCMysteryFinishRsp answer = new() { last_layer = layer.ID, cur_layer = layer.ID + 1, max_layer = world.Tables.Find<ResMystery>(layer.ID + 1) == null };
        if (layer.ID > role.Get<Best>().Layer)
        {
            (role.Get<Best>().Layer, role.Get<Best>().LayerSeconds) = (layer.ID, Took(run));
            answer.rewards.Add(new() { layer = layer.ID });
            answer.rewards[0].items.AddRange(world.Get<Levels>().Told(role, layer.mysteryreward.Select(line => new CSItem(line.id, line.num))));
            role.Give(Lot.Of(layer.mysteryreward), Role.ShownByWindow);
            world.Tell(new Achieved(role, Completion.Challenges, ChallengeKind.Layer));
        }
        return new SCPackageBody { mySteryFinishRsp = answer };
    }
}
