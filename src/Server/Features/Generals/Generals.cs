/*
 * Keeps each role's generals in a roster by id and answers the requests that summon, level, star
 * and awaken them. A general enters through Join, whether given as goods or summoned, and Join
 * announces him. The methods that let him grow check the wish, take the price and change his
 * fields, then call Grew to announce the new values. A star or an awakening takes a number of
 * infusions and then one last step; CheckStep keeps that order and Pay charges for either.
 */
namespace Server;

/// <summary>Keeps the generals of a hero. One who is given a second time leaves his tokens.</summary>
internal sealed partial class Generals(World world) : Feature, IGoods
{
    private const int Famous = 10;

    [Stored("generals")]
    private sealed class Roster
    {
        /// <summary>
        /// Keeps the order of joining, which shows when Formation fills its places from the roster
        /// by position.
        /// </summary>
        public OrderedDictionary<int, General> Owned = [];
    }

    private int LastStar => (int)world.Constant(EnumConstants.EC_MaxStar);

    public static IEnumerable<General> Of(Role role) => role.Get<Roster>().Owned.Values;

    public static General? Find(Role role, int id) => role.Get<Roster>().Owned.GetValueOrDefault(id);

    public static General Owned(Role role, int id, CS_ERRNO error = CS_ERRNO.ERRNO_CARD_NOT_OWNED) => Find(role, id).OrRefuse(error);

    public bool Keeps(int id) => world.Tables.Find<CardState>(id) != null;

    /// <summary>
    /// At most 1, however often he was given. SetByCommand uses this to give only a missing
    /// general.
    /// </summary>
    public long Count(Role role, int id) => Find(role, id) == null ? 0 : 1;

