/*
 * Tests how the server carries out a request as one action: a request that fails leaves nothing
 * behind, pushes and answers keep their order, and a player who lost his line gets what he missed
 * once. Most tests start a server with the Trial feature and hang their own code on OnRequest,
 * which runs when a player sends Trial.Command. Opening a Peer with isReconnect and the LastHeard
 * of the old one plays a client that comes back. Faults gathers what went wrong inside the server,
 * so tests can tell a refusal from a fault.
 */
namespace Server.Tests;

public sealed class ActionTests
{
    /// <summary>
    /// Only a label for the pushes of these tests, by which they are found again among the others.
    /// </summary>
    private const CS_CMD Note = CS_CMD.CS_LOGIC_CMD_SYS_FORBID;

    [Theory]
    [InlineData("refuses", CS_ERRNO.ERRNO_DIAMOND_LESS, 0)]
    [InlineData("returns an error", CS_ERRNO.ERRNO_TIMES_LESS, 0)]
    [InlineData("throws", CS_ERRNO.COMMON_DISPATCHER_PCALL_ERROR, 1)]
    [InlineData("answers too much", CS_ERRNO.COMMON_DISPATCHER_PCALL_ERROR, 1)]
    [InlineData("pushes too much", CS_ERRNO.COMMON_DISPATCHER_PCALL_ERROR, 1)]
    public void Nothing_is_left_of_a_request_that(string ending, CS_ERRNO error, int faults)
    {
        using var server = Trial.Start();
        var (player, other) = (server.Join("Lu Bu"), server.Join("Diao Chan"));
        // The state to return to: the whole dump, the attack as it is summed up, and a flag that
        // only follow-up work would set.
        var (before, attack, hasFollowed) = (server.Dump(), player.With(role => role.Attributes[Stat.atk]), false);
        var huge = new SCPackageBody { clientstoreGetRsp = new() { value = new('x', 70_000) } };
        Trial.Of(server).OnRequest = role =>
        {
            role.Rename("Fengxian");
            role.Give(Items.Experience, 5000);
            // Reading the attack here makes the server sum it up anew in the middle of the
            // request, so the higher sum must be taken back as well.
            Assert.True(role.Attributes[Stat.atk] > attack);
            // The request also touches another role, the zone, a timer and the list of heroes,
            // because undoing the changes of the asking player alone would not do.
            role.Zone.FindRole(other.Id)!.Give(Items.Gold, 5);
            role.Zone.Put(role.Zone.NextId("notes"), new Trial.Notes());
            role.Appoint(0, new Trial.Reminder("never"));
            role.World.Get<Heroes>().MakeResident(role.Zone, "Gao Shun", 1001, 101, 5);
            // Work put off by a failed request must be dropped with it.
            role.World.Later(() => hasFollowed = true);
            role.World.After(TimeSpan.Zero, () => hasFollowed = true);
            role.Push(Note, ending == "pushes too much" ? huge : new());
            // Taking 1 ends the request on the spot with ERRNO_DIAMOND_LESS, and the return below
            // is not reached. Taking 0 has no effect.
            role.Take(Items.Diamonds, ending == "refuses" ? 1 : 0);
            // When the push was too much, this returns ERRNO_TIMES_LESS, yet the client is told of
            // a fault: the size of the push outweighs the answer.
            return ending == "throws" ? throw new InvalidOperationException() : ending == "answers too much" ? huge : CS_ERRNO.ERRNO_TIMES_LESS;
        };
        Assert.Equal(error, player.Try(Trial.Command));
        // Gives work that was wrongly kept the time to run before the state is compared.
        server.Play(1);
        Assert.Equal(("LuBu", 1, attack), player.With(role => (role.Name, role.Level, role.Attributes[Stat.atk])));
        Assert.Equal((2, 0), player.With(role => (role.Zone.Roles.Count, role.Zone.All<Trial.Notes>().Count)));
        Assert.Equal((before, false, faults), (server.Dump(), hasFollowed, server.Faults.Count));
        Assert.Empty(player.Pushes.Concat(other.Pushes));
        server.Faults.Clear();
    }

