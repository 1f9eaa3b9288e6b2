namespace Server;

/// <summary>
/// The battles for the cities. Guilds hold camps and take totems; each totem brings its guild points as long as it is held, and kills
/// bring some too. The best has the city. Where nobody has fought, strength and luck decide.
/// </summary>
internal sealed class Sieges(World world) : Feature
{
    private const int MapOfKind = 907310, FirstTotem = 91001, MostOfAGuild = 8, MostShown = 10, ResultLetter = 437501;
    private const int ForKill = 10, ForTotem = 30, ForHolding = 2, Camps = 44;

    /// <summary>In seconds: what the totems bring is counted, the fallen residents rise, and the field stays after the end.</summary>
    private const int Count = 2, RiseSeconds = 12, Lingering = 120;

    private static readonly Vector3[] s_totems = [new(-34, 0, 0), new(0, 0, 0), new(34, 0, 0)];

    private readonly Dictionary<(Zone Zone, int City), Room> _rooms = [];

    /// <summary>A battle for a city. It outlives the field, so that a player who was thrown out finds his score.</summary>
    [Stored("siege")]
    private sealed class Siege
    {
        /// <summary>The points of each guild.</summary>
        public SortedDictionary<int, int> Points = [];

        public SortedDictionary<int, int> Kills = [];

        public List<RankingInfo> Fighters = [];

        /// <summary>The guild that holds each; 0 for none.</summary>
        public int[] Totems = new int[s_totems.Length];

        /// <summary>Equal scores are ordered by id.</summary>
        public void Sort()
        {
            Fighters = [.. Fighters.OrderByDescending(fighter => fighter.point).ThenBy(fighter => fighter.rid)];
            foreach (var (i, fighter) in Fighters.Index())
            {
                fighter.ranking = i + 1;
            }
        }
    }

    private Places Places => world.Get<Places>();

    private Cities Cities => world.Get<Cities>();

    public override void Step(Room room)
    {
        if (room.Map.type != (int)enPworldMapType.enPworldMapType_GuildCityBattle || room.Part<Ground>() is not { City: > 0 } ground
            || room.Time < ground.NextAt)
        {
            return;
        }
        ground.NextAt = room.Time + Count;
        var isOn = ground.EndsAt == null && Cities.Now == Cities.Phase.Battle;
        ground.IsOn = isOn;
        if (isOn)
        {
            var siege = SiegeOf(room.Zone, ground.City);
            foreach (var guild in siege.Totems.Where(guild => guild > 0))
            {
                siege.Points[guild] = siege.Points.GetValueOrDefault(guild) + ForHolding;
            }
            TellScores(room, siege);
        }
        else if (room.Time >= ground.EndsAt)
        {
            Places.Close(room);
        }
    }

