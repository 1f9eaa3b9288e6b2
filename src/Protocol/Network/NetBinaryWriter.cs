using System.Buffers.Binary;
using System.Text;

namespace Protocol;

/// <summary>Collects big-endian numbers and byte strings into one frame.</summary>
public sealed class NetBinaryWriter
{
    private readonly MemoryStream m_ms = new();
    private readonly BinaryWriter m_bw;

    public NetBinaryWriter() => m_bw = new(m_ms, Encoding.UTF8);

    public void PushByte(byte value) => m_bw.Write(value);

    public void PushBool(bool value) => m_bw.Write(value);

    public void PushUInt16(ushort value) => m_bw.Write(BinaryPrimitives.ReverseEndianness(value));

    public void PushUInt32(uint value) => m_bw.Write(BinaryPrimitives.ReverseEndianness(value));

    public void PushUInt64(ulong value) => m_bw.Write(BinaryPrimitives.ReverseEndianness(value));

    /// <exception cref="WireException">The bytes are more than their count can tell.</exception>
    public void PushString(byte[]? value)
    {
        PushUInt16(Frame.CheckLength(value?.Length ?? 0));
        m_bw.Write(value ?? []);
    }

    /// <summary>The number of characters, then the text behind its length in bytes.</summary>
    public void PushString(string? value)
    {
        PushUInt16(Frame.CheckLength(value?.Length ?? 0));
        if (value != null)
        {
            m_bw.Write(value);
        }
    }

    public void PushData(byte[] value) => m_bw.Write(value);

    /// <summary>All that was written, as a frame: its length and the bytes.</summary>
    /// <exception cref="WireException">It does not fit into a frame.</exception>
    public byte[] getBytes() => Frame.Wrap(m_ms.GetBuffer().AsSpan(0, (int)m_ms.Length));
}
