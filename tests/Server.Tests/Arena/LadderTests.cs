namespace Server.Tests;

public sealed class LadderTests
{
    private const int Diamonds = 100030;

    [Fact]
    public void A_result_counts_once_and_only_after_its_start_and_the_day_brings_bounty_and_fights()
    {
        using var server = new TestServer();
        var hero = server.Join("Lu Bu", StagedHero.Adept);
        var (rival, diamonds) = (Look().opponent[0], hero.Count(Diamonds));
        Assert.Equal((25, 18), (Look().currRank, rival.rank));
        Assert.NotEqual(default, Finish(rival));

        Assert.Equal((default(CS_ERRNO), default(CS_ERRNO)), (Start(rival), Finish(rival)));
        Assert.NotEqual(default, Finish(rival));
        Assert.Equal((18, 18, 4, diamonds + (5 * 5) + (2 * 8)), (Look().currRank, Look().historyRank, Look().times, hero.Count(Diamonds)));
        Assert.Equal(CS_ERRNO.ERRNO_ARENA_FAILURE_RANK, Start(rival));

        // Who is back in town has left his fight.
        rival = Look().opponent[0];
        Start(rival);
        hero.Enter();
        Assert.NotEqual(default, Finish(rival));
        Assert.Equal([(2, 18, 18), (1, 25, 18)], Look().records.Select(fight => (fight.status, fight.oldrank, fight.newrank)));

        Assert.Equal([default, default, default, CS_ERRNO.ERRNO_ARENA_CHALLENGETIMES_LIMIT], Enumerable.Range(0, 4).Select(_ => Start(rival)));
        diamonds = hero.Count(Diamonds);
        Assert.Equal([default, default, default, CS_ERRNO.ERRNO_ARENA_CHALLENGETIMES_LIMIT],
            Enumerable.Range(0, 4).Select(_ => hero.Try(CS_CMD.CS_LOGIC_CMD_ARENA_BUY_TIMES)));
        Assert.Equal((3, diamonds - 120), (Look().times, hero.Count(Diamonds)));

        server.Skip(TimeSpan.FromDays(1));
        Assert.Equal((5, 0), (Look().times, Look().buy_times));
        Assert.Equal(["18"], Assert.Single(hero.Do(CS_CMD.CS_LOGIC_CMD_MAIL_INFOS).MailInfoRsp.mails, letter => letter.textid == 436500).str_list);

        SCArenaDataRsp Look() => hero.Do(CS_CMD.CS_LOGIC_CMD_ARENA_DATA).arenaDataRsp;
        CS_ERRNO Start(Opponent other) => hero.Try(CS_CMD.CS_LOGIC_CMD_ARENA_START, new() { arenaStartReq = new() { rid = other.rid, rank = other.rank } });
        CS_ERRNO Finish(Opponent other) =>
            hero.Try(CS_CMD.CS_LOGIC_CMD_ARENA_FINISH, new() { arenaFinishReq = new() { status = 1, rid = other.rid, rank = other.rank } });
    }
}