    /// <summary>
    /// Holds one of each kind of collection, and lists and arrays within a dictionary, so that a
    /// copy that is only shallow would be noticed.
    /// </summary>
    private sealed class Memory
    {
        public readonly List<int> List = [1, 2];
        public readonly HashSet<int> Set = [1, 2];
        public readonly SortedDictionary<int, int> Sorted = new() { [1] = 1, [2] = 2, [3] = 3 };
        public readonly Dictionary<int, List<int[]>> Nested = new() { [1] = [[1], [2]] };
        public int Count;
    }

    [Fact]
    public void Memory_is_as_before_a_refusal_and_a_room_with_a_fault_goes_on()
    {
        using var server = Trial.Start();
        var player = server.Join();
        player.Enter();
        // The object itself is kept, not a copy. The comparison after the refusal therefore shows
        // that this object was put back in place.
        var memory = player.With(role => RoomOf(role).Part<Memory>());
        var before = Text();
        Trial.Of(server).OnRequest = role =>
        {
            var now = RoomOf(role).Part<Memory>();
            now.Count++;
            now.List.RemoveAt(0);
            now.Set.Remove(1);
            now.Sorted.Remove(2);
            (now.Nested[1][1][0], now.Nested[2]) = (3, []);
            return CS_ERRNO.ERRNO_TIMES_LESS;
        };
        player.Try(Trial.Command);
        Assert.Equal(before, Text());

        // The assertion throws when Count becomes 1. That Count stands at 9 afterwards shows that
        // the room went on being stepped.
        Trial.Of(server).OnStep = room => Assert.NotEqual(1, ++room.Part<Memory>().Count);
        server.Play(1);
        Assert.Equal((2, 9), (server.Faults.Count, memory.Count));
        server.Faults.Clear();

        // Memory has only fields, which the serializer passes over by default. Without
        // IncludeFields both texts would be empty objects and always equal.
        string Text() => System.Text.Json.JsonSerializer.Serialize(memory, new System.Text.Json.JsonSerializerOptions { IncludeFields = true });

        static Room RoomOf(Role role) => role.World.Get<Places>().Require(role).Room;
    }

    [Fact]
    public void Pushes_come_before_the_answer_and_what_follows_after_it()
    {
        using var server = Trial.Start();
        var player = server.Join();
        Trial.Of(server).OnRequest = role =>
        {
            var body = new SCPackageBody { clientstoreGetRsp = new() { value = "before" } };
            // Runs after the answer, when the body already says "after". The push below is made
            // before that change and must keep "before", so a push has to be packed at once.
            role.World.Later(() => role.Push(Note, body));
            role.Push(Note, body);
            body.clientstoreGetRsp.value = "after";
            return Answer.Done;
        };
        // Sent without waiting for its answer, which therefore turns up among the pushes as the
        // null in the middle.
        player.Send(player.Pack(Trial.Command, null, 2));
        Assert.Equal(["before", null, "after"], player.Pushes.Select(package => package.body?.clientstoreGetRsp.value));
    }

    [Fact]
    public void What_a_lost_line_has_kept_from_a_player_comes_once_and_in_order()
    {
        using var server = Trial.Start();
        var player = server.Join();
        Say("heard");
        Assert.Single(player.Heard(Note));
        // The line is still open, but the player does not read this before it is closed, so his
        // LastHeard does not include it.
        Say("into a dead line");
        player.Dispose();
        Say("while away");
        // A push that is only for now is not kept for a player who is away.
        player.With(role => role.Push(Note, null, isForNow: true));
        ComeBack();
        Assert.Equal(["into a dead line", "while away"], player.Heard(Note).Select(push => push.clientstoreGetRsp.value));
        // Answers are kept like pushes: this one is not read before the line closes, and must come
        // back ahead of the push that followed it.
        player.Send(player.Pack(Trial.Command, null, 100));
        Say("after the answer");
        player.Dispose();
        ComeBack();
        Assert.Equal([Trial.Command, Note], player.Pushes.Select(package => (CS_CMD)package.head!.cmd).Where(command => command is Trial.Command or Note));
        player.Dispose();
        // Nothing new was said, so what came the last time must not come again.
        ComeBack();
        Assert.Empty(player.Heard(Note));
        player.Dispose();
        server.Skip(TimeSpan.FromDays(1));
        ComeBack();
        Assert.Single(player.Heard(CS_CMD.SC_LOGIC_CMD_CLEAR_END_PUSH));
        player.Dispose();
        // 600 are more than the server keeps for one player. Instead of a list with gaps he gets a
        // single kickoff.
        for (var i = 0; i < 600; i++)
        {
            Say("too much");
        }
        ComeBack();
        Assert.Equal(990001002, Assert.Single(player.Pushes).body!.kickoff.why_id);

        void Say(string words) => player.With(role => role.Push(Note, new() { clientstoreGetRsp = new() { value = words } }));

        // Replaces the captured player, so that Say and the assertions use the new line. The old
        // one still tells what was heard last.
        void ComeBack() => player = new(server.Server, "Lu Bu", isReconnect: true, heard: player.LastHeard) { Id = player.Id };
    }

