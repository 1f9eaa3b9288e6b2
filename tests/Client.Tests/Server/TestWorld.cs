using System.Net;
using System.Net.Sockets;
using Protocol;
using Server;
using tarvo;

namespace Client.Tests;

/// <summary>A server of the test's own, and the cables that lead to it.</summary>
public sealed class TestWorld : IDisposable
{
    private static TableSource? s_tables;

    private readonly ClientFixture _client;
    private readonly string _folder = Directory.CreateTempSubdirectory("server-tests").FullName;

    public TestWorld(ClientFixture client)
    {
        _client = client;
        Server = Start([0, 0, 0, 0]);
        CNetSys.UseDirectory("127.0.0.1", DirectoryPlug.Port);
        QVSDKMgr.AccountService = Task.FromResult<EndPoint>(new UnixDomainSocketEndPoint(Path.Combine(_folder, "accounts.sock")));
        (CNetSys.Instance.m_stClientData.zid, CNetSys.Instance.m_stClientData.m_zPage) = (-1, 0);
        CNetSys.Instance.ClearServers();
        CNetSys.Instance.NetStateConnect.m_isForceOut = false;
    }

    public GameServer Server { get; private set; }

    public Plug DirectoryPlug { get; } = new();

    public Plug RouterPlug { get; } = new();

    public Plug LogicPlug { get; } = new();

    public Plug AreaPlug { get; } = new();

    private static CNetSys Net => CNetSys.Instance;

    /// <summary>Waits for the network while the game's own clocks stand still.</summary>
    public void Until(Func<bool> condition)
    {
        var end = DateTime.UtcNow.AddSeconds(10);
        while (!condition())
        {
            Assert.True(DateTime.UtcNow < end, "It never came to it.");
            _client.Frames(1, 0);
            Thread.Yield();
        }
    }

    /// <summary>Ends the server as a crash would, and starts its successor on the same ports.</summary>
    public void Restart()
    {
        var ports = Server.Ports;
        Server.Dispose();
        LogicPlug.Pull();
        AreaPlug.Pull();
        Server = Start(ports);
    }

    /// <summary>Asks for the list of servers.</summary>
    public void SignIn(string name)
    {
        var isDone = false;
        Net.LoginByDebugDir(name, QVSDKParam.m_strDebug, (_, _) => isDone = true);
        Until(() => isDone);
    }

    /// <summary>Signs in and goes on to a logic server.</summary>
    public void Enter(string name, int zone = 1)
    {
        SignIn(name);
        var isDone = false;
        Net.LoginByDebug(zone, (_, _) => isDone = true, null, false, true);
        Until(() => isDone);
    }

    /// <summary>Sends a request and waits for its outcome.</summary>
    public SCPackage Ask(CS_CMD command, CSPackageBody? body = null)
    {
        SCPackage? outcome = null;
        Net.SendNetMsg(command, body, msg => outcome = msg, false, msg => outcome = msg, needPopErrWindow: false);
        Until(() => outcome != null);
        return outcome!;
    }

    public void Dispose()
    {
        Net.ResetToken(false);
        MapNetSys.Instance.CloseConnect();
        _client.Frames();
        HandleNetTimeOutWindow.m_okCallBack.Clear();
        foreach (var plug in (Plug[])[DirectoryPlug, RouterPlug, LogicPlug, AreaPlug])
        {
            plug.Dispose();
        }
        Server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private GameServer Start(int[] ports)
    {
        var plugs = new Queue<Plug>([RouterPlug, LogicPlug, AreaPlug]);
        var server = new GameServer(new()
        {
            Folder = _folder,
            Tables = s_tables ??= new TableFolder(Engine.Folders.Package),
            Ports = ports,
            Announce = port =>
            {
                var plug = plugs.Dequeue();
                plug.Target = port;
                return plug.Port;
            },
        });
        DirectoryPlug.Target = server.Ports[0];
        return server;
    }
}