    void IGoods.Add(Role role, IReadOnlyList<Lot> lots, int source)
    {
        foreach (var (id, count) in lots)
        {
            // The ! rests on the caller bringing only ids that Keeps accepts.
            var row = world.Tables.Find<CardState>(id)!;
            var isNew = Find(role, id) == null;
            if (isNew)
            {
                Join(role, row);
                Bag.Announce(role, [new() { id = id, num = 1, source = source }], [], source);
            }
            // The first copy of a new general becomes the general himself and the others become
            // tokens. At 10 tokens each, a lot of 3 brings 20 to a role who lacked him and 30 to
            // one who had him.
            role.Give([new Lot(row.itermid, row.itermnum) * (isNew ? count - 1 : count)], source);
        }
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_CWS_INFO)]
    private static void Tell(Role role, SCPackageBody answer)
    {
        answer.cardData_one_Rsp = Lineups.Describe(role);
        answer.cardData_one_Rsp.cards.AddRange(Of(role).Select(general => general.ToInfo()));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_DATA_ONE)]
    private static Answer TellAgain(Role role)
    {
        SCPackageBody answer = new();
        Tell(role, answer);
        return answer;
    }

    [Hears]
    private static void Tell(Viewed deed) => deed.Detail.cards.AddRange(Of(deed.Role).Select(general => general.ToInfo()));

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_SUMMON)]
    private Answer Summon(Role role, CSCardSummonReq wish)
    {
        var row = world.Tables.Find<CardState>(wish.id).OrRefuse();
        Refuse.If(Find(role, row.ID) != null, CS_ERRNO.ERRNO_CARD_HAVE_OWNED);
        role.Take(Lot.Of(row.cost));
        return new SCPackageBody { cardSummonRsp = new() { card = Join(role, row).ToInfo() } };
    }

    /// <summary>One book, or as many as there are and he has use for.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_LEVEL_UP)]
    private Answer Read(Role role, CSCardLevelUp wish)
    {
        var general = Owned(role, wish.id);
        // Tested before the loop, because the loop reads a book before it tests anything.
        Refuse.Unless(CanRise(), CS_ERRNO.ERROR_CARD_IS_MAX_LEVEL);
        // Each country has its own book; countries count from 1, the list from 0.
        Refuse.If(wish.item_id != Row().ItemId[world.Tables.Find<CardState>(general.Id)!.country - 1], CS_ERRNO.ERROR_CARD_LEVEL_UP_ITEM_ERROR);
        var (worth, books) = (world.Tables.Find<ResItem>(wish.item_id)!.attr[0], wish.auto_up ? role.Count(wish.item_id) : 1);
        var (read, luck) = (0, 1);
        do
        {
            read++;
            // critrate is a list of weights, and the place drawn, counted from 1, multiplies the
            // book's worth. With weights of 80, 15 and 5, a book counts double in 15 of 100 draws.
            // The client is told the luck of the last book only.
            luck = world.Chance.Pick([.. Row().critrate.Index()], chance => chance.Item).Index + 1;
            general.Experience += worth * luck;
            // One book can carry him through several levels: if they take 100 and 150, then 270
            // points raise him twice and leave 20.
            while (CanRise() && general.Experience >= Row().exp)
            {
                // Must come before the level rises, because Row follows the level and would then
                // give the need of the next one.
                general.Experience -= Row().exp;
                general.Level++;
            }
        }
        while (read < books && CanRise());

        // At his hero's level he keeps no more than the level takes: later he rises by books alone.
        general.Experience = Math.Min(general.Experience, Math.Max(Row().exp - 1, 0));
        // Taken only now, when the number of books read is known. It is at least 1, even if the
        // bag held none, so whether that one can be paid for is left to Take.
        role.Take(wish.item_id, read);
        Grew(role, general);
        return new SCPackageBody { cardLevelUpRsp = new() { id = general.Id, level = general.Level, exp = general.Experience, crit_rate = luck } };

        ResCardModel Row() => world.Tables.Find<ResCardModel>(general.Level)!;

        // He may pass neither his hero's level nor the last level in the table.
        bool CanRise() => general.Level < role.Level && world.Tables.Find<ResCardModel>(general.Level + 1) != null;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_STAR_UP)]
    private Answer RaiseStar(Role role, CSCardStarUpReq wish)
    {
        var general = Owned(role, wish.id);
        Refuse.If(general.Star >= LastStar, CS_ERRNO.ERRNO_CARD_STARUP_OVERMAX);
        var (now, next) = (general.StarRow(world).OrRefuse(), general.StarRow(world, 1).OrRefuse());
        CheckStep(wish.starup, general.Infusions, now.starNum);
        // An infusion is priced by the row of the present star, the last step by the row of the
        // star it leads to.
        var (price, other) = wish.starup ? (next.cost, (next.costotherid, next.costothernum)) : (now.starItem, (now.starItemotherid, now.starItemothernum));
        Pay(role, price.ConvertAll(cost => new Lot(cost.id, cost.num)), other, wish.del_item_id);
        (general.Star, general.Infusions) = wish.starup ? (general.Star + 1, 0) : (general.Star, general.Infusions + 1);
        Grew(role, general);
        SCCardStarUpRsp answer = new() { id = general.Id, star_level = general.Star, star_adv = general.Infusions };
        answer.skills.AddRange(wish.starup ? next.skill : []);
        return new SCPackageBody { cardStarUpRsp = answer };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_ZHULING)]
    private Answer Awaken(Role role, CSCardZhuLingReq wish)
    {
        var general = Owned(role, wish.cid);
        Refuse.If(general.Star < LastStar, CS_ERRNO.ERRNO_CARD_NOT_FIVE_START);
        // The row of the grade aimed at prices both infusion and awakening, unlike with stars. No
        // such row means that the highest grade is reached.
        var row = general.WakeRow(world, general.Grade + 1).OrRefuse(CS_ERRNO.ERRNO_CARD_ADV_OVERMAX);
        Refuse.If(role.Level < row.level, CS_ERRNO.ERRNO_LEVEL_LESS);
        CheckStep(wish.wakeup, general.WakeInfusions, row.wakeNum);
        var (price, other) = wish.wakeup ? (row.wakeItem, (row.wakeItemotherid, row.wakeItemothernum))
            : (row.inputItem, (row.inputItemotherid, row.inputItemothernum));
        Pay(role, price.ConvertAll(cost => new Lot(cost.id, cost.num)), other, wish.del_item_id);
        (general.Grade, general.WakeInfusions) = wish.wakeup ? (general.Grade + 1, 0) : (general.Grade, general.WakeInfusions + 1);
        Grew(role, general);
        return Answer.Done;
    }

    /// <summary>The heroes who have brought a general furthest.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_MJTANG)]
    private static Answer Hall(Role role, CSCardMJTangReq wish)
    {
        SCCardMJTangRsp hall = new();
        // Grade decides first, then star, then level, so a higher grade outranks any number of
        // stars. Heroes without him are filtered out beforehand, and ranks count from 1 after the
        // cut to ten.
        hall.j_tang.AddRange(role.Zone.Roles.Where(hero => Find(hero, wish.cid) != null)
            .OrderByDescending(hero => Find(hero, wish.cid) is { } his ? (his.Grade, his.Star, his.Level) : default).Take(Famous)
            .Select((hero, place) => new card_tang { rid = hero.Id, name = hero.Name, level = hero.Level, cid = wish.cid, rank = place + 1, tang_type = 1 }));
        return new SCPackageBody { cardMJTangRsp = hall };
    }

    [Gm("general", "gives a general, or sets his star, level and awakening; the client learns of those at the next sign-in")]
    private void SetByCommand(Role role, int id, int star = 1, int level = 1, int grade = 0)
    {
        Refuse.Unless(Keeps(id));
        // Gives one if he is missing and a count of 0 if he is there, so that no tokens come of
        // it.
        role.Give(id, 1 - Count(role, id));
        var general = Owned(role, id);
        (general.Star, general.Level, general.Grade) = (Math.Clamp(star, 1, LastStar), Math.Clamp(level, 1, role.Level), grade);
        (general.Infusions, general.WakeInfusions) = (0, 0);
        // Grade 0 is the state before the first awakening and needs no row; any other grade does.
        Refuse.If(grade != 0 && general.WakeRow(world, grade) == null);
    }

    /// <summary>
    /// Leaves just one kind of step open at a time: with 3 needed, only infusions pass at 0 to 2,
    /// and only the last step at 3.
    /// </summary>
    private static void CheckStep(bool isLast, int infusions, int needed)
    {
        Refuse.If(isLast && infusions < needed, CS_ERRNO.ERROR_CARD_ZHULING_NOT_ENOUGH);
        Refuse.If(!isLast && infusions >= needed, CS_ERRNO.ERROR_CARD_ZHULING_OVERMAX);
    }

    /// <summary>The first line of a price can be paid with another item.</summary>
    private static void Pay(Role role, List<Lot> price, (int Id, int Count) other, int chosen)
    {
        // The price must have a first line. The item chosen must be that line's or the substitute,
        // where an id of 0 means that there is no substitute.
        if (chosen != price[0].Id)
        {
            Refuse.If(chosen != other.Id || other.Id == 0, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
            // Changes the list it was handed. The callers pass a fresh one from ConvertAll, so the
            // table row keeps its price.
            price[0] = new(other.Id, other.Count);
        }
        role.Take(price);
    }

    /// <summary>
    /// Would replace a general already owned and lose his progress, so callers first make sure that
    /// he isn't. He is in the roster before the news goes out, so listeners can find him.
    /// </summary>
    private General Join(Role role, CardState row)
    {
        var general = role.Get<Roster>().Owned[row.ID] = new() { Id = row.ID, Star = row.initStarLevel };
        world.Tell(new GeneralJoined(role, row.ID));
        return general;
    }

    /// <summary>
    /// Sends the values as they are now, so it has to be called after the fields have changed.
    /// </summary>
    private void Grew(Role role, General general) => world.Tell(new GeneralGrew(role, general.Id, general.Level, general.Star, general.Grade));
}
