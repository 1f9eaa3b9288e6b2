using System.Net.Sockets;
using System.Threading.Channels;
using Task = System.Threading.Tasks.Task;

namespace Server;

/// <summary>A connection over a socket.</summary>
internal sealed class SocketConnection(World world, Lobby lobby, Socket socket, Action<Connection, byte[]> reader) : Connection(world, reader)
{
    /// <summary>A client that leaves more frames than this unread has gone.</summary>
    private const int MostUnread = 10000;

    /// <summary>A client's next frames are not even read while so many of his wait: who sends too many slows down only himself.</summary>
    private const int MostWaiting = 16;

    private static readonly TimeSpan s_firstFrameLimit = TimeSpan.FromSeconds(10);

    private readonly Channel<byte[]> _outgoing = Channel.CreateBounded<byte[]>(MostUnread);
    private readonly NetworkStream _stream = new(socket, ownsSocket: true);
    private readonly SemaphoreSlim _room = new(MostWaiting);

    /// <summary>Carries frames both ways until one side ends.</summary>
    public async Task Serve()
    {
        _ = WriteAll();
        var place = lobby.Enter(_stream);
        try
        {
            using var limit = new CancellationTokenSource(s_firstFrameLimit);
            for (var frame = await Frame.ReadAsync(_stream, limit.Token); frame != null; frame = await Frame.ReadAsync(_stream))
            {
                lobby.Leave(place);
                await _room.WaitAsync();
                Arrive(frame);
            }
        }
        catch (Exception fault) when (fault is IOException or ObjectDisposedException or OperationCanceledException)
        {
            // The client has gone.
        }
        finally
        {
            lobby.Leave(place);
            Lose();
        }
    }

    protected override void Taken() => _room.Release();

    protected override void Write(byte[] frame)
    {
        if (!_outgoing.Writer.TryWrite(frame))
        {
            _stream.Dispose();
        }
    }

    protected override void Shut()
    {
        _outgoing.Writer.TryComplete();
        _room.Release();
    }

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
