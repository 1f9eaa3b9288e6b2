using System.Net;
using System.Net.Sockets;
using Task = System.Threading.Tasks.Task;

namespace Server;

/// <summary>Accepts the clients of one service on a port of the loopback device.</summary>
internal sealed class Listener : IDisposable
{
    /// <summary>How long the listener rests after a client that could not be let in.</summary>
    internal static readonly TimeSpan s_pause = TimeSpan.FromMilliseconds(50);

    private readonly TcpListener _listener;
    private readonly World _world;
    private readonly Lobby _lobby;
    private readonly Action<Connection, byte[]> _reader;

    /// <param name="port">0 for any; one that is taken is replaced by another.</param>
    /// <param name="reader">Gets each client's first frame.</param>
    public Listener(int port, World world, Lobby lobby, Action<Connection, byte[]> reader)
    {
        (_world, _lobby, _reader) = (world, lobby, reader);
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
                var socket = await _listener.AcceptSocketAsync();
                socket.NoDelay = true;
                _ = new SocketConnection(_world, _lobby, socket, _reader).Serve();
            }
            catch (Exception fault) when (fault is ObjectDisposedException or SocketException { SocketErrorCode: SocketError.OperationAborted })
            {
                return;
            }
            catch (Exception fault) when (fault is SocketException or IOException)
            {
                // This one client has gone already, or there is no handle left for him.
                await Task.Delay(s_pause);
            }
        }
    }
}
