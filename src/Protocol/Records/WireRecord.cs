using ProtoBuf;

namespace Protocol;

/// <summary>
/// Base of all messages and table rows. Their classes are made by the build from schema/; what they need beyond their
/// fields stands in hand-written partial classes.
/// </summary>
public abstract class WireRecord : IExtensible
{
    private UnknownFields? _unknown;

    /// <summary>The fields that came with the record but are not declared in its class. They are written again behind the known ones.</summary>
    public IExtension? GetExtensionObject(bool createIfMissing) => createIfMissing ? _unknown ??= new() : _unknown;

    protected internal abstract void ReadFields(ref ProtoReader.State reader);

    protected internal abstract void WriteFields(ref ProtoWriter.State writer);
}
