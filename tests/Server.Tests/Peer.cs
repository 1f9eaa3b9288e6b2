using System.Net.Sockets;
using System.Security.Cryptography;

namespace Server.Tests;

/// <summary>A player without a client, on the logic or the area service: speaks the protocol by itself.</summary>
public sealed class Peer : IDisposable
{
    private readonly GameServer _server;
    private readonly string _name;
    private readonly int _zone;
    private readonly MemoryLine? _line;
    private readonly TcpClient? _socket;
    private readonly NetCrypte _cipher = new();
    private readonly List<SCPackage> _pushes = [];
    private Peer? _area;
    private int _number;

    public Peer(GameServer server, string name, int zone = Zones.Newest, bool isArea = false, bool isReconnect = false, bool hasSocket = false, int heard = 0)
    {
        (_server, _name, _zone) = (server, name, zone);
        var token = server.SignIn(name).Result;
        if (!isArea)
        {
            _cipher.setKey(Convert.ToHexStringLower(MD5.HashData(token.m_Token)));
        }
        var port = server.Ports[isArea ? 3 : 2];
        if (hasSocket)
        {
            _socket = new("127.0.0.1", port) { NoDelay = true };
        }
        else
        {
            _line = server.Connect(port);
        }
        var first = new NetBinaryWriter();
        token.Pack(first);
        var hello = new CSPackageBody { ConnectServerReq = new() { sid = zone, is_reconnect = isReconnect } };
        first.PushData(PackageCodec.Pack(new CSPackage { head = new() { cmd = (int)CS_CMD.CS_LOGIC_CMD_CLIENT_INFO, sn = heard }, body = hello }, _cipher));
        Send(first.getBytes());
        Assert.Equal([0, 0], Read()!);
    }

    /// <summary>The number of the last push or answer, by which its successor says what he has heard.</summary>
    public int LastHeard { get; private set; }

    /// <summary>The role's.</summary>
    public long Id { get; init; }

    /// <summary>The same player on the area service.</summary>
    public Peer Area => _area ??= new(_server, _name, _zone, isArea: true, hasSocket: _socket != null) { Id = Id };

    /// <summary>What has come without being asked for.</summary>
    public List<SCPackage> Pushes
    {
        get
        {
            while (_line?.TryRead(out var frame) == true)
            {
                _pushes.Add(Unpack(frame[2..]));
            }
            return _pushes;
        }
    }

    /// <summary>Sends a request and gives its answer.</summary>
    /// <param name="number">0 for the next one.</param>
    public SCPackage Ask(CS_CMD command, CSPackageBody? body = null, int number = 0)
    {
        number = number == 0 ? _number += 2 : number;
        Send(Pack(command, body, number));
        while (true)
        {
            var package = Receive();
            if (package.head!.seq == number)
            {
                return package;
            }
            _pushes.Add(package);
        }
    }

    /// <summary>The same for a request that must succeed.</summary>
    public SCPackageBody Do(CS_CMD command, CSPackageBody? body = null)
    {
        var answer = Ask(command, body);
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, (CS_ERRNO)answer.head!.errno);
        return answer.body ?? new();
    }

    /// <summary>The same when only the error matters.</summary>
    public CS_ERRNO Try(CS_CMD command, CSPackageBody? body = null) => (CS_ERRNO)Ask(command, body).head!.errno;

    public string Gm(string line) => Do(CS_CMD.CS_LOGIC_CMD_GM_EXECUTE, new() { gmExecute = new() { cmd = line, args = "" } }).gmExecute.text;

    /// <summary>Takes the pushes of one command out of <see cref="Pushes"/>.</summary>
    public List<SCPackageBody> Heard(CS_CMD command)
    {
        var heard = Pushes.FindAll(push => push.head!.cmd == (int)command);
        _pushes.RemoveAll(heard.Contains);
        return heard.ConvertAll(push => push.body ?? new());
    }

    /// <summary>Looks at the role on the server, or changes it.</summary>
    public T With<T>(Func<Role, T> action) => _server.Run(world => action(world.Find(Id)!));

    public void With(Action<Role> action) => _server.Run(world => action(world.Find(Id)!));

    public long Count(int item) => With(role => role.Count(item));

    /// <summary>Enters a shared map and gives those who are seen there.</summary>
    public List<UnitDetailInfo> Enter(int area = 112, int x = 0, int z = 0) =>
        Area.Do(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = area, pos = new() { x = x, z = z } } }).battleEnter.units;

    /// <summary>The next package, a push or an answer.</summary>
    public SCPackage Receive() => Unpack(Read() ?? throw new EndOfStreamException("The server sends nothing more."));

    /// <summary>The frame of a request.</summary>
    public byte[] Pack(CS_CMD command, CSPackageBody? body, int number) =>
        Frame.Wrap(PackageCodec.Pack(new CSPackage { head = new() { cmd = (int)command, seq = number }, body = body }, _cipher));

    public void Send(byte[] bytes)
    {
        _socket?.GetStream().Write(bytes);
        _line?.Write(bytes);
        Step();
    }

    public void Dispose()
    {
        _area?.Dispose();
        _socket?.Dispose();
        _line?.Close();
        Step();
    }

    private void Step()
    {
        if (_line != null)
        {
            _server.Step();
        }
    }

    private SCPackage Unpack(byte[] message)
    {
        var package = PackageCodec.UnPackAnswer(message, 0, message.Length, _cipher);
        LastHeard = Math.Max(LastHeard, package.head!.sn);
        return package;
    }

    private byte[]? Read() => _socket != null
        ? Frame.ReadAsync(_socket.GetStream()).AsTask().WaitAsync(TimeSpan.FromSeconds(60)).Result
        : _line!.TryRead(out var frame) ? frame[2..] : null;
}
