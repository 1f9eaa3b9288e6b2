/*
 * Runs whole tournaments against a server whose clock is moved by hand, from sign-up through melee
 * and duels to prizes and letters. A hero is entered in a fixed order: the "kings" command opens
 * the tournament, SignUp enrols him, and Enter takes him to whatever area Where names at that
 * moment. As the address changes from waiting room to melee to duels, Enter is repeated after each
 * change. The sums passed to Play end a second or two past a boundary, so each test depends on the
 * time that it has already played.
 */
using static tarvo.CS_CMD;

namespace Server.Tests;

public sealed class KingsTests
{
    /// <summary>
    /// The first two are the kinds of tournament as the enrolment takes them; the others are
    /// lengths in seconds.
    /// </summary>
    private const int OfWeapons = 1, OfGenerals = 2, SignUpTime = 180, MeleeTurn = 140, DuelTurn = 100;

    [Fact]
    public void A_whole_tournament_keeps_its_hours_and_pays()
    {
        using var server = new TestServer();
        var hero = server.Join("Lu Bu", StagedHero.Veteran);
        hero.Gm("kings");
        var start = SignUp(hero).start_time;
        Assert.Equal(401, Where(hero).mapID);
        // He is alone in the waiting room at first; the field has grown to 20 just before the
        // start.
        Assert.Equal(1, Enter(hero).weaponOfKingWaitEnter.num);
        server.Play(SignUpTime - 2);
        Assert.Equal(20, hero.Area.Heard(SC_AREA_CMD_WEAPON_OF_KING_WAIT_ROLE_NUM_CHANGE)[^1].weaponOfKingWaitNumChange.num);
        Assert.Equal(1, State(hero)?.state);

        // 178 and 4 make 182 seconds, so the melee has been open for two of them.
        server.Play(4);
        Assert.Equal(hero.Heard(SC_LOGIC_CMD_WEAPON_OF_KING_GROUP_MIX_PUSH).Single().weaponOfKingMixInfo.area_id, Where(hero).area_id);
        var melee = Enter(hero).weaponOfKingEnter;
        // The room of the melee is entered while it still waits, which is also why no state can be
        // read yet.
        Assert.Equal((start, 1, true, 20), (melee.start_time, melee.turn, melee.in_wait, melee.list[0].members.Count));
        Assert.Null(State(hero));
        server.Play(60);
        var camps = hero.Area.Heard(SC_AREA_CMD_WEAPON_OF_KING_TEAM_CHANGE);
        // Within the first 62 seconds the camps are drawn twice, each time told with a higher
        // number.
        Assert.Equal([1, 2], camps.ConvertAll(push => push.weaponOfKingTeamChange.reset_times));
        // Twenty fighters are split evenly, ten to a camp.
        Assert.Equal(10, camps[0].weaponOfKingTeamChange.list[0].members.Count(member => member.team == 1));
        Assert.Equal((2, 1), (State(hero)!.state, State(hero)!.turn));
        Assert.NotEmpty(hero.Area.Heard(SC_AREA_CMD_WEAPON_OF_KING_UPDATE_PUSH));
        Assert.NotEmpty(hero.Area.Heard(SC_AREA_CMD_WEAPON_OF_KING_REVIVE_PUSH));
        // In the melee a fallen fighter is revived, so the push for a death must not be sent.
        Assert.Empty(hero.Area.Heard(SC_AREA_CMD_OBJECT_DIE_PUSH));

        // This brings the melee to 142 seconds, two into its second turn; another 140 end it and
        // open the duels.
        server.Play(MeleeTurn - 60);
        Assert.Equal(2, Enter(hero).weaponOfKingEnter.turn);
        server.Play(MeleeTurn);
        Assert.NotEmpty(hero.Heard(SC_LOGIC_CMD_WEAPON_OF_KING_GROUP_DUEL_PUSH));
        var duels = Enter(hero).weaponOfKingEnter;
        // Sixteen fighters make eight pairs. The type falls with each round, from 4 here to 1 in
        // the final.
        Assert.Equal((8, 4, false), (duels.list.Count, duels.list[0].type, duels.is_jump));
        // Played second by second, as a wrong position in between would be missed by a single long
        // step.
        for (var second = 0; second < DuelTurn; second++)
        {
            server.Play(1);
            // Beyond the yard nobody stands beside a stage.
            Assert.All(hero.With(role => role.World.Get<Places>().Require(role).Room.Visitors.ConvertAll(visitor => visitor.Position))
                .Where(place => Math.Abs(place.z) > 2000), place =>
                Assert.True(Math.Abs(Math.Abs(place.x) - 1100) <= 600 || Math.Abs(Math.Abs(place.x) - 3300) <= 600, $"{place.x} {place.z}"));
        }
        // The duels are now 307 seconds old: three turns of 100 are over and the final has run for
        // seven.
        server.Play((DuelTurn * 2) + 5);

        // The last turn ends with its duel.
        List<SCPackageBody> ends = [];
        var seconds = 0;
        for (; ends.Count == 0 && seconds < DuelTurn; seconds++)
        {
            server.Play(1);
            ends = hero.Area.Heard(SC_AREA_CMD_WEAPON_OF_KING_END_PUSH);
        }
        // The final has to end by its fight, neither at once nor by running out of time.
        Assert.InRange(seconds, 10, DuelTurn - 10);
        Assert.Equal([3, 2, 1], hero.Area.Heard(SC_AREA_CMD_WEAPON_OF_KING_TEAM_CHANGE).FindAll(push => push.weaponOfKingTeamChange.list[0].type > 0)
            .ConvertAll(push => push.weaponOfKingTeamChange.list[0].type));
        var bracket = hero.Do(CS_LOGIC_CMD_WEAPON_OF_KING_DUEL_LIST).weaponOfKingDuelList;
        Assert.Equal((8, 4, 2, 1), (bracket.role_16.Count, bracket.role_8.Count, bracket.role_4.Count, bracket.role_2.Count));
        // The best group meets the last one, so the two numbers of a pair add up to 9.
        Assert.Equal([(1, 8), (2, 7), (3, 6), (4, 5)], bracket.role_8.ConvertAll(pair => (pair.src_group_id, pair.opponent_src_group_id)));
        Assert.All(bracket.role_16, pair => Assert.InRange(pair.is_win, 1, 2));
        // The first push only says that it is over; the list of places comes with a later one.
        Assert.Null(ends.Single().weaponOfKingEndPush);
        server.Play(20);
        var results = hero.Area.Heard(SC_AREA_CMD_WEAPON_OF_KING_END_PUSH)[^1].weaponOfKingEndPush.list;
        // One winner, one second, two who lost in the semi-final and four in the round before.
        Assert.Equal([1, 2, 3, 3, 4, 4, 4, 4], results.Take(8).Select(line => line.type));
        Assert.Equal((16, bracket.winner), (results.Count, results[0].rid));
        // Whether the hero gets among the sixteen is left to the fight, so the letter is expected
        // just when his name is on the list.
        Assert.Equal(results.Exists(line => line.rid == hero.Id) ? 1 : 0,
            hero.Heard(CS_LOGIC_CMD_MAIL_NEW).Count(push => push.MailNewMailRsp.new_mailinfo.textid == 93));
        Assert.Equal([(305, $"{results[0].name} {SeriesOf(hero)}")],
            hero.Heard(CS_LOGIC_CMD_CHAT_SYSTEM_PUSH).ConvertAll(push => (push.chatSystem.mid, string.Join(' ', push.chatSystem.@params))));
        Assert.Null(hero.Do(CS_LOGIC_CMD_WEAPON_OF_KING_PWORLD_INFO).weaponOfKingPworldInfo);
        server.Play(30);
        // The other fighters must be gone from the zone once it has closed.
        Assert.Equal(1, hero.With(role => role.Zone.Online.Count()));
    }

