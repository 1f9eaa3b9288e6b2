/*
 * Measures the client's side of network traffic against a small server in the same process.
 * Connect starts Serve without awaiting it, registers the handler for moves and waits for the
 * connection. SendRequests then times the sending alone, while TakeAnswers and TakeMovesOfAFrame
 * time one Update that takes in what their iteration setup has asked the server for.
 */
using System.Net;
using System.Net.Sockets;
using BenchmarkDotNet.Attributes;
using Client;
using Protocol;
using tarvo;

namespace Bench;

/// <summary>
/// What the main thread does for the network, over a real connection: a request and its answer should cost it under 20 µs together,
/// the moves of 200 players under 1 ms a frame.
/// </summary>
public class ConnectionBench
{
    private const int Requests = 1000;
    private const int Players = 200;

    private readonly CEasyNetConnection _connection = new("bench");
    private readonly LogicNetStateConnect _state = new("bench");
    private readonly CSPackageBody _heartbeat = new() { heartbeat = new() { smtime = 5 } };
    private int _answers;
    private long _distance;

    [GlobalSetup]
    public void Connect()
    {
        // Port 0 lets the system choose a free one, which is read back from LocalEndpoint below.
        var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        _ = Serve(server);
        _state.Init(_connection, () => { }, _ => false);
        _state.RegisterMsgHandler(CS_CMD.SC_AREA_CMD_MOVE_PUSH, msg => _distance += msg.body!.areaMove.posNow.x);
        _connection.ConnectServer("127.0.0.1", null, ((IPEndPoint)server.LocalEndpoint).Port, null, null, _state.LogicRecvPack, null);
        // The connection is pumped by hand, as no game loop runs here.
        while (!_connection.IsConnected())
        {
            _connection.Update();
        }
    }

    [IterationSetup(Target = nameof(SendRequests))]
    public void TakeOldAnswers() => _state.Update();

    [Benchmark(OperationsPerInvoke = Requests)]
    public void SendRequests()
    {
        for (var i = 0; i < Requests; i++)
        {
            _state.SendNetMsg(CS_CMD.CS_LOGIC_CMD_HEARTBEAT, _heartbeat, OnAnswer, null, false, false, null, true, true, null, 0);
        }
    }

    /// <summary>
    /// BenchmarkDotNet runs a benchmark with an iteration setup once per iteration, so the single
    /// timed Update meets what was prepared here. Old answers are cleared first; the sleep gives
    /// the server time to send the 1,000 new ones.
    /// </summary>
    [IterationSetup(Target = nameof(TakeAnswers))]
    public void AwaitAnswers()
    {
        _state.Update();
        SendRequests();
        Thread.Sleep(100);
    }

    [Benchmark(OperationsPerInvoke = Requests)]
    public void TakeAnswers() => _state.Update();

    [IterationSetup(Target = nameof(TakeMovesOfAFrame))]
    public void AwaitMoves()
    {
        // The push's own command serves as the cue: Serve replies to it with 200 moves, one for
        // each player.
        _connection.SendMsg(new CSPackage { head = new() { cmd = (int)CS_CMD.SC_AREA_CMD_MOVE_PUSH } });
        Thread.Sleep(20);
    }

    [Benchmark]
    public void TakeMovesOfAFrame() => _state.Update();

    private static async Task Serve(TcpListener server)
    {
        using var stream = new NetworkStream(await server.AcceptSocketAsync());
        var cipher = new NetCrypte();
        // The client speaks first: its opening frame is read and dropped before the greeting goes
        // out.
        await Frame.ReadAsync(stream);
        await stream.WriteAsync(Frame.Wrap(Frame.Greeting(0)));
        while (await Frame.ReadAsync(stream) is { } message)
        {
            var head = PackageCodec.UnPackRequest(message, 0, message.Length, cipher).head!;
            var isMove = head.cmd == (int)CS_CMD.SC_AREA_CMD_MOVE_PUSH;
            // Collected and written in one go, so that the 200 moves of a frame leave together.
            var answers = new MemoryStream();
            for (var i = 0; i < (isMove ? Players : 1); i++)
            {
                SCPackageBody body = isMove
                    ? new() { areaMove = new() { rid = 100000 + i, posNow = new(new(i, 2, 33), 16000), speed = 500 } }
                    : new() { heartbeat = new() { smtime = 5 } };
                answers.Write(Frame.Wrap(PackageCodec.Pack(new SCPackage { head = new() { cmd = head.cmd, seq = head.seq }, body = body }, cipher)));
            }
            await stream.WriteAsync(answers.ToArray());
        }
    }

    private void OnAnswer(SCPackage msg) => _answers++;
}
