namespace Protocol;

/// <summary>Gives the rows of the configuration tables by their class. Safe to call from any thread.</summary>
public abstract class TableSource
{
    /// <summary>The table with this container, or null when it does not exist.</summary>
    public abstract Table? GetTable(Type type);

    /// <summary>The row with this number, or null. Allocates nothing.</summary>
    public T? Find<T>(int id) where T : WireRecord, INumberedRow => (T?)TableOf<T>()?.Find(id);

    /// <summary>The row with this key, or null.</summary>
    public T? Find<T>(IRowKey<T> key) where T : WireRecord => (T?)TableOf<T>()?.Find(key);

    /// <summary>All rows in the order of the table; none when there is no table. Never write into the array or its rows.</summary>
    public T[] All<T>() where T : WireRecord => (T[]?)TableOf<T>()?.Rows ?? [];

    private Table? TableOf<T>() => GetTable(TableCatalog.ContainerOf<T>.Type);
}
