/*
 * Checks that what the game stores comes back after a restart or a kill, and what happens when it
 * can't: unfit types, unreadable rows, a full disk, and lost or newer files. State classes such as
 * AllKinds and Holder are put into roles or zones and read again from a server that was started
 * anew. Faults are brought about by Change, which runs SQL on the database file past the server,
 * or by writing over files while Restart has the server down. Faults and Notices then show what
 * was reported.
 */
using Microsoft.Data.Sqlite;

namespace Server.Tests;

public sealed class StorageTests
{
    /// <summary>
    /// A case for bytesLeft beside real sizes: the file stays a readable database but lacks a
    /// table. With -1 the file is gone altogether.
    /// </summary>
    private const int HalfOfIt = -2;

    private sealed record Pair(int Left, string Right);

    /// <summary>
    /// One member for each shape that must be storable: a readonly list, a property without a
    /// setter, a property over a private field, and so on. The initial values differ from those the
    /// test sets, so a value that was not loaded is noticed.
    /// </summary>
    [Stored("all-kinds")]
    private sealed class AllKinds
    {
        public readonly List<int> Fixed = [1, 2];
        public int Tries = 3;
        public string? Text = "some";
        public (int Id, long Count)? Tuple;
        public Dictionary<DayOfWeek, Pair[]> Nested = [];
        public Queue<Possition> Trail = [];
        public double Odd;
        private int _hidden;

        public HashSet<long> Ids { get; } = [];

        public int Hidden { get => _hidden; set => _hidden = value; }
    }

    /// <summary>
    /// A list of Animal may also hold a Horse, so its declared type doesn't tell what an entry
    /// really is.
    /// </summary>
    private class Animal;

    private sealed class Horse : Animal;

    /// <summary>
    /// One stored name for every T, so two Holders of different types clash when both are
    /// registered.
    /// </summary>
    [Stored("holder")]
    private sealed class Holder<T>
    {
        public T? Held { get; set; }
    }

    [Fact]
    public void What_is_stored_comes_back()
    {
        using var server = new TestServer(isOnDisk: true);
        server.Join().With(role =>
        {
            var state = role.Get<AllKinds>();
            // Zero and null replace initial values that are neither. If a store left them out, 3
            // and "some" would come back.
            state.Tries = 0;
            state.Text = null;
            state.Tuple = (4, 5);
            state.Hidden = 6;
            state.Odd = double.NaN;
            // Leaves 2 alone. If loading added to the initial [1, 2] instead of replacing it,
            // Single would fail below.
            state.Fixed.Remove(1);
            state.Ids.Add(7);
            state.Nested[DayOfWeek.Friday] = [new(8, "nine")];
            state.Trail.Enqueue(new() { x = 10 });
        });
        server.Restart(isKilled: true);
        var back = server.Join().With(role => role.Get<AllKinds>());
        // Tuples compare by Equals, for which NaN equals NaN; with == this could not hold.
        Assert.Equal((0, null, (4, 5), 6, double.NaN), (back.Tries, back.Text, back.Tuple!.Value, back.Hidden, back.Odd));
        Assert.Equal((2, 7, new(8, "nine"), 10), (back.Fixed.Single(), back.Ids.Single(), back.Nested[DayOfWeek.Friday][0], back.Trail.Peek().x));
    }

    /// <summary>
    /// Each type is refused at the start, before any data could be lost, and the message must name
    /// the member at fault.
    /// </summary>
    [Theory]
    [InlineData(typeof(Holder<object>))]
    [InlineData(typeof(Holder<Role>))]
    [InlineData(typeof(Holder<Action>))]
    [InlineData(typeof(Holder<IList<int>>))]
    [InlineData(typeof(Holder<Stack<int>>))]
    [InlineData(typeof(Holder<int[,]>))]
    [InlineData(typeof(Holder<List<Animal>>))]
    [InlineData(typeof(Holder<Dictionary<(int, int), int>>))]
    public void State_that_would_not_come_back_stops_the_start(Type state) => Assert.Contains(
        ".Held", Assert.Throws<InvalidOperationException>(() => new GameServer(new() { IsStepped = true, MoreFeatures = [state] })).Message);

    [Fact]
    public void Two_states_under_one_name_stop_the_start() => Assert.Throws<InvalidOperationException>(
        () => new GameServer(new() { IsStepped = true, MoreFeatures = [typeof(Holder<int>), typeof(Holder<long>)] }));

