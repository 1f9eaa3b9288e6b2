using System.Net;
using System.Net.Sockets;
using Server;
using Task = System.Threading.Tasks.Task;

namespace Client.Tests;

/// <summary>The wire itself, with real sockets and threads. The game's clocks stand still, so a slow machine can't make anything late.</summary>
public sealed class SocketTests(ClientFixture client)
{
    [Fact]
    public void Client_reaches_the_server_and_is_answered()
    {
        var (net, folder) = (CNetSys.Instance, Directory.CreateDirectory(Path.Combine(client.DataFolder, "server")).FullName);
        var steps = 0;
        using (GameServer server = new(new() { Folder = folder, Tables = TestWorld.Tables }))
        {
            QVSDKMgr.AccountService = Task.FromResult<EndPoint>(new UnixDomainSocketEndPoint(Path.Combine(folder, "accounts.sock")));
            CNetSys.UseDirectory("127.0.0.1", server.Ports[0]);
            net.ClearServers();
            net.NetStateConnect.m_isForceOut = false;
            net.LoginByDebugDir("Guan Yu", QVSDKParam.m_strDebug, (_, _) => steps++);
            Await(() => steps == 1);
            net.LoginByDebug(1, (_, _) => steps++, null, false, true);
            Await(() => steps == 2);
            net.SendNetMsg(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero("Yunchang"), _ => steps++);
            Await(() => steps == 3);
        }
        net.ResetToken(false);
        client.Frames();
    }

    private void Await(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(() =>
    {
        client.Frames(1, 0);
        return condition();
    }, TimeSpan.FromMinutes(1)));
}
