/*
 * Runs hourly sales, each a Sale stored in the zone under its guild's id, or under 0 for all.
 * Queries, bids and the minute timer get it from Current, which begins a new one when it is due.
 * Each lot has a Turn appointed for its end, which TakeTurn carries out with Close. Bid goes
 * through Outbid, which pays the beaten bidder back, and may appoint one more Turn for the rival.
 * When the last lot closes, the members of a guild's sale get their shares by letter.
 */
namespace Server;

/// <summary>
/// Auctions: one for all, and one for each guild. A sale begins with each hour in which somebody is there. The highest bid is held, a beaten
/// one goes back at once, and lots and shares go by letter. A made-up rival outbids the first player on each lot, once.
/// </summary>
internal sealed class Auctions(World world) : Feature
{
    private const int Hour = 3600, ForAll = 0, GuildLots = 6, MostLots = 1000, PageSize = 24, RecordsKept = 30, RivalSeconds = 12, Activity = 439000,
        Others = 99;
    private const int WonLetter = 439001, ShareLetter = 439002;

    /// <summary>Kept under its guild's id.</summary>
    [Stored("auction")]
    private sealed class Sale
    {
        /// <summary>
        /// One Sale object serves sale after sale: Number changes with each, while Version only
        /// rises, with a new sale, a new member, a bid or a closed lot.
        /// </summary>
        public int Guild, Number, Began, Version;
        public List<Offer> Lots = [];

        /// <summary>The members who share the proceeds.</summary>
        public List<long> Members = [];

        public List<SCGuildSaleRecord> Records = [];
    }

    private sealed class Offer
    {
        /// <summary>
        /// End is a point in world time, and Price is the bid now held, 0 before the first.
        /// </summary>
        public int Item, End, Price;
        public long Bidder;
        public bool IsOver, HasRival;
    }

    /// <summary>
    /// Number tells a turn of an earlier sale from one of the present sale, as both find the same
    /// Sale by its guild.
    /// </summary>
    [Stored("auction-turn")]
    private sealed record Turn(int Guild, int Number, int Place, bool IsRivals);

    public override void Start(Zone zone) => world.Every(TimeSpan.FromMinutes(1), () => zone.Online.ForEach(role => OpenFor(role, null)));

    /// <summary>
    /// Sale 7 and place 12 give 7012. This is unique as long as places stay below MostLots.
    /// </summary>
    private static long GuidOf(Sale sale, int place) => ((long)sale.Number * MostLots) + place;

    private static SCGuildSaleReqRecordsAck RecordsOf(Sale? sale)
    {
        SCGuildSaleReqRecordsAck answer = new();
        answer.records.AddRange(sale?.Records ?? []);
        return answer;
    }

    private ResItem ItemOf(Offer lot) => world.Tables.Find<ResItem>(lot.Item) ?? new();

    private int GuildOf(Role role)
    {
        // The question is a deed that a listener fills in while it is told. A result of 0 means no
        // guild, which is also the key of the sale for all.
        GuildAsked question = new(role);
        world.Tell(question);
        return question.Guild;
    }

    /// <summary>Who is there while it runs has a share in it, also if he comes later than the first member.</summary>
    private Sale? GuildSaleOf(Role role, int? newLots = null)
    {
        var sale = GuildOf(role) is not ForAll and var guild ? Current(role.Zone, guild, newLots) : null;
        if (sale?.Members.Contains(role.Id) == false)
        {
            sale.Members.Add(role.Id);
            sale.Version++;
        }
        return sale;
    }

    /// <summary>
    /// The end is sent as seconds left, taken from the first lot because a guild's lots end
    /// together. The sale must have at least one lot.
    /// </summary>
    private static SCGuildSaleQueryData Describe(Sale sale, long role, int now) => new()
    {
        sale_id = sale.Number,
        end_time = sale.Lots[0].End - now,
        items = { sale.Lots.Select(lot => new SCGuildSaleQueryItemData { item_id = lot.Item, price = lot.Price, rid = lot.Bidder, sell_out = lot.IsOver }) },
        role_count = sale.Members.Count,

        // Who would share with nobody would only get back what he has paid.
        is_involve = sale.Members.Count > 1 && sale.Members.Contains(role),
    };

