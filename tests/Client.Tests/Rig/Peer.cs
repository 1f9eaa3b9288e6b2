using System.Security.Cryptography;
using Protocol;
using Server;
using tarvo;

namespace Client.Tests;

/// <summary>Another player, without a client: speaks the protocol by itself.</summary>
public sealed class Peer : IDisposable
{
    private readonly GameServer _server;
    private readonly MemoryLine _line;
    private readonly NetCrypte _cipher = new();
    private int _number;

    /// <param name="isArea">Connects to the area service in place of the logic service.</param>
    public Peer(GameServer server, string name, int zone = 1, bool isArea = false)
    {
        var token = server.SignIn(name).Result;
        if (!isArea)
        {
            _cipher.setKey(Convert.ToHexStringLower(MD5.HashData(token.m_Token)));
        }
        (_server, _line) = (server, server.Connect(server.Ports[isArea ? 3 : 2]));
        var first = new NetBinaryWriter();
        token.Pack(first);
        var hello = new CSPackageBody { ConnectServerReq = new() { sid = zone } };
        first.PushData(PackageCodec.Pack(new CSPackage { head = new() { cmd = (int)CS_CMD.CS_LOGIC_CMD_CLIENT_INFO }, body = hello }, _cipher));
        Send(first.getBytes());
        Assert.Equal([0, 0], Read()!);
    }

    /// <summary>What came without being asked for, until now.</summary>
    public List<SCPackage> Pushes { get; } = [];

    /// <summary>Sends a request and waits for its answer.</summary>
    public SCPackage Ask(CS_CMD command, CSPackageBody? body = null)
    {
        _number += 2;
        Send(Frame.Wrap(PackageCodec.Pack(new CSPackage { head = new() { cmd = (int)command, seq = _number }, body = body }, _cipher)));
        while (true)
        {
            var package = Receive();
            if (package.head!.seq == _number)
            {
                return package;
            }
            Pushes.Add(package);
        }
    }

    /// <summary>The next package, a push or an answer.</summary>
    public SCPackage Receive()
    {
        var message = Read() ?? throw new EndOfStreamException("The server has closed the connection.");
        return PackageCodec.UnPackAnswer(message, 0, message.Length, _cipher);
    }

    public void Send(byte[] bytes) => _line.Write(bytes);

    public void Dispose() => _line.Close();

    private byte[]? Read()
    {
        _server.Step();
        return _line.TryRead(out var frame) ? frame[2..] : _line.IsClosed ? null : throw new TimeoutException("The server has sent nothing more.");
    }
}
