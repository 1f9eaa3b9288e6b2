/*
 * Runs a game server inside the test process and puts it in the place of the client's network. The
 * constructor points the static hooks NetTcpClient.Lines and QVSDKMgr.AskAccounts at this world
 * and Dispose puts them back, so one world has to end before the next begins. The server steps
 * once before each client frame, through ClientFixture.Stepping, so a test waits by running frames
 * and not by blocking. Connections of the client are matched by port to one of four plugs, where a
 * test can delay, change or cut them; account questions go to the server directly.
 */
using System.Runtime.CompilerServices;
using Server;
using Task = System.Threading.Tasks.Task;

namespace Client.Tests;

/// <summary>A server of the test's own, without a thread, and the cables that lead to it. It moves with the client's frames.</summary>
public sealed class TestWorld : IDisposable
{
    private static TableSource? s_tables;

    private readonly ClientFixture _client;
    private readonly string _folder = Directory.CreateTempSubdirectory("server-tests").FullName;
    /// <summary>
    /// Field initializers run before the constructor body, so this still holds the delegate that
    /// the constructor replaces.
    /// </summary>
    private readonly Func<byte[], Task<byte[]?>> _bySocket = QVSDKMgr.AskAccounts;
    private readonly Plug[] _plugs;

    public TestWorld(ClientFixture client)
    {
        _client = client;
        client.Time.Now = MadeUpTime.Start;
        Dice.Shared.Seed(1);
        Server = Start();
        // The port is looked up at each use, so after Restart the same plugs lead to the new
        // server.
        _plugs = [.. Enumerable.Range(0, 4).Select(service => new Plug(client.Time, () => Server.Ports[service]))];
        client.Stepping += Step;
        NetTcpClient.Lines = port => Array.Find(_plugs, plug => plug.Port == port)?.Connect(Server);
        QVSDKMgr.AskAccounts = AskAccounts;
        CNetSys.UseDirectory("127.0.0.1", DirectoryPlug.Port);
        (Net.m_stClientData.zid, Net.m_stClientData.m_zPage) = (-1, 0);
        Net.ClearServers();
    }

    public static TableSource Tables => s_tables ??= new TableFolder(Folders.Package);

    public GameServer Server { get; private set; }

    public Plug DirectoryPlug => _plugs[0];

    public Plug RouterPlug => _plugs[1];

    public Plug LogicPlug => _plugs[2];

    public Plug AreaPlug => _plugs[3];

    private static CNetSys Net => CNetSys.Instance;

    /// <summary>Lets the lines work while all clocks stand still.</summary>
    public void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        // Frames of zero seconds still step the server and tick the client. As no game time
        // passes, the limit counts frames.
        for (var frames = 0; !condition(); frames++)
        {
            Assert.True(frames < 500, $"It never came to it: {what}");
            _client.Frames(1, 0);
        }
    }

    /// <summary>Ends the server, and starts its successor.</summary>
    public void Restart()
    {
        // Both servers use the same folder, so the old one ends before its successor starts.
        Server.Dispose();
        LogicPlug.Pull();
        AreaPlug.Pull();
        Server = Start();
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
        // Both callbacks store the package, so the wait ends whichever is called, and the caller
        // must look at the outcome.
        Net.SendNetMsg(command, body, msg => outcome = msg, false, msg => outcome = msg, needPopErrWindow: false);
        Until(() => outcome != null);
        return outcome!;
    }

    public void Dispose()
    {
        // The closing gets a frame while the server still lives and steps.
        Net.ResetToken(false);
        MapNetSys.Instance.CloseConnect();
        _client.Frames();
        HandleNetTimeOutWindow.m_okCallBack.Clear();
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.reconnect_ui_window, false, animated: false);
        _client.Stepping -= Step;
        (NetTcpClient.Lines, QVSDKMgr.AskAccounts) = (null, _bySocket);
        Server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private void Step() => Server.Step();

    private Task<byte[]?> AskAccounts(byte[] frame)
    {
        var line = Server.Connect(GameServer.AccountPort);
        line.Write(frame);
        Server.Step();
        // The step above has already handled the question, so no waiting is needed. The first two
        // bytes of the frame are left out, and without an answer the result is null.
        var answer = line.TryRead(out var bytes) ? bytes[2..] : null;
        line.Close();
        return Task.FromResult(answer);
    }

    private GameServer Start() => new(new()
    {
        Folder = _folder,
        Tables = Tables,
        IsStepped = true,
        IsDeveloper = true,
        Time = _client.Time,
        Seed = 1,
        Log = line => Log.Info($"server: {line}"),
        Fault = fault => Log.Error($"server: {fault}"),
    });
}