    [Fact]
    public void Zones_keep_lists_and_counters_apart()
    {
        using var server = new TestServer(isOnDisk: true);
        server.Join("Lu Bu").With(role =>
        {
            foreach (var text in (string[])["a", "b", "c"])
            {
                // NextId gives 1, 2 and 3 here, which is why the removals below take away "a" and
                // "c".
                role.Zone.Put(role.Zone.NextId("holders"), new Holder<string> { Held = text });
            }
            role.Zone.Remove<Holder<string>>(1);
            Assert.Equal(["b", "c"], role.Zone.All<Holder<string>>().Select(holder => holder.Held));
        });
        server.Server.Run(world => world.ZoneOf(Zones.Newest).Remove<Holder<string>>(3));
        server.Restart(isKilled: true);
        server.Server.Run(world =>
        {
            var (zone, other) = (world.ZoneOf(Zones.Newest), world.ZoneOf(1));
            // The counter goes on to 4 although 3 was removed, so an id is not given twice, even
            // after a kill. The name was stored without its space and is found in small letters.
            Assert.Equal(("b", 4, "LuBu"), (zone.All<Holder<string>>().Single().Held, zone.NextId("holders"), zone.FindRole("lubu")?.Name));
            Assert.Equal((0, 1, null), (other.All<Holder<string>>().Count, other.NextId("holders"), other.FindRole("lubu")));
        });
    }

    [Fact]
    public void Unreadable_state_is_put_aside()
    {
        using var server = new TestServer(isOnDisk: true);
        server.Join();
        // The JSON breaks off in the middle. The server must start with a new bag, report one
        // fault and keep the broken text in the table aside.
        server.Restart(meanwhile: () => Change(server, "UPDATE states SET data = '{\"Counts\": 5' WHERE kind = 'bag'"));
        Assert.NotEmpty(server.Join().Do(CS_CMD.CS_LOGIC_CMD_BAG_DATA_REQ).bagDataRsp.items);
        Assert.Contains("\"bag\" of role", Assert.Single(server.Faults));
        Assert.Equal(["{\"Counts\": 5"], server.Server.Run(world => world.Store.Read(row => row.GetString(0), "SELECT data FROM aside")));
        server.Faults.Clear();
    }

    [Fact]
    public void Full_disk_is_told_and_leaves_nothing_half_done()
    {
        using var server = Trial.Start(isOnDisk: true);
        var player = server.Join();
        var gold = player.Count(Items.Gold);
        Func<Role, Answer> pay = role =>
        {
            role.Give(Items.Gold, 1);
            // The text grows by 50,000 characters with each piece of gold, so every payment needs
            // new room in the file.
            role.Get<Holder<string>>().Held = new('x', 50_000 * (int)(role.Count(Items.Gold) - gold));
            return Answer.Done;
        };
        Trial.Of(server).OnRequest = pay;
        player.With(role => role.World.After(TimeSpan.FromSeconds(1), () => pay(role)));
        // SQLite doesn't set the limit below the present size, so 1 means that the file can't grow
        // any more.
        Limit(1);
        // The handler had already given the gold when saving failed, so the count shows that the
        // change in memory was taken back too.
        Assert.Equal((CS_ERRNO.ERRNO_CANT_SAVE, gold), (player.Try(Trial.Command), player.Count(Items.Gold)));
        // The alarm of second 1 rings during this time and fails for want of room as well.
        server.Play(3);
        Limit(100_000);
        Assert.Equal((CS_ERRNO.COMMON_SUCCESS, gold + 1), (player.Try(Trial.Command), player.Count(Items.Gold)));

        // An alarm rings again when there is room.
        server.Play(3);
        Assert.Equal(gold + 2, player.Count(Items.Gold));
        Assert.All(server.Faults, fault => Assert.Contains("disk is full", fault));
        server.Faults.Clear();

        void Limit(int pages) => server.Server.Run(world => world.Store.Read(_ => 0, $"PRAGMA max_page_count = {pages}"));
    }

