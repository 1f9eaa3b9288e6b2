namespace Server;

/// <summary>
/// The journeys. A mini hero that lives in the house and has food sets off after a while, eats one meal on the road, and comes back with gifts
/// for the parent who packed it. It does so until the food is gone, also while its parents are away.
/// </summary>
internal sealed partial class MiniHeroes
{
    private const int FirstJourneyConstant = 430901, PaceConstant = 430902, AffinityGifts = 1, NewLevelPhrase = 430942, MealPhrase = 430941;

    [Stored("mini-departure")]
    private sealed record Departure(int Hero);

    [Stored("mini-homecoming")]
    private sealed record Homecoming(int Hero, long Packer);

    /// <summary>Sets the hour at which it leaves, if it can.</summary>
    private void Prepare(Zone zone, MiniHero mini)
    {
        var number = (int)mini.Card.guid;
        if (mini.IsOut || !mini.Card.active || MealOf(mini) == null)
        {
            zone.Cancel<Departure>(number);
        }
        else if (world.Tables.Find<ResTravelMonster>(mini.Card.id) is { } row)
        {
            zone.Appoint(world.Now + world.Chance.Next(row.stay_downtime, row.stay_uptime + 1), new Departure(number), number);
        }
    }

    private SCTravelItem? MealOf(MiniHero mini) => mini.Card.items.Find(item => TypeOf(item.id) == ITEM_TYPE.TYPE_TravelFood);

    private int ReachOf(MiniHero mini) => (world.Tables.Find<ResTravelMonster>(mini.Card.id)?.distance ?? 0) + mini.Card.items.Sum(item => item.distance);

    [Due]
    private void SetOff(Zone zone, Departure what)
    {
        if (zone.Find<MiniHero>(what.Hero) is not { IsOut: false } mini || MealOf(mini) is not { } meal)
        {
            return;
        }
        var discount = Math.Min(mini.Card.items.Sum(item => world.Tables.Find<ResTravelStore>(item.id)?.time_discount ?? 0), 80);
        var seconds = mini.Journeys++ == 0 ? (int)world.Constant(FirstJourneyConstant)
            : (int)(ReachOf(mini) * world.Constant(PaceConstant) * (100 - discount) / 100);
        mini.Card.action = new() { is_out = true, start_time = world.Now, end_time = world.Now + seconds };
        zone.Appoint(world.Now + seconds, new Homecoming(what.Hero, meal.rid), what.Hero);
        Tell(zone, mini, CS_CMD.SC_LOGIC_CMD_TRAVEL_CARD_ACTION);
    }

    [Due]
    private void ComeHome(Zone zone, Homecoming what)
    {
        if (zone.Find<MiniHero>(what.Hero) is not { IsOut: true } mini || ParentsOf(zone, mini).ToList() is not [var first, ..] parents)
        {
            return;
        }
        var packer = parents.Find(parent => parent.Id == what.Packer);
        var (owner, gift) = (packer ?? first, Draw(packer ?? first, mini));
        if (mini.Card.items.Find(item => item.rid == what.Packer && TypeOf(item.id) == ITEM_TYPE.TYPE_TravelFood) is { } meal)
        {
            mini.Card.items.Remove(meal);
            // Who packed it may have left since.
            if (packer != null)
            {
                Thank(packer, mini, meal, gift);
            }
        }
        owner.Push(CS_CMD.SC_LOGIC_CMD_TRAVEL_REWARDS_INFO, new() { travelRewards = gift });
        mini.Card.action = new();
        Prepare(zone, mini);
        Tell(zone, mini, CS_CMD.SC_LOGIC_CMD_TRAVEL_CARD_ACTION);
    }

    /// <summary>Draws what a mini hero brings from one of the cities that it can reach. It keeps that for the parent.</summary>
    private SCTravelRewards Draw(Role owner, MiniHero mini)
    {
        const int PictureChance = 85;
        var (reach, gifts) = (ReachOf(mini), owner.Get<Household>().Gifts);
        var region = world.Tables.Find<ResTravelRegion>(world.Tables.Find<ResTravelMonster>(mini.Card.id)?.regionID ?? 0).OrRefuse();
        // The farther, the likelier: that is why it got so much to eat.
        var reached = region.city.TakeWhile((city, place) => place == 0 || city.distance <= reach)
            .Select((city, place) => (City: city, Weight: place + 1)).ToList();
        var seen = world.Chance.Pick(reached, choice => choice.Weight).City;
        SCTravelRewards gift = new()
        {
            guid = mini.Card.guid,
            // By this it is collected, so no two are the same.
            time = Math.Max(world.Now, gifts.Select(other => other.time + 1).DefaultIfEmpty().Max()),
            pic = world.Chance.Next(100) < PictureChance && PicturesIn(seen.picture_lib) is { Count: > 0 } pictures
                ? world.Chance.Pick(pictures, line => line.rate).id : 0,
        };
        gift.items.AddRange(Lot.Merge([DrawFrom(seen.random_ID), DrawFrom(region.regionreward_lib)]).Select(lot => lot.ToItem()));
        gifts.Add(gift);
        return gift;
    }

