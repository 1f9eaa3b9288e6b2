namespace Server;

/// <summary>Levels that the server runs for one player or several: wave after wave of the map file, to the last or, where kills count, round again.</summary>
internal sealed class TeamDungeons(World world) : Feature
{
    private const int ThousandKills = 1, Trial = 7, MonsterPoint = 1, Won = 0, Lost = 1;
    private const int StartSeconds = 5, BreathSeconds = 2, RageSeconds = 10, LingerSeconds = 30, WarningSeconds = 5, CallSeconds = 30, KillsForRage = 913001;

    /// <summary>Between two who come in side by side, in centimetres.</summary>
    private const int Elbow = 150;

    /// <summary>Where each role was last sent.</summary>
    private readonly Dictionary<long, Room> _rooms = [];

    /// <summary>The guild on whose grounds each role was before; 0 for none.</summary>
    private readonly Dictionary<long, int> _hosts = [];

    [Stored("trial-prize")]
    private sealed class Prize
    {
        /// <summary>The row that waits to be taken; 0 for none.</summary>
        public int Row;
    }

    public void Start(List<Role> team, int dungeon)
    {
        var (row, places) = (world.Tables.Find<OnlineMap>(dungeon).OrRefuse(), world.Get<Places>());
        Refuse.If(team.Exists(role => role.Level < row.maplevel), CS_ERRNO.ERRNO_LEVEL_LESS);
        var room = places.OpenInstance(team[0].Zone, row.scenemapID);
        var battle = room.Part<Battle>();
        (battle.Row, battle.Began, battle.Drops) = (row, world.Now, world.Get<Dungeons>().Roll(row.ID));
        foreach (var (number, role) in team.Index())
        {
            if (places.VisitorOf(role)?.Room is { } from && !IsIn(from))
            {
                world.Keep(_hosts)[role.Id] = world.Get<GuildGrounds>().HostsOf(from)?.Id ?? 0;
            }
            world.Keep(_rooms)[role.Id] = room;
            Call(role, room, number);
        }
    }

    private void Call(Role role, Room room, int number = 0)
    {
        var (battle, aside) = (room.Part<Battle>(), (number + 1) / 2 * (number % 2 == 0 ? -Elbow : Elbow));
        var door = world.Tables.Find<Restran>(battle.Row!.scenetran.FirstOrDefault()).OrRefuse();
        SCPackageBody order = new()
        {
            areaEnterNotify = world.Get<Places>()
                .Invite(role, room, new() { x = (int)(door.posX * 100) + aside, y = (int)(door.posY * 100), z = (int)(door.posZ * 100) }),
            teamPveRewardsDrop = new(),
        };
        order.areaEnterNotify.pword_id = battle.Row.ID;
        order.teamPveRewardsDrop.rewards.AddRange(battle.Drops.Where(drop => drop.id != Items.Experience));
        role.Push(CS_CMD.SC_AREA_CMD_ENTER_NOTIFY, order, seconds: CallSeconds);
    }

    /// <summary>Gives a place in a dungeon that goes on back to somebody who has left it.</summary>
    public void CallBack(Role role, Room room)
    {
        world.Keep(_rooms)[role.Id] = room;
        Call(role, room);
    }

    /// <summary>Whose game was closed in a dungeon that goes on can go back. Who goes from it to another map has deserted it.</summary>
    [Hears]
    private void OnEntered(RoomEntered deed)
    {
        if (RoomOf(deed.Role) is not { } room || deed.Visitor.Room == room)
        {
            return;
        }
        var wasIn = room.Part<Battle>().Inside.Remove(deed.Role.Id);
        if (deed is { IsFirst: true, Visitor.Room.IsHome: true })
        {
            Call(deed.Role, room);
        }
        else if (wasIn)
        {
            StrikeOff(deed.Role);
        }
    }

    /// <summary>The dungeon in which a role still has a place; null once it is over.</summary>
    public Room? RoomOf(Role role) =>
        _rooms.GetValueOrDefault(role.Id) is { IsClosed: false } room && room.Part<Battle>().LeaveAt == null ? room : null;

    public override bool Awaits(Role role) => RoomOf(role) != null;

    public static bool IsIn(Room room) => room.Part<Battle>().Row != null;

