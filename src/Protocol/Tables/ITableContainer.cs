namespace Protocol;

/// <summary>What a table file holds: the rows of one table.</summary>
public interface ITableContainer
{
    IReadOnlyList<WireRecord> Rows { get; }
}

/// <summary>A row whose ID is a number.</summary>
public interface INumberedRow
{
    int ID { get; }
}

/// <summary>A row whose ID is a record of several fields.</summary>
public interface IKeyedRow
{
    WireRecord? Key { get; }
}

/// <summary>
/// A key that is equal to others with the same fields, so that a new one finds its <typeparamref name="TRow"/>. The other key records
/// find nothing: their tables are walked.
/// </summary>
public interface IRowKey<TRow>;
