/*
 * Runs the commands and events by which roles adopt, equip and share mini heroes. Each mini hero
 * is stored once in its zone under a number; the households of its parents hold that number, and
 * the affinity lines on its card name the parents, so Share and Leave change both sides together.
 * A command finds the mini hero through the asking role's household, checks the wish, changes the
 * card, and mostly ends in Show, which answers the one parent and pushes to the other. Commands
 * that change the bundle call Prepare, which appoints or cancels the next departure. Raising a
 * picture calls SumAnew, because Sum counts pictures into the attributes of both parents.
 */
namespace Server;

/// <summary>Mini heroes: who adopts them, what they get for the road, and the guest book in which a couple leaves each other phrases.</summary>
internal sealed partial class MiniHeroes(World world) : Feature
{
    public const int Function = 430900;

    /// <summary>
    /// The key of a row among the constants, not the limit itself; MostOf looks it up.
    /// </summary>
    private const int MostMarriedConstant = 1300002;
    /// <summary>
    /// PlacesOfAKind holds for food and gear separately, and both parents share the places.
    /// BookLength holds for each of the two books on a card. Phrase and OfAffinity are types of
    /// text rows.
    /// </summary>
    private const int PlacesOfAKind = 3, PageSize = 10, FightBlock = 122, Phrase = 6, OfAffinity = 8, BookLength = 40;

    [Stored("mini-household")]
    private sealed class Household
    {
        /// <summary>
        /// Numbers in the order in which they came. Describe pages through them in this order, and
        /// OnDivorced sends the latest out of the house first.
        /// </summary>
        public List<int> Heroes = [];

