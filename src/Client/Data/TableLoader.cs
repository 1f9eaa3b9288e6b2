namespace Client;

/// <summary>
/// The configuration tables. Each is read from its file when it is first asked for, or at start by the two load lists, and
/// stays until it is unloaded. An updated file in the data folder goes before the one that shipped.
/// </summary>
public sealed partial class TableLoader : TableSource
{
    private static readonly Lazy<TableLoader> s_instance = new(() =>
    {
        TableLoader loader = new(Folders.Package, Folders.Data);
        ResSceneCollection.FindMine = id => loader.Find<ResMine>(id);
        return loader;
    });

    private readonly Lock m_lock = new();
    private readonly Dictionary<Type, Table> m_systemMap = [];
    private readonly string m_streamAssets;
    private readonly string m_persistPath;
    private readonly NetCrypte m_cipher;

    /// <summary>The start is so far that tables may be asked for; the load lists set it too.</summary>
    public volatile bool m_preloadTable;

    /// <param name="streamAssets">The folder of what ships with the program.</param>
    /// <param name="persistPath">The folder with updated files.</param>
    public TableLoader(string streamAssets, string persistPath)
    {
        (m_streamAssets, m_persistPath) = (streamAssets, persistPath);
        try
        {
            CipherKeys.LoadIfPresent(m_streamAssets);
        }
        catch (InvalidDataException fault)
        {
            // Then no table can be read, and the player is told so.
            Log.Error(fault.Message);
        }
        m_cipher = NetCrypte.ForFiles();
    }

    public static TableLoader Instance => s_instance.Value;

    /// <summary>While it is not 0, tables translated into <see cref="LanguageCode"/> go before the usual ones. For translators.</summary>
    public static int LanguageID { get; set; }

    public static string? LanguageCode { get; set; }

    public Table? GetTable<T>() where T : ITableContainer => GetTable(typeof(T));

    /// <summary>The table with this container, or null when it has no file.</summary>
    /// <exception cref="WireException">All copies of the file are damaged.</exception>
    public override Table? GetTable(Type type) => GetTable(type, null);

    /// <param name="type">The container.</param>
    /// <param name="language">Whose translation goes before the usual table, if it is not read yet.</param>
    /// <exception cref="WireException">All copies of the file are damaged.</exception>
    public Table? GetTable(Type type, string? language)
    {
        lock (m_lock)
        {
            if (!m_systemMap.TryGetValue(type, out var table) && Load(type, language) is { } container)
            {
                table = Add(container);
            }
            return table;
        }
    }

    /// <summary>The row under a key in the table with container <typeparamref name="T"/>. <see cref="TableSource.Find{T}(int)"/> gives it typed.</summary>
    public object? GetEntry<T>(object? key, string? language = null) where T : ITableContainer => GetEntry(key, typeof(T), language);

    /// <param name="key">An int, or the record that the table has for keys.</param>
    /// <param name="type">The container.</param>
    /// <param name="language">As for <see cref="GetTable(Type, string?)"/>.</param>
    public object? GetEntry(object? key, Type type, string? language = null) => GetTable(type, language)?.Find(key);

    /// <summary>The row with this number. A damaged table counts as missing: the start tells the player of it.</summary>
    public T? FindIfReadable<T>(int id) where T : WireRecord, INumberedRow
    {
        try
        {
            return Find<T>(id);
        }
        catch (WireException)
        {
            return null;
        }
    }

    /// <summary>Puts a decoded container in the place of its table.</summary>
    public void AddTable(WireRecord? container)
    {
        if (container != null)
        {
            lock (m_lock)
            {
                Add(container);
            }
        }
    }

    public void UnLoadAllTable()
    {
        lock (m_lock)
        {
            m_systemMap.Clear();
            m_mapDefines.Clear();
            m_map.Clear();
            m_type2MapNamesDict.Clear();
        }
    }

    /// <summary>Forgets a table with its maps.</summary>
    public void UnloadTable<T>() where T : ITableContainer
    {
        lock (m_lock)
        {
            m_systemMap.Remove(typeof(T));
            m_mapDefines.Remove(typeof(T));
            if (m_type2MapNamesDict.Remove(typeof(T), out var names))
            {
                names.ForEach(name => m_map.Remove(name));
            }
        }
    }

    /// <summary>Forgets a table, but not its maps: they are made again when it is read again.</summary>
    public void RemoveTable<T>() where T : ITableContainer
    {
        lock (m_lock)
        {
            m_systemMap.Remove(typeof(T));
        }
    }

    public WireRecord? Load(Type type, string? language = null)
    {
        var name = type.Name + ".bytes";
        return (language == null ? null : Load($"Table/Local/{language}/{name}", true, type))
            ?? (LanguageID == 0 ? null : Load($"Table/Local/{LanguageCode}/{name}", true, type))
            ?? Load(TableFile.Name(type), true, type);
    }

    /// <summary>
    /// Reads a record from a file below the data folders: the updated one, or the shipped one where there is no update or it is damaged.
    /// </summary>
    /// <param name="isDeCry">The file is enciphered.</param>
    /// <exception cref="WireException">The shipped file is damaged.</exception>
    public WireRecord? Load(string fileName, bool isDeCry, Type type)
    {
        var cipher = isDeCry ? m_cipher : null;
        if (ReadFileStream($"{m_persistPath}/{fileName}") is { } updated)
        {
            try
            {
                return TableFile.Decode(updated, type, cipher);
            }
            catch (WireException fault)
            {
                Log.Error($"the updated {fileName} is damaged, the shipped one is used: {fault.Message}");
            }
        }
        return ReadFile($"{m_streamAssets}/{fileName}") is { } shipped ? TableFile.Decode(shipped, type, cipher) : null;
    }

    public byte[]? ReadFile(string path) => ReadFileStream(path);

    public byte[]? ReadFileStream(string path) => Files.Read(path);

    /// <summary>The language of this edition, as its file tells, or the one that a developer tries; null without a file.</summary>
    public string? GetLanguageCode() =>
        LanguageID != 0 ? LanguageCode
        : ReadFile(m_streamAssets + "/Language.cf") is { Length: > 0 } content
            ? System.Text.Encoding.UTF8.GetString(content).Replace("\n", "").Trim()
            : null;

    /// <summary>Numbers are keys as double.</summary>
    public static object changeKey(object key) => key is int id ? (double)id : key;

    private Table Add(WireRecord container)
    {
        var type = container.GetType();
        var table = TableFile.Index(container);
        m_systemMap[type] = table;
        foreach ((var name, var define) in m_mapDefines.GetValueOrDefault(type) ?? [])
        {
            Generate(name, define, type, table);
        }
        return table;
    }
}