    /// <summary>Who has vanished from it, and not come back, is paid like one who gives up.</summary>
    public override void Closed(Room room)
    {
        foreach (var id in room.Guests.Where(id => _rooms.GetValueOrDefault(id) == room).ToList())
        {
            world.Keep(_rooms).Remove(id);
            if (world.Find(id) is { IsResident: false } role)
            {
                PayEarly(role, room.Part<Battle>());
                TellOver(role);
            }
        }
    }

    public override void Step(Room room)
    {
        if (!room.IsInstance || room.Part<Battle>() is not { Row: { } row } battle)
        {
            return;
        }
        if (battle.LeaveAt is { } end)
        {
            if (room.Time >= end - WarningSeconds && !battle.IsWarned)
            {
                battle.IsWarned = true;
                room.Present.ForEach(visitor =>
                    visitor.Role.Push(CS_CMD.SC_AREA_CMD_TEAM_PVE_QUIT_READY_NOTIFY, new() { teamPveQuitReadyPush = new() { time = WarningSeconds } }));
            }
            room.Visitors.FindAll(_ => room.Time >= end).ForEach(visitor => Quit(visitor.Role));
        }
        else if (world.Now >= battle.Began + row.timelimit)
        {
            End(room, battle, row.type is ThousandKills or Trial ? Won : Lost);
        }
        else if (Troops.Of(room).Count == 0 && room.Time >= battle.NextWaveAt)
        {
            NextWave(room, battle, row);
        }
    }

    private void NextWave(Room room, Battle battle, OnlineMap row)
    {
        var waves = room.File.m_mapItemList.Where(item => item.m_pointType == MonsterPoint).GroupBy(item => (item.m_pass, item.m_batch))
            .OrderBy(wave => wave.Key).ToList();
        if (waves.Count == 0 || (row.type switch
        {
            ThousandKills => battle.Kills >= world.Tables.All<ResQianRenZhanJiangLi>().Max(step => step.kill_num),
            Trial => battle.Kills >= world.Tables.All<ResTrialReward>().Max(step => step.kill_num),
            _ => battle.Waves == waves.Count,
        }))
        {
            End(room, battle, Won);
            return;
        }
        var next = waves[battle.Waves++ % waves.Count];
        room.Push(CS_CMD.SC_AREA_CMD_TEAM_PVE_NEXT_BATCH,
            new() { teamPveNextBatch = new() { pass = next.Key.m_pass, batch = Math.Max(next.Key.m_batch, battle.Waves) } });
        world.Get<Troops>().Call(room, row.monsterlevel, row.difficult,
            next.Select(item => (item.m_id, new Vector3(item.m_position.x, item.m_position.y, item.m_position.z))));
    }

    /// <summary>Who is in it, and who would come back once his line is up again.</summary>
    private List<Role> TeamOf(Room room) =>
    [
        .. room.Guests.Where(id => _rooms.GetValueOrDefault(id) == room).Select(world.Find).OfType<Role>()
            .Where(role => world.Get<Places>().VisitorOf(role) is var body && (body == null || body.Room == room)),
    ];

    private void End(Room room, Battle battle, int result)
    {
        battle.LeaveAt = room.Time + (result == Won ? LingerSeconds : WarningSeconds);
        Troops.Dismiss(room);
        foreach (var role in TeamOf(room))
        {
            SCTeamPveEnd end = new() { result = result };
            if (result == Won)
            {
                end.rewards.AddRange(battle.Drops);
                if (battle.Row!.type == ThousandKills && world.Get<KillModes>().EarnExperience(role, battle.Kills) is > 0 and var experience)
                {
                    end.rewards.Add(new(Items.Experience, experience));
                }
                else if (battle.Row.type == Trial)
                {
                    KillModes.NoteTrial(role, battle.Kills);
                    role.Get<Prize>().Row = PrizeFor(battle.Kills)?.ID ?? 0;
                }
                List<Lot> gains = [.. end.rewards.Select(item => new Lot(item.id, item.num))];
                List<CSItem> told = [.. world.Get<Levels>().Told(role, end.rewards)];
                end.rewards.Clear();
                end.rewards.AddRange(told);
                role.Give(gains, Role.ShownByWindow);
                world.Tell(new DungeonWon(role, battle.Row.ID));
            }
            role.Push(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_END, new() { teamPveEnd = end });
        }
        PayAtHome(room, battle, result);
    }