    private List<Role> Audience(Zone zone, int guild) => zone.Listeners.FindAll(role => guild == ForAll || GuildOf(role) == guild);

    [Gm("auction", "ends the auctions and begins new ones; that for all with so many lots, or one of each kind")]
    private void OpenByCommand(Role role, int lots = 0) => OpenFor(role, Math.Clamp(lots, 0, MostLots));

    /// <summary>
    /// Null begins a sale only where one is due; a number, even 0, forces new ones.
    /// </summary>
    private void OpenFor(Role role, int? newLots)
    {
        Current(role.Zone, ForAll, newLots);
        GuildSaleOf(role, newLots);
    }

    /// <summary>This hour's sale of a guild, or the one for all; it begins now if it hasn't.</summary>
    private Sale Current(Zone zone, int guild, int? newLots = null)
    {
        var sale = zone.Find<Sale>(guild) ?? zone.Put(guild, new Sale { Guild = guild });
        // Whole hours are compared, not the time passed: a sale begun at 7300 is in hour 2 and is
        // due for a successor from 10800 on. A sale with an open lot is never replaced here,
        // however old.
        if (newLots == null && (sale.Began / Hour == world.Now / Hour || sale.Lots.Exists(lot => !lot.IsOver)))
        {
            return sale;
        }
        // Only a forced start finds open lots here. They must close before the lots and members
        // are replaced, or the bidders and sharers would be lost.
        sale.Lots.FindAll(lot => !lot.IsOver).ForEach(lot => Close(zone, sale, lot));
        var (goods, audience) = (Array.FindAll(world.Tables.All<ResItem>(), item => item.saleMinPrice > 0), Audience(zone, guild));
        (sale.Number, sale.Began, sale.Version) = (zone.NextId("sales"), world.Now, sale.Version + 1);
        sale.Members = guild == ForAll ? [] : audience.FindAll(role => role.IsOnline).ConvertAll(role => role.Id);

        // The lots for all end one after the other, a guild's together.
        var count = guild == ForAll ? newLots > 0 ? newLots.Value : goods.Length : Math.Min(GuildLots, goods.Length);
        // The sale's number moves the start through the goods: with 40 goods, sale 7 begins at 42
        // % 40 = 2. Four lots for all would end after 900, 1800, 2700 and 3600 seconds; a guild's
        // lots end after half an hour.
        sale.Lots = [.. Enumerable.Range(0, count).Select(i => new Offer
        {
            Item = goods[((sale.Number * GuildLots) + i) % goods.Length].ID,
            End = world.Now + (guild == ForAll ? (i + 1) * Hour / count : Hour / 2),
        })];
        foreach (var (place, lot) in sale.Lots.Index())
        {
            zone.Appoint(lot.End, new Turn(guild, sale.Number, place, false), GuidOf(sale, place));
        }
        audience.ForEach(role => role.Push(guild == ForAll ? CS_CMD.SC_LOGIC_CMD_CROSS_SALE_START : CS_CMD.SC_LOGIC_CMD_GUILD_SALE_START, new()));
        return sale;
    }

