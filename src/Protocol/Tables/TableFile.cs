namespace Protocol;

/// <summary>The file of one configuration table: its container, enciphered.</summary>
public static class TableFile
{
    /// <summary>The path below the data folder.</summary>
    public static string Name(Type container) => $"Table/{container.Name}.bytes";

    public static byte[] Encode(WireRecord container, NetCrypte cipher) => cipher.Encrypte(Wire.Encode(container));

    /// <exception cref="WireException">The file is damaged or was made with other keys.</exception>
    public static WireRecord Decode(byte[] file, Type container, NetCrypte? cipher)
    {
        // An empty table may come as an empty file.
        var length = file.Length;
        var plain = cipher == null || length == 0 ? file : cipher.Decrypte(file, out length);
        var record = (WireRecord)Activator.CreateInstance(container)!;
        Wire.Merge(record, plain.AsMemory(0, length));
        return record;
    }

    /// <summary>Finds rows of a decoded container by their keys.</summary>
    public static Table Index(WireRecord container) => new((ITableContainer)container, TableCatalog.Find(container.GetType().Name)!);
}
