/*
 * Turns one text table into rows of the type that table.Row names. Read goes line by line: blank
 * lines and "#" lines are passed over, names are filled in, then a line sets a default, sets the
 * columns or gives rows, which Rows builds. Defaults and columns are kept in the object, so a line
 * acts on what is read after it. A FormatException costs its line, not the table: it goes to the
 * fault list with its place, and reading goes on.
 */
using Protocol;

namespace ContentBuilder;

/// <summary>
/// Reads rows written as text: a line of column names that begins with ID, then a row a line, cells between "|".
/// content/tables/README.md tells the whole notation.
/// </summary>
internal sealed class TableText(TableInfo table, NameList names, FaultList faults)
{
    /// <summary>
    /// Values of the "@" lines, one for a field: a later line for the same field replaces the
    /// earlier.
    /// </summary>
    private readonly List<(string Field, string Value)> _defaults = [];
    private string[] _columns = [];

    public List<SourceRow> Read(string path, string name)
    {
        var rows = new List<SourceRow>();
        var number = 0;
        foreach (var line in File.ReadLines(path))
        {
            var place = new SourcePlace(name, ++number);
            var text = line.Trim();
            try
            {
                if (text.Length == 0 || text[0] == '#')
                {
                    continue;
                }
                text = names.Fill(text);
                if (text[0] == '@')
                {
                    var parts = text[1..].Split('=', 2, StringSplitOptions.TrimEntries);
                    if (parts.Length != 2)
                    {
                        throw new FormatException("a value for all rows below is written \"@field = value\"");
                    }
                    RecordFields.Check(table.Row, parts[0]);
                    _defaults.RemoveAll(d => d.Field == parts[0]);
                    _defaults.Add((parts[0], parts[1]));
                    continue;
                }
                var cells = CellText.Split(text, '|').Select(c => c.Replace("\\|", "|")).ToArray();
                if (cells[0] == "ID" || cells[0].StartsWith("ID.", StringComparison.Ordinal))
                {
                    foreach (var column in cells)
                    {
                        RecordFields.Check(table.Row, column);
                    }
                    _columns = cells;
                    continue;
                }
                // Rows is lazy and runs while AddRange pulls, so what it throws is caught below.
                rows.AddRange(Rows(cells).Select(row => new SourceRow(row, place)));
            }
            catch (FormatException fault)
            {
                faults.Add(place, fault.Message);
            }
        }
        return rows;
    }

    /// <summary>One row, or one for each number of the ranges in its key.</summary>
    private IEnumerable<WireRecord> Rows(string[] cells)
    {
        if (_columns.Length == 0)
        {
            throw new FormatException("a line of column names that begins with ID must stand above the rows");
        }
        if (cells.Length > _columns.Length)
        {
            throw new FormatException($"{cells.Length} cells for {_columns.Length} columns; a \"|\" inside a text is written \"\\|\"");
        }
        foreach (var expanded in CellText.Expand(cells, _columns))
        {
            var row = (WireRecord)Activator.CreateInstance(table.Row)!;
            // Zip ends with the shorter side, so a row may leave off cells at its end; empty ones
            // drop out and make room for a default.
            var fields = _columns.Zip(expanded).Where(c => c.Second.Length > 0).ToList();
            // Formulas may use the key and plain defaults; those among the defaults, all that the row says.
            var keys = fields.Where(f => f.First.Split('.')[0] == "ID");
            var missing = _defaults.Where(d => fields.All(f => f.First != d.Field)).ToLookup(d => d.Value.StartsWith('='));
            foreach (var (field, value) in keys.Concat(missing[false]).Concat(fields.Except(keys)).Concat(missing[true]))
            {
                RecordFields.Set(row, field, value);
            }
            yield return row;
        }
    }
}