    private Answer Bid(Role role, Sale? sale, long place, int price)
    {
        // The place is worked out from what the client sent, so it may lie outside the list. It is
        // tested as a long, before the cast.
        Refuse.If(sale == null || place < 0 || place >= sale.Lots.Count, CS_ERRNO.ERRNO_GUILD_SALE_END);
        var lot = sale.Lots[(int)place];
        var item = ItemOf(lot);
        Refuse.If(lot.IsOver || world.Now >= lot.End, CS_ERRNO.ERRNO_GUILD_SALE_SELL_OUT);
        Refuse.If(price <= lot.Price || price < item.saleMinPrice, CS_ERRNO.ERRNO_GUILD_SALE_PRICE_LOW);
        Refuse.If(price > item.saleMaxPrice, CS_ERRNO.ERRNO_GUILD_SALE_PRICE_ERROR);
        // The held bid goes back before the new one is taken, so a player who raises his own bid
        // from 100 to 150 needs only 50 more.
        Outbid(role.Zone, sale, lot, role.Id, price);
        role.Take(Items.Diamonds, price);
        if (price == item.saleMaxPrice)
        {
            // Nobody can bid above the highest price, so the lot is sold at once.
            Close(role.Zone, sale, lot);
        }
        else if (!lot.HasRival && world.Now + (2 * RivalSeconds) < lot.End)
        {
            // Set when the turn is appointed, so a lot gets one rival at most. The check above
            // leaves more than RivalSeconds after his bid for an answer.
            lot.HasRival = true;
            // The minus sign gives this turn a key apart from that of the same lot's end.
            role.Zone.Appoint(world.Now + RivalSeconds, new Turn(sale.Guild, sale.Number, (int)place, true), -GuidOf(sale, (int)place));
        }
        return Answer.Done;
    }

    private void Outbid(Zone zone, Sale sale, Offer lot, long bidder, int price)
    {
        var beaten = zone.FindRole(lot.Bidder);
        // This needs the old price, so it comes before the lot is changed. If FindRole finds
        // nobody, nothing is paid back.
        beaten?.Give(Items.Diamonds, lot.Price);
        // Who raises his own bid gets his diamonds back too, but no notice that he was beaten.
        if (lot.Bidder != bidder)
        {
            SCGuildSaleFailedNotice notice = new() { item_id = lot.Item, price = lot.Price, new_price = price, sell_out = price == ItemOf(lot).saleMaxPrice };
            beaten?.Push(
                sale.Guild == ForAll ? CS_CMD.SC_LOGIC_CMD_CROSS_SALE_FAILED_NOTICE : CS_CMD.SC_LOGIC_CMD_GUILD_SALE_FAILED_NOTICE,
                sale.Guild == ForAll ? new() { crossSaleFailedNotice = notice } : new() { guildSaleFailedNotice = notice });
        }
        (lot.Bidder, lot.Price, sale.Version) = (bidder, price, sale.Version + 1);
    }

    private void Close(Zone zone, Sale sale, Offer lot)
    {
        (lot.IsOver, sale.Version) = (true, sale.Version + 1);
        // The newest record comes first and the oldest beyond 30 drops out. A lot that is closed
        // late is still dated at its end, and one without bids is recorded at price 0.
        sale.Records = [new() { act_id = Activity, time = Math.Min(world.Now, lot.End), item_id = lot.Item, price = lot.Price },
            .. sale.Records.Take(RecordsKept - 1)];
        if (zone.FindRole(lot.Bidder) is { } winner)
        {
            world.Get<Mail>().Send(winner, WonLetter, [ItemOf(lot).name, lot.Price], [(lot.Item, 1)]);
        }
        // The lot was marked as over above, so this asks about the others; only the last one to
        // close goes on to the shares.
        if (sale.Lots.Exists(other => !other.IsOver))
        {
            return;
        }
        // The sale for all has no members, so it pays no shares.
        foreach (var member in sale.Members.Select(zone.FindRole).OfType<Role>())
        {
            if (Describe(sale, member.Id, world.Now).Share() is > 0 and var share)
            {
                world.Get<Mail>().Send(member, ShareLetter, [], [(Items.Diamonds, share)]);
            }
        }
        Audience(zone, sale.Guild)
            .ForEach(role => role.Push(sale.Guild == ForAll ? CS_CMD.SC_LOGIC_CMD_CROSS_SALE_END : CS_CMD.SC_LOGIC_CMD_GUILD_SALE_END, new()));
    }

