using static tarvo.CS_CMD;
using static tarvo.CS_ERRNO;

namespace Server.Tests;

public sealed class MiniHeroTests : IDisposable
{
    private const int Dragon = 430901, Swan = 430902, RiceBall = 430921, Duck = 430923, StrawHat = 430926, PlainPieces = 430931, Phrase = 430931;

    private readonly TestServer _server = new();
    private readonly Peer _he, _she;

    public MiniHeroTests()
    {
        (_he, _she) = (_server.Join("Groom", StagedHero.Adept), _server.Join("Bride", StagedHero.Adept));
        foreach (var peer in new[] { _he, _she })
        {
            peer.Gm("level 40");
            peer.Gm("item 100000 1000000");
            peer.Gm("item 100030 10000");
            peer.Gm($"item {RiceBall} 10");
        }
    }

    public void Dispose() => _server.Dispose();

    [Fact]
    public void One_travels_while_its_parent_is_away_and_pays_each_gift_once()
    {
        var mini = Adopt(_he, Dragon);
        Assert.Equal([COMMON_SUCCESS, COMMON_SUCCESS, COMMON_SUCCESS, ERRNO_TRAVEL_MAX_FOOD], Enumerable.Range(0, 4).Select(_ => Pack(_he, mini, RiceBall)));
        Assert.Equal(7, _he.Count(RiceBall));
        _he.With(role => role.Zone.Find<MiniHero>(mini)!.Card.affinitys[0].affinity = 49);
        _server.Skip(TimeSpan.FromSeconds(80));
        var way = _he.Heard(SC_LOGIC_CMD_TRAVEL_CARD_ACTION).Single().travelCardInfo;
        Assert.Equal((true, 300L), (way.action.is_out, way.action.end_time - way.action.start_time));
        Assert.Equal([ERRNO_TRAVEL_ACTIVE_OUT, ERRNO_TRAVEL_ACTIVE_OUT], (CS_ERRNO[])[Unpack(_he, mini, _he), Move(_he, mini, false)]);

        // Three meals last for three journeys.
        _he.Dispose();
        _server.Play(0.1);
        _server.Skip(TimeSpan.FromHours(12));
        using var back = _server.Join("Groom");
        var data = back.Do(CS_LOGIC_CMD_TRAVEL_DATA, new() { travelData = new() { start = 1 } }).travelData;
        Assert.Equal((3, 3, 0), (data.rewards.Count, data.rewards.DistinctBy(gift => gift.time).Count(), data.cards.Single().items.Count));
        // The present for its first level of affinity.
        Assert.Single(data.rewards, gift => gift.items.Exists(item => (item.id, item.num) == (RiceBall, 3)));
        var gold = back.Count(Items.Gold);
        foreach (var gift in data.rewards)
        {
            CSPackageBody wish = new() { travelGetRewards = new() { guid = mini, time = gift.time } };
            Assert.Equal([COMMON_SUCCESS, ERRNO_TRAVEL_NO_REWARD],
                (CS_ERRNO[])[back.Try(CS_LOGIC_CMD_TRAVEL_REWARDS_GET, wish), back.Try(CS_LOGIC_CMD_TRAVEL_REWARDS_GET, wish)]);
        }
        Assert.Equal(gold + data.rewards.Sum(gift => gift.items.Where(item => item.id == Items.Gold).Sum(item => item.num)), back.Count(Items.Gold));
        var album = back.Heard(SC_LOGIC_CMD_TRAVEL_REWARDS_GET)[^1].travelCardInfo;
        Assert.Equal(data.rewards.Select(gift => gift.pic).Where(picture => picture > 0).Distinct().Order(), album.pics.Select(picture => picture.id).Order());
    }

