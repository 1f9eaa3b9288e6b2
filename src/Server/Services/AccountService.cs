using System.Net.Sockets;

namespace Server;

/// <summary>
/// Signs players in by name. It listens on a socket file in the server's folder, which only the user who owns it can open: so nobody
/// else can sign in, and no password needs to be kept. Each client holds a connection for as long as it needs the server.
/// </summary>
internal sealed class AccountService : IDisposable
{
    public const string FileName = "accounts.sock";

    private const int LongestName = 40;
    private const int InvalidName = 11;

    private readonly TaskCompletionSource _lastClientLeft = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly Func<string, Task<NetToken>> _signIn;
    private readonly Action<string> _log;
    private readonly Socket _listener = new(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
    private readonly string _path;
    private readonly Lock _gate = new();
    private int _clients;
    private bool _endsWithLast;

    /// <param name="path">A file of this name that lies there was left by a server that did not end in order.</param>
    public AccountService(string path, Func<string, Task<NetToken>> signIn, Action<string> log)
    {
        (_path, _signIn, _log) = (path, signIn, log);
        File.Delete(path);
        _listener.Bind(new UnixDomainSocketEndPoint(path));
        _listener.Listen();
        _ = Accept();
    }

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
        File.Delete(_path);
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
        }
    }

    private async Task Serve(Socket client)
    {
        try
        {
            using var stream = new NetworkStream(client, ownsSocket: true);
            while (await Frame.ReadAsync(stream) is { } message)
            {
                var answer = await Answer(Wire.Decode<login.CSPackage>(message));
                await stream.WriteAsync(Frame.Wrap(Wire.Encode(answer)));
            }
        }
        catch (Exception fault) when (fault is IOException or WireException)
        {
            _log($"a client of the accounts was cut off: {fault.Message}");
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

    private async Task<login.SCPackage> Answer(login.CSPackage request)
    {
        var answer = new login.SCPackage { head = new() { cmd = request.head.cmd, seq = request.head.seq } };
        switch (request.head.cmd)
        {
            case login.CS_CMD.CS_LOGIN_CMD_GET_RAND:
                answer.body = new() { getRandRsp = new() { rand = Random.Shared.Next() } };
                break;
            case login.CS_CMD.CS_LOGIN_CMD_GUEST when request.body?.guestReq?.id?.Trim() is { Length: > 0 and <= LongestName } name:
                var token = await _signIn(name);
                answer.body = new()
                {
                    tokenRsp = new()
                    {
                        token = Convert.ToBase64String(token.m_Token),
                        tokenIdx = token.m_TokenIndex,
                        ts = token.m_TimeStamp,
                        ver = token.m_Ver,
                        uid = token.m_UID,
                        key = "",
                        openid = name,
                    },
                };
                break;
            default:
                answer.head.errno = InvalidName;
                break;
        }
        return answer;
    }
}
