namespace Server;

/// <summary>Ways back to one's feet. Those on the spot are counted by the day, for each rule, and cost more each time.</summary>
internal sealed class Revivals(World world) : Feature
{
    private const int Safely = 0, ForMoney = 1, ForStamina = 2, Leaving = 3;

    /// <summary>A hero of some experience may go on with a lost level twice: for half the price, then for all of it.</summary>
    private const int GoOnPrice = 40, GoOnTimes = 2, GoOnPaidFrom = 10;

    [Stored("revivals")]
    private sealed class Used
    {
        public Dictionary<int, int> ForMoney = [], ForStamina = [];
        public int GoneOn;
    }

    public override void NewDay(Role role)
    {
        var used = role.Get<Used>();
        (used.ForMoney, used.ForStamina) = ([], []);
    }

    /// <summary>The rule of a level that is played alone, of which no room knows; null for other kinds of map.</summary>
    private static int? RuleAlone(int mapType) => (enPworldMapType)mapType switch
    {
        enPworldMapType.enPworldMapType_SingleFuben => 1,
        enPworldMapType.enPworldMapType_SinglePlot => 3,
        enPworldMapType.enPworldMapType_SingleClimbeTower => 6,
        enPworldMapType.enPworldMapType_GuoGuanZhanJiang => 8,
        enPworldMapType.enPworldMapType_SingleJingZhou => 11,
        enPworldMapType.enPworldMapType_Mystery => 15,
        _ => null,
    };

    [Answers(CS_CMD.CS_LOGIC_CMD_DEATH_REPORT)]
    private Answer Count(Role role, CSDeathReportReq report)
    {
        var (used, rule) = (role.Get<Used>(), RuleAlone(report.maptype) ?? world.Get<Places>().VisitorOf(role)?.Room.Map.reID ?? 1);
        return new SCPackageBody
        {
            deathReportRsp = new()
            {
                usedTimes_1 = used.ForMoney.GetValueOrDefault(rule),
                usedTimes_2 = used.ForStamina.GetValueOrDefault(rule)
            }
        };
    }

    /// <summary>Lets a fallen hero rise. Without a wish, he goes on with a level that he has lost.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_REVIVE)]
    private void Revive(Role role, CSPackageBody request)
    {
        if (request.reviveReq is not { } wish)
        {
            if (role.Level >= GoOnPaidFrom)
            {
                var left = GoOnTimes - role.Get<Used>().GoneOn++;
                Refuse.If(left <= 0, CS_ERRNO.ERRNO_PWORLD_REVIVE_TIMES_LIMIT);
                role.Take(Items.BoundDiamonds, GoOnPrice / left);
            }
            return;
        }
        Refuse.Unless(wish.revivetype is >= Safely and <= Leaving);
        if (RuleAlone(wish.maptype) is { } rule)
        {
            Pay(role, rule, wish.revivetype);
            return;
        }
        var visitor = world.Get<Places>().Require(role);
        Refuse.Unless(Health.IsDead(visitor), CS_ERRNO.ERRNO_NOT_DEADED);
        Pay(role, visitor.Room.Map.reID, wish.revivetype);
        world.Get<Health>().Raise(visitor, wish.revivetype == Safely ? SafePlace(visitor) : null, wish.revivetype);
    }

    /// <summary>Where a contest says, or else where one arrives on the map.</summary>
    private Possition? SafePlace(Visitor visitor) => visitor.Room.Part<Contest>().RisesAt is { } risesAt ? risesAt(visitor) : GateOf(visitor.Room.Map);

    public Possition? GateOf(ResSceneMap map) =>
        world.Tables.Find<Restran>(map.sceneTranID.FirstOrDefault()) is { } gate ? new(new(gate.posX, gate.posY, gate.posZ), gate.rotY) : null;

    [Hears]
    private void OnStart(LevelStarted deed) => deed.Role.Get<Used>().GoneOn = 0;

    private static void Charge(Role role, int item, long amount)
    {
        if (amount > 0)
        {
            role.Take(item, amount);
        }
    }

    private void Pay(Role role, int rule, int way)
    {
        if (way is not (ForMoney or ForStamina))
        {
            return;
        }
        var offer = (world.Tables.Find<ResRevive>(rule)?.revives.ElementAtOrDefault(way - 1)).OrRefuse();
        var used = way == ForMoney ? role.Get<Used>().ForMoney : role.Get<Used>().ForStamina;
        var times = used.GetValueOrDefault(rule);
        Refuse.Unless(offer.isUse == 1 && (offer.maxTimes <= 0 || times < offer.maxTimes), CS_ERRNO.ERRNO_PWORLD_REVIVE_TIMES_LIMIT);
        used[rule] = times + 1;
        Charge(role, offer.costItem, times < offer.freeTimes ? 0 : offer.costNum + (offer.costAdd * (times - offer.freeTimes)));
    }

    [Gm("die", "lets the hero fall, on a shared map")]
    private void Die(Role role)
    {
        var visitor = world.Get<Places>().Require(role);
        Refuse.If(Combat.IsYard(visitor.Room));
        world.Get<Health>().Set(visitor, 0, role.Id);
    }
}
