/*
 * Keeps a formation with its level, its soul and a list of places, each with a level, experience
 * and a general of its own. Due names the place to raise next, Step pays for one raise of it, and
 * Rise lifts the formation once Due gives 0. Sum adds attributes and fight score from the
 * formation's level, the placed generals and the suits they meet. Requests that change the
 * formation pass through OrderOf, which refuses while the function is closed.
 */
namespace Server;

/// <summary>
/// Places that lend the hero a share of the generals who stand there. The lowest place is raised next, up to the level that the formation
/// allows; then the formation itself rises and gains a place.
/// </summary>
internal sealed class Formation(World world) : Feature
{
    private const int Function = (int)EnumFunctionID.Phalanx, FightBlock = 105, LevelPart = 4, PlacesPart = 5, SuitsPart = 6, Run = 10;

    /// <summary>
    /// Each soul with its weight in the draw. The weights add up to 100, so soul 1 comes in 50 of
    /// 100 draws and soul 5 in 2. The numbers run from 1, as Step uses soul - 1 as an index.
    /// </summary>
    private static readonly (int Soul, int Weight)[] s_souls = [(1, 50), (2, 27), (3, 14), (4, 7), (5, 2)];

    private sealed class Place
    {
        /// <summary>
        /// General is an id, or 0 for an empty place; Experience counts from the start of the
        /// present level.
        /// </summary>
        public int Level = 1, Experience, General;
    }

