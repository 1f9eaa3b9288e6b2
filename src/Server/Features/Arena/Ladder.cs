namespace Server;

/// <summary>The arena's ladder. A hero fights what is stored of another, and a win swaps their places. A fight that is left is lost.</summary>
internal sealed class Ladder(World world) : Feature
{
    private const int Function = (int)EnumFunctionID.ArenaSystem, Won = 1, Lost = 2, Attacked = 1, Defended = 2, Coins = 100060, BountyMail = 436500;
    /// <summary>Both come with so many times their health: among equals, all three generals have time to join in.</summary>
    private const int Endurance = 4;

    private const int DailyFights = 436500, DailyPurchases = 436501, Prices = 436, MostRecords = 20, Offered = 4;

    /// <summary>How many soldiers of each ten levels stand on the ladder from the start, and for how many tens.</summary>
    private const int Seeded = 4, Grades = 6;

    [Stored("ladder")]
    private sealed class Rungs
    {
        public List<long> Heroes = [];
        public int Soldiers;
    }

    [Stored("ladder-standing")]
    private sealed class Standing
    {
        public int Best, Fought, Bought;

        /// <summary>Whom he fights now; 0 for nobody.</summary>
        public long Foe;

        public List<Record> Records = [];
    }

    /// <summary>The first first.</summary>
    public List<Role> Of(Zone zone) => [.. Seed(zone).Select(zone.FindRole).OfType<Role>()];

    /// <summary>One after the other, so that nobody waits for them later.</summary>
    public override void Start(Zone zone)
    {
        for (var count = zone.Get<Rungs>().Soldiers + 1; world.HasResidents && count <= Seeded * Grades; count++)
        {
            var soldiers = count;
            world.After(TimeSpan.FromSeconds(20 + (count / 2.0)), () => Seed(zone, soldiers));
        }
    }

    public override void NewDay(Role role) => (role.Get<Standing>().Fought, role.Get<Standing>().Bought) = (0, 0);

    public override void NewDay(Zone zone)
    {
        foreach (var (index, id) in zone.Get<Rungs>().Heroes.Index())
        {
            if (zone.FindRole(id) is { IsUnowned: false } role && BracketOf(index + 1) is { } bracket)
            {
                world.Get<Mail>().Send(role, BountyMail, [index + 1], Lot.Of(bracket.prizeitem));
            }
        }
    }

    /// <summary>0 for one who has not been to the arena.</summary>
    private static int PlaceOf(Role role) => role.Zone.Get<Rungs>().Heroes.IndexOf(role.Id) + 1;

    /// <summary>Places above, ever farther off; near the top, those below fill the row.</summary>
    private static IEnumerable<int> OffersFor(int place, int count) => ((int[])[1, 2, 4, 7, 3, -1, -2, -3, -4]).Select(ahead => place - ahead)
        .Where(other => place > 0 && other >= 1 && other <= count).Take(Offered).Order();

    private Arenaprize2? BracketOf(int place) => world.Tables.All<Arenaprize2>().Where(row => row.ID >= place).MinBy(row => row.ID);

    private int FightsLeft(Role role) => role.Get<Standing>() is var standing ? (int)world.Constant(DailyFights) + standing.Bought - standing.Fought : 0;

    private List<long> Seed(Zone zone, int soldiers = Seeded * Grades)
    {
        var rungs = zone.Get<Rungs>();
        for (; rungs.Soldiers < soldiers; rungs.Soldiers++)
        {
            rungs.Heroes.Add(world.Get<Fighters>().Soldier(zone, (Grades - (rungs.Soldiers / Seeded)) * 10, Seeded - (rungs.Soldiers % Seeded)).Id);
        }
        return rungs.Heroes;
    }

    /// <summary>A newcomer takes the last place.</summary>
    private void Admit(Role role)
    {
        Refuse.Unless(world.Get<Functions>().IsOpen(role, Function), CS_ERRNO.ERRNO_ARENA_OPEN_LEVEL_LESS);
        if (Seed(role.Zone) is var heroes && !heroes.Contains(role.Id))
        {
            heroes.Add(role.Id);
            role.Get<Standing>().Best = heroes.Count;
        }
    }

    private SCArenaDataRsp Describe(Role role)
    {
        var standing = role.Get<Standing>();
        SCArenaDataRsp data = new()
        {
            fight = role.Attributes.Fight,
            level = role.Level,
            vip = role.Patron.ID,
            historyRank = standing.Best,
            currRank = PlaceOf(role)
        };
        (data.times, data.buy_times) = (FightsLeft(role), standing.Bought);
        data.records.AddRange(standing.Records);
        return data;
    }

    private ArenaUserInfo FighterOf(Role role)
    {
        var all = world.Get<Portraits>().Of(role);
        ArenaUserInfo fighter = new() { rid = role.Id, model = all.model, property = role.Attributes.ToProperty() };
        fighter.property.max_hp *= Endurance;
        fighter.cards.AddRange(all.detailInfo.team.SelectMany(id => all.detailInfo.cards.Where(card => card.id == id)));
        fighter.pets.AddRange(all.team_pet_info);
        return fighter;
    }

    /// <summary>Ends the hero's fight, if he has one.</summary>
    private void Settle(Role role, bool isWon)
    {
        var (standing, heroes) = (role.Get<Standing>(), role.Zone.Get<Rungs>().Heroes);
        if (standing.Foe != 0 && role.Zone.FindRole(standing.Foe) is { } foe)
        {
            var (own, his) = (PlaceOf(role), PlaceOf(foe));
            if (isWon && his < own)
            {
                (heroes[own - 1], heroes[his - 1]) = (foe.Id, role.Id);
            }
            Note(role, foe, Attacked, isWon, own);
            Note(foe, role, Defended, !isWon, his);
        }
        standing.Foe = 0;
    }

