namespace Server;

/// <summary>
/// Who holds which city, who has declared war on it, and what it brings. The battles are <see cref="Sieges"/>; the hours stand in the
/// calendar's row.
/// </summary>
internal sealed class Cities(World world) : Feature
{
    public const int Field = 3;

    private const int Activity = 36, MostAttackers = 3, DailyLetter = 437502, LordOfTheCity = 428024;

    /// <summary>How long before a battle those who could still declare war are reminded of it at sign-in.</summary>
    private const int Reminder = 12 * 3600;

    [Stored("siege-ends")]
    private sealed record SiegeEnds(int City);

    public enum Phase
    {
        Declare,
        Prepare,
        Battle,
        Rest,
    }

    private Guilds Guilds => world.Get<Guilds>();

    /// <summary>The phase of the war for the cities, as the clients work it out.</summary>
    public Phase Now => Row is not { } row || Schedule.Began(row) is not { } start ? Phase.Declare
        : world.Now < start + (int)world.Constant(EnumConstants.CityBattle_PrepareTime) ? Phase.Prepare
        : world.Now < start + Length ? Phase.Battle : Phase.Rest;

    private Schedule Schedule => world.Get<Schedule>();

    private ResCampaign? Row => world.Tables.Find<ResCampaign>(Activity);

    /// <summary>Seconds from the opening of the gates to the end of the battles.</summary>
    private int Length => (int)(world.Constant(EnumConstants.CityBattle_PrepareTime) + world.Constant(EnumConstants.CityBattle_BattleTime));

    public static City Of(Zone zone, int id) => zone.Find<City>(id) ?? zone.Put(id, new City { Id = id });

    /// <summary>The owner comes first. Guilds that are no more don't fight.</summary>
    public static List<Guild> SidesOf(Zone zone, City city) => [.. city.Attackers.Prepend(city.Owner).Select(id => zone.Find<Guild>(id)).OfType<Guild>()];

    public List<City> All(Zone zone) => [.. world.Tables.All<ResGuildCityBattle>().Select(row => Of(zone, row.ID))];

    public ResGuildCityBattle RowOf(City city) => world.Tables.Find<ResGuildCityBattle>(city.Id).OrRefuse();

    public string NameOf(City city) => world.Tables.Find<ResSceneMap>(city.Id)?.mapName ?? "";

    /// <summary>Once the guilds of the residents are there.</summary>
    public override void Start(Zone zone)
    {
        if (world.HasResidents && Row != null)
        {
            world.After(TimeSpan.FromSeconds(25), () => LetResidentsAct(zone));
        }
    }

    public override void NewDay(Zone zone) => LetResidentsAct(zone);

    /// <summary>Each member gets his share of what the city brings in a day.</summary>
    public override void NewDay(Role role)
    {
        if (Guilds.IdOf(role) is > 0 and var guild && !role.IsUnowned)
        {
            var cities = All(role.Zone).FindAll(city => city.Owner == guild);
            // It lasts a week, and he may hold the city for longer.
            if (cities.Count > 0 && Guilds.Of(role)!.Leader.Id == role.Id && !role.Get<Honours>().Titles.ContainsKey(LordOfTheCity))
            {
                world.Get<Titles>().Grant(role, LordOfTheCity);
            }
            foreach (var city in cities)
            {
                world.Get<Mail>().Send(role, DailyLetter, [NameOf(city)],
                    Worth(RowOf(city).dailyReward.Select(item => (item.id, item.num)), city.Stars).Select(item => new Lot(item.id, item.num)));
            }
        }
    }

