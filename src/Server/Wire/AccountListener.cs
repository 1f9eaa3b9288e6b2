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

    private readonly TaskCompletionSource _lastClientLeft = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly World _world;
    private readonly Lobby _lobby;
    private readonly Action<Connection, byte[]> _reader;
    private readonly Socket _listener = new(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
    private readonly string _path;
    private readonly Lock _gate = new();
    private int _clients;
    private bool _endsWithLast;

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

    /// <summary>Waits until the last client has gone, or none has come in time. No other can come then.</summary>
    public async Task WaitForLastClient(TimeSpan patience)
    {
        lock (_gate)
        {
            _endsWithLast = true;
        }
        await Task.WhenAny(_lastClientLeft.Task, Task.Delay(patience));
        lock (_gate)
        {
            EndWithoutClients();
        }
        await _lastClientLeft.Task;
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
            await new SocketConnection(_world, _lobby, client, _reader).Serve();
        }
        finally
        {
            lock (_gate)
            {
                _clients--;
                EndWithoutClients();
            }
        }
    }

    /// <summary>Whoever comes too late finds nobody, rather than a server that is about to end.</summary>
    private void EndWithoutClients()
    {
        if (_endsWithLast && _clients == 0)
        {
            Dispose();
            _lastClientLeft.TrySetResult();
        }
    }
}
