/*
 * Runs a dice game in which a member walks a board of 14 grids a floor and is paid for the grid he
 * lands on. His Board lasts a day, while TowerLevel and Luck belong to the guild and last until
 * NewWeek pays them out by mail and resets them. The handlers first go through Open, which checks
 * the guild's level and draws the grids on first use. Throw then moves the hero and passes the
 * pips on to AddLuck, and TakeBox pays for floors he has left behind.
 */
namespace Server;

/// <summary>The treasure tower: each member's board of the day, and the luck that all of them throw together in a week.</summary>
internal sealed class GuildTower(World world) : Feature
{
    public const int Activity = 2;

    private const int Grids = 14, Floors = 4, GridRow = 1, BoxRow = 2, ExperienceAPip = 2, WeekLetter = 435001;
    /// <summary>
    /// The floor is added to this to find its factor: 220020 for the first floor, up to 220023 for
    /// the fourth.
    /// </summary>
    private const int FactorBeforeFloors = 220019;

    [Stored("guild-tower")]
    private sealed class Board
    {
        /// <summary>The rows of its grids; empty until he looks at it.</summary>
        public List<int> Rows = [];

        /// <summary>The steps on which he has stood, and the floors whose box he has.</summary>
        public List<int> Visited = [], Boxes = [];

        /// <summary>
        /// Steps is the whole way walked today, across floors; dividing it by Grids gives the
        /// floors passed and the grid. Gifts are free throws won on the way.
        /// </summary>
        public int Steps, Thrown, Bought, Gifts;
    }

    private Guilds Guilds => world.Get<Guilds>();

    public override void NewDay(Role role)
    {
        var board = role.Get<Board>();
        // Empty rows make Open draw a new board on his next visit.
        board.Rows = [];
        board.Visited = [];
        board.Boxes = [];
        board.Steps = 0;
        board.Thrown = 0;
        board.Bought = 0;
        board.Gifts = 0;
    }

    public override void NewWeek(Zone zone)
    {
        // Level 1 with no luck is the state after a reset, so guilds where nobody threw get no
        // letter.
        foreach (var guild in zone.All<Guild>().Where(guild => guild.TowerLevel > 1 || guild.Luck > 0))
        {
            // The prize has to be read before the level is set back below. A level without a row
            // sends the letter with nothing in it.
            List<Lot> prize = [.. world.Tables.Find<ResCangbaogeLevel>(guild.TowerLevel)?.reward.Select(line => new Lot(line.id, line.num)) ?? []];
            // The letter goes to the members whether or not they threw.
            guild.Members.ForEach(member => world.Get<Mail>().Send(world.Find(member.Id)!, WeekLetter, [guild.TowerLevel], prize));
            (guild.TowerLevel, guild.Luck) = (1, 0);
        }
    }

    /// <summary>
    /// With 3 throws a day, 2 bought, 1 won and 4 thrown, 2 are left.
    /// </summary>
    private int Left(Board board) => (int)world.Constant(EnumConstants.EC_GuildDiceTime) + board.Bought + board.Gifts - board.Thrown;

    /// <summary>
    /// Above the fourth floor the fourth's factor goes on applying. The cast drops fractions, so 10
    /// at a factor of 1.25 pays 12. A null row pays nothing.
    /// </summary>
    private IEnumerable<Lot> Paid(ResCangbaoge? row, int floor) =>
        row?.reward.Select(line => new Lot(line.id, (int)(line.num * world.Constant(FactorBeforeFloors + Math.Min(floor, Floors))))) ?? [];

