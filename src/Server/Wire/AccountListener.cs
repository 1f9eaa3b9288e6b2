using System.Diagnostics;
using System.Net.Sockets;
using Task = System.Threading.Tasks.Task;

namespace Server;

/// <summary>
/// The way to the accounts: a socket file in the server's folder, which only the user who owns it can open: so nobody
/// else can sign in, and no password needs to be kept. Each client holds a connection for as long as it needs the server.
/// </summary>
internal sealed class AccountListener : IDisposable
{
    public const string FileName = "accounts.sock";

    /// <summary>How often the server looks whether somebody still needs it.</summary>
    private static readonly TimeSpan s_glance = TimeSpan.FromMilliseconds(100);

    /// <summary>For so long at most it waits for a player. A whole tournament is over by then.</summary>
    private static readonly TimeSpan s_longestAbsence = TimeSpan.FromMinutes(15);

    private readonly World _world;
    private readonly Lobby _lobby;
    private readonly Action<Connection, byte[]> _reader;
    private readonly Socket _listener = new(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
    private readonly string _path;
    private readonly Lock _gate = new();
    private string? _kind;
    private int _clients;

    /// <summary>The last client has gone, and no other has been let in since.</summary>
    private bool _isLeft;

    /// <summary>It ends for the sake of a game that wants another server.</summary>
    private bool _makesWay;

    /// <param name="path">A file of this name that lies there was left by a server that did not end in order.</param>
    public AccountListener(string path, World world, Lobby lobby, Action<Connection, byte[]> reader)
    {
        _path = path;
        _world = world;
        _lobby = lobby;
        _reader = reader;
        File.Delete(path);
        _listener.Bind(new UnixDomainSocketEndPoint(path));
        _listener.Listen();
        _ = Accept();
    }

    /// <exception cref="ArgumentOutOfRangeException">The folder's path is too long for the name of a socket.</exception>
    public static UnixDomainSocketEndPoint AddressIn(string folder) => new(Path.Combine(folder, FileName));

    /// <summary>Waits until nobody needs the server any more. No other client can come then.</summary>
    /// <param name="patience">How long to wait for the first client.</param>
    /// <param name="kind">That of this server: see <see cref="ServerProcess.KindOf"/>.</param>
    public async Task WaitForLastClient(TimeSpan patience, string kind)
    {
        _kind = kind;
        for (var alone = Stopwatch.StartNew(); ; await Task.Delay(s_glance))
        {
            // Without its file nobody can come back: the player has deleted the whole folder, or thrown this world away.
            var isAwaited = _isLeft
                ? alone.Elapsed < s_longestAbsence && File.Exists(_path) && await _world.Ask(() => _world.AwaitsSomebody)
                : alone.Elapsed < patience;
            lock (_gate)
            {
                if (_clients > 0)
                {
                    alone.Restart();
                }
                if (_makesWay || (_clients == 0 && !isAwaited))
                {
                    Dispose();
                    return;
                }
            }
        }
    }

    public void Dispose()
    {
        _listener.Dispose();
        // The player may have deleted the whole folder.
        if (File.Exists(_path))
        {
            File.Delete(_path);
        }
    }

    private async Task Accept()
    {
        while (true)
        {
            try
            {
                var client = await _listener.AcceptAsync();
                lock (_gate)
                {
                    _clients++;
                }
                _ = Serve(client);
            }
            catch (Exception fault) when (fault is ObjectDisposedException or SocketException { SocketErrorCode: SocketError.OperationAborted })
            {
                return;
            }
            catch (SocketException)
            {
                await Task.Delay(Listener.s_pause);
            }
        }
    }

    private async Task Serve(Socket client)
    {
        try
        {
            await new SocketConnection(_world, _lobby, client, Admit).Serve();
        }
        finally
        {
            lock (_gate)
            {
                _isLeft |= --_clients == 0;
            }
        }
    }

    /// <summary>A server that only waits for a player makes way for a game that would have started another one, of a new version perhaps.</summary>
    private void Admit(Connection connection, byte[] first)
    {
        var kind = Wire.Decode<login.CSPackage>(first).body?.joinReq?.kind;
        lock (_gate)
        {
            _makesWay |= _isLeft && kind != _kind;
            _isLeft = false;
        }
        if (_makesWay)
        {
            connection.Close();
            return;
        }
        connection.Reader = _reader;
        _reader(connection, first);
    }
}
