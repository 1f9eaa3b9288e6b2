namespace Server;

/// <summary>Horse races. On the course all mounts are equally fast, so that the riding decides.
/// The race against robots is the client's; here it is only paid.</summary>
internal sealed partial class Races(World world) : Feature
{
    private const int AmongPlayers = 1, AgainstRobots = 3;

    /// <summary>Thousandths of the speed on foot: that of the client's robots.</summary>
    private const int Gallop = 1440;

    /// <summary>Metres a second that nobody reaches, whatever he catches.</summary>
    private const float Impossible = 12;

    private readonly HashSet<long> _onCourse = [];

    /// <summary>Comes after all that makes a hero faster.</summary>
    public override int Order => 100;

    private Places Places => world.Get<Places>();

    public override void Sum(Role role, Attributes sum)
    {
        if (_onCourse.Contains(role.Id))
        {
            sum.Add(Stat.move_speed_mul, (world.Get<Mounts>().Ridden(role) == null ? Attributes.Whole : Gallop) - sum[Stat.move_speed_mul]);
        }
    }

    public override void Leave(Role role) => SetOnCourse(role, false);

    private int Constant(int id) => (int)world.Constant(id);

    private ResSaimaMap Rules(int kind) => world.Tables.Find<ResSaimaMap>(kind).OrRefuse();

    private void Pay(Role role, int rank)
    {
        if (world.Tables.Find<ResBattlePrize>(new BattlePrizeID { type = RaceRules.PrizeType, rank = RaceRules.PrizeRank(rank) }) is { } prize)
        {
            world.Get<Mail>().Send(role, prize.mailID, [rank], prize.prizeitem.Select(item => new Lot(item.id, item.num)));
        }
    }

    /// <summary>The lent horse stays on the course.</summary>
    private void SetOnCourse(Role role, bool isThere)
    {
        if (!(isThere ? world.Keep(_onCourse).Add(role.Id) : world.Keep(_onCourse).Remove(role.Id)))
        {
            return;
        }
        if (!isThere && world.Get<Mounts>().Ridden(role)?.ID.Species == Constant((int)EnumConstants.EC_LentHorse))
        {
            world.Get<Mounts>().Dismount(role);
        }
        role.SumAnew();
    }

    [Hears]
    private void OnLevel(LevelStarted deed) => SetOnCourse(deed.Role, deed.Kind == enPworldMapType.enPworldMapType_SingleHorseRace);

    [Hears]
    private void OnRoom(RoomEntered deed)
    {
        var isCourse = deed.Visitor.Room.Map.type == (int)enPworldMapType.enPworldMapType_HorseRace;
        if (isCourse != _onCourse.Contains(deed.Role.Id))
        {
            SetOnCourse(deed.Role, isCourse);
            deed.Answer.battleEnter.units[0] = Places.Describe(deed.Visitor);
        }
    }

    /// <summary>No race is over before the fastest horse could have run it.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_SIGNAL_RACE_REWARD)]
    private void Reward(Role role, CSSignalRaceReward result)
    {
        var rules = Rules(AgainstRobots);
        var run = Runs.End(role, enPworldMapType.enPworldMapType_SingleHorseRace, rules.mapID);
        RaceCourse course = new(Places.FileOf(world.Tables.Find<ResSceneMap>(rules.mapID).OrRefuse().clientFileName));
        Refuse.If(result.self_rank < 1 || result.self_rank > Field);
        Refuse.If(world.Now - run.Began < course.LeastWayTo((rules.circleNum * course.Gates) - 1) / Impossible, CS_ERRNO.ERRNO_PWORLD_FINISH_CHECK_FAILED);
        if (result.is_finish)
        {
            Pay(role, result.self_rank);
        }
    }

    /// <summary>Nobody here keeps count.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_SIGNAL_RACE_LOG_REP)]
    private static Answer Note(Role role) => Answer.Done;

    private static Possition PlaceAt(Vector2 at, float degrees) => new(new(at.X, 0, at.Y), (int)((degrees + 360) % 360 / 360 * ushort.MaxValue));
}
