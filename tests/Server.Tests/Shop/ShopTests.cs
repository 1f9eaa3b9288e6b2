/*
 * Checks all that is bought: the mall, the daily treasures, orders for real purchases, stage
 * investments, and the two kinds of auction. The tests mostly read a purse or an offer, send
 * requests through Peer, and compare the balance afterwards, so that nothing is paid, lost or
 * delivered twice. The auctions are settled by the clock, so the server must be skipped ahead
 * before the purses and letters are read.
 */
namespace Server.Tests;

public sealed class ShopTests
{
    /// <summary>
    /// Zero, a negative count and one that would overflow when multiplied by a price come first;
    /// the other rows are refused even for small counts.
    /// </summary>
    [Theory]
    [InlineData(980002, 0)]
    [InlineData(980002, -5)]
    [InlineData(980001, long.MaxValue)]
    [InlineData(439001, 6)]
    [InlineData(439212, 1)]
    [InlineData(980003, 2)]
    public void What_is_out_of_bounds_is_not_sold(int row, long count)
    {
        using var server = new TestServer();
        Assert.NotEqual(CS_ERRNO.COMMON_SUCCESS,
            server.Join(hero: StagedHero.Veteran).Try(CS_CMD.CS_LOGIC_CMD_MALL_BUY, new() { mallBuyReq = new() { mall_id = row, item_num = count } }));
    }

    /// <summary>
    /// The price is rounded up, 2500 to 3, but 2000 must stay 2. As 0.001f is slightly more than
    /// 0.001, a plain ceiling of the exact product would give 3, and 101 for 100000.
    /// </summary>
    [Theory]
    [InlineData(2000, 2)]
    [InlineData(2500, 3)]
    [InlineData(3000, 3)]
    [InlineData(100000, 100)]
    public void Missing_gold_costs_whole_diamonds_and_no_more(int missing, int diamonds) =>
        Assert.Equal(diamonds, new tarvo_resource.ResMall { value = 1, changecons = 0.001f }.PriceOf(missing));

    [Fact]
    public void A_treasure_tells_how_many_of_it_the_day_still_has()
    {
        using var server = new TestServer();
        var player = server.Join(hero: StagedHero.Veteran);
        var treasure = Offer();
        player.Do(CS_CMD.CS_LOGIC_CMD_MIBAO_BUY, new() { shenmiMall = new() { index = treasure.index, buy_num = 1 } });
        // The first number is from the offer read before the purchase, the second from a new
        // request, so the stock has gone from 2 to 1.
        Assert.Equal((2, 1), (treasure.item_num, Offer().item_num));

        shenmiINfo Offer() => player.Do(CS_CMD.CS_LOGIC_CMD_MIBAO_INFO).shenmiMallInfo.shenmi_info[0];
    }

    [Fact]
    public void Nothing_is_free() => Assert.DoesNotContain(TestServer.Tables.All<tarvo_resource.ResMall>(), row => row.PriceOf(1) <= 0);

    [Fact]
    public void An_order_is_delivered_once_also_when_the_server_dies_and_only_to_its_owner()
    {
        // The world must be on disk, or nothing would outlive the killed server.
        using var server = new TestServer(isOnDisk: true);
        var order = server.Join().With(role => new login.CSLoginOrderReq { uid = role.Info.Account, rid = role.Id, product = 1002 });
        // Joins anew on each call, because the connection from before the restart is of no use
        // after it. The order is the test's own object and keeps its number through the restart.
        int Serve(bool isPaid) => server.Join().With(role => role.World.Get<Till>().Serve(order, isPaid).order_id);
        // The unpaid call opens the order and gives its number. The paid calls repeat that number,
        // and by it the second one, after the restart, is known as delivered: 300 diamonds, not
        // 600.
        order.order_id = Serve(false);
        Serve(true);
        server.Restart(isKilled: true);
        Serve(true);
        Assert.Equal(300, server.Join().Count(Items.Diamonds));

        // The same order under another account must be refused, even unpaid.
        order.uid++;
        server.Join().With(role => { Assert.Throws<Refusal>(() => role.World.Get<Till>().Serve(order, false)); });
    }

