namespace Server;

// The race among players. While the calendar holds it open, who signs up joins those who are gathering, or is the first of a new heat.
internal sealed partial class Races
{
    private const int Activity = 21, WayToStart = 50001, FieldConstant = 911003;

    /// <summary>In seconds: the riders gather, the start is counted down, and the room stays after the end.</summary>
    private const int Gathering = 25, CountDown = 5, Lingering = 60;

    private readonly List<Heat> _heats = [];

    [Stored("race-fastest")]
    private sealed class Fastest
    {
        public HorseRaceRankInfo? Rider;
    }

    private int Field => Constant(FieldConstant);

    public override void NewDay(Zone zone) => zone.Get<Fastest>().Rider = null;

    public override void Step(Room room)
    {
        if (room.Map.type != (int)enPworldMapType.enPworldMapType_HorseRace || _heats.Find(heat => heat.Room == room) is not { } heat)
        {
            return;
        }
        if (world.Now <= heat.SignEnd)
        {
            Gather(heat);
        }
        else if (world.Now >= heat.End && !heat.IsOver)
        {
            Finish(heat);
        }
        else if (world.Now >= heat.End + Lingering)
        {
            Places.Close(room);
        }
        else if (world.Now > heat.Start)
        {
            RideOn(heat);
        }
    }

    public override void Closed(Room room)
    {
        if (_heats.Find(heat => heat.Room == room) is { } heat)
        {
            heat.Riders.FindAll(rider => rider.Role.IsResident).ForEach(rider => world.Get<Fighters>().Release(rider.Role));
            world.Keep(_heats).Remove(heat);
        }
    }

    /// <summary>A time as it goes over the wire, as a second of the day; midnight is the last, as 0 means "not set".</summary>
    private static int OfDay(int time) => ((time + (Calendar.TimeZone * 3600) - 1) % Calendar.Day) + 1;

    private static HorseRaceTime TimesOf(Heat? heat) =>
        heat == null ? new() : new() { sign_end_time = OfDay(heat.SignEnd), cut_down_time = OfDay(heat.Start), gam_over_time = OfDay(heat.End) };

    private static void Push(Heat heat, CS_CMD command, SCPackageBody body) => heat.Room.Visitors.ForEach(visitor => visitor.Role.Push(command, body));

    private static HorseRaceRankInfo Describe(Heat heat, Heat.Rider rider) => new()
    {
        rank = heat.RankOf(rider),
        name = rider.Role.Name,
        rid = (int)rider.Role.Id,
        time = rider.Seconds,
        level = rider.Role.Level,
        vip = rider.Role.Patron.ID,
        avatar = rider.Role.Show().model.avatar,
        zid = rider.Role.Zone.Id,
        is_online = rider.Role.IsOnline,
        isFinished = heat.HasFinished(rider),
    };

    private Heat? HeatOf(Role role) => _heats.Find(heat => !heat.IsOver && heat.Find(role) != null);

    public override bool Awaits(Role role) => HeatOf(role) != null;

    /// <summary>Null once the race is over: a report may still be on its way then.</summary>
    private (Heat Heat, Heat.Rider Rider)? Riding(Role role) => HeatOf(role) is { } heat && world.Now >= heat.Start ? (heat, heat.Find(role)!) : null;

    private void TellRiders(Heat heat) =>
        Push(heat, CS_CMD.SC_LOGIC_CMD_HORSE_RACE_ROLE_NUM_PUSH, new() { horseRaceRoleNumPush = new() { role_num = heat.Riders.Count } });