    [Fact]
    public void Hero_that_could_not_be_stored_can_be_made_again()
    {
        using var server = new TestServer(isOnDisk: true);
        using Peer player = new(server.Server, "Lu Bu");
        // The trigger rolls back the whole transaction when the reply is stored, which undoes the
        // new hero with it.
        Change(server, "CREATE TRIGGER full BEFORE INSERT ON replies BEGIN SELECT RAISE(ROLLBACK, 'no'); END");
        Assert.Equal(CS_ERRNO.COMMON_DISPATCHER_PCALL_ERROR, player.Try(CS_CMD.CS_LOGIC_CMD_NEW_USER, GameServerTests.NewHero("Fengxian")));
        // The hero must be gone from memory too, or the player would be stuck with one that was
        // never stored.
        Assert.Equal(CS_ERRNO.ERRNO_NO_CREATE_USER, player.Try(CS_CMD.CS_LOGIC_CMD_GET_ACC));
        Change(server, "DROP TRIGGER full");
        Assert.Equal("Fengxian", player.Do(CS_CMD.CS_LOGIC_CMD_NEW_USER, GameServerTests.NewHero("Fengxian")).accInfoRsp.name);
        server.Faults.Clear();
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(0)]
    [InlineData(9000)]
    [InlineData(HalfOfIt)]
    public void Lost_file_comes_back_from_the_latest_good_copy(int bytesLeft)
    {
        using var server = new TestServer(isOnDisk: true);
        var file = Path.Combine(server.Folder, "roles.db");
        for (var level = 2; level < 10; level++)
        {
            // Levels 2 to 9, with a day between them, make eight restarts, of which five copies
            // remain.
            server.Join().Gm($"level {level}");
            server.Restart(pause: TimeSpan.FromDays(1));
        }
        Assert.Equal(5, Copies().Length);
        // Level 20 comes after the last of these copies and is lost below, where level 9 is
        // expected.
        server.Join().Gm("level 20");
        for (var loss = 0; loss < 2; loss++)
        {
            server.Restart(meanwhile: () =>
            {
                // The last copy by name is spoiled too, so the server has to pass over it and look
                // for an older one.
                File.WriteAllBytes(Copies()[^1], new byte[5000]);
                if (bytesLeft == HalfOfIt)
                {
                    Change(server, "DROP TABLE states");
                    return;
                }
                File.Delete(file);
                if (bytesLeft >= 0)
                {
                    File.WriteAllBytes(file, new byte[bytesLeft]);
                }
            });
            Assert.Equal(9, server.Join().With(role => role.Level));
        }
        // Each loss brings one notice. A damaged file is kept under another name, even an empty
        // one, but where the file was deleted there is nothing to keep.
        Assert.Equal((2, bytesLeft == -1 ? 0 : 2), (server.Notices.Count, Directory.GetFiles(server.Folder, "*.damaged-*").Length));

        string[] Copies() => [.. Directory.GetFiles(server.Folder, "*.copy").Order()];
    }

    [Fact]
    public void Account_is_found_in_large_and_small_letters()
    {
        using var server = new TestServer();
        server.Server.Run(world =>
        {
            var (anna, other) = (world.Store.AccountOf("Anna"), world.Store.AccountOf("Anne"));
            Assert.Equal(anna, world.Store.AccountOf("anna"));
            // Now two names differ only in their letters' case. An exact match must win, so "ANNA"
            // is the other account and "Anna" still the first.
            world.Store.Read(_ => 0, "UPDATE accounts SET name = 'ANNA' WHERE id = @0", (long)other);
            Assert.Equal((anna, other), (world.Store.AccountOf("Anna"), world.Store.AccountOf("ANNA")));
        });
    }

    [Fact]
    public void World_of_a_newer_game_is_left_alone()
    {
        using var server = new TestServer(isOnDisk: true);
        server.Join();
        // The start must fail rather than open the file, and the player gets one notice about it.
        Assert.Throws<IOException>(() => server.Restart(meanwhile: () => Change(server, "PRAGMA user_version = 99")));
        Assert.Contains("newer version", Assert.Single(server.Notices));
    }

    [Fact]
    public void Without_a_good_copy_all_is_kept_and_the_player_is_told()
    {
        using var server = new TestServer(isOnDisk: true);
        server.Restart();
        Assert.Empty(server.Notices);
        server.Join();
        // Database and copies are all overwritten, so nothing is left to restore from.
        server.Restart(meanwhile: () => Array.ForEach(Directory.GetFiles(server.Folder), file => File.WriteAllBytes(file, new byte[9000])));
        // A second start must not repeat the notice, or Single would fail.
        server.Restart();
        Assert.Contains("no good copy", Assert.Single(server.Notices));
        Assert.Equal(2, Directory.GetFiles(server.Folder, "*.damaged-*").Length);
    }

    /// <summary>
    /// Opens a connection of its own, so it works while the server is down as well as beside a
    /// running one.
    /// </summary>
    private static void Change(TestServer server, string text)
    {
        using var database = DatabaseFile.Connect(Path.Combine(server.Folder, "roles.db"));
        using SqliteCommand command = new(text, database);
        command.ExecuteNonQuery();
    }
}