    /// <summary>The time is up: the city goes to the best guild, and those who have fought are paid.</summary>
    public void Decide(Zone zone, City city)
    {
        var (sides, siege, old) = (Cities.SidesOf(zone, city), SiegeOf(zone, city.Id), city.Owner);
        if (city.Attackers.Count == 0 || sides.Count == 0)
        {
            city.Attackers = [];
            return;
        }
        var isFought = siege.Points.Values.Any(points => points > 0);
        // The owner stands first, and a draw is his.
        var winner = sides.MaxBy(guild => isFought ? siege.Points.GetValueOrDefault(guild.Id) : guild.Power * (0.5 + world.Chance.NextDouble()))!;
        var row = Cities.RowOf(city);
        Cities.Award(zone, city, winner);
        siege.Sort();
        foreach (var fighter in siege.Fighters)
        {
            if (zone.FindRole(fighter.rid) is { } role && !role.IsUnowned)
            {
                world.Get<Mail>().Send(role, ResultLetter, [Cities.NameOf(city), fighter.point], [PrizeOf(fighter.gid)]);
            }
        }
        if (RoomOf(zone, city.Id) is { } room)
        {
            SCCityBattleClearingInfo result = new()
            {
                owner = winner.Id,
                owner_name = winner.Name,
                old_city_owner = old,
                city_id = city.Id,
                guild_ranks = new()
            };
            result.totem_owner.AddRange(OwnersOf(zone, siege));
            result.ranking.AddRange(siege.Fighters.Take(MostShown));
            result.guild_ranks.info.AddRange(sides.OrderByDescending(guild => guild == winner)
                .ThenByDescending(guild => siege.Points.GetValueOrDefault(guild.Id)).Select((guild, i) => new GuildInfo
                {
                    city_id = city.Id,
                    gid = guild.Id,
                    guild_name = guild.Name,
                    guild_score = siege.Points.GetValueOrDefault(guild.Id),
                    guild_kill = siege.Kills.GetValueOrDefault(guild.Id),
                    rank = i + 1,
                }));
            foreach (var visitor in room.Visitors)
            {
                result.rid_ranking = LineOf(siege, visitor.Role);
                result.rid_rewards.Clear();
                result.rid_rewards.Add(new CSItem { id = PrizeOf(result.rid_ranking.gid).Id, num = (int)PrizeOf(result.rid_ranking.gid).Count });
                result.guild_rewards.Clear();
                result.guild_rewards.AddRange(result.rid_ranking.gid == winner.Id
                    ? row.guildReward.Select(item => new CSItem { id = item.id, num = item.num }) : []);
                visitor.Role.Push(CS_CMD.SC_LOGIC_CMD_CITY_BATTLE_CLEARING_PANEL, new() { CityBattleClearingInfo = result });
            }
            var ground = room.Part<Ground>();
            (ground.IsOn, ground.EndsAt) = (false, room.Time + Lingering);
        }
        zone.Remove<Siege>(city.Id);

        Lot PrizeOf(int guild) => guild == winner.Id ? new(row.winReward.id, row.winReward.num) : new(row.loseReward.id, row.loseReward.num);
    }

    private static Siege SiegeOf(Zone zone, int city) => zone.Find<Siege>(city) ?? zone.Put(city, new Siege());

    private static IEnumerable<Totem_owner_info> OwnersOf(Zone zone, Siege siege) => siege.Totems.Select((guild, i) =>
        new Totem_owner_info { totem_type = i + 1, gid = guild, guild_name = zone.Find<Guild>(guild)?.Name ?? "" });

    /// <summary>Added when he has none yet.</summary>
    private static RankingInfo LineOf(Siege siege, Role role)
    {
        if (siege.Fighters.Find(fighter => fighter.rid == role.Id) is not { } line)
        {
            line = new()
            {
                rid = (int)role.Id,
                gid = Guilds.IdOf(role),
                role_name = role.Name,
                guild_name = Guilds.Of(role)?.Name ?? "",
                junjie_id = role.Show().model.title
            };
            siege.Fighters.Add(line);
            siege.Sort();
        }
        return line;
    }

    /// <summary>Each side has its own, the owner the first.</summary>
    private static int CampOf(List<Guild> sides, int guild) => 1 + sides.FindIndex(side => side.Id == guild);

    /// <summary>Whether a visitor is in one of the camps, where nobody strikes.</summary>
    private static bool IsInCamp(Visitor visitor) => Math.Abs(visitor.Position.z) > Camps * 100;

    private Room? RoomOf(Zone zone, int city) => _rooms.GetValueOrDefault((zone, city)) is { IsClosed: false } room ? room : null;

    private Possition CampOf(Room room, int camp)
    {
        var row = world.Tables.Find<Restran>(room.Map.sceneTranID[camp - 1]).OrRefuse();
        return new(new(row.posX, row.posY, row.posZ), row.rotY);
    }

    private Room Open(Zone zone, City city)
    {
        var level = world.Tables.Find<OnlineMap>((int)world.Constant(MapOfKind + Cities.RowOf(city).type)).OrRefuse();
        var (room, siege, sides) = (Places.OpenInstance(zone, level.scenemapID), SiegeOf(zone, city.Id), Cities.SidesOf(zone, city));
        world.Keep(_rooms)[(zone, city.Id)] = room;
        var ground = room.Part<Ground>();
        ground.City = city.Id;
        ground.Level = (int)sides.SelectMany(guild => guild.Members).Average(member => member.Level);
        room.Part<Contest>().AreEnemies = (one, other) => ground.IsOn && ground.SideOf(one) != ground.SideOf(other) && !IsInCamp(one) && !IsInCamp(other);
        var camps = sides.ToDictionary(guild => guild.Id, guild => CampOf(sides, guild.Id));
        room.Part<Contest>().RisesAt = visitor => CampOf(room, camps.GetValueOrDefault(ground.SideOf(visitor), 2));
        for (var i = 0; i < s_totems.Length; i++)
        {
            Raise(room, i, zone.Find<Guild>(siege.Totems[i]));
        }
        foreach (var guild in sides)
        {
            Muster(room, guild, camps[guild.Id]);
        }
        return room;
    }