    /// <summary>The battle is over: the guild gets the city, or keeps it.</summary>
    public void Award(Zone zone, City city, Guild winner)
    {
        var loser = zone.Find<Guild>(city.Owner);
        if (winner.Id == city.Owner)
        {
            city.Stars = Math.Min(city.Stars + 1, City.MostStars);
        }
        else
        {
            city.Stars = 1;
            if (loser != null)
            {
                Guilds.Log(zone, loser, GuildEvent.CityLost, NameOf(city));
            }
            city.Holders = [new() { id = winner.Id, name = winner.Name }, .. city.Holders.Take(2)];
            Guilds.Log(zone, winner, GuildEvent.CityTaken, NameOf(city));
        }
        if (zone.FindRole(winner.Leader.Id) is { IsUnowned: false } leader)
        {
            world.Get<Titles>().Grant(leader, LordOfTheCity);
        }
        city.Attackers = [];
        Guilds.ChangeFunds(winner, RowOf(city).guildReward.Sum(item => (long)item.num));
    }

    /// <summary>The first star is worth the row, each further one a fifth more.</summary>
    public static IEnumerable<CSItem> Worth(IEnumerable<(int Id, int Num)> items, int stars) =>
        items.Select(item => new CSItem { id = item.Id, num = item.Num * (4 + stars) / 5 });

    /// <summary>Nobody comes to a guild or leaves it while it fights.</summary>
    private void CheckIsFree(Role role, Guild guild) =>
        Refuse.If(Now is Phase.Prepare or Phase.Battle && All(role.Zone).Exists(city => city.Attackers.Count > 0 && SidesOf(role.Zone, city).Contains(guild)),
            CS_ERRNO.ERRNO_CITY_BATTLE_GUILD_MEMBER_FIXED);

    [Hears]
    private void OnJoined(GuildJoined deed) => CheckIsFree(deed.Role, deed.Guild);

    [Hears]
    private void OnLeft(GuildLeft deed) => CheckIsFree(deed.Role, deed.Guild);

    private static City? AttackedBy(List<City> cities, Guild guild) => cities.Find(city => city.Attackers.Contains(guild.Id));

    /// <summary>Null if the guild may declare war on the city.</summary>
    private CS_ERRNO? WhyNot(List<City> cities, City city, Guild guild)
    {
        var before = RowOf(city).preCityID;
        return Now != Phase.Declare || city.Owner == guild.Id ? CS_ERRNO.ERRNO_CITY_BATTLE_DECLARE_WAR_FORBIDDEN
            : AttackedBy(cities, guild) != null ? CS_ERRNO.ERRNO_CITY_BATTLE_CITY_IS_DECLARED
            : city.Attackers.Count >= MostAttackers ? CS_ERRNO.ERROR_CITY_DECLARED_WAR_NUMBLE_IS_FULL
            : before.Count > 0 && !cities.Exists(other => before.Contains(other.Id) && other.Owner == guild.Id)
            ? CS_ERRNO.ERROR_CITY_DECLARED_WAR_ROUTES_IS_FALSE
            : null;
    }

    private void Attack(Zone zone, City city, Guild guild)
    {
        city.Attackers.Add(guild.Id);
        zone.Appoint(Schedule.NextStart(Row!) + Length, new SiegeEnds(city.Id), city.Id);
        Guilds.Log(zone, guild, GuildEvent.CityWarDeclared, NameOf(city));
        TellOwner(zone, city, guild, GuildEvent.WarSuffered, GuildEvent.CityWarWithdrawn);
    }

    /// <summary>However often a rival changes his mind, one line says where things stand.</summary>
    private void TellOwner(Zone zone, City city, Guild rival, GuildEvent what, GuildEvent before)
    {
        if (zone.Find<Guild>(city.Owner) is { } owner)
        {
            Guilds.Unlog(zone, owner, before, rival.Name, NameOf(city));
            Guilds.Log(zone, owner, what, rival.Name, NameOf(city));
        }
    }

