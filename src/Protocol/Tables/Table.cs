using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Protocol;

/// <summary>
/// The rows of one configuration table by their keys, in the order of the file. Numbers are keys as double, as scripts see
/// them; an int finds the same row. Rows are shared by all readers: copy one before changing it.
/// </summary>
public sealed class Table : IReadOnlyDictionary<object, WireRecord>
{
    private readonly Dictionary<int, int>? _numbers;
    private readonly Dictionary<object, int>? _records;
    private readonly object[] _keys;

    /// <summary>A later row with the same key takes the place of the earlier one.</summary>
    public Table(ITableContainer container, TableInfo info)
    {
        var source = container.Rows;
        var rows = (WireRecord[])Array.CreateInstance(info.Row, source.Count);
        var keys = new object[source.Count];
        var count = 0;
        if (info.Key == typeof(int))
        {
            _numbers = new(source.Count);
        }
        else
        {
            _records = new(source.Count);
        }
        foreach (var row in source)
        {
            object key;
            int place;
            if (row is INumberedRow numbered)
            {
                key = (double)numbered.ID;
                if (!_numbers!.TryAdd(numbered.ID, count))
                {
                    rows[_numbers[numbered.ID]] = row;
                    continue;
                }
                place = count++;
            }
            else
            {
                // A row that lacks its key stays in the list, but nothing finds it.
                key = ((IKeyedRow)row).Key ?? new object();
                if (!_records!.TryAdd(key, count))
                {
                    rows[_records[key]] = row;
                    continue;
                }
                place = count++;
            }
            (rows[place], keys[place]) = (row, key);
        }
        if (count < rows.Length)
        {
            var fewer = (WireRecord[])Array.CreateInstance(info.Row, count);
            Array.Copy(rows, fewer, count);
            (rows, keys) = (fewer, keys[..count]);
        }
        (Rows, _keys) = (rows, keys);
    }

    /// <summary>All rows; really an array of the row class.</summary>
    public WireRecord[] Rows { get; }

    public int Count => Rows.Length;

    public IEnumerable<object> Keys => _keys;

    public IEnumerable<WireRecord> Values => Rows;

    public WireRecord this[object key] => Find(key) ?? throw new KeyNotFoundException($"no row {key}");

    public WireRecord? Find(int id) => _numbers != null && _numbers.TryGetValue(id, out var place) ? Rows[place] : null;

    /// <param name="key">An int, the same number as double, or a key record. Nothing else finds a row.</param>
    public WireRecord? Find(object? key) => key switch
    {
        null => null,
        int id => Find(id),
        double id => id == (int)id ? Find((int)id) : null,
        _ => _records != null && _records.TryGetValue(key, out var place) ? Rows[place] : null,
    };

    public bool ContainsKey(object key) => Find(key) != null;

    public bool TryGetValue(object key, [MaybeNullWhen(false)] out WireRecord value) => (value = Find(key)) != null;

    public IEnumerator<KeyValuePair<object, WireRecord>> GetEnumerator()
    {
        for (var i = 0; i < Rows.Length; i++)
        {
            yield return new(_keys[i], Rows[i]);
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