    [Fact]
    public void A_melee_that_could_not_be_stored_begins_a_second_later()
    {
        using var server = new TestServer();
        var hero = server.Join("Lu Bu", StagedHero.Veteran);
        hero.Gm("kings");
        SignUp(hero);
        Enter(hero);
        server.Play(SignUpTime - 2);
        // Each insert into this table now fails and is rolled back, two seconds before the melee
        // has to be stored.
        Change("CREATE TRIGGER full BEFORE INSERT ON shared BEGIN SELECT RAISE(ROLLBACK, 'no'); END");
        server.Play(4);
        Assert.NotEmpty(server.Faults);
        server.Faults.Clear();
        Change("DROP TRIGGER full");
        server.Play(2);
        // One push in all: the failed tries told the hero nothing, and the one that worked was not
        // repeated.
        Assert.Single(hero.Heard(SC_LOGIC_CMD_WEAPON_OF_KING_GROUP_MIX_PUSH));
        Assert.Equal((1, 20), (Enter(hero).weaponOfKingEnter.turn, Enter(hero).weaponOfKingEnter.list[0].members.Count));

        // The statement goes through Read for want of any rows to read, so the row function just
        // gives 0.
        void Change(string how) => server.Server.Run(world => world.Store.Read(_ => 0, how));
    }

