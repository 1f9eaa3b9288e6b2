using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;

namespace Server;

/// <summary>The client's end of a connection to a stepped server. It carries the same bytes as a socket.</summary>
public sealed class MemoryLine
{
    private readonly List<byte> _unfinished = [];
    private readonly FarEnd _far;
    private bool _isLeft;

    internal MemoryLine(World world, Action<Connection, byte[]> reader) => _far = new(world, reader);

    /// <summary>One side has closed it, and nothing is left to read.</summary>
    public bool IsClosed => (_isLeft || _far.IsClosed) && _far.Frames.Count == 0;

    /// <summary>Sends frames or parts of them. The server reads them at its next step.</summary>
    public void Write(ReadOnlySpan<byte> bytes)
    {
        _unfinished.AddRange(bytes);
        while (_unfinished is [var high, var low, ..] && BinaryPrimitives.ReadUInt16BigEndian([high, low]) + 2 is var size && size <= _unfinished.Count)
        {
            _far.Arrive([.. _unfinished[2..size]]);
            _unfinished.RemoveRange(0, size);
        }
    }

    /// <param name="frame">With its length in front.</param>
    public bool TryRead([MaybeNullWhen(false)] out byte[] frame) => _far.Frames.TryDequeue(out frame);

    public void Close()
    {
        _isLeft = true;
        _far.Lose();
    }

    private sealed class FarEnd(World world, Action<Connection, byte[]> reader) : Connection(world, reader)
    {
        public Queue<byte[]> Frames { get; } = [];

        protected override void Write(byte[] frame) => Frames.Enqueue(frame);

        protected override void Shut() { }
    }
}
