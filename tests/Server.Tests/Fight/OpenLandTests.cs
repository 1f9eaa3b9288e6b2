/*
 * Tests fights between players on the town and field maps: whose blow lands, what a bad name
 * brings, and how duels begin and end. Pair joins two heroes and sets them 100 apart, Free
 * switches one to mode 1, and Strike and HealthOf deal and measure harm. The server is a field
 * because xUnit makes a new instance of the class for each test case, so the cases share no world
 * and Dispose closes each one.
 */
namespace Server.Tests;

public sealed class OpenLandTests : IDisposable
{
    private const int Town = 112, Fields = 113, Letter = 436500, RingX = 6500, RingZ = -6800;

    private readonly TestServer _server = new();

    public void Dispose() => _server.Dispose();

    /// <summary>
    /// The text both names the case and steers the set-up, so a new case needs its wording matched
    /// in Pair's arguments, in the prefix check or in the switch.
    /// </summary>
    [Theory]
    [InlineData("strangers", true)]
    [InlineData("in peace", false)]
    [InlineData("in peace against a red name", true)]
    [InlineData("in peace, struck first", true)]
    [InlineData("in town", false)]
    [InlineData("a novice", false)]
    [InlineData("one team", false)]
    [InlineData("one guild", false)]
    public void A_blow_lands_only_by_the_rule(string how, bool lands)
    {
        var (one, other) = Pair(how == "in town" ? Town : Fields, how == "a novice" ? null : StagedHero.Adept);
        // In the "in peace" cases the victim is freed and the attacker stays peaceful; in the
        // others the attacker is the freed one.
        Free(how.StartsWith("in peace", StringComparison.Ordinal) ? other : one);
        switch (how)
        {
            case "in peace against a red name":
                other.Gm("evil 30");
                break;
            case "in peace, struck first":
                // One point of harm is enough to give the peaceful one the right to strike back.
                Strike(other, one, 1);
                break;
            case "one team":
                one.With(role => role.World.Get<ResidentTeams>().Pair(role, role.World.Find(other.Id)!));
                break;
            case "one guild":
                one.With(role => role.World.Get<Guilds>().Add(role.World.Get<Guilds>().Found(role, "Peaches"), role.World.Find(other.Id)!));
                break;
        }

        Strike(one, other, int.MaxValue);
        Assert.Equal(lands, HealthOf(other) == 0);
        // Felling a stranger costs 20. A red name or someone who struck first also falls, but
        // leaves the name clean.
        Assert.Equal(how == "strangers" ? 20 : 0, one.With(Evil.Of));
    }

    [Fact]
    public void A_bad_name_shows_is_kept_and_fades_by_time_and_letters()
    {
        var (one, other) = Pair(Fields, StagedHero.Adept);
        one.Gm("evil 45");
        Assert.Equal(2, other.Area.Heard(CS_CMD.SC_AREA_CMD_UPDATE_MODEL_INFO)[^1].areaUpdateModelInfo.model.wild_pvp_evil_id);
        Assert.Equal(436502u, one.Area.Heard(CS_CMD.SC_AREA_CMD_ADD_BUFFER_PUSH)[^1].addBuffInfo.buff_list[0].buff_id);
        _server.Play(61);
        // Tells the world of a used letter without taking one from the bag, so the time and the
        // letter are tested apart from the item command.
        one.With(role => role.World.Tell(new ItemUsed(role, TestServer.Tables.Find<tarvo_resource.ResItem>(Letter)!, 1)));
        Assert.Equal(436502u, one.Area.Heard(CS_CMD.SC_AREA_CMD_DEL_BUFFER_PUSH)[^1].delBuffInfo.buff_list[0].buff_id);
        // One letter and 61 seconds together take 21 from 45, enough to lose the buff that came
        // with it.
        Assert.Equal(24, one.With(Evil.Of));
        one.Gm($"item {Letter} 5");
        one.Do(CS_CMD.CS_LOGIC_CMD_BAG_USE_ITEM, new() { bagItem = new() { id = Letter, num = 5 } });
        // Five letters are asked for, but two bring 24 down to 0; the other three stay in the bag.
        Assert.Equal((0, 3), (one.With(Evil.Of), (int)one.Count(Letter)));
    }

