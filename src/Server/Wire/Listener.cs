using System.Net;
using System.Net.Sockets;

namespace Server;

/// <summary>Accepts the clients of one service on a port of the loopback device.</summary>
internal sealed class Listener : IDisposable
{
    private static readonly TimeSpan s_firstFrameLimit = TimeSpan.FromSeconds(10);

    private readonly TcpListener _listener;
    private readonly Tokens _tokens;
    private readonly Func<Connection, Task> _serve;
    private readonly Action<string> _log;
    private readonly bool _hasKeyOfToken;

    /// <param name="port">0 for any; one that is taken is replaced by another.</param>
    /// <param name="hasKeyOfToken">Messages are enciphered with a key made of the token, not with the common one.</param>
    public Listener(int port, Tokens tokens, bool hasKeyOfToken, Func<Connection, Task> serve, Action<string> log)
    {
        (_tokens, _hasKeyOfToken, _serve, _log) = (tokens, hasKeyOfToken, serve, log);
        try
        {
            _listener = new(IPAddress.Loopback, port);
            _listener.Start();
        }
        catch (SocketException) when (port != 0)
        {
            _listener = new(IPAddress.Loopback, 0);
            _listener.Start();
        }
        _ = Accept();
    }

    public int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;

    public void Dispose() => _listener.Dispose();

    private async Task Accept()
    {
        while (true)
        {
            try
            {
                _ = Serve(await _listener.AcceptSocketAsync());
            }
            catch (Exception fault) when (fault is ObjectDisposedException or SocketException { SocketErrorCode: SocketError.OperationAborted })
            {
                return;
            }
            catch (SocketException)
            {
                // This one client has gone already.
            }
        }
    }

    private async Task Serve(Socket socket)
    {
        socket.NoDelay = true;
        using var stream = new NetworkStream(socket, ownsSocket: true);
        try
        {
            using var limit = new CancellationTokenSource(s_firstFrameLimit);
            if (await Frame.ReadAsync(stream, limit.Token) is not { } first)
            {
                return;
            }
            var reader = new NetBinaryReader(first);
            var token = NetToken.UnPack(reader);
            if (!_tokens.IsGenuine(token))
            {
                await stream.WriteAsync(Frame.Wrap(Frame.Greeting(Tokens.Refused)));
                return;
            }
            var cipher = new NetCrypte();
            if (_hasKeyOfToken)
            {
                cipher.setKey(Tokens.KeyOf(token));
            }
            using var connection = new Connection(stream, token.m_UID, cipher, reader.popLastData());
            await _serve(connection);
        }
        catch (Exception fault) when (fault is IOException or ObjectDisposedException or OperationCanceledException)
        {
            // The client has gone.
        }
        catch (Exception fault)
        {
            _log($"a client was cut off: {fault.Message}");
        }
    }
}