    private void Note(Role role, Role foe, int kind, bool isWon, int before)
    {
        Record record = new()
        {
            opponentName = foe.Name,
            type = kind,
            status = isWon ? Won : Lost,
            time = world.Now,
            oldrank = before,
            newrank = PlaceOf(role)
        };
        (record.opponentLevel, record.avtar) = (foe.Level, foe.Show().model.avatar);
        role.Get<Standing>().Records = [record, .. role.Get<Standing>().Records.Take(MostRecords - 1)];
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private void Tell(Role role, SCPackageBody answer) => answer.arenaDataRsp = Describe(role);

    /// <summary>The arena's own map is no room.</summary>
    [Hears]
    private void OnEntered(RoomEntered deed)
    {
        if (!deed.Role.IsResident && deed.Role.Get<Standing>().Foe != 0)
        {
            Settle(deed.Role, false);
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_ARENA_DATA)]
    private Answer Look(Role role)
    {
        Admit(role);
        var (data, heroes) = (Describe(role), Seed(role.Zone));
        foreach (var place in OffersFor(data.currRank, heroes.Count))
        {
            data.opponent.Add(Portraits.BriefOn(role.Zone.FindRole(heroes[place - 1]).OrRefuse()));
            data.opponent[^1].rank = place;
        }
        return new SCPackageBody { arenaDataRsp = data };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_ARENA_GET_FIGHT)]
    private static Answer TellPower(Role role) => new SCPackageBody { arenaGetFight = new() { fight = role.Attributes.Fight } };

    [Answers(CS_CMD.CS_LOGIC_CMD_ARENA_BUY_TIMES)]
    private void Buy(Role role)
    {
        var number = ++role.Get<Standing>().Bought;
        Refuse.If(number > world.Constant(DailyPurchases) + role.Patron.arenatimes, CS_ERRNO.ERRNO_ARENA_CHALLENGETIMES_LIMIT);
        var price = world.Tables.Find<Buytimes>(new BuytimesID { sys = Prices, num = number }).OrRefuse();
        role.Take(price.coinid, price.coinnum);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_ARENA_START)]
    private Answer Challenge(Role role, CSArenaStartReq wish)
    {
        var (heroes, standing) = (role.Zone.Get<Rungs>().Heroes, role.Get<Standing>());
        Refuse.Unless(wish.rank >= 1 && heroes.ElementAtOrDefault(wish.rank - 1) == wish.rid, CS_ERRNO.ERRNO_ARENA_FAILURE_RANK);
        Refuse.Unless(OffersFor(PlaceOf(role), heroes.Count).Contains(wish.rank), CS_ERRNO.ERRNO_ARENA_DISTANCE_LIMIT);
        Refuse.Unless(FightsLeft(role) > 0, CS_ERRNO.ERRNO_ARENA_CHALLENGETIMES_LIMIT);
        Settle(role, false);
        SCArenaStartRsp start = new() { list = { FighterOf(role), FighterOf(role.Zone.FindRole(wish.rid).OrRefuse()) } };
        (standing.Foe, standing.Fought) = (wish.rid, standing.Fought + 1);
        return new SCPackageBody { arenaStartRsp = start };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_ARENA_FINISH)]
    private Answer Finish(Role role, CSArenaFinishReq report)
    {
        var (standing, isWon) = (role.Get<Standing>(), report.status == Won);
        Refuse.Unless(standing.Foe != 0 && standing.Foe == report.rid && report.status is Won or Lost, CS_ERRNO.ERRNO_PWORLD_FINISH_CHECK_FAILED);
        Settle(role, isWon);
        Lot[] purse = [(Coins, isWon ? 20 : 10), (Items.Gold, role.Level * (isWon ? 60 : 20))];
        SCPackageBody answer = new() { arenaFinishRsp = new() };
        role.Give(purse, Role.ShownByWindow);
        answer.arenaFinishRsp.items.AddRange(purse.Select(lot => lot.ToItem()));
        if (PlaceOf(role) is var place && place < standing.Best)
        {
            Lot prize = new(Items.BoundDiamonds, Enumerable.Range(place + 1, standing.Best - place).Sum(left => BracketOf(left)?.upprize ?? 0));
            role.Give([prize], Role.ShownByWindow);
            answer.arenaBestRankChangePush = new() { currRank = place, bestRank = standing.Best, item = prize.ToItem() };
            standing.Best = place;
        }
        world.Tell(new ArenaFought(role, isWon));
        return answer;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_ARENA_TOPTHREE_INFO)]
    private Answer TellTop(Role role)
    {
        SCArenaTopthreeInfoRsp top = new();
        top.info.AddRange(Of(role.Zone).Take(3).Select(hero => Portraits.BriefOn(hero)).Select((hero, index) => new TopthreeInfo
        {
            rid = hero.rid,
            weapon = hero.main_weapon,
            guildName = hero.guildName ?? "",
            avatar = hero.avtar,
            rank = index + 1,
            name = hero.name,
            vip = hero.vip,
            level = hero.level,
        }));
        return new SCPackageBody { arenaTopthreeInfoRsp = top };
    }

    [Gm("ladder", "fills the arena's ladder; with a number, puts the hero at that place")]
    private void MoveByCommand(Role role, int place = 0)
    {
        var heroes = Seed(role.Zone);
        if (place > 0)
        {
            Admit(role);
            heroes.Remove(role.Id);
            heroes.Insert(Math.Min(place - 1, heroes.Count), role.Id);
            role.Get<Standing>().Best = PlaceOf(role);
        }
    }
}