    /// <summary>Food goes to the heart. With each level of affinity the parent gets a present, together with the next gifts.</summary>
    private void Thank(Role parent, MiniHero mini, SCTravelItem meal, SCTravelRewards gift)
    {
        var (line, row) = (mini.AffinityOf(parent)!, world.Tables.Find<ResTravelStore>(meal.id));
        var before = LevelOfAffinity(line.affinity);
        line.affinity += row?.affinity ?? 0;
        Note(parent, mini, MealPhrase, mini.Card.name ?? "", world.Tables.Find<ResItem>(meal.id)?.name ?? "");
        for (var level = before + 1; level <= LevelOfAffinity(line.affinity); level++)
        {
            Note(parent, mini, NewLevelPhrase, mini.Card.name ?? "", $"{level}");
            if (Array.Find(world.Tables.All<ResTravelReward>(), row => row.ID.type == AffinityGifts && row.ID.level == level) is { } reward)
            {
                gift.items.AddRange(world.Tables.Find<RateDrop>(reward.gift_lib).OrRefuse().items.Select(item => new CSItem(item.id, item.num)));
            }
        }
    }

    private int LevelOfAffinity(int affinity)
    {
        var rows = world.Tables.All<ResAffinity>();
        return rows.TakeWhile(row => (affinity -= row.exp) >= 0).Count();
    }

    private Lot DrawFrom(int library) =>
        world.Tables.Find<RateDrop>(library) is { items.Count: > 0 } row && world.Chance.Pick(row.items, line => line.rate) is var line ? new(line.id, line.num)
            : new(0, 0);

    /// <summary>All pictures of a library, with those of the libraries in it.</summary>
    private List<RateDropItem> PicturesIn(int library, int depth = 0) => depth > 4 ? [] :
    [
        .. world.Tables.Find<RateDrop>(library)?.items.SelectMany(line =>
            world.Tables.Find<RateDrop>(line.id) == null ? [line] : PicturesIn(line.id, depth + 1)) ?? [],
    ];

    [Answers(CS_CMD.CS_LOGIC_CMD_TRAVEL_REWARDS_GET)]
    private void Collect(Role role, CSTravelGetRewards wish)
    {
        var mini = Find(role, wish.guid);
        Collect(role, mini,
            role.Get<Household>().Gifts.Find(gift => (gift.guid, gift.time) == (wish.guid, wish.time)).OrRefuse(CS_ERRNO.ERRNO_TRAVEL_NO_REWARD));
        Tell(role.Zone, mini, CS_CMD.SC_LOGIC_CMD_TRAVEL_REWARDS_GET);
        SumAnew(role.Zone, mini);
    }

    /// <summary>Things go to the bag; pictures and their pieces stay with the mini hero.</summary>
    private void Collect(Role role, MiniHero mini, SCTravelRewards gift)
    {
        role.Get<Household>().Gifts.Remove(gift);
        var pieces = gift.items.ToLookup(item => Array.Exists(world.Tables.All<ResPicture>(), picture => picture.cost_id == item.id));
        foreach (var item in pieces[true])
        {
            mini.AddPieces(item.id, item.num);
        }
        role.Give(pieces[false].Select(item => new Lot(item.id, item.num)));
        if (world.Tables.Find<ResPicture>(gift.pic) is { } picture)
        {
            mini.AddPicture(picture);
        }
    }

    [Gm("journey", "sends the hero's mini heroes off at once, or home if they are on the road")]
    private void Hurry(Role role)
    {
        foreach (var mini in HeroesOf(role))
        {
            var number = (int)mini.Card.guid;
            if (mini.IsOut)
            {
                role.Zone.Appoint(world.Now, new Homecoming(number, MealOf(mini)?.rid ?? role.Id), number);
            }
            else if (mini.Card.active && MealOf(mini) != null)
            {
                role.Zone.Appoint(world.Now, new Departure(number), number);
            }
        }
    }
}
