using System.Reflection;

namespace Client;

/// <summary>
/// Packs tables of scripts into messages, and messages into tables. A message goes by its full name, such as "tarvo.CSClientLuaReq": one of the
/// game's, or one that a script has brought (see <see cref="ScriptSchemas"/>).
/// </summary>
[ScriptLibrary("pb")]
public static class ScriptMessages
{
    private static readonly Dictionary<Type, PropertyInfo[]> s_fields = [];

    /// <summary>The bytes of a message with the fields of the table; others keep their usual values.</summary>
    public static byte[] encode(string name, LuaTable fields) =>
        ScriptSchemas.Find(name) is { } own ? ScriptSchemas.Encode(own, fields, 0) : Wire.Encode(Fill(TypeOf(name), fields, 0));

    /// <summary>The fields that a message holds.</summary>
    public static object decode(string name, byte[]? bytes) =>
        ScriptSchemas.Find(name) is { } own ? ScriptSchemas.Decode(own, bytes ?? [], 0) : new ScriptTable(Read(Decode(TypeOf(name), bytes ?? [])));

    private static Type TypeOf(string name) =>
        typeof(CSPackage).Assembly.GetType(name) is { } type && type.IsSubclassOf(typeof(WireRecord)) ? type
            : throw new LuaException($"there is no message called {name}");

    private static WireRecord Decode(Type type, byte[] bytes)
    {
        var record = (WireRecord)Activator.CreateInstance(type)!;
        Wire.Merge(record, bytes);
        return record;
    }

    private static PropertyInfo[] FieldsOf(Type type)
    {
        if (!s_fields.TryGetValue(type, out var fields))
        {
            s_fields.Add(type, fields = type.GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly));
        }
        return fields;
    }

    private static WireRecord Fill(Type type, LuaTable fields, int depth)
    {
        var record = (WireRecord)Activator.CreateInstance(type)!;
        foreach (var (key, value) in fields.ToList(depth))
        {
            if (key is not string name || FieldsOf(type).FirstOrDefault(field => field.Name == name) is not { } field)
            {
                throw new LuaException($"{type.Name} has no field {key}");
            }
            if (field.GetValue(record) is IList list and not byte[])
            {
                var item = field.PropertyType.GetGenericArguments()[0];
                var table = value as LuaTable ?? throw new LuaException($"{type.Name}.{name} must be a list");
                for (var i = 1; i <= table.Length; i++)
                {
                    list.Add(item == typeof(byte[]) ? table.Bytes(i) : Fit(table[i], item, depth));
                }
            }
            else
            {
                field.SetValue(record, field.PropertyType == typeof(byte[]) ? fields.Bytes(name) : Fit(value, field.PropertyType, depth));
            }
        }
        return record;
    }

    private static object? Fit(object? value, Type type, int depth) => value is LuaTable table && type.IsSubclassOf(typeof(WireRecord))
        ? Fill(type, table, depth + 1)
        : ScriptMembers.Fit(value, type);

    private static List<(object Key, object? Value)> Read(WireRecord record)
    {
        List<(object, object?)> fields = [];
        foreach (var field in FieldsOf(record.GetType()))
        {
            if (field.GetValue(record) is { } value)
            {
                fields.Add((field.Name, Plain(value)));
            }
        }
        return fields;
    }

    private static object Plain(object value) => value switch
    {
        WireRecord record => new ScriptTable(Read(record)),
        IList list and not byte[] => ScriptTable.Of(list.Cast<object>().Select(Plain)),
        _ => value,
    };
}
