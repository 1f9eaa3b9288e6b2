namespace Protocol;

/// <summary>A configuration table: the class of its container, of its rows, and of the rows' ID (int or a key record).</summary>
public sealed record TableInfo(Type Container, Type Row, Type Key);

/// <summary>All configuration tables, by container name.</summary>
public static partial class TableCatalog
{
    private static readonly Lazy<Dictionary<string, TableInfo>> s_tables = new(() => CreateTables().ToDictionary(t => t.Container.Name));

    public static IReadOnlyCollection<TableInfo> Tables => s_tables.Value.Values;

    /// <param name="name">The container's name, with or without its namespace.</param>
    public static TableInfo? Find(string name) => s_tables.Value.GetValueOrDefault(name[(name.LastIndexOf('.') + 1)..]);

    /// <summary>The container that holds rows of a class; the first one where two tables share a row class.</summary>
    internal static class ContainerOf<T>
    {
        public static readonly Type Type = Tables.First(t => t.Row == typeof(T)).Container;
    }
}
