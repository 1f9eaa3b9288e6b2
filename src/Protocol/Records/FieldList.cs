/*
 * Keeps boxed values in one array, of which the first _count entries are in use and ascend by tag.
 * Get, Set and the removal of a field all go through the binary search in Find, so that order must
 * hold after every change. Write then sends the fields by ascending tag.
 */
using ProtoBuf;

namespace Protocol;

/// <summary>The few fields that are set in a record that declares hundreds, sorted by tag.</summary>
internal struct FieldList
{
    private (int Tag, object Value)[]? _items;
    private int _count;

    public readonly T? Get<T>(int tag)
    {
        var index = Find(tag);
        return index >= 0 ? (T)_items![index].Value : default;
    }

    /// <summary>A default value takes the field out.</summary>
    public void Set<T>(int tag, T? value)
    {
        var index = Find(tag);
        if (EqualityComparer<T>.Default.Equals(value, default))
        {
            if (index >= 0)
            {
                _count--;
                Array.Copy(_items!, index + 1, _items!, index, _count - index);
                // Clears the freed last slot, so that the array no longer holds on to a removed
                // record.
                _items![_count] = default;
            }
            return;
        }
        if (index >= 0)
        {
            _items![index].Value = value!;
            return;
        }
        // Find gave the complement of the insertion place; this turns it back.
        index = ~index;
        _items ??= new (int, object)[2];
        if (_count == _items.Length)
        {
            Array.Resize(ref _items, _count * 2);
        }
        Array.Copy(_items, index, _items, index + 1, _count - index);
        _items[index] = (tag, value!);
        _count++;
    }

    public readonly void Write(ref ProtoWriter.State writer)
    {
        for (var i = 0; i < _count; i++)
        {
            var (tag, value) = _items![i];
            if (value is WireRecord record)
            {
                RecordCodec.Write(ref writer, tag, record);
            }
            else
            {
                writer.WriteFieldHeader(tag, WireType.Varint);
                // Unboxing needs an exact long: a number stored as int would throw
                // InvalidCastException here.
                writer.WriteInt64((long)value);
            }
        }
    }

    private readonly int Find(int tag)
    {
        var (low, high) = (0, _count - 1);
        while (low <= high)
        {
            var middle = (low + high) / 2;
            var found = _items![middle].Tag;
            if (found == tag)
            {
                return middle;
            }
            (low, high) = found < tag ? (middle + 1, high) : (low, middle - 1);
        }
        // With tags 2, 5 and 9, a search for 6 ends at low = 2 and returns -3, so Set inserts
        // before 9.
        return ~low;
    }
}