    [Theory]
    [InlineData(OfWeapons, 93)]
    [InlineData(OfGenerals, 132)]
    public void Who_leaves_during_the_duels_gets_his_prize_by_letter(int kind, int template)
    {
        const int DiaochansToken = 425127;
        using var server = new TestServer();
        var hero = server.Join("Lu Bu", StagedHero.Veteran);
        // Four entrants are few enough to skip the melee and begin with duels.
        hero.Gm($"kings {kind} 4");
        SignUp(hero, kind, kind == OfWeapons ? SeriesOf(hero) : 127);
        Enter(hero);
        server.Play(SignUpTime + 2);
        Enter(hero);
        // Going elsewhere by his own will gives up his place, yet he had reached the duels and so
        // has earned a prize.
        hero.Enter(112);
        Assert.Null(hero.Do(CS_LOGIC_CMD_WEAPON_OF_KING_PWORLD_INFO).weaponOfKingPworldInfo);
        // Four entrants need two rounds; the 30 seconds leave time for the end and its letters.
        server.Play((DuelTurn * 2) + 30);
        var letter = Assert.Single(hero.Heard(CS_LOGIC_CMD_MAIL_NEW), push => push.MailNewMailRsp.new_mailinfo.textid == template).MailNewMailRsp.new_mailinfo;
        // Checks both ways: the token is in the letter for generals and missing from the one for
        // weapons.
        Assert.Equal(kind == OfGenerals, letter.rewarditems.Exists(line => line is { id: DiaochansToken, num: > 0 }));
    }

    [Fact]
    public void No_place_brings_a_better_chest_than_the_one_before_it()
    {
        using var server = new TestServer();
        server.Join("Lu Bu", StagedHero.Veteran).With(role =>
        {
            var tables = role.World.Tables;
            foreach (var prize in tables.All<tarvo_resource.ResWeaponOfKing>())
            {
                int[] chests = [prize.goldenReward, prize.silverReward, prize.fourReward, prize.eightReward, prize.sixteenReward];
                var worth = Array.ConvertAll(chests, chest => tables.Find<tarvo_resource.ResItem>(chest)!.quality);
                // Equal quality is allowed: 5, 5, 4, 3, 3 passes, while 4, 5 would fail.
                Assert.Equal(worth.OrderDescending(), worth);
            }
            return 0;
        });
    }