    [Fact]
    public void Who_has_made_his_first_purchase_undone_gets_the_first_gift_again()
    {
        const int Purse = 1002, KingsCard = 10001, Coupon = 439300;
        using var server = new TestServer();
        var hero = server.Join();
        var gift = TestServer.Tables.Find<tarvo_resource.DiamondInfo>(KingsCard)!.gifts_id;
        hero.Gm($"item {Coupon} 1");
        hero.Gm($"buy_diamond {Purse}");
        // The second purchase brings no further gift, so the count stays at 1 until the coupon
        // makes the next purchase a first one again.
        hero.Gm($"buy_diamond {Purse}");
        Assert.Equal(1, hero.Count(gift));
        hero.Do(CS_CMD.CS_LOGIC_CMD_DIAMOND_FCHARGE_RESET_COUPON, new() { useFchargeResetCoupon = new() { item_id = Coupon } });
        hero.Gm($"buy_diamond {Purse}");
        Assert.Equal(2, hero.Count(gift));
    }

    [Fact]
    public void A_stage_pays_only_what_is_reached_and_only_once()
    {
        using var server = new TestServer();
        var hero = server.Join(hero: StagedHero.Adept);
        CS_ERRNO Buy(int stage) => hero.Try(CS_CMD.CS_LOGIC_CMD_PVX_INVEST_REQ, new() { pvxInvestReq = new() { type = 1, stage = stage } });
        // Goal 0 stands for the reward that closes the whole stage; the other numbers are its
        // single goals.
        CS_ERRNO Pick(int goal) =>
            hero.Try(CS_CMD.CS_LOGIC_CMD_PVX_INVEST_REWARD_PICK,
                new() { pvxInvestRewardPick = new() { type = 1, stage = 1, id = goal, is_pick_complete_reward = goal == 0 } });

        Assert.Equal(CS_ERRNO.ERROR_PVX_INVEST_STAGE_NOT_INVEST, Pick(1));
        Assert.Equal([CS_ERRNO.COMMON_SUCCESS, CS_ERRNO.ERROR_PVX_INVEST_ALREADY_INVESTED, CS_ERRNO.ERROR_PVX_INVEST_TASK_NOT_FINISH],
            [Buy(1), Buy(1), Buy(2)]);
        // The calls run in this order and depend on it: goal 1 is paid once, goal 2 is not reached
        // yet, and the closing reward waits until the goals have been picked.
        Assert.Equal(
            [CS_ERRNO.COMMON_SUCCESS, CS_ERRNO.ERROR_PVX_INVEST_REWARD_IS_PICKED, CS_ERRNO.ERROR_PVX_INVEST_TASK_NOT_FINISH,
                CS_ERRNO.ERROR_PVX_INVEST_REWARD_NOT_PICK],
            [Pick(1), Pick(1), Pick(2), Pick(0)]);
        // The kills and the finished task are what goals 2 and 3 still lack. With them picked, the
        // closing reward is paid and stage 2 can be bought, which was refused before.
        hero.With(role => role.World.Tell(new Killed(role, 417101, 100)));
        hero.Gm("task 3900112");
        Assert.All([Pick(2), Pick(3), Pick(0), Buy(2)], answer => Assert.Equal(CS_ERRNO.COMMON_SUCCESS, answer));
        Assert.Equal(CS_ERRNO.ERROR_PVX_INVEST_REWARD_IS_PICKED, Pick(0));
    }

