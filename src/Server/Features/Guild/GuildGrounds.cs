/*
 * Opens one room for the grounds of a guild in its zone and answers the wishes that belong to its
 * buildings. FindGrounds leads a hero into the room that RoomOf opens or finds again. Money runs
 * in a circle: Give brings funds into the guild, Build spends them on building levels, and those
 * levels decide what Buy sells and how far Train may go. Training levels and the day's gift count
 * live in the hero's Pupil, not in the guild, and Sum turns the levels into attributes.
 */
namespace Server;

/// <summary>Each guild's own grounds, and what its buildings are for: giving, training and buying.</summary>
internal sealed class GuildGrounds(World world) : Feature
{
    public const int Map = 435001, Giving = 10900, Medals = 100130;

    private const int Hall = 11, GreatestGift = 3, PowerBlock = 121, MostAtOnce = 999, GuildPacket = 440004;

    /// <summary>
    /// A closed room stays in here until RoomOf replaces it, so an entry alone does not mean that
    /// the room is open.
    /// </summary>
    private readonly Dictionary<(Zone Zone, int Guild), Room> _rooms = [];

    /// <summary>What a hero has done on the grounds. It stays with him, whatever his guild.</summary>
    [Stored("guild-training")]
    private sealed class Pupil
    {
        /// <summary>
        /// Training ID to the level reached. A training he has not begun has no entry, which Train
        /// reads as level 0.
        /// </summary>
        public SortedDictionary<int, int> Levels = [];
        public int GiftsToday;
    }

    private Guilds Guilds => world.Get<Guilds>();

    public static int GiftsOf(Role role) => role.Get<Pupil>().GiftsToday;

    public static Possition PlaceOf(Restran row) => new(new(row.posX, row.posY, row.posZ), row.rotY);

    /// <summary>
    /// Reuses the room while it is open. A missing or closed one is replaced under the same key, so
    /// callers need not check for either case.
    /// </summary>
    public Room RoomOf(Zone zone, int guild) =>
        _rooms.GetValueOrDefault((zone, guild)) is { IsClosed: false } room ? room
            : world.Keep(_rooms)[(zone, guild)] = world.Get<Places>().OpenInstance(zone, Map);

    /// <summary>The guild whose grounds a room is; null for any other.</summary>
    public Guild? HostsOf(Room room) =>
        _rooms.FirstOrDefault(grounds => grounds.Value == room).Key is { Zone: { } zone, Guild: var guild } ? zone.Find<Guild>(guild) : null;

    /// <summary>
    /// Looks the room up without opening one. The pattern demands a room that is not null, so a
    /// hero who stands nowhere does not match a guild that has no room yet.
    /// </summary>
    public bool IsAtHome(Role role) =>
        world.Get<Places>().VisitorOf(role)?.Room is { } room && room == _rooms.GetValueOrDefault((role.Zone, Guilds.IdOf(role)));

