namespace Server;

/// <summary>
/// The tournament of the kings of weapons, and its twin for a general's hand. Who signs up in time waits with the others; residents fill the
/// places that players leave free. The best of the melee fight in pairs, and the prizes come by mail. With few fighters there is no melee.
/// </summary>
internal sealed partial class Kings(World world) : Feature
{
    private const int OfWeapons = 1, OfGenerals = 2, TwinConstants = 196800;

    private readonly List<Cup> _cups = [];

    /// <summary>How many take part in the next ones, as a command has it; 0 for all that a room holds.</summary>
    private int _field;

    private Places Places => world.Get<Places>();

    public override void Start(Zone zone) =>
        world.Every(TimeSpan.FromSeconds(1), () => _cups.FindAll(cup => cup.Zone == zone).ForEach(cup => world.Later(() => Advance(world.Keep(cup)))));

    private static int ActivityOf(int kind) => kind == OfWeapons ? 19 : 41;

    private static int MapOf(int kind, Cup.Stage stage) =>
        (kind == OfWeapons ? 400 : 700) + stage switch { Cup.Stage.Gathering => 1, Cup.Stage.Melee => 0, _ => 21 };

    private WeaponOfKingAreaInfo Describe(Room room) => new() { area_id = room.Id, ip = Places.Address, port = world.AreaPort };

    /// <summary>The tournament in which he still takes part.</summary>
    private Cup? CupOf(Role role) => _cups.Find(cup => cup.Now != Cup.Stage.Over && cup.Find(role.Id) is { HasGone: false });

    /// <summary>Also who has had enough: in the duels he still gets his letter.</summary>
    public override bool Awaits(Role role) => _cups.Exists(cup => cup.Now != Cup.Stage.Over && cup.Find(role.Id) != null);

    /// <summary>Today's hours of a tournament that is open now; null when none is.</summary>
    private ActTime? HoursOf(ResCampaign row) => !world.Get<Dailies>().IsOpen(row) ? null
        : row.time.Find(hours => hours.startTime <= world.Calendar.TimeOfDay && world.Calendar.TimeOfDay < hours.endTime);

    private Cup Join(Role role, int kind, int series)
    {
        var row = world.Tables.Find<ResCampaign>(ActivityOf(kind)).OrRefuse();
        Refuse.If(role.Level < row.openLevelID, CS_ERRNO.ERRNO_LEVEL_LESS);
        Refuse.Unless(Array.Exists(world.Tables.All<ResWeaponOfKing>(), prize => (prize.Idtype, prize.weapon) == (kind, series)));
        Refuse.If(kind == OfWeapons && world.Tables.Find<ResItem>(role.Show().model.weapon)?.set != series, CS_ERRNO.ERROR_WEAPON_OF_KING_STATE_WRONG);
        var hours = HoursOf(row).OrRefuse(CS_ERRNO.ERRNO_WEAPON_OF_KING_NOT_IN_TIME);
        CupTimes times = new(id => ConstantOf(kind, id), world.Now - world.Calendar.TimeOfDay + hours.startTime);
        Refuse.If(world.Now >= times.SignUpEnd, CS_ERRNO.ERRNO_WEAPON_OF_KING_HAS_OPENED);
        var cup = _cups.Find(cup => (cup.Zone, cup.Kind, cup.Series, cup.Now) == (role.Zone, kind, series, Cup.Stage.Gathering))
            ?? Open(role.Zone, kind, series, times);
        if (cup.Entrants.Count >= times.MostOfARoom && cup.Entrants.FindLast(entrant => entrant.Role.IsResident) is { } last)
        {
            Drop(cup, last);
        }
        Add(cup, role);
        return cup;
    }

    private int ConstantOf(int kind, int id) => (int)world.Constant(id + (kind == OfWeapons ? 0 : TwinConstants));

    private Cup Open(Zone zone, int kind, int series, CupTimes times)
    {
        Cup cup = new(zone, kind, series, times) { Room = OpenRoom(zone, kind, Cup.Stage.Gathering), Since = world.Now };
        world.Keep(_cups).Add(cup);
        return cup;
    }

