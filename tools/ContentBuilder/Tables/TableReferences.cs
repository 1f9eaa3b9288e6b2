/*
 * Looks through the fields of a row, and of the records inside it, for ids and picture names that
 * lead nowhere. The constructor reads from the embedded references.tsv which fields hold ids and
 * of which tables. Check then walks the row by RecordFields.Of and adds what it finds to the
 * FaultList, with the line of the row.
 */
using System.Collections;
using Protocol;

namespace ContentBuilder;

/// <summary>Finds ids that name a missing row of another table (0 and below name none) and names of missing icons.</summary>
internal sealed class TableReferences
{
    /// <summary>The containers in which an id is looked up, by record and field; null where the ids inside mean something else.</summary>
    private readonly Dictionary<(string Record, string Field), string[]?> _targets = [];

    public TableReferences()
    {
        using var stream = typeof(TableReferences).Assembly.GetManifestResourceStream("references.tsv")!;
        using var reader = new StreamReader(stream);
        // The first line is a header. Reading ends at the first line without exactly three cells,
        // so a blank line cuts off what follows.
        reader.ReadLine();
        while (reader.ReadLine()?.Split('\t') is [var record, var field, var table])
        {
            _targets.Add((record, field), table == "-" ? null : table.Split('|'));
        }
    }

    public void Check(SourceRow row, IReadOnlyDictionary<string, Table> tables, FaultList faults) =>
        Check(row.Row, row.Row.GetType().Name, row.Place, tables, faults);

    private void Check(WireRecord record, string path, SourcePlace place, IReadOnlyDictionary<string, Table> tables, FaultList faults)
    {
        var type = record.GetType();
        foreach (var field in RecordFields.Of(type))
        {
            if (field.GetValue(record) is not { } value)
            {
                continue;
            }
            var isReference = _targets.TryGetValue((type.Name, field.Name), out var target);
            // A null target skips the field altogether, with any pictures and inner records in it.
            if (isReference && target == null)
            {
                continue;
            }
            // A single value is treated as a list of one. An id counts as found if any one of the
            // target tables has it.
            foreach (var item in value as IList ?? new[] { value })
            {
                if (item is string sprite && !IsNodeName(field.Name) && sprite.StartsWith("ico_", StringComparison.Ordinal) && !Icons.Contains(sprite))
                {
                    faults.Add(place, $"{path}.{field.Name} names the picture {sprite}, which is not drawn: see Icons in the content builder");
                }
                if (item is WireRecord inner)
                {
                    // The path grows only for the message; targets are looked up by the inner
                    // record's own type, wherever it is used.
                    Check(inner, $"{path}.{field.Name}", place, tables, faults);
                }
                else if (isReference && item is int id && id > 0 && !target!.Any(table => tables[table].Find(id) != null))
                {
                    faults.Add(place, $"{path}.{field.Name} names {id}, which {string.Join(" and ", target!)} lacks: add it there, or write 0 for none");
                }
            }
        }
    }

    /// <summary>Some buttons and red points are called like pictures.</summary>
    private static bool IsNodeName(string field) => field is "btnName" or "RPName" or "NodeName" or "treeNodeName" or "Name" or "destination";
}