    [Fact]
    public void What_is_not_owned_or_paid_for_is_refused()
    {
        Assert.Equal(ERRNO_TRAVEL_NO_CARD, _he.Try(CS_LOGIC_CMD_TRAVEL_ADD_CARD, new() { travelAddCard = new() { id = 1 } }));
        var mini = Adopt(_he, Dragon);
        Assert.Equal(ERRNO_TRAVEL_MAX_CRAD_COUNT, _he.Try(CS_LOGIC_CMD_TRAVEL_ADD_CARD, new() { travelAddCard = new() { id = Dragon } }));
        Assert.Equal([ERRNO_TRAVEL_NO_CARD, ERRNO_TRAVEL_ACTIVE_NO_CARD, ERRNO_TRAVEL_RENAME_NO_CARD],
            (CS_ERRNO[])[Pack(_she, mini, RiceBall), Move(_she, mini, false), Rename(_she, mini, "Bao")]);
        Assert.NotEqual(COMMON_SUCCESS, Pack(_he, mini, Duck));
        Assert.Equal(ERRNO_TRAVEL_NO_EQUIP, Unpack(_he, mini, _he));
        Assert.Equal([ERRNO_NAME_INVALID, COMMON_SUCCESS, ERRNO_TRAVEL_RENAME_IN_CD],
            (CS_ERRNO[])[Rename(_he, mini, "a[b]"), Rename(_he, mini, "Bao"), Rename(_he, mini, "Bo")]);
        Assert.All([-5, 0, int.MaxValue], count => Assert.NotEqual(COMMON_SUCCESS, _he.Try(CS_LOGIC_CMD_TRAVEL_BUY, new() { item = new(RiceBall, count) })));
        Assert.Equal(10, _he.Count(RiceBall));

        // Who moves out leaves the bundle at home, and sets off no more.
        Pack(_he, mini, RiceBall);
        Assert.Equal([COMMON_SUCCESS, ERRNO_TRAVEL_CARD_INACTIVE, ERRNO_TRAVEL_CARD_INACTIVE],
            (CS_ERRNO[])[Move(_he, mini, false), Move(_he, mini, false), Pack(_he, mini, RiceBall)]);
        _server.Skip(TimeSpan.FromHours(1));
        Assert.Equal((10, 0), (_he.Count(RiceBall), _he.Heard(SC_LOGIC_CMD_TRAVEL_CARD_ACTION).Count));
    }

    [Fact]
    public void Pictures_are_raised_with_pieces_and_make_strong()
    {
        var mini = Adopt(_he, Dragon);
        CSPackageBody all = new() { travelPicLevelUp = new() { guid = mini, pic = 430901, one_key = true } };
        Assert.Equal(ERRNO_TRAVEL_NO_PIC, _he.Try(CS_LOGIC_CMD_TRAVEL_PIC_LEVEL_UP, all));
        _he.With(role =>
        {
            var card = role.Zone.Find<MiniHero>(mini)!.Card;
            card.pics.Add(new() { id = 430901, level = 1 });
            card.pic_costs.Add(new(PlainPieces, 8));
            role.SumAnew();
        });
        var (health, power) = _he.With(role => (role.Attributes[Stat.max_hp], role.Attributes.Fight));
        // 3 and 4 pieces: the one that is left is too few.
        var raised = _he.Do(CS_LOGIC_CMD_TRAVEL_PIC_LEVEL_UP, all).travelCardInfo;
        Assert.Equal((3, 1), (raised.pics[0].level, raised.pic_costs[0].num));
        Assert.Equal(ERRNO_TRAVEL_PIC_UP_COST_LESS, _he.Try(CS_LOGIC_CMD_TRAVEL_PIC_LEVEL_UP, all));
        Assert.True(_he.With(role => role.Attributes[Stat.max_hp] > health && role.Attributes.Fight > power));
    }