    /// <summary>Brings a guild's members whom no player plays, one after the other.</summary>
    private void Muster(Room room, Guild guild, int camp)
    {
        var ground = room.Part<Ground>();
        var place = CampOf(room, camp);
        var id = guild.Id;
        var fighters = world.Get<Fighters>();
        var soldiers = guild.Members.Select(member => world.Find(member.Id)!)
            .Where(role => role.IsUnowned && world.Get<Residents>().Of(role) == null && !fighters.IsBusy(role)).Take(MostOfAGuild);
        foreach (var (i, role) in soldiers.ToList().Index())
        {
            ground.Sides[role.Id] = id;
            Possition stand = new(new Vector3((place.x / 100f) + (((i % 4) - 1.5f) * 3), 0, (place.z / 100f) - (MathF.Sign(place.z) * (2 + (i / 4 * 3)))),
                place.dir);
            Orders orders = new()
            {
                Sight = 16,
                RiseAfter = RiseSeconds,
                RiseAt = stand,
                // Each goes for a totem of its own choice that its guild has not got; who has them all guards them.
                Goal = _ => !ground.IsOn ? null : s_totems[ground.Choose(i, id)] + new Vector3((i % 3) - 1, 0, MathF.Sign(place.z) * 2),
                Marks = _ => !ground.IsOn ? [] : Troops.Of(room).Where(totem => totem.Owner?.gid != id).Select(totem => (totem.Seq, totem.Place)),
            };
            world.After(TimeSpan.FromSeconds(0.25 * (i + 1)), () =>
            {
                if (!room.IsClosed && !fighters.IsBusy(role))
                {
                    fighters.Field(role, room, stand, orders);
                }
            });
        }
    }

    private void Raise(Room room, int index, Guild? owner)
    {
        var ground = room.Part<Ground>();
        ground.Totems[index] = owner?.Id ?? 0;
        world.Get<Troops>().Call(room, ground.Level, 1, [(FirstTotem + index, s_totems[index])], prepare: totem =>
        {
            totem.Owner = owner == null ? null : new() { gid = owner.Id, guild_name = owner.Name, name = owner.Name };
            totem.IsFoe = visitor => ground.IsOn && ground.SideOf(visitor) != (owner?.Id ?? 0);
        });
    }

    private static void TellScores(Room room, Siege siege)
    {
        SCCityBattleStatusPush status = new();
        var ranks = siege.Points.OrderByDescending(guild => guild.Value).ThenBy(guild => guild.Key).ToList();
        status.rank.AddRange(ranks.Select((guild, i) => new GuildRank
        {
            gid = guild.Key,
            ranking = i + 1,
            guild_name = room.Zone.Find<Guild>(guild.Key)?.Name ?? "",
            guild_score = guild.Value,
        }));
        foreach (var visitor in room.Visitors.FindAll(visitor => !visitor.Role.IsResident))
        {
            status.point = siege.Fighters.Find(fighter => fighter.rid == visitor.Role.Id)?.point ?? 0;
            visitor.Role.Push(CS_CMD.SC_LOGIC_CMD_CITY_BATTLE_STATUS_PUSH, new() { CityBattleStatusPush = status });
        }
    }

    private static void Score(Room room, Role role, int points, int kills)
    {
        var siege = SiegeOf(room.Zone, room.Part<Ground>().City);
        var line = LineOf(siege, role);
        (line.point, line.killnum) = (line.point + points, line.killnum + kills);
        siege.Points[line.gid] = siege.Points.GetValueOrDefault(line.gid) + points;
        siege.Kills[line.gid] = siege.Kills.GetValueOrDefault(line.gid) + kills;
        siege.Sort();
        TellScores(room, siege);
    }

    [Hears]
    private static void OnSlain(HeroSlain deed)
    {
        if (deed.Killer.Room.Part<Ground>().IsOn)
        {
            Score(deed.Killer.Room, deed.Killer.Role, ForKill, 1);
        }
    }