    /// <summary>Opens the room of a cup. Until its fights begin, nobody strikes anybody there.</summary>
    private Room OpenRoom(Zone zone, int kind, Cup.Stage stage)
    {
        var room = Places.OpenInstance(zone, MapOf(kind, stage));
        var contest = room.Part<Contest>();
        (contest.AreEnemies, contest.IsBloodless) = (static (_, _) => false, true);
        return room;
    }

    private void Add(Cup cup, Role role)
    {
        world.Keep(cup).Entrants.Add(new(role));
        TellCount(cup);
    }

    /// <summary>He takes no part any more; without players it is over, unless it has come to the duels.</summary>
    private void Drop(Cup cup, Cup.Entrant entrant)
    {
        if (cup.Now > Cup.Stage.Melee)
        {
            world.Keep(entrant).HasGone = true;
            return;
        }
        world.Keep(cup).Entrants.Remove(entrant);
        if (entrant.Role.IsResident)
        {
            world.Get<Fighters>().Release(entrant.Role);
        }
        else if (cup.Entrants.TrueForAll(other => other.Role.IsResident))
        {
            End(cup);
        }
        TellCount(cup);
    }

    private void End(Cup cup)
    {
        if (world.Keep(_cups).Remove(cup))
        {
            cup.Now = Cup.Stage.Over;
            Dismiss(cup.Entrants.FindAll(entrant => entrant.Role.IsResident));
            // Who still reads the results leaves by himself.
            if (cup.Room.Visitors.TrueForAll(visitor => visitor.Role.IsResident))
            {
                Places.Close(cup.Room);
            }
        }
    }

    private void Dismiss(List<Cup.Entrant> residents) => residents.ForEach(resident => world.Get<Fighters>().Release(resident.Role));

    private static void TellCount(Cup cup)
    {
        if (cup.Now == Cup.Stage.Gathering)
        {
            cup.Room.Push(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_WAIT_ROLE_NUM_CHANGE, new() { weaponOfKingWaitNumChange = new() { num = cup.Entrants.Count } });
        }
    }

    private static void TellPlayers(Cup cup, CS_CMD command, SCPackageBody? body) =>
        cup.Entrants.FindAll(entrant => !entrant.Role.IsResident).ForEach(entrant => entrant.Role.Push(command, body));

    [Answers(CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_ENROLL)]
    private Answer SignUp(Role role, CSWeaponOfKingEnroll wish)
    {
        Refuse.Unless(wish.king_type is OfWeapons or OfGenerals);
        var cup = CupOf(role);
        Refuse.If(cup != null && (cup.Now != Cup.Stage.Gathering || (cup.Kind, cup.Series) != (wish.king_type, wish.series_id)),
            CS_ERRNO.ERRNO_WEAPON_OF_KING_HAS_OPENED);
        cup ??= Join(role, wish.king_type, wish.series_id);
        return new SCPackageBody { weaponOfKingEnrollRsp = new() { area = Describe(cup.Room), start_time = cup.Times.Start } };
    }

    private static bool IsGround(Room room) => room.Map.type is >= (int)enPworldMapType.enPworldMapType_WeaponKingWaiting
        and <= (int)enPworldMapType.enPworldMapType_WeaponKingArena;

    /// <summary>He is elsewhere, and could only come back to watch.</summary>
    private bool IsOut(Role role) => Places.VisitorOf(role) is { } body && !IsGround(body.Room) && CupOf(role) is { Now: > Cup.Stage.Melee } cup
        && !cup.Bracket.Of(cup.Turn).Exists(pair => Array.Exists(pair.Fighters, fighter => fighter.Role == role && (pair.Winner ?? fighter) == fighter));

    /// <summary>Empty for who takes no part, or no more. Clients ask at each arrival in town, and when they have lost their way.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_PWORLD_INFO)]
    private Answer TellWhere(Role role) => IsOut(role) || CupOf(role) is not { } cup ? new SCPackageBody() : new SCPackageBody
    {
        weaponOfKingPworldInfo = new()
        {
            ip = Places.Address,
            port = world.AreaPort,
            area_id = cup.Room.Id,
            mapID = cup.Room.Map.ID,
            series_id = cup.Series,
            king_type = cup.Kind,
        },
    };

