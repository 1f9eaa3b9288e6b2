/*
 * Reads forward through one byte array. All pops share one position, so they must come in the
 * order of the pushes. BinaryReader is little-endian, hence the byte swap: 01 02 gives 258.
 */
using System.Buffers.Binary;

namespace Protocol;

/// <summary>Takes apart what <see cref="NetBinaryWriter"/> wrote. Numbers that are cut off throw <see cref="EndOfStreamException"/>.</summary>
public sealed class NetBinaryReader(byte[] data)
{
    private readonly BinaryReader m_br = new(new MemoryStream(data));

    public byte PopByte() => m_br.ReadByte();

    public bool popBool() => m_br.ReadByte() != 0;

    public ushort popUInt16() => BinaryPrimitives.ReverseEndianness(m_br.ReadUInt16());

    public uint popUInt32() => BinaryPrimitives.ReverseEndianness(m_br.ReadUInt32());

    public ulong popUInt64() => BinaryPrimitives.ReverseEndianness(m_br.ReadUInt64());

    /// <summary>
    /// Where fewer bytes remain than the count says, the result is shorter and nothing is thrown.
    /// </summary>
    public byte[] popString() => m_br.ReadBytes(popUInt16());

    public byte[] popData(ushort len) => m_br.ReadBytes(len);

    public byte[] popLastData() => m_br.ReadBytes(ushort.MaxValue);
}
