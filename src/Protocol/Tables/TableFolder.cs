namespace Protocol;

/// <summary>The configuration tables of one folder, each read when it is first asked for.</summary>
public sealed class TableFolder : TableSource
{
    private readonly Dictionary<Type, Table?> _tables = [];
    private readonly NetCrypte _cipher;

    /// <param name="folder">The game's data folder, which holds "Table" and the keys.</param>
    public TableFolder(string folder)
    {
        CipherKeys.LoadIfPresent(folder);
        (Folder, _cipher) = (folder, NetCrypte.ForFiles());
    }

    public string Folder { get; }

    /// <exception cref="WireException">The table's file is damaged or was made with other keys.</exception>
    public override Table? GetTable(Type type)
    {
        lock (_tables)
        {
            if (!_tables.TryGetValue(type, out var table))
            {
                var path = Path.Combine(Folder, TableFile.Name(type));
                table = File.Exists(path) ? TableFile.Index(TableFile.Decode(File.ReadAllBytes(path), type, _cipher)) : null;
                _tables.Add(type, table);
            }
            return table;
        }
    }
}
