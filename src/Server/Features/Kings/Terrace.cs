namespace Server;

/// <summary>
/// The last terrace, where players of all servers meet a boss; residents play those of the others. He comes at his hours, or when somebody
/// pays for it. Who fells him is healed, and has everybody against himself for a while; so has who fells that one. The last gets the casket.
/// </summary>
internal sealed class Terrace(World world) : Feature
{
    private const int Function = 436703, Activity = 436703, Boss = 1;

    /// <summary>Seconds that he stays, and that his conqueror must hold out.</summary>
    private const int Stay = 1200, Conquest = 45;

    private const int ByHour = 1, ByCall = 2;

    private const double Softness = 0.15;

    private readonly List<Room> _rooms = [];

    private Places Places => world.Get<Places>();

    private ResCrossBoss Row => world.Tables.Find<ResCrossBoss>(Boss).OrRefuse();

    private ResCrossBossMap Map => world.Tables.Find<ResCrossBossMap>(Boss).OrRefuse();

    [Stored("terrace")]
    private sealed class Chronicle
    {
        /// <summary>When somebody has last called him, when he came whom all have been told of, and when he has last fallen.</summary>
        public int Called, Told, Felled;

        /// <summary>All have been told, too, that the one who came then is gone.</summary>
        public int ToldGone;

        public RolesInfo? Slayer, Strongest;
    }

    [Stored("terrace-guest")]
    private sealed class Guest
    {
        /// <summary>Today he has had the whole reward of one who was called.</summary>
        public bool IsPaid;
    }

    public override void NewDay(Role role) => role.Get<Guest>().IsPaid = false;

    public override void Start(Zone zone) => world.Every(TimeSpan.FromSeconds(10), () =>
    {
        var (book, coming) = (zone.Get<Chronicle>(), ComingOf(zone));
        if (coming > book.Told)
        {
            Announce(zone, coming.Value, ByHour);
        }
        else if (coming == null && book.ToldGone < book.Told)
        {
            book.ToldGone = book.Told;
            PushToAll(zone, CS_CMD.SC_LOGIC_CMD_ACROSS_BOSS_BE_KILLED, new() { acrossBossBeKilled = new() { id = Boss } });
        }
    });

    public override void Step(Room room)
    {
        if (room.Map.type != (int)enPworldMapType.enPworldMapType_AcrossBoss || room.Part<Stand>() is not { Now: not Phase.Over } stand)
        {
            return;
        }
        if (world.Now >= stand.Ends)
        {
            if (stand.Now == Phase.Hunt && room.Present.Find(visitor => visitor.Role.Id == stand.Conqueror) is { Role.IsResident: false } holder)
            {
                holder.Role.Give(Row.boxreward, PaysWhole(stand, holder.Role) ? 1 : 0);
            }
            if (stand.Now == Phase.Fight)
            {
                TellAway(room);
            }
            Troops.Dismiss(room);
            (stand.Now, stand.Conqueror) = (Phase.Over, 0);
            Tell(room);
            // There is nothing left to pay for.
            room.Present.FindAll(Health.IsDead).ForEach(visitor => world.Get<Health>().Raise(visitor));
            room.Visitors.FindAll(visitor => visitor.Role.IsResident).ForEach(visitor => world.Get<Fighters>().Release(visitor.Role));
        }
    }

    /// <summary>Who is elsewhere may still be thinking about coming back.</summary>
    private void TellAway(Room room) => room.Part<Stand>().Entrants.Keys.Except(room.Present.Select(visitor => visitor.Role.Id)).ToList()
        .ForEach(id => world.Find(id)?.Push(CS_CMD.SC_LOGIC_CMD_ACROSS_PVP_STOP_NOTIFY, null));

    public override void Closed(Room room) => world.Keep(_rooms).Remove(room);

    /// <summary>When he came who is there now; null while he is not.</summary>
    private int? ComingOf(Zone zone)
    {
        var (now, book, midnight) = (world.Now, zone.Get<Chronicle>(), world.Now - world.Calendar.TimeOfDay);
        var coming = Row.borntime.Select(time => midnight + time).Append(book.Called).Where(time => time <= now && now < time + Stay).DefaultIfEmpty().Max();
        return coming > book.Felled ? coming : null;
    }

    private void Announce(Zone zone, int coming, int why)
    {
        zone.Get<Chronicle>().Told = coming;
        PushToAll(zone, CS_CMD.SC_LOGIC_CMD_ACROSS_BOSS_START_PUSH, new() { acrossBossStartPush = new() { type = why, id = Boss } });
    }

