namespace Server.Tests;

public sealed class BagTests : IDisposable
{
    private const int Gold = Items.Gold, Bun = 100201, Coins = 100211, Tea = 414006, Feather = 101412, Horn = 20001, Ore = 414101, Iron = 414102;
    private const int Bundle = 414301, Surprise = 414311, Hamper = 414321, Brocade = 414314, Spoils = 414331, Duck = 100202, Ducks = 439109;
    private const int Welcome = 414900, Bargain = 414901, Favour = 414902, SlowGift = 414903;

    private readonly TestServer _server = new(isOnDisk: true);
    private Peer _player;

    public BagTests() => _player = _server.Join();

    public void Dispose() => _server.Dispose();

    [Theory]
    // What is owned, the request, and what is owned afterwards.
    [InlineData(Coins, 3, "open", Coins, 2, 0, new[] { Coins, 1, Gold, 4000 })]
    [InlineData(Ducks, 3, "use", Ducks, 2, 0, new[] { Ducks, 1, Duck, 12 })]
    [InlineData(Feather, 1, "use", Feather, 1, 0, new[] { Feather, 0 })]
    [InlineData(Bundle, 2, "open", Bundle, 2, 0, new[] { Bundle, 0, Bun, 10, Feather, 6 })]
    [InlineData(Hamper, 2, "open", Hamper, 2, Bun, new[] { Hamper, 0, Bun, 12, Duck, 0 })]
    [InlineData(Ore, 10, "compose", Iron, 0, 0, new[] { Ore, 7, Iron, 1, Gold, 1980 })]
    [InlineData(Ore, 10, "compose", Iron, 2, 1, new[] { Ore, 4, Iron, 2, Gold, 1960 })]
    [InlineData(Ore, 10, "compose", Iron, 0, 1, new[] { Ore, 1, Iron, 3, Gold, 1940 })]
    [InlineData(Bun, 5, "sell", Bun, 2, 3, new[] { Bun, 0, Gold, 2100 })]
    public void Request_changes_counts_for_good(int owned, int count, string verb, int id, int num, int more, int[] after)
    {
        _player.Gm($"item {owned} {count}");
        var seen = List();
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Ask(verb, id, num, more));
        _player.Heard(CS_CMD.CS_LOGIC_CMD_BAG_CHANGE_PUSH).SelectMany(push => push.bagChangePush.items).ToList().ForEach(entry => seen[entry.id] = entry.num);
        _server.Restart(isKilled: true);
        _player = _server.Join();
        var stored = List();
        Assert.All(after.Chunk(2), pair => Assert.Equal((pair[1], pair[1]), (seen.GetValueOrDefault(pair[0]), stored.GetValueOrDefault(pair[0]))));
    }

    [Theory]
    [InlineData(Bun, 1, "use", Bun, 0, 0, CS_ERRNO.COMMON_UNDEFINED)]
    [InlineData(Bun, 1, "use", Bun, -1, 0, CS_ERRNO.COMMON_UNDEFINED)]
    [InlineData(Bun, 1, "use", Bun, 2, 0, CS_ERRNO.ERRNO_ITEM_LESS)]
    [InlineData(Duck, 1, "use", Duck, 1, 0, CS_ERRNO.ERRNO_LEVEL_LESS)]
    [InlineData(Ore, 1, "use", Ore, 1, 0, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH)]
    [InlineData(Ducks, 400_000_000, "use", Ducks, 400_000_000, 0, CS_ERRNO.ERRNO_TOO_MANY_ITEMS)]
    [InlineData(Bun, 1, "open", Bun, 1, 0, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH)]
    [InlineData(Hamper, 1, "open", Hamper, 1, Horn, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH)]
    [InlineData(Ore, 5, "compose", Iron, 2, 0, CS_ERRNO.ERRNO_ITEM_LESS)]
    [InlineData(Ore, 900, "compose", Iron, 300, 0, CS_ERRNO.ERRNO_GOLD_LESS)]
    [InlineData(Ore, 5, "compose", Iron, 1431655766, 0, CS_ERRNO.ERRNO_ITEM_LESS)]
    [InlineData(Ore, 5, "compose", Iron, -1, 0, CS_ERRNO.COMMON_UNDEFINED)]
    [InlineData(Bun, 1, "take apart", Bun, 1, 0, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH)]
    [InlineData(Bun, 3, "sell", Bun, 2, 2, CS_ERRNO.ERRNO_ITEM_LESS)]
    [InlineData(Bun, 3, "sell", Bun, 5, -2, CS_ERRNO.COMMON_UNDEFINED)]
    [InlineData(Bundle, 2, "sell", Bundle, 1, 1, CS_ERRNO.ERRNO_NOT_FOR_SALE)]
    [InlineData(Gold, 2, "sell", Gold, 1, 1, CS_ERRNO.ERRNO_NOT_FOR_SALE)]
    public void Refusal_costs_nothing(int owned, int count, string verb, int id, int num, int more, CS_ERRNO error)
    {
        _player.Gm($"item {owned} {count}");
        var before = List();
        Assert.Equal(error, Ask(verb, id, num, more));
        Assert.Equal(before, List());
    }

    [Fact]
    public void Veteran_can_use_all_that_he_owns()
    {
        _player = _server.Join("Guan Yu", StagedHero.Veteran);
        var items = List().Keys.Where(id => id / 1000 == 414).Select(id => TestServer.Tables.Find<ResItem>(id)!).ToList();
        Assert.True(items.Count > 50);
        foreach (var item in items)
        {
            var verb = item.type switch { 25 => "use", 11 or 12 or 14 or 31 => "open", _ => item.deequip.Count > 0 ? "take apart" : null };
            var choice = TestServer.Tables.Find<AwardItem>(item.ID)?.item[0].id ?? 0;
            Assert.Equal((item.ID, CS_ERRNO.COMMON_SUCCESS), (item.ID, verb == null ? 0 : Ask(verb, item.ID, 1, choice)));
        }
        Assert.All(TestServer.Tables.All<Compose>().Where(recipe => recipe.ID / 1000 == 414), recipe =>
        {
            _player.With(role => role.Give(recipe.cost.Select(line => new Lot(line.id, line.num))));
            Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Ask("compose", recipe.ID, 1, 0));
        });
    }

    [Fact]
    public void Taking_apart_gives_the_parts()
    {
        var item = TestServer.Tables.All<ResItem>().First(item => item.deequip.Count > 0 && item.ID / 1000 == 414);
        _player.Gm($"item {item.ID} 3");
        var before = List();
        Ask("take apart", item.ID, 2, 0);
        Assert.Equal(1, _player.Count(item.ID));
        Assert.All(item.deequip, part => Assert.Equal(before.GetValueOrDefault(part.id) + (2 * part.num), _player.Count(part.id)));
    }

    [Theory]
    [InlineData(Surprise, 1, 414311)]
    [InlineData(Spoils, 19, 414311)]
    [InlineData(Spoils, 20, 414312)]
    public void Surprises_fall_by_weight(int bag, int level, int row)
    {
        const int Bags = 20_000;
        _player.Gm($"level {level}");
        _player.Gm($"item {bag} {Bags}");
        var got = _player.Do(CS_CMD.CS_LOGIC_CMD_BAG_GIFT_USE, new() { bagGiftUseReq = new() { id = bag, num = Bags } }).bagGiftUseRsp.items;
        var lines = TestServer.Tables.Find<ValueDrop>(row)!.items;
        var draws = lines.ConvertAll(line => got.Single(item => item.id == line.id).num / line.num);
        Assert.Equal(Bags, draws.Sum());
        Assert.All(lines.Zip(draws), pair => Assert.Equal((double)pair.First.weight / lines.Sum(line => line.weight), (double)pair.Second / Bags, 0.01));
    }

    [Theory]
    [InlineData(Surprise, 0)]
    [InlineData(Brocade, 1)]
    public void Everybody_hears_of_a_draw_that_hardly_anybody_has(int bag, int times)
    {
        const int Drawn = 36;
        var other = _server.Join("Diao Chan");
        _player.Gm("level 30");
        _player.Gm($"item {bag} 2000");
        _player.Do(CS_CMD.CS_LOGIC_CMD_BAG_GIFT_USE, new() { bagGiftUseReq = new() { id = bag, num = 2000 } });
        var heard = other.Heard(CS_CMD.CS_LOGIC_CMD_CHAT_SYSTEM_PUSH).ConvertAll(push => push.chatSystem);
        Assert.Equal(times, heard.Count);
        Assert.All(heard, line => Assert.Equal((Drawn, true), (line.mid, line.@params[1] is "Dragon Scale" or "Phoenix Plume")));
    }

    [Fact]
    public void Experience_becomes_levels()
    {
        int[] needed = [.. Enumerable.Range(1, 2).Select(level => TestServer.Tables.Find<tarvo_resource.Role>(level)!.exp)];
        _player.With(role => role.Give(Items.Experience, needed.Sum() + 7, source: 10411));
        var change = _player.Heard(CS_CMD.CS_LOGIC_CMD_ROLE_LEVEL_CHANGE)[0].roleLevelChange;
        var gain = _player.Heard(CS_CMD.CS_LOGIC_CMD_BAG_CHANGE_PUSH)[0].bagChangePush.change_items.Single();
        Assert.Equal((3, 7, Items.Experience, needed.Sum() + 7, 10411), (change.level, change.exp, gain.id, gain.num, gain.source));
        Assert.DoesNotContain(Items.Experience, List().Keys);
    }

    [Fact]
    public void At_the_highest_level_experience_becomes_gold()
    {
        const int Rate = 2, InTea = 200, MostByExperience = 1_000_000_000;
        _player.Gm("level 99");
        var (gold, needed) = (_player.Count(Gold), TestServer.Tables.Find<tarvo_resource.Role>(99)!.exp);
        _player.With(role => role.Give([(Items.Experience, needed + 300), (Tea, 1)]));
        Assert.Equal((100, gold + (Rate * 300)), (_player.With(role => role.Level), _player.Count(Gold)));
        Ask("use", Tea, 1, 0);
        Assert.Equal(gold + (Rate * (300 + InTea)), _player.Count(Gold));

        // However much he learns, he can still be paid.
        _player.With(role => role.Give(Items.Experience, int.MaxValue));
        _player.With(role => role.Give([(Items.Experience, 1), (Gold, 1)]));
        Assert.Equal(MostByExperience + 1, _player.Count(Gold));
    }

    [Fact]
    public void What_was_pushed_into_a_cut_line_is_told_again()
    {
        _player.Gm($"item {Tea} 1");
        List();
        Ask("use", Tea, 1, 0);
        _player = new(_server.Server, "Lu Bu", isReconnect: true, heard: _player.LastHeard);
        var push = _player.Heard(CS_CMD.CS_LOGIC_CMD_BAG_CHANGE_PUSH).Single().bagChangePush;
        Assert.Equal((0, 0), (push.items.Single(entry => entry.id == Tea).num, push.change_items.Count));
        Assert.Equal(2, _player.Heard(CS_CMD.CS_LOGIC_CMD_ROLE_LEVEL_CHANGE).Single().roleLevelChange.level);
    }

    [Fact]
    public void Packages_open_once_and_by_their_rules()
    {
        var came = _server.Now;
        Assert.Equal([Welcome], Packages());
        Assert.Equal([CS_ERRNO.COMMON_SUCCESS, CS_ERRNO.ERRNO_ITEM_NOT_EXIST], [Open(Welcome, came), Open(Welcome, came)]);
        _player.With(role => role.Give([(Bargain, 2), (Favour, 1), (SlowGift, 1)]));
        Assert.Equal(
            [(2, Welcome, 1), (1, Bargain, 2), (1, Favour, 1), (1, SlowGift, 1)],
            _player.Heard(CS_CMD.SC_LOGIC_CMD_PACKAGE_PUSH).Select(push => (push.packPush.cmd, push.packPush.pack.id, push.packPush.pack.num)));
        Assert.Equal(3, _player.Heard(CS_CMD.SC_LOGIC_CMD_PACKAGE_INFO_PUSH).Count);

        // The welcome gift has held diamonds for one bargain.
        Assert.Equal([CS_ERRNO.COMMON_SUCCESS, CS_ERRNO.ERRNO_DIAMOND_LESS], [Open(Bargain, came), Open(Bargain, came)]);
        Assert.Equal([CS_ERRNO.ERRNO_ITEM_COND_UNMATCH, CS_ERRNO.COMMON_SUCCESS], [Open(Favour, came, Bun), Open(Favour, came, Items.BoundDiamonds)]);
        Assert.Equal(140, _player.Count(Items.BoundDiamonds));

        var opens = _player.Do(CS_CMD.CS_LOGIC_CMD_BAG_GET_GIFT_TIME, new() { bagGetGIftTime = new() { id = SlowGift } }).bagGiftTime.time;
        _server.Skip(TimeSpan.FromSeconds(opens - came - 1));
        Assert.Equal(CS_ERRNO.ERRNO_ITEM_OPEN_CD, Open(SlowGift, came));
        _server.Skip(TimeSpan.FromSeconds(1));
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Open(SlowGift, came));

        _player.Gm($"item {Bargain}");
        _server.Restart(pause: TimeSpan.FromSeconds(came + Calendar.Day - opens));
        _player = _server.Join();
        Assert.Equal((CS_ERRNO.ERROR_GIFT_BAG_TIMEOUT, Bargain), (Open(Bargain, came), Packages().Single()));
        _server.Skip(TimeSpan.FromSeconds(opens - came));
        Assert.Equal(opens, _player.Heard(CS_CMD.SC_LOGIC_CMD_PACKAGE_PUSH).Single().packPush.pack.gettime);
        Assert.Empty(Packages());
    }

    private Dictionary<int, int> List()
    {
        _player.Pushes.Clear();
        return _player.Do(CS_CMD.CS_LOGIC_CMD_BAG_DATA_REQ).bagDataRsp.items.ToDictionary(entry => entry.id, entry => entry.num);
    }

    private IEnumerable<int> Packages() => _player.Do(CS_CMD.CS_LOGIC_CMD_PACKAGE_DATA).packInfoRsp.mypacks.Select(copy => copy.id);

    private CS_ERRNO Open(int id, int came, int choice = 0) =>
        _player.Try(CS_CMD.CS_LOGIC_CMD_PACKAGE_OPEN, new() { packOpenReq = new() { pack = new() { id = id, gettime = came, choice = choice } } });

    /// <param name="more">The choice, the wish for all, or a second line of a sale.</param>
    private CS_ERRNO Ask(string verb, int id, int num, int more) => verb switch
    {
        "use" => _player.Try(CS_CMD.CS_LOGIC_CMD_BAG_USE_ITEM, new() { bagItem = new() { id = id, num = num } }),
        "open" => _player.Try(CS_CMD.CS_LOGIC_CMD_BAG_GIFT_USE, new() { bagGiftUseReq = new() { id = id, num = num, weapon = more } }),
        "compose" => _player.Try(CS_CMD.CS_LOGIC_CMD_BAG_COMPOSE, new() { bagComposeReq = new() { id = id, num = num, is_all = more == 1 } }),
        "take apart" => _player.Try(CS_CMD.CS_LOGIC_CMD_BAG_DECOMPOSE_ITEM, new() { bagDecomposeItemReq = new() { id = id, num = num } }),
        _ => _player.Try(
            CS_CMD.CS_LOGIC_CMD_BAG_BATCH_SELL_REQ,
            new() { bagBatchSellReq = new() { items = { new() { id = id, num = num }, new() { id = id, num = more } } } }),
    };
}