    [Fact]
    public void Who_closes_his_game_in_the_duels_still_gets_his_letter()
    {
        using var server = new TestServer();
        var hero = server.Join("Lu Bu", StagedHero.Veteran);
        hero.Gm("kings 1 4");
        SignUp(hero);
        Enter(hero);
        server.Play(SignUpTime + 2);
        Enter(hero);
        hero.Dispose();
        server.PlayOn();
        // Read from his mailbox after he comes back, since he was not there to hear of it.
        Assert.Single(server.Join("Lu Bu").Do(CS_LOGIC_CMD_MAIL_INFOS).MailInfoRsp.mails, letter => letter.textid == 93);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_closes_his_game_after_his_duel_does_not_fight_it_again_and_is_called_back_only_if_he_has_won(bool hasWon)
    {
        using var server = new TestServer();
        var hero = server.Join("Lu Bu", StagedHero.Veteran);
        hero.Gm("kings 1 4");
        SignUp(hero);
        Enter(hero);
        server.Play(SignUpTime + 2);
        Assert.Contains(hero.Id, Named());
        server.Play(30);
        hero.With(role =>
        {
            var (health, body) = (role.World.Get<Health>(), role.World.Get<Places>().Require(role));
            // The rival is whoever he may strike now, which works only while his duel is running.
            var rival = body.Room.Visitors.Find(other => other.Role.World.Get<Combat>().MayStrike(body, other))!;
            // Leaves the hero nearly beaten first, so that a winner who comes back with full
            // health must have been healed.
            health.Set(body, 7, rival.Role.Id);
            // Whoever is set to 0 loses, with the other named as the one who did it.
            health.Set(hasWon ? rival : body, 0, (hasWon ? body : rival).Role.Id);
        });
        // Not even his line was up as they were healed.
        hero.Dispose();
        server.Play(5);
        hero = server.Join("Lu Bu");
        // Winner and loser alike still have an address on joining; only after entering the world
        // does the loser's vanish.
        Assert.NotNull(Where(hero));
        hero.Enter();
        Assert.Equal(hasWon, Where(hero) != null);
        if (hasWon)
        {
            Assert.DoesNotContain(hero.Id, Named());
            Assert.Equal(hero.With(role => role.Attributes[Stat.max_hp]), hero.With(role => Health.Of(role.World.Get<Places>().Require(role))));
            // The duels were 37 seconds old, so this leads into the second round, where the winner
            // has to be named again.
            server.Play(DuelTurn);
            Assert.Contains((int)hero.Id, hero.Area.Heard(SC_AREA_CMD_WEAPON_OF_KING_TEAM_CHANGE)[^1].weaponOfKingTeamChange.list[0].members.ConvertAll(one => one.rid));
        }

        // Enters the area anew to get the current pairs, so it works only for a hero who still has
        // an address.
        List<long> Named() => [.. Enter(hero).weaponOfKingEnter.list.SelectMany(pair => pair.members).Select(member => (long)member.rid)];
    }

    [Fact]
    public void A_final_against_one_who_has_left_is_won_as_it_begins()
    {
        using var server = new TestServer();
        var (hero, friend) = (server.Join("Lu Bu", StagedHero.Veteran), server.Join("DongZhuo", StagedHero.Veteran));
        hero.Gm("kings 1 2");
        foreach (var player in (Peer[])[hero, friend])
        {
            SignUp(player);
            Enter(player);
        }
        server.Play(SignUpTime + 2);
        var places = ((Peer[])[hero, friend]).Select(player => Enter(player).battleEnter.units[0].pos).ToArray();
        // The two must not start on the same spot; height is left out.
        Assert.NotEqual((places[0].x, places[0].z), (places[1].x, places[1].z));
        friend.Enter(112);
        // Half a turn is not enough for the time to run out, so the win must come from the
        // friend's absence.
        server.Play(DuelTurn / 2);
        Assert.Equal(hero.Id, hero.Area.Heard(SC_AREA_CMD_WEAPON_OF_KING_END_PUSH)[^1].weaponOfKingEndPush.list[0].rid);
    }

    [Fact]
    public void A_tournament_that_the_computer_sleeps_through_is_off()
    {
        using var server = new TestServer();
        var hero = server.Join("Lu Bu", StagedHero.Veteran);
        hero.Gm("kings");
        SignUp(hero);
        Enter(hero);
        server.Play(20);
        // The hour leaps over the start and all that follows, while the hero is still in the
        // waiting room.
        server.Skip(TimeSpan.FromHours(1));
        server.Play(60);
        Assert.Single(hero.Heard(SC_LOGIC_CMD_WEAPON_OF_KING_ROLE_NUM_LESS_PUSH));
        Assert.Null(hero.Do(CS_LOGIC_CMD_WEAPON_OF_KING_PWORLD_INFO).weaponOfKingPworldInfo);
        Assert.Empty(hero.Heard(CS_LOGIC_CMD_MAIL_NEW));
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 1)]
    [InlineData(3, 2)]
    [InlineData(8, 3)]
    public void Few_entrants_begin_late_in_the_bracket_and_one_alone_goes_home(int entrants, int turn)
    {
        using var server = new TestServer();
        var hero = server.Join("Lu Bu", StagedHero.Veteran);
        hero.Gm($"kings 1 {entrants}");
        SignUp(hero);
        Enter(hero);
        server.Play(SignUpTime + 2);
        Assert.Equal(turn == 0, hero.Heard(SC_LOGIC_CMD_WEAPON_OF_KING_ROLE_NUM_LESS_PUSH).Count == 1);
        if (turn > 0)
        {
            var enter = Enter(hero).weaponOfKingEnter;
            // The sum of the members shows that empty places are not filled up with others.
            Assert.Equal((true, turn, entrants), (enter.is_jump, enter.list[0].type, enter.list.Sum(pair => pair.members.Count)));
        }
        else
        {
            Assert.Null(hero.Do(CS_LOGIC_CMD_WEAPON_OF_KING_PWORLD_INFO).weaponOfKingPworldInfo);
        }
    }

