namespace Server;

/// <summary>A hero has set out into a level that his client plays.</summary>
public sealed record LevelStarted(Role Role, enPworldMapType Kind, int Level) : Deed(Role);

/// <summary>The level that each hero plays alone. Only a start lets a level end, and it ends once; until then it has cost nothing.</summary>
internal sealed class Runs(World world) : Feature
{
    [Stored("level-run")]
    public sealed class Run
    {
        public enPworldMapType Kind;
        public int Level;
        public int Began;
        public List<CSItem> Drops = [];

        /// <summary>The rows of the power-ups that were bought.</summary>
        public List<int> PowerUps = [];
    }

    /// <summary>Gives the hero as the level gets him.</summary>
    public AreaObject Begin(Role role, enPworldMapType kind, int level)
    {
        var run = role.Get<Run>();
        run.Kind = kind;
        run.Level = level;
        run.Began = world.Now;
        run.Drops = [];
        run.PowerUps = [];
        world.Tell(new LevelStarted(role, kind, level));
        return new() { m_currentHP = role.Attributes[Stat.max_hp], m_property = role.Attributes.ToProperty() };
    }

    /// <summary>Ends the run, which must be of this kind and, if one is named, of this level.</summary>
    public static Run End(Role role, enPworldMapType kind, int? level)
    {
        var run = role.Get<Run>();
        Refuse.Unless(run.Kind == kind && run.Level == (level ?? run.Level), CS_ERRNO.ERRNO_PWORLD_FINISH_CHECK_FAILED);
        run.Kind = default;
        return run;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_PWORLD_START)]
    private Answer Start(Role role, CSPworldStartReq wish)
    {
        var kind = (enPworldMapType)wish.mapType;
        SCPworldStartRsp answer = new() { areaObject = Begin(role, kind, wish.mapID) };
        answer.random.AddRange(Enumerable.Range(0, 8).Select(_ => world.Chance.Next()));
        switch (kind)
        {
            case enPworldMapType.enPworldMapType_SingleFuben:
                role.Get<Run>().Drops = world.Get<Dungeons>().Admit(role, wish.mapID);
                answer.mapDropItem.AddRange(role.Get<Run>().Drops.Where(drop => drop.id != Items.Experience));
                break;
            case enPworldMapType.enPworldMapType_SinglePlot:
                world.Tables.Find<ResSinglePlot>(wish.mapID).OrRefuse();
                break;
            case enPworldMapType.enPworldMapType_GuoGuanZhanJiang:
                world.Get<Challenges>().AdmitToGate(role, wish.mapID);
                break;
            case enPworldMapType.enPworldMapType_Mystery:
                role.Get<Run>().Level = world.Get<Challenges>().AdmitToMystery(role, wish.mapID);
                break;
            default:
                Refuse.Unless(kind is enPworldMapType.enPworldMapType_SingleHorseRace or enPworldMapType.enPworldMapType_SingleJingZhou);
                break;
        }
        return new SCPackageBody { pworldStartRsp = answer };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_PWORLD_QUIT)]
    private static Answer Quit(Role role, CSPackageBody request)
    {
        role.Get<Run>().Kind = default;
        return new SCPackageBody();
    }

    /// <summary>A client that is slow to leave says it again.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_PHASE_FINISH)]
    private Answer FinishPhase(Role role, CSPhaseFinishedReq report)
    {
        if (role.Get<Run>().Kind == enPworldMapType.enPworldMapType_SinglePlot)
        {
            world.Tell(new DungeonWon(role, End(role, enPworldMapType.enPworldMapType_SinglePlot, report.id).Level));
        }
        return new SCPackageBody();
    }

    /// <summary>The buffs of a group are sold one after the other, and only where the level offers them.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_BUY_BUFFER_REQ)]
    private Answer BuyPowerUp(Role role, CSBuyBuffer wish)
    {
        if (world.Get<Hauls>().SellsSpeed(role, wish.shop_id))
        {
            return new SCPackageBody();
        }
        var (run, shop) = (role.Get<Run>(), world.Tables.All<ResBufferShop>());
        var offer = Array.Find(shop, row => row.ID == wish.shop_id).OrRefuse();
        var place = run.Kind == enPworldMapType.enPworldMapType_Mystery ? world.Tables.Find<ResMystery>(run.Level)?.mystery.FirstOrDefault()?.map : run.Level;
        Refuse.Unless(run.Kind != default && world.Tables.All<ResMapPowerUpBuffer>().Any(row => row.mapID == place && row.bufferShop.Contains(offer.Group)));
        Refuse.Unless(Array.Find(shop, row => row.Group == offer.Group && !run.PowerUps.Contains(row.ID)) == offer);
        role.Take(Lot.Of(offer.cost));
        run.PowerUps.Add(offer.ID);
        return new SCPackageBody();
    }
}