    [Fact]
    public void Second_client_of_an_account_finds_the_hero_gone_from_where_the_first_had_him()
    {
        using var server = Trial.Start();
        var (first, other) = (server.Join(), server.Join("Diao Chan"));
        first.Enter();
        // Enter gives the units in the area with one's own among them: 2 when both are there, 1
        // when alone.
        Assert.Equal(2, other.Enter().Count);
        using Peer second = new(server.Server, "Lu Bu") { Id = first.Id };
        Assert.Single(other.Enter());
        Assert.Equal(2, second.Enter().Count);
    }

    [Fact]
    public void Who_has_lost_his_line_twice_is_let_in_again_and_not_just_told_so()
    {
        using var server = Trial.Start();
        var player = server.Join();
        // Both entries carry the number 2. The second must not be taken for a repeat that only
        // needs the old answer, so the test looks for the visitor in the world.
        Enter(Line());
        // It comes before the server has missed the first one.
        Line();
        player.Dispose();
        using Peer back = new(server.Server, "Lu Bu", isReconnect: true, heard: player.LastHeard) { Id = player.Id };
        Enter(Line());
        Assert.NotNull(back.With(role => role.World.Get<Places>().VisitorOf(role)));

        Peer Line() => new(server.Server, "Lu Bu", isArea: true, isReconnect: true);

        static void Enter(Peer line) =>
            line.Ask(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = 112, pos = new() } }, number: 2);
    }

    [Fact]
    public void News_of_a_restarted_server_reach_who_had_heard_little_of_the_old_one()
    {
        using var server = Trial.Start(isOnDisk: true);
        var player = server.Join();
        player.With(role => role.Push(Note, null));
        Assert.Single(player.Heard(Note));
        player.Dispose();
        server.Restart(pause: TimeSpan.FromMinutes(1));
        // The pushes are made in the world while the player is away. He then reports a count from
        // before the restart, and none of the three may be taken for one he already has.
        server.Server.Run(world => { for (var i = 0; i < 3; i++) { world.Find(player.Id)!.Push(Note, null); } });
        player = new(server.Server, "Lu Bu", isReconnect: true, heard: player.LastHeard);
        Assert.Equal(3, player.Heard(Note).Count());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Repeat_is_known_among_the_numbers_of_scripts(bool isKilled)
    {
        using var server = Trial.Start(isOnDisk: true);
        var player = server.Join();
        var gold = player.Count(Items.Gold);
        PayEachRequest();
        for (var i = 0; i < 250; i++)
        {
            // These 250 numbers are far above the 2 that follows, and 1,000,500 leaves a gap. A
            // server that remembers only the highest number would turn the 2 away as old.
            player.Ask(Trial.Command, number: 1_000_001 + i);
        }
        player.Ask(Trial.Command, number: 2);
        player.Ask(Trial.Command, number: 1_000_500);
        if (isKilled)
        {
            server.Restart(isKilled: true);
            // The handler belongs to the server that is gone and has to be set again on the new
            // one.
            PayEachRequest();
        }
        player = new(server.Server, "Lu Bu", isReconnect: true, heard: player.LastHeard) { Id = player.Id };
        player.Ask(Trial.Command, number: 2);
        // 250 + 2 requests are paid once each. The number 2 that came again is not paid, even if
        // the server was killed in between.
        Assert.Equal(gold + 252, player.Count(Items.Gold));

        // The start data of the scripts always come under one number, and are never old.
        player.Ask(CS_CMD.CS_LOGIC_CMD_LUA_INFO_NEW, number: 3);
        player.Ask(CS_CMD.CS_LOGIC_CMD_LUA_INFO_NEW, number: 3);
        Assert.Equal(gold + 254, player.Count(Items.Gold));

        void PayEachRequest() => Trial.Of(server).OnRequest = role =>
        {
            role.Give(Items.Gold, 1);
            return Answer.Done;
        };
    }

    [Fact]
    public void Broken_feature_locks_nobody_out_and_stops_no_day()
    {
        using var server = Trial.Start();
        // The hero has to exist before the feature breaks, so that the day is changed for him and
        // he signs in as a known player.
        server.Join().Dispose();
        Trial.Of(server).IsBroken = true;
        server.Skip(TimeSpan.FromDays(1));
        var player = server.Join();
        Assert.Equal(server.Now, player.With(role => role.Get<Hero>().LastSeen));
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, player.Try(CS_CMD.CS_LOGIC_CMD_INFO_NEW));
        // What the broken feature wrote before it failed is undone, although the rest of the day
        // and of the entry stands.
        Assert.Empty(player.With(role => role.Get<Trial.Notes>().Lines.FindAll(line => line.StartsWith("half done"))));
        player.Enter();
        player.Dispose();
        Assert.Null(player.With(role => role.World.Get<Places>().VisitorOf(role)));
        server.Play(60);
        // The zone's day, the role's day, its entry, its share of the answer and its leaving; none is tried again.
        Assert.Equal(5, server.Faults.Count);
        server.Faults.Clear();
    }

    [Fact]
    public void Changes_of_the_sum_are_pushed_by_themselves()
    {
        using var server = Trial.Start();
        var (player, other) = (server.Join("Lu Bu"), server.Join("Diao Chan"));
        var unit = player.Enter()[0];
        other.Enter();
        Assert.Equal(TestServer.Tables.Find<tarvo_resource.Role>(1)!.score, player.With(role => role.Attributes.FightByBlock[101]));
        // This change leaves the sum as it was and must cause no push; the next one raises the
        // attack by half, say from 100 to 150. Each of the two players hears one push with one
        // changed value.
        player.With(role => role.Get<Trial.Notes>().Lines.Add("no stronger"));
        player.With(role => role.Get<Trial.Notes>().Lines.Add("strong"));
        foreach (var seer in (Peer[])[player, other])
        {
            var item = Assert.Single(seer.Area.Heard(CS_CMD.SC_AREA_CMD_PROPERTY_CHANGED_PUSH)).changeInfo.items[0];
            Assert.Equal((player.Id, "atk", unit.areaInfo.m_property.atk * 3 / 2), (item.seq, Assert.Single(item.changes).key, item.changes[0].value));
        }
    }

    [Fact]
    public void Resident_acts_and_hears_like_a_player()
    {
        using var server = new TestServer();
        var player = server.Join();
        player.Enter();
        List<CS_CMD> heard = [];
        var resident = player.With(role => role.World.Get<Heroes>().MakeResident(role.Zone, "Chen Gong", 1001, 101, 20));
        // A resident has no line, so what he would hear is handed to this callback instead.
        server.Server.Run(world => world.Play(resident, (command, _) => heard.Add(command)));
        server.Server.Run(_ => resident.Ask(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = 112, pos = new() } }));
        // The 20 is the level he was made with, which the player sees as he would that of any
        // other who enters.
        Assert.Equal(20, player.Area.Heard(CS_CMD.SC_AREA_CMD_ENTER_PUSH)[0].battleEnterPush.units[0].model.level);
        player.Area.Do(CS_CMD.CS_AREA_CMD_MOVE, new() { areaMove = new() { posNow = new() { x = 5 } } });
        Assert.Contains(CS_CMD.SC_AREA_CMD_MOVE_PUSH, heard);
        server.Server.Run(world => world.Dismiss(resident));
        Assert.Single(player.Area.Heard(CS_CMD.CS_AREA_QUIT_PUSH));
    }
}