    [Due]
    private void TakeTurn(Zone zone, Turn turn)
    {
        // A turn can outlive its lot, by a sale at the highest price or a forced new sale, and
        // then does nothing. The number is compared before Place is used, as the new list may be
        // shorter.
        if (zone.Find<Sale>(turn.Guild) is not { } sale || sale.Number != turn.Number || sale.Lots[turn.Place] is not { IsOver: false } lot)
        {
            return;
        }
        if (!turn.IsRivals)
        {
            Close(zone, sale, lot);
        }
        else if (ItemOf(lot) is var item && lot.Price + Math.Max(item.saleMinPrice / 20, 1) is var price && price <= item.saleMinPrice * 5 / 4)
        {
            // The rival adds a twentieth of the lowest price, at least 1, and stops at five
            // quarters of it. With a lowest price of 400 he answers 480 with 500, but leaves 481
            // alone. He pays nothing.
            Outbid(zone, sale, lot, SCGuildSaleQueryData.MadeUpBidder, price);
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_SALE_QUERY)]
    private Answer ListGuilds(Role role)
    {
        // Asking can itself begin the sale or add the asker to its members. A sale without lots
        // also ends here, which Describe relies on.
        if (GuildSaleOf(role) is not { } sale || sale.Lots.TrueForAll(lot => lot.IsOver))
        {
            return new SCPackageBody();
        }
        return new SCPackageBody { guildSaleQueryAck = new() { version = sale.Version, datas = { Describe(sale, role.Id, world.Now) } } };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CROSS_SALE_QUERY)]
    private Answer List(Role role, CSCrossSaleQuery request)
    {
        var sale = Current(role.Zone, ForAll);
        var open = sale.Lots.Index().Where(entry => !entry.Item.IsOver).ToList();
        SCCrossSaleQueryAck answer = new();
        // A negative kind asks for a page of each type that is open, besides 0 and Others. Kind 0
        // takes in lots of every type.
        foreach (var kind in request.kind >= 0 ? [request.kind] : open.Select(entry => ItemOf(entry.Item).saleType).Append(0).Append(Others).Distinct())
        {
            var lots = open.FindAll(entry => kind == 0 || ItemOf(entry.Item).saleType == kind);
            SCCrossSaleQueryAckKind page = new()
            {
                kind = kind,
                version = sale.Version,
                start = Math.Clamp(request.start, 1, Math.Max(lots.Count - PageSize + 1, 1))
            };
            // Start counts from 1 and is held back so that the last page is full: with 30 lots, a
            // start of 25 becomes 7. The index is the place in the whole sale, not in this page,
            // so the guid leads Bid to the right lot.
            page.datas.AddRange(lots.Skip(page.start - 1).Take(PageSize).Select(entry => new SCCrossSaleQueryData
            {
                guid = GuidOf(sale, entry.Index),
                end_time = entry.Item.End - world.Now,
                item_id = entry.Item.Item,
                price = entry.Item.Price,
                rid = entry.Item.Bidder,
            }));
            answer.kinds.Add(page);
        }
        return new SCPackageBody { crossSaleQueryAck = answer };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_SALE_BUY)]
    private Answer BidInGuild(Role role, CSGuildSaleBuy request) =>
        Bid(role, GuildSaleOf(role) is { } sale && sale.Number == request.sale_id ? sale : null, request.index - 1L, request.price);

    [Answers(CS_CMD.CS_LOGIC_CMD_CROSS_SALE_BUY)]
    private Answer BidAmongAll(Role role, CSCrossSaleBuy request)
    {
        var sale = Current(role.Zone, ForAll);
        // A guid from an earlier sale falls outside the list: 7012 in sale 8 gives -988, which Bid
        // refuses as ended.
        return Bid(role, sale, request.guid - GuidOf(sale, 0), request.price);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_SALE_REQ_RECORDS)]
    private Answer GuildsRecords(Role role) => new SCPackageBody { guildSaleReqRecordsAck = RecordsOf(GuildSaleOf(role)) };

    [Answers(CS_CMD.CS_LOGIC_CMD_CROSS_SALE_REQ_RECORDS)]
    private static Answer Records(Role role) => new SCPackageBody { crossSaleReqRecordsAck = RecordsOf(role.Zone.Find<Sale>(ForAll)) };
}