    /// <summary>Silent while the client may not know yet what has just changed.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_GET_STATE)]
    private Answer TellStage(Role role)
    {
        const int Gathering = 1, Melee = 2, FirstDuels = 3, Settled = 5, Late = 20;
        if (CupOf(role) is not { Now: <= Cup.Stage.Duels } cup
            || world.Now - cup.Since < (Places.VisitorOf(role)?.Room == cup.Room ? Settled : Late))
        {
            return new SCPackageBody();
        }
        return new SCPackageBody
        {
            weaponOfKingGetStateRes = cup.Now switch
            {
                Cup.Stage.Gathering => new() { state = Gathering },
                Cup.Stage.Melee => new() { state = Melee, turn = cup.Turn },
                _ => new() { state = FirstDuels + Bracket.Turns - cup.Turn },
            },
        };
    }

    /// <summary>Lets a hero into the room of his cup. After a lost connection clients name the map, not the room.</summary>
    [Answers(CS_CMD.CS_AREA_CMD_WEAPON_OF_KING_ENTER)]
    private SCPackageBody Enter(Role role, CSAreaEnter wish)
    {
        if (CupOf(role) is not { } cup)
        {
            // Somebody whom a command has sent there to look round.
            return Places.Enter(role, wish);
        }
        Refuse.Unless(wish.aid == cup.Room.Id || wish.aid == cup.Room.Map.ID, CS_ERRNO.ERROR_WEAPON_OF_KING_STATE_WRONG);
        var answer = Places.Enter(role, cup.Room, Places.FreePlace(role, cup.Room, wish.pos.OrRefuse()));
        if (cup.Now == Cup.Stage.Gathering)
        {
            answer.weaponOfKingWaitEnter = new() { num = cup.Entrants.Count, start_time = cup.Times.Start };
        }
        else
        {
            answer.weaponOfKingEnter = cup.Now == Cup.Stage.Melee ? DescribeMelee(cup, role) : DescribeDuels(cup);
        }
        return answer;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_KING_OF_ARMS_QUIT_WAIT)]
    private void Withdraw(Role role)
    {
        if (CupOf(role) is { Now: Cup.Stage.Gathering } cup)
        {
            Drop(cup, cup.Find(role.Id)!);
        }
    }

    /// <summary>Who goes from there to another map has had enough; who has lost his connection is in none, and may come back.</summary>
    [Hears]
    private void OnLeft(RoomLeft deed)
    {
        var role = deed.Role;
        if (!role.IsResident && CupOf(role) is { } cup && IsGround(deed.Visitor.Room))
        {
            world.Later(() =>
            {
                if (Places.VisitorOf(role)?.Room.IsInstance == false && cup.Find(role.Id) is { } entrant)
                {
                    Drop(cup, entrant);
                }
            });
        }
    }

    /// <summary>The client goes by the calendar too, so nothing less would let anybody in.</summary>
    [Gm("kings",
        "lets one sign up for the tournament now: moves the clock to its next hour, unless it is open. 1 for the kings of weapons, 2 for a general's hand; then how many take part")]
    private string OpenByCommand(Role role, int kind = OfWeapons, int field = 0)
    {
        Refuse.Unless(kind is OfWeapons or OfGenerals && field >= 0);
        _field = field;
        var row = world.Tables.Find<ResCampaign>(ActivityOf(kind)).OrRefuse();
        if (HoursOf(row) is not { } hours
            || world.Calendar.TimeOfDay + 15 >= hours.startTime + (ConstantOf(kind, (int)EnumConstants.WeaponKing_SignUpTime) / 2))
        {
            world.Calendar.Advance(row.time.Min(next => world.Calendar.Next(next.startTime)) - world.Now);
        }
        return "The tournament is open: sign up in the calendar.";
    }
}