    /// <summary>A totem that falls rises again under the banner of whoever has felled it.</summary>
    [Hears]
    private void OnTotemFell(MonsterFell deed)
    {
        var room = deed.Visitor.Room;
        if (room.Part<Ground>().City == 0 || deed.Monster.Row.ID - FirstTotem is not (>= 0 and < 3 and var index) || Guilds.Of(deed.Role) is not { } guild)
        {
            return;
        }
        SiegeOf(room.Zone, room.Part<Ground>().City).Totems[index] = guild.Id;
        Score(room, deed.Role, ForTotem, 0);
        world.Later(() => Raise(room, index, guild));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_MAP_REQ)]
    private Answer Admit(Role role, CSCityBattleMapReq wish)
    {
        var (zone, guild) = (role.Zone, Guilds.Require(role));
        Refuse.If(Cities.Now == Cities.Phase.Declare, CS_ERRNO.ERRNO_CITY_BATTLE_NOT_OPEN);
        Refuse.If(Cities.Now == Cities.Phase.Rest, CS_ERRNO.ERRNO_CITY_BATTLE_END_ENTER_FORBIDDEN);
        var city = Cities.All(zone).Find(city => city.Id == wish.city_id).OrRefuse(CS_ERRNO.ERRNO_CITY_BATTLE_NOT_OPEN);
        Refuse.Unless(city.Attackers.Count > 0 && Cities.SidesOf(zone, city).Contains(guild), CS_ERRNO.ERRNO_CITY_BATTLE_ENTER_FORBIDDEN);
        var (room, camp) = (RoomOf(zone, city.Id) ?? Open(zone, city), CampOf(Cities.SidesOf(zone, city), guild.Id));
        room.Part<Ground>().Sides[role.Id] = guild.Id;
        var order = Places.Invite(role, room, CampOf(room, camp));
        order.aid = order.pword_id;
        return new SCPackageBody
        {
            areaEnterNotify = order,
            CityBattleStartUserInfo = new() { camp = camp, point = LineOf(SiegeOf(zone, city.Id), role).point }
        };
    }

    [Answers(CS_CMD.CS_AREA_CMD_CITY_BATTLE_ENTER)]
    private SCPackageBody Enter(Role role, CSAreaEnter wish) => Places.Enter(role, wish);

    [Answers(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_POINT_CLEARING)]
    private Answer TellRanks(Role role)
    {
        var room = Places.Require(role).Room;
        Refuse.If(room.Part<Ground>().City == 0, CS_ERRNO.ERRNO_CITY_BATTLE_NOT_OPEN);
        var siege = SiegeOf(room.Zone, room.Part<Ground>().City);
        SCCityBattlePointInfo answer = new() { city_id = room.Part<Ground>().City, rid_ranking = LineOf(siege, role) };
        answer.totem_owner.AddRange(OwnersOf(room.Zone, siege));
        answer.ranking.AddRange(siege.Fighters.Take(MostShown));
        return new SCPackageBody { CityBattlePointInfo = answer };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_CAMP_INFO)]
    private Answer TellCrowds(Role role)
    {
        SCCityBattleCampInfo answer = new();
        foreach (var city in Cities.All(role.Zone).FindAll(city => city.Attackers.Count > 0))
        {
            var present = RoomOf(role.Zone, city.Id)?.Visitors ?? [];
            answer.info.Add(new CampInfo
            {
                city_id = city.Id,
                total_num = present.Count,
                guild_num = present.Count(visitor => Guilds.IdOf(visitor.Role) == Guilds.IdOf(role))
            });
        }
        return new SCPackageBody { cityCampInfoRsp = answer };
    }

    /// <summary>What the fight itself asks for, so that it reads no state.</summary>
    private sealed class Ground
    {
        public readonly Dictionary<long, int> Sides = [];
        public readonly int[] Totems = new int[s_totems.Length];
        public int City, Level;
        public bool IsOn;
        public double NextAt;
        public double? EndsAt;

        public int SideOf(Visitor visitor) => Sides.GetValueOrDefault(visitor.Role.Id);

        public int Choose(int number, int guild)
        {
            var first = number % Totems.Length;
            return Enumerable.Range(0, Totems.Length).Select(i => (first + i) % Totems.Length).Where(i => Totems[i] != guild).DefaultIfEmpty(first).First();
        }
    }
}
