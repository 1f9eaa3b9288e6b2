using System.Net;
using System.Net.Sockets;

namespace Client;

/// <summary>The socket of one attempt to reach a server. Safe from any thread; only <see cref="Read"/> and <see cref="Write"/> wait.</summary>
public sealed class NetTcpClient
{
    private readonly Lock _gate = new();
    private readonly CancellationTokenSource _closing = new();
    private Socket? m_tcpClient;
    private ILine? _line;

    /// <summary>Gives the line to a port in place of a socket, or null when nobody listens there. For tests.</summary>
    public static Func<int, ILine?>? Lines { get; set; }

    /// <summary>It is such a line: it has no threads, and is looked after in each frame.</summary>
    public bool IsPolled => _line != null;

    /// <summary>
    /// Connects in the background, sends the first bytes and calls back, on some thread, with null or with what went wrong. A client
    /// that was closed meanwhile reports nothing.
    /// </summary>
    /// <param name="bakIp">Where to connect when the host's name can't be resolved.</param>
    public void BeginConnect(string host, string? bakIp, int port, byte[] first, Action<string?> requestCallback)
    {
        if (Lines != null)
        {
            _line = Lines(port);
            _line?.Write(first);
            requestCallback(_line == null ? "nobody listens" : null);
            return;
        }
        ThreadPool.UnsafeQueueUserWorkItem(async _ =>
        {
            string? error = null;
            try
            {
                await Connect(host, bakIp, port, first);
            }
            catch (Exception fault)
            {
                error = fault is OperationCanceledException ? "no answer" : fault.Message;
            }
            if (!_closing.IsCancellationRequested)
            {
                requestCallback(error);
            }
        }, null);
    }

    /// <summary>Waits for bytes; 0 when the connection has ended. A polled one gives -1 instead of waiting.</summary>
    public int Read(byte[] buff, int off, int len)
    {
        try
        {
            return _line?.Read(buff.AsSpan(off, len)) ?? m_tcpClient?.Receive(buff, off, len, SocketFlags.None) ?? 0;
        }
        catch (Exception fault) when (fault is SocketException or ObjectDisposedException)
        {
            return 0;
        }
    }

    /// <summary>Sends all bytes; false when the connection has ended.</summary>
    public bool Write(ReadOnlySpan<byte> data)
    {
        if (_line != null)
        {
            _line.Write(data);
            return true;
        }
        try
        {
            while (data.Length > 0)
            {
                data = data[(m_tcpClient ?? throw new ObjectDisposedException(null)).Send(data)..];
            }
            return true;
        }
        catch (Exception fault) when (fault is SocketException or ObjectDisposedException)
        {
            return false;
        }
    }

    public void Close()
    {
        _line?.Close();
        Socket? socket;
        lock (_gate)
        {
            _ = _closing.CancelAsync();
            (socket, m_tcpClient) = (m_tcpClient, null);
        }
        if (socket != null)
        {
            // Closing may wait for a write that is under way.
            ThreadPool.UnsafeQueueUserWorkItem(static socket => End(socket), socket, preferLocal: false);
        }
    }

    private static void End(Socket socket)
    {
        try
        {
            socket.Shutdown(SocketShutdown.Both);
        }
        catch (SocketException)
        {
            // It was not connected.
        }
        socket.Dispose();
    }

    private async System.Threading.Tasks.Task Connect(string host, string? bakIp, int port, byte[] first)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(_closing.Token);
        limit.CancelAfter(NetConnectionBase.TcpClientSendTimeout);
        var address = await Resolve(host, bakIp, port, limit.Token);
        var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp)
        {
            NoDelay = true,
            ReceiveBufferSize = NetConnectionBase.TcpClientReceiveBufferSize,
            SendBufferSize = NetConnectionBase.TcpClientSendBufferSize,
            SendTimeout = NetConnectionBase.TcpClientSendTimeout,
        };
        try
        {
            await socket.ConnectAsync(new IPEndPoint(address, port), limit.Token);
            for (var sent = 0; sent < first.Length;)
            {
                sent += await socket.SendAsync(first.AsMemory(sent), SocketFlags.None, limit.Token);
            }
            lock (_gate)
            {
                _closing.Token.ThrowIfCancellationRequested();
                m_tcpClient = socket;
            }
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    private static async System.Threading.Tasks.Task<IPAddress> Resolve(string host, string? bakIp, int port, CancellationToken limit)
    {
        if (IPAddress.TryParse(host, out _))
        {
            return Reach(host);
        }
        try
        {
            if (await Dns.GetHostAddressesAsync(host, limit) is [var first, ..])
            {
                return first;
            }
        }
        catch (SocketException) when (!string.IsNullOrEmpty(bakIp))
        {
            // Then the other address.
        }
        return IPAddress.TryParse(bakIp, out _) ? Reach(bakIp) : throw new SocketException((int)SocketError.HostNotFound);

        IPAddress Reach(string ip)
        {
            CustomiOSPlugin.getIPType(ip, port.ToString(CultureInfo.InvariantCulture), out var reachable, out _);
            return IPAddress.Parse(reachable);
        }
    }
}