        /// <summary>What the mini heroes have brought, until it is collected; oldest first.</summary>
        public List<SCTravelRewards> Gifts = [];
    }

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero != StagedHero.Veteran || world.Get<Residents>().Of(role) != null)
        {
            return;
        }
        var rows = world.Tables.All<ResTravelMonster>();
        foreach (var (row, place) in rows.Select((row, place) => (row, place)))
        {
            var mini = Adopt(role, row);
            // Replaces the affinity that Adopt took from the table: 70 for the first, 30 for the
            // second. It must stand before Thank, which works out the level from it.
            mini.Card.affinitys[0].affinity = 70 - (place * 40);
            var album = world.Tables.Find<ResTravelRegion>(row.regionID)?.city.SelectMany(city => PicturesIn(city.picture_lib)).Select(line => line.id) ?? [];
            // Leaves out every third picture, a different one for each place: the first mini hero
            // lacks numbers 2, 5, 8, the second 1, 4, 7. Levels then go 1, 2, 3, 1 and so on,
            // counted over the pictures that remain.
            mini.Card.pics.AddRange(album.Where((_, number) => number % 3 != 2 - place)
                .Select((id, number) => new SCTravelPicInfo { id = id, level = 1 + (number % 3) }));
            // Distinct, since several pictures can need the same kind of pieces. AddPieces changes
            // only the pieces, so the list of pictures stays as it is while this runs.
            foreach (var kind in mini.Card.pics.Select(picture => world.Tables.Find<ResPicture>(picture.id)!.cost_id).Distinct())
            {
                mini.AddPieces(kind, 12);
            }
            // Anything but zero will do for SetOff, which gives only the first journey a fixed
            // length.
            mini.Journeys = 5;
            // Raises the affinity and writes into the guest book as after a real journey. The gift
            // passed here is not kept, so presents for new levels go with it. There must be a food
            // row for each place.
            Thank(role, mini, new() { id = FoodRows[place].ID }, new());
            if (place == 0)
            {
                // Packed before the draws, because its distance counts towards the cities that
                // Draw can reach.
                mini.Card.items.Add(Pack(role, GearRows[0]));
                Draw(role, mini);
                Draw(role, mini);
            }
        }
        role.Give([.. FoodRows.Select(row => new Lot(row.ID, 4)), .. GearRows.Select(row => new Lot(row.ID, 1))]);
    }

    /// <summary>
    /// Counts pictures of all mini heroes in the household, whether they live in the house or not.
    /// A picture without a row for its level adds nothing.
    /// </summary>
    public override void Sum(Role role, Attributes sum)
    {
        foreach (var picture in HeroesOf(role).SelectMany(mini => mini.Card.pics))
        {
            if (LevelOf(picture) is { } row)
            {
                row.attr.ForEach(line => sum.Add((Stat)line.type, line.value));
                sum.AddFight(FightBlock, row.score);
            }
        }
    }

    private ResTravelStore[] FoodRows => [.. world.Tables.All<ResTravelStore>().Where(row => TypeOf(row.ID) == ITEM_TYPE.TYPE_TravelFood)];

    private ResTravelStore[] GearRows => [.. world.Tables.All<ResTravelStore>().Where(row => TypeOf(row.ID) == ITEM_TYPE.TYPE_TravelItem)];

    /// <summary>
    /// A new list each time, so callers may change the household while they go through it. Numbers
    /// that the zone does not know are left out.
    /// </summary>
    private static List<MiniHero> HeroesOf(Role role) =>
        [.. role.Get<Household>().Heroes.Select(number => role.Zone.Find<MiniHero>(number)).OfType<MiniHero>()];

    /// <summary>
    /// Looks into the household first, so a role reaches only mini heroes of which it is a parent.
    /// One that is missing and one that belongs to others are refused alike.
    /// </summary>
    private static MiniHero Find(Role role, long guid, CS_ERRNO otherwise = CS_ERRNO.ERRNO_TRAVEL_NO_CARD) =>
        (role.Get<Household>().Heroes.Contains((int)guid) ? role.Zone.Find<MiniHero>(guid) : null).OrRefuse(otherwise);

    /// <summary>
    /// Follows the affinity lines in their order, and skips roles that the zone does not find.
    /// </summary>
    private static IEnumerable<Role> ParentsOf(Zone zone, MiniHero mini) => mini.Card.affinitys.Select(line => zone.FindRole(line.rid)).OfType<Role>();

    /// <summary>Tells both parents, or only the other one.</summary>
    private static void Tell(Zone zone, MiniHero mini, CS_CMD command, Role? except = null)
    {
        foreach (var parent in ParentsOf(zone, mini).Where(parent => parent != except))
        {
            // Made anew for each parent, because the time of last reading differs between them.
            parent.Push(command, mini.For(parent));
        }
    }

    /// <summary>Answers the one who asked, and tells the other parent.</summary>
    private static Answer Show(Role role, MiniHero mini, CS_CMD command)
    {
        // The card is copied for both parents here, so all changes must be done before.
        Tell(role.Zone, mini, command, except: role);
        return mini.For(role);
    }

    private ITEM_TYPE TypeOf(int item) => (ITEM_TYPE)(world.Tables.Find<ResItem>(item)?.type ?? 0);

    /// <summary>
    /// The same row holds what a picture gives at its level and what it costs to raise it from
    /// there.
    /// </summary>
    private ResPictureLevelUp? LevelOf(SCTravelPicInfo picture) =>
        world.Tables.Find<ResPictureLevelUp>(new PictureLevelUpID(world.Tables.Find<ResPicture>(picture.id)?.quality ?? 0, picture.level));

    /// <summary>
    /// How many may live in the house at once. Despite its name, EC_RewardsAlone is the key of the
    /// limit for the unmarried.
    /// </summary>
    private int MostOf(Role role) => (int)world.Constant(Marriages.Of(role) == null ? (int)EnumConstants.EC_RewardsAlone : MostMarriedConstant);

    private bool HasRoom(Role role) => HeroesOf(role).Count(mini => mini.Card.active) < MostOf(role);

    /// <summary>Refuses who has no say over a mini hero. Of a couple, the one whom it likes better decides, or else the one who adopted it.</summary>
    private static void RequireTrust(Role role, MiniHero mini)
    {
        // With no other parent, theirs is -1, so a lone parent with 0 or more always passes, even
        // without having adopted it. At 30 against 30 only the adopter passes; at 30 against 31
        // the role is refused.
        var (mine, theirs) = (mini.AffinityOf(role)?.affinity ?? 0, mini.Card.affinitys.Find(line => line.rid != role.Id)?.affinity ?? -1);
        Refuse.If(theirs > mine || (theirs == mine && mini.Card.buy_rid != role.Id), CS_ERRNO.ERRNO_TRAVEL_REMOVE_AFFINITY_LOW);
    }

    /// <summary>
    /// Neither checks nor takes a price; the command does so before. Prepare is not needed, for
    /// without food there is no departure.
    /// </summary>
    private MiniHero Adopt(Role role, ResTravelMonster row)
    {
        var number = role.Zone.NextId("mini-heroes");
        // HasRoom is asked before the number joins the household, so the newcomer does not count
        // itself: with a limit of 2 and one in the house it moves in, with two it stays inactive.
        SCTravelCardInfo card = new()
        {
            guid = number,
            id = row.ID,
            name = row.name,
            buy_rid = role.Id,
            buy_time = world.Now,
            active = HasRoom(role),
            action = new()
        };
        card.affinitys.Add(new() { rid = role.Id, affinity = row.affinity });
        var mini = role.Zone.Put(number, new MiniHero { Card = card });
        role.Get<Household>().Heroes.Add(number);
        if (Marriages.SpouseOf(role) is { } spouse)
        {
            Share(mini, spouse);
        }
        return mini;
    }

    private static void Share(MiniHero mini, Role parent)
    {
        // Makes a second call harmless: neither the number nor the affinity line is added twice. A
        // parent who joins begins with an affinity of 0.
        if (!parent.Get<Household>().Heroes.Contains((int)mini.Card.guid))
        {
            parent.Get<Household>().Heroes.Add((int)mini.Card.guid);
            mini.Card.affinitys.Add(new() { rid = parent.Id });
        }
    }

    /// <summary>
    /// The distance is drawn now and kept with the thing. The upper bound of Next is exclusive,
    /// hence the 1: from 5 to 8 becomes Next(5, 9). The role's id tells later to whom the thing
    /// goes back. Taking it from the bag is left to the caller.
    /// </summary>
    private SCTravelItem Pack(Role role, ResTravelStore row) =>
        new() { id = row.ID, rid = role.Id, distance = world.Chance.Next(row.distance_down, row.distance_up + 1) };

    /// <summary>Gives a thing from the bundle back to the parent who packed it.</summary>
    private void HandBack(Zone zone, MiniHero mini, SCTravelItem item)
    {
        // The thing leaves the bundle even if its packer is not found. It may have been the last
        // meal, so callers let Prepare look again afterwards.
        mini.Card.items.Remove(item);
        zone.FindRole(item.rid)?.Give(item.id, 1);
    }

    /// <summary>
    /// Goes through a copy, since HandBack removes from the list itself.
    /// </summary>
    private void HandBackAll(Zone zone, MiniHero mini) => mini.Card.items.ToList().ForEach(item => HandBack(zone, mini, item));

    [Answers(CS_CMD.CS_LOGIC_CMD_TRAVEL_DATA)]
    private static Answer Describe(Role role, CSTravelData page)
    {
        // Pages count from 1, and anything lower is read as 1. A start of 11 skips ten and shows
        // the 11th to the 20th.
        var (first, heroes) = (Math.Max(page.start, 1), HeroesOf(role));
        SCTravelData data = new() { start = first, total_count = heroes.Count };
        data.cards.AddRange(heroes.Skip(first - 1).Take(PageSize).Select(mini => mini.For(role).travelCardInfo));
        // Gifts come with the first page only, or the client would get them again with each
        // further one.
        if (first == 1)
        {
            data.rewards.AddRange(role.Get<Household>().Gifts);
        }
        return new SCPackageBody { travelData = data };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TRAVEL_ADD_CARD)]
    private Answer Adopt(Role role, CSTravelAddCard wish)
    {
        var row = world.Tables.Find<ResTravelMonster>(wish.id).OrRefuse(CS_ERRNO.ERRNO_TRAVEL_NO_CARD);
        Refuse.Unless(world.Get<Functions>().IsOpen(role, Function), CS_ERRNO.ERRNO_LEVEL_LESS);
        // One that came from the spouse counts too. Share does not ask this, so a marriage can
        // still bring two of a kind together.
        Refuse.If(HeroesOf(role).Exists(mini => mini.Card.id == row.ID), CS_ERRNO.ERRNO_TRAVEL_MAX_CRAD_COUNT);
        role.Take(row.itemid, row.itemnum);
        // The inner call is the overload for a table row. It has added the spouse by the time Show
        // runs, so the spouse hears of the newcomer as well.
        return Show(role, Adopt(role, row), CS_CMD.SC_LOGIC_CMD_TRAVEL_ADD_CARD);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TRAVEL_RENAME_CARD)]
    private Answer Rename(Role role, CSTravelRenameCard wish)
    {
        // In seconds, counted from the last renaming by either parent: after one at 1000, the next
        // is refused at 1059 and allowed at 1060.
        const int Pause = 60;
        var mini = Find(role, wish.guid, CS_ERRNO.ERRNO_TRAVEL_RENAME_NO_CARD);
        RequireTrust(role, mini);
        Refuse.Unless(world.Get<Heroes>().IsAllowed(wish.name ?? ""), CS_ERRNO.ERRNO_NAME_INVALID);
        Refuse.If(world.Now - mini.RenamedAt < Pause, CS_ERRNO.ERRNO_TRAVEL_RENAME_IN_CD);
        (mini.Card.name, mini.RenamedAt) = (wish.name, world.Now);
        return Show(role, mini, CS_CMD.CS_LOGIC_CMD_TRAVEL_RENAME_CARD);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TRAVEL_ACTIVE_CARD)]
    private Answer Move(Role role, CSTraveActiveCard wish)
    {
        var mini = Find(role, wish.guid, CS_ERRNO.ERRNO_TRAVEL_ACTIVE_NO_CARD);
        Refuse.If(mini.Card.active == wish.active, wish.active ? CS_ERRNO.ERRNO_TRAVEL_CARD_ACTIVE : CS_ERRNO.ERRNO_TRAVEL_CARD_INACTIVE);
        Refuse.If(mini.IsOut, CS_ERRNO.ERRNO_TRAVEL_ACTIVE_OUT);
        RequireTrust(role, mini);
        Refuse.If(wish.active && !HasRoom(role), Marriages.Of(role) == null ? CS_ERRNO.ERRNO_TRAVEL_ACTIVE_MAX_SOLO : CS_ERRNO.ERRNO_TRAVEL_ACTIVE_MAX_MARRY);
        SetActive(role.Zone, mini, wish.active);
        // The other parent's client reads no more of the next push than whether it is at home.
        Tell(role.Zone, mini, CS_CMD.CS_LOGIC_CMD_TRAVEL_UNEQUIP, except: role);
        return Show(role, mini, CS_CMD.CS_LOGIC_CMD_TRAVEL_ACTIVE_CARD);
    }

    /// <summary>
    /// The mini hero must be at home, since Prepare cancels a departure but no homecoming. The
    /// bundle goes back to its packers, so one that moves out keeps no food and has no departure.
    /// </summary>
    private void SetActive(Zone zone, MiniHero mini, bool isActive)
    {
        mini.Card.active = isActive;
        HandBackAll(zone, mini);
        Prepare(zone, mini);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TRAVEL_BUY)]
    private void Buy(Role role, CSItem wish)
    {
        const int MostAtOnce = 99;
        var row = world.Tables.Find<ResTravelStore>(wish.id).OrRefuse(CS_ERRNO.ERRNO_ITEM_NOT_EXIST);
        // Zero and less are refused too, as a negative number would turn the price around.
        Refuse.Unless(wish.num is >= 1 and <= MostAtOnce);
        // Multiplied as long: 30,000,000 times 99 would not fit into an int.
        role.Take(row.cost_id, (long)row.cost_num * wish.num);
        role.Give(row.ID, wish.num);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TRAVEL_EQUIP)]
    private Answer Equip(Role role, CSTravelEquip wish)
    {
        var (mini, row) = (Find(role, wish.guid), world.Tables.Find<ResTravelStore>(wish.item_id).OrRefuse(CS_ERRNO.ERRNO_TRAVEL_NO_EQUIP));
        var type = TypeOf(row.ID);
        Refuse.Unless(mini.Card.active, CS_ERRNO.ERRNO_TRAVEL_CARD_INACTIVE);
        Refuse.If(mini.IsOut, CS_ERRNO.ERRNO_TRAVEL_ACTIVE_OUT);
        // Zero means that nothing is replaced. Otherwise the old thing goes first, so that a full
        // bundle passes the count below: of three foods two are left. Id and packer together name
        // it, for both parents may have packed the same item.
        if (wish.replace_item_id != 0)
        {
            HandBack(role.Zone, mini,
                mini.Card.items.Find(item => (item.id, item.rid) == (wish.replace_item_id, wish.replace_rid)).OrRefuse(CS_ERRNO.ERRNO_TRAVEL_NO_EQUIP));
        }
        Refuse.If(mini.Card.items.Count(item => TypeOf(item.id) == type) >= PlacesOfAKind,
            type == ITEM_TYPE.TYPE_TravelFood ? CS_ERRNO.ERRNO_TRAVEL_MAX_FOOD : CS_ERRNO.ERRNO_TRAVEL_MAX_EQUIP);
        role.Take(row.ID, 1);
        mini.Card.items.Add(Pack(role, row));
        // The first meal makes a departure possible; gear alone does not.
        Prepare(role.Zone, mini);
        return Show(role, mini, CS_CMD.CS_LOGIC_CMD_TRAVEL_EQUIP);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TRAVEL_UNEQUIP)]
    private Answer Unequip(Role role, CSTravelUnequip wish)
    {
        var mini = Find(role, wish.guid);
        Refuse.If(mini.IsOut, CS_ERRNO.ERRNO_TRAVEL_ACTIVE_OUT);
        HandBack(role.Zone, mini, mini.Card.items.Find(item => (item.id, item.rid) == (wish.item_id, wish.item_rid)).OrRefuse(CS_ERRNO.ERRNO_TRAVEL_NO_EQUIP));
        // Without the last meal the appointed departure is cancelled.
        Prepare(role.Zone, mini);
        return Show(role, mini, CS_CMD.CS_LOGIC_CMD_TRAVEL_UNEQUIP);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TRAVEL_PIC_LEVEL_UP)]
    private Answer RaisePicture(Role role, CSTravelPicLevelUp wish)
    {
        var mini = Find(role, wish.guid);
        var picture = mini.Card.pics.Find(one => one.id == wish.pic).OrRefuse(CS_ERRNO.ERRNO_TRAVEL_NO_PIC);
        var kind = world.Tables.Find<ResPicture>(picture.id).OrRefuse(CS_ERRNO.ERRNO_TRAVEL_NO_PIC).cost_id;
        var (pieces, highest, before) = (mini.Card.pic_costs.Find(one => one.id == kind), (int)world.Constant(EnumConstants.EC_HighestPicture), picture.level);
        Refuse.If(picture.level >= highest, CS_ERRNO.ERRNO_TRAVEL_PIC_MAX_LEVEL);
        // Without one_key the second condition ends the loop after one level. With it, levels rise
        // until the highest, a missing row or too few pieces: 12 pieces at costs of 5, 6 and 8
        // give two levels and leave 1. No pieces of the kind at all compare as false.
        while (picture.level < highest && (wish.one_key || picture.level == before) && LevelOf(picture) is { } row && pieces?.num >= row.cost_num)
        {
            pieces.num -= row.cost_num;
            picture.level++;
        }
        Refuse.If(picture.level == before, CS_ERRNO.ERRNO_TRAVEL_PIC_UP_COST_LESS);
        SumAnew(role.Zone, mini);
        return Show(role, mini, CS_CMD.CS_LOGIC_CMD_TRAVEL_PIC_LEVEL_UP);
    }

    private static void SumAnew(Zone zone, MiniHero mini)
    {
        foreach (var parent in ParentsOf(zone, mini))
        {
            parent.SumAnew();
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TRAVEL_ADD_MSG)]
    private void Write(Role role, CSTravelAddMsg wish)
    {
        var mini = Find(role, wish.guid);
        // Only phrases of this type can be sent by a client; the notes on meals and levels come
        // from Thank. Somebody else must be there to read it.
        Refuse.Unless(world.Tables.Find<ResTextRandom>(wish.id)?.type == Phrase && mini.Card.affinitys.Count > 1);
        Note(role, mini, wish.id);
    }

    /// <summary>Adds to the guest book, and tells both parents.</summary>
    private void Note(Role writer, MiniHero mini, int phrase, params string[] words)
    {
        SCTravelMsg message = new() { guid = mini.Card.guid, id = phrase, rid = writer.Id, time = world.Now };
        message.args.AddRange(words);
        // A note on affinity goes into both books, any other into the general one only.
        List<SCTravelMsg>[] books = world.Tables.Find<ResTextRandom>(phrase)?.type == OfAffinity ? [mini.Card.msgs, mini.Card.aff_msgs] : [mini.Card.msgs];
        foreach (var book in books)
        {
            book.Add(message);
            // Drops the oldest beyond the limit: at 41 one goes, and below 40 Max keeps the count
            // from being negative.
            book.RemoveRange(0, Math.Max(0, book.Count - BookLength));
        }
        foreach (var parent in ParentsOf(writer.Zone, mini))
        {
            parent.Push(CS_CMD.SC_LOGIC_CMD_TRAVEL_MSG, new() { travelMsg = message });
        }
    }

    /// <summary>
    /// Kept for each parent apart; MiniHero.For sends it back as the time of last reading.
    /// </summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_TRAVEL_READ_MSG)]
    private void Read(Role role, CSTravelReadMsg book) => Find(role, book.guid).ReadAt[role.Id] = world.Now;

    /// <summary>Lets a couple have all its mini heroes together from now on.</summary>
    [Hears]
    private static void OnMarried(Married deed) => HeroesOf(deed.Role).ForEach(mini => Share(mini, deed.Spouse));

    /// <summary>Each stays with the parent whom it likes better, or else with the one who adopted it.</summary>
    [Hears]
    private void OnDivorced(Divorced deed)
    {
        foreach (var mini in HeroesOf(deed.Role).Where(mini => mini.AffinityOf(deed.Former) != null))
        {
            var (mine, theirs) = (mini.AffinityOf(deed.Role)!.affinity, mini.AffinityOf(deed.Former)!.affinity);
            // Names the one who goes. At 40 against 30 the former spouse leaves; at 30 against 30
            // the one who did not adopt it does.
            Leave(mine > theirs || (mine == theirs && mini.Card.buy_rid == deed.Role.Id) ? deed.Former : deed.Role, mini);
        }
        // The limit may be lower now. Each round counts again and moves out the latest that is at
        // home; those on the road are passed over, so more than the limit can remain until they
        // are back and moved.
        while (HeroesOf(deed.Role).FindAll(mini => mini.Card.active) is var living && living.Count > MostOf(deed.Role)
            && living.FindLast(mini => !mini.IsOut) is { } last)
        {
            SetActive(deed.Role.Zone, last, false);
        }
    }

    /// <summary>A parent goes, and takes along what is the parent's own: things from the bundle, and the gifts that still wait.</summary>
    private void Leave(Role parent, MiniHero mini)
    {
        var household = parent.Get<Household>();
        // Must happen now, because once the number is out of the household the command to collect
        // finds no mini hero and refuses. FindAll makes a copy, as Collect removes from the same
        // list.
        household.Gifts.FindAll(gift => gift.guid == mini.Card.guid).ForEach(gift => Collect(parent, mini, gift));
        // What it eats on the road is gone when it comes home.
        mini.Card.items.FindAll(item => item.rid == parent.Id && !(mini.IsOut && item == MealOf(mini)))
            .ForEach(item => HandBack(parent.Zone, mini, item));
        // The number and the affinity line go together, the reverse of Share.
        household.Heroes.Remove((int)mini.Card.guid);
        mini.Card.affinitys.RemoveAll(line => line.rid == parent.Id);
        // What the other parent packed is still there, and decides whether it can set off.
        Prepare(parent.Zone, mini);
        parent.SumAnew();
    }

    /// <summary>A resident who shares a mini hero answers a phrase with one.</summary>
    [ResidentHears(CS_CMD.SC_LOGIC_CMD_TRAVEL_MSG)]
    private void OnMessage(Role resident, SCPackageBody push)
    {
        var phrases = world.Tables.All<ResTextRandom>().Where(row => row.type == Phrase).ToArray();
        // Note pushes to the writer as well, so without the check of the id a resident would
        // answer itself. Notes on meals and levels are no phrases of this type and get no answer.
        if (push.travelMsg is { } message && message.rid != resident.Id && Array.Exists(phrases, row => row.ID == message.id))
        {
            // Asks by the same command as a client, so Write checks it too. The answer is the next
            // phrase in the table, and after the last the first: of three, index 2 gives (2 + 1) %
            // 3 = 0.
            world.Get<Residents>().Soon(resident, () => resident.Ask(
                CS_CMD.CS_LOGIC_CMD_TRAVEL_ADD_MSG,
                new()
                {
                    travelAddMsg = new()
                    {
                        guid = message.guid,
                        id = phrases[(Array.FindIndex(phrases, row => row.ID == message.id) + 1) % phrases.Length].ID
                    }
                }));
        }
    }
}
