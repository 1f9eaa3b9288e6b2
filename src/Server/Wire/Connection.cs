using System.Net.Sockets;
using System.Threading.Channels;

namespace Server;

/// <summary>One client on one service, after its token was accepted.</summary>
internal sealed class Connection : IDisposable
{
    /// <summary>A client that leaves more frames than this unread has gone.</summary>
    private const int MostUnread = 10000;

    private readonly Channel<byte[]> _outgoing = Channel.CreateBounded<byte[]>(MostUnread);
    private readonly NetworkStream _stream;

    public Connection(NetworkStream stream, ulong account, NetCrypte cipher, byte[] first)
    {
        (_stream, Account, Cipher, First) = (stream, account, cipher, first);
        _ = Write();
    }

    public ulong Account { get; }

    public NetCrypte Cipher { get; }

    /// <summary>The message that came with the token, still enciphered.</summary>
    public byte[] First { get; }

    /// <summary>Opens the conversation. Nothing may be sent before.</summary>
    public void Greet(byte[]? firstReply = null) => Send(Frame.Greeting(0, firstReply));

    /// <summary>Sends one frame. Safe from any thread, and never waits.</summary>
    public void Send(byte[] payload)
    {
        if (!_outgoing.Writer.TryWrite(payload))
        {
            Dispose();
        }
    }

    /// <summary>The next frame, or null at the end.</summary>
    public ValueTask<byte[]?> Read() => Frame.ReadAsync(_stream);

    /// <summary>Ends the connection once everything was sent.</summary>
    public void Close() => _outgoing.Writer.TryComplete();

    public void Dispose()
    {
        _outgoing.Writer.TryComplete();
        _stream.Dispose();
    }

    private async Task Write()
    {
        try
        {
            await foreach (var payload in _outgoing.Reader.ReadAllAsync())
            {
                await _stream.WriteAsync(Frame.Wrap(payload));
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