    [Theory]
    [InlineData("blow")]
    [InlineData("surrender")]
    [InlineData("time")]
    [InlineData("leaving")]
    public void A_duel_ends_once_and_nobody_falls(string by)
    {
        var (one, other) = Pair(Town, StagedHero.Adept, RingX, RingZ);
        var third = _server.Join("Third", StagedHero.Adept);
        third.Enter(Town, RingX, RingZ);
        // Who is alone in a team can be asked.
        other.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, maxLv = 100 } });
        // Nobody has invited him yet, and such an acceptance is answered as if the invitation had
        // run out.
        Assert.Equal(CS_ERRNO.ERRNO_AREA_QIECUO_TIMEOUT,
            other.Area.Try(CS_CMD.CS_AREA_CMD_QIECUO_ACCEPT, new() { qiecuoAccept = new() { rid = one.Id, time = _server.Now } }));
        one.Area.Do(CS_CMD.CS_AREA_CMD_QIECUO_INVITATION, new() { qiecuoInvitation = new() { rid = other.Id } });
        other.Area.Do(CS_CMD.CS_AREA_CMD_QIECUO_ACCEPT, new() { qiecuoAccept = new() { rid = one.Id, time = _server.Now } });
        Assert.Equal(CS_ERRNO.ERRNO_AREA_QIECUO_ROLE_IN_QIECUO,
            third.Area.Try(CS_CMD.CS_AREA_CMD_QIECUO_INVITATION, new() { qiecuoInvitation = new() { rid = other.Id } }));
        // Of the three strikes that follow, just the last counts: the first comes before the duel
        // has properly begun, the second from an outsider. So 7 is missing and not 107 or 207.
        var whole = HealthOf(other);
        Strike(one, other, 100);
        _server.Play(5);
        Strike(third, other, 100);
        Strike(one, other, 7);
        Assert.Equal(whole - 7, HealthOf(other));

        // "time" has no branch of its own; the long wait below lets the duel run out.
        switch (by)
        {
            case "blow":
                Strike(one, other, int.MaxValue);
                break;
            case "surrender":
                other.Area.Do(CS_CMD.CS_AREA_CMD_QIECUO_SURRENDER);
                break;
            case "leaving":
                other.Enter(Fields);
                break;
        }
        // Played in all cases, so that a duel already ended would show it if the clock ended it a
        // second time.
        _server.Play(125);
        Strike(one, other, 7);
        // The first hero wins in all four cases, and the finish is pushed to him once.
        Assert.Equal(one.Id, Assert.Single(one.Area.Heard(CS_CMD.SC_AREA_CMD_QIECUO_FINISH_PUSH)).qiecuoFinish.win_rid);
        Assert.Empty(one.Area.Heard(CS_CMD.SC_AREA_CMD_OBJECT_DIE_PUSH));
        // The loser has his full health again, and the strike after the end has done nothing.
        Assert.Equal(whole, HealthOf(other));
    }

    [Fact]
    public void Two_who_challenge_each_other_have_both_said_yes()
    {
        var (one, other) = Pair(Town, StagedHero.Adept, RingX, RingZ);
        one.Area.Do(CS_CMD.CS_AREA_CMD_QIECUO_INVITATION, new() { qiecuoInvitation = new() { rid = other.Id } });
        other.Area.Do(CS_CMD.CS_AREA_CMD_QIECUO_INVITATION, new() { qiecuoInvitation = new() { rid = one.Id } });
        _server.Play(1);
        Assert.All([(one, other), (other, one)],
            pair => Assert.Equal(pair.Item2.Id, Assert.Single(pair.Item1.Area.Heard(CS_CMD.SC_AREA_CMD_QIECUO_START_PUSH)).qiecuoStart.opponent_rid));
        // The second challenge was taken as an acceptance, so no invitation ever reached the first
        // hero.
        Assert.Empty(one.Area.Heard(CS_CMD.SC_AREA_CMD_QIECUO_INVITATION_PUSH));
    }

    [Fact]
    public void Whoever_leaves_the_duelling_ground_has_said_no()
    {
        var (one, other) = Pair(Town, StagedHero.Adept, RingX, RingZ);
        one.Area.Do(CS_CMD.CS_AREA_CMD_QIECUO_INVITATION, new() { qiecuoInvitation = new() { rid = other.Id } });
        other.Enter(Fields);
        // The inviter learns of it by one rejection, though the other never answered.
        Assert.Single(one.Area.Heard(CS_CMD.SC_AREA_CMD_QIECUO_REJECT_NOTIFY));
    }

    private static void Free(Peer hero) => hero.Do(CS_CMD.CS_LOGIC_CMD_WILD_PVP_CHANGE_MODE, new() { wildPvpChangeMode = new() { mode = 1 } });

    private static long HealthOf(Peer hero) => hero.With(role => Health.Of(role.World.Get<Places>().Require(role)));

    /// <summary>
    /// A positive hpChanged is health lost: 7 leaves the target 7 lower. The harm is whatever the
    /// attacker's client claims, which lets a test choose it freely.
    /// </summary>
    private static void Strike(Peer attacker, Peer target, long harm)
    {
        AttackItemInfo item = new() { skill = new(), damages = { new() { targetRid = target.Id, hpChanged = harm } } };
        attacker.Area.Do(CS_CMD.CS_AREA_CMD_NORMAL_ATTACK_DAMAGE,
            new() { normalAttackDamage = new() { attackInfo = { new() { attackerID = attacker.Id, attackItems = { item } } } } });
    }

    /// <summary>
    /// The second hero may be null, which gives a novice. Both enter in turn, so the first is
    /// already there to see the other come.
    /// </summary>
    private (Peer, Peer) Pair(int map, StagedHero? second, int x = 0, int z = 0)
    {
        var (one, other) = (_server.Join("One", StagedHero.Adept), _server.Join("Other", second));
        one.Enter(map, x, z);
        other.Enter(map, x + 100, z);
        return (one, other);
    }
}