    private (Guild Guild, Board Board) Open(Role role)
    {
        var (guild, board) = (Guilds.Require(role), role.Get<Board>());
        Refuse.If(guild.Level < world.Constant(EnumConstants.EC_GuildTreasureTowerOpenLv), CS_ERRNO.ERROR_GUILD_LEVEL_LACK);
        if (board.Rows.Count == 0)
        {
            // A row goes in appearNum times, so one with 3 is likelier to be drawn and may fill up
            // to three grids.
            int[] rows = [.. world.Tables.All<ResCangbaoge>().Where(row => row.type == GridRow).SelectMany(row => Enumerable.Repeat(row.ID, row.appearNum))];
            world.Chance.Shuffle(rows);
            // The first grid is fixed at 0 and the other 13 are drawn.
            board.Rows = [0, .. rows.Take(Grids - 1)];
        }
        return (guild, board);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_DICE_DATA)]
    private Answer Look(Role role)
    {
        var (guild, board) = Open(role);
        // 30 steps make 2 floors passed and grid 2, which the client is told as layer 3 and grid
        // 3, since it counts from one.
        var (passed, grid) = Math.DivRem(board.Steps, Grids);
        var told = new SCGuildDiceDataRsp { level = guild.TowerLevel, fate = guild.Luck, layer = passed + 1, currGrid = grid + 1 };
        (told.times, told.surplus_times, told.gift_times) = (board.Thrown, Left(board), board.Gifts);
        told.diceGridInfos.AddRange(board.Rows);
        // Visited holds steps of the whole way, so the current floor is a window in it: with 2
        // floors passed, steps 28 to 41.
        told.diceGridRewardStatus.AddRange(Enumerable.Range(passed * Grids, Grids).Select(step => board.Visited.Contains(step) ? 1 : 0));
        // 2 is a box taken, 1 one that waits for him, 0 a floor not yet passed.
        told.rewardStatus.AddRange(Enumerable.Range(1, Floors).Select(floor => board.Boxes.Contains(floor) ? 2 : floor <= passed ? 1 : 0));
        return new SCPackageBody { guildDiceDataRsp = told };
    }

    /// <summary>The first grid of a floor pays a throw. Who has climbed the whole tower walks round its last floor, as he may have paid for more throws.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_DICE_START)]
    private Answer Throw(Role role)
    {
        var (guild, board) = Open(role);
        Refuse.If(Left(board) < 1, CS_ERRNO.ERRNO_GUILD_DICE_SURPLUS_TIMES_LESS);
        // The upper bound is exclusive, which makes this 1 to 6.
        var number = world.Chance.Next(1, 7);
        var (passed, grid) = Math.DivRem(board.Steps += number, Grids);
        (board.Thrown, board.Gifts) = (board.Thrown + 1, board.Gifts + (grid == 0 ? 1 : 0));
        board.Visited.Add(board.Steps);
        role.Give(Paid(world.Tables.Find<ResCangbaoge>(board.Rows[grid]), passed + 1));
        // The grid is smaller than the throw just when he has come onto a new floor. From grid 12
        // a 5 leads to grid 3, and 3 < 5; from grid 2 it leads to 7, which is not. This logs a
        // floor once, on the throw that completes it.
        if (grid < number && passed is Floors - 1 or Floors)
        {
            Guilds.Log(role.Zone, guild, passed == Floors ? GuildEvent.FourthFloor : GuildEvent.ThirdFloor, role.Name, passed);
        }
        AddLuck(guild, number);
        Guilds.Earn(role, guild, Activity, number * ExperienceAPip);
        world.Tell(new GuildDieThrown(role, number));
        return new SCPackageBody { guildDiceStartRsp = new() { num = number, surplus_times = Left(board) } };
    }

    private void AddLuck(Guild guild, int luck)
    {
        var needed = world.Tables.Find<ResCangbaogeLevel>(guild.TowerLevel).OrRefuse().fate;
        // At 95 luck with 100 needed, a 6 lifts the tower a level and leaves 1. If there is no
        // next level, luck stops at what the last one needs.
        var rises = guild.Luck + luck >= needed && world.Tables.Find<ResCangbaogeLevel>(guild.TowerLevel + 1) != null;
        (guild.TowerLevel, guild.Luck) = rises ? (guild.TowerLevel + 1, guild.Luck + luck - needed) : (guild.TowerLevel, Math.Min(guild.Luck + luck, needed));
        // Goes out after each throw, as the luck has changed even where the level has not.
        Guilds.Push(guild, CS_CMD.CS_LOGIC_CMD_GUILD_DICE_LEVEL_CHANGE_PUSH,
            new() { guildDicelevelchangeRsp = new() { new_level = guild.TowerLevel, new_fate = guild.Luck } });
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_DICE_GET_REWARD)]
    private Answer TakeBox(Role role, CSGuildDicegetrewardReq wish)
    {
        var board = Open(role).Board;
        // A box opens when its floor lies behind him: 30 steps open layers 1 and 2. The cap
        // matters for those who walk on past the fourth.
        Refuse.Unless(wish.layer >= 1 && wish.layer <= Math.Min(board.Steps / Grids, Floors), CS_ERRNO.ERRNO_GUILD_DICE_GET_REWARD_LIMIT);
        Refuse.If(board.Boxes.Contains(wish.layer), CS_ERRNO.ERRNO_GUILD_DICE_GET_REWARD_ALREADY);
        board.Boxes.Add(wish.layer);
        // The floors share one box row and differ by the factor that Paid applies.
        role.Give(Paid(Array.Find(world.Tables.All<ResCangbaoge>(), row => row.type == BoxRow), wish.layer));
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_DICE_BUY_TIMES)]
    private Answer BuyThrows(Role role, CSGuildDicebuytimesReq wish)
    {
        var board = Open(role).Board;
        // Subtracting Bought makes this a limit for the day, not for a single purchase. Zero and
        // negative numbers are refused, so the price below cannot turn negative.
        Refuse.Unless(wish.times > 0 && wish.times <= world.Constant(EnumConstants.EC_GuildDiceBuyTimes) - board.Bought,
            CS_ERRNO.ERRNO_GUILD_DICE_BUY_TIMES_LESS);
        role.Take(Items.BoundDiamonds, wish.times * (long)world.Constant(EnumConstants.EC_GuildDiceBuyCost));
        board.Bought += wish.times;
        return Answer.Done;
    }
}
