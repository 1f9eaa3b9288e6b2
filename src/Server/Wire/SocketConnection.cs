using System.Net.Sockets;
using System.Threading.Channels;

namespace Server;

/// <summary>A connection over a socket.</summary>
internal sealed class SocketConnection(World world, Socket socket, Action<Connection, byte[]> reader) : Connection(world, reader)
{
    /// <summary>A client that leaves more frames than this unread has gone.</summary>
    private const int MostUnread = 10000;

    private static readonly TimeSpan s_firstFrameLimit = TimeSpan.FromSeconds(10);

    private readonly Channel<byte[]> _outgoing = Channel.CreateBounded<byte[]>(MostUnread);
    private readonly NetworkStream _stream = new(socket, ownsSocket: true);

    /// <summary>Carries frames both ways until one side ends.</summary>
    public async Task Serve()
    {
        _ = WriteAll();
        try
        {
            using var limit = new CancellationTokenSource(s_firstFrameLimit);
            for (var frame = await Frame.ReadAsync(_stream, limit.Token); frame != null; frame = await Frame.ReadAsync(_stream))
            {
                Arrive(frame);
            }
        }
        catch (Exception fault) when (fault is IOException or ObjectDisposedException or OperationCanceledException)
        {
            // The client has gone.
        }
        finally
        {
            Lose();
        }
    }

    protected override void Write(byte[] frame)
    {
        if (!_outgoing.Writer.TryWrite(frame))
        {
            _stream.Dispose();
        }
    }

    protected override void Shut() => _outgoing.Writer.TryComplete();

    private async Task WriteAll()
    {
        try
        {
            await foreach (var frame in _outgoing.Reader.ReadAllAsync())
            {
                await _stream.WriteAsync(frame);
            }
        }
        catch (Exception fault) when (fault is IOException or ObjectDisposedException)
        {
            // The client has gone; reading ends too.
        }
        finally
        {
            _stream.Dispose();
        }
    }
}
