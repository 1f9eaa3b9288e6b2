namespace Server.Tests;

public sealed class ActivitiesTests
{
    private const int Coin = 100001;

    [Fact]
    public void A_box_is_paid_once_a_day_and_the_day_ends_at_five()
    {
        using var server = new TestServer();
        var hero = server.Join(hero: StagedHero.Adept);
        CS_ERRNO Open(int box) => hero.Try(CS_CMD.CS_LOGIC_CMD_GET_ACTIVE_REWARD, new() { activeGetRewardReq = new() { id = box, upgrade_reward = true } });
        server.Skip(TimeSpan.FromHours(11));
        for (var day = 1; day <= 7; day++)
        {
            Assert.Equal(CS_ERRNO.ERRNO_ACTIVE_LESS, Open(1));
            hero.Gm("activity 440001 99");
            hero.Gm("activity 440003 99");
            Assert.Equal((CS_ERRNO.COMMON_SUCCESS, CS_ERRNO.ERRNO_ACTIVE_LESS), (Open(1), Open(2)));
            server.Skip(TimeSpan.FromHours(6) - TimeSpan.FromSeconds(1));
            Assert.Equal(CS_ERRNO.ERRNO_ACTIVE_REWARD_RECEIVED, Open(1));
            server.Skip(TimeSpan.FromHours(18) + TimeSpan.FromSeconds(1));
            Assert.Equal(40 * day, hero.Count(Coin));
        }
    }

    [Theory]
    [InlineData(6 * 3600 - 1, 0)]
    [InlineData(6 * 3600, 1)]
    [InlineData(11 * 3600 - 1, 1)]
    [InlineData(11 * 3600, 0)]
    public void A_deed_counts_only_within_its_hours(int secondsAfterNoon, int counted)
    {
        using var server = new TestServer();
        var hero = server.Join(hero: StagedHero.Adept);
        server.Skip(TimeSpan.FromSeconds(secondsAfterNoon));
        hero.With(role => role.World.Tell(new Killed(role, 417101)));
        Assert.Equal(counted, hero.With(role => Dailies.TimesOf(role, 440016)));
    }

