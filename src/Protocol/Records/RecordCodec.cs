/*
 * Links protobuf-net's serializer interface to each record's own ReadFields and WriteFields. Read
 * and Write handle a record nested in a field, while Wire hands the outermost one to ReadWhole and
 * WriteWhole. Both routes come back through the interface methods on one shared instance, which
 * holds no state.
 */
using ProtoBuf;
using ProtoBuf.Serializers;

namespace Protocol;

/// <summary>Reads and writes records inside other records.</summary>
public sealed class RecordCodec : ISerializer<WireRecord>
{
    private static readonly RecordCodec s_instance = new();

    private RecordCodec()
    {
    }

    public SerializerFeatures Features => SerializerFeatures.CategoryMessage | SerializerFeatures.WireTypeString;

    /// <summary>Reads the record at the reader's place into one that exists: its fields are merged.</summary>
    public static T Read<T>(ref ProtoReader.State reader, T record) where T : WireRecord
    {
        reader.ReadMessage(default, record, s_instance);
        return record;
    }

    public static void Write(ref ProtoWriter.State writer, int tag, WireRecord record) =>
        writer.WriteMessage(tag, default, record, s_instance);

    WireRecord ISerializer<WireRecord>.Read(ref ProtoReader.State state, WireRecord value)
    {
        // Fills the instance it was given and returns that same one, so the static Read can ignore
        // ReadMessage's result and return its own argument.
        value.ReadFields(ref state);
        return value;
    }

    void ISerializer<WireRecord>.Write(ref ProtoWriter.State state, WireRecord value) => value.WriteFields(ref state);

    internal static void ReadWhole(ref ProtoReader.State reader, WireRecord record) => reader.DeserializeRoot(record, s_instance);

    internal static void WriteWhole(ref ProtoWriter.State writer, WireRecord record) => writer.SerializeRoot(record, s_instance);
}
