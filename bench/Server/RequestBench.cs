/*
 * Sends sale requests to a server in the same process and checks its answers. Setup fills the bag,
 * signs in and opens the line; only then can Sell write a request, step the server and read back
 * what it sent. The cipher's key is made from the sign-in token, so it has to be set before the
 * first Pack, which also numbers the requests.
 */
using System.Security.Cryptography;
using BenchmarkDotNet.Attributes;
using Protocol;
using Server;
using tarvo;
using tarvo_resource;

namespace Bench;

/// <summary>A sale from a bag of 300 entries, from its frame to its answer, with the commit to a file. Should stay below 1 ms.</summary>
[MemoryDiagnoser]
public class RequestBench
{
    private const int Entries = 300;

    private readonly string _folder = Directory.CreateTempSubdirectory("requests").FullName;
    private readonly NetCrypte _cipher = new();
    private GameServer _server = null!;
    private MemoryLine _line = null!;
    private int _number;

    [GlobalSetup]
    public void Setup()
    {
        _server = new(new() { Folder = _folder, Tables = new Goods(), IsStepped = true });
        var id = _server.Stage(StagedHero.New, "Lu Bu");
        // A million of each, so that the many sales of a run do not use an entry up.
        _server.Run(world => world.Find(id)!.Give(Enumerable.Range(1, Entries).Select(item => new Lot(item, 1_000_000))));
        var token = _server.SignIn("Lu Bu").Result;
        _cipher.setKey(Convert.ToHexStringLower(MD5.HashData(token.m_Token)));
        var first = new NetBinaryWriter();
        token.Pack(first);
        first.PushData(Pack(CS_CMD.CS_LOGIC_CMD_CLIENT_INFO, new() { ConnectServerReq = new() { sid = Zones.Newest } }));
        (_line = _server.Connect(_server.Ports[2])).Write(first.getBytes());
    }

    [GlobalCleanup]
    public void Cleanup()
    {
        // Disposed first, as the server keeps its files in the folder.
        _server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Benchmark]
    public void Sell()
    {
        // The id is worked out before Pack raises _number, which Setup left at 1. So the first
        // sale is of item 2, and after item 300 it goes on with 1.
        _line.Write(Frame.Wrap(Pack(
            CS_CMD.CS_LOGIC_CMD_BAG_BATCH_SELL_REQ, new() { bagBatchSellReq = new() { items = { new() { id = 1 + (_number % Entries), num = 1 } } } })));
        _server.Step();
        // The server may send several frames; the last one is taken for the answer to the sale.
        byte[] last = [];
        while (_line.TryRead(out var frame))
        {
            last = frame;
        }
        if (PackageCodec.UnPackAnswer(last, 2, last.Length - 2, _cipher).head!.errno != 0)
        {
            throw new InvalidOperationException("The sale was refused.");
        }
    }

    private byte[] Pack(CS_CMD command, CSPackageBody body) =>
        PackageCodec.Pack(new CSPackage { head = new() { cmd = (int)command, seq = ++_number }, body = body }, _cipher);

    private sealed class Goods : TableSource
    {
        private readonly Table _items;

        public Goods()
        {
            var list = new ResItemsList();
            list.list.AddRange(Enumerable.Range(1, Entries).Append(Items.Gold).Select(id => new ResItem { ID = id, price = 1 }));
            _items = TableFile.Index(list);
        }

        public override Table? GetTable(Type type) => type == typeof(ResItemsList) ? _items : null;
    }
}