    /// <summary>
    /// Levels are left alone, as training lasts beyond the day.
    /// </summary>
    public override void NewDay(Role role) => role.Get<Pupil>().GiftsToday = 0;

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.Veteran)
        {
            role.Get<Pupil>().Levels = new() { [1] = 3, [2] = 2 };
            role.Give(Medals, 2000);
        }
    }

    /// <summary>
    /// The trainings share one table of levels, and the training's ID picks the column that counts.
    /// With levels { 1: 3, 2: 2 }, attack rises by atkMul of row 3 and health by maxhpMul of row 2,
    /// while the other columns add 0. The Score of the row counts for whichever training it is. A
    /// level without a row falls back to an empty one instead of failing.
    /// </summary>
    public override void Sum(Role role, Attributes sum)
    {
        foreach (var (training, level) in role.Get<Pupil>().Levels)
        {
            var row = world.Tables.Find<ResGonghuiTrainingLvl>(level) ?? new();
            sum.Raise(Stat.atk, training == 1 ? row.atkMul : 0);
            sum.Raise(Stat.max_hp, training == 2 ? row.maxhpMul : 0);
            sum.Add(Stat.crit_rate, training == 3 ? row.critRate : 0);
            sum.Add(Stat.critdmg, training == 4 ? row.critdmg : 0);
            sum.Add(Stat.alldmg_add_mul, training == 5 ? row.alldmgAddMul : 0);
            sum.Add(Stat.alldmg_def_mul, training == 6 ? row.alldmgDefMul : 0);
            sum.AddFight(PowerBlock, row.Score);
        }
    }

    /// <summary>Anybody may visit.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_MAP_REQ)]
    private Answer FindGrounds(Role role, CSGuildMapAddrReq wish)
    {
        // A gid of 0 asks for the hero's own guild. Having none and naming an unknown one end in
        // the same refusal.
        var guild = (wish.gid == 0 ? Guilds.Of(role) : role.Zone.Find<Guild>(wish.gid)).OrRefuse(CS_ERRNO.ERROR_GUILD_NOT_EXIST);
        var order = world.Get<Places>().Invite(role, RoomOf(role.Zone, guild.Id), PlaceOf(world.Tables.Find<Restran>(Map).OrRefuse()));
        order.guild_mount_level = guild.MountLevel;
        return new SCPackageBody { areaEnterNotify = order };
    }

    /// <summary>Beyond the day's gifts a patron may give the greatest again; that earns only him something. As the first, it brings a red packet.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_DONATE)]
    private Answer Give(Role role, CSGuildDonate wish)
    {
        var (guild, gift, limit) = (Guilds.Require(role), world.Tables.Find<ResGuildDonate>(wish.id).OrRefuse(),
            (int)world.Constant(EnumConstants.GuildDonateRewardCount));
        // Holds the count before this gift, so the first of the day sees 0, and with a limit of 3
        // the gifts that see 0, 1 and 2 are ordinary ones.
        var given = role.Get<Pupil>().GiftsToday++;
        role.Take([gift.cost]);
        // Past the limit Earn is not called at all. If Earn itself returns false, the gift is
        // judged as an extra one below.
        if (given < limit && Guilds.Earn(role, guild, Giving, gift.gonghuiExp))
        {
            Guilds.ChangeFunds(guild, Guilds.RowOf(guild, Guilds.Treasury).FundsOf(gift.gonghuiFund), role);
        }
        else
        {
            // Extra gifts are counted from 0. With a limit of 3 and gonghuiAddTimes of 2, the
            // gifts that see 3 and 4 pass, as 2 > 0 and 2 > 1, and the one that sees 5 is refused.
            // Max covers a gift within the limit that Earn turned down.
            Refuse.Unless(gift.ID == GreatestGift && role.Patron.gonghuiAddTimes > Math.Max(given - limit, 0), CS_ERRNO.ERROR_GUILD_DONATE_TIMES);
        }
        role.Give(Lot.Of(gift.item));
        // The packet needs the greatest gift to be the first of the day. Giving a smaller one
        // before it forfeits the packet until tomorrow.
        if (gift.ID == GreatestGift && given == 0)
        {
            world.Get<RedPackets>().GiveSeed(role, GuildPacket);
        }
        Guilds.Credit(role, guild, gift.gonghuiExp);
        world.Tell(new GuildDonated(role, gift.ID));
        return Answer.Done;
    }

    /// <summary>The wish names the level, so that two officers who click at once build only one. The hall grows with the guild.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_BUILDING_UPGRADE)]
    private Answer Build(Role role, CSGuildBuildingUpgrade wish)
    {
        var guild = Guilds.Require(role, rights => rights.upBuilding);
        // The hall is turned into null so that it is refused like an unknown building; it has no
        // upgrade by wish.
        var building = (wish.id == Hall ? null : world.Tables.Find<ResGonghuiBuilding>(wish.id)).OrRefuse(CS_ERRNO.ERROR_GUILD_BUILDING_UP_INVALID_ID);
        Refuse.Unless(wish.new_level == guild.LevelOf(building.ID) + 1, CS_ERRNO.ERROR_GUILD_BUILDING_UP_INVALID_LEVEL);
        // One table of levels serves the buildings, and the end of that table is their highest
        // level.
        var level = world.Tables.Find<ResGonghuiBuildingLvl>(wish.new_level).OrRefuse(CS_ERRNO.ERROR_GUILD_BUILDING_UP_MAX_LEVEL);
        Refuse.If(guild.Level < level.requiredMainLvl, CS_ERRNO.ERROR_GUILD_BUILDING_UP_NEED_MAIN_LEVEL);
        // The coefficient is in thousandths: a fundCost of 5000 with 1500 costs 7500. The cast to
        // long comes before the product, which could overflow an int. Charging precedes the new
        // level, so a refusal here leaves the building as it was.
        Guilds.ChangeFunds(guild, -((long)level.fundCost * building.upCostCoef / 1000));
        guild.Buildings[building.ID] = level.ID;
        Guilds.Push(guild, CS_CMD.SC_LOGIC_CMD_GUILD_BUILDING_PUSH, new() { guildBuildingPush = new() { id = building.ID, level = level.ID } });
        Guilds.Log(role.Zone, guild, GuildEvent.Built, building.name, level.ID);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_SHOP_BUY)]
    private Answer Buy(Role role, CSGuildShopBuy wish)
    {
        var (guild, goods) = (Guilds.Require(role), world.Tables.Find<ResGonghuiShop>(wish.id).OrRefuse(CS_ERRNO.ERROR_GUILD_SHOP_BUY_NO_ITEM));
        // Keeps zero and negative counts away from PriceOf and Give.
        Refuse.Unless(wish.count is > 0 and <= MostAtOnce);
        Refuse.If(guild.LevelOf(goods.bldgID) < goods.requiredBldgLvl, CS_ERRNO.ERROR_GUILD_SHOP_BUY_NEED_SHOP_LEVEL);
        // The discount is read from the row of the very building that sells the goods, so its
        // level both unlocks them and sets their price.
        role.Take(goods.costID, goods.PriceOf(wish.count, Guilds.RowOf(guild, goods.bldgID).goodsDiscount));
        role.Give(goods.itemID, wish.count);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_TRAIN)]
    private Answer Train(Role role, CSGuildTrain wish)
    {
        var (guild, training) = (Guilds.Require(role), world.Tables.Find<ResGonghuiTraining>(wish.id).OrRefuse(CS_ERRNO.ERROR_GUILD_TRAIN_NO_ID));
        var levels = role.Get<Pupil>().Levels;
        // An untrained hero counts as level 0 and so looks for row 1. No further row means that
        // the training is complete.
        var next = world.Tables.Find<ResGonghuiTrainingLvl>(levels.GetValueOrDefault(training.ID) + 1).OrRefuse(CS_ERRNO.ERROR_GUILD_TRAIN_MAX_LEVEL);
        // The second cap comes from the guild's building and shares its error with the first, so
        // the client cannot tell them apart.
        Refuse.If(next.ID > Guilds.RowOf(guild, training.bldgID).trainingMaxLvl, CS_ERRNO.ERROR_GUILD_TRAIN_MAX_LEVEL);
        Refuse.If(role.Count(Medals) < next.medalCost, CS_ERRNO.ERROR_GUILD_TRAIN_NO_METAL);
        role.Take(Medals, next.medalCost);
        levels[training.ID] = next.ID;
        return GetTraining(role);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_TRAIN_DATA)]
    private Answer GetTraining(Role role)
    {
        SCPackageBody answer = new();
        Tell(role, answer);
        return answer;
    }

    /// <summary>
    /// Serves both the answer to a training request and the one to CS_LOGIC_CMD_INFO_NEW, so the
    /// two show the same list.
    /// </summary>
    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private void Tell(Role role, SCPackageBody answer) =>
        (answer.guildTrainDataAck = new()).trains.AddRange(role.Get<Pupil>().Levels
            .Select(training => new SCGuildTrainData { id = training.Key, level = training.Value }));
}
