using ProtoBuf;

namespace Protocol;

/// <summary>Walks the numbers that one field of a list holds: a single one, or many that were packed into it.</summary>
public struct PackedNumbers
{
    private readonly WireType _kind;
    private readonly SubItemToken? _pack;
    private bool _hasBegun;

    public PackedNumbers(ref ProtoReader.State reader, WireType kind) =>
        (_kind, _pack) = (kind, reader.WireType == WireType.String ? reader.StartSubItem() : null);

    /// <summary>Whether the reader stands before another number.</summary>
    public bool Next(ref ProtoReader.State reader)
    {
        var isFirst = !_hasBegun;
        _hasBegun = true;
        if (_pack is not { } pack)
        {
            return isFirst;
        }
        if (reader.HasSubValue(_kind))
        {
            return true;
        }
        reader.EndSubItem(pack);
        return false;
    }
}
