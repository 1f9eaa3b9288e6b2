/*
 * Turns the text sources into one encoded file for each table in TableCatalog. Build parses the
 * sources into rows by container name, adds the dressed heroes, has Index make the tables, and
 * runs the checks of TableReferences, TableRules and TaskRules. All of these share one FaultList,
 * which throws before the first write, so a fault in one table holds back all of them. Only then
 * does Container wrap the rows for writing.
 */
using Protocol;
using tarvo_resource;

namespace ContentBuilder;

/// <summary>Builds the configuration tables of the world from content/tables and content/texts, enciphered with the keys in content/files.</summary>
internal static class TableBuilder
{
    public static IEnumerable<string> Sources(string content) =>
        [.. Recipes.Files(content, "tables"), .. Recipes.Files(content, "texts"), .. Recipes.Files(content, "figures"), .. Recipes.Files(content, "beasts"),
            NameList.PathIn(content), Path.Combine(content, "files", CipherKeys.FileName)];

    /// <exception cref="ContentException">The sources have faults; nothing was written.</exception>
    public static void Build(string content, Output to)
    {
        var faults = new FaultList();
        var names = new NameList(content);
        // Each known table gets a list, even without a source file, so that lookups by name find
        // an empty table rather than none.
        var rows = TableCatalog.Tables.ToDictionary(t => t.Container.Name, _ => new List<SourceRow>());
        foreach (var path in Recipes.Files(content, "tables"))
        {
            // "ResItemsList.txt", or "ResItemsList.weapons.txt" where a table has several files.
            var file = Path.GetRelativePath(content, path).Replace('\\', '/');
            var name = Path.GetFileName(path).Split('.')[0];
            if (TableCatalog.Find(name) is { } table)
            {
                rows[name].AddRange(new TableText(table, names, faults).Read(path, $"content/{file}"));
            }
            else
            {
                faults.Add($"content/{file}", "no table has this name; schema/table_keys.tsv lists them");
            }
        }
        foreach (var path in Recipes.Files(content, "texts"))
        {
            rows[nameof(ResTextList)].AddRange(
                new TableText(TableCatalog.Find(nameof(ResTextList))!, names, faults).Read(path, $"content/texts/{Path.GetFileName(path)}"));
        }

        var figures = Figures(content);
        // The inner list is finished before AddRange starts, because DressedHeroes.Of reads the
        // very list that grows. This has to come before Index, or the new rows would be missing
        // from the tables that are written.
        rows[nameof(ResAvatarList)].AddRange([.. DressedHeroes.Of(rows[nameof(ResAvatarList)], rows[nameof(ResCharacterCreateList)], figures)]);
        var tables = rows.ToDictionary(r => r.Key, r => Index(r.Key, r.Value, faults));
        var references = new TableReferences();
        foreach (var row in rows.Values.SelectMany(r => r))
        {
            references.Check(row, tables, faults);
        }
        new TableRules(tables, rows, figures, faults).Check();
        new TaskRules(tables, faults).Check();
        faults.ThrowIfAny();

        CipherKeys.LoadIfPresent(Path.Combine(content, "files"));
        var cipher = NetCrypte.ForFiles();
        foreach (var table in TableCatalog.Tables)
        {
            to.Write(TableFile.Name(table.Container), stream => stream.Write(TableFile.Encode(Container(table, tables[table.Container.Name]), cipher)));
        }
    }

    /// <summary>Names of the people and creatures that are modelled.</summary>
    private static HashSet<string> Figures(string content) =>
        [.. Costumes.Lines([.. Recipes.Files(content, "figures"), .. Recipes.Files(content, "beasts")]).Select(line => line.Text.Split(' ')[0]),
            .. Contraptions.Names];

    private static Table Index(string name, List<SourceRow> rows, FaultList faults)
    {
        var places = new Dictionary<object, SourcePlace>();
        foreach (var (row, place) in rows)
        {
            // A row's number is its key where it has one; every other row must be an IKeyedRow, or
            // the cast throws.
            var key = (row as INumberedRow)?.ID ?? (object?)((IKeyedRow)row).Key;
            if (key == null)
            {
                faults.Add(place, "the row has no ID");
            }
            else if (!places.TryAdd(key, place))
            {
                // The first row keeps the key, and each later one is reported at its own line with
                // the place of the first. All rows still go into the table, so that the other
                // checks can run.
                faults.Add(place, $"{places[key]} has a row with the same ID: give this one another, or take one of them out");
            }
        }
        var table = TableCatalog.Find(name)!;
        return new(new RowList([.. rows.Select(r => r.Row)]), table);
    }

    private static WireRecord Container(TableInfo info, Table table)
    {
        var container = (WireRecord)Activator.CreateInstance(info.Container)!;
        // The container brings its own list, which is filled in place; a table without rows is
        // written with that list as it came.
        var list = (System.Collections.IList)info.Container.GetProperty("list")!.GetValue(container)!;
        foreach (var row in table.Rows)
        {
            list.Add(row);
        }
        return container;
    }

    /// <summary>
    /// Hands plain rows to Table, which takes them through ITableContainer.
    /// </summary>
    private sealed record RowList(IReadOnlyList<WireRecord> Rows) : ITableContainer;
}
