/*
 * Sends made-up requests to every command the server knows and checks that each is answered
 * without a fault, that a refusal changes nothing, and that a repeated request is not carried out
 * again. Commands lists the cases, MakeUp fills the request bodies by reflection, and the test
 * compares dumps of the server before and after. A new command is covered as soon as the server
 * lists it.
 */
using System.Collections;

namespace Server.Tests;

/// <summary>What must hold for all commands, now and to come.</summary>
public sealed class EveryHandlerTests
{
    private const int Tries = 60;

    /// <summary>
    /// The 1 stands here three times to be drawn more often. MakeUp turns 5 into NaN for fractions,
    /// and the largest values are cut when they are cast to smaller types.
    /// </summary>
    private static readonly long[] s_edges = [0, 1, 1, 1, 2, 3, -1, 5, 100, int.MaxValue, int.MinValue, long.MaxValue];
    private static readonly string[] s_texts = ["", " ", "Hero", "1", "'; DROP TABLE roles; --", "\0\n[ff0000]", "关羽", new('x', 5000)];

    public static TheoryData<int> Commands
    {
        get
        {
            // A server is started just to be asked for its commands, so the cases follow from the
            // features it has loaded.
            using var server = new TestServer();
            return [.. server.Server.Run(world => world.Features.Commands.ToList())];
        }
    }

    [Theory]
    [MemberData(nameof(Commands))]
    public void Any_request_is_answered_or_refused_and_done_once(int command)
    {
        using var server = new TestServer();
        var (player, other) = (server.Join("Lu Bu", StagedHero.Veteran), server.Join("Diao Chan", StagedHero.Adept));
        player.Enter();
        other.Enter();
        var info = CommandCatalog.Find(command);
        var sender = info?.Connections == CommandConnections.Area ? player.Area : player;
        Peer[] everybody = [player, player.Area, other, other.Area];
        // Ids that mean something, so that some requests get past the first check.
        long[] known =
        [
            player.Id, other.Id, server.Now,
            .. player.With(role => TestServer.Tables.All<ResItem>().Select(item => (long)item.ID).Where(id => role.Count((int)id) > 0).ToList()),
            .. TestServer.Tables.All<ResSceneMap>().Select(map => (long)map.ID),
        ];
        // The command is the seed, so a failing case draws the same numbers when it is run again.
        var dice = new Random(command);
        var taken = server.Server.Run(world => world.Features.Fields.GetValueOrDefault(command));
        // Only the fields which the command's handler takes or the catalog names are filled;
        // others would tell nothing about this command.
        var fields = Array.FindAll(typeof(CSPackageBody).GetProperties(), field => field == taken || IsRead(info, field.Name));
        var stored = server.Dump();
        // The number identifies a request: 1000 goes out with an empty body, and those ending in 9
        // (1009 to 1059) are damaged as well.
        for (var number = 1000; number < 1000 + Tries; number++)
        {
            var body = new CSPackageBody();
            foreach (var field in number == 1000 ? [] : fields)
            {
                field.SetValue(body, MakeUp(field.PropertyType, dice, known, depth: 0));
            }
            // One byte of the encoded body is overwritten, so the server also has to read
            // malformed data. An empty encoding has no byte to change and is sent as it is.
            if (number % 10 == 9 && Wire.Encode(body) is [_, ..] bytes)
            {
                bytes[dice.Next(bytes.Length)] = (byte)dice.Next(256);
                body.data = bytes;
            }
            Array.ForEach(everybody, peer => peer.Pushes.Clear());
            var answer = sender.Ask((CS_CMD)command, body, number);
            Assert.Empty(server.Faults);
            // A refusal must leave the dump as it was after the previous request and push nothing
            // to anyone.
            if (answer.head!.errno != 0)
            {
                AssertNothingHasHappened();
            }
            // An accepted request may change things, so the state is taken anew before the same
            // number is sent again. The repetition must bring the same answer and leave this state
            // alone.
            stored = server.Dump();
            Array.ForEach(everybody, peer => peer.Pushes.Clear());
            var again = sender.Ask((CS_CMD)command, body, number);
            Assert.Equal(answer.head.errno, again.head!.errno);
            Assert.Equal(Wire.Encode(answer.body ?? new()), Wire.Encode(again.body ?? new()));
            AssertNothingHasHappened();
        }

        // Compares with the latest value of stored, so the pushes have to be cleared and the dump
        // taken before the request that is judged.
        void AssertNothingHasHappened()
        {
            Assert.Equal(stored, server.Dump());
            Assert.All(everybody, peer => Assert.Empty(peer.Pushes));
        }
    }

    /// <summary>The catalog may have a remark behind a field's name.</summary>
    private static bool IsRead(CommandInfo? info, string field) => info?.Request.Any(text => text.Split(' ')[0] == field) == true;

    /// <summary>
    /// Builds a value of the given type, calling itself for nested records and list entries. Half
    /// of the numbers come from known, half from the edges. Null stands for a missing value and for
    /// types it can't make.
    /// </summary>
    private static object? MakeUp(Type type, Random dice, long[] known, int depth)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        var number = dice.GetItems(dice.Next(2) == 0 ? known : s_edges, 1)[0];
        if (type.IsSubclassOf(typeof(WireRecord)))
        {
            // The outermost record is always made; a nested one is left out one time in five, and
            // always below depth 3, which ends types that contain themselves.
            if (depth > 3 || (depth > 0 && dice.Next(5) == 0))
            {
                return null;
            }
            var record = Activator.CreateInstance(type)!;
            foreach (var field in type.GetProperties())
            {
                // A list that the record has made itself is filled in place with up to three
                // entries, so it needs no setter. Arrays have a fixed size and go to the branch
                // below.
                if (field.GetValue(record) is IList { IsFixedSize: false } list)
                {
                    var entries = Enumerable.Range(0, dice.Next(4)).Select(_ => MakeUp(field.PropertyType.GenericTypeArguments[0], dice, known, depth + 1));
                    entries.Where(entry => entry != null).ToList().ForEach(entry => list.Add(entry));
                }
                else if (field.CanWrite)
                {
                    field.SetValue(record, MakeUp(field.PropertyType, dice, known, depth + 1));
                }
            }
            return record;
        }
        // An enum may get a number that none of its names has. For a bool, only odd positive
        // numbers are true, as -1 % 2 is -1.
        return type.IsEnum ? Enum.ToObject(type, (int)number) : Type.GetTypeCode(type) switch
        {
            TypeCode.Int32 => (int)number,
            TypeCode.UInt32 => (uint)number,
            TypeCode.Int64 => number,
            TypeCode.UInt64 => (ulong)number,
            TypeCode.Single => number == 5 ? float.NaN : (float)number,
            TypeCode.Double => number == 5 ? double.NaN : (double)number,
            TypeCode.Boolean => number % 2 == 1,
            TypeCode.String => dice.Next(8) == 0 ? null : dice.GetItems(s_texts, 1)[0],
            _ => type == typeof(byte[]) ? BitConverter.GetBytes(number) : (object?)null,
        };
    }
}
