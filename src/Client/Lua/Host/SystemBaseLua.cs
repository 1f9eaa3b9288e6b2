namespace Client;

/// <summary>Calls functions of scripts whose first result must be of one kind. Anything else is logged and answered by 0, nothing or an empty text.</summary>
public static class SystemBaseLua
{
    public static object?[]? Call(string table, string functionName, object?[] args) =>
        LuaRootSys.Instance.LuaMgr.CallLuaFunction($"{table}.{functionName}", args);

    public static double GetLuaDouble(string table, string functionName, object?[] args) =>
        First<double>(Call(table, functionName, args), nameof(GetLuaDouble), functionName, "double");

    public static string GetLuaString(string table, string functionName, object?[] args) =>
        First<string>(Call(table, functionName, args), nameof(GetLuaString), functionName, "string") ?? "";

    public static bool GetLuaBool(string table, string functionName, object?[] args) =>
        First<bool>(Call(table, functionName, args), nameof(GetLuaBool), functionName, "bool");

    /// <param name="path">The function with its table.</param>
    /// <param name="args">Its arguments.</param>
    public static bool GetLuaBoolStatic(string path, params object?[] args) =>
        First<bool>(WindowBaseLua.m_luaMgr?.CallLuaFunction(path, args), nameof(GetLuaBoolStatic), path, "bool");

    public static Dictionary<string, object>? GetLuaTable(string table, string functionName, object?[] args)
    {
        switch (Call(table, functionName, args))
        {
            case null:
                Log.Error($"GetLuaTable data is null! functionName: {functionName}");
                return [];
            case []:
                Log.Error("no return data");
                return [];
            case var results:
                return GetLuaTableData(results[0] as LuaTable);
        }
    }

    /// <summary>A table as a map by the texts of its keys; tables in it as maps too, and no functions or objects.</summary>
    /// <exception cref="LuaException">The table holds itself.</exception>
    public static Dictionary<string, object>? GetLuaTableData(LuaTable? table) => table == null ? null : ToMap(table, 0);

    public static string GetKeyString(object key) => ToKey(key, 0);

    private static Dictionary<string, object> ToMap(LuaTable table, int depth)
    {
        Dictionary<string, object> map = [];
        foreach (var (key, value) in table.ToList(depth))
        {
            if ((value is LuaTable inner ? ToMap(inner, depth + 1) : value is double or bool or string ? value : null) is { } plain)
            {
                map[GetKeyString(key)] = plain;
            }
        }
        return map;
    }

    private static string ToKey(object key, int depth) =>
        key is LuaTable table ? string.Concat(table.ToList(depth).Select(pair => ToKey(pair.Key, depth + 1)))
            : Convert.ToString(key, CultureInfo.InvariantCulture) ?? "";

    private static T? First<T>(object?[]? results, string caller, string functionName, string kind)
    {
        if (results is [T value, ..])
        {
            return value;
        }
        Log.Error(results == null ? $"{caller} data is null! functionName: {functionName}" : results.Length == 0 ? "no return data" : $"type is not {kind}");
        return default;
    }
}