    [Fact]
    public void Two_bidders_neither_lose_nor_make_a_diamond()
    {
        using var server = new TestServer();
        var (first, second) = (server.Join("Cao Cao", StagedHero.Adept), server.Join("Liu Bei", StagedHero.Adept));
        var lot = first.Do(CS_CMD.CS_LOGIC_CMD_CROSS_SALE_QUERY, new() { crossSaleQuery = new() { start = 1 } }).crossSaleQueryAck!.kinds[0].datas[0];
        // One purse serves for both bidders in the check below, as both are the same staged hero
        // and start with equal diamonds.
        var (item, purse) = (TestServer.Tables.Find<tarvo_resource.ResItem>(lot.item_id)!, first.Count(Items.Diamonds));
        CS_ERRNO Bid(Peer bidder, int price) =>
            bidder.Try(CS_CMD.CS_LOGIC_CMD_CROSS_SALE_BUY, new() { crossSaleBuy = new() { guid = lot.guid, price = price } });

        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Bid(first, item.saleMinPrice));
        // An equal price does not outbid. The highest price ends the sale at once, so the next bid
        // finds the lot sold out.
        Assert.Equal(CS_ERRNO.ERRNO_GUILD_SALE_PRICE_LOW, Bid(second, item.saleMinPrice));
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Bid(second, item.saleMaxPrice));
        Assert.Equal(CS_ERRNO.ERRNO_GUILD_SALE_SELL_OUT, Bid(first, item.saleMaxPrice));
        server.Skip(TimeSpan.FromHours(2));
        // The first bidder has all his diamonds back, and the second has paid his price once. The
        // item itself comes to him by letter.
        Assert.Equal((purse, purse - item.saleMaxPrice), (first.Count(Items.Diamonds), second.Count(Items.Diamonds)));
        Assert.Single(second.Do(CS_CMD.CS_LOGIC_CMD_MAIL_INFOS).MailInfoRsp!.mails, letter => letter.rewarditems.Exists(line => line.id == item.ID));
    }

    [Theory]
    [InlineData("alone")]
    [InlineData("with one who comes later")]
    [InlineData("outdone by the rival")]
    public void A_guild_auction_pays_each_the_share_that_it_has_shown(string how)
    {
        using var server = new TestServer();
        var first = server.Join("Cao Cao", StagedHero.Veteran);
        // In the cases with two members, the second comes into the guild an hour after the first.
        server.Skip(TimeSpan.FromHours(1));
        var members = how == "alone" ? [first] : new[] { first, server.Join("Xu Shu", StagedHero.Adept) };
        if (members.Length > 1)
        {
            members[1].Do(CS_CMD.CS_LOGIC_CMD_GUILD_APPLY, new() { guildApplyReq = new() { gid = first.With(Guilds.IdOf) } });
            first.Do(CS_CMD.CS_LOGIC_CMD_GUILD_ACCEPT, new() { guildAcceptReq = new() { rid = members[1].Id } });
        }
        tarvo.SCGuildSaleQueryData Look(Peer member) => member.Do(CS_CMD.CS_LOGIC_CMD_GUILD_SALE_QUERY).guildSaleQueryAck.datas[0];
        // Each member looks at the sale before anything is bought, so the query has been made by
        // all of them when the bid comes.
        Array.ForEach(members, member => Look(member));
        var sale = Look(first);
        var item = TestServer.Tables.Find<tarvo_resource.ResItem>(sale.items[0].item_id)!;
        first.Do(CS_CMD.CS_LOGIC_CMD_GUILD_SALE_BUY, new()
        {
            guildSaleBuy = new() { sale_id = sale.sale_id, index = 1, item_id = item.ID, price = how.StartsWith("out") ? item.saleMinPrice : item.saleMaxPrice },
        });
        server.Skip(TimeSpan.FromMinutes(1));
        var shares = members.Select(member => Look(member).Share()).ToList();
        server.Skip(TimeSpan.FromHours(1));
        Assert.All(shares, share => Assert.Equal(how.StartsWith("with") ? item.saleMaxPrice / 2 : 0, share));
        Assert.Equal(shares, members.Select(member => member.Do(CS_CMD.CS_LOGIC_CMD_MAIL_INFOS).MailInfoRsp!.mails
            .SelectMany(letter => letter.rewarditems).Where(line => line.id == Items.Diamonds).Sum(line => (long)line.num)));
    }
}