    [Stored("formation")]
    private sealed class Battle
    {
        public int Level = 1, Soul = 1;
        public List<Place> Places = [new(), new(), new()];
    }

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.Veteran && world.Tables.Find<ResPhalanx>(5) is { } row)
        {
            // Every place but the last gets a general, in the order of the roster, so the role
            // must already own at least place_count - 1 of them. Generals is staged earlier for
            // this reason.
            var (order, generals) = (role.Get<Battle>(), Generals.Of(role).ToList());
            (order.Level, order.Places) = (row.ID,
                [.. Enumerable.Range(0, row.place_count).Select(i => new Place { Level = 8, General = i < row.place_count - 1 ? generals[i].Id : 0 })]);
            role.Give([new Lot(RowOf(order.Places[0]).prop, 120), new Lot(row.costid, row.costnum)]);
        }
    }

    public override void Sum(Role role, Attributes sum)
    {
        if (!IsOpenFor(role) || role.Get<Battle>() is not { } order || world.Tables.Find<ResPhalanx>(order.Level) is not { } row)
        {
            return;
        }
        foreach (var (slot, value) in row.attr.Index())
        {
            // The first two values come in the opposite order to Stat: slot 0 goes to max_hp + 1
            // and slot 1 to max_hp. From slot 2 on the numbers agree.
            sum.Add(Stat.max_hp + (slot < 2 ? 1 - slot : slot), value);
        }
        sum.AddFight(FightBlock, row.combat, LevelPart);
        sum.Remark(FightBlock, LevelPart, row.ID);
        // Empty places find no general and drop out in the filter that follows; only after it does
        // the ! hold.
        var placed = order.Places.Select(place => (Share: RowOf(place).addition, General: Generals.Find(role, place.General)!))
            .Where(each => each.General != null).ToList();
        sum.AddFight(FightBlock, (long)placed.Sum(each => new Prowess(world, each.General, Armoury.WornBy(role, each.General.Id)).Lend(sum, each.Share)),
            PlacesPart);
        // Counts the levels of empty places too, unlike the score above.
        sum.Remark(FightBlock, PlacesPart, order.Places.Sum(place => place.Level));
        // A suit is met when at least param1 of the placed generals pass its test. Of the met
        // suits with the same tab.type only the last in table order counts, so they don't add up
        // within a type.
        foreach (var suit in world.Tables.All<ResPhalanxSuits>().Where(suit => placed.Count(each => Passes(each.General, suit)) >= suit.param1)
            .GroupBy(suit => suit.tab.type, (_, met) => met.Last()))
        {
            sum.AddFight(FightBlock, suit.combat, SuitsPart);
            sum.Remark(FightBlock, SuitsPart, suit.ID);
            foreach (var buff in suit.buff.Select(world.Tables.Find<ResBuff>).OfType<ResBuff>())
            {
                sum.Raise(Stat.max_hp + buff.effectid, buff.effectmiscValue[1]);
            }
        }
    }

    private static IEnumerable<phalanxSpace> SpacesOf(Role role) =>
        role.Get<Battle>().Places
            .Select(place => new phalanxSpace { level = place.Level, exp = place.Experience, card = Generals.Find(role, place.General)?.ToInfo() });

    /// <summary>
    /// Star and grade are minimums, while country and cardType must match exactly. A general
    /// without a CardState row fails those two, since null equals no number.
    /// </summary>
    private bool Passes(General general, ResPhalanxSuits suit) => suit.type switch
    {
        1 => general.Star >= suit.param2,
        2 => general.Grade >= suit.param2,
        3 => world.Tables.Find<CardState>(general.Id)?.country == suit.param2,
        4 => world.Tables.Find<CardState>(general.Id)?.cardType == suit.param2,
        _ => false,
    };

    /// <summary>
    /// Without a row the comparison is with null and therefore false, so the function counts as
    /// closed.
    /// </summary>
    private bool IsOpenFor(Role role) => role.Level >= world.Tables.Find<ResOpenNewFunctionAdvance>(Function)?.ConditionLevel;

    private Battle OrderOf(Role role)
    {
        Refuse.Unless(IsOpenFor(role), CS_ERRNO.ERRNO_LEVEL_LESS);
        return role.Get<Battle>();
    }

    private ResPhalanxSpace RowOf(Place place) => world.Tables.Find<ResPhalanxSpace>(place.Level).OrRefuse();

    /// <summary>The number of the place whose turn it is; 0 for none.</summary>
    private int Due(Battle order) =>
        order.Places.MinBy(place => place.Level) is { } lowest && world.Tables.Find<ResPhalanxSpace>(lowest.Level + 1)?.phalanx_level <= order.Level
        ? order.Places.IndexOf(lowest) + 1
        : 0;

    private SCPhalanxDataRsp Describe(Role role)
    {
        var order = role.Get<Battle>();
        SCPhalanxDataRsp data = new() { level = order.Level, low_space = Due(order), beast = order.Soul };
        data.spaces.AddRange(SpacesOf(role));
        return data;
    }

    /// <summary>
    /// Needs a due place, or the index would be -1. Checked and the loop in RaisePlaces see to
    /// that.
    /// </summary>
    private SCPhalanxSpaceUpRsp Step(Role role, Battle order)
    {
        // The number is kept from before the raise, because Due may name another place afterwards.
        var (number, place) = (Due(order), order.Places[Due(order) - 1]);
        var row = RowOf(place);
        role.Take(row.prop, row.cost);
        // A step gains at most one level and carries the rest over: 90 points and 30 more against
        // a need of 100 leave 20 on the next level.
        if ((place.Experience += row.addexp[order.Soul - 1]) >= row.need_exp)
        {
            (place.Level, place.Experience) = (place.Level + 1, place.Experience - row.need_exp);
        }
        // Drawn after the present soul has been used, so the answer already tells the client which
        // soul the next step will have.
        order.Soul = world.Chance.Pick(s_souls, soul => soul.Weight).Soul;
        return new() { space_id = number, level = place.Level, exp = place.Experience, low_space = Due(order), beast = order.Soul };
    }

    /// <summary>A wish for another place or level than the one that is due comes from an old view, and is not paid for.</summary>
    private Battle Checked(Role role, CSPhalanxSpaceUpReq wish)
    {
        var order = OrderOf(role);
        // The test for more than 0 is needed because Due gives 0 when no place is due: a wish for
        // place 0 would match it and then index place -1.
        Refuse.Unless(wish.space_id > 0 && wish.space_id == Due(order) && wish.level == order.Places[wish.space_id - 1].Level);
        return order;
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private void Tell(Role role, SCPackageBody answer) => answer.phalanxDataRsp = Describe(role);

    [Hears]
    private void Tell(Viewed deed) => deed.Detail.phalanxData = IsOpenFor(deed.Role) ? Describe(deed.Role) : null;

    [Answers(CS_CMD.CS_LOGIC_CMD_PHALANX_DATA)]
    private Answer TellAgain(Role role) => new SCPackageBody { phalanxDataRsp = Describe(role) };

    [Answers(CS_CMD.CS_LOGIC_CMD_PHALANX_LEVEL_UP)]
    private Answer Rise(Role role, CSPhalanxLevelUpReq wish)
    {
        var order = OrderOf(role);
        var row = world.Tables.Find<ResPhalanx>(order.Level).OrRefuse();
        // The level rises within the last test, which is reached only if the first two pass. The
        // price below still comes from the row of the old level, read before.
        Refuse.If(wish.level != order.Level || Due(order) != 0 || world.Tables.Find<ResPhalanx>(++order.Level) == null);
        role.Take(row.costid, row.costnum);
        // Added before Due is asked again, so that low_space takes the new place into account.
        order.Places.Add(new());
        return new SCPackageBody { phalanxLevelUpRsp = new() { level = order.Level, low_space = Due(order) } };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_PHALANX_SPACE_UP)]
    private Answer RaisePlace(Role role, CSPhalanxSpaceUpReq wish) => new SCPackageBody { phalanxSpaceUpRsp = Step(role, Checked(role, wish)) };

    [Answers(CS_CMD.CS_LOGIC_CMD_PHALANX_AUTO_SPACE_UP)]
    private Answer RaisePlaces(Role role, CSPhalanxSpaceUpReq wish)
    {
        var (order, run) = (Checked(role, wish), new SCPhalanxAutoSpaceUpRsp());
        // The first step is tried in any case, its payment being left to Take. After that the run
        // ends quietly at ten steps, when no place is due, or when the bag can't pay for the next
        // one, which may be for another place.
        do
        {
            run.results.Add(Step(role, order));
        }
        while (run.results.Count < Run && Due(order) > 0 && RowOf(order.Places[Due(order) - 1]) is var next && role.Count(next.prop) >= next.cost);
        return new SCPackageBody { phalanxAutoSpaceUpRsp = run };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_PHALANX_SET_CARD)]
    private Answer Fill(Role role, CSPhalanxSetCardReq wish)
    {
        var (places, answer) = (OrderOf(role).Places, new SCPhalanxSetCardRsp());
        // Places count from 1. A number outside the list finds null and is refused, and a card_id
        // of 0 empties the place.
        wish.sets.ForEach(set => places.ElementAtOrDefault(set.space_id - 1).OrRefuse().General = set.card_id == 0 ? 0 : Generals.Owned(role, set.card_id).Id);
        // Tested only after all the sets are made, so two generals can swap places in one wish.
        // Key 0 is left out, as several places may be empty.
        Refuse.If(places.CountBy(place => place.General).Any(count => count is { Key: not 0, Value: > 1 }), CS_ERRNO.ERRNO_CARD_IN_TEAM);
        answer.spaces.AddRange(SpacesOf(role));
        return new SCPackageBody { phalanxSetCardRsp = answer };
    }
}
