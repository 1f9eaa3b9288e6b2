using System.Reflection;

namespace Client;

/// <summary>Secondary indexes: rows found by the values of named properties.</summary>
public sealed partial class TableLoader
{
    private readonly Dictionary<Type, Dictionary<string, MapDefine>> m_mapDefines = [];
    private readonly Dictionary<string, MapData> m_map = [];
    private readonly Dictionary<Type, List<string>> m_type2MapNamesDict = [];

    public void GenMap<T>(string mapName, params string[] args) where T : ITableContainer => GenMap(mapName, args, typeof(T));

    public void GenMap(string mapName, Type type, params string[] args) => GenMap(mapName, args, type);

    /// <summary>Defines an index over a table. It is made now, or as soon as the table can be read.</summary>
    /// <exception cref="ArgumentException">The rows have no such property.</exception>
    public void GenMap(string mapName, string[] keys, Type type)
    {
        lock (m_lock)
        {
            MapDefine define = new(keys);
            var table = GetTable(type);
            if (!m_mapDefines.TryGetValue(type, out var defines))
            {
                m_mapDefines.Add(type, defines = []);
            }
            defines[mapName] = define;
            if (table != null)
            {
                Generate(mapName, define, type, table);
            }
        }
    }

    /// <summary>The keys of the rows that have these property values, one for each property of the map, in their own kinds. Only to be read.</summary>
    public List<object>? GetListFromMap(string mapName, params object[]? keys)
    {
        lock (m_lock)
        {
            return keys is null or [] ? null : (List<object>?)Walk(mapName, keys);
        }
    }

    /// <summary>The first row that has these property values.</summary>
    public object? GetEntryFromMap(string mapName, params object[]? keys)
    {
        lock (m_lock)
        {
            return GetListFromMap(mapName, keys) is { } list && m_systemMap.TryGetValue(m_map[mapName].type, out var table)
                ? table.Find(list[0])
                : null;
        }
    }

    /// <summary>The values that occur at the level behind the given keys, in the order of the table.</summary>
    public List<object>? GetKeysFromMap(string mapName, params object[]? keys)
    {
        lock (m_lock)
        {
            return Walk(mapName, keys ?? []) is { } level ? [.. ((OrderedDictionary<object, object>)level).Keys] : null;
        }
    }

    private object? Walk(string mapName, object[] keys)
    {
        object? level = m_map.GetValueOrDefault(mapName)?.map;
        foreach (var key in keys)
        {
            if (level == null || !((OrderedDictionary<object, object>)level).TryGetValue(key, out level))
            {
                return null;
            }
        }
        return level;
    }

    private void Generate(string mapName, MapDefine define, Type type, Table table)
    {
        var row = TableCatalog.Find(type.Name)!.Row;
        PropertyInfo[] properties = [.. define.keys.Select(key => row.GetProperty(key) ?? throw new ArgumentException($"{row.Name} has no {key}"))];
        if (!m_type2MapNamesDict.TryGetValue(type, out var names))
        {
            m_type2MapNamesDict.Add(type, names = []);
        }
        names.Add(mapName);
        var data = m_map[mapName] = new(type);
        foreach ((var rowKey, var entry) in table)
        {
            var level = data.map;
            for (var i = 0; i < properties.Length; i++)
            {
                var value = properties[i].GetValue(entry)!;
                var isLast = i == properties.Length - 1;
                if (!level.TryGetValue(value, out var next))
                {
                    level.Add(value, next = isLast ? new List<object>() : new OrderedDictionary<object, object>());
                }
                if (isLast)
                {
                    ((List<object>)next).Add(rowKey);
                }
                else
                {
                    level = (OrderedDictionary<object, object>)next;
                }
            }
        }
    }
}