    private void PushToAll(Zone zone, CS_CMD command, SCPackageBody body)
    {
        foreach (var role in zone.Listeners.Where(role => !role.IsResident && world.Get<Functions>().IsOpen(role, Function)))
        {
            role.Push(command, body);
        }
    }

    private Possition GateOf(Room room, int number = 0)
    {
        var gate = world.Tables.Find<Restran>(room.Map.sceneTranID[0]).OrRefuse();
        var (sin, cos) = MathF.SinCos(number * 2.4f);
        return new(new Vector3(gate.posX + (number == 0 ? 0 : sin * 4), gate.posY, gate.posZ + (number == 0 ? 0 : cos * 4)), gate.rotY);
    }

    private Room? RoomOf(Zone zone) => _rooms.Find(room => room.Zone == zone && room.Part<Stand>().Now != Phase.Over);

    /// <summary>Also who has had enough: what he has done is still to be paid for.</summary>
    public override bool Awaits(Role role) => RoomOf(role.Zone)?.Part<Stand>() is { Now: Phase.Fight } stand
        && (stand.Harm.ContainsKey(role.Id) || stand.Entrants.ContainsKey(role.Id));

    /// <summary>Whose game was closed in the fight can go back. Who goes from it to another map has had enough.</summary>
    [Hears]
    private void OnEntered(RoomEntered deed)
    {
        var (role, id) = (deed.Role, deed.Role.Id);
        if (RoomOf(role.Zone) is not { } room || room.Part<Stand>() is not { Now: Phase.Fight } stand)
        {
            return;
        }
        if (deed.Visitor.Room == room)
        {
            stand.Entrants[id] = true;
        }
        else if (deed.IsFirst && stand.Entrants.ContainsKey(id))
        {
            stand.Entrants[id] = false;
            Places.Send(role, room, GateOf(room));
        }
        else if (stand.Entrants.GetValueOrDefault(id))
        {
            stand.Entrants.Remove(id);
        }
    }

    private Room Open(Zone zone, int level, int ends)
    {
        var (room, row) = (Places.OpenInstance(zone, Map.scenemapID), Row);
        world.Keep(_rooms).Add(room);
        var stand = room.Part<Stand>();
        (stand.Now, stand.Ends) = (Phase.Fight, ends);
        stand.Boss = world.Get<Troops>().Call(room, level, 1, [(row.Bossid, new Vector3(row.bornx, row.borny, row.bornz))]).Single();
        var contest = room.Part<Contest>();
        contest.AreEnemies = (one, other) => stand.Now == Phase.Hunt && (stand.Conqueror == one.Role.Id || stand.Conqueror == other.Role.Id);
        contest.RisesAt = _ => GateOf(room);
        foreach (var (number, soldier) in world.Get<Fighters>().Muster(zone, row.num, level).Index())
        {
            var gate = GateOf(room, number + 1);
            world.Get<Fighters>().Field(soldier, room, gate, new()
            {
                Sight = 100,
                Strength = Softness,
                RiseAfter = 8,
                RiseAt = gate,
                Marks = _ => stand is { Now: Phase.Fight, Boss: { } boss } ? [(boss.Seq, boss.Place)] : [],
            });
        }
        return room;
    }

    /// <summary>How far it is, and who is hunted.</summary>
    private static void Tell(Room room)
    {
        var stand = room.Part<Stand>();
        SCAcrossBossBuffPush hunted = new();
        hunted.rids.AddRange(stand.Conqueror == 0 ? [] : [stand.Conqueror]);
        foreach (var player in room.Visitors.Select(visitor => visitor.Role).Where(role => !role.IsResident))
        {
            player.Push(CS_CMD.SC_LOGIC_CMD_ACROSS_BOSS_REFRESH_BUFF, new() { acrossBossBuffPush = hunted });
            player.Push(CS_CMD.SC_LOGIC_CMD_ACROSS_BOSS_INFO_PUSH, new() { acrossBossInfoPush = new() { type = (int)stand.Now, time = stand.Ends } });
        }
    }

    private static RolesInfo Name(Role role) => new() { rid = (int)role.Id, name = role.Name };

    [Answers(CS_CMD.CS_AREA_CMD_ACROSS_BOSS_ENTER)]
    private SCPackageBody Enter(Role role, CSAreaEnter wish)
    {
        var answer = Places.Enter(role, wish);
        world.Later(() => Tell(Places.Require(role).Room));
        return answer;
    }

