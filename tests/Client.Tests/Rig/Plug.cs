using Server;

namespace Client.Tests;

/// <summary>The cable between client and server: it can be pulled, and can do to the bytes whatever networks do.</summary>
public sealed class Plug(TimeProvider time, Func<int> port)
{
    private readonly List<Cable> _cables = [];

    /// <summary>What the server sends goes through here; null cuts the connection in its place.</summary>
    public Func<byte[], byte[]?> FromServer { get; set; } = static bytes => bytes;

    public Func<byte[], byte[]?> FromClient { get; set; } = static bytes => bytes;

    /// <summary>How many seconds it takes the next bytes from the server to arrive. They never overtake others.</summary>
    public Func<double> Delay { get; set; } = static () => 0;

    /// <summary>The most bytes that travel at once.</summary>
    public int PieceSize { get; set; } = 65536;

    /// <summary>Connections that were made so far.</summary>
    public int Count => _cables.Count;

    public int Port => port();

    public void Repair()
    {
        FromServer = static bytes => bytes;
        FromClient = static bytes => bytes;
        PieceSize = 65536;
        Delay = static () => 0;
    }

    /// <summary>Cuts all connections.</summary>
    public void Pull() => _cables.ForEach(cable => cable.Close());

    public ILine Connect(GameServer server)
    {
        _cables.Add(new(this, server.Connect(Port), time));
        return _cables[^1];
    }

    private sealed class Cable(Plug plug, MemoryLine line, TimeProvider time) : ILine
    {
        private readonly Queue<(DateTimeOffset Arrival, byte[] Bytes)> _coming = [];
        private int _read;
        private bool _isCut;

        public void Write(ReadOnlySpan<byte> bytes)
        {
            if (_isCut || plug.FromClient(bytes.ToArray()) is not { } passed)
            {
                Close();
                return;
            }
            foreach (var piece in passed.Chunk(plug.PieceSize))
            {
                line.Write(piece);
            }
        }

        public int Read(Span<byte> buffer)
        {
            while (!_isCut && line.TryRead(out var frame))
            {
                if (plug.FromServer(frame) is not { } passed)
                {
                    Close();
                }
                else if (passed.Length > 0)
                {
                    _coming.Enqueue((time.GetUtcNow().AddSeconds(plug.Delay()), passed));
                }
            }
            if (!_coming.TryPeek(out var next))
            {
                return _isCut || line.IsClosed ? 0 : -1;
            }
            if (next.Arrival > time.GetUtcNow())
            {
                return -1;
            }
            var count = Math.Min(Math.Min(buffer.Length, plug.PieceSize), next.Bytes.Length - _read);
            next.Bytes.AsSpan(_read, count).CopyTo(buffer);
            if ((_read = (_read + count) % next.Bytes.Length) == 0)
            {
                _coming.Dequeue();
            }
            return count;
        }

        public void Close()
        {
            _isCut = true;
            line.Close();
        }
    }
}