    /// <summary>Who has come back to the game, but not yet to the dungeon, is paid where he is, and has nothing left to go back to.</summary>
    private void PayAtHome(Room room, Battle battle, int result)
    {
        foreach (var role in room.Guests.Where(id => _rooms.GetValueOrDefault(id) == room).Select(world.Find).OfType<Role>().ToList())
        {
            if (world.Get<Places>().VisitorOf(role) is not { } body || body.Room == room)
            {
                continue;
            }
            if (battle.Row!.type is ThousandKills or Trial)
            {
                PayForKills(role, battle);
            }
            else if (result == Won)
            {
                role.Give(battle.Drops.Select(item => new Lot(item.id, item.num)));
                world.Tell(new DungeonWon(role, battle.Row.ID));
            }
            world.Keep(_rooms).Remove(role.Id);
            TellOver(role);
        }
    }

    /// <summary>He may still be thinking about coming back. Without a victory his client shows nothing.</summary>
    private static void TellOver(Role role) => role.Push(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_END, new() { teamPveEnd = new() { result = Lost } });

    [Hears]
    private void OnFell(MonsterFell deed)
    {
        var room = deed.Visitor.Room;
        if (!room.IsInstance || room.Part<Battle>() is not { Row: { } row } battle)
        {
            return;
        }
        (battle.Kills, battle.NextWaveAt) = (battle.Kills + 1, room.Time + BreathSeconds);
        if (row.type is ThousandKills or Trial)
        {
            var isTrial = row.type == Trial;
            room.Visitors.ForEach(visitor => TellKills(visitor.Role, battle));
            if (battle.Kills % Math.Max((int)world.Constant(isTrial ? (int)EnumConstants.EC_TrialKillsForRage : KillsForRage), 1) == 0)
            {
                room.Push(isTrial ? CS_CMD.SC_AREA_CMD_TRIAL_CHANGE_STATUS_PUSH : CS_CMD.SC_AREA_CMD_QRZ_CHANGE_STATUS_PUSH,
                    new() { qrzChangePush = new() { endtime = world.Now + RageSeconds } });
            }
        }
    }

    private static void TellKills(Role role, Battle battle) => role.PushArea(
        battle.Row!.type == Trial ? CS_CMD.SC_AREA_CMD_TRIAL_KILL_NUM_CHANGE_PUSH : CS_CMD.SC_AREA_CMD_QRZ_KILL_NUM_CHANGE_PUSH,
        new() { killNumChangePush = new() { num = battle.Kills } });

    [Answers(CS_CMD.CS_AREA_CMD_TPWORLD_ENTER)]
    private SCPackageBody Enter(Role role, CSAreaEnter wish)
    {
        var room = _rooms.GetValueOrDefault(role.Id).OrRefuse(CS_ERRNO.ERRNO_MAPFILE);
        var battle = room.Part<Battle>();
        Refuse.Unless(battle.Row?.ID == wish.aid, CS_ERRNO.ERRNO_MAPFILE);
        var answer = world.Get<Places>().Enter(role, room, wish.pos.OrRefuse());
        answer.battleEnter.create_time = battle.Began;
        battle.Inside.Add(role.Id);
        if (battle is { Kills: > 0, Row.type: ThousandKills or Trial })
        {
            // His client keeps it until he has arrived, if it knows by then that he is on his way.
            world.Later(() => TellKills(role, battle));
        }
        return answer;
    }

    /// <summary>Clients leave by themselves after a lost line, but the others are still there: who was cut off goes back to them.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT_PWORLD)]
    private Answer GiveUp(Role role)
    {
        if (world.Get<Places>().VisitorOf(role) == null && RoomOf(role) is { } room)
        {
            Call(role, room);
        }
        else
        {
            Quit(role);
        }
        return new SCPackageBody();
    }

    /// <summary>Sends a player back to where he came from, also one whose dungeon has gone while his line was cut.</summary>
    private void Quit(Role role)
    {
        var (places, hero) = (world.Get<Places>(), role.Get<Hero>());
        var room = StrikeOff(role);
        if (places.VisitorOf(role) is var body && (body == null || body.Room == room))
        {
            places.Quit(role);
            if (world.Keep(_hosts).Remove(role.Id, out var host) && role.Zone.Find<Guild>(host) != null)
            {
                places.Send(role, world.Get<GuildGrounds>().RoomOf(role.Zone, host), GuildGrounds.PlaceOf(world.Tables.Find<Restran>(GuildGrounds.Map).OrRefuse()));
            }
            else
            {
                places.Send(role, places.Shared(role.Zone, hero.Map), hero.Position);
            }
        }
    }