    [Fact]
    public void A_couple_shares_them_and_each_follows_whom_it_likes_better()
    {
        var (his, hers) = (Adopt(_he, Dragon), Adopt(_she, Swan));
        _he.With(role => role.World.Get<Marriages>().Wed(role, role.World.Find(_she.Id)!, 2));
        Assert.All([_he, _she], peer => Assert.Equal([his, hers], Cards(peer).Select(card => card.guid).Order()));

        // As long as it likes both alike, the one who adopted it decides.
        _he.With(role => role.Zone.Find<MiniHero>(his)!.Card.affinitys.ForEach(line => line.affinity = 5));
        Assert.Equal([ERRNO_TRAVEL_REMOVE_AFFINITY_LOW, COMMON_SUCCESS], (CS_ERRNO[])[Rename(_she, his, "Bo"), Rename(_he, his, "Bo")]);

        // Her lunch brings gifts to her, and his hero's heart.
        _she.Gm($"item {Duck} 3");
        _he.Gm($"item {StrawHat} 1");
        Assert.Equal([COMMON_SUCCESS, COMMON_SUCCESS, COMMON_SUCCESS], (CS_ERRNO[])[Pack(_she, his, Duck), Pack(_she, his, Duck), Pack(_he, his, StrawHat)]);
        Assert.Equal([COMMON_SUCCESS, COMMON_UNDEFINED], (CS_ERRNO[])[Write(_she, his, Phrase), Write(_she, his, 430941)]);
        Assert.Equal(_she.Id, _he.Heard(SC_LOGIC_CMD_TRAVEL_MSG).Single().travelMsg.rid);
        _server.Skip(TimeSpan.FromHours(3));
        Assert.Equal((0, 2), (_he.Heard(SC_LOGIC_CMD_TRAVEL_REWARDS_INFO).Count, _she.Heard(SC_LOGIC_CMD_TRAVEL_REWARDS_INFO).Count));
        Assert.Equal([ERRNO_TRAVEL_REMOVE_AFFINITY_LOW, COMMON_SUCCESS], (CS_ERRNO[])[Rename(_he, his, "Bao"), Rename(_she, his, "Bao")]);

        // What still waits for her is paid when they part; his hat comes back to him.
        var gold = _she.Count(Items.Gold);
        Assert.Equal(COMMON_SUCCESS, _he.Try(CS_LOGIC_CMD_MARRY_DIVORCE, new() { marryDivorceReq = new() { d_type = 1 } }));
        Assert.Equal((0, 2, 1), (Cards(_he).Count, Cards(_she).Count, _he.Count(StrawHat)));
        Assert.Equal((gold, 2),
            (_she.Count(Items.Gold), _she.Do(CS_LOGIC_CMD_TRAVEL_DATA, new() { travelData = new() { start = 1 } }).travelData.rewards.Count));
    }

    [Fact]
    public void Her_lunch_lasts_for_one_journey_when_they_part_meanwhile()
    {
        var his = Adopt(_he, Dragon);
        _he.With(role => role.World.Get<Marriages>().Wed(role, role.World.Find(_she.Id)!, 2));
        _she.Gm($"item {Duck} 2");
        Assert.Equal([COMMON_SUCCESS, COMMON_SUCCESS], (CS_ERRNO[])[Pack(_she, his, Duck), Pack(_she, his, Duck)]);
        _server.Skip(TimeSpan.FromMinutes(2));
        Assert.True(Cards(_he).Single().action.is_out);
        _he.Do(CS_LOGIC_CMD_MARRY_DIVORCE, new() { marryDivorceReq = new() { d_type = 1 } });
        Assert.Equal(1, _she.Count(Duck));

        _server.Skip(TimeSpan.FromHours(3));
        Assert.Equal((0, 1), (Cards(_he).Single().items.Count, _he.Heard(SC_LOGIC_CMD_TRAVEL_REWARDS_INFO).Count));
    }

    private static long Adopt(Peer peer, int kind) => peer.Do(CS_LOGIC_CMD_TRAVEL_ADD_CARD, new() { travelAddCard = new() { id = kind } }).travelCardInfo.guid;

    private static List<SCTravelCardInfo> Cards(Peer peer) => peer.Do(CS_LOGIC_CMD_TRAVEL_DATA, new() { travelData = new() { start = 1 } }).travelData.cards;

    private static CS_ERRNO Pack(Peer peer, long mini, int item) =>
        peer.Try(CS_LOGIC_CMD_TRAVEL_EQUIP, new() { travelEquip = new() { guid = mini, item_id = item } });

    private static CS_ERRNO Unpack(Peer peer, long mini, Peer owner) =>
        peer.Try(CS_LOGIC_CMD_TRAVEL_UNEQUIP, new() { travelUnequip = new() { guid = mini, item_id = RiceBall, item_rid = owner.Id } });

    private static CS_ERRNO Move(Peer peer, long mini, bool isActive) =>
        peer.Try(CS_LOGIC_CMD_TRAVEL_ACTIVE_CARD, new() { traveActiveCard = new() { guid = mini, active = isActive } });

    private static CS_ERRNO Rename(Peer peer, long mini, string name) =>
        peer.Try(CS_LOGIC_CMD_TRAVEL_RENAME_CARD, new() { travelRenameCard = new() { guid = mini, name = name } });

    private static CS_ERRNO Write(Peer peer, long mini, int phrase) =>
        peer.Try(CS_LOGIC_CMD_TRAVEL_ADD_MSG, new() { travelAddMsg = new() { guid = mini, id = phrase } });
}
