using System.Net;
using System.Net.Sockets;

namespace Client.Tests;

/// <summary>The cable between client and server: it can be pulled, and can do to the bytes whatever networks do.</summary>
public sealed class Plug : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly List<Socket> _ends = [];

    public Plug()
    {
        _listener.Start();
        _ = Accept();
    }

    /// <summary>What the server sends goes through here; null cuts the connection in its place.</summary>
    public Func<byte[], byte[]?> FromServer { get; set; } = static bytes => bytes;

    public Func<byte[], byte[]?> FromClient { get; set; } = static bytes => bytes;

    /// <summary>How many seconds it takes the next bytes from the server to arrive. They never overtake others.</summary>
    public Func<double> Delay { get; set; } = static () => 0;

    /// <summary>The most bytes that travel at once.</summary>
    public int PieceSize { get; set; } = 65536;

    public int Target { get; set; }

    /// <summary>Connections that were made so far.</summary>
    public int Count { get; private set; }

    public int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;

    public void Repair() => (FromServer, FromClient, PieceSize, Delay) = (static bytes => bytes, static bytes => bytes, 65536, static () => 0);

    /// <summary>Cuts all connections.</summary>
    public void Pull()
    {
        lock (_ends)
        {
            _ends.ForEach(end => end.Dispose());
            _ends.Clear();
        }
    }

    public void Dispose()
    {
        _listener.Dispose();
        Pull();
    }

    private async Task Accept()
    {
        while (true)
        {
            Socket client;
            try
            {
                client = await _listener.AcceptSocketAsync();
            }
            catch (Exception fault) when (fault is SocketException or ObjectDisposedException)
            {
                return;
            }
            Count++;
            var server = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            client.NoDelay = true;
            lock (_ends)
            {
                _ends.AddRange([client, server]);
            }
            _ = Join(client, server);
        }
    }

    private async Task Join(Socket client, Socket server)
    {
        try
        {
            await server.ConnectAsync(IPAddress.Loopback, Target);
            await Task.WhenAny(Pump(client, server, bytes => FromClient(bytes), static () => 0), Pump(server, client, bytes => FromServer(bytes), () => Delay()));
        }
        catch (Exception fault) when (fault is SocketException or ObjectDisposedException)
        {
            // Pulled.
        }
        client.Dispose();
        server.Dispose();
    }

    private async Task Pump(Socket from, Socket to, Func<byte[], byte[]?> alter, Func<double> delay)
    {
        var buffer = new byte[65536];
        var sent = Task.CompletedTask;
        try
        {
            while (await from.ReceiveAsync(buffer) is > 0 and var count && alter(buffer[..count]) is { } bytes)
            {
                var arrival = delay() is > 0 and var seconds ? Task.Delay(TimeSpan.FromSeconds(seconds)) : Task.CompletedTask;
                sent = Deliver(bytes, to, Task.WhenAll(sent, arrival));
                if (arrival.IsCompleted)
                {
                    await sent;
                }
            }
        }
        catch (Exception fault) when (fault is SocketException or ObjectDisposedException)
        {
            // Pulled.
        }
    }

    private async Task Deliver(byte[] bytes, Socket to, Task arrival)
    {
        await arrival;
        for (var sent = 0; sent < bytes.Length; sent += PieceSize)
        {
            await to.SendAsync(bytes.AsMemory(sent, Math.Min(PieceSize, bytes.Length - sent)));
        }
    }
}
