/*
 * Reads a tab-separated file whose first line names the columns. Read checks that each line has as
 * many cells as there are columns; the rows then find their cells by column name through the sheet
 * they belong to. Faults become SchemaExceptions with path and line.
 */
namespace RecordGenerator;

/// <summary>A tab-separated file with one line of column names.</summary>
internal sealed class Sheet
{
    private readonly Dictionary<string, int> _columns = [];

    public required string Path { get; init; }

    public List<SheetRow> Rows { get; } = [];

    public static Sheet Read(string path)
    {
        var lines = File.ReadAllLines(path);
        var sheet = new Sheet { Path = path };
        foreach (var column in lines[0].Split('\t'))
        {
            // The count before the addition is the position of the column: 0, 1, 2. Add throws if
            // a name stands twice.
            sheet._columns.Add(column, sheet._columns.Count);
        }
        for (var i = 1; i < lines.Length; i++)
        {
            var cells = lines[i].Split('\t');
            if (cells.Length != sheet._columns.Count)
            {
                throw new SchemaException(path, i + 1, $"{cells.Length} cells instead of {sheet._columns.Count}");
            }
            sheet.Rows.Add(new(sheet, i + 1, cells));
        }
        return sheet;
    }

    public int Column(string name) => _columns.TryGetValue(name, out var column)
        ? column
        : throw new SchemaException(Path, 1, $"there is no column {name}");
}

internal sealed record SheetRow(Sheet Sheet, int Line, string[] Cells)
{
    public string this[string column] => Cells[Sheet.Column(column)];

    /// <summary>
    /// Parts aren't trimmed, and an empty cell gives an empty array.
    /// </summary>
    public string[] List(string column) => this[column].Split(',', StringSplitOptions.RemoveEmptyEntries);

    public int Number(string column) => int.TryParse(this[column], out var number)
        ? number
        : throw new SchemaException(Sheet.Path, Line, $"{column} is no number");
}
