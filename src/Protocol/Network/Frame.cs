using System.Buffers.Binary;

namespace Protocol;

/// <summary>What travels on every connection: a length of two bytes, high byte first, and that many bytes of payload.</summary>
public static class Frame
{
    public const int MaxPayload = ushort.MaxValue;

    /// <exception cref="WireException">The payload is longer than a frame can be.</exception>
    public static byte[] Wrap(ReadOnlySpan<byte> payload)
    {
        var frame = new byte[payload.Length + 2];
        BinaryPrimitives.WriteUInt16BigEndian(frame, CheckLength(payload.Length));
        payload.CopyTo(frame.AsSpan(2));
        return frame;
    }

    /// <summary>The payload of the next frame, or null when the stream ended before it.</summary>
    /// <exception cref="EndOfStreamException">The stream ended inside the frame.</exception>
    public static async ValueTask<byte[]?> ReadAsync(Stream stream, CancellationToken cancel = default)
    {
        var length = new byte[2];
        if (await stream.ReadAtLeastAsync(length, 2, throwOnEndOfStream: false, cancel) < 2)
        {
            return null;
        }
        var payload = new byte[BinaryPrimitives.ReadUInt16BigEndian(length)];
        await stream.ReadExactlyAsync(payload, cancel);
        return payload;
    }

    /// <summary>The payload of the first frame that a server sends: 0 or why the token is refused, then perhaps the first reply.</summary>
    public static byte[] Greeting(short errorId, byte[]? firstReply = null)
    {
        var payload = new byte[2 + (firstReply?.Length ?? 0)];
        BinaryPrimitives.WriteInt16BigEndian(payload, errorId);
        firstReply?.CopyTo(payload, 2);
        return payload;
    }

    internal static ushort CheckLength(int length) =>
        length <= MaxPayload ? (ushort)length : throw new WireException($"{length} bytes do not fit into a frame of {MaxPayload}");
}