    /// <summary>Behind his last gate, which is shut; before the first, in the field at the start.</summary>
    private Possition PlaceOf(Heat heat, Heat.Rider rider)
    {
        const int Abreast = 4;
        const float Apart = 2.3f, Behind = 3;
        if (rider.Passed > 0)
        {
            return PlaceAt(heat.Course.After(rider.Passed - 1), heat.Course.HeadingOf(rider.Passed - 1));
        }
        var (start, number) = (world.Tables.Find<Restran>(WayToStart).OrRefuse(), heat.Riders.IndexOf(rider));
        return PlaceAt(new(start.posX + (((number % Abreast) - 1.5f) * Apart), start.posZ - (number / Abreast * Behind)), heat.Course.HeadingOf(0));
    }

    private Heat Join(Role role)
    {
        var (row, rules) = (world.Tables.Find<ResCampaign>(Activity).OrRefuse(), Rules(AmongPlayers));
        Refuse.Unless(role.Level >= row.openLevelID && world.Get<Dailies>().IsOpen(row), CS_ERRNO.ERROR_HORSE_RACE_DAY_NOT_OPEN);
        Refuse.If(Dailies.TimesOf(role, Activity) >= row.attentNum, CS_ERRNO.ERROR_HORSE_RACE_ALREADY_PLAY);
        if (_heats.Find(heat => heat.Room.Zone == role.Zone && world.Now < heat.SignEnd && heat.Riders.Count < Field) is not { } heat)
        {
            var start = world.Now + Gathering + CountDown;
            world.Keep(_heats).Add(heat = new(Places.OpenInstance(role.Zone, rules.mapID), rules.circleNum, start - CountDown, start, start + rules.time));
        }
        Add(heat, new(role));
        return heat;
    }

    private void Add(Heat heat, Heat.Rider rider)
    {
        world.Keep(heat.Riders).Add(rider);
        TellRiders(heat);
    }

    /// <summary>The first finish leaves the others only a little time, and the last ends the race.</summary>
    private void Pass(Heat heat, Heat.Rider rider)
    {
        world.Keep(heat).Pass(rider, world.Now);
        foreach (var other in heat.Riders.Where(other => other == rider || other.Told != heat.RankOf(other)))
        {
            other.Told = heat.RankOf(other);
            other.Role.Push(CS_CMD.SC_LOGIC_CMD_HORSE_RACE_PROGRESS, new() { horseRaceProgress = new() { Rank = other.Told, is_self = other == rider } });
        }
        // The last one gets a moment for his fireworks.
        var end = world.Now + (heat.Riders.TrueForAll(heat.HasFinished) ? 2 : Constant((int)EnumConstants.EC_AfterRaceFinish));
        if (heat.HasFinished(rider) && end < heat.End)
        {
            heat.End = end;
            Push(heat, CS_CMD.SC_LOGIC_CMD_HORSE_RACE_END_TIME, new() { horseRaceEndTime = new() { race_endtime = OfDay(end) } });
        }
    }