    /// <summary>Sends a player back to where he came from. Clients also leave by themselves after a lost line: who was cut off goes back to the fight.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_ACROSS_BOSS_QUIT)]
    private Answer Quit(Role role)
    {
        var body = Places.VisitorOf(role);
        if (body == null && RoomOf(role.Zone) is { } room && room.Guests.Contains(role.Id))
        {
            Places.Send(role, room, GateOf(room));
        }
        else if (body is not { Room.Map.type: not (int)enPworldMapType.enPworldMapType_AcrossBoss })
        {
            var hero = role.Get<Hero>();
            Places.Quit(role);
            Places.Send(role, Places.Shared(role.Zone, hero.Map), hero.Position);
        }
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_ACROSS_BOSS_STATUS)]
    private Answer TellHowItStands(Role role)
    {
        var (book, coming, room) = (role.Zone.Get<Chronicle>(), ComingOf(role.Zone), RoomOf(role.Zone));
        var boss = room?.Part<Stand>().Boss;
        AcrossBossStatus status = new()
        {
            id = Boss,
            finish_time = coming + Stay ?? 0,
            room_status = coming != null || room != null ? 1 : 0,
            boss_status = coming != null ? 1 : 0,
            call_status = coming == null && room == null ? 1 : 0,
            hp = coming == null ? 0 : boss == null ? 1 : (float)boss.Health / boss[Stat.max_hp],
            next_time = Row.borntime.Min(time => world.Calendar.Next(time)),
            last_kill = book.Slayer,
            max_dmg = book.Strongest,
        };
        return new SCPackageBody { acrossBossStatus = new() { list = { status } } };
    }

    /// <summary>Sends a player there.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_ACROSS_BOSS_APPLY)]
    private Answer Apply(Role role, CSAcrossBossApply wish)
    {
        Refuse.Unless(wish.id == Boss);
        Refuse.Unless(world.Get<Functions>().IsOpen(role, Function), CS_ERRNO.ERRNO_LEVEL_LESS);
        var (coming, room) = (ComingOf(role.Zone), RoomOf(role.Zone));
        Refuse.If(room == null && coming == null, CS_ERRNO.ERRNO_MONSTER_NO_EXIST);
        room ??= Open(role.Zone, role.Level, coming!.Value + Stay);
        Refuse.If(room.Visitors.Count >= Map.MaxPlayers);
        Places.Send(role, room, GateOf(room));
        return new SCPackageBody { acrossBossApplyRsp = new() { start_time = coming ?? 0, finish_time = room.Part<Stand>().Ends } };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_ACROSS_BOSS_CALL)]
    private void Call(Role role, CSAcrossBossCall wish)
    {
        Refuse.Unless(wish.id == Boss && world.Get<Functions>().IsOpen(role, Function) && ComingOf(role.Zone) == null && RoomOf(role.Zone) == null);
        role.Take(Items.BoundDiamonds, Map.costDiamond);
        role.Zone.Get<Chronicle>().Called = world.Now;
        Announce(role.Zone, world.Now, ByCall);
    }

    [Gm("terrace", "calls the boss of the last terrace, and takes the hero there")]
    private void Send(Role role)
    {
        if (ComingOf(role.Zone) == null && RoomOf(role.Zone) == null)
        {
            role.Zone.Get<Chronicle>().Called = world.Now;
        }
        Apply(role, new() { id = Boss });
    }

    /// <summary>Who has hurt him most comes first.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_ACROSS_BOSS_RANK)]
    private Answer TellRanks(Role role, CSAcrossBossRank wish)
    {
        SCAcrossBossRank ranks = new();
        if (Places.VisitorOf(role)?.Room is { } room && room.Map.ID == Map.scenemapID && room.Part<Stand>() is { Boss: not null } stand)
        {
            ranks.list.AddRange(stand.Ranking.Index().Select(line => (line.Index, Hero: role.Zone.FindRole(line.Item)!)).Select(line => new AcrossBossRank
            {
                rank = line.Index + 1,
                damage_ratio = (double)stand.Harm[line.Hero.Id] / stand.Harm.Values.Sum(),
                rid = (int)line.Hero.Id,
                name = line.Hero.Name,
                level = line.Hero.Level,
                avatar = line.Hero.Show().model.avatar,
                zid = role.Zone.Id,
                zname = "",
                online = line.Hero.IsOnline,
            }));
        }
        return new SCPackageBody { acrossBossRank = ranks };
    }

    [Hears]
    private static void OnStruck(Struck deed)
    {
        if (deed.Blow.hpChanged > 0 && deed.Visitor.Room.Part<Stand>() is { Now: Phase.Fight, Boss: { } boss } stand && deed.Blow.targetRid == boss.Seq)
        {
            stand.Harm[deed.Role.Id] = stand.Harm.GetValueOrDefault(deed.Role.Id) + deed.Blow.hpChanged;
        }
    }

    [Hears]
    private void OnFell(MonsterFell deed)
    {
        var (room, slayer, zone) = (deed.Visitor.Room, deed.Role, deed.Role.Zone);
        if (room.Part<Stand>() is not { Now: Phase.Fight } stand || stand.Boss != deed.Monster)
        {
            return;
        }
        var ranking = stand.Ranking;
        var book = zone.Get<Chronicle>();
        stand.IsCalled = ComingOf(zone) == book.Called;
        (book.Felled, book.Slayer, book.Strongest) = (world.Now, Name(slayer), Name(zone.FindRole(ranking.FirstOrDefault(slayer.Id)) ?? slayer));
        // Also those who have lost their line a moment too soon; but nobody who has long gone elsewhere.
        foreach (var player in ranking.Where(IsNear).Select(zone.FindRole).OfType<Role>().Where(role => !role.IsUnowned))
        {
            var place = ranking.IndexOf(player.Id) + 1;
            var isWhole = PaysWhole(stand, player);
            world.Get<Dungeons>().Pay(player, (isWhole ? Row.reward.Find(reward => place <= reward.rank) : Row.reward.LastOrDefault())?.id ?? 0);
            player.Give(Row.lasthit, isWhole && player == slayer ? 1 : 0);
            world.Get<Dailies>().Count(player, Activity);
        }
        TellAway(room);
        (stand.Now, stand.Ends) = (Phase.Hunt, world.Now + Conquest);
        Crown(room, deed.Visitor);

        bool IsNear(long id) => room.Present.Exists(visitor => visitor.Role.Id == id)
            || world.Now - stand.LeftAt.GetValueOrDefault(id) <= Told.Patience.TotalSeconds;
    }

    /// <summary>
    /// At his hours he pays the whole reward each time. He can be called as often as one likes, but then everybody gets the whole once a day,
    /// and afterwards that of the last place.
    /// </summary>
    private static bool PaysWhole(Stand stand, Role role)
    {
        var guest = role.Get<Guest>();
        if (stand.IsCalled && !guest.IsPaid)
        {
            guest.IsPaid = stand.PaidWhole.Add(role.Id);
        }
        return !stand.IsCalled || stand.PaidWhole.Contains(role.Id);
    }

    private void Crown(Room room, Visitor? conqueror)
    {
        room.Part<Stand>().Conqueror = conqueror?.Role.Id ?? 0;
        Tell(room);
        if (conqueror != null && !Health.IsDead(conqueror))
        {
            world.Get<Health>().Refill(conqueror);
        }
    }

    [Hears]
    private void OnHeroFell(Fell deed)
    {
        if (IsHunted(deed.Visitor))
        {
            Crown(deed.Visitor.Room, deed.Visitor.Room.Visitors.Find(other => other.Role.Id == deed.Killer && other != deed.Visitor));
        }
    }

    [Hears]
    private void OnLeft(RoomLeft deed)
    {
        if (deed.Visitor.Room.Part<Stand>() is { Now: Phase.Fight } stand)
        {
            stand.LeftAt[deed.Role.Id] = world.Now;
        }
        if (IsHunted(deed.Visitor))
        {
            Crown(deed.Visitor.Room, null);
        }
    }

    private static bool IsHunted(Visitor visitor) => visitor.Room.Part<Stand>() is { Now: Phase.Hunt } stand && stand.Conqueror == visitor.Role.Id;

    private enum Phase
    {
        Over,
        Fight,
        Hunt,
    }

    /// <summary>One coming of the boss, as a part of its room.</summary>
    private sealed class Stand
    {
        public readonly Dictionary<long, long> Harm = [];

        /// <summary>Who can go back to the fight. True while he is there, or was when his line was lost.</summary>
        public readonly Dictionary<long, bool> Entrants = [];

        /// <summary>When each has last left the fight.</summary>
        public readonly Dictionary<long, int> LeftAt = [];

        /// <summary>Who gets the whole reward though the boss was called.</summary>
        public readonly HashSet<long> PaidWhole = [];

        /// <summary>He fell outside his hours.</summary>
        public bool IsCalled;

        public Phase Now;
        public Troops.Monster? Boss;

        /// <summary>When the boss leaves, or the hunt is over.</summary>
        public int Ends;

        /// <summary>The role whom everybody may strike; 0 for nobody.</summary>
        public long Conqueror;

        public List<long> Ranking => [.. Harm.OrderByDescending(line => line.Value).Select(line => line.Key)];
    }
}
