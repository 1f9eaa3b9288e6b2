using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Task = System.Threading.Tasks.Task;

namespace Server;

/// <summary>
/// A client's hold on the server of its machine. The server lives while somebody holds it, and a little longer for a player who can come back
/// to something; the first one starts it. When it dies, it is started again, on the same ports, and clients reconnect to it as to any other.
/// </summary>
public sealed class LocalServer : IDisposable
{
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(20);
    private static readonly TimeSpan s_pause = TimeSpan.FromMilliseconds(20);
    private static readonly TimeSpan s_longestPause = TimeSpan.FromSeconds(2);

    private readonly CancellationTokenSource _leaving = new();
    private readonly string _folder;
    private readonly string _kind;
    private readonly Func<Process?> _start;
    private Socket? _hold;

    private LocalServer(string folder, string kind, Func<Process?> start) => (_folder, _kind, _start) = (folder, kind, start);

    /// <summary>The directory's port on the loopback device.</summary>
    public int DirectoryPort { get; private set; }

    /// <summary>What the player must be told about the saved world, if anything.</summary>
    public string? Notice { get; private set; }

    /// <summary>Where players sign in.</summary>
    public EndPoint Accounts => AccountListener.AddressIn(_folder);

    /// <summary>Joins the server of a folder, and starts it when there is none.</summary>
    /// <param name="kind">What <see cref="ServerProcess.KindOf"/> says of the server that would be started.</param>
    /// <param name="start">Starts a process that calls <see cref="ServerProcess.Run"/> for this folder.</param>
    /// <exception cref="TimeoutException">It does not start.</exception>
    public static async Task<LocalServer> Join(string folder, string kind, Func<Process?> start)
    {
        var server = new LocalServer(folder, kind, start);
        await server.Hold();
        server.Notice = ServerProcess.TakeNotice(folder);
        _ = server.Watch();
        return server;
    }

    public void Dispose() => Leave(isForGood: false);

    /// <param name="isForGood">Nobody will come back to this server, so it need not wait for any player.</param>
    public void Leave(bool isForGood)
    {
        _leaving.Cancel();
        _hold?.Dispose();
        if (isForGood)
        {
            File.Delete(Path.Combine(_folder, AccountListener.FileName));
        }
    }

    private async Task Hold()
    {
        if (World.ClockTrouble(TimeProvider.System) is { } trouble)
        {
            throw new TimeoutException(trouble);
        }
        Process? started = null;
        var began = Stopwatch.GetTimestamp();
        var pause = s_pause;
        while (!await TryHold())
        {
            // One that ends at once has found another that is just starting or ending.
            if (started is null or { HasExited: true })
            {
                if (started != null && pause < s_longestPause)
                {
                    // Or it can't work, and more of them would only make the computer slow.
                    pause *= 2;
                }
                started?.Dispose();
                started = _start();
            }
            if (Stopwatch.GetElapsedTime(began) > s_patience)
            {
                throw new TimeoutException(DataFolder.Trouble(_folder, isServers: true) ?? ServerProcess.TakeNotice(_folder)
                    ?? $"The game server has not started yet. Its log lies in {_folder}.");
            }
            await Task.Delay(pause, _leaving.Token);
        }
        started?.Dispose();
    }

    private async Task<bool> TryHold()
    {
        var socket = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        try
        {
            await socket.ConnectAsync(Accounts, _leaving.Token);
            // Only an answer proves that the server counts this client and is not about to end.
            var stream = new NetworkStream(socket);
            await stream.WriteAsync(Frame.Wrap(Wire.Encode(new login.CSPackage
            {
                head = new() { cmd = login.CS_CMD.CS_LOGIN_CMD_GET_RAND },
                body = new() { joinReq = new() { kind = _kind } },
            })));
            if (await Frame.ReadAsync(stream, _leaving.Token) != null)
            {
                DirectoryPort = ServerProcess.ReadPorts(_folder)[0];
                _hold = socket;
                return true;
            }
        }
        catch (Exception fault) when (fault is SocketException or IOException)
        {
            // There is none.
        }
        socket.Dispose();
        return false;
    }

    private async Task Watch()
    {
        try
        {
            while (true)
            {
                try
                {
                    // Nothing ever comes: it returns when the server has died.
                    await _hold!.ReceiveAsync(new byte[1], _leaving.Token);
                }
                catch (SocketException)
                {
                    // So does this.
                }
                _leaving.Token.ThrowIfCancellationRequested();
                _hold!.Dispose();
                while (!await TryAgain())
                {
                    // Meanwhile the connections tell the player.
                    await Task.Delay(s_patience, _leaving.Token);
                }
            }
        }
        catch (Exception fault) when (fault is ObjectDisposedException or OperationCanceledException)
        {
            // This client leaves.
        }
    }

    private async Task<bool> TryAgain()
    {
        try
        {
            await Hold();
            return true;
        }
        catch (TimeoutException)
        {
            return false;
        }
    }
}