    [Fact]
    public void Only_the_held_weapon_signs_up_in_time_and_who_leaves_is_out_unless_his_line_was_cut()
    {
        using var server = new TestServer();
        var hero = server.Join("Lu Bu", StagedHero.Veteran);
        hero.Gm("clock 11:00");
        Assert.Equal(CS_ERRNO.ERRNO_WEAPON_OF_KING_NOT_IN_TIME, Try(SeriesOf(hero)));
        hero.Gm("kings");
        // Picks another series from 1 to 5: 3 becomes 4 and 5 becomes 1.
        Assert.NotEqual(CS_ERRNO.COMMON_SUCCESS, Try((SeriesOf(hero) % 5) + 1));
        SignUp(hero);
        Enter(hero);
        // Quitting the area keeps his place, unlike going to another map below.
        hero.Area.Do(CS_AREA_CMD_QUIT);
        Assert.Equal(401, Where(hero).mapID);
        Enter(hero);
        hero.Enter(112);
        Assert.Null(hero.Do(CS_LOGIC_CMD_WEAPON_OF_KING_PWORLD_INFO).weaponOfKingPworldInfo);
        server.Play(SignUpTime + 1);
        Assert.Equal(CS_ERRNO.ERRNO_WEAPON_OF_KING_HAS_OPENED, Try(SeriesOf(hero)));

        CS_ERRNO Try(int series) => hero.Try(CS_LOGIC_CMD_WEAPON_OF_KING_ENROLL,
            new() { weaponOfKingEnroll = new() { king_type = OfWeapons, series_id = series } });
    }

    /// <summary>
    /// Reads the series from the item that the hero visibly holds, as enrolment goes by the weapon
    /// in hand.
    /// </summary>
    private static int SeriesOf(Peer player) => player.With(role => (int)role.World.Tables.Find<tarvo_resource.ResItem>(role.Show().model.weapon)!.set);

    private static SCWeaponOfKingEnrollRsp SignUp(Peer player) => SignUp(player, OfWeapons, SeriesOf(player));

    private static SCWeaponOfKingEnrollRsp SignUp(Peer player, int kind, int series) => player.Do(
        CS_LOGIC_CMD_WEAPON_OF_KING_ENROLL, new() { weaponOfKingEnroll = new() { king_type = kind, series_id = series } }).weaponOfKingEnrollRsp;

    /// <summary>
    /// Gives null for a hero who has no place in a tournament.
    /// </summary>
    private static SCWeaponOfKingDuelAddr Where(Peer player) => player.Do(CS_LOGIC_CMD_WEAPON_OF_KING_PWORLD_INFO).weaponOfKingPworldInfo;

    /// <summary>
    /// Asks for the address first on each call, so it follows the hero from one stage to the next
    /// and fails if he has no place.
    /// </summary>
    private static SCPackageBody Enter(Peer player) =>
        player.Area.Do(CS_AREA_CMD_WEAPON_OF_KING_ENTER, new() { areaEnter = new() { aid = Where(player).area_id, pos = new() { y = 20014, z = -600 } } });

    private static SCWeaponOfKingGetStateRes? State(Peer player) => player.Do(CS_LOGIC_CMD_WEAPON_OF_KING_GET_STATE).weaponOfKingGetStateRes;
}
