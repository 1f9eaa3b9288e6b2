namespace Client;

/// <summary>An object of the scripts: its functions get it as their first argument.</summary>
public sealed class LuaObj(LuaTable table, string tableName)
{
    private readonly LuaTable m_self = table;
    private readonly string m_tableName = tableName;

    /// <summary>A field, also one of its class; a field that is no text, number or truth is logged by the getters and read as empty.</summary>
    public object? this[string fieldName]
    {
        get => m_self[fieldName];
        set => m_self[fieldName] = value;
    }

    /// <summary>Calls a function if the object has it.</summary>
    public object?[]? CallFunction(string functionName, params object?[] parameters) => (m_self[functionName] as LuaFunction)?.Call([m_self, .. parameters]);

    public object? GetField(string fieldName) => this[fieldName];

    public Dictionary<string, object> GetFieldTable(string fieldName) => SystemBaseLua.GetLuaTableData(Get<LuaTable>(fieldName, "table")) ?? [];

    public double GetLuaDouble(string fieldName) => Get<double>(fieldName, "double");

    public string GetLuaString(string fieldName) => Get<string>(fieldName, "string") ?? "";

    public bool GetLuaBool(string fieldName) => Get<bool>(fieldName, "bool");

    public LuaTable GetLua() => m_self;

    public override string ToString() => m_tableName;

    private T? Get<T>(string fieldName, string kind)
    {
        if (this[fieldName] is T value)
        {
            return value;
        }
        Log.Error(this[fieldName] == null || kind == "table" ? "no return data" : $"type is not {kind}");
        return default;
    }
}