    private SCPackageBody Describe(Zone zone)
    {
        SCPackageBody answer = new() { cityBattleInfoRsp = new(), cityReward = new() };
        foreach (var city in All(zone))
        {
            var (row, next) = (RowOf(city), Math.Min(city.Stars + 1, City.MostStars));
            var (daily, forGuild) = (row.dailyReward.ConvertAll(item => (item.id, item.num)), row.guildReward.ConvertAll(item => (item.id, item.num)));
            CityReward reward = new() { city_id = city.Id, star = next, now_star = city.Stars };
            reward.dailyReward.AddRange(Worth(daily, next));
            reward.now_dailyReward.AddRange(Worth(daily, city.Stars));
            reward.guildReward.AddRange(Worth(forGuild, 1));
            reward.now_guildReward.AddRange(Worth(forGuild, 1));
            answer.cityBattleInfoRsp.citys.Add(Describe(zone, city));
            answer.cityReward.rewards.Add(reward);
        }
        return answer;
    }

    /// <summary>The guild that owns a city, by its present name. A guild that is no more holds nothing.</summary>
    private static CityUserObject? OwnerOf(Zone zone, City city) =>
        zone.Find<Guild>(city.Owner) is { } guild ? new() { id = guild.Id, name = guild.Name } : null;

    private static CityInfo Describe(Zone zone, City city)
    {
        CityInfo told = new() { city_id = city.Id, owner = OwnerOf(zone, city) };
        told.attackers.AddRange(city.Attackers.Select(id => zone.Find<Guild>(id)).OfType<Guild>()
            .Select(guild => new CityUserObject { id = guild.Id, name = guild.Name }));
        return told;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_INFO)]
    private Answer Tell(Role role) => Describe(role.Zone);

    [Answers(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_CITY_INFO)]
    private Answer Tell(Role role, CSCityBattleCityDetail wish) => new SCPackageBody
    {
        cityBattleCityDetailRsp = Describe(role.Zone, All(role.Zone).Find(city => city.Id == wish.city_id).OrRefuse(CS_ERRNO.ERRNO_CITY_BATTLE_NOT_OPEN)),
    };

    [Answers(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_HISTORY)]
    private Answer TellHistory(Role role)
    {
        SCCityBattleHistory answer = new();
        answer.history.AddRange(All(role.Zone)
            .Select(city => new CityBattleHistory
            {
                city_id = city.Id,
                cur_owner = OwnerOf(role.Zone, city),
                last_owner = city.Holder(1),
                last_last_owner = city.Holder(2)
            }));
        return new SCPackageBody { CityBattleHistory = answer };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_DECLARE_WAR)]
    private Answer Declare(Role role, CSCityBattleDeclareWar wish)
    {
        var guild = Guilds.Require(role, rights => rights.declareCityBattle, CS_ERRNO.ERROR_GUILD_DECLARE_WAR_JOB_IS_LESS);
        var cities = All(role.Zone);
        var city = cities.Find(city => city.Id == wish.city_id).OrRefuse(CS_ERRNO.ERRNO_CITY_BATTLE_NOT_OPEN);
        if (WhyNot(cities, city, guild) is { } reason)
        {
            Refuse.If(true, reason);
        }
        Guilds.ChangeFunds(guild, -RowOf(city).fundCost, lack: CS_ERRNO.ERROR_GUILD_DECLARE_WAR_MONEY_IS_LESS);
        Attack(role.Zone, city, guild);
        return Describe(role.Zone);
    }

    /// <summary>What the declaration has cost comes back.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_DECLARE_WAR_CANCEL)]
    private Answer Withdraw(Role role)
    {
        var guild = Guilds.Require(role, rights => rights.declareCityBattle, CS_ERRNO.ERROR_GUILD_DECLARE_WAR_JOB_IS_LESS);
        Refuse.Unless(Now == Phase.Declare, CS_ERRNO.ERRNO_CITY_BATTLE_DECLARE_WAR_FORBIDDEN);
        var city = AttackedBy(All(role.Zone), guild).OrRefuse(CS_ERRNO.ERRNO_CITY_BATTLE_CITY_IS_CANCEL_DECLARED);
        city.Attackers.Remove(guild.Id);
        Guilds.ChangeFunds(guild, RowOf(city).fundCost);
        Guilds.Log(role.Zone, guild, GuildEvent.CityWarWithdrawn, NameOf(city));
        TellOwner(role.Zone, city, guild, GuildEvent.CityWarWithdrawn, GuildEvent.WarSuffered);
        return Describe(role.Zone);
    }

    /// <summary>Reminds an officer whose guild can still declare war, on the day of a battle.</summary>
    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private void Remind(Role role, SCPackageBody answer)
    {
        if (Now == Phase.Declare && Row is { } row && Schedule.NextStart(row) - world.Now < Reminder && Guilds.Of(role) is { } guild
            && world.Tables.Find<ResGonghuiPower>(guild.Find(role.Id)!.Job)?.declareCityBattle == 1
            && All(role.Zone) is var cities && cities.Exists(city => WhyNot(cities, city, guild) == null && guild.Funds >= RowOf(city).fundCost))
        {
            answer.cityBattleLoginInfo = new() { notify = 1 };
        }
    }

    [Due]
    private void End(Zone zone, SiegeEnds end) => world.Get<Sieges>().Decide(zone, Of(zone, end.City));

    /// <summary>Guilds that no player leads take the free cities at first, and go for others' later. One fort is left to whoever comes.</summary>
    private void LetResidentsAct(Zone zone)
    {
        var cities = All(zone);
        var guilds = Guilds.Ranked(zone).FindAll(guild => world.Find(guild.Leader.Id) is { IsUnowned: true });
        if (cities.TrueForAll(city => city.Holders.Count == 0) && guilds.Count >= cities.Count)
        {
            foreach (var (city, guild) in cities.OrderBy(city => RowOf(city).type).SkipLast(1).Zip(guilds))
            {
                city.Holders = [new() { id = guild.Id, name = guild.Name }];
            }
        }
        foreach (var guild in guilds)
        {
            // The last place is a player's, and one of them is enough for a city.
            var open = cities.FindAll(city => city.Attackers.Count < MostAttackers - 1 && !guilds.Exists(other => city.Attackers.Contains(other.Id))
                && WhyNot(cities, city, guild) == null);
            if (open.Count > 0 && world.Chance.Next(3) > 0)
            {
                Attack(zone, open[world.Chance.Next(open.Count)], guild);
            }
        }
    }

    [Gm("cities",
        "begins the next phase of the war for the cities; before a battle the hero's guild, if he has one, declares war on the first city that it may")]
    private string Open(Role role)
    {
        var (cities, passed) = (All(role.Zone), 0);
        if (Now == Phase.Declare)
        {
            LetResidentsAct(role.Zone);
            if (Guilds.Of(role) is { } guild && !cities.Exists(city => city.Attackers.Count > 0 && SidesOf(role.Zone, city).Contains(guild))
                && cities.FindLast(city => WhyNot(cities, city, guild) == null) is { } free)
            {
                Attack(role.Zone, free, guild);
            }
        }
        else
        {
            passed = Now == Phase.Prepare ? (int)world.Constant(EnumConstants.CityBattle_PrepareTime)
                : Now == Phase.Battle ? Length : Length + (int)world.Constant(EnumConstants.CityBattle_FinishTime);
        }
        var next = (Phase)(((int)Now + 1) % 4);
        Schedule.Open(Activity, passed);
        foreach (var city in cities.FindAll(city => city.Attackers.Count > 0))
        {
            role.Zone.Appoint(Schedule.StartOf(Row!) + Length, new SiegeEnds(city.Id), city.Id);
        }
        return $"In a moment: {next}.";
    }

    [Gm("open_city_battle_fight", "begins the war for the cities, unless it is on")]
    private string OpenFight(Role role) => Now == Phase.Declare ? Open(role) : $"It is on already: {Now}.";

    [Gm("close_city_battle_fight", "ends the war for the cities now, and decides it")]
    private void CloseFight(Role role)
    {
        if (Now is Phase.Prepare or Phase.Battle)
        {
            All(role.Zone).ForEach(city => world.Get<Sieges>().Decide(role.Zone, city));
        }
        Schedule.Close(Activity);
    }
}