    /// <summary>He doesn't come back to the grounds of a guild that was his.</summary>
    [Hears]
    private void OnLeftGuild(GuildLeft deed)
    {
        if (_hosts.GetValueOrDefault(deed.Role.Id) == deed.Guild.Id)
        {
            world.Keep(_hosts).Remove(deed.Role.Id);
        }
    }

    /// <summary>He has no place in his dungeon any more. Gives its room, if there was one.</summary>
    private Room? StrikeOff(Role role)
    {
        if (world.Keep(_rooms).Remove(role.Id, out var room))
        {
            PayEarly(role, room.Part<Battle>());
            TellLeft(role, room);
        }
        return room;
    }

    /// <summary>Those who fight on would look for him, above all if he leads them.</summary>
    private void TellLeft(Role role, Room room)
    {
        if (room.Part<Battle>().LeaveAt == null)
        {
            TeamOf(room).ForEach(mate => mate.Push(
                CS_CMD.SC_LOGIC_CMD_TEAM_PVE_UPDATE_MEMBER, new() { teamPVEUpdateaMember = new() { rid = role.Id, key = "left" } }, isForNow: true));
        }
    }

    /// <summary>Where kills count, who falls or gives up has earned those that he has.</summary>
    private void PayEarly(Role role, Battle battle)
    {
        if (battle.LeaveAt == null)
        {
            PayForKills(role, battle);
        }
    }

    private void PayForKills(Role role, Battle battle)
    {
        if (battle is not { Kills: > 0, Row: not null })
        {
            return;
        }
        if (battle.Row.type == ThousandKills && world.Get<KillModes>().EarnExperience(role, battle.Kills) is > 0 and var experience)
        {
            role.Give(Items.Experience, experience);
            world.Tell(new DungeonWon(role, battle.Row.ID));
        }
        else if (battle.Row.type == Trial && PrizeFor(battle.Kills) is { } prize)
        {
            KillModes.NoteTrial(role, battle.Kills);
            role.Give(prize.reward.Select(line => new Lot(line.id, line.num)));
            world.Tell(new DungeonWon(role, battle.Row.ID));
        }
    }

    private ResTrialReward? PrizeFor(int kills) => Array.FindLast(world.Tables.All<ResTrialReward>(), step => step.kill_num <= kills);

    [Answers(CS_CMD.CS_LOGIC_CMD_TRIAL_GET_PWORLD_REWARD)]
    private Answer TakePrize(Role role, CSTrialFinishReward wish)
    {
        // Who has pondered too long got it at home, as it was.
        Refuse.If(wish.is_double == 1 && role.Get<Prize>().Row == 0, CS_ERRNO.ERRNO_TASK_TIME_OVER);
        HandOver(role, isDouble: wish.is_double == 1);
        return new SCPackageBody();
    }

    private void HandOver(Role role, bool isDouble)
    {
        if (world.Tables.Find<ResTrialReward>(role.Get<Prize>().Row) is { } prize)
        {
            role.Get<Prize>().Row = 0;
            role.Take(prize.costid, isDouble ? prize.costnum : 0);
            role.Give(prize.reward.Select(line => new Lot(line.id, line.num) * (isDouble ? 2 : 1)));
        }
    }

    /// <summary>Whose window closed before he took his prize finds it at home.</summary>
    [Hears]
    private void OnHomeWithPrize(RoomEntered deed)
    {
        if (deed.Visitor.Room.IsHome)
        {
            HandOver(deed.Role, isDouble: false);
        }
    }

    [Gm("teamdungeon", "sends the hero into a team dungeon, 418401 to 418405")]
    private void Send(Role role, int dungeon = 418401) => Start([role], dungeon);

    private sealed class Battle
    {
        public OnlineMap? Row;
        public List<CSItem> Drops = [];
        public int Began, Waves, Kills;

        /// <summary>Who is in it, or was when his line was lost.</summary>
        public HashSet<long> Inside = [];

        /// <summary>When the next wave comes, in the room's time.</summary>
        public double NextWaveAt = StartSeconds;

        /// <summary>When the team is sent home, in the room's time; null until the dungeon is over.</summary>
        public double? LeaveAt;

        public bool IsWarned;
    }
}