    private void Finish(Heat heat)
    {
        var fastest = heat.Room.Zone.Get<Fastest>();
        SCHorseRaceRankPush result = new();
        result.ranks.AddRange(heat.Riders.Select(rider => Describe(heat, rider)));
        if (result.ranks is [{ isFinished: true } winner, ..] && winner.time < (fastest.Rider?.time ?? int.MaxValue))
        {
            fastest.Rider = winner;
        }
        result.fast_role = fastest.Rider ?? new() { name = "" };
        foreach (var rider in heat.Riders.Where(rider => !rider.Role.IsResident && heat.HasFinished(rider)))
        {
            Pay(rider.Role, heat.RankOf(rider));
            world.Get<Dailies>().Count(rider.Role, Activity);
        }
        Push(heat, CS_CMD.SC_LOGIC_CMD_HORSE_RACE_RANK_PUSH, new() { horseRaceRankPush = result });
        // Late, if the computer has slept meanwhile.
        (world.Keep(heat).IsOver, heat.End) = (true, world.Now);
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private void Tell(Role role, SCPackageBody answer) =>
        answer.horseRaceGameInfo = new() { play_times = Dailies.TimesOf(role, Activity), is_sign = HeatOf(role) != null, times = TimesOf(HeatOf(role)) };

    /// <summary>Who has a race running comes back to it.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_HORSE_RACE_REQUEST)]
    private Answer SignUp(Role role)
    {
        var heat = HeatOf(role) ?? Join(role);
        var rider = heat.Find(role)!;
        SCHorseRaceInfo info = new()
        {
            circle = world.Now > heat.Start ? heat.LapOf(rider) : 0,
            curPoint = rider.Passed % heat.Course.Gates,
            selfRank = heat.RankOf(rider),
            times = TimesOf(heat),
        };
        info.collectProp.AddRange(rider.Caught);
        info.buffInfo.AddRange(rider.Charges.Select(held => new HorseRacePropInfo { buffId = held.Key, buffNum = held.Value }));
        return new SCPackageBody { horseRaceInfo = info, areaEnterNotify = Places.Invite(role, heat.Room, PlaceOf(heat, rider)) };
    }

    /// <summary>Lets a rider onto the course. After a lost connection the client names the map, not the room; and the result may be out by then.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_HORSE_RACE_ENTER_MAP)]
    private SCPackageBody EnterCourse(Role role, CSAreaEnter wish) => Places.Enter(
        role, _heats.FindLast(heat => heat.Find(role) != null).OrRefuse(CS_ERRNO.ERROR_HORSE_RACE_NOT_ENROll).Room, wish.pos.OrRefuse());

    /// <summary>Gates count only in their order, and not sooner than a horse can be there.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_HORSE_RACE_PROGREASS_REPORT)]
    private Answer Report(Role role, CSHorseRaceProssRep report)
    {
        if (Riding(role) is var (heat, rider))
        {
            var (gates, next) = (heat.Course.Gates, rider.Passed + 1);
            Refuse.If(heat.HasFinished(rider) || (report.circle, report.curPoint) != ((next / gates) + 1, next % gates));
            Refuse.If(world.Now + 1 - heat.Start < heat.Course.LeastWayTo(rider.Passed) / Impossible);
            Pass(heat, rider);
        }
        return Answer.Done;
    }

    /// <summary>Notes what a rider has caught. Without a buff, the charge has gone into a skill that is running.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_HORSE_RACE_PROP_COLLECT)]
    private Answer Catch(Role role, CSHorseRacePropCollect report)
    {
        var prop = world.Tables.Find<ResSaimaBuff>(report.propID).OrRefuse();
        if (Riding(role) is var (heat, rider) && prop.circle <= heat.LapOf(rider) && world.Keep(rider).Caught.Add(prop.ID) && report.buffID == prop.buffID)
        {
            rider.Charges[prop.buffID] = rider.Charges.GetValueOrDefault(prop.buffID) + 1;
        }
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_HORSE_RACE_PROP_USE)]
    private Answer Use(Role role, CSHorseRacePropUse report)
    {
        Riding(role)?.Rider.Charges.Remove(report.buffId);
        return Answer.Done;
    }

    /// <summary>Lets a rider go. Before the start, that takes back the sign-up. Later he keeps his place: a lost connection comes this way too.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_HORSE_RACE_QUIT)]
    private Answer Quit(Role role)
    {
        if (HeatOf(role) is { } heat && world.Now < heat.Start)
        {
            heat.Riders.Remove(heat.Find(role)!);
            TellRiders(heat);
        }
        return Answer.Done;
    }

    /// <summary>The client goes by the calendar too, so nothing less would let anybody in.</summary>
    [Gm("race", "opens the horse race now: moves the clock to its next hour, unless it is open")]
    private string Open(Role role)
    {
        var row = world.Tables.Find<ResCampaign>(Activity).OrRefuse();
        if (!world.Get<Dailies>().IsOpen(row))
        {
            world.Calendar.Advance(row.time.Min(hours => world.Calendar.Next(hours.startTime)) - world.Now);
        }
        return "The race is open: sign up in the calendar.";
    }
}
