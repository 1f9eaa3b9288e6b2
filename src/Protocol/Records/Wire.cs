using ProtoBuf;
using ProtoBuf.Meta;

namespace Protocol;

/// <summary>Turns records into bytes and back. Safe to call from any thread.</summary>
public static class Wire
{
    /// <summary>Deeper nesting than this is refused: real data needs a fifth of it, and hostile data could exhaust the stack.</summary>
    private const int MaxDepth = 64;

    private static readonly RecordModel s_model = new() { MaxDepth = MaxDepth };

    [ThreadStatic]
    private static MemoryStream? t_buffer;

    public static byte[] Encode(WireRecord record)
    {
        var buffer = t_buffer ??= new();
        buffer.SetLength(0);
        var writer = ProtoWriter.State.Create(buffer, s_model);
        try
        {
            RecordCodec.WriteWhole(ref writer, record);
            writer.Close();
        }
        finally
        {
            writer.Dispose();
        }
        var bytes = buffer.ToArray();
        if (buffer.Capacity > 1 << 20)
        {
            t_buffer = null;
        }
        return bytes;
    }

    /// <exception cref="WireException">The bytes are not a record of this class.</exception>
    public static T Decode<T>(ReadOnlyMemory<byte> bytes) where T : WireRecord, new()
    {
        var record = new T();
        Merge(record, bytes);
        return record;
    }

    /// <summary>A copy of one's own, as the rows of tables are shared.</summary>
    public static T Copy<T>(T record) where T : WireRecord, new() => Decode<T>(Encode(record));

    /// <summary>Reads the bytes into a record that exists: single fields are replaced, lists grow.</summary>
    /// <exception cref="WireException">The bytes are not a record of this class.</exception>
    public static void Merge(WireRecord record, ReadOnlyMemory<byte> bytes)
    {
        try
        {
            var reader = ProtoReader.State.Create(bytes, s_model);
            try
            {
                RecordCodec.ReadWhole(ref reader, record);
            }
            finally
            {
                reader.Dispose();
            }
        }
        catch (Exception fault) when (fault is ProtoException or IOException or OverflowException or InvalidOperationException)
        {
            throw new WireException($"{record.GetType().Name}: {fault.Message}", fault);
        }
    }

    private sealed class RecordModel : TypeModel;
}