    [Fact]
    public void Whoever_has_answered_in_the_couples_quiz_learns_that_the_other_has_signed_out()
    {
        using var server = new TestServer();
        var (husband, wife) = (server.Join("Sun Ce", StagedHero.Veteran), server.Join("Da Qiao", StagedHero.Adept));
        husband.With(role => role.World.Get<Marriages>().Wed(role, role.World.Find(wife.Id)!, 2));
        husband.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, maxLv = 100 } });
        wife.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { instID = 10001 } });
        husband.Do(CS_CMD.CS_LOGIC_CMD_MULTI_QA_GO_MARRY, new() { MQAGoMarryReq = new() });
        var quiz = wife.Heard(CS_CMD.SC_LOGIC_CMD_MULTI_QA_GO).Single().MQAGoRsp.qa_sno;
        wife.Do(CS_CMD.CS_LOGIC_CMD_MULTI_QA_FEEDBACK, new() { MQAFeedbackReq = new() { qa_sno = quiz, type = 1 } });
        var question = husband.Heard(CS_CMD.SC_LOGIC_CMD_MULTI_QA_DO_PUSH).Single().MQADoPushRsp.qa_id[0];

        wife.Dispose();
        server.Skip(TimeSpan.FromMinutes(1));
        Assert.Empty(husband.Heard(CS_CMD.SC_LOGIC_CMD_NOTIFY_STRING));
        husband.Do(CS_CMD.CS_LOGIC_CMD_MULTI_QA_CHOOSE, new() { MQAChooseReq = new() { qa_id = question } });
        Assert.Single(husband.Heard(CS_CMD.SC_LOGIC_CMD_NOTIFY_STRING));
    }

    [Fact]
    public void The_shares_of_a_packet_add_up_and_what_nobody_grabs_comes_back()
    {
        using var server = new TestServer();
        var heroes = Array.ConvertAll(["Cao Cao", "Liu Bei", "Sun Quan"], name => server.Join(name, StagedHero.Adept));
        var (real, bound) = (heroes[0].Count(Items.Diamonds), heroes.Sum(hero => hero.Count(Items.BoundDiamonds)));
        CS_ERRNO Send(int money, int shares) =>
            heroes[0].Try(CS_CMD.CS_REDPACKET_SEND,
                new() { redPacketSend = new() { data = new() { enType = 2, enPlace = 2, money = new() { count = money }, count = shares } } });
        CS_ERRNO Grab(Peer hero, int id) => hero.Try(CS_CMD.CS_REDPACKET_GET, new() { redPacketGet = new() { rpUid = id, enPlace = 2 } });
        int Latest() => heroes[1].Heard(CS_CMD.SC_REDPACKET_NEW)[^1].redPacketNew!.data!.content!.uidRP;

        Assert.DoesNotContain(CS_ERRNO.COMMON_SUCCESS, new[] { Send(-10, 2), Send(10, 11), Send(10, 0), Send(int.MaxValue, 2) });
        Send(11, 2);
        var id = Latest();
        Assert.Equal([CS_ERRNO.COMMON_SUCCESS, CS_ERRNO.ERRNO_REDPACKET_ALREADY_GET, CS_ERRNO.COMMON_SUCCESS, CS_ERRNO.ERRNO_REDPACKET_GETEND],
            [Grab(heroes[1], id), Grab(heroes[1], id), Grab(heroes[2], id), Grab(heroes[0], id)]);
        Assert.Equal((real - 11, bound + 11), (heroes[0].Count(Items.Diamonds), heroes.Sum(hero => hero.Count(Items.BoundDiamonds))));

        Send(20, 2);
        server.Skip(TimeSpan.FromHours(25));
        Assert.Single(heroes[0].Do(CS_CMD.CS_LOGIC_CMD_MAIL_INFOS).MailInfoRsp!.mails, letter => letter.rewarditems is [{ id: Items.Diamonds, num: 20 }]);
    }

    [Fact]
    public void A_breakthrough_begins_at_the_cap_takes_materials_and_ends_in_minutes()
    {
        using var server = new TestServer(isOnDisk: true);
        var hero = server.Join();
        CS_ERRNO Exchange() => hero.Try(CS_CMD.CS_LOGIC_CMD_BAG_CONVERT, new() { bagConvertReq = new() { group = 2, order = 1 } });
        (int, bool) Status() => hero.Do(CS_CMD.CS_LOGIC_CMD_ZONE_LEVEL_STATUS_REQ).zoneLevelRsp is { } status ? (status.level, status.isBreaking) : default;
        hero.Gm("item 414105 3");
        Assert.NotEqual(CS_ERRNO.COMMON_SUCCESS, Exchange());
        hero.Gm("level 40");
        Assert.Equal(((40, true), CS_ERRNO.COMMON_SUCCESS), (Status(), Exchange()));
        Assert.NotEqual(CS_ERRNO.COMMON_SUCCESS, Exchange());
        server.Restart(pause: TimeSpan.FromMinutes(11));
        hero = server.Join();
        Assert.Equal((50, false), Status());
    }

    [Fact]
    public void Who_was_away_when_a_breakthrough_ended_hears_of_it_once()
    {
        using var server = new TestServer(isOnDisk: true);
        var hero = server.Join();
        bool IsNews() => hero.Do(CS_CMD.CS_LOGIC_CMD_INFO_NEW).zoneLevelRsp!.just_break;
        hero.Gm("level 40");
        Assert.False(IsNews());
        server.Restart(pause: TimeSpan.FromMinutes(11));
        hero = server.Join();
        Assert.Equal((true, false), (IsNews(), IsNews()));
    }

    [Fact]
    public void A_world_that_stands_at_what_was_once_the_last_level_rises_on_with_its_heroes()
    {
        const int Experience = 100040;
        using var server = new TestServer(isOnDisk: true);
        var hero = server.Join("Lu Bu", StagedHero.Veteran);
        (int, bool) Status() => hero.Do(CS_CMD.CS_LOGIC_CMD_ZONE_LEVEL_STATUS_REQ).zoneLevelRsp is { } status ? (status.level, status.isBreaking) : default;
        Assert.Equal((60, false), Status());
        hero.With(role => role.World.Store.RemoveAppointment(role.Zone.Number, "server-level-turns", 0));
        server.Restart(pause: TimeSpan.FromDays(22));
        hero = server.Join();
        Assert.Equal((60, true), Status());

        // What he learns at the highest level that he can have is saved up.
        hero.Gm($"item {Experience} 9000000");
        Assert.Equal(63, hero.With(role => role.Level));
        server.Skip(TimeSpan.FromMinutes(16));
        Assert.Equal(((70, false), true), (Status(), hero.With(role => role.Level > 64)));
    }

    [Fact]
    public void Who_plays_hears_of_the_level_to_which_a_strong_newcomer_takes_the_server()
    {
        using var server = new TestServer();
        var player = server.Join("Diao Chan");
        server.Join("Lu Bu", StagedHero.Veteran);
        Assert.Equal(60, player.Heard(CS_CMD.SC_LOGIC_CMD_ZONE_LEVEL_STATUS_RSP)[^1].zoneLevelRsp!.level);
    }
}
