using System.Collections.Concurrent;

namespace Protocol;

/// <summary>The configuration tables of one folder, each read when it is first asked for.</summary>
public sealed class TableFolder : TableSource
{
    private readonly ConcurrentDictionary<Type, Table?> _tables = [];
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
        // Fights ask thousands of times a second: only who reads a file waits for others.
        if (_tables.TryGetValue(type, out var known))
        {
            return known;
        }
        lock (_tables)
        {
            return _tables.GetOrAdd(type, Read);
        }
    }

    private Table? Read(Type type)
    {
        var path = Path.Combine(Folder, TableFile.Name(type));
        return File.Exists(path) ? TableFile.Index(TableFile.Decode(File.ReadAllBytes(path), type, _cipher)) : null;
    }
}
